namespace Quillmark;

/// <summary>
/// The last land turns the fight round: the enemy has a gate, and the player a ram. It takes its runs by itself; nobody comes down the
/// road, they stand before their gate and hold it up. What they fight with is fire: on their walls imps lift pots, light them and throw
/// them, at the ram or at the player's wall. Shot while it burns, a pot bursts over its own people. When the gate has fallen, the boss
/// comes out, and the siege goes on against him. This file has the ram and the gate, the others the pots, and what bosses do.
/// </summary>
public sealed partial class UnitSkill4020 : Land
{
    // The row's numbers, in percent but for the first.

    /// <summary>Seconds until there is another ram.</summary>
    const int NextRam = 0;

    /// <summary>
    /// What a blow of the ram's takes of the way to the boss, of his life and of others'; and what the wall loses by the ram.
    /// </summary>
    const int OfGate = 1, OfBoss = 2, OfOthers = 3, OfWall = 4;

    /// <summary>What a pot takes of the wall and of the ram.</summary>
    const int PotOfWall = 5, PotOfRam = 6;

    /// <summary>What one that bursts takes of whoever stands below, of a boss's life and of the way to him.</summary>
    const int PotOfOthers = 7, PotOfBoss = 8, PotOfGate = 9;

    const int Ram = 4201, Carpenter = 4202, Ruins = 4205;

    /// <summary>From whole to nearly through.</summary>
    static readonly int[] gates = [4020, 4203, 4204];

    const float Home = 11f, Front = -11f, Length = 2f, HalfWidth = 1.5f;

    /// <summary>Its people's pace, reached after so many seconds, and how it jumps back from a blow.</summary>
    const float Pace = 2.6f, Sluggish = 1.2f, Rebound = -7f;

    /// <summary>
    /// What is too fast to be held up, what a body takes of that, how fast it goes where it is held up, and sideways after a boss.
    /// </summary>
    const float Unstoppable = 2f, Drag = 1.4f, Pushed = -0.4f, Turning = 3f;

    /// <summary>The garrison goes no farther.</summary>
    const float Line = -1f;

    /// <summary>Its people run home when it is lost.</summary>
    const float Flees = 7f;

    /// <summary>Where its people walk, seen from it.</summary>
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

    /// <summary>The more it has suffered, the worse it looks.</summary>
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
        Become(look, new Vector3(Front, 0f, 0f));
    }

    void Launch()
    {
        ram = Summon(Ram, new Vector3(Home, 0f, 0f), Arrival.Regardless, change: static data => data.unitType = UnitType.Building);
        if (ram == null)
            return;
        ram.SetAI(new FoolishAI());
        // Some of the last one's people may still be on their way home.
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

    /// <summary>Whoever stands before it is thrown aside, or holds it up. The gate and a boss take its blow.</summary>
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

    /// <summary>It jumps back, and its people cheer.</summary>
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

    /// <summary>Its people go with it.</summary>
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

    /// <summary>He fights whoever comes near, and leaves the road to the ram.</summary>
    sealed class Garrison(UnitAIController mind) : UnitAIController
    {
        public override int JudgeAction()
        {
            var action = mind.JudgeAction();
            if (Unit.position.X < Line
                || action != Move && (action != Attack || Unit.targetUnit is not { } enemy || Unit.IsTargetInAttackRange(enemy)))
                return action;
            Unit.targetUnit = null;
            return Idle;
        }
    }
}
