-- What the client knows of the player; the game server has the last word.

Player = { name = "", level = 1, gold = 0, guide = {}, seenMonsters = {} }

Tables.Add({ playerInfo = { guideList = Player.guide } })

function Player.Take(data)
  Player.name, Player.level, Player.gold = data.name, data.level, data.gold
  for id in pairs(data.guide or {}) do
    Player.guide[tonumber(id)] = true
  end
end
