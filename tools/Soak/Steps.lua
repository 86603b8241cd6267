-- Lets the player fight any step of any mode, whatever he has reached.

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

-- The share of life that the world's boss has left: nobody can kill him in a single battle.
local BossLeft = .3

-- Chooses a step. The day decides about the rule, and about which of an arena's three opponents the player meets. A step of an arena is one of its
-- teams, as the second opponent.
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

-- Gives everything that the player uses this share of its level.
function Steps.Weaken(share)
  for _, list in ipairs { "heroes", "cards", "fairies", "equipment", "triggers", "cannons" } do
    for _, thing in ipairs(Player[list]) do
      thing.own = thing.own or thing.level
      thing.level = math.ceil(thing.own * share)
    end
  end
end

-- Battles are neither reported nor paid, so that each finds the player as the campaign has left him. Only a stage's drops are asked for.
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

-- Follows up to this many pieces of the game's advice.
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

-- Places the player's nine strongest heroes at random, and then follows advice. If isTurned, the front and the back row change places afterwards.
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
