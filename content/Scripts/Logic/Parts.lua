-- Fills the parts that several screens are built from: the strips above and below, stars, prizes, windows into a land.

Parts = {}

-- The pictures of a land's chests, the best last.
Parts.chests = { "box_small", "box_mid", "box_big" }

-- Of the lower strip: the battles, the four kinds of things that grow, and the town with all its houses.
local Ways, BattlesWay = 6, 1

-- What each purse showed last, by its item.
local shown = {}

-- Out of the middle of the screen into their purse, one after the other; it hops.
local function flyInto(screen, purse)
  StartRoutine(function()
    -- The screen takes its places in the first frames.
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

-- Where there is something to read, nothing flies over it.
local function showPurse(screen, purse, item, isRead)
  local count = Player.ItemCount(item)
  screen:SetText(purse .. "/Number", TransLateNumberToGString(count))
  if count > (shown[item] or count) and not isRead then
    flyInto(screen, purse)
  end
  shown[item] = count
end

-- Whoever taps on himself can change his name; a purse tells what it is for.
function Parts.WireHead(screen)
  screen:OnClick("Top/Level", function() Screen.Open("SettingPanel") end)
  screen:OnClick("Top/Name", function() Screen.Open("SettingPanel") end)
  screen:OnClick("Top/Coins", function() PopupItemDetailByC_Item(NewItem(Growth.Gold, Player.gold)) end)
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

-- In the order in which they stand there, which is the one in which they come, and how far from each other: so none ever moves.
local order, WayWidth = { BattlesWay, Ways, 2, 3, 4, 5 }, 176

-- Here is the number of the way that the player has taken. A dot is where the next thing waits, as Growth.Next has it, on the town when that calls, on the
-- battles when a chest waits there, and where the step is that helps most, whatever else comes first.
function Parts.Ways(screen, here, next)
  here = math.min(here, Ways)
  local met, best = {}, Growth.Best()
  for _, i in ipairs(order) do
    local isMet = Growth.IsMet(i) or i == here
    screen:Find("Ways/Way" .. i).Active = isMet
    met[#met + 1] = isMet and i or nil
  end
  for place, i in ipairs(met) do
    local way = screen:Find("Ways/Way" .. i).Transform
    way.LocalPosition = Vector3((place - (#order + 1) / 2) * WayWidth, way.LocalPosition.Y, 0)
    screen:Find("Ways/Way" .. i .. "/Here").Active = i == here
    local calls = i == Growth.TownWay and Growth.Caller() ~= nil or i == BattlesWay and Battles.ChestWaits(1, Battles.LandOf(Player.stage))
    screen:Find("Ways/Way" .. i .. "/New").Active = i ~= here and (calls or next ~= nil and math.min(next.way, Ways) == i or best ~= nil and best.way == i)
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

-- Without an item its place stays empty. Of some there is more for whoever does more.
function Parts.Prize(screen, path, item, canBeMore)
  screen:Find(path).Active = item ~= nil
  if item then
    screen:Find(path .. "/Border", "Picture").SpriteName = "Hero" .. item.rarity
    screen:Find(path .. "/Icon", "Picture").SpriteName = item.icon
    screen:SetText(path .. "/Number", (canBeMore or item.num > 1) and TransLateNumberToGString(item.num) .. (canBeMore and "+" or "") or "")
    screen:SetText(path .. "/Name", item.name)
  end
end

-- The player in battle, his wall and his fairies.
local Own = { [-1] = true, [-2] = true, [-3] = true, [-4] = true, [-9] = true, [-10] = true }

-- A monster's or hero's row, whatever the number belongs to; else a commander.
function Parts.Unit(id)
  local row = GetTableData("MonsterConfig", id) or GetTableData("HeroConfig", id)
  if row then
    return { name = row.name, figure = row.figure or row.prefabname, size = row.size or 1, word = row.word, isBoss = row.isBoss }
  end
  return { name = Own[id] and Util.AsWritten(Player.name) or Texts.Either("Rival", "对手"), figure = Own[id] and "commander" or "rival_sky", size = 1, leads = true }
end

-- A hero's part in a fight and his great skill, or a monster's way, in a line with its picture; nil for whatever stands there else.
function Parts.WhoIs(id)
  local hero, monster = id and GetTableData("HeroConfig", id), id and GetTableData("MonsterConfig", id)
  if hero then
    local skill = GetTableData("SkillConfig", hero.skills[3].id)
    return Texts.Get("heroIs", hero.name, Texts.Get(hero.role), skill.name), skill.icon
  elseif monster and monster.way then
    return Texts.Get("told", monster.name, monster.way), "icon:skull/red/plain"
  end
end

-- Where a battle takes place, at its hour.
function Parts.Ground(screen, path, foe)
  local ground = screen:Find(path .. "/Ground", "TextureWidget")
  ground.Painting, ground.Color = "ground:" .. foe.ground, Vector4(foe.light[1] / 100, foe.light[2] / 100, foe.light[3] / 100, 1)
end

-- The same as a window, and who waits there.
function Parts.View(screen, path, foe, figure)
  Parts.Ground(screen, path, foe)
  screen:Find(path .. "/Figures/Figure", "FigureRenderer").Figure = figure
end

-- What something is and what it is good for: icon, rarity, name, text, and a button, if it has one.
function Parts.Gain(screen, path, row)
  screen:Find(path .. "/Border", "Picture").SpriteName = "Hero" .. row.rarity
  screen:Find(path .. "/Icon", "Picture").SpriteName = row.icon
  screen:SetText(path .. "/Name", row.name)
  screen:SetText(path .. "/Text", row.text)
  screen:Find(path .. "/Go").Active = row.button ~= nil
  screen:SetText(path .. "/Go/Label", row.button or "")
end
