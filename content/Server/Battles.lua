-- Answers the reports of battles: experience, treasure, the next stage, scores and ranks.

Battles = {}

local cjson, modeTables = require "cjson", require "Modes"
local rows, stakes, again = modeTables.ModeConfig, modeTables.StakesConfig, modeTables.PaidAgain
local Difficulties, Chapters, Stages = 3, 20, 10
-- The most of one item that a report can bring. At the end of the highest difficulty, a stage has 30000 gold.
local MostOfOne = 100000

-- A number out of a message, within bounds. A value that isn't a number counts as the lowest.
local function number(value, low, high)
  return value and value == value and math.max(low, math.min(high, value)) or low
end

local function whole(value, low, high)
  return math.floor(number(value, low, high))
end

local isDust = {}
for _, id in ipairs(Players.dust) do
  isDust[id] = true
end

local function give(player, items)
  for _, item in ipairs(items) do
    Players.Give(player, item.id, item.num)
  end
  return items
end

-- By mode: where it begins in the order of the dusts.
local turns = {}
for i, row in ipairs(rows) do
  turns[row.mode] = i
end

-- By dust: more of it if more things need it. The first levels cost little, and there is less to win, so that a new player doesn't outgrow the monsters.
local shares = { 1, 1, 1.2, .4 }

local function dust(kind, price, share)
  return { id = Players.dust[kind], num = math.ceil((price - 2) * share * shares[kind]) }
end

-- The price of a level for what the player uses now.
local function priceNow(player)
  return Players.PriceAt(player.stage.small, player.stage.difficulty)
end

-- What a victory gives: gold, one kind of dust, and the unique prize that waits at the step.
local function promise(player, kind, price, mode, step)
  return { { id = 1, num = math.floor(price * 4) * 10 }, dust(kind, price, 2.5), Prizes.At(player, mode, step) }
end

-- Gives what a victory has promised, and counts it for the dice.
local function won(player, items)
  Town.CountVictory(player)
  local given = give(player, items)
  player.seasoned = player.level
  return given
end

-- Gives the items of a report: only what monsters carry, and no more than a battle can give. Returns whether the player has reached another level, and the
-- items.
local function takeGains(player, gains)
  local taken = {}
  gains = gains or { exp = 0, items = {} }
  for _, item in ipairs(gains.items) do
    if item.id == 1 or isDust[item.id] then
      taken[#taken + 1] = { id = item.id, num = whole(item.num, 0, MostOfOne) }
    end
  end
  give(player, taken)
  return Players.AddExp(player, number(gains.exp, 0, Players.ExpFor(player.level) * 3)), taken
end

local function stageOf(message)
  local stage = message.stage or { difficulty = 1, big = 1, small = 1 }
  return { difficulty = whole(stage.difficulty, 1, Difficulties), big = whole(stage.big, 1, Chapters), small = whole(stage.small, 1, Chapters * Stages) }
end

local function order(stage)
  return (stage.difficulty - 1) * Chapters * Stages + stage.small
end

local function after(stage)
  if order(stage) == Difficulties * Chapters * Stages then
    return stage
  end
  local small = stage.small % (Chapters * Stages) + 1
  return { difficulty = small == 1 and stage.difficulty + 1 or stage.difficulty, big = math.ceil(small / Stages), small = small }
end

-- The dust that a battle gives, by its turn. It stays the same until the battle is won.
local function dustNow(player, turn)
  return Players.DustFor(turn, order(player.stage) - 1)
end

local modes = {}

function modes.gains(player, m)
  return { levelUp = (takeGains(player, m.gains)) }
end

-- How many monsters carry treasure. That can make them stronger: twice with kind 0, three times with kind 1.
local Carriers = 8

-- How hard a try at a stage is: 0 makes none of them stronger, and every two points make one more of them three times as strong. No two tries are alike, but
-- the same reports lead to the same tries. The first stages are for learning; the first land has the worst days, as a player soon is stronger than its
-- monsters.
local function hardship(player, stage)
  if order(stage) <= 3 then
    return 3
  end
  -- With 53 there are never more than six bad days in a row, however many reports come between two tries.
  local sum = player.received * 53
  for i = 1, #player.name do
    sum = sum + player.name:byte(i) * i * 37
  end
  return math.floor((sum % 1009 / 1009) ^ 1.6 * (order(stage) <= Stages and 18 or 12))
end

-- The treasure of a campaign stage. In the first stages, its dust is the kind that the player doesn't know yet.
local function treasureOf(player, stage)
  return promise(player, Players.DustFor(stage.small - 1, order(stage)), Players.PriceAt(stage.small, stage.difficulty), stage.difficulty == 1 and "normal", stage.small)
end

-- What a monster carries; if it's still on its way when the boss falls, it leaves that there, too. All dust is of the kind that the stage before had in its
-- chest: a little of each kind would pay for nothing.
local function loadOf(i, stage)
  local price = Players.PriceAt(stage.small, stage.difficulty)
  return i % 2 == 0 and dust(Players.DustFor(math.max(0, stage.small - 2), order(stage)), price, .4) or { id = 1, num = price * 5 }
end

function modes.drops(player, m)
  local stage, groups = stageOf(m), {}
  local hard = hardship(player, stage)
  for i = 1, Carriers do
    groups[i] = { kind = math.max(-1, math.min(1, hard + 2 * (i - Carriers) - 1)), items = { loadOf(i, stage) } }
  end
  return { groups = groups }
end

-- All that a won stage pays: its chest, with what its monsters carry of the same items.
local function earningsOf(player, stage)
  local items = treasureOf(player, stage)
  for i = 1, Carriers do
    local load = loadOf(i, stage)
    for _, item in ipairs(items) do
      item.num = item.num + (item.id == load.id and load.num or 0)
    end
  end
  return items
end

-- Campaign stages are counted through all lands; only the first difficulty has unique prizes. The chest shows what the end of the stage gives: gold and dust
-- come with the gains.
function modes.bossDrop(player, m)
  local stage = stageOf(m)
  stage.stars = whole(m.stars, 0, 3)
  return { items = treasureOf(player, stage), fallen = stage }
end

function modes.normal(player, m)
  local stage, levelUp, items = stageOf(m), takeGains(player, m.gains)
  local next = after(stage)
  -- No stage can be skipped.
  if order(stage) <= order(player.stage) then
    local key = stage.difficulty .. "-" .. stage.small
    player.stars[key] = math.max(player.stars[key] or 0, whole(m.stars, 0, 3))
    local prize = stage.difficulty == 1 and Prizes.At(player, "normal", stage.small) or nil
    won(player, { prize })
    items[#items + 1] = prize
    if order(next) > order(player.stage) then
      player.stage = next
    end
  end
  return { levelUp = levelUp, next = next, items = items }
end

function modes.defeat()
  return {}
end

-- Modes against the clock: they give gold for every quarter of what the step asks, up to four times as much.
local isTrial = { guild = true, guildHunt = true }

-- The next step of a mode: the one after the best, or a later one for a player who comes late or was away for long, so that he meets almost his equals. The
-- prizes of skipped steps come with his next victories. After a defeat, the step stays the same until he wins.
local function nextStep(player, row)
  local best, tried = player.best[row.mode] or 0, player.tried[row.mode] or 0
  local place = math.min(Chapters * Stages, order(player.stage))
  return tried > best and tried or math.min(row.steps, math.max(best + 1, row.stepAt(place) - 1))
end

local function treasure(player, row, step)
  return promise(player, dustNow(player, turns[row.mode] + step), Players.PriceAt(row.stageAt(step)), row.mode, step)
end

-- Handles the reports of a mode with steps: a victory gives treasure and opens the next step.
local function climb(row)
  local mode = row.mode
  return function(player, m)
    -- In the sky, the stage is the step. A player can't go beyond the next one.
    local step = math.min(whole(m.stage and m.stage.small or m.id, 1, row.steps), nextStep(player, row))
    local items = treasure(player, row, step)
    if isTrial[mode] then
      items[1].num = math.floor(items[1].num * whole(math.max(m.progress, m.win and 1 or 0) * 4, 0, 16) / 4)
    end
    if row.hasStars and m.win == true then
      local key = mode .. "-" .. step
      player.stars[key] = math.max(player.stars[key] or 0, whole(m.stars, 0, 3))
      -- A step that was won before gives a share of the next step's gold, and nothing else.
      if step <= (player.best[mode] or 0) and step < nextStep(player, row) then
        local gold = treasure(player, row, nextStep(player, row))[1]
        return { items = won(player, { { id = gold.id, num = math.floor(gold.num * again) } }) }
      end
    end
    if m.win ~= true then
      player.tried[mode] = nextStep(player, row)
      return { items = isTrial[mode] and items[1].num > 0 and give(player, { items[1] }) or {} }
    end
    player.best[mode] = math.max(player.best[mode] or 0, step)
    return { items = won(player, items), isLast = step == row.steps }
  end
end

-- The number of commanders in each ranking.
local Commanders = 100

-- The rank that a score gives.
local function rankOf(score)
  return math.max(1, math.min(Commanders, math.floor(Commanders * 0.998 ^ (score - 1000))))
end

-- The prizes of a match. Every victory also brings ten shards of a hero, in each arena of another one.
local function spoils(player, mode, price)
  local items, hero = promise(player, dustNow(player, turns[mode]), price or priceNow(player)), Prizes.HeroFor(player, turns[mode])
  items[3] = hero and { id = hero, num = 10 } or nil
  return items
end

-- Handles the reports of an arena. The harder ones of the three rivals pay more.
local function match(mode)
  return function(player, m)
    local before, stake = player.scores[mode] or 1000, stakes[whole(m.id, 1, #stakes)]
    local after = math.max(0, before + (m.win == true and stake.score or -15))
    local items = spoils(player, mode)
    for _, item in ipairs(items) do
      item.num = math.floor(item.num * stake.pay)
    end
    player.scores[mode] = after
    return {
      score = before, scoreDelta = after - before, rank = rankOf(after), rankRaise = rankOf(before) - rankOf(after),
      items = m.win == true and won(player, items) or {},
    }
  end
end

for _, row in ipairs(rows) do
  if row.steps then
    modes[row.mode] = climb(row)
  elseif row.isMatch then
    modes[row.mode] = match(row.mode)
  end
end

-- The prizes of the damage trial, where a record counts as a victory: gold every time, up to about as much as a level costs, and dust for a record, half as
-- much again for each mark that was never reached before.
local function record(player, price, marks)
  return { { id = 1, num = 70 + price * 10 }, dust(dustNow(player, turns.damageLadder), price, 1 + (marks or 0) / 2) }
end

local function countMarks(from, to)
  local count = 0
  for _, mark in ipairs(rows[turns.damageLadder].marks) do
    count = count + (mark > from and mark <= to and 1 or 0)
  end
  return count
end

-- The prizes for the world's boss: gold for each hundredth of its life, and for the player who brings it down, dust and shards as for a match. At higher
-- difficulties, neither the boss nor its prizes grow any more.
local function trophy(player, hundredths)
  local price = Players.PriceAt(math.min(Chapters * Stages, order(player.stage)))
  local items = spoils(player, "worldPVE", price)
  items[1].num = hundredths * price
  return items
end

-- How many hundredths of its life the world's boss has left.
local function worldBossShown(player)
  return math.ceil(player.worldBossLeft * 100)
end

-- The next step of each mode. A wounded world boss keeps the level at which the player first met it, as another one would have no wounds.
function Battles.Steps(player)
  local steps = { worldBoss = player.worldBossLeft < 1 and player.tried.worldPVE or nil }
  for _, row in ipairs(rows) do
    steps[row.mode] = row.steps and nextStep(player, row)
  end
  return steps
end

-- The prizes of all modes, which the player sees before he chooses a battle.
function Battles.Promises(player)
  local price = priceNow(player)
  local prizes = {
    normal = { items = earningsOf(player, player.stage), choices = Prizes.Choices(player) },
    damageLadder = { items = record(player, price) }, worldPVE = { items = trophy(player, worldBossShown(player)) },
  }
  for _, row in ipairs(rows) do
    if row.steps then
      prizes[row.mode] = { items = treasure(player, row, nextStep(player, row)) }
    elseif row.isMatch then
      prizes[row.mode] = { items = spoils(player, row.mode) }
    end
  end
  return prizes
end

-- The world's boss keeps its wounds until it falls.
function modes.worldPVE(player, m)
  local before, left = player.worldBossLeft, m.left == m.left and number(m.left, 0, 1) or 1
  local shown = worldBossShown(player)
  local done = math.max(0, shown - math.ceil(left * 100))
  player.tried.worldPVE = before < 1 and player.tried.worldPVE or order(player.stage)
  player.worldBossLeft = left > 0 and math.min(before, left) or 1
  local total, items = player.scores.worldPVE or 0, trophy(player, done)
  player.scores.worldPVE = total + done
  return {
    items = m.win == true and won(player, items) or give(player, done > 0 and { items[1] } or {}), score = 0, scoreDelta = done, total = total, progress = shown,
    progressRaise = done,
  }
end

function modes.damageLadder(player, m)
  local damage, best = number(m.damage, 0, 1e15), player.best.damageLadder or 0
  local items, isRecord = record(player, priceNow(player), countMarks(best, damage)), damage > best
  local rank = function(value) return math.max(1, math.floor(Commanders / (1 + value / 20000))) end
  player.best.damageLadder = math.max(best, damage)
  items[1].num = math.ceil(items[1].num * math.max(.01, math.min(1, damage / rows[turns.damageLadder].asked(order(player.stage)))))
  items[2] = isRecord and items[2] or nil
  return {
    items = (isRecord and won or give)(player, items), damage = damage, isRecord = isRecord, rank = rank(player.best.damageLadder),
    rankRaise = best > 0 and rank(best) - rank(player.best.damageLadder) or 0,
  }
end

-- Ten, twenty and thirty stars of a chapter open its three chests, once each.
function Battles.OpenChest(player, message)
  local difficulty, big, chest = whole(message.difficulty, 1, Difficulties), whole(message.big, 1, Chapters), whole(message.chest, 1, 3)
  local key, stars = difficulty .. "-" .. big .. "-" .. chest, 0
  for small = big * Stages - Stages + 1, big * Stages do
    stars = stars + (player.stars[difficulty .. "-" .. small] or 0)
  end
  if player.chests[key] or stars < chest * 10 then
    return nil
  end
  player.chests[key] = true
  return { chest = chest, items = give(player, rows[1].chest(difficulty, big, chest)) }
end

-- Whether a mode is open, by the same conditions as in the game: its stage is won, or the player has fought in it before.
local function isOpen(player, mode)
  for _, row in ipairs(rows) do
    if row.mode == mode then
      return not row.opens or player.stage.difficulty > 1 or player.stage.small > row.opens or player.best[mode] ~= nil or player.scores[mode] ~= nil
    end
  end
  return true
end

-- Answers a report; nil if its mode is unknown. A report from a mode that is still closed gets an answer, so that the screen goes on, but it changes and gives
-- nothing.
function Battles.Answer(player, message)
  local mode = modes[message.mode]
  if not mode then
    return nil
  end
  local isClosed = not isOpen(player, message.mode)
  local answer = mode(isClosed and cjson.decode(cjson.encode(player)) or player, message)
  if isClosed then
    answer.items = {}
  end
  answer.mode = message.mode
  return answer
end
