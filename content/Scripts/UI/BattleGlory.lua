-- Celebrates the player's great moments in a battle: a new level, and a burst.

require "UI/BattleCalls"

BattleGlory = {}

-- Seconds for which a new level waits for a calm moment at most; and until its badge lands.
local Patience, Landed = 4, 1.8

local function celebrate(screen, level, text)
  local rise, own, badge = screen:Find("Moments/Level"), screen:Find("Drawer/Head/Level"), screen:Find("Moments/Level/Badge")
  screen:SetText("Moments/Level/Badge/In/Number", tostring(level))
  screen:SetText("Moments/Level/Words/In/Name", text)
  screen:SetText("Moments/Level/Words/Gift/Text", Texts.Get("levelBrings", Player.levelGift))
  -- The very first battle doesn't show the level in the HUD yet.
  badge.Transform.Position = (own.ActiveInHierarchy and own or rise).Transform.Position
  screen:Find("Moments/Level/Badge", "PositionTween").To = badge.Transform.LocalPosition
  Screen.Replay(rise)
  SoundManager.Effect("new_level")
  StartRoutine(function()
    coroutine.yield(Landed)
    if not own.IsDestroyed and own.ActiveInHierarchy then
      screen:Burst("Row", own.Transform.Position)
      Screen.Pop(own, .3, 2).EasesInOut = true
    end
  end)
end

-- The share of the way from which on the boss may come while a new level is still celebrated.
local Soon = .93

local function isBossNear(battle)
  return ModeRules.Current.ShowsWay and not battle.boss and battle.Progress > battle.progressNeed * Soon
end

-- Returns the function that celebrates a new level: in a calm moment or after Patience seconds, but never while a boss appears. At the highest level, a full
-- bar begins again and brings its dust, which is celebrated as well. What comes between two stages is told by the result alone; there is no battle then.
function BattleGlory.LevelWatcher(calls)
  local level, exp, risenAt, warning = Player.level, Player.exp, nil, calls.screen:Find("Moments/Warning")
  return function(battle)
    if not battle or Player.level == level and Player.exp >= exp then
      level, exp, risenAt = Player.level, Player.exp, nil
      return
    end
    risenAt = risenAt or BattlePeace.Time()
    local isBossComing = warning.Active or isBossNear(battle) or battle.boss and battle.boss.prepareing or BattlePeace.IsHailing()
    local isBusy = isBossComing or calls.trick.Active or calls:IsUnread()
    if not isBusy and (BattlePeace.HasRoom(BattlePeace.News) or BattlePeace.Time() - risenAt > Patience) then
      local text = Player.level > level and Texts.Get("levelReached", Player.level) or Texts.Get("highest")
      level, exp = Player.level, Player.exp
      calls:Silence()
      BattlePeace.Celebrate()
      celebrate(calls.screen, level, text)
    end
  end
end

-- The burst is explained to new players if at least this many seconds of it are left; the number of that lesson.
local WorthIt, Lesson = 4, 59

-- Returns whether the burst must still be explained.
local function tellOfBurst(calls, commander, left)
  local seconds = math.floor(left / commander.BurstSecCost + .5)
  if seconds < WorthIt or Player.guide[Lesson] then
    return false
  elseif not calls:Ask(BattlePeace.Danger, false, "burstBegins", nil, "green", "burst", seconds) then
    return true
  end
  if BattlePeace.Knows("burstBegins") then
    TutorialManager.CheckTutorial(Lesson, true)
  end
  return false
end

-- The scale of the burst bar while the burst is announced.
local Raging = 1.25

-- A full burst starts by itself. Its word is shown for some time when it begins or a card feeds it; after that, the flame beside the bar is enough.
function BattleGlory.BurstWatcher(calls)
  local fury, fedAt, lastWord, isNews = 0, 0, "burst", false
  return function(battle)
    local screen, commander = calls.screen, battle.protagonist
    local left = commander and commander.inBurstMode and not commander.IsGunSilent and commander.burstEnergy or 0
    fedAt = left > fury and BattlePeace.Time() or fedAt
    isNews = isNews or fury == 0 and left > 0 and BattlePeace.IsNewcomer()
    isNews = isNews and tellOfBurst(calls, commander, left)
    fury = left
    local word = left == 0 and "burst" or BattlePeace.Time() - fedAt < BattlePeace.Told and "burstRages" or ""
    if word ~= lastWord then
      local size = BattleHud.SizeOf("Field/Bursts/Own") * (word == "burstRages" and Raging or 1)
      ScaleTween.Begin(screen.hud.burstBar.SceneObject, .2, Vector3(size, size, 1))
      screen:SetText("Field/Bursts/Own/Word", word ~= "" and Texts.Get(word) or "")
    end
    lastWord = word
  end
end
