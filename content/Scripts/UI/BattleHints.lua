-- Three hints for new players: to shoot, to use a card, to raise somebody. One at a time; each waits until it was done once.

BattleHints = {}

-- Between two hints the fight is worth watching. One that nobody follows goes after so long, and comes back later.
local Pause, Shown, Away = 2.5, 8, 16

-- The HUD's rows of each tab, by what they raise.
BattleHints.rows = { equipment = "equipStrengthenItems", heroes = "heroStrengthenItems", cards = "treasureStrengthenItems", fairies = "fairyStrengthenItems" }
local rowsOfTab = { BattleHints.rows.equipment, BattleHints.rows.heroes, BattleHints.rows.cards, BattleHints.rows.fairies }

-- With a frame around what is meant.
local function above(arrow, target, height, size)
  arrow.Transform.Position = target.Transform.Position
  local place = arrow.Transform.LocalPosition
  arrow.Transform.LocalPosition = Vector3(place.X, place.Y + height, 0)
  local frame = Util.GetComponent(Util.Child(arrow, "Frame"), "", "Picture")
  frame.SceneObject.Active = true
  frame.Transform.LocalPosition = Vector3(0, -height, 0)
  frame.Width, frame.Height = size, size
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

-- Each has its number among the lessons; where it points, or nil while it has to wait; and what ends it.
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
    if card then
      above(arrow, card, 128, 176)
      return true
    end
  end },
  { id = 33, text = "hintRaise", isForLists = true, isDone = function() return BattleHints.hasRaised end, point = function(arrow, hud)
    local name = rowsOfTab[hud.strengthenTab]
    if not name then
      above(arrow, hud.strengthenBtns[1].SceneObject, 104, 124)
      return true
    end
    for i = 0, hud[name].Count - 1 do
      local row = hud[name][i]
      if row.CanBeStrengthened then
        above(arrow, row.btn1.SceneObject, 82, 110)
        return true
      end
    end
  end },
}

function BattleHints.Wire(screen)
  local sign, arrow = screen:Find("Moments/Hint"), screen:Find("Moments/Hint/Arrow")
  StartRoutine(function()
    for _, hint in ipairs(hints) do
      local began = Clock.Now
      while not Player.guide[hint.id] do
        coroutine.yield(.05)
        if sign.IsDestroyed then
          return
        end
        local battle = BattleManager.Instance
        local isOn = battle and battle.started and not battle.ended and battle.protagonist and ModeRules.Current.IsCampaign
          and not Game.IsBattleCovered() and not screen.hud.explainContainer.Active and (hint.isForLists or not BattlePause.IsListOpen(screen.hud))
        if isOn and hint.isDone(battle) then
          TutorialManager.CheckTutorial(hint.id, true, nil)
          sign.Active = false
          coroutine.yield(Pause)
        else
          local isDue = isOn and (BattlePause.IsListOpen(screen.hud) or not battle.boss and (Clock.Now - began) % (Shown + Away) < Shown)
          sign.Active = isDue and hint.point(arrow, screen.hud, battle) or false
          screen:SetText("Moments/Hint/Band/Text", Texts.Get(hint.text))
          screen:Find("Moments/Hint/Band").Transform.LocalPosition = Vector3(0, BattlePause.IsListOpen(screen.hud) and -130 or -282, 0)
        end
      end
    end
  end)
end
