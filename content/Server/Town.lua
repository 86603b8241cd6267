-- What a player does between battles: who fights and what he carries, how the town grows and who guards it, the dice.

Town = {}

-- The game's own rows. The server asks them only whether a card is aimed, so words and shapes may stand for themselves.
Texts = { Either = function(english) return english end }
MarkerType = setmetatable({}, { __index = function(_, shape) return shape end })
local cards = require("Cards").CardConfig

local Hall, MostGuards, MostThrows = 1, 3, 999

-- By the list that keeps the choice: where its things come from, how many places it has, and whether one may stay empty.
local slots = {
  formation = { from = "heroes", places = 9 }, nine = { from = "heroes", places = 9 }, hand = { from = "cards", places = 5 }, passives = { from = "cards", places = 5, isFree = true },
  beside = { from = "fairies", places = 4, isFree = true }, fitted = { from = "triggers", places = 3 },
}

-- Whether a card can wait behind one of the hand. One that only a newer game knows stays where it is.
function Town.ComesAlone(id)
  return not cards[id] or cards[id].comesAlone
end

local function placeIn(list, id)
  for i, other in ipairs(list) do
    if other == id then
      return i
    end
  end
end

-- Who stood there takes the place that has become free.
local function put(list, id, place)
  local from = placeIn(list, id)
  place = math.min(place, from and #list or #list + 1)
  if from then
    list[from], list[place] = list[place], list[from]
  else
    list[place] = id
  end
end

-- By their places at the wall: who holds it goes in front, who shoots from upon it stands at the back.
local rows = { 1, 3, 6, 5, 7, 8, 2, 4, 9 }

-- Until the player chooses others for it, those at the wall fight the battles of nine, too.
function Town.Nine(player)
  if #player.nine > 0 then
    return player.nine
  end
  local list = {}
  for _, place in ipairs(rows) do
    list[#list + 1] = player.formation[place]
  end
  return list
end

local function building(player, id)
  return Players.Find(player.buildings, id)
end

-- A hero guards one building at a time.
local function guard(player, id, place)
  local target = building(player, place)
  if not Players.Find(player.heroes, id) or place ~= 0 and (not target or place == Hall or #target.guards >= MostGuards and not placeIn(target.guards, id)) then
    return false
  end
  for _, other in ipairs(player.buildings) do
    local from = placeIn(other.guards, id)
    if from then
      table.remove(other.guards, from)
    end
  end
  if target then
    table.insert(target.guards, id)
  end
  return true
end

-- Sets below 200100 are for the first hero of the line-up, the others for the commander: one of each is worn.
local function wear(player, id, place)
  for i, other in ipairs(player.worn) do
    if math.floor(other / 100) == math.floor(id / 100) then
      table.remove(player.worn, i)
      break
    end
  end
  if place > 0 then
    table.insert(player.worn, id)
  end
  return true
end

-- Answers whether it could be done: only what is owned, and only where it fits.
function Town.Fit(player, what, id, place)
  if what == "guards" then
    return guard(player, id, place)
  elseif what == "cannon" then
    player.cannon = Players.Find(player.cannons, id) and id or player.cannon
    return player.cannon == id
  elseif what == "worn" then
    return Players.Find(player.sets, id) ~= nil and wear(player, id, place)
  elseif what == "prize" then
    return Prizes.Choose(player, id)
  end
  local slot, list = slots[what], what == "nine" and Town.Nine(player) or player[what]
  if not slot or place < 0 or place > slot.places or not Players.Find(player[slot.from], id) then
    return false
  end
  if place == 0 then
    local from = slot.isFree and placeIn(list, id)
    if from then
      table.remove(list, from)
    end
    return from and true or false
  end
  -- There are three kinds of triggers, each with its place.
  if what == "fitted" and math.floor(id / 1000) - 21 ~= place then
    return false
  end
  -- A card is in the hand or behind one of it, where nobody aims it: out of the hand it changes places with who is there.
  local held = what == "passives" and placeIn(player.hand, id)
  if what == "passives" and (held and not list[place] or not Town.ComesAlone(id)) then
    return false
  elseif held then
    player.hand[held], list[place] = list[place], id
    return true
  elseif what == "hand" and placeIn(player.passives, id) then
    table.remove(player.passives, placeIn(player.passives, id))
  end
  put(list, id, place)
  player[what] = list
  return true
end

-- Buildings by number: the hall's level that opens them, and the gold for their second level. In the first land each victory pays for a house.
local plans = {
  { 1, 300 }, { 1, 100 }, { 1, 100 }, { 1, 100 }, { 2, 100 }, { 2, 100 }, { 4, 300 }, { 4, 300 }, { 1, 100 }, { 1, 100 }, { 3, 200 }, { 3, 200 }, { 5, 400 },
}

local HighestHall = 10

-- Of the campaign, before the hall grows from this level on. The first win pays for the first time.
local function stagesFor(level)
  return level * (level + 5) / 2 - 2
end

function Town.New()
  local list = {}
  for id, plan in ipairs(plans) do
    if plan[1] == 1 then
      list[#list + 1] = { id = id, level = 1, guards = {} }
    end
  end
  return list
end

local function price(thing)
  return math.ceil(plans[thing.id][2] * (thing.level ^ 2 + 2) / 150) * 50
end

-- Of all lands.
local Stages = 200

local function stagesWon(player)
  return (player.stage.difficulty - 1) * Stages + player.stage.small - 1
end

-- What still has to come first: won stages for the hall, the hall for all others. Nil when nothing is in the way.
local function needs(player, thing)
  if thing.id ~= Hall then
    return thing.level >= building(player, Hall).level and thing.level + 1 or nil
  elseif thing.level < HighestHall then
    return stagesWon(player) < stagesFor(thing.level) and stagesFor(thing.level) or nil
  end
end

-- One level for gold. Answers the buildings that the hall has opened by it, or nil when it can't be done.
function Town.Raise(player, id)
  local thing = building(player, id)
  if not thing or thing.level >= HighestHall or needs(player, thing) or player.gold < price(thing) then
    return nil
  end
  player.gold = player.gold - price(thing)
  thing.level = thing.level + 1
  local opened = {}
  for other, plan in ipairs(plans) do
    if id == Hall and plan[1] <= thing.level and not building(player, other) then
      opened[#opened + 1] = other
      table.insert(player.buildings, { id = other, level = 1, guards = {} })
    end
  end
  return opened
end

-- All that there are, also those still to come. A price of 0 can't be paid: there is nothing higher.
function Town.View(player)
  local seen = {}
  for id, plan in ipairs(plans) do
    local thing = building(player, id)
    seen[id] = thing and { id = id, level = thing.level, price = thing.level < HighestHall and price(thing) or 0, needs = needs(player, thing) or 0, guards = thing.guards }
      or { id = id, level = 0, price = 0, needs = plan[1], guards = {} }
  end
  return seen
end

-- The sum of two dice names the prize: an item, and how many before the house adds its share.
local prizes = {
  [2] = { 1, 850 }, [3] = { 104, 17 }, [4] = { 103, 14 }, [5] = { 102, 12 }, [6] = { 101, 10 }, [7] = { 1, 125 }, [8] = { 101, 12 }, [9] = { 102, 14 },
  [10] = { 103, 17 }, [11] = { 104, 20 }, [12] = { 1, 1250 },
}

local House = 6

-- In place of what he doesn't know yet: what he does.
local function known(player, item)
  for kind, id in ipairs(Players.dust) do
    if id == item then
      return Players.dust[Players.DustFor(kind - 1, stagesWon(player))]
    end
  end
  return item
end

-- By the sum, from two on: what the player's own house gives. Before it stands, what it will. On the harder ways it follows the prices.
function Town.Prizes(player)
  local house, items = building(player, House) or { level = 1, guards = {} }, {}
  local dearer = math.max(1, Players.PriceAt(player.stage.small, player.stage.difficulty) / Players.PriceAt(Stages))
  for sum = 2, 12 do
    local id, num = known(player, prizes[sum][1]), prizes[sum][2]
    items[sum - 1] = { id = id, num = math.floor(num * dearer * (1 + .2 * house.level + .1 * #house.guards)) }
  end
  return items
end

-- For each battle that is won.
function Town.GiveThrow(player)
  player.throws = math.min(MostThrows, player.throws + 1)
end

function Town.Throw(player)
  if not building(player, House) or player.throws < 1 then
    return nil
  end
  player.throws = player.throws - 1
  local numbers = { math.random(6), math.random(6) }
  local prize = Town.Prizes(player)[numbers[1] + numbers[2] - 1]
  Players.Give(player, prize.id, prize.num)
  return { numbers = numbers, items = { prize } }
end
