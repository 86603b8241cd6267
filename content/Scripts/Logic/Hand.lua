-- The hand: the five cards that the player takes into battle. Which of them makes room for a new one, and which cards a land asks for.

Hand = {}

-- By card: the card that it has replaced.
local before = {}

-- The card that this one has replaced; nil if that is in the hand again, or there was none.
local function backFor(id)
  return not Player.PlaceIn("hand", before[id]) and before[id] or nil
end

-- Whether a land asks for this card.
local function isGoodIn(land, id)
  for _, other in ipairs(GetTableData("StageBigConfig", land, "cards") or {}) do
    if other == id then
      return true
    end
  end
  return false
end

-- A card that is this many levels higher isn't replaced.
local Stronger = 2

-- The best place for a card: that of the weakest card with the same purpose, unless it is much stronger, else that of the weakest card that strikes. Cards
-- that are good in this land stay.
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

-- Takes a card into the hand. A card that is there already makes room again for the one that it has replaced.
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

-- The card that this one would replace, or has replaced; nil if it took a free place.
function Hand.HostOf(id)
  if Player.PlaceIn("hand", id) then
    return backFor(id)
  end
  return Player.hand[Hand.PlaceFor(id)]
end

-- What the next tap on the card's button does, as text.
function Hand.SwapText(id)
  local host = Hand.HostOf(id)
  return host and Texts.Get(Player.PlaceIn("hand", id) and "bringBack" or "insteadOf", GetTableData("CardConfig", host, "name"))
end

-- The first card that suits a land, and that the player owns and hasn't in the hand, or has swapped in just now.
function Hand.GoodIn(land)
  for _, id in ipairs(GetTableData("StageBigConfig", land, "cards")) do
    if Player.Own("cards", id) and (backFor(id) or not Player.PlaceIn("hand", id)) then
      return id
    end
  end
end

-- Praises a card that the current land asks for; nil for others.
function Hand.PraiseOf(id)
  local here = Player.stage.big
  return isGoodIn(here, id) and Texts.Get("goodIn", GetTableData("StageBigConfig", here, "name")) or nil
end
