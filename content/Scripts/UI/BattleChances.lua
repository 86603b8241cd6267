-- What a boss does that the player can turn against him, here called a chance: it is called out, counted for the battle's result, and measured by a bar while
-- it lasts.

require "UI/BattleCalls"

-- The chances that the boss has given in this battle, those that the player has taken, and whether there was one at the last update.
BattleChances = { given = 0, taken = 0, isUnderway = false }

-- By the boss's skill, whose buff he bears after he has failed: the text for what to do, and the one for success. A card chokes a boss who draws a breath; from
-- a beam the player walks away. A snare only holds the boss, so there is nothing to call out.
local Beam, Snare = 9405, 4050
local chances = {
  [9406] = { "breathesIn", "choked" }, [9407] = { "breathSwells", "breathBursts" },
  [Beam] = { "beamComes", "standsOpen" }, [Snare] = { nil, "caught" },
}

function BattleChances.BurnsLane(unit)
  local cast = unit and unit.conjureSkillEffect
  return cast and cast.id == Beam
end

-- Whether a unit breathes out. What helps against that was told as it breathed in.
function BattleChances.IsBreathing(unit)
  local cast = unit and unit.conjureSkillEffect
  return cast and chances[cast.id] ~= nil
end

-- Returns the boss's current chance and its text, which doesn't ask for a card if the player can't play one.
local function chanceOf(boss)
  local cast = boss and boss.conjureSkillEffect
  local chance = cast and not cast.conjured and cast.IsTold and chances[cast.id]
  if chance then
    local isHelpless = cast.id ~= Beam and not Commander.CanPlay(BattleManager.Instance.protagonist)
    return chance, isHelpless and "breathNoCard" or cast.Advice or chance[1]
  end
end

function BattleChances.IsOpen()
  return not not chanceOf(BattleManager.Instance.boss)
end

-- The chances that count in the result: one that was cut off by the battle's end doesn't, unless the player fell in it.
function BattleChances.Given()
  local isCutOff = BattleChances.isUnderway and BattleManager.Instance.wall.HPPct > 0
  return BattleChances.given - (isCutOff and 1 or 0)
end

local function mistakeOf(boss)
  for id, chance in pairs(chances) do
    if boss and boss:GetBuffById(id) then
      return chance
    end
  end
end

-- Counts a new chance and calls it out. Returns the line.
local function give(calls, text)
  BattleChances.given = BattleChances.given + 1
  calls:Tell(text, "wall_alarm", "red", "alert")
  return calls:Line()
end

local function take(calls, text, isTaken, isSilent)
  BattleChances.taken = BattleChances.taken + (isTaken and 1 or 0)
  -- The player may take a chance before it is called out.
  BattleChances.given = math.max(BattleChances.given, BattleChances.taken)
  if not isSilent then
    calls:Tell(text, "card_won", "green", "heart")
  end
end

-- The share of life below which the guild's monster is down: it keeps a single hit point, and soon rises again.
local Down = .001

local function skillWatcher(calls)
  local hadChance, wasOpen, line = nil, nil, nil
  return function(battle)
    local open, chance, word = mistakeOf(battle.boss), chanceOf(battle.boss)
    if chance and not hadChance then
      line = give(calls, word)
      calls:Mark { battle.boss }
    elseif open and not wasOpen then
      -- If the player's card has brought the monster down, the line about that stays.
      take(calls, open[2], true, battle.boss.HPPct < Down and calls:Line() ~= line)
    elseif chance and calls:Line() == line then
      -- The advice changes when its moment has come.
      line = Texts.Get(word)
      calls:Correct(line)
    elseif hadChance and not chance and calls:Line() == line then
      -- The line goes with the chance, unless something else is told by now.
      calls:Silence()
    end
    hadChance, wasOpen, BattleChances.isUnderway = chance, open, chance ~= nil
  end
end

-- In a duel in the sky, the rival's burst is a chance. The player has taken it if he loses less than this share of his life.
local Grazed = .1

local function duelWatcher(calls)
  local last, whole = nil, 1
  return function(battle)
    local land = battle.Land
    local news = land and land.News and land.News.Text
    BattleChances.isUnderway = news == "rivalRages"
    if news == last then
      -- The line stays as long as the burst lasts.
      if news == "rivalRages" and calls:Age() > BattlePeace.Told then
        calls:Tell(news, nil, "red", "alert")
      end
      return
    elseif news == "rivalRages" then
      whole = battle.wall.HPPct
      give(calls, news)
    elseif news == "rivalEmpty" then
      take(calls, news, whole - battle.wall.HPPct < Grazed)
    end
    last = news
  end
end

-- In the sky the gun only fires ahead. A player who is this far past the boss for these seconds is told why he doesn't hit him.
local Past, Patience = 1, .6

local function flightWatcher(calls)
  local pastSince = nil
  return function(battle)
    local boss, gunner = battle.boss, battle.protagonist and battle.protagonist.theUnit
    local isPast = boss and gunner and not boss.IsDead and not boss.prepareing and gunner.position.X < boss.position.X + Past
    pastSince = isPast and (pastSince or BattlePeace.Time()) or nil
    if isPast and BattlePeace.Time() - pastSince > Patience and calls:Age() > BattlePeace.Told then
      calls:Tell("flownPast", "wall_alarm", "red", "alert")
      pastSince = BattlePeace.Time() + BattlePeace.Told
    end
  end
end

-- Returns the function that watches a running battle.
function BattleChances.Watcher(calls)
  BattleChances.given, BattleChances.taken, BattleChances.isUnderway = 0, 0, false
  local watchSkill, watchDuel, watchFlight = skillWatcher(calls), duelWatcher(calls), flightWatcher(calls)
  return function(battle)
    watchSkill(battle)
    if ModeRules.Current.IsDuel then
      watchDuel(battle)
    elseif ModeRules.Current.GroundMoves then
      watchFlight(battle)
    end
  end
end

-- Returns a unit with its value for the bar: a boss who draws a breath, or a unit that wears the crown for some time.
local function measured(battle)
  local cast, land = battle.boss and battle.boss.conjureSkillEffect, battle.Land
  if cast and cast.Fullness > 0 then
    return battle.boss, cast.Fullness
  end
  local left = land and land.TimeLeft or 0
  return left > 0 and land.Thing or nil, left
end

-- The bar is below the feet of a unit with a crown, where it hides no face. A giant has heroes at his feet: his bar is below the line that tells of his breath.
local UnderFeet, WordAt, UnderWord = -34, 145, -34

-- Seconds between two looks for a unit that needs the bar.
local Look = .1

-- Updates the bar in every frame while it is shown, so that it moves with the unit.
function BattleChances.ShowMeter(screen)
  local meter = screen:Find("Field/Meter")
  Screen.Watch(meter, nil, function()
    local battle = BattleManager.Instance
    local unit, share
    if battle and battle.started and not battle.ended then
      unit, share = measured(battle)
    end
    meter.Active = unit ~= nil and unit.modelPoints ~= nil
    if meter.Active then
      screen:Find("Field/Meter", "Slider").Value = share
      if unit == battle.boss then
        meter.Transform.LocalPosition = Vector3(WordAt, Hud.Free.Called + UnderWord, 0)
      else
        UIFollow.Place(meter.Transform, unit.modelPoints.UnderFeet, Vector3(0, UnderFeet, 0))
      end
    end
    return not meter.Active and Look or nil
  end)
end
