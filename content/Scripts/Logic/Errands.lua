-- What the player does in the town by way of the server: who stands where, which house grows, a throw of the dice. After a lost connection the answer may find
-- him elsewhere: then he only has what it brings.

require "Logic/Dice"

-- Puts somebody on a place of the line-up: the screen has done so already, the server remembers it.
function Network.Place(what, id, place)
  Network.Send(ProtoMsgDefine.C2S_CARD_CHANGE_FORMATION, { what = what, id = id, place = place })
end

Network.On(ProtoMsgDefine.S2C_FORMATION_INFO, function(message)
  Player.Take(message.player)
  if message.what == "guards" and Town.IsHome() then
    Town.Station()
  elseif message.what == "name" then
    Network.Rename(message.player.name)
  end
  Screen.TellGrown()
end)

Network.On(ProtoMsgDefine.S2C_BELIEF_BUILD, function(message)
  Player.Take(message.player)
  if Town.IsHome() then
    Town.Grown(message.id, message.opened)
  end
  Screen.TellGrown("buildings", message.id)
end)

-- The throw is gone with the tap; the player sees the prize when the dice lie still.
Network.On(ProtoMsgDefine.S2C_BELIEF_GO, function(message)
  if not Town.IsHome() then
    Player.Take(message.player)
    Network.KeepForTown(message.items)
    return
  end
  Player.throws = message.player.throws
  Screen.TellGrown()
  RollDice(message.numbers, function()
    -- Whoever has thrown without a connection has done more since then.
    if message.player.received >= Player.received then
      Player.Take(message.player)
    end
    Screen.Open("PrizePanel", { title = Texts.Get("diceSum", message.numbers[1] + message.numbers[2]), items = message.items })
  end)
end)
