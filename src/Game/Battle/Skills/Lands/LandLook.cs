namespace Quillmark;

/// <summary>What a land makes of somebody's looks.</summary>
public readonly record struct LandLook()
{
    /// <summary>The share of him that is under water.</summary>
    public float Depth { get; init; }

    /// <summary>How many times as large he is.</summary>
    public float Size { get; init; } = 1f;

    /// <summary>Degrees by which he leans over: whoever falls tumbles.</summary>
    public float Spin { get; init; }

    /// <summary>The colour of his party, where his side has more than one.</summary>
    public Vector4? Party { get; init; }

    /// <summary>He comes with the enemies, and means no harm: he has the friends' colour.</summary>
    public bool IsPeaceful { get; init; }

    /// <summary>He waits for the player's tap.</summary>
    public bool IsToTap { get; init; }
}
