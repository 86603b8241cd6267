namespace Quillmark;

/// <summary>
/// What the battle's interface leaves free of the screen, in design pixels from its middle, as templates count them: between the signs at both edges,
/// above the strip at the foot, below the strip at the top, and below what is called out there.
/// </summary>
public readonly record struct FreeField(float Left, float Right, float Foot, float Top, float Called)
{
    /// <summary>The same in the window's pixels, from its upper left corner.</summary>
    public FreeField InWindow
    {
        get
        {
            var (unit, middle) = (Screen.Height / UIRoot.ScreenSize.Y, new Vector2(Screen.Width, Screen.Height) / 2f);
            return new(middle.X + Left * unit, middle.X + Right * unit, middle.Y - Foot * unit, middle.Y - Top * unit, middle.Y - Called * unit);
        }
    }
}

/// <summary>Whoever draws, places or says something on the field asks here where there is room.</summary>
public static class Hud
{
    /// <summary>All of the screen where no battle has an interface.</summary>
    public static FreeField Free
    {
        get
        {
            if (BattleUIManager.Instance is BattleUIManager hud)
                return hud.Free;
            var half = UIRoot.ScreenSize / 2f;
            return new(-half.X, half.X, -half.Y, half.Y, half.Y);
        }
    }
}
