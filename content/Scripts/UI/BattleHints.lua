-- What a new player learns in battle, one thing at a time and each at its moment: to shoot and to use a card in his first one, one thing more in
-- those that follow. What belongs to a later stage isn't on the screen yet.

BattleHints = {}

-- Between two hints the fight is worth watching. One that nobody follows goes after so long, and comes back later.
local Pause, Shown, Away = 4, 8, 16

-- What is seen from the beginning is told as soon as the battle's own first word has gone.
local Soonest = .5

-- One that has begun stays so long, so that it can be read.
local Least = 3.5

-- What only has to be read is read by now, also when something has come between.
local Read = 4

-- Whoever has had one before his eyes so long knows it, too, if something takes it away.
local Glance = 1.5

-- Seconds from one look at the fight to the next.
local Look = .05

-- Who has seen one so many times, and does otherwise, knows what he does.
local Patience = 2

-- Who leaves a boss's door, or his own, alone for so long has forgotten what he has read of it; what he has done himself he forgets later.
local Forgotten, Unlearnt = 2.5, 8

-- To use a card; and the lesson that needs more than an arrow. To tap a door that shines, and that it will.
local Card, Drag, Door, Shine = 32, 37, 48, 50

-- Others write only to who has seen something of the world.
local ChatStage = 11

-- The HUD's rows of each tab, by what they raise.
BattleHints.rows = { equipment = "equipStrengthenItems", heroes = "heroStrengthenItems", cards = "treasureStrengthenItems", fairies = "fairyStrengthenItems" }
local rowsOfTab = { BattleHints.rows.equipment, BattleHints.rows.heroes, BattleHints.rows.cards, BattleHints.rows.fairies }

-- It grows to its size.
local function setShown(sign, isShown)
  if isShown and not sign.Active then
    local band = Util.Child(sign, "Band")
    band.Transform.LocalScale = Vector3(.6, .6, 1)
    ScaleTween.Begin(band, .16, Vector3(1, 1, 1)).EasesInOut = true
  end
  sign.Active = isShown
end

-- How far above somebody's head the arrow stands.
local raised = 0

-- With a frame around what is meant, whose middle may be lower than its sign's.
local function above(arrow, target, height, width, tall, lower)
  raised = 0
  Util.Child(arrow, "Picture").Active = true
  arrow.Transform.LocalScale = Vector3(1, 1, 1)
  arrow.Transform.Position = target.Transform.Position
  local place = arrow.Transform.LocalPosition
  arrow.Transform.LocalPosition = Vector3(place.X, place.Y + height, 0)
  local frame = Util.GetComponent(Util.Child(arrow, "Frame"), "", "Picture")
  frame.SceneObject.Active = true
  frame.Transform.LocalPosition = Vector3(0, -height - (lower or 0), 0)
  frame.Width, frame.Height = width, tall or width
  return true
end

-- In the drawer something to be read stands above everything: the frame is enough.
local function around(arrow, target, width, tall, lower)
  above(arrow, target, 0, width, tall, lower)
  Util.Child(arrow, "Picture").Active = false
  return true
end

-- A card that was just used has begun to wait anew.
local function isUsed(card)
  return card.accTimeForCD < card.CD * .4
end

local function usedCard(battle)
  for i = 0, battle.protagonist.magicCards.Count - 1 do
    local card = battle.protagonist.magicCards[i]
    if card and isUsed(card) then
      return true
    end
  end
  return false
end

local function readyCard(hud)
  for i = 0, hud.magicIcons.Length - 1 do
    local icon = hud.magicIcons[i]
    if icon.cardCache and icon.readyGo.Active and icon.SceneObject.ActiveInHierarchy then
      return icon.SceneObject
    end
  end
end

-- A hand carries the card onto the enemies, again and again.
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

-- Whether a finger has just carried a card.
local function draggedCard(battle, hud)
  for i = 0, hud.magicIcons.Length - 1 do
    BattleHints.isDragging = BattleHints.isDragging or hud.magicIcons[i].pressed and hud.magicIcons[i].IsTouchMoved
  end
  return BattleHints.isDragging and usedCard(battle)
end

-- The field's far end.
local InSight = -26

local function foeInSight(battle)
  local foe = battle:GetTheNearestUnit(battle.protagonist.theUnit.position, 2, true, false)
  return foe and foe.position.X > InSight and foe or nil
end

-- So many make a crowd, so far around the field's midst. Near the boss a few are enough.
local Crowd, Around = 5, 14

local function isCrowded(battle)
  return battle.Progress > battle.progressNeed * .7
    or battle:GetInRangesUnitByMarker(2, Vector3(0, 0, 0), Around, MarkerType.Circle, 0, true, true).Count >= Crowd
end

-- What isn't for this fight is told before the first enemies meet anybody, or between two waves; not when the boss is about to come.
local Opening, Soon = 8, .85

local function isCalm(battle)
  return (battle.BattleTime < Opening or foeInSight(battle) == nil) and battle.Progress < battle.progressNeed * Soon
end

-- Its name stands below it, and is to be read: the frame lies around both.
local Slim, AroundName = 150, 34

local function broad(thing, name)
  return math.max(Slim, Util.GetComponent(Util.Child(thing, name), "", "Label").TextSize.X + AroundName)
end

local function atTab(arrow, button)
  return around(arrow, button.SceneObject, 146, 92, 10)
end

local function atCard(arrow, card)
  return card ~= nil and around(arrow, card, broad(card, "Name"), 184, 10)
end

local function atCannon(arrow, button)
  return above(arrow, button, 118, broad(button, "Word"), 166, 16)
end

-- A hand carries the card onto somebody. A tap would only strike whoever is nearest.
local function carryCard(arrow, hud, foe)
  local card = readyCard(hud)
  if card and foe then
    raised = 0
    UIFollow.Place(arrow.Transform, foe.position, Vector3(0, 0, 0))
    return carry(Util.Child(hud.SceneObject, "Moments/Hint/Hand"), card, arrow.Transform.LocalPosition)
  end
end

-- Here or in the town.
local function hasRaised()
  for _, hero in ipairs(Player.heroes) do
    if hero.level > 1 then
      return true
    end
  end
  return BattleHints.hasRaised
end

-- A boss hides behind the player's door: a card on him is wasted, and each has his own way to lose it.
local function advice(battle)
  return battle.Land and battle.Land.Advice
end

-- Half of the arrow, below what is called out at the top.
local Clear = 60

-- How far below his feet, where there is no room above, and how much of that may be missing.
local Below, Short = 64, 24

-- Over somebody's head, or over a place of the field; below him where it would lie on what it points at. While the camera looks elsewhere, there is nothing
-- to point at.
local function over(arrow, place, height, foot)
  raised = height
  Util.Child(arrow, "Frame").Active = false
  Util.Child(arrow, "Picture").Active = true
  UIFollow.Place(arrow.Transform, place, Vector3(0, height, 0))
  local seen = arrow.Transform.LocalPosition
  local highest = Hud.Free.Called - Clear
  local isBelow = foot ~= nil and seen.Y > highest + Short
  arrow.Transform.LocalScale = Vector3(1, isBelow and -1 or 1, 1)
  if isBelow then
    UIFollow.Place(arrow.Transform, foot, Vector3(0, -Below, 0))
  else
    arrow.Transform.LocalPosition = Vector3(seen.X, math.min(seen.Y, highest), 0)
  end
  return math.abs(seen.X) < UIRoot.ScreenSize.X / 2 and seen.Y > Hud.Free.Foot + height and seen.Y - height < UIRoot.ScreenSize.Y / 2
end

-- The sign over it is as high.
local OverSign = 170

local function footOf(unit)
  return unit and unit.modelPoints and unit.modelPoints:Seen(SocketName.Root) or nil
end

local function atShield(arrow, battle)
  return advice(battle) and over(arrow, battle.Land.Pointed, OverSign, footOf(battle.Land.Thing))
end

-- The battle's card has told the whole trick: in the fight a few words are enough.
local function shortAdvice(battle)
  local line = advice(battle)
  return line and line .. "Now"
end

-- What was so when it was last asked for, and is no more.
local states = {}

local function hasEnded(state, isNow)
  local was = states[state]
  states[state] = isNow
  return was and not isNow
end

-- It was before him in this battle, and fell.
local function hasLostShield(battle)
  return hasEnded("shielded", advice(battle) ~= nil) and battle.boss ~= nil
end

-- The lessons of single tricks. Who has done what one of them asks for knows it in every later battle.
local tricks = { hintShield = 71, hintRam = 72, hintHeaves = 73, hintSlide = 74, hintBrood = 75, hintEmbrace = 76, hintMuddle = 77 }

-- The player's door is on its way, and somebody beneath it; or it stands elsewhere, and his gate is open.
local function atDoor(arrow, battle, isAway)
  local land = battle.Land
  return land and land.IsRobbed and land.IsRipe and not advice(battle) and land.IsGateOpen == isAway and over(arrow, land.Pointed, OverSign, footOf(land.Thing))
end

-- It stood open in this battle, and is shut.
local function hasGateShut(battle)
  return hasEnded("open", battle.Land ~= nil and battle.Land.IsGateOpen)
end

-- The enemy whom one shall fear most wears a crown, which is seen when he has come nearer.
local CrownSeen = -22

local function crowned(battle)
  for i = 0, battle.unitList.Count - 1 do
    local unit = battle.unitList[i]
    if not unit.isMyCamp and not unit.IsDead and unit.position.X > CrownSeen and unit.modelPoints and unit.modelPoints.Leads then
      return unit
    end
  end
end

-- Somebody has an idea with doors, and a tap turns it against him. Some need no alarm as long as their lesson comes with them.
local function prank(id, from, text, news, isAlarm)
  local function isOn(battle)
    return battle.Land ~= nil and battle.Land.News == news
  end
  return {
    id = id, from = from, text = text, news = isAlarm and news, isUrgent = true, isForFights = true,
    isDone = function(battle) return hasEnded(news, isOn(battle)) and battle.Land.Answers > 0 end,
    point = function(arrow, hud, battle) return isOn(battle) and battle.Land.IsRipe and over(arrow, battle.Land.Pointed, OverSign) end,
  }
end

-- They carry the player's door away: before it shines, and as long as it does.
local function way(id, stage, text, isToTell)
  local news = "carried" .. id
  return { id = id, from = stage, text = text, isUrgent = true, isForFights = true, waits = true,
    isDone = function(battle) return hasEnded(news, battle.Land ~= nil and battle.Land.IsRobbed) and battle.Land.Answers > 0 end,
    point = function(arrow, hud, battle)
      if battle.Land and battle.Land.IsCarried and (isToTell == nil or isToTell(battle.Land)) then
        over(arrow, battle.Land.Pointed, OverSign, footOf(battle.Land.Thing))
        return true
      end
    end }
end

-- In some stages it goes its own way, which is told in place of the usual one.
local function ownWay(id, stage, text)
  return way(id, stage, text, function(land) return land.Lesson == text end)
end

-- It was away in this battle, and is back.
local function hasDoorBack(battle)
  return hasEnded("away", battle.Land ~= nil and battle.Land.IsRobbed)
end

-- The way to things that grow is new: its tab, and what it is for.
local function tab(way, number)
  return { id = Growth.LessonOf(way), from = way, to = Growth.Lessons, text = "meetWay" .. way, isEarly = true, point = function(arrow, hud)
    return atTab(arrow, hud.strengthenBtns[number - 1])
  end }
end

-- A boss with the door before him; each has his own trick.
local shield = { id = 0, from = 1, text = shortAdvice, isUrgent = true, isForFights = true, waits = true, isDone = hasLostShield,
  point = function(arrow, hud, battle) return atShield(arrow, battle) end }

-- Whoever only taps his cards strikes whoever is nearest, and loses a star for it: with the first boss he learns better, before anything else. Locks
-- on a door wait for that, other tricks don't.
local aim = { id = Drag, from = 1, text = "hintBoss", isUrgent = true, isForFights = true, lasts = 4, isDone = draggedCard, point = function(arrow, hud, battle)
  local boss, line = battle.boss, advice(battle)
  return boss and not boss.prepareing and boss.position.X > InSight and (not line or line == "hintShield") and carryCard(arrow, hud, boss)
end }

-- Each has its number among the player's lessons; the stage with which it comes, and the signs that are there from then on; where it points, or
-- nothing while its moment hasn't come; and what ends it. One that can only be heeded while one reads it has isHeeded. What is urgent takes the
-- place of others. One without an end has only to be read, one with "lasts" gives way after so many seconds, and one that waits has its arrow only
-- while a tap counts, and stays until that was so long enough. What isn't used to fight waits for a calm moment. Whose number is 0 comes each time
-- anew. What is basic comes even while the land has something to say, what is early also in a battle's first seconds, and what brings its signs shows them
-- only as it begins.
local hints = {
  aim, shield,
  { id = Door, from = 1, text = "hintDoor", isUrgent = true, isForFights = true, isDone = hasDoorBack,
    point = function(arrow, hud, battle) return atDoor(arrow, battle, false) end },
  { id = 49, from = 1, text = "hintGate", news = "gateOpen", isUrgent = true, isForFights = true, isDone = hasGateShut,
    point = function(arrow, hud, battle) return atDoor(arrow, battle, true) end },
  prank(57, 9, "hintHeave", "doorCharge"),
  prank(51, 2, "hintCharge", "doorCharge"),
  prank(52, 4, "hintMeasure", "doorMeasured", true),
  prank(53, 5, "hintRow", "doorRow", true),
  ownWay(54, 6, "hintOil"), ownWay(55, 7, "hintParcel"), ownWay(56, 8, "hintPupils"), way(Shine, 1, "hintDoorWait"),
  { id = 31, from = 1, text = "hintShoot", isForFights = true, isEarly = true, point = function(arrow, hud, battle)
    local foe = crowned(battle)
    return foe and over(arrow, foe.modelPoints.OverHat, 90, footOf(foe))
  end },
  { id = Card, from = 1, text = "hintCard", isBasic = true, isForFights = true, isDone = usedCard, point = function(arrow, hud, battle)
    return foeInSight(battle) and atCard(arrow, readyCard(hud))
  end },
  { id = Drag, from = 1, text = "hintDrag", isBasic = true, isForFights = true, isDone = draggedCard, point = function(arrow, hud, battle)
    return Player.guide[Card] and not battle.boss and carryCard(arrow, hud, foeInSight(battle))
  end },
  { id = 33, from = 2, text = "hintRaise", isForLists = true, isEarly = true, isDone = hasRaised, signs = { "Drawer/Base/Lists", "Drawer/Head/Level", "Drawer/Magic/Growth" },
    point = function(arrow, hud)
      local name = rowsOfTab[hud.strengthenTab]
      if not name then
        return atTab(arrow, hud.strengthenBtns[1])
      end
      for i = 0, hud[name].Count - 1 do
        local row, purse = hud[name][i], Util.Child(hud.SceneObject, "Drawer/Upgrades/Purse")
        -- One that has been scrolled away lies above.
        if row.CanBeStrengthened and row.btn1.Transform.Position.Y < purse.Transform.Position.Y then
          local size = hud.strengthenGrid.Transform.LocalScale.X
          return above(arrow, row.btn1.SceneObject, 96 * size, math.floor(222 * size), math.floor(108 * size))
        end
      end
    end },
  { id = 34, from = Growth.CannonStage, text = "hintCannon", isForFights = true, isBasic = true, bringsSigns = true, signs = { "Drawer/Guns" },
    isDone = function(battle) return battle.protagonist.cannon and battle.protagonist.cannon.used end,
    point = function(arrow, hud, battle)
      local cannon = battle.protagonist.cannon
      return cannon and cannon.canUse and not cannon.used and isCrowded(battle) and atCannon(arrow, Util.Child(hud.SceneObject, "Drawer/Guns/Cannon"))
    end },
  { id = 35, from = 2, text = "hintBurst", isForFights = true, isBasic = true, isEarly = true, bringsSigns = true, signs = { "Field/Bursts" },
    point = function(arrow, hud) return hud.burstBar.SceneObject.Active and above(arrow, hud.burstBar.SceneObject, 80, 152, 54) end },
  { id = 46, from = 4, text = "hintAuto", isForFights = true, isBasic = true, isEarly = true, bringsSigns = true, signs = { "Drawer/Rate" },
    isHeeded = function(battle) return battle.protagonist.shootCount > 0 end,
    point = function(arrow, hud, battle) return battle.protagonist.aa.autoAttackOn and above(arrow, hud.clickRateLabel.SceneObject, 70, 230, 54) end },
  tab(3, 3), tab(4, 1), tab(5, 4),
  { id = 36, from = ChatStage, text = "hintChat", signs = { "Chat/Signs", "Drawer/Head/Fold", "Effects" }, point = function(arrow, hud, battle)
    return not foeInSight(battle) and above(arrow, Util.Child(hud.SceneObject, "Chat/Signs/Write"), 100, 100)
  end },
}

function BattleHints.TellCard(id)
  local told = Kinds.cards.Abilities({ id = id, thing = Player.Own("cards", id) })[1]
  return Texts.Get("told", told.name, told.text)
end

-- A card that only helps is told when there is somebody to help, and none of them while a boss has his own idea.
local Whole = .7

local function isOfUse(battle, id)
  local isNeeded = GetTableData("CardConfig", id, "markerType") ~= MarkerType.None or id ~= Commander.Rescue and battle.wall.HPPct < Whole
  for i = 0, battle.heros.Length - 1 do
    local hero = id == Commander.Rescue and battle.heros[i]
    isNeeded = isNeeded or hero and not hero.IsDead and hero.HPPct < Whole
  end
  return isNeeded and not battle.boss
end

-- The cards that join the first one are told, too: before all that doesn't belong to the land.
local first = 1
while hints[first].isUrgent do
  first = first + 1
end
for place = 5, 2, -1 do
  table.insert(hints, first, { id = 40 + place, from = 2, card = place, isForFights = true, isBasic = true, isDone = function(battle)
    local card = battle.protagonist.magicCards[place - 1]
    return card and isUsed(card)
  end, point = function(arrow, hud, battle)
    local icon = hud.magicIcons[place - 1]
    return Player.stage.small <= ChatStage and icon.cardCache and icon.readyGo.Active and isOfUse(battle, icon.cardCache.id) and atCard(arrow, icon.SceneObject)
  end })
end

-- What a hint is about to say needs no alarm.
function BattleHints.WillTell(news)
  for _, hint in ipairs(hints) do
    if hint.news == news and not Player.guide[hint.id] then
      return true
    end
  end
end

-- Or they were explained in an earlier battle.
local isShineTold = false

function BattleHints.HasToldOfShine()
  return isShineTold or Player.guide[Shine] or Player.guide[Door] or false
end

local function learn(hint)
  if hint.id > 0 then
    TutorialManager.CheckTutorial(hint.id, true, nil)
  end
end

-- The player has asked what a sign means: nobody need tell him.
function BattleHints.Told(place)
  for _, hint in ipairs(hints) do
    for _, sign in ipairs(not hint.isDone and hint.signs or {}) do
      if place:sub(1, #sign) == sign then
        learn(hint)
      end
    end
  end
end

-- Seconds until a new sign has its place.
local Settled = .3

-- Nothing is there before it is explained: a sign comes with its lesson. What one does something with is there from the next stage on in any case, and so are
-- all of them in other battles.
local begun = {}

function BattleHints.ShowSigns(screen)
  for _, hint in ipairs(hints) do
    local isDue = (hint.isDone or not ModeRules.Current.IsCampaign) and Player.HasReached(hint.from + 1) or Player.HasReached(Growth.Lessons)
    local isTold = not hint.bringsSigns or begun[hint] or Player.guide[hint.id] or isDue
    for _, sign in ipairs(hint.signs or {}) do
      screen:Find(sign).Active = Player.HasReached(hint.from) and isTold and true or false
    end
  end
end

-- As large as its text, in one line or two.
local Broadest, Around = 540, 50

local function fit(band)
  local paper, text = Util.GetComponent(band, "", "Picture"), Util.GetComponent(Util.Child(band, "Text"), "", "Label")
  text.Width, text.Height = Broadest, 400
  paper.Width, paper.Height = text.TextSize.X + Around, text.TextSize.Y + 20
  text.Height = paper.Height
end

-- Words lie at the wall's foot, where nobody fights; above the sign of a halted battle, and below the burst's bar, which makes room unless it is beside them.
-- What the wall's land is about stands at its left, and is to be seen and tapped.
local AroundBurst, HalfABurst, Aside, BesidePrize = 24, 90, -15, -130

local function lowPlaceOf(band)
  return ModeRules.Current.IsCampaign and math.max(Aside, BesidePrize + band.Width / 2) or Aside
end

local function placeLow(screen)
  local band = screen:Find("Moments/Hint/Band", "Picture")
  local foot = Hud.Free.Foot + (screen:Find("Paused").Active and 162 or 6)
  local x = lowPlaceOf(band)
  band.Transform.LocalPosition = Vector3(x, foot + band.Height / 2, 0)
  if screen.hud.burstBar.Transform.LocalPosition.X - HalfABurst < x + band.Width / 2 then
    screen.hud.leastBurstHeight = foot + band.Height + AroundBurst
  end
end

-- Unless they would hide what they are about on the wall: then they lie below what is called out at the top. A card is lower, and the signs
-- that stand there have their words right beside them.
local OnWall, AroundSpot = 250, 60

local function isHidden(screen, band, spot)
  local height = spot.Y - raised - Hud.Free.Foot
  return height > 0 and height < OnWall and math.abs(spot.X - lowPlaceOf(band)) < band.Width / 2 + AroundSpot
end

local function place(screen, band, isHigh)
  if isHigh then
    band.Transform.LocalPosition = Vector3(0, Hud.Free.Called - Util.GetComponent(band, "", "Picture").Height / 2, 0)
  else
    placeLow(screen)
  end
end

local function teach(screen)
  local sign, arrow, hand, alarm = screen:Find("Moments/Hint"), screen:Find("Moments/Hint/Arrow"), screen:Find("Moments/Hint/Hand"), screen:Find("Drawer/Alarm")
  local trick, band = screen:Find("Moments/Trick"), screen:Find("Moments/Hint/Band")
  local warning = screen:Find("Moments/Warning")
  local last, isHigh, quietUntil, seen, due, tired, advised = nil, false, 0, {}, {}, {}, nil
  local shownAt, answers = 0, 0

  -- How often each has been before his eyes; since when there is advice that he doesn't follow.
  local times, ignoredSince, heard, asked, hasAnswered = {}, nil, 0, nil, false

  -- Its moment has gone before anybody could read it, and nobody has done it.
  local function isUnread(battle)
    return last and last.id > 0 and not Player.guide[last.id] and Clock.Now - shownAt < Least and not alarm.Active
      and (battle.Land and battle.Land.Answers or 0) == answers
  end

  -- Two orders are one too many: what is called out above is read first, unless it is now or never.
  local function hasRoom(next, battle)
    if next == last then
      return next.isUrgent or not alarm.Active
    elseif next.isUrgent and (not next.waits or battle.Land.IsRipe) then
      alarm.Active = false
      return true
    end
    return not alarm.Active and (next.isUrgent or next.isEarly or BattlePeace.HasRoom(BattlePeace.Danger))
  end

  -- While the land asks for something, nothing else does.
  local function isQuiet(battle)
    return not battle.Land or not battle.Land.Aim and not battle.Land.News
  end

  local function wordOf(hint, battle)
    return type(hint.text) == "function" and hint.text(battle) or hint.text
  end

  -- What a land's trick asks for, or a card does, is known after a few times, as long as he does it.
  local function isNeeded(hint, battle)
    local hasDone = hint == shield and Player.guide[tricks[advice(battle)] or 0]
    return not Player.guide[hint.id] and (hint == last or not (hint.isUrgent or hint.card) or not (hasDone or BattlePeace.Knows(wordOf(hint, battle) or hint))
      or hint == shield and ignoredSince ~= nil and Clock.Now - ignoredSince > (hasDone and Unlearnt or Forgotten))
  end

  -- What he is asked for with a door, and since when he has done nothing about it. Once the door has fallen by his own hand, he can do it.
  local function watchAdvice(battle)
    local now, word = battle and battle.Land and battle.Land.Answers or 0, battle and advice(battle) or nil
    if battle and asked and not word and hasAnswered and tricks[asked] then
      TutorialManager.CheckTutorial(tricks[asked], true, nil)
    end
    hasAnswered = word ~= nil and word == asked and (hasAnswered or now > heard)
    ignoredSince = word and (now == heard and ignoredSince or Clock.Now) or nil
    heard, asked = now, word
  end

  -- Whether he has come to it, and nothing else is asked of him. What belongs to the lists is told over them, and what isn't used to fight in a calm moment.
  local function isHis(hint, battle, hud)
    return (hint.isEarly or battle.BattleTime > Pause) and Player.HasReached(hint.from) and not (hint.to and Player.HasReached(hint.to))
      and (hint.isUrgent or hint.isForLists or hint.isBasic or isQuiet(battle)) and isNeeded(hint, battle)
      and (hint.isForLists or not hud.IsListOpen) and (hint.isForFights or hud.IsListOpen or not battle.boss and isCalm(battle))
  end

  local function fits(hint, battle, hud)
    return isHis(hint, battle, hud) and Clock.Now >= (due[hint] or 0) and hint.point(arrow, hud, battle)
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
    for _, hint in ipairs(Clock.Now >= quietUntil and hints or {}) do
      if fits(hint, battle, hud) then
        return hint
      end
    end
  end

  -- Who does what stands there has read it, whatever has begun meanwhile. What he knew before he read it needs no rest.
  local function isLearnt(hint, battle, hud)
    return hint.isDone and hint.isDone(battle, hud) or hint == last and hint.isHeeded and hint.isHeeded(battle)
      or hint.id > 0 and (seen[hint] or 0) >= (hint.isDone and Shown * Patience or Read)
  end

  local function learnAll(battle, hud)
    for _, hint in ipairs(hints) do
      if (hint == last or isHis(hint, battle, hud)) and isLearnt(hint, battle, hud) then
        quietUntil = (seen[hint] or 0) > 0 and Clock.Now + Pause or quietUntil
        seen[hint], tired[hint] = 0, nil
        learn(hint)
      end
    end
  end

  -- Who has read enough of one trick knows nothing of the next.
  local function forgetOldAdvice(battle)
    local word = advice(battle) or advised
    if word ~= advised then
      advised, seen[shield], due[shield], tired[shield] = word, 0, nil, nil
      last = last ~= shield and last or nil
    end
  end

  -- Signs take their places first, then one can point there.
  local function isInPlace(hint)
    if hint.bringsSigns and not begun[hint] then
      begun[hint] = Clock.Now
      BattleHints.ShowSigns(screen)
    end
    return not hint.bringsSigns or Clock.Now >= begun[hint] + Settled
  end

  -- Answers what is told now, and whether it only stays until it has been read.
  local function choose(battle, hud)
    if trick.Active then
      return nil, false
    end
    local next = find(battle, hud)
    next = next and hasRoom(next, battle) and next or nil
    -- Before a halted fight it would ask for what nobody can do now.
    local isHeld = not next and not hud.IsListOpen and isUnread(battle) or false
    next = isHeld and last or next
    return next and isInPlace(next) and next or nil, isHeld
  end

  local function leave(hint)
    if Clock.Now - shownAt >= Glance then
      times[hint] = (times[hint] or 0) + 1
      if not hint.isUrgent and times[hint] >= (hint.isDone and Patience or 1) then
        learn(hint)
      end
    end
  end

  local function begin(hint, battle, hud)
    local text = wordOf(hint, battle)
    BattlePeace.Remember(text or hint)
    screen:SetText("Moments/Hint/Band/Text", hint.card and BattleHints.TellCard(hud.magicIcons[hint.card - 1].cardCache.id) or Texts.Get(text))
    shownAt, answers = Clock.Now, battle.Land and battle.Land.Answers or 0
  end

  -- A look at the one that is there: whoever has had it before his eyes long enough has a rest from it, but one never goes just as its moment comes.
  local function keep(hint, battle, isNew, isHeld)
    local isMoment = hint.waits and battle.Land.IsRipe
    hand.Active, arrow.Active = hint.id == Drag and not isHeld, hint.id ~= Drag and not isHeld and (not hint.waits or isMoment)
    if isNew then
      fit(band)
      isHigh = not hint.signs and isHidden(screen, Util.GetComponent(band, "", "Picture"), arrow.Transform.LocalPosition)
    end
    place(screen, band, isHigh)
    seen[hint] = (seen[hint] or 0) + ((isMoment or not hint.waits) and Look or 0)
    if seen[hint] >= (tired[hint] or hint.lasts or Shown) and not isMoment then
      due[hint], quietUntil, tired[hint] = Clock.Now + Away, Clock.Now + Pause, seen[hint] + Shown
    end
  end

  local function isFighting(battle, hud)
    return battle and battle.started and not battle.ended and not warning.Active and battle.protagonist and battle.BattleTime > Soonest
      and not Game.IsBattleCovered() and not hud.explainContainer.Active and not hud.magicDescLabel.SceneObject.Active
  end

  StartRoutine(function()
    while true do
      coroutine.yield(Look)
      if sign.IsDestroyed then
        return
      end
      local battle, hud, next, isHeld = BattleManager.Instance, screen.hud, nil, false
      local isOn = isFighting(battle, hud)
      watchAdvice(isOn and battle or nil)
      if isOn then
        learnAll(battle, hud)
        forgetOldAdvice(battle)
        next, isHeld = choose(battle, hud)
      end
      local isNew = next ~= last
      if last and isNew then
        leave(last)
      end
      if next and isNew then
        begin(next, battle, hud)
      end
      last = next
      isShineTold = isShineTold or last ~= nil and last.id == Shine and Clock.Now - shownAt > Glance
      setShown(sign, last ~= nil)
      BattlePeace.Show(last)
      hud.leastBurstHeight = Hud.Free.Foot + AroundBurst
      if last then
        keep(last, battle, isNew, isHeld)
      end
    end
  end)
end

-- In the other battles one's part is told once, by who fights (to nine heroes BattleTeam does it): small, and until a finger does it. Who moves has to hold the field for a while: a tap
-- is only a step.
local parts = { alone = { id = 39, text = "helpShoot" }, beside = { id = 40, text = "helpFly", held = .3 }, hunt = { id = 60, text = "helpChase" }, guildHunt = { id = 61, text = "helpAim" } }
local onFoot = { id = 47, text = "helpWalk", held = .3 }

local function tellPart(screen)
  local part, sign = parts[Battles.Current().mode] or parts[Battles.Current().team], screen:Find("Moments/Hint")
  if part == parts.beside and not ModeRules.Current.GroundMoves then
    part = onFoot
  end
  if not part or Player.guide[part.id] then
    return
  end
  screen:Find("Moments/Hint/Arrow").Active = false
  local band, text = screen:Find("Moments/Hint/Band", "Picture"), screen:Find("Moments/Hint/Band/Text", "Label")
  band.Width, band.Height, text.FontSize, text.Width, text.Height = 620, 80, 26, 590, 68
  text.Text = Texts.Get(part.text)
  StartRoutine(function()
    repeat
      coroutine.yield(.2)
    until sign.IsDestroyed or BattleManager.Instance and BattleManager.Instance.started
    if not sign.IsDestroyed then
      placeLow(screen)
      setShown(sign, true)
      TutorialManager.CheckTutorial(part.id, true, nil)
    end
    local began, untouched = Clock.Now, Clock.Now
    while not sign.IsDestroyed and Clock.Now < began + Shown and Clock.Now <= untouched + (part.held or 0) do
      coroutine.yield()
      untouched = Input.Touches.Count == 0 and Clock.Now or untouched
    end
    if not sign.IsDestroyed then
      sign.Active, screen.hud.leastBurstHeight = false, Hud.Free.Foot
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
