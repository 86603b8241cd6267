-- What the client knows of the player; the game server has the last word. Lists hold what he owns, each with its level and what the next costs.

Player = {
  name = "", level = 1, exp = 0, levelUpExp = 120, gold = 0, guide = {}, seenMonsters = {}, items = {},
  heroes = {}, formation = {}, cards = {}, fairies = {}, equipment = {}, cannon = {}, stage = { difficulty = 1, big = 1, small = 1 },
  stars = {}, starsBefore = {}, chests = {}, best = {}, scores = {}, worldBossLeft = 1, prizes = {}, day = 0,
}

local info = { guideList = Player.guide, lv = 1, ismale = true, equipedEquipments = {}, buildings = {} }
Tables.Add({ playerInfo = info })

function Player.Take(data)
  local level = Player.level
  for field, value in pairs(data) do
    if field ~= "guide" then
      Player[field] = value
    end
  end
  for id in pairs(data.guide or {}) do
    Player.guide[tonumber(id)] = true
  end
  info.lv, info.equipedEquipments = Player.level, Player.equipment
  info.buildings = Player.buildings or Town.BuiltAt(1)
  if Network.isIn and Player.level > level then
    SoundManager.Effect("levelup")
  end
end

function Player.HeroOf(id)
  for _, hero in ipairs(Player.heroes) do
    if hero.id == id then
      return hero
    end
  end
end

function Player.IsInFormation(id)
  for _, other in ipairs(Player.formation) do
    if other == id then
      return true
    end
  end
  return false
end

function Player.ItemCount(id)
  for _, item in ipairs(Player.items) do
    if item.id == id then
      return item.num
    end
  end
  return 0
end
