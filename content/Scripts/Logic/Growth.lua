-- What the player has and what it is worth: heroes, cards, equipment, fairies, all told in the same way. Each kind lists its things and knows
-- of one its facts (name, icon, a number now and after the next step) and its abilities in words.

Growth = {}

local Missing = 20

-- Of the six elements, as the cards have them.
local colours = { "green", "blue", "red", "teal", "gold", "violet" }

local function fact(name, icon, now, next)
  return { name = name, icon = "icon:" .. icon .. "/plain", now = now, next = next }
end

local function levelOf(thing)
  return thing.level or 1
end

-- The owned ones first, then those of which the player has the most shards.
local function collect(owned, all, make)
  local list, has = {}, {}
  for i, thing in ipairs(owned) do
    has[thing.id] = true
    list[i] = make(thing.id, thing)
  end
  local others = {}
  for id in pairs(all) do
    if not has[id] then
      others[#others + 1] = id
    end
  end
  table.sort(others, function(a, b)
    local x, y = Player.ItemCount(a), Player.ItemCount(b)
    return x > y or x == y and a < b
  end)
  for i = 1, math.min(Missing, #others) do
    list[#list + 1] = make(others[i], nil)
  end
  return list
end

local heroes = { list = "heroes", fits = "formation", item = 101, places = 9 }

function heroes.All()
  return collect(Player.heroes, GetTableData("HeroConfig"), function(id, thing)
    local row = GetTableData("HeroConfig", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, figure = row.prefabname, colour = colours[row.element], rarity = thing and math.min(9, 1 + math.floor(thing.level / 10)) or 0,
      kind = Texts.Get(row.role), shards = Player.ItemCount(id), place = Player.PlaceIn("formation", id) }
  end)
end

function heroes.Facts(one)
  local level = levelOf(one.thing or one)
  local now, next = NewHero(one.id, level, false), NewHero(one.id, level + 1, false)
  return {
    fact(Texts.Get("attack"), "sword/red", now.atk, next.atk), fact(Texts.Get("life"), "heart/red", now.hp, next.hp),
    fact(Texts.Get("magic"), "star/violet", now.magicPower, next.magicPower),
  }
end

function heroes.Abilities(one)
  local list = {}
  for i, skill in ipairs(GetTableData("HeroConfig", one.id, "skills")) do
    local row = GetTableData("SkillConfig", skill.id)
    list[i] = i <= 3 and { name = row.name, icon = row.icon, text = row.description } or nil
  end
  return list
end

local cards = { list = "cards", fits = "hand", item = 103, places = 5 }

function cards.All()
  return collect(Player.cards, GetTableData("CardConfig"), function(id, thing)
    local row = GetTableData("CardConfig", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, rarity = row.quality, colour = colours[row.element], kind = Texts.Get("cardKind", row.cost, row.cd), place = Player.PlaceIn("hand", id) }
  end)
end

-- What {x} stands for: the card's first value on the commander's magic power.
local function power(one, level)
  return GetTableData("CardConfig", one.id, "values")[1] * (1 + (level - 1) * .05) * getPlayerBattleInfo(0).unitData.magicPower
end

function cards.Facts(one)
  local row, level = GetTableData("CardConfig", one.id), levelOf(one.thing or one)
  return {
    fact(Texts.Get("strength"), "flame/red", power(one, level), power(one, level + 1)), fact(Texts.Get("mana"), "drop/blue", row.cost),
    fact(Texts.Get("wait"), "clock/gold", row.cd),
  }
end

function cards.Abilities(one)
  local row = GetTableData("CardConfig", one.id)
  local text = row.description:gsub("{x}", TransLateNumberToGString(power(one, levelOf(one.thing or one))))
  text = text:gsub("{(%d)}", function(i) return ("%g"):format(row.values[tonumber(i)]) end)
  return { { name = row.name, icon = row.icon, text = text } }
end

local equipment = { list = "equipment", item = 102 }
local pieces = {
  { Texts.Either("Gun", "火枪"), "cannon/gold", "attack", "sword/red", 60 }, { Texts.Either("Armour", "铠甲"), "armour/steel", "wallLife", "heart/red", 9000 },
  { Texts.Either("Gloves", "手套"), "glove/green", "dexterity", "bolt/gold", 30 }, { Texts.Either("Amulet", "护符"), "amulet/violet", "magic", "star/violet", 180 },
}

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
    fact(Texts.Get(piece[3]), piece[4], piece[5] * Balance.Growth(level), piece[5] * Balance.Growth(level + 1)),
    fact(Texts.Get("power"), "swords/red", power, power + gain),
  }
end

function equipment.Abilities(one)
  return { { name = one.name, icon = one.icon, text = Texts.Get("piece" .. one.id) } }
end

local fairies = { list = "fairies", fits = "beside", item = 104, places = 4 }

function fairies.All()
  return collect(Player.fairies, GetTableData("FairyConfig"), function(id, thing)
    local row = GetTableData("FairyConfig", id)
    return { id = id, thing = thing, name = row.name, icon = row.icon, figure = row.figure, colour = "teal", rarity = thing and 2 or 0, kind = Texts.Get("fairy"), place = Player.PlaceIn("beside", id) }
  end)
end

function fairies.Facts(one)
  local level = levelOf(one.thing or one)
  return { fact(Texts.Get("attack"), "sword/red", 30 * Balance.Growth(level), 30 * Balance.Growth(level + 1)) }
end

function fairies.Abilities(one)
  return { { name = one.name, icon = one.icon, text = Texts.Get("fairyRule" .. GetTableData("FairyConfig", one.id, "rule")) } }
end

-- By the ways of the town's lower strip; the first one leads to the battles.
Growth.kinds = { false, heroes, cards, equipment, fairies }

function Growth.IsAffordable(thing)
  return thing ~= nil and thing.priceOfAll > 0
end

-- The steps that help most for what they cost: the lowest levels of those who fight.
function Growth.Advice(count)
  local list = {}
  for way = 2, 5 do
    local best
    for _, one in ipairs(Growth.kinds[way].All()) do
      if Growth.IsAffordable(one.thing) and one.place and (not best or one.thing.level < best.thing.level) then
        best = one
      end
    end
    if best then
      best.way = way
      list[#list + 1] = best
    end
  end
  table.sort(list, function(a, b) return a.thing.level < b.thing.level or a.thing.level == b.thing.level and a.way < b.way end)
  while #list > count do
    table.remove(list)
  end
  return list
end

function Growth.Raise(way, id)
  Network.Send(ProtoMsgDefine.C2S_CARD_STRENGTHEN, { what = Growth.kinds[way].list, id = id, levels = 1 })
end
