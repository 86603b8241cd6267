-- The first land: everybody there is after the player's doors, and a tap at the right moment turns that against them.

-- The sign over a door is as high.
local OverSign = 170

-- Who leaves a boss's door, or his own, alone for so long has forgotten what he has read of it; what he has done himself he forgets later.
local Forgotten, Unlearnt = 2.5, 8

-- Who has done what one of these asks for knows it in every later battle.
local tricks = { hintShield = 71, hintRam = 72, hintHeaves = 73, hintSlide = 74, hintBrood = 75, hintEmbrace = 76, hintMuddle = 77 }

local function point(arrow, land)
  local thing = land.Thing
  return BattleHints.PointOver(arrow, land.Pointed, OverSign, thing and thing.modelPoints and thing.modelPoints:Seen(SocketName.Root))
end

-- What was so when it was last asked for, and is no more.
local states = {}

local function hasEnded(state, isNow)
  local was = states[state]
  states[state] = isNow
  return was and not isNow
end

-- A boss hides behind the player's door, and each has his own way to lose it. The battle's card has told the whole trick: in the fight a
-- few words do.
local asked, hasAnswered, answers, ignoredSince = nil, false, 0, nil
local shield = { id = 0, from = 1, isUrgent = true, waits = true, text = function(battle)
  local word = battle.Land.Advice
  return word and word .. "Now"
end, isDone = function(battle)
  return hasEnded("shielded", battle.Land.Advice ~= nil) and battle.boss ~= nil
end, point = function(arrow, hud, battle)
  return battle.Land.Advice and point(arrow, battle.Land)
end }

-- Since when he has done nothing about it. Once the door has fallen by his own hand, he can do it.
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

-- Whoever only taps his cards strikes whoever is nearest, and loses a star for it: with the first boss he learns better, before anything
-- else. Who has a trick of his own comes before that.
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

-- Somebody has an idea with doors. Some need no alarm as long as their lesson comes with them.
local function prank(id, from, text, news, isAlarm)
  return { id = id, from = from, text = text, news = isAlarm and news, isUrgent = true,
    isDone = function(battle) return hasEnded(news, calls(battle, news)) and battle.Land.Answers > 0 end,
    point = function(arrow, hud, battle) return calls(battle, news) and battle.Land.IsRipe and point(arrow, battle.Land) end }
end

-- They carry the player's door away: before it shines, and as long as it does. In some stages it goes its own way, which is told in place
-- of the usual one.
local function way(id, from, text, isOwn)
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
  way(54, 6, "hintOil", true), way(55, 7, "hintParcel", true), way(56, 8, "hintPupils", true), way(50, 1, "hintDoorWait"),
}

-- How the boss of each stage loses the player's door.
local tricksOfBosses = {
  "hintShield", "hintRam", "hintBrood", "hintEmbrace", "hintMuddle", "hintSlide", "hintShield", "hintBrood", "hintHeaves", "hintShield",
}

-- What the last fight has left undone isn't done by its end.
local function begin()
  states, asked = {}, nil
end

return { lessons = lessons, tricks = tricksOfBosses, begin = begin }
