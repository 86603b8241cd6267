-- The game server on the player's own machine. The messages are those of Messages.proto; progress is kept as JSON.

local cjson, pb = require "cjson", require "pb"
assert(pb.load(require "Messages"))
require "Players"
require "Prizes"
require "Town"
require "Battles"

local C2S = {
  LOGIN = 1, CREATECHAR = 2, HEARTBEAT = 103, GUIDE_DONE = 105, RECEIPT_VALIDATING = 107, STAGE_EXPLORE_REWARD = 117, STAGE_BATTLEEND = 124, CARD_STRENGTHEN = 130,
  CARD_CHANGE_FORMATION = 134, SEND_CHAT = 1161, BELIEF_GO = 3001, BELIEF_BUILD = 3002,
}
local S2C = {
  ENTERGAMERET = 1, LOGINERROR = 2, REALTIME = 10, CARD_STRENGTHEN = 114, STAGE_EXPLORE_REWARD = 137, BATTLE_PVE_RESULT = 170, FORMATION_INFO = 180,
  RECEIPT_VALIDATING = 505, NEW_CHAT = 2020, BELIEF_GO = 3001, BELIEF_BUILD = 3002,
}

local players = {}   -- by name: all progress there is
local sessions = {}  -- by session: the player's name, until the connection ends
local folder = ""    -- where the progress is kept
local notice         -- what has happened to the progress, until a player has been told

local handlers = {}

local function nextId()
  local highest = 0
  for _, player in pairs(players) do
    highest = math.max(highest, player.id or 0)
  end
  return highest + 1
end

local function isName(name)
  return name ~= "" and #name <= 60
end

-- Progress stays under the player's first name. He can log in by that, by his current name, and by the one before it: the answer to the last change may never
-- have reached him.
local function accountOf(name)
  local before
  for account, player in pairs(players[name] and {} or players) do
    if player.name == name then
      return account
    end
    before = player.nameBefore == name and account or before
  end
  return before or name
end

handlers[C2S.LOGIN] = function(session, message)
  if not isName(message.name) then
    return S2C.LOGINERROR, { error = "name" }
  end
  local name = accountOf(message.name)
  if players[name] and players[name].asRead then
    return S2C.LOGINERROR, { error = "recordDamaged", folder = folder }
  end
  players[name] = Players.Complete(players[name] or {}, name)
  players[name].id = players[name].id or nextId()
  -- A player who logs in by the new name has heard of it.
  if message.name == players[name].name then
    players[name].nameBefore = nil
  end
  sessions[session] = name
  local view = Players.View(players[name])
  view.waiting = Prizes.List(players[name])
  view.notice = notice
  return S2C.ENTERGAMERET, view
end

-- Changes the player's name, unless another player has it.
handlers[C2S.CREATECHAR] = function(session, message, player)
  local owner = players[accountOf(message.name)]
  if isName(message.name) and message.name ~= player.name and (owner == nil or owner == player) then
    player.nameBefore, player.name = player.name, message.name
  end
  return S2C.FORMATION_INFO, { what = "name" }
end

handlers[C2S.HEARTBEAT] = function()
  return S2C.REALTIME, { time = os.time() }
end

handlers[C2S.GUIDE_DONE] = function(session, message, player)
  player.guide[tostring(message.id)] = true
end

handlers[C2S.STAGE_BATTLEEND] = function(session, message, player)
  local answer = Battles.Answer(player, message)
  if answer then
    return S2C.BATTLE_PVE_RESULT, answer
  end
end

handlers[C2S.STAGE_EXPLORE_REWARD] = function(session, message, player)
  local answer = Battles.OpenChest(player, message)
  if answer then
    return S2C.STAGE_EXPLORE_REWARD, answer
  end
end

handlers[C2S.SEND_CHAT] = function(session, message, player)
  if message.text ~= "" then
    return S2C.NEW_CHAT, { name = player.name, text = message.text:sub(1, 200), time = os.time() }
  end
end

-- There is no store here that could check a purchase, nor anything to buy: the receipt is written down, once, so that it can be looked up.
handlers[C2S.RECEIPT_VALIDATING] = function(session, message, player)
  player.receipts[message.orderid] = player.receipts[message.orderid] or { type = message.type, data = message.billData, key = message.key }
  return S2C.RECEIPT_VALIDATING, { orderid = message.orderid }
end

-- Answers a request. One that can't be granted gets the player's current data: he waits for an answer, and has thought that he had more.
local function grant(kind, answer)
  if answer then
    return kind, answer
  end
  return S2C.FORMATION_INFO, { what = "" }
end

handlers[C2S.CARD_STRENGTHEN] = function(session, message, player)
  local isRaised = Players.Strengthen(player, message.what, message.id, message.levels) > 0
  return grant(S2C.CARD_STRENGTHEN, isRaised and { what = message.what, id = message.id })
end

handlers[C2S.CARD_CHANGE_FORMATION] = function(session, message, player)
  return grant(S2C.FORMATION_INFO, Town.Fit(player, message.what, message.id, message.place) and { what = message.what })
end

handlers[C2S.BELIEF_BUILD] = function(session, message, player)
  local opened = Town.Raise(player, message.id)
  return grant(S2C.BELIEF_BUILD, opened and { id = message.id, opened = opened })
end

handlers[C2S.BELIEF_GO] = function(session, message, player)
  return grant(S2C.BELIEF_GO, Town.Throw(player))
end

function Leave(session)
  sessions[session] = nil
end

-- The answers that are kept. After a lost connection the client repeats its unanswered messages: they get the same answers, and nothing happens twice.
local Remembered = 8

local function remember(player, number, kind, answer)
  if kind then
    table.insert(player.answers, { number = number, kind = kind, answer = answer })
  end
  if #player.answers > Remembered then
    table.remove(player.answers, 1)
  end
end

local function recall(player, number)
  for _, old in ipairs(player.answers) do
    if old.number == number then
      return old.kind, old.answer
    end
  end
end

-- Adds the player's current data to an answer; if he has won or chosen something, also what waits for him then.
local function complete(answer, player, number)
  local whole = { player = Players.View(player), number = number }
  whole.player.waiting = (answer.items or answer.what == "prize") and Prizes.List(player) or nil
  for field, value in pairs(answer) do
    whole[field] = value
  end
  return whole
end

-- A list of [session, type, bytes] with one answer, or without any.
local function answers(session, kind, answer)
  if not kind then
    return {}
  end
  local _, _, message = pb.field("ToClient", kind)
  return { { session, kind, pb.encode(message, answer) } }
end

-- Whether progress is intact: it must also be possible to show it to its player.
local function isSound(player, name)
  local isShown, problem = pcall(function() answers(0, S2C.ENTERGAMERET, Players.View(Players.Complete(player, name))) end)
  if not isShown then
    print(("The progress of %s is damaged: %s"):format(name, problem))
  end
  return isShown
end

-- Stands for a player whose progress is damaged: his name stays taken, and the file keeps what it has of him.
local function standIn(asRead, name)
  local seen = type(asRead) == "table" and asRead or {}
  return { name = type(seen.name) == "string" and seen.name or name, id = type(seen.id) == "number" and seen.id or nil, asRead = asRead }
end

function Open(path)
  folder = path
end

-- Adds the players of a file, except those who are known and intact. Returns whether all players are intact now.
function Load(text)
  local asRead, areSound = cjson.decode(text), true
  -- Fails if the data can't be written again, which would keep everybody's progress from being saved.
  cjson.encode(asRead)
  for name, player in pairs(cjson.decode(text)) do
    if not players[name] or players[name].asRead then
      players[name] = isSound(player, name) and player or players[name] or standIn(asRead[name], name)
    end
  end
  for _, player in pairs(players) do
    areSound = areSound and not player.asRead
  end
  return areSound
end

function Save()
  local all = {}
  for name, player in pairs(players) do
    all[name] = player.asRead or player
  end
  return cjson.encode(all)
end

-- Keeps a notice for the next login.
function Announce(text)
  notice = { text = text, folder = folder }
end

-- The answer while progress can't be read or saved. A player who tries again later gets the answer that he missed.
function Refuse(session, reason)
  return answers(session, S2C.LOGINERROR, { error = reason, folder = folder })
end

-- Answers a message. Unknown and damaged messages have no answer.
function Receive(session, kind, bytes)
  local handler, _, _, name = handlers[kind], pb.field("ToServer", kind)
  local ok, message = pcall(pb.decode, name, bytes)
  if not ok or not handler then
    return {}
  end
  local player = players[sessions[session] or ""]
  if not player and kind ~= C2S.LOGIN and kind ~= C2S.HEARTBEAT then
    return Refuse(session, "login")
  end
  -- A player who goes on after the login has seen the notice.
  notice = not player and notice or nil
  local number = player and message.number or 0
  if number == 0 then
    return answers(session, handler(session, message, player))
  end
  local answerKind, answer
  if number <= player.received then
    answerKind, answer = recall(player, number)
  else
    -- Noted first: a message whose handler fails halfway isn't handled again either.
    player.received = number
    answerKind, answer = handler(session, message, player)
    remember(player, number, answerKind, answer)
  end
  return answers(session, answerKind, answerKind and complete(answer, player, number))
end
