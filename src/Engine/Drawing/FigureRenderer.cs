namespace Quillmark.Engine;

/// <summary>What a figure can do. Each clip is a function of its phase, so there are no key files.</summary>
public enum Clip
{
    Idle,
    Walk,
    Attack,
    Cast,
    Shoot,
    Hit,
    Stun,
    Death,
    Win,

    /// <summary>Between two blows, ready for the next.</summary>
    Guard,

    /// <summary>A blow as a painter shows it: the weapon is drawn back, lies on the other's body for a while, and swings on.</summary>
    Reach,

    /// <summary>The same from below.</summary>
    Rise,

    /// <summary>The same, out of a turn around himself.</summary>
    Spin,

    /// <summary>Struck by a leader, and no less dangerous: thrown back, but his face and his next blow are ready.</summary>
    Brace,

    /// <summary>Struck by a gun, and all the more angry: the shot bends him, but his eyes, jaws, claws and weapon are on whoever has fired it.</summary>
    Defy,

    /// <summary>Out of a leap, the weapon comes down from over his head.</summary>
    Cleave,

    /// <summary>The same from above upon somebody who is large, or farther down: raised over the head for long, then the whole body comes down behind it.</summary>
    Plunge,

    /// <summary>From a wall an archer shoots steeply up; whoever has no bow strikes from below.</summary>
    Loft,
}

/// <summary>Timing of the clips: the same for every figure.</summary>
public static class ClipInfo
{
    static readonly (float Seconds, bool Loops, float Strike)[] clips =
    [
        (1.8f, true, 0f), (0.62f, true, 0f), (0.56f, false, 0.42f), (0.95f, false, 0.52f), (0.60f, false, 0.52f),
        (0.34f, false, 0f), (1.4f, true, 0f), (0.80f, false, 0f), (0.80f, true, 0f), (0.90f, true, 0f),
        (0.85f, false, 0.5f), (0.85f, false, 0.5f), (0.85f, false, 0.5f), (0.60f, false, 0f), (0.60f, false, 0f),
        (0.85f, false, 0.5f), (0.85f, false, 0.5f), (0.85f, false, 0.5f),
    ];

    public static float Seconds(this Clip clip) => clips[(int)clip].Seconds;

    public static bool Loops(this Clip clip) => clips[(int)clip].Loops;

    /// <summary>Phase in which a blow lands or a shot leaves.</summary>
    public static float Strike(this Clip clip) => clips[(int)clip].Strike;
}

/// <summary>
/// What somebody's magic or shot has done to a figure: whose it is and on whose side, of which element, whether it comes straight from him, and how
/// many seconds ago.
/// </summary>
public readonly record struct Blow(FigureRenderer By, bool IsHostile, int Element, bool IsThrown, float Age = 0f, bool IsShot = false);

/// <summary>A figure of content/Figures in the scene. It faces along its forward axis.</summary>
public sealed class FigureRenderer : Renderer
{
    const float BlowSeconds = 0.9f;

    public string Figure { get; set; } = "";

    /// <summary>As whom he is dressed up, if he is.</summary>
    [RunTime] public string? Costume { get; set; }

    /// <summary>Behind a figure's name: the same one in other cloth, so that one knows him from his own twin.</summary>
    public const string Twin = "~";

    /// <summary>Whom one sees.</summary>
    public string Seen => Costume ?? Figure;

    /// <summary>Units of the scene for a figure height of 1.</summary>
    public float UnitsPerHeight { get; set; } = 3f;

    /// <summary>Units to each side and upwards that it may fill: whatever he wears or holds makes him smaller, so that nothing is cut off. Zero for any.</summary>
    public Vector2 Room { get; set; }

    [RunTime] public Clip Clip { get; set; }

    /// <summary>0 to 1 within the clip.</summary>
    [RunTime] public float Phase { get; set; }

    /// <summary>1 right after a blow; fades by itself.</summary>
    [RunTime] public float Flash { get; set; }

    /// <summary>Seconds that it still waits to fire along with a commander's great blow.</summary>
    [RunTime] public float FiresAlong { get; set; }

    /// <summary>The element of what he casts now, from 1 on; 0 while he casts nothing.</summary>
    [RunTime] public int Casting { get; set; }

    /// <summary>Of his blows.</summary>
    [RunTime] public int Element { get; set; }

    /// <summary>The last that has struck him, as long as one sees it.</summary>
    [RunTime] public Blow? Blow { get; set; }

    /// <summary>A commander's burst, or since it is over, and for how many seconds; null before his first.</summary>
    [RunTime] public (bool Burns, float Age)? Fury { get; set; }
    public bool Rages => Fury is { Burns: true };

    /// <summary>What it is among those who fight on the field; empty for all others.</summary>
    [RunTime] public string Base { get; set; } = "";

    /// <summary>A thin line around it, which lifts it off the ground and off the other side; none when transparent.</summary>
    [RunTime] public Vector4 Rim { get; set; }

    /// <summary>Somebody's magic has made it: it is lighter than whom it copies.</summary>
    [RunTime] public bool IsCopy { get; set; }

    /// <summary>How far from its true place the window draws it: far only in a battle of two teams. What hangs on it goes along.</summary>
    [RunTime] public Vector3 Aside { get; set; }

    /// <summary>How much of it the window shows: 0 for whoever would stand in the way of another one.</summary>
    [RunTime] public float Presence { get; set; } = 1f;

    /// <summary>So many times as large it is shown: whoever matters most is seen first.</summary>
    [RunTime] public float Stature { get; set; } = 1f;

    /// <summary>And so many times, where the window shows him nearer or farther than he is.</summary>
    [RunTime] public float Nearness { get; set; } = 1f;

    /// <summary>The one of a side whom one looks at.</summary>
    [RunTime] public bool Leads { get; set; }

    /// <summary>Whom the player fights before all others: who leads the enemies, or their commander.</summary>
    public bool IsRival => Leads ? Base != "base.friend" : Base == "" && Rim == Red;

    /// <summary>In a team of nine, where he was placed: three rows of three, the front first. -1 for everybody else.</summary>
    [RunTime] public int Post { get; set; } = -1;

    /// <summary>Of what waits for the player's shots, and of whatever else is his own.</summary>
    public static Vector4 Gold { get; } = new(1f, 0.8f, 0.2f, 1f);
    public bool IsToTap => Rim == Gold;

    /// <summary>Of whoever means the player harm.</summary>
    public static Vector4 Red { get; } = new(0.92f, 0.17f, 0.12f, 1f);

    /// <summary>Of who fights for him.</summary>
    public static Vector4 Blue { get; } = new(0.33f, 0.76f, 1f, 1f);

    /// <summary>The player's next shot is for it.</summary>
    [RunTime] public bool IsAimedAt { get; set; }

    /// <summary>A tap on it counts just now: it stands out from the crowd.</summary>
    [RunTime] public bool IsRipe { get; set; }

    /// <summary>The player has been told to stop him.</summary>
    [RunTime] public bool IsSought { get; set; }

    /// <summary>It waits for the player's tap or shot, or has just had it: nobody may hide it.</summary>
    public bool Awaits => !Leads && (IsToTap || IsAimedAt || IsSought || Guest != null);

    /// <summary>Leads without a crown: everybody sees who he is.</summary>
    public bool IsGiant => Leads && Base is "base.rival" or "base.foe";

    /// <summary>With whom he fights, if one sees him.</summary>
    [RunTime] public FigureRenderer? Foe { get; set; }

    /// <summary>Who eats from it: it stands before him, wherever the window shows him.</summary>
    [RunTime] public FigureRenderer? Guest { get; set; }

    /// <summary>A kit of figures that sticks between his teeth, and for how many seconds.</summary>
    [RunTime] public (string Kit, float Seconds)? Mouthful { get; set; }

    /// <summary>Beside whom it flies, and which of his escorts it is, from 0 on; null for whoever stands for himself.</summary>
    [RunTime] public (FigureRenderer Leader, int Number)? Escorts { get; set; }

    /// <summary>To which side the window lets him look: 1 to the right, -1 to the left, 0 while nobody has looked at him.</summary>
    [RunTime] public float Side { get; set; }

    /// <summary>The share of it that is under water, where nobody sees it.</summary>
    [RunTime] public float Depth { get; set; }

    /// <summary>How flat it is pressed, as a share of its height; below 0 it stretches.</summary>
    [RunTime] public float Press { get; set; }

    /// <summary>It is part of the ground: a great blow is seen before it, even while it waits for a tap.</summary>
    [RunTime] public bool IsRooted { get; set; }

    /// <summary>Degrees by which it leans to the right.</summary>
    [RunTime] public float Spin { get; set; }

    /// <summary>How far below it its shadow lies.</summary>
    [RunTime] public float Lift { get; set; }

    /// <summary>It has gone to pieces: they fly where it stood.</summary>
    [RunTime] public bool IsBroken { get; set; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        (IsBroken, Aside, Stature, Leads, Side, Depth, Press, Lift, Spin) = (false, default, 1f, false, 0f, 0f, 0f, 0f, 0f);
        (Nearness, Escorts, Guest, Fury, IsRooted) = (1f, null, null, null, false);
        (Costume, Foe, Mouthful, Casting, Blow, IsAimedAt, IsRipe, IsSought, FiresAlong) = (null, null, null, 0, null, false, false, false, 0f);
    }

    protected internal override void OnFrame()
    {
        if (Flash > 0f)
            Flash = MathF.Max(0f, Flash - Clock.Delta / 0.09f);
        if (Mouthful is var (kit, seconds))
            Mouthful = seconds > Clock.Delta ? (kit, seconds - Clock.Delta) : null;
        FiresAlong = MathF.Max(0f, FiresAlong - Clock.Delta);
        if (Fury is var (burns, age))
            Fury = (burns, age + Clock.Delta);
        if (Blow is { } blow)
            Blow = blow.Age > BlowSeconds ? null : blow with { Age = blow.Age + Clock.Delta };
    }
}
