namespace Quillmark;

// Casts that summon units at the field's gates, in rings or in ranks.

/// <summary>Summons units at several gates in turn.</summary>
public abstract class CallAtGates(int slot, float call, float end, int first, int gates, Arrival how) : CallCast(slot, call, end, how)
{
    protected virtual int GateOf(int index) => first + index % gates;

    protected override Vector3 Place(int index) => Gate(GateOf(index)).Position;
    protected override Quaternion? Facing(int index) => Gate(GateOf(index)).Rotation;
}

/// <summary>The summoned units start with all layers of UnitSkill14.</summary>
public sealed class SkillEffect3002() : CallAtGates(slot: 2, call: 1f, end: 1.33f, first: 0, gates: 3, Arrival.Silent)
{
    protected override void Begin() => ShowCast("BOSS_LizardmanShamanElders_Skill01");
    protected override void Welcome(BattleUnit unit) => unit.GetUnitSkill<UnitSkill14>()?.TriggerEffect(-1);
}
public sealed class SkillEffect3003() : CallAtGates(slot: 2, call: 0.6f, end: 0.83f, first: 0, gates: 3, Arrival.Silent);
public sealed class SkillEffect3020() : CallAtGates(slot: 2, call: 1f, end: 1.33f, first: 8, gates: 2, Arrival.Entering)
{
    protected override void Welcome(BattleUnit unit) => ShowHit(Smoke, unit.position);
}

/// <summary>Summons units at the front gates and hides the caster.</summary>
public sealed class SkillEffect3008() : CallAtGates(slot: 1, call: 0.4f, end: 1f, first: 0, gates: 3, Arrival.Entering)
{
    const int Hiding = 18;

    protected override int GateOf(int index) => index < 3 ? index : 1;
    protected override void Close() => master.AddSkill(Hiding, 1);
}

/// <summary>Summons units at the rear gates and hides the caster behind one of them.</summary>
public sealed class SkillEffect3009 : SkillEffect
{
    const int FirstGate = 6, Gates = 4, Hiding = 18;

    protected override Steps Act()
    {
        Play(1, "BOSS_GoblinAssassinKing_Skill01");
        yield return At(0.6f);
        var called = new List<BattleUnit>();
        for (var i = 0; i < Int(1); i++)
        {
            var gate = Gate(FirstGate + i % Gates);
            if (Summon(Int(0), gate.Position, Arrival.Entering, gate.Rotation) is { } unit)
                called.Add(unit);
        }
        yield return At(1f);
        Commit();
        if (called.Count > 0)
            master.transform.position = called[Battle.RandomRange(0, called.Count)].position - Onward * 5f;
        if (Sibling<UnitSkill18>() is { } hiding)
            hiding.ReSneak();
        else
            master.AddSkill(Hiding, 1);
        yield return At(1.2f);
    }
}

/// <summary>Summons units in a ring around the caster.</summary>
public abstract class CallRing(int slot, float call, float end, float radius = 5f, string smoke = "BOSS_Lich_Skill02",
    Arrival how = Arrival.Silent)
    : CallCast(slot, call, end, how | Arrival.Entering | Arrival.Counting, smoke)
{
    protected override Vector3 Place(int index) => Around(index, Count, radius);
}

/// <summary>Summons units of two kinds at random.</summary>
public abstract class CallRingOfTwo(int slot, float call, float end) : CallRing(slot, call, end)
{
    protected override int Count => Int(0);
    protected override int Kind => Int(1 + Battle.RandomRange(0, 2));

    protected override void Land() { }
}
public sealed class SkillEffect1016() : CallRingOfTwo(slot: 4, call: 1f, end: 2f)
{
    protected override void Begin() => ShowCast("BOSS_Lich_come");
}
public sealed class SkillEffect3022() : CallRingOfTwo(slot: 1, call: 0.5f, end: 1.16f);
public sealed class SkillEffect3023() : CallRingOfTwo(slot: 1, call: 0.1f, end: 0.25f);
public sealed class SkillEffect3028() : CallRing(slot: 1, call: 1f, end: 1.5f, smoke: Smoke);

/// <summary>Summons a ring of units, and a shadow over the field that stays until the caster dies.</summary>
public sealed class SkillEffect3025() : CallRing(slot: 3, call: 1f, end: 1.7f, radius: 8f, how: Arrival.Regardless)
{
    protected override void Land() { }

    protected override void Begin()
    {
        AtEnd(Show("BOSS_Death_come", Vector3.Zero, seconds: Endless).Over(Enemies.Area).Delete);
        EndWithCaster();
    }

    /// <summary>Frees the caster, but keeps the effect for its shadow.</summary>
    protected override void Finish()
    {
        Commit();
        Release();
    }
}

/// <summary>Raises six tombstones around the middle of the field, one after another; then units rise at all of them.</summary>
public sealed class SkillEffect3026 : SkillEffect
{
    const int Guard = 515, Armour = 49, Stones = 6;
    const float Pause = 1.5f;

    public override bool CanUse() => !HasAlly(Guard);

    protected override Steps Act()
    {
        master.transform.position = Battle.t_Center.Position;
        master.transform.forward = Onward;
        FaceAhead();
        master.RemoveSkill(Armour);
        AtEnd(() => master.AddSkill(Armour, 1));
        Play(1);
        ShowCast("BOSS_Death_Skill01", seconds: Endless);
        var (places, rotation) = (Enumerable.Range(0, Stones).Select(i => Around(i, Stones, 8f)).ToArray(), master.transform.rotation);
        yield return At(0.1f);
        foreach (var place in places)
        {
            yield return After(Pause);
            ShowHit("BOSS_Lich_Skill02", place, rotation, Endless);
            ShowHit("TombstoneParticle", place, rotation, Endless);
        }
        Commit();
        foreach (var particle in actionParticles.Concat(hitParticles))
            particle.Delete();
        foreach (var place in places)
            for (var i = 0; i < Int(1); i++)
                Summon(Int(0), place, Arrival.Entering | Arrival.Regardless | Arrival.Counting, rotation);
        yield return Then(0.5f);
    }
}

/// <summary>Summons three ranks of units, and more at the caster's sides.</summary>
public sealed class SkillEffect3034 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        yield return At(1f);
        Commit();
        Rank(0, ahead: 5f);
        for (var i = 0; i < 2 * Int(3); i++)
            Summon(Int(2), Beside(right: i < Int(3) ? -5f : 5f));
        Rank(4, ahead: -5f);
        Rank(6, ahead: -8f);
        yield return At(1.33f);
    }

    void Rank(int kindAt, float ahead)
    {
        for (var i = 0; i < Int(kindAt + 1); i++)
            Summon(Int(kindAt), InRank(i, ahead));
    }
}

/// <summary>Summons two ranks of units, and more at the caster's sides.</summary>
public sealed class SkillEffect3049 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        yield return At(0.83f);
        ShowHit("BOSS_SkeletonKing_Skill01_1", master);
        var end = Then(1f);
        yield return Then(0.56f);
        Commit();
        for (var i = 0; i < Int(1); i++)
            Raise(Int(0), InRank(i, ahead: 5f));
        for (var i = 0; i < Int(3); i++)
            Raise(Int(2), Beside(right: i % 2 == 0 ? 5f : -5f));
        for (var i = 0; i < Int(5); i++)
            Raise(Int(4), InRank(i, ahead: -5f));
        yield return end;
    }

    void Raise(int kind, Vector3 place)
    {
        if (Summon(kind, place, Arrival.Entering | Arrival.Regardless) is { } unit)
            Show("BOSS_SkeletonKing_Skill01_2", unit);
    }
}
