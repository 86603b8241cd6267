-- The title: a name, and in.

local Panel = Screen.Define("LoginPanel")

-- Whoever has never written a name finds one in the field, the same in every language: he can go in with it, or touch it and write his own.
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
    -- His progress is under his name: an empty field doesn't begin anew.
    name = Preferences.GetString(Network.NameKey, Nobody)
  end
  Preferences.Set(Network.NameKey, name)
  Preferences.Save()
  Network.Login(name)
end

-- There is nothing behind the title.
function Panel:Back()
end
