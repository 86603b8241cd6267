namespace Quillmark;

/// <summary>The battle's random number generator: subtractive, with the same sequence for a seed on every machine.</summary>
public sealed class BattleRandom
{
    const int Modulus = int.MaxValue;

    readonly int[] table = new int[56];
    int first, second = 21;

    public BattleRandom(int seed)
    {
        var last = 161803398 - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        table[55] = last;
        var next = 1;
        for (var i = 1; i < 55; i++)
        {
            var at = 21 * i % 55;
            table[at] = next;
            next = last - next;
            if (next < 0)
                next += Modulus;
            last = table[at];
        }
        for (var round = 0; round < 4; round++)
            for (var i = 1; i < 56; i++)
            {
                table[i] = unchecked(table[i] - table[1 + (i + 30) % 55]);
                if (table[i] < 0)
                    table[i] += Modulus;
            }
    }

    /// <summary>Count of the numbers drawn. Two identical battles have drawn equally often.</summary>
    public int Draws { get; private set; }

    /// <summary>Returns a number in [0, 1).</summary>
    public double NextReal() => Draw() * (1.0 / Modulus);

    /// <summary>Returns a number in [min, max), or min when both are equal.</summary>
    public int Next(int min, int max)
    {
        var range = (long)max - min;
        if (range <= Modulus)
            return min + (int)(NextReal() * range);
        var value = Draw();
        if (Draw() % 2 == 0)
            value = -value;
        return (int)((long)((value + (double)(Modulus - 1)) / (2u * (uint)Modulus - 1) * range) + min);
    }

    int Draw()
    {
        Draws++;
        if (++first >= 56)
            first = 1;
        if (++second >= 56)
            second = 1;
        var value = table[first] - table[second];
        if (value == Modulus)
            value--;
        if (value < 0)
            value += Modulus;
        return table[first] = value;
    }
}
