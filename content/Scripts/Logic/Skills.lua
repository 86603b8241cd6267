-- Skills, buffs and bullets for the battle, from the tables. Each call makes a new record.

-- The skill from which the guild's monster takes its life, which grows with its level.
local GuildMonster = 136

function getSkillDataByIDAndLV(id, level)
  local row = GetTableData("SkillConfig", id)
  if not row then
    return nil
  end
  local skill = SkillData()
  skill.id, skill.lv, skill.name, skill.icon = id, level, row.name, row.icon
  skill.firstCD, skill.cd, skill.effectID, skill.showName = row.firstCD, row.cd, row.effectID, row.showName
  skill.args = row.args
  if id == GuildMonster then
    local share = GetTableData("GuildLife")[Rules.Now()] or 1
    skill.args = { row.args[1] * Balance.Growth(GameData.worldMonsterLV) * share, table.unpack(row.args, 2) }
  end
  skill.damageTag = DamageTag.Range
  return skill
end

-- Skills that a script does in place of the class, by kind (1 unit skill, 2 skill effect, 3 card, 4 cannon) and number: the script's module has
-- the name of the class.
ScriptedSkills = { {}, {}, {}, {} }

function IsSkillNeedHotFix(kind, id)
  return ScriptedSkills[kind][id] == true
end

-- The particles of a buff, by the first of its effects that is listed here: for a buff that helps, and for one that hurts.
local looks = {
  Shield = { "Buff_shield" }, WuDi = { "Buff_holy" }, SufferDamagePct = { "Buff_shield", "Buff_frail" }, Stun = { nil, "Buff_stun" },
  CantMove = { nil, "Buff_root" }, CantAttack = { nil, "Buff_mute" }, CantUseMaigc = { nil, "Buff_mute" }, Fear = { nil, "Buff_fear" }, Taunt = { nil, "Buff_fear" },
  Confuse = { nil, "Buff_charm" }, DOTNum = { nil, "Buff_burn" }, DOTPct = { nil, "Buff_poison" }, MoveSpeedPct = { "Buff_quick", "Buff_slow" },
  AttackSpeed = { "Buff_quick", "Buff_slow" }, DexterityNum = { "Buff_quick" }, DexterityPct = { "Buff_quick", "Buff_slow" },
  ATKNum = { "Buff_strong", "Buff_weak" }, ATKPct = { "Buff_strong", "Buff_weak" }, MagicPowerPct = { "Buff_strong", "Buff_weak" },
}

-- Nil for buffs without particles, and for permanent ones.
local function lookOf(row)
  if row.duration > 0 and row.tag ~= BuffTag.Neutral then
    for _, effect in ipairs(row.effects) do
      local look = looks[effect[1]]
      if look then
        return look[row.tag == BuffTag.Positive and 1 or 2]
      end
    end
  end
end

function GetSingleBuffByIdAndUnit(id, source)
  local row = GetTableData("BuffConfig", id)
  if not row then
    return nil
  end
  local buff = SingleBuff()
  buff.buffID, buff.tag, buff.duration, buff.maxLayer = id, row.tag, row.duration, row.maxLayer
  buff.transferBuffID, buff.source = -1, source
  buff.canBeDispel = row.duration > 0
  for _, effect in ipairs(row.effects) do
    buff.effects:Add(SingleBuffEffect(buff, effect[1], effect[2] or 0, effect[3] or 0, effect[4] or 0))
  end
  local look = lookOf(row)
  if look then
    buff.pnDatas:Add(ParticleNodeData(look, SocketName.Root))
  end
  buff:SetLayer(1)
  return buff
end

function getBulletDataByIdAndLv(id, level)
  local row = GetTableData("BulletConfig", id)
  if not row then
    return nil
  end
  local bullet = BulletData()
  bullet.id, bullet.name, bullet.bulletParticle, bullet.exploreParticle = id, row.name, row.particle, ""
  bullet.speed, bullet.radius, bullet.scale = row.speed, row.radius, row.scale
  bullet.damagePct = row.damage * Balance.Practice(level) * (id < 20 and .4 or 1)
  bullet.trigger = BulletTrigger(row.bounce and 1 or 0, (row.bounce or row.hits or { 1 })[1], .2)
  bullet.scatterNum, bullet.repeatTime = (row.scatter or { 1 })[1], (row["repeat"] or { 1 })[1]
  if row.burst then
    bullet.explore = BulletExplore(row.burst[1], row.burst[2], 0, 0)
    bullet.exploreParticle = getBulletHitParticleName(row.particle)
  end
  if row.split then
    bullet.split = BulletSplit(row.split[1], row.split[2] / 100, row.split[3])
  end
  if row.buff then
    bullet.buff = BulletBuff(row.buff[1], row.buff[2], 1, row.buff[3])
  end
  if row.back then
    bullet.backDistance = row.back[1]
  end
  if row.bend then
    bullet.extraForce = row.bend[1]
  end
  return bullet
end

-- The particles of a bullet's hit; "" for bullets that leave none.
function getBulletHitParticleName(particle)
  local kind = particle:match("^Bullet_.-(%a+)$")
  return kind and "Hit_" .. kind or ""
end

function getEquipTriggerDataByIdAndLv(id, level)
  local row = GetTableData("TriggerConfig", id)
  if not row then
    return nil
  end
  local trigger = EquipTriggerData()
  trigger.id = id
  for i = 1, 3 do
    trigger["value" .. i] = Commander.growth[row.grows[i]](row[i], level)
  end
  trigger.markerradius, trigger.damageTag, trigger.element = row.radius, DamageTag.Bullet, row.element
  return trigger
end

-- Moves a wandering effect to one of six places in a ring around its origin.
function HandleSetHolyMakerPos(transform, place)
  local angle = place * math.pi / 3
  transform.LocalPosition = Vector3(5 * math.sin(angle), 0, 5 * math.cos(angle))
end
