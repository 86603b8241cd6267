namespace Quillmark.Desktop;

/// <summary>
/// Draws the scene through its cameras: what lies on the ground, then shadows, then everything that stands, from back to front. Places
/// are the true ones; only figures are shown from a kinder angle.
/// </summary>
sealed class StagePainter : IDisposable
{
    /// <summary>In the interface, one unit is a design pixel: there an effect's unit is as large as on the battlefield.</summary>
    const float InterfaceUnit = 38.4f;
    const string AboveInterface = "OverUI";
    const int Rows = 24, WholeField = -1;

    /// <summary>So many times as large as it was painted, a figure is still sharp.</summary>
    const float MostEnlarged = 1.4f;

    /// <summary>From this size on, what flies or stands is a thing, not a spark.</summary>
    const float Body = 1.2f;

    /// <summary>As tall as somebody who fights. In a crowd, what is cast is hardly larger.</summary>
    const float Fighter = 3f;

    /// <summary>So many fighters are a multitude.</summary>
    const int Many = 14;

    /// <summary>What is left of those on whom the light of a moment doesn't fall.</summary>
    static readonly Vector4 beside = new(0.45f, 0.40f, 0.62f, 1f);
    static readonly Vector4 amongMany = new(0.84f, 0.80f, 0.90f, 1f);
    static readonly Vector4 shadowColour = new(0.14f, 0.086f, 0.227f, 0.30f);

    /// <summary>How the ground's axes lie on the picture where no camera looks down on them.</summary>
    static readonly Vector3 tiltedRight = Vector3.UnitZ, tiltedUp = new(-0.766f, 0.643f, 0f);

    readonly Pictures pictures;
    readonly Scratch scratch = new();
    readonly FigureCache figures;

    /// <summary>Giants in the field, and heroes on show.</summary>
    readonly FigureCache largeFigures, frontFigures;
    readonly Paintings paintings;
    readonly ParticleBook particles;
    readonly MotionPainter motion;
    readonly Scenery scenery;
    readonly AreaPainter areas = new();
    readonly Claims claims;
    readonly Throws throws;
    readonly EveningPainter evening;
    readonly NightPainter night;
    readonly SolidPainter solids;
    readonly Crowds crowds = new();
    readonly Attention attention = new();
    readonly Limelight limelight = new();
    readonly Shards shards = new();
    readonly WallPainter wall;

    /// <summary>Effects that fill an area come in rows, so that flames stand before and behind those who are in them.</summary>
    readonly List<(double Order, Renderer Renderer, int Row)> visible = [];
    readonly Dictionary<Renderer, Standing> standing = [];
    readonly List<Standing> casting = [];
    readonly List<Renderer> wanted = [];
    readonly List<Renderer> pending = [];
    readonly List<Camera> cameras = [];

    /// <summary>Effects, and how far fighters have taken them along, in units of the field.</summary>
    Dictionary<ParticleSystem, Vector2> carried = [], carriedBefore = [];
    float seconds;
    float blend;

    /// <summary>How high the crown hangs, in heights of who wears it.</summary>
    float crowned;
    bool hasWall, isSky;

    /// <summary>The ground below all that is drawn, and what draws whatever stands before the fight there.</summary>
    MapText? land;
    Action? drawNear;
    int fighters;

    /// <summary>
    /// Of the camera that is being drawn: pixels per unit of an effect, its axes, and how far a heavy blow has moved its picture.
    /// </summary>
    float unit;
    Vector3 right, up;
    Vector2 shaken;

    /// <summary>1 while it is near to one of many, 0 while it shows them all.</summary>
    float nearness;
    bool areTeams;

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        var folder = Device.AssetsPath + "/Figures";
        var book = FigureBook.Load(folder);
        figures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch);
        largeFigures = new FigureCache(book, folder, FigureCache.FieldPitch, scratch) { LineShare = 0.6f };
        frontFigures = new FigureCache(book, folder, FigureCache.FrontPitch, scratch);
        paintings = new Paintings(figures, pictures);
        particles = new ParticleBook(Device.AssetsPath + "/Particles");
        motion = new MotionPainter(pictures);
        scenery = new Scenery(figures, largeFigures, pictures);
        evening = new EveningPainter(pictures, figures, paintings.Hours);
        night = new NightPainter(pictures);
        solids = new SolidPainter(frontFigures);
        wall = new WallPainter(pictures);
        claims = new Claims(pictures);
        throws = new Throws(pictures);
        ParticleSystem.Kinds = particles.Find;
    }

    public void Begin() => paintings.Begin();

    internal readonly record struct Standing(Figure Figure, Sprite Sprite, Vector2 Place, float Scale, float Height)
    {
        /// <summary>Degrees, to the right.</summary>
        public float Lean { get; init; }
    }

    public FigureCache Figures => figures;

    public ParticleBook Particles => particles;

    /// <summary>
    /// All cameras but the interface's. Blend tells how far the picture lies between the last two frames; seconds drive what moves by
    /// itself.
    /// </summary>
    public void Draw(float blend, float seconds)
    {
        (this.blend, this.seconds) = (blend, seconds);
        pictures.Tidy();
        figures.Tidy();
        largeFigures.Tidy();
        frontFigures.Tidy();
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
    public Sprite ViewOf(string painting, float ratio)
    {
        if (paintings.MapOf(painting) == null || paintings.Get(painting) is not { IsEmpty: false } whole)
            return default;
        const float width = 720f, height = 916f;
        var size = ratio * width < height ? new Vector2(width, width * ratio) : new Vector2(height / ratio, height);
        var corner = new Vector2((width - size.X) / 2f, (height - size.Y) * 0.07f);
        return whole with { X = Paintings.Origin.X + corner.X, Y = Paintings.Origin.Y + 84f + corner.Y, Width = size.X, Height = size.Y };
    }

    /// <summary>Between two scenes: the next one shows other things, and takes them from the disk.</summary>
    public void ForgetScene()
    {
        pictures.Forget();
        figures.Forget();
        largeFigures.Forget();
        frontFigures.Forget();
        figures.Book.Forget();
        paintings.Forget();
        shards.Clear();
        areas.Forget();
        night.Forget();
        evening.Dispose();
        scratch.Dispose();
    }

    public void Dispose()
    {
        figures.Dispose();
        largeFigures.Dispose();
        frontFigures.Dispose();
        scratch.Dispose();
        solids.Dispose();
        paintings.Dispose();
        areas.Dispose();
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
            // Teams have leaders as large as giants.
            if (camera.Formation != null)
                largeFigures.MakeRoom();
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
            limelight.Follow(standing, seconds);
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
                (land, air) = paintings.MapOf(ground.Painting) is { } painted ? (painted, ground.Air) : (land, air);
            }
        if (!isInterface)
        {
            OpenGl.Flush();
            areas.Draw(seconds, place => ToPixels(camera, place), areRaised: false);
        }
        if (camera == Camera.Main)
        {
            DrawClaims(camera);
            DrawMoment(camera);
        }
        DrawFlat(camera, areRaised: false);
        if (land is { IsSky: true })
            DrawFarShadows(camera);
        else
            DrawShadows();
        foreach (var (_, renderer, row) in visible)
            switch (renderer)
            {
                case FigureRenderer figure:
                    DrawFigure(camera, figure);
                    break;
                case PictureRenderer { LiesOnGround: false } picture:
                    if (IsWall(picture))
                        DrawNear();
                    DrawPicture(camera, picture);
                    if (IsWall(picture))
                    {
                        areas.Draw(seconds, place => ToPixels(camera, place), areRaised: true);
                        DrawFlat(camera, areRaised: true);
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
            throws.Draw(standing, seconds);
            DrawCrown();
            shards.Draw(seconds, unit, place => ToPixels(camera, place));
            if (Moment.Cheer is { } since)
                DrawSnips(since);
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

    /// <summary>Some of the middle of somebody who isn't on a wall.</summary>
    bool HidesFighter(Vector4 part)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, SortingOrder: <= 0 })
            {
                var (middle, half) = (it.Place - new Vector2(0f, it.Height * 0.5f), it.Height * 0.3f);
                if (middle.X + half > part.X && middle.X - half < part.Z && middle.Y + half > part.Y && middle.Y - half < part.W)
                    return true;
            }
        return false;
    }

    /// <summary>In drawing order: by sorting order and queue, then from the top of the screen to the bottom.</summary>
    void Collect(Camera camera)
    {
        standing.Clear();
        hasWall = wanted.Exists(IsWall);
        isSky = wanted.Exists(renderer => renderer is PictureRenderer { LiesOnGround: true } ground && paintings.MapOf(ground.Painting) is { IsSky: true });
        var isLevel = camera.Transform.Forward.Y > -0.3f;
        var (corner, size) = camera.WholeOnScreen;
        var zoom = camera.PixelsPerUnit / camera.PixelsPerUnitAtRest;
        foreach (var renderer in wanted)
        {
            var place = ToPixels(camera, renderer.PositionAt(blend));
            if (renderer is not FigureRenderer shown || figures.Find(shown.Seen) is not { } figure)
                continue;
            // Two teams stay together, however far their fight has spread.
            if ((camera.Formation == null || !Stands(renderer)) && IsBeside(place, corner, size))
                continue;
            var scale = renderer.Transform.Scale.X;
            if (scale > 1f)
                scale = 1f + (scale - 1f) * figure.Text.Swell;
            var height = scale * shown.UnitsPerHeight * shown.Stature * unit;
            // When the camera comes near for a moment, only those whom it comes for get larger pictures.
            var usual = nearness == 0f || LightOn(camera, place + crowds.AsideOf(renderer)) == 1f ? height : height / zoom;
            var cache = isLevel ? frontFigures : usual > figures.PixelsPerHeight * MostEnlarged ? largeFigures : figures;
            if (cache != figures)
            {
                cache.ReachSize(height);
                figure = cache.Find(shown.Seen)!;
            }
            var yaw = YawOf(camera, renderer.Transform, figure);
            if (shown.Rim.W > 0f && figure.Text.Rig is not ("static" or "ball"))
                yaw = Face(camera, shown, figure, yaw, place);
            // Arms stay raised as long as the cast lasts.
            var (clip, phase) = shown is { Casting: > 0, Clip: Clip.Idle } ? (Clip.Cast, 0.42f)
                : (areTeams && shown is { Clip: Clip.Idle, Foe: not null } ? Clip.Guard : shown.Clip, shown.Phase);
            // While the camera is near to one, the others keep their places beside the picture.
            var sprite = IsBeside(place + crowds.AsideOf(renderer), default, new Vector2(Screen.Width, Screen.Height)) ? default
                : Above(cache.Get(figure, clip, phase, yaw, LinesOf(shown)), shown.Depth * figure.Text.Height * cache.PixelsPerHeight);
            standing[renderer] = new Standing(figure, sprite, place, height / cache.PixelsPerHeight, height);
        }
        if (!isLevel && standing.Count > 0)
            SpreadCrowd(camera);
        if (areTeams)
            Lunge();
        visible.Clear();
        fighters = standing.Keys.Count(Stands);
        foreach (var renderer in wanted)
        {
            var order = renderer.SortingOrder * 1e9 + renderer.RenderQueue * 1e5;
            // A team's great blow is seen to land; else, in a crowd, those who fight stand before whatever is cast on them.
            if (camera.Formation != null && renderer is ParticleSystem { IsBlow: true })
                visible.Add((order + 4e4, renderer, WholeField));
            else if (fighters >= Attention.Crowd && renderer is ParticleSystem { IsPlayers: false, Area.Shape: not AreaShape.None })
                visible.Add((order - 5e4, renderer, WholeField));
            // Enemies fly past below who holds the gun.
            else if (isSky && renderer is FigureRenderer { Base: "", Rim.W: > 0f })
                visible.Add((order + 2 * Screen.Height + ToPixels(camera, renderer.PositionAt(blend)).Y, renderer, WholeField));
            else if (renderer is ParticleSystem { Area.Shape: not AreaShape.None })
                for (var row = 0; row < Rows; row++)
                    visible.Add((order + (row + 0.6f) * Screen.Height / Rows, renderer, row));
            else
                visible.Add((order + ToPixels(camera, renderer.PositionAt(blend)).Y + AsideOf(renderer).Y, renderer, WholeField));
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>Who strikes throws himself forward, and of two who lead, the other one staggers back. What goes on four legs doesn't lean far.</summary>
    void Lunge()
    {
        const float onFour = 0.3f;
        FigureRenderer? hero = null, rival = null;
        foreach (var renderer in standing.Keys)
            if (renderer is FigureRenderer { Leads: true, Base: "base.friend" or "base.champion" } leader)
                (hero, rival) = leader.Base == "base.friend" ? (leader, rival) : (hero, leader);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death } one && it.Figure.Text.Rig != "static" && !one.IsGiant)
            {
                var (step, lean) = Pose.Lunge(one.Clip, one.Phase);
                if ((one == hero ? rival : one == rival ? hero : null) is { } other)
                {
                    var (back, under) = Pose.Stagger(other.Clip, other.Phase);
                    (step, lean) = (step + back, lean + under);
                }
                var share = (it.Figure.Text.Rig == "human" ? 1f : onFour) * one.Side;
                standing[renderer] = it with { Place = it.Place + new Vector2(step * share * it.Height, 0f), Lean = lean * share };
            }
    }

    /// <summary>So far that not even a giant would be seen.</summary>
    static bool IsBeside(Vector2 place, Vector2 corner, Vector2 size) =>
        place.X < corner.X - 200f || place.X > corner.X + size.X + 200f || place.Y < corner.Y - 100f || place.Y > corner.Y + size.Y + 400f;

    /// <summary>What looks out of the water, which stands so high on the picture.</summary>
    static Sprite Above(in Sprite sprite, float water) => water <= 0f ? sprite : sprite with
    {
        Height = MathF.Max(1f, MathF.Min(sprite.Height, sprite.Anchor.Y - water)), Anchor = sprite.Anchor with { Y = MathF.Max(1f, sprite.Anchor.Y - water) },
    };

    /// <summary>Fighters step aside from each other, and whatever belongs to them or strikes them goes along.</summary>
    void SpreadCrowd(Camera camera)
    {
        // Nobody hides the wall, or behind the hats of those who hold it.
        const float belowItsMiddle = 236f;
        var wallTop = wanted.Find(IsWall) is { } wall ? ToPixels(camera, wall.PositionAt(blend)).Y + belowItsMiddle * camera.PixelsPerUnit / 25.6f
            : TopOfCommander();
        crowds.Spread(standing, seconds, unit, camera.WholeOnScreen, wallTop, hasWall, camera.Formation);
        foreach (var renderer in standing.Keys)
            if (renderer is FigureRenderer figure)
                figure.Aside = ToWorld(camera, ToPixels(camera, figure.Transform.Position), crowds.AsideOf(renderer));
        (carried, carriedBefore) = (carriedBefore, carried);
        carried.Clear();
        foreach (var renderer in wanted)
            // What the player himself has called lies where he wants it.
            if (renderer is ParticleSystem { LayerCount: > 0, IsPlayers: false } system)
                carried[system] = OwnerOf(system) is { } owner ? crowds.AsideOf(owner) / unit
                    : !carriedBefore.TryGetValue(system, out var known) ? MuzzleOf(system) ?? BlowOf(system) ?? crowds.AsideAt(FootOf(system)) / unit
                    : system.PreviousPosition == system.Transform.Position ? known
                    : Vector2.Lerp(known, crowds.AsideAt(FootOf(system)) / unit, 0.3f);

        // Where he has no wall, he stands before his enemy, but not before his face.
        float TopOfCommander()
        {
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer { Rim.W: > 0f, Base: "" } && !isSky)
                    return it.Place.Y - it.Height;
            return float.MaxValue;
        }

        // Shots leave the gun that one sees, and are on their true way a moment later.
        Vector2? MuzzleOf(ParticleSystem shot) =>
            shot.Gunner is { } gunner && standing.TryGetValue(gunner, out var it) && it.Figure.Text.Attack == "gun"
                ? (it.Place + new Vector2(0.45f * gunner.Side, -1.15f) * it.Height - ToPixels(camera, shot.Transform.Position)) / unit : null;

        // Among teams nobody steps out of its way: it may come down where it is seen best.
        Vector2? BlowOf(ParticleSystem system)
        {
            if (camera.Formation == null || !system.IsBlow || system.Area.Shape == AreaShape.None)
                return null;
            var area = system.GroundArea;
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer { Leads: true, Base: not "" } leader && leader.Base == "base.friend" == system.IsHostile)
                {
                    var foot = leader.Transform.Position;
                    var middle = area.Shape == AreaShape.Band
                        ? area.Place + area.Ahead * Math.Clamp(Space.Dot(foot - area.Place, area.Ahead), 0f, area.Reach) : area.Heart;
                    if (Space.Length((foot - middle) with { Y = 0f }) < area.Size + it.Height / unit / 2f)
                        return (it.Place - ToPixels(camera, middle)) / unit;
                }
            return null;
        }

        Vector2 FootOf(ParticleSystem system) => ToPixels(camera, system.Transform.Position with { Y = 0f });
    }

    /// <summary>The way from one place of the picture, in the field's units.</summary>
    static Vector3 ToWorld(Camera camera, Vector2 from, Vector2 way) => way == Vector2.Zero ? Vector3.Zero
        : ToWorld(camera, from + way) - ToWorld(camera, from);

    /// <summary>Some place that is seen at this pixel.</summary>
    static Vector3 ToWorld(Camera camera, Vector2 pixel) => camera.ScreenToWorld(new Vector3(pixel.X, Screen.Height - pixel.Y, 0f));

    /// <summary>The ground that it covers, moved with those who stand there.</summary>
    Area AreaOf(Camera camera, ParticleSystem system)
    {
        var area = system.GroundArea;
        return area.Moved(ToWorld(camera, ToPixels(camera, area.Place), AsideOf(system)));
    }

    /// <summary>How far something is drawn from its true place.</summary>
    Vector2 AsideOf(Renderer renderer) => renderer is ParticleSystem system ? carried.GetValueOrDefault(system) * unit : crowds.AsideOf(renderer);

    /// <summary>The figure that an effect hangs on.</summary>
    static FigureRenderer? OwnerOf(ParticleSystem system)
    {
        for (var place = system.Transform.Parent; place != null; place = place.Parent)
            if (place.Get<FigureRenderer>() is { } figure)
                return figure;
        return null;
    }

    /// <summary>0 faces the viewer, 90 to the right.</summary>
    static float YawOf(Camera camera, Transform transform, Figure figure)
    {
        var forward = transform.Forward;
        var right = camera.Transform.Right;
        var away = Space.Normalize(camera.Transform.Up + camera.Transform.Forward
            - Vector3.UnitY * Space.Dot(camera.Transform.Up + camera.Transform.Forward, Vector3.UnitY));
        var yaw = MathF.Atan2(Space.Dot(forward, right), -Space.Dot(forward, away)) * Space.RadToDeg;
        var most = figure.Text.Turn;
        return MathF.Abs(yaw) > most ? most * (MathF.Abs(yaw) > 179f ? 1f : MathF.Sign(yaw)) : yaw;
    }

    /// <summary>
    /// Whoever fights looks at the one he fights, as the picture shows them: up the field half from behind, and over the shoulder of who aims
    /// a gun. Enemies never turn their backs to the viewer, and a leader shows most of his face. One keeps to one side while the other is
    /// straight ahead. Two teams look at each other from both sides of the picture.
    /// </summary>
    float Face(Camera camera, FigureRenderer fighter, Figure figure, float yaw, Vector2 place)
    {
        const float foreshortened = 0.77f, straight = 20f, down = 45f, aside = 67.5f, up = 112.5f, overShoulder = 157.5f;
        if (fighter.Foe is { Base: not "" } foe)
        {
            var way = ToPixels(camera, foe.PositionAt(blend)) + crowds.AsideOf(foe) - place - crowds.AsideOf(fighter);
            yaw = MathF.Atan2(way.X, way.Y / foreshortened) * Space.RadToDeg;
        }
        var turned = MathF.Abs(yaw);
        if (turned is > straight and < 180f - straight)
            fighter.Side = MathF.Sign(yaw);
        else if (fighter.Side == 0f)
            fighter.Side = place.X < Screen.Width / 2f ? 1f : -1f;
        // What is flat has no side to show.
        if (figure.Text.Turn < down)
            return fighter.Side * MathF.Min(turned, figure.Text.Turn);
        if (areTeams)
        {
            // Only up to a giant one shows a back.
            fighter.Side = fighter.Base != "base.friend" ? -1f : fighter.Side;
            return fighter.Side * (turned < up + 15f || fighter.Base != "base.friend" ? aside : up);
        }
        turned = MathF.Min(turned, figure.Text.Attack == "gun" ? overShoulder : fighter.Base is "" or "base.friend" ? up : fighter.Leads ? down : aside);
        return fighter.Side * turned;
    }

    Vector2 ToPixels(Camera camera, Vector3 world)
    {
        var p = camera.WorldToScreen(world);
        return new Vector2(p.X, Screen.Height - p.Y) + shaken;
    }

    /// <summary>A way from some place, in pixels.</summary>
    Vector2 ToPixels(Vector3 way) => new Vector2(Space.Dot(way, right), -Space.Dot(way, up)) * unit;

    /// <summary>On the ground, not in some picture of the interface.</summary>
    internal static bool Stands(Renderer renderer) => renderer.CastsShadow || renderer is FigureRenderer { Base: not "" };

    void DrawShadows()
    {
        var blob = pictures.Get("shadow", 2f);
        foreach (var (renderer, it) in standing)
        {
            if (!Stands(renderer) || renderer is FigureRenderer { IsBroken: true } || DarkAround(renderer) == 1f)
                continue;
            var width = it.Figure.Text.Radius * 2.5f * it.Height * (it.Figure.Text.Hover > 0f ? 0.8f : 1f);
            var foot = renderer is FigureRenderer { Lift: > 0f and var lift } ? it.Place - ToPixels(Vector3.UnitY * lift) : it.Place;
            var tint = Vector4.One with { W = ColourOf(renderer).W * PresenceOf(renderer, it) };
            if (renderer is FigureRenderer { Depth: > 0f })
            {
                width *= 1.2f + 0.1f * MathF.Sin(seconds * 4f + foot.X);
                SpriteBatch.Fill(pictures.Get("ripple", 1.5f), foot.X - width * 0.5f, foot.Y - width * 0.25f, width, width * 0.5f, tint);
                continue;
            }
            if (renderer is FigureRenderer { Base: not "", IsCopy: false, Clip: not Clip.Death } figure)
            {
                var stand = pictures.Get(figure.Base, 1.5f);
                SpriteBatch.Fill(stand, foot.X - width * 0.5f, foot.Y - width * 0.27f, width, width * 0.54f, tint);
                continue;
            }
            SpriteBatch.Fill(blob, foot.X - width / 2f + 2f, foot.Y - width * 0.23f + 1f, width, width * 0.46f, tint);
        }
        // The sprite itself, laid down towards the upper right, looks like a true shadow; among teams, those of the leaders are enough. Page by
        // page: a stream that stays on one is cheaper.
        casting.Clear();
        foreach (var (renderer, it) in standing)
            if (renderer.CastsShadow && renderer.SortingOrder <= 0 && renderer is not (FigureRenderer { IsBroken: true } or FigureRenderer { Depth: > 0f } or FigureRenderer { Lift: > 0.5f }) && DarkAround(renderer) == 0f
                && PresenceOf(renderer, it) > 0.5f && (!areTeams || renderer is not FigureRenderer { Leads: false }))
                casting.Add(it);
        casting.Sort(static (a, b) => a.Sprite.Texture.Id.CompareTo(b.Sprite.Texture.Id));
        foreach (var (figure, sprite, place, scale, _) in casting)
        {
            // A house's is shorter, or it would lie across the street.
            var length = figure.Text.Rig == "static" ? 0.55f : 1f;
            Vector2 Lay(float x, float high) =>
                new(place.X + (x + high * 0.62f * length) * scale, place.Y - high * 0.42f * length * scale);
            float left = -sprite.Anchor.X, end = sprite.Width - sprite.Anchor.X, top = sprite.Anchor.Y,
                bottom = sprite.Anchor.Y - sprite.Height;
            SpriteBatch.Quad(sprite, Lay(left, top), Lay(left, bottom), Lay(end, bottom), Lay(end, top),
                shadowColour with { W = shadowColour.W * (1f - 0.7f * evening.Lamps) }, Paint.Silhouette);
        }
    }

    /// <summary>Of those who fly: small and pale, on the clouds far below.</summary>
    void DrawFarShadows(Camera camera)
    {
        var aside = new Vector2(70f, 150f) * camera.PixelsPerUnit / 25.6f;
        foreach (var (renderer, it) in standing)
            if (renderer.CastsShadow)
                SpriteBatch.Draw(it.Sprite, it.Place + aside, new Vector2(it.Scale * 0.7f), 0f, shadowColour with { W = 0.07f }, Paint.Silhouette);
    }

    /// <summary>1 for an enemy whom one can't see, 0 for everybody else.</summary>
    float DarkAround(Renderer renderer) => Darkness.Current is { } darkness && Stands(renderer) && renderer is not FigureRenderer { Base: "base.friend" }
        ? 1f - darkness.LightAt(renderer.PositionAt(blend)) : 0f;

    /// <summary>1 in the light of a great moment, 0 far from it.</summary>
    float LightOn(Camera camera, Vector2 place) =>
        1f - Moment.Spot * Pose.Smooth(0f, 1f, (Vector2.Distance(place, ToPixels(camera, Moment.SpotPlace)) / unit - Moment.SpotReach) / 4f);

    /// <summary>
    /// While the camera is near to somebody, nobody beside him is cut by the picture's edge: whoever isn't whole in it fades. Among
    /// teams, copies are hardly more than air.
    /// </summary>
    float PresenceOf(Renderer renderer, in Standing it)
    {
        const float topStrip = 0.07f, bottomStrip = 0.09f, copy = 0.8f;
        if (areTeams && renderer is FigureRenderer { IsCopy: true })
            return copy * MathF.Max(0f, 1f - 3f * nearness);
        if (nearness == 0f || !Stands(renderer))
            return 1f;
        float high = it.Height * it.Figure.Text.Height, half = it.Height * 0.45f;
        var beside = MathF.Max(half - it.Place.X, it.Place.X + half - Screen.Width) / half;
        var above = (topStrip * Screen.Height + high - it.Place.Y) / high;
        var below = (it.Place.Y - (1f - bottomStrip) * Screen.Height) / high;
        return 1f - nearness * Math.Clamp(MathF.Max(beside, MathF.Max(above, below)) * 4f - 0.6f, 0f, 1f);
    }

    void DrawFigure(Camera camera, FigureRenderer renderer)
    {
        if (!standing.TryGetValue(renderer, out var shown))
            return;
        if (renderer.IsBroken)
        {
            shards.Break(renderer, shown, ToWorld(camera, shown.Place), unit, seconds);
            return;
        }
        shards.Mend(renderer);
        var (_, sprite, place, scale, _) = shown;
        place = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        var colour = ColourOf(renderer);
        colour.W *= PresenceOf(renderer, shown);
        if (colour.W <= 0f)
            return;
        if (DarkAround(renderer) is > 0f and var dark)
        {
            night.DrawEyes(renderer, shown, dark, seconds);
            if (dark == 1f)
                return;
            colour.W *= 1f - dark;
        }
        var brightness = renderer.Properties.GetFloat(ShaderProperty.Brightness, 1f);
        var isGrey = renderer.Properties.GetFloat(ShaderProperty.IsGray) > 0f;
        var squash = renderer.Flash * 0.10f;
        var size = new Vector2(1f + squash, 1f - squash) * scale;
        if (renderer.Casting > 0)
            throws.DrawGlow(shown, renderer.Casting, renderer.Leads);
        // Whoever is struck goes back a little.
        if (renderer is { Blow: { Age: > 0.1f } blow, Leads: false } && standing.TryGetValue(blow.By, out var striker) && striker.Place != shown.Place)
            place += Vector2.Normalize(shown.Place - striker.Place) * (shown.Height * 0.2f * MathF.Exp(-12f * (blow.Age - 0.1f)));
        Vector4? foot = null;
        if (!evening.IsDay)
            (colour, foot) = (colour * evening.Above(shown.Figure, place), colour * evening.At(shown.Figure, place));
        if (Moment.Spot > 0f && renderer.Base != "")
            colour *= Vector4.Lerp(beside, Vector4.One, LightOn(camera, place));
        // Among many, light falls on those who lead.
        if (fighters >= Many && renderer is { Base: not "", Leads: false })
            colour *= amongMany;
        colour *= Vector4.Lerp(Vector4.One, Ink, Moment.Shadow);
        var paint = LinesOf(renderer) == default ? isGrey ? Paint.Grey : Paint.Normal : isGrey ? Paint.LinedGrey : Paint.Lined;
        SpriteBatch.Draw(sprite, place, size, shown.Lean, colour, paint,
            MathF.Min(1f, renderer.Flash * 0.55f + MathF.Max(0f, brightness - 1f) * 0.5f) * (1f - Moment.Shadow), foot);
        if (!evening.IsDay && !isGrey && shown.Figure.Text.Lamp > 0f)
            evening.DrawLamps(shown, place, size);
        // Copies are a crowd behind those whom they copy: of one colour, without a line.
        if (renderer.IsCopy)
            SpriteBatch.Draw(sprite, place, size, shown.Lean, Vector4.Lerp(renderer.Rim, Vector4.One, 0.2f) with { W = 0.55f * colour.W }, Paint.Silhouette);
    }

    /// <summary>Elites carry one of their own, a little paler than asked: pure colours don't belong to this world.</summary>
    static Lines LinesOf(FigureRenderer renderer)
    {
        static Vector3 Rgb(Vector4 colour) => new(colour.X, colour.Y, colour.Z);
        var side = renderer is { Rim.W: > 0f, IsCopy: false } ? Rgb(renderer.Rim) : default;
        return renderer.Properties.Get(ShaderProperty.OutlineColor) is { W: > 0f } own && own.X + own.Y + own.Z > 0.1f
            ? new Lines(side, Vector3.Lerp(Rgb(own), Vector3.One, 0.25f), renderer.Properties.GetFloat(ShaderProperty.Outline, 6f) * 0.4f / 77f)
            : new Lines(side);
    }

    /// <summary>Over the one to fear most, before all others, and free of the bar that tells his life.</summary>
    void DrawCrown()
    {
        const float size = 0.42f, largest = 6f;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "base.champion", Clip: not Clip.Death })
            {
                // He nods; it doesn't. What he holds up high is no head.
                var height = MathF.Min(it.Sprite.Anchor.Y * it.Scale / it.Height, areTeams ? 1.05f : 1.25f);
                crowned += (height - crowned) * (MathF.Abs(height - crowned) > 0.3f ? 1f : 0.1f);
                var crown = pictures.Get("icon:crown/gold/plain", 1.5f).Centred;
                var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
                SpriteBatch.Draw(crown, it.Place + new Vector2(sin, -cos) * (it.Height * crowned),
                    MathF.Min(it.Height, largest * unit) * size * MathF.Min(1f, it.Figure.Text.Height) / crown.Height, it.Lean,
                    Vector4.One with { W = PresenceOf(renderer, it) });
            }
    }

    /// <summary>
    /// For a moment the stage is a play of shadows: rays behind, everybody black. Or one round of light in the dark, for who comes in.
    /// </summary>
    void DrawMoment(Camera camera)
    {
        var white = Inner(pictures.Get("white"));
        if (Moment.Spot is > 0f and var dim)
        {
            var spot = Inner(pictures.Get("spot", 2f)).Centred;
            var (place, size) = (ToPixels(camera, Moment.SpotPlace), 2600f * Screen.Height / 1280f);
            SpriteBatch.Draw(spot, place, new Vector2(size, size * 0.8f) / spot.Width, 0f, Vector4.One with { W = dim * 0.8f });
            // A wide window is as dark beside the picture as at its edge.
            var (left, right, dark) = (place.X - size / 2f, place.X + size / 2f, new Vector4(0.086f, 0.043f, 0.149f, dim * 0.76f));
            if (left > 0f)
                SpriteBatch.Fill(white, 0f, 0f, left, Screen.Height, dark, Paint.Silhouette);
            if (right < Screen.Width)
                SpriteBatch.Fill(white, right, 0f, Screen.Width - right, Screen.Height, dark, Paint.Silhouette);
        }
        if (Moment.Shadow is not (> 0f and var bright))
            return;
        var from = ToPixels(camera, Moment.ShadowPlace);
        var (ground, light) = Moment.IsGood ? (new Vector4(0.98f, 0.62f, 0.24f, bright), new Vector4(1f, 0.95f, 0.72f, bright))
            : (new Vector4(0.42f, 0.47f, 0.72f, bright), new Vector4(0.74f, 0.80f, 0.95f, bright));
        SpriteBatch.Fill(white, 0f, 0f, Screen.Width, Screen.Height, ground, Paint.Silhouette);
        var ray = pictures.Get("ray", 1f);
        ray = ray with { Anchor = new Vector2(ray.Width / 2f, ray.Height) };
        for (var i = 0; i < 14; i++)
            SpriteBatch.Draw(ray, from, new Vector2(2.6f, 5.5f) * Screen.Height / 1280f, i * 360f / 14f + seconds * 40f, light);
    }

    /// <summary>Without its outermost pixels: enlarged, they would be a soft edge.</summary>
    public static Sprite Inner(in Sprite sprite) =>
        sprite with { X = sprite.X + 1f, Y = sprite.Y + 1f, Width = sprite.Width - 2f, Height = sprite.Height - 2f };

    public static readonly Vector4 Ink = new(0.169f, 0.106f, 0.239f, 1f);

    static readonly Vector4[] snipColours =
    [
        new(0.91f, 0.34f, 0.29f, 1f), new(0.25f, 0.63f, 0.91f, 1f), new(0.97f, 0.72f, 0.20f, 1f), new(0.33f, 0.72f, 0.42f, 1f),
        new(1f, 0.95f, 0.85f, 1f),
    ];

    /// <summary>A level is won: both towers fire paper snips, which come down slowly, turning.</summary>
    void DrawSnips(float since)
    {
        var zoom = Screen.Height / 1280f;
        var white = pictures.Get("white").Centred;
        for (var i = 0; i < 170; i++)
        {
            float own = Noise.At(i, 1, 33), far = Noise.At(i, 2, 33), age = since - own * 0.25f;
            if (age <= 0f)
                continue;
            // Shot up fast, braked by the air, then sinking.
            var flown = 1f - MathF.Exp(-3.2f * age);
            var side = i % 2 == 0 ? 1f : -1f;
            var x = 360f - side * 338f + side * flown * (40f + 560f * far) + MathF.Sin(age * 3f + i) * 14f;
            var y = 930f - flown * (330f + 560f * own) + age * (70f + 60f * far);
            var colour = snipColours[i % snipColours.Length] with { W = Math.Clamp((3.5f - since) * 1.6f, 0f, 1f) };
            SpriteBatch.Draw(white, new Vector2(Screen.Width / 2f + (x - 360f) * zoom, y * zoom),
                new Vector2(1.25f, 0.85f * MathF.Cos(age * (5f + 6f * own) + i)) * 11f * zoom / white.Width, i * 40f + age * 90f * side,
                colour, Paint.Silhouette);
        }
    }

    static Vector4 ColourOf(Renderer renderer)
    {
        var colour = (renderer.Properties.Get(ShaderProperty.Color) ?? Vector4.One) * renderer.Color;
        colour.W *= renderer.Properties.GetFloat(ShaderProperty.PanelAlpha, 1f);
        // In the interface it comes and goes with its window.
        if (renderer.SceneObject.Layer == interfaceLayer)
            colour.W *= renderer.SceneObject.GetInParents<Panel>()?.FinalAlpha ?? 1f;
        return colour;
    }

    static readonly int interfaceLayer = TemplateReader.LayerOf(UIRoot.Layer);
    static readonly Vector2[] outlineSides = [new(-1f, 0f), new(1f, 0f), new(0f, -1f), new(0f, 1f)];

    void DrawPicture(Camera camera, PictureRenderer picture)
    {
        var place = ToPixels(camera, picture.PositionAt(blend));
        var colour = ColourOf(picture);
        if (picture.Painting != "")
        {
            DrawPainting(camera, picture, place, colour);
            return;
        }
        if (picture.Texture.OrNull() is not { } texture)
            return;
        // On the ground z lies across the screen and x up it.
        var scale = picture.Transform.Scale;
        var size = picture.Size * camera.PixelsPerUnit * (picture.LiesOnGround ? new Vector2(scale.Z, scale.X) : new Vector2(scale.X));
        var flat = pictures.Get(texture, size.X / Math.Max(1, texture.Width));
        DrawTiles(flat, new Vector2(place.X - size.X / 2f, place.Y - (picture.LiesOnGround ? size.Y / 2f : size.Y)), size,
            picture.TextureOffset, picture.TextureScale, colour);
    }

    /// <summary>As often as the scale says, moved by the offset; what leaves on one side comes in on the other.</summary>
    static void DrawTiles(in Sprite sprite, Vector2 corner, Vector2 size, Vector2 offset, Vector2 scale, Vector4 colour)
    {
        if (scale.X <= 0f || scale.Y <= 0f)
            return;
        // In pictures across and down; the offset counts from below.
        float startX = offset.X - MathF.Floor(offset.X), startY = -offset.Y - scale.Y;
        startY -= MathF.Floor(startY);
        for (var y = 0f; y < scale.Y - 1e-4f;)
        {
            var fromY = (startY + y) % 1f;
            var stepY = MathF.Min(1f - fromY, scale.Y - y);
            for (var x = 0f; x < scale.X - 1e-4f;)
            {
                var fromX = (startX + x) % 1f;
                var stepX = MathF.Min(1f - fromX, scale.X - x);
                var part = sprite with { X = sprite.X + sprite.Width * fromX, Y = sprite.Y + sprite.Height * fromY };
                part = part with { Width = sprite.Width * stepX, Height = sprite.Height * stepY };
                Vector2 at = corner + size * new Vector2(x, y) / scale, extent = size * new Vector2(stepX, stepY) / scale;
                SpriteBatch.Fill(part, at.X, at.Y, extent.X, extent.Y, colour);
                x += MathF.Max(stepX, 1e-3f);
            }
            y += MathF.Max(stepY, 1e-3f);
        }
    }

    /// <summary>Painted for a view of 1280 pixels' height; larger windows show it enlarged in steps.</summary>
    void DrawPainting(Camera camera, PictureRenderer picture, Vector2 place, Vector4 colour)
    {
        var zoom = camera.PixelsPerUnit / 25.6f;
        var detail = camera.PixelsPerUnitAtRest > 1.3f * 25.6f ? 2f : 1f;
        var painting = picture.HasWall ? picture.Painting : paintings.WithoutWall(picture.Painting);
        if (paintings.MapOf(painting) is { Parts: > 1 } street)
        {
            DrawStreet(street, painting, place - new Vector2(Paintings.Width, Paintings.Height) / 2f * zoom, zoom, detail);
            return;
        }
        var sprite = paintings.Get(painting, detail);
        float width = Paintings.Width * zoom, height = Paintings.Height * zoom;
        var corner = place - new Vector2(width, height) / 2f;
        if (zoom == 1f)
            corner = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        var view = corner + Paintings.Origin * zoom;
        if (paintings.MapOf(painting) is { } map)
        {
            if (sprite.IsEmpty)
            {
                SpriteBatch.Fill(pictures.Get("white"), 0f, 0f, Screen.Width, Screen.Height, new Vector4(map.Grass[1] * map.Light, 1f),
                    Paint.Silhouette);
                return;
            }
            limelight.FallOn(map, colour, areTeams);
            Func<Vector2, Vector4> light = limelight.At;
            // At night it is the same hour everywhere.
            if (Darkness.Current != null)
                (colour, light) = (Vector4.One, static _ => NightPainter.Tone);
            if (map.IsSky)
                scenery.DrawSky(map, sprite, corner, zoom, picture.TextureOffset.Y * Paintings.Height, light);
            else
            {
                DrawGround(sprite, corner, width, height, picture.TextureOffset.Y, colour, light);
                night.DrawLights(sprite, corner, new Vector2(width, height), seconds, place => ToPixels(camera, place));
                if (picture.GoesOn && (corner.X > 0f || corner.X + width < Screen.Width))
                    for (var part = Paintings.LeftPart; part <= Paintings.RightPart; part++)
                    {
                        var aside = corner with { X = corner.X + (part == Paintings.LeftPart ? -width : width) };
                        if (paintings.Get(painting, detail, part) is { IsEmpty: false } beside)
                            DrawGround(beside, aside, width, height, picture.TextureOffset.Y, colour, light);
                        else
                            SpriteBatch.Fill(pictures.Get("white"), aside.X, aside.Y, width, height, new Vector4(map.Grass[0] * 0.5f, 1f), Paint.Silhouette);
                    }
                (var tone, motion.Tone) = (motion.Tone, colour * light(default));
                if (picture.TextureOffset.Y == 0f)
                    motion.DrawGround(map, view, zoom, seconds);
                motion.Tone = tone;
            }
            scenery.DrawOnlookers(map, view, zoom, seconds, light);
            var passed = picture.TextureOffset.Y * Paintings.Height;
            // Two teams fill the picture to its edges.
            drawNear = camera.Formation == null ? () => scenery.DrawNear(map, view, zoom, passed, light, HidesFighter) : null;
            paintings.Foresee(map.Next, detail);
            return;
        }
        colour *= limelight.OnWall;
        wall.Draw(sprite, corner + new Vector2(0f, (Paintings.Origin.Y + Paintings.WallTop) * zoom), zoom, picture.Soundness,
            (ToPixels(camera, picture.Wound).X - view.X) / zoom, colour, seconds);
        motion.DrawFlags(paintings.WallOf(painting), view, zoom, seconds);
        if (land is not { Prize: { } prize })
            return;
        var fallen = MathF.Min(1f, wall.FallenFor / 0.5f);
        scenery.DrawPrize(picture.IsRobbed ? prize.Robbed : prize.Figure, prize.Place, prize.Size, view, zoom, colour, fallen);
        if (fallen == 0f)
            motion.Enliven(land, prize.Figure, prize.Place, prize.Size, view, zoom, seconds);
    }

    /// <summary>Only the parts in sight; the place is the first one's middle.</summary>
    void DrawStreet(MapText map, string painting, Vector2 corner, float zoom, float detail)
    {
        corner = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        float Row(float pixels) => corner.Y + MathF.Round(pixels * zoom);
        for (var part = 0; part < map.Parts; part++)
        {
            // They overlap; only the first one shows all above it, and the last one all below.
            float from = part == 0 ? 0f : Paintings.Origin.Y,
                to = part == map.Parts - 1 ? Paintings.Height : Paintings.Origin.Y + Paintings.ViewHeight;
            float top = Row(part * Paintings.ViewHeight + from), bottom = Row(part * Paintings.ViewHeight + to);
            if (bottom <= 0f || top >= Screen.Height)
                continue;
            var sprite = evening.Light(paintings.Get(painting, detail, part), part, corner + new Vector2(0f, part * Paintings.ViewHeight * zoom), zoom);
            if (sprite.IsEmpty)
                SpriteBatch.Fill(pictures.Get("white"), 0f, top, Screen.Width, bottom - top,
                    new Vector4(map.Grass[1] * map.Light * evening.Tone, 1f), Paint.Silhouette);
            else
                DrawGround(sprite with { Y = from * detail, Height = (to - from) * detail }, new Vector2(corner.X, top), Paintings.Width * zoom,
                    bottom - top, 0f, Vector4.One);
        }
        // What isn't in sight yet is there when somebody comes by: the paintings, then one each time in the light of the hour.
        paintings.Foresee([painting, .. map.Next], detail);
        var next = (int)(seconds * 10f) % map.Parts;
        evening.Light(paintings.Prepare(painting, detail, next), next, corner + new Vector2(0f, next * Paintings.ViewHeight * zoom), zoom);
        motion.DrawGround(map, corner + Paintings.Origin * zoom, zoom, seconds);
    }

    /// <summary>
    /// Where the ground ends, it goes on as its own mirror image when it moves along.
    /// </summary>
    static void DrawGround(in Sprite sprite, Vector2 corner, float width, float height, float offset, Vector4 colour,
        Func<Vector2, Vector4>? light = null)
    {
        var passed = (int)MathF.Floor(offset);
        var shift = MathF.Round((offset - passed) * height);
        for (var row = 0; row <= (shift > 0f ? 1 : 0); row++)
        {
            var part = (passed + row) % 2 == 0 ? sprite : sprite with { Y = sprite.Y + sprite.Height, Height = -sprite.Height };
            SpriteBatch.DrawOpaque(part, corner.X, corner.Y + shift - row * height, width, height, colour, light);
        }
    }

    static int RowOf(float pixel) => Math.Clamp((int)(pixel * Rows / Screen.Height), 0, Rows - 1);

    void PrepareAreas(Camera camera)
    {
        foreach (var (_, renderer, row) in visible)
            if (renderer is ParticleSystem system && row <= 0 && !HasOwnDisc(system))
                for (var layer = 0; layer < system.LayerCount; layer++)
                    if (system.KindOf(layer) is { Ground: { } ground } kind && system.ParticlesOf(layer).Length > 0)
                        areas.Show(system, layer, AreaOf(camera, system), particles.GroundOf(ground), kind.Color * ColourOf(system),
                            ShareOf(system), seconds, hasWall && system.IsRaised);
        areas.Prepare(seconds, place => ToPixels(camera, place));
    }

    /// <summary>In a crowd one disc under each fighter is enough, whatever happens to him.</summary>
    bool HasOwnDisc(ParticleSystem system) => fighters >= Attention.Crowd && system is { IsPlayers: false, Area.Shape: AreaShape.None } && OwnerOf(system) != null;

    /// <summary>Whose the spells are that one sees.</summary>
    void DrawClaims(Camera camera)
    {
        foreach (var (_, renderer, row) in visible)
            if (renderer is ParticleSystem { Caster: { } caster, Area: { Shape: not AreaShape.None, IsField: false }, ShowsGround: true } system && row <= 0)
            {
                var (area, share) = (AreaOf(camera, system), ShareOf(system));
                if (share < 0.3f)
                    continue;
                // Half of the field in one light would be no light, and a long way is narrow.
                claims.DrawLight(ToPixels(camera, area.Heart), MathF.Min(MathF.Min(area.Edge * 0.6f, area.Size * 3.8f), 50f) * unit,
                    share * MathF.Min(1f, system.Age * 4f) * Math.Clamp(1.6f - area.Fullness * 0.6f, 0f, 1f), AreaPainter.EdgeOf(system.IsHostile));
                if (system.IsHostile)
                    claims.DrawTeeth(areas.Opened(system, area, seconds), share * MathF.Min(1f, system.Age * 4f), place => ToPixels(camera, place));
                // Heroes stand near enough to what they do, and so do two teams.
                if (camera.Formation == null && (system.IsHostile || system.IsPlayers) && standing.TryGetValue(caster, out var from))
                    throws.Aim(system, from, ToPixels(camera, area.Heart));
            }
    }

    /// <summary>What lies on the ground; what lies on a wall, around those who stand there, waits until the wall is drawn.</summary>
    void DrawFlat(Camera camera, bool areRaised)
    {
        foreach (var (_, renderer, row) in visible)
            if (renderer is ParticleSystem system && row <= 0 && (hasWall && system.IsRaised) == areRaised)
                DrawParticles(camera, system, isFlat: true);
    }

    static bool IsWall(Renderer renderer) => renderer is PictureRenderer { LiesOnGround: false, Painting: not "" };

    void DrawParticles(Camera camera, ParticleSystem system, bool isFlat, int row = WholeField)
    {
        // In a crowd the area is enough: pictures on the ground are hardly seen among so many feet.
        var isHidden = HasOwnDisc(system) || fighters >= Attention.Crowd && system is { IsPlayers: false, Caster: not null };
        if (!attention.HasBodies(system) || isFlat && isHidden)
            return;
        var aside = AsideOf(system);
        Vector2 now = ToPixels(camera, system.Transform.Position) + aside, between = ToPixels(camera, system.PositionAt(blend)) + aside;
        var tint = ColourOf(system);
        // In the light of a great moment nothing else shines; between two frames everything flies on.
        tint.W *= (1f - Moment.Shadow) * ShareOf(system);
        // What heroes lay on the ground is quiet: one looks at those who fight.
        if (isFlat && !system.IsPlayers && !system.IsHostile)
            tint.W *= 0.6f;
        var behind = (blend - 1f) * Clock.Delta;
        for (var layer = 0; layer < system.LayerCount; layer++)
        {
            var kind = system.KindOf(layer);
            if (kind.Flat != isFlat || kind.Ground != null || system.ParticlesOf(layer).Length == 0)
                continue;
            var scale = kind.KnowsArea ? 1f : system.ShownScale;
            var (sprite, state) = (default(Sprite), -1);
            var place = kind.StaysBehind ? now : between;
            foreach (ref readonly var particle in system.ParticlesOf(layer))
            {
                if (particle.Age < 0f)
                    continue;
                if (kind.Figure == null && (state < 0 || kind.Film.Length > 0 && state != kind.StateAt(particle)))
                {
                    state = kind.Film.Length > 0 ? kind.StateAt(particle) : 0;
                    sprite = pictures.Get(kind.Film.Length > 0 ? kind.Film[state] : kind.Sprite, kind.Detail);
                    sprite = kind.Stands ? sprite with { Anchor = new Vector2(sprite.Width / 2f, sprite.Height) } : sprite.Centred;
                }
                var age = particle.Age / particle.Life;
                // Grows out of nothing within a moment, what stands a little too far and back; and fades at the end.
                var pop = kind.Stands ? Spring(MathF.Min(1f, particle.Age / MathF.Min(0.2f, particle.Life * 0.35f)))
                    : MathF.Min(1f, 0.45f + particle.Age / 0.06f * 0.55f);
                var fade = MathF.Min(1f, (1f - age) * (kind.KnowsArea ? 5f : 2.2f));
                // What stands in an area is solid to the end: it sinks away, or falls on the next layer.
                if (kind.KnowsArea && !kind.Flat)
                {
                    pop *= layer + 1 < system.LayerCount && system.KindOf(layer + 1).Follows ? 1f : MathF.Min(1f, (1f - age) * 6f);
                    fade = 1f;
                }
                var size = particle.Size * pop * scale * attention.SizeOf(system);
                if (!isFlat && !system.IsPlayers && fighters >= Attention.Crowd && size > Fighter)
                    size = Fighter + (size - Fighter) * 0.35f;
                size *= unit / sprite.Height;
                var moved = particle.Position + particle.Velocity * behind;
                var at = place + ToPixels(moved * scale);
                if (row != WholeField && row != RowOf(place.Y + ToPixels(moved with { Y = 0f } * scale).Y))
                    continue;
                if (kind.Figure != null)
                {
                    DrawSpirit(camera, kind, particle, at, pop * scale, tint);
                    continue;
                }
                var rotation = particle.Rotation;
                if (kind.IsAimed)
                {
                    var way = particle.Velocity == Vector3.Zero ? system.Transform.Forward : particle.Velocity;
                    var ahead = ToPixels(way);
                    rotation += MathF.Atan2(ahead.Y, ahead.X) * Space.RadToDeg;
                }
                var colour = (kind.IsMark && system.Caster != null ? AreaPainter.EdgeOf(system.IsHostile) with { W = kind.Color.W } : kind.Color) * tint;
                // What is sorted higher shines by itself.
                if (!kind.Glows && system.SortingOrder <= 1)
                    colour *= motion.Tone;
                colour.W *= fade;
                if (kind.Fits)
                {
                    // The larger a sign, the fainter.
                    if (kind.IsMark)
                        colour.W *= Math.Clamp(6f / system.GroundArea.Size, 0.35f, 1f);
                    DrawFitted(camera, AreaOf(camera, system), sprite, particle, pop, kind, colour,
                        kind.Glows ? Paint.Glow : Paint.Normal);
                    continue;
                }
                if (isFlat)
                    SpriteBatch.DrawFlat(sprite, at, new Vector2(size, size * 0.77f), rotation, colour,
                        kind.Glows ? Paint.Glow : Paint.Normal);
                else
                {
                    // What strikes wears the colour of its side, as fighters do; what is everywhere strikes nobody in particular.
                    if (system.Caster != null && !system.GroundArea.IsField && !kind.Glows && colour.W > 0.7f && particle.Size > Body)
                        foreach (var side in outlineSides)
                            SpriteBatch.Draw(sprite, at + side * (0.15f * unit), new Vector2(size), rotation,
                                AreaPainter.EdgeOf(system.IsHostile) with { W = colour.W }, Paint.Silhouette);
                    SpriteBatch.Draw(sprite, at, new Vector2(size), rotation, colour, kind.Glows ? Paint.Glow : Paint.Normal);
                }
            }
        }
    }

    /// <summary>How much of an effect is seen. While a boss comes in, one looks at him, and at what one has called oneself.</summary>
    float ShareOf(ParticleSystem system) => attention.ShareOf(system) * (system.IsPlayers ? 1f : 1f - Moment.Spot);

    static float Spring(float age) => 1f + 2.9f * MathF.Pow(age - 1f, 3f) + 1.9f * MathF.Pow(age - 1f, 2f);

    /// <summary>Somebody who only belongs to an effect. One of light has a line of light around him.</summary>
    void DrawSpirit(Camera camera, ParticleKind kind, in Engine.Particle particle, Vector2 place, float scale, Vector4 tint)
    {
        var height = particle.Size * scale * unit * 3f;
        var cache = height > figures.PixelsPerHeight * MostEnlarged ? largeFigures : figures;
        if (cache != figures)
            cache.ReachSize(height);
        if (cache.Find(kind.Figure!) is not { } figure)
            return;
        var clip = kind.Clip == Clip.Idle && particle.Velocity with { Y = 0f } != Vector3.Zero ? Clip.Walk : kind.Clip;
        var phase = clip.Loops() ? particle.Age / clip.Seconds() % 1f : MathF.Min(0.99f, particle.Age / clip.Seconds());
        // Whoever stands looks up the field, a little aside.
        var yaw = particle.Velocity with { Y = 0f } is var way && way != Vector3.Zero
            ? MathF.Atan2(Space.Dot(way, camera.Transform.Right), way.X) * Space.RadToDeg : 30f;
        var sprite = cache.Get(figure, clip, phase, Math.Clamp(yaw, -figure.Text.Turn, figure.Text.Turn));
        var size = new Vector2(height / cache.PixelsPerHeight);
        var colour = kind.Color * tint;
        if (kind.Glows)
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, place + side * (height * 0.035f), size, 0f, colour, Paint.Silhouette);
        SpriteBatch.Draw(sprite, place, size, 0f, kind.Glows ? Vector4.Lerp(colour, Vector4.One, 0.5f) : colour, Paint.Normal,
            kind.Glows ? 0.35f : 0f);
    }

    /// <summary>Stretched over the area, its top ahead; what turns, turns about the middle. Along a band only what grows has a size.</summary>
    void DrawFitted(Camera camera, in Area area, in Sprite sprite, in Engine.Particle particle, float pop, ParticleKind kind, Vector4 colour, Paint paint)
    {
        var (sin, cos) = MathF.SinCos(particle.Rotation * Space.DegToRad);
        var (size, grows) = (MathF.Min(area.Size * particle.Size, kind.Most), kind.Grow != 0f);
        var across = (area.Right * cos - area.Ahead * sin) * (size * pop);
        // What grows on the whole field keeps its shape.
        var isStretched = area.Shape == AreaShape.Band && !(grows && area.Size > area.Reach / 4f);
        var along = (area.Ahead * cos + area.Right * sin)
            * (pop * (isStretched ? area.Reach / 2f * (grows ? particle.Size : 1f) : size));
        var middle = area.Middle + new Vector3(0f, particle.Position.Y, 0f);
        SpriteBatch.Quad(sprite, ToPixels(camera, middle - across + along), ToPixels(camera, middle - across - along),
            ToPixels(camera, middle + across - along), ToPixels(camera, middle + across + along), colour, paint);
    }

    void DrawTrail(Camera camera, Trail trail)
    {
        var points = trail.Points;
        var colour = ColourOf(trail);
        var sprite = pictures.Get("p.dot", 1f) with { Anchor = default };
        for (var i = 0; i < points.Length - 1; i++)
        {
            Vector2 a = ToPixels(camera, points[i]), b = ToPixels(camera, points[i + 1]);
            var way = b - a;
            if (way.LengthSquared() < 0.5f)
                continue;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * trail.Width * unit / 2f;
            float from = 1f - (float)i / points.Length, to = 1f - (float)(i + 1) / points.Length;
            var middle = sprite with { X = sprite.X + sprite.Width / 2f - 1f, Width = 2f };
            SpriteBatch.Quad(middle, a - side * from, a + side * from, b + side * to, b - side * to,
                colour with { W = colour.W * from * 0.6f }, Paint.Glow);
        }
    }
}
