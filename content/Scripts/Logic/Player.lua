-- The client's copy of the player's data; the server decides. The player owns heroes, cards, fairies, equipment, cannons and triggers, each with its level
-- and the price of the next one. What fights are lists of their ids: formation (at the wall), nine (in battles of heroes), hand, passives, beside, fitted,
-- and one cannon.

local cjson = require "cjson.safe"

Player = {
  name = "", level = 1, levelGift = 0, exp = 0, levelUpExp = 120, gold = 0, guide = {}, seenMonsters = {}, items = {},
  heroes = {}, cards = {}, fairies = {}, equipment = {}, cannons = {}, triggers = {}, sets = {}, formation = {}, nine = {}, hand = {}, passives = {}, beside = {}, fitted = {}, worn = {},
  cannon = 0, buildings = {}, throws = 0, untilThrow = 0, dicePrizes = {}, waiting = {}, stage = { difficulty = 1, big = 1, small = 1 },
  stars = {}, starsBefore = {}, chests = {}, best = {}, steps = {}, scores = {}, worldBossLeft = 1, prizes = {}, newcomers = {}, day = 0,
  rivals = {},
}

-- The program's view of the player. Its buildings are those that stand, by number.
local info = { guideList = Player.guide, lv = 1, ismale = true, equipedEquipments = {}, buildings = {} }
Tables.Add({ playerInfo = info })

-- The thing that new data adds to what the player owns: its list and its id.
local function findNewest(data)
  for _, list in ipairs { "heroes", "cards", "fairies", "cannons", "triggers", "sets" } do
    local things = data[list] or {}
    if #things > #Player[list] then
      return { list = list, id = things[#things].id }
    end
  end
end

local function newestKey()
  return "News|" .. Network.name
end

-- Saves the newest thing under the player's name: it is still new at the next start.
function Player.KeepNewest()
  Preferences.Set(newestKey(), Player.newest and cjson.encode(Player.newest) or "")
  Preferences.Save()
end

local function setNewest(thing)
  if thing ~= Player.newest then
    Player.newest = thing
    Player.KeepNewest()
  end
end

-- A thing is no longer new when the player has looked at it or uses it.
function Player.Meet(list, id)
  if Player.newest and Player.newest.list == list and Player.newest.id == id then
    setNewest(nil)
  end
end

-- A replay shows a battle as it was fought, whatever the player has won since. "begun" is his data at the battle's start, "since" his current data while
-- the replay runs. The fields in Kept stay current.
local Kept, begun, since = { guide = true, seenMonsters = true, items = true, newest = true }, {}, nil

local function copy(fields)
  local whole = {}
  for field, value in pairs(fields) do
    whole[field] = value
  end
  return whole
end

local function become(fields)
  for field, value in pairs(fields) do
    Player[field] = value
  end
end

function Player.Remember()
  begun = {}
  for field, value in pairs(Player) do
    if not Kept[field] then
      begun[field] = type(value) == "table" and copy(value) or value
    end
  end
end

function Player.Recall()
  since = since or copy(Player)
  become(begun)
end

function Player.Return()
  become(since or {})
  since = nil
end

local tables = { heroes = "HeroConfig", cards = "CardConfig", fairies = "FairyConfig", cannons = "CannonConfig", triggers = "TriggerConfig", sets = "SetConfig" }

-- Whether this version knows everything in the player's data, which a newer version may have written.
function Player.IsKnown(data)
  for list, name in pairs(tables) do
    for _, thing in ipairs(data[list]) do
      if not GetTableData(name, thing.id) then
        return false
      end
    end
  end
  return GetTableData("StageSmallConfig", data.stage.small) ~= nil and GetTableData("StageDifficultyConfig", data.stage.difficulty) ~= nil
end

-- The fields that a screen changes before the server answers.
local chosen = { formation = true, nine = true, hand = true, passives = true, beside = true }

function Player.Take(data)
  Player.Return()
  local level = Player.level
  if Network.isIn then
    setNewest(findNewest(data) or Player.newest)
  else
    Player.newest = cjson.decode(Preferences.GetString(newestKey()))
  end
  -- Older data must not undo choices that the server hasn't answered yet.
  local isChoosing = Network.isIn and Network.Awaits(ProtoMsgDefine.C2S_CARD_CHANGE_FORMATION)
  for field, value in pairs(data) do
    if field ~= "guide" and (field ~= "waiting" or #value > 0) and not (isChoosing and chosen[field]) then
      Player[field] = value
    end
  end
  for id in pairs(data.guide or {}) do
    Player.guide[tonumber(id)] = true
  end
  info.lv, info.equipedEquipments, info.buildings = Player.level, Player.equipment, {}
  for _, building in ipairs(Player.buildings) do
    info.buildings[building.id] = building.level > 0 and building or nil
  end
  -- A screen with tellsLevels announces the new level itself.
  local top = Screen.Top()
  if Network.isIn and Player.level > level and not (top and top.tellsLevels) then
    SoundManager.Effect("levelup")
  end
end

-- The level that the player should have now, or at a stage that is counted through all difficulties.
function Player.DueLevel(stage)
  return math.floor(Balance.LevelAt(stage or Player.stage.small, not stage and Player.stage.difficulty) + .5)
end

-- Whether the player has reached this campaign stage, at any difficulty.
function Player.HasReached(stage)
  return Player.stage.difficulty > 1 or Player.stage.small >= stage
end

-- The thing with this id in one of the player's lists; nil if he doesn't own it.
function Player.Own(list, id)
  for _, thing in ipairs(Player[list]) do
    if thing.id == id then
      return thing
    end
  end
end

function Player.HeroOf(id)
  return Player.Own("heroes", id)
end

-- The place of an id in a list that may have free places; nil if it isn't there.
function Player.PlaceIn(list, id)
  for place, other in pairs(Player[list]) do
    if other == id then
      return place
    end
  end
end

function Player.ItemCount(id)
  if id == Growth.Gold then
    return Player.gold
  end
  local item = Player.Own("items", id)
  return item and item.num or 0
end
