-- What a boss does that the player can turn against him: it is called out, counted for the battle's result, and measured below him while
-- there is time.

require "UI/BattleCalls"

-- So many chances a boss has given in this battle, and so many the player has taken; and whether there was one at the last look.
BattleChances = { given = 0, taken = 0, isUnderway = false }

-- By the boss's skill, whose mark he then bears: what to do, and that it has worked. A card chokes who draws a breath; whoever walks steps
-- out of a beam. A snare only holds.
local Beam, Snare = 9405, 4050
local chances = {
  [9406] = { "breathesIn", "choked" }, [9407] = { "breathSwells", "breathBursts" },
  [Beam] = { "beamComes", "standsOpen" }, [Snare] = { nil, "caught" },
}

function BattleChances.BurnsLane(unit)
  local cast = unit and unit.conjureSkillEffect
  return cast and cast.id == Beam
end

-- Answers also the word for it. Nobody is asked for a card that he couldn't play.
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

-- So many as count in the result: one that the battle's end has cut off isn't missed, unless the player fell in it.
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

-- Answers the line that stands there now.
local function give(calls, text)
  BattleChances.given = BattleChances.given + 1
  calls:Tell(text, "wall_alarm", "red", "alert")
  return calls:Line()
end

local function take(calls, text, isTaken)
  BattleChances.taken = BattleChances.taken + (isTaken and 1 or 0)
  -- Some are taken before anybody has called them out.
  BattleChances.given = math.max(BattleChances.given, BattleChances.taken)
  calls:Tell(text, "card_won", "green", "heart")
end

local function skillWatcher(calls)
  local hadChance, wasOpen, line = nil, nil, nil
  return function(battle)
    local open, chance, word = mistakeOf(battle.boss), chanceOf(battle.boss)
    if chance and not hadChance then
      line = give(calls, word)
      calls:Mark { battle.boss }
    elseif open and not wasOpen then
      take(calls, open[2], true)
    elseif chance and calls:Line() == line then
      -- Now is the time for what it has told.
      line = Texts.Get(word)
      calls:Correct(line)
    elseif hadChance and not chance and calls:Line() == line then
      -- With the moment goes its word, if nothing else is told by now.
      calls:Silence()
    end
    hadChance, wasOpen, BattleChances.isUnderway = chance, open, chance ~= nil
  end
end

-- In a duel in the sky the rival's burst is such a chance, too: who loses more than this share of his life has flown on before his gun.
local Grazed = .1

local function duelWatcher(calls)
  local last, whole = nil, 1
  return function(battle)
    local land = battle.Land
    local news = land and land.News and land.News.Text
    BattleChances.isUnderway = news == "rivalRages"
    if news == last then
      -- It is so as long as it lasts.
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

-- In the sky the gun fires only ahead. Whoever has flown past a boss hears why nothing strikes him, until he is below him again.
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

-- Answers what looks at a running battle again and again.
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

-- Who draws a breath, or wears a crown that leaves him soon; and how full or how long that still is.
local function measured(battle)
  local cast, land = battle.boss and battle.boss.conjureSkillEffect, battle.Land
  if cast and cast.Fullness > 0 then
    return battle.boss, cast.Fullness
  end
  local left = land and land.TimeLeft or 0
  return left > 0 and land.Thing or nil, left
end

-- Below the feet of who wears a crown it hides no face. Heroes fight at a giant's: his breath is measured below the word that tells of it.
local UnderFeet, WordAt, UnderWord = -34, 145, -34

-- In every picture, so that it goes with him.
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
  end)
end
