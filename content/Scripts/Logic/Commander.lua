-- The commander on the wall: his own strength and gun, cards, fairies, cannon, experience.

-- Kinds of commanders: 0 the player, 1 the player on a hunt, 2 in the sky, 3 his opponent in the sky, 4 the player on the guild's hunt.
local Flyer, Opponent, GuildHunt = 2, 3, 4
local planes = { [Flyer] = "commander_sky", [Opponent] = "rival_sky" }

-- The opponent in the sky has the strength and the town that the player should have. He shoots without a pause: the player must dodge his bursts to
-- win. In the last stages, where players own more things than he does, he gets stronger by up to Lead.
local OpponentShots, OpponentLife = 3.75, .4
local Late, LastStage, Lead = 120, 200, .2

local function opponentLead()
  local stage = Player.HasReached(LastStage) and LastStage or Player.stage.small
  return 1 + Lead * math.max(0, stage - Late) / (LastStage - Late)
end

local function equipmentLevel(i)
  return (Player.equipment[i] or { level = 1 }).level
end

-- The trigger types of the gun's magic: a hit by chance, every nth hit, tenths of a second without a tap.
local OnHit, OnNthHit, OnRest = 2, 5, 0

-- The magic of a rival's gun in the first two places: it hits one target, as the player is alone.
local rivalMagic = { 22004, 23006 }

-- One of the fitted magics, and what sets it off. It has no cooldown: that would only run while the gun fires by itself, so a player who taps would
-- never see the magic again.
local function trigger(place, kind, rate, isOpponent)
  local own = Player.Own("triggers", Player.fitted[place])
  if not own then
    return nil
  end
  local data = TriggerMagicData()
  data.triggerType, data.triggerRate = kind, rate
  data.magicData = getEquipTriggerDataByIdAndLv(isOpponent and rivalMagic[place] or own.id, own.level)
  return data
end

local function idleMagic()
  return trigger(3, OnRest, 1)
end

-- CardPower: the factor for the power of cards, which are strong because mana is scarce. A passive card casts itself while the card before it is ready, for
-- no mana. PassiveShare: the share of a card's first value that it has there. PassiveWait: the factor for its wait. HitsForMagic: the gun's hits that set off
-- its second magic.
Commander = { CardPower = 1.7, PassiveShare = .3, PassiveWait = 2, HitsForMagic = 55 }

-- The pieces of equipment: what each is worth at level 1, and which lift of the town adds to it. The gun gives attack, the armour the wall's hit points,
-- the gloves dexterity, the amulet magic power.
local pieces = { { worth = 55, lift = "shots" }, { worth = 9000, lift = "wallLife" }, { worth = 30 }, { worth = 400, lift = "cardPower" } }

function Commander.PieceWorth(i, level)
  return pieces[i].worth * (Balance.Growth(level) * Houses.Lift(pieces[i].lift))
end

-- The armour's number, and the places of the line-up that are on the wall.
local Armour, OnWall = 2, { 2, 4 }

-- The hit points that the heroes on the wall add to it, in modes where heroes fight beside the player.
function Commander.LifeFromHeroes()
  local life = 0
  for _, place in ipairs(BattleManager.Instance and Battles.Current().team ~= "wall" and {} or OnWall) do
    local hero = NewFielded(1, place)
    life = life + (hero and hero.hp * BattleConst.WallHeroHpFactor / 100 or 0)
  end
  return life
end

-- The value of a piece as the battle shows it: for the armour, all hit points of the wall.
function Commander.PieceGives(i, level)
  return Commander.PieceWorth(i, level) + (i == Armour and Commander.LifeFromHeroes() or 0)
end

-- The number of the gun, and that of its bullet, which deals a share of the gun's attack.
local Gun, Shot = 1, 1

function Commander.ShotWorth(level)
  return Commander.PieceWorth(Gun, level) * getBulletDataByIdAndLv(Shot, 1).damagePct / 100
end

local ManaASecond = 3.5

function Commander.ManaASecond()
  return ManaASecond * Houses.Lift("mana")
end

local FairyWorth = 30

function Commander.FairyWorth(level)
  return FairyWorth * (Balance.Growth(level) * Houses.Lift("fairies"))
end

function getPlayerBattleInfo(kind)
  local isOpponent = kind == Opponent
  local function worth(i)
    return isOpponent and pieces[i].worth * Battles.RivalGrowth() * Houses.Lift(pieces[i].lift) or Commander.PieceWorth(i, equipmentLevel(i))
  end
  local lead = isOpponent and opponentLead() or 1
  local shots, figure = isOpponent and OpponentShots * lead or 1, planes[kind] or "commander"
  local unit = NewUnit(-2, isOpponent and Texts.Either("Rival", "对手") or Util.AsWritten(Player.name), "portrait:" .. figure, Player.level)
  unit.prefabName = figure
  unit.hp, unit.atk, unit.dexterity, unit.magicPower = worth(2) * (isOpponent and OpponentLife * lead or 1), worth(1) * shots, worth(3), worth(4) * shots
  unit.attacktype, unit.attackRange, unit.radius = AttackType.Ranged, 60, .6
  unit.movespeed, unit.atkfrontswing, unit.attacktime = 8, .1, .3
  SetElement(unit, 0)
  if not isOpponent then
    Wear(unit, 2)
  end

  local info = ProtagonistData()
  info.unitData = unit
  -- Mana beyond 100 strengthens the cards that grow with spare mana.
  info.manaMax, info.manaRecover, info.manaNow = 98 + 2 * equipmentLevel(4), isOpponent and ManaASecond or Commander.ManaASecond(), 50
  -- In the first land, a stage starts with full mana: a retry must not be harder than coming directly from the stage before.
  if Battles.Current().isReady or ModeRules.Current.IsCampaign and Battles.Stage().big == 1 then
    info.manaNow = info.manaMax
  end
  -- A burst comes after about half a minute of fire and lasts eight seconds.
  info.burstClickAdd, info.burstEnergyNeed, info.burstSecCost = 1, 160, 20
  if ModeRules.Current.IsDuel then
    -- A duel goes in turns: one bursts while the other dodges, the rival first.
    info.burstClickAdd, info.burstEnergyNeed, info.burstSecCost, info.energyPrepare = isOpponent and 4 or 8, 360, 60, isOpponent and 180 or 0
  end
  info.nbulletData = getBulletDataByIdAndLv(isOpponent and 6 or kind == Flyer and 5 or Shot, 1)
  info.sbulletData = getBulletDataByIdAndLv(isOpponent and 15 or 11, 1)
  info.triggerData1, info.triggerData2 = trigger(1, OnHit, .03, isOpponent), trigger(2, OnNthHit, Commander.HitsForMagic, isOpponent)
  if kind ~= GuildHunt and not isOpponent then
    info.triggerData3 = idleMagic()
  end
  info.exploreAdd, info.expGainAdd = Houses.Lift("progress"), Houses.Lift("experience")
  -- The player can come a little nearer; the opponent only flies from side to side.
  info.moveRange = (kind < Flyer or isOpponent) and 0 or 1
  for _ = 3, #Player.beside do
    info.extraFairys:Add(1)
  end
  -- In the last stage of a land, the wall rises again once.
  local stage = ModeRules.Current.IsCampaign and GameData.normalBattleInfo
  info.rebornOnce = stage and stage.smallStageID % 10 == 0 or false
  return info
end

-- The factor on magic power for cards, the gun's magic and cannons: it balances their own level with the amulet's, which lifts the magic power.
function Commander.Share(level)
  return Balance.Practice(level) * (Balance.Growth(level) / Balance.Growth(equipmentLevel(4))) ^ .5
end

-- How a value grows with the level, by the sign in the rows of cards and triggers: with the magic power, by itself, shrinking, towards 100, or not at all.
Commander.growth = {
  x = function(value, level) return value * Commander.Share(level) end,
  ["+"] = function(value, level) return value * Balance.Practice(level) end,
  ["-"] = function(value, level) return value / Balance.Practice(level) end,
  ["%"] = function(value, level) return 100 - (100 - value) / Balance.Practice(level) end,
  [""] = function(value) return value end,
}

function Commander.Value(own, row, i)
  local how = row.grows[i]
  return Commander.growth[how](row.values[i], own.level) * (how == "x" and Commander.CardPower or 1)
end

-- The card that shields the weakest hero.
Commander.Rescue = 5

-- Fills in what cards of the hand and passive cards have in common. Returns the card and its row; nil when the place is empty.
local function fill(card, id, index, owner, wait, share)
  local own = Player.Own("cards", id)
  local row = own and GetTableData("CardConfig", own.id)
  if not row then
    return nil
  end
  card.id, card.instId, card.slotIndex, card.master = own.id, own.id, index - 1, owner
  card.name, card.desc, card.quality = row.name, row.description, row.quality
  card.property, card.damageTag = row.element, DamageTag.Range
  card.markerType, card.markerRadius, card.helps = row.markerType, row.markerRadius, row.helps
  card.cd, card.CD = row.cd * wait, row.cd * wait
  card.value1, card.value2, card.value3 = Commander.Value(own, row, 1) * share, Commander.Value(own, row, 2), Commander.Value(own, row, 3)
  card.ownValue = row.own or 0
  return card, row
end

-- The passive card behind a place of the hand; nil when there is none.
local function fillBehind(card, index, owner)
  return (fill(card, Player.passives[index], index, owner, Commander.PassiveWait, Commander.PassiveShare))
end

-- The card in a place of the hand; nil when there is none.
function getMagicInfoByIndex(index, owner, kind)
  local card, row = fill(Card(), Player.hand[index], index, owner, 1, 1)
  if not card then
    return nil
  end
  card.cost, card.Cost = row.cost, row.cost
  card.magicPower = ((Battles.Current().magic or 1) - 1) * Commander.PieceWorth(4, equipmentLevel(4))
  card.accTimeForCD, card.cantReduceCD = Battles.Current().isReady and row.cd or row.cd / 2, row.isFixed
  card.passiveCard = fillBehind(PassiveCard(), index, owner)
  card.desc = Spots.Instead(row.id, Battles.Now()) or row.description
  card.isIdle = Battles.Team(Battles.Now()) == "alone" and Spots.IsIdle(row.id, Battles.Current().mode)
  return card
end

-- Whether the commander can play a card now that is of use in this mode: the one with this id, or any; with isAimed, only cards that are aimed at a place.
function Commander.CanPlay(commander, id, isAimed)
  for _, card in pairs(commander and commander.magicCards or {}) do
    if card and not card.isIdle and (not id or card.id == id) and (not isAimed or card.markerType ~= MarkerType.None) and card.sealCount <= 0 and card.accTimeForCD >= card.CD and card.Cost <= commander.mana then
      return true
    end
  end
  return false
end

-- The battle itself updates only the two fairies at the wall.
local function growFairiesBeside(commander)
  for place, fairy in pairs { [3] = commander.fairyLeft2, [4] = commander.fairyRight2 } do
    local data = getFairyDataByIndex(place)
    if data then
      data.unitData.id = fairy.theUnit.armyID
      fairy:UpdateProperty(data.unitData, data.unitData.attacktime)
    end
  end
end

-- Brings what the player has changed or won since the battle began into it: cards of the hand, passive cards, and the idle gun's magic if its place
-- was empty.
function Commander.TakeNews(commander)
  growFairiesBeside(commander)
  for i = 0, commander.magicCards.Count - 1 do
    local card = commander.magicCards[i]
    if not card or card.id ~= Player.hand[i + 1] then
      commander.magicCards[i] = getMagicInfoByIndex(i + 1, commander, 0)
    elseif (card.passiveCard and card.passiveCard.id) ~= Player.passives[i + 1] then
      card.passiveCard = fillBehind(PassiveCard(), i + 1, commander)
    end
  end
  local idle = not commander.trigger4Have and Rules.Now() ~= Rules.WetPowder and idleMagic()
  if idle then
    commander.trigger4Have, commander.trigger4NeedTime, commander.trigger4Magic = true, idle.triggerRate / 10, idle.magicData
  end
end

-- Updates what the battle doesn't ask for when something has grown: the outer fairies, the passive cards, and the magic power that the mode and its
-- rules add to a card, which grows by the same factor as the amulet.
function Commander.Grow(commander, times)
  growFairiesBeside(commander)
  for i, card in pairs(commander.magicCards) do
    if card then
      card.magicPower = card.magicPower * times
      if card.passiveCard then
        fillBehind(card.passiveCard, i + 1, commander)
      end
    end
  end
end

function getMagicValuesByIndex(index)
  local own = Player.Own("cards", Player.hand[index])
  local row = own and GetTableData("CardConfig", own.id)
  if row then
    return Commander.Value(own, row, 1), Commander.Value(own, row, 2), Commander.Value(own, row, 3)
  end
end

function getCannon(owner)
  local own = Player.Own("cannons", Player.cannon)
  local row = own and GetTableData("CannonConfig", own.id)
  if not row then
    return nil
  end
  local cannon = Cannon()
  cannon.id, cannon.instId, cannon.lv, cannon.master = row.id, row.id, own.level, owner
  cannon.radius, cannon.markerRadius = row.radius, row.radius
  cannon.args = { row.args[1], row.args[2] * Commander.Share(own.level), row.args[3], 0, 0, 0 }
  return cannon
end

-- Places 1 and 2 are at the wall, 3 and 4 beside them; 5 to 8 are the opponent's.
function getFairyDataByIndex(place)
  local isOpponent = place > 4
  local own = Player.Own("fairies", Player.beside[isOpponent and place - 4 or place])
  local row = own and GetTableData("FairyConfig", own.id)
  if not row then
    return nil
  end
  local unit = NewUnit(0, row.name, row.icon, own.level)
  unit.prefabName = isOpponent and (place % 2 == 0 and "fairy_dusk" or "fairy_ember") or row.figure
  local strength = isOpponent and FairyWorth * (Battles.RivalGrowth() * OpponentShots) or Commander.FairyWorth(own.level)
  unit.hp, unit.atk, unit.dexterity, unit.magicPower = 1, strength, 20, strength
  unit.attacktype, unit.attackRange, unit.radius = AttackType.Ranged, 60, .3
  unit.movespeed, unit.atkfrontswing, unit.attacktime = 8, .1, 1.2
  SetElement(unit, 0)

  local fairy = FairyData()
  fairy.unitData = unit
  fairy.normalBullet, fairy.specialBullet = getBulletDataByIdAndLv(row.bullet, own.level), getBulletDataByIdAndLv(row.special, own.level)
  fairy.specialBulletTrigger, fairy.specialBulletParam = row.rule, row.param
  return fairy
end

-- The default magic of a commander in the sky or in the abyss: automatic fire.
local function automaticFire()
  return getEquipTriggerDataByIdAndLv(24101, 1)
end
GetSkyDefaultMagicData, GetClimbTowerDefaultMagicData = automaticFire, automaticFire

function getPlayerLvExpInfo()
  local info = PlayerLvExpInfo()
  info.lv, info.exp, info.levelUpExp = Player.level, Player.exp, Player.levelUpExp
  return info
end

-- The share of a kill's experience, by the difference in level: weak monsters give less, strong ones a bit more.
function GetExpDecay(difference)
  return math.max(.1, math.min(1.5, 1 + difference * .05))
end
