-- Language, sounds, and a new start.

local Panel = Screen.Define("SettingPanel")

local languages = {
  { "EN", Lang.EN, "English" }, { "CH", Lang.CH, "简体中文" }, { "CT", Lang.CT, "繁體中文" }, { "JA", Lang.JA, "日本語" },
  { "KO", Lang.KO, "한국어" }, { "RU", Lang.RU, "Русский" }, { "TR", Lang.TR, "Türkçe" },
}

function Panel:Wire()
  self:OnClick("Window/Close", self.Close)
  self:OnClick("Restart", function() Util.ReStartGame() end)
  for _, name in ipairs { "Music", "Effects" } do
    local slider = self:Find(name, "Slider")
    slider.Steps = 11
    slider.OnChanged:Set(function() self:TakeSounds() end)
  end
  for i, row in ipairs(languages) do
    self:SetText("Lang" .. i .. "/Label", row[3])
    self:OnClick("Lang" .. i, function()
      if row[2] ~= AppConst.lang then
        Game.SetLanguage(row[2], row[1])
      end
    end)
  end
end

function Panel:Show()
  self:SetText("Window/Ribbon/Title", Texts.Get("settings"))
  self:SetText("Language", Texts.Get("language"))
  self:SetText("Restart/Label", Texts.Get("restart"))
  for i, row in ipairs(languages) do
    self:Find("Lang" .. i, "Picture").SpriteName = row[2] == AppConst.lang and "btn.gold" or "btn.blue"
  end
  self:SetText("MusicText", Texts.Get("music"))
  self:SetText("EffectsText", Texts.Get("effects"))
  self:Find("Music", "Slider").Value, self:Find("Effects", "Slider").Value = AppConst.bgVolume, AppConst.efVolume
end

function Panel:TakeSounds()
  SoundManager.SetVolumes(self:Find("Music", "Slider").Value, self:Find("Effects", "Slider").Value)
end
