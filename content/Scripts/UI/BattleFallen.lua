-- New players read what becomes of a hero who falls, and which card saves one who is about to.

require "UI/BattleCalls"

BattleFallen = {}

local Danger = BattlePeace.Danger

-- Of a hero only this share is left: there must be time to read what helps him.
local Frail = .45

-- On this share of the way the boss is so near that nobody need be told who comes back with him.
local Soon = .9

-- Some rise by themselves, within so many seconds.
local Rises = 1.2

-- Who of the own side has fallen. When the boss comes, all stand up again, whom nobody has called back before.
local function fallen(battle)
  for _, hero in pairs(battle.heros) do
    if hero and hero.IsDead then
      return hero
    end
  end
end

-- Some heroes know how to do that at any time.
local function canCallBack(battle)
  for _, hero in pairs(battle.heros) do
    local row = hero and not hero.IsDead and GetTableData("HeroConfig", hero.armyID)
    for _, skill in ipairs(row and row.skills or {}) do
      if skill.does == "revive" then
        return true
      end
    end
  end
end

-- The hero whom the card that saves somebody would save now, if it is ready and he needs it.
local function frail(battle)
  local weakest = Commander.CanPlay(battle.protagonist, Commander.Rescue) and battle.protagonist.WeakestAlly
  for _, hero in pairs(weakest and weakest.HPPct < Frail and battle.heros or {}) do
    if hero == weakest and not weakest.IsDead then
      return weakest
    end
  end
end

-- Who is weak is told once in a stage. Answers whether there is somebody to save.
local function rescueWatcher(calls)
  -- The mark goes with whoever stands in this list.
  local marked, isKnown = {}, not BattlePeace.IsNewcomer()
  return function(battle)
    if battle.StageTime < 1 then
      isKnown = not BattlePeace.IsNewcomer()
    end
    local told = marked[1]
    local weak = (told or not isKnown and BattlePeace.HasRoom(Danger)) and frail(battle) or nil
    if told then
      -- The word is true as long as it stands: it goes with whom the card would save, and when that is nobody any more.
      local isRead = calls:Line() == Texts.Get("heroWeak", told.unitName)
      if isRead and not weak then
        calls:Silence()
      elseif isRead and weak ~= told then
        calls:Correct(Texts.Get("heroWeak", weak.unitName))
      end
      marked[1] = isRead and weak or nil
    elseif weak then
      isKnown = true
      if not BattlePeace.Knows("heroWeak") then
        marked[1] = weak
        calls:Ask(Danger, false, "heroWeak", "die_hero", "red", "heart", weak.unitName)
        calls:Mark(marked)
      end
    end
    return told ~= nil or weak ~= nil
  end
end

-- The card of the next battle still tells of the last one.
local function rememberer()
  local isUnderway = false
  return function(battle, hero)
    local hasBegun = battle.StageTime >= 1
    if hasBegun and ModeRules.Current.IsCampaign then
      local own = hero and Player.HeroOf(hero.armyID)
      Growth.fallen = isUnderway and Growth.fallen or own and { id = own.id, level = own.level } or nil
    end
    isUnderway = hasBegun
  end
end

function BattleFallen.Watcher(calls)
  local remember, watchWeak = rememberer(), rescueWatcher(calls)
  local down, downSince, told, isKnown = nil, 0, nil, not BattlePeace.IsNewcomer()
  return function(battle)
    local hero = fallen(battle)
    remember(battle, hero)
    downSince, down = hero == down and downSince or BattlePeace.Time(), hero
    if watchWeak(battle) then
      return
    elseif told and not told.IsDead then
      -- Somebody has called him back: the word is no longer true.
      if (calls:Line() or ""):find(told.unitName, 1, true) then
        calls:Silence()
      end
      told = nil
    elseif hero and not isKnown and BattlePeace.Time() - downSince > Rises and BattlePeace.HasRoom(Danger)
      and (battle.boss or battle.Progress < battle.progressNeed * Soon) then
      isKnown, told = true, hero
      local text = not battle.boss and "heroFallen" or canCallBack(battle) and "heroFell" or "heroDown"
      calls:Ask(Danger, false, text, "die_hero", "red", "alert", hero.unitName)
    end
  end
end
