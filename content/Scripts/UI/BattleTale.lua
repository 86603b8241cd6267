-- Calls out what the land has to tell during a fight: a new chapter, how its boss is fought, and news, mostly trouble.

require "UI/BattleCalls"

BattleTale = {}

local Wish, Danger, Now = BattlePeace.Wish, BattlePeace.Danger, BattlePeace.Now

-- Returns the function that tells of chapters and of the boss, also in modes without a wall. Without a battle it hides the last boss's trick
-- and waits for the next boss.
function BattleTale.ChapterWatcher(calls)
  local chapter, hasMet = nil, false
  return function(battle)
    if not battle then
      hasMet, calls.trick.Active = false, false
      return
    end
    local land, boss = battle.Land, battle.boss
    local next, isTrouble = land and land.Chapter, land and land.IsChapterTrouble
    if next and next ~= chapter and calls:Ask(Wish, false, next, "wave", isTrouble and "red" or "green", isTrouble and "alert" or "heart") then
      chapter = next
    end
    local isOpen = boss and not boss.prepareing and not BattlePeace.IsHailing() and (not land or land.IsBossOpen)
    if isOpen and not hasMet then
      calls:TellTrick()
      hasMet = true
    elseif hasMet and not isOpen then
      calls.trick.Active = false
      hasMet = boss ~= nil and (boss.prepareing or not land or land.IsUnderstood)
    end
  end
end

-- The sound, colour and badge of bad news, and of good news.
local Trouble, Relief = { "wall_alarm", "red", "alert" }, { "card_won", "green", "heart" }

-- Whether news can be left out: a lesson is going to explain it, or it answers a tap that came before the player has seen what to wait for.
local function isNeedless(news, hasShone)
  return BattleHints.WillTell(news.Text) or news.IsAnswer and not hasShone
end

function BattleTale.NewsWatcher(calls)
  local passing, asked, breaches, hasShone = nil, nil, 0, false
  -- The line about the player's last wrong tap, which goes with the next right one.
  local mistake, answers = nil, 0
  return function(battle)
    local land = battle.Land
    hasShone = hasShone or land ~= nil and land.IsRipe
    local news, count = land and land.News, land and land.Breaches or 0
    if passing and not (land and land:IsSo(passing)) then
      if calls:Line() == Texts.Get(passing.Text) then
        calls:Silence()
      end
      passing = nil
    end
    passing = news and news.IsPassing and news or passing
    if land and land.Answers > answers then
      if mistake and calls:Line() == Texts.Get(mistake) then
        calls:Silence()
      end
      mistake = nil
    end
    answers = land and land.Answers or 0
    if news and news.Text ~= asked then
      local stake = (news.IsAnswer or news.IsUrgent) and Now or news.IsDanger and Danger or Wish
      if isNeedless(news, hasShone) or calls:Ask(stake, false, news.Text, table.unpack(news.IsGood and Relief or Trouble)) then
        asked, mistake = news.Text, news.IsAnswer and news.Text or nil
      end
    end
    local line = count > breaches and Rules.OfBoss("breach")
    if line then
      calls:Ask(Danger, false, line, "wall_crack", "red", "alert")
    end
    asked, breaches = news and asked, count
  end
end
