-- Which monsters come in a stage, from where and how often. A land's monsters are in Data/Monsters, the ways in which they come in Data/Courses.

-- Courses that fit any land, for stages that name none.
local usual = { "road", "camp", "sides", "crowd", "shields", "scouts", "giant", "procession", "ambush", "all" }

local function usualOf(stage)
  return usual[(stage - 1) * 3 % #usual + 1]
end

-- The progress that waves bring per second at the beginning and at the end of a stage: the pause after a wave follows from it. In the sky there is less, as the
-- commander is alone.
local FirstPace, LastPace = 3.2, 5
local SkyPace = .5

-- By land: the share of that progress, in lands that bring enemies of their own. Fewer others come there, so that the player sees what the land is about.
local shares = { [5] = .4, [10] = .4, [20] = .4 }

local ShortestWait = 1.2

local function land(i)
  return 1000 + ((i - 1) % 20 + 1) * 10
end

local function has(id)
  return GetTableData("MonsterConfig", id) ~= nil
end

-- The monsters of a land that the letters in a course stand for. x is from the next land, y from the one before; the first land takes y from the second.
local function crew(i)
  local own = land(i)
  return { a = own + 1, b = own + 2, c = own + 3, d = has(own + 4) and own + 4 or own + 1, x = land(i + 1) + 1, y = land(i > 1 and i - 1 or 2) + 2 }
end

-- The skills by which another monster appears where one falls.
local heirs = { [44] = true, [45] = true, [67] = true, [68] = true, [71] = true }

-- The progress that a monster's death brings, with the one that appears in its place.
local function worthOf(id)
  local row = GetTableData("MonsterConfig", id)
  local worth = row.progress
  for _, skill in ipairs(row.skills) do
    if heirs[skill] then
      worth = worth + GetTableData("MonsterConfig", GetTableData("SkillConfig", skill, "args")[1], "progress")
    end
  end
  return worth
end

local function fill(course, who, groups, share)
  local number, many = 0, Battles.Current().many or 1
  for line in GetTableData("CourseConfig", course):gmatch("[^\n]+") do
    local from, nextWave, gates, crowd, times, pause, warns = line:match("(%d+) (%d+) | ([%d ]-) ?%+? | ([%w ]+) | (%d+) (%S+)(.*)")
    local monsters, worth = {}, 0
    for one in crowd:gmatch("%w+") do
      local monster = who[one] or tonumber(one)
      monsters[#monsters + 1] = monster
      worth = worth + worthOf(monster)
    end
    number, from = number + 1, tonumber(from)
    times, pause, worth = math.ceil(times / many), pause * many, worth * many
    local pace = (FirstPace + (LastPace - FirstPace) * from / 100) * (share or 1)
    local rest = math.max(ShortestWait, worth * times / pace - (times - 1) * pause)
    local again = line:find("+", 1, true) and 2 or 1
    groups:Add(MonsterGroup(number, gates:gsub(" ", ";"), table.concat(monsters, ";"), times, again, pause,
      tonumber(nextWave), number == 1 and 0 or 100, rest, from, warns:find("!", 1, true) ~= nil))
  end
end

-- When this many enemies are left, the next wave comes after this many seconds at the latest, so that the player needn't wait.
local Breath, Left = 1, 1

Waves = {}

function Waves.FollowDeaths(battle)
  battle.events:Add("UnitDead", BattleAction_BattleUnit(function()
    if battle.summonTrigger and battle.summonRestTime > Breath and battle.campUnitsDic[battle.enemyCamp].Count <= Left then
      battle.summonRestTime = Breath
    end
  end))
end

function getMonsterGroups(stage, groups)
  local row = GetTableData(ModeRules.Current.StageTable, stage)
  fill(row.course or usualOf(stage), crew(row.bigStageId), groups, shares[row.bigStageId])
end

-- The monsters of the sky, by fifty stages each: a flock of small ones follows a larger one.
local isles = {
  { a = 1121, b = 1152, c = 1172 },
  { a = 1152, b = 1052, c = 1062 },
  { a = 1052, b = 1121, c = 1172 },
  { a = 1062, b = 1153, c = 1172 },
}
local flights = { "skeins", "storm" }

function getSkyPVEGroups(stage, groups)
  fill(flights[stage % #flights + 1], isles[math.ceil(stage / 50)], groups, SkyPace)
end

-- Herds run across the plain, from the right and from the left in turn: one animal leads, two follow, one comes last. A thief runs before some herds. Each
-- kill gives points and a little more time.
local herds, Thief = { 1012, 1021, 1173, 1191 }, 901
local Herds, Pause, Lead = 16, 3.2, .8
local places = { { row = 1, later = 0 }, { row = 0, later = .5 }, { row = 2, later = .5 }, { row = 1, later = 1 } }

function getHuntGroups(hunt, groups)
  for herd = 1, Herds do
    local came, side = (herd - 1) * Pause + .5, herd % 2
    if herd % 6 == 2 then
      groups:Add(HuntGroup(herd * 5, came, Thief, 2 - side, 20, 2))
    end
    for i, place in ipairs(places) do
      groups:Add(HuntGroup(herd * 5 + i, came + Lead + place.later, herds[(hunt + herd) % #herds + 1], place.row * 2 + 2 - side, 10, .5))
    end
  end
end
