namespace Quillmark.Desktop;

/// <summary>The town on a fine morning: houses, and heroes who stroll between them.</summary>
sealed class DemoTown : Component
{
    static readonly (string Figure, float X, float Y, float Size)[] houses =
        [("temple", 360, 330, 1.12f), ("observatory", 118, 470, 1f), ("shrine", 598, 500, 1f), ("inn", 150, 745, 1.05f),
            ("smithy", 588, 785, 1.05f), ("stall", 190, 985, 1f)];

    /// <summary>Corners of the streets that people walk along, in the view.</summary>
    static readonly Vector2[] corners = [new(360, 420), new(350, 530), new(385, 640), new(350, 720), new(395, 815), new(330, 900),
        new(310, 1090), new(540, 1125), new(350, 1150)];

    static readonly string[] people = ["commander", "moon_archer", "lion_herald", "frost_tsarina", "jackal_warden", "river_dancer",
        "hammer_smith", "thunder_drummer", "fairy", "plume_priest", "bronze_guard"];

    sealed class Walker
    {
        public required FigureRenderer Figure;
        public required Animator Animator;
        public int Corner;
        public Vector3 Goal;
        public float Rest;
    }

    readonly List<Walker> walkers = [];
    readonly Random random = new(9);

    public static void Build()
    {
        Demo.AddCamera(36f);
        new SceneObject("Town").Add<DemoTown>();
    }

    protected override void OnFirstFrame()
    {
        var ground = new SceneObject("Ground", Transform).Add<PictureRenderer>();
        (ground.Painting, ground.LiesOnGround) = ("ground:town", true);
        foreach (var (figure, x, y, size) in houses)
        {
            var house = new SceneObject(figure, Transform);
            house.Transform.Position = Demo.Place(x, y);
            house.Transform.Rotation = Space.LookRotation(Vector3.UnitX);
            house.Transform.LocalScale = new Vector3(size);
            house.Add<FigureRenderer>().Figure = figure;
        }
        foreach (var (x, y) in new[] { (532f, 590f), (214f, 535f) })
        {
            var smoke = new SceneObject("Smoke", Transform);
            smoke.Transform.Position = Demo.Place(x, y);
            var system = smoke.Add<ParticleSystem>();
            (system.Effect, system.SortingOrder) = ("chimney", 1);
            system.Play();
        }
        for (var i = 0; i < people.Length; i++)
        {
            var person = new SceneObject(people[i], Transform);
            var corner = i % corners.Length;
            person.Transform.Position = Demo.Place(corners[corner].X + random.Next(-30, 30), corners[corner].Y + random.Next(-20, 20));
            person.Transform.Rotation = Space.LookRotation(Vector3.UnitX);
            var figure = person.Add<FigureRenderer>();
            figure.Figure = people[i];
            walkers.Add(new Walker { Figure = figure, Animator = person.Add<Animator>(), Corner = corner, Goal = person.Transform.Position,
                Rest = random.NextSingle() * 3f });
        }
    }

    protected override void OnFrame()
    {
        foreach (var one in walkers)
        {
            var transform = one.Figure.Transform;
            if ((one.Rest -= Clock.Delta) > 0f)
                continue;
            var way = one.Goal - transform.Position;
            var distance = Space.Length(way);
            if (distance > 0.2f)
            {
                transform.Rotation = Space.Slerp(transform.Rotation, Space.LookRotation(way), 0.12f);
                transform.Position += way / distance * 2.6f * Clock.Delta;
                if (one.Animator.State != "Move")
                    one.Animator.CrossFade("Move");
                continue;
            }
            one.Animator.CrossFade(random.Next(4) == 0 ? "Win" : "Idle");
            one.Rest = 1f + random.NextSingle() * 4f;
            one.Corner = Math.Clamp(one.Corner + (random.Next(2) == 0 ? -1 : 1), 0, corners.Length - 1);
            one.Goal = Demo.Place(corners[one.Corner].X + random.Next(-36, 36), corners[one.Corner].Y + random.Next(-20, 20));
        }
    }
}
