-- Growing stronger during a battle: the HUD's four tabs. The server takes the price and tells the new levels; the battle takes them at once.

-- By tab: the list of what grows, the item that pays for it, the handler that updates the battle, the way in Growth, the HUD's rows, and the list of places
-- of what fights now.
local tabs = {
  { list = "equipment", item = 102, take = "HandleEquipLvUped", way = 4, rows = "equipStrengthenItems" },
  { list = "heroes", item = 101, take = "HandleHeroLvUped", way = 2, rows = "heroStrengthenItems", places = "formation" },
  { list = "cards", item = 103, take = "HandleTreasureLvUped", way = 3, rows = "treasureStrengthenItems", places = "hand" },
  { list = "fairies", item = 104, take = "HandleFairyLvUped", way = 5, rows = "fairyStrengthenItems", places = "beside" },
}

Strengthen = { tabs = tabs }

-- The tab for things of a list; nil if there is none.
function Strengthen.TabOf(list)
  for _, tab in ipairs(tabs) do
    if tab.list == list then
      return tab
    end
  end
end

-- The states of a row's button. STUCK: gold is missing, or the thing is as far ahead of the player as it may be.
local READY, STUCK, TOO_FEW_ITEMS = 0, 1, 2

-- The price is 0 at the highest level.
local function price(row, thing, tab)
  local next = (thing.needs or 0) < 0 and 0 or thing.price
  row.needItemID, row.needItemNum1, row.needItemNum2 = tab.item, next, math.max(next, thing.priceOfAll)
  row.needGold1, row.needGold2 = Growth.GoldFor(row.needItemNum1), Growth.GoldFor(row.needItemNum2)
  row.btnType = thing.priceOfAll > 0 and READY or Player.ItemCount(tab.item) < next and TOO_FEW_ITEMS or STUCK
  return row
end

-- The fields that show what a piece of equipment gives. There is none for the amulet's magic power.
local given = { "atk", "hp", "dexterity" }

-- A thing as it fights in this battle: cards may be stronger than in the town, and those behind a card of the hand are weaker.
local function inBattle(thing)
  return { id = thing.id, thing = thing, magic = Battles.Current().magic, behind = Player.PlaceIn("passives", thing.id) }
end

local make = {
  function(thing)
    local row = EquipStrengthenData()
    row.id, row.name, row.lv, row.bigRankLevel = thing.id, Kinds.PieceName(thing.id), thing.level, Kinds.RarityOf(thing)
    if given[thing.id] then
      row[given[thing.id]] = Commander.PieceGives(thing.id, thing.level)
    end
    return row
  end,
  function(thing)
    local row, unit = HeroStrengthenData(), NewOwnHero(thing.id, thing.level, thing.awake)
    row.id, row.name, row.lv, row.bigRankLevel = thing.id, unit.name, thing.level, unit.rankLevel
    row.hp, row.atk = unit.hp, unit.atk
    return row
  end,
  function(thing)
    local row, card = TreasureStrengthenData(), GetTableData("CardConfig", thing.id)
    row.instanceID, row.icon, row.name, row.lv, row.rarity = thing.id, card.icon, card.name, thing.level, card.quality
    row.magicPower, row.hp = Kinds.cards.Strength(inBattle(thing)), 0
    return row
  end,
  function(thing)
    local row, fairy = FairyStrengthenData(), GetTableData("FairyConfig", thing.id)
    row.instanceID, row.icon, row.name, row.lv, row.rarity = thing.id, fairy.icon, fairy.name, thing.level, 2
    row.atk, row.dexterity = Kinds.fairies.Facts(thing)[1].now, 20
    return row
  end,
}

function GetBattlePower(gain)
  local power = gain or 0
  for _, id in ipairs(Player.formation) do
    power = power + 100 * Balance.Growth(Player.HeroOf(id).level)
  end
  for _, thing in ipairs(Player.equipment) do
    power = power + 50 * Balance.Growth(thing.level)
  end
  return math.floor(power)
end

-- Adds to a row's name what the next level brings, or why there can't be one. For cards, only the numbers: the row names their value below.
local function promise(row, thing, tab)
  local news = Growth.Obstacle(thing) or Growth.Promise(tab.way, inBattle(thing), tab.list == "cards")
  row.name = ("%s   [2f7a46]%s[-]"):format(row.name, news)
  return row
end

-- The number of heroes and of cards that fight at the wall. Whether the battle is taking over what was raised just now.
local AtWall, isTaking = 5, false

-- Things that fight now come first, and the cheapest first among them; then the others, the strongest first: they may fight next. After a raise the order
-- stays, so that the player finds each row where it was.
local function inOrder(tab)
  local things = { table.unpack(Player[tab.list]) }
  local function place(thing)
    return tab.places and Player.PlaceIn(tab.places, thing.id) or 100 + thing.id
  end
  if not isTaking or not tab.shown then
    table.sort(things, function(a, b)
      local isFirst, isSecond = place(a) <= AtWall, place(b) <= AtWall
      if isFirst ~= isSecond then
        return isFirst
      end
      local cheaper, dearer = a, b
      if tab.places and not isFirst then
        cheaper, dearer = b, a
      end
      return cheaper.price < dearer.price or a.price == b.price and place(a) < place(b)
    end)
    tab.shown = {}
    for i, thing in ipairs(things) do
      tab.shown[thing.id] = i
    end
  else
    table.sort(things, function(a, b) return (tab.shown[a.id] or a.id) < (tab.shown[b.id] or b.id) end)
  end
  return things
end

-- Returns the player's power, the item that pays, how many of it he has, and the rows.
function getStrengthenDataByTab(number)
  local rows, tab = {}, tabs[number]
  for i, thing in ipairs(inOrder(tab)) do
    rows[i] = price(promise(make[number](thing), thing, tab), thing, tab)
  end
  return GetBattlePower(), tab.item, Player.ItemCount(tab.item), rows
end

function getStrengthenIdByTab(tab)
  return tabs[tab].item
end

-- Whether a tab is open: the player has met its way, and heroes have a tab only where they fight. The fifth tab, the hand, is always open.
function GetInBattleFunctionUnlockState(index)
  local tab = tabs[index + 1]
  return not tab or Growth.IsMet(tab.way) and (tab.list ~= "heroes" or Battles.Current().team == "wall")
end

-- Whether there is a card in this place of the hand; the first place is 0.
function GetInBattleTreasureUnlockState(place)
  return Player.hand[place + 1] ~= nil
end

-- Names the victory that opens a tab; nil if the tab is open.
function TellLockedTab(number)
  local way = tabs[number].way
  return not Growth.IsMet(way) and Texts.Get("afterStage", Battles.StageName(way - 1)) or nil
end

-- The program offers the tabs' buttons to lessons, which find them by themselves.
CheckConditionHeroLead = { PutInBattleInfo = function() end }

-- Returns the row to which the open list scrolls by itself: the first that can be raised.
local function firstRow()
  return BattleHud.current and BattleHud.current.hud.lastItemIndex
end

-- When a raise last made the list scroll to another row, or a tap followed too soon. Without a pause of so many seconds, taps are still meant for the row that
-- was there before.
local lostAt, Pause = -math.huge, .8

-- Handles the button that raises a thing: by one level, or with -1 by as many as the player can pay.
local function levelUp(tab)
  return function(id, levels)
    if Clock.Played - lostAt < Pause then
      lostAt = Clock.Played
    else
      Network.Send(ProtoMsgDefine.C2S_CARD_STRENGTHEN, { what = tab.list, id = id, levels = levels })
    end
  end
end
InBattleEquipLvUpBtnClick, InBattleHeroLvUpBtnClick = levelUp(tabs[1]), levelUp(tabs[2])
InBattleTreasureLvUpBtnClick, InBattleFairyLvUpBtnClick = levelUp(tabs[3]), levelUp(tabs[4])

Network.On(ProtoMsgDefine.S2C_CARD_STRENGTHEN, function(message)
  Player.Take(message.player)
  SoundManager.Effect("upgrade")
  local tab, battle = Strengthen.TabOf(message.what), BattleManager.Instance
  if tab and battle then
    local commander = battle.protagonist
    local amulet = commander and commander.theUnit.baseMagicPower
    local first = firstRow()
    isTaking = true
    NetReceiverHandler[tab.take]()
    isTaking = false
    lostAt = firstRow() ~= first and Clock.Played or lostAt
    if commander then
      Commander.Grow(commander, commander.theUnit.baseMagicPower / amulet)
    end
  end
  Screen.TellGrown(message.what, message.id)
end)
