-- Puts the player before any step of any mode, whatever the server says of his way.

Steps = {}

function Steps.Count(mode)
  return mode == 1 and 200 or Battles[mode].steps or 30
end

function Steps.Name(mode, step)
  return mode == 1 and ("stage %d-%d"):format(math.ceil(step / 10), (step - 1) % 10 + 1) or ("%s %d"):format(Battles[mode].mode, step)
end

local take = Player.Take
function Player.Take(data)
  take(data)
  Player.day = Steps.day or Player.day
end

-- The world's boss falls to nobody at once: here he has met the player before.
local BossLeft = .3

-- The day decides which rule holds.
function Steps.Go(mode, step, day)
  Steps.day, Player.day, Player.worldBossLeft = day, day, BossLeft
  if mode == 1 then
    Player.stage = { difficulty = 1, big = math.ceil(step / 10), small = step }
  else
    Player.steps[Battles[mode].mode] = step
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

-- How many levels of his first hero the gold of the last prize pays for.
function Steps.Pay()
  local gold = 0
  for _, item in ipairs(Network.last.answer and Network.last.answer.items or {}) do
    gold = gold + (item.id == 1 and item.num or 0)
  end
  return gold / (Player.HeroOf(Player.formation[1]).price * 10)
end
