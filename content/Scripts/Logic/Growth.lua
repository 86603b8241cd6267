-- How the player grows: the ways, which are the pages with his things, what comes with which victory, and which step helps most next.

-- The item id of gold.
Growth = { Gold = 1 }

require "Logic/Hand"
require "Logic/Houses"
require "Logic/Kinds"
require "Logic/Plans"
require "Logic/Spots"

-- The numbers of the ways. The first way leads to the battles; the hall is on the town's way.
Growth.HeroesWay, Growth.CardsWay, Growth.ForgeWay, Growth.FairiesWay, Growth.TownWay, Growth.DiceWay = 2, 3, 4, 5, 6, 7

-- The text keys of the ways that victories open.
Growth.titles = { [Growth.HeroesWay] = "heroes", [Growth.CardsWay] = "cards", [Growth.ForgeWay] = "forge", [Growth.FairiesWay] = "fairies" }

-- Whether the player has met a way. Heroes, town and dice are there from the start; cards, equipment and fairies come with the second to fourth victory.
-- Screens don't mention a way before.
function Growth.IsMet(way)
  return way <= Growth.HeroesWay or way >= Growth.TownWay or Player.HasReached(way)
end

-- Until this stage, new players are introduced to each way by a lesson.
Growth.Lessons = 11

function Growth.LessonOf(way)
  return 60 + way
end

local function newWay()
  for way = Growth.CardsWay, Growth.FairiesWay do
    if not Player.HasReached(Growth.Lessons) and Growth.IsMet(way) and not Player.guide[Growth.LessonOf(way)] then
      return way
    end
  end
end

-- The shards that make a hero.
local Shards = 30

-- Shown in place of a price: the battle that gives a thing at its first victory, and the index of its mode.
function Growth.WayTo(list, id)
  for _, win in ipairs(Player.waiting) do
    local row = GetTableData("ItemConfig", win.item)
    if row.list == list and row.thing == id then
      local battle = Battles.numbers[win.mode]
      local where = battle == 1 and Battles.StageName(win.step) or Texts.Joined(Battles.Name(battle), win.step)
      return { label = Texts.Get("wonAt", where), can = false, costs = {}, battle = battle }
    end
  end
  return { label = Texts.Get("notOwned"), can = false, costs = {} }
end

-- The gold that a level costs besides its items.
function Growth.GoldFor(items)
  return GetTableData("GoldOf")(items, Player.stage)
end

function Growth.CanBuild(building)
  return building.level > 0 and building.needs == 0 and building.price > 0 and Player.gold >= building.price
end

-- Whether another level of the hall brings anything: a new house, or a next level for one that has grown as far as the hall.
local function doesHallHelp()
  for _, building in ipairs(Player.buildings) do
    if building.id ~= Houses.Hall and building.needs > 0 then
      return true
    end
  end
  return false
end

-- Whether the player's gold can raise a building, and that brings something.
function Growth.IsWorthBuilding(building)
  return Growth.CanBuild(building) and (building.id ~= Houses.Hall or doesHallHelp())
end

-- Whether the town calls the player to a building: the hall can grow and help, or throws of the dice are left.
function Growth.Calls(building)
  return building.id == Houses.Hall and Growth.IsWorthBuilding(building) or building.id == Houses.Dice and building.level > 0 and Player.throws > 0
end

-- The buildings that stand.
function Growth.Standing()
  local list = {}
  for _, building in ipairs(Player.buildings) do
    if building.level > 0 then
      list[#list + 1] = building
    end
  end
  return list
end

-- The kind of things on each way. The first way leads to the battles; the dice have no button in the town's lower strip.
Growth.kinds = { false, Kinds.heroes, Kinds.cards, Kinds.equipment, Kinds.fairies, Kinds.buildings, Kinds.dice }

-- No house grows beyond the hall, so pages about houses appear when the hall has grown.
local function hallHasGrown()
  return Player.buildings[Houses.Hall].level > 1
end

-- The stage that brings the cannon.
Growth.CannonStage = 3

local function hasCannon()
  return hallHasGrown() and Player.HasReached(Growth.CannonStage)
end

-- Whether the player owns more things of a list than he began with, so that he has a choice.
local function hasMore(list, count)
  return function() return #Player[list] > count end
end

local function house(id)
  return { kind = Kinds.buildings, house = id, isMet = hallHasGrown }
end

-- The tabs of each way: a kind of things, or the places that such things can take ("spots"); the last tab is the way's own house. A tab with "isMet"
-- appears once the player can use it.
Growth.tabs = {
  false,
  {
    { name = "allHeroes", kind = Kinds.heroes }, { name = "lineUp", kind = Kinds.heroes, spots = Spots.wall },
    { name = "guards", kind = Kinds.heroes, spots = Spots.guards, isMet = hallHasGrown }, house(3),
  },
  { { name = "allCards", kind = Kinds.cards }, { name = "handTab", kind = Kinds.cards, spots = Spots.hand }, house(9) },
  {
    { name = "equipment", kind = Kinds.equipment }, { name = "triggers", kind = Kinds.triggers, isMet = hasMore("triggers", 2) },
    { name = "cannons", kind = Kinds.cannons, isMet = hasCannon }, { name = "sets", kind = Kinds.sets, isMet = hasMore("sets", 0) }, house(4),
  },
  { { name = "fairies", kind = Kinds.fairies }, { name = "besideYou", kind = Kinds.fairies, spots = Spots.beside }, house(10) },
  { { name = "houses", kind = Kinds.buildings } },
  { { name = "prizes", kind = Kinds.dice }, { kind = Kinds.buildings, house = Houses.Dice } },
}

-- The way and the tab that show things of a list.
function Growth.Find(list)
  for way, pages in ipairs(Growth.tabs) do
    for tab, page in ipairs(pages or {}) do
      if page.kind.list == list and not page.spots then
        return way, tab
      end
    end
  end
end

function Growth.IsAffordable(thing)
  return thing ~= nil and (thing.priceOfAll or 0) > 0
end

-- Why a thing can't grow now, whatever the player can pay; nil if it can.
function Growth.Obstacle(thing)
  local needs = thing.needs or 0
  return needs < 0 and Texts.Get("highest") or needs > 0 and Texts.Get("levelFirst", needs) or nil
end

-- The hero who fell first in the last battle at the wall, with his level at that time.
Growth.fallen = nil

local function hasFallen(one)
  local fallen = Growth.fallen
  return fallen ~= nil and one.way == Growth.HeroesWay and one.id == fallen.id and one.thing.level == fallen.level
end

-- The heroes or things of a way that fight, at the wall or in the line-up of nine. Those that can be raised come first, led by the one who fell. Else the
-- lowest level comes first, as it needs least.
function Growth.Fighting(way, isForNine)
  local list = {}
  for _, one in ipairs(Growth.kinds[way].All(true)) do
    if isForNine and Growth.kinds[way] == Kinds.heroes then
      one.place = Player.PlaceIn("nine", one.id)
    end
    if one.place then
      one.way = way
      one.hasFallen = isForNine and one.id == BattleTeam.fallen or not isForNine and hasFallen(one)
      list[#list + 1] = one
    end
  end
  table.sort(list, function(a, b)
    local canRaise = Growth.IsAffordable(a.thing)
    if canRaise ~= Growth.IsAffordable(b.thing) then
      return canRaise
    elseif canRaise and a.hasFallen ~= b.hasFallen then
      return a.hasFallen
    end
    return a.thing.level < b.thing.level or a.thing.level == b.thing.level and a.place < b.place
  end)
  return list
end

-- By way: what one hero, card or piece adds to the damage at the wall, as "Soak hands" measures it; heroes count more, as they also hold the enemies up.
-- Fairies add next to nothing.
local worth = { 0, 12, 4, 6 }

-- The first thing of a way that fights. With "mustStrike", armour and cards that only help the player's own side don't count.
local function firstToRaise(way, mustStrike)
  for _, one in ipairs(Growth.Fighting(way)) do
    if not (mustStrike and one.helps) then
      return one
    end
  end
end

-- The raise that helps most in the next battle at the wall: of the hero who fell in the last one, else the one that adds most damage.
function Growth.Best(mustStrike)
  local best, most = nil, 0
  for way = Growth.HeroesWay, #worth do
    local one = Growth.IsMet(way) and firstToRaise(way, mustStrike)
    if one and Growth.IsAffordable(one.thing) then
      local gain = one.hasFallen and math.huge or worth[way] * (Balance.Growth(one.thing.level + 1) / Balance.Growth(one.thing.level) - 1)
      if gain > most then
        best, most = one, gain
      end
    end
  end
  return best
end

-- The building that the player's gold can raise: the hall if that helps, else the cheapest house.
function Growth.Buildable()
  local least
  for _, building in ipairs(Player.buildings) do
    if Growth.IsWorthBuilding(building) then
      if building.id == Houses.Hall then
        return building
      end
      least = (not least or building.price < least.price) and building or least
    end
  end
  return least
end

-- What an item is good for now, as text: what it can raise, or how many are missing for that. Also returns the way there, or false if there aren't enough.
function Growth.UseOf(item)
  local house = item == Growth.Gold and Growth.Buildable()
  if house then
    return Texts.Get("enoughFor", Texts.Get("yourPiece", Houses.Name(house.id))), { way = Growth.TownWay, id = house.id }
  end
  for way = Growth.HeroesWay, Growth.FairiesWay do
    local last = Growth.kinds[way].item == item and Growth.Fighting(way)[1]
    local missing, name = last and last.thing.price - Player.ItemCount(item), last and (last.called or last.name)
    if missing and missing > 0 then
      return Texts.Get("moreFor", missing, name), false
    elseif missing and Growth.IsAffordable(last.thing) then
      return Texts.Get("enoughFor", name), { way = way, id = last.id }
    end
  end
  if GetTableData("HeroConfig", item) and not Player.HeroOf(item) then
    return Texts.Get("shardsOf", Player.ItemCount(item), Shards), false
  end
end

-- What the next level of a thing brings, in a few words or only in numbers.
function Growth.Promise(way, one, isShort)
  local fact = Growth.kinds[way].Facts(one)[1]
  local numbers = ("%s → %s"):format(Kinds.Short(fact.now), Kinds.Short(fact.next))
  return isShort and numbers or fact.name .. " " .. numbers
end

-- A row for Parts.Gain, whose button opens the page of the thing.
local function row(way, tab, one, text, button)
  return { way = way, tab = tab, id = one.id, icon = one.icon, rarity = one.rarity, name = one.name, text = text, button = Texts.Get(button), go = function()
    Screen.Open("GrowPanel", { way = way, tab = tab, id = one.id })
  end }
end

-- The text about a new thing. Cards and gun magic have taken a free place already, if there was one. Also returns whether the thing fights already.
local waits, works = { heroes = "heroWaits", cards = "swapIn", triggers = "newMagic" }, { cards = "fightsAlong", triggers = "magicWorks" }

function Growth.Announce(list, id, name)
  local isUsed = works[list] and Player.PlaceIn(Kinds[list].slot, id) ~= nil
  -- With no-break spaces, no line begins with the number of a name such as "Deep Wound 2".
  local whole = name:find("%d$") and name:gsub(" ", " ") or name
  return Texts.Get(isUsed and works[list] or waits[list] or "takeAlong", whole), isUsed
end

-- Whether an entry of a way is the thing with this list and id.
function Growth.Is(one, list, id)
  return one.id == id and Growth.kinds[one.way].list == list
end

-- Returns the entry of a thing that the player owns, its way and its tab.
function Growth.One(list, id)
  local way, tab = Growth.Find(list)
  for _, one in ipairs(Growth.tabs[way][tab].kind.All(true)) do
    if one.id == id then
      return one, way, tab
    end
  end
end

-- The row for the thing that the player has won last and not looked at yet.
local function newThing()
  local one, way, tab = Growth.One(Player.newest.list, Player.newest.id)
  return one and Growth.IsMet(way) and row(way, tab, one, Growth.Announce(Player.newest.list, one.id, one.name), "look")
end

local function ofYour(needed, item)
  return Texts.Get("ofYour", needed, TransLateNumberToGString(Player.ItemCount(item)), GetTableData("ItemConfig", item, "name"))
end

-- The price of the next level, and how much of it the player has, as text.
function Growth.CostOf(one)
  local price, item = one.thing.price, Growth.kinds[one.way].item
  return Texts.Get("bothCosts", ofYour(price, item), ofYour(Growth.GoldFor(price), Growth.Gold))
end

-- What is missing for the next level, as text.
function Growth.Lack(one)
  local price, item = one.thing.price, Growth.kinds[one.way].item
  local more = price - Player.ItemCount(item)
  if more <= 0 then
    more, item = Growth.GoldFor(price) - Player.gold, Growth.Gold
  end
  return Growth.Obstacle(one.thing) or Texts.Get("stillMissing", TransLateNumberToGString(more), GetTableData("ItemConfig", item, "name"))
end

-- The row for the step that helps most. Its button takes the step at once, whatever screen is open.
local function step(one)
  local gain = Growth.Promise(one.way, one)
  local step = row(one.way, 1, one, gain .. "\n" .. Growth.CostOf(one), "raise")
  step.gain = gain
  function step.go()
    Growth.kinds[one.way].Raise(one)
  end
  return step
end

-- The row for a way that the player hasn't opened yet.
local function introduce(way)
  local one = Growth.kinds[way].All(true)[1]
  local call = row(way, 1, one, Texts.Get("meetWay" .. way), "look")
  call.name = Texts.Get(Growth.titles[way])
  return call
end

-- The building that the town calls the player to. A throw of the dice takes only a moment, so it comes first.
function Growth.Caller()
  return Growth.Calls(Player.buildings[Houses.Dice]) and Houses.Dice or Growth.Calls(Player.buildings[Houses.Hall]) and Houses.Hall or nil
end

-- The row for that building. The page of the dice shows prizes and not the house, so it gets no id.
local function call()
  local id = Growth.Caller()
  if id then
    local building, isHall = Player.buildings[id], id == Houses.Hall
    local there = { id = isHall and id or nil, icon = "figure:" .. Houses.Figure(building), rarity = math.min(9, building.level), name = Houses.Name(id) }
    local text = isHall and Texts.Get(#Growth.Standing() < #Player.buildings and "hallBrings" or "hallGrows", building.price) or Texts.Get("diceCall", Player.throws)
    return row(isHall and Growth.TownWay or Growth.DiceWay, 1, there, text, "look")
  end
end

-- The row for a building that spare gold can raise.
local function house()
  local building = Growth.Buildable()
  if building then
    local one = Kinds.buildings.All()[building.id]
    local fact = Kinds.buildings.Facts(one)[1]
    local gain = ("%s %s → %s"):format(fact.name, fact.now, fact.next or fact.now)
    return row(Growth.TownWay, 1, one, gain .. "\n" .. ofYour(building.price, Growth.Gold), "look")
  end
end

-- The row for the mode of the day, with the prize of its next victory. Its button opens the battle's card.
local function battle()
  local i = Battles.OfToday()
  if i then
    local items = Battles.Prizes(i)
    local prize = Battles.Thing(i) or items[#items]
    return { way = 1, icon = prize.icon, rarity = prize.rarity, name = Battles.Name(i), text = Texts.Get("told", Texts.Get("victoryBrings"), prize.name),
      button = Texts.Get("look"), go = function() Screen.Open("BattleCard", { battle = i }) end }
  end
end

-- The row for the one thing to do next. In this order: a new way, a new thing, the hero who fell, a building that calls, the step that helps most, any house,
-- the mode of the day.
function Growth.Next()
  local best, way = Growth.Best(), newWay()
  return way and not (Player.newest and Growth.Find(Player.newest.list) == way) and introduce(way)
    or Player.newest and newThing()
    or best and best.hasFallen and step(best)
    or call()
    or best and step(best)
    or house()
    or battle()
end
