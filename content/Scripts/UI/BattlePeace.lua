-- Lets only one thing at a time be asked of the player: what is called out in the campaign, or written below the field, asks here whether there is room for it.

BattlePeace = {}

-- How much is at stake: news can wait for a calm moment, a wish asks the player for something, danger is about those whom he defends, and "now" never waits.
BattlePeace.News, BattlePeace.Wish, BattlePeace.Danger, BattlePeace.Now = 1, 2, 3, 4

-- Seconds for which a line is shown; and by what is at stake, seconds of quiet before the next one.
BattlePeace.Told = 3.6
local pauses = { 6, 4.5, 2 }

-- Seconds that it takes to read a line. Only what can't wait takes its place before.
BattlePeace.Read = 1.2

-- A line is known if it was told this many times in this many of the last battles.
local Often, Lately = 2, 3

-- A player who has fired with his own finger in these last seconds needn't be told to.
local Busy = 2

-- Up to this stage a player is new, and reads more than others.
local NewStages = 10

-- The seconds for which something has covered the fight. They don't count in BattlePeace.Time, so a question or a screen doesn't make a line old.
local covered = 0

function BattlePeace.Time()
  return Clock.Now - covered
end

function BattlePeace.Wire(screen)
  Screen.Watch(screen.object, nil, function() covered = covered + (Game.IsBattleCovered() and Clock.Delta or 0) end)
end

-- Calls "look" again and again, except while something covers the fight. It may return another pause until the next call.
function BattlePeace.Follow(screen, pause, look)
  StartRoutine(function()
    coroutine.yield(pause)
    while not screen.object.IsDestroyed do
      coroutine.yield(not Game.IsBattleCovered() and look() or pause)
    end
  end)
end

function BattlePeace.IsNewcomer()
  return ModeRules.Current.IsCampaign and not Player.HasReached(NewStages + 1)
end

local saidAt, stakes, hint, hintLeftAt = -60, 1, nil, -60
local battles, lines, lastTime, shotAt = 0, {}, math.huge, -Busy

-- Seconds for which nothing is called out when a boss has appeared: the player looks at him.
local Hailed = 1.3
local hailedAt = nil

function BattlePeace.Hail()
  hailedAt = BattlePeace.Time()
end

function BattlePeace.IsHailing()
  return hailedAt ~= nil and BattlePeace.Time() - hailedAt < Hailed
end

-- Whether this battle's boss has appeared, and those seconds are over.
function BattlePeace.HasHailed()
  return hailedAt ~= nil and BattlePeace.Time() - hailedAt >= Hailed
end

-- Seconds for which a new level is celebrated across the upper field. Nothing is called out then either.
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

-- Notes the hint that is shown below the field, if any.
function BattlePeace.Show(next)
  hintLeftAt = hint and not next and BattlePeace.Time() or hintLeftAt
  hint = next
end

-- Whether there is room for a line with this much at stake. An urgent hint keeps it away; other hints give way to danger.
function BattlePeace.HasRoom(stake)
  local since = BattlePeace.Time() - saidAt
  if BattlePeace.IsHailing() or BattlePeace.Time() < feastEnds then
    return false
  elseif stake == BattlePeace.Now then
    return true
  elseif not ModeRules.Current.IsCampaign then
    return since >= BattlePeace.Read
  elseif hint and (hint.isUrgent or stake < BattlePeace.Danger) then
    return false
  elseif since < BattlePeace.Told then
    return stake == BattlePeace.Danger and stakes == BattlePeace.News
  end
  return since > BattlePeace.Told + pauses[stake] and (hint ~= nil or BattlePeace.Time() - hintLeftAt > pauses[stake])
end
