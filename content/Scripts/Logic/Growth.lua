-- How the player grows: which way leads to which of his things, what comes with which victory, and which step helps most next.

-- Gold is an item, too.
Growth = { Gold = 1 }

require "Logic/Hand"
require "Logic/Houses"
require "Logic/Kinds"
require "Logic/Plans"
require "Logic/Spots"

-- The places of things that grow among the ways; the hall's is the town's. The first way leads to the battles.
Growth.HeroesWay, Growth.CardsWay, Growth.ForgeWay, Growth.FairiesWay, Growth.TownWay, Growth.DiceWay = 2, 3, 4, 5, 6, 7

-- What those are called that grow by victories.
Growth.titles = { [Growth.HeroesWay] = "heroes", [Growth.CardsWay] = "cards", [Growth.ForgeWay] = "forge", [Growth.FairiesWay] = "fairies" }

-- Heroes grow from the start, and each of the next victories brings what cards, equipment and fairies grow by. Nobody speaks of what isn't met yet.
function Growth.IsMet(way)
  return way <= Growth.HeroesWay or way >= Growth.TownWay or Player.HasReached(way)
end

-- What a way is for is a lesson of its own, for who is new.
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

-- So many shards call a hero.
local Shards = 30

-- In place of a price: the battle that gives a thing when it is won for the first time, and the way there.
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

-- Every item that a level takes goes with so much gold.
function Growth.GoldFor(items)
  return items * 10
end

function Growth.CanBuild(building)
  return building.level > 0 and building.needs == 0 and building.price > 0 and Player.gold >= building.price
end

-- Whether the town calls its player to a building: the hall can grow, or the dice wait.
function Growth.Calls(building)
  return building.id == Houses.Hall and Growth.CanBuild(building) or building.id == Houses.Dice and building.level > 0 and Player.throws > 0
end

-- The buildings that are there.
function Growth.Standing()
  local list = {}
  for _, building in ipairs(Player.buildings) do
    if building.level > 0 then
      list[#list + 1] = building
    end
  end
  return list
end

-- By the ways of the town's lower strip; the first one leads to the battles. Only the house of dice has no way there.
Growth.kinds = { false, Kinds.heroes, Kinds.cards, Kinds.equipment, Kinds.fairies, Kinds.buildings, Kinds.dice }

-- No house grows beyond the hall.
local function hallHasGrown()
  return Player.buildings[Houses.Hall].level > 1
end

-- The stage that brings the cannon.
Growth.CannonStage = 3

local function hasCannon()
  return hallHasGrown() and Player.HasReached(Growth.CannonStage)
end

-- There is something to choose: more than he began with.
local function hasMore(list, count)
  return function() return #Player[list] > count end
end

local function house(id)
  return { kind = Kinds.buildings, house = id, isMet = hallHasGrown }
end

-- What a house has on its tabs: a kind, or the places that things of a kind can take; at last the house itself, by its number. Some are there only
-- when a player can use them.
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

-- Why a thing can't grow now, whatever the player has.
function Growth.Limit(thing)
  local needs = thing.needs or 0
  return needs < 0 and Texts.Get("highest") or needs > 0 and Texts.Get("levelFirst", needs) or nil
end

-- Who fell first in the last battle at the wall, at the level that wasn't enough.
Growth.fallen = nil

local function hasFallen(one)
  local fallen = Growth.fallen
  return fallen ~= nil and one.way == Growth.HeroesWay and one.id == fallen.id and one.thing.level == fallen.level
end

-- Of a kind, those who fight, at the wall or in a battle of nine: first who can be raised, and of them who fell, then the weakest first.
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
    elseif a.hasFallen ~= b.hasFallen then
      return a.hasFallen
    end
    return a.thing.level < b.thing.level or a.thing.level == b.thing.level and a.place < b.place
  end)
  return list
end

-- By the ways: what one hero, card or piece adds at the wall, as the soak's "hands" counts it; heroes besides hold the enemies up. Fairies deal next to
-- nothing there.
local worth = { 0, 12, 4, 6 }

-- The step that helps most in the next battle at the wall: for who fell in the last one, else the one that adds most to all that is dealt there.
function Growth.Best()
  local best, most = nil, 0
  for way = Growth.HeroesWay, #worth do
    local one = Growth.IsMet(way) and Growth.Fighting(way)[1]
    if one and Growth.IsAffordable(one.thing) then
      local gain = one.hasFallen and math.huge or worth[way] * (Balance.Growth(one.thing.level + 1) / Balance.Growth(one.thing.level) - 1)
      if gain > most then
        best, most = one, gain
      end
    end
  end
  return best
end

-- What gold can build: the hall, else the least of the houses.
function Growth.Buildable()
  local least
  for _, building in ipairs(Player.buildings) do
    if Growth.CanBuild(building) then
      if building.id == Houses.Hall then
        return building
      end
      least = (not least or building.price < least.price) and building or least
    end
  end
  return least
end

-- What an item does by now: whoever comes next grows by it, or so many are still missing. Where it is enough, also the way there.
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

-- What its next level brings, in a few words, or only in numbers.
function Growth.Promise(way, one, isShort)
  local fact = Growth.kinds[way].Facts(one)[1]
  local numbers = ("%s → %s"):format(Kinds.Short(fact.now), Kinds.Short(fact.next))
  return isShort and numbers or fact.name .. " " .. numbers
end

-- As Parts.Gain shows it, with the way to where it is.
local function row(way, tab, one, text, button)
  return { way = way, tab = tab, id = one.id, icon = one.icon, rarity = one.rarity, name = one.name, text = text, button = Texts.Get(button), go = function()
    Screen.Open("GrowPanel", { way = way, tab = tab, id = one.id })
  end }
end

-- What is told of something new: a card or a gun's magic has taken a free place at once, unless there was none. What the magic does to others could be
-- taken for the player's own. Answers also whether it fights already.
local waits, works = { heroes = "heroWaits", cards = "swapIn", triggers = "newMagic" }, { cards = "fightsAlong", triggers = "magicWorks" }

function Growth.Announce(list, id, name)
  local isUsed = works[list] and Player.PlaceIn(Kinds[list].slot, id) ~= nil
  return Texts.Get(isUsed and works[list] or waits[list] or "takeAlong", name), isUsed
end

-- Whether one of a way is that one of a list.
function Growth.Is(one, list, id)
  return one.id == id and Growth.kinds[one.way].list == list
end

-- Something that the player owns, by its list.
function Growth.One(list, id)
  local way, tab = Growth.Find(list)
  for _, one in ipairs(Growth.tabs[way][tab].kind.All(true)) do
    if one.id == id then
      return one, way, tab
    end
  end
end

-- What was won and not looked at yet.
local function newThing()
  local one, way, tab = Growth.One(Player.news.list, Player.news.id)
  return one and Growth.IsMet(way) and row(way, tab, one, Growth.Announce(Player.news.list, one.id, one.name), "look")
end

local function ofYour(needed, item)
  return Texts.Get("ofYour", needed, TransLateNumberToGString(Player.ItemCount(item)), GetTableData("ItemConfig", item, "name"))
end

-- What it takes, and of how much, in words.
function Growth.CostOf(one)
  local price, item = one.thing.price, Growth.kinds[one.way].item
  return Texts.Get("bothCosts", ofYour(price, item), ofYour(Growth.GoldFor(price), Growth.Gold))
end

-- What is missing for its next level.
function Growth.Lack(one)
  local price, item = one.thing.price, Growth.kinds[one.way].item
  local more = price - Player.ItemCount(item)
  if more <= 0 then
    more, item = Growth.GoldFor(price) - Player.gold, Growth.Gold
  end
  return Growth.Limit(one.thing) or Texts.Get("stillMissing", TransLateNumberToGString(more), GetTableData("ItemConfig", item, "name"))
end

-- The step that helps most; its button takes it, wherever the player is.
local function step(one)
  local gain = Growth.Promise(one.way, one)
  local step = row(one.way, 1, one, gain .. "\n" .. Growth.CostOf(one), "raise")
  step.gain = gain
  function step.go()
    Growth.kinds[one.way].Raise(one)
  end
  return step
end

-- A way that he hasn't taken yet: what is there.
local function introduce(way)
  local one = Growth.kinds[way].All(true)[1]
  local call = row(way, 1, one, Texts.Get("meetWay" .. way), "look")
  call.name = Texts.Get(Growth.titles[way])
  return call
end

-- So many throws are worth more than a new house.
local Many = 3

-- The house that waits for the player.
function Growth.Caller()
  local hall, dice = Growth.Calls(Player.buildings[Houses.Hall]), Growth.Calls(Player.buildings[Houses.Dice])
  return dice and (not hall or Player.throws >= Many) and Houses.Dice or hall and Houses.Hall or nil
end

-- On the dice's page there are prizes, none of them the house.
local function call()
  local id = Growth.Caller()
  if id then
    local building, isHall = Player.buildings[id], id == Houses.Hall
    local there = { id = isHall and id or nil, icon = "figure:" .. Houses.Figure(building), rarity = math.min(9, building.level), name = Houses.Name(id) }
    local text = isHall and Texts.Get(#Growth.Standing() < #Player.buildings and "hallBrings" or "hallGrows", building.price) or Texts.Get("diceCall", Player.throws)
    return row(isHall and Growth.TownWay or Growth.DiceWay, 1, there, text, "look")
  end
end

-- Gold that nobody else needs.
local function house()
  local building = Growth.Buildable()
  if building then
    local one = Kinds.buildings.All()[building.id]
    local fact = Kinds.buildings.Facts(one)[1]
    local gain = ("%s %s → %s"):format(fact.name, fact.now, fact.next or fact.now)
    return row(Growth.TownWay, 1, one, gain .. "\n" .. ofYour(building.price, Growth.Gold), "look")
  end
end

-- The one thing to do next: a way that is new; a thing that is; who fell; a house that waits; the step that helps most; any other house.
function Growth.Next()
  local best, way = Growth.Best(), newWay()
  return way and not (Player.news and Growth.Find(Player.news.list) == way) and introduce(way)
    or Player.news and newThing()
    or best and best.hasFallen and step(best)
    or call()
    or best and step(best)
    or house()
end
