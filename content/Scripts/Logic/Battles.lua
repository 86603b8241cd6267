-- The ways into a battle: what the main screen and its cards tell of them, and how each begins. Their rows are in Data/Modes.

Battles = { table.unpack(GetTableData("ModeConfig")) }

-- By the name under which they are reported.
Battles.numbers = {}
for i, battle in ipairs(Battles) do
  Battles.numbers[battle.mode] = i
end

-- Of the campaign: one that the player has won and chosen again, for its stars; else the next one.
local chosen

-- Whether he has won it, on this way or on the harder ones that follow.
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

-- By battle, a step that the player has won and chosen again, for its stars.
local again = {}

-- He may have leapt over some before the next one, and the last one stays the next.
function Battles.ChooseStep(i, number)
  local mode = Battles[i].mode
  number = number and math.max(1, number)
  again[i] = number and number <= (Player.best[mode] or 0) and number < Player.steps[mode] and number or nil
end

-- The next one, of those that have steps, unless he has chosen another; the last again when all are done.
local function step(i)
  return again[i] or Player.steps[Battles[i].mode]
end

Battles.Step = step

-- How many he has won there; nil where there are none.
function Battles.Stars(i)
  local stage = Battles.Stage()
  return i == 1 and (Player.stars[stage.difficulty .. "-" .. stage.small] or 0) or Battles[i].hasStars and (Player.stars[Battles[i].mode .. "-" .. step(i)] or 0) or nil
end

-- The number of the battle that runs, or is being made; and its row.
function Battles.Now()
  return GameData.BattleMode + 1
end

function Battles.Current()
  return Battles[Battles.Now()]
end

-- Of a list of the player's stars, those of one land.
function Battles.StarsOf(stars, difficulty, big)
  local sum = 0
  for small = big * 10 - 9, big * 10 do
    sum = sum + (stars[difficulty .. "-" .. small] or 0)
  end
  return sum
end

-- The first of a land's three chests that isn't open yet, else the last one; whether it waits to be opened, the stars that were won there, and
-- whether all three are open.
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

-- Each harder way leads through the same lands again: they are counted on.
local Lands = #GetTableData("StageBigConfig")

function Battles.LandOf(stage)
  return (stage.difficulty - 1) * Lands + stage.big
end

-- The way that leads there, and its own number of the land.
function Battles.WayTo(land)
  return math.ceil(land / Lands), (land - 1) % Lands + 1
end

-- Whether a chest waits in any of these lands.
function Battles.ChestWaits(first, last)
  for land = first, last do
    if select(2, Battles.ChestOf(Battles.WayTo(land))) then
      return true
    end
  end
  return false
end

-- Of the player's lists, that of the heroes who fight there.
function Battles.Fields()
  return Battles.Current().team == "nine" and "nine" or "formation"
end

-- Teams as strong as the player ought to be. In each arena three wait, of whom he chooses one. All of them stay as they are until one is beaten: whoever has
-- lost may come with another plan, or stronger. So many teams there are; each has its own share of strength in "even", as a step has.
Battles.Choice, Battles.Teams = 3, 30

-- What is at stake against the one whom he has chosen; nil where nobody can be chosen.
function Battles.Stakes(mode)
  return Player.rivals[mode] and GetTableData("StakesConfig", Player.rivals[mode].place)
end

-- Of the nine strongest whom the player has, whoever he brings.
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

-- That of the player's own, if he spends what he wins. In an arena they were his equals when he met them, and whoever pays more is stronger.
function Battles.RivalLevel(step, mode)
  local stakes = mode and Battles.Stakes(mode)
  if stakes then
    return math.max(1, math.floor(Player.rivals[mode].level * stakes.level))
  elseif step then
    return math.floor(Balance.MeanAt(Battles[Battles.numbers.adventurePVP].stageAt(step)) + .5)
  end
  return math.floor(Balance.MeanAt(Player.stage.small, Player.stage.difficulty) + .5)
end

-- What a rival's own things gain by that.
function Battles.RivalGrowth()
  return Balance.RivalShare * Balance.Growth(Battles.RivalLevel())
end

-- A team's number, and what it is like.
local function choose(mode, step)
  if not step then
    Player.rivals[mode] = Player.rivals[mode] or {
      first = Util.Random(1, Battles.Teams), place = 1, level = math.max(Balance.MeanAt(Player.stage.small, Player.stage.difficulty), levelOfBest()),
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

-- Of the team that waits in a battle; nil where no heroes wait.
local function courtOf(i)
  if GetTableData("RivalConfig", Battles[i].mode) then
    local _, court = choose(Battles[i].mode, Battles[i].steps and step(i))
    return court
  end
end

-- The one who leads it, if it follows one.
function Battles.Champion(i)
  local court = courtOf(i)
  return court and court.leads and GetTableData("HeroConfig", Battles.Foe(i).ids[1], "name") or nil
end

-- Its name, and what to expect of it.
function Battles.Court(i)
  local court = courtOf(i)
  if court then
    local names = { Texts.Of(court.name), court.beatenBy and Texts.Of(court.beatenBy) or Battles.Champion(i) }
    local told = court.told or GetTableData("RivalConfig", Battles[i].mode, "told")
    return names[1], (Texts.Of(told):gsub("{(%d)}", function(place) return names[tonumber(place)] end))
  end
end

-- What holds against the team that waits.
function Battles.RuleOfRivals(mode)
  return courtOf(Battles.numbers[mode]).rule
end

-- Whether the player looks for heroes of the element that beats it.
function Battles.IsOfOneElement(i)
  local court = courtOf(i)
  return court ~= nil and court.beatenBy ~= nil
end

-- Which of the three it is; nil where nobody can be chosen.
function Battles.RivalPlace(i)
  local battle = Battles[i]
  return battle.isMatch and battle.team == "nine" and Player.rivals[battle.mode] and Player.rivals[battle.mode].place
end

function Battles.TurnRival(i, way)
  local one = Player.rivals[Battles[i].mode]
  one.place = (one.place - 1 + way) % Battles.Choice + 1
end

-- Their numbers.
function Battles.Rivals(mode, step)
  local ids = {}
  for i, unit in ipairs(rivals(mode, step)) do
    ids[i] = unit.id
  end
  return ids
end

-- What a boss, a rule or a champion is worth differs from step to step: so much of their strength makes them an even match.
function Battles.Even(i)
  local row = Battles[i]
  return row.even and row.even[row.steps and step(i) or choose(row.mode)] / 100 or 1
end

-- The same of a stage, and a little more on a harder way: who comes back there knows its land.
function Battles.EvenStage(stage)
  local even = GetTableData("StageSmallConfig", stage.smallStageID, "even") / 100
  return Balance.Built(stage.smallStageID, stage.difficulty) * even * (stage.difficulty > 1 and 1.25 or 1)
end

-- So many times as strong is whoever waits in the next battle of this kind. From this stage on it is as its row says.
local Grown = 60

function Battles.Might(i)
  local row = Battles[i]
  local place = row.steps and row.stageAt(step(i)) or Player.stage.difficulty == 1 and Player.stage.small or Grown
  return Balance.Built(place) * (row.early and place < Grown and Balance.Between({ { row.opens, row.early }, { Grown, 1 } }, place) or 1)
end

-- Both sides' heroes, nine of each. Who stands on the far side comes second.
function Battles.Heroes(mode, isFar, step)
  local units, own, others = {}, isFar and 9 or 0, isFar and 0 or 9
  local rule = Battles.Rule(Battles.numbers[mode])
  for i = 1, 9 do
    units[own + i] = NewFielded(2, i, rule)
  end
  local number = Battles.numbers[mode]
  local might = Balance.RivalShare * Battles.Might(number) * Battles.Even(number)
  for i, unit in ipairs(rivals(mode, step)) do
    unit.hp, unit.atk, unit.magicPower = unit.hp * might, unit.atk * might, unit.magicPower * might
    units[others + i] = unit
  end
  for _, unit in pairs(units) do
    unit.hp = unit.hp * Balance.MatchLife
  end
  return units
end

-- After a victory others wait.
function Battles.MeetOthers(mode)
  Player.rivals[mode] = nil
end

-- Hit points as a share, for the own nine and so many opponents.
function Battles.Healthy(others)
  local list = {}
  for i = 1, 18 do
    list[i] = i <= 9 + others and 1 or 0
  end
  return list
end

-- Places in the player's list of heroes, as they stand in his line-up; then opponents.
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

-- Whom it brings: numbers of monsters or heroes, and their level: nine of the same are an even match. And where: a stage of the campaign has its own ground
-- and hour.
function Battles.Foe(i)
  local ids, level, map = Battles[i].foe(step(i))
  local stage, court, mode = i == 1 and GetTableData("StageSmallConfig", Battles.Stage().small), courtOf(i), ModeRules.Of(i - 1)
  return {
    ids = type(ids) == "table" and ids or { ids }, isLed = court ~= nil and court.leads ~= nil, level = math.max(1, math.floor(level + .5)),
    ground = (mode.Ground or stage and stage.ground or GetTableData("SceneInfoConfig", map, "view")) .. (mode.Party ~= "" and "-" .. mode.Party or ""),
    light = stage and stage.light or { 100, 100, 100 },
  }
end

-- Of a level of what a player uses there.
local function priceAt(stage)
  return GetTableData("PriceOf")(Balance.LevelAt(stage.small, stage.difficulty))
end

-- What the server will give for the next win, the gold first. Of a stage that was won before only the gold is sure; a harder rival pays more.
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

-- Of the next stage, what it can give: the player says which. One that he has won gives nothing new.
function Battles.Choices(i)
  return i == 1 and not chosen and Player.prizes.normal.choices or {}
end

-- "left" is the stage of the campaign that he has just run away from: its boss has a word about that. "begun" is the step,
-- whichever comes next by the time when it ends: the answer to an earlier victory may be late.
function Battles.Start(i)
  Battles.left, Battles.begun = nil, step(i)
  -- The last battle leaves neither its luck nor the side from which it was fought.
  GameData.randomSeed, GameData.HeroBattleCamp = Util.Random(1, 1000), 1
  Battles[i].start(Battles.begun, Battles.Prizes(i))
end

-- In the order in which they open, also within the groups of the main screen.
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

-- Of a group, those that are open, and the next one. Those after it would only crowd the screen.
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

-- The same of the groups, which open one after the other.
function Battles.KnownGroups()
  local count = 1
  while count < #Battles.groups and Battles.IsOpen(Battles.groups[count][1]) do
    count = count + 1
  end
  return count
end

-- Levels of all nine together.
local function strength()
  local sum = 0
  for i = 1, 9 do
    local hero = Player.HeroOf(Player.nine[i])
    sum = sum + (hero and hero.level or 0)
  end
  return sum
end

-- Of those who fight there, the weakest: of the nine, if no battle is named.
local function weakest(i)
  local isWall, least = i and Battles[i].team == "wall", nil
  for place = 1, isWall and 5 or 9 do
    local hero = Player.HeroOf((isWall and Player.formation or Player.nine)[place])
    least = hero and (not least or hero.level < least.level) and hero or least
  end
  return least
end

Battles.Weakest = weakest

-- The levels at which both sides fight there. Where all heroes are equal, the weakest of both decides; a boss is no hero.
function Battles.Levels(i)
  local theirs, ours = Battles.Foe(i).level, math.floor(strength() / 9 + .5)
  if Battles.Rule(i) == Rules.Equals and Battles[i].team == "nine" then
    theirs = math.min(theirs, weakest().level)
    ours = theirs
  end
  return theirs, ours
end

-- The same of whatever else is there besides what the commander wears, by who fights.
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

-- Steps that were lost since the game was started: who stopped them, and how strong they were.
local lost = {}

function Battles.Lost(i, name)
  lost[i] = name and Battles[i].steps and { step = step(i), name = name, strength = strengthFor(i) }
end

-- If the player has lost the last one against the same opponents: that one, and how much stronger he is by now.
local function lastTry(i)
  local last = lost[i] and lost[i].step == step(i) and lost[i] or nil
  return last, last and strengthFor(i) - last.strength or 0
end

-- In place of an aim that he knows since then; nil where the note says it.
function Battles.SinceLast(i)
  local last, more = lastTry(i)
  return more > 0 and Rules.IsTold(Battles.Rule(i)) and Texts.Get("lastTryStronger", last.name, more) or nil
end

-- What a defeat has taught, by who fights there.
local lessons = { nine = "lastTry", alone = "lastTryAlone", beside = "lastTryBeside" }

-- What makes the next one hard, as a picture and a line: its rule; how much stronger the player is than at the last try, which he has lost, or what that has
-- taught; or what its boss does: what the player can turn against him, else his second skill, as the first one only keeps him steady.
function Battles.Note(i)
  local rule, last, more = Battles.Rule(i), lastTry(i)
  if Rules.IsTold(rule) then
    local line, least = Rules.Line(rule), rule == Rules.Equals and weakest(i)
    line = least and line .. " " .. Texts.Get("yourWeakest", GetTableData("HeroConfig", least.id, "name"), least.level) or line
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

-- The land of the next stage; on a harder way with that.
function Battles.LandOnWay()
  local stage = Battles.Stage()
  local land = GetTableData("StageBigConfig", stage.big, "name")
  return stage.difficulty > 1 and GetTableData("StageDifficultyConfig", stage.difficulty, "name") .. " · " .. land or land
end

function Battles.Name(i)
  return Texts.Of(Battles[i].name)
end

-- With the step that comes next, or is being fought.
function Battles.Title(i)
  return Battles[i].steps and Texts.Joined(Battles.Name(i), step(i)) or Battles.Name(i)
end

-- How long it lasts at most, where that decides it; nil elsewhere.
function Battles.Limit(i)
  local clock = Battles[i].clock
  return clock and Texts.Get("timeLimit", ("%d"):format(BattleConst[clock]))
end

-- Where marks are kept, what only a record brings; nil elsewhere.
function Battles.ForRecord(i)
  return Battles[i].marks and Texts.Get("told", Texts.Get("newRecord"), Battles.Prizes(i)[2].name) or nil
end

-- The land in which it is fought, if its way leads through lands, and not to a place of its own.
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

-- What the next floor of a tower does by itself; nil elsewhere.
function Battles.Law(i)
  local law = Battles[i].law and Battles[i].law(step(i))
  return law and Rules.Told(law) or nil
end

-- How far the player has come in a battle, in a few words; nil before the first try.
function Battles.Best(i)
  local steps, best, score = Battles[i].steps, Player.best[Battles[i].mode], Player.scores[Battles[i].mode]
  if best then
    return steps and Texts.Get("stepOf", best, steps) or TransLateNumberToGString(best)
  end
  if Battles[i].mode == "worldPVE" and score then
    -- In percent of such a boss. What the next one has suffered matters more than how many fell before it.
    local wounds = 100 - math.ceil(Player.worldBossLeft * 100)
    return (wounds > 0 or score < 100) and Texts.Get("woundsOfOne", wounds) or Texts.Get("broughtDown", math.floor(score / 100))
  end
  return score and Texts.Get("score", score)
end

-- Who of the player's fights there today.
function Battles.Team(i)
  return Battles.Rule(i) == Rules.EmptyWalls and "alone" or Battles[i].team
end

-- The rule of the next one, or nil. The first stages show theirs when it is met.
function Battles.Rule(i)
  if i == 1 then
    return Battles.Stage().small > 3 and Rules.OfLand(Battles.Stage().small) or nil
  end
  local rule = Battles[i].rule
  return rule and rule(step(i))
end

-- One more with almost every stage that is won. Whoever has been in one already may go on.
function Battles.IsOpen(i)
  local opens = Battles[i].opens
  return not opens or Player.HasReached(opens + 1) or Battles.Best(i) ~= nil
end

function Battles.OpensAfter(i)
  return Texts.Get("opensAfter", Battles.StageName(Battles[i].opens))
end

-- Open, and never won.
function Battles.IsNew(i)
  return Battles.IsOpen(i) and not Battles.Best(i)
end

-- A stage of the campaign by its land, as the battle's screen names it.
function Battles.StageName(small)
  return Texts.Joined(GetTableData("StageBigConfig", math.ceil(small / 10), "name"), (small - 1) % 10 + 1)
end

function GameData.SetNormalBattleInfo(info, map)
  GameData.BattleMode = BattleMode.Normal
  GameData.battleSceneName = map
  GameData.normalBattleDropPool = Util.CreateList_DropGroup()
  GameData.normalBattleInfo = NormalBattleInfo(info.difficulty or 1, info.bigStageID, info.smallStageID or 1, info.progress or 0, info.progressNeed or 100, info.starNum or 0)
end

-- God tower rules ask for these.

function getGodTowerBossIsLeader(room)
  return GetTableData("GodTowerConfig", room, "isLeader") == true
end

function getGodTowerFightedMonsterId()
  return GetTableData("GodTowerConfig", math.max(1, GameData.godTowerRoomId - 1), "bossId")
end
