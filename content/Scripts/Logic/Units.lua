-- Makes the battle's units from the tables: a new record at every call, because the battle writes into it.

require "Logic/Balance"
require "Logic/Houses"

-- The values of a hero at level 1, by role. Ratings are the same for all heroes: they differ in role and skills.
local roles = {
  guard = { hp = 1800, atk = 55, magic = 60, dexterity = 30, reach = 0, swing = .5, time = 1.3, speed = 6, tag = 3 },
  blade = { hp = 1200, atk = 90, magic = 60, dexterity = 50, reach = 0, swing = .4, time = 1, speed = 7, tag = 2 },
  bow = { hp = 850, atk = 85, magic = 70, dexterity = 60, reach = 18, swing = .45, time = 1.2, speed = 6, tag = 6 },
  mage = { hp = 800, atk = 60, magic = 110, dexterity = 30, reach = 16, swing = .5, time = 1.4, speed = 6, tag = 8 },
  healer = { hp = 950, atk = 45, magic = 100, dexterity = 30, reach = 16, swing = .5, time = 1.4, speed = 6, tag = 9 },
}

local Melee = 2.5

-- The tags of the races, by which skills and rules strengthen or hunt units.
local races = {
  fairy = 101, plant = 102, lizard = 103, beast = 104, satyr = 105, elemental = 106, machine = 107, puppet = 108, human = 110, giant = 111,
  undead = 112, demon = 113, ogre = 114, fish = 115,
}

local function tagsOf(names)
  local tags = {}
  for i, name in ipairs(names) do
    tags[i] = races[name] or error("no such race: " .. name)
  end
  return tags
end

-- The advantage over each of the six elements.
local function restraint(element)
  local list = { 0, 0, 0, 0, 0, 0 }
  if Balance.Beats[element] then
    list[Balance.Beats[element]] = 25
  end
  return list
end

-- Makes a unit with what all units have in common: ratings grow with the level, rates don't.
function NewUnit(id, name, icon, level)
  local unit = UnitData()
  local rating = 100 * Balance.Rating(level)
  unit.id, unit.name, unit.icon = id, name, icon
  unit.unitType = UnitType.Unit
  unit.prefabScale = 1
  for _, field in ipairs { "critical", "toughness", "rollOver", "directHit", "dodge", "block", "counter", "will" } do
    unit[field] = rating
  end
  unit.criticalRate, unit.directHitRate, unit.dodgeRate, unit.blockRate, unit.counterRate = .1, .05, .03, .03, .03
  unit.cdReduceMax = .5
  unit.comeTime, unit.deadTime = 1, 1
  unit.canRebornTimes = -1
  return unit
end

function SetElement(unit, element)
  unit.property = element or 0
  unit.propertyRestrain = restraint(element)
end

local function skillsOf(list, without)
  local skills = {}
  for _, id in ipairs(list) do
    if id ~= without then
      skills[#skills + 1] = getSkillDataByIDAndLV(id, 1)
    end
  end
  return skills
end

local function setReach(unit, reach, radius)
  unit.attacktype = reach > 0 and AttackType.Ranged or AttackType.Melee
  unit.attackRange = reach > 0 and reach or Melee
  unit.radius = radius
end

-- Makes one unit as strong as the many that it replaces.
local function beLike(many, unit)
  unit.hp, unit.atk, unit.magicPower = unit.hp * many, unit.atk * many, unit.magicPower * many
  unit.progress, unit.exp = unit.progress * many, unit.exp * many
  unit.prefabScale, unit.radius = unit.prefabScale * 1.5, math.max(unit.radius, 1)
end

-- Little dummies take turns with these dresses, so that neighbours differ.
local LittleDummy, dressed = 9999, 0
local dresses = { "dummy_knight", "dummy_fool", "dummy_ogre", "dummy_gent", "dummy_witch", "training_dummy" }

-- A monster at level 1: the battle raises it to the stage's level. Some modes leave it only a share of its life and strength.
function getUnitDataByID(id)
  local row = GetTableData("MonsterConfig", id)
  if not row then
    return GetTableData("HeroConfig", id) and NewHero(id, 1, false) or nil
  end
  local unit = NewUnit(id, row.name, "portrait:" .. row.figure, 1)
  SetElement(unit, row.element)
  local mode, number = Battles.Current(), Battles.Now()
  local reach = row.isBoss and mode.reach or row.reach
  setReach(unit, reach, row.radius)
  local stage = ModeRules.Current.IsCampaign and GameData.normalBattleInfo
  local land = stage and GetTableData("StageBigConfig", stage.bigStageID) or { bosses = 1, kills = 1 }
  local life, strength = table.unpack(mode.foes or { 1, 1 })
  life = row.isBoss and life * land.bosses * (mode.bulk or 1) or life
  local might = stage and Battles.StageStrengthFactor(stage) or (row.away or 1) * Battles.StrengthFactor(number) * Battles.EvenFactor(number)
  might = might * (GetTableData("FoesShare")[Rules.Now()] or 1)
  life, strength = life * might, strength * might
  if mode.herdLevel then
    life = life * Balance.Growth(mode.herdLevel())
  end
  strength = strength * (row.isBoss and mode.atHome or 1)
  unit.hp, unit.atk, unit.magicPower, unit.dexterity = row.hp * life, row.atk * strength, row.atk * strength, row.atk * strength / 2
  unit.movespeed, unit.atkfrontswing, unit.attacktime = row.speed * (row.isBoss and 1 or mode.haste or 1), .45, 1.4
  unit.prefabName, unit.prefabScale = row.figure, row.size
  unit.ballistic = reach > 0 and "Bullet_poison" or ""
  unit.unitTags = tagsOf(row.races)
  unit.skills = skillsOf(row.skills, mode.without)
  unit.debutSkill = skillsOf({ row.debut }, mode.without)[1]
  unit.progress, unit.exp = row.progress * land.kills, row.exp
  if row.lures then
    -- A monster that lures others has the strongest will, so that none resists.
    unit.will = 1e6
  end
  if id == LittleDummy then
    dressed = dressed % #dresses + 1
    unit.prefabName = dresses[dressed]
  end
  unit.radius = unit.radius * (mode.breadth or 1)
  if mode.flight and not row.isBoss then
    unit.skills:Add(getSkillDataByIDAndLV(mode.flight, 1))
  end
  if mode.herdLevel and row.races[1] == "beast" then
    unit.prefabScale = unit.prefabScale * 1.25
  elseif mode.herdLevel then
    -- A thief has no defence: it is as easy to hit at any level.
    unit.toughness, unit.dodge, unit.block = 0, 0, 0
  elseif mode.many and not row.isBoss then
    beLike(mode.many, unit)
  elseif mode.prey and row.isBoss then
    -- In battles without the wall, the boss is shown as a giant. Its radius grows too, as a shot must hit what the player sees.
    if mode.team ~= "wall" then
      unit.prefabScale, unit.radius = unit.prefabScale * 1.4, unit.radius * 2
    end
    for _, skill in ipairs(mode.prey) do
      unit.skills:Add(getSkillDataByIDAndLV(skill, 1))
    end
  end
  return unit
end

-- The first three skills of a hero. Further ones are only called by skills of the same hero.
function SkillsOfHero(id, isAwake)
  local row, ids = GetTableData("HeroConfig", id), {}
  for slot = 1, 3 do
    ids[slot] = (isAwake and row.awakened[slot] or row.skills[slot]).id
  end
  return ids
end

function NewHero(id, level, isAwake)
  local row = GetTableData("HeroConfig", id)
  local role, growth = roles[row.role], Balance.Growth(level)
  local unit = NewUnit(id, row.name, row.icon, level)
  SetElement(unit, row.element)
  setReach(unit, role.reach, .6)
  unit.unitTags = { role.tag, table.unpack(tagsOf(row.races)) }
  unit.hp, unit.atk, unit.magicPower, unit.dexterity = role.hp * growth, role.atk * growth, role.magic * growth, role.dexterity * growth
  unit.movespeed, unit.atkfrontswing, unit.attacktime = role.speed, role.swing, role.time
  unit.prefabName, unit.prefabScale = row.prefabname, row.prefabscale
  unit.ballistic = role.reach > 0 and ("Bullet_%s_%s"):format(row.role == "bow" and "arrow" or "spell", Lines.elements[row.element]) or ""
  unit.rankLevel = 1 + math.floor(level / 10)
  unit.skills = skillsOf(SkillsOfHero(id, isAwake))
  return unit
end

-- One of the player's heroes, with the lifts of his town.
function NewOwnHero(id, level, isAwake)
  local unit = NewHero(id, level, isAwake)
  unit.hp, unit.atk = unit.hp * Houses.Lift("life"), unit.atk * Houses.Lift("attack")
  unit.magicPower, unit.dexterity = unit.magicPower * Houses.Lift("magic"), unit.dexterity * Houses.Lift("dexterity")
  return unit
end

-- A hero of the player as he fights. Formation 1 is the five at the wall, 2 the nine who fight alone; in 3 the index is a place in the player's list of heroes.
function NewFielded(formation, index, rule)
  local list = formation == 1 and "formation" or "nine"
  local team = Player[list]
  local id = formation == 3 and (Player.heroes[index] or {}).id or team[index]
  local hero = id and Player.HeroOf(id)
  local unit = hero and NewOwnHero(hero.id, hero.level, hero.awake)
  if unit and formation == 1 then
    unit.hp = unit.hp * Balance.WallLife
    -- Under the rule EmptyWalls, heroes are invisible until the rule takes them away.
    unit.prefabScale = Rules.Now() == Rules.EmptyWalls and 0 or unit.prefabScale
  elseif unit then
    Plans.Place(unit, Player.PlaceIn("nine", id))
  end
  if unit and id == team[1] then
    Wear(unit, 1)
  end
  if unit then
    Rules.Give(unit, rule, list)
  end
  return unit
end

function getHeroDataByFormationAndIndex(formation, index)
  local unit = NewFielded(formation, index, Rules.Now())
  if unit then
    Rules.Carry(unit, Rules.LawNow(), "nine")
  end
  return unit
end

-- Gives a unit the skill of a worn set: 1 is the set for the first hero, 2 the commander's.
function Wear(unit, who)
  for _, id in ipairs(Player.worn) do
    if GetTableData("SetConfig", id, "who") == who then
      unit.skills:Add(getSkillDataByIDAndLV(id, 1))
    end
  end
end

-- Nine heroes of a court in Data/Rivals: the same number gives the same team. Guards and blades stand in front.
function TeamByNumber(number, level, court)
  local ranks = {}
  for id, row in pairs(GetTableData("HeroConfig")) do
    if court.takes(row) then
      ranks[#ranks + 1] = { id = id, front = (row.role == "guard" or row.role == "blade") and 1 or 0, key = (id * 7919 + number * 104729) % 10007 }
    end
  end
  table.sort(ranks, function(a, b) return a.key < b.key or a.key == b.key and a.id < b.id end)
  local team, rest, room = {}, {}, { [0] = 9 - court.front, court.front }
  for _, hero in ipairs(ranks) do
    local list = room[hero.front] > 0 and team or rest
    list[#list + 1], room[hero.front] = hero, room[hero.front] - 1
  end
  for i = 1, 9 - #team do
    team[#team + 1] = rest[i]
  end
  table.sort(team, function(a, b) return a.front > b.front or a.front == b.front and a.id < b.id end)
  local units = {}
  for i, hero in ipairs(team) do
    units[i] = NewHero(hero.id, i == 1 and math.ceil(level * (court.leads or 1)) or level, level >= 60)
  end
  units[1].prefabScale = court.leads and 1.4 or 1
  return units
end

-- The ids of the heroes with the highest magic power, the strongest first.
function getHeroHighestMagicPower(count)
  local ids, powers = {}, {}
  for i, hero in ipairs(Player.heroes) do
    ids[i] = hero.id
    powers[hero.id] = NewHero(hero.id, hero.level, hero.awake).magicPower
  end
  table.sort(ids, function(a, b) return powers[a] > powers[b] or powers[a] == powers[b] and a < b end)
  while #ids > count do
    table.remove(ids)
  end
  return ids
end

-- The hero with the highest magic power who doesn't fight in the current mode.
function getHeroHighestMagicPowerNotInformation()
  local best
  for _, hero in ipairs(Player.heroes) do
    local unit = not Player.PlaceIn(Battles.LineUpList(), hero.id) and NewHero(hero.id, hero.level, hero.awake)
    if unit and (not best or unit.magicPower > best.magicPower) then
      best = unit
    end
  end
  return best
end
