-- The five cards that a player takes along: which of them makes room for another one, and which one a land asks for.

Hand = {}

-- By the card that was taken along, whose place it has.
local before = {}

-- As long as that one could come back.
local function backFor(id)
  return not Player.PlaceIn("hand", before[id]) and before[id] or nil
end

-- Whether a land asks for that card.
local function isGoodIn(land, id)
  for _, other in ipairs(GetTableData("StageBigConfig", land, "cards") or {}) do
    if other == id then
      return true
    end
  end
  return false
end

-- A card that is so many levels above another one isn't given up for it.
local Stronger = 2

-- Where a card had best go: in the place of the weakest that does the same, unless that is much stronger, else of the weakest that strikes. What is good in
-- this land stays.
function Hand.PlaceFor(id)
  local helps, own, best, least = GetTableData("CardConfig", id, "helps"), Player.Own("cards", id), 1, math.huge
  for place, other in ipairs(Player.hand) do
    local does, level = GetTableData("CardConfig", other, "helps"), Player.Own("cards", other).level
    local isMatch = does == helps and level < (own and own.level or level) + Stronger
    local worth = level + (isMatch and 0 or does and 2000 or 1000) + (isGoodIn(Battles.Stage().big, other) and 4000 or 0)
    if worth <= least then
      best, least = place, worth
    end
  end
  return best
end

-- One tap takes it along, the next one brings back whose place it has.
function Hand.Swap(id)
  Player.Meet("cards", id)
  local place = Player.PlaceIn("hand", id)
  if place then
    Network.Place("hand", backFor(id), place)
  else
    place = Hand.PlaceFor(id)
    before[id] = Player.hand[place]
    Network.Place("hand", id, place)
  end
end

-- Whose place it would take, or has taken; nil if that was a free one.
function Hand.HostOf(id)
  if Player.PlaceIn("hand", id) then
    return backFor(id)
  end
  return Player.hand[Hand.PlaceFor(id)]
end

-- What the next tap does.
function Hand.SwapText(id)
  local host = Hand.HostOf(id)
  return host and Texts.Get(Player.PlaceIn("hand", id) and "bringBack" or "insteadOf", GetTableData("CardConfig", host, "name"))
end

-- Of those that suit a land, the first one that the player owns and hasn't taken along long ago.
function Hand.GoodIn(land)
  for _, id in ipairs(GetTableData("StageBigConfig", land, "cards")) do
    if Player.Own("cards", id) and (backFor(id) or not Player.PlaceIn("hand", id)) then
      return id
    end
  end
end

-- Whether this land wants it; nil if it doesn't.
function Hand.PraiseOf(id)
  local here = Player.stage.big
  return isGoodIn(here, id) and Texts.Get("goodIn", GetTableData("StageBigConfig", here, "name")) or nil
end
