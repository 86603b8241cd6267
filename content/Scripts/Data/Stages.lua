-- Chapters and their maps. A battle's map is a row of SceneInfoConfig: the pictures of its ground and its wall.

local chapters = { "Stage001", "Stage002", "Stage003", "Stage004", "Stage005", "Stage006", "Stage007", "Stage008" }

local big, sky, challenges = {}, {}, {}
for i, map in ipairs(chapters) do
  big[i] = { map = map, monsterLevelPlus = (i - 1) * 10 }
  challenges[i] = { bigStageId = i }
  sky[i] = { map = "Map_Sky" }
end

return {
  StageBigConfig = big,
  StageChallengeConfig = challenges,
  PeakHardChallengeConfig = challenges,
  SkyStageBigConfig = sky,
  FestivalStageConfig = { { map = 3 }, { map = 5 } },

  SceneInfoConfig = {
    Stage001 = { ground = "meadow", wall = "stone" },
    Stage002 = { ground = "autumn", wall = "stone" },
    Stage003 = { ground = "desert", wall = "sand" },
    Stage004 = { ground = "shore", wall = "sand" },
    Stage005 = { ground = "snow", wall = "ice" },
    Stage006 = { ground = "ruins", wall = "dark" },
    Stage007 = { ground = "volcano", wall = "dark" },
    Stage008 = { ground = "crypt", wall = "dark" },
    Stage015 = { ground = "garden", wall = "stone" },
    Map_Arena = { ground = "garden", wall = "stone" },
    Map_Abyss = { ground = "crypt", wall = "dark" },
    Map_Sky = { ground = "sky", wall = "ice" },
  },
}
