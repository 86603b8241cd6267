namespace Quillmark;

/// <summary>The side for which a unit fights, as the player sees it.</summary>
public enum Side { None, Own, Foe }

/// <summary>The role in which a unit is drawn in a fight.</summary>
public enum Part
{
    /// <summary>Belongs to the land, or only stands there.</summary>
    Thing,
    Fighter,

    /// <summary>A hero on the wall, beside the commander.</summary>
    Holder,
    Commander,
    Fairy,

    /// <summary>Created by magic, or built by a hero.</summary>
    Copy,

    /// <summary>The most dangerous enemy, when there is no boss.</summary>
    Leader,

    /// <summary>The boss of the battle.</summary>
    Boss,
}

/// <summary>The last hit on an actor: the attacker, the element, whether it is drawn as thrown, and the seconds since then.</summary>
public readonly record struct Blow(Actor By, int Element, bool IsThrown, float Age = 0f);

/// <summary>
/// The role in which a unit is drawn in a fight. <see cref="Stagecraft"/> updates it once per frame, or the land that has created the unit.
/// It decides the outline of the figure and all that the window draws for it.
/// </summary>
public sealed class Actor : Component
{
    const float BlowSeconds = 0.9f, Usual = 3.4f;
    public const float LeapSeen = 0.2f;

    /// <summary>Outline of what the player shall tap; nothing else is golden.</summary>
    public static Vector4 Gold { get; } = new(1f, 0.8f, 0.2f, 1f);
    public static Vector4 Red { get; } = new(0.92f, 0.17f, 0.12f, 1f);
    public static Vector4 Blue { get; } = new(0.33f, 0.76f, 1f, 1f);

    [RunTime] public Side Side { get; set; }
    [RunTime] public Part Part { get; set; }

    /// <summary>Whether it wears the crown of the most dangerous enemy.</summary>
    [RunTime] public bool HasCrown { get; set; }

    /// <summary>The colour of its party, when its side has more than one.</summary>
    [RunTime] public Vector4? Party { get; set; }

    /// <summary>Whether it waits for the player's taps or shots, and whether one has an effect now.</summary>
    [RunTime] public bool IsToTap { get; set; }
    [RunTime] public bool IsRipe { get; set; }

    /// <summary>Whether the player's next shot is aimed at it.</summary>
    [RunTime] public bool IsAimedAt { get; set; }

    /// <summary>Whether the player was told to stop it.</summary>
    [RunTime] public bool IsSought { get; set; }

    /// <summary>Whether it uses its named skill now.</summary>
    [RunTime] public bool IsGreat { get; set; }

    /// <summary>The opponent that it fights.</summary>
    [RunTime] public Actor? Foe { get; set; }

    /// <summary>Place in a team of nine: three rows of three, the front row first. -1 for all other units.</summary>
    [RunTime] public int Post { get; set; } = -1;

    /// <summary>Element of the current cast, from 1 on, or 0; and the element of its attacks.</summary>
    [RunTime] public int Casting { get; set; }
    [RunTime] public int Element { get; set; }
    [RunTime] public Blow? Blow { get; set; }

    /// <summary>Whether it is a commander in his burst.</summary>
    [RunTime] public bool Rages { get; set; }

    /// <summary>Name of a figure kit that sticks between its teeth, and the seconds left.</summary>
    [RunTime] public (string Kit, float Seconds)? Mouthful { get; set; }

    /// <summary>Start of its last leap, and the seconds for which the leap is still shown.</summary>
    [RunTime] public (Vector3 From, float Seconds)? Leap { get; set; }

    /// <summary>Factor on the drawn size. The most important units are larger.</summary>
    [RunTime] public float Stature { get; set; } = 1f;

    /// <summary>
    /// Set by the window: the distance at which the figure is drawn from its true place, its height and how high it flies in units of the
    /// view, and whether it is drawn.
    /// </summary>
    [RunTime] public Vector3 Aside { get; set; }
    [RunTime] public float Tall { get; set; } = Usual;
    [RunTime] public float Air { get; set; }

    /// <summary>
    /// Set by the window, too: how high the standing figure reaches with its hat, horns or flags, as a multiple of <see cref="Tall"/>.
    /// </summary>
    [RunTime] public float Hat { get; set; } = 1f;
    [RunTime] public bool IsShown { get; set; } = true;

    /// <summary>Units of ground on either side of it; where the ground ends, it isn't drawn farther aside.</summary>
    [RunTime] public float Margin { get; set; } = float.MaxValue;

    public bool Leads => Part is Part.Leader or Part.Boss;

    /// <summary>Whether it is the player's main opponent: the enemies' leader or their commander.</summary>
    public bool IsRival => Side == Side.Foe && (Leads || Part == Part.Commander);

    /// <summary>Colour of the thin outline; transparent for none.</summary>
    public Vector4 Line => IsRipe ? Gold : Party ?? Side switch { Side.Own => Blue, Side.Foe => Red, _ => default };

    protected override void OnEnabled()
    {
        (HasCrown, Foe, Post, IsRipe, IsAimedAt, IsSought, IsGreat, Rages) = (false, null, -1, false, false, false, false, false);
        (Casting, Element, Blow, Mouthful, Leap) = (0, 0, null, null, null);
        (Stature, Aside, Tall, Air, Hat, IsShown) = (1f, default, Usual, 0f, 1f, true);
    }

    protected override void OnFrame()
    {
        if (Mouthful is var (kit, seconds))
            Mouthful = seconds > Clock.Delta ? (kit, seconds - Clock.Delta) : null;
        if (Leap is var (from, left))
            Leap = left > Clock.Delta ? (from, left - Clock.Delta) : null;
        if (Blow is { } blow)
            Blow = blow.Age > BlowSeconds ? null : blow with { Age = blow.Age + Clock.Delta };
    }
}
