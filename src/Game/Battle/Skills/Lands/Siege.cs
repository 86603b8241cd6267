namespace Quillmark;

/// <summary>
/// The last land turns the fight round: the enemy has a gate, and the player a ram. His people push it up the road, and each shot of his gun
/// gives it a shove: fast enough, it throws aside whoever is in its way, else they push it back and burn it. Its blows at the gate bring the
/// boss out, and then it goes on against him. This file has the ram and the gate, the other what bosses do about it.
/// </summary>
public sealed partial class UnitSkill4020 : LandThing
{
    /// <summary>The row's numbers: seconds until there is another ram, what is left of the progress that a kill brings, and what a full blow
    /// takes of the way to the boss, of his life and of others'; what other blows do to him, and what he takes of the wall with the ram.</summary>
    const int NextRam = 0, OfKills = 1, OfGate = 2, OfBoss = 3, OfOthers = 4, OfBossBlows = 5, OfWall = 6;

    const int Ram = 4201, Carpenter = 4202, Ruins = 4205;

    /// <summary>From whole to nearly through.</summary>
    static readonly int[] gates = [4020, 4203, 4204];

    const float Home = 11f, Front = -17f, Length = 2f, HalfWidth = 1.5f;

    /// <summary>How fast it rolls by itself, what a shot of the player's adds and one of his gun's own, what is too fast to be held up, and the most.</summary>
    const float Pace = 1f, Shove = 2.2f, Nudge = 0.3f, Unstoppable = 1.7f, Fastest = 7f;

    /// <summary>What it loses by a body, how it jumps back from a blow, how fast it goes where it is held up, and sideways after a boss.</summary>
    const float Drag = 2f, Rebound = -7f, Pushed = -0.4f, Turning = 3f;

    /// <summary>The share of a full blow that it has without any speed.</summary>
    const float LeastForce = 0.5f;

    /// <summary>Where its people walk, seen from it.</summary>
    static readonly Vector3[] places = [new(2.8f, 0f, -0.8f), new(2.8f, 0f, 0.8f), new(1f, 0f, -2.2f), new(1f, 0f, 2.2f)];

    readonly List<BattleUnit> crew = [];
    Countdown next;
    BattleUnit? ram;
    Particle? dust, fire, sign;
    float speed;

    public override Vector3? Aim => ram?.position;

    protected override bool IsTarget => false;
    protected override bool Stops(Projectile shot) => Touches(shot, ram!);

    bool IsOpen => Battle.Progress >= Battle.progressNeed;

    public override void InitOK()
    {
        next.Set(0.1f);
        On(Ev.TimeUpdate, Step);
        Discount(Pct(OfKills));
    }

    public override void RemoveSelf()
    {
        if (ram is { IsDead: false })
            ram.RemoveDirectly();
        LoseRam();
        base.RemoveSelf();
    }

    void Step()
    {
        ShowGate();
        if (ram is { IsDead: true })
        {
            LoseRam();
            next.Set(Sec(NextRam));
        }
        if (next.Ends())
            Launch();
        if (ram == null)
            return;
        if (CatchShot() != null)
        {
            speed = Math.Min(speed + (Commander!.shootCount > 0 ? Shove : Nudge), Fastest);
            Show("Land_Shove", ram.position - Onward * Length);
        }
        speed = IsHeldUp() ? Pushed : isLeaning ? speed : speed + (Pace - speed) * BattleConst.deltaTime2;
        Roll();
        fire!.IsShown = ram.HPPct < 0.5;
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
        foreach (var place in places)
        {
            var man = Battle.PlaceThing(Side, ram.position + place, BattleCore.GetUnitData(Carpenter)!);
            man.SetAI(new FoolishAI());
            man.transform.rotation = ram.transform.rotation;
            crew.Add(man);
        }
        speed = 0f;
        (dust, fire, sign) =
            (Show("Land_Dust", ram, seconds: Endless), Show("Land_Burning", ram, seconds: Endless), Show("Land_Sign", ram, seconds: Endless));
    }

    void LoseRam()
    {
        dust?.Delete();
        fire?.Delete();
        sign?.Delete();
        foreach (var man in crew)
            Battle.RemoveThing(man);
        crew.Clear();
        (ram, isLeaning) = (null, false);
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
            Battle.Progress += Battle.progressNeed * Pct(OfGate) * Knock(Place);
        return false;
    }

    /// <summary>How hard it strikes: the faster, the harder. It jumps back, and its people cheer.</summary>
    float Knock(Vector3 at)
    {
        var force = LeastForce + (1f - LeastForce) * speed / Fastest;
        speed = Rebound;
        sign?.Delete();
        Show("Land_Knock", (ram!.position + at) / 2f);
        foreach (var man in crew)
            man.ChangeCurrentState(UnitState.Win, -1, true);
        return force;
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
}
