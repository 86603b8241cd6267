-- Fills the parts that several screens are built from: the strips above and below, stars, prizes, windows into a land.

Parts = {}

-- The pictures of a land's chests, the best last.
Parts.chests = { "box_small", "box_mid", "box_big" }

-- The number of buttons in the lower strip (battles, four kinds of things that grow, town), and which of them leads to the battles.
local Ways, BattlesWay = 6, 1

-- By item: the number that its purse showed last.
local shown = {}

-- Coins fly from the middle of the screen into a purse, one after the other. Its icon pops at each of them.
local function flyInto(screen, purse)
  StartRoutine(function()
    -- The screen is laid out in its first frames.
    coroutine.yield(.3)
    SoundManager.Effect("coins")
    local plate, icon = screen:Find(purse), screen:Find(purse .. "/Icon")
    for _ = 1, 7 do
      if not screen.object.ActiveInHierarchy then
        return
      end
      local coin = screen:Find("Top/Flying"):Copy(plate.Transform)
      coin.Active = true
      Util.GetComponent(coin, "", "Picture").SpriteName = screen:Find(purse .. "/Icon", "Picture").SpriteName
      coin.Transform.Position = screen.object.Transform.Position
      coin.Transform.LocalPosition = coin.Transform.LocalPosition + Vector3(Util.Random(-160, 160), Util.Random(-120, 120), 0)
      local flight = PositionTween.Begin(coin, .5, icon.Transform.LocalPosition)
      flight.EasesInOut = true
      flight.OnFinished:Set(function()
        coin:Destroy()
        Screen.Pop(icon, .2, 1.35)
      end)
      coroutine.yield(.07)
    end
  end)
end

-- Shows the number of an item. No coins fly where there is text to read.
local function showPurse(screen, purse, item, isRead)
  local count = Player.ItemCount(item)
  screen:SetText(purse .. "/Number", TransLateNumberToGString(count))
  if count > (shown[item] or count) and not isRead then
    flyInto(screen, purse)
  end
  shown[item] = count
end

-- The player's name and level open the settings, where he can change his name; a tap on a purse explains what is in it.
function Parts.WireHead(screen)
  screen:OnClick("Top/Level", function() Screen.Open("SettingPanel") end)
  screen:OnClick("Top/Name", function() Screen.Open("SettingPanel") end)
  screen:OnClick("Top/Coins", function() PopupItemDetailByC_Item(NewItem(Growth.Gold, Player.gold)) end)
  screen:OnClick("Top/Item", function() PopupItemDetailByC_Item(NewItem(screen.kind.item, Player.ItemCount(screen.kind.item))) end)
end

function Parts.Head(screen, item)
  screen:SetText("Top/Name", Util.AsWritten(Player.name))
  screen:SetText("Top/LevelText", tostring(Player.level))
  screen:Find("Top/Exp", "Slider").Value = Player.exp / Player.levelUpExp
  showPurse(screen, "Top/Coins", Growth.Gold, item ~= nil)
  screen:Find("Top/Item").Active = item ~= nil
  if item then
    screen:Find("Top/Item/Icon", "Picture").SpriteName = GetTableData("ItemConfig", item, "icon")
    showPurse(screen, "Top/Item", item, true)
  end
end

-- The buttons of the lower strip in the order in which they appear, so that none ever moves, and the distance between them.
local order, WayWidth = { BattlesWay, Ways, 2, 3, 4, 5 }, 176

-- Whether there is something to do on a way: a chest to open, a house to raise or the dice to throw, or something to raise that fights at the wall.
local function calls(way)
  if way == BattlesWay then
    return Battles.ChestWaits(1, Battles.LandOf(Player.stage))
  elseif way == Growth.TownWay then
    return Growth.Caller() ~= nil or Growth.Buildable() ~= nil
  end
  local first = Growth.Fighting(way)[1]
  return first ~= nil and Growth.IsAffordable(first.thing)
end

-- Shows the lower strip; "here" is the way that is open. A button has a dot if there is something to do, or if the next thing waits there ("next", from
-- Growth.Next).
function Parts.Ways(screen, here, next)
  here = math.min(here, Ways)
  local met = {}
  for _, i in ipairs(order) do
    local isMet = Growth.IsMet(i) or i == here
    screen:Find("Ways/Way" .. i).Active = isMet
    met[#met + 1] = isMet and i or nil
  end
  for place, i in ipairs(met) do
    local button = screen:Find("Ways/Way" .. i).Transform
    button.LocalPosition = Vector3((place - (#order + 1) / 2) * WayWidth, button.LocalPosition.Y, 0)
    screen:Find("Ways/Way" .. i .. "/Here").Active = i == here
    screen:Find("Ways/Way" .. i .. "/New").Active = i ~= here and (next ~= nil and math.min(next.way, Ways) == i or calls(i))
  end
end

function Parts.WireWays(screen)
  for i = 1, Ways do
    screen:OnClick("Ways/Way" .. i, function() Parts.Go(i) end)
  end
end

function Parts.Go(way)
  if way == BattlesWay then
    Town.Leave()
  elseif way == Growth.TownWay then
    local screen = Screen.Top()
    local hasLeaves = screen.name == "MainPanel" and not screen.isInTown
    Town.Visit()
    if hasLeaves then
      screen:LetGo()
    end
  elseif Screen.Top().name == "GrowPanel" then
    Screen.Top():Show { way = way }
    Screen.Rise(Screen.Top())
  else
    Screen.Open("GrowPanel", { way = way })
  end
end

function Parts.Stars(screen, path, count)
  for i = 1, 3 do
    screen:Find(path .. "/Star" .. i, "Picture").SpriteName = i <= count and "star.on" or "star.off"
  end
end

-- Shows a prize; without an item, its place stays empty. canBeMore adds a plus sign: a better result pays more.
function Parts.Prize(screen, path, item, canBeMore)
  screen:Find(path).Active = item ~= nil
  if item then
    screen:Find(path .. "/Border", "Picture").SpriteName = "Hero" .. item.rarity
    screen:Find(path .. "/Icon", "Picture").SpriteName = item.icon
    screen:SetText(path .. "/Number", (canBeMore or item.num > 1) and TransLateNumberToGString(item.num) .. (canBeMore and "+" or "") or "")
    screen:SetText(path .. "/Name", item.name)
  end
end

-- The ids of the player in battle, of his wall and of his fairies.
local Own = { [-1] = true, [-2] = true, [-3] = true, [-4] = true, [-9] = true, [-10] = true }

-- What a screen shows of a monster or hero; any other id is a commander's.
function Parts.Unit(id)
  local row = GetTableData("MonsterConfig", id) or GetTableData("HeroConfig", id)
  if row then
    return { name = row.name, figure = row.figure or row.prefabname, size = row.size or 1, word = row.word, isBoss = row.isBoss }
  end
  return { name = Own[id] and Util.AsWritten(Player.name) or Texts.Either("Rival", "对手"), figure = Own[id] and "commander" or "rival_sky", size = 1, leads = true }
end

-- Returns a line and an icon: a hero's role and last skill, or how a monster fights. Nil for others.
function Parts.WhoIs(id)
  local hero, monster = id and GetTableData("HeroConfig", id), id and GetTableData("MonsterConfig", id)
  if hero then
    local skill = GetTableData("SkillConfig", hero.skills[3].id)
    return Texts.Get("heroIs", hero.name, Texts.Get(hero.role), skill.name), skill.icon
  elseif monster and monster.style then
    return Texts.Get("told", monster.name, monster.style), "icon:skull/red/plain"
  end
end

-- Shows the ground of a battle, in the light of its time of day.
function Parts.Ground(screen, path, foe)
  local ground = screen:Find(path .. "/Ground", "TextureWidget")
  ground.Painting, ground.Color = "ground:" .. foe.ground, Vector4(foe.light[1] / 100, foe.light[2] / 100, foe.light[3] / 100, 1)
end

-- The same, with the figure of an opponent.
function Parts.View(screen, path, foe, figure)
  Parts.Ground(screen, path, foe)
  screen:Find(path .. "/Figures/Figure", "FigureRenderer").Figure = figure
end

-- Shows what a thing is and what it is good for: icon, rarity, name, text, and a button, if it has one.
function Parts.Gain(screen, path, row)
  screen:Find(path .. "/Border", "Picture").SpriteName = "Hero" .. row.rarity
  screen:Find(path .. "/Icon", "Picture").SpriteName = row.icon
  screen:SetText(path .. "/Name", row.name)
  screen:SetText(path .. "/Text", row.text)
  screen:Find(path .. "/Go").Active = row.button ~= nil
  screen:SetText(path .. "/Go/Label", row.button or "")
end
