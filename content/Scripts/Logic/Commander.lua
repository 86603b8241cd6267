-- The commander on the wall: his own strength and gun, cards, fairies, cannon, experience.

-- Who stands there: 0 the player, 1 the player on a hunt, 2 in the sky, 3 his opponent in the sky, 4 on the guild's hunt.
local Flyer, Opponent, GuildHunt = 2, 3, 4
local planes = { [Flyer] = "commander_sky", [Opponent] = "rival_sky" }

-- The opponent in the sky is as strong as the player ought to be, and has a town like his. He aims without a rest: whoever hangs before him loses, and
-- whoever dodges his bursts has time enough to bring him down. In the last stages players own more than he does: there he is stronger by up to so much.
local OpponentShots, OpponentLife = 3.75, .4
local Late, LastStage, Lead = 120, 200, .2

local function opponentLead()
  return 1 + Lead * math.max(0, Player.stage.small - Late) / (LastStage - Late)
end

local function equipmentLevel(i)
  return (Player.equipment[i] or { level = 1 }).level
end

-- What sets off the gun's magic: a hit by chance, every so many hits, tenths of a second without a tap.
local OnHit, OnNthHit, OnRest = 2, 5, 0

-- What a rival's gun has in their place: it strikes one alone, as there is only one to strike.
local rivalMagic = { 22004, 23006 }

-- One of the fitted magics, and what sets it off. It needs no rest after it:
-- a gun rests only while it fires by itself, and whoever taps would never hear of his magic again.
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

-- Mana is scarce, and a card strong: one for a crowd is worth more than two for whoever comes first. While the card before it is ready, the one behind
-- works by itself: half as often as by hand, with less power, and for no mana. So many hits of the gun set off its second magic.
Commander = { CardPower = 1.7, PassiveShare = .3, HitsForMagic = 55 }

-- What his equipment is worth at its first level, and which of that the town lifts: the gun's attack, the armour's hit points of the wall, the gloves'
-- dexterity, the amulet's magic power.
local pieces = { { worth = 55, lift = "shots" }, { worth = 9000, lift = "wallLife" }, { worth = 30 }, { worth = 400, lift = "cardPower" } }

function Commander.PieceWorth(i, level)
  return pieces[i].worth * (Balance.Growth(level) * Houses.Lift(pieces[i].lift))
end

-- Places in the line-up. The wall has a share of the life of those who stand on it, where heroes fight beside the player.
local Armour, OnWall = 2, { 2, 4 }

function Commander.LifeFromHeroes()
  local life = 0
  for _, place in ipairs(BattleManager.Instance and Battles.Current().team ~= "wall" and {} or OnWall) do
    local hero = NewFielded(1, place)
    life = life + (hero and hero.hp * BattleConst.WallHeroHpFactor / 100 or 0)
  end
  return life
end

-- What one sees of a piece in battle: of the armour, all that the wall has.
function Commander.PieceGives(i, level)
  return Commander.PieceWorth(i, level) + (i == Armour and Commander.LifeFromHeroes() or 0)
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
  -- What the amulet holds beyond a hundred buys more of the cards that grow with spare mana.
  info.manaMax, info.manaRecover, info.manaNow = 98 + 2 * equipmentLevel(4), isOpponent and ManaASecond or Commander.ManaASecond(), 50
  -- In the first land, who tries a stage again shall not begin with less than who has come to it in one go.
  if Battles.Current().isReady or ModeRules.Current.IsCampaign and Battles.Stage().big == 1 then
    info.manaNow = info.manaMax
  end
  -- A burst comes after about half a minute of fire and lasts eight seconds.
  info.burstClickAdd, info.burstEnergyNeed, info.burstSecCost = 1, 160, 20
  if ModeRules.Current.IsDuel then
    -- A duel goes in turns: one bursts while the other dodges, the rival first.
    info.burstClickAdd, info.burstEnergyNeed, info.burstSecCost, info.energyPrepare = isOpponent and 4 or 8, 360, 60, isOpponent and 180 or 0
  end
  info.nbulletData = getBulletDataByIdAndLv(isOpponent and 6 or kind == Flyer and 5 or 1, 1)
  info.sbulletData = getBulletDataByIdAndLv(isOpponent and 15 or 11, 1)
  info.triggerData1, info.triggerData2 = trigger(1, OnHit, .03, isOpponent), trigger(2, OnNthHit, Commander.HitsForMagic, isOpponent)
  if kind ~= GuildHunt and not isOpponent then
    info.triggerData3 = idleMagic()
  end
  info.exploreAdd, info.expGainAdd = Houses.Lift("progress"), Houses.Lift("experience")
  -- Each keeps to his half of the sky: the player can come a little nearer, a rival only flies from side to side.
  info.moveRange = (kind < Flyer or isOpponent) and 0 or 1
  for _ = 3, #Player.beside do
    info.extraFairys:Add(1)
  end
  -- Against a land's lord the wall rises once more.
  local stage = ModeRules.Current.IsCampaign and GameData.normalBattleInfo
  info.rebornOnce = stage and stage.smallStageID % 10 == 0 or false
  return info
end

-- What counts on the magic power, which the amulet lifts, is as strong as the mean of the two: cards, the gun's magic, cannons.
function Commander.Share(level)
  return Balance.Practice(level) * (Balance.Growth(level) / Balance.Growth(equipmentLevel(4))) ^ .5
end

-- What a value has become at a level, as the rows of cards and triggers say it: on the magic power, by itself, backwards, towards the whole, or as ever.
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

-- The card that heals whoever is weakest.
Commander.Rescue = 5

-- One of the player's cards with what both kinds of places need, and its row; nil when the place is empty.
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

-- The card behind one of the five places; nil when there is none.
local function fillBehind(card, index, owner)
  return (fill(card, Player.passives[index], index, owner, 2, Commander.PassiveShare))
end

-- The card in one of the five places, or nil.
function getMagicInfoByIndex(index, owner, kind)
  local card, row = fill(Card(), Player.hand[index], index, owner, 1, 1)
  if not card then
    return nil
  end
  card.cost, card.Cost = row.cost, row.cost
  card.magicPower = ((Battles.Current().magic or 1) - 1) * Commander.PieceWorth(4, equipmentLevel(4))
  card.accTimeForCD, card.cantReduceCD = Battles.Current().isReady and row.cd or row.cd / 2, row.isFixed
  card.passiveCard = fillBehind(PassiveCard(), index, owner)
  return card
end

-- Whether he could play a card at once: that one, or any; of those that are aimed at a place.
function Commander.CanPlay(commander, id, isAimed)
  for _, card in pairs(commander and commander.magicCards or {}) do
    if card and (not id or card.id == id) and (not isAimed or card.markerType ~= MarkerType.None) and card.sealCount <= 0 and card.accTimeForCD >= card.CD and card.Cost <= commander.mana then
      return true
    end
  end
  return false
end

-- The battle itself looks only after the two at the wall.
local function growFairiesBeside(commander)
  for place, fairy in pairs { [3] = commander.fairyLeft2, [4] = commander.fairyRight2 } do
    local data = getFairyDataByIndex(place)
    if data then
      data.unitData.id = fairy.theUnit.armyID
      fairy:UpdateProperty(data.unitData, data.unitData.attacktime)
    end
  end
end

-- Cards that he has taken along since the battle began, maybe from behind another one, and the idle gun's magic that he has won, on a place that was empty
-- then.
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
  local idle = not commander.trigger4Have and idleMagic()
  if idle then
    commander.trigger4Have, commander.trigger4NeedTime, commander.trigger4Magic = true, idle.triggerRate / 10, idle.magicData
  end
end

-- What the battle doesn't ask for when something has grown: the fairies beside, the cards behind those of the hand; and what the mode and its rules add to a
-- card, as the amulet lifts so many times as much.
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

-- 1 and 2 stand at the wall, 3 and 4 beside them; 5 to 8 are the opponent's.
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

-- What shoots for a commander who moves and has nothing else to do it.
local function automaticFire()
  return getEquipTriggerDataByIdAndLv(24101, 1)
end
GetSkyDefaultMagicData, GetClimbTowerDefaultMagicData = automaticFire, automaticFire

function getPlayerLvExpInfo()
  local info = PlayerLvExpInfo()
  info.lv, info.exp, info.levelUpExp = Player.level, Player.exp, Player.levelUpExp
  return info
end

-- Share of a kill's experience: weak monsters teach little, strong ones a bit more.
function GetExpDecay(difference)
  return math.max(.1, math.min(1.5, 1 + difference * .05))
end
