-- The HUD of a battle as a script: the module answers the battle, the screen shows it.

BattleHud = Screen.Define("BattleHud")

local preUseMana, unlockMagic = 0, true

function BattleHud:Wire()
  self:OnClick("Top/Pause", self.AskToLeave)
end

function BattleHud:Show()
  self:SetText("Top/Stage", Texts.Get("mode" .. (GameData.BattleMode + 1)))
end

function BattleHud:AskToLeave()
  local box = GeneralPopUpPanel.Instance
  box:RegisterClickEvent(function() BattleUIManager.BackToMainScene(0) end, nil, nil)
  box:PopUpTwoBtnMessageBox(Texts.Get("leave"), Texts.Get("leaveBattle"), Texts.Get("leave"), Texts.Get("cancel"))
end

BattleHud.Back = BattleHud.AskToLeave

function BattleUIManager.Opened(name, screen)
  BattleHud.current = screen
  Screen.Opened(name, screen)
  SoundManager.Music("battle")
end

function BattleUIManager.BackToMainScene(kind)
  local screen = BattleHud.current
  BattleHud.current = nil
  LoadingManager.Instance:StartLoadMainScene(function()
    if screen then
      Screen.CloseAll()
      LuaHelper.GetPanelManager():DestroyPanel(screen.object)
    end
    SoundManager.Music("town")
    Screen.Open("MainPanel")
  end, nil)
end

function BattleUIManager.GetPreUseMana() return preUseMana end
function BattleUIManager.SetPreUseMana(value) preUseMana = value end
function BattleUIManager.GetUnlockMagic() return unlockMagic end
function BattleUIManager.SetUnlockMagic(value) unlockMagic = value end
function BattleUIManager.ReadyGo() BattleManager.Instance:BattleStarted() end
function BattleUIManager.FlyDrops(place, drops) return 0.5 end

-- What this HUD doesn't show.
for _, name in ipairs {
  "UpdateStrengthenBtnUnlockInfos", "SetManualNew", "ReStart", "ResultPanelClicked", "GoOnClicked", "HideDamageLabel", "HideMagicDesc",
  "ShowMagicDesc", "HideSkillNameLabel", "ShowSkillNameLabel", "ReleaseHPBar", "RemoveUIHP", "ShowDamageLabel", "Init",
  "InitHardBattleBoss", "InitPeakHardBattleBoss", "InitClimbTowerBattleBoss", "InitHuntBattleBoss", "StartNextStage", "AddGains",
  "SummonBoss", "BossTalk", "ShowWarning", "InitBossRoot", "RefreshBossInfo", "FlowOneStar", "ApplyStrengthenData",
  "EndGameForNormalBattle", "EndGameForHardBattle", "EndGameForHeroBattle", "EndGameForAdventureBattle", "EndGameForAdventurePVPBattle",
  "EndGameForGodTowerBattle", "EndGameForPeakHardBattle", "EndGameForPeakHeroBattle", "EndGameForClimbTowerBattle",
  "EndGameForDamageLadderBattle", "EndGameForGuildHuntBattle", "EndGameForSkyPVEBattle", "EndGameForSkyPVPBattle",
  "EndGameForWorldPVEBattle", "EndGameForWorldPVPBattle", "EndGameForGuardWallBattle", "EndGameForGuildBattle", "SetUIHPActive",
  "SetBurstEnable", "EnterBurstMode", "LeaveBurstMode",
  "Awake", "Start", "OnEnable", "OnDisable", "OnDestroy",
} do
  BattleUIManager[name] = BattleUIManager[name] or function() end
end
