-- The battle stands still while a list of the drawer or the help lies over it, and says so; and while the next stage's card is there or its tale is
-- told. A touch on the field goes on.

BattlePause = {}

-- How far the camera goes down, so that the wall stands right above an open list.
local Lift = 5.7

-- Seconds to read what the next stage is about, or only its name.
local Announced, Named = 3, 1.5

local titles, lists = { "forge", "heroes", "cards", "fairies" }, { "equipment", "heroes", "cards", "fairies" }

-- When nothing on a list can be paid any more, its title tells where more comes from.
local function title(tab)
  if not titles[tab] then
    return ""
  end
  for _, thing in ipairs(Player[lists[tab]]) do
    if Growth.IsAffordable(thing) then
      return Texts.Get(titles[tab])
    end
  end
  return Texts.Get("winsBring", GetTableData("ItemConfig", getStrengthenIdByTab(tab), "name"))
end

-- Leaves what lies open. False when nothing does.
function BattlePause.GoOn(screen)
  local hud = screen.hud
  if hud.explainContainer.Active then
    hud:OnExplainHide()
  elseif hud.IsListOpen and hud.hasMagic then
    hud:OnNormalBattleBtn5Click()
  elseif hud.IsListOpen then
    hud:OnShouBtnClick()
  elseif screen:Find("Moments/Next").Active then
    hud:HideNextStageInfo()
  else
    return false
  end
  return true
end

local function setPaused(hud, isPaused)
  BattleTLCManager.Instance.interruption = isPaused
  hud.playBtn.SpriteName = isPaused and "Play" or "Suspend"
end

-- Whoever says that he fights on does, though he had halted the fight before.
function BattlePause.End(screen)
  setPaused(screen.hud, false)
end

-- While the loot leaves room, below it stands what the battle's end will add.
local Loot, OneRow = 6, 3

local function showToWin(screen)
  local isShown = screen.hud.gainItemList.Count <= OneRow
  screen:Find("Drawer/Gains/ToWin").Active = isShown
  local prizes = isShown and Battles.Prizes(GameData.BattleMode + 1) or {}
  for i = 1, 3 do
    Parts.Prize(screen, "Drawer/Gains/ToWin/Prizes/Prize" .. i, prizes[i])
  end
  screen:Find("Drawer/Gains/ToWin/Prizes", "Grid"):Reposition()
end

function BattlePause.Wire(screen)
  local sign, away, next, tale = screen:Find("Paused"), screen:Find("Calm"), screen:Find("Moments/Next"), screen:Find("Moments/Next/Tale")
  screen:OnClick("Calm/Away", function() BattlePause.GoOn(screen) end)
  -- Whoever taps the words means the field.
  screen:OnClick("Paused", function()
    if not BattlePause.GoOn(screen) then
      screen.hud:OnPauseBtnClick()
    end
  end)
  screen:OnClick("Paused/Settings", function() Screen.Open("SettingPanel") end)
  StartRoutine(function()
    local reads, wasPaused, isLifted, home, shownTab, nextSince = false, false, false, nil, nil, nil
    while not sign.IsDestroyed do
      local hud, clock, battle = screen.hud, BattleTLCManager.Instance, BattleManager.Instance
      if hud and clock and battle and battle.inUseCamera then
        nextSince = next.Active and (nextSince or Clock.Now) or nil
        if nextSince and Clock.Now > nextSince + (tale.Active and Announced or Named) then
          hud:HideNextStageInfo()
        end
        local top = Screen.Top()
        local isAnnounced = next.Active and tale.Active or top and top.name == "BattleCard"
        local needsCalm = not battle.ended and (hud.IsListOpen or hud.explainContainer.Active or isAnnounced)
        if hud.strengthenTab ~= shownTab then
          shownTab = hud.strengthenTab
          if shownTab == Loot then
            showToWin(screen)
          end
        end
        if needsCalm ~= reads then
          reads = needsCalm
          if reads then
            wasPaused = clock.interruption
          end
          -- Who has let it run meanwhile wants it so.
          if reads or clock.interruption then
            setPaused(hud, reads or wasPaused)
          end
        elseif reads and not clock.interruption then
          -- He has pressed the button that goes on: what lies open would hide his cards.
          BattlePause.GoOn(screen)
        end
        if isLifted ~= (reads and hud.IsListOpen) then
          isLifted = not isLifted
          local camera = battle.inUseCamera.SceneObject
          home = home or camera.Transform.LocalPosition
          PositionTween.Begin(camera, .18, Vector3(home.X + (isLifted and Lift or 0), home.Y, home.Z)).EasesInOut = true
        end
        screen:SetText("Drawer/Upgrades/Title", title(hud.strengthenTab))
        screen:SetText("Drawer/Upgrades/Gold", TransLateNumberToGString(Player.gold))
        local isCovered = hud.resultRoot.SceneObject.Active or Game.IsBattleCovered()
        sign.Active = clock.interruption and not isCovered and not next.Active
        away.Active = reads
        sign.Transform.LocalPosition = Vector3(-73, screen:Foot() + 80, 0)
        screen:SetText("Paused/Hint", reads and Texts.Get("tapToFight") or hud.hasMagic and Texts.Get("pausedHint") or "")
      end
      coroutine.yield(.05)
    end
  end)
end
