-- The course of the game between battles, and the functions that the program calls.

require "Logic/Sounds"
require "Logic/Player"
require "Logic/Rules"
require "Logic/Units"
require "Logic/Skills"
require "Logic/Commander"
require "Logic/Waves"
require "Logic/Hud"

Game = {}

require "Logic/Town"
require "UI/BattleHud"

-- The player's switches, saved in the preferences. The window saves its own state, as it can also be changed elsewhere.
Game.choices = {
  { name = "fullScreen", of = Display, field = "IsFullScreen", isWindows = true },
  { name = "damageNumbers", of = AppConst, field = "showDamageLabel" }, { name = "shaking", of = Display, field = "CanShake" },
}

function Game.Choose(choice, value)
  choice.of[choice.field] = value
  if not choice.isWindows then
    Preferences.Set(choice.name, value and "1" or "0")
    Preferences.Save()
  end
end

function Game.OnInitOK()
  for _, choice in ipairs(Game.choices) do
    local kept = choice.isWindows and "" or Preferences.GetString(choice.name, "")
    if kept ~= "" then
      choice.of[choice.field] = kept == "1"
    end
  end
  SoundManager.Prepare()
  -- The start picture and the login panel show the game's name in the same place, so it doesn't blink.
  local start = Util.Child(LuaHelper.GetGameManager().guiRoot, "Update")
  AlphaTween.Begin(start, .22, 0).OnFinished:Set(function() start.Active = false end)
  Screen.Open("LoginPanel")
end

-- Escape: an open message box closes as by its own button; else the top screen handles the key, or closes.
function Game.BackPanel()
  local box, top = GeneralPopUpPanel.Instance, Screen.Top()
  if LoadingManager.Instance.IsInputBreak or top and not top.object.Active then
    return
  end
  if Game.popUpState == 1 then
    box:OnCloseBtnClicked()
  elseif Game.popUpState == 2 then
    box:OnCancelBtnClicked()
  elseif top and top.Back then
    top:Back()
  elseif top then
    top:Close()
  end
end

-- Tells the player what has happened to the files with his progress.
local function tellNotice()
  local box, notice = GeneralPopUpPanel.Instance, Player.notice
  if notice then
    Player.notice = nil
    box:PopUpSingleBtnMessageBox(Texts.Get("yourProgress"), Texts.Get(notice.text, notice.folder))
    box:SetAlignmentCenter()
  end
end

function Game.EnterTown()
  Screen.CloseAll()
  LoadingManager.Instance:StartLoadMainScene(function()
    SoundManager.Music("town")
    Town.Enter()
    Screen.Open("MainPanel")
    Network.ShowLatePrizes()
    tellNotice()
  end, nil)
end

-- Sets the language and restarts the game, so that every screen is built again.
function Game.SetLanguage(lang, name)
  AppConst.lang = lang
  Preferences.Set(AppConst.PrefsLang, name)
  Preferences.Save()
  Util.ReStartGame()
end

function Game.SetSenceState(isReady)
end

function Game.ReceiveServerList(text)
  Network.ReceiveServerList(text)
end

function Game.OnApplicationPause(hasFocus)
end

-- An error in one of the steps must not keep the rest from being saved.
local function giveUp()
  for _, step in ipairs { BattleHud.GiveUp, Network.EndStage } do
    local isDone, problem = pcall(step)
    if not isDone then
      Util.LogError("The battle can't be given up: " .. tostring(problem))
    end
  end
end

function Game.OnApplicationQuit()
  giveUp()
  Network.Unload()
  Preferences.Save()
end

function Game.OnApplicationReStart()
  giveUp()
  Preferences.Save()
end

function Game.ABLoaded(bundle)
end

function Game.SetGeneralPopUpState(buttons)
  Game.popUpState = buttons
end

function Game.ReceiveIPInfo(text)
end

function Game.ReceiverIntroductionDo(result)
end

-- The loading cover keeps its own picture.
function SetLoadingTexture(texture)
end

-- Loading tips come in turn, so that none comes twice running. Which of them help depends on how far the player is: the first three are about the basics,
-- the last two about what the third stage brings.
local FirstTips, EarlyTips, LaterTips, turn = { 1, 2, 3, 4 }, { 1, 2, 3, 4, 5, 6 }, { 4, 5, 6 }, 0

function GetLoadingTips()
  local told = BattleResult.Told()
  if told then
    return told
  end
  local tips = not Player.HasReached(3) and FirstTips or not Player.HasReached(21) and EarlyTips or LaterTips
  turn = turn % #tips + 1
  return Texts.Get("tip" .. tips[turn])
end

function HandleAdjustForConfig(object, key)
end

function CheckMonsterNew(id)
  Player.seenMonsters[id] = true
end

TutorialManager = {}

function TutorialManager.CheckTutorial(id, needSendServer, callback)
  if needSendServer and not Player.guide[id] then
    Player.guide[id] = true
    Network.Send(ProtoMsgDefine.C2S_GUIDE_DONE, { id = id })
  end
  if callback then
    callback()
  end
end

function TutorialManager.TestCheckTutorial(id)
  TutorialManager.CheckTutorial(id, false, nil)
end

TestMemory = {}

function TestMemory.LogMemory()
  print(("Scripts and game use %.0f MB"):format(collectgarbage("count") / 1024))
end
