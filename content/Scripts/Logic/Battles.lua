-- The eighteen ways into a battle: what each starts with, where the player stands, and whom he meets there.

local manager = function()
  return LoadingManager.Instance
end

-- The step after the best one; the last again when all are done.
local function step(mode)
  return math.min(30, (Player.best[mode] or 0) + 1)
end

local function row(config, mode)
  return GetTableData(config, step(mode))
end

local function campaign()
  return NewStage(Player.stage)
end

-- The sky has the campaign's stages, at its own pace.
local function sky()
  local small = math.min(200, (Player.best.skyPVE or 0) + 1)
  return NewStage { difficulty = 1, big = math.ceil(small / 10), small = small }
end

-- Somebody as strong as the player is, in each arena another one: the team that he was shown before the battle, and a new one after it. Only the
-- rival of the last arena stays until he is beaten.
local rival = {}

local function rivals(mode)
  if mode == "adventurePVP" then
    return TeamByNumber(step(mode) * 37, Player.level)
  end
  rival[mode] = rival[mode] or Util.Random(1, 1000)
  return TeamByNumber(rival[mode], Player.level)
end

-- Both sides' heroes, nine of each. Who stands on the far side comes second.
local function heroes(mode, isFar)
  local units, own, others = {}, isFar and 9 or 0, isFar and 0 or 9
  for i = 1, 9 do
    units[own + i] = getHeroDataByFormationAndIndex(2, i)
  end
  Rules.Give(units[own + 1], Rules.Of(mode))
  for i, unit in ipairs(rivals(mode)) do
    units[others + i] = unit
  end
  rival[mode] = nil
  return units
end

local function seed()
  return Util.Random(1, 1000)
end

-- Hit points as a share, for own heroes and opponents.
local function healthy(own, others)
  local list = {}
  for i = 1, 18 do
    list[i] = (i <= 9 and i <= own or i > 9 and i - 9 <= others) and 1 or 0
  end
  return list
end

-- Places in the player's list of heroes, as they stand in his line-up; then opponents.
local function formation(opponents)
  local ids = {}
  for i = 1, 9 do
    for place, hero in ipairs(Player.heroes) do
      ids[i] = hero.id == Player.formation[i] and place or ids[i]
    end
  end
  for i, id in ipairs(opponents) do
    ids[9 + i] = id
  end
  return ids
end

-- What the server will give for the next win.
local function treasures(mode)
  local items, prize = {}, Player.prizes[mode]
  for i, item in ipairs(prize and prize.items or {}) do
    items[i] = NewItem(item.id, item.num)
  end
  return items
end

-- Whom a battle brings: numbers of monsters or heroes, their level, the map.
local function foe(id, level, map)
  return { ids = { id }, level = level, map = map }
end

local function stageFoe(big, small)
  local stage, land = GetTableData("StageSmallConfig", small), GetTableData("StageBigConfig", big)
  return foe(stage.bossID, stage.monsterLevel + land.monsterLevelPlus, land.map)
end

local function rivalFoe(mode, map)
  return function()
    local ids = {}
    for i, unit in ipairs(rivals(mode)) do
      ids[i] = unit.id
    end
    return { ids = ids, level = Player.level, map = map }
  end
end

local function landOf(big)
  return GetTableData("StageBigConfig", big, "map")
end

Battles = {
  { icon = "sword/green/shield", group = 1, team = "wall", mode = "normal",
    foe = function() return stageFoe(Player.stage.big, Player.stage.small) end,
    start = function() manager():StartNormalBattle(campaign(), nil) end },
  { icon = "skull/red/shield", group = 1, team = "nine", mode = "hard",
    foe = function() local r = row("StageChallengeConfig", "hard") return foe(r.bossId, r.monsterLevel, landOf(r.bigStageId)) end,
    start = function() manager():StartHardBattle(step("hard"), treasures("hard"), nil) end },
  { icon = "helm/gold/shield", group = 2, team = "nine", mode = "hero",
    foe = rivalFoe("hero", "Map_Arena"),
    start = function() manager():StartHeroBattle(seed(), 1, heroes("hero"), nil) end },
  { icon = "boot/teal/shield", group = 1, team = "nine", mode = "adventure",
    foe = function() local r = row("AdventureConfig", "adventure") return { ids = r.monsters, level = r.level, map = r.map } end,
    start = function()
    local stage = row("AdventureConfig", "adventure")
    manager():StartAdventureBattle(step("adventure"), stage.level, stage.map, formation(stage.monsters), healthy(9, 9), treasures("adventure"), nil)
  end },
  { icon = "swirl/violet/shield", group = 4, team = "alone", mode = "climbTower",
    foe = function() local r = row("AbyssConfig", "climbTower") return foe(r.monsterId, r.monsterLv, "Map_Abyss") end,
    start = function() manager():StartClimbTowerBattle(step("climbTower"), treasures("climbTower"), nil) end },
  { icon = "hammer/red/hex", group = 4, team = "alone", mode = "damageLadder",
    foe = function() return foe(9998, 1, "Stage015") end,
    start = function() manager():StartDamageLadderBattle(Player.best.damageLadder or 0, 0, nil) end },
  { icon = "paw/green/hex", group = 3, team = "alone", mode = "hunt",
    foe = function() local r = row("HuntConfig", "hunt") return foe(r.monsterId, r.monsterLv, "Stage002") end,
    start = function() manager():StartHuntBattle(step("hunt"), treasures("hunt"), nil) end },
  { icon = "up/red/hex", group = 1, team = "nine", mode = "peakHard",
    foe = function() local r = row("PeakHardChallengeConfig", "peakHard") return foe(r.bossId, r.monsterLevel, landOf(r.bigStageId)) end,
    start = function()
    local stage = row("PeakHardChallengeConfig", "peakHard")
    manager():StartPeakHardBattle(step("peakHard"), treasures("peakHard"), stage.costTime, stage.deadNum, nil)
  end },
  { icon = "star/gold/hex", group = 2, team = "nine", mode = "peakHero",
    foe = rivalFoe("peakHero", "Map_Peak"),
    start = function() manager():StartPeakHeroBattle(seed(), 2, heroes("peakHero", true), "Map_Peak", nil) end },
  { icon = "arrow/green/hex", group = 3, team = "alone", mode = "guildHunt",
    foe = function() return { ids = { 901, 1012, 1021 }, level = 1, map = "Map_Chase" } end,
    start = function() manager():StartGuildHuntBattle(step("guildHunt"), "Map_Chase", nil) end },
  { icon = "wing/blue/hex", group = 4, team = "alone", mode = "skyPVE",
    foe = function()
    local stage = sky()
    local row, land = GetTableData("SkyStageSmallConfig", stage.smallStageID), GetTableData("SkyStageBigConfig", stage.bigStageID)
    return foe(row.bossID, row.monsterLevel + land.monsterLevels[stage.difficulty], "Map_Sky")
  end,
    start = function() manager():StartSkyPVEBattle(sky(), nil) end },
  { icon = "feather/blue/hex", group = 2, team = "alone", mode = "skyPVP",
    foe = function() return { ids = { "commander" }, level = Player.level, map = "Map_Sky" } end,
    start = function() manager():StartSkyPVPBattle(1, "Map_Sky", nil) end },
  { icon = "eye/violet/round", group = 3, team = "wall", mode = "worldPVE",
    foe = function() local r = GetTableData("WorldBossConfig", math.min(30, math.ceil(Player.level / 3))) return foe(r.bossId, r.level, r.map) end,
    start = function()
    local stage = GetTableData("WorldBossConfig", math.min(30, math.ceil(Player.level / 3)))
    manager():StartWorldPVEBattle(stage.bossId, stage.level, Player.worldBossLeft, 0, stage.map, nil)
  end },
  { icon = "sun/gold/round", group = 2, team = "nine", mode = "worldPVP",
    foe = rivalFoe("worldPVP", "Map_World"),
    start = function() manager():StartWorldPVPBattle(seed(), 1, heroes("worldPVP"), 0, "Map_World", nil) end },
  { icon = "tower/teal/round", group = 4, team = "wall", mode = "guardWall",
    foe = function() local r = row("FestivalStageConfig", "guardWall") return foe(r.bossID, r.level, landOf(r.map)) end,
    start = function()
    manager():StartGuardWallBattle(NewStage { difficulty = 1, big = 1, small = step("guardWall") }, row("FestivalStageConfig", "guardWall").type, 0, nil)
  end },
  { icon = "horn/red/round", group = 3, team = "wall", mode = "guild",
    foe = function() local r = row("GuildMonsterConfig", "guild") return foe(r.bossId, r.level, r.map) end,
    start = function()
    local stage = row("GuildMonsterConfig", "guild")
    manager():StartGuildBattle(stage.bossId, stage.level, 0, stage.map, nil)
  end },
  { icon = "bolt/gold/round", group = 1, team = "nine", mode = "godTower",
    foe = function() local r = row("GodTowerConfig", "godTower") return foe(r.bossId, r.level, r.map) end,
    start = function()
    local stage = row("GodTowerConfig", "godTower")
    manager():StartGodTowerBattle(step("godTower"), stage.level, stage.map, formation { stage.bossId }, healthy(9, 1), nil)
  end },
  { icon = "shield/blue/round", group = 2, team = "nine", mode = "adventurePVP",
    foe = rivalFoe("adventurePVP", "Map_Rival"),
    start = function()
    manager():StartAdventurePVPBattle(step("adventurePVP"), 1, healthy(9, 9), heroes("adventurePVP"), "Map_Rival", nil)
  end },
}

-- The order in which a new player does well to try them; also within the groups of the main screen. Others come last.
local order = { 6, 3, 2, 7, 10, 5, 4, 13, 15, 9, 11, 8, 16, 12, 17, 14, 18 }
for i = #order + 2, #Battles do
  order[#order + 1] = i
end
Battles.groups = { {}, {}, {}, {} }
for _, i in ipairs(order) do
  local group = Battles.groups[Battles[i].group]
  group[#group + 1] = i
end

function Battles.Name(i)
  return Texts.Get("mode" .. i)
end

-- How far the player has come in a battle, in a few words; nil before the first try.
function Battles.Best(i)
  local mode = Battles[i].mode
  local best, score = Player.best[mode], Player.scores[mode]
  if i == 1 then
    return nil
  elseif mode == "damageLadder" then
    return best and TransLateNumberToGString(best)
  elseif best then
    return Texts.Get("stepOf", best, 30)
  end
  return score and Texts.Get("score", score)
end

-- The rule of the next one, or nil.
function Battles.Rule(i)
  return Rules.Of(Battles[i].mode, step(Battles[i].mode))
end

-- The prize of the next win, the gold first.
function Battles.Prizes(i)
  return treasures(Battles[i].mode)
end

-- One new battle at a time is worth a hint: the first untried one, as soon as the campaign has come so far.
function Battles.IsSuggested(i)
  for number, other in ipairs(order) do
    if not Battles.Best(other) then
      return other == i and Player.stage.small > number
    end
  end
  return false
end

function GameData.SetNormalBattleInfo(info, map)
  GameData.BattleMode = BattleMode.Normal
  GameData.battleSceneName = map
  GameData.normalBattleDropPool = Util.CreateList_DropGroup()
  GameData.normalBattleInfo = NormalBattleInfo(info.difficulty or 1, info.bigStageID, info.smallStageID or 1, info.progress or 0, info.progressNeed or 100, info.starNum or 0)
end

-- God tower rules ask for these.

function getGodTowerBossIsLeader(room)
  return GetTableData("GodTowerConfig", room, "isLeader") == true
end

function getGodTowerFightedMonsterId()
  return GetTableData("GodTowerConfig", math.max(1, step("godTower") - 1), "bossId")
end
