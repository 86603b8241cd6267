namespace Quillmark;

/// <summary>For whom somebody fights, as the player sees it.</summary>
public enum Side { None, Own, Foe }

/// <summary>As what somebody takes part in a fight.</summary>
public enum Part
{
    /// <summary>It belongs to the land, or only stands there.</summary>
    Thing,
    Fighter,

    /// <summary>Holds the wall beside his commander.</summary>
    Holder,
    Commander,
    Fairy,

    /// <summary>Magic or a craftsman has made it.</summary>
    Copy,

    /// <summary>The enemy to fear most, as long as no giant is there.</summary>
    Leader,

    /// <summary>Against whom the battle is.</summary>
    Giant,
}

/// <summary>
/// What has struck an actor last: whose blow, of which element, whether he has thrown it, and how many seconds ago.
/// </summary>
public readonly record struct Blow(Actor By, int Element, bool IsThrown, float Age = 0f);

/// <summary>
/// As whom a unit takes part in the picture of a fight. <see cref="Stagecraft"/> tells it once a frame, or the land that has put it there;
/// the line around the figure and all that the window draws for it follow from here.
/// </summary>
public sealed class Actor : Component
{
    const float BlowSeconds = 0.9f, Usual = 3.4f;
    public const float LeapSeen = 0.2f;

    /// <summary>"Tap me": nothing else has a golden line.</summary>
    public static Vector4 Gold { get; } = new(1f, 0.8f, 0.2f, 1f);
    public static Vector4 Red { get; } = new(0.92f, 0.17f, 0.12f, 1f);
    public static Vector4 Blue { get; } = new(0.33f, 0.76f, 1f, 1f);

    [RunTime] public Side Side { get; set; }
    [RunTime] public Part Part { get; set; }

    /// <summary>Wears the crown of who is to be feared most.</summary>
    [RunTime] public bool HasCrown { get; set; }

    /// <summary>The colour of his own party, where a side has more than one.</summary>
    [RunTime] public Vector4? Party { get; set; }

    /// <summary>It waits for the player's taps or shots; and one counts just now.</summary>
    [RunTime] public bool IsToTap { get; set; }
    [RunTime] public bool IsRipe { get; set; }

    /// <summary>The player's next shot is for him.</summary>
    [RunTime] public bool IsAimedAt { get; set; }

    /// <summary>The player has been told to stop him.</summary>
    [RunTime] public bool IsSought { get; set; }

    /// <summary>He uses the skill that has a name of its own.</summary>
    [RunTime] public bool IsGreat { get; set; }

    /// <summary>With whom he fights.</summary>
    [RunTime] public Actor? Foe { get; set; }

    /// <summary>In a team of nine, where he was placed: three rows of three, the front first. -1 for everybody else.</summary>
    [RunTime] public int Post { get; set; } = -1;

    /// <summary>The element of what he casts now, from 1 on, and of his blows.</summary>
    [RunTime] public int Casting { get; set; }
    [RunTime] public int Element { get; set; }
    [RunTime] public Blow? Blow { get; set; }

    /// <summary>A commander in his burst.</summary>
    [RunTime] public bool Rages { get; set; }

    /// <summary>A kit of figures that sticks between his teeth, and for how many seconds.</summary>
    [RunTime] public (string Kit, float Seconds)? Mouthful { get; set; }

    /// <summary>From where he leaps by himself, and for how many seconds one still sees it.</summary>
    [RunTime] public (Vector3 From, float Seconds)? Leap { get; set; }

    /// <summary>So many times as large he is drawn: whoever matters most is seen first.</summary>
    [RunTime] public float Stature { get; set; } = 1f;

    /// <summary>What the window answers: how far from his true place it draws him, how tall, in units of the view, and whether it does.</summary>
    [RunTime] public Vector3 Aside { get; set; }
    [RunTime] public float Tall { get; set; } = Usual;
    [RunTime] public bool IsShown { get; set; } = true;

    public bool Leads => Part is Part.Leader or Part.Giant;

    /// <summary>Whom the player fights before all others: who leads the enemies, or their commander.</summary>
    public bool IsRival => Side == Side.Foe && (Leads || Part == Part.Commander);

    /// <summary>The thin line around him; none when transparent.</summary>
    public Vector4 Line => IsRipe ? Gold : Party ?? Side switch { Side.Own => Blue, Side.Foe => Red, _ => default };

    protected override void OnEnabled()
    {
        (HasCrown, Foe, Post, IsRipe, IsAimedAt, IsSought, IsGreat, Rages) = (false, null, -1, false, false, false, false, false);
        (Casting, Element, Blow, Mouthful, Leap, Stature, Aside, Tall, IsShown) = (0, 0, null, null, null, 1f, default, Usual, true);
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
