-- Puts the player before any step of any mode, whatever the server says of his way.

local pb = require "pb"

Steps = {}

function Steps.Count(mode)
  return mode == 1 and 200 or Battles[mode].steps or 30
end

function Steps.Name(mode, step)
  return mode == 1 and ("stage %d-%d"):format(math.ceil(step / 10), (step - 1) % 10 + 1) or ("%s %d"):format(Battles[mode].mode, step)
end

local take = Player.Take
function Player.Take(data)
  take(data or {})
  Player.day = Steps.day or Player.day
end

-- The world's boss falls to nobody at once: here he has met the player before.
local BossLeft = .3

-- The day decides which rule holds, and which of the three in an arena he meets; a step there is one of its teams, as the second of them.
function Steps.Go(mode, step, day)
  Steps.day, Player.day, Player.worldBossLeft = day, day, BossLeft
  if mode == 1 then
    Player.stage = { difficulty = 1, big = math.ceil(step / 10), small = step }
  else
    Player.steps[Battles[mode].mode] = step
    Battles.MeetOthers(Battles[mode].mode)
    if Battles[mode].isMatch and Battles[mode].team == "nine" then
      Battles.Foe(mode)
      Battles.TurnRival(mode, step > 0 and 1 or day % Battles.Choice)
      if step > 0 then
        local rival = Player.rivals[Battles[mode].mode]
        rival.first = step - 1 + Battles.Teams - rival.place
      end
    end
  end
end

-- All that he uses has a share of its level.
function Steps.Weaken(share)
  for _, list in ipairs { "heroes", "cards", "fairies", "equipment", "triggers", "cannons" } do
    for _, thing in ipairs(Player[list]) do
      thing.own = thing.own or thing.level
      thing.level = math.ceil(thing.own * share)
    end
  end
end

-- What is won here is neither reported nor paid: the next battle shall find him as the campaign has left him. A stage's treasures are only named.
function Steps.KeepNothing()
  local send, number = Network.Send, 0
  function Network.Send(id, message)
    if id ~= ProtoMsgDefine.C2S_STAGE_BATTLEEND or not BattleManager.Instance or message.mode == "drops" then
      return send(id, message)
    end
    Steps.report, number = message, number - 1
    local answer = pb.encode("BattleAnswer", { number = number, mode = message.mode })
    StartRoutine(function()
      coroutine.yield()
      Network.OnSocket(ProtoMsgDefine.S2C_BATTLE_PVE_RESULT, { ReadBuffer = function() return answer end })
    end)
    return number
  end
end

-- He takes so many pieces of advice, as long as there is one.
function Steps.Heed(mode, advice)
  local task = Plans.Of(mode)
  for _ = 1, task and advice or 0 do
    local change = Plans.Change(Player.nine, task)
    if not change then
      break
    end
    Plans.Apply(Player.nine, change)
  end
end

-- His nine strongest, as he has raised them; chance chooses their places, then he listens. Who turns them has the same nine, those in front at the back.
function Steps.LineUp(mode, seed, advice, isTurned)
  local list = {}
  for i, hero in ipairs(Player.heroes) do
    list[i] = hero
  end
  local dice = seed
  for i = #list, 2, -1 do
    dice = (dice * 16807 + 11) % 2147483647
    local other = dice % i + 1
    list[i], list[other] = list[other], list[i]
  end
  local place = {}
  for i, hero in ipairs(list) do
    place[hero] = i
  end
  table.sort(list, function(a, b) return a.level > b.level or a.level == b.level and place[a] < place[b] end)
  for i = 1, 9 do
    Player.nine[(i * 2 + seed) % 9 + 1] = list[i].id
  end
  Steps.Heed(mode, advice)
  for place = 1, isTurned and 3 or 0 do
    local nine = Player.nine
    nine[place], nine[place + 6] = nine[place + 6], nine[place]
  end
end
