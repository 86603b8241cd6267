namespace Quillmark;

/// <summary>Controls the battle's camera: it shows the whole view, and zooms in on great moments. It never changes the battle.</summary>
sealed class Director
{
    /// <summary>Speed at which the camera zooms in on a great moment, and back out.</summary>
    const float Hasty = 7f, Back = 3f;

    /// <summary>
    /// In an arena: the camera's usual speed, its smallest zoom, at which the ground still fills the space between the strips, and its
    /// greatest, with which figures are as large in a wide window as in a tall one.
    /// </summary>
    const float Calm = 0.7f, Farthest = 0.58f;
    static float Nearest => Leaves.AreSideBySide ? 2f : 1.5f;

    /// <summary>
    /// The view of both teams in their rows. The second team stands farther from the field's middle, also when it is the player's.
    /// </summary>
    Shot LinedUp => new(new Vector2(0f, battle.myCamp == 1 ? 2.4f : 0.1f), 1f);

    /// <summary>Units of sideways movement that count as much as a zoom by the factor e.</summary>
    const float Depth = 20f;

    /// <summary>Seconds between two great moments, so that each stands out.</summary>
    const float Pause = 6f;

    /// <summary>Height of the messages above the lower strip in an arena, as a share of the screen.</summary>
    const float Told = 0.06f;

    /// <summary>
    /// Shares of the screen's height that the interface covers at the top and at the bottom. In an arena with a boss, the line of messages
    /// counts as well.
    /// </summary>
    (float Top, float Foot) Strips
    {
        get
        {
            var (free, areTeams) = (Hud.Free, battle.Rules.IsArena);
            var top = areTeams && battle.boss != null ? free.Called : free.Top;
            return (0.5f - top / UIRoot.ScreenSize.Y, 0.5f + free.Foot / UIRoot.ScreenSize.Y + (areTeams ? Told : 0f));
        }
    }

    /// <summary>The least zoom for which the camera moves toward a unit.</summary>
    const float WorthIt = 1.2f;

    /// <summary>How far the painted ground reaches from the middle, in units of a view whose height is 50.</summary>
    static readonly Vector2 ground = new(20f, 32f);

    readonly Camera camera;
    readonly BattleManager battle;

    /// <summary>The earliest time of the next great moment.</summary>
    double next = Clock.Now + Pause;

    /// <summary>The unit in focus, the unit that stays in sight with it, and the place of the first when the camera came.</summary>
    BattleUnit? hero, rival;
    Vector3 noticed;
    bool isCheered;

    /// <summary>Speed of the shot's middle and zoom, per second of real time.</summary>
    Vector3 speed;

    public Director(Camera camera, BattleManager battle)
    {
        (this.camera, this.battle) = (camera, battle);
        if (battle.Rules.IsArena)
            camera.Shot = LinedUp;
    }

    /// <summary>Updates the camera, once per frame. A boss who has entered stays in sight.</summary>
    public void Film(BattleUnit? boss)
    {
        // The spotlight follows its unit.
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
            FilmTeams();
            return;
        }
        var wanted = !Moment.IsClose ? WholeWith(boss)
            : Moment.ClosePlace != noticed || hero == null || rival == null ? new Shot(MiddleOf(Moment.ClosePlace), Moment.CloseZoom)
            : ShotOf(FrameOf([hero, rival]), new Vector2(9f, 0f), battle.Rules.CloseUp) is { Zoom: >= WorthIt } close ? close
            : WholeWith(boss);
        camera.Shot = Approach(camera.Shot, Limit(wanted), Moment.IsClose ? Hasty : Back, ref speed);
    }

    /// <summary>Keeps all fighters in sight. The farther a fighter is outside, the faster the camera follows.</summary>
    void FilmTeams()
    {
        const float follows = 4f, fastest = 14f;
        var (wanted, haste) = (LinedUp, Calm);
        // This includes the winners after the end, wherever they stand.
        if (battle.started && FrameOf(battle.unitList.Where(static unit => !Statures.IsCopy(unit))) is var frame
            && frame.Least.X < frame.Most.X)
        {
            wanted = ShotOf(frame, new Vector2(1.5f, Leaves.AreSideBySide ? 1f : 1.5f), Nearest);
            var (middle, half) = FreeIn(camera.Shot);
            var lost = Vector2.Max(frame.Most - middle, middle - frame.Least) - half;
            haste = Math.Clamp(Calm + follows * MathF.Max(lost.X, lost.Y), Calm, fastest);
        }
        camera.Shot = Approach(camera.Shot, Limit(wanted), haste, ref speed);
    }

    /// <summary>
    /// Returns the whole view. If a boss stands beyond its far end, it shows more, so that both he and the wall are visible, and moves a
    /// little to his side.
    /// </summary>
    Shot WholeWith(BattleUnit? boss)
    {
        const float farthest = 0.8f, aside = 3f;
        if (boss is not { IsDead: false } || !battle.Rules.HasWall)
            return Shot.Whole;
        var unit = camera.HeightInSight / UIRoot.ScreenSize.Y;
        var (foot, top) = (Hud.Free.Foot * unit, Hud.Free.Called * unit);
        var (least, most) = FrameOf([boss]);
        var zoom = Math.Clamp((top - foot) / (most.Y - foot), farthest, 1f);
        var half = camera.HeightInSight * camera.Aspect / 2f / zoom;
        var outside = MathF.Max(0f, most.X - half) + MathF.Min(0f, least.X + half);
        return new Shot(new Vector2(Math.Clamp(outside, -aside, aside), AtFoot(zoom)), zoom);
    }

    /// <summary>
    /// Returns the height of the middle at which the lower strip begins at the same place of the ground as in the whole view.
    /// </summary>
    float AtFoot(float zoom)
    {
        var foot = Hud.Free.Foot * camera.HeightInSight / UIRoot.ScreenSize.Y;
        return foot - foot / zoom;
    }

    /// <summary>
    /// Slows the picture down for a moment, so that the player sees a unit that does something great. Returns false when it is too early
    /// for another great moment.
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
    /// Zooms in on one or two units and follows them. A commander who fights alone is always the second one, so that the player never loses
    /// sight of him.
    /// </summary>
    public void LookAt(BattleUnit one, BattleUnit other, float seconds)
    {
        if (battle.Rules.Layout == HudLayout.Commander && battle.protagonist.OrNull() is { } player)
            other = player.theUnit;
        (hero, rival, noticed, next) = (one, other, PlaceOf(one), Clock.Now + Pause);
        if (battle.Rules is { IsArena: false, CloseUp: > 1f })
            Moment.CloseIn(noticed, battle.Rules.CloseUp, seconds);
    }

    /// <summary>
    /// Returns the frame around units, from the lowest foot to the highest hat, in units from the middle of the whole view.
    /// </summary>
    (Vector2 Least, Vector2 Most) FrameOf(IEnumerable<BattleUnit> units)
    {
        const float breadth = 0.45f, hat = 1.15f, shoes = 0.1f;
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var unit in units)
        {
            var foot = MiddleOf(Seen(unit, SocketName.Root));
            var (tall, top) = unit.modelPoints is { IsDestroyed: false, Actor: var actor }
                ? (actor.Tall, unit == battle.boss ? MathF.Max(hat, actor.Hat) : hat) : (0f, hat);
            (least, most) = (Vector2.Min(least, foot - new Vector2(breadth, shoes) * tall),
                Vector2.Max(most, foot + new Vector2(breadth, top) * tall));
        }
        return (least, most);
    }

    /// <summary>
    /// Returns the shot that shows a frame, with some air around it, between the strips at the top and at the bottom of the screen.
    /// </summary>
    Shot ShotOf((Vector2 Least, Vector2 Most) frame, Vector2 air, float nearest)
    {
        var size = (frame.Most - frame.Least) / 2f + air;
        var (middle, half) = FreeIn(Shot.Whole);
        var zoom = Math.Clamp(MathF.Min(half.X / size.X, half.Y / size.Y), Farthest, nearest);
        return new Shot((frame.Least + frame.Most) / 2f - middle / zoom, zoom);
    }

    /// <summary>Returns the middle and half the size of the part of a shot that the strips leave free.</summary>
    (Vector2 Middle, Vector2 Half) FreeIn(Shot shot)
    {
        var (top, foot) = Strips;
        var height = camera.HeightInSight / shot.Zoom;
        return (shot.Middle + new Vector2(0f, (foot - top) / 2f * height),
            new Vector2(camera.Aspect, 1f - top - foot) * (height / 2f));
    }

    static Vector3 PlaceOf(BattleUnit unit) => Seen(unit, SocketName.Mid);

    /// <summary>Returns the place of a unit's socket, or the unit's last position when its model is gone.</summary>
    static Vector3 Seen(BattleUnit unit, SocketName socket) =>
        unit.modelPoints is { IsDestroyed: false } model ? model.Seen(socket) : unit.position;

    Vector2 MiddleOf(Vector3 world) => camera.InView(world) is var place ? new Vector2(place.X, place.Y) : default;

    /// <summary>Keeps a shot within the painted ground. In front of a wall it never shows more of the ground behind it.</summary>
    Shot Limit(Shot shot)
    {
        var height = camera.HeightInSight / shot.Zoom;
        var half = new Vector2(MathF.Min(camera.LeastWidth / shot.Zoom, height * camera.Aspect), height) / 2f;
        var (top, foot) = Strips;
        var middle = Vector2.Clamp(shot.Middle, -Furthest(foot), Furthest(top));
        return shot with { Middle = battle.Rules.HasWall ? middle with { Y = MathF.Max(middle.Y, AtFoot(shot.Zoom)) } : middle };

        Vector2 Furthest(float hidden) => Vector2.Max(Vector2.Zero, ground - half + new Vector2(0f, hidden * height));
    }

    /// <summary>
    /// Moves a shot softly toward the wanted one, however often that changes. It comes to rest, because drawing a moving view costs more
    /// time.
    /// </summary>
    static Shot Approach(Shot now, Shot wanted, float haste, ref Vector3 speed)
    {
        const float still = 0.002f;
        var seconds = Clock.Step / Moment.Pace;
        var away = AsVector(now) - AsVector(wanted);
        // Limits the speed that is left from a faster movement, so that the camera doesn't overshoot.
        speed *= MathF.Min(1f, haste * away.Length() / MathF.Max(still, speed.Length()));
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
