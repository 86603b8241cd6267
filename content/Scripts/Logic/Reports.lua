-- Sends the reports of a battle to the server, and its answers to the battle. A report names the current mode, even if the battle ends like that of another.

local Report, Answer = ProtoMsgDefine.C2S_STAGE_BATTLEEND, ProtoMsgDefine.S2C_BATTLE_PVE_RESULT

-- By the report's number: the battle that waits for the answer, and the kind of report. After a lost connection, another battle may be running by then.
local senders = {}

-- Reports that a battle sends while it runs. All others end it, and are kept with their answers for the result.
local onTheWay = { gains = true, bossDrop = true, drops = true }

local function send(kind, report)
  local battle = BattleManager.Instance
  local isOwn = onTheWay[kind] or kind == "defeat" or not battle
  report.mode = isOwn and kind or Battles.Current().mode
  -- In an arena: which of the three rival teams was fought.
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

-- Makes items of the server's list of ids and counts.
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

-- The stage whose boss has fallen, until the battle reports its end. The battle first waits for the answers to its other reports, and may be left before
-- they arrive.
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

-- Starts a stage: sounds the horn, sets the land's rule, and asks for the treasures that the monsters carry.
local function beginStage()
  SoundManager.Effect("wave")
  BattleResult.BeginStage()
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

-- Seconds for which the name and the aim of a stage stand over the field.
local NameShown = 5.6

-- The next stage begins in the same battle: with what the player won in the last one, and the units as they are.
function BattleEventHandler.OnBattleNextStage()
  beginStage()
  local screen = BattleHud.current
  if not screen then
    return
  end
  -- The wall rises again only in the last stage of a land.
  BattleManager.Instance.canWallRebornOnce = getPlayerBattleInfo(0).rebornOnce
  screen:TakeNews()
  screen:TellNext()
  -- The chip still has the last stage's tale.
  screen:Find("Rule").Active = false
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

-- In modes against the clock, the report tells the share of what the step asks that was done.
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

-- The shares of hit points that the player's nine heroes have left.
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

-- Statistics, which this server doesn't collect.
for _, name in ipairs { "SendBattleRecordData", "SendSkillUse", "SendTreasureUse", "SendManaRecover", "SendTreasureCDReduce", "SendCannonUse" } do
  Network[name] = function() end
end

-- Chat lines that fly over the battle. The server sends back the player's own lines, too.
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

-- After the last stage of a land, the battle ends and the main screen follows: the next land has another map. After the very last stage, the server names that
-- one again.
function answers.normal(m)
  local stage = GameData.normalBattleInfo
  local goesOn = m.next and m.next.big == stage.bigStageID and m.next.small ~= stage.smallStageID
  NetReceiverHandler.HandleNormalBattleComplete(0, goesOn and NewStage(m.next) or nil, m.levelUp)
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

-- Prizes that arrived when their battle was over, as after a start without a connection. The town shows them.
local late = {}

function Network.KeepForTown(prizes)
  for _, prize in ipairs(prizes or {}) do
    local place = 1
    while late[place] and late[place].id ~= prize.id do
      place = place + 1
    end
    -- The count is 0 if the player left the battle before he did anything.
    late[place] = prize.num > 0 and { id = prize.id, num = prize.num + (late[place] and late[place].num or 0) } or late[place]
  end
  -- In the town, the prizes appear when no other prize is shown and the celebration in the street is over.
  StartRoutine(function()
    repeat
      coroutine.yield(.5)
    until not Screen.Top() or Screen.Top().name ~= "PrizePanel" and Screen.Top().object.Active
    if Town.IsHome() then
      Network.ShowLatePrizes()
    end
  end)
end

-- Ends a stage whose boss has fallen, if the player left the battle before it could do so.
function Network.EndStage()
  if unended then
    local stage, chest = unended.stage, unended.chest
    unended = nil
    Network.Send(Report, { mode = "normal", stage = stage, stars = stage.stars, gains = { exp = 0, items = chest } })
  end
end

-- The prizes that fit on one panel; the others follow when it is closed.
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

-- The modes with stars. A late answer may arrive before the rows of the modes are loaded.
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
  -- A player who is leaving the battle, or has left it, gets no result, but still new rivals after a victory.
  local isLeaving = isHere and not onTheWay[message.mode] and LoadingManager.Instance.isLoadingScene
  if (isLeaving or Town.IsHome()) and (message.scoreDelta or 0) > 0 then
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

-- Chests for the stars of a land. The main screen shows what is in them, or the result on which the player has opened them.
Network.On(ProtoMsgDefine.S2C_STAGE_EXPLORE_REWARD, function(message)
  Player.Take(message.player)
  if Town.IsHome() or BattleResult.IsOpen() and not LoadingManager.Instance.isLoadingScene then
    Screen.Open("PrizePanel", { title = Texts.Get("chestOpen"), items = message.items, chest = message.chest })
  else
    Network.KeepForTown(message.items)
  end
end)

-- The program's record of a campaign stage at its beginning.
function NewStage(stage)
  return stage and NormalBattleInfo(stage.difficulty, stage.big, stage.small, 0, 100, stage.stars or 0)
end
