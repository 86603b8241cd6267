namespace Quillmark;

using System.Globalization;

/// <summary>
/// Texts of the HUD. The scripts format its numbers; those that were shown lately are cached, since most stay the same for many frames.
/// </summary>
static class HudText
{
    const int MostNumbers = 1000;

    static readonly Dictionary<(double, int), string> numbers = [];

    static readonly NumberFormatInfo withComma = new() { NumberDecimalSeparator = "," };

    static HudText() => World.OnReset(Forget);

    /// <summary>The number format with the player's decimal separator.</summary>
    public static NumberFormatInfo Signs => AppConst.HasComma ? withComma : NumberFormatInfo.InvariantInfo;

    /// <summary>Formats a number for dark ground.</summary>
    public static string Number(double value) => Number(value, 2);

    /// <summary>Formats a number. Styles: 0 plain, 1 for paper, 2 for dark ground.</summary>
    public static string Number(double value, int style)
    {
        if (numbers.TryGetValue((value, style), out var known))
            return known;
        if (numbers.Count >= MostNumbers)
            numbers.Clear();
        return numbers[(value, style)] = BattleCore.TransLateNumberToGString(value, style);
    }

    /// <summary>
    /// Returns a text of the scripts with the values filled in. A text with more placeholders than values is returned as it is.
    /// </summary>
    public static string Text(int id, params ReadOnlySpan<object?> values) => Format(BattleCore.LocalizationText(id), values);

    /// <summary>Returns the scripts' text of that name with a whole number filled in.</summary>
    public static string Told(string name, double value) =>
        Scripts.Ask<string, int, string>("Texts.Get", name, (int)Math.Round(value)) ?? "";

    public static string Format(string format, params ReadOnlySpan<object?> values)
    {
        try
        {
            return string.Format(Signs, format, values);
        }
        catch (FormatException)
        {
            Scripts.Report($"\"{format}\" has other places than the {values.Length} values it gets");
            return format;
        }
    }

    /// <summary>Formats hit points with a shield, if there is one, and the maximum.</summary>
    public static string Health(double hp, double shield, double max) =>
        shield > 0 ? $"{Number(shield)}+{Number(hp)}/{Number(max)}" : $"{Number(hp + shield)}/{Number(max)}";

    /// <summary>Clears the cached numbers, because the language may have changed.</summary>
    public static void Forget() => numbers.Clear();
}
