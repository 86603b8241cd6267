namespace Quillmark;

// Casts that put others at the caster's side.

/// <summary>To his left and right in turn, farther and farther out.</summary>
public abstract class CallBesides(int slot, float call, float end, float apart = 3f, Arrival how = Arrival.Entering) : SkillEffect
{
    protected const string Smoke = "BOSS_GoblinGuard_zhaohuan";

    protected override Steps Act()
    {
        Play(slot);
        yield return At(call);
        Commit();
        for (var i = 0; i < Int(1); i++)
        {
            var place = Beside(i, apart);
            Summon(Int(0), place, how);
            ShowHit(Smoke, place);
        }
        yield return At(end);
        HandOver();
    }

    protected virtual void HandOver() { }
}
public sealed class SkillEffect3013() : CallBesides(slot: 1, call: 0.01f, end: 1.33f, how: Arrival.Entering | Arrival.Regardless);
public sealed class SkillEffect3015() : CallBesides(slot: 5, call: 4.5f, end: 4.66f, apart: 5f, Arrival.Entering | Arrival.Regardless);
public sealed class SkillEffect3027() : CallBesides(slot: 3, call: 1f, end: 1.8f);
public sealed class SkillEffect3033() : CallBesides(slot: 2, call: 0.5f, end: 1f);
public sealed class SkillEffect3037() : CallBesides(slot: 2, call: 0.6f, end: 0.83f);
public sealed class SkillEffect3040() : CallBesides(slot: 4, call: 0.6f, end: 1f);

/// <summary>Only when the last of them are gone.</summary>
public sealed class SkillEffect3016() : CallBesides(slot: 4, call: 3.5f, end: 3.5f, apart: 5f, Arrival.Entering | Arrival.Regardless)
{
    public override bool CanUse()
    {
        foreach (var ally in Allies)
            if (ally.armyID == Int(0))
                return false;
        return true;
    }
}

/// <summary>Once; then another skill takes its place.</summary>
public abstract class CallOnce() : CallBesides(slot: 1, call: 1f, end: 1.66f)
{
    protected override void HandOver()
    {
        master.RemoveSkill(id);
        master.AddSkill(Int(2), 1);
    }
}
public sealed class SkillEffect3017 : CallOnce;
public sealed class SkillEffect3018 : CallOnce;
public sealed class SkillEffect3019 : CallOnce;

/// <summary>All on one point ahead.</summary>
public sealed class SkillEffect3035 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        yield return At(0.8f);
        Commit();
        for (var i = 0; i < Int(1); i++)
        {
            Summon(Int(0), Beside(ahead: 5f));
            ShowHit("BOSS_GoblinGuard_zhaohuan", Beside(ahead: 5f));
        }
        yield return At(1f);
    }
}

/// <summary>Of two kinds, as luck will have it.</summary>
public abstract class CallEither(float call, float end) : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        yield return At(call);
        for (var i = 0; i < Int(0); i++)
        {
            Summon(Int(1 + Battle.RandomRange(0, 2)), Beside(ahead: 3f), facing: master.transform.rotation);
            ShowHit("BOSS_GoblinGuard_zhaohuan", SmokePlace);
        }
        yield return At(end);
    }

    protected virtual Vector3 SmokePlace => Beside(ahead: 3f);
}
public sealed class SkillEffect3014() : CallEither(call: 1f, end: 1.33f);
public sealed class SkillEffect40() : CallEither(call: 2f, end: 2.16f)
{
    protected override Vector3 SmokePlace => master.position;
}

/// <summary>A blow to the ground: it hurts, and some rise out of it.</summary>
public sealed class SkillEffect50 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        ShowHit("xiaoguai_Gravedigger_Skill01", master);
        yield return At(2f);
        var grave = Beside(ahead: 5f);
        foreach (var enemy in Enemies.InCircle(grave, 5f))
            Strike(enemy, Pct(0));
        for (var i = 0; i < Int(1); i++)
            Summon(Int(2 + Battle.RandomRange(0, 2)), grave, Arrival.Counting);
        yield return At(2.66f);
    }
}

/// <summary>A listed group at once, in the pattern for its size.</summary>
public sealed class SkillEffect3 : SkillEffect
{
    public override void StartUp()
    {
        for (var kind = 0; kind < args.Length; kind += 2)
        {
            var count = kind + 1 < args.Length ? Num(kind + 1) : 1;
            var places = count >= 5 ? BattleConst.UnitPos5 : count >= 3 ? BattleConst.UnitPos3 : count >= 2 ? BattleConst.UnitPos2 : BattleConst.UnitPos1;
            for (var i = 0; i < count; i++)
                Summon(Int(kind), master.transform.TransformPoint(places[i % places.Length]), facing: master.transform.rotation);
        }
        RemoveSelf();
    }
}

/// <summary>A column ahead.</summary>
public sealed class SkillEffect3001 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        yield return At(0.7f);
        for (var i = 1; i <= Int(1); i++)
            if (Summon(Int(0), Beside(ahead: 5f * i), facing: master.transform.rotation) is { } unit)
                ShowHit("BOSS_LizardmanShamanElders_Skill02", unit.position, unit.transform.rotation);
        Commit();
        yield return At(1.66f);
    }
}

/// <summary>Help in a fight, when the enemy is within reach.</summary>
public abstract class CallInFight : SkillEffect
{
    public override bool CanUse() => master.targetUnit is { } target && Gap(target) <= master.maxAttackRange;

    protected override Steps Act()
    {
        Play(2);
        ShowHit("xiaoguai_Summoner_Skill01", master.position, master.transform.rotation);
        yield return At(0.7f);
        Commit();
        for (var i = 0; i < Int(1); i++)
            Summon(Int(0), Place(i), facing: master.transform.rotation);
        yield return At(1f);
    }

    protected abstract Vector3 Place(int index);
}

/// <summary>At his right hand.</summary>
public sealed class SkillEffect3006 : CallInFight
{
    protected override Vector3 Place(int index) => Beside(right: 5f);
}

/// <summary>On all four sides: left, ahead, right, behind.</summary>
public sealed class SkillEffect3007 : CallInFight
{
    protected override Vector3 Place(int index) =>
        master.transform.TransformPoint(Space.Rotate(Space.AngleAxis(90f * index, Vector3.UnitY), Vector3.UnitX * -5f));
}

/// <summary>On two points, right and left. They count like any other monster.</summary>
public sealed class SkillEffect3029 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        yield return At(1f);
        Commit();
        for (var i = 0; i < Int(1); i++)
        {
            var place = Beside(right: i % 2 == 0 ? 5f : -5f);
            Summon(Int(0), place, Arrival.Entering | Arrival.Counting, master.transform.rotation);
            ShowHit("BOSS_GoblinGuard_zhaohuan", place);
        }
        yield return At(1.66f);
    }
}
