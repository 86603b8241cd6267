-- The kinds of things that a player has: heroes, cards, equipment, magic, cannons, sets, fairies, buildings, dice. All kinds have the same functions: All
-- lists the things, or only the owned ones; Facts returns numbers now and at the next level, with name and icon; Abilities describes a thing; Price is what
-- the next level takes, and Raise buys it. Kinds whose things don't always work, or not for everybody, also have Condition, which says when and for whom.

Kinds = {}

-- The colours of the six elements, as on the cards.
local colours = { "green", "blue", "red", "teal", "gold", "violet" }

local function fact(name, icon, now, next)
  return { name = name, icon = "icon:" .. icon .. "/plain", now = now, next = next }
end

-- A fact's numbers are shortened; texts stay as they are.
function Kinds.Short(value)
  return type(value) == "number" and TransLateNumberToGString(value) or value or ""
end

-- The level of an owned thing; for others, the level at which the player will get them.
local function levelOf(thing)
  return thing.level or 1
end

-- The rarity by level; 0 for things that the player doesn't own.
function Kinds.RarityOf(thing)
  return thing and math.min(9, 1 + math.floor(thing.level / 10)) or 0
end

-- A part of a price: icon, count, and the item's name if the player has too few.
local function cost(item, count)
  local row = GetTableData("ItemConfig", item)
  return { row.icon, count, Player.ItemCount(item) < count and row.name or nil }
end

-- The abilities of a thing that has only one, under its own name.
local function itself(one, text)
  return { { name = one.name, icon = one.icon, text = text } }
end

-- Lists the owned things first, then the others, those with the most shards first. Without the table "all", only the owned ones.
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

-- The price of the next level: an amount of the kind's item, and gold.
local function priceOf(kind)
  return function(one)
    local thing = one.thing
    local limit = thing and Growth.Obstacle(thing)
    return limit and { label = limit, can = false, costs = {} } or thing and {
      label = Texts.Get("raiseTo", thing.level + 1), can = Growth.IsAffordable(thing),
      costs = { cost(kind.item, thing.price), cost(Growth.Gold, Growth.GoldFor(thing.price)) },
    } or Growth.WayTo(kind.list, one.id)
  end
end

local function raise(kind)
  return function(one)
    Network.Send(ProtoMsgDefine.C2S_CARD_STRENGTHEN, { what = kind.list, id = one.id, levels = 1 })
  end
end

-- Defines a kind whose things grow by an item. "slot" is the player's list in which they take places, "places" how many there are.
local function kind(list, item, slot, places)
  local new = { list = list, item = item, slot = slot, places = places }
  new.Price, new.Raise = priceOf(new), raise(new)
  Kinds[list] = new
  return new
end

-- The ability that describes a prize best: a hero's last skill, a fairy's special shot.
local telling = { heroes = math.huge, fairies = 2 }

-- Describes a prize that is won only once, at the level that the player has or will get it, with its condition.
function Kinds.DeedOf(item)
  local kind = Kinds[item.list]
  local abilities = kind.Abilities { id = item.thing, thing = Player.Own(item.list, item.thing), level = Player.newcomers[item.list] }
  local deed = abilities[math.min(telling[item.list] or 1, #abilities)].text
  return kind.Condition and Texts.Joined(deed, Texts.Sentence(kind.Condition(item.thing))) or deed
end

local heroes = kind("heroes", 101, "formation", 5)

function heroes.All(isOwned)
  return collect(Player.heroes, not isOwned and GetTableData("HeroConfig"), function(id, thing)
    local row, place = GetTableData("HeroConfig", id), Player.PlaceIn("formation", id)
    -- The places of the list after those at the wall are for heroes in reserve.
    place = place and place <= heroes.places and place or nil
    return { id = id, thing = thing, level = Player.newcomers.heroes, name = row.name, icon = row.icon, figure = row.prefabname, colour = colours[row.element], rarity = Kinds.RarityOf(thing),
      kind = Texts.Get(row.role), shards = Player.ItemCount(id), place = place, isForNine = not place and Player.PlaceIn("nine", id) ~= nil }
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

-- Returns the mana and the wait of a card. A passive card, behind a card of the hand, costs no mana and waits longer.
local function priceOf(id, behind)
  local row = GetTableData("CardConfig", id)
  return behind and 0 or row.cost, behind and row.cd * Commander.PassiveWait or row.cd
end

function cards.CostOf(id, behind)
  return Texts.Get("cardKind", priceOf(id, behind))
end

function cards.All(isOwned)
  return collect(Player.cards, not isOwned and GetTableData("CardConfig"), function(id, thing)
    local row, behind = GetTableData("CardConfig", id), Player.PlaceIn("passives", id)
    return { id = id, thing = thing, level = Player.newcomers.cards, name = row.name, icon = row.icon, rarity = row.quality, colour = colours[row.element],
      kind = cards.CostOf(id, behind), place = Player.PlaceIn("hand", id), behind = behind, helps = row.helps }
  end)
end

-- A value of a card: the number itself, or multiplied by the commander's magic power, which counts more in some battles, but not for passive cards.
local function worth(one, level, i, isPower)
  local row = GetTableData("CardConfig", one.id)
  local value = Commander.Value({ level = level }, row, i) * (one.behind and i == 1 and Commander.PassiveShare or 1)
  return value * (isPower and getPlayerBattleInfo(0).unitData.magicPower * (row.own ~= i and not one.behind and one.magic or 1) or 1)
end

-- Returns the first value that grows with the level, and whether it uses the magic power. Nil for cards whose price falls instead.
local function strength(one, level)
  for i, how in ipairs(GetTableData("CardConfig", one.id, "grows")) do
    if how ~= "" and how ~= "-" then
      return worth(one, level, i, how == "x"), how == "x"
    end
  end
end

function cards.Strength(one)
  return strength(one, levelOf(one.thing or one)) or 0
end

function cards.Facts(one)
  local row, level, cost, wait = GetTableData("CardConfig", one.id), levelOf(one.thing or one), priceOf(one.id, one.behind)
  local list = { fact(Texts.Get("mana"), "drop/blue", cost), fact(Texts.Get("wait"), "clock/gold", Texts.Get("seconds", wait)) }
  local now, isPower = strength(one, level)
  if now then
    local next = strength(one, level + 1)
    -- Seconds and percents grow by less than one.
    table.insert(list, 1, fact(Texts.Get("strength"), "flame/red", isPower and now or Texts.Number("%.3g", now), isPower and next or Texts.Number("%.3g", next)))
  end
  for i, how in ipairs(row.grows) do
    if how == "-" then
      list[1].now, list[1].next = cost .. " " .. Texts.More(worth(one, level, i)), Texts.More(worth(one, level + 1, i))
    end
  end
  return list
end

-- For a card that is shown before or during a battle, one.magic is the factor of that mode.
function cards.Abilities(one)
  local row, level = GetTableData("CardConfig", one.id), levelOf(one.thing or one)
  local text = row.description:gsub("{([xyz])}", function(letter)
    return TransLateNumberToGString(worth(one, level, letter:byte() - ("w"):byte(), true))
  end)
  text = text:gsub("{(%d)}", function(i) return Texts.Number("%.3g", worth(one, level, tonumber(i))) end)
  return { { name = row.name, icon = row.icon, text = text } }
end

local equipment = kind("equipment", 102)
local pieces = {
  { Texts.Either("Gun", "火枪"), "own_gun", "attack", "sword/red" }, { Texts.Either("Armour", "铠甲"), "own_armour", "wallLife", "heart/red" },
  { Texts.Either("Gloves", "手套"), "own_gloves", "dexterity", "bolt/gold" }, { Texts.Either("Amulet", "护符"), "own_amulet", "magic", "star/violet" },
}

local Gun, Armour = 1, 2

function Kinds.PieceName(id)
  return pieces[id][1]
end

function Kinds.PiecePicture(id)
  return "figure:" .. pieces[id][2]
end

function equipment.All()
  local list = {}
  for i, thing in ipairs(Player.equipment) do
    list[i] = { id = thing.id, thing = thing, name = pieces[i][1], icon = Kinds.PiecePicture(i), colour = "violet", rarity = Kinds.RarityOf(thing),
      kind = Texts.Get("commander"), place = i, helps = i == Armour and "wall" or nil,
      called = Texts.Get("yourPiece", Texts.Language() == "EN" and pieces[i][1]:lower() or pieces[i][1]) }
  end
  return list
end

function equipment.Facts(one)
  local piece, level = pieces[one.id], one.thing.level
  local gain = 50 * (Balance.Growth(level + 1) - Balance.Growth(level))
  local facts = {
    fact(Texts.Get(piece[3]), piece[4], Commander.PieceGives(one.id, level), Commander.PieceGives(one.id, level + 1)),
    fact(Texts.Get("power"), "swords/red", GetBattlePower(), GetBattlePower(gain)),
  }
  if one.id == Gun then
    table.insert(facts, 2, fact(Texts.Get("shots"), "gun/gold", Commander.ShotWorth(level), Commander.ShotWorth(level + 1)))
  end
  return facts
end

-- The highest level that a piece can reach.
local Highest = 130

-- What the piece does, and its value at the next two multiples of ten levels.
function equipment.Abilities(one)
  local list, piece, round = itself(one, Texts.Get("piece" .. one.id)), pieces[one.id], math.floor(one.thing.level / 10) * 10
  for level = round + 10, math.min(round + 20, Highest), 10 do
    local text = ("%s %s"):format(Texts.Get(piece[3]), TransLateNumberToGString(Commander.PieceGives(one.id, level)))
    list[#list + 1] = { name = Texts.Get("level", level), icon = "icon:" .. piece[4] .. "/plain", text = text }
  end
  return list
end

-- Magic for the gun: three kinds, each with its place.
local triggers = kind("triggers", 102, "fitted", 3)

-- The automatic fire, which isn't listed: commanders in the sky and in the abyss always have it.
local Automatic = 24101

-- The place of the gun that a magic fits, by its number.
local function placeOf(id)
  return math.floor(id / 1000) - 21
end

function triggers.Condition(id)
  return Texts.Get("trigger" .. placeOf(id), Commander.HitsForMagic)
end

function triggers.All(isOwned)
  local all = {}
  for id in pairs(GetTableData("TriggerConfig")) do
    all[id] = id ~= Automatic or nil
  end
  return collect(Player.triggers, not isOwned and all, function(id, thing)
    local row = GetTableData("TriggerConfig", id)
    return { id = id, thing = thing, level = Player.newcomers.triggers, name = row.name, icon = row.icon, colour = "violet",
      rarity = thing and math.min(9, row.rank + 1) or 0,
      kind = triggers.Condition(id), place = Player.PlaceIn("fitted", id), fitsOnly = placeOf(id) }
  end)
end

local function triggerPower(one, level)
  local data = getEquipTriggerDataByIdAndLv(one.id, level)
  return data.value2 / 100 * getPlayerBattleInfo(0).unitData.magicPower, data
end

-- The shots a second that the gun fires by itself. It waits for whole ticks of the battle, so most levels bring no more.
local function shotsASecond(id, level)
  local ticks = math.floor(1 / getEquipTriggerDataByIdAndLv(id, level).value1 / BattleConst.deltaTime1) + 1
  return 1 / ticks / BattleConst.deltaTime1
end

-- The shots a second now and at the next level, and if that brings no more, also the first level that does.
local function paceOf(id, level)
  local function shots(level)
    return Texts.Number("%.3g", shotsASecond(id, level))
  end
  local later = level + 1
  while later < Highest and shots(later) == shots(level) do
    later = later + 1
  end
  return {
    fact(Texts.Get("shotsASecond"), "flame/red", shots(level), shots(level + 1)),
    later > level + 1 and shots(later) ~= shots(level) and fact(Texts.Get("level", later), "flame/red", shots(later)) or nil,
  }
end

-- The value that grows by itself (shots a second, percent), else the damage on the magic power.
function triggers.Facts(one)
  local level, grows = levelOf(one.thing or one), GetTableData("TriggerConfig", one.id, "grows")
  if grows[1] == "+" then
    return paceOf(one.id, level)
  end
  for i, how in ipairs(grows) do
    if how == "+" then
      local function value(level)
        return Texts.Number("%.3g", getEquipTriggerDataByIdAndLv(one.id, level)["value" .. i])
      end
      return { fact(Texts.Get("strength"), "flame/red", value(level), value(level + 1)) }
    end
  end
  return { fact(Texts.Get("strength"), "flame/red", triggerPower(one, level), (triggerPower(one, level + 1))) }
end

function triggers.Abilities(one)
  local level = levelOf(one.thing or one)
  local strength, data = triggerPower(one, level)
  return itself(one, (GetTableData("TriggerConfig", one.id, "description"):gsub("{(%w)}", function(place)
    return place == "x" and TransLateNumberToGString(strength) or Texts.Number("%.3g", place == "1" and shotsASecond(one.id, level) or data["value" .. place])
  end)))
end

local cannons = kind("cannons", 102, "cannon", 1)

function cannons.Condition()
  return Texts.Get("cannonKind")
end

function cannons.All(isOwned)
  return collect(Player.cannons, not isOwned and GetTableData("CannonConfig"), function(id, thing)
    local row = GetTableData("CannonConfig", id)
    return { id = id, thing = thing, level = Player.newcomers.cannons, name = row.name, icon = row.icon, colour = "gold", rarity = Kinds.RarityOf(thing),
      kind = cannons.Condition(), place = Player.cannon == id and 1 or nil, fitsOnly = 1 }
  end)
end

function cannons.Facts(one)
  local args, level = GetTableData("CannonConfig", one.id, "args"), levelOf(one.thing or one)
  local power = getPlayerBattleInfo(0).unitData.magicPower * args[2] / 100
  return { fact(Texts.Get("strength"), "flame/red", power * Commander.Share(level), power * Commander.Share(level + 1)) }
end

function cannons.Abilities(one)
  local row = GetTableData("CannonConfig", one.id)
  return itself(one, (row.description:gsub("{3}", tostring(row.args[3]))))
end

-- Sets don't grow.
local sets = kind("sets", 102, "worn", 2)

function sets.Condition(id)
  return Texts.Get("set" .. GetTableData("SetConfig", id, "who"))
end

function sets.All()
  return collect(Player.sets, GetTableData("SetConfig"), function(id, thing)
    local row = GetTableData("SetConfig", id)
    return { id = id, thing = thing and {}, name = row.name, icon = row.icon, colour = row.who == 1 and "teal" or "gold", rarity = thing and 4 or 0,
      kind = sets.Condition(id), place = Player.PlaceIn("worn", id) and row.who, fitsOnly = row.who, mark = "" }
  end)
end

function sets.Facts()
  return {}
end

function sets.Abilities(one)
  return itself(one, GetTableData("SetConfig", one.id, "description"))
end

function sets.Price(one)
  return one.thing and { label = Texts.Get("setStays"), can = false, costs = {} } or Growth.WayTo("sets", one.id)
end

local fairies = kind("fairies", 104, "beside", 4)

function fairies.All(isOwned)
  return collect(Player.fairies, not isOwned and GetTableData("FairyConfig"), function(id, thing)
    local row = GetTableData("FairyConfig", id)
    return { id = id, thing = thing, level = Player.newcomers.fairies, name = row.name, icon = row.icon, figure = row.figure, colour = "teal", rarity = thing and 2 or 0,
      kind = Texts.Get("fairy"), place = Player.PlaceIn("beside", id) }
  end)
end

function fairies.Facts(one)
  local level, row = levelOf(one.thing or one), GetTableData("FairyConfig", one.id)
  local function damage(bullet, level)
    return Commander.FairyWorth(level) * getBulletDataByIdAndLv(bullet, level).damagePct / 100
  end
  return {
    fact(Texts.Get("attack"), "sword/red", damage(row.bullet, level), damage(row.bullet, level + 1)),
    fact(GetTableData("BulletConfig", row.special, "name"), "star/gold", damage(row.special, level), damage(row.special, level + 1)),
  }
end

-- When the fairy fires her special shot.
function fairies.Condition(id)
  local row = GetTableData("FairyConfig", id)
  return Texts.Get("fairyRule" .. row.rule, row.param)
end

-- The fairy's two shots, and when she fires the special one.
function fairies.Abilities(one)
  local row = GetTableData("FairyConfig", one.id)
  local function shot(id, icon)
    return { name = GetTableData("BulletConfig", id, "name"), icon = "icon:" .. icon .. "/round", text = Texts.Get("shot" .. id) }
  end
  return {
    shot(row.bullet, "wing/teal"), shot(row.special, "star/gold"),
    { name = Texts.Get("when"), icon = "icon:clock/violet/round", text = fairies.Condition(one.id) },
  }
end

-- The buildings of the town. Where one has to wait for something, the price says for what.
local buildings = { list = "buildings" }
Kinds.buildings = buildings

function buildings.All()
  local list = {}
  for i, building in ipairs(Player.buildings) do
    local figure = Houses.Figure(building)
    list[i] = { id = building.id, thing = building.level > 0 and building or nil, building = building, name = Houses.Name(building.id),
      icon = "figure:" .. figure, colour = "green", rarity = math.min(9, building.level), grows = Growth.IsWorthBuilding(building),
      kind = building.level > 0 and Texts.Get("level", building.level) or Texts.Get("hallOpens", building.needs) }
  end
  return list
end

-- Examples of what a building lifts, in numbers that the player knows. ofHero: the fields of the first Shown heroes in the line-up. Seconds: the time for
-- which mana is counted.
local ofHero, Shown, Seconds = { life = "hp", attack = "atk", magic = "magicPower", dexterity = "dexterity" }, 2, 10

-- The sum of two dice that comes most often.
local Usual = 7

-- By lift: returns the name of the example, its value, and what comes to that without the building's lift.
local examples = {
  shots = function() return Kinds.PieceName(Gun), Commander.PieceWorth(Gun, Player.equipment[Gun].level) end,
  wallLife = function() return Texts.Get("life"), Commander.PieceWorth(Armour, Player.equipment[Armour].level), Commander.LifeFromHeroes() end,
  mana = function() return Texts.List { Texts.Get("mana"), Texts.Get("seconds", Seconds) }, Commander.ManaASecond() * Seconds end,
}

-- The first card of the hand that uses the magic power.
function examples.cardPower()
  for _, id in ipairs(Player.hand) do
    local row, own = GetTableData("CardConfig", id), Player.Own("cards", id)
    for i, how in ipairs(row.grows) do
      if how == "x" then
        return row.name, worth({ id = id }, own.level, i, true)
      end
    end
  end
end

function examples.fairies()
  local own = Player.Own("fairies", Player.beside[1])
  if own then
    return GetTableData("FairyConfig", own.id, "name"), fairies.Facts(own)[1].now
  end
end

function examples.dicePrizes()
  local item, isClosed = Player.dicePrizes[Usual - 1], Player.buildings[Houses.Dice].level == 0
  -- While the house is closed, the prizes are already those of its first level.
  return Usual .. "：" .. GetTableData("ItemConfig", item.id, "name"), isClosed and item.num * 100 / (100 + Houses.Percent(Houses.Dice, 1, 0)) or item.num
end

-- The examples of what a building lifts, with their values now and at the next level.
local function lifted(building, lift)
  local guards, list = #building.guards, {}
  local more = (100 + Houses.Percent(building.id, building.level + 1, guards)) / (100 + Houses.Percent(building.id, building.level, guards))
  local function add(name, now, besides)
    besides = besides or 0
    -- An example whose shown number stays the same would look like a mistake, except at the last level, which has no next number.
    if now and (more == 1 or TransLateNumberToGString(now + besides) ~= TransLateNumberToGString(now * more + besides)) then
      list[#list + 1] = fact(name, lift[2], now + besides, now * more + besides)
    end
  end
  for i = 1, ofHero[lift[1]] and Shown or 0 do
    local hero = Player.HeroOf(Player.formation[i])
    if hero then
      add(GetTableData("HeroConfig", hero.id, "name"), NewOwnHero(hero.id, hero.level, false)[ofHero[lift[1]]])
    end
  end
  if examples[lift[1]] then
    add(examples[lift[1]]())
  end
  return list
end

local function hasGuards()
  for _, building in ipairs(Player.buildings) do
    if #building.guards > 0 then
      return true
    end
  end
end

function buildings.Facts(one)
  local id, level, guards = one.id, one.building.level, #one.building.guards
  if id == Houses.Hall then
    local stand, new = #Growth.Standing(), {}
    for _, other in ipairs(Player.buildings) do
      if other.level == 0 and other.needs <= level + 1 then
        new[#new + 1] = fact(Texts.Get(Houses.lifts[other.id][1]), Houses.lifts[other.id][2], "", Texts.More(Houses.Percent(other.id, 1, 0)))
      end
    end
    local houses = fact(Texts.Get("houses"), "home/gold", stand, #new > 0 and stand + #new or nil)
    new[#new + 1] = fact(Texts.Get("houseLimit"), "up/green", level, one.building.price > 0 and level + 1 or nil)
    return { houses, table.unpack(new) }
  end
  local lift = Houses.lifts[id]
  local facts = { fact(Texts.Get(lift[1]), lift[2], Texts.More(Houses.Percent(id, level, guards)), Texts.More(Houses.Percent(id, level + 1, guards))), table.unpack(lifted(one.building, lift)) }
  facts.isForAll = ofHero[lift[1]] ~= nil
  if level > 0 and one.building.price == 0 then
    for _, last in ipairs(facts) do
      last.next = nil
    end
  end
  -- The number of guards appears once the player has stationed any: the page where he does so explains them.
  if hasGuards() then
    facts[math.min(3, #facts + 1)] = fact(Texts.Get("guards"), "shield/blue", guards .. "/3")
  end
  return facts
end

function buildings.Abilities(one)
  return itself(one, Texts.Get("does" .. GetTableData("BuildingConfig", one.id, "key")))
end

function buildings.Price(one)
  local building = one.building
  if building.level == 0 then
    return { label = Texts.Get("hallOpens", building.needs), can = false, costs = {} }
  elseif building.price == 0 then
    return { label = Texts.Get("highest"), can = false, costs = {} }
  elseif building.needs > 0 then
    return { label = one.id == Houses.Hall and Texts.Get("afterStage", Battles.StageName(building.needs)) or Texts.Get("hallFirst", building.needs), can = false, costs = {} }
  end
  return { label = Texts.Get("raiseTo", building.level + 1), can = Growth.CanBuild(building), costs = { cost(Growth.Gold, building.price) } }
end

function buildings.Raise(one)
  Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = one.id })
end

-- The two dice, and what every sum of them brings.
local dice = { list = "dice" }
Kinds.dice = dice

function dice.All()
  local list = { { id = 0, thing = {}, name = Texts.Get("theDice"), icon = "figure:dice_pair", colour = "gold", rarity = 0, kind = "", mark = "" } }
  for i, item in ipairs(Player.dicePrizes) do
    local sum, row = i + 1, GetTableData("ItemConfig", item.id)
    list[sum] = { id = sum, thing = { level = sum }, name = sum .. "：" .. row.name, icon = row.icon, colour = "green", rarity = row.rarity,
      kind = Texts.Get("diceIf", sum), mark = "+" .. item.num, item = item }
  end
  return list
end

function dice.Facts(one)
  local throws = fact(Texts.Get("throws"), "refresh/green", Player.throws)
  return one.item and {
    throws, fact(GetTableData("ItemConfig", one.item.id, "name"), "gift/gold", one.item.num),
    fact(Texts.Get("chance"), "dice/red", 6 - math.abs(7 - one.id) .. "/36"),
  } or { throws }
end

function dice.Abilities(one)
  return itself(one, Texts.Get("doesDice"))
end

function dice.Price()
  local house = Player.buildings[Houses.Dice]
  if house.level == 0 then
    return buildings.Price({ building = house })
  end
  return { label = Texts.Get(Player.throws > 0 and "throwDice" or "noThrows", Player.untilThrow), can = Player.throws > 0, costs = {} }
end

function dice.Raise()
  if OpenDice() then
    Network.Send(ProtoMsgDefine.C2S_BELIEF_GO, {})
  end
end
