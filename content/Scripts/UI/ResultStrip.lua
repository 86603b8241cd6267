-- The strip below a battle's result: a card that was won, or the change in the line-up of nine that helps most. Its button makes the change.

-- "card" and "change" are what it shows, "isTaken" whether the player has taken the change.
ResultStrip = {}

-- The height of the strip, below the buttons, where the hand is during the battle; and the seconds in which it flies in.
local Place, Flight = -846, .3

-- The stars of a victory without any loss.
local Stars = 3

local function flyIn(screen)
  local strip = screen:Find("Result/Card")
  strip.Active, screen:Find("Result/Card/Row").Active = true, true
  strip.Transform.LocalPosition = Vector3(1100, Place, 0)
  PositionTween.Begin(strip, Flight, Vector3(0, Place, 0)).EasesInOut = true
end

-- Shows a card that was won and what it does. The button swaps it with a card of the hand, and back; some cards have taken a free place and have none.
function ResultStrip.ShowCard(screen)
  local card = ResultStrip.card
  if card then
    local one, swap, praise = Growth.One("cards", card), Hand.SwapText(card), Hand.PraiseOf(card)
    local does = Kinds.cards.Abilities(one)[1].text
    Parts.Gain(screen, "Result/Card/Row", {
      icon = one.icon, rarity = one.rarity, name = one.name, text = praise and Texts.Joined(does, praise) or does,
      button = swap or Texts.Get("inHand", one.place),
    })
    screen:Find("Result/Card/Row/Go", "Picture").SpriteName = swap and "btn.violet" or "slot"
  end
end

-- The change that would have helped against these opponents; after a victory that lacks stars, the one that helps against the next.
local function findChange(isPassed)
  local isFlawless = isPassed and (Network.last and Network.last.report.stars or Stars) >= Stars
  local task = not isFlawless and not GameData.battleSended and Plans.Of(Battles.Now())
  return task and Plans.Change(Player.nine, task, BattleTeam.fallen) or nil, task
end

local function showChange(screen, change, task)
  local hero = GetTableData("HeroConfig", change.id)
  Parts.Gain(screen, "Result/Card/Row", {
    icon = hero.icon, rarity = Kinds.RarityOf(Player.HeroOf(change.id)), name = Plans.Name(change), text = Plans.Why(change, task, BattleTeam.fallen),
    button = Texts.Get("tryThis"),
  })
  screen:Find("Result/Card/Row/Go", "Picture").SpriteName = "btn.green"
end

-- Shows the strip. A card comes when the stars have been counted.
function ResultStrip.Show(screen, result, items, isPassed)
  ResultStrip.card, ResultStrip.change, ResultStrip.isTaken = nil, nil, false
  screen:Find("Result/Card").Active = false
  for _, item in ipairs(items) do
    local row = GetTableData("ItemConfig", item.id)
    ResultStrip.card = row.list == "cards" and row.thing or ResultStrip.card
  end
  if ResultStrip.card then
    BattleResult.WhenCounted(result, function()
      ResultStrip.ShowCard(screen)
      flyIn(screen)
      SoundManager.Effect("card_won")
    end)
    return
  end
  local change, task = findChange(isPassed)
  ResultStrip.change = change
  if change then
    showChange(screen, change, task)
    flyIn(screen)
  end
end

-- Does what its button says.
function ResultStrip.Take(screen)
  local change, card = ResultStrip.change, ResultStrip.card
  if change then
    Spots.Put(Spots.nine, change.id, change.place)
    ResultStrip.isTaken = true
    screen.hud.resultRoot:OnLeaveBtnClick()
  elseif Hand.HostOf(card) then
    Hand.Swap(card)
    screen.hud.resultRoot:StopCountDown()
  end
end
