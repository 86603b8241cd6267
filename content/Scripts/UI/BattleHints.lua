-- What a new player learns in battle, one thing at a time: to shoot and to use a card in his first one, one thing more in each that follows. What
-- belongs to a later lesson isn't on the screen yet.

BattleHints = {}

-- Between two hints the fight is worth watching. One that nobody follows goes after so long, and comes back later.
local Pause, Shown, Away = 2.5, 8, 16

-- Who has seen one so many times, and does otherwise, knows what he does.
local Patience = 2

-- Two lessons that need more than an arrow and their signs.
local Raise, Drag = 33, 37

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

-- With a frame around what is meant.
local function above(arrow, target, height, width, tall)
  arrow.Transform.Position = target.Transform.Position
  local place = arrow.Transform.LocalPosition
  arrow.Transform.LocalPosition = Vector3(place.X, place.Y + height, 0)
  local frame = Util.GetComponent(Util.Child(arrow, "Frame"), "", "Picture")
  frame.SceneObject.Active = true
  frame.Transform.LocalPosition = Vector3(0, -height, 0)
  frame.Width, frame.Height = width, tall or width
  return true
end

-- A card that was just used has begun to wait anew.
local function usedCard(battle)
  for i = 0, battle.protagonist.magicCards.Count - 1 do
    local card = battle.protagonist.magicCards[i]
    if card and card.accTimeForCD < card.CD * .4 then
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
  local round = math.floor(Clock.Now / Again)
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

-- Each has its number among the player's lessons; the signs that come with it, which nobody misses who has won the stages before "by"; where it
-- points, or nil while it has to wait; and what ends it. One without an end has only to be read.
local hints = {
  { id = 31, text = "hintShoot", isDone = function(battle) return battle.protagonist.shootCount > 0 or usedCard(battle) end, point = function(arrow, hud, battle)
    local foe = battle:GetTheNearestUnit(battle.protagonist.theUnit.position, 2, true, false)
    if foe and foe.position.X > -20 then
      UIFollow.Place(arrow.Transform, foe.positionTop, Vector3(0, 90, 0))
      return true
    end
  end },
  { id = 32, text = "hintCard", isDone = usedCard, point = function(arrow, hud)
    local card = readyCard(hud)
    return card and above(arrow, card, 128, 176)
  end },
  { id = Raise, text = "hintRaise", isForLists = true, from = 2, by = 4, isDone = function() return BattleHints.hasRaised end,
    signs = { "Drawer/Base/Lists", "Drawer/Head/Level", "Drawer/Magic/Growth", "Drawer/Magic/Card2", "Drawer/Magic/Card3", "Drawer/Magic/Card4", "Drawer/Magic/Card5" },
    point = function(arrow, hud)
      local name = rowsOfTab[hud.strengthenTab]
      if not name then
        return above(arrow, hud.strengthenBtns[1].SceneObject, 104, 146, 124)
      end
      for i = 0, hud[name].Count - 1 do
        local row = hud[name][i]
        if row.CanBeStrengthened then
          return above(arrow, row.btn1.SceneObject, 90, 190, 96)
        end
      end
    end },
  { id = Drag, text = "hintDrag", isDone = draggedCard, point = function(arrow, hud, battle)
    local card, foe = readyCard(hud), battle:GetTheNearestUnit(battle.protagonist.theUnit.position, 2, true, false)
    if card and foe and foe.position.X > -20 then
      UIFollow.Place(arrow.Transform, foe.position, Vector3(0, 0, 0))
      return carry(Util.Child(hud.SceneObject, "Moments/Hint/Hand"), card, arrow.Transform.LocalPosition)
    end
  end },
  { id = 34, text = "hintCannon", by = 7, signs = { "Drawer/Guns" }, point = function(arrow, hud)
    local cannon = Util.Child(hud.SceneObject, "Drawer/Guns/Cannon")
    return cannon.ActiveInHierarchy and above(arrow, cannon, 118, 136)
  end },
  { id = 35, text = "hintBurst", by = 9, signs = { "Field/Bursts", "Drawer/Rate" }, point = function(arrow, hud)
    return hud.burstBar.SceneObject.Active and above(arrow, hud.burstBar.SceneObject, 80, 190, 60)
  end },
  { id = 36, text = "hintChat", from = ChatStage, by = 15, signs = { "Chat/Signs", "Drawer/Head/Fold" }, point = function(arrow, hud)
    return above(arrow, Util.Child(hud.SceneObject, "Chat/Signs/Write"), 100, 100)
  end },
}

-- The first card stands in the middle while it is alone.
local FirstPlace = -414

local function show(screen, hint, isShown)
  for _, sign in ipairs(hint.signs or {}) do
    screen:Find(sign).Active = isShown
  end
  if hint.id == Raise then
    local card = screen:Find("Drawer/Magic/Card1").Transform
    card.LocalPosition = Vector3(isShown and FirstPlace or 0, card.LocalPosition.Y, 0)
  end
end

-- Over the wall's stones, where no enemy comes; above the sign of a halted battle.
local function place(screen)
  local foot = screen:Foot() + (screen:Find("Paused").Active and 166 or 62)
  screen:Find("Moments/Hint/Band").Transform.LocalPosition = Vector3(0, foot, 0)
end

local function isKnown(hint)
  return Player.guide[hint.id] == true or hint.by ~= nil and (Player.stage.difficulty > 1 or Player.stage.small >= hint.by)
end

local function teach(screen)
  local sign, arrow, hand = screen:Find("Moments/Hint"), screen:Find("Moments/Hint/Arrow"), screen:Find("Moments/Hint/Hand")
  for _, hint in ipairs(hints) do
    show(screen, hint, isKnown(hint))
  end
  StartRoutine(function()
    -- One stage follows the other on the same screen. New signs don't come into a fight that has taught something already.
    local fights, taughtIn, isFighting = 0, nil, false
    for _, hint in ipairs(hints) do
      local isShown, began, seen = isKnown(hint), nil, 0
      while not Player.guide[hint.id] do
        coroutine.yield(.05)
        if sign.IsDestroyed then
          return
        end
        local battle, hud = BattleManager.Instance, screen.hud
        local wasFighting = isFighting
        isFighting = battle and battle.started and not battle.ended and battle.protagonist ~= nil and battle.BattleTime > Pause
        fights = fights + (isFighting and not wasFighting and 1 or 0)
        if not isShown and (not hint.signs or taughtIn ~= fights) and Player.stage.small >= (hint.from or 1) then
          isShown = true
          show(screen, hint, true)
        end
        began = began or isShown and isFighting and Clock.Now
        local isOn = began and isFighting and not Game.IsBattleCovered() and not hud.explainContainer.Active and (hint.isForLists or not hud.IsListOpen)
        if isOn and (hint.isDone and hint.isDone(battle, hud) or seen > Shown * (hint.isDone and Patience or 1)) then
          TutorialManager.CheckTutorial(hint.id, true, nil)
          taughtIn, sign.Active = fights, false
          coroutine.yield(Pause)
        else
          local isDue = isOn and (hud.IsListOpen or not battle.boss and (Clock.Now - began) % (Shown + Away) < Shown)
          setShown(sign, isDue and hint.point(arrow, hud, battle) or false)
          hand.Active, arrow.Active = hint.id == Drag, hint.id ~= Drag
          seen = seen + (sign.Active and .05 or 0)
          screen:SetText("Moments/Hint/Band/Text", Texts.Get(hint.text))
          place(screen)
        end
      end
    end
  end)
end

-- In the other battles one's part is told once, by who fights: small, and until a finger does something.
local parts = { nine = { id = 38, text = "hintTeam" }, alone = { id = 39, text = "helpShoot" }, beside = { id = 40, text = "helpFly" } }

local function tellPart(screen)
  local part, sign = parts[Battles.Current().team], screen:Find("Moments/Hint")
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
      place(screen)
      setShown(sign, true)
      TutorialManager.CheckTutorial(part.id, true, nil)
    end
    local began = Clock.Now
    while not sign.IsDestroyed and Clock.Now < began + Shown and Input.Touches.Count == 0 do
      coroutine.yield()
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
