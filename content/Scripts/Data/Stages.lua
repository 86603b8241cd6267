-- Where battles take place and against whom: twenty lands with ten stages each, and thirty steps of every other mode.
-- A battle's map is a row of SceneInfoConfig: the pictures of its ground, of the ground on a card and of the wall, and its music.

require "Logic/Lines"
require "Logic/Balance"

local monsters = require("Data/Monsters").MonsterConfig
local tales = require("Data/Tales").TaleConfig

local Steps, Stages = 30, 10

-- What the ids of a land's lord and his two captains have above the land's number, in Data/Monsters.
local Lord, Captain, SecondCaptain = 3000, 3100, 3200
local VoidStar, Chaos = 3301, 3302

local function scene(ground, wall, music, view)
  return { ground = ground, view = view or ground, wall = wall, music = music, wallParticle = "Wall_Hit" }
end

local scenes = {
  Stage002 = scene("wood", "moss"),
  Stage015 = scene("trial", "stone"),
  Map_Arena = scene("arena", "stone"),
  Map_Peak = scene("summit", "ice", "battle_snow"),
  Map_World = scene("nightfair", "brass"),
  Map_Rival = scene("crater", "bone", "battle_desert"),
  Map_Tower = scene("tower", "ice", "battle_dark"),
  Map_Chase = scene("plains", "sand", "battle_desert"),
  Map_Abyss = scene("chasm", "dark", "battle_dark"),
  Map_Harbour = scene("harbour", "sand", "battle_shore"),
  Map_Cloud = scene("sky", "ice", "battle_snow", "isles"),
  Map_Wind = scene("windsky", "ice", "battle_shore", "isles"),
  Map_Storm = scene("stormsky", "ice", "battle", "isles"),
  Map_Star = scene("starsky", "ice", "battle_dark", "isles"),
  Map_Duel = scene("duel", "ice", "battle_desert"),
}

-- A line: name | ground, wall, music | the bad weather | cards that are good there, the best first | the factors for the life of bosses and for the progress
-- that a
-- kill brings: less in lands whose rule brings progress, too, or where the boss would come too soon. The land's monsters are in Data/Monsters, its tale is in
-- Data/Tales.
local lands = {}
Lines.Each([[
Meadow/草原 | meadow stone battle | rain | 104 4 | 1 .66
Autumn Woods/秋林 | autumn stone battle | rain | 102 109 | .82 .86
Amber Desert/琥珀沙漠 | desert sand battle_desert | sandstorm | 207 113 | .95 .88
Lighthouse Shore/灯塔海岸 | shore sand battle_shore | rain | 210 116 | .57 1
Snowfield/雪原 | snow ice battle_snow | blizzard | 225 105 | .82 .65
Silent Ruins/寂静废墟 | ruins dark battle_dark | rain | 379 216 | .82 .95
Volcano/火山 | volcano dark battle_dark | ash | 381 220 | .82 1
Crypt/墓穴 | crypt dark battle_dark | sparks | 118 123 | .62 .45
Glowcap Hollow/荧菇谷 | glowcap moss battle_shore | sparks | 117 233 | .82 .68
Slime Springs/史莱姆泉 | springs coral battle_shore | bubbles | 201 383 | 1.37 .25
Old Quarry/旧采石场 | quarry sand battle_desert | sandstorm | 323 313 | .82 .7
Moonlit Gorge/月光峡谷 | gorge dark battle_dark | rain | 325 322 | .6 1
Masquerade Garden/假面花园 | masquerade brass battle | petals | 396 209 | .5 1
Black Fen/黑沼泽 | fen moss battle_dark | rain | 404 328 | .82 .68
Lantern Glade/灯火林 | glade stone battle_snow | petals | 307 331 | .82 1
Rusted Forge/锈铁锻炉 | forge brass battle_desert | ash | 344 347 | .46 1.15
Storm Heights/风暴高地 | heights ice battle | rain | 116 353 | 1.1 .65
Thornwild/荆棘荒野 | thornwild moss battle | maples | 340 376 | .55 .85
Cinder Plain/灰烬平原 | cinder bone battle_desert | ash | 390 350 | 1.15 .6
Last Gate/最后之门 | lastgate bone battle_dark | ash | 363 406 | 1.64 .4
]], function(named, look, weather, cards, worth)
  local bosses, kills = table.unpack(Lines.Words(worth))
  lands[#lands + 1] = {
    name = Lines.Text(named), map = ("Land%02d"):format(#lands + 1), weather = weather, cards = Lines.Words(cards), bosses = bosses, kills = kills,
  }
  scenes[lands[#lands].map] = scene(table.unpack(Lines.Words(look)))
end)

-- By hour: the percentages of red, green and blue that remain.
local hours = Lines.Known {}
Lines.Each([[
dawn | 100 92 86
day | 100 97 88
noon | 100 100 100
mist | 80 86 88
grey | 78 82 92
evening | 100 94 87
dusk | 78 66 88
night | 56 60 86
gloom | 82 70 78
dark | 40 44 66
bitten | 64 54 58
halved | 53 46 54
sliver | 43 39 53
crumb | 34 32 50
eaten | 25 26 46
]], function(hour, light)
  hours[hour] = Lines.Words(light)
end)

-- The light in a land at an hour. Dark lands keep most of their light. In cold ones it is always bluish: on snow, even at sunset, and at the springs, where
-- pink slimes must stand out.
local function lightOf(hour, land)
  local place, light = scenes[land.map], {}
  local isCold = place.ground == "snow" or place.ground == "springs"
  local least = place.music == "battle_dark" and 70 or isCold and 30 or 0
  for i, share in ipairs(hour) do
    light[i] = least + (100 - least) * share / 100
  end
  if isCold then
    local dim, bright = math.min(table.unpack(light)), math.max(table.unpack(light))
    light = { dim, (dim + bright) / 2, bright }
  end
  return light
end

local function round(i, count)
  return (i - 1) % count + 1
end

-- Makes a list with this many rows.
local function rows(count, make)
  local list = {}
  for i = 1, count do
    list[i] = make(i)
  end
  return list
end

-- One of the three bosses of a land.
local function boss(i, land)
  return ({ Captain, SecondCaptain, Lord })[round(i, 3)] + round(land, #lands)
end

-- By stage: the level of the monsters, with straight lines between these points. What a player uses gains a level every four or five stages, if he spends what
-- he wins (Players.PriceAt on the server); the monsters stay a little ahead. In the first land the player learns: without buying anything he gets through it,
-- but not much farther.
local climb = { { 1, 1 }, { 2, 2 }, { 4, 2.7 }, { 5, 3 }, { 10, 3.4 }, { 12, 4.7 }, { 16, 6.7 }, { 25, 11.2 }, { 200, 68 } }

local function levelAt(stage)
  return Balance.Between(climb, stage)
end

-- The rows of the other modes. Opponents there have the level of what the player uses at that step; Data/Modes has the share of life and strength that they
-- keep.
local modes = {}
for _, row in ipairs(require("Data/Modes").ModeConfig) do
  modes[row.mode] = row
end

local function levelOfStep(mode, i)
  return math.floor(Balance.MeanAt(modes[mode].stageAt(i)) + .5)
end

local big = rows(#lands, function(i)
  local ids = rows(Stages, function(k) return (i - 1) * Stages + k end)
  return { map = lands[i].map, monsterLevelPlus = math.floor(levelAt(ids[1])) - 1, containSmallStageid = table.concat(ids, ";"), name = lands[i].name, cards = lands[i].cards,
    bosses = lands[i].bosses, kills = lands[i].kills }
end)

-- Bosses walk in from gate 2. Those who change behind a shield before they move appear at gate 1, in full view.
local Shielded = 1014

local function gateOf(id)
  return monsters[id].debut == Shielded and 1 or 2
end

local leaders = Lines.Known {}
for id, row in pairs(monsters) do
  if row.isBoss then
    leaders[row.figure] = id
  end
end

-- By stage, one land a line: the percentage of their strength that the enemies have, so that a player who takes his time wins most stages. "Soak stages" finds
-- it.
local even = {}
for share in ([[
36 50 47 46 56 46 47 46 29 61
78 64 95 87 88 56 81 56 81 72
164 147 129 162 140 159 184 148 155 163
114 113 99 115 112 104 103 106 103 124
67 52 66 74 65 70 60 67 71 78
75 86 95 94 81 83 75 89 86 99
73 84 75 80 85 80 78 78 89 82
103 73 74 80 95 91 79 95 94 88
71 129 134 67 83 91 147 103 202 60
163 68 81 188 81 120 148 64 145 88
81 91 79 95 86 86 97 98 93 93
102 98 80 101 78 87 72 102 92 90
180 171 149 171 171 169 192 177 182 174
76 81 77 126 76 68 108 82 111 87
84 98 90 81 79 98 95 95 105 103
142 130 122 144 122 133 124 124 137 112
84 91 91 79 70 100 85 78 76 100
129 131 87 125 134 125 85 135 123 133
75 81 73 77 76 100 69 72 79 156
100 105 92 105 82 38 117 79 104 89
]]):gmatch("%d+") do
  even[#even + 1] = tonumber(share)
end

-- What becomes of the leader in the closing picture, if the tale doesn't say it. In turn, the picture shows the land's own thing, two monsters carry him off,
-- and he rolls away in something round. The tale of the first land says it for each stage.
local roundThings = { [2] = "pumpkin", [5] = "great_snowball", [11] = "statuehead" }

local function finaleOf(told, chapter, step)
  if told.finale or chapter == 1 then
    return told.finale
  elseif step % 3 == 2 then
    return "carried " .. monsters[1000 + chapter * 10 + 2].figure
  elseif step % 3 == 0 then
    return "rolled " .. (roundThings[chapter] or "barrel")
  end
end

local function stage(id)
  local chapter, step = math.ceil(id / Stages), round(id, Stages)
  local land, told = lands[chapter], tales[chapter][step]
  local bossID = leaders[told.leader]
  return {
    name = told.name, text = told.text, icon = told.icon, word = told.word, ending = told.ending, outcome = tales[chapter].outcome, course = told.course, finale = finaleOf(told, chapter, step),
    light = lightOf(hours[told.hour], land), air = told.isBad and land.weather or "", ground = told.ground or scenes[land.map].ground,
    bigStageId = chapter, bossID = bossID, even = even[id], bossDebutPos = gateOf(bossID), stopMoveBg = step == Stages,
    -- The last stage of a land, that of its lord, has stronger monsters.
    monsterLevel = math.floor(levelAt(id) + .5) + (step == Stages and 1 or 0) - big[chapter].monsterLevelPlus,
  }
end

-- might: the factor for all enemies, because the player knows the lands by then.
local function difficulty(english, chinese, plus, might)
  return { name = Texts.Either(english, chinese), monsterLevelPlus = plus, might = might }
end

-- The maps of the sky isles, and their bosses, who can fly.
local skies = { "Map_Cloud", "Map_Wind", "Map_Storm", "Map_Star" }
local flyers = { 3202, 3012, 3107, 3015, 3117, 3205, 3003, 3115 }

-- She strikes hardest of them, at somebody who is alone and full of her moths' dust: all who come with her are two levels lower. In the first steps all are one
-- level lower: the player still learns to fly.
local LadyOfMoths, FirstFlights = 3015, 3

local function skyLevel(land)
  return levelOfStep("skyPVE", (land - 1) * Stages + 1)
end

local function skyStage(id)
  local row = stage(id)
  row.bossID = flyers[round(id, #flyers)]
  row.bossDebutPos, row.word, row.ground, row.finale = gateOf(row.bossID), nil, nil, nil
  row.monsterLevel = levelOfStep("skyPVE", id) - skyLevel(math.ceil(id / Stages)) - (row.bossID == LadyOfMoths and 2 or id <= FirstFlights and 1 or 0)
  return row
end

-- Nine heroes alone can't stop a boss who grows stronger with each blow, or one with a whole circus: another captain of the same land takes the place.
local MoonSwallower, Ringmaster = 3120, 3213

local function bossForNine(i, land)
  local id = boss(i, land)
  return id == MoonSwallower and boss(2, land) or id == Ringmaster and boss(1, land) or id
end

-- The Candle King's shields are shares of his life, and the world's boss has so much of it that nobody would break them: another captain of the same land takes
-- the place.
local CandleKing = 3215

local function bossOfWorld(i)
  local id = i % 6 == 0 and VoidStar or boss(i, i + 12)
  return id == CandleKing and boss(1, i + 12) or id
end

-- All bosses of these races that fight at close range.
local function bossesOf(races)
  local list = {}
  for i = 1, 3 * #lands do
    local id = boss(i, math.ceil(i / 3))
    local row = monsters[id]
    if races:find(row.races[1]) and row.reach == 0 then
      list[#list + 1] = id
    end
  end
  return list
end

-- The bosses of hunts are animals.
local prey = bossesOf("beast")

-- The bosses of the abyss are demons and undead. Two are left out, as the commander is alone there: one puts him to sleep, the other can't be found in his
-- smoke.
local Nightmare, ImpDuke = 3212, 3013
local deep = {}
for _, id in ipairs(bossesOf("demon undead")) do
  if id ~= Nightmare and id ~= ImpDuke then
    deep[#deep + 1] = id
  end
end
table.insert(deep, 8, Chaos)

-- Nine monsters from a land and the next two, of the first and the third kind. Those that fight at close range stand in front.
local function company(land)
  local ids = rows(9, function(k) return 1000 + round(land + k % 3, #lands) * 10 + (k % 2 == 0 and 3 or 1) end)
  table.sort(ids, function(a, b) return monsters[a].reach ~= monsters[b].reach and monsters[a].reach < monsters[b].reach or monsters[a].reach == monsters[b].reach and a < b end)
  return ids
end

return {
  StageDifficultyConfig = { difficulty("Normal", "普通", 0, 1), difficulty("Hard", "困难", 59, 1.4), difficulty("Nightmare", "噩梦", 118, 1.5) },
  StageBigConfig = big,
  StageSmallConfig = rows(#lands * Stages, stage),

  SkyStageBigConfig = rows(#lands, function(i)
    return { map = skies[math.ceil(i / #lands * #skies)], monsterLevels = { skyLevel(i), skyLevel(i) + 60, skyLevel(i) + 120 } }
  end),
  SkyStageSmallConfig = rows(#lands * Stages, skyStage),

  StageChallengeConfig = rows(Steps, function(i)
    return { bigStageId = round(i + 8, #lands), monsterLevel = levelOfStep("hard", i), bossId = boss(i, i + 8), skillAdd = i > 20 and "99;49" or "", skillRemove = "" }
  end),
  PeakHardChallengeConfig = rows(Steps, function(i)
    return { bigStageId = round(i + 4, #lands), monsterLevel = levelOfStep("peakHard", i), bossId = bossForNine(i, i + 4), skillAdd = i > 10 and "49" or "", skillRemove = "", costTime = 60, deadNum = 2 }
  end),
  AbyssConfig = rows(Steps, function(i) return { monsterLv = levelOfStep("climbTower", i), monsterId = deep[round(i, #deep)] } end),
  HuntConfig = rows(Steps, function(i) return { monsterLv = levelOfStep("hunt", i), monsterId = prey[round(i, #prey)] } end),

  -- A feast always has guests: with type 1, the boss would be alone.
  FestivalStageConfig = rows(Steps, function(i)
    local land = round(i * 2 + 1, #lands)
    local bossID = i % 10 == 0 and Chaos or boss(i + 2, land)
    return { map = land, bigStageId = land, level = levelOfStep("guardWall", i), bossID = bossID, bossDebutPos = gateOf(bossID), type = 0 }
  end),

  -- Modes whose opponents the scripts name themselves.
  AdventureConfig = rows(Steps, function(i) return { level = levelOfStep("adventure", i), map = lands[round(i + 3, #lands)].map, monsters = company(i + 3) } end),
  GodTowerConfig = rows(Steps, function(i)
    return { level = levelOfStep("godTower", i), map = "Map_Tower", bossId = bossForNine(i % 5 == 0 and 3 or i % 2 + 1, i + 6), isLeader = i % 5 == 0 }
  end),
  -- The levels go up to that of players at the end of the campaign.
  WorldBossConfig = rows(Steps, function(i)
    return { level = math.ceil(i * 4 / 3), map = "Map_Harbour", bossId = bossOfWorld(i) }
  end),
  GuildMonsterConfig = rows(Steps, function(i)
    return { level = levelOfStep("guild", i), map = lands[round(i + 16, #lands)].map, bossId = boss(i + 2, i + 16) }
  end),

  -- What the guild asks: the score of a hunt, and how often its monster has to fall.
  GuildHuntConfig = rows(Steps, function() return { score = 120 } end),
  GuildFalls = 3,

  SceneInfoConfig = scenes,
}
