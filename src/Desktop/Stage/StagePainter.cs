namespace Quillmark.Desktop;

using System.Collections;
using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Draws the scene through its cameras: what lies on the ground, then shadows, then everything that stands, from back to front. Places
/// are the true ones; only figures are shown from a kinder angle.
/// </summary>
sealed partial class StagePainter : IDisposable
{
    /// <summary>In the interface, one unit is a design pixel: there an effect's unit is as large as on the battlefield.</summary>
    const float InterfaceUnit = 38.4f;
    const string AboveInterface = "OverUI";
    const int Rows = 24, WholeField = -1;

    /// <summary>From this size on, what flies or stands is a thing, not a spark.</summary>
    const float Body = 1.2f;

    /// <summary>As large as each of a rival's shots is.</summary>
    const float RivalsShot = 1.9f;

    /// <summary>As tall as somebody who fights. In a crowd, what is cast is hardly larger.</summary>
    const float Fighter = 3f;

    /// <summary>Seconds between two threats of an enemy who waits.</summary>
    const float Threat = 1.6f;

    /// <summary>How far into this a pilot's rival always is: his gun points down at the player, and one sees his eyes.</summary>
    const float Aiming = 1f;

    /// <summary>What is left of those on whom the light of a moment doesn't fall.</summary>
    static readonly Vector4 beside = new(0.45f, 0.40f, 0.62f, 1f);
    static readonly Vector4 amongMany = new(0.84f, 0.80f, 0.90f, 1f), company = new(0.96f, 0.93f, 1f, 1f), ofTeam = new(0.94f, 0.92f, 0.98f, 1f),
        inShade = new(0.86f, 0.82f, 0.94f, 1f), thing = new(0.62f, 0.61f, 0.74f, 1f), darkest = new(0.58f, 0.57f, 0.72f, 1f), halo = new(1f, 0.90f, 0.66f, 0.4f);
    static readonly Vector4 shadowColour = new(0.14f, 0.086f, 0.227f, 0.30f);

    /// <summary>How the ground's axes lie on the picture where no camera looks down on them.</summary>
    static readonly Vector3 tiltedRight = Vector3.UnitZ, tiltedUp = new(-0.766f, 0.643f, 0f);

    readonly Pictures pictures;
    readonly Scratch scratch = new();
    readonly FigureCache figures;
    readonly Dictionary<Figure, Vector2> extents = [];

    /// <summary>
    /// Giants in the field, and heroes on show; and what stands nearer than all of them. That has one picture each: with the giants, it would ask for
    /// theirs to be as large, and for a fight's there would be no room.
    /// </summary>
    readonly FigureCache largeFigures, frontFigures, nearFigures;
    readonly Paintings paintings;
    readonly ParticleBook particles;
    readonly MotionPainter motion;
    readonly Scenery scenery;
    readonly AreaPainter areas = new();
    readonly EveningPainter evening;
    readonly NightPainter night;
    readonly SolidPainter solids;
    readonly WallPainter wall;
    readonly KeptGround ground = new();

    // What remembers who fights, and how: each fight has its own.
    Claims claims;
    Throws throws;
    Fury fury;
    Gunfire gunfire;
    Duel duel;
    Melee melee;
    Impact impact;
    Reactions reactions;
    Smash smash;
    Onslaught onslaught;
    AimMark aim;
    Crowds crowds;
    Escorts escorts;
    Attention attention;
    Limelight limelight;
    Puffs puffs;
    Glimpses glimpses;
    Haste haste;

    /// <summary>Effects that fill an area come in rows, so that flames stand before and behind those who are in them.</summary>
    readonly List<(double Order, Renderer Renderer, int Row)> visible = [];
    readonly Dictionary<Renderer, Standing> standing = [];
    readonly List<Standing> casting = [];
    readonly List<Renderer> wanted = [];
    readonly List<Renderer> pending = [];
    readonly List<Camera> cameras = [];

    /// <summary>Effects, and how far fighters have taken them along, in units of the field.</summary>
    Dictionary<ParticleSystem, Vector2> carried = [], carriedBefore = [];
    float seconds, carriedAt;

    /// <summary>The game's own clock; for how long the battle has been paused, and how far the picture is behind for that.</summary>
    float now, pausedFor, behind;
    float blend;

    bool hasWall, isSky;

    /// <summary>Who led the enemies has fallen, and all heroes cheer until the result is told.</summary>
    bool isWon;

    /// <summary>The pixel row where a wall begins.</summary>
    float? wallTop;

    /// <summary>Whether the ground ends before a pixel; null where it never does.</summary>
    Func<Vector2, bool>? isDeep;

    /// <summary>The ground below all that is drawn, and what draws whatever stands before the fight there.</summary>
    MapText? land;
    Action? drawNear;
    int fighters;

    /// <summary>
    /// Of the camera that is being drawn: pixels per unit of an effect, its axes, and how far a heavy blow has moved its picture.
    /// </summary>
    float unit, unitBefore;
    Vector3 right, up;
    Vector2 shaken;

    /// <summary>1 while it is near to one of many, 0 while it shows them all.</summary>
    float nearness;
    bool areTeams;

    /// <summary>What the enemy eats who leads, and since when.</summary>
    (FigureRenderer? Dish, float At) served;

    /// <summary>When there was last made room around who leads the enemies.</summary>
    float clearedAt;

    /// <summary>Enemies who are seen beside the one who leads them, each with air around him.</summary>
    readonly List<Standing> apart = [];

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        var folder = Device.AssetsPath + "/Figures";
        var book = FigureBook.Load(folder);
        figures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch);
        largeFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.6f };
        frontFigures = new FigureCache(book, folder, FigureCache.FrontPitch, scratch) { LineShare = 0.5f };
        nearFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.5f };
        paintings = new Paintings(figures, pictures);
        particles = new ParticleBook(Device.AssetsPath + "/Particles");
        motion = new MotionPainter(pictures, book);
        scenery = new Scenery(figures, nearFigures, pictures);
        evening = new EveningPainter(pictures, figures, paintings.Hours);
        night = new NightPainter(pictures);
        solids = new SolidPainter(frontFigures);
        wall = new WallPainter(pictures);
        BeginFight();
        ParticleSystem.Kinds = particles.Find;
    }

    [MemberNotNull(nameof(claims), nameof(throws), nameof(fury), nameof(gunfire), nameof(duel), nameof(melee), nameof(impact), nameof(reactions), nameof(smash),
        nameof(onslaught), nameof(aim), nameof(crowds), nameof(escorts), nameof(attention), nameof(limelight), nameof(puffs), nameof(glimpses), nameof(haste))]
    void BeginFight()
    {
        claims = new Claims(pictures);
        var blows = new Blows(pictures);
        impact = new Impact(blows);
        reactions = new Reactions(impact);
        smash = new Smash(blows, impact);
        throws = new Throws(pictures);
        puffs = new Puffs(pictures);
        glimpses = new Glimpses();
        haste = new Haste(pictures);
        onslaught = new Onslaught(blows, impact);
        duel = new Duel(pictures, throws, blows);
        melee = new Melee(throws, blows, one => figures.Find(one.Seen));
        fury = new Fury(blows);
        gunfire = new Gunfire(blows, fury);
        aim = new AimMark(pictures);
        scenery.BeginFight();
        (crowds, escorts, attention, limelight) = (new Crowds(), new Escorts(), new Attention(), new Limelight());
        foreach (var list in (IList[])[visible, casting, wanted, pending, cameras, apart])
            list.Clear();
        foreach (var kept in (IDictionary[])[standing, carried, carriedBefore])
            kept.Clear();
        served = default;
    }

    public void Begin() => paintings.Begin();

    internal readonly record struct Standing(Figure Figure, Sprite Sprite, Vector2 Place, float Scale, float Height)
    {
        /// <summary>From his feet to his head; the height is that of a figure of 1.</summary>
        public float Tall => Height * Figure.Text.Height;

        /// <summary>Of what one sees of him, however he leans, and half of its breadth and height together.</summary>
        public Vector2 Middle => Place + Vector2.Transform((new Vector2(Sprite.Width, Sprite.Height) / 2f - Sprite.Anchor) * Scale,
            Matrix3x2.CreateRotation(Lean * Space.DegToRad));
        public float Size => (Sprite.Width + Sprite.Height) / 2f * Scale;

        /// <summary>In the midst of his body, however he leans and whatever he holds out to one side. Who flies a machine is one with it.</summary>
        public Vector2 Heart => Figure.Text is { Rig: "human", Attack: not "gun" } ? Middle with { X = Place.X + MathF.Sin(Lean * Space.DegToRad) * Tall / 2f } : Middle;

        /// <summary>Degrees, to the right.</summary>
        public float Lean { get; init; }

        /// <summary>How far before his feet the weapon of one of a team strikes, how high, and how far who leads it is seen behind them.</summary>
        public float Reach { get; init; }
        public float Level { get; init; }
        public float Rear { get; init; }

        /// <summary>From his feet, where he treads on a wall.</summary>
        public Vector2 Tread { get; init; }

        /// <summary>From his feet, where the mouth is that a beast's lightning leaves as it leaps.</summary>
        public Vector2 Mouth { get; init; }

        /// <summary>He holds the wall beside the commander, and shoots at whom that one strikes.</summary>
        public bool ShootsAlong { get; init; }

        /// <summary>How far his feet are above the ground.</summary>
        public float Air { get; init; }

        /// <summary>From his feet to where shots strike who leads the enemies.</summary>
        public Vector2 Belly { get; init; }

        /// <summary>What he eats: it stands before his belly.</summary>
        public FigureRenderer? Dish { get; init; }

        /// <summary>The gun of a gunner, from his feet.</summary>
        public Barrel Barrel { get; init; }

        public Vector2 Muzzle => Place + Barrel.Muzzle;

        /// <summary>What has painted him, and in which pose.</summary>
        public FigureCache? Cache { get; init; }
        public (Clip Clip, float Phase, float Yaw) Pose { get; init; }
    }

    public FigureCache Figures => figures;
    public FigureCache FrontFigures => frontFigures;

    public ParticleBook Particles => particles;

    /// <summary>Of two teams: the player's hero is seen to strike the one who leads the other.</summary>
    public bool IsPlayersBlow => duel.Struck is { Base: not "base.friend" };

    /// <summary>Heroes have found their places around the enemy who leads.</summary>
    public bool IsSettled => crowds.IsSettled;

    /// <summary>
    /// All cameras but the interface's. Blend tells how far the picture lies between the last two frames; seconds drive what moves by
    /// itself.
    /// </summary>
    public void Draw(float blend, float seconds)
    {
        this.blend = blend;
        Pass(seconds);
        pictures.Tidy();
        figures.Tidy();
        largeFigures.Tidy();
        frontFigures.Tidy();
        nearFigures.Tidy();
        paintings.BeginPicture();
        cameras.Clear();
        foreach (var camera in Camera.Running)
            if (camera != UIRoot.Current?.Camera && !camera.IsForWidgets)
                cameras.Add(camera);
        if (cameras.Count > 1)
            cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in cameras)
            Draw(camera, isAbove: false);
    }

    /// <summary>
    /// With a paused battle everything halts that moves by itself, from the rain to who steps aside. A blow is still seen to its end: what lies in its
    /// shade would stay dark. What cards mark on the ground has the game's own clock, as they can be played meanwhile.
    /// </summary>
    void Pass(float until)
    {
        const float blow = 0.8f;
        var passed = until - now;
        now = until;
        pausedFor = BattleTLCManager.Instance is { interruption: true } ? pausedFor + passed : 0f;
        if (pausedFor > blow)
            behind += passed;
        seconds = now - behind;
    }

    /// <summary>What one camera sees, on a canvas as large as the window.</summary>
    public void DrawView(Camera camera, Canvas canvas) => canvas.Draw(() =>
    {
        Canvas.Clear(camera.Background);
        Draw(camera, isAbove: false);
        solids.Draw(camera, blend);
    });

    /// <summary>What is sorted above everything, the interface included.</summary>
    public void DrawAboveInterface()
    {
        for (var i = 0; i < Renderer.Running.Count; i++)
            if (Renderer.Running[i].SortingLayer == AboveInterface)
            {
                foreach (var camera in cameras)
                    Draw(camera, isAbove: true);
                return;
            }
    }

    /// <summary>Effects and figures of the interface wait for their turn between its draw calls.</summary>
    public void BeginInterface(Camera camera)
    {
        pending.Clear();
        for (var i = 0; i < Renderer.Running.Count; i++)
            if (IsSeen(camera, Renderer.Running[i]))
                pending.Add(Renderer.Running[i]);
        if (pending.Count > 1)
            pending.Sort(static (a, b) => (b.SortingOrder, b.RenderQueue).CompareTo((a.SortingOrder, a.RenderQueue)));
    }

    public bool IsDue(int order, int queue) => pending.Count > 0
        && (pending[^1].SortingOrder, pending[^1].RenderQueue).CompareTo((order, queue)) < 0;

    /// <summary>Everything that lies below a draw call with these numbers and wasn't drawn yet.</summary>
    public void DrawDue(Camera camera, int order, int queue)
    {
        wanted.Clear();
        for (; IsDue(order, queue); pending.RemoveAt(pending.Count - 1))
            wanted.Add(pending[^1]);
        DrawWanted(camera);
    }

    /// <summary>
    /// A ground as a picture of the interface: of the field between the strips of a battle's view, 720 x 916, as much as a shape of this
    /// height to width takes, from where the enemies come.
    /// </summary>
    public Sprite ViewOf(string painting, float ratio, float down)
    {
        if (paintings.MapOf(painting) is not { } map || paintings.Get(painting) is not { IsEmpty: false } whole)
            return default;
        const float height = 916f;
        // Of a lane over an abyss, the lower end is nothing but the lane: whoever is shown there stands on it.
        var width = down > 0.5f && map.Lanes.Count > 0 ? map.Lanes.Max(static lane => lane.Width) * 1.9f : 720f;
        var size = ratio * width < height ? new Vector2(width, width * ratio) : new Vector2(height / ratio, height);
        var corner = new Vector2((720f - size.X) / 2f, (height - size.Y) * down);
        return whole with { X = Paintings.Origin.X + corner.X, Y = Paintings.Origin.Y + 84f + corner.Y, Width = size.X, Height = size.Y };
    }

    /// <summary>Between two scenes: the next one shows other things, and takes them from the disk.</summary>
    public void ForgetScene()
    {
        pictures.Forget();
        figures.Forget();
        largeFigures.Forget();
        frontFigures.Forget();
        nearFigures.Forget();
        figures.Book.Forget();
        paintings.Forget();
        BeginFight();
        areas.Forget();
        night.Forget();
        evening.Dispose();
        ground.Dispose();
        scratch.Dispose();
    }

    public void Dispose()
    {
        figures.Dispose();
        largeFigures.Dispose();
        frontFigures.Dispose();
        nearFigures.Dispose();
        scratch.Dispose();
        solids.Dispose();
        paintings.Dispose();
        areas.Dispose();
        ground.Dispose();
        evening.Dispose();
    }

    static bool IsSeen(Camera camera, Renderer renderer) => (camera.LayerMask >> renderer.SceneObject.Layer & 1) != 0;

    void Draw(Camera camera, bool isAbove)
    {
        wanted.Clear();
        for (var i = 0; i < Renderer.Running.Count; i++)
            if (IsSeen(camera, Renderer.Running[i]) && Renderer.Running[i].SortingLayer == AboveInterface == isAbove)
                wanted.Add(Renderer.Running[i]);
        if (camera == Camera.Main && !isAbove)
        {
            // Those who fight are shown larger than people in a street; a camera for teams is nearer.
            var isFight = camera.Formation != null || wanted.Exists(IsWall);
            figures.ChooseSize(camera.PixelsPerUnitAtRest * (camera.Formation != null ? 5f : isFight ? 5.8f : 3f));
            if (isFight)
                figures.MakeRoom();
            if (camera.Formation != null)
                frontFigures.MakeRoom();
        }
        DrawWanted(camera);
    }

    void DrawWanted(Camera camera)
    {
        var isInterface = camera == UIRoot.Current?.Camera;
        (right, up) = isInterface ? (tiltedRight, tiltedUp) : (camera.Transform.Right, camera.Transform.Up);
        camera.Blend = blend;
        unit = camera.PixelsPerUnit * (isInterface ? InterfaceUnit : 1f);
        nearness = Math.Clamp((camera.PixelsPerUnit / camera.PixelsPerUnitAtRest - 1.1f) / 0.2f, 0f, 1f);
        areTeams = camera.Formation != null;
        shaken = camera == Camera.Main ? Moment.Aside * Screen.Height / 1280f : Vector2.Zero;
        Collect(camera);
        if (camera == Camera.Main)
        {
            attention.Turn(wanted, OwnerOf, fighters, areTeams, seconds);
            if (!areTeams)
            {
                haste.Follow(standing, crowds, seconds, isSteady: unit == unitBefore && Moment.Spot <= 0f);
                unitBefore = unit;
                gunfire.Aim(standing, seconds);
                impact.Follow(standing, seconds, gunfire.Struck, gunfire.Gunner);
                reactions.Follow(standing, seconds);
                smash.Follow(standing, seconds);
                onslaught.Follow(standing, seconds, wallTop);
                ThrowBack(camera);
                // Nor does anybody look out from behind him where a blow has thrown him.
                MakeRoomAround(FindRival());
                TakeAim();
            }
            LookForFairies(camera);
            Moment.Hush = areTeams ? duel.Hush : impact.Hush;
            limelight.Follow(standing, seconds, areTeams ? null : impact.Shown?.On);
        }
        evening.Begin(isInterface || Daylight.Current == null ? null : wanted.OfType<FigureRenderer>().Select(f =>
            (f.Figure, ToPixels(camera, f.PositionAt(blend)), f.Transform.Scale.X * f.UnitsPerHeight * unit)));
        motion.Tone = new Vector4(evening.Tone, 1f);
        if (!isInterface)
            PrepareAreas(camera);
        SpriteBatch.Begin();
        (land, drawNear) = (null, null);
        var air = "";
        foreach (var (_, renderer, _) in visible)
            if (renderer is PictureRenderer { LiesOnGround: true } ground)
            {
                DrawPicture(camera, ground);
                (land, air) = paintings.MapOf(PaintingOf(ground)) is { } painted ? (painted, ground.Air) : (land, air);
            }
        if (!isInterface && land == null)
            DrawOnLand(camera);
        if (camera == Camera.Main)
        {
            if (!areTeams)
                DrawClaims(camera);
            DrawMoment(camera);
        }
        DrawFlat(camera, areRaised: false);
        // Light lies on the ground, and whoever stands in it has a shadow.
        if (areTeams)
            duel.DrawBehind(standing);
        if (land is { IsSky: true })
            DrawFarShadows(camera);
        else
            DrawShadows();
        if (areTeams)
            duel.DrawWay(standing);
        // Whoever still fights stands before what is left of those who don't.
        if (camera == Camera.Main)
            puffs.Draw(seconds, unit, place => ToPixels(camera, place));
        // Their shadows lie aslant; they themselves stand straight.
        OpenGl.Flush();
        foreach (var (_, renderer, row) in visible)
            switch (renderer)
            {
                case FigureRenderer figure:
                    // A blow lies on whom it strikes, and below the weapon.
                    DrawFigure(camera, figure);
                    if (areTeams && crowds.IsSeen(figure))
                        melee.Draw(figure, crowds.PreyOf(figure), standing);
                    if (areTeams && figure == duel.Struck)
                        duel.DrawBlow(standing, seconds);
                    break;
                case PictureRenderer { LiesOnGround: false } picture:
                    if (IsWall(picture))
                        DrawNear();
                    DrawPicture(camera, picture);
                    if (IsWall(picture))
                    {
                        areas.Draw(now, place => ToPixels(camera, place), areRaised: true);
                        DrawFlat(camera, areRaised: true);
                        if (!areTeams)
                            onslaught.Draw(standing, isWall: true);
                    }
                    break;
                case ParticleSystem system:
                    DrawParticles(camera, system, isFlat: false, row);
                    break;
                case Trail trail:
                    DrawTrail(camera, trail);
                    break;
            }
        DrawNear();
        if (camera == Camera.Main)
        {
            // They stand straight; what flies between them lies aslant.
            OpenGl.Flush();
            // Between two teams nothing flies but what those who lead them throw.
            if (areTeams)
            {
                duel.DrawMissile(standing, seconds);
                melee.DrawShot(standing);
            }
            else
            {
                if (hasWall && Moment.Spot <= 0f)
                    glimpses.Draw(visible, standing, seconds);
                // Nor does a shot lie on the face of who comes into the light.
                if (Moment.Spot <= 0f)
                {
                    gunfire.ShootAlong(standing, impact);
                    gunfire.Draw(standing, impact);
                    fury.DrawBefore(standing, seconds);
                }
                onslaught.Draw(standing, isWall: false);
                throws.Draw(standing, seconds, attention, impact);
            }
            aim.Draw(standing, seconds);
            if (Moment.Cheer is { } since)
            {
                // Whoever still stands about steps back behind what becomes of their leader.
                if (!areTeams && Moment.Ending is { } ending)
                    scenery.DrawEnding(ending.How, ending.Who, since);
                DrawSnips(since);
            }
        }
        if (land != null)
        {
            var isNight = evening.Lamps > 0.8f;
            motion.DrawAir(isNight ? "fireflies" : air != "" ? air : land.Air, seconds);
            if (Daylight.Current != null && !isNight)
                motion.DrawBirds(seconds);
        }
        SpriteBatch.End();
        camera.Blend = 1f;
    }

    /// <summary>Before those who fight, but behind a wall.</summary>
    void DrawNear()
    {
        drawNear?.Invoke();
        drawNear = null;
    }

    /// <summary>Some of the middle of somebody who isn't on a wall, or anything of who leads.</summary>
    bool HidesFighter(Vector4 part)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, SortingOrder: <= 0 })
            {
                var (middle, half) = (it.Place - new Vector2(0f, it.Height * 0.5f), new Vector2(it.Height * 0.3f));
                if (renderer is FigureRenderer { Leads: true } && !it.Sprite.IsEmpty)
                {
                    var size = new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale;
                    (middle, half) = (it.Place - it.Sprite.Anchor * it.Scale + size / 2f, size * 0.45f);
                }
                if (middle.X + half.X > part.X && middle.X - half.X < part.Z && middle.Y + half.Y > part.Y && middle.Y - half.Y < part.W)
                    return true;
            }
        return false;
    }

    /// <summary>Where his feet are when he turns over around his middle.</summary>
    static Vector2 Turn(Vector2 foot, float middle, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Space.DegToRad);
        return foot + new Vector2(-sin, cos - 1f) * middle;
    }

    /// <summary>In drawing order: by sorting order and queue, then from the top of the screen to the bottom.</summary>
    void Collect(Camera camera)
    {
        standing.Clear();
        hasWall = wanted.Exists(IsWall);
        isSky = wanted.Exists(renderer => renderer is PictureRenderer { LiesOnGround: true } ground && paintings.MapOf(ground.Painting) is { IsSky: true });
        if (camera == Camera.Main)
            isWon = camera.Formation == null && IsVictory();
        var isLevel = camera.Transform.Forward.Y > -0.3f;
        var (corner, size) = camera.WholeOnScreen;
        var zoom = camera.PixelsPerUnit / camera.PixelsPerUnitAtRest;
        if (areTeams)
        {
            duel.Follow(wanted, seconds);
            melee.Follow(seconds, camera.Formation is { IsWaiting: true }, duel.IsLanding, duel.IsStriking);
        }
        foreach (var renderer in wanted)
        {
            var place = ToPixels(camera, renderer.PositionAt(blend));
            if (renderer is not FigureRenderer shown || figures.Find(LookOf(shown)) is not { } figure)
                continue;
            // Two teams stay together, however far their fight has spread.
            if ((camera.Formation == null || !Stands(renderer)) && IsBeside(place, corner, size))
                continue;
            var scale = renderer.Transform.Scale.X;
            if (scale > 1f)
                scale = 1f + (scale - 1f) * figure.Text.Swell;
            // Of many alike no two are of one size.
            const float smallest = 0.9f, largest = 1.25f;
            var charge = IsInTheOpen ? crowds.ChargeOf(shown) : null;
            var build = areTeams && Stands(shown) ? EvenOut(shown, figure)
                : charge != null ? charges[charge.Value.Number].Build
                : shown is { Leads: false, Rim.W: > 0f, Base: not ("" or "base.friend") } ? smallest + (largest - smallest) * crowds.GaitOf(shown) : 1f;
            var height = scale * shown.UnitsPerHeight * shown.Stature * shown.Nearness * unit * build;
            if (shown.Room != default)
                height = MathF.Min(height, Fitting(figure, shown.Room * scale * unit));
            // When the camera comes near for a moment, only those whom it comes for get larger pictures.
            var usual = nearness == 0f || LightOn(camera, place + crowds.AsideOf(renderer)) == 1f ? height : height / zoom;
            // Who leads a team is seen from lower down, as on a poster: below his hat there is a face.
            var cache = isLevel || areTeams && shown.Leads ? frontFigures : usual > figures.PixelsPerHeight * FigureCache.MostEnlarged ? largeFigures : figures;
            var free = figure;
            if (shown.Base == "base.champion")
                figure = figures.Book.FindCrowned(figure) ?? figure;
            if (shown is { Mouthful.Kit: var kit, Clip: not Clip.Death })
                figure = figures.Book.FindBiting(figure, kit) ?? figure;
            // Ready before it is thrown.
            if ((shown == served.Dish?.Guest || smash.IsInFaceOf(shown)) && shown.Clip != Clip.Death && figures.Book.FindBiting(figure, Smash.Cream) is { } creamed && smash.IsInFaceOf(shown))
                figure = creamed;
            if (cache != figures)
                cache.ReachSize(figure, height);
            var yaw = YawOf(camera, renderer.Transform, figure);
            if (shown.Rim.W > 0f && figure.Text.Rig is not ("static" or "ball"))
                yaw = Face(camera, shown, figure, yaw, place);
            if (shown.Escorts is { Number: var number })
                yaw = number % 2 == 0 ? 25f : -25f;
            // Arms stay raised as long as the cast lasts.
            var suffered = areTeams ? null : reactions.Of(shown);
            var (clip, phase) = suffered is { } reaction ? reaction
                : shown is { Casting: > 0, Clip: Clip.Idle } ? (Clip.Cast, 0.42f)
                : (areTeams && shown is { Clip: Clip.Idle, Foe: not null } ? Clip.Guard : shown.Clip, shown.Phase);
            if (suffered == null && IsPilot(shown, figure) && shown.IsRival && clip is not (Clip.Death or Clip.Win))
                (clip, phase) = (Clip.Defy, Aiming);
            var held = suffered == null && HasStance(shown, figure) ? gunfire.AimOf(shown) ?? new Aim(gunfire.StanceOf(shown), 0.2f, shown.Side * SeenAt, 0f) : default(Aim?);
            if (held is { } taken)
                (clip, phase, yaw) = (taken.Clip, taken.Phase, taken.Yaw);
            // A herd doesn't march.
            if (!areTeams && clip is Clip.Walk or Clip.Idle && shown is { Leads: false, Base: not "" })
                phase = (phase + crowds.GaitOf(shown)) % 1f;
            // Nor does it stand about where nothing is between them and the player: each of those who charge comes in his own way.
            if (suffered == null && clip is not (Clip.Death or Clip.Stun) && charge is { Number: var runner })
                (clip, phase) = (charges[runner].Clip, Space.Lerp(charges[runner].From, charges[runner].To, 0.5f - 0.5f * MathF.Cos((seconds / Threat + charges[runner].Begins) * MathF.Tau)));
            else if (IsInTheOpen && suffered == null && clip is (Clip.Idle or Clip.Cast) && shown is { Leads: false, Base: "base.foe" })
                (clip, phase) = Threaten(seconds / Threat + crowds.GaitOf(shown));
            if (HoldsWall(shown, figure) && clip is Clip.Idle or Clip.Guard)
                (clip, phase) = Support(seconds / Threat + crowds.GaitOf(shown));
            if ((smash.IsSeen || impact.Shown is { By.Base: "" }) && (HoldsWall(shown, figure) || crowds.Flanks(shown)) && clip is not (Clip.Death or Clip.Stun))
                (clip, phase) = smash.IsSeen || gunfire.HoldsBack(shown) ? Cheer(shown) : (Clip.Loft, StrikeAlong(impact.Shown!.Value.Age));
            (clip, phase) = areTeams && !shown.Leads && Stands(shown)
                ? melee.Hold(shown, crowds.NumberOf(shown), crowds.FoeOf(shown), clip, phase, crowds.PreyOf(shown) is { } prey && melee.IsShooting(prey, crowds.NumberOf(prey), crowds.FoeOf(prey)))
                : areTeams ? duel.Hold(shown, figure, clip, phase) : onslaught.Hold(shown, clip, phase);
            if (isWon && Celebrates(shown, figure))
                (clip, phase) = Cheer(shown);
            // Whoever cheers shows that he does.
            if (clip == Clip.Win && shown is { Leads: false, Rim.W: > 0f })
                yaw = Math.Clamp(MathF.IEEERemainder(yaw, 360f), -Cheering, Cheering);
            // As he comes into the light he rears up and roars, and looks at the player.
            if (Moment.Spot > 0f && shown.IsRival && !areTeams && clip is not (Clip.Death or Clip.Stun))
                (clip, phase) = (Clip.Defy, Roaring * Moment.Spot);
            // While the camera is near to one, the others keep their places beside the picture.
            Sprite sprite = default;
            if (!IsBeside(place + crowds.AsideOf(renderer), default, new Vector2(Screen.Width, Screen.Height)))
            {
                sprite = cache.Get(figure, clip, phase, yaw, LinesOf(shown));
                // What sticks in his mouth and his crown may be seen a moment later, but he himself is always there.
                if (sprite.IsEmpty && figure != free)
                    sprite = cache.Get(figure = free, clip, phase, yaw, LinesOf(shown));
                // Into the light one steps out of the water.
                sprite = Above(sprite, shown.Depth * (shown.IsRival ? 1f - Moment.Spot : 1f) * figure.Text.Height * cache.SizeOf(figure));
            }
            if (!areTeams && shown.IsRival)
                height *= crowds.FitOf(shown, sprite.Width * height / (cache.SizeOf(figure) * MathF.Max(1f, zoom)));
            // Where he has to leave the ground that burns, he is seen where that counts: however he fires, his body stays over his feet.
            var (spin, lean) = TiltOf(shown, place, suffered?.Phase);
            lean = held?.Lean ?? lean;
            var sway = 0f;
            if (IsOverFeet(shown, figure))
            {
                sway = cache.SwayOf(figure, clip, phase, yaw) * height;
                if (!hasWall)
                    (spin, lean) = (0f, 0f);
                sprite = sprite with { Anchor = sprite.Anchor + new Vector2(sway * cache.SizeOf(figure) / height, 0f) };
            }
            var tip = areTeams && Stands(shown) ? cache.TipOf(figure, shown.Leads ? duel.StrikeOf(shown) : melee.StrikeOf(shown, crowds.FoeOf(shown)), yaw) * height : default;
            standing[renderer] = new Standing(figure, sprite, Turn(place, height * figure.Text.Height / 2f, spin), height / cache.SizeOf(figure), height)
            {
                Lean = lean, Reach = tip.X, Level = tip.Y, Rear = areTeams && shown.Leads ? RearOf(cache, figure, shown, yaw) * height : 0f,
                Mouth = areTeams && shown.Leads && Duel.CallsLightning(shown, figure) ? cache.MouthOf(figure, yaw) * height : default,
                Belly = (areTeams ? shown.Leads : shown.IsRival) && figure.Text.Rig is not ("static" or "ball")
                    ? cache.BellyOf(figure, clip, phase, yaw) * height : default,
                Barrel = figure.Text.Attack == "gun" ? (Aim.BarrelOf(cache, figure, clip, phase, yaw, IsOverFeet(shown, figure)) * height).Leaning(lean) : default,
                Cache = cache, Pose = (clip, phase, yaw), ShootsAlong = impact.Shown is { By.Base: "" } && clip == Clip.Loft && !crowds.IsHidden(shown),
            };
        }
        // In a street nobody fights: everybody is seen where he stands, and whatever happens there is worth a look.
        var isFight = standing.Keys.Any(static one => one is FigureRenderer { Rim.W: > 0f });
        if (!isLevel && isFight)
        {
            SpreadCrowd(camera);
            if (areTeams)
            {
                duel.Meet(standing);
                melee.Move(standing, areWhole: nearness == 0f);
                crowds.Heed(standing);
            }
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer figure && ToPixels(camera, figure.PositionAt(blend)) is var place)
                {
                    var whole = areTeams || !figure.Leads ? it : it with { Place = it.Place + ShownWhole(figure, it) };
                    standing[renderer] = whole;
                    figure.Aside = ToWorld(camera, place, whole.Place - place);
                }
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer { Guest: { } guest } dish && standing.TryGetValue(guest, out var eater))
                {
                    // He draws it to himself.
                    const float slides = 0.2f;
                    if (dish != served.Dish)
                        served = (dish, seconds);
                    var place = Vector2.Lerp(it.Place, ServedTo(eater), Pose.Smooth(0f, slides, seconds - served.At));
                    standing[renderer] = it with { Place = place };
                    dish.Aside = ToWorld(camera, it.Place, place - it.Place);
                    // Whoever shoots at him strikes it.
                    standing[guest] = eater with { Dish = dish, Belly = smash.IsThrown(dish) ? eater.Belly : Gunfire.Front(standing[renderer]) - eater.Place };
                }
        }
        var rival = FindRival();
        if (camera == Camera.Main && !areTeams)
            MakeRoomAround(rival);
        if (!isLevel)
            FlyBesideLeaders(camera);
        visible.Clear();
        fighters = isFight ? standing.Keys.Count(Stands) : 0;
        // Before a wall, who leads the enemies is a crowd by himself: one looks at him, and heroes around him wear no sign for longer than one reads it.
        if (hasWall && limelight.HasLeader)
            fighters = Math.Max(fighters, Attention.Crowd);
        foreach (var renderer in wanted)
        {
            var order = renderer.SortingOrder * 1e9 + renderer.RenderQueue * 1e5;
            if (areTeams && renderer == duel.InFront)
                visible.Add((order + 4e4, renderer, WholeField));
            // Wherever she flies past, a fairy is behind everybody, but before the wall; a rival's is still before the smoke of what strikes him.
            else if (renderer is FigureRenderer { Escorts.Leader: var escorted })
                visible.Add(((escorted.IsRival ? escorted.SortingOrder : IsBeforeWall(renderer) ? escorted.SortingOrder - 0.5 : 0) * 1e9 + escorted.RenderQueue * 1e5
                    + (escorted.IsRival ? 3 * Screen.Height : 0), renderer, WholeField));
            else if (renderer is ParticleSystem system && IsBeam(system))
                visible.Add((order + 2 * Screen.Height, renderer, WholeField));
            // In a crowd, those who fight stand before whatever is cast on them.
            else if (fighters >= Attention.Crowd && renderer is ParticleSystem { IsPlayers: false, Area.Shape: not AreaShape.None })
                visible.Add((order - 5e4, renderer, WholeField));
            // Enemies fly past below who holds the gun.
            else if (isSky && renderer is FigureRenderer { Base: "", Rim.W: > 0f })
                visible.Add((order + 2 * Screen.Height + ToPixels(camera, renderer.PositionAt(blend)).Y, renderer, WholeField));
            // In the light of his entrance nobody and nothing on the field lies on a boss.
            else if (Moment.Spot > 0f && rival != null && renderer is FigureRenderer { Leads: true, IsRival: true } or FigureRenderer { IsToTap: true })
                visible.Add((renderer.RenderQueue * 1e5 + ToPixels(camera, renderer.PositionAt(blend)).Y + (renderer is FigureRenderer { Leads: true } ? 3 * Screen.Height : 0), renderer, WholeField));
            // Into whatever he is about to run, the blow is still seen on him alone.
            else if (impact.Shown is { On.IsRival: true } && rival is { } suffering && renderer is FigureRenderer { IsRooted: true, IsRipe: false } && standing.TryGetValue(renderer, out var bush))
                visible.Add((renderer.RenderQueue * 1e5 + MathF.Min(bush.Place.Y, BeforeOthers(suffering) - 1f), renderer, WholeField));
            // What a tap counts on now stands before the crowd.
            else if (renderer is FigureRenderer { IsRipe: true, SortingOrder: >= 0, Clip: not Clip.Death })
                visible.Add((order + ToPixels(camera, renderer.PositionAt(blend)).Y + 2 * Screen.Height, renderer, WholeField));
            // Not even he who matters most hides what waits for a tap or a shot, though it lies on the ground.
            else if (rival is { } hiding && renderer is FigureRenderer { Awaits: true, Clip: not Clip.Death } && standing.TryGetValue(renderer, out var thing) && Covers(hiding, thing))
                visible.Add((Math.Max(0f, renderer.SortingOrder) * 1e9 + renderer.RenderQueue * 1e5 + MathF.Max(BeforeOthers(thing), BeforeOthers(hiding) + 0.5f), renderer, WholeField));
            // Before a wall no enemy covers the one who matters most, nor what waits for a tap. Heroes fight beside him, and his wings don't hide them.
            else if (!areTeams && renderer is FigureRenderer { Leads: true, Base: not "" } or FigureRenderer { IsToTap: true }
                && standing.TryGetValue(renderer, out var leader))
                visible.Add((order + BeforeOthers(leader), renderer, WholeField));
            else if (rival is { } met && renderer is FigureRenderer { Base: "base.friend" } && standing.TryGetValue(renderer, out var hero))
                visible.Add((order + MathF.Max(hero.Place.Y, BeforeOthers(met) + 1f), renderer, WholeField));
            else if (renderer is ParticleSystem { Area.Shape: not AreaShape.None })
                for (var row = 0; row < Rows; row++)
                    visible.Add((order + BehindGiant((row + 0.6f) * Screen.Height / Rows), renderer, row));
            // However the commander leans, his hat and his cape hide none of those beside him.
            else if (renderer is FigureRenderer { Base: "" } guard && standing.TryGetValue(renderer, out var beside) && HoldsWall(guard, beside.Figure))
                visible.Add((order + beside.Place.Y + Screen.Height, renderer, WholeField));
            else
                visible.Add((order + ToPixels(camera, renderer.PositionAt(blend)).Y + AsideOf(renderer).Y, renderer, WholeField));
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));

        static float BeforeOthers(in Standing one) => one.Place.Y + MathF.Max(0.4f * one.Height, 0.3f * one.Tall);
    }

    /// <summary>Who leads the enemies, where there is only one who does.</summary>
    Standing? FindRival() => !areTeams && standing.FirstOrDefault(static one => one.Key is FigureRenderer
        { Leads: true, Base: not ("" or "base.friend"), Clip: not Clip.Death, IsBroken: false }) is { Key: not null } leads ? leads.Value : null;

    bool IsBeforeWall(Renderer one) =>
        standing.TryGetValue(one, out var it) && it.Middle.Y + it.Sprite.Height * it.Scale / 2f > wallTop;

    static bool Covers(in Standing one, in Standing other) =>
        MathF.Abs(one.Middle.X - other.Middle.X) < (one.Sprite.Width * one.Scale + other.Sprite.Width * other.Scale) / 2f
        && MathF.Abs(one.Middle.Y - other.Middle.Y) < (one.Sprite.Height * one.Scale + other.Sprite.Height * other.Scale) / 2f;

    /// <summary>Pixels for a figure height of 1 with which all that he wears and holds has room.</summary>
    float Fitting(Figure figure, Vector2 room)
    {
        if (!extents.TryGetValue(figure, out var extent))
        {
            if (!figure.Prepare() || figure.Vertices.Length == 0)
                return float.MaxValue;
            var (min, max) = figures.ExtentOf(figure, Clip.Idle, 0.1f, 0f);
            extent = extents[figure] = new Vector2(MathF.Max(max.X, -min.X), max.Y);
        }
        return MathF.Min(room.X / extent.X, room.Y / extent.Y);
    }

    /// <summary>
    /// Those of two teams are of one size, however small their kind is; but the two who lead them are large, and the enemy towers over the player's hero. A giant
    /// is larger still: whoever stands up to him reaches to his breast.
    /// </summary>
    float EvenOut(FigureRenderer fighter, Figure figure)
    {
        const float hero = 1.04f, most = 1.6f, towering = 1.8f, leading = 1.6f, giant = 1.45f, beforeGiant = 0.56f, tallest = 0.88f;
        if (fighter.IsGiant)
            return giant;
        if (fighter.Leads && melee.Giant is { } foe)
            return beforeGiant * giant * foe.Text.Height / figure.Text.Height;
        return Math.Clamp(hero / figure.Text.Height, fighter.Leads ? tallest : 1f, most) * (!fighter.Leads ? 1f : fighter.Base == "base.champion" ? towering : leading);
    }

    /// <summary>How far his back or cape is behind his feet as he strikes, in heights.</summary>
    float RearOf(FigureCache cache, Figure figure, FigureRenderer fighter, float yaw)
    {
        const float line = 0.05f;
        var sprite = cache.Get(figure, duel.StrikeOf(fighter), Clip.Reach.Strike(), yaw, LinesOf(fighter));
        return (fighter.Side > 0f ? sprite.Anchor.X : sprite.Width - sprite.Anchor.X) / cache.SizeOf(figure) - line;
    }

    /// <summary>Who walks there has nothing before him, and no heroes.</summary>
    bool IsInTheOpen => !areTeams && !hasWall && !isSky;

    /// <summary>Each in his own turn swings at the player, hops with his arms up, and thrusts from below: however one looks, somebody is in the air.</summary>
    static (Clip Clip, float Phase) Threaten(float turn) => turn % 1f * 3f is var step && step < 1f ? (Clip.Cleave, step)
        : step < 2f ? (Clip.Win, 0.7f * (step - 1f)) : (Clip.Rise, step - 2f);

    /// <summary>How those come who charge the player in the open: as large as that, and each with another blow, between two phases of which he goes to and fro. None is ever at rest.</summary>
    static readonly (float Build, Clip Clip, float From, float To, float Begins)[] charges =
        [(1.7f, Clip.Reach, 0.3f, 0.6f, 0.45f), (1.3f, Clip.Plunge, 0.12f, 0.3f, 0f), (1.55f, Clip.Rise, 0.36f, 0.6f, 0.3f), (1.15f, Clip.Win, 0.15f, 0.5f, 0.6f), (1.4f, Clip.Cleave, 0.12f, 0.5f, 0.8f)];

    /// <summary>A hero at the commander's side.</summary>
    bool HoldsWall(FigureRenderer one, Figure figure) =>
        hasWall && one is { Base: "", Rim.W: > 0f, IsCopy: false } && figure.Text is { Kind: "hero", Attack: not "gun" };

    /// <summary>Nobody looks on idly: in turn he throws his magic, and strikes at the enemy.</summary>
    static (Clip Clip, float Phase) Support(float turn) => turn % 1f * 2f is var step && step < 1f ? (Clip.Cast, step) : (Clip.Rise, step - 1f);

    /// <summary>The commander, where he has no wall before him.</summary>
    bool WalksAlone(FigureRenderer one, Figure figure) => IsInTheOpen && one is { Base: "", Rim.W: > 0f } && figure.Text.Attack == "gun";

    /// <summary>
    /// The player's commander on the ground and on a wall: to whichever side he turns, his body stays where it was, and before none of his neighbours.
    /// </summary>
    bool IsOverFeet(FigureRenderer one, Figure figure) =>
        WalksAlone(one, figure) || hasWall && !areTeams && one is { Base: "", Rim.W: > 0f, IsRival: false } && figure.Text.Attack == "gun";

    /// <summary>Degrees by which one turns away from the viewer at most who cheers.</summary>
    const float Cheering = 22.5f;

    /// <summary>Whoever led the enemies has fallen, and nobody is left to be fought, or the battle is over.</summary>
    bool IsVictory()
    {
        var isOver = BattleManager.Instance is { ended: true };
        return (Moment.IsWon || isWon && isOver) && !wanted.Exists(one => one is FigureRenderer { Base: not "base.friend", Clip: not Clip.Death, IsBroken: false } foe
            && (foe.IsRival || !isOver && foe.Rim == FigureRenderer.Red));
    }

    /// <summary>One of the player's heroes, on the wall or before it, who is still on his feet. His commander's gun is in the air anyway.</summary>
    static bool Celebrates(FigureRenderer one, Figure figure) =>
        one is { Base: "base.friend" or "", Rim.W: > 0f, IsRival: false, Escorts: null, Clip: not Clip.Death } && figure.Text is { Rig: not "static", Attack: not "gun" };

    /// <summary>With both arms in the air, and no two at once.</summary>
    (Clip Clip, float Phase) Cheer(FigureRenderer one) => (Clip.Win, (seconds / Threat + crowds.GaitOf(one)) % 1f);

    /// <summary>The commander's great blow is everybody's: his heroes strike with him, and shout.</summary>
    static float StrikeAlong(float age)
    {
        const float swung = 0.5f;
        return Pose.Keys(age, 0f, 0.1f, 0.08f, swung, 0.8f * Impact.Lasts, swung, Impact.Lasts, 0.8f);
    }

    bool IsPilot(FigureRenderer one, Figure figure) => isSky && one.Base == "" && figure.Text.Attack == "gun";

    /// <summary>The player, at whom a rival in the sky flies.</summary>
    FigureRenderer? PreyOf(FigureRenderer one, Figure figure) => !IsPilot(one, figure) || !one.IsRival ? null
        : wanted.Find(static other => other is FigureRenderer { Base: "" } player && player.Rim == FigureRenderer.Blue) as FigureRenderer;

    /// <summary>The player's commander fires in more than one way, and stands still for a great shot.</summary>
    bool HasStance(FigureRenderer one, Figure figure) =>
        !areTeams && one is { Base: "", Rim.W: > 0f, IsRival: false } && figure.Text.Attack == "gun"
            && (one.Clip is Clip.Idle or Clip.Shoot || one.Clip is Clip.Walk or Clip.Attack or Clip.Cast && impact.Shown?.By == one);

    /// <summary>Degrees at which one sees the player's commander fire.</summary>
    float SeenAt => isSky ? Aim.FromAside : Aim.FromFront;

    /// <summary>
    /// As soon as everybody has his place, whoever fires points his gun at whom he strikes. Each shot pushes him back along its line.
    /// </summary>
    void TakeAim()
    {
        const float pushed = 0.07f, farthest = 0.13f, shortest = 0.16f, past = 0.2f, steepest = 24f;
        gunfire.Follow(standing, impact);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer gunner && HasStance(gunner, it.Figure) && reactions.Of(gunner) == null && gunfire.TargetOf(gunner) is { } target)
            {
                var (cache, isOverFeet) = (it.Cache!, IsOverFeet(gunner, it.Figure));
                var (isOnWall, foot) = (it.Place.Y >= wallTop, it.Place);
                // He looks at those who come at him, and they don't run into his cape.
                const float turning = 60f;
                var charged = IsInTheOpen ? crowds.ComesFrom : 0f;
                var aim = Aim.At((target - foot) / it.Height, cache, it.Figure, gunfire.StanceOf(gunner), SeenAt, charged != 0f ? charged : gunner.Side, isOverFeet, charged != 0f ? turning : Aim.Changing);
                if (isOnWall)
                {
                    foot = OnStones(it with { Lean = aim.Lean, Pose = (aim.Clip, aim.Phase, aim.Yaw) }, it.Place.Y, isOverFeet).Place;
                    aim = Aim.At((target - foot) / it.Height, cache, it.Figure, gunfire.StanceOf(gunner), SeenAt, MathF.Sign(aim.Yaw), isOverFeet);
                }
                gunner.Side = MathF.Sign(aim.Yaw);
                gunfire.Hold(gunner, aim);
                var barrel = (Aim.BarrelOf(cache, it.Figure, aim.Clip, aim.Phase, aim.Yaw, isOverFeet) * it.Height).Leaning(aim.Lean);
                var sprite = cache.Get(it.Figure, aim.Clip, aim.Phase, aim.Yaw, LinesOf(gunner));
                if (isOverFeet)
                    sprite = sprite with { Anchor = sprite.Anchor + new Vector2(cache.SwayOf(it.Figure, aim.Clip, aim.Phase, aim.Yaw) * cache.SizeOf(it.Figure), 0f) };
                var back = gunner.Rages ? pushed * it.Height * Fury.Kick(seconds) : gunner.Clip == Clip.Shoot ? pushed * it.Height * Pose.Keys(gunner.Phase, 0f, 0f, 0.45f, 0f, 0.52f, 1f, 1f, 0f) : 0f;
                // A great one throws him back as far as one needs to see it fly.
                if (impact.Shown is { Age: var age } great && great.By == gunner)
                    back = Math.Clamp(shortest * Screen.Height - Vector2.Distance(foot + barrel.Muzzle, target), pushed * it.Height, farthest * it.Height) * Pose.Thrown(age / Impact.Lasts);
                var thrown = it with { Sprite = sprite, Lean = aim.Lean, Barrel = barrel, Place = it.Place - barrel.Ahead * back, Pose = (aim.Clip, aim.Phase, aim.Yaw) };
                standing[gunner] = isOnWall ? OnStones(thrown, it.Place.Y, isOverFeet) : thrown;
            }
        foreach (var (renderer, it) in standing)
            if (it.ShootsAlong && impact.Shown is { On: var struck } && standing.TryGetValue(struck, out var foe))
                standing[renderer] = Gunfire.Aiming(it, foe);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Clip: not (Clip.Death or Clip.Win) } rival && PreyOf(rival, it.Figure) is { } prey && standing.TryGetValue(prey, out var player))
            {
                // Past the player's own gun, so that one sees both shots.
                var barrel = it.Barrel.Leaning(-it.Lean);
                var lean = Math.Clamp(barrel.LeanTo(player.Place - new Vector2(past * prey.Side * player.Height, 0f) - it.Place), -steepest, steepest);
                standing[rival] = it with { Lean = lean, Barrel = barrel.Leaning(lean) };
            }
    }

    /// <summary>Whoever holds a wall stands on it, however he leans and whatever throws him back: lower down he would be behind the interface.</summary>
    static Standing OnStones(in Standing it, float row, bool isOverFeet)
    {
        const float line = 0.05f;
        var (right, left) = it.Cache!.SolesOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw);
        var turn = Matrix3x2.CreateRotation(it.Lean * Space.DegToRad);
        if (isOverFeet && it.Cache.SwayOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) is var sway)
            (right.X, left.X) = (right.X - sway, left.X - sway);
        (right, left) = (Vector2.Transform(right * it.Height, turn), Vector2.Transform(left * it.Height, turn));
        var low = MathF.Max(right.Y, left.Y) + line * it.Height;
        return it with { Place = it.Place with { Y = row - low }, Tread = new Vector2((right.X + left.X) / 2f, low) };
    }

    /// <summary>
    /// Degrees by which he has turned over, and with what a blow adds to them. Whoever leads never lies on his side: one always reads his face.
    /// </summary>
    static (float Spin, float Lean) TiltOf(FigureRenderer one, Vector2 place, float? suffered)
    {
        // A blow also bends his body.
        const float most = 25f, bent = 15f;
        var thrown = suffered is { } phase ? Pose.Thrown(phase) : 0f;
        var recoil = thrown * RecoilOf(one, place);
        if (one is not { Leads: true, Clip: not Clip.Death })
            return (one.Spin, one.Spin + recoil);
        var (spin, room) = (most * MathF.Sin(one.Spin * Space.DegToRad), most - bent * thrown);
        return (spin, Math.Clamp(spin + recoil, -room, room));
    }

    /// <summary>Degrees by which he leans when he is struck: away from whom he looks at, but never out of the picture.</summary>
    static float RecoilOf(FigureRenderer struck, Vector2 place)
    {
        const float most = 13f, edge = 0.15f;
        // Whoever comes at a gun leans into his leap, but not a whole machine.
        if (struck.IsRival)
            return (struck.Base == "" ? -0.4f : -1f) * most * struck.Side;
        return most * Math.Clamp((0.5f * Screen.Width - place.X) / (edge * Screen.Width) - 0.5f * struck.Side, -1f, 1f);
    }

    /// <summary>What bursts at a giant's feet doesn't hide his face: the lowest pixels before him come behind him.</summary>
    float BehindGiant(float pixel)
    {
        const float before = 0.5f;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { IsGiant: true } && pixel > it.Place.Y && pixel < it.Place.Y + before * it.Height)
                return it.Place.Y - 1f;
        return pixel;
    }

    /// <summary>Into which phase of his defiance a boss is at his largest.</summary>
    const float Roaring = 0.3f;

    /// <summary>As he comes into the light one sees who he is, whatever he has dressed up as.</summary>
    static string LookOf(FigureRenderer one) => Moment.Spot > 0f && one.IsRival ? one.Figure : one.Seen;

    /// <summary>So far that not even a giant would be seen.</summary>
    static bool IsBeside(Vector2 place, Vector2 corner, Vector2 size) =>
        place.X < corner.X - 200f || place.X > corner.X + size.X + 200f || place.Y < corner.Y - 100f || place.Y > corner.Y + size.Y + 400f;

    /// <summary>What looks out of the water, which stands so high on the picture: so much of him is below it, however broad he sits there.</summary>
    static Sprite Above(in Sprite sprite, float water) => water <= 0f ? sprite : sprite with
    {
        Height = MathF.Max(1f, MathF.Min(sprite.Height, MathF.Max(sprite.Height, sprite.Anchor.Y) - water)), Anchor = sprite.Anchor with { Y = MathF.Max(1f, sprite.Anchor.Y - water) },
    };
}
