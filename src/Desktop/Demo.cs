namespace Quillmark.Desktop;

/// <summary>A battle of its own accord, for looking at: heroes hold the wall against whatever comes out of the rift.</summary>
sealed class Demo : Component
{
    sealed class Fighter
    {
        public required FigureRenderer Figure;
        public required Animator Animator;
        public bool IsHero, IsOnWall, HasStruck, IsDead;
        public float Speed, Reach, Wait, Health = 1f;
        public Fighter? Target;
    }

    static readonly string[] foes = ["slime", "imp", "wolf", "slime", "bat", "toadstool", "imp", "golem", "wolf"];

    readonly List<Fighter> fighters = [];
    readonly Random random = new(5);

    public string Map { get; set; } = "meadow";
    public string Wall { get; set; } = "stone";

    /// <summary>The battlefield's axes: -x lies up the screen, +z to the right, seen from 50 degrees above.</summary>
    public static void Build(string map, string wall)
    {
        if (map == "town")
        {
            DemoTown.Build();
            return;
        }
        AddCamera(50f);
        if (map == "effects")
        {
            new SceneObject("Effects").Add<DemoEffects>().First = int.TryParse(wall, out var first) ? first : 0;
            return;
        }
        var demo = new SceneObject("Demo").Add<Demo>();
        (demo.Map, demo.Wall) = (map, wall);
        AssetBundle.Open(Device.AssetsPath + "/Android/prefabs/ui/demohud" + AssetBundle.Extension)?.Load<SceneObject>("DemoHud")?.Copy();
    }

    public static void AddCamera(float pitch)
    {
        var camera = new SceneObject("Main Camera") { Tag = Camera.MainTag }.Add<Camera>();
        camera.LayerMask = ~(1 << TemplateReader.LayerOf(UIRoot.Layer));
        camera.OrthographicSize = 25f;
        camera.Transform.Rotation = Space.LookRotation(new Vector3(-MathF.Cos(pitch * Space.DegToRad), -MathF.Sin(pitch * Space.DegToRad), 0f));
        camera.Transform.Position = -camera.Transform.Forward * 60f;
    }

    protected override void OnFirstFrame()
    {
        var ground = new SceneObject("Ground", Transform).Add<PictureRenderer>();
        (ground.Painting, ground.LiesOnGround) = ("ground:" + Map, true);
        var wall = new SceneObject("Wall", Transform).Add<PictureRenderer>();
        (wall.Painting, wall.SortingOrder) = ("wall:" + Wall, 1);
        (string Name, float X, float Y, bool OnWall)[] heroes =
        [
            ("bronze_guard", 290, 748, false), ("lion_herald", 428, 742, false), ("hammer_smith", 360, 700, false), ("thunder_drummer", 210, 790, false),
            ("jackal_warden", 510, 800, false), ("river_dancer", 330, 842, false), ("commander", 360, 978, true), ("moon_archer", 190, 974, true),
            ("frost_tsarina", 540, 974, true), ("plume_priest", 275, 976, true), ("fairy", 430, 880, false), ("fairy", 255, 890, false),
        ];
        foreach (var (name, x, y, onWall) in heroes)
            Add(name, x, y, isHero: true, onWall);
        Add("boss", 372, 395, isHero: false);
        for (var i = 0; i < 27; i++)
            Add(foes[i % foes.Length], 110 + random.Next(500), 250 + i * 15 + random.Next(30), isHero: false);
    }

    protected override void OnFrame()
    {
        foreach (var fighter in fighters.ToArray())
            Act(fighter);
        KeepApart();
    }

    /// <summary>A place on the field for a pixel of a view of 720 x 1280.</summary>
    public static Vector3 Place(float x, float y) => Camera.Main!.ScreenRay(new Vector2(x * Screen.Height / 1280f + (Screen.Width - Screen.Height * 9f / 16f) / 2f, Screen.Height * (1f - y / 1280f))).HitGround()!.Value;

    Fighter Add(string figure, float x, float y, bool isHero, bool onWall = false)
    {
        var thing = new SceneObject(figure, Transform);
        thing.Transform.Position = Place(x, y);
        thing.Transform.Rotation = Space.LookRotation(new Vector3(isHero ? -1f : 1f, 0f, 0.3f));
        var shown = thing.Add<FigureRenderer>();
        (shown.Figure, shown.SortingOrder) = (figure, onWall ? 2 : 0);
        var style = figure is "moon_archer" or "commander" ? "shoot" : figure is "jackal_warden" or "plume_priest" or "frost_tsarina" or "river_dancer" or "fairy" ? "cast" : "swing";
        var animator = thing.Add<Animator>();
        animator.AttackStyle = style;
        var fighter = new Fighter
        {
            Figure = shown,
            Animator = animator,
            IsHero = isHero,
            IsOnWall = onWall,
            Speed = figure switch { "wolf" => 2.2f, "bat" => 2f, "golem" => 0.8f, "boss" => 0.45f, _ => 1.3f },
            Reach = style == "swing" ? figure == "boss" ? 5f : 2.6f : onWall ? 36f : 15f,
            Wait = random.NextSingle(),
        };
        fighters.Add(fighter);
        return fighter;
    }

    void Act(Fighter one)
    {
        var transform = one.Figure.Transform;
        if (one.IsDead)
        {
            if (one.Animator.Progress < 1f)
                return;
            Effect("smoke", transform.Position);
            fighters.Remove(one);
            var again = Add(one.IsHero ? one.Figure.Figure : one.Figure.Figure == "boss" ? "boss" : foes[random.Next(foes.Length)], one.IsHero ? 250 + random.Next(220) : 130 + random.Next(460),
                one.IsHero ? 850 : 190 + random.Next(60), one.IsHero);
            again.Figure.SortingOrder = one.Figure.SortingOrder;
            one.Figure.SceneObject.Destroy();
            return;
        }
        if (one.Target is not { IsDead: false } || random.Next(90) == 0)
            one.Target = fighters.Where(f => f.IsHero != one.IsHero && !f.IsDead && !f.IsOnWall).MinBy(f => Vector3.Distance(f.Figure.Transform.Position, transform.Position) + random.Next(3));
        if (one.Target is not { } target)
            return;
        var way = target.Figure.Transform.Position - transform.Position;
        var distance = Space.Length(way);
        transform.Rotation = Space.Slerp(transform.Rotation, Space.LookRotation(way), 0.15f);

        if (one.Animator.State == "Attack")
        {
            var clip = one.Figure.Clip;
            if (!one.HasStruck && one.Figure.Phase >= clip.Strike())
            {
                one.HasStruck = true;
                Strike(one, target);
            }
            return;
        }
        one.Wait -= Clock.Delta;
        if (distance <= one.Reach)
        {
            if (one.Wait > 0f)
            {
                if (one.Animator.State == "Move")
                    one.Animator.CrossFade("Idle");
                return;
            }
            one.Animator.CrossFade("Attack");
            (one.HasStruck, one.Wait) = (false, one.IsHero ? 0.3f + random.NextSingle() * 0.6f : 0.8f + random.NextSingle());
        }
        else if (!one.IsHero)
        {
            if (one.Animator.State != "Move")
                one.Animator.CrossFade("Move");
            transform.Position += way / distance * one.Speed * Clock.Delta;
        }
    }

    void Strike(Fighter from, Fighter target)
    {
        var isCritical = random.Next(5) == 0;
        target.Health -= (from.IsHero ? 0.22f : 0.05f) * (isCritical ? 2f : 1f) / (target.Figure.Figure == "boss" ? 12f : 1f);
        target.Figure.Flash = 1f;
        var place = target.Figure.Transform.Position + new Vector3(0f, 1.4f, 0f);
        Effect(from.Figure.Figure switch { "frost_tsarina" => "ice", "plume_priest" => "leaves", "jackal_warden" => "beam", _ => isCritical ? "crit" : "hit" }, place);
        if (target.Health > 0f)
            return;
        target.IsDead = true;
        target.Animator.CrossFade("Dead");
    }

    void Effect(string name, Vector3 place)
    {
        var thing = new SceneObject(name, Transform);
        thing.Transform.Position = place;
        var system = thing.Add<ParticleSystem>();
        (system.Effect, system.SortingOrder) = (name, 3);
        system.Play();
        Tween.Call(1.6f, thing.Destroy);
    }

    void KeepApart()
    {
        for (var i = 0; i < fighters.Count; i++)
            for (var j = i + 1; j < fighters.Count; j++)
            {
                Transform a = fighters[i].Figure.Transform, b = fighters[j].Figure.Transform;
                var way = b.Position - a.Position;
                var distance = Space.Length(way);
                if (distance is >= 1.9f or < 0.01f || fighters[i].IsOnWall || fighters[j].IsOnWall)
                    continue;
                var push = way / distance * (1.9f - distance) * 0.08f;
                if (!fighters[i].IsHero)
                    a.Position -= push;
                if (!fighters[j].IsHero)
                    b.Position += push;
            }
    }
}
