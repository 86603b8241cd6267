-- Before a battle: the opponent, the aim, the prize, the best result so far, and the own line-up, which a finger rearranges.

require "Logic/Parts"

local Panel = Screen.Define("BattleCard")

-- As the battle knows them: nine in three rows, the first one in front; three before the wall, two upon it, the others behind it.
local atWall = { { -250, 84 }, { -380, 6 }, { 0, 100 }, { 380, 6 }, { 250, 84 }, { -330, -200 }, { -110, -200 }, { 110, -200 }, { 330, -200 } }

local function placeOf(i, team)
  if team == "nine" then
    local row, column = math.floor((i - 1) / 3), (i - 1) % 3
    return Vector3((column - 1) * 290 + (row - 1) * 56, 96 - row * 148, 0)
  elseif team == "wall" then
    return Vector3(atWall[i][1], atWall[i][2], 0)
  end
  return Vector3((i - 3) * 190, -40, 0)
end

-- Who stands farther down lies in front.
local function depthOf(i, team)
  return 10 - math.floor(placeOf(i, team).y / 40)
end

function Panel:Wire()
  self:OnClick("Leaves/Foe/Sign/Close", self.Close)
  self:OnClick("Leaves/Own/Fight", function() self:Fight() end)
  for i = 1, 9 do
    local who = self:Find("Leaves/Own/Field/Place" .. i .. "/Who")
    LuaComponent.AddDragStart(self, who, function() self:Take(i) end)
    LuaComponent.AddDrag(self, who, function(_, _, way) self:Carry(i, way) end)
    LuaComponent.AddDragEnd(self, who, function() self:PutDown(i) end)
  end
end

function Panel:Show(args)
  self.battle = args.battle
  local battle = Battles[self.battle]
  local foe = battle.foe()
  local first = Parts.Unit(foe.ids[1])
  self:SetText("Leaves/Foe/Sign/Title", self.battle == 1 and GetTableData("StageBigConfig", Player.stage.big, "name") or Battles.Name(self.battle))
  self:SetText("Leaves/Foe/Sign/Name", #foe.ids > 1 and Texts.Get("and", first.name, #foe.ids - 1, #foe.ids) or first.name)
  self:SetText("Leaves/Foe/Sign/Level", Texts.Get("level", foe.level))
  self:SetText("Leaves/Foe/Aim", Texts.Get("aim" .. self.battle))
  self:ShowRule(Battles.Rule(self.battle))
  self:ShowFoe(foe, first)
  local prizes = Battles.Prizes(self.battle)
  for i = 1, 3 do
    Parts.Prize(self, "Leaves/Foe/Prizes/Prize" .. i, prizes[i])
  end
  self:Find("Leaves/Foe/Prizes", "Grid"):Reposition()
  self:Find("Leaves/Foe/Stars").Active = self.battle == 1
  Parts.Stars(self, "Leaves/Foe/Stars", Player.stars[Player.stage.difficulty .. "-" .. Player.stage.small] or 0)
  self:SetText("Leaves/Foe/Best", self.battle == 1 and "" or Battles.Best(self.battle) or Texts.Get("notYet"))
  self:SetText("Leaves/Own/Title", Texts.Get(battle.team == "nine" and "yourNine" or battle.team == "wall" and "yourWall" or "yourCards"))
  self:SetText("Leaves/Own/Hint", Texts.Get("dragHint"))
  self:SetText("Leaves/Own/Fight/Label", Texts.Get("go"))
  self:ShowTeam()
end

-- It shares the paper with the aim.
function Panel:ShowRule(rule)
  self:Find("Leaves/Foe/Rule").Active = rule ~= nil
  local aim = self:Find("Leaves/Foe/Aim")
  aim.Transform.LocalPosition = Vector3(0, rule and -116 or -148, 0)
  self:Find("Leaves/Foe/Aim", "Label").Height = rule and 50 or 96
  if rule then
    self:Find("Leaves/Foe/Rule/Icon", "Picture").SpriteName = GetTableData("RuleConfig", rule, "icon")
    self:SetText("Leaves/Foe/Rule/Text", Rules.Line(rule))
  end
end

-- One opponent is large; a team stands as it will in the battle, its first row nearest to the own one.
function Panel:ShowFoe(foe, first)
  local isTeam = #foe.ids > 1
  Parts.View(self, "Leaves/Foe/View", foe.map, isTeam and "" or first.figure)
  self:Find("Leaves/Foe/Team").Active = isTeam
  for i = 1, 9 do
    local row, column = math.floor((i - 1) / 3), (i - 1) % 3
    local id, who = foe.ids[(2 - row) * 3 + column + 1], "Leaves/Foe/Team/Who" .. i
    self:Find(who, "Picture").SpriteName = isTeam and id and "figure:" .. Parts.Unit(id).figure or ""
    self:Find(who).Transform.LocalPosition = Vector3(70 + (column - 1) * 264 + (row - 1) * 66, 296 - row * 122, 0)
  end
end

-- Heroes stand on the field; who fights alone brings his cards.
function Panel:ShowTeam()
  local team = Battles[self.battle].team
  self:Find("Leaves/Own/Field/Wall").Active = team == "wall"
  for i = 1, 9 do
    local place = "Leaves/Own/Field/Place" .. i
    local id = (team == "alone" and Player.hand or Player.formation)[i]
    self:Find(place).Active = id ~= nil
    self:Find(place).Transform.LocalPosition = placeOf(i, team)
    if id then
      self:Find(place .. "/Who", "Picture").SpriteName = team == "alone" and GetTableData("CardConfig", id, "icon")
        or "figure:" .. GetTableData("HeroConfig", id, "prefabname")
      self:Find(place .. "/Who").Transform.LocalPosition = Vector3(0, 56, 0)
      self:Find(place .. "/Who", "Picture").Depth = depthOf(i, team)
    end
  end
end

function Panel:Take(i)
  self:Find("Leaves/Own/Field/Place" .. i .. "/Who", "Picture").Depth = 30
end

function Panel:Carry(i, way)
  local who = self:Find("Leaves/Own/Field/Place" .. i .. "/Who").Transform
  local units = 1 / (UIRoot.Current.Camera.PixelsPerUnit * who.Scale.x)
  who.LocalPosition = who.LocalPosition + Vector3(way.x * units, way.y * units, 0)
  self:Mark(self:Nearest(i))
end

-- The place under the figure's feet.
function Panel:Nearest(i)
  local team = Battles[self.battle].team
  local at = placeOf(i, team) + self:Find("Leaves/Own/Field/Place" .. i .. "/Who").Transform.LocalPosition - Vector3(0, 56, 0)
  local nearest, least = i, 1e9
  for other = 1, team == "alone" and #Player.hand or #Player.formation do
    local way = placeOf(other, team) - at
    local far = way.x * way.x + way.y * way.y
    if far < least then
      nearest, least = other, far
    end
  end
  return nearest
end

function Panel:Mark(place)
  for i = 1, 9 do
    self:Find("Leaves/Own/Field/Place" .. i, "Picture").SpriteName = i == place and "place.on" or "place"
  end
end

function Panel:PutDown(i)
  local place, team = self:Nearest(i), Battles[self.battle].team
  self:Mark(nil)
  if place ~= i then
    local what = team == "alone" and "hand" or "formation"
    local list = Player[what]
    Network.Place(what, list[i], place)
    list[i], list[place] = list[place], list[i]
  end
  self:ShowTeam()
end

function Panel:Fight()
  Battles[self.battle].start()
end
