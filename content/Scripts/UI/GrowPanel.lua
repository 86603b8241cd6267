-- The page of each way: what the player has and hasn't yet, and one thing in detail, with buttons to raise it and to use it. Further tabs show the places that
-- such things can take.

require "Logic/Growth"
require "Logic/Parts"

local Panel = Screen.Define("GrowPanel")

-- The height of the list's leaf: beside the other leaf it is as high as that one.
local Whole, Half = 890, 570
local Columns, CellWidth = 5, 190
local Tabs, TabsWidth, Field, AroundField = 5, 984, "Leaves/All/Spots/Field", 168

function Panel:Wire()
  self.entries, self.builtAt = {}, 0
  self:OnClick("Top/Close", self.Close)
  self:OnClick("Leaves/One/Raise", function() self:Raise() end)
  self:OnClick("Leaves/One/Use", function() self:Use() end)
  for i = 1, Tabs do
    self:OnClick("Leaves/All/Tabs/Tab" .. i, function() self:Turn(i) end)
  end
  self:Find("Leaves", "Leaves").OnTurned:Set(function()
    self:Refresh()
    self:ShowChosen()
  end)
  Parts.WireWays(self)
  Parts.WireHead(self)
  Spots.Wire(self, Field, function(i) self:Tap(i) end)
end

function Panel:Show(args)
  self.way, self.kind, self.chosen = args.way, nil, args.id
  if self.way < Growth.TownWay then
    TutorialManager.CheckTutorial(Growth.LessonOf(self.way), true)
  end
  self:Turn(args.tab or 1)
end

-- Returns the columns of a list, and the scale of its entries: a few large ones fill it, too.
local function layOut(count)
  local isWide = Leaves.AreSideBySide
  if count < Columns then
    return isWide and 2 or count, isWide and 1.7 or 1.35
  elseif count <= 6 then
    return 3, isWide and 1.6 or 1
  end
  return Columns, 1
end

-- How many rows the list shows at once, beside the other leaf and below it.
local RowsBeside, RowsBelow = 3.5, 2

-- How far to scroll, from 0 to 1 for the end, so that the chosen thing's row is the first in sight. A row that is in sight anyway stays where it is.
function Panel:RowOfChosen()
  local columns, inSight = layOut(#self.things), Leaves.AreSideBySide and RowsBeside or RowsBelow
  for i, one in ipairs(self.things) do
    local above = math.ceil(i / columns) - 1
    if one.id == self.chosen and above + 1 > inSight then
      return above / math.max(1, math.ceil(#self.things / columns) - inSight)
    end
  end
  return 0
end

-- Opens a tab. The chosen thing stays chosen among things of the same kind.
function Panel:Turn(tab)
  local page = Growth.tabs[self.way][tab]
  if self.kind and self.kind ~= page.kind then
    self.chosen = nil
  end
  self.chosen = self.chosen or page.house
  self.tab, self.kind, self.layout, self.held, self.ranks = tab, page.kind, page.spots, nil, nil
  self:Refresh()
  self:ShowChosen()
end

-- Scrolls the list to the chosen thing. The list gets its size in the next frame; in a wide window, where it is higher, one frame later.
function Panel:ShowChosen()
  StartRoutine(function()
    coroutine.yield(0)
    coroutine.yield(0)
    local window = self:Find("Leaves/All/List/Window", "ScrollView")
    window:ResetPosition()
    if not self.layout then
      window:ScrollTo(self:RowOfChosen())
    end
  end)
end

-- Sorts heroes and cards: those at the wall or in the hand, the others that help in battles, the rest with the strongest first, those that the player doesn't
-- have. The order stays while the tab is open, so that a thing that is raised doesn't change places.
local Behind, Rest, Absent = 10, 1000, 2000

function Panel:Sort()
  local ranks = self.ranks or {}
  for i, one in ipairs(self.things) do
    local rank = one.place or (one.behind or one.isForNine) and Behind or one.thing and Rest - one.thing.level or Absent
    ranks[one.id] = ranks[one.id] or rank + i / #self.things / 2
  end
  self.ranks = ranks
  table.sort(self.things, function(a, b) return ranks[a.id] < ranks[b.id] end)
end

-- The thing that is shown first: the one where the next thing to do waits, else one that can be raised, as the way's dot has promised.
function Panel:First(next)
  local isFound = next and next.way == self.way and next.tab == self.tab and next.id
  local one = self.tab == 1 and self.way < Growth.TownWay and Growth.Fighting(self.way)[1]
  return isFound or one and Growth.IsAffordable(one.thing) and one.id or self.things[1].id
end

function Panel:Refresh()
  self:Find("Leaves/All", "Widget").Height = Leaves.AreSideBySide and Whole or Half
  Parts.Head(self, self.kind.item)
  local next = Growth.Next()
  Parts.Ways(self, self.way, next)
  self:ShowTabs(next and next.way == self.way and next.tab)
  self.things = self.kind.All()
  if self.kind == Kinds.heroes or self.kind == Kinds.cards then
    self:Sort()
  end
  self.chosen = self.chosen or self:First(next)
  for _, one in ipairs(self.things) do
    if one.id == self.chosen then
      self:ShowOne(one)
    end
  end
  self:Find("Leaves/All/List").Active = self.layout == nil
  self:Find("Leaves/All/Spots").Active = self.layout ~= nil
  if self.layout then
    self:ShowSpots()
  else
    self:ShowList()
  end
end

-- Shows the tabs. "called" is the tab where the next thing waits: it has a dot, like the way's button.
function Panel:ShowTabs(called)
  local places, count = {}, 0
  for i, page in ipairs(Growth.tabs[self.way]) do
    if i == self.tab or not page.isMet or page.isMet() then
      count = count + 1
      places[i] = count
    end
  end
  local width = TabsWidth / math.max(2, count)
  for i = 1, Tabs do
    local tab, page = "Leaves/All/Tabs/Tab" .. i, Growth.tabs[self.way][i]
    self:Find(tab).Active = places[i] ~= nil
    if places[i] then
      self:Find(tab, "Picture").Width = width - 8
      self:Find(tab).Transform.LocalPosition = Vector3((places[i] - .5) * width - TabsWidth / 2, 0, 0)
      self:Find(tab .. "/Label", "Label").Width = width - 40
      self:SetText(tab .. "/Label", page.house and Houses.Name(page.house) or Texts.Get(page.name))
      self:Find(tab .. "/Grows").Active = page.house ~= nil and Growth.CanBuild(Player.buildings[page.house])
      self:Find(tab .. "/New").Active = i == called and i ~= self.tab
      self:Find(tab .. "/New").Transform.LocalPosition = Vector3(width / 2 - 8, 34, 0)
      self:Find(tab .. "/Grows").Transform.LocalPosition = Vector3(width / 2 - 8, 34, 0)
      self:Find(tab, "Picture").SpriteName = i == self.tab and "btn.gold" or "btn.violet"
    end
  end
end

function Panel:ShowList()
  for i, one in ipairs(self.things) do
    self:ShowEntry(i, one)
  end
  for i = #self.things + 1, #self.entries do
    self.entries[i].Active = false
  end
  local items, columns, size = self:Find("Leaves/All/List/Window/Items", "Grid"), layOut(#self.things)
  items.MaxPerLine, items.CellWidth = columns, Columns * CellWidth / columns / size
  items.Transform.LocalScale = Vector3(size, size, 1)
  items:Reposition()
end

function Panel:ShowEntry(i, one)
  local entry = self.entries[i]
  if not entry then
    entry = self:Find("Entry"):Copy(self:Find("Leaves/All/List/Window/Items").Transform)
    self.entries[i] = entry
    LuaComponent.AddClick(self, entry, function() self:Choose(self.things[i].id) end)
  end
  entry.Active = true
  local function part(path, class)
    return Screen.Part(entry, path, class)
  end
  part("Border", "Picture").SpriteName = "Hero" .. one.rarity
  part("Icon", "Picture").SpriteName = one.icon
  part("Icon", "Picture").Color = one.thing and Vector4(1, 1, 1, 1) or Vector4(.22, .16, .36, 1)
  part("Name", "Label").Text = one.name
  part("Level", "Label").Text = one.mark or one.thing and Texts.Get("lv", one.thing.level) or one.shards and one.shards .. "/30" or ""
  Util.Child(entry, "Chosen").Active = one.id == self.chosen
  -- A hero who only fights among the nine has a grey sign, and none before such battles are open.
  local isUsed = one.thing ~= nil and self.kind.slot ~= nil and (one.place or one.behind or one.isForNine or nil) ~= nil
  Util.Child(entry, "Used").Active = isUsed and (not one.isForNine or Battles.IsOpen(Battles.numbers.hard))
  part("Used", "Picture"):SetGray(one.isForNine == true, true)
  Util.Child(entry, "Grows").Active = one.grows or Growth.IsAffordable(one.thing)
end

function Panel:Choose(id)
  local before = self.chosen
  self.chosen = id
  for i, one in ipairs(self.things) do
    if one.id == id then
      self:ShowOne(one)
    end
    if not self.layout and (one.id == id or one.id == before) then
      self:ShowEntry(i, one)
    end
  end
end

-- Shows the places. A thing that is held can be put on any place by a tap; else the player drags from place to place.
function Panel:ShowSpots()
  if self.layout ~= Spots.guards then
    Parts.Ground(self, Field, Battles.Foe(1))
  end
  self:Find(Field .. "/Ground").Active = self.layout ~= Spots.guards
  Spots.Show(self, self.layout, (Leaves.AreSideBySide and Whole or Half) - AroundField)
  local held = self.held or not self.layout.slots and self.one.thing and self.chosen or nil
  Spots.Mark(self, nil, held)
  if not held and not self.layout.slots then
    self:SetText("Leaves/All/Spots/Hint", Texts.Get("notOwned"))
  elseif held or not self.layout.Hint then
    self:SetText("Leaves/All/Spots/Hint", Texts.Get(held and (self.layout.putHint or "putHint") or "dragHint", self.one.name))
  else
    self:SetText("Leaves/All/Spots/Hint", Texts.Get(self.layout:Hint()))
  end
end

-- A tap on a place: the held thing takes it; else the thing that is there is shown above.
function Panel:Tap(i)
  if self.held and not Spots.Fits(self.layout, self.held, i) then
    self:SetText("Leaves/All/Spots/Hint", Texts.Get("needsAim", self.one.name))
  elseif self.held or not self.layout.slots and self.one.thing then
    local refusal = Spots.Put(self.layout, self.held or self.chosen, i)
    self.held = nil
    self:ShowSpots()
    if refusal then
      self:SetText("Leaves/All/Spots/Hint", refusal)
    end
  elseif self.layout.slots then
    self:Choose(Spots.Who(self.layout, i) or self.chosen)
  end
end

function Panel:ShowOne(one)
  self.one = one
  Player.Meet(self.kind.list, one.id)
  local sign, thing = "Leaves/One/Sign", one.thing
  self:SetText(sign .. "/Name", one.name)
  self:SetText(sign .. "/Kind", one.kind)
  self:Find(sign .. "/Badge").Active = thing ~= nil and thing.level ~= nil
  self:SetText(sign .. "/Badge/Level", thing and tostring(thing.level) or "")
  local icon, figure, light = self:Find(sign .. "/Icon", "Picture"), self:Find("Leaves/One/View/Figures/Figure", "FigureRenderer"), thing and Vector4(1, 1, 1, 1) or Vector4(.25, .18, .4, 1)
  self:ShowIcon(one)
  icon.Color = light
  figure.Figure, figure.Color = one.figure or "", light
  self:Find("Leaves/One/Light", "Picture").SpriteName = "niche." .. one.colour
  local facts, abilities = self.kind.Facts(one), self.kind.Abilities(one)
  self.facts = facts
  -- A building shows what it will do before it stands.
  local grows = thing ~= nil and (thing.needs or 0) >= 0 or one.building ~= nil
  for i = 1, 3 do
    self:ShowFact("Leaves/One/Facts/Fact" .. i, facts[i], grows)
    self:ShowAbility("Leaves/One/Abilities/Ability" .. i, abilities[i])
  end
  self:EvenOut(#abilities)
  -- A single ability is shown as text, without a list.
  self:Find("Leaves/One/Abilities").Active = #abilities > 1
  self:SetText("Leaves/One/Does", #abilities == 1 and abilities[1].text or "")
  self:ShowPrice(self.kind.Price(one))
  self:ShowUse(one)
end

-- The size of a picture, and of a building's, which has room around it.
local Icon, House = 330, 420

function Panel:ShowIcon(one)
  local icon = self:Find("Leaves/One/Sign/Icon", "Picture")
  local size = self.kind == Kinds.buildings and House or Icon
  icon.SpriteName, icon.Width, icon.Height = one.figure and "" or one.icon, size, size
end

function Panel:ShowFact(path, fact, grows)
  self:Find(path).Active = fact ~= nil
  if fact then
    self:Find(path .. "/Icon", "Picture").SpriteName = fact.icon
    self:SetText(path .. "/Name", fact.name)
    local now, next = Kinds.Short(fact.now), grows and Kinds.Short(fact.next) or ""
    -- A gain that is too small to change the number isn't shown.
    next = next ~= now and next or ""
    self:SetText(path .. "/Now", now)
    self:Find(path .. "/Arrow").Active = next ~= ""
    self:SetText(path .. "/Next", next)
  end
end

function Panel:ShowAbility(path, ability)
  self:Find(path).Active = ability ~= nil
  if ability then
    self:Find(path .. "/Icon", "Picture").SpriteName = ability.icon
    self:SetText(path .. "/Name", ability.name)
    self:SetText(path .. "/Text", ability.text)
  end
end

-- The size of the letters that describe an ability.
local Letters = 27

-- Gives the texts of all abilities letters of one size: that of the longest text, which has the smallest.
function Panel:EvenOut(count)
  local texts, size = {}, Letters
  for i = 1, count do
    texts[i] = self:Find("Leaves/One/Abilities/Ability" .. i .. "/Text", "Label")
    texts[i].FontSize = Letters
    size = math.min(size, texts[i].ShownSize)
  end
  for _, text in ipairs(texts) do
    text.FontSize = size
  end
end

-- What is missing of a price is red.
local Paid, Missing = Vector4(1, 1, 1, 1), Vector4(1, .52, .44, 1)

function Panel:ShowPrice(price)
  local button = "Leaves/One/Raise"
  self.price, self.missing = price, nil
  self:Find(button, "Picture").SpriteName = price.can and "btn.green" or price.battle and "btn.violet" or "btn.grey"
  self:SetText(button .. "/Label", price.label)
  self:Find(button .. "/Label").Transform.LocalPosition = Vector3(0, #price.costs > 0 and 34 or 8, 0)
  self:Find(button .. "/Label", "Label").Height = #price.costs > 0 and 60 or 106
  for i = 1, 2 do
    local cost, place = price.costs[i], button .. "/Costs/Cost" .. i
    self:Find(place).Active = cost ~= nil
    self.missing = self.missing or cost and cost[3]
    if cost then
      self:Find(place .. "/Icon", "Picture").SpriteName = cost[1]
      self:SetText(place .. "/Price", Kinds.Short(cost[2]))
      self:Find(place .. "/Price", "Label").Color = cost[3] and Missing or Paid
    end
  end
  self:Find(button .. "/Costs", "Grid"):Reposition()
  self:Find(button, "Button").IsAvailable = price.can or price.battle ~= nil or self.missing ~= nil
end

-- What the button says of a thing in its place, and of one that has none.
local uses = { formation = { "inTeam", "intoTeam" }, hand = { "inHand", "intoHand" }, beside = { "atSide", "toSide" } }

-- The name of the thing that would make room for this one, if there is only one place for it.
function Panel:InPlaceOf(one)
  for _, other in ipairs(one.fitsOnly and not one.place and self.things or {}) do
    if other.place == one.fitsOnly then
      return other.name
    end
  end
end

-- Whether this is the house of dice among all buildings, and throws are left.
function Panel:IsForDice(one)
  return self.kind == Kinds.buildings and self.way == Growth.TownWay and one.id == Houses.Dice and Player.throws > 0
end

-- The button says where a thing is used, or how to use it.
function Panel:ShowUse(one)
  local place, button = self.kind.slot == "formation" and Spots.fromLeft[one.place] or one.place or one.behind, "Leaves/One/Use"
  self:Find(button).Active = (self.kind.slot ~= nil or self:IsForDice(one)) and one.thing ~= nil
  local words = one.fitsOnly and { "fitted", "fitIt" } or uses[self.kind.slot] or uses.formation
  local other = self:InPlaceOf(one)
  local text = one.behind and "behindCard" or other and "fitFor" or words[place and 1 or 2]
  self:SetText(button .. "/Label", self:IsForDice(one) and Texts.Get("throwDice") or Texts.Get(text, other or place))
  self:Find(button, "Picture").SpriteName = place and "slot" or "btn.blue"
end

function Panel:Raise()
  -- A second tap would be for the next level, whose price the player hasn't read.
  if self.isClosing or self:IsBuilding() then
    return
  end
  if self.price.can then
    self.kind.Raise(self.one)
  elseif self.price.battle then
    Screen.Open("BattleCard", { battle = self.price.battle })
  elseif self.missing then
    self:SetText("Leaves/One/Raise/Label", Texts.Get("winsBring", self.missing))
    self:Pop("Raise", 1.06)
  end
end

-- Seconds for which a raised hero jumps.
local Joy = 1.6

-- Called when the server has raised something or put it elsewhere. A raised hero cheers.
function Panel:Grown(list, id)
  local icon, facts = self.one.icon, self.facts
  self:Refresh()
  if self.one.id ~= id or self.kind.list ~= list then
    return
  elseif self.kind == Kinds.buildings then
    self:Build(icon, facts)
    return
  end
  local sparks = self:Find("Leaves/One/Sign/Sparks")
  Screen.Replay(sparks)
  local figure = self:Find("Leaves/One/View/Figures/Figure", "Animator")
  figure:SetTrigger("Win")
  StartRoutine(function()
    coroutine.yield(Joy)
    figure:SetTrigger("Idle")
  end)
  self:Pop("Sign/Icon")
  self:PopFacts()
end

-- The strokes of the hammer in the sound, the seconds between two, and the seconds in which the scaffold falls.
local Strokes, Stroke, Fall = 4, .145, .45

function Panel:IsBuilding()
  return Clock.Now - self.builtAt < Strokes * Stroke
end

-- Builds a level: the house is behind a scaffold and looks as before. Then the scaffold falls, the house jumps, and its new look and gains are shown.
function Panel:Build(before, facts)
  local one, sign = self.one, "Leaves/One/Sign/"
  self.builtAt = Clock.Now
  local icon = self:Find(sign .. "Icon")
  local place = Vector3(-270, 170, 0)
  icon.Transform.LocalPosition = place
  self:ShowIcon { icon = before }
  for i = 1, 2 do
    local side = self:Find(sign .. "Scaffold" .. i)
    side.Transform.LocalPosition = place + Vector3(0, 10, 0)
    AlphaTween.Begin(side, .08, 1)
  end
  self:Find(sign .. "Dust").Active = false
  local function isGone()
    return self.isClosing or self.object.IsDestroyed
  end
  StartRoutine(function()
    for _ = 1, Strokes do
      Screen.Pop(icon, Stroke * .8, 1.04, .95)
      coroutine.yield(Stroke)
      if isGone() then
        return
      end
    end
    for i = 1, 2 do
      local side = self:Find(sign .. "Scaffold" .. i)
      PositionTween.Begin(side, Fall, place + Vector3(i == 1 and -150 or 150, -150, 0))
      AlphaTween.Begin(side, Fall, 0)
    end
    -- The player may have chosen another building by now.
    if self.one ~= one then
      return
    end
    self:ShowIcon(one)
    self:Find(sign .. "Dust").Active = true
    self:SetText("Leaves/One/Does", Houses.News(one.building) .. "\n" .. self:Gained(facts))
    self:PopFacts()
    Screen.Pop(icon, .4, .9, 1.16)
    for _, hop in ipairs { { .16, 56 }, { .14, 0 } } do
      PositionTween.Begin(icon, hop[1], place + Vector3(0, hop[2], 0))
      coroutine.yield(hop[1])
      if isGone() then
        return
      end
    end
    Screen.Pop(icon, .22, 1.14, .86)
  end)
end

-- What the last level has brought: the lift itself, and the examples for it.
function Panel:Gained(before)
  local gains = {}
  for i, fact in ipairs(self.facts) do
    if before[i] and before[i].name == fact.name and before[i].next then
      gains[#gains + 1] = ("%s %s → %s"):format(fact.name, Kinds.Short(before[i].now), Kinds.Short(fact.now))
    end
  end
  if self.facts.isForAll then
    gains[1] = Texts.Get("allHeroes") .. "：" .. gains[1]
  end
  local first = table.remove(gains, 1)
  return gains[1] and first .. "\n" .. Texts.List(gains) or first
end

function Panel:Pop(path, size)
  Screen.Pop(self:Find("Leaves/One/" .. path), .3, size or 1.5)
end

function Panel:PopFacts()
  self:Pop("Sign/Badge")
  for i = 1, 3 do
    self:Pop("Facts/Fact" .. i .. "/Now")
  end
end

-- Puts a thing in its place if there is only one, or in a free one if all places are alike; else the player chooses the place.
function Panel:Use()
  local one = self.one
  if self:IsForDice(one) then
    self:Show { way = Growth.DiceWay }
    return
  elseif one.fitsOnly then
    Network.Place(self.kind.slot, one.id, one.fitsOnly)
    return
  end
  for i, page in ipairs(Growth.tabs[self.way]) do
    if page.spots and page.spots.slots and page.spots.slots[1][1] == self.kind.slot then
      local free = page.spots.isAnyAsGood and not one.place and Spots.Free(page.spots)
      if free then
        Network.Place(self.kind.slot, one.id, free)
        return
      end
      self:Turn(i)
      self.held = one.id
      self:ShowSpots()
    end
  end
end
