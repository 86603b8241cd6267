namespace Quillmark;

// Casts that summon units near the caster.

/// <summary>Summons units to the caster's left and right in turn, farther and farther out.</summary>
public abstract class CallBesides(int slot, float call, float end, float apart = 3f, Arrival how = Arrival.Entering)
    : CallCast(slot, call, end, how, Smoke)
{
    protected override Vector3 Place(int index) => Beside(index, apart);
}
public sealed class SkillEffect3013() : CallBesides(slot: 1, call: 0.01f, end: 1.33f, how: Arrival.Entering | Arrival.Regardless);
public sealed class SkillEffect3015() : CallBesides(slot: 5, call: 4.5f, end: 4.66f, apart: 5f, Arrival.Entering | Arrival.Regardless);
public sealed class SkillEffect3027() : CallBesides(slot: 3, call: 1f, end: 1.8f);
public sealed class SkillEffect3033() : CallBesides(slot: 2, call: 0.5f, end: 1f);
public sealed class SkillEffect3037() : CallBesides(slot: 2, call: 0.6f, end: 0.83f);
public sealed class SkillEffect3040() : CallBesides(slot: 4, call: 0.6f, end: 1f);

/// <summary>Usable only when no unit of the summoned kind is left.</summary>
public sealed class SkillEffect3016() : CallBesides(slot: 4, call: 3.5f, end: 3.5f, apart: 5f, Arrival.Entering | Arrival.Regardless)
{
    public override bool CanUse() => !HasAlly(Int(0));
}

/// <summary>Summons once, then replaces the skill by another.</summary>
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

/// <summary>Summons all units at one point ahead of the caster.</summary>
public sealed class SkillEffect3035() : CallCast(slot: 3, call: 0.8f, end: 1f, smoke: Smoke)
{
    protected override Vector3 Place(int index) => Beside(ahead: 5f);
}

/// <summary>Summons units of two kinds at random.</summary>
public abstract class CallEither(float call, float end) : CallCast(slot: 1, call, end, smoke: Smoke)
{
    protected override int Count => Int(0);
    protected override int Kind => Int(1 + Battle.RandomRange(0, 2));

    protected override Vector3 Place(int index) => Beside(ahead: 3f);
    protected override Quaternion? Facing(int index) => master.transform.rotation;
    protected override void Land() { }
}
public sealed class SkillEffect3014() : CallEither(call: 1f, end: 1.33f);
public sealed class SkillEffect40() : CallEither(call: 2f, end: 2.16f)
{
    protected override void Puff(Vector3 place) => base.Puff(master.position);
}

/// <summary>Summons units in a column ahead of the caster.</summary>
public sealed class SkillEffect3001() : CallCast(slot: 1, call: 0.7f, end: 1.66f)
{
    protected override Vector3 Place(int index) => Beside(ahead: 5f * (index + 1));
    protected override Quaternion? Facing(int index) => master.transform.rotation;
    protected override void Welcome(BattleUnit unit) =>
        ShowHit("BOSS_LizardmanShamanElders_Skill02", unit.position, unit.transform.rotation);
}

/// <summary>Usable only while the target is within attack range.</summary>
public abstract class CallInFight() : CallCast(slot: 2, call: 0.7f, end: 1f)
{
    public override bool CanUse() => master.targetUnit is { } target && Gap(target) <= master.maxAttackRange;

    protected override Quaternion? Facing(int index) => master.transform.rotation;
    protected override void Begin() => ShowHit("xiaoguai_Summoner_Skill01", master.position, master.transform.rotation);
}

/// <summary>Summons at the caster's right.</summary>
public sealed class SkillEffect3006 : CallInFight
{
    protected override Vector3 Place(int index) => Beside(right: 5f);
}

/// <summary>Summons at the caster's left, ahead, right and behind, in turn.</summary>
public sealed class SkillEffect3007 : CallInFight
{
    protected override Vector3 Place(int index) =>
        master.transform.TransformPoint(Space.Rotate(Space.AngleAxis(90f * index, Vector3.UnitY), Vector3.UnitX * -5f));
}

/// <summary>Summons at two points, right and left. The units' deaths count for the stage's progress.</summary>
public sealed class SkillEffect3029() : CallCast(slot: 3, call: 1f, end: 1.66f, Arrival.Entering | Arrival.Counting, Smoke)
{
    protected override Vector3 Place(int index) => Beside(right: index % 2 == 0 ? 5f : -5f);
    protected override Quaternion? Facing(int index) => master.transform.rotation;
}

/// <summary>Hits the enemies in a circle ahead and summons units there.</summary>
public sealed class SkillEffect50 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(Beside(ahead: 5f), 5f);
    protected override float Warning => 2f;

    protected override Steps Act()
    {
        Play(1);
        ShowHit("xiaoguai_Gravedigger_Skill01", master);
        yield return At(Warning);
        var grave = Beside(ahead: 5f);
        foreach (var enemy in Struck)
            Strike(enemy, Pct(0));
        for (var i = 0; i < Int(1); i++)
            Summon(Int(2 + Battle.RandomRange(0, 2)), grave, Arrival.Counting);
        yield return At(2.66f);
    }
}

/// <summary>Summons all listed groups at once, each in the formation for its size.</summary>
public sealed class SkillEffect3 : SkillEffect
{
    public override void StartUp()
    {
        for (var kind = 0; kind < args.Length; kind += 2)
        {
            var count = kind + 1 < args.Length ? Num(kind + 1) : 1;
            var places = count >= 5 ? BattleConst.UnitPos5 : count >= 3 ? BattleConst.UnitPos3 : count >= 2 ? BattleConst.UnitPos2
                : BattleConst.UnitPos1;
            for (var i = 0; i < count; i++)
                Summon(Int(kind), master.transform.TransformPoint(places[i % places.Length]), facing: master.transform.rotation);
        }
        RemoveSelf();
    }
}
