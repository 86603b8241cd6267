-- Which rule holds in a battle: the tower has one for each floor, some battles have another one every day, and the world's boss always the same.

Rules = {}

local function ofDay(list, offset)
  return function()
    local rules = GetTableData(list)
    return rules[(Player.day + offset) % #rules + 1]
  end
end

local byMode = {
  godTower = function(floor) return GetTableData("TowerRules", floor) end,
  worldPVE = function() return 20329 end,
  guardWall = ofDay("WallRules", 0), guild = ofDay("WallRules", 4),
  peakHero = ofDay("MatchRules", 0), worldPVP = ofDay("MatchRules", 5),
}

-- Its number, or nil. Only the tower asks for a floor.
function Rules.Of(mode, floor)
  return byMode[mode] and byMode[mode](floor)
end

-- In the battle that runs, or is being made.
function Rules.Now()
  return Rules.Of(Battles[GameData.BattleMode + 1].mode, GameData.godTowerRoomId)
end

-- Life and damage mean something else at every level.
local function numbersOf(row)
  local numbers = {}
  for i, number in ipairs(row.args) do
    numbers[i] = row.grows and math.floor(number * Balance.Growth(Player.level)) or number
  end
  return numbers
end

-- What it means, in a sentence.
function Rules.Line(id)
  local row = GetTableData("RuleConfig", id)
  local numbers = numbersOf(row)
  return (row.text[Texts.Language()]:gsub("{(%d)}", function(i) return TransLateNumberToGString(math.abs(numbers[tonumber(i)])) end))
end

-- Somebody has to carry it.
function Rules.Give(unit, id)
  if id then
    local skill = getSkillDataByIDAndLV(id, 1)
    skill.args = numbersOf(GetTableData("RuleConfig", id))
    unit.skills:Add(skill)
  end
end
