-- Ground and wall of a battle, as its map says.

BattleStage = Screen.Define("BattleStage")

function BattleStage:Wire()
  local map = GetTableData("SceneInfoConfig", GameData.battleSceneName)
  local resources = LuaHelper.GetResManager()
  self:Find("Ground", "PictureRenderer").Texture = resources:LoadTexture("Maps/" .. map.ground)
  self:Find("Wall", "PictureRenderer").Texture = resources:LoadTexture("Tex_Wall/" .. map.wall)
end
