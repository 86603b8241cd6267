-- The town of the player's buildings: what the scene asks the scripts, and which door a tap opens.

Town = {}

-- The levels from which a building shows each of its appearances. The wall moves outwards whenever the hall changes.
local looks, hallLooks = { 1, 3, 6 }, { 1, 2, 4 }

-- Seconds that the wave takes along the street at least, however few buildings wait there.
local ShortestWave = 4

-- Which of them it has, and since which level.
local function lookOf(id, level)
  local look, since = 0, 1
  for i, from in ipairs(id == Houses.Hall and hallLooks or looks) do
    if level >= from then
      look, since = i, from
    end
  end
  return look, since
end

-- How many levels it has gained since it changed its appearance.
function Town.SinceLook(building)
  local _, since = lookOf(building.id, building.level)
  return math.max(0, building.level - since)
end

-- Of the street, or of the icons: both take the same calls.
function Town.Manager()
  return MainSenceManager.Instance or MainSenceManager_Hollowmere.Instance
end

-- Whether the player is there: not in a battle, nor still on his way.
function Town.IsHome()
  return Screen.open[1] ~= nil and Screen.open[1].name == "MainPanel"
end

-- On islands, a building is a picture with its name; one that is still to come, its shape.
local function dressIcons(icons)
  for _, building in ipairs(Player.buildings) do
    local icon, waits = icons.buildings[building.id].iconSprite, building.level == 0
    local shape = Util.Peer(icon.Transform.Parent.SceneObject, "Waits")
    icon.SpriteName = "figure:" .. Houses.Figure(building)
    shape.Active = waits
    if waits then
      Screen.Part(shape, "Name/Label", "Label").Text = Texts.Get("hallOpens", building.needs)
    end
    for _, touched in ipairs { icon.SceneObject, Util.Peer(icon.SceneObject, "Name"), Util.Child(shape, "Icon") } do
      LuaComponent.AddClick(Town, touched, function()
        if not icons.isUpdating then
          HandleBuildingModelClick(building.id)
        end
      end)
    end
  end
end

-- On the street, houses show what they have gained.
local function dressStreet(town)
  for _, building in ipairs(Player.buildings) do
    local house, look = town.buildings[building.id], building.level > 0 and getBuildingItemConfig(building.id, building.level)
    local shown = house and look and Util.Child(house.SceneObject, tostring(look.model))
    local figure = shown and Util.GetComponent(shown, "", "FigureRenderer")
    if figure then
      figure.Figure = Houses.Figure(building)
    end
  end
  Screen.Part(town.wall, "Gate", "FigureRenderer").Figure = Houses.Figure(Player.buildings[Houses.Wall])
end

local function dress(town)
  if MainSenceManager_Hollowmere.Instance then
    dressIcons(town)
  else
    dressStreet(town)
  end
end

-- Where a building's name stands: on its island, or over the street, among what belongs to the main screen.
function Town.Plate(screen, id)
  local islands, key = MainSenceManager_Hollowmere.Instance, GetTableData("BuildingConfig", id, "key")
  return islands and Util.Peer(islands.buildings[id].iconSprite.SceneObject, "Name") or not islands and Util.Child(screen, "Street/Town/" .. key)
end

local function sendHome(town)
  while #town.herosList > 0 do
    town:RemoveSenceHero(town.herosList[0].heroId)
  end
end

-- With the player's own figure, who looks at him; the others look around.
local function complete(town)
  town:AddSenceHero(-1, town.BuildingCoreId)
  for _, hero in pairs(town.herosList) do
    hero.Transform.EulerAngles = Vector3(0, hero.heroId == -1 and 90 or Util.Random(0, 360), 0)
  end
end

-- The player has come into the town.
function Town.Enter()
  local town = Town.Manager()
  sendHome(town)
  -- Nobody shall find himself outside of it.
  town:SetWall()
  town:InitBuildings()
  dress(town)
  complete(town)
end

-- Guards have changed: everybody goes where he belongs.
function Town.Station()
  local town = Town.Manager()
  sendHome(town)
  for _, building in ipairs(Growth.Standing()) do
    for _, hero in ipairs(building.id ~= town.BuildingCoreId and GetBuildingGarrisonHeroById(building.id) or {}) do
      town:AddSenceHero(hero, building.id)
    end
  end
  complete(town)
end

-- Whether the player walks along the street, or has a screen before it. While it celebrates he has none, and doesn't walk either.
function Town.SetOpen(isOpen)
  Town.Manager():SetCurrentState(isOpen and Screen.Top().object.Active)
end

-- A building has reached another level. For the hall the whole street celebrates what it has opened, and lies open itself for that.
function Town.Grown(id, opened)
  local town, level, rows = Town.Manager(), Player.buildings[id].level, {}
  SoundManager.Effect(id == town.BuildingCoreId and "feast" or "house")
  if id == town.BuildingCoreId then
    Town.Open()
    if MainSenceManager_Hollowmere.Instance then
      Town.Enter()
    end
    for i, other in ipairs(opened) do
      rows[i] = { id = other, level = 1 }
    end
    town.oneTimer = math.max(1, ShortestWave / math.max(1, #rows))
    town:UpgradeCore(level, rows)
  else
    town:UpgradeBuilding(id, level - 1, level)
  end
  dress(town)
  if #rows == 0 and town.buildings[id] then
    town.buildings[id]:SetGray(false)
  end
end

-- The main screen without those of the houses: the street alone, or the battles before it.
local function goHome(isInTown)
  while Screen.Top().name ~= "MainPanel" do
    Screen.Close(Screen.Top())
  end
  Screen.TellGrown()
  Screen.Top():ShowTown(isInTown)
end

function Town.Open()
  goHome(true)
end

function Town.Leave()
  goHome(false)
  Screen.Top():CloseGroup()
end

-- Where the camera stands when the wall is at the upper edge, when the hall and the doors around it lie above the lower strip, and before the dice
-- with the wall as near as it is when they come.
local AtWall, AtHall, AtDice = -8, 34, -33

-- Without a street there are islands, all of them in view.
local function glide(place, seconds)
  local camera = MainSenceManager.Instance and MainSenceManager.Instance.mainCamera
  local way = camera and PositionTween.Begin(camera.SceneObject, seconds, Vector3(place, camera.Transform.LocalPosition.Y, 0))
  if way then
    way.EasesInOut = true
  end
  return way
end

-- Whoever comes sees the house that calls him.
function Town.Visit()
  Town.Open()
  local hall, dice = Player.buildings[Houses.Hall], Player.buildings[Houses.Dice]
  glide(Growth.Calls(dice) and not Growth.Calls(hall) and AtDice or AtHall, .6)
end

-- All along the street, after a look at the wall.
function Town.Pass()
  local way = glide(AtHall, 7)
  if way then
    way.From, way.Delay = Vector3(AtWall, way.To.Y, 0), 1.5
    way:ResetToBeginning()
  end
end

-- The ways of the screen that a tap on a building opens, by its number. The other houses are shown in the hall, each by itself.
local ways = { [3] = 2, [4] = 4, [6] = 7, [9] = 3, [10] = 5 }

function HandleBuildingModelClick(id)
  -- While the street celebrates, nobody is at home.
  if not Screen.Top().object.Active then
    return
  end
  SoundManager.Effect("door")
  Screen.Open("GrowPanel", { way = ways[id] or Growth.TownWay, id = not ways[id] and id or nil })
end

function getBuildingItemConfig(id, level)
  if GetTableData("BuildingConfig", id) then
    local look = lookOf(id, level)
    return { model = look, wallIndex = look }
  end
end

-- The heroes who guard a building. Whoever fights beside the player and guards none lives where there is room.
function GetBuildingGarrisonHeroById(id)
  local heroes, homes, guards = { table.unpack(Player.buildings[id].guards) }, { 9, 3, 10, 4 }, {}
  for _, building in ipairs(Player.buildings) do
    for _, hero in ipairs(building.guards) do
      guards[hero] = true
    end
  end
  for i, hero in ipairs(Player.heroes) do
    if homes[i % #homes + 1] == id and not guards[hero.id] and Player.PlaceIn("formation", hero.id) then
      heroes[#heroes + 1] = hero.id
    end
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

-- A late answer may have opened another one over it meanwhile.
function Game.ShowMainPanel(kind)
  local screen = Screen.open[1]
  if screen and not screen.object.Active then
    screen.object.Active = true
    Util.GetComponent(screen.object, "", "Panel").Alpha = 0
    AlphaTween.Begin(screen.object, .3, 1)
    screen:ShowTown(true)
  end
end

function HandleBuildingCoreUpEnd(level)
end
