-- The battle modes: what the main screen and the battle cards show of each, and how a battle starts. The rows of the modes are in Data/Modes.

Battles = { table.unpack(GetTableData("ModeConfig")) }

-- The index of each mode in this list, by the name that reports use.
Battles.numbers = {}
for i, battle in ipairs(Battles) do
  Battles.numbers[battle.mode] = i
end

-- The won campaign stage that the player has chosen again, for its stars; nil for the next stage.
local chosen

-- Whether the player has won a stage at this difficulty.
function Battles.IsWon(small, difficulty)
  local stage = Player.stage
  return difficulty < stage.difficulty or difficulty == stage.difficulty and small < stage.small
end

function Battles.Choose(small, difficulty)
  difficulty = difficulty or Player.stage.difficulty
  chosen = Battles.IsWon(small, difficulty) and { difficulty = difficulty, big = math.ceil(small / 10), small = small } or nil
end

function Battles.Stage()
  return chosen or Player.stage
end

-- By mode index: the won step that the player has chosen again, for its stars.
local again = {}

-- Only won steps below the next one can be chosen again: some may have been skipped, and the last step stays the next one when it is won.
function Battles.ChooseStep(i, number)
  local mode = Battles[i].mode
  number = number and math.max(1, number)
  again[i] = number and number <= (Player.best[mode] or 0) and number < Player.steps[mode] and number or nil
end

-- The step to fight: the one chosen again, else the next one; nil in modes without steps.
local function step(i)
  return again[i] or Player.steps[Battles[i].mode]
end

Battles.Step = step

-- The stars won in the chosen stage or step; nil in modes without stars.
function Battles.Stars(i)
  local stage = Battles.Stage()
  return i == 1 and (Player.stars[stage.difficulty .. "-" .. stage.small] or 0) or Battles[i].hasStars and (Player.stars[Battles[i].mode .. "-" .. step(i)] or 0) or nil
end

-- The index of the mode whose battle runs or is loading; Current returns its row.
function Battles.Now()
  return GameData.BattleMode + 1
end

function Battles.Current()
  return Battles[Battles.Now()]
end

-- The stars of one land, out of a table such as Player.stars.
function Battles.StarsOf(stars, difficulty, big)
  local sum = 0
  for small = big * 10 - 9, big * 10 do
    sum = sum + (stars[difficulty .. "-" .. small] or 0)
  end
  return sum
end

-- Returns the land's first chest that isn't open yet (the last one if all are open), whether it can be opened now, the stars won in the land,
-- and whether all three chests are open.
function Battles.ChestOf(difficulty, big)
  local function isOpen(chest)
    return Player.chests[difficulty .. "-" .. big .. "-" .. chest] ~= nil
  end
  local won, chest = Battles.StarsOf(Player.stars, difficulty, big), 1
  while chest < 3 and isOpen(chest) do
    chest = chest + 1
  end
  return chest, won >= chest * 10 and not isOpen(chest), won, isOpen(chest)
end

-- Harder difficulties repeat the same lands; their numbers go on from the easier ones.
local Lands = #GetTableData("StageBigConfig")

function Battles.LandOf(stage)
  return (stage.difficulty - 1) * Lands + stage.big
end

-- The reverse of LandOf: the difficulty, and the land's number within it.
function Battles.SplitLand(land)
  return math.ceil(land / Lands), (land - 1) % Lands + 1
end

-- Whether a chest waits in any of these lands.
function Battles.ChestWaits(first, last)
  for land = first, last do
    if select(2, Battles.ChestOf(Battles.SplitLand(land))) then
      return true
    end
  end
  return false
end

-- The name of the player's list with the heroes who fight in the current mode.
function Battles.LineUpList()
  return Battles.Current().team == "nine" and "nine" or "formation"
end

-- Rival teams. Each arena offers Choice of them; they stay the same until the player beats one, so that he can try again with a better line-up.
-- Teams is how many there are in all. Each has its own share of strength in the mode's "even" list, as a step has.
Battles.Choice, Battles.Teams = 3, 30

-- The stakes (level, pay, score) against the rival team that the player has chosen; nil in modes without a choice.
function Battles.Stakes(mode)
  return Player.rivals[mode] and GetTableData("StakesConfig", Player.rivals[mode].place)
end

-- The mean level of the player's nine strongest heroes, whoever is in the line-up.
local function levelOfBest()
  local levels, sum = {}, 0
  for i, hero in ipairs(Player.heroes) do
    levels[i] = hero.level
  end
  table.sort(levels, function(a, b) return a > b end)
  local count = math.min(9, #levels)
  for i = 1, count do
    sum = sum + levels[i]
  end
  return sum / math.max(1, count)
end

-- The level of the rival team: what the player's heroes should have reached at the step or stage. In an arena it's fixed when the teams appear, and
-- multiplied by the stakes.
function Battles.RivalLevel(step, mode)
  local stakes = mode and Battles.Stakes(mode)
  if stakes then
    return math.max(1, math.floor(Player.rivals[mode].level * stakes.level))
  elseif step then
    return math.floor(Balance.MeanAt(Battles[Battles.numbers.adventurePVP].stageAt(step)) + .5)
  end
  return math.floor(Balance.MeanAt(Player.stage.small, Player.stage.difficulty) + .5)
end

-- The growth factor of what a rival commander owns.
function Battles.RivalGrowth()
  return Balance.RivalShare * Balance.Growth(Battles.RivalLevel())
end

-- By mode, the number with which the last offer of rival teams began. The next teams follow those, so that no beaten team comes again soon. One is left out
-- between them: else the same court would always come first.
local drawn = {}

-- Returns the number of the next rival team and its court: the kind of team, a row in Data/Rivals.
local function choose(mode, step)
  if not step and not Player.rivals[mode] then
    drawn[mode] = drawn[mode] and drawn[mode] + Battles.Choice + 1 or Util.Random(1, Battles.Teams)
    Player.rivals[mode] = {
      first = drawn[mode], place = 1, level = math.max(Balance.MeanAt(Player.stage.small, Player.stage.difficulty), levelOfBest()),
    }
  end
  local number = step and step * 41 or (Player.rivals[mode].first + Player.rivals[mode].place) % Battles.Teams + 1
  local courts = GetTableData("RivalConfig", mode)
  return number, courts[number % #courts + 1]
end

local function rivals(mode, step)
  local number, court = choose(mode, step)
  return TeamByNumber(number, Battles.RivalLevel(step, mode), court)
end

-- The court of the rival team that waits in a mode; nil in modes without rival heroes.
local function courtOf(i)
  if GetTableData("RivalConfig", Battles[i].mode) then
    local _, court = choose(Battles[i].mode, Battles[i].steps and step(i))
    return court
  end
end

-- The name of the hero who leads the rival team; nil if the team has no leader.
function Battles.Champion(i)
  local court = courtOf(i)
  return court and court.leads and GetTableData("HeroConfig", Battles.Foe(i).ids[1], "name") or nil
end

-- Returns the name of the rival team, and a sentence about what to expect of it.
function Battles.Court(i)
  local court = courtOf(i)
  if court then
    local names = { Texts.Of(court.name), court.beatenBy and Texts.Of(court.beatenBy) or Battles.Champion(i) }
    local told = court.told or GetTableData("RivalConfig", Battles[i].mode, "told")
    return names[1], (Texts.Of(told):gsub("{(%d)}", function(place) return names[tonumber(place)] end))
  end
end

-- The rule that holds against the rival team.
function Battles.RuleOfRivals(mode)
  return courtOf(Battles.numbers[mode]).rule
end

-- Whether the rival team has a single element, which another element beats.
function Battles.IsOfOneElement(i)
  local court = courtOf(i)
  return court ~= nil and court.beatenBy ~= nil
end

-- Which of the three rival teams is chosen, in modes that offer a choice.
function Battles.RivalPlace(i)
  local battle = Battles[i]
  return battle.isMatch and battle.team == "nine" and Player.rivals[battle.mode] and Player.rivals[battle.mode].place
end

function Battles.TurnRival(i, direction)
  local one = Player.rivals[Battles[i].mode]
  one.place = (one.place - 1 + direction) % Battles.Choice + 1
end

-- The ids of the heroes in the rival team.
function Battles.Rivals(mode, step)
  local ids = {}
  for i, unit in ipairs(rivals(mode, step)) do
    ids[i] = unit.id
  end
  return ids
end

-- The share of the opponents' strength that makes the next step or team an even match: bosses, rules and leaders differ in worth.
function Battles.EvenFactor(i)
  local row = Battles[i]
  return row.even and row.even[row.steps and step(i) or choose(row.mode)] / 100 or 1
end

-- The strength factor of the opponents in a campaign stage. The first land's stages are rated for newcomers, and add a fifth when the player comes back.
function Battles.StageStrengthFactor(stage)
  local even = GetTableData("StageSmallConfig", stage.smallStageID, "even") / 100
  local seasoned = stage.difficulty > 1 and stage.bigStageID == 1 and 1.2 or 1
  return Balance.Built(stage.smallStageID, stage.difficulty) * even * GetTableData("StageDifficultyConfig", stage.difficulty, "might") * seasoned
end

-- From this campaign stage on, a mode's "early" factor no longer counts.
local Grown = 60

-- The strength factor of the opponents in the next battle of a mode.
function Battles.StrengthFactor(i)
  local row = Battles[i]
  local place = row.steps and row.stageAt(step(i)) or Player.stage.difficulty == 1 and Player.stage.small or Grown
  return Balance.Built(place) * (row.early and place < Grown and Balance.Between({ { row.opens, row.early }, { Grown, 1 } }, place) or 1)
end

-- The heroes of both sides, nine each. The far side's come second.
function Battles.Heroes(mode, isFar, step)
  local units, own, others = {}, isFar and 9 or 0, isFar and 0 or 9
  local rule = Battles.Rule(Battles.numbers[mode])
  for i = 1, 9 do
    units[own + i] = NewFielded(2, i, rule)
  end
  local number = Battles.numbers[mode]
  local might = Balance.RivalShare * Battles.StrengthFactor(number) * Battles.EvenFactor(number)
  for i, unit in ipairs(rivals(mode, step)) do
    unit.hp, unit.atk, unit.magicPower = unit.hp * might, unit.atk * might, unit.magicPower * might
    units[others + i] = unit
  end
  for _, unit in pairs(units) do
    unit.hp = unit.hp * Balance.MatchLife
  end
  return units
end

-- New rival teams come after a victory.
function Battles.MeetOthers(mode)
  Player.rivals[mode] = nil
end

-- Full hit points, as shares, for the player's nine heroes and this many opponents.
function Battles.Healthy(others)
  local list = {}
  for i = 1, 18 do
    list[i] = i <= 9 + others and 1 or 0
  end
  return list
end

-- The line-up as indices into Player.heroes, then the opponents' ids.
function Battles.Formation(opponents)
  local ids = {}
  for i = 1, 9 do
    for place, hero in ipairs(Player.heroes) do
      ids[i] = hero.id == Player.nine[i] and place or ids[i]
    end
  end
  for i, id in ipairs(opponents) do
    ids[9 + i] = id
  end
  return ids
end

-- The opponents in the next battle of a mode: ids of monsters or heroes, and their level (nine heroes of that level are an even match). Also the ground
-- and light of the place: campaign stages may have their own.
function Battles.Foe(i)
  local ids, level, map = Battles[i].foe(step(i))
  local stage, court, mode = i == 1 and GetTableData("StageSmallConfig", Battles.Stage().small), courtOf(i), ModeRules.Of(i - 1)
  return {
    ids = type(ids) == "table" and ids or { ids }, isLed = court ~= nil and court.leads ~= nil, level = math.max(1, math.floor(level + .5)),
    ground = (mode.Ground or stage and stage.ground or GetTableData("SceneInfoConfig", map, "view")) .. (mode.PartyMap ~= "" and "-" .. mode.PartyMap or ""),
    light = stage and stage.light or { 100, 100, 100 },
  }
end

-- The price of one level, for things that are as strong as they should be at this stage.
local function priceAt(stage)
  return GetTableData("PriceOf")(Balance.LevelAt(stage.small, stage.difficulty))
end

-- The prizes of the next victory, gold first. For a stage that was won before, only the gold is certain; harder rivals pay more.
function Battles.Prizes(i)
  local items, prize, isAgain = {}, Player.prizes[Battles[i].mode], i == 1 and chosen
  local stakes = Battles.Stakes(Battles[i].mode)
  if again[i] then
    return { NewItem(prize.items[1].id, math.floor(prize.items[1].num * GetTableData("PaidAgain"))) }
  end
  local part, of = stakes and stakes.pay or 1, 1
  if isAgain then
    part, of = priceAt(chosen), priceAt(Player.stage)
  end
  for place, item in ipairs(prize and prize.items or {}) do
    if not isAgain or place == 1 then
      items[place] = NewItem(item.id, math.floor(item.num * part / of))
    end
  end
  return items
end

-- The things among which the player chooses the prize of the next stage. A stage that he has won already offers none.
function Battles.Choices(i)
  return i == 1 and not chosen and Player.prizes.normal.choices or {}
end

-- Under this name the day is saved on which the player fought in the mode of the day.
local function dayKey()
  return "Today|" .. Network.name
end

-- Battles.left is the campaign stage that the player has just fled from: its boss makes a remark about it. Battles.begun is the step of this battle:
-- the next step may change while it runs, when the answer to an earlier victory is late.
function Battles.Start(i)
  Battles.left, Battles.begun = nil, step(i)
  -- The last battle may have changed the random seed and the player's side.
  GameData.randomSeed, GameData.HeroBattleCamp = Util.Random(1, 1000), 1
  if i == Battles.OfToday() and not Battles.IsNew(i) then
    Preferences.Set(dayKey(), tostring(Player.day))
  end
  Battles[i].start(Battles.begun, Battles.Prizes(i))
end

-- The modes in the order in which they open, also within the groups of the main screen.
local order = {}
for i = 2, #Battles do
  order[i - 1] = i
end
table.sort(order, function(a, b) return Battles[a].opens < Battles[b].opens end)
Battles.groups = { {}, {}, {}, {} }
for _, i in ipairs(order) do
  local group = Battles.groups[Battles[i].group]
  group[#group + 1] = i
end

-- The open modes of a group and the first closed one; more closed ones would only crowd the screen.
function Battles.Known(group)
  local list = {}
  for _, battle in ipairs(Battles.groups[group]) do
    list[#list + 1] = battle
    if not Battles.IsOpen(battle) then
      break
    end
  end
  return list
end

-- How many groups are shown: the open ones and the next one. Groups open one after the other.
function Battles.KnownGroups()
  local count = 1
  while count < #Battles.groups and Battles.IsOpen(Battles.groups[count][1]) do
    count = count + 1
  end
  return count
end

-- The sum of the levels of the nine heroes in the line-up.
local function strength()
  local sum = 0
  for i = 1, 9 do
    local hero = Player.HeroOf(Player.nine[i])
    sum = sum + (hero and hero.level or 0)
  end
  return sum
end

-- The hero of the lowest level among those who fight in a mode; in the line-up of nine if no mode is given.
local function weakest(i)
  local isWall, least = i and Battles[i].team == "wall", nil
  for place = 1, isWall and 5 or 9 do
    local hero = Player.HeroOf((isWall and Player.formation or Player.nine)[place])
    least = hero and (not least or hero.level < least.level) and hero or least
  end
  return least
end

Battles.Weakest = weakest

-- Returns the levels of the opponents and of the player's side. Where nine heroes fight under the rule Equals, the weakest hero of both sides sets the level.
function Battles.Levels(i)
  local theirs, ours = Battles.Foe(i).level, math.floor(strength() / 9 + .5)
  if Battles.Rule(i) == Rules.Equals and Battles[i].team == "nine" then
    theirs = math.min(theirs, weakest().level)
    ours = theirs
  end
  return theirs, ours
end

-- By team: the lists of places whose levels count in strengthFor, besides the commander's equipment.
local besides = { wall = { formation = "heroes", hand = "cards" }, alone = { hand = "cards" }, beside = { beside = "fairies" } }

local function strengthFor(i)
  if Battles[i].team == "nine" then
    return strength()
  end
  local sum = 0
  for _, thing in ipairs(Player.equipment) do
    sum = sum + thing.level
  end
  for places, list in pairs(besides[Battles[i].team]) do
    for _, id in pairs(Player[places]) do
      local thing = Player.Own(list, id)
      sum = sum + (thing and thing.level or 0)
    end
  end
  return sum
end

-- By mode index, the last defeat since the game was started: the step, the opponent's name, and the player's strength at that time.
local lost = {}

function Battles.Lost(i, name)
  lost[i] = name and Battles[i].steps and { step = step(i), name = name, strength = strengthFor(i) }
end

-- Returns the defeat at the current step, if there was one, and how many levels the player has gained since.
local function lastTry(i)
  local last = lost[i] and lost[i].step == step(i) and lost[i] or nil
  return last, last and strengthFor(i) - last.strength or 0
end

-- Replaces the aim of a battle after a defeat: how much stronger the player is by now. Nil where Battles.Note says so.
function Battles.SinceLast(i)
  local last, more = lastTry(i)
  return more > 0 and Rules.IsTold(Battles.Rule(i)) and Texts.Get("lastTryStronger", last.name, more) or nil
end

-- The text key of what a defeat has taught, by team.
local lessons = { nine = "lastTry", alone = "lastTryAlone", beside = "lastTryBeside" }

-- Returns an icon and a line about what makes the next battle hard: its rule; else the last defeat, with the levels gained since or what it has taught;
-- else the skill of the boss that the player can turn against it, or its second skill, as the first one only keeps it steady.
function Battles.Note(i)
  local rule, last, more = Battles.Rule(i), lastTry(i)
  if Rules.IsTold(rule) then
    local line, least = Rules.Line(rule), rule == Rules.Equals and weakest(i)
    line = least and Texts.Joined(line, Texts.Get("yourWeakest", GetTableData("HeroConfig", least.id, "name"), least.level)) or line
    return GetTableData("RuleConfig", rule, "icon"), Texts.Get("told", GetTableData("RuleConfig", rule, "name"), line)
  elseif last then
    return "icon:clock/violet/plain", Texts.Get(more > 0 and "lastTryStronger" or lessons[Battles[i].team], last.name, more)
  end
  local boss = i > 1 and GetTableData("MonsterConfig", Battles.Foe(i).ids[1])
  local prey = Battles[i].prey or {}
  local skill = boss and boss.isBoss and GetTableData("SkillConfig", prey[1] or boss.skills[2])
  if skill then
    return skill.icon, Texts.Get("told", skill.name, skill.description)
  end
end

-- The name of the next stage's land, after the name of the difficulty if that is a harder one.
function Battles.LandOnWay()
  local stage = Battles.Stage()
  local land = GetTableData("StageBigConfig", stage.big, "name")
  return stage.difficulty > 1 and GetTableData("StageDifficultyConfig", stage.difficulty, "name") .. " · " .. land or land
end

function Battles.Name(i)
  return Texts.Of(Battles[i].name)
end

-- The name of a mode, with its next or current step.
function Battles.Title(i)
  return Battles[i].steps and Texts.Joined(Battles.Name(i), step(i)) or Battles.Name(i)
end

-- The time limit as text, in modes where time decides the battle; nil elsewhere.
function Battles.TimeLimit(i)
  local clock = Battles[i].clock
  return clock and Texts.Get("timeLimit", ("%d"):format(BattleConst[clock]))
end

-- What only a record pays, as text, in modes with marks; nil elsewhere.
function Battles.ForRecord(i)
  return Battles[i].marks and Texts.Get("told", Texts.Get("newRecord"), Battles.Prizes(i)[2].name) or nil
end

-- The name of the land whose map the next battle uses; nil for the campaign, and for modes that have a ground of their own.
function Battles.Land(i)
  local _, _, map = Battles[i].foe(step(i))
  for _, land in ipairs(i > 1 and not ModeRules.Of(i - 1).Ground and GetTableData("StageBigConfig") or {}) do
    if land.map == map then
      return land.name
    end
  end
end

function Battles.Aim(i)
  local goal = Battles[i].goal
  return (Texts.Of(Battles[i].aim):gsub("{1}", goal and tostring(goal(step(i))) or ""))
end

-- The law of the next tower floor; nil elsewhere.
local function lawOf(i)
  return Battles[i].law and Battles[i].law(step(i))
end

-- That law as text.
function Battles.Law(i)
  local law = lawOf(i)
  return law and Rules.Told(law) or nil
end

-- Whether that law gives all heroes the same element, so that their own ones don't count.
function Battles.AreAlike(i)
  return lawOf(i) == Rules.AllInLight
end

-- How far the player has come in a battle, in a few words; nil before the first try.
function Battles.Best(i)
  local steps, best, score = Battles[i].steps, Player.best[Battles[i].mode], Player.scores[Battles[i].mode]
  if best then
    return steps and Texts.Get("stepOf", best, steps) or TransLateNumberToGString(best)
  end
  if Battles[i].mode == "worldPVE" and score then
    -- The score counts 100 for each boss brought down. The damage to the current boss is shown first.
    local wounds = 100 - math.ceil(Player.worldBossLeft * 100)
    return (wounds > 0 or score < 100) and Texts.Get("woundsOfOne", wounds) or Texts.Get("broughtDown", math.floor(score / 100))
  end
  return score and Texts.Get("score", score)
end

-- The team of the player that fights in a mode today: under the rule EmptyWalls he is alone.
function Battles.Team(i)
  return Battles.Rule(i) == Rules.EmptyWalls and "alone" or Battles[i].team
end

-- The rule of the next battle, or nil. The first three stages don't announce theirs before the player meets it.
function Battles.Rule(i)
  if i == 1 then
    return Battles.Stage().small > 3 and Rules.OfLand(Battles.Stage().small) or nil
  end
  local rule = Battles[i].rule
  return rule and rule(step(i))
end

-- Whether a mode is open: its stage is won, or the player has fought in the mode before.
function Battles.IsOpen(i)
  local opens = Battles[i].opens
  return not opens or Player.HasReached(opens + 1) or Battles.Best(i) ~= nil
end

function Battles.OpensAfter(i)
  return Texts.Get("opensAfter", Battles.StageName(Battles[i].opens))
end

-- Whether a mode is open and the player has no result in it yet.
function Battles.IsNew(i)
  return Battles.IsOpen(i) and not Battles.Best(i)
end

-- The thing that the next victory in a mode brings; nil if that gives only what is counted.
function Battles.Thing(i)
  local items = Player.prizes[Battles[i].mode].items
  local last = items[#items]
  return last and GetTableData("ItemConfig", last.id, "list") and NewItem(last.id, last.num) or nil
end

-- The mode that is worth today's time. First the open ones without a result: each land and each day begin with another one, so that a player who doesn't care
-- for one, or never reaches its goal, also hears of the others; a defeat passes the turn on. A day goes five modes further, as a played one passes its turn to
-- the next. Then each day another one of the rest whose next victory brings a thing, or nil once the player has fought there. The last mode without a result
-- only has every other day: a player who never cares for it must hear of the prizes, too.
function Battles.OfToday()
  local untried = 0
  for _, i in ipairs(order) do
    untried = untried + (Battles.Best(i) and 0 or 1)
  end
  for turn = 0, (untried > 1 or Player.day % 2 == 0) and #order - 1 or -1 do
    local i = order[(Player.stage.big - 1 + Player.day * 5 + turn) % #order + 1]
    if Battles.IsNew(i) and not lost[i] then
      return i
    end
  end
  for turn = 1, Preferences.GetString(dayKey(), "") ~= tostring(Player.day) and #order or 0 do
    local i = order[(Player.day + turn) % #order + 1]
    if Battles.Best(i) and Battles.Thing(i) then
      return i
    end
  end
end

-- The name of a campaign stage: its land, and its number there.
function Battles.StageName(small)
  return Texts.Joined(GetTableData("StageBigConfig", math.ceil(small / 10), "name"), (small - 1) % 10 + 1)
end

function GameData.SetNormalBattleInfo(info, map)
  GameData.BattleMode = BattleMode.Normal
  GameData.battleSceneName = map
  GameData.normalBattleDropPool = Util.CreateList_DropGroup()
  GameData.normalBattleInfo = NormalBattleInfo(info.difficulty or 1, info.bigStageID, info.smallStageID or 1, info.progress or 0, info.progressNeed or 100, info.starNum or 0)
end

-- Called by the rules of the god tower.

function getGodTowerBossIsLeader(room)
  return GetTableData("GodTowerConfig", room, "isLeader") == true
end

function getGodTowerFightedMonsterId()
  return GetTableData("GodTowerConfig", math.max(1, GameData.godTowerRoomId - 1), "bossId")
end
