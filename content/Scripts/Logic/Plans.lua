-- What a line-up of nine is worth against whoever waits, and which single change helps it most. They fight by themselves: how strong somebody is, in
-- which row he stands, and whose element beats whose is all that the player decides. "Soak plans" measures whether this is true.

Plans = {}

-- What a line-up has to answer in a battle: who comes, and the rule that holds; nil where no nine fight.
function Plans.Of(battle)
  return Battles.Team(battle) == "nine" and { foes = Battles.Foe(battle).ids, rule = Battles.Rule(battle) } or nil
end

-- Whoever stands in the wrong row has only so much of his strength.
local Misplaced = .5

-- What each part loses in each row, the first one in front: there nobody can aim who strikes from afar, and whoever has to come near is late from behind.
local losses = {
  guard = { 0, .04, Misplaced }, blade = { .05, 0, Misplaced }, bow = { Misplaced, .1, 0 }, mage = { Misplaced, 0, .04 }, healer = { Misplaced, 0, .04 },
}

-- Of a hero's strength, against a team of the element that he beats, or that beats him.
local Edge = .3

-- A change is worth a word when the line-up gains so much by it. Who loses so much in front is soft.
local Clear, Soft = .015, .1

function Plans.RowOf(place)
  return math.floor((place - 1) / 3) + 1
end

function Plans.IsMisplaced(id, place)
  return losses[GetTableData("HeroConfig", id, "role")][Plans.RowOf(place)] == Misplaced
end

-- As the battle of nine begins.
function Plans.Place(unit, place)
  local strength = place and Plans.IsMisplaced(unit.id, place) and Misplaced or 1
  unit.hp, unit.atk, unit.magicPower = unit.hp * strength, unit.atk * strength, unit.magicPower * strength
end

local function elementOf(id)
  local row = GetTableData("HeroConfig", id) or GetTableData("MonsterConfig", id)
  return row and row.element
end

-- From -1 to 1: how many of them he beats, less those who beat him.
function Plans.EdgeOf(id, foes)
  local own, sum = elementOf(id), 0
  for _, foe in ipairs(foes) do
    local other = elementOf(foe)
    sum = sum + (Balance.Beats[own] == other and 1 or 0) - (other and Balance.Beats[other] == own and 1 or 0)
  end
  return sum / #foes
end

-- Of each hero whom the player owns, in each row.
local function worths(task)
  local list = {}
  for _, hero in ipairs(Player.heroes) do
    local strength, edge = Balance.Growth(hero.level), Edge * Plans.EdgeOf(hero.id, task.foes)
    list[hero.id] = {}
    for row, loss in ipairs(losses[GetTableData("HeroConfig", hero.id, "role")]) do
      list[hero.id][row] = strength * (1 + edge - loss + Rules.GainOf(task.rule, hero.id, row))
    end
  end
  return list
end

local function worth(values, id, place)
  return values[id] and values[id][Plans.RowOf(place)] or 0
end

local function sumOf(list, values)
  local sum = 0
  for place = 1, 9 do
    sum = sum + worth(values, list[place], place)
  end
  return sum
end

-- Calls back with every change that is worth a word, and what it gains: who comes to which place, in whose stead; "from" is where he stood, unless he was
-- at home.
local function eachChange(list, values, tell)
  local least, isThere = Clear * sumOf(list, values), {}
  for place = 1, 9 do
    isThere[list[place] or 0] = true
  end
  local function try(id, place, from)
    local other = list[place]
    local gain = worth(values, id, place) - worth(values, other, place) + (from and worth(values, other, from) - worth(values, id, from) or 0)
    if gain > least then
      tell({ id = id, place = place, from = from, other = other }, gain)
    end
  end
  for place = 1, 9 do
    for from = place + 1, 9 do
      if list[from] then
        try(list[from], place, from)
      end
    end
    for _, hero in ipairs(Player.heroes) do
      if not isThere[hero.id] then
        try(hero.id, place)
      end
    end
  end
end

-- Whoever isn't in the line-up, the most useful first.
function Plans.AtHome(list, task)
  local values, isThere, home = worths(task), {}, {}
  for place = 1, 9 do
    isThere[list[place] or 0] = true
  end
  for _, hero in ipairs(Player.heroes) do
    if not isThere[hero.id] then
      home[#home + 1] = hero
    end
  end
  local function most(hero)
    return math.max(table.unpack(values[hero.id]))
  end
  table.sort(home, function(a, b) return most(a) > most(b) or most(a) == most(b) and a.id < b.id end)
  return home
end

local function bestChange(list, values, wish)
  local best, most = nil, 0
  eachChange(list, values, function(change, gain)
    gain = gain * ((change.id == wish or change.other == wish) and 3 or 1)
    if gain > most then
      best, most = change, gain
    end
  end)
  return best
end

-- The change that gains most; one that concerns whoever is wished counts more. Nil when none is worth a word.
function Plans.Change(list, task, wish)
  return bestChange(list, worths(task), wish)
end

-- All changes that are worth a word, one after the other: the best that the player could send.
local Steps = 20

local function bestOf(list, values)
  local best = { table.unpack(list, 1, 9) }
  for _ = 1, Steps do
    local change = bestChange(best, values)
    if not change then
      break
    end
    Plans.Apply(best, change)
  end
  return best
end

-- For each place: -1 where somebody has half his strength, 2 where the rule is on his side, 1 where he is as strong as ever; and how strong he is there, as
-- one reads it, unless it is that.
function Plans.Signs(list, task)
  local signs, strengths = {}, {}
  for place = 1, 9 do
    local id = list[place]
    local gain = id and Rules.GainOf(task.rule, id, Plans.RowOf(place)) or 0
    local isMisplaced = id and Plans.IsMisplaced(id, place)
    signs[place] = isMisplaced and -1 or gain > 0 and 2 or 1
    strengths[place] = (isMisplaced and "½" or "") .. (gain >= 1 and ("×%d"):format(1 + gain) or gain > 0 and Texts.More(math.floor(gain * 100 + .5)) or "")
  end
  return signs, strengths
end

-- Whether the rule would be on his side anywhere.
function Plans.CanGain(id, task)
  return math.max(Rules.GainOf(task.rule, id, 1), Rules.GainOf(task.rule, id, 2), Rules.GainOf(task.rule, id, 3)) > 0
end

-- What the player himself could see and mend, in words: the plainest first. Nil when no change is worth a word.
function Plans.Lack(list, task)
  local change = Plans.Change(list, task)
  for place = 1, change and 9 or 0 do
    if list[place] and Plans.IsMisplaced(list[place], place) then
      return "lackRow"
    end
  end
  if change and Rules.GainOf(task.rule, change.id, Plans.RowOf(change.place)) > 0 then
    return "lackRule", GetTableData("RuleConfig", task.rule, "name")
  end
  return change and (change.from and "lackSwap" or "lackHome")
end

-- In a list of nine.
function Plans.Apply(list, change)
  list[change.place] = change.id
  if change.from then
    list[change.from] = change.other
  end
end

local function nameOf(id)
  return GetTableData("HeroConfig", id, "name")
end

local function isSoft(id)
  return losses[GetTableData("HeroConfig", id, "role")][1] >= Soft
end

-- What a change is, in a few words.
function Plans.Name(change)
  return Texts.Get(change.from and "swapThem" or change.other and "bringHim" or "bringAlso", nameOf(change.id), change.other and nameOf(change.other))
end

-- Only where the rule makes somebody stronger there than he was at the place that he comes from, or than the one whom he replaces.
local function whyRule(task, id, place, from, other)
  local before = from and Rules.GainOf(task.rule, id, Plans.RowOf(from)) or other and Rules.GainOf(task.rule, other, Plans.RowOf(place)) or 0
  if Rules.GainOf(task.rule, id, Plans.RowOf(place)) > before then
    return Texts.Get("whyRule", nameOf(id), GetTableData("RuleConfig", task.rule, "name"))
  end
end

-- What his place means for somebody of a line-up.
function Plans.Told(list, place, task)
  local id, row = list[place], Plans.RowOf(place)
  local isFighter, gain = not isSoft(id), whyRule(task, id, place)
  if gain and not Plans.IsMisplaced(id, place) then
    return gain
  end
  local best = bestOf(list, worths(task))[place]
  local better = best ~= id and best
  return Texts.Get(row == 1 and not isFighter and "placeStruck" or row == 3 and isFighter and "placeLate" or better and "placeOthers" or "placeFits",
    nameOf(id), better and nameOf(better))
end

-- Who stands where he is worth only half.
local function whyHalf(id, place, fallen)
  if isSoft(id) and Plans.RowOf(place) == 1 then
    return Texts.Get(id == fallen and "whyFell" or "whyStruck", nameOf(id))
  end
  return not isSoft(id) and Plans.RowOf(place) == 3 and Texts.Get("whyLate", nameOf(id)) or nil
end

-- Why a change helps, after a fight in which "fallen" was the first of the own side to fall, if anybody fell.
function Plans.Why(change, task, fallen)
  local id, other = change.id, change.other
  local gain = whyRule(task, id, change.place, change.from, other) or change.from and whyRule(task, other, change.from, change.place)
  if gain then
    return gain
  elseif change.from then
    return whyHalf(other, change.place, fallen) or whyHalf(id, change.from) or Texts.Get("whySwap", nameOf(id))
  elseif not other then
    return Texts.Get("whyFree")
  elseif Plans.EdgeOf(id, task.foes) - Plans.EdgeOf(other, task.foes) >= .5 then
    return Texts.Get("whyElement", nameOf(id))
  elseif Player.HeroOf(id).level > Player.HeroOf(other).level then
    return Texts.Get(other == fallen and "whyFellWeak" or "whyLevel", nameOf(other), Player.HeroOf(other).level, nameOf(id), Player.HeroOf(id).level)
  end
  return whyHalf(other, change.place, fallen) or Texts.Get("whySwap", nameOf(id))
end

-- How near a line-up is to the best that the player could send: from 0 to 1. A little strength more wins many more battles. As long as there is advice, one
-- sees that something is missing.
local Steepness, Unfinished = 7, .85

function Plans.Share(list, task)
  local values = worths(task)
  if not bestChange(list, values) then
    return 1
  end
  return math.min(Unfinished, (sumOf(list, values) / math.max(1, sumOf(bestOf(list, values), values))) ^ Steepness)
end
