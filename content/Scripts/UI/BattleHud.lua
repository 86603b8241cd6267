-- The battle's screen: its texts, the help, the way out, and what some modes need beyond the compiled HUD.

BattleHud = Screen.Define("BattleHud")
require "Logic/Growth"
require "UI/BattleAlarm"
require "UI/BattleDeeds"
require "UI/BattleHints"
require "UI/BattleLed"
require "UI/BattlePause"
require "UI/BattleResult"
require "UI/BattleTeam"

BattleHud.tellsLevels = true

-- Height of the tabs, behind which the drawer slides.
local Base = 96

-- Names the pictures of equipment, cards, items and heroes by their ids, as the program asks for them.
local function namePictures()
  for id = 1, 4 do
    Atlas.SetPicture("equipment:" .. id, Kinds.PiecePicture(id))
  end
  for kind, name in pairs { card = "CardConfig", item = "ItemConfig", hero = "HeroConfig" } do
    for id, row in pairs(GetTableData(name) or {}) do
      if row.icon then
        Atlas.SetPicture(("%s:%d"):format(kind, id), row.icon)
      end
    end
  end
end

-- The signs that the help explains, and where they are: those that are visible, and some that come and go in the campaign.
local signs = {
  Stage = "Top/Stage", Clock = "BossPlate/Stars",
  Way = "Top/Boss", Champion = "Top/Boss", Fallen = "Top/Boss", Chest = "Top/Boss", Wall = "Drawer/Head/Hp", Marked = "Drawer/Head/Hp", Mana = "Drawer/Magic/Mana", Cannon = "Drawer/Guns/Cannon",
  Burst = "Field/Bursts/Own", Rate = "Drawer/Rate/Clicks", Level = "Drawer/Head/Level", Chat = "Chat/Signs/Write", Talk = "Chat/Signs/Switch", Fold = "Drawer/Head/Fold/Collapse",
  Rule = "Rule", Land = "Land", Effect = "Effects/Chips",
}

-- How many chips at the field's edge can show cards that still have an effect.
local Chips = 5

function BattleHud:IsSeen(sign)
  -- Only the campaign shows a stage with its difficulty, and heroes only fall in battles at the wall.
  if sign == "Stage" and not ModeRules.Current.IsCampaign or sign == "Fallen" and Battles.Current().team ~= "wall" then
    return false
  end
  for i = 1, sign == "Effect" and Chips or 0 do
    if self:Find("Effects/Chips/Chip" .. i).ActiveInHierarchy then
      return true
    end
  end
  return sign ~= "Effect" and self:Find(signs[sign]).ActiveInHierarchy
end

function BattleHud:Wire()
  self:OnClick("Top/Return", self.AskToLeave)
  self:OnClick("Drawer/Base/Lists/Tabs/Home", self.AskToLeave)
  self:OnClick("Drawer/Help", self.ShowHelp)
  self:OnClick("Chat/Mask/Touch", function() self:Find("Chat", "BarrageManager"):HideBarrageBottomRoot(false) end)
  -- The cannon needs no aim. Dragged onto the field like a card it fires too, unless a question has interrupted the drag.
  local function fire()
    BattleManager.Instance.protagonist:UseCannon(Vector3(0, 0, 0))
  end
  self:OnClick("Drawer/Guns/Cannon", fire)
  LuaComponent.AddDragEnd(self, self:Find("Drawer/Guns/Cannon"), function()
    if not Touch.CurrentTouch.IsLost and not Game.IsBattleCovered() then
      fire()
    end
  end)
  for _, chip in ipairs { "Rule", "Land" } do
    self:OnClick(chip, function() self:TellRule(chip) end)
  end
  for _, name in ipairs { "Stage", "Clock", "Wall", "Mana", "Rate", "Level", "Talk" } do
    self:OnClick(signs[name], function() self:TellSign(name) end)
  end
  for tab = 1, 4 do
    self:OnClick("Drawer/Base/Lists/Tabs/Tab" .. tab, function()
      local line = TellLockedTab(tab)
      if line then
        self:Describe(line)
      end
    end)
  end
  for i = 1, Chips do
    self:OnClick("Effects/Chips/Chip" .. i .. "/Icon", function()
      local card = BattleManager.Instance.protagonist.magicCards[i - 1]
      self:Describe(BattleHints.TellCard(card.id))
    end)
  end
  self:OfferCannon()
  BattlePause.Wire(self)
  BattleAlarm.Wire(self)
  BattleHints.Wire(self)
  BattleResult.Wire(self)
  BattleTeam.Wire(self)
end

-- Shows the cannon's button as long as it can fire: once in a battle, and not in every mode. An open list or the help hides the button.
function BattleHud:OfferCannon()
  local button = self:Find("Drawer/Guns/Cannon")
  Screen.Watch(button, .2, function()
    local battle = BattleManager.Instance
    local commander = battle and battle.started and not battle.ended and battle.protagonist
    local cannon = commander and commander.cannon
    button.Active = cannon and cannon.canUse and not cannon.used and not (self.hud and (self.hud.IsListOpen or self.hud.explainContainer.Active)) or false
  end)
end

-- Shows the decoration at the sides of a wide window. A battlefield fills these itself.
local function showWings(areShown)
  UIRoot.Current.Transform:Find("Wings").SceneObject.Active = areShown
end

function BattleHud:Show()
  showWings(false)
  self.hud = Util.GetComponent(self.object, "", "BattleUIManager")
  local mode = Battles.Now()
  local champion = Battles.Champion(mode)
  self:SetText("Top/Mode", ModeRules.Current.ShowStage and "" or Battles.Title(mode) .. (champion and "：" .. champion or ""))
  local rule = Rules.IsTold(Rules.Now()) and Rules.Now() or nil
  -- The card before the battle has explained the rule already.
  self:ShowRule("Rule", rule and GetTableData("RuleConfig", rule), rule and Rules.Line(rule), true)
  self:ShowTale()
  self:ShowOwn()
  self:CountSeconds()
  self:TellMarks()
  if Battles.Current().mode == "guild" then
    self:ShowBreaks(0)
  end
  BattleTeam.ShowWay(self)
end

-- For the damage trial. Returns the marks, a function for the damage so far, and one for the line about a mark: only a new mark brings a prize.
local function damageMarks(marks)
  return marks, function(battle) return battle:GetTotalDamage(true) end, function(mark)
    return mark > GameData.damageLadderRecordDamage and Texts.Get("markReached", TransLateNumberToGString(mark))
  end
end

-- The same for the guild's hunt: every quarter of the goal brings gold, and the goal itself the step's prize. Marks that are passed together with the goal or
-- soon after it have no line of their own, so that one can read that he has won.
local function scoreMarks()
  local asked, wonAt = GetTableData("GuildHuntConfig", GameData.huntID, "score"), nil
  return HuntMarks(), function(battle) return battle.huntScore end, function(mark, score, line)
    wonAt = mark == asked and BattlePeace.Time() or wonAt
    if mark > asked and BattlePeace.Time() - wonAt < BattlePeace.Told then
      return line
    end
    return Texts.Get(mark == asked and "scoreWon" or "scoreReached", score)
  end
end

function BattleHud:TellMarks()
  local mode, record = Battles.Current(), self:Find("Top")
  if not mode.marks and mode.mode ~= "guildHunt" then
    return
  end
  local marks, reached, lineFor = (mode.marks and damageMarks or scoreMarks)(mode.marks)
  local next = 1
  Screen.Watch(record, .2, function()
    local battle = BattleManager.Instance
    local line
    while battle and battle.started and marks[next] and marks[next] <= reached(battle) do
      line, next = lineFor(marks[next], reached(battle), line), next + 1
    end
    if line then
      BattleAlarm.Cheer(line)
    end
    -- After the last mark there is no next one to name.
    self:Find("Drawer/Base/Hunt/Row/Need").Active = marks[next] ~= nil
  end)
end

-- Returns the stars that are left, the seconds until the next one is lost, and how long that takes in all.
local function untilStarFalls(seconds)
  local falls, from, stars = BattleConst.starsFallTime, 0, 3
  while stars > 1 and seconds >= falls[stars - 1] do
    from, stars = falls[stars - 1], stars - 1
  end
  return stars, falls[stars - 1] - seconds, falls[stars - 1] - from
end

-- Moves stars and clock into the strip at the top, in one line below the battle's name, so that the field is free.
function BattleHud:RaiseStars()
  local root = "BossPlate/Stars"
  local function move(name, x, y)
    self:Find(root .. name).Transform.LocalPosition = Vector3(x, y, 0)
  end
  move("", -344, -48)
  for star = 1, 3 do
    move("/Star" .. star, -160 + 38 * (star - 1), 26)
    self:Find(root .. "/Star" .. star, "Picture").Width = 44
    self:Find(root .. "/Star" .. star, "Picture").Height = 44
  end
  -- Only one of the two has a text at a time.
  move("/Limits/Limit2", 72, 26)
  move("/Limits/Limit3", 72, 26)
  move("/Glass", 26, 26)
  move("/Whole", 78, 26)
  move("/Time", 148, 25)
  self:Find(root .. "/Whole", "Label").FontSize = 26
  self:Find(root .. "/Time", "Label").FontSize = 18
  self:Find(root .. "/Limits/Left").Active = false
  self:Find(root .. "/Limits", "Picture").Enabled = false
  self:Find(root .. "/Clock", "Picture").Enabled = false
end

-- In the campaign, the time until the next star is lost stands below that star. ClockParts show the time left for the boss, in the last seconds only.
local LastSeconds, ClockParts = 30, { "Clock", "Glass", "Whole" }

local function showLimit(self, seconds)
  local left = BattleConst.NormalBattleTime - seconds
  for _, part in ipairs(ClockParts) do
    self:Find("BossPlate/Stars/" .. part).Active = left <= LastSeconds and not BattleManager.Instance.ended
  end
  self:SetText("BossPlate/Stars/Whole", Texts.Get("secondsLeft", math.max(0, math.ceil(left))))
end

function BattleHud:ShrinkClock()
  local time, whole = self:Find("BossPlate/Stars/Time"), self:Find("BossPlate/Stars/Whole")
  time.Transform.LocalPosition = Vector3(-152, -30, 0)
  whole.Transform.LocalPosition = Vector3(109, 29, 0)
  Util.GetComponent(whole, "", "Label").Width = 136
  Util.GetComponent(time, "", "Label").FontSize = 18
  -- The tag ends before the sign of a line that is called out beside it.
  local tag = self:Find("BossPlate/Stars/Clock", "Picture")
  tag.SpriteName, tag.Width = "tag.red", 180
  tag.Transform.LocalPosition = Vector3(90, 28, 0)
end

-- Updates the clocks. Whole seconds stand beside the digits, so that nobody takes them for minutes; below the stars stands when the next one is lost.
function BattleHud:CountSeconds()
  local plate, limits = self:Find("BossPlate/Stars"), self:Find("BossPlate/Stars/Limits")
  limits.Active = ModeRules.Current.HasStars
  local isCampaign = ModeRules.Current.IsCampaign
  if isCampaign then
    self:ShrinkClock()
  elseif limits.Active and not ModeRules.Current.ShowStage then
    self:RaiseStars()
  end
  -- A rule that ends the battle shows the time until then.
  local dusk = Rules.Dusk()
  Screen.Watch(limits, .1, function()
    local battle = BattleManager.Instance
    local whole = battle and math.max(0, math.floor(battle.battleRestTime))
    for _, clock in ipairs { "HeroClock", "TowerClock", "RecordClock" } do
      self:SetText("Top/" .. clock .. "/Whole", whole and Texts.Get("seconds", whole) or "")
    end
    if not (battle and battle.ended) then
      self:SetText("Rule/Left", battle and dusk and Texts.Get("seconds", math.max(0, math.ceil(dusk - battle.FightTime))) or "")
    end
    if battle then
      -- Before the boss appears, the clock shows zero already: the picture may freeze in that moment.
      local seconds = plate.ActiveInHierarchy and battle.bossSummonedTime or 0
      local stars, left, whole = untilStarFalls(seconds)
      for star = 2, 3 do
        self:SetText("BossPlate/Stars/Limits/Limit" .. star, star == stars and Texts.Get("seconds", math.ceil(left)) or "")
      end
      if isCampaign then
        showLimit(self, seconds)
      else
        self:SetText("BossPlate/Stars/Whole", Texts.Get("seconds", math.floor(seconds)))
      end
      self:Find("BossPlate/Stars/Limits/Left", "Slider").Value = stars == 1 and 1 / 3 or (stars - 1 + left / whole) / 3
    end
  end)
end

-- The lines of the help, by mode or team. Nine heroes need none. Where the ground doesn't move, "Fly" becomes "Walk".
local help = { hunt = "Chase Card Hold Keys", guildHunt = "Aim Card Hold Keys", wall = "Shoot Card Hold Raise Keys", alone = "Shoot Card Hold Keys", beside = "Fly FewKeys", nine = "" }

local Paper, Head, Foot, LineHeight, SignHeight = "Explain/Container/Paper", 180, 36, 100, 78

-- The text that explains a sign. A commander without a wall has his own life, and moves himself.
local function meaningOf(sign)
  -- These two explain themselves by the name that they show in this battle. In the campaign, "Rule" is the stage's tale.
  if sign == "Rule" or sign == "Land" then
    return Texts.Get(sign == "Rule" and ModeRules.Current.IsCampaign and "signTale" or "signRule", BattleHud.current:Find(sign .. "/Line/Name", "Label").Text)
  end
  local alone = Battles.Current().team == "beside" and { Wall = "signLife", Rate = ModeRules.Current.GroundMoves and "helpFly" or "helpWalk" } or {}
  return Texts.Get(alone[sign] or "sign" .. sign)
end

-- From this share of its font size on, a text is readable. The help shows the whole rule if it is; else it says that a tap on the sign explains it.
local Readable = .9

function BattleHud:TellRuleInHelp(sign)
  local word = self:Find(Paper .. "/Signs/" .. sign .. "/Word", "Label")
  word.Text = self:Find(sign .. "/Line/Text", "Label").Text
  if word.ShownSize < word.FontSize * Readable then
    word.Text = meaningOf(sign)
  end
end

function BattleHud:ShowHelp()
  self:Find("Moments/Description").Active = false
  -- The help also explains the cards, which an open list would hide.
  if self.hud.IsListOpen and self.hud.hasMagic then
    self.hud:OnNormalBattleBtn5Click()
  end
  local lines, count, shown = help[Battles.Current().mode] or help[Battles.Current().team], 0, 0
  lines = ModeRules.Current.GroundMoves and lines or lines:gsub("Fly", "Walk")
  -- Without a cannon, the help doesn't mention one.
  local commander = BattleManager.Instance and BattleManager.Instance.protagonist
  local cannon = commander and commander.cannon
  lines = cannon and cannon.canUse and lines or lines:gsub("%f[%a]Keys", "CardKeys"):gsub("FewKeys", "PauseKey")
  for _, name in ipairs { "Shoot", "Aim", "Chase", "Fly", "Walk", "Card", "Hold", "Raise", "Keys", "CardKeys", "FewKeys", "PauseKey" } do
    local isTold = lines:find("%f[%a]" .. name .. "%f[%A]") ~= nil
    self:Find(Paper .. "/Lines/" .. name).Active = isTold
    count = count + (isTold and 1 or 0)
  end
  for _, chip in ipairs { "Rule", "Land" } do
    self:Find(Paper .. "/Signs/" .. chip .. "/Icon", "Picture").SpriteName = self:Find(chip .. "/Icon", "Picture").SpriteName
  end
  for name in pairs(signs) do
    local isSeen = self:IsSeen(name)
    self:Find(Paper .. "/Signs/" .. name).Active = isSeen
    self:SetText(Paper .. "/Signs/" .. name .. "/Word", meaningOf(name))
    shown = shown + (isSeen and 1 or 0)
  end
  if not ModeRules.Current.IsCampaign then
    self:TellRuleInHelp("Rule")
  end
  self:TellRuleInHelp("Land")
  self:SpreadPaper(count * LineHeight, math.ceil(shown / 2) * SignHeight)
end

-- The help's paper lies above the words of the pause, below the strip at the top and beside the signs at the edge, as large as possible. In a wide window the
-- signs are explained beside the lines. A list that closes for the help may still be moving, so the drawer's final height counts.
local PausedSign, BelowTop, BesideSigns, Leaf, TwoLeaves, Largest = 168, 8, 98, 1010, 2400, 1.4

function BattleHud:SpreadPaper(lines, signs)
  local screen = UIRoot.ScreenSize
  local isWide = screen.X >= TwoLeaves
  local width, height = isWide and 2 * Leaf or Leaf, Head + (isWide and math.max(lines, signs) or lines + signs) + Foot
  local line, aside = height / 2 - Head - (isWide and 0 or lines), isWide and Leaf / 2 or 0
  self:Find(Paper, "Picture").Width, self:Find(Paper, "Picture").Height = width, height
  self:Find(Paper .. "/Line").Active = not isWide
  self:Find(Paper .. "/Line").Transform.LocalPosition = Vector3(0, line, 0)
  self:Find(Paper .. "/Signs").Transform.LocalPosition = Vector3(aside - 240, line - (isWide and 40 or 60), 0)
  self:Find(Paper .. "/Lines").Transform.LocalPosition = Vector3(-aside, height / 2 - Head - 42, 0)
  self:Find(Paper .. "/Lines", "Grid"):Reposition()
  self:Find(Paper .. "/Signs", "Grid"):Reposition()
  local foot = math.min(Hud.Free.Foot, Base + self.hud.normalBottomMaxHeight - screen.Y / 2) + PausedSign
  local size = math.min(isWide and Largest or 1, (Hud.Free.Top - BelowTop - foot) / height, (screen.X - 2 * BesideSigns) / width)
  self:Find(Paper).Transform.LocalScale = Vector3(size, size, 1)
  self:Find(Paper).Transform.LocalPosition = Vector3(0, math.max(0, foot + height * size / 2), 0)
  self:SetText(Paper .. "/Words/Name", Battles.Name(Battles.Now()))
  self:SetText(Paper .. "/Words/Aim", Battles.Aim(Battles.Now()))
end

-- Shows a line across the field, for rare events.
function BattleHud:Announce(text)
  self:SetText("Moments/Deed/Text", text)
  Screen.Replay(self:Find("Moments/Deed"))
end

-- The guild's monster always rises again: the score is how often it was brought down.
function BattleHud.TellBroken(count)
  local goal = GetTableData("GuildFalls")
  BattleHud.current:ShowBreaks(count)
  -- A chance that the boss gives now is more important; the signs show the score, too.
  if BattleChances.IsOpen() then
    return
  end
  BattleAlarm.Cheer(Texts.Get(count < goal and "broken" or count == goal and "brokenGoal" or "brokenMore", count))
end

function BattleHud:ShowBreaks(count)
  self:Find("Breaks").Active = true
  for i = 1, GetTableData("GuildFalls") do
    self:Find("Breaks/Break" .. i, "Picture").SpriteName = i <= count and "icon:broken/gold/round" or "icon:heart/red/round"
  end
end

-- Seconds until such a blow is praised again.
local Praised, praisedAt = 12, -60

-- Praises the player for fighting a boss in the land's own way.
function BattleHud.TellFeat()
  local line = BattlePeace.Time() - praisedAt > Praised and Rules.OfBoss("feat")
  if line then
    praisedAt = BattlePeace.Time()
    BattleAlarm.Cheer(line)
  end
end

-- By the "finale" of a stage, or its first word: the text about what becomes of the leader in the closing picture. Without an entry here, the land's rule has
-- the text.
local Endings = { buried = "endBuried", stuck = "endStuck", carried = "endCarried", ["carried oil_slime"] = "endDripping", rolled = "endRolled" }

-- Seconds between the leader's fall and that text.
local Cheer = .8

function BattleHud.TellWon()
  local finale = ModeRules.Current.IsCampaign and GetTableData("StageSmallConfig", GameData.normalBattleInfo.smallStageID, "finale")
  local ending = finale and (Endings[finale] or Endings[finale:match("%a+")])
  local self, line = BattleHud.current, ending and Texts.Get(ending) or Rules.OfBoss("won")
  if line then
    StartRoutine(function()
      coroutine.yield(Cheer)
      if not self.object.IsDestroyed then
        self:Announce(line)
      end
    end)
  end
end

-- The entrance of a boss who silences the gun.
local Silence = 1025

-- A boss appears: nothing is called out meanwhile. In the campaign, his name and rank are shown, or what his entrance takes from the player.
function BattleHud.Introduce(boss)
  BattlePeace.Hail()
  BattleHud.current:Find("Drawer/Alarm").Active = false
  if ModeRules.Current.IsCampaign then
    local self = BattleHud.current
    local isLord, monster = GetTableData("StageSmallConfig", GameData.normalBattleInfo.smallStageID, "stopMoveBg"), GetTableData("MonsterConfig", boss)
    self:SetText("Moments/Lord/Name", monster.name)
    self:SetText("Moments/Lord/Rank", Texts.Get(monster.debut == Silence and "gunSilenced" or isLord and "lordOfLand" or "captain"))
    self:Find("Moments/Lord").Active = true
  end
end

-- Seconds for which a rule's line stays; the land whose line was shown last.
local ToldFor, toldLand = 5, nil

-- Shows a rule as a chip at the edge. Its line appears when the chip is tapped, and at once for a moment unless the player knows it.
function BattleHud:ShowRule(chip, rule, line, isKnown)
  self:Find(chip).Active = rule ~= nil
  if rule then
    self:Find(chip .. "/Icon", "Picture").SpriteName = rule.icon
    self:SetText(chip .. "/Line/Name", rule.name)
    self:SetText(chip .. "/Line/Text", line)
    self:Find(chip .. "/Line").Active = false
    if not isKnown then
      self:TellRule(chip)
    end
  end
end

-- The width of the drawer's contents in a tall window, and at most in a wide one.
local Narrow, Broadest = 1060, 2800

-- In a wide window: the width of a tab, of the stage's name and of a record with its offset to the left; and the parts that are larger.
local WideTab, StageWidth, RecordWidth, RecordLeft = 210, 560, 840, 65
local LargerWide = {
  ["Field/Bursts/Own"] = 1.5, ["Drawer/Guns/Cannon"] = 1.3, ["Drawer/Magic/Growth/Exp"] = 1.4,
  ["Result/Card"] = 1.4, ["Rule/Line"] = 1.4, ["Land/Line"] = 1.4,
}

-- The distance from a card's middle to its name beside it, the part of a card's space that the name can't use, and a card's size.
local BesideCard, BetweenNames, CardSize = 85, 180, 136

-- The scale of a part that may be larger in a wide window. A tween of such a part ends at this scale, not at 1.
function BattleHud.SizeOf(path)
  return Leaves.AreSideBySide and LargerWide[path] or 1
end

-- Lays out the drawer. In a wide window, life and mana are side by side, and the cards are larger, with their names beside them.
function BattleHud:FitTo(width)
  local isWide = Leaves.AreSideBySide
  local room = isWide and math.min(width - 80, Broadest) or Narrow
  local bar, row, high = isWide and room / 2 - 230 or 810, isWide and 117 or 79, isWide and 44 or 30
  local life = isWide and 130 + bar / 2 - room / 2 or 0
  local mana, last = isWide and life + bar + 110 or 0, room / 2 - 56
  local function put(path, x, y, breadth, height)
    local thing = self:Find("Drawer/" .. path)
    thing.Transform.LocalPosition = Vector3(x, y, 0)
    if breadth then
      local widget = Util.GetComponent(thing, "", "Widget")
      widget.Width, widget.Height = math.floor(breadth), height
      -- A bar fills its new frame when it is switched on again.
      local isShown = thing.Active
      thing.Active = false
      thing.Active = isShown
    end
  end
  for _, part in ipairs { "Lost", "Shield", "Hp" } do
    put("Head/" .. part, life, 0, bar, 44)
  end
  put("Head/Hp/Heart", -bar / 2 - 7, 0)
  put("Head/Fold/Collapse", life - bar / 2 - 81, -2)
  put("Head/Level", last, 0)
  put("Magic/Spent", mana, row, bar, high)
  put("Magic/Mana", mana, row, bar, high)
  put("Magic/Mana/Text", 95 - bar / 2, 0)
  put("Magic/Drop", mana - bar / 2 - 7, row - 3)
  put("Magic/Growth/Exp", last, isWide and 72 or 79)
  local step = isWide and room / 5 or 207
  self.cardSize = isWide and 1.2 or 1
  local breadth = isWide and math.min(260, step / self.cardSize - BetweenNames) or 190
  for i = 1, 5 do
    put("Magic/Card" .. i, (i - 3) * step + (isWide and 100 - step / 2 or 0), isWide and 4 or 0)
    self:Find("Drawer/Magic/Card" .. i).Transform.LocalScale = Vector3(self.cardSize, self.cardSize, 1)
    local name = "Magic/Card" .. i .. "/Name"
    put(name, isWide and BesideCard + breadth / 2 or 0, isWide and 0 or -65, breadth, isWide and 80 or 34)
    local label = self:Find("Drawer/" .. name, "Label")
    label.Alignment, label.FontSize = isWide and TextAlignment.Left or TextAlignment.Center, isWide and 36 or 25
    -- A tap on the name beside it is meant for the card.
    local touched = self:Find("Drawer/Magic/Card" .. i, "TouchArea")
    touched.Size, touched.Center = Vector2(isWide and 2 * BesideCard + breadth or CardSize, CardSize), Vector2(isWide and breadth / 2 or 0, 0)
  end
  for i, tab in ipairs { 2, 5, 6, 3, 1, 4 } do
    self:PlaceTab("Tab" .. tab, (140 * i - 602) * room / Narrow, isWide)
  end
  self:PlaceTab("Home", 440 * room / Narrow, isWide)
  local stage = self:Find("Top/Stage", "Label")
  stage.Width, stage.FontSize = isWide and StageWidth or 338, isWide and 34 or 28
  self:Find("Drawer/Base/Lists/Tabs/Open", "Picture").Width = isWide and WideTab or 138
  self.hud:SetBtnFocus(self.hud.strengthenTab - 1)
  -- Without a wall there is no life bar: the record takes its place beside the mana.
  local record = isWide and math.min(1.3, bar / RecordWidth) or 1
  for _, row in ipairs { "Ladder", "Hunt" } do
    put("Base/" .. row .. "/Row", isWide and life + RecordLeft * record or 0, 258)
    self:Find("Drawer/Base/" .. row .. "/Row").Transform.LocalScale = Vector3(record, record, 1)
  end
  for path in pairs(LargerWide) do
    local size = self.SizeOf(path)
    self:Find(path).Transform.LocalScale = Vector3(size, size, 1)
  end
end

-- Places a tab. In a wide window its name is larger, and its icon smaller.
function BattleHud:PlaceTab(name, x, isWide)
  local tab = "Drawer/Base/Lists/Tabs/" .. name
  local sign, word = self:Find(tab, "Picture"), self:Find(tab .. "/Word", "Label")
  local size = isWide and 48 or name == "Home" and 66 or 60
  sign.Width, sign.Height = size, size
  sign.Transform.LocalPosition = Vector3(x, isWide and 20 or 10, 0)
  word.FontSize, word.Width, word.Height = isWide and 34 or 23, isWide and WideTab - 4 or 134, isWide and 42 or 30
  word.Transform.LocalPosition = Vector3(0, isWide and -43 or -38, 0)
end

-- Explains a single sign that the player has tapped.
function BattleHud:TellSign(name)
  self:Describe(meaningOf(name))
end

function BattleHud:Describe(text)
  self:SetText("Moments/Description", text)
  self:Find("Moments/Description").Active = true
  StartRoutine(function()
    coroutine.yield(ToldFor)
    local label = not self.object.IsDestroyed and self:Find("Moments/Description", "Label")
    if label and label.Text == text then
      label.SceneObject.Active = false
    end
  end)
end

-- Updates the player's tabs and cards. The stages of the campaign follow on the same screen, and each may unlock a tab or bring a card.
function BattleHud:ShowOwn()
  if BattleManager.Instance and BattleManager.Instance.started then
    self.hud:UpdateStrengthenBtnUnlockInfos(0)
    for _, icon in pairs(self.hud.magicIcons) do
      icon:Init()
    end
  end
end

-- Brings into the battle what the player has won or changed since it began, and everybody's current strength.
function BattleHud:TakeNews()
  local commander = BattleManager.Instance.protagonist
  Commander.TakeNews(commander)
  commander:ApplyMagics()
  BattleManager.Instance:UpdateAllBattlePropertys()
  self:ShowOwn()
end

-- In these stages, signs and hints explain enough.
local FirstStages = 5

-- How many stages the first land has. Each of their cards tells a new trick.
local FirstLand = 10

-- Whether the next stage's card asks something that can't wait until the fight: which prize to fight for, or to raise the hero who fell.
local function asksBefore()
  local best = Growth.Best()
  return #Battles.Choices(1) > 0 or best ~= nil and best.hasFallen
end

-- Announces the next stage, which follows on the same field. If the player has tapped to go on, its card opens and the fight waits; if the result went on by
-- itself, a text on the field is enough, or the card goes on by itself, too. In the first land the card always waits: it teaches the player, and he can raise
-- heroes there.
function BattleHud:TellNext()
  local stage = GameData.normalBattleInfo.smallStageID
  local wentOnAlone = self.hud.resultRoot.wentOnAlone and Player.HasReached(FirstLand + 1)
  Battles.Choose(stage, GameData.normalBattleInfo.difficulty)
  local opensCard = not wentOnAlone or asksBefore()
  self:SetText("Moments/Next/Tale/Text", GetTableData("StageSmallConfig", stage, "text"))
  self:Find("Moments/Next/Tale").Active = not opensCard
  if opensCard then
    Screen.Open("BattleCard", { battle = 1, isNext = true, goesOn = wentOnAlone })
  end
end

-- Shows chips for the tale of a campaign stage, which the player has just read, and for the land's rule.
function BattleHud:ShowTale()
  local stage, land = ModeRules.Current.IsCampaign and GameData.normalBattleInfo.smallStageID, Rules.OfField()
  if stage and stage <= FirstStages then
    return
  elseif stage then
    local told = GetTableData("StageSmallConfig", stage)
    self:ShowRule("Rule", told, told.text, true)
  end
  -- The chip hides as few units as possible, and leaves room for what else is at the edge.
  self:Find("Land", "Widget").Anchors = self:Find("Rule").Active and "l0+16 t1-424" or ModeRules.Current.ShowsWay and "l0+16 t1-336" or "l0+16 t1-146"
  self:ShowRule("Land", land and GetTableData("RuleConfig", land), land and Rules.Line(land), land == toldLand)
  toldLand = land
end

local function hasBegun()
  return BattleManager.Instance ~= nil and BattleManager.Instance.started
end

-- Opens or closes a chip's line, and closes the other one, which would overlap it. A line opened before the fight closes when the fight begins.
function BattleHud:TellRule(chip)
  local line = self:Find(chip .. "/Line")
  self:Find((chip == "Rule" and "Land" or "Rule") .. "/Line").Active = false
  line.Active = not line.Active
  if line.Active then
    local isBefore, ends = not hasBegun(), Clock.Now + ToldFor
    StartRoutine(function()
      repeat
        coroutine.yield(.1)
      until Clock.Now >= ends or isBefore and hasBegun()
      if not line.IsDestroyed then
        line.Active = false
      end
    end)
  end
end

-- The height of the light around a unit that has become stronger.
local Beam = 180

-- Called when a card has changed places or something was raised: shows it on its row in the list, and on the field.
function BattleHud:Grown(list, id)
  ResultStrip.ShowCard(self)
  local tab = Strengthen.TabOf(list)
  if not tab then
    return
  end
  BattleHints.hasRaised = true
  local key = (list == "cards" or list == "fairies") and "instanceID" or "id"
  for _, row in pairs(self.hud[tab.rows]) do
    if row.data[key] == id then
      self:BurstAt(row)
      Screen.Pop(row.icon.SceneObject, .35, 1.6)
      Screen.Pop(row.lvLabel.SceneObject, .35, 1.6)
    end
  end
  for _, unit in pairs(BattleManager.Instance.unitList) do
    if list == "heroes" and unit.isMyCamp and unit.armyID == id and not unit.IsDead then
      local burst = self:Burst("Hero", UIRoot.FromWorld(unit.modelPoints:Seen(SocketName.Root)))
      -- The strip at the top would hide the unit, so there is no light.
      burst.Active = burst.Transform.LocalPosition.Y + Beam < Hud.Free.Top
    end
  end
end

-- Sparks follow a row, as the list may move on at once to the next row that can be raised.
function BattleHud:BurstAt(row)
  local burst, purse = self:Burst("Row", row.icon.Transform.Position), self:Find("Drawer/Upgrades/Purse").Transform
  StartRoutine(function()
    for _ = 1, 20 do
      coroutine.yield(.03)
      if burst.IsDestroyed or row.IsDestroyed then
        return
      end
      burst.Transform.Position = row.icon.Transform.Position
      burst.Active = burst.Active and row.icon.Transform.Position.Y < purse.Position.Y
    end
  end)
end

function BattleHud:Burst(name, place)
  local burst = self:Find("Moments/" .. name .. "Burst")
  burst.Transform.Position = place
  Screen.Replay(burst)
  return burst
end

-- Escape first closes what lies over the fight, then asks whether to leave.
function BattleHud:Back()
  local chat = self.hud.barrageManager
  if chat.mask.Active then
    chat:HideBarrageBottomRoot(false)
  elseif not BattlePause.GoOn(self) then
    self:AskToLeave()
  end
end

function BattleHud:AskToLeave()
  if self:Find("Result").Active then
    self.hud:BackToMainScene(2)
    return
  end
  local box = GeneralPopUpPanel.Instance
  local clock = BattleTLCManager.Instance
  local wasPaused = not clock or clock.interruption
  if clock then
    clock.interruption = true
  end
  self.asks = true
  box:RegisterClickEvent(function()
    self.asks = false
    if not wasPaused then
      clock.interruption = false
    end
    self:Leave()
  end, function()
    self.asks = false
    if clock then
      BattlePause.End(self)
    end
  end, nil)
  local battle = BattleManager.Instance
  local question = battle and battle.ended and "resultComes" or BattleHud.IsAtStake() and "giveUp" or "leaveNow"
  box:PopUpTwoBtnMessageBox(Texts.Get("leave"), Texts.Get(question), Texts.Get("leave"), Texts.Get("stay"))
  box:SetAlignmentCenter()
  Screen.ColourQuestion("red", "green")
end

-- Modes in which leaving counts what was done, also when the player closes the window: the world's boss, the feast, and those where only points count.
local reports = {
  damageLadder = function(battle) battle:SendDamageLadderBattleEnd() end,
  guildHunt = function(battle) battle:SendGuildHuntBattleEnd() end,
  guild = function(battle) battle:SendGuildBattleEnd() end,
  worldPVE = function(battle) battle:SendWorldPVEBattleEnd(false) end,
  guardWall = function(battle) battle:SendGardWallBattleEnd(false) end,
}

-- Whether the fight and all that was done in it is lost if the game ends now. A feast that isn't over reports, but pays nothing.
function BattleHud.IsAtStake()
  local battle = BattleManager.Instance
  -- At the title Battles isn't loaded yet, but there is no battle either.
  local mode = battle and battle.started and not battle.ended and not GameData.battleSended and Battles.Current().mode
  return mode and (not reports[mode] or mode == "guardWall")
end

function BattleHud.GiveUp()
  local battle = BattleManager.Instance
  local runs = battle and battle.started and not battle.ended
  local report = runs and reports[Battles.Current().mode]
  if report then
    report(battle)
  elseif battle then
    battle:TellOutcome()
  end
  return report and battle.ended
end

-- Leaves the battle. Where the player fights himself, he gets a result if the battle runs.
function BattleHud:Leave()
  local battle = BattleManager.Instance
  Battles.left = ModeRules.Current.IsCampaign and GameData.normalBattleInfo.smallStageID or nil
  -- The player leaves by himself: that is no defeat.
  self.hud.positiveDefeated = 2
  if ModeRules.Current.GiveUp and battle and battle.started and not battle.ended then
    self.hud:OnReturnBtnClick()
  elseif not BattleHud.GiveUp() then
    self.hud:BackToMainScene(2)
  end
end

-- Destroys the old screen when a battle is left or fought again, as soon as it is out of sight: else its pictures would be taken over to the next scene.
function Game.LeaveBattle()
  local screen = BattleHud.current
  BattleHud.current = nil
  if screen then
    -- The way home on a result and the settings on the main screen are in the same corner: a second tap must not open these.
    Screen.closedAt = Clock.Now
    -- A second question about leaving needs no answer any more.
    if screen.asks then
      GeneralPopUpPanel.Instance:CancelAndHide()
    end
    Screen.Forget(screen)
    screen.object:DestroyNow()
  end
end

function Game.FadeToPanelNew(name)
  Game.LeaveBattle()
  Screen.CloseAll()
  namePictures()
  GetTableData("SpecialPanelName2Prefab")[name] = ModeRules.Current.IsLedByScripts and "BattleUIManagerScript" or nil
  LuaHelper.GetPanelManager():CreatePanel2(nil, name, BattleUIManager.Opened, BattleHud, nil)
end

function Game.BackMainSceneFromBattle(kind)
  Player.Return()
  showWings(true)
  SoundManager.Music("town")
  Town.Enter()
  Screen.Open("MainPanel", { isInTown = BattleResult.IsGoingHome(), group = not ModeRules.Current.IsCampaign and Battles.Current().group or nil })
  BattleResult.Leave(kind)
  Network.ShowLatePrizes()
end

-- Whether a box or another screen covers the battle. The result waits meanwhile.
function Game.IsBattleCovered()
  return (Game.popUpState or 0) > 0 or Screen.Top() ~= BattleHud.current
end

function Game.PopupPanel(name, own, enemies, dealt, taken, healed, win)
  Screen.Open(name, { own = own, enemies = enemies, dealt = dealt, taken = taken, healed = healed, win = win })
end

function PopupItemDetailByC_Item(item)
  local use, step = Growth.UseOf(item.id)
  local row, isResult = GetTableData("ItemConfig", item.id), BattleResult.IsOpen()
  -- A new hero is shown on his own page: his slot has said all that a box could.
  local news = isResult and BattleResult.WayTo(item.id)
  if news and news.way == Growth.HeroesWay then
    BattleResult.GoTo(news)
    return
  end
  -- A unique prize has no count: the box says what it does, and what a card costs.
  local deed = row.list and Kinds.DeedOf(row)
  local text = row.list == "cards" and Kinds.cards.CostOf(row.thing) .. "\n" .. deed or deed
    or Texts.Joined(item.description, Texts.Get("inAll", TransLateNumberToGString(Player.ItemCount(item.id))))
  local box = GeneralPopUpPanel.Instance
  if step and isResult then
    -- The way to what the item is good for has its own button: a player who only reads the box keeps the result open.
    box:RegisterClickEvent(function() BattleResult.GoTo(step) end, nil, nil)
    box:PopUpTwoBtnMessageBox(item.name, Texts.Joined(text, use), Texts.Get("look"), LocalizationText(721))
    Screen.ColourQuestion("green", "violet")
  else
    box:PopUpSingleBtnMessageBox(item.name, text)
  end
  box:CloseBeside()
end

function BattleUIManager.Opened(name, screen)
  BattleHud.current = screen
  Screen.Opened(name, screen)
end
