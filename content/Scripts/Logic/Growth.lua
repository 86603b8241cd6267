-- What the player has and what it is worth: heroes, cards, equipment, fairies, buildings, all told in the same way. Each kind lists its things
-- or only the owned ones, and knows of one its facts (name, icon, a number now and after the next step), its abilities in words, and what the
-- next step takes.

Growth = {}

require "Logic/Hand"
require "Logic/Houses"
require "Logic/Spots"

local Hall, House = 1, 6

-- Their places among the ways; the hall's is the town's.
Growth.TownWay = 6
local DiceWay = 7

-- Heroes grow from the start, and each of the next victories brings what cards, equipment and fairies grow by. Nobody speaks of what isn't met yet.
local FirstWay = 2

function Growth.IsMet(way)
  return way <= FirstWay or way >= Growth.TownWay or Player.stage.difficulty > 1 or way <= Player.stage.small
end

-- So many heroes fight in the campaign, and so many shards call one.
local AtWall, Shards = 5, 30

-- Of the six elements, as the cards have them.
local colours = { "green", "blue", "red", "teal", "gold", "violet" }

local function fact(name, icon, now, next)
  return { name = name, icon = "icon:" .. icon .. "/plain", now = now, next = next }
end

local function levelOf(thing)
  return thing.level or 1
end

-- The owned ones first, then those of which the player has the most shards; without a table of all, the owned ones alone.
local function collect(owned, all, make, countShards)
  local list, has = {}, {}
  for i, thing in ipairs(owned) do
    has[thing.id] = true
    list[i] = make(thing.id, thing)
  end
  local others = {}
  for id in pairs(all or {}) do
    if not has[id] then
      others[#others + 1] = id
    end
  end
  table.sort(others, function(a, b)
    local x, y = countShards and countShards(a) or 0, countShards and countShards(b) or 0
    return x > y or x == y and a < b
  end)
  for _, id in ipairs(others) do
    list[#list + 1] = make(id, nil)
  end
  return list
end

-- In place of a price: the battle that gives a thing when it is won for the first time, and the way there. What was leapt over comes with any step.
function Growth.WayTo(list, id)
  for _, win in ipairs(Player.waiting) do
    local row = GetTableData("ItemConfig", win.item)
    if row.list == list and row.thing == id then
      local battle = Battles.numbers[win.mode]
      local where = battle == 1 and Battles.StageName(win.step) or Battles.Name(battle)
      if battle > 1 and win.step >= Player.steps[win.mode] then
        where = Texts.Joined(where, win.step)
      end
      return { label = Texts.Get("wonAt", where), can = false, costs = {}, battle = battle }
    end
  end
  return { label = Texts.Get("notOwned"), can = false, costs = {} }
end

-- Every item that a level takes goes with so much gold.
function Growth.GoldFor(items)
  return items * 10
end

-- What the next level takes: dust and the like, and gold.
local function priceOf(kind)
  return function(one)
    local thing = one.thing
    return thing and {
      label = Texts.Get("raiseTo", thing.level + 1), can = Growth.IsAffordable(thing),
      costs = { { GetTableData("ItemConfig", kind.item, "icon"), thing.price }, { GetTableData("ItemConfig", 1, "icon"), Growth.GoldFor(thing.price) } },
    } or Growth.WayTo(kind.list, one.id)
  end
end

local function raise(kind)
  return function(one)
    Network.Send(ProtoMsgDefine.C2S_CARD_STRENGTHEN, { what = kind.list, id = one.id, levels = 1 })
  end
end

-- A kind of things that grow by an item. Those with a slot fit there: "places" is how many it has.
local function kind(list, item, slot, places)
  local new = { list = list, item = item, slot = slot, places = places }
  new.Price, new.Raise = priceOf(new), raise(new)
  return new
end

local heroes = kind("heroes", 101, "formation", 9)

function heroes.All(isOwned)
  return collect(Player.heroes, not isOwned and GetTableData("HeroConfig"), function(id, thing)
    local row, place = GetTableData("HeroConfig", id), Player.PlaceIn("formation", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, figure = row.prefabname, colour = colours[row.element], rarity = thing and math.min(9, 1 + math.floor(thing.level / 10)) or 0,
      kind = Texts.Get(row.role), shards = Player.ItemCount(id), place = place, isForNine = place and place > AtWall }
  end, Player.ItemCount)
end

function heroes.Facts(one)
  local level = levelOf(one.thing or one)
  local now, next = NewOwnHero(one.id, level, false), NewOwnHero(one.id, level + 1, false)
  return {
    fact(Texts.Get("attack"), "sword/red", now.atk, next.atk), fact(Texts.Get("life"), "heart/red", now.hp, next.hp),
    fact(Texts.Get("magic"), "star/violet", now.magicPower, next.magicPower),
  }
end

function heroes.Abilities(one)
  local list = {}
  for i, id in ipairs(SkillsOfHero(one.id, one.thing and one.thing.awake)) do
    local row = GetTableData("SkillConfig", id)
    list[i] = { name = row.name, icon = row.icon, text = row.description }
  end
  return list
end

local cards = kind("cards", 103, "hand", 5)

function cards.All(isOwned)
  return collect(Player.cards, not isOwned and GetTableData("CardConfig"), function(id, thing)
    local row = GetTableData("CardConfig", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, rarity = row.quality, colour = colours[row.element], kind = Texts.Get("cardKind", row.cost, row.cd), place = Player.PlaceIn("hand", id), behind = Player.PlaceIn("passives", id) }
  end)
end

-- What a card's value comes to: as a number, or on the commander's magic power.
local function worth(one, level, i, isPower)
  return Commander.Value({ level = level }, GetTableData("CardConfig", one.id), i) * (isPower and getPlayerBattleInfo(0).unitData.magicPower or 1)
end

function cards.Facts(one)
  local row, level = GetTableData("CardConfig", one.id), levelOf(one.thing or one)
  local list = { fact(Texts.Get("mana"), "drop/blue", row.cost), fact(Texts.Get("wait"), "clock/gold", row.cd) }
  for i, how in ipairs(row.grows) do
    if how == "-" then
      list[1].now, list[1].next = ("%d +%.3g%%"):format(row.cost, worth(one, level, i)), ("+%.3g%%"):format(worth(one, level + 1, i))
    elseif how ~= "" then
      table.insert(list, 1, fact(Texts.Get("strength"), "flame/red", worth(one, level, i, how == "x"), worth(one, level + 1, i, how == "x")))
      break
    end
  end
  return list
end

function cards.Abilities(one)
  local row, level = GetTableData("CardConfig", one.id), levelOf(one.thing or one)
  local text = row.description:gsub("{([xyz])}", function(letter)
    return TransLateNumberToGString(worth(one, level, letter:byte() - ("w"):byte(), true))
  end)
  text = text:gsub("{(%d)}", function(i) return ("%.3g"):format(worth(one, level, tonumber(i))) end)
  return { { name = row.name, icon = row.icon, text = text } }
end

local equipment = kind("equipment", 102)
local pieces = {
  { Texts.Either("Gun", "火枪"), "gun/gold", "attack", "sword/red" }, { Texts.Either("Armour", "铠甲"), "armour/steel", "wallLife", "heart/red" },
  { Texts.Either("Gloves", "手套"), "glove/green", "dexterity", "bolt/gold" }, { Texts.Either("Amulet", "护符"), "amulet/violet", "magic", "star/violet" },
}

function Growth.PieceName(id)
  return pieces[id][1]
end

function equipment.All()
  local list = {}
  for i, thing in ipairs(Player.equipment) do
    list[i] = { id = thing.id, thing = thing, name = pieces[i][1], icon = "icon:" .. pieces[i][2] .. "/plain", colour = "violet", rarity = math.min(9, 1 + math.floor(thing.level / 10)), kind = Texts.Get("commander"), place = i }
  end
  return list
end

function equipment.Facts(one)
  local piece, level = pieces[one.id], one.thing.level
  local power, gain = GetBattlePower(), 50 * (Balance.Growth(level + 1) - Balance.Growth(level))
  return {
    fact(Texts.Get(piece[3]), piece[4], Commander.PieceWorth(one.id, level), Commander.PieceWorth(one.id, level + 1)),
    fact(Texts.Get("power"), "swords/red", power, power + gain),
  }
end

-- What it does, and what it will come to at the next two round levels.
function equipment.Abilities(one)
  local list, piece = { { name = one.name, icon = one.icon, text = Texts.Get("piece" .. one.id) } }, pieces[one.id]
  for i = 1, 2 do
    local level = (math.floor(one.thing.level / 10) + i) * 10
    list[i + 1] = { name = Texts.Get("level", level), icon = "icon:" .. piece[4] .. "/plain", text = ("%s %s"):format(Texts.Get(piece[3]), TransLateNumberToGString(Commander.PieceWorth(one.id, level))) }
  end
  return list
end

-- Magic for the gun: three kinds, each with its place.
local triggers = kind("triggers", 102, "fitted", 3)

-- Who has only automatic fire has it for nothing.
local Automatic = 24101

function triggers.All(isOwned)
  local all = {}
  for id in pairs(GetTableData("TriggerConfig")) do
    all[id] = id ~= Automatic or nil
  end
  return collect(Player.triggers, not isOwned and all, function(id, thing)
    local row, place = GetTableData("TriggerConfig", id), math.floor(id / 1000) - 21
    return { id = id, thing = thing, name = row.name, icon = row.icon, colour = "violet", rarity = thing and math.min(9, row.rank + 1) or 0, kind = Texts.Get("trigger" .. place, Commander.HitsForMagic),
      place = Player.PlaceIn("fitted", id), fitsOnly = place }
  end)
end

local function triggerPower(one, level)
  local data = getEquipTriggerDataByIdAndLv(one.id, level)
  return data.value2 / 100 * getPlayerBattleInfo(0).unitData.magicPower, data
end

-- Shots a second or percent, if that is what grows; else what it does on the magic power.
function triggers.Facts(one)
  local level = levelOf(one.thing or one)
  for i, how in ipairs(GetTableData("TriggerConfig", one.id, "grows")) do
    if how == "+" then
      local function value(level)
        return ("%.3g"):format(getEquipTriggerDataByIdAndLv(one.id, level)["value" .. i])
      end
      return { fact(Texts.Get(i == 1 and "shotsASecond" or "strength"), "flame/red", value(level), value(level + 1)) }
    end
  end
  return { fact(Texts.Get("strength"), "flame/red", triggerPower(one, level), (triggerPower(one, level + 1))) }
end

function triggers.Abilities(one)
  local strength, data = triggerPower(one, levelOf(one.thing or one))
  local values = { x = TransLateNumberToGString(strength), ["1"] = ("%.3g"):format(data.value1), ["2"] = ("%.3g"):format(data.value2), ["3"] = ("%.3g"):format(data.value3) }
  return { { name = one.name, icon = one.icon, text = (GetTableData("TriggerConfig", one.id, "description"):gsub("{(%w)}", values)) } }
end

local cannons = kind("cannons", 102, "cannon", 1)

function cannons.All(isOwned)
  return collect(Player.cannons, not isOwned and GetTableData("CannonConfig"), function(id, thing)
    local row = GetTableData("CannonConfig", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, colour = "gold", rarity = thing and math.min(9, 1 + math.floor(thing.level / 10)) or 0, kind = Texts.Get("cannonKind"),
      place = Player.cannon == id and 1 or nil, fitsOnly = 1 }
  end)
end

function cannons.Facts(one)
  local args, level = GetTableData("CannonConfig", one.id, "args"), levelOf(one.thing or one)
  local power = getPlayerBattleInfo(0).unitData.magicPower * args[2] / 100
  return { fact(Texts.Get("strength"), "flame/red", power * Commander.Share(level), power * Commander.Share(level + 1)) }
end

function cannons.Abilities(one)
  return { { name = one.name, icon = one.icon, text = (GetTableData("CannonConfig", one.id, "description"):gsub("{3}", tostring(GetTableData("CannonConfig", one.id, "args")[3]))) } }
end

-- A set is as good on its first day as on its last.
local sets = kind("sets", 102, "worn", 2)

function sets.All()
  return collect(Player.sets, GetTableData("SetConfig"), function(id, thing)
    local row = GetTableData("SetConfig", id)
    return { id = id, thing = thing and {}, name = row.name, icon = row.icon, colour = row.who == 1 and "teal" or "gold", rarity = thing and 4 or 0, kind = Texts.Get("set" .. row.who),
      place = Player.PlaceIn("worn", id), fitsOnly = row.who, mark = "" }
  end)
end

function sets.Facts()
  return {}
end

function sets.Abilities(one)
  return { { name = one.name, icon = one.icon, text = GetTableData("SetConfig", one.id, "description") } }
end

function sets.Price(one)
  return one.thing and { label = Texts.Get("setStays"), can = false, costs = {} } or Growth.WayTo("sets", one.id)
end

local fairies = kind("fairies", 104, "beside", 4)

function fairies.All(isOwned)
  return collect(Player.fairies, not isOwned and GetTableData("FairyConfig"), function(id, thing)
    local row = GetTableData("FairyConfig", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, figure = row.figure, colour = "teal", rarity = thing and 2 or 0, kind = Texts.Get("fairy"), place = Player.PlaceIn("beside", id) }
  end)
end

function fairies.Facts(one)
  local level, special = levelOf(one.thing or one), GetTableData("BulletConfig", GetTableData("FairyConfig", one.id, "special"))
  local now, next = Commander.FairyWorth(level), Commander.FairyWorth(level + 1)
  return {
    fact(Texts.Get("attack"), "sword/red", now, next),
    fact(special.name, "star/gold", now * special.damage / 100, next * special.damage / 100),
  }
end

-- Her two shots, and when the special one flies.
function fairies.Abilities(one)
  local row = GetTableData("FairyConfig", one.id)
  local function shot(id, icon)
    return { name = GetTableData("BulletConfig", id, "name"), icon = "icon:" .. icon .. "/round", text = Texts.Get("shot" .. id) }
  end
  return { shot(row.bullet, "wing/teal"), shot(row.special, "star/gold"), { name = Texts.Get("when"), icon = "icon:clock/violet/round", text = Texts.Get("fairyRule" .. row.rule, row.param) } }
end

-- The town itself. What a house needs first is told in place of the price.
local buildings = { list = "buildings" }

function buildings.All()
  local list = {}
  for i, building in ipairs(Player.buildings) do
    local figure = Houses.Figure(building)
    list[i] = { id = building.id, thing = building.level > 0 and building or nil, building = building, name = Houses.Name(building.id),
      icon = "figure:" .. figure, colour = "green", rarity = math.min(9, building.level), grows = Growth.CanBuild(building),
      kind = building.level > 0 and Texts.Get("level", building.level) or Texts.Get("hallOpens", building.needs) }
  end
  return list
end

local function percent(number)
  return ("+%d%%"):format(number)
end

function buildings.Facts(one)
  local id, level, guards = one.id, math.max(1, one.building.level), #one.building.guards
  if id == Hall then
    local next = 0
    for _, other in ipairs(Player.buildings) do
      next = next + ((other.level > 0 or other.needs <= level + 1) and 1 or 0)
    end
    local stand = #Growth.Standing()
    return { fact(Texts.Get("houses"), "home/gold", stand, next > stand and next or nil) }
  end
  local lift = Houses.lifts[id]
  return {
    fact(Texts.Get(lift[1]), lift[2], percent(Houses.Percent(id, level, guards)), percent(Houses.Percent(id, level + 1, guards))),
    fact(Texts.Get("guards"), "shield/blue", guards .. "/3"),
  }
end

function buildings.Abilities(one)
  return { { name = one.name, icon = one.icon, text = Texts.Get("does" .. GetTableData("BuildingConfig", one.id, "key")) } }
end

function buildings.Price(one)
  local building = one.building
  if building.level == 0 then
    return { label = Texts.Get("hallOpens", building.needs), can = false, costs = {} }
  elseif building.needs > 0 then
    return { label = Texts.Get(one.id == Hall and "afterStage" or "hallFirst", building.needs), can = false, costs = {} }
  elseif building.price == 0 then
    return { label = Texts.Get("highest"), can = false, costs = {} }
  end
  return { label = Texts.Get("raiseTo", building.level + 1), can = Growth.CanBuild(building), costs = { { GetTableData("ItemConfig", 1, "icon"), building.price } } }
end

function buildings.Raise(one)
  Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = one.id })
end

function Growth.CanBuild(building)
  return building.level > 0 and building.needs == 0 and building.price > 0 and Player.gold >= building.price
end

-- Whether the town calls its player to a building: the hall can grow, or the dice wait.
function Growth.Calls(building)
  return building.id == Hall and Growth.CanBuild(building) or building.id == House and building.level > 0 and Player.throws > 0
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

-- The two dice, and what every sum of them brings. A won battle gives a throw.
local dice = { list = "dice" }

function dice.All()
  local list = { { id = 0, thing = {}, name = Texts.Get("theDice"), icon = "icon:dice/red/plain", colour = "gold", rarity = 0, kind = "", mark = "" } }
  for i, item in ipairs(Player.dicePrizes) do
    local sum, row = i + 1, GetTableData("ItemConfig", item.id)
    list[sum] = { id = sum, thing = { level = sum }, name = row.name, icon = row.icon, colour = "green", rarity = row.rarity, mark = tostring(sum), item = item, kind = Texts.Get("diceIf", sum) }
  end
  return list
end

function dice.Facts(one)
  local throws = fact(Texts.Get("throws"), "refresh/green", Player.throws)
  return one.item and {
    throws, fact(GetTableData("ItemConfig", one.item.id, "name"), "gift/gold", one.item.num), fact(Texts.Get("chance"), "dice/red", 6 - math.abs(7 - one.id) .. "/36"),
  } or { throws }
end

function dice.Abilities(one)
  return { { name = one.name, icon = one.icon, text = Texts.Get("doesDice") } }
end

function dice.Price(one)
  return { label = Texts.Get(Player.throws > 0 and "throwDice" or "noThrows"), can = Player.throws > 0, costs = {} }
end

function dice.Raise()
  if OpenDice() then
    Network.Send(ProtoMsgDefine.C2S_BELIEF_GO, {})
  end
end

-- By the ways of the town's lower strip; the first one leads to the battles. Only the house of dice has no way there.
Growth.kinds = { false, heroes, cards, equipment, fairies, buildings, dice }

-- No house grows beyond the hall.
local function hallHasGrown()
  return Player.buildings[Hall].level > 1
end

-- There is something to choose: more than he began with.
local function hasMore(list, count)
  return function() return #Player[list] > count end
end

-- What a house has on its tabs: a kind, or the places that things of a kind can take; at last the house itself, by its number. Some are there only
-- when a player can use them.
Growth.tabs = {
  false,
  { { name = "allHeroes", kind = heroes }, { name = "lineUp", kind = heroes, spots = Spots.wall },
    { name = "guards", kind = heroes, spots = Spots.guards, isMet = hallHasGrown }, { kind = buildings, house = 3, isMet = hallHasGrown } },
  { { name = "allCards", kind = cards }, { name = "handTab", kind = cards, spots = Spots.hand }, { kind = buildings, house = 9, isMet = hallHasGrown } },
  { { name = "equipment", kind = equipment }, { name = "triggers", kind = triggers, isMet = hasMore("triggers", 2) },
    { name = "cannons", kind = cannons, isMet = hallHasGrown }, { name = "sets", kind = sets, isMet = hasMore("sets", 0) }, { kind = buildings, house = 4, isMet = hallHasGrown } },
  { { name = "fairies", kind = fairies }, { name = "besideYou", kind = fairies, spots = Spots.beside }, { kind = buildings, house = 10, isMet = hallHasGrown } },
  { { name = "houses", kind = buildings } },
  { { name = "prizes", kind = dice }, { kind = buildings, house = House } },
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

-- Of a kind, those who fight: first who can be raised, and the weakest first.
function Growth.Fighting(way, fighters)
  local list = {}
  for _, one in ipairs(Growth.kinds[way].All(true)) do
    if one.place and one.place <= (fighters or AtWall) then
      one.way = way
      list[#list + 1] = one
    end
  end
  table.sort(list, function(a, b)
    local canRaise = Growth.IsAffordable(a.thing)
    if canRaise ~= Growth.IsAffordable(b.thing) then
      return canRaise
    end
    return a.thing.level < b.thing.level or a.thing.level == b.thing.level and a.place < b.place
  end)
  return list
end

-- Those of them who can be raised. Then the level of all who fight.
function Growth.Behind(way, fighters)
  local list, levels, all = {}, 0, Growth.Fighting(way, fighters)
  for _, one in ipairs(all) do
    levels = levels + one.thing.level
    list[#list + 1] = Growth.IsAffordable(one.thing) and one or nil
  end
  return list, levels / #all
end

-- The steps that help most for what they cost: of each kind the lowest level of those who fight, and first the kind that lags behind.
function Growth.Advice()
  local list = {}
  for way = 2, 5 do
    local behind, level = Growth.Behind(way)
    if behind[1] and Growth.IsMet(way) then
      behind[1].lag = level
      list[#list + 1] = behind[1]
    end
  end
  table.sort(list, function(a, b) return a.lag < b.lag or a.lag == b.lag and a.way < b.way end)
  return list
end

-- What an item does by now: whoever fights and is farthest behind grows by it, or so many are still missing. Where it is enough, also the way there.
function Growth.UseOf(item)
  for way = 2, 5 do
    local last
    for _, one in ipairs(Growth.kinds[way].item == item and Growth.kinds[way].All(true) or {}) do
      if one.place and one.place <= AtWall and (not last or one.thing.level < last.thing.level) then
        last = one
      end
    end
    local missing = last and last.thing.price - Player.ItemCount(item)
    if missing then
      return missing > 0 and Texts.Get("moreFor", missing, last.name) or Texts.Get("enoughFor", last.name), missing <= 0 and { way = way, id = last.id }
    end
  end
  if GetTableData("HeroConfig", item) and not Player.HeroOf(item) then
    return Texts.Get("shardsOf", Player.ItemCount(item), Shards), false
  end
end

-- What its next level brings, in a few words.
function Growth.Promise(way, one)
  local fact = Growth.kinds[way].Facts(one)[1]
  return ("%s %s → %s"):format(fact.name, TransLateNumberToGString(fact.now), TransLateNumberToGString(fact.next))
end

-- As Parts.Gain shows it, with the way to where it is.
local function row(way, tab, one, text, button)
  return { way = way, icon = one.icon, rarity = one.rarity, name = one.name, text = text, button = Texts.Get(button), go = function()
    Screen.Open("GrowPanel", { way = way, tab = tab, id = one.id })
  end }
end

-- A card or a gun's magic has taken a free place at once; a full hand has none.
function Growth.Announce(list, id, name)
  local text = list == "cards" and "swapIn" or "takeAlong"
  if list == "cards" and Player.PlaceIn("hand", id) or list == "triggers" and Player.PlaceIn("fitted", id) then
    text = "fightsAlong"
  end
  return Texts.Get(text, name)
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

-- Seconds until a page has opened, so that one sees who is raised there.
local Opening = .35

-- The step that helps most, and what it takes; its button takes it.
local function step(one)
  local price, item = one.thing.price, GetTableData("ItemConfig", Growth.kinds[one.way].item, "name")
  local cost = ("%d %s, %d %s"):format(price, item, Growth.GoldFor(price), GetTableData("ItemConfig", 1, "name"))
  local step = row(one.way, 1, one, Growth.Promise(one.way, one) .. "\n" .. cost, "raise")
  local open = step.go
  function step.go()
    open()
    StartRoutine(function()
      coroutine.yield(Opening)
      Growth.kinds[one.way].Raise(one)
    end)
  end
  return step
end

-- A house that waits for the player. On the dice's page there are prizes, none of them the house.
local function call(id, way, text, number)
  local building = Player.buildings[id]
  if Growth.Calls(building) then
    local house = { id = way == Growth.TownWay and id or nil, icon = "figure:" .. Houses.Figure(building), rarity = math.min(9, building.level), name = Houses.Name(id) }
    return row(way, 1, house, Texts.Get(text, number), "look")
  end
end

-- The one thing to do next: what is new; the hall; whatever was never raised; the dice; the step that helps most.
function Growth.Next()
  local best = Growth.Advice()[1]
  return Player.news and newThing()
    or call(Hall, Growth.TownWay, #Growth.Standing() < #Player.buildings and "hallBrings" or "hallGrows", Player.buildings[Hall].price)
    or best and best.lag == 1 and step(best)
    or call(House, DiceWay, "diceCall", Player.throws)
    or best and step(best)
end
