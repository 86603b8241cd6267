-- Places that the player fills: the line-up, the hand with the passive cards, the fairies, the buildings that want guards. What is in a place can be dragged
-- to another one, or tapped. A layout says whose places they are, where they lie, what they show, and how many of them fight: before a battle the others are
-- grey.

Spots = {}

-- The height of field for which the layouts were made (others stretch them), and how far a figure stands above the middle of its place.
local FieldHeight, Above = 510, 56

-- How high the commander's own figure stands at the wall and among his cards, and its size.
local HostAtWall, HostAlone, HostTall = -110, 76, 264

-- The positions in the line-up at the wall: three heroes before it, two on it.
local atWall = { { -250, 74 }, { -380, 6 }, { 0, 86 }, { 380, 6 }, { 250, 74 } }

-- The same places, in order from the left.
Spots.fromLeft = { 2, 1, 3, 5, 4 }

local function heroPicture(id)
  return "figure:" .. GetTableData("HeroConfig", id, "prefabname")
end

-- The icons of the elements, shown at a hero's feet where elements decide.
local elements = { "mountain/green", "drop/blue", "flame/red", "tornado/teal", "star/gold", "moon/violet" }

-- The icons of the roles in a team of nine, and their colours by sign: green in a suitable row, gold where the battle's rule favours the hero, red where he
-- has half his strength, grey while he has no place.
local parts, colours = { guard = "helm", blade = "swords", bow = "bow", mage = "staff", healer = "heal" }, { [-1] = "red", [0] = "steel", "green", "gold" }

function Spots.PartOf(id, sign)
  local hero = id and GetTableData("HeroConfig", id)
  return hero and ("icon:%s/%s/round"):format(parts[hero.role], colours[sign]) or ""
end

function Spots.IconOfElement(element)
  return "icon:" .. elements[element] .. "/round"
end

function Spots.ElementOf(id)
  local hero = id and GetTableData("HeroConfig", id)
  return hero and Spots.IconOfElement(hero.element) or ""
end

local function cardPicture(id)
  return GetTableData("CardConfig", id, "icon")
end

local function levelOf(id)
  local hero = Player.HeroOf(id)
  return hero and hero.level or 0
end

-- Clearly: how many levels a hero must be ahead to replace another one. SameRole: the levels by which heroes of the same role are preferred for that.
local Clearly, SameRole = 4, 3

-- Whether a role fights at close range: on the wall it's of little use.
local function isClose(role)
  return role == "guard" or role == "blade"
end

local function isTooHigh(layout, role, i)
  return layout.hasWall and not layout.front[i] and isClose(role)
end

-- Whether somebody in front could make room for a hero who fights at close range.
local function hasRoomInFront(layout)
  for i = 1, layout.fighters do
    local id = Spots.Who(layout, i)
    if layout.front[i] and not (id and isClose(GetTableData("HeroConfig", id, "role"))) then
      return true
    end
  end
  return false
end

-- The share of the mean level in the line-up that a guard needs: a weaker one wouldn't last.
local Fit = .6

-- The name of the strongest guard, who should stand in front, where a team without one falls fast. Nil if a guard does, or the player has none who is fit.
local function findGuard(layout)
  local list, best, sum = Player[layout.slots[1][1]], nil, 0
  for i = 1, layout.fighters do
    sum = sum + levelOf(list[i])
  end
  for _, hero in ipairs(Player.heroes) do
    if GetTableData("HeroConfig", hero.id, "role") == "guard" then
      local place = Player.PlaceIn(layout.slots[1][1], hero.id)
      if place and layout.front[place] then
        return nil
      end
      best = (not best or hero.level > best.level) and hero or best
    end
  end
  return best and best.level >= sum / layout.fighters * Fit and GetTableData("HeroConfig", best.id, "name") or nil
end

-- The hero who has joined last, if the player hasn't looked at him yet.
local function newcomer()
  return Player.newest and Player.newest.list == "heroes" and Player.HeroOf(Player.newest.id) or nil
end

-- Returns a hero who should fight but doesn't, and the place for him. Only guards replace guards in front, and only healers replace healers. A new hero needs
-- only the same level as the hero in that place.
function Spots.Better(layout)
  local list, fighters, best, new = layout.slots[1][1], layout.fighters, nil, newcomer()
  if new and (Player.PlaceIn(list, new.id) or math.huge) <= fighters then
    new = nil
  end
  for _, hero in ipairs(Player.heroes) do
    if (Player.PlaceIn(list, hero.id) or math.huge) > fighters and (not best or hero.level > best.level) then
      best = hero
    end
  end
  best = new or best
  local role, least, place = best and GetTableData("HeroConfig", best.id, "role"), math.huge, nil
  for i = 1, best and fighters or 0 do
    local id = Player[list][i]
    local other = id and GetTableData("HeroConfig", id, "role")
    local worth = levelOf(id) - (other == role and SameRole or 0)
    if worth < least and best.level >= levelOf(id) + (new and 0 or Clearly) and not isTooHigh(layout, role, i) and (other ~= "healer" or role == "healer") and (other ~= "guard" or role == "guard" or not layout.front[i]) then
      least, place = worth, i
    end
  end
  return place and best, place
end

local function heroHint(layout)
  local guard = findGuard(layout)
  local better, place = nil, nil
  if not guard then
    better, place = Spots.Better(layout)
  end
  if better then
    local other, name = Spots.Who(layout, place), GetTableData("HeroConfig", better.id, "name")
    local otherName = other and GetTableData("HeroConfig", other, "name")
    -- Only a new hero is suggested without being stronger.
    if other and better.level <= levelOf(other) then
      return "tryFor", name, otherName
    end
    return other and "letFightFor" or "letFight", name, better.level, otherName
  end
  if guard then
    return "guardMissing", guard
  end
  for i = 1, hasRoomInFront(layout) and layout.fighters or 0 do
    local hero = Spots.Who(layout, i) and GetTableData("HeroConfig", Spots.Who(layout, i))
    if hero and isTooHigh(layout, hero.role, i) then
      return "tooHigh", hero.name
    end
  end
  return "dragHint"
end

-- Nine places in three rows, the front row first. The middle row stands in the gaps of the others, so that no hat covers a name. On the left there is room
-- for the names of the rows.
Spots.nine = { slots = { { "nine", 9 } }, fighters = 9, size = 172, names = "HeroConfig", Picture = heroPicture, front = { true, true, true }, Hint = heroHint, At = function(i)
  local row, column = math.floor((i - 1) / 3), (i - 1) % 3
  return (row == 1 and 112 or -8) + (column - 1) * 264, 112 - row * 143
end }

Spots.wall = { slots = { { "formation", 5 } }, fighters = 5, names = "HeroConfig", Picture = heroPicture, hasWall = true, host = "figure:commander", front = { true, false, true, false, true }, Hint = heroHint, At = function(i)
  return atWall[i][1], atWall[i][2]
end }

-- What a card for heroes or for the wall does in modes where nobody attacks either.
local instead = { damageLadder = "bringsCrown", guildHunt = "stunsBeasts" }

-- Whether there is nobody whom a card could help, in a mode where the commander is alone.
function Spots.HelpsNobody(card, mode)
  local row = GetTableData("CardConfig", card)
  return row.helps == "heroes" and not row.worksAlone or row.helps == "wall" and instead[mode] ~= nil
end

-- What a card does in a battle where there is nobody whom it could help, as text; nil in other battles.
function Spots.Instead(card, battle)
  local mode = Battles[battle].mode
  return Battles.Team(battle) == "alone" and Spots.HelpsNobody(card, mode)
    and Texts.Get(instead[mode] or "nobodyToSave", GetTableData("CardConfig", card, "name")) or nil
end

-- What a card does in a battle, as text.
function Spots.TellCard(id, battle)
  local one = { id = id, thing = Player.Own("cards", id), magic = Battles[battle].magic }
  return Spots.Instead(id, battle) or Texts.Get("told", GetTableData("CardConfig", id, "name"), Kinds.cards.Abilities(one)[1].text)
end

-- Whether a card does nothing at all in such a mode.
function Spots.IsIdle(card, mode)
  return not instead[mode] and Spots.HelpsNobody(card, mode)
end

Spots.alone = { slots = { { "hand", 5 } }, names = "CardConfig", Picture = cardPicture, size = 180, host = "figure:commander", Hint = function(_, battle)
  local mode = Battles[battle].mode
  for _, card in ipairs(Player.hand) do
    if Spots.HelpsNobody(card, mode) then
      return instead[mode] or "nobodyToSave", GetTableData("CardConfig", card, "name")
    end
  end
  return "dragHint"
end, At = function(i)
  return (i - 3) * 190, -164
end }

-- Whether the player owns cards for the places behind the hand, which are hidden otherwise.
local function hasPassives()
  for _, card in ipairs(Player.cards) do
    if not Player.PlaceIn("hand", card.id) and GetTableData("CardConfig", card.id, "comesAlone") then
      return true
    end
  end
  return false
end

-- Passive cards stand side by side from the left. So there is only one free place, the next one.
local function passivePlaces()
  return hasPassives() and math.min(5, #Player.passives + 1) or 0
end

Spots.hand = { slots = { { "hand", 5 }, { "passives", 5, passivePlaces } }, names = "CardConfig", Picture = cardPicture, size = 164, Hint = function()
  return hasPassives() and "passiveHint" or "dragHint"
end, At = function(i)
  return ((i - 1) % 5 - 2) * 190, i > 5 and -146 or hasPassives() and 84 or -30
end }

-- Two fairies on each side of the commander. They shoot alike from everywhere.
Spots.beside = { slots = { { "beside", 4 } }, isAnyAsGood = true, size = 340, touched = 212, host = "figure:commander", Picture = function(id)
  return "figure:" .. GetTableData("FairyConfig", id, "figure")
end, At = function(i)
  return ({ -180, 180, -370, 370 })[i], i <= 2 and -40 or -120
end }

-- All buildings that stand, except the hall.
local function houses()
  local list = {}
  for _, building in ipairs(Player.buildings) do
    if building.level > 0 and building.id ~= Houses.Hall then
      list[#list + 1] = building
    end
  end
  return list
end

-- In rows of four, which share the field's height.
Spots.guards = { putHint = "guardHint", Size = function()
  return ({ 250, 230, 150 })[math.ceil(#houses() / 4)]
end, At = function(i)
  local count = #houses()
  local rows, row = math.ceil(count / 4), math.floor((i - 1) / 4)
  local columns = row < rows - 1 and 4 or count - row * 4
  return ((i - 1) % 4 - (columns - 1) / 2) * 244, ((rows - 1) / 2 - row) * 470 / rows - 20
end }

-- The list to which a place of the layout belongs, and its number there.
local function slotOf(layout, i)
  for _, slot in ipairs(layout.slots) do
    if i <= slot[2] then
      return slot[1], i
    end
    i = i - slot[2]
  end
end

function Spots.Count(layout)
  if not layout.slots then
    return #houses()
  end
  local count = 0
  for _, slot in ipairs(layout.slots) do
    count = count + (slot[3] and slot[3]() or slot[2])
  end
  return count
end

function Spots.Who(layout, i)
  local slot, place = slotOf(layout, i)
  return Player[slot][place]
end

-- The first free place of a layout, or nil.
function Spots.Free(layout)
  for i = 1, Spots.Count(layout) do
    if not Spots.Who(layout, i) then
      return i
    end
  end
end

-- Connects the places of the screen's field, which has enough of them for any layout. "tap" is called with the number of a tapped place.
function Spots.Wire(screen, path, tap)
  screen.field = path
  for i = 1, 12 do
    local place = Util.Child(screen.object, path .. "/Place" .. i)
    if place then
      local who = Util.Child(place, "Who")
      LuaComponent.AddDragStart(screen, who, function() Spots.Take(screen, i) end)
      LuaComponent.AddDrag(screen, who, function(_, _, delta) Spots.Carry(screen, i, delta) end)
      LuaComponent.AddDragEnd(screen, who, function() Spots.PutDown(screen, i) end)
      LuaComponent.AddClick(screen, who, function() tap(i) end)
    end
  end
end

local function positionOf(screen, i)
  local x, y = screen.layout.At(i)
  return Vector3(x, y * screen.stretch, 0)
end

-- Figures farther down are drawn in front.
local function depthOf(screen, i)
  local _, y = screen.layout.At(i)
  return 10 - math.floor(y / 40)
end

local function part(screen, i, path, class)
  return screen:Find(screen.field .. "/Place" .. i .. (path or ""), class)
end

-- Shows a layout in the screen's field. "height" is that of the field, if it isn't the usual one.
function Spots.Show(screen, layout, height)
  screen.layout, screen.stretch = layout, (height or FieldHeight) / FieldHeight
  screen:Find(screen.field .. "/Wall").Active = layout.hasWall == true
  local host = Util.Child(screen.object, screen.field .. "/Host")
  if host then
    local picture = Util.GetComponent(host, "", "Picture")
    picture.SpriteName, picture.Width, picture.Height = layout.host or "", math.floor(HostTall * screen.stretch), math.floor(HostTall * screen.stretch)
    host.Transform.LocalPosition = Vector3(0, (layout.hasWall and HostAtWall or HostAlone) * screen.stretch, 0)
  end
  screen.signs, screen.strengths = nil, nil
  if screen.task then
    screen.signs, screen.strengths = Plans.Signs(Player.nine, screen.task)
  end
  local size = math.floor((layout.Size and layout.Size() or layout.size or 216) * math.min(1.15, screen.stretch))
  for i = 1, 12 do
    if Util.Child(screen.object, screen.field .. "/Place" .. i) then
      Spots.ShowPlace(screen, layout, i, size)
    end
  end
end

-- How high a building's guards stand above its name.
local AboveName = 50

-- Shows a building's guards in front of it. "name" is the height of its name.
local function showGuards(screen, i, house, name)
  part(screen, i, "/Guards").Active = house ~= nil
  part(screen, i, "/Guards").Transform.LocalPosition = Vector3(0, name + AboveName, 0)
  for guard = 1, house and 3 or 0 do
    local id = house.guards[guard]
    part(screen, i, "/Guards/Guard" .. guard, "Picture").SpriteName = id and GetTableData("HeroConfig", id, "icon") or ""
  end
end

-- The colours of a hero's strength, where his place weakens or strengthens him.
local Weak, Strong = Vector4(1, .62, .56, 1), Vector4(1, .89, .48, 1)

-- The room for a name: cards stand close together, and long names have two lines.
local BesideCard, BesideOthers, OneLine, TwoLines = 168, 236, 34, 54

-- How tall a figure is for a finger. A fairy flies above her place, so that her layout has a larger number.
local Touched = 170

function Spots.ShowPlace(screen, layout, i, size)
  local isThere, picture, name, house = i <= Spots.Count(layout), "", "", nil
  part(screen, i).Active = isThere
  if not isThere then
    return
  elseif layout.slots then
    local id = Spots.Who(layout, i)
    if id then
      picture, name = layout.Picture(id), layout.names and GetTableData(layout.names, id, "name") or ""
    elseif i > layout.slots[1][2] then
      name = Texts.Get("byItself")
    end
  else
    house = houses()[i]
    picture, name = "figure:" .. Houses.Figure(house), Houses.Name(house.id) .. " [9be15d]" .. Texts.More(Houses.Percent(house.id, house.level, #house.guards))
  end
  local place, who, ground = part(screen, i), part(screen, i, "/Who", "Picture"), math.min(size, 216) / 216
  place.Transform.LocalPosition = positionOf(screen, i)
  local ring = part(screen, i, "", "Picture")
  ring.Width, ring.Height = math.floor(196 * ground), math.floor(106 * ground)
  who.SpriteName, who.Depth, who.Width, who.Height = picture, depthOf(screen, i), size, size
  screen.above = Above * ground
  part(screen, i, "/Who").Transform.LocalPosition = Vector3(0, screen.above, 0)
  -- All of a building can be tapped, its door too.
  local area, tall = part(screen, i, "/Who", "TouchArea"), house and size or layout.touched or Touched
  area.Size, area.Center = Vector2(180, tall), Vector2(0, house and 0 or (tall - Touched) / 2)
  local label, isCard = part(screen, i, "/Name", "Label"), layout.names == "CardConfig"
  label.Text, label.Width, label.Height = name, isCard and BesideCard or BesideOthers, isCard and TwoLines or OneLine
  -- A building's picture grows with the field, and its name stays below it.
  local below = house and screen.above - size * .475 - 8 or math.max(-46, -53 * ground - 10)
  part(screen, i, "/Name").Transform.LocalPosition = Vector3(0, below, 0)
  part(screen, i, "/Element", "Picture").SpriteName = screen.ShowsElement and screen:ShowsElement(Spots.Who(layout, i)) and Spots.ElementOf(Spots.Who(layout, i)) or ""
  part(screen, i, "/Part", "Picture").SpriteName = screen.signs and Spots.PartOf(Spots.Who(layout, i), screen.signs[i]) or ""
  local strength = part(screen, i, "/Strength", "Label")
  strength.Text, strength.Color = screen.strengths and screen.strengths[i] or "", screen.signs and screen.signs[i] < 0 and Weak or Strong
  showGuards(screen, i, house, below)
end

-- Seconds for which a word about a hero replaces his name.
local Cheered = 1.4

-- Celebrates a hero or thing in its place: it jumps amid sparks, and "word" replaces its name for a while.
function Spots.Cheer(screen, id, word)
  for i = 1, Spots.Count(screen.layout) do
    if screen.layout.slots and Spots.Who(screen.layout, i) == id then
      local who, sparks = part(screen, i, "/Who"), screen:Find(screen.field .. "/Sparks")
      sparks.Transform.LocalPosition = positionOf(screen, i) + Vector3(0, screen.above, 0)
      Screen.Replay(sparks)
      Screen.Pop(who, .4, 1.4)
      local name = part(screen, i, "/Name", "Label")
      local before = name.Text
      name.Text = word
      StartRoutine(function()
        coroutine.yield(Cheered)
        if not name.IsDestroyed and name.Text == word then
          name.Text = before
        end
      end)
      return
    end
  end
end

-- Whether what is in a place can be dragged. Buildings can't.
local function canMove(screen, i)
  return screen.layout.slots ~= nil and Spots.Who(screen.layout, i) ~= nil
end

function Spots.Take(screen, i)
  if canMove(screen, i) then
    part(screen, i, "/Who", "Picture").Depth = 30
  end
end

-- The point of the field below a dragged figure, where it would stand.
local function feetOf(screen, i)
  return positionOf(screen, i) + part(screen, i, "/Who").Transform.LocalPosition - Vector3(0, screen.above, 0)
end

-- Moves a picture as far as the finger has moved.
function Spots.Move(who, delta)
  local units = 1 / (UIRoot.Current.Camera.PixelsPerUnit * who.Scale.x)
  who.LocalPosition = who.LocalPosition + Vector3(delta.x * units, delta.y * units, 0)
end

-- The place that a dragged figure would take. Over a hero in reserve: its own place, and that hero, who would take it.
local function aimOf(screen, i)
  local at = feetOf(screen, i)
  local guest = screen.GuestAt and screen:GuestAt(at + Vector3(0, screen.above, 0))
  return guest and i or Spots.Nearest(screen, at), guest
end

function Spots.Carry(screen, i, delta)
  if canMove(screen, i) then
    Spots.Move(part(screen, i, "/Who").Transform, delta)
    local place, guest = aimOf(screen, i)
    Spots.Mark(screen, place)
    if screen.Hover then
      screen:Hover(not guest and i or nil, place, guest)
    end
  end
end

-- The place nearest to a point of the field.
function Spots.Nearest(screen, at)
  local nearest, least = 1, 1e9
  for other = 1, Spots.Count(screen.layout) do
    local apart = positionOf(screen, other) - at
    local far = apart.x * apart.x + apart.y * apart.y
    if far < least then
      nearest, least = other, far
    end
  end
  return nearest
end

-- Whether a card or hero fits in a place. Passive cards must not need an aim, and a card of the hand can only change places with a passive card.
function Spots.Fits(layout, id, i)
  if not layout.slots then
    return true
  end
  local slot, place = slotOf(layout, i)
  return slot ~= "passives" or GetTableData("CardConfig", id, "comesAlone") and (Player.passives[place] ~= nil or not Player.PlaceIn("hand", id))
end

-- Marks the places that a hint is about.
function Spots.Tell(screen, place, other)
  for i = 1, Spots.Count(screen.layout) do
    part(screen, i, "", "Picture").SpriteName = (i == place or i == other) and "place.told" or "place"
  end
end

-- Lights up one place, or all places that fit the dragged thing "held"; the others are hidden then.
function Spots.Mark(screen, place, held)
  for i = 1, Spots.Count(screen.layout) do
    local isLit = i == place or held and Spots.Fits(screen.layout, held, i)
    part(screen, i, "", "Picture").SpriteName = isLit and "place.on" or held and "" or "place"
    part(screen, i, "/Name").Active = isLit or not held
  end
end

function Spots.PutDown(screen, i)
  if canMove(screen, i) then
    local place, guest = aimOf(screen, i)
    Spots.Mark(screen, nil)
    if Screen.IsPutDown(screen) and (guest or place ~= i) then
      Spots.Put(screen.layout, guest or Spots.Who(screen.layout, i), place)
    end
    Spots.Show(screen, screen.layout, screen.stretch * FieldHeight)
  end
end

-- The guards that a building has room for.
local MostGuards = 3

-- Puts a hero or thing in a place. The screen shows it at once; the server decides. Returns a text if a building has no room for another guard.
function Spots.Put(layout, id, i)
  if not layout.slots then
    -- A hero who guards this building already leaves it.
    local house = houses()[i]
    local isThere = false
    for _, guard in ipairs(house.guards) do
      isThere = isThere or guard == id
    end
    if not isThere and #house.guards >= MostGuards then
      return Texts.Get("guardsFull", Houses.Name(house.id))
    end
    Network.Place("guards", id, isThere and 0 or house.id)
    return
  end
  local slot, place = slotOf(layout, i)
  local list, from = Player[slot], Player.PlaceIn(slot, id)
  if not Spots.Fits(layout, id, i) then
    return
  end
  Player.Meet("heroes", id)
  local held = slot == "passives" and Player.PlaceIn("hand", id)
  if held then
    Player.hand[held], list[place] = list[place], id
  elseif from and list[place] then
    list[from], list[place] = list[place], id
  elseif not from then
    list[math.min(place, #list + 1)] = id
  end
  Network.Place(slot, id, place)
end
