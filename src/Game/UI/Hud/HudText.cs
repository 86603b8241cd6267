namespace Quillmark;

using System.Globalization;

/// <summary>
/// Texts of the HUD. Numbers are written by the scripts: those that were shown lately are remembered, since most stay for many frames.
/// </summary>
static class HudText
{
    const int MostNumbers = 1000;

    static readonly Dictionary<(double, int), string> numbers = [];

    static readonly NumberFormatInfo withComma = new() { NumberDecimalSeparator = "," };

    static HudText() => World.OnReset(Forget);

    /// <summary>With which 0.7 is written.</summary>
    public static NumberFormatInfo Signs => AppConst.HasComma ? withComma : NumberFormatInfo.InvariantInfo;

    /// <summary>On dark ground.</summary>
    public static string Number(double value) => Number(value, 2);

    /// <summary>Styles: 0 plain, 1 for paper, 2 for dark ground.</summary>
    public static string Number(double value, int style)
    {
        if (numbers.TryGetValue((value, style), out var known))
            return known;
        if (numbers.Count >= MostNumbers)
            numbers.Clear();
        return numbers[(value, style)] = BattleCore.TransLateNumberToGString(value, style);
    }

    /// <summary>The scripts' text with values in its places. One that asks for more than there is is shown as it stands.</summary>
    public static string Text(int id, params ReadOnlySpan<object?> values) => Format(BattleCore.LocalizationText(id), values);

    /// <summary>The scripts' text of that name with a whole number in its place.</summary>
    public static string Told(string name, double value) => Scripts.Ask<string, int, string>("Texts.Get", name, (int)Math.Round(value)) ?? "";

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

    /// <summary>Shield, hit points and the longer of both and the most.</summary>
    public static string Health(double hp, double shield, double max) =>
        shield > 0 ? $"{Number(shield)}+{Number(hp)}/{Number(max)}" : $"{Number(hp + shield)}/{Number(max)}";

    /// <summary>Another language may have come.</summary>
    public static void Forget() => numbers.Clear();
}
