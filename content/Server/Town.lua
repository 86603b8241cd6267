-- What a player does between battles: line-ups, sets and cannons, the buildings of the town and their guards, the dice.

Town = {}

-- The game's rows of cards. The server only asks them whether a card needs an aim, so these stand-ins for texts and shapes are enough.
Texts = { Either = function(english) return english end }
MarkerType = setmetatable({}, { __index = function(_, shape) return shape end })
local cards = require("Cards").CardConfig

local Hall, MostGuards = 1, 3

-- By list: where its things come from, how many places it has, and whether it can have empty ones.
local slots = {
  formation = { from = "heroes", places = 9 }, nine = { from = "heroes", places = 9 }, hand = { from = "cards", places = 5 }, passives = { from = "cards", places = 5, isFree = true },
  beside = { from = "fairies", places = 4, isFree = true }, fitted = { from = "triggers", places = 3 },
}

-- Whether a card can be passive, behind a card of the hand. A card that only a newer version knows stays where it is.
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

-- Puts an id in a place of a list. If it was in another place, the two ids change places.
local function put(list, id, place)
  local from = placeIn(list, id)
  place = math.min(place, from and #list or #list + 1)
  if from then
    list[from], list[place] = list[place], list[from]
  else
    list[place] = id
  end
end

-- The places at the wall in the order of the nine: heroes who hold the wall stand in front, those who shoot from it at the back.
local rows = { 1, 3, 6, 5, 7, 8, 2, 4, 9 }

-- The line-up of nine. Until the player chooses one, it consists of the heroes at the wall.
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

-- Lets a hero guard a building, or none with 0. A hero guards one building at a time. Returns whether it could be done.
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

-- Puts a thing or hero in a place. Returns whether it could be done: only what the player owns, and only where it fits.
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
  -- A card is either in the hand or passive. A card of the hand becomes passive only by changing places with a passive one.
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

-- By building: the level of the hall that opens it, and the gold for its second level. In the first land, each victory pays for a building.
local plans = {
  { 1, 300 }, { 1, 100 }, { 1, 100 }, { 1, 100 }, { 2, 100 }, { 2, 100 }, { 4, 300 }, { 4, 300 }, { 1, 100 }, { 1, 100 }, { 3, 200 }, { 3, 200 }, { 5, 400 },
}

local HighestHall = 10

-- The campaign stages that must be won before the hall can grow from this level on. The first victory is enough for the first time.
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

-- The campaign stages of all lands
local Stages = 200

local function stagesWon(player)
  return (player.stage.difficulty - 1) * Stages + player.stage.small - 1
end

-- What a building still waits for: won stages for the hall, the hall's level for all others. Nil if it can grow.
local function needs(player, thing)
  if thing.id ~= Hall then
    return thing.level >= building(player, Hall).level and thing.level + 1 or nil
  elseif thing.level < HighestHall then
    return stagesWon(player) < stagesFor(thing.level) and stagesFor(thing.level) or nil
  end
end

-- Raises a building by one level for gold. Returns the buildings that the hall has opened by it; nil if it can't be done.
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

-- All buildings, also those still to come. A price of 0 can't be paid: there is no higher level.
function Town.View(player)
  local seen = {}
  for id, plan in ipairs(plans) do
    local thing = building(player, id)
    seen[id] = thing and { id = id, level = thing.level, price = thing.level < HighestHall and price(thing) or 0, needs = needs(player, thing) or 0, guards = thing.guards }
      or { id = id, level = 0, price = 0, needs = plan[1], guards = {} }
  end
  return seen
end

-- By the sum of two dice: the item, and how many of it there are before the house adds its share.
local prizes = {
  [2] = { 1, 4250 }, [3] = { 104, 85 }, [4] = { 103, 70 }, [5] = { 102, 60 }, [6] = { 101, 50 }, [7] = { 1, 625 }, [8] = { 101, 60 }, [9] = { 102, 70 },
  [10] = { 103, 85 }, [11] = { 104, 100 }, [12] = { 1, 6250 },
}

local House = 6

-- Replaces dust that the player doesn't know yet by a kind that he knows.
local function known(player, item)
  for kind, id in ipairs(Players.dust) do
    if id == item then
      return Players.dust[Players.DustFor(kind - 1, stagesWon(player))]
    end
  end
  return item
end

-- The prizes by sum, from two on, as the player's house of dice gives them, or will when it stands. At higher difficulties they grow with the prices.
function Town.Prizes(player)
  local house, items = building(player, House) or { level = 1, guards = {} }, {}
  local dearer = math.max(1, Players.PriceAt(player.stage.small, player.stage.difficulty) / Players.PriceAt(Stages))
  for sum = 2, 12 do
    local id, num = known(player, prizes[sum][1]), prizes[sum][2]
    items[sum - 1] = { id = id, num = math.floor(num * dearer * (1 + .2 * house.level + .1 * #house.guards)) }
  end
  return items
end

-- How many victories give a throw of the dice, and how many are counted at most. player.throws holds victories, not throws: progress from older versions, in
-- which each victory gave a throw of a fifth of the worth, stays valid.
local Victories, MostVictories = 5, 999

function Town.CountVictory(player)
  player.throws = math.min(MostVictories, player.throws + 1)
end

-- Returns the throws that wait, and the victories that are missing for the next one.
function Town.Throws(player)
  return math.floor(player.throws / Victories), Victories - player.throws % Victories
end

function Town.Throw(player)
  if not building(player, House) or player.throws < Victories then
    return nil
  end
  player.throws = player.throws - Victories
  local numbers = { math.random(6), math.random(6) }
  local prize = Town.Prizes(player)[numbers[1] + numbers[2] - 1]
  Players.Give(player, prize.id, prize.num)
  return { numbers = numbers, items = { prize } }
end
