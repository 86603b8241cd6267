namespace Quillmark;

/// <summary>
/// The bubble with a boss's line: beside his mouth, on the side with more room, or where it hides the least of what can be tapped. It moves
/// only when another place is clearly better.
/// </summary>
sealed class SpeechBubble
{
    readonly Picture bubble;
    readonly Vector2 size;

    /// <summary>Areas of widgets that can be tapped. They don't move while the boss speaks.</summary>
    readonly (Vector2 Min, Vector2 Max)[] signs;

    /// <summary>Place relative to the mouth: left or right of it, and a number of the bubble's heights up.</summary>
    (float Side, float Step) beside;

    public SpeechBubble(Picture bubble, Label words, IEnumerable<TouchArea> touched)
    {
        const int largestSign = 480;
        this.bubble = bubble;
        // Fit the bubble to its text.
        (bubble.Width, bubble.Height) = ((int)words.TextSize.X + 48, (int)words.TextSize.Y + 54);
        size = new Vector2(bubble.Width, bubble.Height);
        signs = [.. touched.Where(static area => area.Get<Widget>() is { Height: < largestSign }).Select(RectOf)];
    }

    Transform Field => bubble.Transform.Parent!;

    /// <summary>Moves the bubble with the boss, and away from messages and from units on the field that wait for a tap.</summary>
    public void Follow(ModelPoints boss, Vector3 mouth, IEnumerable<BattleUnit> toTap, bool isOverHead)
    {
        // As shares of the boss's height.
        const float toCheek = 0.5f, overHead = 0.5f;
        var (foot, top) = Hud.SpanOf(boss, Field);
        var height = top.Y - foot.Y;
        var (from, cheek) = (UIFollow.PlaceIn(Field, mouth), toCheek * height);
        from.Y += size.Y / 2f + (isOverHead ? overHead * height : 0f);
        (Vector2 Min, Vector2 Max)[] kept = [.. signs, .. toTap.Select(RectOf), .. Hud.FindMessages(Field, except: bubble)];

        var first = from.X > 0f ? -1f : 1f;
        var least = beside.Side == 0f ? float.MaxValue : Hidden(beside) * 0.7f;
        // Try places at the height of the mouth, below it and above it.
        foreach (var step in (ReadOnlySpan<float>)[0f, -1f, 1f])
            foreach (var side in (ReadOnlySpan<float>)[first, -first])
                if (least > 0f && Hidden((side, step)) is var hidden && hidden < least)
                    (beside, least) = ((side, step), hidden);
        bubble.SpriteName = beside.Side > 0f ? "bubble.left" : "bubble.right";
        bubble.Transform.LocalPosition = new Vector3(PlaceOf(beside).Middle, 0f);

        float Hidden((float, float) way)
        {
            var (middle, onFace) = PlaceOf(way);
            return MathF.Max(0f, onFace - size.X / 4f) * size.Y + kept.Sum(thing => Hud.Covered(middle, size, thing.Min, thing.Max));
        }

        // Also returns how far the edge of the screen pushes the bubble onto his face.
        (Vector2 Middle, float OnFace) PlaceOf((float Side, float Step) way)
        {
            var furthest = MathF.Max(0f, (UIRoot.ScreenSize.X - size.X) / 2f - 10f);
            var x = from.X + way.Side * (cheek + size.X / 2f);
            return (new Vector2(Math.Clamp(x, -furthest, furthest),
                Math.Clamp(from.Y + way.Step * size.Y, 0f, MathF.Max(0f, Hud.Free.Called - size.Y / 2f))), MathF.Abs(x) - furthest);
        }
    }

    (Vector2, Vector2) RectOf(TouchArea area)
    {
        var sign = area.Get<Widget>()!;
        var middle = Field.InverseTransformPoint(sign.Transform.TransformPoint(sign.LocalCenter));
        return Around(new Vector2(middle.X, middle.Y), Vector2.Max(new Vector2(sign.Width, sign.Height), area.Size) / 2f);
    }

    (Vector2, Vector2) RectOf(BattleUnit thing)
    {
        var (foot, top) = Hud.SpanOf(thing.modelPoints!, Field);
        var half = MathF.Abs(top.Y - foot.Y) / 2f;
        return Around(new Vector2(foot.X, (foot.Y + top.Y) / 2f), new Vector2(half));
    }

    static (Vector2, Vector2) Around(Vector2 middle, Vector2 half) => (middle - half, middle + half);
}
