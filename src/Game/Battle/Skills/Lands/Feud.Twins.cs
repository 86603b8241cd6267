namespace Quillmark;

// The boss has a twin. In turn they raise their hammers against the wall; a twin who is shot meanwhile strikes the other one instead. With
// each such blow in a row they strike faster and harder.
public sealed partial class UnitSkill4019
{
    /// <summary>Where the twins stand, their distance from the line, and their speed on the way there.</summary>
    const float Front = -8f, Apart = 4.6f, Stride = 7f;

    /// <summary>Seconds for which a hammer is raised, at first and at least; between two blows, and after a blow at the wall.</summary>
    const float Raised = 1.7f, Fastest = 1f, Pause = 0.7f, Rest = 2.2f;

    /// <summary>Seconds in which the twins run into each other and back.</summary>
    const float Clash = 0.5f;

    /// <summary>The share that each blow in a row adds to the damage of the next one.</summary>
    const double Grudge = 0.25;

    BattleUnit? twin, striker;
    Particle? hammer;
    Countdown next, blow, clash;
    int blows;
    bool isTwinsTurn;

    /// <summary>The twin who is about to strike: wherever one sees him, a tap there is meant for him.</summary>
    public override IEnumerable<BattleUnit> Targets => striker == null ? [] : [striker];

    void Duel(BattleUnit boss)
    {
        var side = boss.ai is Partisan one ? one.Aside : 1f;
        if (twin == null)
        {
            // Drawn below the boss, or the twin would hide him.
            twin = Lay(boss.armyID, boss.position with { Z = -side * Apart });
            Show("Land_Arrival", twin.position);
            Dye(twin, isRed: side > 0f);
            twin.modelPoints?.StandAs(Part.Fighter, isOurs: false);
            twin.modelPoints?.Actor.Party = PartyOf(side > 0f);
            next.Set(Rest);
        }
        // The twin is drawn as large as the boss.
        if (twin.modelPoints is { } look)
            look.Actor.Stature = boss.modelPoints?.Actor.Stature ?? 1f;
        clash.Ends();
        var apart = Apart * (clash.IsRunning ? MathF.Abs(1f - 2f * clash.Left / Clash) * 0.7f + 0.3f : 1f);
        Stand(boss, side * apart);
        Stand(twin, -side * apart);
        if (next.Ends())
            Raise(isTwinsTurn ? twin : boss);
        if (blow.Ends())
            Smash();
    }

    /// <summary>Takes the twin away with the beaten boss, so that he doesn't stand in the player's victory.</summary>
    void FollowBoss()
    {
        if (twin == null)
            return;
        if (striker != null)
            Lower();
        Show("Land_Arrival", twin.position);
        Dismiss(twin);
        twin = null;
    }

    /// <summary>Walks the unit to its place, or moves it at once while the twins run into each other.</summary>
    void Stand(BattleUnit unit, float aside)
    {
        var place = new Vector3(Front, unit.groundY, aside);
        unit.transform.position = clash.IsRunning ? place : Space.MoveTowards(unit.position, place, Stride * BattleConst.deltaTime2);
    }

    void Raise(BattleUnit who)
    {
        striker = who;
        // In front of the twin, so that the hammer can be seen.
        hammer = Signal("Feud_Hammer", who.position + Vector3.UnitX * 5f);
        Lift(hammer);
        blow.Set(MathF.Max(Fastest, Raised - 0.15f * blows));
    }

    void Lower()
    {
        striker!.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        hammer?.Delete();
        (striker, isTwinsTurn) = (null, !isTwinsTurn);
        blow.Set(0f);
    }

    /// <summary>Strikes the wall, as the twin wasn't interrupted.</summary>
    void Smash()
    {
        Show("Feud_Smash", striker!.position, Space.LookRotation(-Onward));
        Breach(Pct(OfWall), striker);
        Lower();
        blows = 0;
        next.Set(Rest);
    }

    /// <summary>Makes the striking twin hit the other one if the shot was at him. Returns whether it was.</summary>
    bool Interrupt(Vector3 point)
    {
        const float near = 3.5f;
        if (striker == null || Boss is not { } boss || Space.Length((point - striker.position) with { Y = 0f } + Vector3.UnitX * 2f) > near)
            return false;
        Lower();
        Show("Feud_Blow", new Vector3(Front, 0f, 0f));
        WoundInFull(boss, Pct(OfTwin) * (1 + Grudge * blows++));
        clash.Set(Clash);
        next.Set(Pause);
        return true;
    }
}
