-- The title screen, on which the player enters his name.

local Panel = Screen.Define("LoginPanel")

-- The name in the field before a player has written one, the same in every language. He can keep it, or tap the field and write his own.
local Nobody = "Quill"

function Panel:Wire()
  self.input = self:Find("Name", "TextInput")
  self:OnClick("Start", self.Enter)
  self.input.OnSubmitted:Set(function() self:Enter() end)
  self:OnClick("Name", function()
    if Preferences.GetString(Network.NameKey, "") == "" and self.input.Value == Nobody then
      self.input.Value = ""
    end
  end)
  self:OnClick("Settings", function() Screen.Open("SettingPanel") end)
end

function Panel:Show()
  SoundManager.Music("title")
  self:SetText("Motto", Texts.Get("motto"))
  self:SetText("Start/Label", Texts.Get("start"))
  self:SetText("NameText", Texts.Get("yourName"))
  self.input.Value = Preferences.GetString(Network.NameKey, Nobody)
end

function Panel:Enter()
  local name = Network.CleanName(self.input.Value)
  if name == "" then
    -- An empty field means the last name: the player's progress is saved under it.
    name = Preferences.GetString(Network.NameKey, Nobody)
  end
  Preferences.Set(Network.NameKey, name)
  Preferences.Save()
  Network.Login(name)
end

-- Escape does nothing at the title.
function Panel:Back()
end
