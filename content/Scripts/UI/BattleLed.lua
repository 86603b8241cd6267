-- The HUD of the modes that scripts lead. It passes everything on to the compiled HUD, and adds what that lacks.

local hud

function BattleUIManager.Awake(object)
  hud = Util.GetComponent(object, "", "BattleUIManager")
end

for _, name in ipairs {
  "UpdateStrengthenBtnUnlockInfos", "SetManualNew", "BackToMainScene", "GoOnClicked", "ReStart", "HideDamageLabel", "HideMagicDesc", "ShowMagicDesc",
  "HideSkillNameLabel", "ShowSkillNameLabel", "ReleaseHPBar", "RemoveUIHP", "ShowDamageLabel", "ReadyGo", "InitHardBattleBoss",
  "InitPeakHardBattleBoss", "InitClimbTowerBattleBoss", "InitHuntBattleBoss", "StartNextStage", "AddGains", "SummonBoss", "BossTalk",
  "ShowWarning", "InitBossRoot", "RefreshBossInfo", "FlowOneStar", "ApplyStrengthenData", "EndGameForWorldPVEBattle",
  "EndGameForWorldPVPBattle", "SetUIHPActive", "SetBurstEnable", "EnterBurstMode", "LeaveBurstMode",
} do
  BattleUIManager[name] = function(...)
    hud[name](hud, ...)
  end
end

-- Nothing more to do at these moments.
for _, name in ipairs { "Start", "OnEnable", "OnDisable", "OnDestroy" } do
  BattleUIManager[name] = function() end
end

function BattleUIManager.GetPreUseMana() return hud.PreUseMana end
function BattleUIManager.SetPreUseMana(value) hud.PreUseMana = value end
function BattleUIManager.GetUnlockMagic() return hud.UnlockMagic end
function BattleUIManager.SetUnlockMagic(value) hud.UnlockMagic = value end

-- Returns for how many seconds the chest stays open.
function BattleUIManager.FlyDrops(place, drops)
  hud:StartRoutine(hud:FlyDrops(place, drops))
  return 2.5 + .3 * math.max(0, #drops - 1)
end

-- Updates a clock ten times a second, as long as this battle's screen exists.
local function runClock(clock, text)
  clock.Active = true
  local mine = hud
  StartRoutine(function()
    while mine == hud and not clock.IsDestroyed and BattleManager.Instance do
      text.Text = BattleCore.GetTimeStringBySec(BattleManager.Instance.battleRestTime)
      coroutine.yield(.1)
    end
  end)
end

function BattleUIManager.Init()
  hud:Init()
  if ModeRules.Current.IsArena then
    hud:LayOutForTeam()
    runClock(hud.heroBattleRoot, hud.heroBattleTime)
  else
    hud:LayOutForCommander()
    if not ModeRules.Current.DeathsGiveProgress then
      runClock(hud.climbTowerRoot, hud.climbTowerTimeLabel)
    end
  end
end

function BattleUIManager.ResultPanelClicked()
  hud:BackToMainScene(ModeRules.Current.BackTo)
end

local function ending(win, show)
  Clock.Scale = 1
  hud:CancelDanger()
  Player.Return()
  show(hud.resultRoot)
  Game.ShowResult(win)
  if win and Network.last.report.win then
    SoundManager.PlayBattleWin()
  else
    SoundManager.PlayBattleFail()
  end
end

function BattleUIManager.EndGameForAdventurePVPBattle(win, remains, gains)
  ending(win, function(result) result:ApplyAdventureBattleResult(win, remains, gains or BattleGainData()) end)
end
BattleUIManager.EndGameForGodTowerBattle = BattleUIManager.EndGameForAdventurePVPBattle

-- The prizes of the server's answer, which the endings of the feast and of the guild's battle don't pass on.
local function rewards()
  local gains = BattleGainData()
  for _, item in ipairs(Network.last.answer.items) do
    gains:AddDrop(NewItem(item.id, item.num))
  end
  return gains
end

-- Seconds for which a won feast is celebrated before the result covers it.
local Toast = 2.4

function BattleUIManager.EndGameForGuardWallBattle(win)
  local screen = BattleHud.current
  local function show()
    ending(win, function(result)
      if win then
        -- The sky's sections lie closer together, which leaves room for the figures.
        result:ApplySkyPVEBattleResult(true, rewards().items)
        result:SetStarRoot(BattleManager.Instance.starRemain, 1)
      else
        result:ApplyClimbTowerBattleResult(false, rewards())
      end
    end)
  end
  if not win then
    show()
    return
  end
  StartRoutine(function()
    coroutine.yield(Toast)
    if screen == BattleHud.current then
      show()
    end
  end)
end

function BattleUIManager.EndGameForGuildBattle()
  ending(true, function(result)
    result:ApplyClimbTowerBattleResult(true, rewards())
    result.rewardUpLabel.SceneObject.Active = true
    result.rewardUpLabel.Text = Texts.Get("brokenInAll", BattleManager.Instance.guildScore, GetTableData("GuildFalls"))
  end)
end
