namespace Quillmark.Desktop;

/// <summary>Effects side by side, each again and again, for whoever works on them. "--demo effects 30" begins with the thirtieth.</summary>
sealed class DemoEffects : Component
{

    const int Columns = 5, Rows = 6;

    public int First { get; set; }

    protected override void OnFirstFrame()
    {
        var ground = new SceneObject("Ground", Transform).Add<PictureRenderer>();
        (ground.Painting, ground.LiesOnGround) = ("ground:plain", true);
        var names = new ParticleBook(Device.AssetsPath + "/Particles").Names.Skip(First).Take(Columns * Rows).ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            var spot = new SceneObject(names[i], Transform);
            spot.Transform.Position = Demo.Place(72f + i % Columns * 144f, 190f + i / Columns * 205f);
            spot.Transform.Rotation = Space.LookRotation(Vector3.UnitZ);
            var system = spot.Add<ParticleSystem>();
            system.Effect = names[i];
            Log.Info($"{i / Columns + 1}.{i % Columns + 1} {names[i]}");
            StartRoutine(Repeat(system));
        }
    }

    static System.Collections.IEnumerator Repeat(ParticleSystem system)
    {
        while (true)
        {
            yield return Wait.Seconds(2f);
            system.Play();
        }
    }
}
