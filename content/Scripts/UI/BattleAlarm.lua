-- Calls out what happens to the wall: enemies are at it, much of its life is lost at once, it is weak, it is mended. Each has a line, a light along the wall's
-- edge and a sound. The watchers for everything else that is called out over a fight also run from here.

require "UI/BattleCalls"
require "UI/BattleChances"
require "UI/BattleFallen"
require "UI/BattleGlory"
require "UI/BattleTale"

BattleAlarm = {}

-- Quiet: seconds without a blow after which the next one is news. Weak: the share of life below which the wall is weak. Sound: the share below which a breach
-- is urgent.
local Quiet, Weak, Sound = 12, .45, .75

local Told, Wish, Danger, Now = BattlePeace.Told, BattlePeace.Wish, BattlePeace.Danger, BattlePeace.Now

-- The distance at which enemies are at the wall, and how many of them make news: a single one is soon gone.
local Near, Many = 6, 2

-- The skill of enemies who run for the wall, past all heroes, and how many of them make a pack.
local Rush, Pack = 21, 3

-- Enemies beyond this X position, at the field's far end, aren't in sight.
local InSight = -24

-- The lesson about the marks over heads.
local Lesson = 58

local function enemies(battle, fits)
  local list = {}
  for _, unit in pairs(battle.unitList) do
    if not unit.isMyCamp and BattleCalls.CanBeMarked(unit) and fits(unit, battle.wall.position.X - unit.position.X) then
      list[#list + 1] = unit
    end
  end
  return list
end

local function besiegers(battle)
  return enemies(battle, function(_, away) return away < Near end)
end

local function runners(battle)
  return enemies(battle, function(unit, away) return unit.position.X > InSight and away > 2 * Near and unit:IsSkillExist(Rush) end)
end

-- Whether several enemies have this name, so that it doesn't say which one is meant.
local function isOneOfMany(who)
  return #enemies(BattleManager.Instance, function(unit) return unit.unitName == who.unitName end) > 1
end

-- The text about the wall, or about the commander's own life in modes without a wall.
local function ofWall(text)
  return ModeRules.Current.HasWall and text or text:gsub("^wall", "life")
end

local function shine(screen, wall, colour)
  local edge = screen:Find("Field/Edge")
  screen:Find("Field/Edge", "Picture").SpriteName = "alarm." .. colour
  UIFollow.Place(edge.Transform, wall.position, Vector3(0, 0, 0))
  Screen.Replay(edge)
end

-- The calls of the current screen. The last breach: when it was told, its line, and a function that writes the line for another percentage.
local current, breach

-- Says that the wall has risen again: once on the way to the boss, and once before him.
function BattleAlarm.Rise()
  current:Silence()
  shine(current.screen, BattleManager.Instance.wall, "green")
  current.screen:Announce(Texts.Get(BattleManager.Instance.boss and "lastChance" or "wallRisen"))
  SoundManager.Effect("heal")
end

-- Praise that waits until the line before it could be read; of several, only the last one is told.
local praise

local function cheer()
  if praise and not current:IsUnread() then
    current:Say(praise, "card_won", "green", "heart")
    praise = nil
  end
end

-- Calls out that a goal is reached.
function BattleAlarm.Cheer(line)
  praise = line
  cheer()
end

-- Updates the percentage of the last breach: enemies go on striking while the player reads.
function BattleAlarm.Deepen(percent)
  if breach.line and current:Line() == breach.line then
    breach.line = breach.word(percent)
    current:Correct(breach.line)
  end
end

-- Returns whether the breach was told, or needn't be.
local function tellOfBreach(text, name, percent)
  text = ofWall(text)
  local stake = not ModeRules.Current.HasWall and Now or BattleManager.Instance.wall.HPPct < Sound and Danger or Wish
  if not BattlePeace.HasRoom(stake) then
    return false
  elseif BattlePeace.Knows(text) then
    return true
  end
  BattlePeace.Remember(text)
  local function word(share)
    return name and Texts.Get(text, name, share) or Texts.Get(text, share)
  end
  breach = { at = BattlePeace.Time(), word = word, line = word(percent) }
  current:Say(breach.line, "wall_crack", "red", "alert", stake)
  return true
end

-- The enemies who struck, the worst first, without those who have fallen since. After them come the others who are at the wall.
local function culprits(strikers)
  local list, isListed = {}, {}
  for _, unit in pairs(strikers) do
    list[#list + 1], isListed[unit] = BattleCalls.CanBeMarked(unit) and unit or nil, true
  end
  for _, unit in ipairs(besiegers(BattleManager.Instance)) do
    list[#list + 1] = not isListed[unit] and unit or nil
  end
  return list
end

-- Whether another line tells the player when to use his cards: in a hunt, as soon as the beast is caught.
local function keepsCards()
  return Battles.Current().mode == "hunt"
end

-- Calls out that much of the wall was lost at once, and marks each enemy who did it. Against a crowd, or while the gun is silent, the line asks for a card
-- instead of a shot at an enemy.
function BattleAlarm.Breach(strikers, isAlone, percent)
  local land = BattleManager.Instance.Land
  if BattleChances.BurnsLane(strikers[0]) or land and land.IsUnderFire then
    return tellOfBreach("lifeBurnt", nil, percent)
  elseif BattleChances.IsOpen() or BattleChances.IsBreathing(strikers[0]) or current:Line() == Texts.Get("rivalRages") then
    -- What the boss does now has its own answer, and shots don't stop a rival during his burst.
    return
  elseif land and land.News and land.News.IsAnswer then
    -- The player's tap has missed: that is told at once.
    return
  end
  local list = culprits(strikers)
  -- While the land waits for a tap, only that is asked for, and nobody is marked.
  if not list[1] or BattleCalls.IsLandFirst(list[1]) then
    return
  end
  isAlone = isAlone and list[1] == strikers[0] or #list == 1
  local isSilent = Rules.Now() == Rules.WetPowder
  local isForCard = (isSilent or not isAlone) and ModeRules.Current.HasWall and not keepsCards() and Commander.CanPlay(BattleManager.Instance.protagonist, nil, true)
  local most = (isAlone or BattleManager.Instance.boss and not isForCard) and 1 or BattleCalls.Marks
  -- The first time, the line explains the marks.
  local stormed = Player.guide[Lesson] and "wallStormed" or "marksMean"
  local text = isForCard and stormed or isSilent and "wallStruck" or (most > 1 or isOneOfMany(list[1])) and "wallMarked" or "wallBreach"
  if tellOfBreach(text, list[1].unitName, percent) then
    if isForCard then
      TutorialManager.CheckTutorial(Lesson, true)
    end
    -- A line that names an enemy goes when he falls.
    local isOfOne = text == "wallBreach"
    current:Mark(isOfOne and { list[1] } or list, most, not isOfOne)
  end
end

-- Says that the wall is mended, and that fallen heroes are back. That happens before the boss comes, but is told when he has been seen; how to beat him and
-- the land's news are worth more.
local function tellMended(calls, battle, areHeroesBack)
  local text = ModeRules.Current.HasWall and areHeroesBack and "wallMended" or "wallWhole"
  if not calls.trick.Active and not (battle.Land and battle.Land.News) then
    calls:Ask(Now, false, ofWall(text), "heal", "green", "heart")
  end
end

local function wallWatcher(calls)
  -- At the last update: what was left of the wall, when it was struck, whether that must still be told, whether it was weak, whether there was a boss, and
  -- whether the wall was mended for him. Also whether a hero was down right before he came.
  local before, struckAt, isNews, wasWeak, hadBoss, isMended, wasHeroDown = 0, -Quiet, false, false, false, false, false
  return function(battle)
    local wall = battle and battle.WallIsLine and battle.wall
    if not wall then
      before = 0
      return
    end
    local left, isNamed = wall.HP + wall.Shield, BattlePeace.Time() - breach.at < Told
    -- A shield counts as well: behind a large one, a weak wall is in no danger.
    local share = left / wall.MaxHP
    if battle.boss and not hadBoss and before > 0 and ModeRules.Current.DeathsGiveProgress then
      shine(calls.screen, wall, "green")
      isMended, isNews = before < wall.MaxHP, false
    elseif isMended and BattlePeace.HasHailed() and BattlePeace.HasRoom(Now) and battle.boss and not battle.boss.prepareing then
      isMended = false
      tellMended(calls, battle, wasHeroDown)
    elseif left < before then
      shine(calls.screen, wall, "red")
      if #besiegers(battle) >= Many then
        isNews, struckAt = isNews or BattlePeace.Time() - struckAt > Quiet and not isNamed, BattlePeace.Time()
      end
    end
    wasWeak = wasWeak and share < Weak
    if share >= Sound and calls:Line() == Texts.Get(ofWall("wallWeak")) then
      calls:Silence()
    end
    -- A line without room comes as soon as there is some, if it's still true.
    if share < Weak and not wasWeak and not isNamed then
      wasWeak = calls:Ask(Danger, false, ofWall("wallWeak"), "wall_crack", "red", "alert")
    elseif isNews then
      local near = besiegers(battle)
      if #near < Many then
        isNews = false
      elseif calls:Ask(Wish, BattlePeace.IsShooting(), ofWall("wallStruck"), "wall_crack", "red", "alert") then
        isNews = false
        calls:Mark(near)
      end
    end
    before, hadBoss = left, battle.boss ~= nil
    if not hadBoss then
      wasHeroDown = BattleFallen.First(battle) ~= nil
    end
    isMended = isMended and hadBoss
  end
end

-- Warns of a pack that runs for the wall, if the land has no news.
local function runnerWatcher(calls)
  local rushedAt = -Quiet
  return function(battle)
    local isTold = battle.Land and battle.Land.News or BattlePeace.Time() - rushedAt <= Quiet
    local rush = isTold and {} or runners(battle)
    if #rush >= Pack and calls:Ask(Wish, BattlePeace.IsShooting(), "runnersCome", "wave", "red", "alert") then
      rushedAt = BattlePeace.Time()
      calls:Mark(rush)
    end
  end
end

-- Called once for each battle's screen.
function BattleAlarm.Wire(screen)
  local calls, rise, warning = BattleCalls.New(screen), screen:Find("Moments/Level"), screen:Find("Moments/Warning")
  current, breach, praise = calls, { at = 0 }, nil
  local watchChapter, watchLevel, watchWall = BattleTale.ChapterWatcher(calls), BattleGlory.LevelWatcher(calls), wallWatcher(calls)
  local atWall = { BattleTale.NewsWatcher(calls), runnerWatcher(calls), BattleFallen.Watcher(calls) }
  local anywhere = { BattleChances.Watcher(calls), BattleGlory.BurstWatcher(calls) }
  BattlePeace.Wire(screen)
  BattleChances.ShowMeter(screen)
  BattlePeace.Follow(screen, .25, function()
    local battle = BattleManager.Instance
    -- Until the new HUD is there, the last battle is still the current one.
    local runs = screen.hud and battle and battle.started and not battle.ended or false
    battle = runs and battle or nil
    if runs then
      BattlePeace.Watch(battle)
    end
    local hasWall = runs and battle.WallIsLine and battle.wall
    watchChapter(battle)
    -- Both wait until a boss has been seen. The level comes first, or it would take away the wall's line.
    if hasWall or not runs then
      watchLevel(battle)
    end
    watchWall(battle)
    for _, watch in ipairs(hasWall and atWall or {}) do
      watch(battle)
    end
    for _, watch in ipairs(runs and anywhere or {}) do
      watch(battle)
    end
    praise = runs and praise or nil
    cheer()
    -- While a boss is announced, nothing else is shown.
    local isFree = runs and not warning.Active
    rise.Active = rise.Active and isFree
    if not isFree then
      calls:Silence()
    end
    calls:Expire()
  end)
end
