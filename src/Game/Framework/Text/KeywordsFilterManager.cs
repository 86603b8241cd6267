namespace Quillmark;

using System.Text;
using System.Text.RegularExpressions;

/// <summary>Finds and masks words and symbols that players may not write.</summary>
public sealed class KeywordsFilterManager : Manager
{
    readonly List<string> symbols = [];
    readonly List<(string Word, Regex Pattern)> keywords = [];

    public static KeywordsFilterManager Instance => AppFacade.Instance.AddManager<KeywordsFilterManager>(ManagerName.KeywordsFilter);

    /// <summary>Takes both lists from the scripts' tables.</summary>
    public void InitData()
    {
        symbols.Clear();
        symbols.AddRange(Texts("SymbolsConfig", "symbol"));
        keywords.Clear();
        keywords.AddRange(Texts("KeywordsFilterConfig", "keyword").Select(static word => (word, PatternOf(word))));
    }

    public bool ContainIllegalityWords(string text) =>
        symbols.Exists(symbol => text.Contains(symbol, StringComparison.Ordinal)) || keywords.Exists(k => Holds(text, k.Word));

    public string FilterIllegalityWords(string text)
    {
        FilterIllegalityWords(text, out var masked);
        return masked;
    }

    /// <summary>Masks forbidden words, even with symbols between their letters. The symbols keep their places.</summary>
    public bool FilterIllegalityWords(string text, out string masked)
    {
        var setAside = new List<(int Index, char Symbol)>();
        var rest = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
            if (symbols.Exists(symbol => symbol.Length == 1 && symbol[0] == text[i]))
                setAside.Add((i, text[i]));
            else
                rest.Append(text[i]);

        masked = rest.ToString();
        var isMasked = false;
        foreach (var (word, pattern) in keywords)
        {
            if (!Holds(masked, word))
                continue;
            // One star for each letter: the text keeps its length, so that the symbols find their places.
            masked = pattern.Replace(masked, match => GetStarString(match.Length));
            isMasked = true;
        }
        foreach (var (index, symbol) in setAside)
            masked = masked.Insert(Math.Min(index, masked.Length), symbol.ToString());
        return isMasked;
    }

    public string GetStarString(int length) => new('*', Math.Max(0, length));

    static bool Holds(string text, string word) => text.Contains(word, StringComparison.InvariantCultureIgnoreCase);

    static Regex PatternOf(string word)
    {
        const RegexOptions options = RegexOptions.IgnoreCase | RegexOptions.CultureInvariant;
        var limit = TimeSpan.FromMilliseconds(100);
        try
        {
            return new Regex(word, options, limit);
        }
        catch (ArgumentException)
        {
            return new Regex(Regex.Escape(word), options, limit);
        }
    }

    static IEnumerable<string> Texts(string table, string field) =>
        Util.GetTable(table)?.Values.OfType<ScriptTable>().Select(row => row[field]).OfType<string>().Where(static text => text != "")
            ?? [];
}
