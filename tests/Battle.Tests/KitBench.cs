namespace Quillmark.Battle.Tests;

/// <summary>
/// The base of all tests of skills: a hero alone in the middle of the field, looking along z. Most buffs only hold their numbers; buff 1 is
/// a shield, 87 a taunt and 2001 a stun.
/// </summary>
public abstract class KitBench
{
    private protected readonly TestField field = new();
    protected readonly BattleUnit hero;

    protected KitBench()
    {
        field.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => MakeBuff(id, source);
        hero = field.Add(1, change: data => (data.id, data.dexterity, data.canRebornTimes, data.deathStay) = (10999, 50, 3, true));
    }

    protected virtual SingleBuff MakeBuff(int id, BattleUnit? source)
    {
        var buff = new SingleBuff { buffID = id, source = source, transferBuffID = SingleBuff.None, duration = 3f, tag = BuffTag.Neutral };
        var first = id switch { 1 => "Shield", 87 => "Taunt", 2001 => "Stun", _ => "num" };
        foreach (var effect in (string[])[first, "num", "num", "num", "num"])
            buff.effects.Add(new SingleBuffEffect(buff, effect, 0, 0, 0));
        return buff;
    }

    /// <summary>Hides the statues, which only keep the battle from ending, from all skills.</summary>
    protected void HideStatues()
    {
        foreach (var statue in field.Battle.unitList)
            if (statue.Sneak)
                (statue.prepareing, statue.currentState, statue.onWall) = (true, UnitState.Come, true);
    }

    /// <summary>Casts a skill at an enemy ahead. Checks when he is first hit, his life at the end, and that the hero is free.</summary>
    protected void StrikesOneAhead(int skill, float seconds, double left, string args)
    {
        var enemy = field.Add(2, z: 4f);
        Cast(skill, [.. args.Split(' ').Select(double.Parse)]);
        var ticks = field.Until(() => enemy.HP < 1000);
        field.Ticks(300);
        Assert.Equal((SMEffect.Ticks(seconds), left, UnitState.Idle), (ticks, Math.Round(enemy.HP, 3), hero.currentState));
    }

    protected SkillEffect Cast(int id, params double[] args)
    {
        var effect = SkillEffect.Create(new SkillData { id = id, effectID = id, args = args }, hero)!;
        Assert.True(effect.CanUse());
        hero.ConjureSkillMandatory(effect);
        return effect;
    }

    protected static T Learn<T>(BattleUnit owner, params double[] args) where T : UnitSkill
    {
        var id = int.Parse(typeof(T).Name["UnitSkill".Length..]);
        owner.AddSkill(new SkillData { id = id, effectID = id, args = args });
        return owner.GetUnitSkill<T>()!;
    }

    protected static DamagePackage Attack(BattleUnit attacker, BattleUnit target, AttackType type = AttackType.Melee)
    {
        attacker.nowAttackType = type;
        var blow = new DamagePackage(attacker);
        attacker.events.Raise(Ev.Attack, blow, target);
        BattleCore.HandlePackage(target, blow);
        return blow;
    }
}
