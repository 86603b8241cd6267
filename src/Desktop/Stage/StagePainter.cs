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
    static readonly Vector4 amongMany = new(0.84f, 0.80f, 0.90f, 1f), company = new(0.96f, 0.93f, 1f, 1f),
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
    Impact impact;
    Reactions reactions;
    Smash smash;
    Onslaught onslaught;
    AimMark aim;
    Crowds crowds;
    Elbows elbows = new();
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

    /// <summary>How many times as large as at rest it shows all, and that as 1 while it is near to one of many, 0 while it shows them all.</summary>
    float enlarged, nearness;

    /// <summary>It looks across the ground, not down on it.</summary>
    bool isLevel;

    /// <summary>That camera, and where one sees a place through it.</summary>
    Camera? drawn;
    readonly Func<Vector3, Vector2> onScreen;
    /// <summary>Two teams fight on their field, and everybody is seen where he truly stands.</summary>
    bool isField;

    /// <summary>What the enemy eats who leads, and since when.</summary>
    (FigureRenderer? Dish, float At) served;

    /// <summary>When there was last made room around who leads the enemies.</summary>
    float clearedAt;

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        onScreen = place => ToPixels(drawn!, place);
        var folder = Device.AssetsPath + "/Figures";
        var book = FigureBook.Load(folder);
        figures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch);
        largeFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.6f };
        frontFigures = new FigureCache(book, folder, FigureCache.FrontPitch, scratch) { LineShare = 0.8f };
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

    [MemberNotNull(nameof(claims), nameof(throws), nameof(fury), nameof(gunfire), nameof(impact), nameof(reactions), nameof(smash),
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
        fury = new Fury(blows);
        gunfire = new Gunfire(blows, fury);
        aim = new AimMark(pictures);
        scenery.BeginFight();
        (crowds, escorts, attention, limelight) = (new Crowds(), new Escorts(), new Attention(), new Limelight());
        foreach (var list in (IList[])[visible, casting, wanted, pending, cameras])
            list.Clear();
        foreach (var kept in (IDictionary[])[standing, carried, carriedBefore])
            kept.Clear();
        served = default;
        elbows = new Elbows();
    }

    public void Begin() => paintings.Begin();

    /// <summary>A way from somebody's feet, however he leans.</summary>
    internal static Vector2 On(in Standing it, Vector2 way)
    {
        var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
        return it.Place + new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
    }

    internal readonly record struct Standing(Figure Figure, Sprite Sprite, Vector2 Place, float Scale, float Height)
    {
        /// <summary>From his feet to his head; the height is that of a figure of 1.</summary>
        public float Tall => Height * Figure.Text.Height;

        /// <summary>Of what one sees of him, however he leans, and half of its breadth and height together.</summary>
        public Vector2 Middle => Place + Vector2.Transform((new Vector2(Sprite.Width, Sprite.Height) / 2f - Sprite.Anchor) * Scale,
            Matrix3x2.CreateRotation(Lean * Space.DegToRad));
        public float Size => (Sprite.Width + Sprite.Height) / 2f * Scale;

        /// <summary>In the midst of his body, however he leans and whatever he holds out to one side. Who flies a machine is one with it.</summary>
        public Vector2 Heart => Figure.Text is { Rig: Rig.Human, Attack: not "gun" } ? Middle with { X = Place.X + MathF.Sin(Lean * Space.DegToRad) * Tall / 2f } : Middle;

        /// <summary>Degrees, to the right.</summary>
        public float Lean { get; init; }

        /// <summary>From his feet, where he treads on a wall.</summary>
        public Vector2 Tread { get; init; }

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
        const float height = 916f, narrowest = 400f;
        // Of a lane over an abyss, the lower end is nothing but the lane: whoever is shown there stands on it. A path would be a blur.
        var width = down > 0.5f && map.Lanes.Count > 0 ? MathF.Max(narrowest, map.Lanes.Max(static lane => lane.Width) * 1.9f) : 720f;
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
            var isFight = camera.ShowsTeams || wanted.Exists(IsWall);
            figures.ChooseSize(camera.PixelsPerUnitAtRest * (camera.ShowsTeams ? 5f : isFight ? 5.8f : 3f));
            if (isFight)
                figures.MakeRoom();
            if (camera.ShowsTeams)
                frontFigures.MakeRoom();
        }
        DrawWanted(camera);
    }

    void DrawWanted(Camera camera)
    {
        var isInterface = camera == UIRoot.Current?.Camera;
        drawn = camera;
        (right, up) = isInterface ? (tiltedRight, tiltedUp) : (camera.Transform.Right, camera.Transform.Up);
        camera.Blend = blend;
        unit = camera.PixelsPerUnit * (isInterface ? InterfaceUnit : 1f);
        enlarged = camera.PixelsPerUnit / camera.PixelsPerUnitAtRest;
        nearness = Math.Clamp((enlarged - 1.1f) / 0.2f, 0f, 1f);
        isLevel = camera.Transform.Forward.Y > -0.3f;
        isField = camera.ShowsTeams;
        if (isField)
            nearness = 0f;
        shaken = camera == Camera.Main ? Moment.Aside * Screen.Height / 1280f : Vector2.Zero;
        Collect(camera);
        if (camera == Camera.Main)
        {
            attention.Turn(wanted, OwnerOf, fighters, seconds);
            if (isField)
                reactions.Follow(standing, seconds);
            else
                FollowBlows(camera);
            LookForFairies(camera);
            Moment.Hush = impact.Hush;
            limelight.Follow(standing, seconds, impact.Shown?.On);
        }
        evening.Begin(isInterface || Daylight.Current == null ? null : wanted.OfType<FigureRenderer>().Select(f =>
            (f.Figure, onScreen(f.PositionAt(blend)), f.Transform.Scale.X * f.UnitsPerHeight * unit)));
        motion.Tone = new Vector4(evening.Tone, 1f);
        if (!isInterface)
            PrepareAreas(camera);
        SpriteBatch.Begin();
        var air = DrawGround(camera, isInterface);
        // Whoever still fights stands before what is left of those who don't.
        if (camera == Camera.Main)
            puffs.Draw(seconds, unit, onScreen);
        // Their shadows lie aslant; they themselves stand straight.
        OpenGl.Flush();
        foreach (var (_, renderer, row) in visible)
            switch (renderer)
            {
                case FigureRenderer figure:
                    DrawFigure(camera, figure);
                    break;
                case PictureRenderer { LiesOnGround: false } picture when IsWall(picture):
                    DrawWall(camera, picture);
                    break;
                case PictureRenderer { LiesOnGround: false } picture:
                    DrawPicture(camera, picture);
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
            if (isField)
                throws.Draw(standing, seconds, attention, impact);
            else
                DrawBeforeWall();
            aim.Draw(standing, seconds);
            if (Moment.Cheer is { } since)
            {
                // Whoever still stands about steps back behind what becomes of their leader.
                if (Moment.Ending is { } ending)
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

    /// <summary>Who strikes whom where there are no teams, and where everybody is then.</summary>
    void FollowBlows(Camera camera)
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

    /// <summary>The ground, what lies on it, and all shadows; tells what shall be in the air above it.</summary>
    string DrawGround(Camera camera, bool isInterface)
    {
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
            DrawClaims(camera);
            DrawMoment(camera);
        }
        if (camera.AreTeamsWaiting)
            DrawRows(camera);
        DrawFlat(camera, areRaised: false);
        if (land is { IsSky: true })
            DrawFarShadows(camera);
        else
            DrawShadows();
        return air;
    }

    /// <summary>With what stands right before it on the ground, and what lies on it.</summary>
    void DrawWall(Camera camera, PictureRenderer picture)
    {
        DrawNear();
        DrawPicture(camera, picture);
        areas.Draw(now, onScreen, areRaised: true);
        DrawFlat(camera, areRaised: true);
        onslaught.Draw(standing, isWall: true);
    }

    /// <summary>What flies between the player and his enemies, and what it does there.</summary>
    void DrawBeforeWall()
    {
        if (hasWall && Moment.Spot <= 0f)
            glimpses.Draw(visible, standing, seconds);
        // Nor does a shot lie on the face of who comes into the light.
        if (Moment.Spot <= 0f)
        {
            gunfire.ShootAlong(standing, impact);
            gunfire.Draw(standing, impact);
            fury.DrawBefore(standing, seconds, isBlow: impact.Shown != null);
        }
        onslaught.Draw(standing, isWall: false);
        throws.Draw(standing, seconds, attention, impact);
    }

    /// <summary>Before those who fight, but behind a wall.</summary>
    void DrawNear()
    {
        drawNear?.Invoke();
        drawNear = null;
    }

    /// <summary>Some of the middle of somebody who isn't on a wall, or of a fairy, or anything of who leads.</summary>
    bool HidesFighter(Vector4 part)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, SortingOrder: <= 0 } or FigureRenderer { Escorts: not null })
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
}
