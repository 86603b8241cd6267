-- The main screen, over the town: the next stage of the campaign, the other modes in their groups, the ways to grow, and the one thing to do next.

require "Logic/Battles"
require "Logic/Growth"
require "Logic/Parts"

local Panel = Screen.Define("MainPanel")

-- The stages of a land. Heights of the lower leaf: with the groups alone, and what each battle and the way back add.
local Stages, Groups, Row, Back = 10, 196, 146, 100

-- The width of all groups together.
local GroupsWidth = 1008

-- The lesson that tells the player who he is.
local Welcome = 30

-- Seconds for which a thing that was raised here is shown.
local Cheered = 1

-- Seconds until a new screen covers this one.
local Covered = .25

-- Seconds in which the leaves make way for the town, and how far they sink in that time.
local Parting, Sink = .22, 110

function Panel:Wire()
  -- The button that closes a card and a result's way home are in the same corner: a second tap on them must not open the settings.
  self:OnClick("Top/Settings", function()
    if Clock.Now - Screen.closedAt > Screen.SecondTap then
      Screen.Open("SettingPanel")
    end
  end)
  self:OnClick("Leaves/Next/Go", function() Screen.Open("BattleCard", { battle = 1 }) end)
  self:Find("Leaves", "Leaves").OnTurned:Set(function() self:CloseGroup() end)
  -- In a wide window, the strip is at the window's edge and moves with it.
  local width = UIRoot.ScreenSize.X
  Screen.Watch(self:Find("Call"), .1, function()
    if width ~= UIRoot.ScreenSize.X then
      width = UIRoot.ScreenSize.X
      self:SlideCall()
    end
  end)
  self:OnClick("Leaves/Next/Chest", self.OpenChest)
  self:OnClick("Call/Row/Go", function() self.call.go() end)
  -- A tap on the strip itself only opens the page of the thing; the button raises it.
  self:OnClick("Call/Ground", function()
    local call = self.call
    if Clock.Now - self.calledAt < Screen.SecondTap then
      return -- The tap was meant for the button, which isn't in its place.
    elseif call.gain then
      Screen.Open("GrowPanel", { way = call.way, tab = call.tab, id = call.id })
    else
      call.go()
    end
  end)
  self:OnClick("Welcome/Touch", self.GoOn)
  self:OnClick("Welcome/Leaves/Card/Front/Go", self.GoOn)
  for i = 1, Stages do
    self:OnClick("Leaves/Next/Steps/Step" .. i, function()
      local stage = Battles.Stage()
      self:Choose((stage.big - 1) * Stages + i, stage.difficulty)
    end)
  end
  self:OnClick("Leaves/Next/Sign/LandBefore", function() self:Turn(-1) end)
  self:OnClick("Leaves/Next/Sign/LandAfter", function() self:Turn(1) end)
  self:OnClick("Leaves/Others/Back/Go", self.CloseGroup)
  Parts.WireWays(self)
  Parts.WireHead(self)
  for i = 1, 4 do
    self:OnClick("Leaves/Others/Groups/Group" .. i, function() self:ToggleGroup(i) end)
  end
  for i = 1, 5 do
    self:OnClick("Leaves/Others/List/Rows/Row" .. i, function()
      Screen.Open("BattleCard", { battle = Battles.groups[self.group][i] })
    end)
  end
end

-- After a battle of another mode, "args" names the group from which it was chosen.
function Panel:Show(args)
  self.group = args and args.group
  Parts.Head(self)
  self.call = Growth.Next()
  self:ShowStage()
  self:ShowGroups()
  for _, building in ipairs(Player.buildings) do
    local plate, isCalling = Town.Plate(self.object, building.id), Growth.Calls(building)
    if plate then
      Screen.Part(plate, "Label", "Label").Text = Houses.Name(building.id)
      Util.Child(plate, "Sign").Active = isCalling or Growth.IsWorthBuilding(building)
      Screen.Part(plate, "Sign", "Picture").SpriteName = isCalling and "badge.alert" or "arrow.up"
    end
  end
  local isNew = not Player.guide[Welcome] and not Player.HasReached(2)
  self:Find("Welcome").Active = isNew
  self:ShowTown(isNew or args ~= nil and args.isInTown)
  self:SlideCall()
  if isNew then
    self:Greet()
  end
end

function Panel:IsWide()
  return self:Find("Leaves", "Leaves").IsWide
end

function Panel:PlaceOfCall()
  return Vector3(self:IsWide() and UIRoot.ScreenSize.X / 2 - 690 or 0, 0, 0)
end

function Panel:SlideCall()
  local call, ground, size, place = self:Find("Call/Row"), self:Find("Call/Ground"), self:IsWide() and 1.25 or 1, self:PlaceOfCall()
  call.Transform.LocalScale, ground.Transform.LocalScale = Vector3(size, size, 1), Vector3(size, size, 1)
  ground.Transform.LocalPosition = place
  call.Transform.LocalPosition = place + Vector3(1300, 0, 0)
  PositionTween.Begin(call, .35, place).EasesInOut = true
  self.calledAt = Clock.Now
end

-- Shows a new player his town, from the wall to the hall, before everything that can be done there.
function Panel:Greet()
  local card = "Welcome/Leaves/Card/Front/"
  self:SetText(card .. "Name", Texts.Get("commanderName", Util.AsWritten(Player.name)))
  self:SetText(card .. "Text", Texts.Get("whoYouAre"))
  self:SetText(card .. "Go/Label", Texts.Get("toWall"))
  Town.Pass()
end

-- Leads a new player to his first battle. The greeting stays until the battle's card covers it.
function Panel:GoOn()
  if Screen.Top() ~= self then
    return
  end
  TutorialManager.CheckTutorial(Welcome, true)
  Screen.Open("BattleCard", { battle = 1 })
  StartRoutine(function()
    coroutine.yield(Covered)
    self:Find("Welcome").Active = false
    self:ShowTown(false)
  end)
end

local function fade(leaf, alpha, seconds)
  if seconds == 0 then
    leaf.Alpha = alpha
  end
  AlphaTween.Begin(leaf.SceneObject, seconds, alpha)
end

-- The player goes into the town: the leaves before it glide away, and taps count for the town at once.
function Panel:LetGo()
  local leaves, parting = self:Find("Leaves"), {}
  self.parting = parting
  leaves.Active = true
  self:Find("Leaves", "Leaves"):TakeTouches(false)
  PositionTween.Begin(leaves, Parting, Vector3(0, -Sink, 0)).EasesInOut = true
  fade(self:Find("Leaves/Next", "Picture"), 0, Parting)
  fade(self:Find("Leaves/Others", "Picture"), 0, Parting)
  StartRoutine(function()
    coroutine.yield(Parting)
    if self.parting == parting then
      self:Gather()
      leaves.Active = false
    end
  end)
end

-- Puts the leaves back in place, wherever they were on their way.
function Panel:Gather()
  if self.parting then
    self.parting = nil
    self:Find("Leaves", "Leaves"):TakeTouches(true)
    self:Find("Leaves").Transform.LocalPosition = Vector3(0, 0, 0)
    PositionTween.Begin(self:Find("Leaves"), 0, Vector3(0, 0, 0))
    fade(self:Find("Leaves/Next", "Picture"), 1, 0)
    fade(self:Find("Leaves/Others", "Picture"), 1, 0)
  end
end

-- Shows the town alone, where the player can walk along the street, or the leaves before it.
function Panel:ShowTown(isAlone)
  self:Gather()
  if self.isInTown and not isAlone then
    Screen.Rise(self)
  end
  self.isInTown = isAlone
  Town.SetOpen(isAlone)
  self:Find("Street/Town").Active = isAlone
  self:Find("Leaves").Active = not isAlone
  self:Find("Ways").Active = not self:Find("Welcome").Active
  Parts.Ways(self, isAlone and Growth.TownWay or 1, self.call)
  self:ShowCall()
end

-- Shows the one thing to do next: in a wide window above the groups; in a tall one, only while no group is open.
function Panel:ShowCall()
  local isShown = self.call ~= nil and not self.isInTown and (self:IsWide() or not self.group)
  self:Find("Call/Row").Active, self:Find("Call/Ground").Active = isShown, isShown
  if isShown then
    Parts.Gain(self, "Call/Row", self.call)
  end
end

-- Chooses a stage that was won, or the next one. No stage can be skipped.
function Panel:Choose(small, difficulty)
  if Battles.IsWon(small - 1, difficulty) then
    Battles.Choose(small, difficulty)
    self:ShowStage()
  end
end

-- Goes to the land before or after this one: to its first stage that lacks stars. The last land of a difficulty lies before the first one of the next.
function Panel:Turn(direction)
  local land = Battles.LandOf(Battles.Stage()) + direction
  local difficulty, big = Battles.SplitLand(land)
  local small = big * Stages
  for other = small, small - Stages + 1, -1 do
    if (Player.stars[difficulty .. "-" .. other] or 0) < 3 then
      small = other
    end
  end
  self:Choose(land == Battles.LandOf(Player.stage) and Player.stage.small or small, difficulty)
end

function Panel:ShowStage()
  local stage, foe = Battles.Stage(), Battles.Foe(1)
  local boss, told = Parts.Unit(foe.ids[1]), GetTableData("StageSmallConfig", stage.small)
  self:SetText("Leaves/Next/Sign/Land", Battles.LandOnWay())
  self:Find("Leaves/Next/Sign/Emblem", "Picture").SpriteName = told.icon
  self:SetText("Leaves/Next/Sign/Title", told.name)
  self:SetText("Leaves/Next/Sign/Boss", boss.name .. " · " .. Texts.Get("level", foe.level))
  self:SetText("Leaves/Next/Sign/Bubble/Text", Battles.left == stage.small and Texts.Get("offSoSoon") or told.word or boss.word or "...")
  self:SetText("Leaves/Next/Go/Label", Texts.Get("play"))
  Parts.View(self, "Leaves/Next/View", foe, boss.figure)
  local first = (stage.big - 1) * Stages
  for i = 1, Stages do
    local step, small = "Leaves/Next/Steps/Step" .. i, first + i
    local stars = Player.stars[stage.difficulty .. "-" .. small] or 0
    -- No stage comes after the very last one, so only its stars tell that it is won.
    local isWon = Battles.IsWon(small, stage.difficulty) or stars > 0
    self:Find(step, "Picture").SpriteName = small == stage.small and "step.now" or isWon and "step.won" or "step.later"
    self:SetText(step .. "/Number", tostring(i))
    self:Find(step .. "/Stars").Active = isWon
    Parts.Stars(self, step .. "/Stars", stars)
  end
  local here, last = Battles.LandOf(stage), Battles.LandOf(Player.stage)
  self:Find("Leaves/Next/Sign/LandBefore").Active = here > 1
  self:Find("Leaves/Next/Sign/LandBefore/New").Active = Battles.ChestWaits(1, here - 1)
  self:Find("Leaves/Next/Sign/LandAfter").Active = here < last
  self:Find("Leaves/Next/Sign/LandAfter/New").Active = Battles.ChestWaits(here + 1, last)
  self:ShowChest()
end

-- Shows the next chest of the land: how many stars it needs and what it holds, or that it can be opened.
function Panel:ShowChest()
  local stage = Battles.Stage()
  local chest, isReady, won, isEmpty = Battles.ChestOf(stage.difficulty, stage.big)
  self.chest, self.isReady, self.isEmpty = chest, isReady, isEmpty
  self:Find("Leaves/Next/Chest", "Picture").SpriteName = Parts.chests[chest] .. (isEmpty and "_open" or "_close")
  self:Find("Leaves/Next/ChestGlow").Active = isReady
  self:Find("Leaves/Next/Stars", "Slider").Value = won / (chest * 10)
  self:SetText("Leaves/Next/Stars/Text", won .. "/" .. chest * 10)
  self:SetText("Leaves/Next/Why", isReady and Texts.Get("chestReady") or "")
  self:Find("Leaves/Next/Holds").Active = not isReady and not isEmpty
  for i, item in ipairs(Battles[1].chest(stage.difficulty, stage.big, chest)) do
    self:Find("Leaves/Next/Holds/Item" .. i, "Picture").SpriteName = GetTableData("ItemConfig", item.id, "icon")
    self:SetText("Leaves/Next/Holds/Item" .. i .. "/Number", TransLateNumberToGString(item.num))
  end
end

-- Opens the chest, or shows what a closed one holds.
function Panel:OpenChest()
  local stage = Battles.Stage()
  if self.isReady then
    InBattleStageGetReward(stage.difficulty, stage.big, self.chest)
    -- Until the answer shows the next chest, a second tap does nothing.
    self.isReady, self.isEmpty = false, true
  elseif not self.isEmpty then
    Screen.Open("PrizePanel", { title = Texts.Get("chestHolds", self.chest * 10), items = Battles[1].chest(stage.difficulty, stage.big, self.chest), chest = self.chest, isClosed = true })
  end
end

-- Called when something was given or raised while this screen is open.
function Panel:Grown(list, id)
  local call = self.call
  self:Show { group = self.group, isInTown = self.isInTown }
  if call and call.gain and Growth.Is(call, list, id) and not self.isInTown then
    self:Cheer(call)
  end
end

-- Shows what the player has raised here, with its new level, before the next thing to do appears.
function Panel:Cheer(raised)
  local row, level = "Call/Row", Player.Own(Growth.kinds[raised.way].list, raised.id).level
  Parts.Gain(self, row, { icon = raised.icon, rarity = raised.rarity, name = raised.name, text = Texts.Get("level", level) .. "!\n" .. raised.gain })
  PositionTween.Begin(self:Find(row), 0, self:PlaceOfCall())
  self.calledAt = Clock.Now + Cheered
  Screen.Replay(self:Find("Call/Sparks"))
  Screen.Pop(self:Find(row .. "/Icon"), .3, 1.5)
  StartRoutine(function()
    local next = self.call
    coroutine.yield(Cheered)
    if not self:Find("Call").IsDestroyed and self.call == next then
      self:ShowCall()
      self:SlideCall()
    end
  end)
end

-- In a wide window one group is always open.
function Panel:ToggleGroup(i)
  self.group = (self.group ~= i or self:IsWide()) and i or nil
  self:ShowGroups()
end

function Panel:CloseGroup()
  self.group = nil
  self:ShowGroups()
end

-- Shows the groups. A wide window has room for both leaves; in a tall one the open group covers the next stage.
function Panel:ShowGroups()
  local isWide = self:IsWide()
  local open = self.group or isWide and 1
  -- The open group covers the next stage, so it has a button that leads back.
  local hasBack = open and not isWide or false
  self.group = open or nil
  self:Find("Leaves/Next").Active = isWide or not open
  self:Find("Leaves/Others", "Widget").Height = open and Groups + 16 + Row * #Battles.Known(open) + (hasBack and Back or 0) or Groups
  self:Find("Leaves/Others/List").Active = open ~= nil and open ~= false
  self:Find("Leaves/Others/Back").Active = hasBack
  self:SetText("Leaves/Others/Back/Go/Label", Texts.Get("backTo", Battles.StageName(Battles.Stage().small)))
  self:Find("Leaves/Others").Active = Battles.IsOpen(Battles.groups[1][1])
  local count, today = Battles.KnownGroups(), Battles.OfToday()
  for g = 1, #Battles.groups do
    local battles = Battles.Known(g)
    local path, hasNew = "Leaves/Others/Groups/Group" .. g, false
    local isOpen, width = Battles.IsOpen(battles[1]), GroupsWidth / count
    self:Find(path).Active = g <= count
    self:Find(path).Transform.LocalPosition = Vector3((g - (count + 1) / 2) * width, 0, 0)
    self:Find(path, "Picture").Width = width - 6
    self:Find(path .. "/New").Transform.LocalPosition = Vector3(width / 2 - 20, 66, 0)
    self:Find(path, "Picture").SpriteName = g == open and "btn.gold" or isOpen and "btn.violet" or "btn.grey"
    self:Find(path .. "/Marks").Active = isOpen
    self:SetText(path .. "/Opens", isOpen and "" or Battles.OpensAfter(battles[1]))
    for i = 1, 5 do
      local mark, battle = path .. "/Marks/Mark" .. i, battles[i]
      self:Find(mark).Active = battle ~= nil
      if battle then
        self:Find(mark, "Picture").SpriteName = "icon:" .. Battles[battle].icon
        self:Find(mark, "Picture"):SetGray(not Battles.IsOpen(battle), true)
        hasNew = hasNew or battle == today
      end
    end
    self:Find(path .. "/Marks", "Grid"):Reposition()
    self:Find(path .. "/New").Active = hasNew
  end
  if open then
    self:ShowBattles(Battles.Known(open))
  end
  self:ShowCall()
end

function Panel:ShowBattles(battles)
  for i = 1, 5 do
    local row, battle = "Leaves/Others/List/Rows/Row" .. i, battles[i]
    self:Find(row).Active = battle ~= nil
    if battle then
      local isOpen = Battles.IsOpen(battle)
      self:Find(row .. "/Mark", "Picture").SpriteName = "icon:" .. Battles[battle].icon
      self:Find(row .. "/Mark", "Picture"):SetGray(not isOpen, true)
      self:Find(row .. "/Lock").Active = not isOpen
      self:SetText(row .. "/Name", Battles.Name(battle))
      self:SetText(row .. "/Aim", isOpen and Battles.Aim(battle) or Battles.OpensAfter(battle))
      self:SetText(row .. "/Best", Battles.Best(battle) or "")
      self:Find(row .. "/New").Active = battle == Battles.OfToday()
      local prizes = Battles.Prizes(battle)
      Parts.Prize(self, row .. "/Prize", prizes[3] or prizes[2] or prizes[1], Battles[battle].marks)
    end
  end
  self:Find("Leaves/Others/List/Rows", "Grid"):Reposition()
end

-- Escape closes an open group; the main screen itself stays.
function Panel:Back()
  if self:Find("Welcome").Active then
    self:GoOn()
    return
  end
  self:ShowTown(false)
  self:CloseGroup()
end
