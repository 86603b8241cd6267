-- The eighteen ways into a battle, each with its icon and what it starts with: where the player stands, against opponents of his strength.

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

-- Both sides' heroes: nine of the player's, nine of somebody as strong as he is.
local function heroes()
  local units = {}
  for i = 1, 9 do
    units[i] = getHeroDataByFormationAndIndex(2, i)
  end
  for i, unit in ipairs(TeamByNumber(Util.Random(1, 1000), Player.level)) do
    units[9 + i] = unit
  end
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

-- Places in the player's list of heroes, then opponents.
local function formation(opponents)
  local ids = {}
  for i = 1, 9 do
    ids[i] = i
  end
  for i, id in ipairs(opponents) do
    ids[9 + i] = id
  end
  return ids
end

local function treasures(mode)
  return { NewItem(1, 50 + step(mode) * 20), NewItem(101, 3) }
end

Battles = {
  { icon = "sword/green/shield", start = function() manager():StartNormalBattle(campaign(), nil) end },
  { icon = "skull/red/shield", start = function() manager():StartHardBattle(step("hard"), treasures("hard"), nil) end },
  { icon = "helm/gold/shield", start = function() manager():StartHeroBattle(seed(), 1, heroes(), nil) end },
  { icon = "boot/teal/shield", start = function()
    local stage = row("AdventureConfig", "adventure")
    manager():StartAdventureBattle(step("adventure"), stage.level, stage.map, formation(stage.monsters), healthy(9, 9), treasures("adventure"), nil)
  end },
  { icon = "swirl/violet/shield", start = function() manager():StartClimbTowerBattle(step("climbTower"), treasures("climbTower"), nil) end },
  { icon = "hammer/red/hex", start = function() manager():StartDamageLadderBattle(Player.best.damageLadder or 0, 0, nil) end },
  { icon = "paw/green/hex", start = function() manager():StartHuntBattle(step("hunt"), treasures("hunt"), nil) end },
  { icon = "up/red/hex", start = function()
    local stage = row("PeakHardChallengeConfig", "peakHard")
    manager():StartPeakHardBattle(step("peakHard"), treasures("peakHard"), stage.costTime, stage.deadNum, nil)
  end },
  { icon = "star/gold/hex", start = function() manager():StartPeakHeroBattle(seed(), 1, heroes(), "Map_Arena", nil) end },
  { icon = "arrow/green/hex", start = function() manager():StartGuildHuntBattle(step("guildHunt"), "Stage002", nil) end },
  { icon = "wing/blue/hex", start = function() manager():StartSkyPVEBattle(sky(), nil) end },
  { icon = "feather/blue/hex", start = function() manager():StartSkyPVPBattle(1, "Map_Sky", nil) end },
  { icon = "eye/violet/round", start = function()
    local stage = GetTableData("WorldBossConfig", math.min(30, math.ceil(Player.level / 3)))
    manager():StartWorldPVEBattle(stage.bossId, stage.level, Player.worldBossLeft, 0, stage.map, nil)
  end },
  { icon = "sun/gold/round", start = function() manager():StartWorldPVPBattle(seed(), 1, heroes(), 0, "Map_Arena", nil) end },
  { icon = "tower/teal/round", start = function()
    manager():StartGuardWallBattle(NewStage { difficulty = 1, big = 1, small = step("guardWall") }, 0, 0, nil)
  end },
  { icon = "horn/red/round", start = function()
    local stage = row("WorldBossConfig", "guild")
    manager():StartGuildBattle(stage.bossId, stage.level, 0, stage.map, nil)
  end },
  { icon = "bolt/gold/round", start = function()
    local stage = row("GodTowerConfig", "godTower")
    manager():StartGodTowerBattle(step("godTower"), stage.level, stage.map, formation { stage.bossId }, healthy(9, 1), nil)
  end },
  { icon = "shield/blue/round", start = function()
    manager():StartAdventurePVPBattle(step("adventurePVP"), 1, healthy(9, 9), heroes(), "Map_Arena", nil)
  end },
}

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
