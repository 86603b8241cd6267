-- What the server keeps of a player, how he grows, and what the client gets to see.

Players = { maxLevel = 120 }

-- A new player's team: the first five stand at the wall, the second and fourth upon it. He has one card, and fires his gun himself: more cards, and
-- a gun that goes on while he rests, join him with his first wins.
local team = { 10002, 10204, 10301, 10004, 10005, 10110, 10207, 10010, 10401 }
local cards, fairies, triggers = { 4 }, { 1, 2 }, { 22003, 23010 }

-- What heroes, cards, equipment and fairies grow by, in the order in which the first victories bring them.
Players.dust = { 101, 103, 102, 104 }

-- Whose turn it is among those that somebody knows who has won so many stages.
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

-- Progress of an older edition lacks what came later. There, the first things of a list were the fitted ones.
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

-- Star dust that comes with a level. In the beginning it pays for a hero's next step.
local function giftOf(level)
  return level + 2
end

-- Answers whether the player has reached another level. The highest one stays, and still brings its dust whenever it is full.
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

-- Where a free place is taken at once, and how many there are.
local free = { cards = { "hand", 5 }, triggers = { "fitted", 3 } }

-- Every card is worth a try: those that wait learn from the weakest of the hand.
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

-- Who joins late has learned elsewhere, but no more than the player's best. What a battle promises is what it gives, also if he reaches a new level in it:
-- that counts from the next victory on.
local function levelOfNew(player, list)
  local best = 1
  for _, other in ipairs(player[list]) do
    best = math.max(best, other.level or 1)
  end
  local level = math.max(1, math.min(best, math.floor(player.seasoned * .7)))
  return list == "cards" and math.max(level, leastInHand(player)) or level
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

-- Gold is counted by itself; thirty shards of a hero become the hero.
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

Players.Price = require "Modes".PriceOf

-- The price of a level at this place of the campaign, when all that a player uses has grown alike. Every prize is a multiple of it, so that a
-- win pays for something wherever he stands; the monsters follow in Data/Stages.
function Players.PriceAt(stage, difficulty)
  return Players.Price(((difficulty or 1) - 1) * 40 + 1 + (stage - 1) / 5)
end

-- Nothing grows beyond the player's own level by more than this.
local Ahead = 10

-- What so many levels take, or with -1 as many as can be paid for: levels, items, gold.
local function growth(player, what, thing, levels)
  local done, items, gold = 0, 0, 0
  while (levels < 0 or done < levels) and thing.level + done < player.level + Ahead do
    local next = Players.Price(thing.level + done)
    if (player.items[pays[what]] or 0) < items + next or player.gold < gold + next * 10 then
      break
    end
    done, items, gold = done + 1, items + next, gold + next * 10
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

-- The player's own level that a thing waits for: 0 for none, -1 where even the highest isn't enough.
local function needsOf(player, thing)
  local level = thing.level - Ahead + 1
  return level <= player.level and 0 or level <= Players.maxLevel and level or -1
end

-- With the items for the next level, and for all that can be paid now: 0 when none can.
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
  return {
    id = player.id, name = player.name, level = player.level, exp = player.exp, levelUpExp = Players.ExpFor(player.level), levelGift = giftOf(player.level), gold = player.gold, guide = player.guide,
    items = items, heroes = priced(player, "heroes"), cards = priced(player, "cards"), fairies = priced(player, "fairies"),
    equipment = priced(player, "equipment"), cannons = priced(player, "cannons"), triggers = priced(player, "triggers"), sets = player.sets,
    formation = player.formation, nine = Town.Nine(player), hand = player.hand, passives = player.passives, beside = player.beside, fitted = player.fitted,
    worn = player.worn, cannon = player.cannon, buildings = Town.View(player), throws = player.throws, dicePrizes = Town.Prizes(player), stage = player.stage, stars = player.stars, chests = player.chests, best = player.best,
    steps = Battles.Steps(player), scores = player.scores, worldBossLeft = player.worldBossLeft, received = player.received,
    prizes = Battles.Promises(player), newcomers = { cards = levelOfNew(player, "cards"), triggers = levelOfNew(player, "triggers") }, day = math.floor(os.time() / 86400),
  }
end
