-- A player's data on the server: what is kept, how he grows, and what the client gets to see.

Players = { maxLevel = 120 }

-- A new player's heroes: the first five stand at the wall, the second and fourth of them on it. He has one card, and fires his gun himself: more cards, and
-- magic that fires while he rests, come with his first victories.
local team = { 10002, 10204, 10301, 10004, 10005, 10110, 10207, 10010, 10401 }
local cards, fairies, triggers = { 4 }, { 1, 2 }, { 22003, 23010 }

-- The dust that raises heroes, cards, equipment and fairies, in the order in which the first victories bring it.
Players.dust = { 101, 103, 102, 104 }

-- The index of the dust whose turn it is, among those that a player knows after this many won stages.
function Players.DustFor(turn, won)
  return turn % math.max(1, math.min(#Players.dust, won)) + 1
end

local function owned(ids)
  local list = {}
  for i, id in ipairs(ids) do
    list[i] = { id = id, level = 1 }
  end
  return list
end

local function new(name)
  return {
    name = name, level = 1, seasoned = 1, exp = 0, gold = 500, guide = {}, items = { ["101"] = 8, ["102"] = 8, ["103"] = 8, ["104"] = 8 },
    heroes = owned(team), cards = owned(cards), fairies = owned(fairies), equipment = owned { 1, 2, 3, 4 }, cannons = owned { 11 }, triggers = owned(triggers), sets = {},
    formation = { table.unpack(team) }, nine = {}, hand = { table.unpack(cards) }, passives = {}, beside = { table.unpack(fairies) }, fitted = { table.unpack(triggers) }, worn = {}, wishes = {},
    cannon = 11, buildings = Town.New(), throws = 0, stage = { difficulty = 1, big = 1, small = 1 }, stars = {}, chests = {}, best = {}, tried = {}, scores = {},
    worldBossLeft = 1, received = 0, answers = {}, receipts = {},
  }
end

local function first(list, count)
  local ids = {}
  for i = 1, math.min(count, #list) do
    ids[i] = list[i].id
  end
  return ids
end

-- Adds what progress of an older version lacks. In that, the first things of a list were the fitted ones.
function Players.Complete(player, name)
  player.hand = player.hand or player.cards and first(player.cards, 5)
  player.beside = player.beside or player.fairies and first(player.fairies, 4)
  if type(player.cannon) == "table" then
    player.cannons, player.cannon = { { id = player.cannon.id, level = player.cannon.level } }, player.cannon.id
  end
  player.seasoned = player.seasoned or player.level
  player.exp = player.exp and math.min(player.exp, Players.ExpFor(player.level or 1))
  for field, value in pairs(new(name)) do
    if player[field] == nil then
      player[field] = value
    end
  end
  for i = #player.passives, 1, -1 do
    if not Town.ComesAlone(player.passives[i]) then
      table.remove(player.passives, i)
    end
  end
  Prizes.Settle(player)
  return player
end

function Players.ExpFor(level)
  return math.floor(120 * level ^ 1.1)
end

-- The star dust that comes with a level. In the beginning it pays for a hero's next level.
local function giftOf(level)
  return level + 2
end

-- Returns whether the player has reached another level. At the highest one, a full bar still brings its dust.
function Players.AddExp(player, exp)
  local level = player.level
  player.exp = player.exp + exp
  while player.exp >= Players.ExpFor(player.level) do
    player.exp = player.exp - Players.ExpFor(player.level)
    player.level = math.min(player.level + 1, Players.maxLevel)
    Players.Give(player, 101, giftOf(player.level))
  end
  return player.level > level
end

-- By list: the places that a new thing takes at once while one is free, and how many there are.
local free = { cards = { "hand", 5 }, triggers = { "fitted", 3 } }

-- The lowest level in the hand. All other cards have at least that level, so that each is worth a try.
local function leastInHand(player)
  local least = math.huge
  for _, id in ipairs(player.hand) do
    least = math.min(least, Players.Find(player.cards, id).level)
  end
  return least < math.huge and least or 1
end

local function teachCards(player)
  local least = leastInHand(player)
  for _, card in ipairs(player.cards) do
    card.level = math.max(card.level, least)
  end
end

-- The level of a new thing: it follows the player's level, but isn't above the best thing of its list. A level that he reaches in a battle counts only from the
-- next victory on, so that a battle gives what it has promised.
local function levelOfNew(player, list)
  local best = 1
  for _, other in ipairs(player[list]) do
    best = math.max(best, other.level or 1)
  end
  local level = math.max(1, math.min(best, math.floor(player.seasoned * .7)))
  return list == "cards" and math.max(level, leastInHand(player)) or level
end

local function newcomers(player)
  local levels = {}
  for _, list in ipairs { "heroes", "cards", "fairies", "cannons", "triggers" } do
    levels[list] = levelOfNew(player, list)
  end
  return levels
end

local function own(player, list, id)
  if not Players.Find(player[list], id) then
    table.insert(player[list], { id = id, level = levelOfNew(player, list) })
    teachCards(player)
    local slot, places = table.unpack(free[list] or {})
    if slot and #player[slot] < places then
      Town.Fit(player, slot, id, places)
    end
  end
end

-- Gives a player an item. Gold is counted by itself; thirty shards of a hero become the hero.
function Players.Give(player, id, num)
  local list, thing = Prizes.Thing(id)
  if list then
    own(player, list, thing)
    return
  elseif id == 1 then
    player.gold = player.gold + num
    return
  end
  local key = ("%d"):format(id)
  player.items[key] = (player.items[key] or 0) + num
  if id > 10000 and player.items[key] >= 30 and not Players.Find(player.heroes, id) then
    player.items[key] = player.items[key] - 30
    own(player, "heroes", id)
  end
end

function Players.Find(list, id)
  for _, thing in ipairs(list) do
    if thing.id == id then
      return thing
    end
  end
end

local pays = { heroes = "101", equipment = "102", cannons = "102", triggers = "102", cards = "103", fairies = "104" }

local modeTables = require "Modes"
Players.Price = modeTables.PriceOf

-- The price of a level at a campaign stage, if all that a player uses has grown alike. Every prize is a multiple of it, so that a victory pays for something at
-- any stage. The monsters in Data/Stages follow it.
function Players.PriceAt(stage, difficulty)
  return Players.Price(((difficulty or 1) - 1) * 40 + 1 + (stage - 1) / 5)
end

-- How many levels a thing can be above the player's own level.
local Ahead = 10

-- Returns how many of the levels can be paid for (-1 asks for as many as possible), and the items and gold that they take.
local function growth(player, what, thing, levels)
  local done, items, gold = 0, 0, 0
  while (levels < 0 or done < levels) and thing.level + done < player.level + Ahead do
    local all = items + Players.Price(thing.level + done)
    local cost = modeTables.GoldOf(all, player.stage)
    if (player.items[pays[what]] or 0) < all or player.gold < cost then
      break
    end
    done, items, gold = done + 1, all, cost
  end
  return done, items, gold
end

function Players.Strengthen(player, what, id, levels)
  local thing = pays[what] and Players.Find(player[what], id)
  if not thing then
    return 0
  end
  local done, items, gold = growth(player, what, thing, levels)
  if done > 0 then
    player.items[pays[what]], player.gold = player.items[pays[what]] - items, player.gold - gold
    thing.level = thing.level + done
    teachCards(player)
  end
  return done
end

-- The player's level that a thing waits for: 0 if it can grow now, -1 if even the highest level isn't enough.
local function needsOf(player, thing)
  local level = thing.level - Ahead + 1
  return level <= player.level and 0 or level <= Players.maxLevel and level or -1
end

-- The things of a list as the client sees them. price is the items for the next level, priceOfAll those for all levels that can be paid now, 0 if none can.
local function priced(player, what)
  local seen = {}
  for i, thing in ipairs(player[what]) do
    local _, all = growth(player, what, thing, -1)
    seen[i] = { id = thing.id, level = thing.level, awake = thing.level >= 30, price = Players.Price(thing.level), priceOfAll = all, needs = needsOf(player, thing) }
  end
  return seen
end

function Players.View(player)
  local items = {}
  for id, num in pairs(player.items) do
    items[#items + 1] = { id = tonumber(id), num = num }
  end
  local throws, untilThrow = Town.Throws(player)
  return {
    id = player.id, name = player.name, level = player.level, exp = player.exp, levelUpExp = Players.ExpFor(player.level), levelGift = giftOf(player.level), gold = player.gold, guide = player.guide,
    items = items, heroes = priced(player, "heroes"), cards = priced(player, "cards"), fairies = priced(player, "fairies"),
    equipment = priced(player, "equipment"), cannons = priced(player, "cannons"), triggers = priced(player, "triggers"), sets = player.sets,
    formation = player.formation, nine = Town.Nine(player), hand = player.hand, passives = player.passives, beside = player.beside, fitted = player.fitted,
    worn = player.worn, cannon = player.cannon, buildings = Town.View(player), throws = throws, untilThrow = untilThrow, dicePrizes = Town.Prizes(player), stage = player.stage, stars = player.stars, chests = player.chests, best = player.best,
    steps = Battles.Steps(player), scores = player.scores, worldBossLeft = player.worldBossLeft, received = player.received,
    prizes = Battles.Promises(player), newcomers = newcomers(player), day = math.floor(os.time() / 86400),
  }
end
