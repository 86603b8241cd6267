-- Halts the battle while a list of the drawer, the help or the next stage's card lies over it, and when the player pauses it. A tap on the field goes on.

BattlePause = {}

-- How far the camera goes down, so that the wall stands right above an open list.
local Lift = 17.5

-- How far to the right the sign of the pause moves beside a boss's stars.
local BesideStars = 200

-- The title of an open list. If all that could be raised is too dear, it names what victories bring more of.
local function title(tab)
  local cheapest
  for _, thing in ipairs(tab and Player[tab.list] or {}) do
    if not Growth.Obstacle(thing) and (not cheapest or thing.price < cheapest.price) then
      cheapest = thing
    end
  end
  if not cheapest or Growth.IsAffordable(cheapest) then
    return tab and Texts.Get(Growth.titles[tab.way]) or ""
  end
  local item = Player.ItemCount(tab.item) < cheapest.price and tab.item or Growth.Gold
  return Texts.Get("winsBring", GetTableData("ItemConfig", item, "name"))
end

-- Closes the help or the open list. Returns false if neither is open.
function BattlePause.GoOn(screen)
  local hud = screen.hud
  if hud.explainContainer.Active then
    hud:OnExplainHide()
  elseif hud.IsListOpen and hud.hasMagic then
    hud:OnNormalBattleBtn5Click()
  elseif hud.IsListOpen then
    hud:OnShouBtnClick()
  else
    return false
  end
  return true
end

local function setPaused(hud, isPaused)
  BattleTLCManager.Instance.interruption = isPaused
  hud.playBtn.SpriteName = isPaused and "Play" or "Suspend"
end

-- Shows the player's mana and cards above an open list. The fight is halted, so they don't change.
local function showHeld(screen, commander)
  local hud, held = screen.hud, "Drawer/Held"
  screen:SetText(held .. "/Mana/Text", hud.playerManaLabel.Text)
  screen:Find(held .. "/Mana", "Slider").Value = hud.playerManaBar.Value
  for i = 1, commander.magicCards.Count do
    local path, card = held .. "/Card" .. i, commander.magicCards[i - 1]
    screen:Find(path).Active = card ~= nil
    if card then
      screen:Find(path .. "/Face", "Picture").SpriteName = tostring(card.id)
      screen:Find(path .. "/Border", "Picture").SpriteName = "Treasure" .. card.quality
      screen:Find(path .. "/Poor").Active = commander.mana < card.Cost or card.sealCount > 0
      screen:Find(path .. "/Wait", "Picture").FillAmount = card.CD > 0 and math.max(0, 1 - card.accTimeForCD / card.CD) or 0
      screen:SetText(path .. "/Cost/Number", tostring(math.ceil(card.Cost)))
    end
  end
end

-- How much larger a card becomes for a moment when it is tapped above an open list.
local Beat = 1.25

-- Closes the list and goes on with the fight. The tapped card isn't played: the player sees the field first.
local function takeHand(screen, place)
  screen.hud:OnNormalBattleBtn5Click()
  if place then
    local card = screen:Find("Drawer/Magic/Card" .. place)
    local size = screen.cardSize
    card.Transform.LocalScale = Vector3(Beat * size, Beat * size, 1)
    ScaleTween.Begin(card, .35, Vector3(size, size, 1))
  end
end

-- How dark the field is while the fight is halted, and the seconds until it is.
local Dusk, Dims = .34, .2

local function dim(screen, isDark)
  local veil = screen:Find("Dusk/Veil")
  screen:Find("Dusk").Active = true
  AlphaTween.Begin(veil, Dims, isDark and Dusk or 0).OnFinished:Set(function() screen:Find("Dusk").Active = isDark end)
end

-- Goes on with the fight, even if the player had paused it before.
function BattlePause.End(screen)
  setPaused(screen.hud, false)
end

-- The tab with the loot. While there is room, it also shows what the battle's end will add.
local Loot = 6

local function showToWin(screen)
  local isShown = screen.hud.gainItemList.Count <= screen:Find("Drawer/Gains/Window/Items", "Grid").MaxPerLine
  screen:Find("Drawer/Gains/ToWin").Active = isShown
  local prizes = isShown and Battles.Prizes(Battles.Now()) or {}
  for i = 1, 3 do
    Parts.Prize(screen, "Drawer/Gains/ToWin/Prizes/Prize" .. i, prizes[i])
  end
  screen:Find("Drawer/Gains/ToWin/Prizes", "Grid"):Reposition()
end

-- For a wide window, where rows lie side by side: their largest scale, the widths of a row and of a piece of loot, and the scale of the prizes.
local Largest, RowWidth, LootWidth, LargerPrizes = 1.5, 1010, 480, 1.25

-- The height of the list, and of what is below it.
local Rows, BelowRows = 520, 46

local function spread(screen, width)
  local columns = Leaves.AreSideBySide and 2 or 1
  local size = columns == 1 and 1 or math.min(Largest, (width - 60) / columns / RowWidth)
  local items = screen:Find("Drawer/Upgrades/Window/Items")
  screen:Find("Drawer/Upgrades", "Widget").Width = math.floor(columns * RowWidth * size) + 50
  screen:Find("Drawer/Upgrades/Purse").Transform.LocalScale = Vector3(size, size, 1)
  items.Transform.LocalScale = Vector3(size, size, 1)
  local grid = screen:Find("Drawer/Upgrades/Window/Items", "Grid")
  grid.MaxPerLine = columns
  grid:Reposition()
  -- The list shows whole rows only.
  local row = grid.CellHeight * size
  screen:Find("Drawer/Upgrades/Window", "Panel").Anchors = ("l0 r1 b0+%d t1-56"):format(BelowRows + math.floor((Rows % row) + .5))
  local loot = math.max(2, math.floor((width - 60) / LootWidth))
  screen:Find("Drawer/Gains", "Widget").Width = loot * LootWidth + 100
  grid = screen:Find("Drawer/Gains/Window/Items", "Grid")
  grid.MaxPerLine = loot
  grid:Reposition()
  local prizes = columns == 1 and 1 or LargerPrizes
  screen:Find("Drawer/Gains/ToWin").Transform.LocalScale = Vector3(prizes, prizes, 1)
end

-- Shows whether the list continues below. A list that is visible as a whole needs no scroll bar.
local function showMore(screen, tab)
  local path = (tab == Loot and "Drawer/Gains" or "Drawer/Upgrades") .. "/Bar"
  local bar = screen:Find(path, "ScrollBar")
  local isLong = bar.VisibleShare < .99
  screen:Find(path, "Picture").Enabled = isLong
  screen:Find("Drawer/More").Active = isLong and bar.Value < .97
end

-- Seconds in which the camera moves; seconds after that in which a shake may still carry it off; and the distance up to which it's only shaking.
local Glide, Unsteady, Shaken = .18, 2, 1.5

-- Moves the camera for an open list and back. A shake puts it back to where it was, which may be on the way, so it is moved again.
local function lifter()
  local isLifted, home, since, begun = false, nil, 0, 0
  return function(camera, isWanted)
    local place, now = camera.Transform.LocalPosition, Clock.Now
    if isWanted ~= isLifted then
      isLifted, since, home = isWanted, now, home or place
    elseif not home or now > since + Unsteady or now < begun + Glide + .1 or math.abs(place.X - home.X - (isLifted and Lift or 0)) < Shaken then
      return
    end
    begun = now
    PositionTween.Begin(camera, Glide, Vector3(home.X + (isLifted and Lift or 0), home.Y, home.Z)).EasesInOut = true
  end
end

-- Updates the drawer when another tab has opened, or the window has another width.
local function drawerWatcher(screen)
  local shownTab, width = nil, nil
  return function(hud, battle)
    if hud.strengthenTab ~= shownTab then
      shownTab = hud.strengthenTab
      if shownTab == Loot then
        showToWin(screen)
      end
      screen:Find("Drawer/Held").Active = hud.IsListOpen and hud.hasMagic
      if hud.IsListOpen and hud.hasMagic then
        showHeld(screen, battle.protagonist)
      end
    end
    if width ~= UIRoot.ScreenSize.X then
      width = UIRoot.ScreenSize.X
      spread(screen, width)
      screen:FitTo(width)
      -- The open list gets its new size a moment later, and can scroll to its row only then.
      StartRoutine(function()
        coroutine.yield(.05)
        hud:MovestrengthenSV()
      end)
    end
    if hud.IsListOpen then
      showMore(screen, shownTab)
    else
      screen:Find("Drawer/More").Active = false
    end
  end
end

-- Halts the fight as long as the player reads. Returns whether he does.
local function halter(screen)
  local reads, wasPaused = false, false
  return function(hud, battle, clock)
    -- A fight that is paused as the last enemy falls would keep the result back.
    if battle.ended and clock.interruption then
      setPaused(hud, false)
    end
    local top = Screen.Top()
    local needsCalm = not battle.ended and (hud.IsListOpen or hud.explainContainer.Active or top and top.name == "BattleCard") or false
    if needsCalm ~= reads then
      reads = needsCalm
      if reads then
        wasPaused = clock.interruption
      end
      -- A player who has ended the pause meanwhile wants the fight to go on.
      if reads or clock.interruption then
        setPaused(hud, reads or wasPaused)
      end
    elseif reads and not clock.interruption then
      -- The player has pressed the button that goes on: close what would hide his cards.
      BattlePause.GoOn(screen)
    end
    return reads
  end
end

local function showPurse(screen, hud)
  local tab = Strengthen.tabs[hud.strengthenTab]
  screen:SetText("Drawer/Upgrades/Purse/Title", title(tab))
  screen:SetText("Drawer/Upgrades/Purse/Gold", TransLateNumberToGString(Player.gold))
  -- The items of the last enemies arrive a little later.
  if tab then
    hud.needItemLabel.Text = TransLateNumberToGString(Player.ItemCount(tab.item))
  end
end

-- Shows that the fight is halted, and how it goes on.
local function signWatcher(screen)
  local sign, halted, stars = screen:Find("Paused"), screen:Find("Halted"), screen:Find("BossPlate/Stars")
  local trick, alarm, rise = screen:Find("Moments/Trick"), screen:Find("Drawer/Alarm"), screen:Find("Moments/Level")
  local lord = screen:Find("Moments/Lord")
  local away, bursts, isLow, isDark = screen:Find("Calm"), screen:Find("Field/Bursts", "Widget"), false, false
  local told = screen:Find("Team/Told").Transform
  return function(hud, clock, reads)
    local isCovered = hud.resultRoot.SceneObject.Active or Game.IsBattleCovered()
    local isSaid = clock.interruption and not isCovered
    sign.Active = isSaid and not hud.IsListOpen
    sign.Transform.LocalPosition = Vector3(-86, Hud.Free.Foot + 80, 0)
    if sign.Active then
      screen:SetText("Paused/Hint", Texts.Joined(Texts.Get("tapToFight"), not reads and hud.hasMagic and hud.manaMagicRoot.Active and Texts.Get("pausedHint") or ""))
    end
    -- The burst bar would stick out below the text, and news of the team beside it. Below a result, its word would shine through beside the buttons.
    bursts.Alpha = (sign.Active or hud.resultRoot.SceneObject.Active) and 0 or 1
    told.LocalScale = Vector3(bursts.Alpha, 1, 1)
    halted.Active = isSaid and hud.IsListOpen and not hud.explainContainer.Active
    -- A boss's name would lie across the list.
    lord.Active = lord.Active and not hud.IsListOpen
    halted.Transform.LocalPosition = Vector3(stars.ActiveInHierarchy and BesideStars or 0, halted.Transform.LocalPosition.Y, 0)
    -- Below a line that is called out, or a new level.
    if (trick.Active or alarm.Active or rise.Active) ~= isLow then
      isLow = not isLow
      screen:Find("Halted", "Picture").Anchors = isLow and "t1-216" or "t1-134"
    end
    -- A player who drags a card needs the field.
    away.Active = (reads or isSaid) and hud.PreUseMana == 0
    if isDark ~= halted.Active then
      isDark = halted.Active
      dim(screen, isDark)
    end
  end
end

function BattlePause.Wire(screen)
  screen:OnClick("Halted", function() BattlePause.GoOn(screen) end)
  screen:OnClick("Drawer/Held/Back", function() takeHand(screen) end)
  for place = 1, 5 do
    screen:OnClick("Drawer/Held/Card" .. place, function() takeHand(screen, place) end)
  end
  -- The text is a button, too.
  for _, button in ipairs { "Calm/Away", "Paused" } do
    screen:OnClick(button, function()
      if not BattlePause.GoOn(screen) then
        screen.hud:OnPauseBtnClick()
      end
    end)
  end
  screen:OnClick("Paused/Settings", function() Screen.Open("SettingPanel") end)
  local watchDrawer, halt, lift, showSigns = drawerWatcher(screen), halter(screen), lifter(), signWatcher(screen)
  Screen.Watch(screen.object, .05, function()
    local hud, clock, battle = screen.hud, BattleTLCManager.Instance, BattleManager.Instance
    if hud and clock and battle and battle.inUseCamera then
      watchDrawer(hud, battle)
      local reads = halt(hud, battle, clock)
      lift(battle.inUseCamera.SceneObject, reads and hud.IsListOpen)
      if hud.IsListOpen then
        showPurse(screen, hud)
      end
      showSigns(hud, clock, reads)
    end
  end)
end
