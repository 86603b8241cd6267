-- Which monsters come in a stage, from where and how often. A land's monsters are in Data/Monsters; how a stage unfolds is one of ten courses.

-- Courses. A line is a wave: share of progress from which on it can be drawn, the wave that must follow it (0 for none) | gates, "+" for another
-- one each time | who | times, seconds between | "!" when it is announced. Those of the gates 1 to 3 stand in the field at once, 7 to 10 lie far
-- apart. Who: a b c are the land's own, d hatches or grows (else a), x comes from the land ahead, y from the one behind.
-- The first line opens the stage and doesn't come again.
local courses = {
  -- Along the road.
  [[0 2 | 4 5 6 | a a | 2 1.5
    1 3 | 4 6 | a b | 2 1.5
    1 0 | 5 | b b | 2 1.2
    25 0 | 4 5 6 + | a a b | 2 1.5
    50 0 | 4 6 | c a | 2 2
    75 0 | 5 | c b b | 2 2 | !]],
  -- A camp lies across the way; then its relief comes.
  [[0 2 | 1 2 3 + | a a | 3 .1
    1 3 | 5 | b b | 2 2
    1 0 | 4 6 + | a a | 2 1
    30 4 | 4 5 6 | c | 2 2.5
    30 0 | 5 | d a a | 2 1.5
    70 0 | 4 6 | b b c | 2 2 | !]],
  -- From both sides in turn.
  [[0 2 | 7 | a a | 2 1
    1 1 | 10 | a a | 2 1
    15 4 | 7 | b b | 2 1
    15 3 | 10 | b b | 2 1
    50 6 | 7 | c a | 2 1.5 | !
    50 5 | 10 | c a | 2 1.5]],
  -- A crowd, and a long breath.
  [[0 0 | 4 5 6 + | a a a | 3 .8
    1 0 | 7 8 9 10 + | a a | 4 .7
    35 0 | 4 5 6 + | d d b | 3 .8
    65 0 | 7 8 9 10 + | b a a | 3 .8 | !]],
  -- Shields in front, arrows behind.
  [[0 2 | 5 | b b | 1 1
    1 0 | 4 6 + | a a | 2 1
    20 4 | 5 | b b | 1 1
    20 0 | 4 6 + | c | 2 1.2
    60 6 | 4 5 6 + | b b | 2 1 | !
    60 0 | 5 | c c | 1 1]],
  -- Scouts of the next land ride ahead.
  [[0 2 | 8 9 | a | 2 1
    1 3 | 4 6 + | x x | 2 1
    1 0 | 5 | b a a | 1 1
    40 5 | 7 10 + | x a | 3 1
    40 0 | 4 6 | c b | 1 1
    75 0 | 5 | x x c | 2 1.5 | !]],
  -- Something large, announced, and small ones at its feet.
  [[0 0 | 4 6 + | a a | 3 1
    10 3 | 5 | c | 1 1 | !
    10 0 | 4 6 + | a a | 2 1
    45 5 | 5 | c | 1 1 | !
    45 0 | 7 10 + | b b | 2 1
    80 0 | 4 5 6 | c c | 1 1 | !]],
  -- A procession that always comes in the same order.
  [[0 2 | 4 | a a | 2 1
    1 3 | 5 | b b | 2 1
    1 4 | 6 | c | 2 1.5
    1 5 | 5 | d a | 2 1
    1 2 | 4 | a b | 2 1]],
  -- They lie in wait between old enemies.
  [[0 2 | 1 3 + | d b | 2 .1
    1 0 | 4 5 6 + | a | 4 .8
    1 0 | 4 6 | y y | 2 1
    35 0 | 1 2 3 | b b | 1 1 | !
    60 0 | 7 8 9 10 + | y a | 3 1
    60 0 | 5 | c b | 2 1.5 | !]],
  -- All that the land has, and more of it each time.
  [[0 2 | 1 2 3 + | a | 3 .1
    1 0 | 4 5 6 + | a b | 2 1
    30 0 | 7 8 9 10 + | b b | 2 1
    50 0 | 4 5 6 + | c a a | 2 1.5 | !
    75 0 | 4 5 6 + | c b d | 2 1.5 | !]],
}

-- Progress that comes per second, at first and at the end of a stage. The wait after a wave follows from it. In the sky the commander is alone.
local FirstPace, LastPace = 3.2, 5
local SkyPace = .5

-- A flock comes from all over the sky, some here and some there.
local Everywhere = "4 5 6 7 10"
local ShortestWait = 1.2

local function land(i)
  return 1000 + ((i - 1) % 20 + 1) * 10
end

local function has(id)
  return GetTableData("MonsterConfig", id) ~= nil
end

-- Who the letters are in a land. There is none behind the first.
local function crew(i)
  local own = land(i)
  return { a = own + 1, b = own + 2, c = own + 3, d = has(own + 4) and own + 4 or own + 1, x = land(i + 1) + 1, y = land(i > 1 and i - 1 or 2) + 2 }
end

-- Who stands up where one of them falls, by the skill that it has for it.
local heirs = { [44] = true, [45] = true, [67] = true, [68] = true, [71] = true }

-- Steps toward the boss that it brings, with whoever comes after it.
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
  local number, flock = 0, Battles.Current().flock or 1
  for line in courses[course]:gmatch("[^\n]+") do
    local from, nextWave, gates, crowd, times, pause, warns = line:match("(%d+) (%d+) | ([%d ]-) ?%+? | ([%a ]+) | (%d+) (%S+)(.*)")
    local monsters, worth = {}, 0
    for letter in crowd:gmatch("%a") do
      monsters[#monsters + 1] = who[letter]
      worth = worth + worthOf(who[letter])
    end
    number, from, times, pause = number + 1, tonumber(from), tonumber(times), tonumber(pause)
    local pace = (FirstPace + (LastPace - FirstPace) * from / 100) * (share or 1)
    local rest = math.max(ShortestWait, worth * times / pace - (times - 1) * pause)
    local again = line:find("+", 1, true) and 2 or 1
    if flock > 1 then
      times, pause, gates, again = times * flock, pause / flock, Everywhere, 2
    end
    groups:Add(MonsterGroup(number, gates:gsub(" ", ";"), table.concat(monsters, ";"), times, again, pause,
      tonumber(nextWave), number == 1 and 0 or 100, rest, from, warns:find("!", 1, true) ~= nil))
  end
end

-- Each land begins elsewhere in the list, and those from the eleventh on leave out two each time: neither two stages in a row nor the same stage
-- of two lands are alike.
function CourseOf(stage)
  local big, step = GetTableData(ModeRules.Current.StageTable, stage, "bigStageId"), (stage - 1) % 10
  return (step * (big > 10 and 3 or 1) + (big - 1) * 3) % #courses + 1
end

function getMonsterGroups(stage, groups)
  fill(CourseOf(stage), crew(GetTableData(ModeRules.Current.StageTable, stage, "bigStageId")), groups)
end

-- What flies or shoots, from isle to isle.
local isles = {
  { a = 1052, b = 1121, c = 1153, d = 1101, x = 1152, y = 1172 },
  { a = 1152, b = 1172, c = 1123, d = 1151, x = 1121, y = 1052 },
  { a = 1121, b = 1062, c = 1172, d = 1173, x = 1171, y = 1152 },
  { a = 1062, b = 1152, c = 1063, d = 1101, x = 1193, y = 1172 },
}

function getSkyPVEGroups(stage, groups)
  fill((stage - 1) * 3 % #courses + 1, isles[math.ceil(stage / 50)], groups, SkyPace)
end

-- One after the other across the field. Whoever is caught gives points and a little more time; every fifth is a thief.
local Thief = 901

function getHuntGroups(hunt, groups)
  for i = 1, 60 do
    local isThief = i % 5 == 0
    local monster = isThief and Thief or land(hunt + math.floor(i / 10)) + i % 3 + 1
    groups:Add(HuntGroup(i, i * .7, monster, i % 4 + 1, isThief and 30 or 10, isThief and 1.5 or .5))
  end
end
