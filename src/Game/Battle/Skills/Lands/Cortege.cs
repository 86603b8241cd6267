namespace Quillmark;

/// <summary>
/// Bearers carry an open coffin down the aisle, and other enemies who meet it help them. Among the heroes it takes one of them and is
/// carried home; he is free again if all bearers fall on the way. If the open coffin is dropped beside a boss, he lies down in it and is
/// hurt.
/// </summary>
public sealed class UnitSkill4008 : Land
{
    // Indexes of the row's numbers

    /// <summary>Seconds until the next coffin, and for which a dropped one lies there.</summary>
    const int NextOne = 0, Lies = 1;

    /// <summary>The progress toward the boss for a fallen bearer, and a shot's damage to a bearer, in percent.</summary>
    const int OfWay = 2, OfShot = 5;

    /// <summary>
    /// The damage to a boss who lies down in the coffin, and to the wall if the coffin finds no hero, in percent of life.
    /// </summary>
    const int OfBoss = 3, OfWall = 4;

    /// <summary>The damage to the wall when a hero is buried, in percent of its life.</summary>
    const int OfBurial = 6;

    const int Open = 4008, Shut = 4081, Bearer = 4082;

    /// <summary>Where the coffin's way begins and ends, and how high it is carried.</summary>
    const float Tomb = -21f, Altar = 5f, Shoulders = 2.4f;

    /// <summary>The speed that each bearer adds, and the factor for the way home.</summary>
    const float Pace = 0.42f, Homeward = 1.5f;

    /// <summary>The distances at which an enemy helps to carry, and a boss lies down in the coffin.</summary>
    const float Near = 2.8f, Tempting = 6.5f;

    /// <summary>Half the width of the aisle that the coffin may use.</summary>
    const float Aisle = 3f;

    static readonly Vector3[] corners = [new(2f, 0f, -1.8f), new(2f, 0f, 1.8f), new(-1.8f, 0f, -1.8f), new(-1.8f, 0f, 1.8f)];

    readonly BattleUnit?[] bearers = new BattleUnit?[corners.Length];
    Countdown next, lying;
    BattleUnit? guest;
    Particle? sign;

    /// <summary>Whether an empty coffin is on its way, and the boss stands where it is carried past him.</summary>
    public override bool IsBossOpen => Thing is { position.Y: > 0f } && guest == null && Boss is { } boss && boss.position.X < Altar;

    /// <summary>One of the bearers, except while the empty coffin still has to get to the boss.</summary>
    public override Vector3? Aim =>
        IsBossOpen && Thing!.position.X < Boss!.position.X && !IsBeside(Boss) ? null
        : Array.Find(bearers, static one => one is { prepareing: false })?.position;

    /// <summary>The bearers, when it is time to shoot them while a boss fights: else a tap on them would be meant for him.</summary>
    public override IEnumerable<BattleUnit> Targets => Boss == null || Aim == null ? [] : bearers.OfType<BattleUnit>();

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
            // The fall of this bearer may have brought the boss, whose arrival ends all other enemies, and so the coffin.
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
        ReplaceThing(Open, new Vector3(Tomb, 0f, 0f));
        sign = Signal("Land_Sign", Place);
        for (var i = 0; i < corners.Length; i++)
            if (Summon(Bearer, Thing!.position + corners[i], Arrival.Regardless) is { } bearer)
            {
                // A bearer's hands are full: it can neither dodge nor parry.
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
        Lift(bearer, isUp: false);
        if (!bearer.IsDead)
            bearer.SetAI(Battle.Rules.CreateAI(false));
        else
            Advance(Pct(OfWay), bearer.position);
    }

    void Carry(int carried)
    {
        var pace = Pace * carried * (guest == null ? 1f : -Homeward);
        var place = Thing!.transform.position + Onward * pace * BattleConst.deltaTime2;
        // The coffin is carried toward the boss's side, as far as the aisle is wide.
        if (guest == null && Boss is { } boss)
            place.Z += Math.Clamp(Math.Clamp(boss.position.Z, -Aisle, Aisle) - place.Z,
                -pace * BattleConst.deltaTime2, pace * BattleConst.deltaTime2);
        Thing.transform.position = place with { Y = Shoulders };
        // A boss is so tall that he would hide the whole procession behind him.
        var isLifted = Boss != null;
        Lift(Thing, isLifted);
        for (var i = 0; i < corners.Length; i++)
            if (bearers[i] is { } bearer)
            {
                Lift(bearer, isLifted);
                // Helpers step up to their corner.
                bearer.transform.position = Vector3.Lerp(bearer.position, (place + corners[i]) with { Y = bearer.groundY }, 0.3f);
                bearer.TargetForward = Onward * pace;
            }
        if (guest == null && place.X > Altar)
            Fetch();
        else if (guest != null && place.X < Tomb)
            Bury();
    }

    /// <summary>Shuts the nearest hero in the coffin. Without one the wall suffers.</summary>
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
        // Some casts would bring the hero back out.
        guest.StopConjure();
        guest.Disappear();
        ReplaceThing(Shut, Thing!.position);
        Show("Land_Lid", Thing!.position);
    }

    /// <summary>Puts the coffin down when nobody carries it: a hero in it is free, a boss beside it lies down in it.</summary>
    void Drop()
    {
        Thing!.transform.position.Y = 0f;
        Lift(Thing, isUp: false);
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
            WoundInFull(boss, Pct(OfBoss));
            End();
        }
    }

    /// <summary>Frees the hero from the coffin, fully healed.</summary>
    void Free()
    {
        if (guest == null)
            return;
        guest.ComeBack();
        guest.transform.position = Thing!.position with { Y = guest.groundY };
        Heal(guest, guest.MaxHP);
        guest = null;
    }

    /// <summary>Kills the hero who was carried home, and damages the wall.</summary>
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
