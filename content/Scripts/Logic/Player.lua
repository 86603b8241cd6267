-- What the client knows of the player; the game server has the last word. He owns heroes, cards, fairies, equipment, cannons and triggers, each
-- with its level and what the next costs. What he takes along are lists of their ids: formation (at the wall), nine (in battles of heroes), hand, passives,
-- beside, fitted, and one cannon.

local cjson = require "cjson.safe"

Player = {
  name = "", level = 1, levelGift = 0, exp = 0, levelUpExp = 120, gold = 0, guide = {}, seenMonsters = {}, items = {},
  heroes = {}, cards = {}, fairies = {}, equipment = {}, cannons = {}, triggers = {}, sets = {}, formation = {}, nine = {}, hand = {}, passives = {}, beside = {}, fitted = {}, worn = {},
  cannon = 0, buildings = {}, throws = 0, dicePrizes = {}, waiting = {}, stage = { difficulty = 1, big = 1, small = 1 },
  stars = {}, starsBefore = {}, chests = {}, best = {}, steps = {}, scores = {}, worldBossLeft = 1, prizes = {}, newcomers = {}, day = 0,
  rivals = {},
}

-- The buildings here are those that stand, by their number.
local info = { guideList = Player.guide, lv = 1, ismale = true, equipedEquipments = {}, buildings = {} }
Tables.Add({ playerInfo = info })

-- What was won last and hasn't been looked at yet: its list and its id.
local function findNews(data)
  for _, list in ipairs { "heroes", "cards", "fairies", "cannons", "triggers", "sets" } do
    local things = data[list] or {}
    if #things > #Player[list] then
      return { list = list, id = things[#things].id }
    end
  end
end

local function newsKey()
  return "News|" .. Network.name
end

-- It is still new to him at the next start.
local function setNews(news)
  if news ~= Player.news then
    Player.news = news
    Preferences.Set(newsKey(), news and cjson.encode(news) or "")
    Preferences.Save()
  end
end

-- Nobody need call the player any more to what he has looked at, or lets fight.
function Player.Meet(list, id)
  if Player.news and Player.news.list == list and Player.news.id == id then
    setNews(nil)
  end
end

-- A battle is watched again as it was fought, whatever has been won since: what the player was when it began, and what he is meanwhile. What he has
-- learnt and won stays with him.
local Kept, begun, since = { guide = true, seenMonsters = true, items = true }, {}, nil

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

-- Whether this game has all that he has come to: a newer one may have given him more.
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

-- What a screen changes before the server has heard of it.
local chosen = { formation = true, nine = true, hand = true, passives = true, beside = true }

function Player.Take(data)
  Player.Return()
  local level = Player.level
  if Network.isIn then
    setNews(findNews(data) or Player.news)
  else
    Player.news = cjson.decode(Preferences.GetString(newsKey()))
  end
  -- What he has chosen since then would be undone until the next answer, also if a battle begins before it.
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
  -- A battle makes a moment of it, with a sound of its own.
  local top = Screen.Top()
  if Network.isIn and Player.level > level and not (top and top.tellsLevels) then
    SoundManager.Effect("levelup")
  end
end

-- As strong as he ought to be by now, or at a stage that is counted through all ways.
function Player.DueLevel(stage)
  return math.floor(Balance.LevelAt(stage or Player.stage.small, not stage and Player.stage.difficulty) + .5)
end

-- Whether he has come to that stage of the campaign, in whichever round.
function Player.HasReached(stage)
  return Player.stage.difficulty > 1 or Player.stage.small >= stage
end

-- What he owns, out of one of the lists; nil when he doesn't.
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

-- Where somebody or something stands in a list of ids, in which places may be free.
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
