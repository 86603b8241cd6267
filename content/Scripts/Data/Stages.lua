-- Where battles take place and against whom: the campaign of twenty chapters with ten stages, and thirty steps of every other mode.
-- A battle's map is a row of SceneInfoConfig: the pictures of its ground and its wall, and its music.

local Steps, Chapters, Stages = 30, 20, 10

local maps = { "Stage001", "Stage002", "Stage003", "Stage004", "Stage005", "Stage006", "Stage007", "Stage008" }
local places = {
  { "Meadow", "草原" }, { "Autumn Woods", "秋林" }, { "Desert", "沙漠" }, { "Shore", "海岸" }, { "Snowfield", "雪原" }, { "Ruins", "废墟" },
  { "Volcano", "火山" }, { "Crypt", "墓穴" },
}
local isles = { { "Cloud Isles", "云岛" }, { "Wind Isles", "风岛" }, { "Storm Isles", "雷岛" }, { "Star Isles", "星岛" } }
local times = { { "The ", "" }, { "The Burning ", "燃烧的" }, { "The Silent ", "寂静的" } }

local function round(i, count)
  return (i - 1) % count + 1
end

local function boss(i)
  return 3000 + round(i, 20)
end

-- A row for each of so many.
local function rows(count, make)
  local list = {}
  for i = 1, count do
    list[i] = make(i)
  end
  return list
end

local function scene(ground, wall, music)
  return { ground = ground, wall = wall, music = music, wallParticle = "Wall_Hit" }
end

local big = rows(Chapters, function(i)
  local time, place = times[math.ceil(i / #places)], places[round(i, #places)]
  local ids = rows(Stages, function(k) return (i - 1) * Stages + k end)
  return {
    map = maps[round(i, #maps)], monsterLevelPlus = math.floor(8 * (i - 1) ^ 0.5), containSmallStageid = table.concat(ids, ";"),
    name = Texts.Either(time[1] .. place[1], time[2] .. place[2]),
  }
end)

-- The last stage of a chapter has the chapter's own boss, the others have those of the chapters around.
local function stage(id)
  local chapter, step = math.ceil(id / Stages), round(id, Stages)
  return {
    name = chapter .. "-" .. step, bigStageId = chapter, monsterLevel = 1 + math.floor(step * 0.7), bossDebutPos = 2,
    bossID = boss(step == Stages and chapter or chapter + step), stopMoveBg = step == Stages,
  }
end

local function difficulty(english, chinese, plus)
  return { name = Texts.Either(english, chinese), monsterLevelPlus = plus }
end

return {
  StageDifficultyConfig = { difficulty("Normal", "普通", 0), difficulty("Hard", "困难", 80), difficulty("Nightmare", "噩梦", 160) },
  StageBigConfig = big,
  StageSmallConfig = rows(Chapters * Stages, stage),

  SkyStageBigConfig = rows(Chapters, function(i)
    local name = isles[math.ceil(i / Chapters * #isles)]
    return { map = "Map_Sky", name = Texts.Either(name[1], name[2]), monsterLevels = { i * 2 - 1, i * 2 + 59, i * 2 + 119 } }
  end),
  SkyStageSmallConfig = rows(Chapters * Stages, stage),

  StageChallengeConfig = rows(Steps, function(i)
    return { bigStageId = round(i, Chapters), monsterLevel = i * 2, bossId = boss(i), skillAdd = i > 20 and "99;49" or "", skillRemove = "" }
  end),
  PeakHardChallengeConfig = rows(Steps, function(i)
    return { bigStageId = round(i + 4, Chapters), monsterLevel = i * 3, bossId = boss(i + 7), skillAdd = i > 10 and "49" or "", skillRemove = "", costTime = 60, deadNum = 2 }
  end),
  AbyssConfig = rows(Steps, function(i) return { monsterLv = i * 2, monsterId = boss(i + 3) } end),
  HuntConfig = rows(Steps, function(i) return { monsterLv = i * 2, monsterId = boss(i + 11) } end),
  FestivalStageConfig = rows(Steps, function(i) return { map = round(i * 2 + 1, Chapters), level = i * 2, bossID = boss(i + 5), bossDebutPos = 2 } end),

  -- Modes whose opponents the scripts name themselves.
  AdventureConfig = rows(Steps, function(i)
    return { level = i * 2, map = maps[round(i + 3, #maps)], monsters = rows(9, function(k) return 1000 + round(i + k, 6) * 100 + round(i * k, 10) end) }
  end),
  GodTowerConfig = rows(Steps, function(i) return { level = i * 2, map = maps[round(i + 7, #maps)], bossId = boss(i + 9), isLeader = i % 5 == 0 } end),
  WorldBossConfig = rows(Steps, function(i) return { level = i * 3, map = maps[round(i + 6, #maps)], bossId = boss(i + 13) } end),

  SceneInfoConfig = {
    Stage001 = scene("meadow", "stone"),
    Stage002 = scene("autumn", "stone"),
    Stage003 = scene("desert", "sand", "battle_desert"),
    Stage004 = scene("shore", "sand", "battle_shore"),
    Stage005 = scene("snow", "ice", "battle_snow"),
    Stage006 = scene("ruins", "dark", "battle_dark"),
    Stage007 = scene("volcano", "dark", "battle_dark"),
    Stage008 = scene("crypt", "dark", "battle_dark"),
    Stage015 = scene("garden", "stone"),
    Map_Arena = scene("garden", "stone"),
    Map_Abyss = scene("crypt", "dark", "battle_dark"),
    Map_Sky = scene("sky", "ice", "battle_snow"),
  },
}
