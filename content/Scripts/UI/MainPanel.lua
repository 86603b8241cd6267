-- Over the town: every battle, the town itself, the settings.

require "Logic/Battles"

local Panel = Screen.Define("MainPanel")

function Panel:Wire()
  self:OnClick("Top/Settings", function() Screen.Open("SettingPanel") end)
  self:OnClick("Menu/Town", function() self:SetMenu(false) end)
  self:OnClick("BackToMenu", function() self:SetMenu(true) end)
  for i, mode in ipairs(Battles) do
    local button = "Menu/Modes/Mode" .. i
    self:Find(button .. "/Icon", "Picture").SpriteName = "icon:" .. mode.icon
    self:OnClick(button, function() mode.start() end)
  end
end

function Panel:Show()
  self:SetMenu(true)
  self:SetText("Top/Name", Player.name)
  self:SetText("Top/LevelText", tostring(Player.level))
  self:SetText("Top/Gold", tostring(Player.gold))
  self:SetText("Menu/Window/Ribbon/Title", Texts.Get("battles"))
  self:SetText("Menu/Town/Label", Texts.Get("town"))
  for i in ipairs(Battles) do
    self:SetText("Menu/Modes/Mode" .. i .. "/Label", Texts.Get("mode" .. i))
  end
end

function Panel:SetMenu(isOpen)
  self:Find("Menu").Active = isOpen
  self:Find("BackToMenu").Active = not isOpen
end

-- Escape comes back from the town; the main screen itself stays.
function Panel:Back()
  self:SetMenu(true)
end
