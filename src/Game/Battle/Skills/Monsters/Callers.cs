namespace Quillmark;

// Monsters that keep summoning units as long as they live.

/// <summary>Summons a unit of a random kind at each of the four rear gates.</summary>
public abstract class GateCaller() : Pulse(secondsAt: 0)
{
    const int FirstGate = 6, Gates = 4;

    public override void DoEffect()
    {
        if (args.Length < 2)
            return;
        for (var gate = FirstGate; gate < FirstGate + Gates; gate++)
        {
            var kind = OneFrom(1);
            var place = Gate(gate);
            if (Summon(kind, place.Position, Arrival.Entering, place.Rotation, change: Prepare) is { } unit)
                Welcome(unit);
        }
    }

    protected virtual void Prepare(UnitData data) { }
    protected virtual void Welcome(BattleUnit unit) { }
}
public sealed class UnitSkill3010 : GateCaller;

/// <summary>The units enter with an explosion.</summary>
public sealed class UnitSkill3011 : GateCaller
{
    protected override void Prepare(UnitData data) => data.debutSkill = BattleCore.GetSkillData(1009, 1);
    protected override void Welcome(BattleUnit unit) => Show("BOSS_TheCoreOfTheFlame_skill01", unit);
}

/// <summary>Summons units in a ring around the owner.</summary>
public sealed class UnitSkill3024() : Pulse(secondsAt: 2)
{
    public override void DoEffect()
    {
        for (var i = 0; i < Int(1); i++)
        {
            var aside = Space.Rotate(Space.AngleAxis(360f / Int(1) * i, Vector3.UnitY), Vector3.UnitX);
            Summon(Int(0), master.transform.TransformPoint(aside), Arrival.Entering, master.transform.rotation);
        }
    }
}

/// <summary>Keeps guards on both sides of the place where the owner entered, and replaces those that have died.</summary>
public sealed class UnitSkill3032() : Pulse(secondsAt: 0)
{
    readonly List<BattleUnit> left = [], right = [];
    Vector3 leftPost, rightPost;

    public override void InitOK()
    {
        base.InitOK();
        pause.Fill();
        var aside = Space.Rotate(Space.AngleAxis(90f, Vector3.UnitY), Onward) * 6f;
        (leftPost, rightPost) = (master.position - aside, master.position + aside);
    }

    public override void DoEffect()
    {
        Fill(left, leftPost, Int(2) / 2);
        Fill(right, rightPost, Int(2) - Int(2) / 2);
    }

    void Fill(List<BattleUnit> guard, Vector3 post, int strength)
    {
        guard.RemoveAll(static unit => unit.IsDead);
        while (guard.Count < strength && Summon(Int(1), post, Arrival.Entering | Arrival.Regardless) is { } unit)
            guard.Add(unit);
    }
}

/// <summary>At low hit points the owner takes off, and SkillEffect3059 is ready at once.</summary>
public sealed class UnitSkill3058 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, _) =>
    {
        if (master.HPPct > Pct(0))
            return;
        master.canFly = true;
        master.ReduceSkillCD(3059, true, 1f);
        RemoveSelf();
    });
}
