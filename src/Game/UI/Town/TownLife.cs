namespace Quillmark;

/// <summary>What goes on in the street: the player drags along it, heroes stroll, houses grow and wake.</summary>
public sealed class TownLife : Component
{
    /// <summary>The camera stands so far from the wall at least, and so far beyond the last house at most.</summary>
    public const float FromWall = 58f, BeyondHouse = 20f;

    sealed class Stroller
    {
        public required NavigationAgent Agent;
        public required Animator Animator;
        public float Home, Rest;
    }

    readonly List<Stroller> strollers = [];
    readonly Random random = new(4);
    float lastPointer, glide, moved;
    bool isDragged;

    public Transform Houses => Transform.Find("Buildings")!;
    public Transform Wall => Transform.Find("Wall")!;

    /// <summary>Off while something is shown that the player shall not leave.</summary>
    public bool canMove = true;

    protected override void OnFirstFrame()
    {
        foreach (var hero in Transform.Find("HeroRoot")!.Children)
            if (hero.Get<NavigationAgent>() is { } agent)
                strollers.Add(new Stroller { Agent = agent, Animator = hero.Get<Animator>()!, Home = hero.Position.X,
                    Rest = random.NextSingle() * 4f });
    }

    protected override void OnFrame()
    {
        foreach (var one in strollers)
            Stroll(one);
        if (canMove && Camera.Main is { } camera)
            Drag(camera);
    }

    /// <summary>The street lies under the finger, and glides on for a moment when it is let go.</summary>
    void Drag(Camera camera)
    {
        var pointer = Input.PointerPosition.Y * 1280f / Screen.Height / 16f;
        if (!Input.IsPointerDown)
        {
            if (isDragged && moved < 0.6f && HouseAt(camera, Input.PointerPosition) is { } house)
                Hop(house);
            isDragged = false;
        }
        else if (!isDragged && !Touch.IsOverUI)
            (isDragged, lastPointer, glide, moved) = (true, pointer, 0f, 0f);
        glide = isDragged ? pointer - lastPointer : glide * 0.93f;
        lastPointer = pointer;
        moved += MathF.Abs(glide);
        if (MathF.Abs(glide) > 0.005f)
            Look(camera, camera.Transform.Position.X + glide);
    }

    /// <summary>The nearest one whose front is seen at that pixel.</summary>
    Transform? HouseAt(Camera camera, Vector2 pixel)
    {
        const float halfWidth = 4f;
        foreach (var house in Houses.Children.OrderByDescending(static h => h.Position.X))
            if (house.Children.FirstOrDefault(static c => c.SceneObject.Active) is { } shown && shown.Find("Top") is { } top)
            {
                Vector3 foot = camera.WorldToScreen(shown.Position), roof = camera.WorldToScreen(top.Position);
                if (MathF.Abs(pixel.X - foot.X) < halfWidth * camera.PixelsPerUnit && pixel.Y > foot.Y && pixel.Y < roof.Y)
                    return house;
            }
        return null;
    }

    void Look(Camera camera, float x)
    {
        var last = Houses.Children.Max(static h => h.Position.X);
        camera.Transform.Position = camera.Transform.Position with { X = Math.Clamp(x, Wall.Position.X + FromWall, last + BeyondHouse) };
    }

    void Stroll(Stroller one)
    {
        if (one.Agent.IsWalking || (one.Rest -= Clock.Delta) > 0f)
            return;
        if (one.Animator.State == "Move")
        {
            one.Animator.CrossFade(random.Next(4) == 0 ? "Win" : "Idle");
            one.Agent.Transform.Rotation = Space.LookRotation(new Vector3(1f, 0f, random.NextSingle() * 2f - 1f));
            one.Rest = 1f + random.NextSingle() * 5f;
            return;
        }
        one.Agent.SetDestination(new Vector3(one.Home + random.Next(-14, 14), 0f, random.NextSingle() * 7f - 3.5f));
        one.Animator.CrossFade("Move");
    }

    /// <summary>Shows one of a house's appearances, 1 to 3.</summary>
    public void Grow(Transform house, int step)
    {
        foreach (var appearance in house.Children)
            appearance.SceneObject.Active = appearance.Name == step.ToString();
    }

    /// <summary>A house that is still asleep stands there like an unpainted toy.</summary>
    public void SetAsleep(Transform house, bool isAsleep)
    {
        foreach (var figure in house.SceneObject.GetAllInChildren<FigureRenderer>())
        {
            figure.Properties.Set(ShaderProperty.IsGray, isAsleep ? 1f : 0f);
            figure.Properties.Set(ShaderProperty.Brightness, isAsleep ? 1.26f : 1f);
        }
    }

    /// <summary>In its own colours again.</summary>
    public void Wake(Transform house)
    {
        SetAsleep(house, false);
        foreach (var figure in house.SceneObject.GetAllInChildren<FigureRenderer>())
            figure.Flash = 1f;
        Hop(house, 0.22f);
    }

    /// <summary>Like a toy that is put down.</summary>
    static void Hop(Transform house, float height = 0.09f) =>
        Tween.Run(0.6f, t => house.LocalScale = new Vector3(1f + height * MathF.Exp(-5f * t) * MathF.Cos(t * 16f)))
            .OnComplete(() => house.LocalScale = Vector3.One);
}
