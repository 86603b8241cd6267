namespace Quillmark.Engine;

/// <summary>Numbers for the names of drawing properties, fixed for the process.</summary>
public static class ShaderProperty
{
    static readonly Dictionary<string, int> ids = new(StringComparer.Ordinal);

    public static readonly int Color = Id("_Color");
    public static readonly int OutlineColor = Id("_OutlineColor");
    public static readonly int Brightness = Id("_Brightness");
    public static readonly int Outline = Id("_Outline");
    public static readonly int IsGray = Id("_IsGray");
    public static readonly int PanelAlpha = Id("_PanelAlpha");

    public static int Id(string name)
    {
        lock (ids)
            return ids.TryGetValue(name, out var id) ? id : ids[name] = ids.Count;
    }
}

/// <summary>Drawing properties of a single renderer; others with the same look keep theirs.</summary>
public sealed class PropertyBlock
{
    readonly List<(int Id, Vector4 Value)> values = [];

    public Vector4? Get(int id)
    {
        foreach (var (known, value) in values)
            if (known == id)
                return value;
        return null;
    }

    public float GetFloat(int id, float whenMissing = 0f) => Get(id)?.X ?? whenMissing;

    public void Set(int id, Vector4 value)
    {
        for (var i = 0; i < values.Count; i++)
            if (values[i].Id == id)
            {
                values[i] = (id, value);
                return;
            }
        values.Add((id, value));
    }

    public void Set(int id, float value) => Set(id, new Vector4(value, 0f, 0f, 0f));

    public void Clear() => values.Clear();
}

/// <summary>Something that is drawn in the scene. Later draws lie on top: by sorting order, then queue, then depth on the screen.</summary>
public abstract class Renderer : Listed<Renderer>
{
    public int SortingOrder { get; set; }
    public int RenderQueue { get; set; } = 3000;

    /// <summary>"OverUI" lies above the interface; every other name is the scene's own layer.</summary>
    public string SortingLayer { get; set; } = "Default";
    public bool CastsShadow { get; set; } = true;

    /// <summary>The main picture of this renderer alone; others with the same look keep theirs.</summary>
    public Texture? Texture { get; set; }

    /// <summary>Offset of the picture within its frame, in frame sizes; it wraps around.</summary>
    public Vector2 TextureOffset { get; set; }

    /// <summary>How often the picture is repeated within its frame.</summary>
    public Vector2 TextureScale { get; set; } = Vector2.One;

    /// <summary>Multiplies what is drawn, as "_Color" among the properties does.</summary>
    public Vector4 Color { get; set; } = Vector4.One;

    [RunTime] public PropertyBlock Properties { get; } = new();

    /// <summary>Position one frame ago: the window draws between the two, except after a leap.</summary>
    [RunTime] public Vector3 PreviousPosition { get; internal set; }

    /// <summary>Returns the position to draw, between the last two frames.</summary>
    public Vector3 PositionAt(float blend) => Between(PreviousPosition, Transform.Position, blend);

    internal static Vector3 Between(Vector3 before, Vector3 now, float blend)
    {
        const float longestStep = 3f;
        var way = now - before;
        return Space.Dot(way, way) > longestStep * longestStep ? now : before + way * blend;
    }

    internal static void RememberPositions()
    {
        foreach (var renderer in running)
        {
            renderer.PreviousPosition = renderer.Transform.Position;
            if (renderer is SolidRenderer solid)
                solid.PreviousRotation = solid.Transform.Rotation;
        }
        Camera.RememberPositions();
    }

    protected internal override void OnEnabled()
    {
        PreviousPosition = Transform.Position;
        base.OnEnabled();
    }
}

/// <summary>A flat picture standing in the scene, or lying on the ground.</summary>
public sealed class PictureRenderer : Renderer
{
    string painting = "";

    /// <summary>
    /// Name of a picture that the window paints itself: "ground:meadow", "wall:stone". A texture may name one, too. It is painted for a
    /// camera of size 25; its middle lies at the object's position.
    /// </summary>
    public string Painting
    {
        get => Texture.Exists() && Texture!.Painting != "" ? Texture.Painting : painting;
        set => painting = value;
    }

    /// <summary>Width and height in units.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    public bool LiesOnGround { get; set; }

    /// <summary>Whether the picture lies under all figures; a higher sorting order lays it over them, as a card's target mark.</summary>
    public bool IsGround => LiesOnGround && SortingOrder <= 0;

    /// <summary>For a painted land: whether its road ends at a wall.</summary>
    public bool HasWall { get; set; } = true;

    /// <summary>For a painted land: name of a map whose things and people appear here today, too; mostly empty.</summary>
    public string PartyMap { get; set; } = "";

    /// <summary>Whether the painting continues beyond its edges in a wide window.</summary>
    public bool GoesOn { get; set; }

    /// <summary>For a painted street: whether all of it is painted, which takes some seconds after the very first start.</summary>
    [RunTime] public bool IsWhole { get; set; }

    /// <summary>What drifts over a painted ground in this weather: "rain", "ash". Empty for what is usual in the land.</summary>
    public string Air { get; set; } = "";

    /// <summary>For a painted wall: 1 whole, 0 fallen.</summary>
    [RunTime] public float Soundness { get; set; } = 1f;

    /// <summary>For a painted wall: where it was struck last.</summary>
    [RunTime] public Vector3 Wound { get; set; }
}
