-- The town of the player's buildings: what the scene asks the scripts, and which screen a tap on a building opens.

Town = {}

-- The levels from which a building shows each of its appearances. The wall moves outwards whenever the hall changes.
local looks, hallLooks = { 1, 3, 6 }, { 1, 2, 4 }

-- The celebration along the street takes at least this many seconds, even for a few buildings.
local ShortestWave = 4

-- The appearance that a building has at a level, and the level from which it has that.
local function lookOf(id, level)
  local look, since = 0, 1
  for i, from in ipairs(id == Houses.Hall and hallLooks or looks) do
    if level >= from then
      look, since = i, from
    end
  end
  return look, since
end

-- How many levels a building has gained since its appearance changed.
function Town.SinceLook(building)
  local _, since = lookOf(building.id, building.level)
  return math.max(0, building.level - since)
end

-- The manager of the town's scene, a street or islands. Both have the same functions.
function Town.Manager()
  return MainSenceManager.Instance or MainSenceManager_Hollowmere.Instance
end

-- Whether the player is in the town: not in a battle, nor on the way back from one.
function Town.IsHome()
  return Screen.open[1] ~= nil and Screen.open[1].name == "MainPanel"
end

-- On islands, a building is an icon with its name, and a silhouette before it stands.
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

-- On the street, the buildings show what they have gained since their appearance changed.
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

-- The plate with a building's name: on its island, or above the street as a part of the main screen.
function Town.Plate(screen, id)
  local islands, key = MainSenceManager_Hollowmere.Instance, GetTableData("BuildingConfig", id, "key")
  return islands and Util.Peer(islands.buildings[id].iconSprite.SceneObject, "Name") or not islands and Util.Child(screen, "Street/Town/" .. key)
end

local function sendHome(town)
  while #town.herosList > 0 do
    town:RemoveSenceHero(town.herosList[0].heroId)
  end
end

-- Adds the player's own figure, which faces the camera. The heroes look in random directions.
local function complete(town)
  town:AddSenceHero(-1, town.BuildingCoreId)
  for _, hero in pairs(town.herosList) do
    hero.Transform.EulerAngles = Vector3(0, hero.heroId == -1 and 90 or Util.Random(0, 360), 0)
  end
end

-- Sets up the town when the player enters it.
function Town.Enter()
  local town = Town.Manager()
  sendHome(town)
  -- The wall comes first, so that no figure stands outside it.
  town:SetWall()
  town:InitBuildings()
  dress(town)
  complete(town)
end

-- Puts all heroes in their places after the guards have changed.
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

-- Lets the player walk along the street while no screen covers it. During a celebration the main screen is hidden, and he can't walk either.
function Town.SetOpen(isOpen)
  Town.Manager():SetCurrentState(isOpen and Screen.Top().object.Active)
end

-- Shows that a building has reached another level. When the hall opens buildings, the screens close and the whole street celebrates them.
function Town.Grown(id, opened)
  local town, level, rows = Town.Manager(), Player.buildings[id].level, {}
  SoundManager.Effect(id == town.BuildingCoreId and "feast" or "house")
  if id == town.BuildingCoreId then
    if #opened > 0 then
      Town.Open()
    end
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

-- Closes the screens above the main screen, which then shows the street alone or the battles.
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

-- The camera's place on the street: with the wall at the upper edge, with the hall above the lower strip, and before the house of dice.
local AtWall, AtHall, AtDice = -8, 34, -33

-- Moves the camera along the street. Islands are all in view: there it does nothing.
local function glide(place, seconds)
  local camera = MainSenceManager.Instance and MainSenceManager.Instance.mainCamera
  local tween = camera and PositionTween.Begin(camera.SceneObject, seconds, Vector3(place, camera.Transform.LocalPosition.Y, 0))
  if tween then
    tween.EasesInOut = true
  end
  return tween
end

-- Opens the town and shows the building that calls the player.
function Town.Visit()
  Town.Open()
  local hall, dice = Player.buildings[Houses.Hall], Player.buildings[Houses.Dice]
  glide(Growth.Calls(dice) and not Growth.Calls(hall) and AtDice or AtHall, .6)
end

-- Moves the camera along the whole street, from the wall to the hall.
function Town.Pass()
  local tween = glide(AtHall, 7)
  if tween then
    tween.From, tween.Delay = Vector3(AtWall, tween.To.Y, 0), 1.5
    tween:ResetToBeginning()
  end
end

-- By building: the way whose screen a tap opens. All others are pages of the town's way.
local ways = { [3] = 2, [4] = 4, [6] = 7, [9] = 3, [10] = 5 }

function HandleBuildingModelClick(id)
  -- A celebration hides the main screen: taps don't count then.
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

-- The heroes who stand at a building: its guards, and those heroes of the line-up without a building to guard who live there.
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

-- Hides the main screen while the street celebrates.
function Game.HideMainPanel()
  for i = #Screen.open, 2, -1 do
    Screen.Close(Screen.open[i])
  end
  if Screen.Top() then
    Screen.Top().object.Active = false
  end
end

-- Shows the main screen again. A late answer may have opened another screen above it meanwhile.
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
