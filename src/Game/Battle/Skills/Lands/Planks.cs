namespace Quillmark;

/// <summary>
/// A causeway of planks winds through a bog across the field. One shot cracks a plank, the next one breaks it: enemies on it sink, and
/// others wait behind the hole until the plank is back. Only the smallest ones swim. A boss stays on the planks, and throws one after the
/// other at the wall.
/// </summary>
public sealed class UnitSkill4014 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds until a plank is back; the damage to enemies and to a boss who sink; seconds between two
    /// planks that a boss throws, and the damage of one to the wall. Damage is in percent of life.
    /// </summary>
    const int Back = 0, OfOthers = 1, OfBoss = 2, ThrowEvery = 3, OfWall = 4;

    const int Whole = 4014;
    const string Cracked = "fen_plank_cracked";

    /// <summary>The bog's near and far shore.</summary>
    const float End = 2f, Shore = -16f;

    /// <summary>Half a plank's size, along the field and across it.</summary>
    const float Length = 1.5f, Width = 2.7f;

    /// <summary>Seconds for which an enemy sinks, and for which a boss is stuck.</summary>
    const float Sinks = 1.8f, Stuck = 4f;

    static readonly Vector3[] places =
        [new(-12.6f, 0f, -4.5f), new(-10f, 0f, -0.8f), new(-7.4f, 0f, 3f), new(-4.8f, 0f, 5f), new(-2.2f, 0f, 1.4f), new(0.4f, 0f, -2.4f)];

    readonly List<Plank> planks = [];
    readonly Dictionary<BattleUnit, float> sinking = [];
    Interval toss;

    /// <summary>The plank with the most enemies on it, from two on; among equals a cracked one.</summary>
    public override Vector3? Aim => planks.Where(plank => plank.IsThere && Crowd(plank) > 1f)
        .MaxBy(plank => Crowd(plank) + (plank.IsCracked ? 0.5f : 0f))?.Place;

    protected override void Begin()
    {
        toss = new Interval(Sec(ThrowEvery));
        AtEnd(planks.Clear);
        foreach (var place in places)
            planks.Add(new Plank(this, place));
        Divide(End, mind => new Walker(this, mind));
        On(Ev.TimeUpdate, Step);
        WhenAimed(TakeShot);
        WhenCovered(planks, static plank => plank.IsThere ? plank.Look : null, Break);
    }

    public override LandLook LookOf(BattleUnit unit)
    {
        const float swims = 0.35f, deepest = 0.8f;
        if (sinking.TryGetValue(unit, out var since))
            return new() { Submerged = unit.isBoss ? 0.5f : MathF.Min(deepest, 0.2f + since / Sinks * deepest) };
        var isInBog = unit.position.X is > -14f and < End - 0.6f && !unit.canFly
            && !planks.Exists(plank => plank.IsThere && IsOn(plank, unit.position));
        return new() { Submerged = isInBog ? swims : 0f };
    }

    static bool IsOn(Plank plank, Vector3 place) =>
        MathF.Abs(place.X - plank.Place.X) < Length && MathF.Abs(place.Z - plank.Place.Z) < Width;

    float Crowd(Plank plank)
    {
        var crowd = 0f;
        foreach (var enemy in Enemies.OffWall)
            if (IsOn(plank, enemy.position) && !sinking.ContainsKey(enemy))
                crowd += enemy.isBoss ? 5f : 1f;
        return crowd;
    }

    /// <summary>Cracks or breaks the plank at the tap. A tap on a unit that stands there hits the ground behind the plank.</summary>
    void TakeShot(Vector3 point)
    {
        var near = planks.Find(plank => plank.IsThere && IsOn(plank, point))
            ?? planks.Find(plank => plank.IsThere && IsOn(plank, point + Vector3.UnitX * 1.6f));
        if (near == null)
            return;
        if (near.IsCracked)
            Break(near);
        else
            near.Crack();
    }

    void Break(Plank plank)
    {
        Show("Fen_Break", plank.Place);
        foreach (var enemy in Enemies.OffWall)
            if (IsOn(plank, enemy.position) && enemy.ai is Walker && sinking.TryAdd(enemy, 0f))
            {
                enemy.actionNum = UnitAIController.Nothing;
                // The animation of this state waves its arms.
                enemy.ChangeCurrentState(UnitState.Win, -1, true);
                if (enemy.isBoss)
                {
                    Expose(enemy, id, Stuck);
                    WoundInFull(enemy, Pct(OfBoss));
                }
            }
        plank.Sink();
    }

    void Step()
    {
        foreach (var plank in planks)
            plank.Wait();
        foreach (var (unit, since) in sinking.ToArray())
        {
            sinking[unit] = since + BattleConst.deltaTime2;
            if (unit.IsDead || since > (unit.isBoss ? Stuck : Sinks))
                ComeOut(unit);
        }
        if (Boss is { } boss && !sinking.ContainsKey(boss) && toss.Strikes())
            Toss(boss);
    }

    /// <summary>Hurts a unit that has sunk. If it survives, it is back on the far shore.</summary>
    void ComeOut(BattleUnit unit)
    {
        sinking.Remove(unit);
        if (unit.IsDead || unit.isBoss)
            return;
        Show("Fen_Gulp", unit.position);
        Wound(unit, Pct(OfOthers));
        if (unit.deathTrigger)
            return;
        unit.transform.position = new Vector3(Shore, unit.groundY, unit.position.Z);
        unit.ChangeCurrentState(UnitState.Idle, -1, true);
    }

    /// <summary>Makes the boss throw a plank at the wall, the one farthest from him.</summary>
    void Toss(BattleUnit boss)
    {
        float Away(Plank plank) => BattleCore.GetDistance(plank.Place, boss.position);
        if (planks.Where(plank => plank.IsThere && Away(plank) > Length * 2f).MaxBy(Away) is not { } torn)
            return;
        Show("Fen_Break", torn.Place);
        torn.Sink();
        boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        Throw("Fen_Plank", boss.position + Vector3.UnitY * 4f, master, null, 22f, "Fen_Crash", () => Breach(Pct(OfWall)));
    }

    sealed class Plank(UnitSkill4014 land, Vector3 place)
    {
        Countdown back;

        public Vector3 Place => place;
        public BattleUnit? Look { get; private set; } = land.Lay(Whole, place);
        public bool IsCracked { get; private set; }
        public bool IsThere => Look != null;

        public void Crack()
        {
            IsCracked = true;
            land.Show("Fen_Crack", place);
            Look!.modelPoints?.DressUp(Cracked);
        }

        public void Sink()
        {
            Look!.modelPoints?.Break();
            land.TakeAway(Look);
            (Look, IsCracked) = (null, false);
            back.Set(land.Sec(Back));
        }

        public void Wait()
        {
            if (!back.Ends())
                return;
            Look = land.Lay(Whole, place);
            land.Show("Fen_Float", place);
        }
    }

    /// <summary>
    /// The AI of enemies on the causeway: they go from plank to plank, and wait if the next one is missing. On the near shore they use
    /// their own AI.
    /// </summary>
    sealed class Walker(UnitSkill4014 land, UnitAIController mind) : UnitAIController
    {
        /// <summary>How far ahead the next plank must be, and up to which radius units swim.</summary>
        const float Step = 0.7f, Small = 0.5f;

        public override int JudgeAction()
        {
            if (Unit.prepareing || land.planks.Count == 0 || Unit.position.X > End)
                return mind.JudgeAction();
            if (land.sinking.ContainsKey(Unit))
                return Nothing;
            var next = land.planks.Find(plank => plank.Place.X > Unit.position.X + Step);
            if (Unit.isBoss && (next == null || next == land.planks[^1]))
                return HasSkillToCast() ? Cast : Idle;
            if (Unit.bodyRadius > Small && next is { IsThere: false })
                // The unit can still shoot from here.
                return OnTheSpot(mind.JudgeAction());
            Unit.Destination = next != null && Unit.bodyRadius > Small ? next.Place : Unit.position + Vector3.UnitX * 4f;
            return Move;
        }
    }
}
