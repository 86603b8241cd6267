-- The card before a battle: the opponent, the aim, the prizes, the best result so far, and the player's line-up, which he can rearrange with a finger.

require "Logic/Parts"
require "Logic/Spots"

local Panel = Screen.Define("BattleCard")

-- By team: the title above the player's side.
local titles = { nine = "yourNine", wall = "yourFive", alone = "yourCards", beside = "yourFairies" }

-- How many heroes in reserve are shown at once.
local AtHome = 8

function Panel:Wire()
  self.changedAt = 0
  self:OnClick("Leaves/Foe/Sign/Close", self.Close)
  self:OnClick("Leaves/Own/Fight", function() self:Fight() end)
  self:OnClick("Leaves/Own/Better", function()
    -- The player hasn't read the new step and its price yet.
    if Clock.Now - self.changedAt < Screen.SecondTap then
      return
    elseif self.step then
      Growth.kinds[self.step.way].Raise(self.step)
      return
    end
    self.changedAt = Clock.Now
    local hero, place = Spots.Better(self.layout)
    Spots.Put(self.layout, hero.id, place)
    self:ShowOwn()
    -- Whoever was explained there may have left.
    self:ShowRule()
  end)
  self:OnClick("Leaves/Own/Advice", function()
    local change = self.change
    if not change then
      return
    elseif self:IsTold(change) then
      Spots.Put(self.layout, change.id, change.place)
    end
    self.told = change
    self:ShowOwn()
  end)
  self:OnClick("Leaves/Own/Good", function() self:TakeGood() end)
  self:OnClick("Leaves/Foe/Sign/Before", function() self:Turn(-1) end)
  self:OnClick("Leaves/Foe/Sign/After", function() self:Turn(1) end)
  Spots.Wire(self, "Leaves/Own/Field", function(i)
    local id = Spots.Who(self.layout, i)
    local card = id and self.layout.names == "CardConfig" and Growth.One("cards", id)
    local fairy = id and self.layout == Spots.beside and Growth.One("fairies", id)
    local line, icon = Parts.WhoIs(id)
    line = id and self.task and self.signs[i] <= 0 and Plans.Told(Player.nine, i, self.task) or line
    if fairy then
      self:Answer(fairy.icon, Texts.Get("told", fairy.name, Kinds.fairies.Abilities(fairy)[2].text))
    elseif card then
      self:Answer(card.icon, Spots.TellCard(id, self.battle))
    elseif line then
      self:Answer(icon, line, true)
    end
  end)
  for i = 1, AtHome do
    local who = self:Find("Leaves/Own/Home/Who" .. i)
    LuaComponent.AddClick(self, who, function()
      local line, icon = Parts.WhoIs(self:Guest(i).id)
      self:Answer(icon, line, true)
    end)
    LuaComponent.AddDrag(self, who, function(_, _, delta) self:Carry(i, delta) end)
    LuaComponent.AddDragEnd(self, who, function() self:PutDown(i) end)
  end
  self:OnClick("Leaves/Own/Home/More", function()
    self.homePage = (self.homePage + 1) % math.ceil(#self.home / AtHome)
    self:ShowHome()
  end)
  for i = 1, 3 do
    LuaComponent.AddClick(self, self:Find("Leaves/Foe/Prizes/Prize" .. i), function() self:TellPrize(self.prizes[i].id) end)
    LuaComponent.AddClick(self, self:Find("Leaves/Foe/Wishes/Wish" .. i .. "/Prize"), function() self:Wish(self.choices[i]) end)
  end
  for i = 1, 9 do
    LuaComponent.AddClick(self, self:Find("Leaves/Foe/Team/Who" .. i), function()
      local line, icon = Parts.WhoIs(self.rivals[i])
      if line then
        self:Answer(icon, line)
      end
    end)
  end
end

function Panel:Show(args)
  self.battle, self.isNext, self.lineUp = args.battle, args.isNext, table.concat(Player.formation, " ")
  Rules.day = Player.day
  local foe = Battles.Foe(self.battle)
  local first = Parts.Unit(foe.ids[1])
  local told = self.battle == 1 and GetTableData("StageSmallConfig", Battles.Stage().small)
  local court, expected = Battles.Court(self.battle)
  self:SetText("Leaves/Foe/Sign/Title", told and told.name or Battles.Title(self.battle))
  self:SetText("Leaves/Foe/Sign/Name", court or #foe.ids > 1 and Texts.Get("and", first.name, #foe.ids - 1, #foe.ids) or first.name)
  local place = Battles.RivalPlace(self.battle)
  -- In modes with stars, the player can go back to a step that lacks some.
  local stars, step = Battles.Stars(self.battle), Battles[self.battle].hasStars and Battles.Step(self.battle)
  self:Find("Leaves/Foe/Sign/Before").Active = place and true or step and step > 1 and Player.best[Battles[self.battle].mode] ~= nil or false
  self:Find("Leaves/Foe/Sign/After").Active = place and true or step and step < Player.steps[Battles[self.battle].mode] or false
  self:SetText("Leaves/Foe/Sign/Choice", place and Texts.Get("chooseRival", place, Battles.Choice, Battles.Stakes(Battles[self.battle].mode).score) or step and (Battles.Best(self.battle) or "") or Battles.TimeLimit(self.battle) or Battles.ForRecord(self.battle) or told and Battles.LandOnWay() or Battles.Land(self.battle) or "")
  self:SetText("Leaves/Foe/Aim", told and told.text or expected or Battles.Law(self.battle) or Battles.SinceLast(self.battle) or Battles.Aim(self.battle))
  self:ShowFoe(foe, first)
  self:SetText("Leaves/Foe/Best", stars and "" or Battles.Best(self.battle) or Texts.Get(Battles[self.battle].steps and "noneWon" or "notYet"))
  Parts.Stars(self, "Leaves/Foe/Stars", stars or 0)
  self:ShowPrizes()
  self:Find("Leaves/Foe/Stars").Active = stars ~= nil and #self.choices == 0
  local team = Battles.Team(self.battle)
  local hasWeakness = team == "nine" and #foe.ids == 1 and not Battles.AreAlike(self.battle)
  self.showsElements, self.weakness = Battles.IsOfOneElement(self.battle), hasWeakness and Balance.BeatenBy(GetTableData("MonsterConfig", foe.ids[1], "element")) or nil
  self:Find("Leaves/Foe/Sign/Weak").Active = self.weakness ~= nil
  self:Find("Leaves/Foe/Sign/Weak/Icon", "Picture").SpriteName = self.weakness and Spots.IconOfElement(self.weakness) or ""
  self:SetText("Leaves/Foe/Sign/Weak/Word", self.weakness and Texts.Get("beatsIt", Texts.Of(GetTableData("ElementConfig", self.weakness))) or "")
  self.task, self.told, self.homePage = Plans.Of(self.battle), nil, 0
  self:SetText("Leaves/Own/Title", Texts.Get(titles[team]))
  local isOpen = Battles.IsOpen(self.battle)
  self:Find("Leaves/Own/Fight", "Button").IsAvailable = isOpen
  self:Find("Leaves/Own/Fight", "Picture").SpriteName = isOpen and "btn.green" or "btn.grey"
  self:SetText("Leaves/Own/Fight/Label", isOpen and Texts.Get("go") or Battles.OpensAfter(self.battle))
  self:ShowRule()
  self:ShowOwn()
  self:ShowGood()
  if args.goesOn then
    self:GoOnAlone()
  end
end

-- Seconds after which the fight begins by itself, for a player who goes on automatically. A touch stops them: he wants to change something.
local Reading = 5

function Panel:GoOnAlone()
  local left = Reading
  StartRoutine(function()
    while left > 0 and Input.Touches.Count == 0 and not self.isClosing do
      self:SetText("Leaves/Own/Fight/Label", Texts.Joined(Texts.Get("go"), math.ceil(left)))
      coroutine.yield()
      left = left - Clock.Delta
    end
    self:SetText("Leaves/Own/Fight/Label", Texts.Get("go"))
    if left <= 0 and not self.isClosing then
      self:Fight()
    end
  end)
end

-- Whether a hero's element is shown: of all heroes against a team of one element, else of those whose element beats the boss's.
function Panel:ShowsElement(id)
  return self.showsElements or self.weakness and id and GetTableData("HeroConfig", id, "element") == self.weakness
end

function Panel:ShowOwn()
  self.carried, self.change = nil, self.task and Plans.Change(Player.nine, self.task)
  local layout = Spots[Battles.Team(self.battle)]
  Spots.Show(self, layout)
  self:SetText("Leaves/Foe/Sign/Level", Texts.Get(layout == Spots.nine and "levelAgainst" or "level", Battles.Levels(self.battle)))
  self:ShowPlan()
  self:ShowHome()
  local words = self.task and self:PlanWords() or layout.Hint and { layout:Hint(self.battle) } or {}
  local isBetter = words[1] == "letFight" or words[1] == "letFightFor" or words[1] == "tryFor"
  -- If the line-up needs no change, the button offers the step that helps most. Before the very first battle the player doesn't know what that is for.
  self.step = self.battle == 1 and (not words[1] or words[1] == "dragHint") and Player.HasReached(2) and Growth.Best() or nil
  local canChange = isBetter or self.step ~= nil
  local change = self.change
  -- Advice for the nine may need two lines, and the title's place.
  self:Find("Leaves/Own/Title").Active, self:Find("Leaves/Own/Hint").Active = not canChange and not change and #self.home == 0, not canChange
  self:Find("Leaves/Own/Better").Active = canChange
  if self.step then
    self:SetText("Leaves/Own/Better/Label", Texts.Get("raiseOne", self.step.called or self.step.name, Growth.Promise(self.step.way, self.step)) .. "\n[e8d8ff]" .. Growth.CostOf(self.step) .. "[-]")
  else
    local line = self:IsTold(change) and Plans.Why(change, self.task) or words[1] and Texts.Get(table.unpack(words)) or ""
    if canChange then
      self:SetText("Leaves/Own/Better/Label", line)
    else
      self:Advise(line)
    end
  end
end

-- Writes a line above the player's side.
function Panel:Advise(line)
  self.answer = line
  self:SetText("Leaves/Own/Hint", line)
end

-- Explains what was tapped: above the player's side, else on the opponent's paper. A second tap brings back what stood there.
function Panel:Answer(icon, line, isOwn)
  if self.answer == line then
    self:ShowOwn()
    self:ShowRule()
  elseif isOwn and self:Find("Leaves/Own/Hint").Active then
    self:Advise(line)
  else
    self:ShowNote(icon, line)
  end
end

-- With the best line-up, nine of ten fights against equals are won, and two of three against opponents with up to this many times the player's level: "Soak
-- plans" counts them.
local Matched = 1.25

-- What the player could still improve in the line-up, else what to expect.
function Panel:PlanWords()
  local stars, lacks = Battles.Stars(self.battle) or 0, { Plans.Lack(Player.nine, self.task) }
  if lacks[1] then
    return lacks
  elseif stars > 0 and stars < 3 then
    return { "planForStar", GetTableData("HeroConfig", Battles.Weakest().id, "name") }
  elseif not Battles.RivalPlace(self.battle) then
    return { "dragHint" }
  end
  local theirs, ours = Battles.Levels(self.battle)
  return { theirs <= ours and "planWins" or theirs <= ours * Matched and "planClose" or "planHard" }
end

-- Whether the button already shows this change: the next tap makes it.
function Panel:IsTold(change)
  return change ~= nil and self.told ~= nil and change.id == self.told.id and change.place == self.told.place and change.from == self.told.from
end

-- The outer edges of the two buttons below the nine, the gap between them, and the width of the left one before and while it shows a change.
local Edge, Between, Asked, Telling = 490, 24, 230, 400

local function placeButton(button, from, to)
  button.Width = to - from
  button.Transform.LocalPosition = Vector3((from + to) / 2, button.Transform.LocalPosition.Y, 0)
end

-- The width of the hint beside the bar and alone, and its height with one line and with two.
local HintBesideBar, HintAlone, HintLine, HintLines = 620, 960, 40, 62

-- Shows how good the line-up of nine is. The button shows the change that helps most, and makes it when it is tapped again. After the last change it stays
-- there as a label: a player who taps again and again must not start the fight.
function Panel:ShowPlan()
  local change = self.change
  local isTold = self:IsTold(change)
  self:Find("Leaves/Own/Field/Rows").Active = self.task ~= nil
  self:Find("Leaves/Own/Plan").Active, self:Find("Leaves/Own/Advice").Active = self.task ~= nil, self.task ~= nil
  self:Find("Leaves/Own/Hint", "Label").Width = self.task and HintBesideBar or HintAlone
  self:Find("Leaves/Own/Hint", "Label").Height = self.task and HintLines or HintLine
  if self.task then
    self:Find("Leaves/Own/Plan/Bar", "Slider").Value = Plans.Share(Player.nine, self.task)
    self:SetText("Leaves/Own/Advice/Label", isTold and Plans.Name(change) or Texts.Get(change and "hint" or "planFull"))
    self:Find("Leaves/Own/Advice", "Picture").SpriteName = change and "btn.violet" or "btn.grey"
    self:Find("Leaves/Own/Advice", "Button").IsAvailable = change ~= nil
    local right = (change and not isTold and Asked or Telling) - Edge
    placeButton(self:Find("Leaves/Own/Advice", "Picture"), -Edge, right)
    placeButton(self:Find("Leaves/Own/Fight", "Picture"), right + Between, Edge)
  end
  Spots.Tell(self, isTold and change.place, isTold and change.from)
end

-- With heroes in reserve below the field, the field is higher; the buttons have this Y position and height without them, and with them.
local HigherWithHome, ButtonsAt, ButtonsWithHome = 44, { -312, 150 }, { -336, 112 }
local IconDepth, CarriedDepth, FieldEdge = 6, 40, -240

-- The reserve hero in slot i of the open page.
function Panel:Guest(i)
  return self.home[self.homePage * AtHome + i]
end

function Panel:ShowHome()
  self.home = self.task and Plans.AtHome(Player.nine, self.task) or {}
  local change = self.change
  local hasHome = #self.home > 0
  local lift, buttons = hasHome and HigherWithHome or 0, hasHome and ButtonsWithHome or ButtonsAt
  self:Find("Leaves/Own/Field").Transform.LocalPosition = Vector3(0, 30 + lift, 0)
  self:Find("Leaves/Own/Plan").Transform.LocalPosition = Vector3(0, 326 + lift, 0)
  self:Find("Leaves/Own/Hint").Transform.LocalPosition = Vector3(self.task and (HintBesideBar - HintAlone) / 2 or 0, 322 + lift, 0)
  for _, button in ipairs { "Fight", "Advice" } do
    local place = self:Find("Leaves/Own/" .. button).Transform
    place.LocalPosition = Vector3(place.LocalPosition.X, buttons[1], 0)
    self:Find("Leaves/Own/" .. button, "Picture").Height = buttons[2]
  end
  self:Find("Leaves/Own/Home").Active = hasHome
  self:Find("Leaves/Own/Home/More").Active = #self.home > AtHome
  for i = 1, AtHome do
    local hero, who = self:Guest(i), "Leaves/Own/Home/Who" .. i
    self:Find(who).Active = hero ~= nil
    if hero then
      local icon = self:Find(who .. "/Icon", "Picture")
      icon.SpriteName, icon.Depth = GetTableData("HeroConfig", hero.id, "icon"), IconDepth
      self:Find(who .. "/Border", "Picture").SpriteName = self:IsTold(change) and change.id == hero.id and "Hero5" or "Hero0"
      self:Find(who .. "/Icon").Transform.LocalPosition = Vector3(0, 0, 0)
      self:Find(who .. "/Sign", "Picture").SpriteName = Rules.AsksForElement(self.task.rule) and Spots.ElementOf(hero.id) or Spots.PartOf(hero.id, Plans.CanGain(hero.id, self.task) and 2 or 0)
      self:SetText(who .. "/Level", Texts.Get("lv", hero.level))
    end
  end
  self:Find("Leaves/Own/Home", "Grid"):Reposition()
end

-- Drags a hero from the reserve. Places are measured from the middle of the field.
function Panel:Carry(i, delta)
  local hero, who = self:Guest(i), "Leaves/Own/Home/Who" .. i
  local icon = self:Find(who .. "/Icon").Transform
  self:Find(who .. "/Icon", "Picture").Depth = CarriedDepth
  Spots.Move(icon, delta)
  local at = self:Find("Leaves/Own/Home").Transform.LocalPosition + self:Find(who).Transform.LocalPosition + icon.LocalPosition - self:Find("Leaves/Own/Field").Transform.LocalPosition
  self.wanted = at.y > FieldEdge and Spots.Nearest(self, at) or nil
  Spots.Mark(self, self.wanted)
  if self.wanted then
    self:Hover(nil, self.wanted, hero.id)
  end
end

-- The hero in reserve at a point below the field.
function Panel:GuestAt(at)
  local guest, least, aside = nil, 1e9, at.x - self:Find("Leaves/Own/Home").Transform.LocalPosition.x
  for i = 1, at.y <= FieldEdge and AtHome or 0 do
    local hero, far = self:Guest(i), math.abs(self:Find("Leaves/Own/Home/Who" .. i).Transform.LocalPosition.x - aside)
    if hero and far < least then
      guest, least = hero.id, far
    end
  end
  return guest
end

function Panel:PutDown(i)
  local hero, place = self:Guest(i), self.wanted
  self.wanted = nil
  Spots.Mark(self, nil)
  if place and Screen.IsPutDown(self) then
    Spots.Put(self.layout, hero.id, place)
  end
  self:ShowOwn()
end

-- While a hero is dragged, shows what the place below him would mean for him and for the whole line-up.
function Panel:Hover(from, place, id)
  id = id or Player.nine[from]
  if self.task and (id ~= self.carried or place ~= self.hovered) then
    local list = { table.unpack(Player.nine, 1, 9) }
    Plans.Apply(list, { id = id, place = place, from = from, other = list[place] })
    self.carried, self.hovered = id, place
    self:Find("Leaves/Own/Plan/Bar", "Slider").Value = Plans.Share(list, self.task)
    self:Advise(Plans.Told(list, place, self.task))
  end
end

-- The middle of the button that starts the fight, alone and beside the card, and its width there.
local FightAlone, FightBeside, FightWidth = 0, -116, 620

-- Offers a card that is good in this land, for battles in which the player's whole side fights. A tap takes it into the hand.
function Panel:ShowGood()
  self.good = self.battle == 1 and Hand.GoodIn(Battles.Stage().big) or nil
  local isHere, button = Player.PlaceIn("hand", self.good) ~= nil, "Leaves/Own/Good"
  self:Find(button).Active = self.good ~= nil
  if not self.task then
    local place = self.good and FightBeside or FightAlone
    placeButton(self:Find("Leaves/Own/Fight", "Picture"), place - FightWidth / 2, place + FightWidth / 2)
  end
  if self.good then
    self:Find(button .. "/Icon", "Picture").SpriteName = GetTableData("CardConfig", self.good, "icon")
    self:Find(button .. "/Mark").Active = isHere
    self:Find(button .. "/Halo").Active = not isHere
    self:SetText(button .. "/Name", GetTableData("CardConfig", self.good, "name"))
  end
end

-- Takes the card into the hand and says what it does. The next tap takes it out again.
function Panel:TakeGood()
  if Player.PlaceIn("hand", self.good) then
    self:ShowRule()
  else
    local card, host = Growth.One("cards", self.good), GetTableData("CardConfig", Hand.HostOf(self.good), "name")
    -- It is about to leave its place behind another card, where it is weaker.
    card.behind = nil
    self:ShowNote(card.icon, Texts.Get("comesAlong", card.name, host, Kinds.cards.Abilities(card)[1].text))
  end
  Hand.Swap(self.good)
end

local function use(id)
  local row = GetTableData("ItemConfig", id)
  return Texts.Get("told", row.name, row.list and Kinds.DeedOf(row) or row.description)
end

-- Shows the prizes. Where the player can choose one of several, they replace the best result, which doesn't exist yet.
function Panel:ShowPrizes()
  self.prizes, self.choices = Battles.Prizes(self.battle), Battles.Choices(self.battle)
  local canChoose = #self.choices > 0
  for i = 1, 3 do
    local item = self.prizes[i]
    local isWished = canChoose and item and GetTableData("ItemConfig", item.id, "list")
    Parts.Prize(self, "Leaves/Foe/Prizes/Prize" .. i, not isWished and item or nil, i > 1 and Battles[self.battle].marks)
    self.wished = isWished and item.id or self.wished
  end
  self:Find("Leaves/Foe/Prizes", "Grid"):Reposition()
  self:Find("Leaves/Foe/Wishes").Active = canChoose
  self:Find("Leaves/Foe/BestWord").Active, self:Find("Leaves/Foe/Best").Active = not canChoose, not canChoose
  for i = 1, 3 do
    local id, wish = self.choices[i], "Leaves/Foe/Wishes/Wish" .. i
    self:Find(wish).Active = id ~= nil
    if id then
      Parts.Prize(self, wish .. "/Prize", NewItem(id, 1))
      self:SetText(wish .. "/Prize/Name", "")
      self:Find(wish .. "/Halo").Active, self:Find(wish .. "/Mark").Active = id == self.wished, id == self.wished
    end
  end
  self:SetText("Leaves/Foe/Wishes/Told", canChoose and use(self.wished) or "")
end

-- Chooses the prize for which the player fights.
function Panel:Wish(id)
  if id ~= self.wished then
    Network.Place("prize", id, 0)
    SoundManager.Effect("prize")
  end
end

function Panel:TellPrize(id)
  self:Answer(GetTableData("ItemConfig", id, "icon"), use(id))
end

-- Goes to another of the three rivals, or to another step.
function Panel:Turn(direction)
  if Battles[self.battle].hasStars then
    local best, now = Player.best[Battles[self.battle].mode], Battles.Step(self.battle)
    Battles.ChooseStep(self.battle, direction > 0 and now + 1 or math.min(best, now - 1))
  else
    Battles.TurnRival(self.battle, direction)
  end
  self:Show(self)
end

-- The note shares the paper with the aim: the positions, heights and sizes of both, and the note's colour. News is the darkest and largest text on the card,
-- Known is for what the player knows already.
local News = { aim = -118, aimHeight = 66, aimSize = 29, note = -203, noteHeight = 92, icon = 72, size = 36, colour = Vector4(.169, .106, .239, 1) }
local Known = { aim = -128, aimHeight = 88, aimSize = 36, note = -214, noteHeight = 70, icon = 52, size = 28, colour = Vector4(.36, .22, .15, 1) }
local Alone = -166

function Panel:ShowNote(icon, text, look)
  look, self.answer = look or News, text
  self:Find("Leaves/Foe/Note").Active = icon ~= nil
  self:Find("Leaves/Foe/Aim").Transform.LocalPosition = Vector3(0, icon and look.aim or Alone, 0)
  self:Find("Leaves/Foe/Aim", "Label").Height = icon and look.aimHeight or 120
  self:Find("Leaves/Foe/Aim", "Label").FontSize = icon and look.aimSize or 36
  if icon then
    local sign, label = self:Find("Leaves/Foe/Note/Icon", "Picture"), self:Find("Leaves/Foe/Note/Text", "Label")
    self:Find("Leaves/Foe/Note").Transform.LocalPosition = Vector3(0, look.note, 0)
    sign.SpriteName, sign.Width, sign.Height = icon, look.icon, look.icon
    label.FontSize, label.Height, label.Color = look.size, look.noteHeight, look.colour
    self:SetText("Leaves/Foe/Note/Text", text)
  end
end

-- Shows the land's rule in its first stage, and how the boss is beaten in the others.
function Panel:ShowRule()
  local icon, text = Battles.Note(self.battle)
  local stage = self.battle == 1 and Battles.Stage().small or 1
  local trick = stage % 10 ~= 1 and Rules.TrickOf(stage)
  self:ShowNote(trick and "badge.boss" or icon, trick or text, not trick and stage % 10 ~= 1 and Known or News)
end

-- The leader of a team is larger by this factor.
local Leads = 1.35

-- Size and height of a boss's figure in the picture, and of a rival in his plane, who is no giant.
local Boss, Flyer = { size = 4.8, y = -208 }, { size = 9.4, y = -172 }

-- Shows one opponent large, or a team as it will stand in the battle, the front row nearest to the player's. Each row stands in the gaps of the one before, and
-- close to it, so that nobody stands on the background.
function Panel:ShowFoe(foe, first)
  self.foe, self.rivals = foe, {}
  local isTeam = #foe.ids > 1
  Parts.View(self, "Leaves/Foe/View", foe, isTeam and "" or first.figure)
  local figure, look = self:Find("Leaves/Foe/View/Figures/Figure", "FigureRenderer"), first.leads and Flyer or Boss
  figure.UnitsPerHeight, figure.Transform.LocalPosition = look.size, Vector3(64, look.y, 0)
  Parts.Ground(self, "Leaves/Own/Field", foe)
  self:Find("Leaves/Foe/Team").Active = isTeam
  for i = 1, 9 do
    local row, column = math.floor((i - 1) / 3), (i - 1) % 3
    local id, who = foe.ids[(2 - row) * 3 + column + 1], "Leaves/Foe/Team/Who" .. i
    self.rivals[i] = id
    self:Find(who, "Picture").SpriteName = isTeam and id and "figure:" .. Parts.Unit(id).figure or ""
    self:Find(who .. "/Part", "Picture").SpriteName = isTeam and Spots.PartOf(id, 0) or ""
    self:Find(who).Transform.LocalPosition = Vector3((column - 1) * 264 + (row - 1) * 88, (#foe.ids > 3 and 196 or 434) - row * (#foe.ids > 3 and 42 or 122), 0)
    local isLeader = foe.isLed and id == foe.ids[1]
    local size = (#foe.ids > 3 and 196 or 290) * (isLeader and Leads or 1)
    self:Find(who .. "/Crown").Active = isLeader
    self:Find(who, "Picture").Width, self:Find(who, "Picture").Height = size, size
  end
end

-- Called when the server has put or raised somebody: a raised hero cheers and shows his level.
function Panel:Grown(list, id)
  local step = self.step
  self:ShowPrizes()
  self:ShowOwn()
  self:ShowGood()
  if step and Growth.Is(step, list, id) then
    local level = Texts.Get("level", Player.Own(list, id).level)
    self.changedAt = Clock.Now
    self:Advise(("%s：%s"):format(step.name, level))
    Spots.Cheer(self, id, level)
  end
end

function Panel:Fight()
  if not Battles.IsOpen(self.battle) then
    return
  end
  if self.isNext and self.lineUp == table.concat(Player.formation, " ") then
    Screen.Close(self)
    BattleHud.current:TakeNews()
  else
    -- The line-up has changed, so the battle starts anew.
    Battles.Start(self.battle)
  end
end

-- Closes the card. If it came between two stages, the player goes home.
function Panel:Close()
  Battles.ChooseStep(self.battle)
  Screen.Close(self)
  if self.isNext then
    BattleHud.current.hud:BackToMainScene(2)
  else
    -- The screen below still shows what the player had before.
    Screen.TellGrown()
  end
end
