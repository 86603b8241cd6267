-- One order at a time: who calls something out in the campaign, or writes it below the field, asks here whether there is room for it.

BattlePeace = {}

-- News can wait for a calm moment, a wish asks the player for something, in danger is whom he defends; what is now or never waits for nothing.
BattlePeace.News, BattlePeace.Wish, BattlePeace.Danger, BattlePeace.Now = 1, 2, 3, 4

-- A word stays so long. Then the fight is worth watching for so many seconds, by what comes next.
BattlePeace.Told = 3.6
local pauses = { 6, 4.5, 2 }

-- Told in so many of the last battles, or as often in one, a line is known.
local Often, Lately = 2, 3

-- Who has fired with his own finger in the last seconds needn't be told to.
local Busy = 2

-- So far into the campaign somebody is new, and reads what others see.
local NewStages = 10

-- What is said grows old only while the player sees the fight: a question or a screen that lies over it halts both.
local covered = 0

function BattlePeace.Time()
  return Clock.Now - covered
end

function BattlePeace.Wire(screen)
  Screen.Watch(screen.object, nil, function() covered = covered + (Game.IsBattleCovered() and Clock.Delta or 0) end)
end

-- Looks at the fight again and again, as long as the player does.
function BattlePeace.Follow(screen, pause, look)
  StartRoutine(function()
    coroutine.yield(pause)
    while not screen.object.IsDestroyed do
      if not Game.IsBattleCovered() then
        look()
      end
      coroutine.yield(pause)
    end
  end)
end

function BattlePeace.IsNewcomer()
  return ModeRules.Current.IsCampaign and not Player.HasReached(NewStages + 1)
end

local saidAt, stakes, hint, hintLeftAt = -60, 1, nil, -60
local battles, lines, lastTime, shotAt = 0, {}, math.huge, -Busy

-- So long nothing is called out when a boss has come into the light: one looks at him.
local Hailed = 1.3
local hailedAt = nil

function BattlePeace.Hail()
  hailedAt = BattlePeace.Time()
end

function BattlePeace.IsHailing()
  return hailedAt ~= nil and BattlePeace.Time() - hailedAt < Hailed
end

-- Whether this battle's boss has come, and had his moment.
function BattlePeace.HasHailed()
  return hailedAt ~= nil and BattlePeace.Time() - hailedAt >= Hailed
end

-- Nor while the player's new level is celebrated across the upper field.
local Feast = 1.9
local feastEnds = 0

function BattlePeace.Celebrate()
  feastEnds = BattlePeace.Time() + Feast
  BattlePeace.Speak(BattlePeace.News)
end

function BattlePeace.Watch(battle)
  hailedAt = battle.boss and hailedAt or nil
  battles = battles + (battle.StageTime < lastTime and 1 or 0)
  lastTime = battle.StageTime
  if battle.protagonist and battle.protagonist.shootCount > 0 then
    shotAt = BattlePeace.Time()
  end
end

function BattlePeace.IsShooting()
  return BattlePeace.Time() - shotAt < Busy
end

function BattlePeace.Knows(line)
  local count = 0
  for _, battle in ipairs(lines[line] or {}) do
    count = count + (battle > battles - Lately and 1 or 0)
  end
  return ModeRules.Current.IsCampaign and count >= Often
end

function BattlePeace.Remember(line)
  lines[line] = lines[line] or {}
  table.insert(lines[line], battles)
end

function BattlePeace.Speak(stake)
  saidAt, stakes = BattlePeace.Time(), stake
end

-- Which hint lies below the field now, if any.
function BattlePeace.Show(next)
  hintLeftAt = hint and not next and BattlePeace.Time() or hintLeftAt
  hint = next
end

-- A hint that has its own moment is an order, too. Others give way to danger.
function BattlePeace.HasRoom(stake)
  local since = BattlePeace.Time() - saidAt
  if BattlePeace.IsHailing() or BattlePeace.Time() < feastEnds then
    return false
  elseif stake == BattlePeace.Now or not ModeRules.Current.IsCampaign then
    return true
  elseif hint and (hint.isUrgent or stake < BattlePeace.Danger) then
    return false
  elseif since < BattlePeace.Told then
    return stake == BattlePeace.Danger and stakes == BattlePeace.News
  end
  return since > BattlePeace.Told + pauses[stake] and (hint ~= nil or BattlePeace.Time() - hintLeftAt > pauses[stake])
end
