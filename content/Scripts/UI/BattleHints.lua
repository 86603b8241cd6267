-- Lessons during battles: one new thing in each, at the right moment, beside what it is about. Lands bring lessons of their own.

BattleHints = {}

-- Seconds between two hints; for which a hint is shown if the player doesn't follow it; and after which it comes back.
local Pause, Shown, Away = 4, 8, 16

-- Seconds after the start of a stage until the first hint may come: the stage's own first text is gone by then.
local Soonest = 1.2

-- Seconds for which a hint stays at least, so that it can be read; and after which a hint that only has to be read is learnt.
local Least, Read = 3.5, 4

-- Seconds after which a hint counts as seen, even if something else takes it away.
local Glance = 1.5

-- Seconds between two updates while a hint is shown, and while none is: each looks at all lessons.
local Look, Search = .05, .1

-- Hints that the player has seen this many times without following them count as learnt.
local Patience = 2

-- Seconds for which a hint waits for the moment of each more important one before it.
local Turn = 12

-- The lessons of the first battle, to shoot and to use a card; and the lesson that has a hand instead of an arrow.
local Shoot, Card, Drag = 31, 32, 37

-- Shows or hides a hint, which grows to its size.
local function setShown(sign, isShown)
  if isShown and not sign.Active then
    Screen.Pop(Util.Child(sign, "Band"), .16, .6).EasesInOut = true
  end
  sign.Active = isShown
end

-- The lowest and the highest point on the screen of what a hint on the field points at; nil for hints about the interface.
local ground, summit = nil, nil

-- Points at a part of the interface from above, with a frame around it. "lower" moves the frame down.
local function above(arrow, target, height, width, tall, lower)
  ground, summit = nil, nil
  Util.Child(arrow, "Picture").Active = true
  arrow.Transform.LocalScale = Vector3(1, 1, 1)
  arrow.Transform.Position = target.Transform.Position
  local place = arrow.Transform.LocalPosition
  arrow.Transform.LocalPosition = Vector3(place.X, place.Y + height, 0)
  local frame = Screen.Part(arrow, "Frame", "Picture")
  frame.SceneObject.Active = true
  frame.Transform.LocalPosition = Vector3(0, -height - (lower or 0), 0)
  frame.Width, frame.Height = width, tall or width
  return true
end

-- Frames a part of the drawer, without an arrow: that would hide text above it.
local function around(arrow, target, width, tall, lower)
  above(arrow, target, 0, width, tall, lower)
  Util.Child(arrow, "Picture").Active = false
  return true
end

-- Whether a card was just used: its cooldown has started anew.
local function isUsed(card)
  return card.useRecord.Count > 0 and card.accTimeForCD < card.CD * .4
end

local function usedCard(battle)
  for _, card in pairs(battle.protagonist.magicCards) do
    if card and isUsed(card) then
      return true
    end
  end
  return false
end

-- The picture of a ready card that strikes where it is put down.
local function readyCard(hud)
  for _, icon in pairs(hud.magicIcons) do
    local card = icon.cardCache
    if card and card.markerType ~= MarkerType.None and not card.helps and icon.readyGo.Active and icon.SceneObject.ActiveInHierarchy then
      return icon.SceneObject
    end
  end
end

-- Seconds for which the hand carries the card onto the enemies, and after which it begins again.
local Way, Again = 1.1, 1.7
local carried = 0

local function carry(hand, from, to)
  local round = math.floor(Clock.SinceSceneLoad / Again)
  if round ~= carried then
    carried = round
    hand.Transform.Position = from.Transform.Position
    PositionTween.Begin(hand, Way, to).EasesInOut = true
  end
  return true
end

-- Whether the card that was touched last was dragged: a card that was put back and then tapped wasn't.
local isCarried = false

function BattleHints.HasDragged(battle, hud)
  for _, icon in pairs(hud.magicIcons) do
    if icon.pressed then
      isCarried = icon.IsTouchMoved
    end
  end
  return isCarried and usedCard(battle)
end

-- Enemies beyond this X position, at the field's far end, aren't in sight.
local InSight = -26

local function foeInSight(battle)
  local foe = battle:GetTheNearestUnit(battle.protagonist.theUnit.position, 2, true, false)
  return foe and foe.position.X > InSight and foe or nil
end

-- The number of enemies that make a crowd, and the radius around the middle of the field in which they count. Near the boss no crowd is needed.
local Crowd, Around = 5, 14

local function isCrowded(battle)
  return battle.Progress > battle.progressNeed * .7
    or battle:GetInRangesUnitByMarker(2, Vector3(0, 0, 0), Around, MarkerType.Circle, 0, true, true).Count >= Crowd
end

-- Hints that aren't about the fight come in the first seconds of a stage or between two waves, but not from this share of the progress on, when the boss is
-- near.
local Opening, Soon = 8, .85

local function isCalm(battle)
  return (battle.StageTime < Opening or foeInSight(battle) == nil) and battle.Progress < battle.progressNeed * Soon
end

-- A frame also encloses the name below a thing: its least width, and the space around the name.
local Slim, AroundName = 150, 34

local function broad(thing, name)
  return math.max(Slim, Screen.Part(thing, name, "Label").TextSize.X + AroundName)
end

local function atTab(arrow, button)
  return around(arrow, button.SceneObject, 146, 108, 18)
end

local function atCard(arrow, card)
  return card ~= nil and around(arrow, card, broad(card, "Name"), 184, 10)
end

local function atCannon(arrow, button)
  return above(arrow, button, 118, broad(button, "Word"), 166, 16)
end

-- A hand carries a card onto an enemy: a tap would only strike the nearest one.
function BattleHints.CarryCard(arrow, hud, foe)
  local card = readyCard(hud)
  if card and foe and foe.position.X > InSight then
    UIFollow.Place(arrow.Transform, foe.position, Vector3(0, 0, 0))
    ground, summit = arrow.Transform.LocalPosition.Y, arrow.Transform.LocalPosition.Y
    return carry(Util.Child(hud.SceneObject, "Moments/Hint/Hand"), card, arrow.Transform.LocalPosition)
  end
end

-- Whether the player has raised a hero, in battle or in the town.
local function hasRaised()
  for _, hero in ipairs(Player.heroes) do
    if hero.level > 1 then
      return true
    end
  end
  return BattleHints.hasRaised
end

-- Half the arrow's height, below the texts at the top.
local Clear = 60

-- The distance below a unit's feet for an arrow that has no room above it, and how much of that room may be missing.
local Below, Short = 64, 24

-- Points at a place of the field or a unit from above, or from below its feet where there is no room above. Returns false while the place is out of sight.
function BattleHints.PointOver(arrow, place, height, foot)
  Util.Child(arrow, "Frame").Active = false
  Util.Child(arrow, "Picture").Active = true
  UIFollow.Place(arrow.Transform, foot or place, Vector3(0, 0, 0))
  ground = arrow.Transform.LocalPosition.Y
  UIFollow.Place(arrow.Transform, place, Vector3(0, height, 0))
  local seen, free = arrow.Transform.LocalPosition, Hud.Free
  local highest = free.Called - Clear
  summit = seen.Y
  local isBelow = foot ~= nil and seen.Y > highest + Short
  arrow.Transform.LocalScale = Vector3(1, isBelow and -1 or 1, 1)
  if isBelow then
    UIFollow.Place(arrow.Transform, foot, Vector3(0, -Below, 0))
  else
    arrow.Transform.LocalPosition = Vector3(seen.X, math.min(seen.Y, highest), 0)
  end
  return math.abs(seen.X) < UIRoot.ScreenSize.X / 2 and seen.Y > free.Foot + height and seen.Y - height < UIRoot.ScreenSize.Y / 2
end

-- An enemy who leads wears a crown, which is visible from this X position on.
local CrownSeen = -22

local function crowned(battle)
  for _, unit in pairs(battle.unitList) do
    if not unit.isMyCamp and not unit.IsDead and unit.position.X > CrownSeen and unit.modelPoints and unit.modelPoints.Actor.Leads then
      return unit
    end
  end
end

-- The lesson about a new way to grow: points at its tab and says what it is for.
local function tab(way, number)
  return { id = Growth.LessonOf(way), from = way, to = Growth.Lessons, text = "meetWay" .. way, isForLists = true,
    point = function(arrow, hud) return atTab(arrow, hud.strengthenBtns[number - 1]) end }
end

-- Points at the tab of the heroes, then at the button of a row that can be raised and isn't scrolled away.
local function atRow(arrow, hud)
  local list = Strengthen.tabs[hud.strengthenTab]
  if not list then
    return atTab(arrow, hud.strengthenBtns[1])
  end
  local purse = Util.Child(hud.SceneObject, "Drawer/Upgrades/Purse")
  for _, row in pairs(hud[list.rows]) do
    if row.CanBeStrengthened and row.btn1.Transform.Position.Y < purse.Transform.Position.Y then
      local size = hud.strengthenGrid.Transform.LocalScale.X
      return above(arrow, row.btn1.SceneObject, 96 * size, math.floor(222 * size), math.floor(108 * size))
    end
  end
end

-- Cards that only help are explained when the wall or a hero has less than this share of life; no card is while there is a boss.
local Whole = .7

local function isOfUse(battle, id)
  local isNeeded = GetTableData("CardConfig", id, "markerType") ~= MarkerType.None or id ~= Commander.Rescue and battle.wall.HPPct < Whole
  for _, hero in pairs(id == Commander.Rescue and battle.heros or {}) do
    isNeeded = isNeeded or hero and not hero.IsDead and hero.HPPct < Whole
  end
  return isNeeded and not battle.boss
end

-- The lesson about a card that has joined the first one.
local function newCard(place)
  return { id = 40 + place, from = 2, to = Growth.Lessons, card = place, isDone = function(battle)
    local card = battle.protagonist.magicCards[place - 1]
    return card and isUsed(card)
  end, point = function(arrow, hud, battle)
    local icon = hud.magicIcons[place - 1]
    return icon.cardCache and icon.readyGo.ActiveInHierarchy and isOfUse(battle, icon.cardCache.id) and atCard(arrow, icon.SceneObject)
  end }
end

-- The lessons:
-- id: the number among the player's lessons; 0 for a lesson that is never learnt. from, to: the stages in which it can come. text: a key, or a function.
-- point: shows where it points, and returns nothing while its moment hasn't come. isDone: what ends it; without that, it only has to be read.
-- isHeeded: like isDone, but counts only while the lesson is shown. lasts: it gives way after this many seconds.
-- isUrgent: it takes the place of others, and isn't limited to one in a battle. waits: it has its arrow only while a tap counts.
-- isForLists: about the drawer's lists, it waits for a calm moment or for an open list. isEarly: it also comes in a battle's first seconds.
-- card: the place of the card that it explains. news: the land's news that it explains. watch: called at every update. isNeeded: whether to tell it again.
local general = {
  { id = Shoot, from = 1, text = "hintShoot", isEarly = true, point = function(arrow, hud, battle)
    local foe = crowned(battle)
    return foe and BattleHints.PointOver(arrow, foe.modelPoints:Seen(SocketName.Top), 40, foe.modelPoints:Seen(SocketName.Root))
  end },
  { id = Card, from = 1, text = "hintCard", isDone = usedCard, point = function(arrow, hud, battle)
    return foeInSight(battle) and atCard(arrow, readyCard(hud))
  end },
  { id = 33, from = 2, text = "hintRaise", isForLists = true, isEarly = true, isDone = hasRaised, point = atRow },
  newCard(2), newCard(3), newCard(4), newCard(5),
  { id = Drag, from = 2, text = "hintDrag", isDone = BattleHints.HasDragged, point = function(arrow, hud, battle)
    return not battle.boss and BattleHints.CarryCard(arrow, hud, foeInSight(battle))
  end },
  { id = 34, from = Growth.CannonStage, text = "hintCannon",
    isDone = function(battle) return battle.protagonist.cannon and battle.protagonist.cannon.used end,
    point = function(arrow, hud, battle)
      local cannon = battle.protagonist.cannon
      return cannon and cannon.canUse and not cannon.used and isCrowded(battle)
        and atCannon(arrow, Util.Child(hud.SceneObject, "Drawer/Guns/Cannon"))
    end },
  tab(3, 3), tab(4, 1), tab(5, 4),
  { id = 35, from = 2, text = "hintBurst", point = function(arrow, hud, battle)
    return hud.burstBar.SceneObject.Active and not battle.protagonist.inBurstMode and above(arrow, hud.burstBar.SceneObject, 80, 184, 54)
  end },
  { id = 46, from = 4, text = "hintAuto", isHeeded = function(battle) return battle.protagonist.shootCount > 0 end,
    point = function(arrow, hud, battle)
      return battle.protagonist.aa.autoAttackOn and above(arrow, hud.clickRateLabel.SceneObject, 70, 230, 54)
    end },
}

-- The lessons that may come in this battle, the most important first.
local hints = {}

local function gather()
  local land = Rules.lands[GameData.normalBattleInfo.bigStageID]
  hints = {}
  if land then
    land.begin()
  end
  for _, list in ipairs { land and land.lessons or {}, general } do
    for _, hint in ipairs(list) do
      hints[#hints + 1] = hint
    end
  end
end

-- A card says what it does as soon as it is held too long for a tap. Otherwise a slow tap would do nothing, and nothing would tell why.
BattleConst.MagicDescPopNeedTime = .3

function BattleHints.TellCard(id)
  return Spots.TellCard(id, Battles.Now())
end

-- Whether a lesson is going to explain this news, which then needs no alarm.
function BattleHints.WillTell(news)
  for _, hint in ipairs(hints) do
    if hint.news == news and not Player.guide[hint.id] then
      return true
    end
  end
end

local function learn(hint)
  if hint.id > 0 then
    TutorialManager.CheckTutorial(hint.id, true)
  end
end

-- The greatest width of a hint's text, which may have two lines, and the space around it.
local Broadest, Around = 540, 50

local function fit(band)
  local text = Screen.Part(band.SceneObject, "Text", "Label")
  text.Width, text.Height = Broadest, 400
  band.Width, band.Height = text.TextSize.X + Around, text.TextSize.Y + 20
  text.Height = band.Height
end

-- Half the arrow's height.
local Arrow = 64

-- Seconds in which a hint moves to a better place, and until it may move again; and how far a unit on the field goes while the player reads.
local Glide, Rest, Stride = .4, 1.2, 600
local restsUntil = 0

-- Whether a hint lies over a list that has opened, or doesn't fit into a narrower window.
local function isCovering(band)
  local spot = band.Transform.LocalPosition
  return spot.Y - band.Height / 2 < Hud.Free.Foot - 1 or math.abs(spot.X) + band.Width / 2 > UIRoot.ScreenSize.X / 2 + 1
end

-- Puts the text beside what it is about, where it hides nobody. There it stays while it is read, unless something comes to lie below it.
local function place(band, spot, isNew)
  isNew = isNew or isCovering(band)
  local low, high = math.min(ground or spot.Y, spot.Y) - Arrow, math.max(summit or spot.Y, spot.Y) + Arrow
  if isNew or BattlePeace.Time() > restsUntil and Hud.Hides(band, spot, low, high) then
    restsUntil = BattlePeace.Time() + Rest
    PositionTween.Begin(band.SceneObject, isNew and 0 or Glide, Hud.FindRoom(band, spot, low, high, ground and Stride or 0)).EasesInOut = true
  end
end

local function isFighting(screen, battle, warning)
  local hud = screen.hud
  return battle and battle.Land and battle.started and not battle.ended and not warning.Active and not BattlePeace.IsHailing() and not screen:Find("Moments/Next").Active
    and battle.protagonist and battle.StageTime > Soonest and not hud.explainContainer.Active and not hud.magicDescLabel.SceneObject.Active
end

local function teach(screen)
  local sign, arrow, hand = screen:Find("Moments/Hint"), screen:Find("Moments/Hint/Arrow"), screen:Find("Moments/Hint/Hand")
  local band, alarm = screen:Find("Moments/Hint/Band", "Picture"), screen:Find("Drawer/Alarm")
  local trick, warning = screen:Find("Moments/Trick"), screen:Find("Moments/Warning")

  -- The hint that is shown, since when, and how many answers the land had and which tab was open then; the new lesson of this battle, and its stage.
  local last, shownAt, answers, tabThen, lesson, stage = nil, 0, 0, nil, nil, nil

  -- By hint: seconds and times that it was seen, when it may come again, after how many seconds it needs a rest, and its text. Then: until when no other comes.
  local seen, times, due, tired, words, quietUntil = {}, {}, {}, {}, {}, 0

  -- Whether a hint has lost its moment before the player could read it, and he hasn't done what it asks.
  local function isUnread(battle)
    return last and last.id > 0 and not Player.guide[last.id] and BattlePeace.Time() - shownAt < Least and not alarm.Active
      and (battle.Land and battle.Land.Answers or 0) == answers
  end

  -- Whether there is room for a hint. What is called out above is read first, unless the hint is urgent and its moment is now. The lessons of the first
  -- battle don't wait for a longer calm.
  local function hasRoom(next, battle)
    if next == last then
      return next.isUrgent or not alarm.Active
    elseif next.isUrgent and (not next.waits or battle.Land.IsRipe) then
      alarm.Active = false
      return true
    end
    return not alarm.Active and (next.isUrgent or next.isEarly or next.from == 1 or BattlePeace.HasRoom(BattlePeace.Danger))
  end

  local function wordOf(hint, battle)
    return type(hint.text) == "function" and hint.text(battle) or hint.text
  end

  -- Whether the player still needs a hint: he hasn't learnt it, and hasn't read it several times lately.
  local function isNeeded(hint, battle)
    if Player.guide[hint.id] then
      return false
    elseif hint == last or not (hint.isUrgent or hint.card) then
      return true
    elseif hint.isNeeded then
      return hint.isNeeded(battle)
    end
    return not BattlePeace.Knows(wordOf(hint, battle) or hint)
  end

  -- A battle brings one new lesson; the first one brings two.
  local function isItsTurn(hint)
    return hint.isUrgent or not lesson or lesson == hint or lesson.id == Shoot and hint.id == Card
  end

  -- Whether the player has come far enough for a hint, and nothing else is asked of him.
  local function isHis(hint, battle, hud)
    local isHisTime = not hint.isForLists and not hud.IsListOpen
      or hint.isForLists and (hud.IsListOpen or not battle.boss and isCalm(battle))
    return isHisTime and isItsTurn(hint) and (hint.isEarly or battle.StageTime > Pause) and Player.HasReached(hint.from)
      and not (hint.to and Player.HasReached(hint.to)) and isNeeded(hint, battle)
  end

  local function fits(hint, battle, hud)
    return isHis(hint, battle, hud) and BattlePeace.Time() >= (due[hint] or 0) and hint.point(arrow, hud, battle)
  end

  local function find(battle, hud)
    for _, hint in ipairs(hints) do
      if hint.isUrgent and fits(hint, battle, hud) then
        return hint
      end
    end
    if last and fits(last, battle, hud) then
      return last
    end
    local from = 0
    for _, hint in ipairs(BattlePeace.Time() >= quietUntil and hints or {}) do
      if battle.StageTime >= from and fits(hint, battle, hud) then
        return hint
      end
      local isToCome = not hint.isUrgent and hint.from > 1 and not Player.guide[hint.id] and Player.HasReached(hint.from)
        and (not hint.card or Player.hand[hint.card])
      from = from + (isToCome and Turn or 0)
    end
  end

  -- Whether the player has done what a hint asks, even if it's no longer shown, or has seen it long enough.
  local function isLearnt(hint, battle, hud)
    return hint.isDone and hint.isDone(battle, hud) or hint == last and hint.isHeeded and hint.isHeeded(battle)
      or hint.id > 0 and (seen[hint] or 0) >= (hint.isDone and Shown * Patience or Read)
  end

  -- A hint with a new text begins anew: reading one trick doesn't teach the next.
  local function forgetOldWords(hint, battle)
    local word = wordOf(hint, battle) or words[hint]
    if word ~= words[hint] then
      words[hint], seen[hint], due[hint], tired[hint] = word, 0, nil, nil
      last = last ~= hint and last or nil
    end
  end

  local function learnAll(battle, hud)
    for _, hint in ipairs(hints) do
      if hint.watch then
        hint.watch(battle)
      end
      -- Two things count at any time: dragging a card, and playing a card whose lesson was shown before.
      local isOpen = hint.id == Drag or hint.card and (seen[hint] or 0) > 0
      if (hint == last or isOpen or isHis(hint, battle, hud)) and isLearnt(hint, battle, hud) then
        quietUntil = (seen[hint] or 0) > 0 and BattlePeace.Time() + Pause or quietUntil
        seen[hint], tired[hint] = 0, nil
        learn(hint)
      end
      forgetOldWords(hint, battle)
    end
  end

  -- Returns the hint to show now, and whether it only stays until it has been read.
  local function choose(battle, hud)
    if trick.Active then
      return nil, false
    end
    local next = find(battle, hud)
    next = next and hasRoom(next, battle) and next or nil
    -- With a list open or the hand folded away, the player couldn't do what the hint asks.
    local isHeld = not next and not hud.IsListOpen and hud.strengthenTab == tabThen and isUnread(battle) or false
    return isHeld and last or next, isHeld
  end

  local function leave(hint)
    if BattlePeace.Time() - shownAt >= Glance then
      times[hint] = (times[hint] or 0) + 1
      if not hint.isUrgent and times[hint] >= (hint.isDone and Patience or 1) then
        learn(hint)
      end
    end
  end

  local function begin(hint, battle, hud)
    local text, icon = wordOf(hint, battle), hint.card and hud.magicIcons[hint.card - 1]
    BattlePeace.Remember(text or hint)
    screen:SetText("Moments/Hint/Band/Text", icon and BattleHints.TellCard(icon.cardCache.id) or Texts.Get(text))
    shownAt, answers, tabThen = BattlePeace.Time(), battle.Land and battle.Land.Answers or 0, hud.strengthenTab
    lesson = hint.isUrgent and lesson or hint
    fit(band)
  end

  -- Updates the hint that is shown. After it was seen long enough it takes a rest, but never just as its moment comes.
  local function keep(hint, battle, isHeld, isNew)
    local isMoment = hint.waits and battle.Land.IsRipe
    -- What is in the drawer doesn't move, so the arrow stays right.
    local isThere = not isHeld or hint.isForLists
    hand.Active, arrow.Active = hint.id == Drag and not isHeld, hint.id ~= Drag and isThere and (not hint.waits or isMoment)
    if not isHeld then
      place(band, arrow.Transform.LocalPosition, isNew)
    end
    seen[hint] = (seen[hint] or 0) + ((isMoment or not hint.waits) and Look or 0)
    if seen[hint] >= (tired[hint] or hint.lasts or Shown) and not isMoment then
      due[hint], quietUntil, tired[hint] = BattlePeace.Time() + Away, BattlePeace.Time() + Pause, seen[hint] + Shown
    end
  end

  -- While something covers the fight, the hint stays as it is.
  BattlePeace.Follow(screen, Look, function()
    local battle, hud, next, isHeld = BattleManager.Instance, screen.hud, nil, false
    if isFighting(screen, battle, warning) then
      if stage ~= GameData.normalBattleInfo.smallStageID then
        stage, lesson = GameData.normalBattleInfo.smallStageID, nil
        gather()
      end
      learnAll(battle, hud)
      next, isHeld = choose(battle, hud)
    end
    local isNew = next ~= last
    if last and isNew then
      leave(last)
    end
    last = next
    if next and isNew then
      begin(next, battle, hud)
    end
    setShown(sign, last ~= nil)
    BattlePeace.Show(last)
    if last then
      keep(last, battle, isHeld, isNew)
    end
    return last and Look or Search
  end)
end

-- In other modes, the player's part is explained once, by mode or team (BattleTeam does it for nine heroes): beside the commander, until a finger touches the
-- field. Where he moves, it must be held for some time, as a tap is only a step.
local parts = {
  alone = { id = 39, text = "helpShoot" }, beside = { id = 40, text = "helpFly", held = .3 },
  hunt = { id = 60, text = "helpChase" }, guildHunt = { id = 61, text = "helpAim" },
}
local onFoot = { id = 47, text = "helpWalk", held = .3 }

local function tellPart(screen)
  local part, sign = parts[Battles.Current().mode] or parts[Battles.Current().team], screen:Find("Moments/Hint")
  if part == parts.beside and not ModeRules.Current.GroundMoves then
    part = onFoot
  end
  if not part or Player.guide[part.id] then
    return
  end
  local arrow, band = screen:Find("Moments/Hint/Arrow"), screen:Find("Moments/Hint/Band", "Picture")
  arrow.Active = false
  screen:SetText("Moments/Hint/Band/Text", Texts.Get(part.text))
  StartRoutine(function()
    repeat
      coroutine.yield(.2)
    until sign.IsDestroyed or BattleManager.Instance and BattleManager.Instance.started
    if not sign.IsDestroyed then
      fit(band)
      UIFollow.Place(arrow.Transform, BattleManager.Instance.protagonist.theUnit.position, Vector3(0, 0, 0))
      ground, summit = nil, nil
      place(band, arrow.Transform.LocalPosition, true)
      setShown(sign, true)
      TutorialManager.CheckTutorial(part.id, true)
    end
    local began, untouched = BattlePeace.Time(), BattlePeace.Time()
    while not sign.IsDestroyed and BattlePeace.Time() < began + Shown and BattlePeace.Time() <= untouched + (part.held or 0) do
      coroutine.yield()
      untouched = (Input.Touches.Count == 0 or Game.IsBattleCovered()) and BattlePeace.Time() or untouched
    end
    if not sign.IsDestroyed then
      sign.Active = false
    end
  end)
end

function BattleHints.Wire(screen)
  if ModeRules.Current.IsCampaign then
    teach(screen)
  else
    tellPart(screen)
  end
end
