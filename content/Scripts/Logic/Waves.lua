-- Which monsters come in a stage, from where and how often: by rule from the stage's number, harder toward its end.

-- Places from which monsters walk in. Those at the first three would stand in the field at once.
local FirstPlace, Places = 4, 6

-- Share of progress from which on | how many kinds, how many at once | times, seconds between | seconds after | weight | warning
local waves = {
  { 0, 1, 2, 3, 1.2, 2, 100, false },
  { 0, 2, 3, 2, 1.5, 2.5, 100, false },
  { 15, 1, 4, 2, 1.2, 3, 80, false },
  { 30, 2, 3, 3, 1, 3, 80, false },
  { 45, 3, 5, 1, 1, 3, 70, false },
  { 60, 2, 5, 2, 1.5, 4, 60, true },
  { 75, 3, 5, 2, 1, 4, 50, true },
}

-- In the order in which the stages bring them; giants and elders keep for the end of each.
local kinds, Giant, Elder = { 1, 2, 5, 3, 8, 4, 9, 7 }, 6, 10

local function monsterOf(stage, i, isHard)
  local family = (stage * 2 + i + 3) % 6 + 1
  local known = math.min(#kinds, 2 + math.floor(stage / 4))
  local kind = isHard and (i % 2 == 0 and Giant or Elder) or kinds[(stage + i * 3) % known + 1]
  return 1000 + family * 100 + kind
end

local function fill(stage, groups)
  for i, wave in ipairs(waves) do
    local from, kinds, count, times, pause, rest, weight, warns = table.unpack(wave)
    local monsters, places = {}, {}
    for k = 1, count do
      monsters[k] = monsterOf(stage, i + k % kinds, warns and k == 1)
    end
    for k = 1, 4 do
      places[k] = (stage + i + k) % Places + FirstPlace
    end
    groups:Add(MonsterGroup(i, table.concat(places, ";"), table.concat(monsters, ";"), times, 2, pause, 0, weight, rest, from, warns))
  end
end

getMonsterGroups = fill
getSkyPVEGroups = fill

-- One after the other across the field. Whoever is caught gives points and a little more time; every fifth is a rare one.
function getHuntGroups(hunt, groups)
  for i = 1, 60 do
    local isRare = i % 5 == 0
    local monster = 1000 + ((hunt + i) % 6 + 1) * 100 + (isRare and 10 or (hunt + i * 3) % 5 + 1)
    groups:Add(HuntGroup(i, i * .7, monster, i % 4 + 1, isRare and 30 or 10, isRare and 1.5 or .5))
  end
end
