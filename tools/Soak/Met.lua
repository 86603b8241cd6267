-- What "met" asks of the game's scripts.

Met = {}

-- Each step on another day.
local function go(mode, step)
  Met.mode, Player.day = mode, step
  Player.level = math.max(Player.level, step)
  if mode == 1 then
    Player.stage = { difficulty = 1, big = math.ceil(step / 10), small = step }
  else
    Player.best[Battles[mode].mode] = step - 1
  end
end

function Met.Steps(mode)
  return (mode == 1 or mode == 11) and 200 or 30
end

function Met.Foes(mode, step)
  go(mode, step)
  local ids = {}
  for _, id in ipairs(Battles[mode].foe().ids) do
    ids[#ids + 1] = type(id) == "number" and id or nil
  end
  return table.concat(ids, ";")
end

-- The class of the rule that holds there, or 0.
function Met.Rule()
  local rule = Battles.Rule(Met.mode)
  return rule and GetTableData("RuleConfig", rule, "class") or 0
end

local where

function Met.Go(mode, step)
  go(mode, step)
  where = mode == 1 and ("stage %d-%d"):format(math.ceil(step / 10), (step - 1) % 10 + 1) or ("%s %d"):format(Battles[mode].mode, step)
  Battles[mode].start()
end

function Met.Where()
  return where
end

-- Other heroes each time.
function Met.Fit(turn)
  for place = 1, 9 do
    local hero = Player.heroes[(turn * 9 + place - 1) % #Player.heroes + 1]
    Network.Place("heroes", hero.id, place)
  end
  Met.IsAnswered = false
  Network.On(ProtoMsgDefine.S2C_REALTIME, function() Met.IsAnswered = true end)
  Network.Send(ProtoMsgDefine.C2S_HEARTBEAT, {})
end
