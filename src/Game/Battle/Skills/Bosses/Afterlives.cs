namespace Quillmark;

// Bosses that leave a unit behind when they die, which is the boss meanwhile. They come back unless it is killed in time.

/// <summary>Leaves an egg on death, from which the boss hatches with its remaining hit points. It is kept for the next death.</summary>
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
                // The egg is still the boss, and has the boss's name.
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
        // Counts as arrived, since an egg can't walk onto the field.
        egg.prepareing = false;
        Battle.ReplaceBoss(egg);
        hatching.Set(Sec(1));
    }

    void Ripen()
    {
        // A fatal hit in this tick has already broken the egg.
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

/// <summary>Splits into parts that fight on. If one of them lives long enough, the owner is revived.</summary>
public abstract class Split : UnitSkill
{
    readonly List<(BattleUnit Unit, IBattleEventSystem Death)> parts = [];
    ActionTI? rebirth;

    /// <summary>Number of living parts.</summary>
    protected int left;

    public override void InitOK() => On(Ev.Dead, Fall);

    protected abstract int PartId { get; }
    protected abstract float Wait { get; }

    /// <summary>Number of parts for the current death; 0 for none.</summary>
    protected abstract int Pieces { get; }
    protected virtual Arrival How => Arrival.Regardless;
    protected virtual void Weaken(UnitData data) { }

    /// <summary>The share of the hit points with which the owner returns.</summary>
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

    /// <summary>Makes the first living part the boss.</summary>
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

/// <summary>The owner returns with a share of his hit points for each part left, and with a new shield. Lost parts stay lost.</summary>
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

/// <summary>The parts have a share of the owner's own values.</summary>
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
