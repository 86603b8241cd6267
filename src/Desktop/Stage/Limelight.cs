namespace Quillmark.Desktop;

/// <summary>
/// The light on a battle's ground: it falls on the place between both sides, and the rest lies in the shade. It only lights the ground and
/// things that take no part, so that fighters are always the brightest.
/// </summary>
sealed class Limelight
{
    /// <summary>Greatest brightness of a ground in the light, of a sky in the light, and of the shade.</summary>
    const float Bright = 0.84f, BrightSky = 0.80f, Dim = 0.36f;

    /// <summary>How strongly light and shade tint the ground.</summary>
    const float Hue = 0.8f;

    /// <summary>For maps that name no light or shade of their own: sunlight, and a cold tone that is mixed into the shade.</summary>
    static readonly Vector3 sunlight = new(1.12f, 0.99f, 0.80f), cold = new(0.72f, 0.80f, 1.60f);

    /// <summary>How bright red, green and blue seem to the eye.</summary>
    public static readonly Vector3 Eye = new(0.30f, 0.52f, 0.18f);

    /// <summary>Half width and half height of the light, in heights of the view.</summary>
    static readonly Vector2 reach = new(0.38f, 0.52f);

    /// <summary>Reach from which a lamp is the only light of its scene, and the factor that darkens the rest then.</summary>
    const float GreatLamp = 4f, Night = 0.55f;

    Vector2 middle;
    float strength, last;
    bool isNight;
    Vector3 lit, beside;

    /// <summary>Moves the light to the figures that take part. Called once per frame.</summary>
    public void Follow(Cast cast, float seconds)
    {
        var (sum, count, lamp) = (Vector2.Zero, 0, default(Vector2?));
        foreach (var one in cast.All)
            if (one.Actor.Side != Side.None)
            {
                (sum, count) = (sum + one.Place, count + 1);
                lamp = one.Figure.Text.Lamp >= GreatLamp ? one.Place : lamp;
            }
        isNight = count > 0 && (isNight || lamp != null);
        var wanted = lamp ?? (count == 0 || isNight ? middle
            : Vector2.Lerp(new Vector2(Screen.Width, Hud.Free.InWindow.Foot) / 2f, sum / count, 0.5f));
        var share = 1f - MathF.Exp((isNight ? -7f : -2f) * Math.Clamp(seconds - last, 0f, 0.25f));
        last = seconds;
        middle = strength == 0f ? wanted : Vector2.Lerp(middle, wanted, share);
        strength += ((count > 0 ? 1f : 0f) - strength) * share;
        if (strength < 0.004f)
            strength = 0f;
    }

    /// <summary>Computes the tints of a map's ground in the light and in the shade. Hour is the tint of the hour.</summary>
    public void FallOn(MapText map, Vector4 hour)
    {
        var ground = (map.IsSky ? map.Grass[1] : (map.Grass[1] + map.Road[0]) / 2f) * map.Light * hour.AsVector3();
        var brightness = Vector3.Dot(ground, Eye);
        // An hour with a strong tint, such as evening, needs less of the light's own.
        var hue = Hue * MathF.Min(hour.X, MathF.Min(hour.Y, hour.Z)) / MathF.Max(hour.X, MathF.Max(hour.Y, hour.Z));
        lit = Vector3.Min(Vector3.One, HueOf(map.Glow ?? sunlight, hue) * ((map.IsSky ? BrightSky : Bright) / brightness));
        var shade = map.Dusk is { } dusk ? HueOf(dusk, hue) : Vector3.Lerp(HueOf(map.Edge, hue), cold, 0.25f);
        beside = Vector3.Min(Vector3.One, shade * (Dim * (0.6f + 0.7f * brightness) / brightness)) * (isNight ? Night : 1f);
    }

    /// <summary>Returns a colour that is made as bright as white, then mixed with white. Share is the colour's part of that.</summary>
    static Vector3 HueOf(Vector3 colour, float share) => Vector3.Lerp(Vector3.One, colour / Vector3.Dot(colour, Eye), share);

    /// <summary>The tint of a wall's stones. They lie in the shade, but the figures on them don't.</summary>
    public Vector4 OnWall => new(Vector3.Lerp(Vector3.One, new Vector3(0.74f, 0.70f, 0.86f), strength), 1f);

    /// <summary>The tint of the ground at a pixel.</summary>
    public Vector4 At(Vector2 pixel)
    {
        var away = Pose.Smooth(0.15f, 1.1f, ((pixel - middle) / (reach * Screen.Height)).Length());
        return new Vector4(Vector3.Lerp(Vector3.One, Vector3.Lerp(lit, beside, away), strength), 1f);
    }
}
