namespace Quillmark;

/// <summary>
/// Of three lamps one burns at a time: a shot lights it and puts out the others. All enemies fly there instead of to the wall, and circle
/// around it until their dust has smothered it. Another shot spills the hot oil over them. In the dark they hit harder.
/// </summary>
public sealed class UnitSkill4015 : LandThing
{
    /// <summary>The radius in which enemies circle around a lamp, and in which its oil hits them.</summary>
    const float Near = 5.5f;

    /// <summary>Seconds that a full lamp burns, and that the oil must last for a lamp to be lit.</summary>
    const float Full = 9f, Least = 4f;

    /// <summary>The number of enemies that a boss counts for.</summary>
    const int BossDust = 5;

    /// <summary>The number of enemies around a lamp that is worth its oil.</summary>
    const int Swarm = 4;

    /// <summary>Seconds that a lamp must burn before a shot spills it, so that a tap too many does no harm.</summary>
    const float Steady = 1.2f;

    /// <summary>Index of the row's number: how much harder enemies hit while no lamp burns.</summary>
    const int Fury = 6;

    /// <summary>The share by which enemies are faster on their way to a light. In the dark it is a third of that.</summary>
    const float Haste = 0.9f;

    static readonly Vector3[] places = [new(-15.5f, 0f, 0f), new(-8f, 0f, -8.5f), new(-8f, 0f, 8.5f)];

    readonly float[] oil = [Full, Full, Full];
    readonly Particle?[] pilots = new Particle?[places.Length];

    /// <summary>The lamp that burns, or is to burn next. The first wave finds one burning, which shows what lamps do.</summary>
    int burning;
    float since;
    Particle? shine;

    /// <summary>The place of the burning lamp, if any.</summary>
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

    /// <summary>Whether a tap is meant for the lamp. As lamps are tall, a tap on the head hits the ground behind.</summary>
    static bool IsAt(Vector3 point, Vector3 lamp) => point.X - lamp.X is > -6f and < 1.2f && Math.Abs(point.Z - lamp.Z) < 1.6f;

    /// <summary>Refills the lamps that don't burn, and shows a small flame on those that can be lit.</summary>
    void Fill()
    {
        foreach (var moth in Enemies.OffWall)
            if (moth is { currentState: UnitState.Move, ai: Moth })
                Hurry(moth);
        // In the dark a sign shows which lamp to light.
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

    /// <summary>The AI of all enemies: they circle around a burning lamp, and use their own AI only in the dark.</summary>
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
