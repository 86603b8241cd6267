-- Talks to the game server: JSON messages by number. Loses the connection without losing the player.

local cjson = require "cjson.safe"

Network = {}

-- Seconds until a connection that doesn't come about counts as failed.
local Patience = 6

local handlers = {}
local attempt = 0

local function manager()
  return LuaHelper.GetNetManager()
end

function Network.Start()
end

function Network.Unload()
  Network.isIn = false
end

-- Asks for the servers, connects to the first one, logs in.
function Network.Login(name)
  Network.name = name
  manager().uid = name
  LoadingManager.Instance:SetWaitServerBreak()
  manager():StartLoginManager()
end

function Network.ReceiveServerList(text)
  local reply = cjson.decode(text)
  local server = reply and reply.servers and reply.servers[1]
  if not server then
    Network.Fail("noServer")
    return
  end
  AppConst.SocketAddressGame, AppConst.SocketPortGame = server.host, server.port
  Network.Connect()
end

function Network.Connect()
  attempt = attempt + 1
  local mine = attempt
  LoadingManager.Instance:SetWaitServerBreak()
  manager():CloseConnect()
  manager():SendConnect()
  StartRoutine(function()
    coroutine.yield(Patience)
    if mine == attempt and not Network.isIn then
      manager():CloseConnect()
      Network.Fail("noServer")
    end
  end)
end

function Network.Send(id, message)
  manager():SendSocketMessage(id, Util.ToRaw(cjson.encode(message)))
end

-- Tells the player, who may try again or go back to the title.
function Network.Fail(text)
  attempt = attempt + 1
  Network.isIn = false
  LoadingManager.Instance:CancelWaitServerBreak()
  local box = GeneralPopUpPanel.Instance
  box:RegisterClickEvent(function() Network.Login(Network.name) end, nil, nil)
  box:PopUpTwoBtnMessageBox(Texts.Get("connection"), Texts.Get(text), Texts.Get("tryAgain"), Texts.Get("cancel"))
end

-- Who takes the messages of a number.
function Network.On(id, handler)
  handlers[id] = handler
end

-- Every message, and the news of the connection.
function Network.OnSocket(id, buffer)
  if id == Protocal.Connect then
    Network.Send(ProtoMsgDefine.C2S_LOGIN, { name = Network.name })
  elseif id < 0 then
    Network.Fail(Network.isIn and "connectionLost" or "noServer")
  elseif handlers[id] then
    handlers[id](cjson.decode(Util.FromRaw(buffer:ReadBuffer())) or {})
  end
end

handlers[ProtoMsgDefine.S2C_ENTERGAMERET] = function(message)
  LoadingManager.Instance:CancelWaitServerBreak()
  local isNew = not Network.isIn
  Player.Take(message)
  Network.isIn = true
  if isNew and LoadingManager.CurrentScene == SceneType.LoginScene then
    Game.EnterTown()
  end
end

handlers[ProtoMsgDefine.S2C_LOGINERROR] = function()
  Network.Fail("nameRefused")
end

handlers[ProtoMsgDefine.S2C_HUMAN_GOLD_CHANGE] = function(message)
  if message.gold > Player.gold then
    SoundManager.Effect("coins")
  end
  Player.gold = message.gold
end

function Network.SendReceiptValidating(kind, data, order, key)
  Network.Send(ProtoMsgDefine.C2S_RECEIPT_VALIDATING, { type = kind, billData = data, orderid = order, key = key })
end

require "Logic/Reports"
require "Logic/Strengthen"
