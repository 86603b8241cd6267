-- What the scripts add to a battle's result: why it ended so, the steps that help next, prizes that no section shows, and where its buttons lead.

require "Logic/Growth"
require "Logic/Parts"

BattleResult = {}

require "UI/ResultStrip"
require "UI/ResultWho"

-- By team: the ways whose things fight in it.
local Heroes, Cards, Forge, Fairies = Growth.HeroesWay, Growth.CardsWay, Growth.ForgeWay, Growth.FairiesWay
local ways = { wall = { Heroes, Cards, Forge }, nine = { Heroes }, alone = { Forge, Cards }, beside = { Forge, Fairies } }
local Home = 2

-- steps: the suggested steps. goal: what the player has chosen to see after the battle. news: what else waits for him in the town. isLeaving: whether he has
-- chosen to leave.
local steps, goal, news, isLeaving = {}, nil, nil, false

-- The mode of a won battle, whose rivals change when the player leaves: until then he may watch it again, under the same rule.
local beaten

-- Whether the player has tapped the house, which leads to the street. After other battles, that button leads back to the list from which they were chosen.
local isGoingHome = false

local function part(result, path, class)
  return Screen.Part(result.SceneObject, path, class)
end

local function write(result, path, text)
  part(result, path, "Label").Text = text
end

-- Whether the player has played no card in this stage, though he could. Missed tells him that before other advice.
local function leftCards(battle)
  local began = battle.BattleTime - battle.StageTime
  for _, card in pairs(battle.protagonist and battle.protagonist.magicCards or {}) do
    local uses = card and card.useRecord
    if uses and uses.Count > 0 and uses[uses.Count - 1].Item2 > began then
      return false
    end
  end
  return Commander.CanPlay(battle.protagonist)
end

-- Repeats the land's rule, or tells what was missed, if the player has hardly reacted to the land.
local function leftLand(battle)
  local land = battle.Land
  return land and (land.Missed and Texts.Get(land.Missed) or not land.IsUnderstood and Rules.Line(Rules.OfField())) or nil
end

-- The step that helps most, if a hero fell or a star is missing. Stars are for speed, so this step makes the player's side strike harder.
local function findStep()
  local stars, best = Network.last and Network.last.report.stars or 0, ModeRules.Current.IsCampaign and Growth.Best(true)
  if best and best.hasFallen then
    return Texts.Get("raiseFallen", best.name)
  end
  return best and stars < 3 and Texts.Get("raiseForStar", best.called or best.name) or nil
end

-- The campaign's stage, if it is the last one of all lands.
local function lastStage()
  local stage = ModeRules.Current.IsCampaign and GameData.normalBattleInfo
  return stage and stage.smallStageID == #GetTableData("StageSmallConfig") and stage or nil
end

-- Whether this is the first victory in the last stage of all lands.
local function hasWonAll()
  local stage = lastStage()
  return stage and not Player.starsBefore[stage.difficulty .. "-" .. stage.smallStageID]
end

-- Whether no campaign stage comes after this one, at any difficulty.
local function isVeryLast()
  local stage = lastStage()
  return stage and stage.difficulty == #GetTableData("StageDifficultyConfig")
end

-- What comes after the last land: the same lands at a harder difficulty, as long as there is one.
local function findNextDifficulty()
  if not hasWonAll() then
    return nil
  end
  local difficulty = GetTableData("StageDifficultyConfig", GameData.normalBattleInfo.difficulty + 1, "name")
  return difficulty and Texts.Get("landsAnew", difficulty) or Texts.Get("landsEnd")
end

local function hasWon(battle)
  return battle.winTemp or ModeRules.Current.IsCampaign and battle.wall and battle.wall.HPPct > 0
end

-- The line below a victory: what comes next, if that is new; else what the player has left undone or could do better. After a defeat, the reason says it.
function BattleResult.Missed()
  local battle = BattleManager.Instance
  local isWon = battle and battle.ended and hasWon(battle)
  return isWon and (findNextDifficulty() or leftCards(battle) and BattleDeeds.Unused() or leftLand(battle) or findStep()) or nil
end

-- What the monsters of a lost stage have left: the player keeps it.
local function kept()
  local battle, loot = BattleManager.Instance, {}
  local isLost = battle and battle.ended and ModeRules.Current.IsCampaign and not hasWon(battle)
  for _, item in pairs(isLost and battle.gains.reportedGains.items or {}) do
    loot[#loot + 1] = Texts.Joined(item.name, TransLateNumberToGString(item.num))
  end
  return loot[1] and Texts.Get("lootKept", Texts.List(loot)) or nil
end

-- The commander's level when the stage began.
local levelBefore = math.huge

function BattleResult.BeginStage()
  levelBefore = Player.level
end

-- The line about the level that the commander has reached in this stage; nil if it is still the same.
local function newLevel()
  return Player.level > levelBefore and Texts.Joined(Texts.Get("levelReached", Player.level), Texts.Get("levelBrings", Player.levelGift)) or nil
end

-- The lines below a stage's result: a new level, and what was missed or kept. Nil if there is nothing to tell.
function BattleResult.Told()
  local lines = { newLevel() }
  lines[#lines + 1] = BattleResult.Missed() or kept()
  return lines[1] and table.concat(lines, "\n") or nil
end

-- The layout of the line-up that has fought: the nine, or those at the wall.
local function lineUp()
  return Spots[Battles.Current().team == "nine" and "nine" or "wall"]
end

-- Puts a line about the victory above the text about the stars.
local function tellWon(result, line)
  result.starLabel.Text = line .. "\n" .. result.starLabel.Text
end

-- Adds to the text about a step's stars which heroes have cost one; or a cheer for the last star, if the others were won before.
local function showStars(result)
  local mode, report = Battles.Current().mode, Network.last.report
  local before = Player.starsBefore[mode .. "-" .. (report.stage and report.stage.small or report.id)] or 0
  local lost = mode == "hard" and BattleTeam.Lost()
  if lost then
    result.starLabel.Text = result.starLabel.Text .. "\n" .. Texts.Get("fallenCost", lost)
  elseif report.stars == 3 and before > 0 and before < 3 then
    local told = result.starLabel.Text
    result.starLabel.Text = told .. "\n "
    BattleResult.WhenCounted(result, function()
      result.starLabel.Text = told .. "\n[ffd98a]" .. Texts.Get("lastStar") .. "[-]"
      SoundManager.Effect("card_won")
    end)
  end
end

-- Non-breaking: a label leaves ordinary spaces at the end of a line out of its width. Beside the widest words stand this many.
local Space, Beside = " ", 3

-- Puts each star above the words that say what it was for. All three have equally much room, so that the middle star is below the crown.
local function spreadStars(result)
  local label, words, widest = result.starLabel, {}, 0
  local function widthOf(text)
    label.Text = text
    return label.TextSize.X
  end
  for word in label.Text:gmatch("%[%x+%].-%[%-%]") do
    words[#words + 1], widest = word, math.max(widest, widthOf(word))
  end
  local space = widthOf(Space)
  local room = widest + 2 * Beside * space
  for i, word in ipairs(words) do
    local margin = Space:rep(math.floor((room - widthOf(word)) / 2 / space + .5))
    words[i] = margin .. word .. margin
    local star = result.stars[i - 1].Transform
    star.LocalPosition = Vector3((i - 2) * room, star.LocalPosition.Y, 0)
  end
  label.Text = table.concat(words)
end

-- The height of a section that has one line.
local OneLine = 84

-- How the battle was lost: the wall fell, or time ran out; and what the boss or the rival had left, who of a team still stood, or how far the player came.
-- Where stars can be won, a row above has told the time.
local function whatHappened()
  local battle, rules = BattleManager.Instance, ModeRules.Current
  local foe, _, rivals = battle.wallE or battle.boss, BattleTeam.FoesLeft(battle)
  local percent = rules.DeathsGiveProgress and math.floor(battle.Progress / battle.progressNeed * 100) or 0
  local isAlive = foe and foe.HPPct > 0
  -- The world's boss has a section of its own for that.
  local left = Battles.Current().mode == "worldPVE" and "" or isAlive and Texts.Get("bossLeft", foe.unitName, math.ceil(foe.HPPct * 100))
    or percent >= 1 and Texts.Get("wayToBoss", math.min(100, percent)) or rivals and Texts.Get("stillStood", rivals) or ""
  local key
  if BattleDeeds.IsTimeUp() then
    key = (Rules.Dusk() or not rules.IsCampaign and not Battles.Current().hasStars) and "timeRanOut"
  elseif battle.wall and battle.wall.HPPct <= 0 then
    key = rules.HasWall and "wallFell" or "youFell"
  else
    key = isAlive and rules.IsArena and "nineFell"
  end
  return key and Texts.Get(key, left) or left ~= "" and left or nil
end

-- The line about how fast the boss fell. The time is rounded up, so that one just above a star's limit doesn't read like the limit.
local function fellAfter(boss)
  return Texts.Get("bossFell", boss, math.ceil(BattleManager.Instance.bossSummonedTime))
end

-- The line about a won stage: its own ending, or how fast the boss fell. With all three stars nobody has to be faster, and the land's tale has room.
local function triumph()
  local stage, battle = GetTableData("StageSmallConfig", GameData.normalBattleInfo.smallStageID), BattleManager.Instance
  -- Another boss may have come out of the first one. An egg or the parts that one leaves are no bosses: his own name counts.
  local last = battle.boss and GetTableData("MonsterConfig", battle.boss.armyID)
  local name = last and last.isBoss and last.name or GetTableData("MonsterConfig", stage.bossID, "name")
  return stage.ending or battle.starRemain == 3 and stage.outcome or fellAfter(name)
end

-- What the player can learn from a defeat; nil if nothing is known.
local function lesson()
  local battle = BattleManager.Instance
  local rule = not BattleDeeds.IsTold() and leftLand(battle)
  if rule then
    return rule
  elseif leftCards(battle) then
    return BattleDeeds.Unused()
  end
  local _, told = BattleDeeds.Verdict(false)
  if told then
    return told
  end
  -- The boss has struck in a way that the player could have answered.
  if battle.Land and battle.Land.Breaches > 0 and Rules.OfBoss("boss") then
    return Rules.OfBoss("boss")
  end
  local breaker = battle:GetWallDestroyer()
  local style = breaker and GetTableData("MonsterConfig", breaker.armyID, "style")
  return style and Texts.Get("told", breaker.unitName, style) or nil
end

-- Why the battle was lost: what can be learnt from it, else what happened.
local function reason()
  return lesson() or whatHappened()
end

-- Writes the reason above the list of units that were left, if the result has one: of the enemies in most modes, of the player's heroes in adventurePVP.
local function showRemains(result, win)
  local why, mode = not win and reason(), Battles.Current().mode
  local isOwn = mode == "adventurePVP"
  write(result, "Content/Stack/Remains/Text",
    why and isOwn and Texts.Get("stoodAgainst", why) or why or Texts.Get((win or isOwn) and "ownRest" or "foesLeft"))
  if not win and mode == "godTower" then
    part(result, "Content/Stack/Remains", "Widget").Height = OneLine
    part(result, "Content/Stack/Remains/Text").Transform.LocalPosition = Vector3(0, 0, 0)
    part(result, "Content/Stack", "Table"):Reposition()
  end
end

-- Whether it helps to raise a thing: in battles without heroes, some cards have no use.
local function isOfUse(one)
  return one.way ~= Cards or Battles.Team(Battles.Now()) ~= "alone" or not Spots.HelpsNobody(one.id, Battles.Current().mode)
end

-- What to raise: from each way in turn the thing that is farthest behind. Ways that are of no use under the battle's rule are left out.
local function findHelp()
  local list, kinds, sleeping = {}, {}, Rules.Sleeping()
  for _, way in ipairs(ways[Battles.Team(Battles.Now())]) do
    local kind = {}
    for _, one in ipairs(way ~= sleeping and Growth.IsMet(way) and Growth.Fighting(way, lineUp() == Spots.nine) or {}) do
      kind[#kind + 1] = isOfUse(one) and one or nil
    end
    kinds[#kinds + 1] = kind
  end
  for turn = 1, 3 do
    for _, kind in ipairs(kinds) do
      list[#list + 1] = kind[turn]
    end
  end
  return list
end

local function showWays(result)
  local list = findHelp()
  for i = 1, 3 do
    local one, card = list[i], "Content/Stack/Hint/Way" .. i
    part(result, card).Active = one ~= nil
    if one then
      steps[i] = { way = one.way, id = one.id }
      part(result, card .. "/Border", "Picture").SpriteName = "Hero" .. one.rarity
      part(result, card .. "/Icon", "Picture").SpriteName = one.icon
      write(result, card .. "/Name", one.name)
      write(result, card .. "/Fact", Growth.IsAffordable(one.thing) and Growth.Promise(one.way, one) or "[8a4a2c]" .. Growth.Lack(one))
      write(result, card .. "/Way/Label", Texts.Get(Growth.titles[one.way]))
    end
  end
end

-- The items that the server has given. A replay gives nothing.
local function paid()
  return not GameData.battleSended and Network.last and Network.last.answer and Network.last.answer.items or {}
end

-- Shows that the score has fallen. Editions have its sign in one of two places.
local function showFall(result)
  local answer = Network.last and Network.last.answer
  if answer and answer.scoreDelta and answer.scoreDelta < 0 then
    for _, place in ipairs { "Picture", "Score" } do
      part(result, "Content/Stack/Hero/Title/" .. place, "Picture").SpriteName = "ScoreFall"
    end
  end
end

-- Shows the items in a section of a result that has no list of them.
local function showPaid(result, section)
  local items, row = paid(), "Content/Stack/" .. section .. "/Paid"
  for i = 1, 3 do
    part(result, row .. "/Prize" .. i).Active = items[i] ~= nil
    if items[i] then
      part(result, row .. "/Prize" .. i, "GeneralItem"):ApplyInfo(NewItem(items[i].id, items[i].num), false, false, 0)
    end
  end
  part(result, row, "Grid"):Reposition()
end

-- How many prizes a row has, and its height.
local InRow, RowHeight = 3, 132

-- Takes away the room for a second row of prizes, if one row is enough.
local function fitPrizes(result)
  local count = 0
  for _, prize in pairs(result.props) do
    count = count + (prize.SceneObject.Active and 1 or 0)
  end
  if count <= InRow then
    local rewards = part(result, "Content/Stack/Rewards", "Widget")
    rewards.Height = rewards.Height - RowHeight
    part(result, "Content/Stack/Rewards/Exp", "Widget"):UpdateAnchors()
    part(result, "Content/Stack", "Table"):Reposition()
  end
end

-- The id of the item that is a whole hero, less the hero's own id, which his shards have.
local Itself = 100000

-- The item that a prize has become: the last shards of a hero bring himself. There are no shards of heroes whom the player has had before.
local function become(item)
  return Player.HeroOf(item) and Itself + item or item
end

-- Where the player can use a new thing among the prizes; nil for items that come every time.
function BattleResult.WayTo(item)
  local row = GetTableData("ItemConfig", become(item))
  if row.list then
    local way, tab = Growth.Find(row.list)
    local text, isUsed = Growth.Announce(row.list, row.thing, row.name)
    -- A thing that fights already is no longer new after the next battle.
    return { way = way, tab = tab, id = row.thing, text = text, isForNow = isUsed }
  end
end

-- The first new thing among the prizes.
local function findNews()
  for _, item in ipairs(paid()) do
    local way = BattleResult.WayTo(item.id)
    if way then
      return way
    end
  end
end

-- Calls "show" when the stars have been counted, if the result is still open. With "asks", for what wants a tap, also waits until the result takes one.
function BattleResult.WhenCounted(result, show, asks)
  StartRoutine(function()
    while not result.SceneObject.IsDestroyed and (result.tweening or asks and result.cover.Active) do
      coroutine.yield()
    end
    if not result.SceneObject.IsDestroyed and result.SceneObject.ActiveInHierarchy then
      show()
    end
  end)
end

-- Seconds for which a result waits before it goes on by itself, if there is a new thing to read about and to take into the hand, or a chest to open.
local NewsTime = 6

local function hasChest(result)
  for _, glow in pairs(result.chestParticles) do
    if glow.Active then
      return true
    end
  end
end

local function waitForNews(result)
  local hasNews = findNews() ~= nil
  BattleResult.WhenCounted(result, function()
    if hasNews or hasChest(result) then
      result.restTimeFastGoOn = NewsTime
    end
  end)
end

-- Welcomes a hero who has joined the player, as a prize or by his last shards.
local function welcome(result)
  for _, item in ipairs(paid()) do
    local itself = become(item.id)
    local row = GetTableData("ItemConfig", itself)
    if row.list == "heroes" then
      BattleResult.WhenCounted(result, function()
        local who = GetTableData("HeroConfig", row.thing)
        Screen.Open("PrizePanel", { title = Texts.Get("joins", who.name), figure = who.prefabname, items = { { id = itself, num = 1 } } })
      end, true)
    end
  end
end

-- The advice after a defeat that names nothing better: a hero who should have fought, else who fell first, whatever his level, or what is farthest behind,
-- if it can be raised.
local function findWeakest()
  -- The card before a battle of nine has the advice about these.
  local better = not Plans.Of(Battles.Now()) and ways[Battles.Team(Battles.Now())][1] == Heroes and Spots.Better(lineUp())
  if better then
    return { way = Heroes, id = better.id, text = Texts.Get("letFight", GetTableData("HeroConfig", better.id, "name"), better.level) }
  end
  local one = findHelp()[1]
  return one and Growth.IsAffordable(one.thing)
    and { way = one.way, id = one.id, text = Texts.Get(one.hasFallen and "enoughFor" or "stillLevel", one.name, one.thing.level) } or nil
end

-- The call that was told last. The way home leads to a call, so the same one isn't told after every battle.
local lastCall

-- The building that calls the player: the hall, if there is gold for it, or the dice.
local function findCall()
  local caller = Growth.Caller()
  lastCall = caller and lastCall
  if caller == Houses.Hall then
    return { way = Growth.TownWay, id = caller, text = Texts.Get("goldForHall"), isForNow = true, isCall = true }
  end
  return caller and { way = Growth.DiceWay, text = Texts.Get("diceWait", Player.throws), isForNow = true, isCall = true } or nil
end

-- Marks the way home if something new waits there. The mark stays during the following stages, until the player has looked at it.
local function showHome(screen, win)
  news = findNews() or Player.newest and news and not news.isForNow and news
    or not win and not ResultStrip.change and not screen.hud.resultRoot.strengthenRoot.Active and findWeakest()
    or findCall()
  local isTold = news ~= nil and not ResultStrip.card and not (news.isCall and news.text == lastCall)
  lastCall = isTold and news.isCall and news.text or lastCall
  screen:Find("Result/Home/News").Active = isTold
  screen:Find("Drawer/Base/Lists/Tabs/Home/New").Active = news ~= nil
  screen:SetText("Result/Home/News/Text", news and news.text or "")
end

-- Called once for each battle's screen.
function BattleResult.Wire(screen)
  for i = 1, 3 do
    screen:OnClick("Result/Content/Stack/Hint/Way" .. i, function() goal = steps[i] end)
  end
  screen:Find("Result/Home", "Picture").SpriteName = ModeRules.Current.IsCampaign and "round.home" or "round.back"
  screen:OnClick("Result/Home", function()
    isGoingHome = ModeRules.Current.IsCampaign
    -- The way home leads to what is named beside it.
    goal = screen:Find("Result/Home/News").Active and (news.isCall or not news.isForNow) and news or nil
  end)
  screen:OnClick("Result/Home/News", function() goal = news end)
  screen:OnClick("Result/Card/Row/Go", function() ResultStrip.Take(screen) end)
  screen:OnClick("Result/Content/Stack/Buttons/Button2", function() isLeaving = screen.hud.resultRoot.btns[3].Active end)
end

-- The height of the lines below the prizes.
local TwoLines, ThreeLines = 64, 96

-- Shows the lines below the prizes when the stars have landed. Beside a card that was won, they tell only of a new level.
local function showTip(result)
  local tips = part(result, "Content/Stack/Tips", "Widget")
  tips.Alpha = 0
  local words = result.tipsLabel
  if ResultStrip.card then
    words.Text = newLevel() or ""
  end
  -- The stack leaves room for two lines. A third one is let in when all is in its place, so that it takes as much room above as below.
  words.Height = TwoLines
  BattleResult.WhenCounted(result, function()
    words.Height = ThreeLines
    words.Height = words.TextSize.Y > TwoLines and ThreeLines or TwoLines
    tips.Alpha = 1
  end)
end

-- From the middle of a line's picture to its first word.
local BesideWords = 46

-- The heights of a text with one line and with two, and where each stands below the banner.
local Single, Double = { height = 56, place = 374 }, { height = 96, place = 350 }

-- Shows what the line-up, or the player's own hand, has achieved; else what happened, if that isn't the reason told below. For the world's boss, only a lesson
-- is told there.
local function showPlan(result, win)
  local icon, text
  if not GameData.battleSended then
    icon, text = BattleTeam.Verdict(win)
    local happened = not win and whatHappened()
    if not icon and win then
      icon, text = BattleDeeds.Verdict(win)
    elseif not icon and happened and (result.worldPVERoot.Active or happened ~= reason()) then
      icon, text = "icon:skull/violet/plain", happened
    end
  end
  part(result, "Content/Plan").Active = icon ~= nil
  if icon then
    part(result, "Content/Plan/Icon", "Picture").SpriteName = icon
    write(result, "Content/Plan/Text", text)
    local words = part(result, "Content/Plan/Text", "Label")
    -- Advice for the player's own hand may be long. Where nine heroes fight, the next section begins right below the first line.
    words.Height = (BattleDeeds.IsTold() and Double or Single).height
    part(result, "Content/Plan").Transform.LocalPosition = Vector3(0, (words.TextSize.Y > Single.height and Double or Single).place, 0)
    local left = words.Transform.LocalPosition.X - words.TextSize.X / 2
    part(result, "Content/Plan/Icon").Transform.LocalPosition = Vector3(left - BesideWords, 0, 0)
  end
end

-- Shows the heading. A victory that missed what was asked has no crown; where points are counted, nobody is defeated.
local function showHead(result, win, isPassed)
  local mode = Battles.Current()
  write(result, "Content/Win/Text", Texts.Get((mode.marks or not isPassed) and "wellFought" or hasWonAll() and "landsWon" or "victory"))
  write(result, "Content/Lose/Text", Texts.Get(win and "notYetDone" or mode.mode == "worldPVE" and "livesOn" or "defeat"))
  if win and not isPassed and not ModeRules.Current.IsForRecord then
    for _, honour in ipairs { "Content/Win", "Content/Sparks", "WinBack" } do
      part(result, honour).Active = false
    end
    part(result, "Content/Lose").Active = true
  end
  part(result, "Content/Recording").Active = GameData.battleSended
  -- These sections hold their own prizes and button: a line below them would divide nothing.
  if result.damageLadderRoot.Active or result.huntRoot.Active then
    result.splitLineRoot.Active = false
  end
end

local function nameButtons(result, isPassed)
  local onwards, canLeave = Texts.Get(not isPassed and "tryAgain" or isVeryLast() and "town" or "next"), result.btns[3].Active
  write(result, "GoOn/Label", onwards)
  write(result, "Content/Stack/Buttons/Button3/Label", onwards)
  write(result, "Content/Stack/Buttons/Button2/Label", canLeave and Texts.Get("leave") or onwards)
  part(result, "Content/Stack/Buttons/Button2", "Picture").SpriteName = canLeave and "btn.violet" or "btn.green"
end

-- The score of the first arena, whose own section tells only the place.
local function scoreOf(answer)
  local values = { ["0"] = math.abs(answer.scoreDelta), ["2"] = answer.score + answer.scoreDelta }
  return "\n" .. LocalizationText(answer.scoreDelta < 0 and 1185 or 779):gsub("{(%d)}", values)
end

-- Tells what was reached, in modes that know more than victory and defeat.
local function tellScore(result, win)
  local mode = Battles.Current()
  if ModeRules.Current.IsCampaign and win then
    tellWon(result, triumph())
    fitPrizes(result)
  elseif mode.hasStars and win then
    if mode.mode == "peakHard" then
      spreadStars(result)
    end
    showStars(result)
  elseif mode.mode == "hero" and win then
    local answer = Network.last.answer
    result.heroLabel.Text = result.heroLabel.Text .. scoreOf(answer)
    -- These are the places won, not a new record: the player may have been higher before.
    write(result, "Content/Stack/Hero/New/Word", (LocalizationText(678):gsub("{0}", tostring(answer.rankRaise))))
  elseif ModeRules.Current.HasStars and win then
    -- A feast doesn't come again, so the missing stars aren't mentioned, only the time that has cost them.
    local battle = BattleManager.Instance
    result.starLabel.Text = (Rules.OfBoss("won") or "") .. "\n" .. (battle.starRemain == 3 and result.starLabel.Text or fellAfter(battle.boss.unitName))
  elseif mode.mode == "guildHunt" then
    result.rewardUpLabel.Text = result.rewardUpLabel.Text:match("^%s*(.-)%s*$")
      .. "\n" .. Texts.Get("huntGoal", GetTableData("GuildHuntConfig", GameData.huntID, "score"))
  end
end

-- Tells why the battle was lost, in place of the prizes.
local function tellReason(result, win)
  if result.strengthenRoot.Active then
    write(result, "Content/Stack/Hint/Text", reason() or Texts.Get("whatHelps"))
    showWays(result)
  elseif not win and result.worldPVERoot.Active then
    result.worldPVELabel.Text = result.worldPVELabel.Text .. "\n" .. (lesson() or "")
  elseif not win and result.heroRoot.Active then
    local why = reason()
    result.heroLabel.Text = (why and why .. "\n" or "") .. result.heroLabel.Text
  elseif not win then
    local isArena = Battles.Current().mode == "hero"
    write(result, "Content/Stack/Rewards/None", (reason() or Texts.Get("noRewards")) .. (isArena and scoreOf(Network.last.answer) or ""))
  end
end

-- Notes who has beaten the player: nobody, if he left by himself or had too few points. If there is a boss, it counts as the opponent, whoever has hit harder.
local function noteVictor(screen, isPassed)
  if GameData.battleSended then
    return
  end
  local isBeaten = not isPassed and screen.hud.positiveDefeated == 0 and not ModeRules.Current.IsForRecord
  local victor = isBeaten and (BattleManager.Instance.boss or BattleManager.Instance:GetDamageMaker(false))
  Battles.Lost(Battles.Now(), victor and victor.unitName or nil)
end

-- Completes the result, whose sections are filled. A late answer may come when the battle's screen is gone.
function Game.ShowResult(win)
  local screen = BattleHud.current
  if not screen then
    return
  end
  local result = screen.hud.resultRoot
  goal, isLeaving, isGoingHome = nil, false, false
  local isPassed = win and not (Network.last and Network.last.report.win == false)
  showHead(result, win, isPassed)
  showPlan(result, win)
  nameButtons(result, isPassed)
  tellScore(result, win)
  tellReason(result, win)
  noteVictor(screen, isPassed)
  showRemains(result, win)
  ResultStrip.Show(screen, result, paid(), isPassed)
  showTip(result)
  -- Watching a battle again changes nothing. In the campaign, a defeat may follow a victory on the same field.
  if not GameData.battleSended then
    beaten = isPassed and Battles.Current().mode or nil
  end
  ResultWho.Show(result, win, isPassed)
  showHome(screen, win)
  waitForNews(result)
  welcome(result)
  showFall(result)
  showPaid(result, "Ladder")
  showPaid(result, "World")
end

function BattleResult.IsOpen()
  return BattleHud.current ~= nil and BattleHud.current.hud.resultRoot.SceneObject.ActiveInHierarchy
end

-- Leaves the result for the page of a thing.
function BattleResult.GoTo(step)
  goal = step
  BattleHud.current.hud.resultRoot:OnRaiseBtn1Click()
end

function BattleResult.IsGoingHome()
  return isGoingHome
end

-- Whether a mode has another opponent after a victory.
local function hasNext(row)
  return row.steps or row.isMatch or row.mode == "normal" and not isVeryLast()
end

-- Called when the player is back in the town: opens what he has chosen, or the card of the next battle; neither if he has chosen to leave.
function BattleResult.Leave(kind)
  if beaten then
    Battles.MeetOthers(beaten)
  end
  if beaten or kind == Home or isLeaving then
    Battles.Choose(Player.stage.small)
    Battles.ChooseStep(Battles.Now())
  end
  local row = Battles.Current()
  -- Where only points count, there is no defeat to try again.
  local goesOn = hasNext(row) or not beaten and not row.marks
  beaten = nil
  if goal then
    Screen.Open("GrowPanel", goal)
  elseif ResultStrip.isTaken or kind ~= Home and not isLeaving and goesOn then
    Screen.Open("BattleCard", { battle = Battles.Now() })
  end
  goal, news, isGoingHome, ResultStrip.isTaken = nil, nil, false, false
end

-- The colours of a slot: of an ordinary prize and of a new thing; of its text, and of that text when an item is enough for a step.
local Plain, New = Vector4(1, 1, 1, 1), Vector4(1, .86, .42, 1)
local Use, Enough = Vector4(.36, .22, .15, 1), Vector4(.12, .48, .22, 1)

-- Draws a prize with its name and its use, if the slot has room for them; with hidesTouch, as for one that flies, only the picture.
function DrawItem(slot, item, hidesNumber, hidesTouch, depth)
  item.hotFixFunc = nil
  Util.GetComponent(slot, "", "GeneralItem"):ApplyInfo(item, hidesNumber, hidesTouch, depth)
  item.hotFixFunc = DrawItem
  if hidesTouch then
    for _, name in ipairs { "Border", "Icon", "Crack" } do
      Util.Child(slot, name).Transform.LocalPosition = Vector3(0, 0, 0)
    end
  elseif Util.Child(slot, "Use") then
    for _, name in ipairs { "Back", "Name", "Use" } do
      Util.Child(slot, name).Active = true
    end
    local use, isEnough = Growth.UseOf(item.id)
    local isNew = GetTableData("ItemConfig", become(item.id), "list") ~= nil
    Screen.Part(slot, "Back", "Picture").Color = isNew and New or Plain
    Screen.Part(slot, "Name", "Label").Text = item.name
    Screen.Part(slot, "Use", "Label").Text = use or isNew and Texts.Get("newPrize") or item.description
    Screen.Part(slot, "Use", "Label").Color = isEnough and Enough or Use
    Util.Child(slot, "Grows").Active = isEnough and true or false
  end
end
