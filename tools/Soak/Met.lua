-- The functions that the study "met" calls in the game.

Met = { won = {} }

local function go(mode, step)
  Met.mode = mode
  Player.level = math.max(Player.level, step)
  Steps.Go(mode, step, step)
end

function Met.Foes(mode, step)
  go(mode, step)
  local ids = {}
  for _, id in ipairs(Battles.Foe(mode).ids) do
    ids[#ids + 1] = type(id) == "number" and id or nil
  end
  return table.concat(ids, ";")
end

-- Returns the ids of the classes of the battle's rule and of the floor's law; 0 if there is none.
function Met.Rules()
  local rule, law = Battles.Rule(Met.mode), Battles[Met.mode].law
  law = law and law(Battles.Step(Met.mode))
  return (rule and GetTableData("RuleConfig", rule, "class") or 0) .. ";" .. (law and GetTableData("RuleConfig", law, "class") or 0)
end

-- Whether the commander fights in this mode.
function Met.HasCommander(mode)
  return Battles[mode].team ~= "nine"
end

-- Starts a battle. The player has spent nothing, so all his things get the level that they would have by then. isLate awakens the heroes, which
-- changes some skills.
function Met.Go(mode, step, isLate, lead)
  go(mode, step)
  Met.where = Steps.Name(mode, step)
  local level = Battles.Foe(mode).level + lead
  for _, list in ipairs { "heroes", "cards", "fairies", "equipment", "triggers", "cannons" } do
    for _, thing in ipairs(Player[list]) do
      thing.level, thing.awake = level, isLate
    end
  end
  Battles.Start(mode)
end

-- Asks the server for an answer, which comes after all earlier ones.
function Met.Ask()
  Met.isAnswered = false
  Network.On(ProtoMsgDefine.S2C_REALTIME, function() Met.isAnswered = true end)
  Network.Send(ProtoMsgDefine.C2S_HEARTBEAT, {})
end

-- Reports the next victory of a mode, and notes what was promised for it. After the campaign, a mode begins near its last step.
function Met.Win(mode, win)
  local name = Battles[mode].mode
  local step = Player.steps[name] or win
  local prize = Player.prizes[name].items[3]
  local item = prize and GetTableData("ItemConfig", prize.id)
  if item and item.thing then
    Met.won[item.list .. item.thing] = Steps.Name(mode, step)
  end
  -- Keeps the player's level near that of the step.
  local exp = Player.level < step * .6 and 1e9 or 0
  local stage = { difficulty = 1, big = math.ceil(step / 10), small = step }
  Network.Send(ProtoMsgDefine.C2S_STAGE_BATTLEEND, { mode = name, win = true, id = step, stars = 3, stage = stage, gains = { exp = exp, items = {} } })
end

-- Returns the things that were promised, but never given.
function Met.Missed()
  local missed = {}
  for thing, where in pairs(Met.won) do
    local list, id = thing:match("(%a+)(%d+)")
    if not Player.Own(list, tonumber(id)) then
      missed[#missed + 1] = thing .. " of " .. where
    end
  end
  return table.concat(missed, ", ")
end

-- Returns a line for each thing that was won: its name, and where.
function Met.Won()
  local lines = {}
  for thing, where in pairs(Met.won) do
    lines[#lines + 1] = thing .. "\t" .. where
  end
  return table.concat(lines, "\n")
end

local function part(list, turn, count, place)
  return list[(turn * count + place - 1) % #list + 1].id
end

-- Gives the player other heroes, cards, triggers, sets, fairies and another cannon for each battle; first the cards and heroes that are wanted.
function Met.Fit(battle, turn)
  for _, team in ipairs { "formation", "nine" } do
    for place = 1, 9 do
      Network.Place(team, part(Player.heroes, battle, 5, place), place)
    end
    for place = 1, math.min(5, #Met.wantedHeroes) do
      Network.Place(team, Met.wantedHeroes[(battle * 5 + place - 1) % #Met.wantedHeroes + 1], place)
    end
  end
  for place = 1, 5 do
    local wanted = Met.wanted[(battle * 5 + place - 1) % math.max(5, #Met.wanted) + 1]
    Network.Place("hand", wanted and Player.Own("cards", wanted) and wanted or part(Player.cards, turn, 10, place), place)
    Network.Place("passives", part(Player.cards, turn, 10, place + 5), place)
  end
  local kinds = { {}, {}, {} }
  for _, magic in ipairs(Player.triggers) do
    table.insert(kinds[math.floor(magic.id / 1000) - 21], magic)
  end
  for place, list in ipairs(kinds) do
    Network.Place("fitted", part(list, turn, 1, 1), place)
  end
  local sets = { {}, {} }
  for _, set in ipairs(Player.sets) do
    table.insert(sets[GetTableData("SetConfig", set.id, "who")], set)
  end
  for place, list in ipairs(sets) do
    if #list > 0 then
      Network.Place("worn", part(list, turn, 1, 1), place)
    end
  end
  for place = 1, math.min(4, #Player.fairies) do
    Network.Place("beside", part(Player.fairies, turn, 1, place), place)
  end
  Network.Place("cannon", part(Player.cannons, turn, 1, 1), 1)
  Met.Ask()
end
