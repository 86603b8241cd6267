-- Tells new players what happens when a hero falls, and which card saves one who is about to.

require "UI/BattleCalls"

BattleFallen = {}

local Danger = BattlePeace.Danger

-- The share of life below which a hero needs help: it leaves time to read which card does.
local Frail = .45

-- From this share of the progress on, the boss is near. He brings fallen heroes back, so the line about them isn't needed.
local Soon = .9

-- Some heroes rise by themselves, within these seconds.
local Rises = 2.2

-- A fallen hero of the player, if there is one. When the boss comes, all who are still down rise again.
function BattleFallen.First(battle)
  for _, hero in pairs(battle.heros) do
    if hero and hero.IsDead then
      return hero
    end
  end
end

-- Whether a standing hero has a skill that revives others at any time.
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

-- The hero whom the rescue card would save now, if it can be played and he needs it.
local function frail(battle)
  local weakest = Commander.CanPlay(battle.protagonist, Commander.Rescue) and battle.protagonist.WeakestAlly
  for _, hero in pairs(weakest and weakest.HPPct < Frail and battle.heros or {}) do
    if hero == weakest and not weakest.IsDead then
      return weakest
    end
  end
end

-- Calls out a hero who needs the rescue card, once in a stage. Returns whether there is one.
local function rescueWatcher(calls)
  -- The marks follow this list: it holds the hero whom the card would save.
  local marked, isKnown = {}, not BattlePeace.IsNewcomer()
  return function(battle)
    if battle.StageTime < 1 then
      isKnown = not BattlePeace.IsNewcomer()
    end
    local told = marked[1]
    local weak = (told or not isKnown and BattlePeace.HasRoom(Danger)) and frail(battle) or nil
    if told then
      -- The line changes with the hero whom the card would save, and goes when there is none.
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

-- Notes the first hero of a stage who stays down in Growth.fallen. The card of the next battle still tells of him.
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
    local hero = BattleFallen.First(battle)
    downSince, down = hero == down and downSince or BattlePeace.Time(), hero
    local staysDown = hero and BattlePeace.Time() - downSince > Rises
    remember(battle, staysDown and hero)
    if watchWeak(battle) then
      return
    elseif told and not told.IsDead then
      -- The hero has been called back, so the line is no longer true.
      if (calls:Line() or ""):find(told.unitName, 1, true) then
        calls:Silence()
      end
      told = nil
    elseif staysDown and not isKnown and BattlePeace.HasRoom(Danger)
      and (battle.boss or battle.Progress < battle.progressNeed * Soon) then
      isKnown, told = true, hero
      local text = not battle.boss and "heroFallen" or canCallBack(battle) and "heroFell" or "heroDown"
      calls:Ask(Danger, false, text, "die_hero", "red", "alert", hero.unitName)
    end
  end
end
