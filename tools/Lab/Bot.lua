-- The functions that Bot.cs calls in the game: they spend what a player has won, and win stages without a fight.

Bot = {}

local function pay(what, things, isWanted)
  for _, thing in ipairs(things) do
    if thing.priceOfAll > 0 and (not isWanted or isWanted(thing.id)) then
      Network.Send(ProtoMsgDefine.C2S_CARD_STRENGTHEN, { what = what, id = thing.id, levels = 1 })
    end
  end
end

local function among(list, count)
  return function(id)
    local place = Player.PlaceIn(list, id)
    return place and place <= count
  end
end

-- Raises each thing that the player uses by one level, as far as he can pay.
function Bot.Spend()
  pay("equipment", Player.equipment)
  pay("heroes", Player.heroes, among("formation", 5))
  pay("cards", Player.cards, among("hand", 5))
  pay("fairies", Player.fairies, among("beside", 4))
  pay("triggers", Player.triggers, among("fitted", 3))
  pay("cannons", Player.cannons)
end

-- Builds the hall as soon as it can be paid, and other houses only with twice their price in gold.
function Bot.Build()
  for _, building in ipairs(Player.buildings) do
    if Growth.CanBuild(building) and (building.id == Houses.Hall or Player.gold > building.price * 2) then
      Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = building.id })
    end
  end
end

-- Takes the step that the next battle's card offers.
function Bot.Take()
  local step = Player.HasReached(2) and Growth.Best()
  if step then
    Growth.kinds[step.way].Raise(step)
  end
end

-- Puts the strongest things that have no place yet into these places.
local function fit(what, from, first, last, isFree)
  local rest = {}
  for _, thing in ipairs(from) do
    local place = Player.PlaceIn(what, thing.id)
    if not (place and place < first) and (not isFree or isFree(thing.id)) then
      rest[#rest + 1] = thing
    end
  end
  table.sort(rest, function(a, b) return a.level > b.level or a.level == b.level and a.id < b.id end)
  for i = 1, math.min(last - first + 1, #rest) do
    Network.Place(what, rest[i].id, first + i - 1)
  end
end

-- Puts everything else to use that the player has won: heroes behind the five at the wall, fairies, cards behind those in his hand, sets.
function Bot.Fit()
  fit("formation", Player.heroes, 6, 9)
  fit("beside", Player.fairies, 3, 4)
  fit("passives", Player.cards, 1, 5, function(id)
    return not Player.PlaceIn("hand", id) and GetTableData("CardConfig", id, "markerType") == MarkerType.None
  end)
  for _, set in ipairs(Player.sets) do
    Network.Place("worn", set.id, 1)
  end
end

-- Puts the card that was won since the last call into the hand, and one that is good in this land.
local known
function Bot.Try()
  local newest = Player.cards[#Player.cards].id
  if known and known ~= newest and not Player.PlaceIn("hand", newest) then
    Hand.Swap(newest)
  end
  known = newest
  local good = Hand.GoodIn(Player.stage.big)
  if good and not Player.PlaceIn("hand", good) then
    Hand.Swap(good)
  end
end

-- Puts these cards into the hand for the next battle, whether the player owns them or not.
function Bot.Lend(ids)
  for _, id in ipairs(ids) do
    if not Player.Own("cards", id) then
      Player.cards[#Player.cards + 1] = { id = id, level = math.floor(Player.level * .7) }
    end
    if not Player.PlaceIn("hand", id) then
      Player.hand[Hand.PlaceFor(id)] = id
    end
  end
end

local function report(message)
  message.stage = Player.stage
  Network.last = { report = message }
  Network.Send(ProtoMsgDefine.C2S_STAGE_BATTLEEND, message)
end

-- Win a stage without a fight: first the drops of its monsters, then its boss's chest. Without a battle that opens it, the game ends the stage itself.
function Bot.Begin()
  report { mode = "drops" }
end

function Bot.Win()
  local items, stage = {}, Player.stage
  for _, group in ipairs(Network.last.answer.groups) do
    for _, item in ipairs(group.items) do
      items[#items + 1] = { id = item.id, num = item.num }
    end
  end
  local level = GetTableData("StageSmallConfig", stage.small, "monsterLevel") + GetTableData("StageBigConfig", stage.big, "monsterLevelPlus")
    + GetTableData("StageDifficultyConfig", stage.difficulty, "monsterLevelPlus")
  local exp = 260 * GetTableData("MonsterPowerConfig", level, "expMultiper") * GetExpDecay(level - Player.level)
  report { mode = "gains", gains = { exp = exp, items = items } }
  report { mode = "bossDrop", stars = 3 }
end

function Bot.Ask()
  IsAnswered = false
  Network.On(ProtoMsgDefine.S2C_REALTIME, function() IsAnswered = true end)
  Network.Send(ProtoMsgDefine.C2S_HEARTBEAT, {})
end
