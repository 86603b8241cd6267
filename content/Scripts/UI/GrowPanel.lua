-- Heroes, cards, equipment and fairies in one screen: what the player has and hasn't yet, one of them in detail, to use it and to raise it.

require "Logic/Growth"
require "Logic/Parts"

local Panel = Screen.Define("GrowPanel")

-- Height of the list: beside the other leaf it is as high as that one.
local Whole, Half = 890, 570

function Panel:Wire()
  self.entries = {}
  self:OnClick("Top/Close", self.Close)
  self:OnClick("Leaves/One/Raise", function() self:Raise() end)
  self:OnClick("Leaves/One/Use", function() self:Use() end)
  self:Find("Leaves", "Leaves").OnTurned:Set(function() self:Refresh() end)
  Parts.WireWays(self)
end

function Panel:Show(args)
  self.way = type(args) == "number" and args or args.way
  self.kind = Growth.kinds[self.way]
  self.chosen = type(args) == "table" and args.id or nil
  self:Refresh()
  -- The list takes its size in the next frame.
  StartRoutine(function()
    coroutine.yield(0)
    self:Find("Leaves/All/List/Window", "ScrollView"):ResetPosition()
  end)
end

function Panel:Refresh()
  self:Find("Leaves/All", "Widget").Height = Leaves.AreSideBySide and Whole or Half
  Parts.Head(self, self.kind.item)
  Parts.Ways(self, self.way)
  self.things = self.kind.All()
  self.chosen = self.chosen or self.things[1].id
  for i, one in ipairs(self.things) do
    self:ShowEntry(i, one)
    if one.id == self.chosen then
      self:ShowOne(one)
    end
  end
  for i = #self.things + 1, #self.entries do
    self.entries[i].Active = false
  end
  self:Find("Leaves/All/List/Window/Items", "Grid"):Reposition()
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
    return Util.GetComponent(Util.Child(entry, path), "", class)
  end
  part("Border", "Picture").SpriteName = "Hero" .. one.rarity
  part("Icon", "Picture").SpriteName = one.icon
  part("Icon", "Picture").Color = one.thing and Vector4(1, 1, 1, 1) or Vector4(.22, .16, .36, 1)
  part("Name", "Label").Text = one.name
  part("Level", "Label").Text = one.thing and Texts.Get("lv", one.thing.level) or one.shards and one.shards .. "/30" or ""
  Util.Child(entry, "Chosen").Active = one.id == self.chosen
  Util.Child(entry, "Used").Active = one.thing ~= nil and one.place ~= nil and self.kind.places ~= nil
  Util.Child(entry, "Grows").Active = Growth.IsAffordable(one.thing)
end

function Panel:Choose(id)
  self.chosen = id
  self:Refresh()
end

function Panel:ShowOne(one)
  self.one = one
  local sign, thing = "Leaves/One/Sign", one.thing
  self:SetText(sign .. "/Name", one.name)
  self:SetText(sign .. "/Kind", one.kind)
  self:Find(sign .. "/Badge").Active = thing ~= nil
  self:SetText(sign .. "/Badge/Level", thing and tostring(thing.level) or "")
  self:Find(sign .. "/Icon", "Picture").SpriteName = one.figure and "" or one.icon
  self:Find("Leaves/One/Light", "Picture").SpriteName = "disc." .. one.colour
  local figure = self:Find("Leaves/One/View/Figures/Figure", "FigureRenderer")
  figure.Figure = one.figure or ""
  figure.Color = thing and Vector4(1, 1, 1, 1) or Vector4(.25, .18, .4, 1)
  local facts, abilities = self.kind.Facts(one), self.kind.Abilities(one)
  for i = 1, 3 do
    self:ShowFact("Leaves/One/Facts/Fact" .. i, facts[i], thing)
    self:ShowAbility("Leaves/One/Abilities/Ability" .. i, abilities[i])
  end
  -- What can do only one thing needs no list of it.
  self:Find("Leaves/One/Abilities").Active = #abilities > 1
  self:SetText("Leaves/One/Does", #abilities == 1 and abilities[1].text or "")
  self:ShowPrice(thing)
  self:Find("Leaves/One/Use").Active = self.kind.places ~= nil and thing ~= nil
  self:SetText("Leaves/One/Use/Label", Texts.Get(one.place and "inTeam" or "intoTeam", one.place))
  self:Find("Leaves/One/Use", "Picture").SpriteName = one.place and "slot" or "btn.blue"
end

function Panel:ShowFact(path, fact, thing)
  self:Find(path).Active = fact ~= nil
  if fact then
    self:Find(path .. "/Icon", "Picture").SpriteName = fact.icon
    self:SetText(path .. "/Name", fact.name)
    self:SetText(path .. "/Now", TransLateNumberToGString(fact.now))
    self:Find(path .. "/Arrow").Active = thing ~= nil and fact.next ~= nil
    self:SetText(path .. "/Next", thing and fact.next and TransLateNumberToGString(fact.next) or "")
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

-- What isn't owned says how to come by it.
function Panel:ShowPrice(thing)
  local button = "Leaves/One/Raise"
  local has, can = thing ~= nil, Growth.IsAffordable(thing)
  self:Find(button, "Button").IsAvailable = can
  self:Find(button, "Picture").SpriteName = can and "btn.green" or "btn.grey"
  for _, part in ipairs { "Icon1", "Price1", "Icon2", "Price2" } do
    self:Find(button .. "/" .. part).Active = has
  end
  self:SetText(button .. "/Label", has and Texts.Get("raiseTo", thing.level + 1) or Texts.Get("notOwned"))
  if has then
    self:Find(button .. "/Icon1", "Picture").SpriteName = GetTableData("ItemConfig", self.kind.item, "icon")
    self:SetText(button .. "/Price1", tostring(thing.price))
    self:SetText(button .. "/Price2", tostring(thing.price * 10))
  end
end

function Panel:Raise()
  if Growth.IsAffordable(self.one.thing) then
    Growth.Raise(self.way, self.one.id)
  end
end

-- The server has raised something: it shows.
function Panel:Grown()
  self:Refresh()
  local sparks = self:Find("Leaves/One/Sign/Sparks")
  sparks.Active = false
  sparks.Active = true
  for i = 1, 3 do
    local now = self:Find("Leaves/One/Facts/Fact" .. i .. "/Now")
    now.Transform.LocalScale = Vector3(1.5, 1.5, 1)
    ScaleTween.Begin(now, .3, Vector3(1, 1, 1))
  end
end

-- Whoever isn't in the line-up takes the last place of it.
function Panel:Use()
  if self.one.place or not self.one.thing then
    return
  end
  Network.Place(self.kind.fits, self.one.id, self.kind.places)
end
