namespace Quillmark;

/// <summary>
/// The player's own funeral. Bearers carry an open coffin down the aisle; mourners who meet it take the free corners. Where the heroes
/// stand it takes one of them, shuts, and goes home: he steps out again if all who carry it fall on the way. Dropped beside a boss, it
/// tempts him to lie down in it himself.
/// </summary>
public sealed class UnitSkill4008 : Land
{
    // The row's numbers.

    /// <summary>Seconds until there is another one, and how long it lies where nobody lifts it.</summary>
    const int NextOne = 0, Lies = 1;

    /// <summary>What a fallen bearer takes of the way to the boss, and a shot of a bearer's life.</summary>
    const int OfWay = 2, OfShot = 5;

    /// <summary>What a rest takes of the boss's life, and a way for nothing of the wall's.</summary>
    const int OfBoss = 3, OfWall = 4;

    /// <summary>What the wall loses by a burial.</summary>
    const int OfBurial = 6;

    const int Open = 4008, Shut = 4081, Bearer = 4082;

    /// <summary>From where to where it is carried, and how high.</summary>
    const float Tomb = -21f, Altar = 5f, Shoulders = 2.4f;

    /// <summary>What each bearer adds to its pace, and how much faster they go home.</summary>
    const float Pace = 0.42f, Homeward = 1.5f;

    /// <summary>How near a mourner has to come to lend a hand, and a boss to be tempted.</summary>
    const float Near = 2.8f, Tempting = 6.5f;

    /// <summary>Half of its width that the coffin may use.</summary>
    const float Aisle = 3f;

    static readonly Vector3[] corners = [new(2f, 0f, -1.8f), new(2f, 0f, 1.8f), new(-1.8f, 0f, -1.8f), new(-1.8f, 0f, 1.8f)];

    readonly BattleUnit?[] bearers = new BattleUnit?[corners.Length];
    Countdown next, lying;
    BattleUnit? guest;
    Particle? sign;

    /// <summary>They carry it past him, if he doesn't stand among the heroes.</summary>
    public override bool IsBossOpen => Boss is { } boss && boss.position.X < Altar;

    /// <summary>One of those who carry it. On its way to a boss it is welcome.</summary>
    public override Vector3? Aim => IsBossOpen && guest == null && Thing != null && Thing.position.X < Boss!.position.X && !IsBeside(Boss) ? null
        : Array.Find(bearers, static one => one is { prepareing: false })?.position;

    protected override LandNews? Situation => guest != null ? new("heroFetched", IsDanger: true) : null;

    protected override bool IsTheirs => true;
    protected override bool IsTarget => false;

    protected override void Begin()
    {
        next.Set(0.1f);
        On(Ev.TimeUpdate, Proceed);
        WhenAimed(point =>
        {
            const float near = 2.5f;
            bool IsMeant(BattleUnit? one) => one is { prepareing: false } && BattleCore.GetDistance(one.position, point) < near;
            if (Array.Find(bearers, IsMeant) is { } bearer)
                Wound(bearer, Pct(OfShot));
        });
    }

    public override void RemoveSelf()
    {
        Free();
        End();
        base.RemoveSelf();
    }

    void Proceed()
    {
        if (next.Ends())
            SetOut();
        if (Thing == null)
            return;
        var carried = 0;
        for (var i = 0; i < bearers.Length; i++)
        {
            if (bearers[i] is { } bearer && (bearer.IsDead || bearer.eForceExistTime > 0f))
                Lose(i);
            // His fall may bring the boss, before whom all others fall: also whoever carries this.
            if (Thing == null)
                return;
            if (bearers[i] == null && Mourner() is { } mourner)
                Hire(i, mourner);
            if (bearers[i] is { IsStun: false })
                carried++;
        }
        if (carried > 0)
            Carry(carried);
        else if (Thing.transform.position.Y > 0f && Array.TrueForAll(bearers, static one => one == null))
            Drop();
        else if (lying.Ends())
            End();
        if (Thing == null)
            return;
        sign!.gameObject.Transform.Position = Thing.position;
        sign.IsShown = Aim != null;
    }

    void SetOut()
    {
        Become(Open, new Vector3(Tomb, 0f, 0f));
        sign = Signal("Land_Sign", Place);
        for (var i = 0; i < corners.Length; i++)
            if (Summon(Bearer, Thing!.position + corners[i], Arrival.Regardless) is { } bearer)
            {
                // With his hands full he can neither dodge nor parry.
                bearer.events.On(Ev.BeforeSufferDamage, static (_, guard) =>
                    (guard.canDodge, guard.canBlock, guard.canCounter) = (false, false, false));
                Hire(i, bearer);
            }
    }

    BattleUnit? Mourner()
    {
        foreach (var ally in Allies)
            if (ally is { isBoss: false, IsStun: false, canFly: false, eForceExistTime: <= 0f, deathTrigger: false }
                && ally.unitType != UnitType.Building
                && Array.IndexOf(bearers, ally) < 0 && BattleCore.GetDistance(ally, Thing!.position) < Near)
                return ally;
        return null;
    }

    void Hire(int corner, BattleUnit unit)
    {
        unit.SetAI(new FoolishAI());
        (bearers[corner], unit.targetUnit) = (unit, null);
        unit.ChangeCurrentState(UnitState.Move, -1, false);
    }

    void Lose(int corner)
    {
        var bearer = bearers[corner]!;
        bearers[corner] = null;
        if (!bearer.IsDead)
            bearer.SetAI(Battle.Rules.CreateAI(false));
        else
            Advance(Pct(OfWay), bearer.position);
    }

    void Carry(int carried)
    {
        var pace = Pace * carried * (guest == null ? 1f : -Homeward);
        var place = Thing!.transform.position + Onward * pace * BattleConst.deltaTime2;
        // They carry it past their boss, as far as the aisle is wide.
        if (guest == null && Boss is { } boss)
            place.Z += Math.Clamp(Math.Clamp(boss.position.Z, -Aisle, Aisle) - place.Z, -pace * BattleConst.deltaTime2, pace * BattleConst.deltaTime2);
        Thing.transform.position = place with { Y = Shoulders };
        for (var i = 0; i < corners.Length; i++)
            if (bearers[i] is { } bearer)
            {
                // Whoever lends a hand steps up to it.
                bearer.transform.position = Vector3.Lerp(bearer.position, (place + corners[i]) with { Y = bearer.groundY }, 0.3f);
                bearer.TargetForward = Onward * pace;
            }
        if (guest == null && place.X > Altar)
            Fetch();
        else if (guest != null && place.X < Tomb)
            Bury();
    }

    /// <summary>The nearest hero lies down in it.</summary>
    void Fetch()
    {
        guest = null;
        foreach (var hero in Enemies.OffWall)
            if (hero is { isHero: true, isPhantom: false }
                && (guest == null || BattleCore.GetDistance(hero, Thing!.position) < BattleCore.GetDistance(guest, Thing!.position)))
                guest = hero;
        if (guest == null)
        {
            Breach(Pct(OfWall));
            End();
            return;
        }
        Show("Blink_Depart", guest.position);
        // Some casts would bring him out again.
        guest.StopConjure();
        guest.Disappear();
        Become(Shut, Thing!.position);
        Show("Land_Lid", Thing!.position);
    }

    /// <summary>Nobody carries it any more.</summary>
    void Drop()
    {
        Thing!.transform.position.Y = 0f;
        Show("Land_Dropped", Place);
        lying.Set(Sec(Lies));
        if (guest != null)
        {
            Free();
            End();
        }
        else if (Battle.boss is { } boss && IsBeside(boss))
        {
            Show("Land_Lid", boss);
            Punish(boss, Pct(OfBoss));
            End();
        }
    }

    /// <summary>The guest steps out, and has slept well.</summary>
    void Free()
    {
        if (guest == null)
            return;
        guest.ComeBack();
        guest.transform.position = Thing!.position with { Y = guest.groundY };
        Heal(guest, guest.MaxHP);
        guest = null;
    }

    /// <summary>Nobody has helped him: he is dead, and lies where he stood.</summary>
    void Bury()
    {
        guest!.ComeBack();
        Kill(guest, evenSteady: true);
        Breach(Pct(OfBurial));
        Tell("heroBuried");
        guest = null;
        foreach (var bearer in bearers)
            bearer?.RemoveDirectly();
        End();
    }

    void End()
    {
        for (var i = 0; i < bearers.Length; i++)
            if (bearers[i] is { IsDead: false })
                Lose(i);
        Array.Clear(bearers);
        if (Thing == null)
            return;
        sign?.Delete();
        Thing.modelPoints?.Break();
        TakeAway(Thing);
        Thing = null;
        next.Set(Sec(NextOne));
    }

    bool IsBeside(BattleUnit boss) => BattleCore.GetDistance(boss, Thing!.position) < Tempting;
}
