namespace Quillmark;

/// <summary>
/// The enemies belong to two parties, red and gold, and march on both sides of a line. A unit that is shot blames the nearest one of the
/// other party, and all around them join in a brawl. The more of both colours there are, the more it hurts them; afterwards they make up.
/// This file has the units, Feud.Twins.cs their leaders.
/// </summary>
public sealed partial class UnitSkill4019 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: a brawl's damage to a unit for each opponent, and a twin's damage to the other twin and to the wall,
    /// in percent of life.
    /// </summary>
    const int OfLife = 0, OfTwin = 1, OfWall = 2;

    /// <summary>Where the way along the line begins and ends, and the distance from the line at both ends.</summary>
    const float Top = -24f, End = -1f, Far = 7f, Near = 1.3f;

    /// <summary>The share by which units are faster while they aren't in a brawl.</summary>
    const float InStep = 0.7f;

    /// <summary>
    /// How near a tap must be, how far away the unit can be whom another one blames, and how near others must be to join.
    /// </summary>
    const float Aimed = 2.6f, Blames = 5.5f, Joins = 4.2f;

    /// <summary>
    /// The rounds of a brawl, and seconds that each lasts; seconds for which its units can't be set against each other afterwards.
    /// </summary>
    const int Rounds = 3;
    const float Round = 0.45f, Peace = 4f;

    static readonly Vector4 redTint = new(1f, 0.6f, 0.55f, 1f), goldTint = new(1.15f, 1.05f, 0.6f, 1f);

    /// <summary>The gold party's outline is paler than gold, which would mark a unit as one to tap.</summary>
    static readonly Vector4 ofOthers = new(1f, 0.96f, 0.84f, 1f);

    readonly List<Brawl> brawls = [];

    sealed class Brawl(Vector3 place, Particle cloud)
    {
        public Vector3 Place => place;
        public Particle Cloud => cloud;
        public readonly List<Partisan> Fighters = [];
        public Interval Beat = new(Round);
        public float Age;
        public int Rounds;
    }

    /// <summary>
    /// The twin who is about to strike, or the unit whose brawl would do most harm. Otherwise the nearest enemy if it has passed the end of
    /// the line, or a place where the shot does nothing.
    /// </summary>
    public override Vector3? Aim
    {
        get
        {
            const int enough = 4;
            if (Boss != null)
                return striker?.position;
            int Worth(Partisan one) => Rival(one) is { } other ? Harm(Between(one, other)) : 0;
            return Free(Enemies).Where(one => Worth(one) >= enough).MaxBy(Worth) is { } best ? best.Unit.position
                : Enemies.Nearest(master) is { } nearest && nearest.position.X > End ? nearest.position : Gun with { Z = 30f };
        }
    }

    public override LandLook LookOf(BattleUnit unit) => new()
    {
        Size = unit.isBoss && unit == striker ? 1.2f : 1f, Party = unit.ai is Partisan one ? PartyOf(one.IsRed) : null,
    };

    static Vector4 PartyOf(bool isRed) => isRed ? Actor.Red : ofOthers;

    protected override void Begin()
    {
        ForEverybody(Enlist);
        On(Ev.TimeUpdate, Step);
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (dead == Battle.boss)
                FollowBoss();
        });
        WhenAimed(TakeShot);
    }

    void Enlist(BattleUnit unit)
    {
        if (unit.onWall)
            return;
        if (unit.camp == master.camp)
        {
            Keep(unit, new Guard(unit.ai, End));
            return;
        }
        // Both parties get the same number of units.
        var more = 0;
        foreach (var enemy in Enemies.WithComing)
            more += enemy.ai is Partisan one ? one.IsRed ? 1 : -1 : 0;
        var isRed = more <= 0;
        unit.SetAI(new Partisan(unit.ai, isRed));
        Dye(unit, isRed);
    }

    static void Dye(BattleUnit unit, bool isRed) => unit.modelPoints?.Tint(isRed ? redTint : goldTint, null, 6f);

    void Step()
    {
        for (var i = brawls.Count - 1; i >= 0; i--)
            if (Fight(brawls[i]))
                brawls.RemoveAt(i);
        if (Boss is { } boss)
            Duel(boss);
        // Units that aren't in a brawl march faster.
        foreach (var enemy in Enemies.OffWall)
            if (enemy is { isBoss: false, ai: Partisan { IsFree: true } } && enemy.position.X < End)
                Hasten(enemy, InStep);
        Advise(Aim is { Z: < 20f, X: < End } place ? place : null);
    }

    void TakeShot(Vector3 point)
    {
        if (Interrupt(point))
            return;
        // Taps on a unit's head hit the ground behind it.
        float Away(Partisan one) => Space.Length((point - one.Unit.position) with { Y = 0f } + Vector3.UnitX);
        if (Free(Enemies).Where(one => Away(one) < Aimed).MinBy(Away) is not { } struck)
            return;
        if (Rival(struck) is not { } rival)
        {
            Show("Feud_Who", struck.Unit);
            return;
        }
        var place = Between(struck, rival);
        Show("Feud_Slap", place);
        brawls.Add(new Brawl(place, Show("Feud_Cloud", place, seconds: Endless)));
    }

    /// <summary>Returns the units that can be drawn into a brawl.</summary>
    static IEnumerable<Partisan> Free(Targets among) => among.ToList()
        .Where(static unit => unit is { isBoss: false, prepareing: false, deathTrigger: false, ai: Partisan { IsFree: true } })
        .Select(static unit => (Partisan)unit.ai);

    /// <summary>Returns the unit that this one would blame.</summary>
    Partisan? Rival(Partisan one)
    {
        float Away(Partisan other) => BattleCore.GetDistance(other.Unit, one.Unit);
        return Free(Enemies).Where(other => other.IsRed != one.IsRed && Away(other) < Blames).MinBy(Away);
    }

    static Vector3 Between(Partisan one, Partisan other) => (one.Unit.position + other.Unit.position) with { Y = 0f } / 2f;

    /// <summary>Returns how many pairs of opponents a brawl at this place would have.</summary>
    int Harm(Vector3 place)
    {
        var free = Free(Enemies.InCircle(place, Joins)).ToList();
        var reds = free.Count(static one => one.IsRed);
        return reds * (free.Count - reds);
    }

    /// <summary>Advances a brawl, which units nearby join. Returns true when it is over.</summary>
    bool Fight(Brawl brawl)
    {
        foreach (var one in Free(Enemies.InCircle(brawl.Place, Joins)))
        {
            one.Brawl = brawl;
            brawl.Fighters.Add(one);
        }
        brawl.Age += BattleConst.deltaTime2;
        for (var i = 0; i < brawl.Fighters.Count; i++)
            Whirl(brawl.Fighters[i].Unit, brawl, i);
        if (!brawl.Beat.Strikes())
            return false;
        Show("Feud_Round", brawl.Place);
        foreach (var one in brawl.Fighters)
        {
            var against = brawl.Fighters.Count(other => other.IsRed != one.IsRed);
            Wound(one.Unit, Pct(OfLife) * against / Rounds);
            one.Unit.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        }
        brawl.Fighters.RemoveAll(static one => one.Unit.IsDead || one.Unit.deathTrigger);
        if (++brawl.Rounds < Rounds)
            return false;
        BreakUp(brawl);
        return true;
    }

    static void Whirl(BattleUnit unit, Brawl brawl, int index)
    {
        const float turns = 6f, hops = 9f;
        var (sin, cos) = MathF.SinCos(brawl.Age * turns + index * 2.4f);
        var place = brawl.Place + new Vector3(cos, 0f, sin) * (0.8f + index % 3 * 0.7f);
        var height = unit.groundY + MathF.Abs(MathF.Sin(brawl.Age * hops + index)) * 1.3f;
        unit.transform.position = Vector3.Lerp(unit.position, place with { Y = height }, 0.3f);
        unit.TargetForward = brawl.Place - unit.position;
    }

    /// <summary>Sends the survivors back to their sides, where they keep the peace for a while.</summary>
    void BreakUp(Brawl brawl)
    {
        brawl.Cloud.Delete();
        foreach (var one in brawl.Fighters)
        {
            one.MakeUp();
            one.Unit.transform.position.Y = one.Unit.groundY;
            Push(one.Unit, Vector3.UnitZ * one.Aside, 3f, 0.3f);
            Show("Feud_Peace", one.Unit);
        }
    }

    /// <summary>
    /// The AI of a party's unit: it walks on its side of the line, ever nearer to it. Past the end of the line its own AI takes over.
    /// </summary>
    sealed class Partisan(UnitAIController mind, bool isRed) : UnitAIController
    {
        float freeFrom;

        public Brawl? Brawl;
        public bool IsRed => isRed;
        public float Aside => isRed ? -1f : 1f;
        public bool IsFree => Brawl == null && BattleManager.Instance.BattleTime >= freeFrom;

        public void MakeUp() => (Brawl, freeFrom) = (null, BattleManager.Instance.BattleTime + Peace);

        public override int JudgeAction()
        {
            if (Brawl != null)
                return Nothing;
            if (Unit.prepareing || Unit.position.X > End)
                return mind.JudgeAction();
            if (Unit.isBoss)
                return OnTheSpot(mind.JudgeAction());
            var way = Math.Clamp((Unit.position.X - Top) / (End - Top), 0f, 1f);
            Unit.Destination = new Vector3(Unit.position.X + 4f, 0f, Aside * (Far + (Near - Far) * way));
            return Move;
        }
    }
}
