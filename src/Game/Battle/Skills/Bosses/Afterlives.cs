namespace Quillmark;

// Bosses that don't stay dead: something of theirs lives on and is the boss meanwhile. Who destroys it in time has won.

/// <summary>An egg. It hatches with the hit points that it has left, and waits unseen for the next time.</summary>
public abstract class Egg : UnitSkill
{
    BattleUnit? egg;
    Countdown hatching;
    IBattleEventSystem? clock, death;

    public override void InitOK() => On(Ev.Dead, Leave);

    protected abstract int EggId { get; }

    protected virtual void Fill(UnitData data) { }

    void Leave()
    {
        if (!master.IsCanReborn)
            return;
        if (egg != null)
            egg.ComeBack();
        else if (Summon(EggId, master.position, Arrival.Regardless | Arrival.Rewarding, master.transform.rotation,
            change: data =>
            {
                // Above all she is still the boss.
                data.name = master.unitName;
                Fill(data);
            }) is { } laid)
        {
            egg = laid;
            egg.SetAI(new FoolishAI());
            Show("Way_egg", egg, seconds: Sec(1));
            clock = egg.events.On(Ev.TimeUpdate, Ripen);
            death = egg.events.On(Ev.Dead, Break);
        }
        else
            return;
        // Wherever it lies: it can't come nearer.
        egg.prepareing = false;
        Battle.ReplaceBoss(egg);
        hatching.Set(Sec(1));
    }

    void Ripen()
    {
        // A deadly hit in this very tick has broken it.
        if (!hatching.Ends() || egg!.deathTrigger)
            return;
        egg.Disappear();
        Battle.RebornTheUnit(master, master, false, egg.HP);
        Battle.ReplaceBoss(master);
    }

    void Break()
    {
        egg!.events.Off(Ev.TimeUpdate, clock);
        egg.events.Off(Ev.Dead, death);
        egg = null;
    }
}

public sealed class UnitSkill31 : Egg
{
    protected override int EggId => 311;
    protected override void Fill(UnitData data) => data.hp = master.MaxHP * Pct(0);
}

public sealed class UnitSkill53 : Egg
{
    protected override int EggId => Int(0);
}

/// <summary>It falls to pieces that fight on. If one of them lasts long enough, it stands again.</summary>
public abstract class Split : UnitSkill
{
    readonly List<(BattleUnit Unit, IBattleEventSystem Death)> parts = [];
    ActionTI? rebirth;

    /// <summary>Parts that still live.</summary>
    protected int left;

    public override void InitOK() => On(Ev.Dead, Fall);

    protected abstract int PartId { get; }
    protected abstract float Wait { get; }

    /// <summary>Into how many it falls this time; 0 for none.</summary>
    protected abstract int Pieces { get; }
    protected virtual Arrival How => Arrival.Regardless;
    protected virtual void Weaken(UnitData data) { }

    /// <summary>The share of the hit points with which it returns.</summary>
    protected virtual double Strength => 1;
    protected virtual void Stand() { }
    protected virtual void Vanish(BattleUnit part) { }

    void Fall()
    {
        parts.Clear();
        var pieces = Pieces;
        for (var i = 0; i < pieces; i++)
            if (Summon(PartId, Around(i, pieces, 1f), How, change: Weaken) is { } part)
                parts.Add((part, part.events.On(Ev.Dead, SmallDead)));
        if (parts.Count == 0)
            return;
        left = parts.Count;
        ReplaceBoss();
        rebirth = In(Wait, TimeUpToReborn);
    }

    /// <summary>The first that lives is the boss now.</summary>
    public void ReplaceBoss()
    {
        if (Battle.boss is { IsDead: true } && parts.Find(static part => !part.Unit.IsDead).Unit is { } next)
            Battle.ReplaceBoss(next);
    }

    public void SmallDead()
    {
        if (--left > 0)
        {
            ReplaceBoss();
            return;
        }
        foreach (var (unit, death) in parts)
            unit.events.Off(Ev.Dead, death);
        if (rebirth != null)
            rebirth.delete = true;
    }

    public void TimeUpToReborn()
    {
        if (left <= 0)
            return;
        Battle.RebornTheUnit(master, master, true, Strength);
        Battle.ReplaceBoss(master);
        Stand();
        foreach (var (unit, _) in parts)
            if (!unit.IsDead)
            {
                Vanish(unit);
                unit.RemoveDirectly();
            }
    }
}

/// <summary>Each lost part weakens it for good; what stands up again has a fresh shield.</summary>
public sealed class UnitSkill51 : Split
{
    const int ShieldSkill = 16;

    protected override int PartId => Int(1);
    protected override float Wait => Sec(2);
    protected override int Pieces => master.IsCanReborn ? left : 0;
    protected override Arrival How => Arrival.Regardless | Arrival.Counting;
    protected override double Strength => (double)left / Int(0);

    public override void InitOK()
    {
        left = Int(0);
        base.InitOK();
    }

    protected override void Stand()
    {
        master.RemoveSkill(ShieldSkill);
        master.AddSkill(ShieldSkill, 1);
    }

    protected override void Vanish(BattleUnit part) => Show("xiaoguai_Skeleton_huanhun", part.position);
}

/// <summary>Its parts are weaker copies of itself.</summary>
public sealed class UnitSkill3048 : Split
{
    protected override int PartId => Int(0);
    protected override float Wait => Sec(3);

    protected override int Pieces => Int(1);

    protected override void Weaken(UnitData data)
    {
        (data.hp, data.atk) = (Pct(2) * master.MaxHP, master.ATK * Pct(2));
        (data.magicPower, data.dexterity) = (master.MagicPower * Pct(2), master.Dexterity * Pct(2));
    }
}
