-- What the town adds to the next battle: each building lifts one value, by some percent for its level and one more for each guard.

Houses = {}

-- By building: the value that it lifts, and its icon. Values that decide little in a fight have a factor, so that the player notices the lift.
Houses.lifts = {
  [2] = { "wallLife", "tower/gold" }, [3] = { "life", "heart/red" }, [4] = { "shots", "gun/gold" }, [5] = { "attack", "sword/red" },
  [6] = { "dicePrizes", "gift/gold" }, [7] = { "magic", "star/violet" }, [8] = { "mana", "drop/blue" }, [9] = { "cardPower", "book/violet" },
  [10] = { "fairies", "butterfly/teal", 2 }, [11] = { "dexterity", "bolt/gold" }, [12] = { "experience", "up/green", 2 }, [13] = { "progress", "boot/teal" },
}

-- Numbers of buildings: the hall, beyond which no house grows; the wall; the house of dice, whose prizes the server calculates in the same way.
Houses.Hall, Houses.Wall, Houses.Dice = 1, 2, 6

-- Percent by level. The first levels add most, so that a new player notices each of them. Balance.Built makes the enemies as much stronger.
local gains = { [0] = 0, 2, 8, 12, 15, 18, 20, 22, 24, 26, 28 }

function Houses.Percent(id, level, guards)
  if id == Houses.Dice then
    return level * 20 + guards * 10
  end
  return (gains[math.min(level, #gains)] + guards) * (Houses.lifts[id][3] or 1)
end

-- The factor by which the town lifts a value on the player's side.
function Houses.Lift(what)
  for id, lift in pairs(Houses.lifts) do
    local building = lift[1] == what and Player.buildings[id]
    if building then
      return 1 + Houses.Percent(id, building.level, #building.guards) / 100
    end
  end
  return 1
end

-- How many levels a building can show between two of its appearances: a flag, lanterns, flowers, another flag.
local MostGains = 4

-- The figure of a building at its level; before it stands, that of its first level.
function Houses.Figure(building)
  if building.id == Houses.Wall then
    return building.level > 1 and "gate+wall" .. math.min(building.level - 1, MostGains) or "gate"
  end
  local look, gains = getBuildingItemConfig(building.id, math.max(1, building.level)).model, Houses.Gains(building)
  return GetTableData("BuildingConfig", building.id, "key"):lower() .. look .. (gains > 0 and "+dress" .. gains or "")
end

function Houses.Gains(building)
  return math.min(MostGains, Town.SinceLook(building))
end

-- Says how the last level has changed what the building looks like.
function Houses.News(building)
  local since = Town.SinceLook(building)
  return Texts.Get(building.id == Houses.Wall and "newWall" or since == 0 and "newHouse" or "newAtHouse" .. math.min(since, MostGains + 1))
end

function Houses.Name(id)
  return Texts.Get("house" .. GetTableData("BuildingConfig", id, "key"))
end
