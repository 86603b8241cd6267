namespace Quillmark;

// Lands where it is dark.

/// <summary>
/// Three great lamps, of which one burns at a time: a shot lights it, and puts out the others. All enemies fly there instead of to the wall, and
/// circle around it until their dust has smothered it. One more shot spills the hot oil over them. In the dark they are furious.
/// </summary>
public sealed class UnitSkill4015 : LandThing
{
    /// <summary>What is called near a lamp, and how far its oil reaches.</summary>
    const float Near = 5.5f;

    /// <summary>Seconds that the oil of a full lamp lasts, and how much is needed to light it.</summary>
    const float Full = 9f, Least = 4f;

    /// <summary>A boss smothers as much as so many others.</summary>
    const int BossDust = 5;

    /// <summary>So many around a lamp are worth its oil.</summary>
    const int Swarm = 4;

    /// <summary>A lamp has to burn for so long, and somebody to be near, before a shot spills it: one tap too many does no harm.</summary>
    const float Steady = 1.2f;

    /// <summary>The row's number: how much harder they strike where no lamp burns.</summary>
    const int Fury = 6;

    /// <summary>So much of their pace is added on their way to a light, and a third of it in the dark.</summary>
    const float Haste = 0.9f;

    static readonly Vector3[] places = [new(-15.5f, 0f, 0f), new(-8f, 0f, -8.5f), new(-8f, 0f, 8.5f)];

    readonly float[] oil = [Full, Full, Full];
    readonly Particle?[] pilots = new Particle?[places.Length];

    /// <summary>The one that burns, or is to be lit. The first wave finds one, and shows what it is for.</summary>
    int burning;
    float since;
    Particle? shine;

    /// <summary>Where everybody wants to be now.</summary>
    public Vector3? Light => Thing == null ? null : places[burning];

    public override bool IsRipe => Thing != null && (Dust >= Swarm || oil[burning] < 1.5f && Dust > 0);

    public override Vector3? Aim => Thing != null ? IsRipe && since > Steady ? places[burning] : null
        : Enemies.OffWall.Any() && Array.FindIndex(oil, static rest => rest >= Least) is >= 0 and var next ? places[next] : null;

    protected override float Start => 0.5f;

    Targets Moths => Enemies.OffWall.InCircle(places[burning], Near);

    int Dust
    {
        get
        {
            var dust = 0;
            foreach (var moth in Moths)
                dust += moth.isBoss ? BossDust : 1;
            return dust;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        On(Ev.TimeUpdate, Fill);
        ForEveryEnemy(unit =>
        {
            unit.SetAI(new Moth(this, unit.ai));
            On(unit.events, Ev.CauseDamagePct, (_, _) => Thing == null && !unit.isBoss ? Pct(Fury) : 0);
        });
        WhenAimed(TakeShot);
    }

    protected override Vector3? Choose() => oil[burning] > 0f ? places[burning] : null;

    protected override void Stand()
    {
        since += BattleConst.deltaTime2;
        shine ??= Show("Land_Shine", places[burning], seconds: Endless);
        oil[burning] -= BattleConst.deltaTime2 * (1f + Dust * (float)Num(2));
        if (oil[burning] > 0f)
            return;
        Show("Land_Smother", places[burning]);
        Clear();
    }

    protected override void Clear()
    {
        shine?.Delete();
        shine = null;
        base.Clear();
    }

    protected override void Suffer(MagicEffect card) => BeBroken();

    protected override void Break()
    {
        var near = Moths;
        Show("Land_Oil", places[burning]).Over(near.Area, 1.2f);
        foreach (var moth in near)
        {
            Wound(moth, Pct(3));
            Give(moth, Burn(3f).Worth(moth.MaxHP * Pct(4)));
        }
        oil[burning] = 0f;
    }

    void TakeShot(Vector3 point)
    {
        var lamp = Array.FindIndex(places, place => IsAt(point, place));
        if (lamp < 0)
            return;
        if (Thing != null && lamp == burning)
        {
            if (since > Steady && Dust > 0)
                BeBroken();
        }
        else if (oil[lamp] >= Least)
        {
            Clear();
            burning = lamp;
            since = 0f;
            Show("Land_Kindle", places[lamp]);
            Appear();
        }
    }

    /// <summary>It is tall: who taps at its head aims at the ground behind it.</summary>
    static bool IsAt(Vector3 point, Vector3 lamp) => point.X - lamp.X is > -6f and < 1.2f && Math.Abs(point.Z - lamp.Z) < 1.6f;

    /// <summary>Lamps that don't burn fill again. A small flame says which of them can be lit.</summary>
    void Fill()
    {
        foreach (var moth in Enemies.OffWall)
            if (moth is { currentState: UnitState.Move, ai: Moth })
                Hurry(moth);
        // In the dark a sign hangs over the one that is to be lit.
        Hint(Thing == null ? Aim : null);
        for (var lamp = 0; lamp < places.Length; lamp++)
        {
            var burns = Thing != null && lamp == burning;
            if (!burns)
                oil[lamp] = Math.Min(Full, oil[lamp] + BattleConst.deltaTime2 * Full / Sec(5));
            if (!burns && oil[lamp] >= Least)
                pilots[lamp] ??= Show("Land_Pilot", places[lamp], seconds: Endless);
            else
            {
                pilots[lamp]?.Delete();
                pilots[lamp] = null;
            }
        }
    }

    void Hurry(BattleUnit moth)
    {
        if (Light is { } light && BattleCore.GetDistance(moth.position, light) < Near)
            return;
        Hasten(moth, Thing == null ? Haste / 3f : Haste);
    }

    /// <summary>It circles around a light, and has a mind of its own only in the dark.</summary>
    sealed class Moth(UnitSkill4015 land, UnitAIController mind) : UnitAIController
    {
        const float Orbit = 2.4f, Ahead = 50f;

        public override int JudgeAction()
        {
            if (Unit.prepareing || land.Light is not { } light)
                return mind.JudgeAction();
            if (Unit.isBoss && HasSkillToCast())
                return Cast;
            var way = Space.Normalize((Unit.position - light) with { Y = 0f });
            Unit.Destination = light + Space.Rotate(Space.AngleAxis(Ahead, Vector3.UnitY), way) * (Orbit + Unit.bodyRadius);
            return Move;
        }
    }
}
