namespace Quillmark.Engine;

/// <summary>
/// Trigonometry with the same bits on every machine. The library's functions come from each system's C runtime and differ in the last bit,
/// which is enough to change the course of a battle. Basic arithmetic and square roots, used here, are exact everywhere.
/// </summary>
public static class Trig
{
    const double Quarter = Math.PI / 2;

    /// <summary>Returns the sine of an angle in radians.</summary>
    public static float Sin(float x) => (float)Wave(x, 0);

    public static float Cos(float x) => (float)Wave(x, 1);

    public static float Asin(float x) => (float)Atan(x, Math.Sqrt(Math.Max(0, 1 - (double)x * x)));

    public static float Acos(float x) => (float)Atan(Math.Sqrt(Math.Max(0, 1 - (double)x * x)), x);

    public static float Atan2(float y, float x) => (float)Atan(y, x);

    /// <summary>Returns the sine of x plus a number of quarter turns.</summary>
    static double Wave(double x, int shift)
    {
        var quarter = Math.Round(x / Quarter);
        var rest = x - quarter * Quarter;
        var square = rest * rest;
        var turn = ((long)quarter + shift) & 3;
        var value = (turn & 1) == 0
            ? rest * (1 - square / 6 * (1 - square / 20 * (1 - square / 42 * (1 - square / 72 * (1 - square / 110 * (1 - square / 156))))))
            : 1 - square / 2 * (1 - square / 12 * (1 - square / 30
                * (1 - square / 56 * (1 - square / 90 * (1 - square / 132 * (1 - square / 182))))));
        return turn < 2 ? value : -value;
    }

    static double Atan(double y, double x)
    {
        if (x == 0 && y == 0)
            return 0;
        // Halves the angle twice, so that a short series is exact enough.
        var (ahead, aside) = (Math.Abs(x), Math.Abs(y));
        var t = ahead >= aside ? aside / ahead : ahead / aside;
        for (var i = 0; i < 2; i++)
            t /= 1 + Math.Sqrt(1 + t * t);
        var square = t * t;
        var angle = 4 * t * (1 - square * (1.0 / 3 - square * (1.0 / 5 - square * (1.0 / 7 - square * (1.0 / 9
            - square * (1.0 / 11 - square * (1.0 / 13 - square * (1.0 / 15 - square * (1.0 / 17)))))))));
        if (ahead < aside)
            angle = Quarter - angle;
        if (x < 0)
            angle = Math.PI - angle;
        return y < 0 ? -angle : angle;
    }
}
