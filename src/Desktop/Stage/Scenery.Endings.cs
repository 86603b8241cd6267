namespace Quillmark.Desktop;

// The closing scenes of stages, which show what becomes of the fallen boss.
sealed partial class Scenery
{
    /// <summary>Seconds in which a closing scene appears, and in which it disappears.</summary>
    const float Comes = 0.25f, Goes = 0.35f;

    /// <summary>Where a closing scene is shown, above its text, in pixels of a view of 720 x 1280.</summary>
    static readonly Vector2 scene = new(360f, 650f);

    /// <summary>The closing scenes by their names in Data/Tales: the boss and a thing, such as a barrel in which he rolls away.</summary>
    static readonly Dictionary<string, Action<Actors, Figure, Figure, float>> endings = new()
    {
        ["buried"] = Bury, ["stuck"] = Jam, ["carried"] = Carry, ["rolled"] = Roll, ["barred"] = Bar,
    };

    public static IEnumerable<string> Endings => endings.Keys;

    /// <summary>Whether the closing scene shows the stolen prize, which lies on the boss who took it.</summary>
    public static bool LiesOnThief(string how) => how.StartsWith("buried", StringComparison.Ordinal);

    /// <summary>Draws a closing scene. How names the scene and its thing, as in "buried stolen_door"; who is the boss's figure.</summary>
    public void DrawEnding(string how, string who, float wonFor)
    {
        if (how.Split(' ') is not [var form, var name] || figures.Find(who) is not { } fallen || figures.Find(name) is not { } thing)
            return;
        var share = Pose.Smooth(0f, Comes, wonFor) * Pose.Smooth(0f, Goes, MathF.Max(0f, Moment.CheerEnds - wonFor));
        var zoom = Screen.Height / Paintings.ViewHeight;
        endings[form](new Actors(this, figures, new Vector2(Screen.Width / 2f - scene.X * zoom, 0f), zoom, share), fallen, thing, wonFor);
    }

    /// <summary>The thing falls on the boss and flattens him; his face is seen above it.</summary>
    static void Bury(Actors actors, Figure fallen, Figure thing, float wonFor)
    {
        const float struck = 0.55f, from = 420f;
        var fall = Math.Clamp(wonFor / struck, 0f, 1f);
        var bounce = wonFor < struck ? 0f : MathF.Exp(-5f * (wonFor - struck)) * MathF.Abs(MathF.Sin((wonFor - struck) * 14f));
        var flat = Pose.Smooth(struck - 0.06f, struck + 0.04f, wonFor);
        actors.Shine(scene - new Vector2(0f, 90f), wonFor);
        actors.Show(fallen, Clip.Stun, wonFor, 0f, scene - new Vector2(0f, 52f * flat),
            new Vector2(1.6f + 0.3f * flat, 1.6f - 0.45f * flat + 0.1f * bounce));
        actors.Show(thing, Clip.Idle, 0f, 0f, scene + new Vector2(0f, 22f - from * (1f - fall * fall) - 26f * bounce),
            new Vector2(2.5f), -7f * (1f - flat) + 5f * bounce);
    }

    /// <summary>The boss is stuck in the thing, seen from behind: so the thing has to be broader than his head.</summary>
    static void Jam(Actors actors, Figure fallen, Figure thing, float wonFor)
    {
        const float broad = 2.5f;
        var push = MathF.Max(0f, MathF.Sin(wonFor * 9f));
        actors.Shine(scene - new Vector2(0f, 150f), wonFor);
        actors.Show(thing, Clip.Idle, 0f, 0f, scene, new Vector2(broad * (1f + 0.03f * push), broad));
        actors.Show(fallen, Clip.Walk, wonFor, 180f, scene - new Vector2(0f, 34f + 8f * push),
            new Vector2(1.5f - 0.06f * push, 1.5f + 0.05f * push), 6f * MathF.Sin(wonFor * 13f));
    }

    /// <summary>Two of the thing, which is a figure that walks, carry the boss off on their backs, with his feet in the air.</summary>
    static void Carry(Actors actors, Figure fallen, Figure thing, float wonFor)
    {
        const float starts = 1.1f, pace = 190f, apart = 92f, size = 2.2f, high = 88f;
        var way = pace * MathF.Max(0f, wonFor - starts);
        var middle = scene + new Vector2(way - 40f, 0f);
        var hop = 9f * MathF.Abs(MathF.Sin(wonFor * 11f));
        var back = middle - new Vector2(0f, high * size * thing.Text.Height + hop);
        actors.Shine(back, wonFor);
        actors.Hang(fallen, Clip.Stun, wonFor, 0f, back, 1.5f, 180f + 5f * MathF.Sin(wonFor * 8f));
        for (var i = 0; i < 2; i++)
            actors.Show(thing, Clip.Walk, wonFor + i * 0.3f, 62f, middle + new Vector2((i * 2 - 1) * apart, i * 8f), new Vector2(size));
    }

    /// <summary>The boss rolls across the field in a thing that is a little too small for him.</summary>
    static void Roll(Actors actors, Figure fallen, Figure thing, float wonFor)
    {
        const float from = -260f, pace = 185f, radius = 84f, rim = 42f;
        var way = from + pace * wonFor;
        var middle = scene + new Vector2(way, -radius - 20f - 44f * MathF.Abs(MathF.Sin(wonFor * 4.2f)));
        var turned = way / radius * Space.RadToDeg;
        // Boss and thing are moved in opposite directions, so that his head sticks out of it.
        var (sin, cos) = MathF.SinCos(turned * Space.DegToRad);
        actors.Shine(middle, wonFor);
        actors.Hang(fallen, Clip.Stun, 0f, 0f, middle + new Vector2(sin, -cos) * rim, 1.45f, turned);
        actors.Hang(thing, Clip.Idle, 0f, 0f, middle + new Vector2(-sin, cos) * rim, 1.7f * radius / actors.WidthOf(thing), turned);
    }

    /// <summary>The boss runs against the thing, is thrown back and sits there; the thing hardly moves.</summary>
    static void Bar(Actors actors, Figure fallen, Figure thing, float wonFor)
    {
        const float struck = 0.3f, sits = 0.75f, size = 1.3f, high = 70f, hurts = 0.5f;
        var back = Pose.Smooth(struck, sits, wonFor);
        var shaken = wonFor < struck ? 0f : MathF.Exp(-5f * (wonFor - struck)) * MathF.Sin((wonFor - struck) * 40f);
        actors.Shine(scene - new Vector2(0f, 240f), wonFor);
        actors.Show(thing, Clip.Idle, 0f, 0f, scene - new Vector2(0f, 90f), new Vector2(2.6f), 3f * shaken);
        actors.Show(fallen, Clip.Brace, hurts * Clip.Brace.Seconds(), 25f,
            scene + new Vector2(0f, 80f * back - 70f - high * MathF.Sin(MathF.PI * back)),
            new Vector2(size), 7f * MathF.Sin(wonFor * 5f) * back);
    }

    /// <summary>Draws the figures of a closing scene, which fade together. Places are pixels of a view of 720 x 1280.</summary>
    readonly struct Actors(Scenery scenery, FigureCache figures, Vector2 view, float zoom, float share)
    {
        /// <summary>Steps of a clip: few, as the fighters' sprites are more urgent.</summary>
        const float Steps = 6f;

        public void Shine(Vector2 place, float wonFor) => scenery.DrawRays(view + place * zoom, share, zoom, wonFor);

        /// <summary>Draws a figure on its feet, leaning by so many degrees.</summary>
        public void Show(Figure figure, Clip clip, float seconds, float yaw, Vector2 foot, Vector2 size, float lean = 0f) =>
            SpriteBatch.Draw(SpriteOf(figure, clip, seconds, yaw), view + foot * zoom, ScaleOf(figure, size), lean, Tint);

        /// <summary>Draws a figure that is turned around its middle.</summary>
        public void Hang(Figure figure, Clip clip, float seconds, float yaw, Vector2 middle, float size, float turned)
        {
            var sprite = SpriteOf(figure, clip, seconds, yaw);
            SpriteBatch.Draw(sprite.Centred, view + middle * zoom, ScaleOf(figure, new Vector2(size)), turned, Tint);
        }

        /// <summary>Width of a still figure at its usual size, in pixels of the view.</summary>
        public float WidthOf(Figure figure) =>
            MathF.Max(1f, SpriteOf(figure, Clip.Idle, 0f, 0f).Width) * Paintings.PixelsPerHeight / figures.SizeOf(figure);

        Vector4 Tint => new(1f, 1f, 1f, share);

        Sprite SpriteOf(Figure figure, Clip clip, float seconds, float yaw) =>
            figures.Get(figure, clip, MathF.Floor(seconds / clip.Seconds() % 1f * Steps) / Steps, yaw);

        Vector2 ScaleOf(Figure figure, Vector2 size) => size * (zoom * Paintings.PixelsPerHeight / figures.SizeOf(figure));
    }
}
