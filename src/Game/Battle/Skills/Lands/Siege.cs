namespace Quillmark;

/// <summary>
/// The player attacks the enemy's gate with a ram, which rolls at it by itself. The enemies stay before the gate and hold the ram up. On
/// the walls imps lift pots, light them and throw them at the ram or at the player's wall; a pot that is shot while it burns bursts over
/// the enemies. When the gate has fallen, the boss comes out and fights the ram. This file has the ram and the gate, Siege.Pots.cs the
/// pots, Siege.Bosses.cs the bosses.
/// </summary>
public sealed partial class UnitSkill4020 : Land
{
    // Indexes of the row's numbers, in percent but for the first

    /// <summary>Seconds until the next ram comes.</summary>
    const int NextRam = 0;

    /// <summary>
    /// The progress toward the boss for a blow at the gate; a blow's damage to a boss and to other enemies; and the damage to the wall when
    /// a boss pushes the ram into it.
    /// </summary>
    const int OfGate = 1, OfBoss = 2, OfOthers = 3, OfWall = 4;

    /// <summary>A pot's damage to the wall and to the ram.</summary>
    const int PotOfWall = 5, PotOfRam = 6;

    /// <summary>The damage of a bursting pot to the enemies below and to a boss, and the progress toward the boss for it.</summary>
    const int PotOfOthers = 7, PotOfBoss = 8, PotOfGate = 9;

    const int Ram = 4201, Carpenter = 4202, Ruins = 4205;

    /// <summary>The gate's rows in Data/Monsters, from whole to nearly broken.</summary>
    static readonly int[] gates = [4020, 4203, 4204];

    const float Home = 11f, Front = -11f, Length = 2f, HalfWidth = 1.5f;

    /// <summary>The ram's speed, the seconds in which it gets that fast, and its speed after a blow.</summary>
    const float Pace = 2.6f, Sluggish = 1.2f, Rebound = -7f;

    /// <summary>
    /// The speed from which on enemies can't stop the ram, how much each of them slows it down, the speed of a ram that is held up, and its
    /// speed to the side, toward a boss.
    /// </summary>
    const float Unstoppable = 2f, Drag = 1.4f, Pushed = -0.4f, Turning = 3f;

    /// <summary>Where enemies have come through the gate, and how far down the field the garrison goes.</summary>
    const float Threshold = Front + 1f, Line = -1f;

    /// <summary>The speed at which the crew runs home when the ram is lost.</summary>
    const float Flees = 7f;

    /// <summary>The places of the crew, relative to the ram.</summary>
    static readonly Vector3[] places = [new(2.8f, 0f, -0.8f), new(2.8f, 0f, 0.8f), new(1f, 0f, -2.2f), new(1f, 0f, 2.2f)];

    protected override bool IsTarget => false;

    readonly List<BattleUnit> crew = [];
    Countdown next;
    BattleUnit? ram;
    Particle? dust, fire;
    float speed;

    bool IsOpen => Battle.Progress >= Battle.progressNeed;

    protected override void Begin()
    {
        next.Set(0.1f);
        // Nobody fights behind the gate, where the player can't see him.
        Battle.t_InScreenLine.Position = new Vector3(Threshold, 0f, 0f);
        AtEnd(() =>
        {
            if (ram is { IsDead: false })
                ram.RemoveDirectly();
        });
        On(Ev.TimeUpdate, Step);
        On(Ev.TimeUpdate, Defend);
        ForEveryEnemy(unit =>
        {
            if (unit is { isBoss: false, onWall: false })
                unit.SetAI(new Garrison(unit.ai));
        });
        WhenAimed(TakeShot);
        WhenCovered(throwers, static thrower => thrower.Imp, static thrower => thrower.Burst());
    }

    protected override LandNews? Situation => next.IsRunning && crew.Count > 0 ? "ramLost"
        : IsOpen && Battle.boss == null ? new LandNews("gateFallen", IsGood: true) : NewsOfBoss;

    void Step()
    {
        ShowGate();
        if (ram is { IsDead: true })
        {
            Show("Siege_Wreck", ram.position);
            ram.modelPoints?.Break();
            LoseRam();
            next.Set(Sec(NextRam));
        }
        if (next.Ends())
            Launch();
        if (ram == null)
        {
            Flee();
            return;
        }
        if (IsHeldUp())
            speed = Pushed;
        else if (!isWrestling)
            speed += (Pace - speed) * BattleConst.deltaTime2 / Sluggish;
        Roll();
        fire!.IsShown = ram.HPPct < 0.7;
    }

    /// <summary>Shows the gate more damaged with each third of the progress, and at last its ruins.</summary>
    void ShowGate()
    {
        var look = IsOpen ? Ruins : gates[(int)(Battle.Progress / Battle.progressNeed * gates.Length)];
        if (Thing?.armyID == look)
            return;
        if (Thing != null)
        {
            Show("Land_Crash", Place);
            Thing.modelPoints?.Break();
        }
        ReplaceThing(look, new Vector3(Front, 0f, 0f));
    }

    void Launch()
    {
        ram = Summon(Ram, new Vector3(Home, 0f, 0f), Arrival.Regardless, change: static data => data.unitType = UnitType.Building);
        if (ram == null)
            return;
        // It does nothing. With a puppet's AI it would be drawn as one: small, and beside its crew.
        ram.SetAI(new UnitAIController());
        // Some of the last ram's crew may still be on their way home.
        foreach (var man in crew)
            TakeAway(man);
        crew.Clear();
        foreach (var place in places)
        {
            var man = Put(Carpenter, ram.position + place);
            man.SetAI(new FoolishAI());
            man.transform.rotation = ram.transform.rotation;
            crew.Add(man);
        }
        speed = 0f;
        (dust, fire) = (Show("Land_Dust", ram, seconds: Endless), Show("Land_Burning", ram, seconds: Endless));
    }

    void LoseRam()
    {
        dust?.Delete();
        fire?.Delete();
        (ram, isWrestling) = (null, false);
    }

    void Flee()
    {
        for (var i = crew.Count - 1; i >= 0; i--)
        {
            var man = crew[i];
            man.TargetForward = -Onward;
            man.transform.position -= Onward * Flees * BattleConst.deltaTime2;
            if (man.currentState != UnitState.Move)
                man.ChangeCurrentState(UnitState.Move, -1, true);
            if (man.position.X < Home)
                continue;
            TakeAway(man);
            crew.RemoveAt(i);
        }
    }

    /// <summary>Lets the ram hit the enemies, the boss or the gate in front of it. Returns whether an enemy holds it up.</summary>
    bool IsHeldUp()
    {
        foreach (var enemy in Enemies)
        {
            if (enemy.isBoss)
            {
                if (IsOpen)
                    Charge(enemy);
                continue;
            }
            var (ahead, aside) = (ram!.position.X - enemy.position.X, enemy.position.Z - ram.position.Z);
            if (ahead < 0f || ahead > Length + enemy.bodyRadius || MathF.Abs(aside) > HalfWidth + enemy.bodyRadius)
                continue;
            if (speed < Unstoppable)
                return true;
            speed -= Drag * enemy.bodyRadius;
            Wound(enemy, Pct(OfOthers));
            Push(enemy, Onward + Vector3.UnitZ * (aside < 0f ? -1.5f : 1.5f), 4f, 0.4f);
        }
        if (!IsOpen && speed > 0f && ram!.position.X < Front + Length * 2f)
        {
            Battle.Progress += Battle.progressNeed * Pct(OfGate);
            Knock(Place);
        }
        return false;
    }

    /// <summary>Makes the ram jump back from a blow, and the crew cheer.</summary>
    void Knock(Vector3 at)
    {
        speed = Rebound;
        Show("Land_Knock", (ram!.position + at) / 2f);
        Cheer();
    }

    void Cheer()
    {
        foreach (var man in crew)
            man.ChangeCurrentState(UnitState.Win, -1, true);
    }

    /// <summary>Moves the ram and its crew one tick forward.</summary>
    void Roll()
    {
        ref var place = ref ram!.transform.position;
        place += Onward * speed * BattleConst.deltaTime2;
        place.X = Math.Min(place.X, Home);
        for (var i = 0; i < crew.Count; i++)
        {
            crew[i].transform.position = place + places[i];
            var state = speed > 0f ? UnitState.Move : UnitState.Idle;
            if (speed >= Pushed && crew[i].currentState != state)
                crew[i].ChangeCurrentState(state, -1, true);
        }
    }

    /// <summary>The AI of enemies before the gate: they fight whoever comes near, but don't pursue heroes down the road.</summary>
    sealed class Garrison(UnitAIController mind) : UnitAIController
    {
        public override int JudgeAction()
        {
            if (Unit.position.X < Threshold)
                return ComeIn();
            var action = mind.JudgeAction();
            if (Unit.position.X < Line
                || action != Move && (action != Attack || Unit.targetUnit is not { } enemy || Unit.IsTargetInAttackRange(enemy)))
                return action;
            Unit.targetUnit = null;
            return Idle;
        }
    }
}
