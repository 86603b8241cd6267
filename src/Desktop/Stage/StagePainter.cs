namespace Quillmark.Desktop;

/// <summary>
/// Draws the scene through its cameras, from back to front: it collects who is there, asks the <see cref="Scene"/> that they play in where
/// and how each is drawn, and draws them. It knows no kind of fight.
/// </summary>
sealed partial class StagePainter : IDisposable
{
    const string AboveInterface = "OverUI";

    public static readonly Vector4 Ink = new(0.169f, 0.106f, 0.239f, 1f);

    static readonly int interfaceLayer = TemplateReader.LayerOf(UIRoot.Layer);

    readonly Pictures pictures;
    readonly Scratch scratch = new();
    readonly FigureCache figures;
    readonly Dictionary<Figure, Vector2> extents = [];

    /// <summary>
    /// Giants in the field; whoever is seen from lower down, with a face below his hat; and what stands nearer than all of them. Each has
    /// pictures of its own: else all would have to be as large as the largest, and for a fight's there would be no room.
    /// </summary>
    readonly FigureCache largeFigures, frontFigures, nearFigures;
    readonly FigureCache[] caches;
    readonly Paintings paintings;
    readonly ParticleBook particles;
    readonly MotionPainter motion;
    readonly Scenery scenery;
    readonly MomentPainter moments;
    readonly Blows blows;
    readonly AreaPainter areas;
    readonly EveningPainter evening;
    readonly NightPainter night;
    readonly SolidPainter solids;
    readonly WallPainter wall;
    readonly KeptGround ground = new();
    readonly View view = new();
    readonly Cast cast = new();

    // What remembers who fights, and how: each fight has its own.
    Limelight limelight = null!;
    Puffs puffs = null!;
    Scene street = null!, wallFight = null!, openFight = null!, skyFight = null!, teamFight = null!;

    /// <summary>In which those play who are being drawn.</summary>
    Scene scene = null!;

    /// <summary>What the camera sees, the farthest first.</summary>
    readonly List<(double Order, Renderer Renderer)> visible = [];
    readonly List<Renderer> wanted = [];
    readonly List<Renderer> pending = [];
    readonly List<Camera> cameras = [];

    /// <summary>The game's own clock; for how long the battle has been paused, and how far the picture is behind for that.</summary>
    float now, pausedFor, behind;
    float blend, seconds;

    /// <summary>Before that, haze hides what lies beside the ground.</summary>
    float hazyUntil;

    /// <summary>The ground below all that is drawn, and what draws whatever stands before the fight there.</summary>
    MapText? land;
    Action? drawNear;

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        var folder = Device.AssetsPath + "/Figures";
        var book = FigureBook.Load(folder);
        figures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch);
        largeFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.6f };
        frontFigures = new FigureCache(book, folder, FigureCache.FrontPitch, scratch) { LineShare = 0.8f };
        nearFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.5f };
        caches = [figures, largeFigures, frontFigures, nearFigures];
        paintings = new Paintings(figures, pictures);
        particles = new ParticleBook(Device.AssetsPath + "/Particles");
        motion = new MotionPainter(pictures, book);
        scenery = new Scenery(figures, nearFigures, pictures);
        (areas, moments, blows) = (new AreaPainter(view), new MomentPainter(pictures), new Blows(pictures));
        evening = new EveningPainter(pictures, figures, paintings.Hours);
        night = new NightPainter(pictures);
        solids = new SolidPainter(frontFigures);
        wall = new WallPainter(pictures);
        BeginFight();
        ParticleSystem.Kinds = particles.Find;
    }

    void BeginFight()
    {
        (now, pausedFor, behind, hazyUntil) = (0f, 0f, 0f, 0f);
        (limelight, puffs) = (new Limelight(), new Puffs(pictures));
        scenery.BeginFight();
        cast.Clear();
        var props = new Props(view, cast, pictures);
        scene = street = new Scene(props);
        (wallFight, openFight) = (new WallFight(props, limelight), new OpenFight(props, limelight));
        (skyFight, teamFight) = (new SkyFight(props, limelight), new TeamFight(props, limelight));
    }

    /// <summary>Each kind of fight is a scene of its own, which one reads alone.</summary>
    Scene SceneOf(Camera camera) => camera != Camera.Main || BattleManager.Instance.OrNull() is not { } battle ? street
        : battle.Rules switch
        {
            { IsArena: true } => teamFight,
            { GroundMoves: true } => skyFight,
            { HasWall: true } => wallFight,
            _ => openFight,
        };

    public void Begin() => paintings.Begin();

    /// <summary>Since the scene began, without its pauses.</summary>
    public float Seconds => seconds;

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
        foreach (var cache in caches)
            cache.Tidy();
        scratch.Tidy();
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
    /// With a paused battle everything halts that moves by itself, from the rain to who steps aside. A blow is still seen to its end: what
    /// lies in its shade would stay dark. What cards mark on the ground has the game's own clock, as they can be played meanwhile.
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
        if (paintings.MapOf(painting) is not { } map)
            return default;
        var whole = paintings.Get(painting);
        if (whole.IsEmpty)
            whole = paintings.SketchOf(map);
        else
            // Whoever reads the card of a battle is soon there, and a wide window shows more of it.
            paintings.Foresee([painting], Detail, IsWide);
        const float height = 916f, narrowest = 400f;
        // Of a lane over an abyss, the lower end is nothing but the lane: whoever is shown there stands on it. A path would be a blur.
        var width = down > 0.5f && map.Lanes.Count > 0 ? MathF.Max(narrowest, map.Lanes.Max(static lane => lane.Width) * 1.9f) : 720f;
        var size = ratio * width < height ? new Vector2(width, width * ratio) : new Vector2(height / ratio, height);
        var corner = new Vector2((720f - size.X) / 2f, (height - size.Y) * down);
        var fine = whole.Width / Paintings.Width;
        return whole with
        {
            X = (Paintings.Origin.X + corner.X) * fine,
            Y = (Paintings.Origin.Y + 84f + corner.Y) * fine,
            Width = size.X * fine,
            Height = size.Y * fine,
        };
    }

    /// <summary>Between two scenes: the next one shows other things, and takes them from the disk.</summary>
    public void ForgetScene()
    {
        pictures.Forget();
        foreach (var cache in caches)
            cache.Forget();
        figures.Book.Forget();
        paintings.Forget();
        BeginFight();
        areas.Forget();
        solids.Dispose();
        evening.Dispose();
        ground.Dispose();
        scratch.Dispose();
    }

    public void Dispose()
    {
        foreach (var cache in caches)
            cache.Dispose();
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
        scene = isAbove ? street : SceneOf(camera);
        if (camera == Camera.Main && !isAbove)
        {
            figures.ChooseSize(camera.PixelsPerUnitAtRest * scene.UsualHeight);
            if (scene != street)
                (scene.IsFromFront ? frontFigures : figures).MakeRoom();
        }
        DrawWanted(camera);
        scene = street;
    }

    /// <summary>What is wanted, as its scene has it: first all that lies on the ground, then all that stands there.</summary>
    void DrawWanted(Camera camera)
    {
        view.Look(camera, blend, seconds);
        Collect();
        if (scene != street)
            limelight.Follow(cast, seconds);
        evening.Begin(view.IsInterface || Daylight.Current == null ? null : wanted.OfType<FigureRenderer>().Select(house =>
            (house.Figure, view.ToPixels(house), house.Transform.Scale.X * house.UnitsPerHeight * view.Unit)));
        motion.Tone = new Vector4(evening.Tone, 1f);
        if (!view.IsInterface)
            PrepareAreas();
        SpriteBatch.Begin();
        var air = DrawGround();
        // Whoever still fights stands before what is left of those who don't.
        if (view.IsMain)
            puffs.Draw(view);
        // Their shadows lie aslant; they themselves stand straight.
        OpenGl.Flush();
        foreach (var (_, renderer) in visible)
            Draw(renderer);
        DrawNear();
        // They stand straight; what flies between them lies aslant.
        if (scene != street)
            OpenGl.Flush();
        scene.DrawBefore();
        if (view.IsMain && Moment.Cheer is { } since)
        {
            // Whoever still stands about steps back behind what becomes of their leader.
            if (Moment.Ending is { } ending)
                scenery.DrawEnding(ending.How, ending.Who, since);
            moments.DrawSnips(since);
        }
        if (land != null)
            DrawAir(air != "" ? air : land.Air);
        SpriteBatch.End();
        camera.Blend = 1f;
    }

    void Draw(Renderer renderer)
    {
        switch (renderer)
        {
            case FigureRenderer figure when cast.Find(figure) is { } shown:
                Draw(shown);
                break;
            case PictureRenderer picture when IsWall(picture):
                DrawWall(picture);
                break;
            case PictureRenderer picture when !picture.IsGround:
                DrawPicture(picture);
                break;
            case ParticleSystem system:
                DrawParticles(system, isFlat: false);
                break;
            case Trail trail:
                DrawTrail(trail);
                break;
        }
    }

    void DrawAir(string kind)
    {
        var isNight = evening.Lamps > 0.8f;
        motion.DrawAir(isNight ? "fireflies" : kind, seconds);
        if (Daylight.Current != null && !isNight)
            motion.DrawBirds(seconds);
    }

    /// <summary>Everybody whom the camera sees, where the scene has him, and all that is drawn in its order.</summary>
    void Collect()
    {
        cast.Clear();
        shots.Clear();
        // A camera that is near still knows its whole view; one that is far sees more.
        var (corner, size) = view.Camera.WholeOnScreen;
        var (from, to) = (Vector2.Min(corner, Vector2.Zero), Vector2.Max(corner + size, new Vector2(Screen.Width, Screen.Height)));
        foreach (var renderer in wanted)
            if (renderer is ParticleSystem { Caster: not null, ShowsGround: true, Area.IsField: false } spell
                && (spell.IsHostile || spell.IsPlayers))
                cast.Spells.Add(spell);
            else if (renderer is FigureRenderer figure && view.ToPixels(renderer) is var place && !IsBeside(place, from, to)
                && figures.Find(LookOf(figure)) is { } look)
            {
                var one = cast.Enter(figure);
                (one.Figure, one.True, one.Place) = (look, place, place);
                one.Height = HeightOf(one);
            }
        scene.Arrange();
        foreach (var one in cast.All)
            Portray(one);
        Sort();
    }

    /// <summary>So far that not even a giant would be seen.</summary>
    static bool IsBeside(Vector2 place, Vector2 from, Vector2 to) =>
        place.X < from.X - 200f || place.X > to.X + 200f || place.Y < from.Y - 100f || place.Y > to.Y + 400f;

    /// <summary>In drawing order: by sorting order and queue, then from the top of the screen to the bottom.</summary>
    void Sort()
    {
        visible.Clear();
        foreach (var renderer in wanted)
        {
            var order = renderer.SortingOrder * 1e9 + renderer.RenderQueue * 1e5;
            // Nothing that is cast hides a face, or the line in the colour of somebody's side.
            var behind = renderer is ParticleSystem && scene != street ? 5e4 : 0.0;
            var depth = renderer is not FigureRenderer ? view.ToPixels(renderer).Y + AsideOf(renderer).Y
                : cast.Find(renderer) is { } one ? scene.DepthOf(one) : 0f;
            visible.Add((order - behind + depth, renderer));
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>The ground, what lies on it, and all shadows; tells what shall be in the air above it.</summary>
    string DrawGround()
    {
        (land, drawNear) = (null, null);
        var air = "";
        foreach (var (_, renderer) in visible)
            if (renderer is PictureRenderer { IsGround: true } ground)
            {
                DrawPicture(ground);
                (land, air) = paintings.MapOf(paintings.PaintingOf(ground)) is { } painted ? (painted, ground.Air) : (land, air);
            }
        if (!view.IsInterface && land == null)
            areas.Draw(now, areRaised: false);
        if (view.IsMain)
            moments.DrawOnGround(view);
        scene.DrawOnGround();
        DrawFlat(areRaised: false);
        if (land is not { IsSky: true })
            DrawShadows();
        return air;
    }

    /// <summary>With what stands right before it on the ground, and what lies on it.</summary>
    void DrawWall(PictureRenderer picture)
    {
        DrawNear();
        DrawPicture(picture);
        areas.Draw(now, areRaised: true);
        DrawFlat(areRaised: true);
    }

    static bool IsWall(Renderer renderer) => renderer is PictureRenderer { LiesOnGround: false, Painting: not "" };

    /// <summary>Before those who fight, but behind a wall.</summary>
    void DrawNear()
    {
        drawNear?.Invoke();
        drawNear = null;
    }

    /// <summary>Whether some part of the picture (left, top, right, bottom) lies on somebody who fights in the field.</summary>
    bool HidesFighter(Vector4 part)
    {
        foreach (var one in cast.All)
            if (one is { Fights: true, Renderer.SortingOrder: <= 0 })
            {
                var (middle, half) = (one.Chest, new Vector2(0.3f, 0.45f) * one.Tall);
                if (middle.X + half.X > part.X && middle.X - half.X < part.Z && middle.Y + half.Y > part.Y && middle.Y - half.Y < part.W)
                    return true;
            }
        return false;
    }
}
