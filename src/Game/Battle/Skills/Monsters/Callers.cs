namespace Quillmark;

// Those who call others as long as they live.

/// <summary>One of several kinds through each of the four rear gates.</summary>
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

/// <summary>They come out of the fire, with a blast.</summary>
public sealed class UnitSkill3011 : GateCaller
{
    protected override void Prepare(UnitData data) => data.debutSkill = BattleCore.GetSkillData(1009, 1);
    protected override void Welcome(BattleUnit unit) => Show("BOSS_TheCoreOfTheFlame_skill01", unit);
}

/// <summary>A ring around itself.</summary>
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

/// <summary>Keeps a guard on both flanks of the place where it came, and fills the gaps.</summary>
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

/// <summary>Badly wounded it takes to the air, and its great cast is ready at once.</summary>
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
