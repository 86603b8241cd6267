namespace Quillmark.Desktop;

/// <summary>
/// Draws the scene through its cameras, from back to front: it collects the figures in sight, asks the current <see cref="Scene"/> where
/// and how each is drawn, and draws them. It has no code for any kind of fight.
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
    /// Sprites of giants, of figures that are seen from a lower angle, and of things in front of the fighters. Each cache has its own
    /// sprite size: in a common one, all sprites would be as large as the largest, and a fight's wouldn't fit.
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

    // State of the current fight: BeginFight creates it anew.
    Limelight limelight = null!;
    Puffs puffs = null!;
    Scene street = null!, wallFight = null!, openFight = null!, skyFight = null!, teamFight = null!;

    /// <summary>The scene of the camera that is being drawn.</summary>
    Scene scene = null!;

    /// <summary>The renderers in drawing order, the farthest first.</summary>
    readonly List<(double Order, Renderer Renderer)> visible = [];
    readonly List<Renderer> wanted = [];
    readonly List<Renderer> pending = [];
    readonly List<Camera> cameras = [];

    /// <summary>Seconds since the scene began, seconds of the current pause, and by how much pauses delay animations.</summary>
    float now, pausedFor, behind;
    float blend, seconds;

    /// <summary>Until then, haze hides the parts beside the ground.</summary>
    float hazyUntil;

    /// <summary>
    /// The map of the ground that is drawn, and callbacks that draw the things in front of the fighters, and a prize on the field.
    /// </summary>
    MapText? land;
    Action? drawNear, drawPrize;

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        const int giants = FigureCache.BytesOfGiants;
        var folder = Device.AssetsPath + "/Figures";
        var book = FigureBook.Load(folder);
        figures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch);
        largeFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.6f, MostBytes = giants };
        frontFigures = new FigureCache(book, folder, FigureCache.FrontPitch, scratch) { LineShare = 0.8f };
        nearFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.5f, MostBytes = giants };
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

    /// <summary>Returns the scene that a camera shows: one for each kind of fight, the street for everything else.</summary>
    Scene SceneOf(Camera camera) => camera != Camera.Main || BattleManager.Instance.OrNull() is not { } battle ? street
        : battle.Rules switch
        {
            { IsArena: true } => teamFight,
            { GroundMoves: true } => skyFight,
            { HasWall: true } => wallFight,
            _ => openFight,
        };

    public void Begin() => paintings.Begin();

    /// <summary>Seconds since the scene began, without pauses.</summary>
    public float Seconds => seconds;

    public FigureCache Figures => figures;
    public FigureCache FrontFigures => frontFigures;
    public ParticleBook Particles => particles;

    /// <summary>
    /// Draws all cameras but the interface's. Blend is how far this frame lies between the last two ticks; seconds drive the animations.
    /// </summary>
    public void Draw(float blend, float seconds)
    {
        this.blend = blend;
        Pass(seconds);
        pictures.Tidy();
        foreach (var cache in caches)
            cache.Tidy();
        scratch.Tidy();
        paintings.BeginDrawing();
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
    /// Advances the clocks. Animations halt in a paused battle, but only after a last blow has faded: figures in its shadow would stay
    /// dark. Areas on the ground don't halt, as cards can be played in a pause.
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

    /// <summary>Draws what one camera sees on a canvas as large as the window.</summary>
    public void DrawView(Camera camera, Canvas canvas) => canvas.Draw(() =>
    {
        Canvas.Clear(camera.Background);
        Draw(camera, isAbove: false);
        solids.Draw(camera, blend);
    });

    /// <summary>Draws the renderers that are sorted above the interface.</summary>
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

    /// <summary>Collects the effects and figures of the interface, which DrawDue draws between the interface's own draw calls.</summary>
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

    /// <summary>Draws all collected renderers that lie below a draw call of this order and queue.</summary>
    public void DrawDue(Camera camera, int order, int queue)
    {
        wanted.Clear();
        for (; IsDue(order, queue); pending.RemoveAt(pending.Count - 1))
            wanted.Add(pending[^1]);
        DrawWanted(camera);
    }

    /// <summary>
    /// Returns a part of a ground for the interface. It is taken from the battle's field (720 x 916 pixels of the view), as large as the
    /// ratio of height to width allows; down is 0 for the upper end and 1 for the lower one.
    /// </summary>
    public Sprite ViewOf(string painting, float ratio, float down)
    {
        if (paintings.MapOf(painting) is not { } map)
            return default;
        var whole = paintings.Get(painting);
        if (whole.IsEmpty)
            whole = paintings.SketchOf(map);
        else
            // The battle is likely to begin soon, and a wide window shows more parts of its ground.
            paintings.Foresee([painting], Detail, IsWide);
        const float height = 916f, narrowest = 400f;
        // At the lower end of a lane over an abyss, show little more than the lane, but not so close up that it blurs.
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

    /// <summary>Frees the last scene's sprites between two scenes; the next scene reads its own from disk.</summary>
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

    /// <summary>Draws the wanted renderers: first the ground and all that lies on it, then all that stands there.</summary>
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
        // The clouds of beaten figures lie behind those who still fight.
        if (view.IsMain)
            puffs.Draw(view);
        // Separates the slanted shadows from the upright figures: see OpenGl.Flush.
        OpenGl.Flush();
        DrawStanding();
        DrawNear();
        // The same for the upright figures and slanted projectiles.
        if (scene != street)
            OpenGl.Flush();
        scene.DrawBefore();
        if (view.IsMain && Moment.Cheer is { } since)
        {
            // The closing scene with the enemies' leader lies over all figures.
            if (Moment.Ending is { } ending)
                scenery.DrawEnding(ending.How, ending.Who, since);
            moments.DrawSnips(since);
        }
        if (land != null)
            DrawAir(air != "" ? air : land.Air);
        SpriteBatch.End();
        camera.Blend = 1f;
    }

    /// <summary>Draws all that stands on the ground. A prize on the field hides the land's things, and no hero.</summary>
    void DrawStanding()
    {
        if (drawPrize != null)
        {
            foreach (var (_, renderer) in visible)
                if (IsThing(renderer))
                    Draw(renderer);
            drawPrize();
        }
        foreach (var (_, renderer) in visible)
            if (drawPrize == null || !IsThing(renderer))
                Draw(renderer);
    }

    bool IsThing(Renderer renderer) => cast.Find(renderer) is { Actor.Part: Part.Thing };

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

    /// <summary>Collects the figures in sight, lets the scene place them, and sorts all renderers.</summary>
    void Collect()
    {
        cast.Clear();
        shots.Clear();
        // Figures in the camera's whole view are collected even while it is zoomed in. Zoomed out, it sees more.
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

    /// <summary>Whether a place is so far outside that not even a giant would be visible there.</summary>
    static bool IsBeside(Vector2 place, Vector2 from, Vector2 to) =>
        place.X < from.X - 200f || place.X > to.X + 200f || place.Y < from.Y - 100f || place.Y > to.Y + 400f;

    /// <summary>Sorts all renderers by sorting order and queue, then from the top of the screen to the bottom.</summary>
    void Sort()
    {
        visible.Clear();
        foreach (var renderer in wanted)
        {
            var one = renderer is FigureRenderer ? cast.Find(renderer) : null;
            var order = (one != null ? scene.OrderOf(one) : renderer.SortingOrder) * 1e9 + renderer.RenderQueue * 1e5;
            // In a fight, effects lie behind figures, whose faces and outlines stay visible.
            var behind = renderer is ParticleSystem && scene != street ? 5e4 : 0.0;
            var depth = renderer is not FigureRenderer ? view.ToPixels(renderer).Y + AsideOf(renderer).Y
                : one != null ? scene.DepthOf(one) : 0f;
            visible.Add((order - behind + depth, renderer));
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>Draws the ground, what lies on it, and all shadows. Returns the weather there, empty for the usual.</summary>
    string DrawGround()
    {
        (land, drawNear, drawPrize) = (null, null, null);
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

    /// <summary>Draws a wall after the things in front of the fighters, and then the effects that lie on it.</summary>
    void DrawWall(PictureRenderer picture)
    {
        DrawNear();
        DrawPicture(picture);
        areas.Draw(now, areRaised: true);
        DrawFlat(areRaised: true);
    }

    static bool IsWall(Renderer renderer) => renderer is PictureRenderer { LiesOnGround: false, Painting: not "" };

    /// <summary>Draws the things in front of the fighters, if that isn't done yet: they lie behind a wall.</summary>
    void DrawNear()
    {
        drawNear?.Invoke();
        drawNear = null;
    }

    /// <summary>Whether a part of the screen (left, top, right, bottom) covers a fighter in the field.</summary>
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
