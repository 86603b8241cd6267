-- The town of the player's buildings: what the scene asks the scripts, and which door a tap opens.

Town = {}

-- The levels from which a building shows each of its appearances. The wall moves outwards whenever the hall changes.
local looks, hallLooks = { 1, 3, 6 }, { 1, 2, 4 }

-- Seconds that the wave takes along the street at least, however few buildings wait there.
local ShortestWave = 4

local function stepOf(steps, level)
  local step = 0
  for i, from in ipairs(steps) do
    if level >= from then
      step = i
    end
  end
  return step
end

-- Of the street, or of the icons: both take the same calls.
function Town.Manager()
  return MainSenceManager.Instance or MainSenceManager_Hollowmere.Instance
end

-- The player has come into the town, or what he owns there has changed while nothing is shown.
function Town.Enter()
  local town = Town.Manager()
  while #town.herosList > 0 do
    town:RemoveSenceHero(town.herosList[0].heroId)
  end
  town:InitBuildings()
  town:AddSenceHero(-1, 1)
  -- They look around; the player's own figure looks at the player.
  for i = 0, #town.herosList - 1 do
    local hero = town.herosList[i]
    hero.Transform.EulerAngles = Vector3(0, hero.heroId == -1 and 90 or Util.Random(0, 360), 0)
  end
end

-- Whether the player walks along the street, or has a screen before it.
function Town.SetOpen(isOpen)
  Town.Manager():SetCurrentState(isOpen)
end

-- The hall has reached a level; the list has the rows of what that brought.
function Town.RaiseCore(level, unlocked)
  local town = Town.Manager()
  town.oneTimer = math.max(1, ShortestWave / math.max(1, #unlocked))
  town:UpgradeCore(level, unlocked)
  if #unlocked == 0 then
    town.buildings[1]:SetGray(false)
  end
end

-- Another building has reached a level: it shows, and is celebrated.
function Town.Raise(id, before, now)
  local town = Town.Manager()
  town:UpgradeBuilding(id, before, now)
  if town.buildings[id] then
    town.buildings[id]:SetGray(false)
  end
end

-- What a tap on a building opens, by its number. Others only hop.
Town.doors = {
  [2] = function() Screen.Top():ShowTown(false) end,
  [3] = function() Screen.Open("GrowPanel", { way = 2 }) end,
  [4] = function() Screen.Open("GrowPanel", { way = 4 }) end,
  [9] = function() Screen.Open("GrowPanel", { way = 3 }) end,
  [10] = function() Screen.Open("GrowPanel", { way = 5 }) end,
}

function HandleBuildingModelClick(id)
  local door = Town.doors[id]
  if door then
    door()
  end
end

function getBuildingItemConfig(id, level)
  if GetTableData("BuildingConfig", id) then
    local look = stepOf(id == 1 and hallLooks or looks, level)
    return { model = look, wallIndex = look }
  end
end

-- The heroes who guard a building. Whoever guards none lives where there is room.
function GetBuildingGarrisonHeroById(id)
  local heroes, homes = {}, { 9, 3, 10, 4 }
  for i, hero in ipairs(Player.heroes) do
    if homes[i % #homes + 1] == id then
      heroes[#heroes + 1] = hero.id
    end
  end
  for _, guard in ipairs((Player.buildings or {})[id] and Player.buildings[id].guards or {}) do
    heroes[#heroes + 1] = guard
  end
  return heroes
end

-- The street alone, while something is celebrated there.
function Game.HideMainPanel()
  for i = #Screen.open, 2, -1 do
    Screen.Close(Screen.open[i])
  end
  if Screen.Top() then
    Screen.Top().object.Active = false
  end
end

function Game.ShowMainPanel(kind)
  local screen = Screen.Top()
  if screen and not screen.object.Active then
    screen.object.Active = true
    Util.GetComponent(screen.object, "", "Panel").Alpha = 0
    AlphaTween.Begin(screen.object, .3, 1)
    screen:ShowTown(true)
  end
end

function HandleBuildingCoreUpEnd(level)
end
