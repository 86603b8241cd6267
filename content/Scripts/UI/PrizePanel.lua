-- What was in a chest.

require "Logic/Growth"
require "Logic/Parts"

local Panel = Screen.Define("PrizePanel")

function Panel:Wire()
  self:OnClick("Leaves/Gains/Ways/Next", self.Close)
end

function Panel:Show(args)
  self:SetText("Leaves/Gains/Title", args.title)
  self:SetText("Leaves/Gains/Ways/Next/Label", Texts.Get("thanks"))
  self.rows = Parts.Gains(args.items)
  for _, row in ipairs(self.rows) do
    row.go = nil
  end
  SoundManager.Effect("prize")
  Parts.FlyIn(self, "Leaves/Gains", self.rows, .4)
end

-- The screen below shows what the player has now.
function Panel:Close()
  Screen.Close(self)
  Screen.TellGrown()
end
