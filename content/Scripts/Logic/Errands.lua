-- The player's requests from the town to the server: line-ups, buildings, throws of the dice. After a lost connection an answer may arrive when he is
-- elsewhere: then it only updates his data.

require "Logic/Dice"

-- Asks the server to put a hero or thing in a place of the list "what".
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

-- The throw is taken off at once; the player gets to see the prize when the dice lie still.
Network.On(ProtoMsgDefine.S2C_BELIEF_GO, function(message)
  if not Town.IsHome() then
    Player.Take(message.player)
    Network.KeepForTown(message.items)
    return
  end
  Player.throws = message.player.throws
  Screen.TellGrown()
  RollDice(message.numbers, function()
    -- While the dice rolled, the answer to a later request may have brought newer data.
    if message.player.received >= Player.received then
      Player.Take(message.player)
    end
    Screen.Open("PrizePanel", { title = Texts.Get("diceSum", message.numbers[1] + message.numbers[2]), items = message.items })
  end)
end)
