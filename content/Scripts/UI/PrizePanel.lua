-- What was in a chest, or will be in one that is still closed; or somebody new, in person.

require "Logic/Growth"
require "Logic/Parts"

local Panel = Screen.Define("PrizePanel")

function Panel:Wire()
  self:OnClick("Leaves/Gains/Ways/Next", self.Close)
end

function Panel:Show(args)
  self:SetText("Leaves/Gains/Title", args.title)
  self:Find("Leaves/Top/Chest").Active = args.figure == nil
  self:Find("Leaves/Top/Hero").Active = args.figure ~= nil
  if args.figure then
    self:Find("Leaves/Top/Hero/Figure", "FigureRenderer").Figure = args.figure
    self:Find("Leaves/Top/Hero/Figure", "Animator"):SetTrigger("Win")
  end
  self:SetText("Leaves/Gains/Ways/Next/Label", args.isClosed and LocalizationText(721) or Texts.Get("thanks"))
  self.rows = Parts.Gains(args.items)
  for _, row in ipairs(self.rows) do
    row.go = nil
  end
  self:ShowChest(args.isClosed)
  Parts.FlyIn(self, "Leaves/Gains", self.rows, .6)
end

function Panel:ShowChest(isClosed)
  local chest = self:Find("Leaves/Top/Chest")
  local picture = Util.GetComponent(chest, "", "Picture")
  picture.SpriteName = "box_big_close"
  if isClosed then
    return
  end
  StartRoutine(function()
    coroutine.yield(.35)
    SoundManager.Effect("prize")
    picture.SpriteName = "box_big_open"
    chest.Transform.LocalScale = Vector3(1.3, .8, 1)
    ScaleTween.Begin(chest, .25, Vector3(1, 1, 1))
  end)
end

-- The screen below shows what the player has now.
function Panel:Close()
  Screen.Close(self)
  Screen.TellGrown()
end
