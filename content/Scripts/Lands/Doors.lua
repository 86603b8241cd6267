-- The lessons of the first land: all enemies there are after the player's door, and a tap at the right moment turns it against them.

-- The height of the arrow above a door, over the sign there.
local OverSign = 170

-- Seconds for which the player can ignore a boss's trick before he needs the hint again: after he has only read it, and after he has answered it himself.
local Forgotten, Unlearnt = 2.5, 8

-- By text: the lesson about a trick, which a player who has answered it once knows in every later battle.
local tricks = { hintShield = 71, hintRam = 72, hintHeaves = 73, hintSlide = 74, hintBrood = 75, hintEmbrace = 76, hintMuddle = 77 }

local function point(arrow, land)
  local thing = land.Thing
  return BattleHints.PointOver(arrow, land.Pointed, OverSign, thing and thing.modelPoints and thing.modelPoints:Seen(SocketName.Root))
end

-- By name: whether a state held when hasEnded was last asked about it.
local states = {}

local function hasEnded(state, isNow)
  local was = states[state]
  states[state] = isNow
  return was and not isNow
end

-- A boss hides behind the player's door, and each boss loses it in another way. The battle's card has explained the whole trick, so a few words are enough in
-- the fight.
local asked, hasAnswered, answers, ignoredSince = nil, false, 0, nil
local shield = { id = 0, from = 1, isUrgent = true, waits = true, text = function(battle)
  local word = battle.Land.Advice
  return word and word .. "Now"
end, isDone = function(battle)
  return hasEnded("shielded", battle.Land.Advice ~= nil) and battle.boss ~= nil
end, point = function(arrow, hud, battle)
  return battle.Land.Advice and point(arrow, battle.Land)
end }

-- Notes since when the player has ignored the trick. Once the door has fallen by his own hand, he has learnt it.
function shield.watch(battle)
  local word, now = battle.Land.Advice, battle.Land.Answers
  if asked and not word and hasAnswered and tricks[asked] then
    TutorialManager.CheckTutorial(tricks[asked], true)
  end
  hasAnswered = word ~= nil and word == asked and (hasAnswered or now > answers)
  ignoredSince = word and (now == answers and ignoredSince or BattlePeace.Time()) or nil
  asked, answers = word, now
end

function shield.isNeeded(battle)
  local hasDone = Player.guide[tricks[battle.Land.Advice] or 0]
  return not (hasDone or BattlePeace.Knows(shield.text(battle) or shield))
    or ignoredSince ~= nil and BattlePeace.Time() - ignoredSince > (hasDone and Unlearnt or Forgotten)
end

-- A player who only taps his cards strikes the nearest enemy, and loses a star for it: at the first boss he learns to drag them. If a boss has a trick of his
-- own, that comes first.
local aim = { id = 37, from = 1, text = "hintBoss", isUrgent = true, lasts = 4,
  isDone = function(battle, hud) return BattleHints.HasDragged(battle, hud) end,
  point = function(arrow, hud, battle)
    local boss, trick = battle.boss, battle.Land.Advice
    return boss and not boss.prepareing and (not trick or trick == "hintShield") and BattleHints.CarryCard(arrow, hud, boss)
  end }

local function calls(battle, text)
  local news = battle.Land.News
  return news ~= nil and news.Text == text
end

-- A lesson about a trick that enemies play with doors. With isAlarm, it replaces the alarm about the same news.
local function prank(id, from, text, news, isAlarm)
  return { id = id, from = from, text = text, news = isAlarm and news, isUrgent = true,
    isDone = function(battle) return hasEnded(news, calls(battle, news)) and battle.Land.Answers > 0 end,
    point = function(arrow, hud, battle) return calls(battle, news) and battle.Land.IsRipe and point(arrow, battle.Land) end }
end

-- A lesson about enemies who carry the player's door away, shown before the door shines and as long as it does. With isOwn, it is about a stage in which the
-- door goes another way, and replaces the usual one there.
local function theft(id, from, text, isOwn)
  return { id = id, from = from, text = text, isUrgent = true, waits = true,
    isDone = function(battle) return hasEnded("carried" .. id, battle.Land.IsRobbed) and battle.Land.Answers > 0 end,
    point = function(arrow, hud, battle)
      if battle.Land.IsCarried and (not isOwn or battle.Land.Lesson == text) then
        point(arrow, battle.Land)
        return true
      end
    end }
end

local lessons = {
  aim, shield,
  { id = 49, from = 1, text = "hintGate", news = "gateOpen", isUrgent = true,
    isDone = function(battle) return hasEnded("open", battle.Land.IsGateOpen) end,
    point = function(arrow, hud, battle)
      local land = battle.Land
      return land.IsGateOpen and not land.Advice and point(arrow, land)
    end },
  prank(57, 9, "hintHeave", "doorCharge"), prank(51, 2, "hintCharge", "doorCharge"),
  prank(52, 4, "hintMeasure", "doorMeasured", true), prank(53, 5, "hintRow", "doorRow", true),
  theft(54, 6, "hintOil", true), theft(55, 7, "hintParcel", true), theft(56, 8, "hintPupils", true), theft(50, 1, "hintDoorWait"),
}

-- By stage: how its boss loses the player's door.
local tricksOfBosses = {
  "hintShield", "hintRam", "hintBrood", "hintEmbrace", "hintMuddle", "hintSlide", "hintShield", "hintBrood", "hintHeaves", "hintShield",
}

-- Resets the lessons for a new fight: the end of the last one must not count as an answer.
local function begin()
  states, asked = {}, nil
end

return { lessons = lessons, tricks = tricksOfBosses, begin = begin }
