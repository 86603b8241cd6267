-- Rates a line-up of nine against its opponents, and finds the single change that helps most. The heroes fight by themselves: the player decides on their
-- levels, their rows and their elements. "Soak plans" measures whether the ratings are right.

Plans = {}

-- What a line-up has to answer in a battle: the opponents, the rule, and whether all its heroes get the same element. Nil in battles without the nine.
function Plans.Of(battle)
  return Battles.Team(battle) == "nine" and { foes = Battles.Foe(battle).ids, rule = Battles.Rule(battle), areAlike = Battles.AreAlike(battle) } or nil
end

-- The share of his strength that a hero has in a wrong row.
local Misplaced = .5

-- By role: the share of strength lost in each row, the front row first. Shooters can't aim in front; fighters at close range arrive late from the back.
local losses = {
  guard = { 0, .04, Misplaced }, blade = { .05, 0, Misplaced }, bow = { Misplaced, .1, 0 }, mage = { Misplaced, 0, .04 }, healer = { Misplaced, 0, .04 },
}

-- The share of strength that a hero gains against a team of the element that he beats, or loses against one that beats him.
local Edge = .3

-- Clear: the gain, as a share of the whole line-up, from which a change is suggested. Soft: the loss in the front row that makes a role unfit for it.
local Clear, Soft = .015, .1

function Plans.RowOf(place)
  return math.floor((place - 1) / 3) + 1
end

function Plans.IsMisplaced(id, place)
  return losses[GetTableData("HeroConfig", id, "role")][Plans.RowOf(place)] == Misplaced
end

-- Weakens a unit that stands in a wrong row when the battle of nine begins.
function Plans.Place(unit, place)
  local strength = place and Plans.IsMisplaced(unit.id, place) and Misplaced or 1
  unit.hp, unit.atk, unit.magicPower = unit.hp * strength, unit.atk * strength, unit.magicPower * strength
end

local function elementOf(id)
  local row = GetTableData("HeroConfig", id) or GetTableData("MonsterConfig", id)
  return row and row.element
end

-- The share of opponents whose element the hero beats, less the share of those who beat him: from -1 to 1. It is 0 where all heroes get the same element.
function Plans.EdgeOf(id, task)
  local own, sum = not task.areAlike and elementOf(id), 0
  for _, foe in ipairs(own and task.foes or {}) do
    local other = elementOf(foe)
    sum = sum + (Balance.Beats[own] == other and 1 or 0) - (other and Balance.Beats[other] == own and 1 or 0)
  end
  return sum / #task.foes
end

-- The worth of each of the player's heroes, in each row.
local function worths(task)
  local list = {}
  for _, hero in ipairs(Player.heroes) do
    local strength, edge = Balance.Growth(hero.level), Edge * Plans.EdgeOf(hero.id, task)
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

-- Calls "tell" with each change that is clear enough, and its gain. A change puts the hero "id" in "place" instead of the hero "other"; "from" is the place
-- that he leaves, nil if he was in reserve.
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

-- The heroes in reserve, the most useful first.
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

-- The change that gains most, nil if none is clear enough. Changes that concern the hero "wish" count more.
function Plans.Change(list, task, wish)
  return bestChange(list, worths(task), wish)
end

-- The best line-up that the player could send, after at most this many changes.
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

-- Returns two lists by place. signs: -1 for a hero with half his strength, 2 for one whom the rule favours, else 1. strengths: the factor of his strength
-- as text, empty where it is 1.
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

-- Whether the rule favours the hero in any row.
function Plans.CanGain(id, task)
  return math.max(Rules.GainOf(task.rule, id, 1), Rules.GainOf(task.rule, id, 2), Rules.GainOf(task.rule, id, 3)) > 0
end

-- The most obvious weakness of the line-up: the key of its text, and a name for it. Nil if no change is clear enough.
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

-- Describes a change in a few words.
function Plans.Name(change)
  return Texts.Get(change.from and "swapThem" or change.other and "bringHim" or "bringAlso", nameOf(change.id), change.other and nameOf(change.other))
end

-- Says that the rule favours a hero in a place. Nil if it favours him as much in the place that he leaves, or the hero whom he replaces.
local function whyRule(task, id, place, from, other)
  local before = from and Rules.GainOf(task.rule, id, Plans.RowOf(from)) or other and Rules.GainOf(task.rule, other, Plans.RowOf(place)) or 0
  if Rules.GainOf(task.rule, id, Plans.RowOf(place)) > before then
    return Texts.Get("whyRule", nameOf(id), GetTableData("RuleConfig", task.rule, "name"))
  end
end

-- Says how the hero in a place of the line-up does there.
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

-- Says why a hero is worth only half in a place; nil if he isn't.
local function whyHalf(id, place, fallen)
  if isSoft(id) and Plans.RowOf(place) == 1 then
    return Texts.Get(id == fallen and "whyFell" or "whyStruck", nameOf(id))
  end
  return not isSoft(id) and Plans.RowOf(place) == 3 and Texts.Get("whyLate", nameOf(id)) or nil
end

-- Says why a change helps. "fallen" is the first hero of the player's side who fell in the last fight, if any did.
function Plans.Why(change, task, fallen)
  local id, other = change.id, change.other
  local gain = whyRule(task, id, change.place, change.from, other) or change.from and whyRule(task, other, change.from, change.place)
  if gain then
    return gain
  elseif change.from then
    return whyHalf(other, change.place, fallen) or whyHalf(id, change.from) or Texts.Get("whySwap", nameOf(id))
  elseif not other then
    return Texts.Get("whyFree")
  elseif Plans.EdgeOf(id, task) >= .5 and Plans.EdgeOf(other, task) < .5 then
    return Texts.Get("whyElement", nameOf(id))
  elseif Player.HeroOf(id).level > Player.HeroOf(other).level then
    return Texts.Get(other == fallen and "whyFellWeak" or "whyLevel", nameOf(other), Player.HeroOf(other).level, nameOf(id), Player.HeroOf(id).level)
  end
  return whyHalf(other, change.place, fallen) or Texts.Get("whySwap", nameOf(id))
end

-- How close a line-up is to the best one, from 0 to 1. Steepness: a little more strength wins many more battles. Unfinished: the highest share shown
-- while a change would still help.
local Steepness, Unfinished = 7, .85

function Plans.Share(list, task)
  local values = worths(task)
  if not bestChange(list, values) then
    return 1
  end
  return math.min(Unfinished, (sumOf(list, values) / math.max(1, sumOf(bestOf(list, values), values))) ^ Steepness)
end
