namespace Quillmark.Engine.Tests;

public sealed class PhysicsTests : IDisposable
{
    public PhysicsTests() => World.Reset();

    public void Dispose() => World.Reset();

    static Collider Box(Vector3 position, Vector3 size, Vector3 euler = default)
    {
        var o = new SceneObject("box");
        (o.Transform.Position, o.Transform.EulerAngles) = (position, euler);
        var box = o.Add<Collider>();
        box.Size = size;
        return box;
    }

    [Fact]
    public void A_ray_finds_the_nearest_surface_and_its_side()
    {
        Box(new Vector3(0, 0, 10), new Vector3(4, 4, 2));
        var turned = Box(new Vector3(0, 0, 5), new Vector3(2, 2, 2), new Vector3(0, 45, 0));
        var hit = Physics.RayCast(new Ray(Vector3.Zero, Vector3.UnitZ))!.Value;
        Assert.Same(turned, hit.Collider);
        Assert.Equal(5f - MathF.Sqrt(2f), hit.Distance, 3);
        turned.IsTrigger = true;
        Assert.Equal(9f, Physics.RayCast(new Ray(Vector3.Zero, Vector3.UnitZ))!.Value.Distance, 3);
        Assert.Null(Physics.RayCast(new Ray(Vector3.Zero, Vector3.UnitZ), length: 8f));
        Assert.Null(Physics.RayCast(new Ray(Vector3.Zero, -Vector3.UnitZ)));
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(99f)]
    public void The_same_throw_always_lands_the_same_way(float timeScale)
    {
        Box(new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40));
        Box(new Vector3(8, 5, 0), new Vector3(1, 10, 40));
        var die = Box(default, Vector3.One);
        var body = die.SceneObject.Add<RigidBody>();
        Vector3 Throw()
        {
            body.IsFrozen = true;
            (die.Transform.Position, die.Transform.EulerAngles) = (new Vector3(0, 6, 0), new Vector3(10, 200, 33));
            body.IsFrozen = false;
            body.AddImpulse(new Vector3(3, 1, 0.5f));
            body.AngularVelocity = new Vector3(10, 200, 33);
            Clock.Scale = timeScale;
            for (var i = 0f; i < 297f; i += timeScale)
                World.Frame();
            return die.Transform.EulerAngles + 1000f * die.Transform.Position;
        }
        var first = Throw();
        Assert.InRange(die.Transform.Position.Y, 0.45f, 0.55f);
        Assert.Equal(first, Throw());
        Assert.Equal(first, Throw());
    }

    sealed class Feeler : Component, IContactListener
    {
        public readonly List<string> Felt = [];

        /// <summary>Switched off at the first contact.</summary>
        public SceneObject? Prizes;

        public void OnContact(ContactPhase phase, Contact contact, bool isTrigger, bool is2D)
        {
            Felt.Add($"{phase} {contact.SceneObject.Name}{(isTrigger ? " trigger" : "")}");
            if (Prizes.Exists())
                Prizes.Active = false;
        }
    }

    [Fact]
    public void A_collider_switched_off_by_another_contact_is_not_touched()
    {
        var prizes = new SceneObject("prizes");
        foreach (var name in (string[])["first", "second"])
            new SceneObject(name, prizes.Transform).Add<Collider>();
        var hero = Box(default, Vector3.One).SceneObject;
        hero.Add<RigidBody>().IsKinematic = true;
        var feeler = hero.Add<Feeler>();
        feeler.Prizes = prizes;
        World.Frame();
        Assert.Equal(["Enter first"], feeler.Felt);
    }

    [Fact]
    public void Both_sides_feel_a_contact_from_enter_to_exit()
    {
        var gate = Box(default, Vector3.One);
        (gate.IsTrigger, gate.Name) = (true, "gate");
        var feeler = gate.SceneObject.Add<Feeler>();
        var ball = Box(new Vector3(0.5f, 0, 0), Vector3.One);
        ball.Name = "ball";
        ball.SceneObject.Add<RigidBody>().IsKinematic = true;
        ball.SceneObject.Add<Collider>().Enabled = false;
        var other = ball.SceneObject.Add<Feeler>();
        World.Frame();
        World.Frame();
        ball.Transform.Position = new Vector3(5, 0, 0);
        World.Frame();
        World.Frame();
        Assert.Equal(["Enter ball trigger", "Stay ball trigger", "Exit ball trigger"], feeler.Felt);
        Assert.Equal("Exit gate trigger", other.Felt[^1]);
    }

    [Fact]
    public void A_walker_goes_around_what_is_in_the_way()
    {
        var area = new SceneObject("street").Add<NavigationArea>();
        area.Blocked.Add(new Vector4(0, 0, 4, 20));
        var agent = new SceneObject("hero").Add<NavigationAgent>();
        agent.Transform.Position = new Vector3(-6, 0, 0);
        agent.SetDestination(new Vector3(6, 0, 0));
        for (var i = 0; i < 700 && agent.IsWalking; i++)
        {
            World.Frame();
            Assert.True(area.IsFree(agent.Transform.Position));
        }
        Assert.Equal(new Vector3(6, 0, 0), agent.Transform.Position);
    }
}
