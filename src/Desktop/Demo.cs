namespace Quillmark.Desktop;

/// <summary>A battle of its own accord, for looking at: heroes hold the wall against whatever comes out of the rift.</summary>
sealed class Demo : Component
{
    sealed class Fighter
    {
        public required FigureRenderer Figure;
        public required Animator Animator;
        public bool IsHero, IsOnWall, HasStruck, IsDead;
        public float Speed, Reach, Wait, Health = 1f, Toughness = 1f;
        public (Picture Frame, Picture Fill)? Bar;
        public Fighter? Target;
    }

    static readonly string[] foes = ["slime", "imp", "wolf", "slime", "bat", "toadstool", "imp", "golem", "wolf"];

    /// <summary>What flies from whom, and what it does where it arrives.</summary>
    static readonly Dictionary<string, (string Shot, string Arrival)> shots = new()
    {
        ["moon_archer"] = ("arrow", "hit"), ["commander"] = ("bolt#FFD27A", "burst"),
        ["frost_tsarina"] = ("shot#9ADFFF", "ice"), ["plume_priest"] = ("shot#A9E07A", "leaves"),
        ["jackal_warden"] = ("shot#B58AF0", "dark"), ["river_dancer"] = ("shot#BFE6FF", "splash"), ["fairy"] = ("bolt#FFB8D4", "sparkle"),
    };

    /// <summary>What the five cards call down.</summary>
    static readonly string[] spells = ["Hero_Ares_Skill02", "Hero_Artemis_Skill01", "Hero_Yukionna_Skill01", "meteor", "Hero_Zeus_Skill02"];

    readonly List<Fighter> fighters = [];
    readonly Random random = new(5);
    DemoHud? hud;
    PictureRenderer? ground;
    float untilSpell = 1.2f;

    public string Map { get; set; } = "meadow";
    public string Wall { get; set; } = "stone";

    public static void Build(string map, string wall)
    {
        if (map == "town")
        {
            DemoTown.Build(wall);
            return;
        }
        if (map == "title")
        {
            Load("sceneobjects", "TitleScene");
            return;
        }
        if (map == "dice")
        {
            DemoDice.Build(Load("ui", "DicePanel")!, Load("sceneobjects", "DiceTable")!);
            return;
        }
        AddCamera(50f);
        if (map == "effects")
        {
            new SceneObject("Effects").Add<DemoEffects>().First = int.TryParse(wall, out var first) ? first : 0;
            return;
        }
        if (map == "cast")
        {
            new SceneObject("Cast").Add<DemoCast>().Casts = wall.Split(';');
            return;
        }
        var demo = new SceneObject("Demo").Add<Demo>();
        (demo.Map, demo.Wall) = (map, wall);
        demo.hud = Load("ui", "DemoHud")?.Add<DemoHud>();

        static SceneObject? Load(string folder, string name) =>
            AssetBundle.Open($"{Device.AssetsPath}/Android/prefabs/{folder}/{name.ToLowerInvariant()}{AssetBundle.Extension}")
                ?.Load<SceneObject>(name)?.Copy();
    }

    /// <summary>The battlefield's axes: -x lies up the screen, +z to the right.</summary>
    public static void AddCamera(float pitch)
    {
        var camera = new SceneObject("Main Camera") { Tag = Camera.MainTag }.Add<Camera>();
        camera.LayerMask = ~(1 << TemplateReader.LayerOf(UIRoot.Layer));
        camera.OrthographicSize = 25f;
        var (sin, cos) = MathF.SinCos(pitch * Space.DegToRad);
        camera.Transform.Rotation = Space.LookRotation(new Vector3(-cos, -sin, 0f));
        camera.Transform.Position = -camera.Transform.Forward * 60f;
    }

    /// <summary>A place on the field for a pixel of a view of 720 x 1280.</summary>
    public static Vector3 Place(float x, float y) =>
        Camera.Main!.ScreenRay(new Vector2(Screen.Width / 2f + (x - 360f) * Screen.Height / 1280f, Screen.Height * (1f - y / 1280f)))
            .HitGround()!.Value;

    protected override void OnFirstFrame()
    {
        ground = new SceneObject("Ground", Transform).Add<PictureRenderer>();
        (ground.Painting, ground.LiesOnGround) = ("ground:" + Map, true);
        var wall = new SceneObject("Wall", Transform).Add<PictureRenderer>();
        (wall.Painting, wall.SortingOrder) = ("wall:" + Wall, 1);
        (string Name, float X, float Y, bool OnWall)[] heroes =
        [
            ("bronze_guard", 290, 748, false), ("lion_herald", 428, 742, false), ("hammer_smith", 360, 700, false),
            ("thunder_drummer", 210, 790, false), ("jackal_warden", 510, 800, false), ("river_dancer", 330, 842, false),
            ("commander", 360, 978, true), ("moon_archer", 190, 974, true),
            ("frost_tsarina", 540, 974, true), ("plume_priest", 275, 976, true), ("fairy", 430, 880, false), ("fairy", 255, 890, false),
        ];
        foreach (var (name, x, y, onWall) in heroes)
            Add(name, x, y, isHero: true, onWall);
        Add("gatebreaker", 372, 395, isHero: false);
        for (var i = 0; i < 27; i++)
            Add(foes[i % foes.Length], 130 + random.Next(460), 250 + i * 15 + random.Next(30), isHero: false);
    }

    protected override void OnFrame()
    {
        if (Map == "sky")
            ground!.TextureOffset += new Vector2(0f, 0.002f);
        for (var i = fighters.Count - 1; i >= 0; i--)
            Act(fighters[i]);
        KeepApart();
        if ((untilSpell -= Clock.Delta) > 0f)
            return;
        untilSpell = 2.2f + random.NextSingle();
        if ((hud?.PlayCard() ?? random.Next(spells.Length)) is >= 0 and var card)
            CallDown(spells[card]);
    }

    Fighter Add(string figure, float x, float y, bool isHero, bool onWall = false)
    {
        var thing = new SceneObject(figure, Transform);
        thing.Transform.Position = Place(x, y);
        thing.Transform.Rotation = Space.LookRotation(new Vector3(isHero ? -1f : 1f, 0f, 0.3f));
        var shown = thing.Add<FigureRenderer>();
        (shown.Figure, shown.SortingOrder) = (figure, onWall ? 2 : 0);
        var animator = thing.Add<Animator>();
        animator.AttackStyle = figure is "moon_archer" or "commander" ? "shoot" : shots.ContainsKey(figure) ? "cast" : "swing";
        // Now and then one of them is an elite.
        if (!isHero && figure != "gatebreaker" && random.Next(8) == 0)
        {
            shown.Properties.Set(ShaderProperty.OutlineColor,
                random.Next(2) == 0 ? new Vector4(1f, 1f, 0f, 1f) : new Vector4(0f, 0f, 1f, 1f));
            shown.Properties.Set(ShaderProperty.Outline, 6f);
        }
        var fighter = new Fighter
        {
            Figure = shown,
            Animator = animator,
            IsHero = isHero,
            IsOnWall = onWall,
            Speed = figure switch { "wolf" => 2.2f, "bat" => 2f, "golem" => 0.8f, "gatebreaker" => 0.45f, _ => 1.3f },
            Reach = !shots.ContainsKey(figure) ? figure == "gatebreaker" ? 5f : 2.6f : onWall ? 36f : 16f,
            Wait = random.NextSingle(),
            Toughness = figure switch { "gatebreaker" => 12f, "golem" => 3f, _ => 1f },
            Bar = hud?.AddBar(isHero),
        };
        fighters.Add(fighter);
        return fighter;
    }

    void Act(Fighter one)
    {
        var transform = one.Figure.Transform;
        if (one.Bar is { } bar)
        {
            var above = new Vector3(0f, one.Figure.Figure == "gatebreaker" ? 8f : 4.1f, 0f);
            DemoHud.ShowBar(bar, transform.Position + above, one.Health, !one.IsDead && (one.IsHero || one.Health < 1f));
        }
        if (one.Figure.Figure == "gatebreaker")
            hud?.ShowBoss(MathF.Max(0f, one.Health));
        if (one.IsDead)
        {
            if (one.Animator.Progress >= 1f)
                Replace(one);
            return;
        }
        if (one.Target is not { IsDead: false } || random.Next(200) == 0)
            one.Target = Nearest(one);
        if (one.Target is not { } target)
            return;
        var way = target.Figure.Transform.Position - transform.Position;
        var distance = Space.Length(way);
        transform.Rotation = Space.Slerp(transform.Rotation, Space.LookRotation(way), 0.15f);

        if (one.Animator.State == "Attack")
        {
            if (one.HasStruck || one.Figure.Phase < one.Figure.Clip.Strike())
                return;
            one.HasStruck = true;
            if (shots.TryGetValue(one.Figure.Figure, out var shot))
                Shoot(one, target, shot.Shot, shot.Arrival);
            else
                Hurt(target, one.IsHero ? 0.22f : 0.05f, random.Next(5) == 0 ? "crit" : "hit");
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

    Fighter? Nearest(Fighter one)
    {
        Fighter? best = null;
        var least = float.MaxValue;
        foreach (var other in fighters)
        {
            if (other.IsHero == one.IsHero || other.IsDead || other.IsOnWall)
                continue;
            var distance = Space.Length(other.Figure.Transform.Position - one.Figure.Transform.Position) + random.Next(9);
            if (distance < least)
                (best, least) = (other, distance);
        }
        return best;
    }

    /// <summary>The dead go up in smoke, and another one comes: heroes from the gate, monsters out of the rift.</summary>
    void Replace(Fighter dead)
    {
        var figure = dead.Figure.Figure;
        Effect("smoke", dead.Figure.Transform.Position);
        fighters.Remove(dead);
        dead.Figure.SceneObject.Destroy();
        if (dead.Bar is { } bar)
        {
            bar.Frame.SceneObject.Destroy();
            bar.Fill.SceneObject.Destroy();
        }
        if (dead.IsHero)
            Add(figure, 250 + random.Next(220), 850, isHero: true);
        else
        {
            var x = random.Next(2) == 0 ? 390 + random.Next(90) : 120 + random.Next(480);
            Add(figure == "gatebreaker" ? "gatebreaker" : foes[random.Next(foes.Length)], x, 205 + random.Next(60), isHero: false);
        }
    }

    void Shoot(Fighter from, Fighter target, string shot, string arrival)
    {
        var start = from.Figure.Transform.Position + new Vector3(0f, 1.6f, 0f);
        var missile = Effect(shot, start, seconds: 3f);
        var trail = missile.Add<Trail>();
        (trail.SortingOrder, trail.Width, trail.Color) = (3, 0.5f, new Vector4(1f, 0.95f, 0.80f, 0.8f));
        var flight = MathF.Max(0.12f, Space.Length(target.Figure.Transform.Position - start) / 34f);
        Tween.Run(flight, share =>
        {
            // Follows who it is meant for, in a slight arc.
            var end = target.Figure.Exists() ? target.Figure.Transform.Position + new Vector3(0f, 1.4f, 0f) : start;
            var next = Space.Lerp(start, end, share) + new Vector3(0f, MathF.Sin(share * MathF.PI) * flight * 3f, 0f);
            var way = next - missile.Transform.Position;
            if (way != Vector3.Zero)
                missile.Transform.Rotation = Space.LookRotation(way);
            missile.Transform.Position = next;
        }).OnComplete(() =>
        {
            missile.Destroy();
            if (!target.IsDead)
                Hurt(target, 0.24f, arrival);
        });
    }

    /// <summary>A spell where most of the enemies stand.</summary>
    void CallDown(string spell)
    {
        const float radius = 5f;
        Vector3 best = default;
        var most = 0;
        foreach (var middle in fighters)
        {
            if (middle.IsHero || middle.IsDead)
                continue;
            var count = fighters.Count(f => !f.IsHero && !f.IsDead
                && Space.Length(f.Figure.Transform.Position - middle.Figure.Transform.Position) < radius);
            if (count > most)
                (best, most) = (middle.Figure.Transform.Position, count);
        }
        if (most == 0)
            return;
        Effect(spell, best);
        for (var blow = 0; blow < 3; blow++)
            Tween.Call(0.4f + blow * 0.18f, () =>
            {
                foreach (var fighter in fighters)
                    if (!fighter.IsHero && !fighter.IsDead && Space.Length(fighter.Figure.Transform.Position - best) < radius)
                        Hurt(fighter, 0.16f, "hit");
            });
    }

    void Hurt(Fighter target, float amount, string effect)
    {
        var isCritical = effect == "crit";
        if (isCritical)
            amount *= 2f;
        target.Health -= amount / target.Toughness;
        target.Figure.Flash = 1f;
        Effect(effect, target.Figure.Transform.Position + (effect is "hit" or "crit" ? new Vector3(0f, 1.4f, 0f) : default));
        if (target.IsHero && hud != null)
            hud.Health = hud.Health < 0.3f ? 1f : hud.Health - 0.0012f;
        if (!target.IsHero)
            hud?.ShowDamage(target.Figure, (int)(amount * 4200f) + random.Next(300), isCritical);
        if (target.Health > 0f)
            return;
        target.IsDead = true;
        target.Animator.CrossFade("Dead");
    }

    SceneObject Effect(string name, Vector3 place, float seconds = 1.6f)
    {
        var thing = new SceneObject(name, Transform);
        thing.Transform.Position = place;
        var system = thing.Add<ParticleSystem>();
        (system.Effect, system.SortingOrder) = (name, 3);
        Tween.Call(seconds, thing.Destroy);
        return thing;
    }

    void KeepApart()
    {
        for (var i = 0; i < fighters.Count; i++)
            for (var j = i + 1; j < fighters.Count; j++)
            {
                Transform a = fighters[i].Figure.Transform, b = fighters[j].Figure.Transform;
                var way = b.Position - a.Position;
                var distance = Space.Length(way);
                if (distance is >= 2.4f or < 0.01f || fighters[i].IsOnWall || fighters[j].IsOnWall)
                    continue;
                var push = way / distance * (2.4f - distance) * 0.08f;
                if (!fighters[i].IsHero)
                    a.Position -= push;
                if (!fighters[j].IsHero)
                    b.Position += push;
            }
    }
}
