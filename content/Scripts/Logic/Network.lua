-- Talks to the game server by the messages of Messages.proto. When the connection is lost, what the player has done is kept and sent later.

local cjson, pb = require "cjson.safe", require "pb"
assert(pb.load(require "Logic/Messages"))

Network = {}

-- Real seconds until a connection that doesn't come about counts as failed.
local Patience = 6

-- The server's frames have two bytes for the length.
local LargestMessage = 65535

local handlers = {}
local attempt = 0
local isTrying = false

-- Messages are numbered. Each is kept until an answer shows that the server has it, and goes out again after a lost connection, or after
-- the next start: what couldn't leave waits on the disk, under the player's name.
local kept, lastNumber = {}, 0

-- The preference with the name of the last player.
Network.NameKey = "LastName"

-- Why the server has refused this player, until it accepts him again: the key of the text, and the folder that the text names.
local refusal = {}

local function manager()
  return LuaHelper.GetNetManager()
end

local function diskKey()
  return "Unsent|" .. Network.name
end

-- Saves the unanswered messages. Lines of the chat would be outdated by then.
local function store()
  local list = {}
  for _, message in ipairs(kept) do
    if message.id ~= ProtoMsgDefine.C2S_SEND_CHAT then
      list[#list + 1] = message
    end
  end
  if list[1] then
    Preferences.Set(diskKey(), cjson.encode(list))
  else
    Preferences.Delete(diskKey())
  end
  Preferences.Save()
end

local function recall()
  kept = cjson.decode(Preferences.GetString(diskKey())) or {}
  lastNumber = kept[1] and kept[#kept].number or 0
end

function Network.Start()
end

function Network.Unload()
  Network.isIn = false
  if Network.name then
    store()
  end
end

-- Asks for the servers, connects to the first one, logs in.
function Network.Login(name)
  if name ~= Network.name then
    Network.name = name
    recall()
  end
  isTrying = true
  manager().uid = name
  LoadingManager.Instance:SetWaitServerBreak()
  manager():StartLoginManager()
end

function Network.CleanName(text)
  return LuaHelper.GetKeywordsFilterManager():FilterIllegalityWords(text:match("^%s*(.-)%s*$"))
end

-- Changes the name by which the player logs in.
function Network.Rename(name)
  Preferences.Delete(diskKey())
  Network.name, manager().uid = name, name
  Preferences.Set(Network.NameKey, name)
  store()
  Player.KeepNewest()
end

function Network.ReceiveServerList(text)
  local isList = pcall(function()
    local server = cjson.decode(text).servers[1]
    Network.server, AppConst.SocketAddressGame, AppConst.SocketPortGame = server.id, server.host, server.port
  end)
  if isList then
    Network.Connect()
  else
    Network.Fail("noServer")
  end
end

function Network.Connect()
  attempt = attempt + 1
  local mine = attempt
  LoadingManager.Instance:SetWaitServerBreak()
  manager():CloseConnect()
  manager():SendConnect()
  StartRoutine(function()
    local deadline = Clock.Waited + Patience
    while mine == attempt and not Network.isIn and Clock.Waited < deadline do
      coroutine.yield()
    end
    if mine == attempt and not Network.isIn then
      manager():CloseConnect()
      Network.Fail("noServer")
    end
  end)
end

local function encode(id, message)
  local _, _, name = pb.field("ToServer", id)
  return pb.encode(name, message)
end

-- Messages that the player pays for. A second tap before the answer means the same step, not the next one, whose price he hasn't seen yet.
local isPaid = { [ProtoMsgDefine.C2S_CARD_STRENGTHEN] = true, [ProtoMsgDefine.C2S_BELIEF_BUILD] = true, [ProtoMsgDefine.C2S_BELIEF_GO] = true }

local function isKept(id, message)
  for _, old in ipairs(kept) do
    message.number = old.number
    if old.id == id and old.bytes == encode(id, message) then
      return true
    end
  end
  return false
end

-- Sends a message, or keeps it until there is a connection. Returns the message's number, which the answer repeats.
function Network.Send(id, message)
  local bytes
  if not isPaid[id] or not isKept(id, message) then
    message.number = lastNumber + 1
    bytes = encode(id, message)
    lastNumber = message.number
    kept[#kept + 1] = { id = id, number = lastNumber, bytes = bytes }
  elseif Network.isIn then
    return message.number
  end
  if Network.isIn then
    manager():SendSocketMessage(id, bytes)
  elseif isTrying then
    store()
  else
    Network.Fail(refusal.text or "connectionLost", refusal.folder)
  end
  return message.number
end

-- Forgets the messages up to the answered one: answers come in the order of the messages.
local function forgetUntil(number)
  while kept[1] and kept[1].number <= number do
    table.remove(kept, 1)
  end
  if not kept[1] and Preferences.Has(diskKey()) then
    store()
  end
end

-- Whether a message of this kind has no answer yet.
function Network.Awaits(id)
  for _, message in ipairs(kept) do
    if message.id == id then
      return true
    end
  end
  return false
end

-- Ends the connection and tells the player, who can try again now or with the next message.
function Network.Fail(text, folder)
  attempt = attempt + 1
  Network.isIn, isTrying = false, false
  store()
  LoadingManager.Instance:CancelWaitServerBreak()
  local box = GeneralPopUpPanel.Instance
  box:Interrupt()
  box:RegisterClickEvent(function() Network.Login(Network.name) end, nil, nil)
  local title = Texts.Get(folder and "yourProgress" or "connection")
  box:PopUpTwoBtnMessageBox(title, Texts.Get(text, folder), Texts.Get("tryAgain"), Texts.Get("cancel"))
  box:SetAlignmentCenter()
  Screen.ColourQuestion("green", "violet")
end

-- Sets the handler for messages with this id.
function Network.On(id, handler)
  handlers[id] = handler
end

-- Receives every message of the server, and the state of the connection.
function Network.OnSocket(id, buffer)
  if id == Protocal.Connect then
    manager():SendSocketMessage(ProtoMsgDefine.C2S_LOGIN, encode(ProtoMsgDefine.C2S_LOGIN, { name = Network.name }))
  elseif id < 0 then
    Network.Fail(Network.isIn and "connectionLost" or "noServer")
  elseif handlers[id] then
    local _, _, name = pb.field("ToClient", id)
    local ok, message = pcall(pb.decode, name, buffer:ReadBuffer())
    if ok then
      forgetUntil(message.number or 0)
      handlers[id](message)
    else
      Util.LogWarning(("Message %d of the server can't be read: %s"):format(id, message))
    end
  end
end

handlers[ProtoMsgDefine.S2C_ENTERGAMERET] = function(message)
  if not Player.IsKnown(message) then
    Network.Fail("recordNewer", "")
    return
  end
  LoadingManager.Instance:CancelWaitServerBreak()
  local isNew = not Network.isIn
  Player.Take(message)
  Network.isIn, isTrying, refusal = true, false, {}
  lastNumber = math.max(lastNumber, message.received)
  for _, unanswered in ipairs(kept) do
    manager():SendSocketMessage(unanswered.id, unanswered.bytes)
  end
  BillManager.Init(Network.server, message.id)
  if isNew and LoadingManager.CurrentScene == SceneType.LoginScene then
    Game.EnterTown()
  end
end

-- The server refuses a name, or everything while progress can't be read or saved. Only the first of several refusals opens a box.
handlers[ProtoMsgDefine.S2C_LOGINERROR] = function(message)
  if Network.isIn or isTrying then
    refusal = message.folder ~= "" and { text = message.error, folder = message.folder } or { text = "nameRefused" }
    Network.Fail(refusal.text, refusal.folder)
  end
end

handlers[ProtoMsgDefine.S2C_HUMAN_GOLD_CHANGE] = function(message)
  if message.gold > Player.gold then
    SoundManager.Effect("coins")
  end
  Player.gold = message.gold
end

-- Purchases. The platform reports one; BillManager keeps its receipt under the order's number, and sends it at each login until the server has
-- recorded it.

function SDKManager.Receive(event, order, kind, data, key)
  if event == "Receipt" then
    BillManager.ReceiveBill(order, tonumber(kind), data, order, key)
  end
end

function Network.SendReceiptValidating(kind, data, order, key)
  if not Network.isIn then
    return
  end
  local bytes = encode(ProtoMsgDefine.C2S_RECEIPT_VALIDATING, { type = kind, billData = data, orderid = order, key = key })
  if #bytes > LargestMessage then
    GeneralPopUpPanel.Instance:PopUpSingleBtnMessageBox(Texts.Get("connection"), Texts.Get("receiptTooLong", order))
  else
    manager():SendSocketMessage(ProtoMsgDefine.C2S_RECEIPT_VALIDATING, bytes)
  end
end

handlers[ProtoMsgDefine.S2C_RECEIPT_VALIDATING] = function(message)
  BillManager.FinishBill(message.orderid)
end

require "Logic/Reports"
require "Logic/Strengthen"
require "Logic/Errands"
