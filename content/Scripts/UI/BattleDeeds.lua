-- The line of the result about what the player has done himself, in modes without a line-up of nine: in numbers that he can be proud of, or after a defeat what
-- would have helped.

BattleDeeds = {}

local function seconds(battle)
  return math.floor(battle.FightTime + .5)
end

-- Whether time has ended the battle: its own clock, the rule's, or that of a campaign stage's boss.
function BattleDeeds.IsTimeUp()
  local battle = BattleManager.Instance
  return battle.battleRestTime <= 0 or battle.bossSummonedTime >= BattleConst.NormalBattleTime or battle.FightTime >= (Rules.Dusk() or math.huge)
end

-- The isles on the way through the sky.
local Isles = 4

local function herd()
  return Texts.Get("mustHerd", Rules.Line(Rules.OfField()))
end

-- By mode: an icon, and the lines for a victory and for a defeat, as functions of the battle and the player's hardest blow. "unused" tells a player who has
-- played no card when cards would help.
local tales = {
  hunt = { "icon:paw/green/round", function(battle, blow)
    local catches = battle.Land.Deeds
    if catches > 0 then
      return Texts.Get("didCatch", catches, seconds(battle), blow)
    end
    return Texts.Get("didWin", seconds(battle), blow)
  end, function(battle)
    return battle.Land.Breaches > 0 and Texts.Get("mustFind", battle.Land.Breaches) or Texts.Get("mustKeep")
  end, unused = "noCardsSnare" },
  guildHunt = { "icon:arrow/green/round", function(battle, blow)
    local isReached = battle.huntScore >= GetTableData("GuildHuntConfig", GameData.huntID, "score")
    return isReached and Texts.Get("didHit", blow) or herd()
  end, herd },
  climbTower = { "icon:boot/teal/round", function(battle, blow)
    return BattleChances.Given() > 0 and Texts.Get("didDodge", BattleChances.taken, BattleChances.Given(), blow) or Texts.Get("didWin", seconds(battle), blow)
  end, function(battle)
    return battle.wall.HPPct <= 0 and BattleChances.taken < BattleChances.Given() and Texts.Get("burntInLane", battle.boss.unitName) or Texts.Get("mustStand")
  end },
  worldPVE = { "icon:shout/violet/round", function(battle, blow)
    return BattleChances.Given() > 0 and Texts.Get("didChoke", BattleChances.taken, BattleChances.Given(), blow) or Texts.Get("didWin", seconds(battle), blow)
  end, function(battle, blow)
    local given = BattleChances.Given()
    return given > 0 and Texts.Get(BattleChances.taken < given and "mustChoke" or "didChoke", BattleChances.taken, given, blow) or nil
  end, unused = "noCardsBreath" },
  guild = { "icon:horn/red/round", function(battle, blow)
    local isMissed = BattleChances.taken < BattleChances.Given()
    if battle.guildScore >= GetTableData("GuildFalls") then
      return Texts.Get("didBurst", BattleChances.taken, BattleChances.Given(), blow)
    end
    return isMissed and Texts.Get("mustBurst", BattleChances.taken, BattleChances.Given()) or Texts.Get("mustSwell")
  end, unused = "noCardsSwollen" },
  skyPVP = { "icon:feather/blue/round", function(battle, blow)
    return BattleChances.Given() > 0 and Texts.Get("didEvade", BattleChances.taken, BattleChances.Given(), blow) or Texts.Get("didWin", seconds(battle), blow)
  end, function(battle)
    local hits = BattleChances.Given() - BattleChances.taken
    return battle.wall.HPPct <= 0 and hits > 0 and Texts.Get("mustEvade", hits) or Texts.Get("mustFace")
  end },
  skyPVE = { "icon:bell/gold/round", function(battle, blow)
    return Texts.Get("didFree", battle.Land.Deeds, Isles, blow)
  end, function(battle)
    return battle.Land.Deeds == 0 and Texts.Get("mustFreeOne", Isles) or battle.Land.Deeds < Isles and Texts.Get("mustFree", battle.Land.Deeds, Isles) or Texts.Get("mustAnswer")
  end },
  damageLadder = { "icon:hammer/red/round", function(battle) return Texts.Get("didCrown", battle.Land.Deeds) end },
}

-- Whether the current mode has such a line.
function BattleDeeds.IsTold()
  return tales[Battles.Current().mode] ~= nil
end

function BattleDeeds.Unused()
  local tale = tales[Battles.Current().mode]
  return Texts.Get(tale and tale.unused or "noCards")
end

-- Returns an icon and a line. Nothing in modes without such a line, if the player left before the battle began, or if a script stands in for the land, which
-- then counts no deeds.
function BattleDeeds.Verdict(win)
  local battle, tale = BattleManager.Instance, tales[Battles.Current().mode]
  local tell = tale and battle.started and (battle.Land or not Rules.OfField()) and tale[win and 2 or 3]
  if tell then
    return tale[1], tell(battle, TransLateNumberToGString(BattleHud.current.hud.greatestNumber))
  end
end
