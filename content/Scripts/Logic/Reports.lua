-- What a battle tells the server, and how the answers reach the battle. A report names the mode that is fought, also when that ends as an older one does.

local Report, Answer = ProtoMsgDefine.C2S_STAGE_BATTLEEND, ProtoMsgDefine.S2C_BATTLE_PVE_RESULT

-- By the report's number, the battle that awaits the answer, and as what. After a lost connection it may come when another one is running.
local senders = {}

-- What comes during a battle; all else ends one, and is kept with its answer for the result.
local onTheWay = { gains = true, bossDrop = true, drops = true }

local function send(kind, report)
  local battle = BattleManager.Instance
  local isOwn = onTheWay[kind] or kind == "defeat" or not battle
  report.mode = isOwn and kind or Battles.Current().mode
  -- Of the three in an arena, whom he has fought.
  report.id = report.id or Battles.RivalPlace(Battles.Now()) or nil
  if not onTheWay[kind] then
    Network.last = { report = report }
  end
  senders[Network.Send(Report, report)] = { battle = battle, kind = kind }
end

function NewItem(id, count, chest)
  local row = GetTableData("ItemConfig", id)
  local item = C_Item(id, count, row.icon, row.name, row.description, row.rarity, chest or math.min(row.rarity, 3), row.kind, 0)
  item.hotFixFunc = DrawItem
  return item
end

-- From the server's list of numbers and counts.
local function items(list)
  local made = {}
  for i, item in ipairs(list or {}) do
    made[i] = NewItem(item.id, item.num)
  end
  return made
end

local function gainsOf(gains)
  local list = {}
  for i, item in pairs(gains.items) do
    list[i + 1] = { id = item.id, num = item.num }
  end
  return { exp = gains.exp, items = list }
end

local function stageOf(info)
  return { difficulty = info.difficulty, big = info.bigStageID, small = info.smallStageID }
end

-- The campaign: gains on the way, the boss's treasure, the end of a stage and what follows it.

function Network.ReportNormalBattleGains(gains)
  send("gains", { gains = gainsOf(gains) })
end

function Network.RequestBossDrop()
  local battle = BattleManager.Instance
  send("bossDrop", { stage = stageOf(GameData.normalBattleInfo), stars = battle and battle.starRemain or 0 })
end

-- The stage whose boss has fallen, until his battle ends it: that waits for the answers to its other reports, and may be gone before they come.
local unended

function Network.SendOverNormalBattle(stars, gains)
  unended = nil
  send("normal", { stage = stageOf(GameData.normalBattleInfo), stars = stars, gains = gainsOf(gains) })
end

function Network.SendDefeatedNormalBattle(percent)
  send("defeat", { stage = stageOf(GameData.normalBattleInfo), percent = percent })
end

function handleNormalBattleOver(difficulty, big, small, stars)
end

BattleEventHandler = {}

-- Horns, and the treasures that this stage's monsters carry.
local function beginStage()
  SoundManager.Effect("wave")
  Rules.SettleLand()
  if ModeRules.Current.IsCampaign then
    send("drops", { stage = stageOf(GameData.normalBattleInfo) })
  end
end

function BattleEventHandler.OnBattleStarted()
  if not GameData.battleSended then
    Player.Remember()
  end
  if BattleManager.Instance then
    Waves.FollowDeaths(BattleManager.Instance)
  end
  beginStage()
end

-- So long its name and what it is about stand over the field.
local NameShown = 5.6

-- What was won in the last stage fights in this one, and everybody is as strong as it leaves him.
function BattleEventHandler.OnBattleNextStage()
  beginStage()
  local screen = BattleHud.current
  if not screen then
    return
  end
  -- The wall rises once more only before a land's lord.
  BattleManager.Instance.canWallRebornOnce = getPlayerBattleInfo(0).rebornOnce
  screen:TakeNews()
  screen:TellNext()
  StartRoutine(function()
    coroutine.yield(NameShown)
    if screen == BattleHud.current then
      screen:ShowTale()
    end
  end)
end

-- All other modes report once.

function Network.HardStageBattleEnd(lost, stars) send("hard", { win = lost == 0, id = GameData.hardStageID, stars = stars }) end
function Network.PeakHardBattleEnd(lost, stars) send("peakHard", { win = lost == 0, id = GameData.hardStageID, stars = stars }) end
function Network.PeakHeroBattleEnd(win) send("peakHero", { win = win }) end
function Network.SendWorldPVPBattleEnd(win) send("worldPVP", { win = win }) end
function Network.SendSkyPVEBattleEnd(win) send("skyPVE", { win = win, stage = stageOf(GameData.skyPVEBattleInfo) }) end
function Network.SendSkyPVPBattleEnd(win) send("skyPVP", { win = win }) end
function Network.SendWorldPVEBattleEnd(win, left) send("worldPVE", { win = win, id = GameData.worldMonsterID, left = left }) end
function Network.SendGuardWallBattleEnd(win, stars, progress)
  send("guardWall", { win = win, id = GameData.guardWallBattleInfo.smallStageID, stars = stars, progress = progress })
end

-- Against the clock, it counts how much of what the step asks was done.
local function sendShare(kind, report, score, asked)
  local share = BattleManager.Instance and BattleManager.Instance[score] / asked or 0
  report.win, report.progress = share >= 1, share
  send(kind, report)
end

function Network.SendGuildBattleEnd() sendShare("guild", { id = Battles.begun }, "guildScore", GetTableData("GuildFalls")) end

function Network.SendDamageLadderEnd(damage)
  local asked = Battles[Battles.numbers.damageLadder].asked((Player.stage.difficulty - 1) * 200 + Player.stage.small)
  send("damageLadder", { win = damage >= asked, damage = damage })
end

AreaBattleComponent, AbyssComponent, HuntComponent = {}, {}, {}
function AreaBattleComponent.HandleBattleResult(win) send("hero", { win = win }) end
function AbyssComponent.HandleBattleResult(win) send("climbTower", { win = win, id = GameData.climbTowerID }) end
function HuntComponent.BatleResult(win) send("hunt", { win = win, id = GameData.huntID }) end

-- Hit points that the own heroes have left, for the next step of the way.
local function left(hpPcts)
  local list = {}
  for i = 0, 8 do
    list[i + 1] = hpPcts[i]
  end
  return list
end

function HandleAdventureBattleResult(formation, hpPcts, win) send("adventure", { win = win, id = GameData.adventureID, hpPcts = left(hpPcts) }) end
function HandleAdventurePVPBattleResult(formation, hpPcts, win) send("adventurePVP", { win = win, id = GameData.adventureID, hpPcts = left(hpPcts) }) end
function HandleGodTowerBattleResult(room, formation, hpPcts, win) send("godTower", { win = win, id = room, hpPcts = left(hpPcts) }) end

function HandleGuildHuntBattleEnd(hunt, kills)
  local list = {}
  for monster, count in pairs(kills) do
    list[#list + 1] = { id = monster, num = count }
  end
  sendShare("guildHunt", { id = hunt, kills = list }, "huntScore", GetTableData("GuildHuntConfig", hunt, "score"))
end

-- Statistics and news of single cards, which nobody on this machine collects.
for _, name in ipairs { "SendBattleRecordData", "SendSkillUse", "SendTreasureUse", "SendManaRecover", "SendTreasureCDReduce", "SendCannonUse" } do
  Network[name] = function() end
end

-- Lines that fly over the battle come back from the server, the own ones too.
function Network.SendEnterChat(channel, text)
  Network.Send(ProtoMsgDefine.C2S_SEND_CHAT, { channel = channel, text = text })
end

Network.On(ProtoMsgDefine.S2C_NEW_CHAT, function(message)
  NetReceiverHandler.AddBarrage(BarrageData(0, message.name, Util.AsWritten(message.text), message.time, message.name == Player.name))
end)

-- Answers.

local answers = {}

function answers.gains(m) NetReceiverHandler.HandleNormalBattleComfirmGains(0, m.levelUp) end
function answers.bossDrop(m) NetReceiverHandler.HandleNormalBattleBossDrop(items(m.items)) end

function answers.drops(m)
  for _, group in ipairs(m.groups) do
    NetReceiverHandler.HandleNormalBattleDropItem(items(group.items), group.kind)
  end
end

-- A land's last stage leads back to the main screen: the next land has another ground.
function answers.normal(m)
  local isSameLand = m.next and m.next.big == GameData.normalBattleInfo.bigStageID
  NetReceiverHandler.HandleNormalBattleComplete(0, isSameLand and NewStage(m.next) or nil, m.levelUp)
end

function answers.hard() NetReceiverHandler.HandleHardBattleEnd() end
function answers.peakHard() NetReceiverHandler.HandlePeakHardBattleEnd() end
function answers.adventure() NetReceiverHandler.HandleAdventureBattleEnd() end
function answers.climbTower() NetReceiverHandler.HandleClimbTowerBattleEnd() end
function answers.hunt() NetReceiverHandler.HandleHuntBattleEnd() end
function answers.guardWall() NetReceiverHandler.ReceiveGuardWallBattleEnd() end
function answers.guild() NetReceiverHandler.ReceiveGuildBattleEnd() end
function answers.adventurePVP(m) NetReceiverHandler.HandleAdventurePVPBattleEnd(items(m.items)) end
function answers.guildHunt(m) NetReceiverHandler.HandleGuildHuntBattleEnd(items(m.items)) end
function answers.skyPVE(m) NetReceiverHandler.ReceiveSkyPVEBattleEnd(items(m.items)) end
function answers.hero(m) NetReceiverHandler.HandleHeroBattleEnd(0, m.rank, m.rankRaise, items(m.items)) end

-- The result screen adds the places won to the rank that it is given, so it gets the new one; its text names the two in their true order.
function answers.peakHero(m)
  NetReceiverHandler.HandlePeakHeroBattleEnd(0, m.score, m.scoreDelta, m.rank, m.rankRaise, items(m.items))
end

function answers.worldPVP(m)
  NetReceiverHandler.ReceiveWorldPVPBattleEnd(0, m.score, m.scoreDelta, m.rank, m.rankRaise, items(m.items))
end

function answers.skyPVP(m)
  NetReceiverHandler.ReceiveSkyPVPBattleEnd(m.score, m.scoreDelta, m.rank, m.rankRaise, 0, items(m.items))
end

function answers.worldPVE(m)
  NetReceiverHandler.ReceiveWorldPVEBattleEnd(m.score, m.scoreDelta, m.total, m.scoreDelta, m.progress, m.progressRaise)
end

function answers.damageLadder(m)
  NetReceiverHandler.HandleDamageLadderBattleEnd(m.damage, m.isRecord, m.rank, m.rankRaise)
end

function answers.godTower(m)
  NetReceiverHandler.HandleGodTowerBattleEnd(items(m.items), {}, items(m.items), m.isLast)
end

-- What came when its battle was gone, as after a start without a connection: the player sees it in the town.
local late = {}

function Network.KeepForTown(prizes)
  for _, prize in ipairs(prizes or {}) do
    local place = 1
    while late[place] and late[place].id ~= prize.id do
      place = place + 1
    end
    -- Whoever has left before he did anything has won nothing.
    late[place] = prize.num > 0 and { id = prize.id, num = prize.num + (late[place] and late[place].num or 0) } or late[place]
  end
  -- Who is there already sees it as soon as nothing more comes, and the street has celebrated.
  StartRoutine(function()
    repeat
      coroutine.yield(.5)
    until not Screen.Top() or Screen.Top().name ~= "PrizePanel" and Screen.Top().object.Active
    if Town.IsHome() then
      Network.ShowLatePrizes()
    end
  end)
end

-- The boss fell, but nobody is there any more to open his chest and to end the stage.
function Network.EndStage()
  if unended then
    local stage, chest = unended.stage, unended.chest
    unended = nil
    Network.Send(Report, { mode = "normal", stage = stage, stars = stage.stars, gains = { exp = 0, items = chest } })
  end
end

-- So many have room on a leaf: the others come when it is closed.
local OnLeaf = 5

function Network.ShowLatePrizes()
  if late[1] then
    Screen.Open("PrizePanel", { title = Texts.Get("latePrizes"), items = { table.unpack(late, 1, math.min(OnLeaf, #late)) } })
    late = { table.unpack(late, OnLeaf + 1) }
    if late[1] then
      Network.KeepForTown()
    end
  end
end

-- A late answer may come before the battles are known.
local countsStars = { normal = true, hard = true, peakHard = true }

Network.On(Answer, function(message)
  if countsStars[message.mode] then
    Player.starsBefore = Player.stars
  end
  Player.Take(message.player)
  if Network.last and Network.last.report.number == message.number then
    Network.last.answer = message
  end
  local sender = senders[message.number]
  senders[message.number] = nil
  local isHere = sender and sender.battle and sender.battle == BattleManager.Instance
  -- Whoever is on his way home sees no result any more. After a victory others wait for him all the same.
  local isLeaving = isHere and not onTheWay[message.mode] and LoadingManager.Instance.isLoadingScene
  if isLeaving and (message.scoreDelta or 0) > 0 then
    Battles.MeetOthers(message.mode)
  end
  unended = message.fallen and { stage = message.fallen, chest = message.items, battle = isHere and sender.battle } or unended
  if isHere and not isLeaving and answers[sender.kind] then
    answers[sender.kind](message)
  elseif not onTheWay[message.mode] then
    Network.KeepForTown(message.items)
  end
  if unended and not (unended.battle and unended.battle == BattleManager.Instance) then
    Network.EndStage()
  end
end)

-- Chests of a chapter's stars: on the main screen, or on the result that he has opened them on.
Network.On(ProtoMsgDefine.S2C_STAGE_EXPLORE_REWARD, function(message)
  Player.Take(message.player)
  if Town.IsHome() or BattleResult.IsOpen() and not LoadingManager.Instance.isLoadingScene then
    Screen.Open("PrizePanel", { title = Texts.Get("chestOpen"), items = message.items, chest = message.chest })
  else
    Network.KeepForTown(message.items)
  end
end)

-- The record of a stage that begins anew.
function NewStage(stage)
  return stage and NormalBattleInfo(stage.difficulty, stage.big, stage.small, 0, 100, stage.stars or 0)
end
