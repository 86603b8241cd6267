namespace Quillmark.Engine;

/// <summary>A set of characters: bits for the first 256 or 65,536 of them, and one common answer for all above.</summary>
sealed class CharSet
{
    public static readonly CharSet None = new(new ulong[4], false), All = None.With(None, static (a, _) => ~a);

    readonly ulong[] bits;
    readonly bool above;

    CharSet(ulong[] bits, bool above) => (this.bits, this.above) = (bits, above);

    public bool IsEmpty => !above && Array.TrueForAll(bits, static word => word == 0);

    public static CharSet Of(string characters)
    {
        var bits = new ulong[characters.Any(static c => c > 255) ? 1024 : 4];
        foreach (var c in characters)
            bits[c >> 6] |= 1ul << (c & 63);
        return new CharSet(bits, false);
    }

    /// <summary>Returns a range. One up to 255 has no upper end: scripts write it for all that isn't ASCII.</summary>
    public static CharSet Range(char from, char to)
    {
        var bits = new ulong[to > 255 ? 1024 : 4];
        for (int c = from; c <= to; c++)
            bits[c >> 6] |= 1ul << (c & 63);
        return new CharSet(bits, to == 255 && from < to);
    }

    public bool Has(char c) => c >> 6 is var word && word < bits.Length ? (bits[word] >> (c & 63) & 1) != 0 : above;

    /// <summary>Returns this very set if it covers the other: large sets are shared that way in long choices.</summary>
    public CharSet Or(CharSet other) => Covers(other) ? this : With(other, static (a, b) => a | b);

    public CharSet And(CharSet other) => With(other, static (a, b) => a & b);

    public CharSet Without(CharSet other) => With(other, static (a, b) => a & ~b);

    CharSet With(CharSet other, Func<ulong, ulong, ulong> combine)
    {
        var result = new ulong[Math.Max(bits.Length, other.bits.Length)];
        for (var i = 0; i < result.Length; i++)
            result[i] = combine(Word(i), other.Word(i));
        return new CharSet(result, combine(above ? ~0ul : 0, other.above ? ~0ul : 0) != 0);
    }

    bool Covers(CharSet other)
    {
        for (var i = Math.Max(bits.Length, other.bits.Length) - 1; i >= 0; i--)
            if ((other.Word(i) & ~Word(i)) != 0)
                return false;
        return above || !other.above;
    }

    ulong Word(int index) => index < bits.Length ? bits[index] : above ? ~0ul : 0;
}
