namespace Quillmark;

/// <summary>
/// A ball. All come masked, and dance to the wall in figures; blades slide off a mask, until the player's hand takes it off. Among them dance
/// guests who mean no harm: one who reaches the wall leaves a present, one who is shot takes offence. A boss comes dressed like all others, and
/// dresses up again and again.
/// </summary>
public sealed class UnitSkill4013 : LandThing
{
    const string Fiend = "masked_fiend";

    /// <summary>Where the dance is over.</summary>
    const float End = 11f;

    /// <summary>Numbers: seconds between two guests, what one brings in mana and in percent of everybody's life, seconds between a boss's masks.</summary>
    const int GuestEvery = 0, Mana = 1, Meal = 2, MaskEvery = 3, FirstOffended = 4;

    readonly List<BattleUnit> guests = [];
    readonly List<BattleUnit> masked = [];
    Interval invitation, disguise;
    Particle? floor;
    int couples;
    bool isOffended;

    protected override bool IsTheirs => true;

    /// <summary>At two masks side by side, or the one nearest to the wall, if no guest dances before them; else he waits.</summary>
    public override Vector3? Aim
    {
        get
        {
            var (best, most) = (default(Vector3?), float.MinValue);
            foreach (var unit in Allies)
                if (!guests.Contains(unit) && !guests.Exists(guest => IsInTheWay(guest, unit))
                    && unit.position.X + (!masked.Contains(unit) ? 0f : Beside(unit) != null ? 110f : 100f) is var use && use > most)
                    (best, most) = (unit.position, use);
            return best ?? Gun with { Z = 30f };
        }
    }

    protected override void Begin()
    {
        base.Begin();
        (invitation, disguise) = (new Interval(Sec(GuestEvery)), new Interval(Sec(MaskEvery)));
        floor = Show("Mask_Ballroom", new Vector3(-4f, 0f, 0f), seconds: Endless).Over(Area.Circle(new Vector3(-4f, 0f, 0f), 11f), Endless);
        On(Battle.events, Ev.UnitCreate, unit =>
        {
            if (unit.camp == Side && unit.unitType != UnitType.Building && unit.armyID != id && !isOffended)
                Welcome(unit);
        });
        On(Ev.TimeUpdate, Pass);
    }

    public override void RemoveSelf()
    {
        base.RemoveSelf();
        floor?.Delete();
        foreach (var unit in masked.ToArray())
            TakeOff(unit);
    }

    /// <summary>Nothing stands here: everybody dances.</summary>
    protected override Vector3? Choose() => null;

    /// <summary>Somebody else with a mask, so near that the first one flies into his face.</summary>
    BattleUnit? Beside(BattleUnit unit)
    {
        const float Near = 3.5f;
        var (nearest, distance) = (default(BattleUnit), Near);
        foreach (var other in masked)
            if (other != unit && !other.prepareing && !other.isBoss && BattleCore.GetDistance(other, unit) is var near && near < distance)
                (nearest, distance) = (other, near);
        return nearest;
    }

    void Pass()
    {
        if (invitation.Strikes() && guests.Count < 6)
            Invite();
        for (var i = guests.Count - 1; i >= 0; i--)
            if (guests[i] is var guest && (guest.IsDead || guest.position.X > End))
            {
                guests.RemoveAt(i);
                if (!guest.IsDead)
                    Thank(guest);
            }
        if (Boss is { } boss && !masked.Contains(boss) && disguise.Strikes())
            PutOn(boss);
        foreach (var unit in masked.ToArray())
            if (unit.IsDead)
                masked.Remove(unit);
            else if (unit.position.X > End && unit.ai is Dancer)
                unit.SetAI(new NormalEnemyAI());
    }

    void Welcome(BattleUnit unit)
    {
        On(unit.events, Ev.WuDi, _ => masked.Contains(unit));
        On(unit.events, Ev.Assault, _ => masked.Contains(unit));
        On(unit.events, Ev.BeforeSufferDamage, (hit, _) =>
        {
            if (hit.source != Commander?.theUnit || !masked.Contains(unit) || IsShot(hit) && !IsAimed)
                return;
            hit.ignoreImmue = true;
            var next = Beside(unit);
            TakeOff(unit);
            if (next != null)
                TakeOff(next);
        });
        PutOn(unit);
    }

    static bool IsShot(DamagePackage hit) => (hit.damageTag & DamageTag.Bullet) != 0;

    void PutOn(BattleUnit unit)
    {
        masked.Add(unit);
        unit.modelPoints?.DressUp(Fiend);
        unit.SetAI(new Dancer(++couples % 2 * MathF.PI));
    }

    void TakeOff(BattleUnit unit)
    {
        masked.Remove(unit);
        Show("Mask_Off", unit);
        unit.modelPoints?.DressUp(null);
        unit.SetAI(new NormalEnemyAI());
        Give(unit, Stun(1f));
    }

    void Invite()
    {
        var gate = Gate(3 + Battle.RandomRange(0, 7)).Position;
        if (Summon(id, gate, Arrival.Silent) is not { } guest)
            return;
        guests.Add(guest);
        guest.SetAI(new Dancer(++couples % 2 * MathF.PI));
        guest.SetPuppet();
        guest.events.On(Ev.BeforeSufferDamage, (hit, _) =>
        {
            if (hit.source == Commander?.theUnit && IsShot(hit) && IsAimed && guests.Remove(guest))
                Offend(guest);
        });
    }

    void Thank(BattleUnit guest)
    {
        Show("Mask_Gift", guest.position);
        Commander?.RecoverMana(false, Num(Mana), null);
        foreach (var hero in Enemies)
            Heal(hero, hero.MaxHP * Pct(Meal));
        guest.RemoveDirectly();
    }

    void Offend(BattleUnit guest)
    {
        Show("Mask_Offence", guest.position);
        In(0.1f, () =>
        {
            if (guest.IsDead)
                return;
            guest.RemoveDirectly();
            isOffended = true;
            Summon(OneFrom(FirstOffended), guest.position, Arrival.Entering | Arrival.Counting);
            isOffended = false;
        });
    }
}

/// <summary>Dances in whatever figure the ball is at. After each all stop and bow, which is the moment to aim.</summary>
public sealed class Dancer(float turn) : UnitAIController
{
    const float Figure = 7f, Bow = 1.6f;

    public override int JudgeAction()
    {
        if (target.prepareing)
            return ComeIn();
        var time = Battle.BattleTime % Figure;
        if (time > Figure - Bow)
            return Idle;
        var onward = BattleCore.GetForwardByCamp(target.camp);
        var (sin, cos) = MathF.SinCos(time * 2.4f + turn);
        target.Destination = target.position + 3f * (((int)(Battle.BattleTime / Figure) % 3) switch
        {
            // Around each other, in waves, and two steps ahead with one back.
            0 => onward * 0.6f + new Vector3(cos, 0f, sin),
            1 => onward * 0.8f + new Vector3(0f, 0f, sin),
            _ => onward * (time % 1.8f < 1.3f ? 1f : -1f),
        });
        return Move;
    }
}
