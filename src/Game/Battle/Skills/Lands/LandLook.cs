namespace Quillmark;

/// <summary>How a land changes the look of a unit.</summary>
public readonly record struct LandLook()
{
    /// <summary>The share of the unit that is under water.</summary>
    public float Submerged { get; init; }

    /// <summary>The factor of the unit's size.</summary>
    public float Size { get; init; } = 1f;

    /// <summary>Degrees by which the unit leans over, as when it tumbles down.</summary>
    public float Spin { get; init; }

    /// <summary>Units of ground on either side of the unit, beyond which it must not be drawn aside.</summary>
    public float Margin { get; init; } = float.MaxValue;

    /// <summary>The colour of the unit's party, if its side has more than one.</summary>
    public Vector4? Party { get; init; }

    /// <summary>Whether the unit comes with the enemies but is harmless. It has the friends' colour.</summary>
    public bool IsPeaceful { get; init; }

    /// <summary>Whether the unit waits for the player's tap.</summary>
    public bool IsToTap { get; init; }
}
