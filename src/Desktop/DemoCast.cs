namespace Quillmark.Desktop;

using System.Collections;
using System.Globalization;

/// <summary>
/// Effects over their true areas with enemies in them, one after the other, for whoever draws effects:
/// "--demo cast 'TreasureSkill_404_zhetianbiri,circle,8,8;leiji,circle,5'" tells name, shape, size and seconds. Shapes and sizes are those of
/// the cards (circle, line, wall, row, column, field; sector with its angle at the end). Without seconds it is a strike, below 0 a strike
/// that takes so long. The next one comes a second after the one before has gone.
/// </summary>
sealed class DemoCast : Component
{
    const float Top = -27f, Wall = 16f, Side = 13.4f, Usual = 2.6f;

    static readonly string[] foes = ["slime", "imp", "wolf", "golem", "slime", "toadstool", "imp", "slime", "bat", "wolf", "slime"];

    public string[] Casts { get; set; } = [];

    protected override void OnFirstFrame()
    {
        var ground = new SceneObject("Ground", Transform).Add<PictureRenderer>();
        (ground.Painting, ground.LiesOnGround) = ("ground:meadow", true);
        var wall = new SceneObject("Wall", Transform).Add<PictureRenderer>();
        (wall.Painting, wall.SortingOrder) = ("wall:stone", 1);
        StartRoutine(Play());
    }

    IEnumerator Play()
    {
        var start = 1f;
        foreach (var cast in Casts)
        {
            var words = cast.Split(',');
            float Number(int i, float otherwise) => words.Length > i ? float.Parse(words[i], CultureInfo.InvariantCulture) : otherwise;
            var shape = words.ElementAtOrDefault(1) ?? "circle";
            var (area, seconds) = (AreaOf(shape, Number(2, 6f), Number(4, 100f)), Number(3, 0f));
            var stage = new SceneObject("Stage", Transform);
            Fill(stage.Transform, area);
            if (words.Length > 5 || shape is "sector" or "line")
                Stand(stage.Transform, words.ElementAtOrDefault(5) ?? "bronze_guard", area.Place, words.Length > 5 ? 1f : -1f);
            yield return Wait.Until(() => Clock.Now >= start);
            var effect = new SceneObject("Effect", stage.Transform) { Active = false };
            effect.Transform.Position = area.Shape == AreaShape.Band ? area.Place : area.Middle;
            effect.Transform.Rotation = Space.LookRotation(area.Ahead);
            var system = effect.Add<ParticleSystem>();
            system.Effect = words[0];
            effect.Active = true;
            system.Cover(area, MathF.Max(0f, seconds));
            var end = start + (seconds == 0f ? Usual : MathF.Abs(seconds));
            yield return Wait.Until(() => Clock.Now >= end);
            effect.Active = false;
            yield return Wait.Until(() => Clock.Now >= end + 0.5f);
            stage.Destroy();
            start = end + 1f;
        }
    }

    /// <summary>In a sunflower's order: spread evenly, never in rows.</summary>
    static void Fill(Transform stage, Area area)
    {
        var count = area.Size < 2.5f && area.Shape == AreaShape.Circle ? 0 : foes.Length;
        for (var i = 0; i < count; i++)
        {
            var share = (i + 0.5f) / count;
            Stand(stage, foes[i], area.At((i * 0.618f + 0.1f) % 1f,
                area.Shape == AreaShape.Band ? 0.08f + share * 0.85f : 0.25f + 0.65f * MathF.Sqrt(share)), 1f);
        }
    }

    static void Stand(Transform stage, string figure, Vector3 place, float ahead)
    {
        var thing = new SceneObject(figure, stage);
        thing.Transform.Position = place;
        thing.Transform.Rotation = Space.LookRotation(new Vector3(ahead, 0f, 0.3f));
        thing.Add<FigureRenderer>().Figure = figure;
        thing.Add<Animator>();
    }

    static Area AreaOf(string shape, float size, float reach) => shape switch
    {
        "sector" => Area.Sector(new Vector3(5f, 0f, 0f), -Vector3.UnitX, size, reach),
        "line" => Area.Band(new Vector3(12f, 0f, 3f), new Vector3(-1f, 0f, -0.2f), size, Math.Min(reach, 38f)),
        "row" => Area.Band(new Vector3(-5f, 0f, -Side), Vector3.UnitZ, size, Side * 2f),
        "column" => Area.Band(new Vector3(Wall, 0f, 0f), -Vector3.UnitX, size, Wall - Top),
        "wall" => Area.Band(new Vector3(Wall, 0f, 0f), -Vector3.UnitX, Side, size),
        "field" => Area.Band(new Vector3(Wall, 0f, 0f), -Vector3.UnitX, Side, Wall - Top),
        _ => Area.Circle(new Vector3(-5f, 0f, 0f), size),
    };
}
