namespace Quillmark;

/// <summary>
/// At a ball all enemies wear masks and dance to the wall; a masked one suffers little until a shot of the player takes the mask off. Among
/// them dance harmless guests. One who reaches the wall brings a present, one who is shot becomes an enemy. A mask that is shot off hits
/// the next dancer, and unmasks an enemy or offends a guest. A boss is stunned when he is unmasked, and soon has a new mask.
/// </summary>
public sealed class UnitSkill4013 : Land
{
    const string Fiend = "masked_fiend";

    /// <summary>How far down the field the dance goes.</summary>
    const float End = 11f;

    /// <summary>
    /// Indexes of the row's numbers: seconds between two guests; the mana in a present, or what it heals the heroes; seconds until a boss
    /// has another mask; the damage by unmasking, to enemies and to a boss; then the units that an offended guest can become. Damage and
    /// healing are in percent of life.
    /// </summary>
    const int GuestEvery = 0, Mana = 1, Meal = 2, MaskEvery = 3, OfLife = 4, OfBoss = 5, FirstOffended = 6;

    /// <summary>The distance within which a tap is meant for a unit.</summary>
    const float Near = 3f;

    /// <summary>Seconds of a boss's fight in which he is still introduced.</summary>
    const float Introduction = 1.5f;

    readonly List<BattleUnit> guests = [];
    readonly List<BattleUnit> masked = [];
    Interval invitation, disguise;
    int couples, presents;
    bool isOffended;

    /// <summary>Seconds for which a boss has fought.</summary>
    float fought;

    protected override bool IsTheirs => true;

    /// <summary>
    /// One of two masked enemies side by side, or the enemy nearest to the wall, if the shot can't hit a guest. Otherwise a place where it
    /// does nothing.
    /// </summary>
    public override Vector3? Aim
    {
        get
        {
            float Worth(BattleUnit unit) => unit.position.X
                + (!masked.Contains(unit) ? 0f : Beside(unit) is not { } next ? 100f : guests.Contains(next) ? 60f : 110f);
            return Allies.ToList().Where(unit => !guests.Contains(unit) && !guests.Exists(guest => IsInTheWay(guest, unit)))
                .MaxBy(Worth)?.position ?? Gun with { Z = 30f };
        }
    }

    /// <summary>Shows how soon the boss has another mask.</summary>
    public override Brink BrinkOf(BattleUnit unit) =>
        new(unit.isBoss && !masked.Contains(unit) ? disguise.Share : 0f, "icon:mask/red/plain", IsThreat: true);

    public override LandLook LookOf(BattleUnit unit) => new() { IsPeaceful = guests.Contains(unit) };

    protected override void Begin()
    {
        (invitation, disguise) = (new Interval(Sec(GuestEvery)), new Interval(Sec(MaskEvery)));
        AtEnd(() => masked.ForEach(static unit => unit.modelPoints?.DressUp(null)));
        On(Battle.events, Ev.UnitCreate, unit =>
        {
            if (unit.camp == Side && unit.unitType != UnitType.Building && unit.armyID != id && !isOffended)
                Welcome(unit);
        });
        On(Ev.TimeUpdate, Pass);
        WhenAimed(point =>
        {
            if (Meant(point) is not { } unit || !IsMet(unit))
                return;
            if (guests.Remove(unit))
                Offend(unit);
            else
                Recognise(unit);
        });
        WhenCovered(masked, unit => IsMet(unit) ? unit : null, TakeOff);
    }

    /// <summary>Whether a unit's mask can be taken off yet. While a boss is introduced, nobody sees that he wears one.</summary>
    bool IsMet(BattleUnit unit) => !unit.isBoss || fought > Introduction;

    /// <summary>Returns the masked enemy or guest nearest to the tap.</summary>
    BattleUnit? Meant(Vector3 point)
    {
        float Away(BattleUnit unit) => BattleCore.GetDistance(unit.position, point) - unit.bodyRadius;
        return masked.Concat(guests).Where(unit => Away(unit) < Near).MinBy(Away);
    }

    /// <summary>Takes off an enemy's mask, which then hits the dancer beside it.</summary>
    void Recognise(BattleUnit unit)
    {
        var next = unit.isBoss ? null : Beside(unit);
        TakeOff(unit);
        if (next != null && guests.Remove(next))
            Offend(next);
        else if (next != null)
            TakeOff(next);
    }

    /// <summary>Returns the nearest dancer, if the unit's mask can reach it.</summary>
    BattleUnit? Beside(BattleUnit unit)
    {
        const float near = 3.5f;
        float Away(BattleUnit other) => BattleCore.GetDistance(other, unit);
        return masked.Concat(guests)
            .Where(other => other != unit && other is { prepareing: false, isBoss: false } && Away(other) < near).MinBy(Away);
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
        Point();
        foreach (var unit in masked.ToArray())
            if (unit.IsDead)
                masked.Remove(unit);
            else if (unit.position.X > End && unit.ai is Dancer)
                unit.SetAI(new NormalEnemyAI());
    }

    /// <summary>Shows a sign over the mask that is worth a shot: the boss's, else one of two side by side.</summary>
    void Point()
    {
        const string sign = "Land_Here";
        if (Boss is not { } boss)
        {
            Advise(masked.Find(unit => !unit.prepareing && Beside(unit) is { } next && masked.Contains(next))?.position, sign);
            return;
        }
        fought += BattleConst.deltaTime2;
        Hint(masked.Contains(boss) && IsMet(boss) ? boss.position : null, sign);
    }

    void Welcome(BattleUnit unit)
    {
        On(unit.events, Ev.Assault, _ => masked.Contains(unit));
        PutOn(unit);
    }

    void PutOn(BattleUnit unit)
    {
        masked.Add(unit);
        Force(unit, Buff(id));
        unit.modelPoints?.DressUp(Fiend);
        unit.SetAI(new Dancer(++couples % 2 * MathF.PI));
    }

    void TakeOff(BattleUnit unit)
    {
        masked.Remove(unit);
        Unbuff(unit, id);
        Show("Mask_Off", unit);
        unit.modelPoints?.DressUp(null);
        unit.SetAI(new NormalEnemyAI());
        Give(unit, Stun(1f));
        if (unit.isBoss)
        {
            disguise = new Interval(Sec(MaskEvery));
            Show("Mask_Surprise", unit);
        }
        if (unit.isBoss)
            WoundInFull(unit, Pct(OfBoss));
        else
            Wound(unit, Pct(OfLife));
    }

    void Invite()
    {
        var gate = Gate(3 + Battle.RandomRange(0, 7)).Position;
        if (Summon(id, gate, Arrival.Silent) is not { } guest)
            return;
        guests.Add(guest);
        guest.SetAI(new Dancer(++couples % 2 * MathF.PI));
        guest.SetPuppet();
    }

    /// <summary>Removes a guest who has reached the wall, whose present flies to the player.</summary>
    void Thank(BattleUnit guest)
    {
        guest.RemoveDirectly();
        if (Commander is not { } commander)
            return;
        var isMana = ++presents % 2 == 1;
        Throw("Mask_Present", guest.position, commander.theUnit, null, 14f, isMana ? "Mask_Mana" : "Mask_Meal", () =>
        {
            if (isMana)
            {
                commander.RecoverMana(false, Num(Mana), null);
                BattleUIManager.Instance?.ShowDamageLabel(Num(Mana), commander.theUnit.positionTop, LabelKind.Mana, false);
            }
            else
                foreach (var hero in Enemies)
                    Heal(hero, hero.MaxHP * Pct(Meal));
        });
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

/// <summary>The AI of dancers. All dance the same figure at a time; after each they stop and bow, which is the moment to aim.</summary>
public sealed class Dancer(float turn) : UnitAIController
{
    const float Figure = 7f, Bow = 1.6f, Floor = 8f;

    public override int JudgeAction()
    {
        if (Unit.prepareing)
            return ComeIn();
        var time = Battle.BattleTime % Figure;
        if (time > Figure - Bow)
            return Idle;
        var onward = BattleCore.GetForwardByCamp(Unit.camp);
        var (sin, cos) = MathF.SinCos(time * 2.4f + turn);
        var next = Unit.position + 3f * (((int)(Battle.BattleTime / Figure) % 3) switch
        {
            // Around each other, in waves, and two steps ahead with one back.
            0 => onward * 0.6f + new Vector3(cos, 0f, sin),
            1 => onward * 0.8f + new Vector3(0f, 0f, sin),
            _ => onward * (time % 1.8f < 1.3f ? 1f : -1f),
        });
        // Dancers stay where the player can see and tap them.
        Unit.Destination = next with { Z = Math.Clamp(next.Z, -Floor, Floor) };
        return Move;
    }
}
