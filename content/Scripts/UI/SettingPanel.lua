-- The settings: name, language, sounds, display, and the way back to the title.

local Panel = Screen.Define("SettingPanel")

local languages = {
  { "EN", Lang.EN, "English" }, { "CH", Lang.CH, "简体中文" }, { "CT", Lang.CT, "繁體中文" }, { "JA", Lang.JA, "日本語" },
  { "KO", Lang.KO, "한국어" }, { "RU", Lang.RU, "Русский" }, { "TR", Lang.TR, "Türkçe" },
}

-- Asks before the game restarts, in the language that the player has just chosen.
local function ask(act, language)
  local box, now, isAtStake = GeneralPopUpPanel.Instance, AppConst.lang, BattleHud.IsAtStake()
  AppConst.lang = language or now
  box:RegisterClickEvent(act, nil, nil)
  box:PopUpTwoBtnMessageBox(Texts.Get("settings"), Texts.Get(isAtStake and "restartInBattle" or "restartQuestion"), LocalizationText(721), LocalizationText(722))
  AppConst.lang = now
  box:SetAlignmentCenter()
  Screen.ColourQuestion(isAtStake and "red" or "green", "blue")
end

function Panel:Wire()
  self.input = self:Find("Name", "TextInput")
  self.input.OnSubmitted:Set(function() self:TakeName() end)
  self:OnClick("Window/Close", self.Close)
  self:OnClick("Shade", function()
    if Clock.Now - self.openedAt > Screen.SecondTap then
      self:Close()
    end
  end)
  self:OnClick("Restart", function() ask(function() Util.ReStartGame() end) end)
  for _, name in ipairs { "Music", "Effects" } do
    local slider = self:Find(name, "Slider")
    slider.Steps = 11
    slider.OnChanged:Set(function() self:TakeSounds() end)
  end
  for i, choice in ipairs(Game.choices) do
    local toggle = self:Find("Choice" .. i, "Toggle")
    toggle.OnChanged:Set(function() Game.Choose(choice, toggle.Value) end)
  end
  for i, row in ipairs(languages) do
    self:SetText("Lang" .. i .. "/Label", row[3])
    self:OnClick("Lang" .. i, function()
      if row[2] ~= AppConst.lang then
        ask(function() Game.SetLanguage(row[2], row[1]) end, row[2])
      end
    end)
  end
end

function Panel:Show()
  self.openedAt = Clock.Now
  self:SetText("Window/Ribbon/Title", Texts.Get("settings"))
  self:SetText("NameText", Texts.Get("yourName"))
  -- Before the login, the title screen asks for the name.
  for _, name in ipairs { "Name", "NameText", "Restart" } do
    self:Find(name).Active = Network.isIn == true
  end
  self.input.Value = Player.name
  self:SetText("Language", Texts.Get("language"))
  self:SetText("Restart/Label", Texts.Get("restart"))
  for i, row in ipairs(languages) do
    self:Find("Lang" .. i, "Picture").SpriteName = row[2] == AppConst.lang and "btn.gold" or "btn.blue"
  end
  self:SetText("MusicText", Texts.Get("music"))
  self:SetText("EffectsText", Texts.Get("effects"))
  self:Find("Music", "Slider").Value, self:Find("Effects", "Slider").Value = AppConst.bgVolume, AppConst.efVolume
  for i, choice in ipairs(Game.choices) do
    self:SetText("ChoiceText" .. i, Texts.Get(choice.name))
  end
  -- F11 and the desktop switch the full screen, too.
  StartRoutine(function()
    while not self.object.IsDestroyed and self.object.ActiveInHierarchy do
      for i, choice in ipairs(Game.choices) do
        self:Find("Choice" .. i, "Toggle"):Set(choice.of[choice.field])
      end
      coroutine.yield()
    end
  end)
end

-- Sends the new name to the server, which has to accept it.
function Panel:TakeName()
  local name = Network.CleanName(self.input.Value)
  if Network.isIn and name ~= "" and name ~= Player.name then
    Network.Send(ProtoMsgDefine.C2S_CREATECHAR, { name = name })
  end
end

function Panel:Grown()
  self.input.Value = Player.name
end

-- Escape discards a name that the player has begun to write.
function Panel:Back()
  self.input.Value = Player.name
  self:Close()
end

-- Sends the name, and updates it on the screen below.
function Panel:Close()
  self:TakeName()
  Screen.Close(self)
  Screen.TellGrown()
end

function Panel:TakeSounds()
  SoundManager.SetVolumes(self:Find("Music", "Slider").Value, self:Find("Effects", "Slider").Value)
end
