-- The eighteen ways into a battle, each with its icon and what it starts with.

local manager = function()
  return LoadingManager.Instance
end

local function stage(big)
  return NormalBattleInfo(1, big, 1, 0, 100, 0)
end

-- Nobody has heroes of his own yet: both sides are empty until the battle fills them.
local noHeroes, noItems, wholeTeam = {}, {}, { 1, 1, 1, 1, 1, 1, 1, 1, 1 }

Battles = {
  { icon = "sword/green/shield", start = function() manager():StartNormalBattle(stage(1), nil) end },
  { icon = "skull/red/shield", start = function() manager():StartHardBattle(2, noItems, nil) end },
  { icon = "helm/gold/shield", start = function() manager():StartHeroBattle(Util.Random(1, 1000), 1, noHeroes, nil) end },
  { icon = "boot/teal/shield", start = function() manager():StartAdventureBattle(1, 1, "Stage004", { 1, 2, 3 }, wholeTeam, noItems, nil) end },
  { icon = "swirl/violet/shield", start = function() manager():StartClimbTowerBattle(1, noItems, nil) end },
  { icon = "hammer/red/hex", start = function() manager():StartDamageLadderBattle(0, 0, nil) end },
  { icon = "paw/green/hex", start = function() manager():StartHuntBattle(1, noItems, nil) end },
  { icon = "up/red/hex", start = function() manager():StartPeakHardBattle(5, noItems, 120, 2, nil) end },
  { icon = "star/gold/hex", start = function() manager():StartPeakHeroBattle(Util.Random(1, 1000), 1, noHeroes, "Map_Arena", nil) end },
  { icon = "arrow/green/hex", start = function() manager():StartGuildHuntBattle(1, "Stage002", nil) end },
  { icon = "wing/blue/hex", start = function() manager():StartSkyPVEBattle(stage(1), nil) end },
  { icon = "feather/blue/hex", start = function() manager():StartSkyPVPBattle(1, "Map_Sky", nil) end },
  { icon = "eye/violet/round", start = function() manager():StartWorldPVEBattle(1, 1, 1, 0, "Stage007", nil) end },
  { icon = "sun/gold/round", start = function() manager():StartWorldPVPBattle(Util.Random(1, 1000), 1, noHeroes, 0, "Map_Arena", nil) end },
  { icon = "tower/teal/round", start = function() manager():StartGuardWallBattle(stage(3), 0, 0, nil) end },
  { icon = "horn/red/round", start = function() manager():StartGuildBattle(1, 1, 0, "Stage006", nil) end },
  { icon = "bolt/gold/round", start = function() manager():StartGodTowerBattle(1, 1, "Stage008", { 1, 2, 3 }, wholeTeam, nil) end },
  { icon = "shield/blue/round", start = function() manager():StartAdventurePVPBattle(1, 1, wholeTeam, noHeroes, "Map_Arena", nil) end },
}

function GameData.SetNormalBattleInfo(info, map)
  GameData.BattleMode = BattleMode.Normal
  GameData.battleSceneName = map
  GameData.normalBattleDropPool = Util.CreateList_DropGroup()
  GameData.normalBattleInfo = NormalBattleInfo(info.difficulty or 1, info.bigStageID, info.smallStageID or 1, info.progress or 0, info.progressNeed or 100, info.starNum or 0)
end
