namespace Quillmark;

/// <summary>
/// Films the battle: chooses what of the camera's view fills the screen. At first all of it.
/// When something great happens, the camera comes closer to it for a moment. The battle itself never notices.
/// </summary>
sealed class Director
{
    /// <summary>How fast the camera comes to a great moment, and goes back from there.</summary>
    const float Hasty = 7f, Back = 3f;

    /// <summary>Of two teams it goes slowly to where most happens, and only a little nearer.</summary>
    const float Calm = 0.7f, Nearest = 1.35f, Farthest = 0.8f;

    /// <summary>
    /// All eighteen, in their rows: the second team stands farther from the field's middle, also where it is the player's.
    /// </summary>
    Shot LinedUp => new(new Vector2(0f, battle.myCamp == 1 ? 2.4f : 0.1f), 1f);

    /// <summary>So many units aside are as much as coming e times closer.</summary>
    const float Depth = 20f;

    /// <summary>Seconds between two great moments, so that each stays one.</summary>
    const float Pause = 6f;

    /// <summary>What is told of two teams above the strip at the foot: a share of the height.</summary>
    const float Told = 0.06f;

    /// <summary>Shares of the height that the interface takes, at the top and at the foot.</summary>
    (float Top, float Foot) Strips =>
        (0.5f - Hud.Free.Top / UIRoot.ScreenSize.Y, 0.5f + Hud.Free.Foot / UIRoot.ScreenSize.Y + (battle.Rules.IsArena ? Told : 0f));

    /// <summary>How far the painted ground reaches from the middle, in units of a view whose height is 50.</summary>
    static readonly Vector2 ground = new(20f, 32f);

    readonly Camera camera;
    readonly BattleManager battle;

    /// <summary>When the next great moment may come.</summary>
    double next = Clock.Now + Pause;

    /// <summary>Whom one looks at, with whom he has to do, and where he stood when the camera came.</summary>
    BattleUnit? hero, rival;
    Vector3 noticed;
    bool isCheered;

    /// <summary>How far up somebody of two teams is seen, in units from the middle of the whole view.</summary>
    float highest;

    /// <summary>Of middle and nearness, in a second of the player's.</summary>
    Vector3 speed;

    public Director(Camera camera, BattleManager battle)
    {
        (this.camera, this.battle) = (camera, battle);
        if (battle.Rules.IsArena)
            camera.Shot = LinedUp;
    }

    /// <summary>Once a frame.</summary>
    public void Film()
    {
        // The light goes with whom it is for.
        if (hero != null)
            Moment.SpotPlace = PlaceOf(hero);
        if (!Moment.IsClose && Moment.Spot <= 0f)
            (hero, rival) = (null, null);
        if (battle is { Rules.IsArena: true, ended: true, winTemp: true } && !isCheered)
        {
            isCheered = true;
            Moment.Celebrate(0f);
        }
        if (battle.Rules.IsArena)
        {
            // Whoever leaps far away is soon in sight again.
            const float leap = 4f;
            var all = Limit(battle.started && !battle.ended ? ShotOf(battle.unitList, Nearest) : LinedUp);
            camera.Shot = Approach(camera.Shot, all, Math.Clamp(Vector2.Distance(all.Middle, camera.Shot.Middle) / leap, Calm, Back), ref speed);
            return;
        }
        var wanted = !Moment.IsClose ? Shot.Whole
            : Moment.ClosePlace == noticed && hero != null && rival != null ? ShotOf([hero, rival], battle.Rules.CloseUp)
            : new Shot(MiddleOf(Moment.ClosePlace), Moment.Closeness);
        camera.Shot = Approach(camera.Shot, Limit(wanted), Moment.IsClose ? Hasty : Back, ref speed);
    }

    /// <summary>
    /// Somebody of a team does something great: for a moment the picture runs slowly, so that one sees him.
    /// Whether it is time for it.
    /// </summary>
    public bool Notice(BattleUnit caster)
    {
        if (battle.ended || Clock.Now < next || caster is not { IsDead: false, isPhantom: false })
            return false;
        next = Clock.Now + Pause;
        Moment.Slow(0.5f, 0.4f);
        return true;
    }

    /// <summary>
    /// The camera comes closer to one or two, and goes with them. Whoever fights alone is always one of the two: the player never loses
    /// sight of himself.
    /// </summary>
    public void LookAt(BattleUnit one, BattleUnit other, float seconds)
    {
        if (battle.Rules.Layout == HudLayout.Commander && battle.protagonist.OrNull() is { } player)
            other = player.theUnit;
        (hero, rival, noticed, next) = (one, other, PlaceOf(one), Clock.Now + Pause);
        if (battle.Rules is { IsArena: false, CloseUp: > 1f })
            Moment.CloseIn(noticed, battle.Rules.CloseUp, seconds);
    }

    /// <summary>From the lowest foot to the highest hat, between the strips at the top and at the bottom of the screen.</summary>
    Shot ShotOf(IEnumerable<BattleUnit> units, float nearest)
    {
        // Of two teams everybody has room for his hat.
        var (beside, hat, farthest, worthIt) = battle.Rules.IsArena ? (5f, 2.1f, Farthest, 0f) : (12f, 1.35f, 1f, 1.2f);
        var (top, foot) = Strips;
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var unit in units.Where(static unit => !Statures.IsCopy(unit)))
        {
            Vector2 low = MiddleOf(Seen(unit, SocketName.Root)), high = MiddleOf(Seen(unit, SocketName.Top));
            // A giant is as tall as he is.
            high = low + (high - low) * (battle.Rules.IsArena && unit == battle.boss ? 0.9f : hat);
            (least, most) = (Vector2.Min(least, Vector2.Min(low, high)), Vector2.Max(most, Vector2.Max(low, high)));
        }
        var size = most - least + new Vector2(beside, 1f);
        var fitting = MathF.Min(camera.LeastWidth / size.X, camera.HeightInSight * (1f - top - foot) / size.Y);
        var zoom = Math.Clamp(fitting, farthest, nearest);
        highest = most.Y;
        if (zoom < worthIt)
            return Shot.Whole;
        return new Shot((least + most) / 2f - new Vector2(0f, (foot - top) / 2f * camera.HeightInSight / zoom), zoom);
    }

    static Vector3 PlaceOf(BattleUnit unit) => Seen(unit, SocketName.Mid);

    /// <summary>Whoever has gone to pieces leaves the place where he stood.</summary>
    static Vector3 Seen(BattleUnit unit, SocketName socket) =>
        unit.modelPoints is { IsDestroyed: false } model ? model.Seen(socket) : unit.position;

    Vector2 MiddleOf(Vector3 world) => camera.InView(world) is var place ? new Vector2(place.X, place.Y) : default;

    /// <summary>Nobody sees where the ground ends.</summary>
    Shot Limit(Shot shot)
    {
        var half = new Vector2(MathF.Min(camera.LeastWidth, camera.HeightInSight * camera.Aspect), camera.HeightInSight) / (2f * shot.Zoom);
        var furthest = Vector2.Max(Vector2.Zero, ground - half);
        // Of two teams one looks at the field, not at what is behind it, as long as nobody has gone there.
        const float air = 0.6f;
        if (battle.Rules.IsArena)
        {
            var top = MathF.Max(LinedUp.Middle.Y + camera.HeightInSight / 2f, highest + Strips.Top * camera.HeightInSight);
            furthest.Y = MathF.Min(furthest.Y, top + air - half.Y);
        }
        return shot with { Middle = Vector2.Clamp(shot.Middle, -Vector2.Abs(furthest), furthest) };
    }

    /// <summary>
    /// Starts and halts softly, however often somebody changes his mind, and comes to rest: a view that moves costs more than one that
    /// stands.
    /// </summary>
    static Shot Approach(Shot now, Shot wanted, float haste, ref Vector3 speed)
    {
        const float still = 0.002f;
        var seconds = Clock.Step / Moment.Pace;
        var away = AsVector(now) - AsVector(wanted);
        var pull = (speed + away * haste) * seconds;
        var slowing = MathF.Exp(-haste * seconds);
        speed = (speed - pull * haste) * slowing;
        away = (away + pull) * slowing;
        if (away.Length() < still && speed.Length() < still)
        {
            speed = Vector3.Zero;
            return wanted;
        }
        return new Shot(wanted.Middle + new Vector2(away.X, away.Y), wanted.Zoom * MathF.Exp(away.Z / Depth));
    }

    static Vector3 AsVector(Shot shot) => new(shot.Middle, Depth * MathF.Log(shot.Zoom));
}
