-- Prizes that are won only once: heroes, cards, magic for the gun, sets, cannons, fairies. The first victory at each step gives the prize that waits there.
-- What a new player's hand lacks comes first, the best of each kind last. As items they have numbers of their own: 100000 above theirs, or 190000 where those
-- are taken.

Prizes = {}

local function words(text)
  local list = {}
  for id in text:gmatch("%d+") do
    list[#list + 1] = tonumber(id)
  end
  return list
end

-- By letter of the shelves below: the player's list, what the item numbers are above the ids, and the ids in the order in which they are given.
local kinds = {
  h = { list = "heroes", offset = 100000, ids = words [[
    10304 10003 10403 10104 10302 10205 10309 10402 10201 10103 10513 10105 10327 10203 10325 10001 10108 10326 10411 10501 10008 10106 10310 10505 10123
    10316 10404 10510 10209 10101 10421 10502 10022 10206 10303 10413 10514 10208 10007 10321 10406 10504 10307 10202 10409 10009 10313 10107 10511 10412
    10305 10221 10102 10410 10503 10317 10006 10121 10425 10508 10315 10405 10312 10509 10306 10408 10314 10424 10318 10512 10407 10311 10308 10324 10328
    10506 10507 ]] },
  c = { list = "cards", offset = 100000, ids = words [[
    102 5 104 308 3 109 2 6 1 207 113 112 103 110 210 116 101 108 397 225 105 111 114 234 379 216 121 229 226 381 220 385 419 115 118 123 122 120 203
    117 233 212 119 208 201 383 204 214 218 323 313 124 205 211 325 322 215 221 224 396 209 217 231 228 404 328 334 427 232 307 331 306 106 213 344 347
    219 310 202 303 353 206 223 227 340 376 230 305 309 390 350 301 324 321 363 406 312 319 343 335 107 222 302 357 316 333 314 318 330 348 336 346 374
    362 393 386 337 354 421 368 373 388 411 370 423 420 372 384 426 1306 1309 380 387 1310 394 405 414 418 1303 425 1304 1307 1305 1308 304 315 320 338
    359 367 311 326 329 342 409 1302 317 355 332 360 327 378 389 375 339 382 395 402 369 391 412 416 371 403 417 377 415 422 392 424 401 1301 407 413
    428 ]] },
  t = { list = "triggers", offset = 100000, ids = words [[
    24000 22008 23016 23004 23008 23011 23000 24003 22010 24002 22000 24004 22014 24006 22005 24001 22016 23005 24008 22001 23002 24007 22018 23014
    24009 22004 23003 24005 22021 23020 24016 22006 23012 24023 22017 23009 24010 22013 23015 23006 23021 23013 23001 24017 22009 24012 22007 24013
    22020 24018 22011 24014 22002 23017 24019 22015 22012 22019 22023 23018 24011 23007 23024 23023 24020 24015 24021 22022 23019 23025 23022 24022
    22024 24024 22025 24025 ]] },
  s = { list = "sets", offset = 100000, ids = words [[
    200005 200102 200010 200001 200103 200023 200018 200101 200002 200012 200108 200011 200022 200107 200015 200009 200110 200008 200004 200104 200017
    200020 200109 200003 200106 200006 200013 200021 200007 200016 200024 200014 200019 ]] },
  f = { list = "fairies", offset = 190000, ids = { 3, 4, 5, 6 } },
  k = { list = "cannons", offset = 190000, ids = { 14, 13, 15, 12 } },
}

-- By mode: its steps, and a letter for the prize of each step; after the last letter, the first one follows. "-" gives only gold and dust. Every tenth letter
-- of the campaign is the end of a land.
local shelves = {
  { "normal", 200, "cctchctscf" .. "chctcsctck" .. "cctchctscf" .. "chctcsctck" .. "cctchctscf" .. "chctcsctck" .. "cctchctscf" .. "chctcsctck" .. "cctchctsch" .. "chctcsctch" },
  { "hard", 30, "h" }, { "godTower", 30, "hc" }, { "peakHard", 30, "sc" }, { "hunt", 30, "t" }, { "guildHunt", 30, "tc" }, { "climbTower", 30, "c-" },
  { "adventure", 30, "c--" }, { "guardWall", 30, "c--" }, { "guild", 30, "c--" }, { "adventurePVP", 30, "c--" }, { "skyPVE", 200, "c-h-s-t-" },
}

local byNumber, waiting = {}, {}
for _, kind in pairs(kinds) do
  for _, id in ipairs(kind.ids) do
    byNumber[kind.offset + id] = { list = kind.list, id = id }
  end
end
for _, shelf in ipairs(shelves) do
  local mode, steps, letters = table.unpack(shelf)
  waiting[mode] = {}
  for step = 1, steps do
    local i = (step - 1) % #letters + 1
    local kind = kinds[letters:sub(i, i)]
    waiting[mode][step] = kind and kind.ids[1] and kind.offset + table.remove(kind.ids, 1) or false
  end
end

-- The prize at a step. In the campaign, the player may have changed the order.
local function thingAt(player, mode, step)
  return mode == "normal" and player.wishes[tostring(step)] or waiting[mode][step]
end

-- The player's list to which an item belongs, and its id there; nil for items that are counted.
function Prizes.Thing(number)
  local thing = byNumber[number]
  if thing then
    return thing.list, thing.id
  end
end

local function isMissing(player, number)
  local list, id = Prizes.Thing(number)
  return list and not Players.Find(player[list], id)
end

-- The prize of a step as an item, if the player doesn't have it yet. Prizes of skipped steps come first, as they were promised.
function Prizes.At(player, mode, step)
  local things = waiting[mode]
  for before = 1, things and math.min(step, #things) or 0 do
    if isMissing(player, thingAt(player, mode, before)) then
      return { id = thingAt(player, mode, before), num = 1 }
    end
  end
end

-- From this stage on, a player chooses among this many prizes. The first stages bring what the lessons are about, and the magic that fires for him.
local FirstChoice, Choices = 4, 3

-- The prizes that the next stage can give: its own, and the next ones of the same kind.
function Prizes.Choices(player)
  local step, choices = player.stage.small, {}
  local own = player.stage.difficulty == 1 and step >= FirstChoice and thingAt(player, "normal", step)
  if not own or not isMissing(player, own) then
    return choices
  end
  for later = step, #waiting.normal do
    local thing = thingAt(player, "normal", later)
    if isMissing(player, thing) and Prizes.Thing(thing) == Prizes.Thing(own) then
      choices[#choices + 1] = thing
      if #choices == Choices then
        break
      end
    end
  end
  -- The order stays the same, whichever one the player has chosen.
  table.sort(choices)
  return #choices > 1 and choices or {}
end

-- Chooses the prize of the next stage. The prize that was there takes the place of the chosen one.
function Prizes.Choose(player, number)
  local step, isChoice = player.stage.small, {}
  for _, choice in ipairs(Prizes.Choices(player)) do
    isChoice[choice] = true
  end
  if not isChoice[number] then
    return false
  end
  local later = step
  while thingAt(player, "normal", later) ~= number do
    later = later + 1
  end
  player.wishes[tostring(later)] = thingAt(player, "normal", step)
  player.wishes[tostring(step)] = number
  return true
end

-- All prizes that wait, and where the player can win them: those among which he can choose now, at the next stage; in other modes each of his next victories
-- brings one, first those of skipped steps.
function Prizes.List(player)
  local list, isNext, steps = {}, {}, Battles.Steps(player)
  for _, choice in ipairs(Prizes.Choices(player)) do
    isNext[choice] = true
  end
  for mode, things in pairs(waiting) do
    local free = steps[mode]
    for step in ipairs(things) do
      local number, won = thingAt(player, mode, step), step
      if isNext[number] then
        won = player.stage.small
      elseif free and number and isMissing(player, number) then
        won = math.min(#things, math.max(step, free))
        free = won + 1
      end
      list[#list + 1] = number and { mode = mode, step = won, item = number } or nil
    end
  end
  return list
end

-- The number of arenas, which give the shards of heroes in turn.
local Arenas = 4

-- The next hero whose shards an arena gives: one of its own, or if the player has all of those, another arena's.
function Prizes.HeroFor(player, turn)
  local count, other = 0, nil
  for _, mode in ipairs { "godTower", "hard", "normal" } do
    for step = #waiting[mode], 1, -1 do
      local list, id = Prizes.Thing(waiting[mode][step])
      if list == "heroes" then
        count = count + 1
        if not Players.Find(player.heroes, id) then
          other = other or id
          if count % Arenas == turn % Arenas then
            return id
          end
        end
      end
    end
  end
  return other
end

-- Gives the campaign's prizes to a player who won its stages before there were any. Those of other modes come with his next victories.
function Prizes.Settle(player)
  local things = waiting.normal
  for step = 1, player.stage.difficulty > 1 and #things or player.stage.small - 1 do
    if things[step] then
      Players.Give(player, thingAt(player, "normal", step), 1)
    end
  end
end
