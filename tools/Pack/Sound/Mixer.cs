namespace Quillmark.Pack;

using System.Numerics;

/// <summary>
/// Turns dry tracks into a finished sound: loudness as the ear weighs it, reverberation, and a limiter. In a loop, each of these goes on
/// from the end to the start.
/// </summary>
static class Mixer
{
    const int Rate = Synth.Rate;

    static readonly Dictionary<int, Complex[]> turns = [];

    /// <summary>Allocates a buffer and writes to it: a page that is read first faults twice, and each fault halts all cores.</summary>
    public static float[] Buffer(int count)
    {
        var memory = GC.AllocateUninitializedArray<float>(count);
        Array.Clear(memory);
        return memory;
    }

    /// <summary>Returns the loudness in LUFS, without the silent parts.</summary>
    public static double Loudness(float[][] channels)
    {
        double[] power = [.. Power(channels, 0.4).Where(static p => Lufs(p) > -70)];
        if (power.Length == 0)
            return -120;
        var gate = Lufs(power.Average()) - 10;
        return Lufs(power.Where(p => Lufs(p) > gate).Average());
    }

    /// <summary>Returns the loudness of the loudest eighth of a second, which counts for short effects.</summary>
    public static double Punch(float[][] channels)
    {
        var power = Power(channels, 0.025);
        var best = 0.0;
        for (var i = 0; i < power.Length; i++)
            best = Math.Max(best, power.Skip(i).Take(5).Sum() / 5);
        return Lufs(best);
    }

    /// <summary>Mixes a whole song, with each track at its written loudness.</summary>
    public static float[][] Render(Song song, Dictionary<string, Instrument> instruments)
    {
        var count = (int)Math.Round((song.Seconds + (song.IsLoop ? 0 : song.Options.Number("tail", 1.5))) * Rate);
        Track[] tracks = [.. song.Tracks.Where(static t => t.Notes.Count > 0)];
        var stems = new float[tracks.Length][][];
        var gains = new float[tracks.Length];
        Parallel.For(0, tracks.Length, i =>
        {
            stems[i] = song.Play(tracks[i], instruments, count);
            gains[i] = (float)Notation.Gain(tracks[i].Level - 20 - Loudness(stems[i]));
        });
        float[][] mix = [Buffer(count), Buffer(count)];
        var send = Buffer(count);
        const int part = 65536;
        Parallel.For(0, count / part + 1, p =>
        {
            for (var k = 0; k < tracks.Length; k++)
            {
                var wet = (float)Notation.Gain(tracks[k].Options.Number("send", -14)) * 0.5f;
                var (left, right) = (stems[k][0], stems[k][1]);
                for (int i = p * part, end = Math.Min(i + part, count); i < end; i++)
                {
                    float a = left[i] * gains[k], b = right[i] * gains[k];
                    mix[0][i] += a;
                    mix[1][i] += b;
                    send[i] += (a + b) * wet;
                }
            }
        });
        var room = song.Options.List("room") ?? [1.5, 5000];
        AddRoom(send, Room(room[0], room[1]), mix, song.IsLoop);
        foreach (var channel in mix)
            RemoveRumble(channel, song.IsLoop);
        var all = (float)Notation.Gain(song.Loudness - Loudness(mix));
        foreach (var channel in mix)
            for (var i = 0; i < count; i++)
                channel[i] *= all;
        Limit(mix, 0.84, song.IsLoop);
        if (!song.IsLoop)
            FadeOut(mix, 0.25);
        return mix;
    }

    /// <summary>
    /// Makes the reverberation of a room from decaying noise, which never sounds metallic. High frequencies fade first, and there are none
    /// below 200 Hz.
    /// </summary>
    public static Complex[] Room(double seconds, double brightness, uint seed = 5)
    {
        int count = (int)(seconds * Rate), delay = (int)(0.014 * Rate);
        var sides = new double[2][];
        for (var side = 0; side < 2; side++)
        {
            var dice = new Dice(seed + (uint)side);
            double once = 0, twice = 0, low = 0;
            sides[side] = new double[count];
            for (var i = 0; i < count; i++)
            {
                var t = i / (double)Rate;
                var cut = 1 - Math.Exp(-Math.Tau * (700 + brightness * Math.Exp(-3.5 * t / seconds)) / Rate);
                once += cut * (dice.Around(1) - once);
                twice += cut * (once - twice);
                low += 0.03 * (twice - low);
                sides[side][i] = (twice - low) * Math.Pow(10, -3 * t / seconds) * Math.Min(1, t / 0.02) * Math.Min(1, (count - i) / 2000.0);
            }
            var power = Math.Sqrt(sides[side].Sum(static x => x * x));
            for (var i = 0; i < count; i++)
                sides[side][i] /= power;
        }
        var room = new Complex[count + delay];
        for (var i = 0; i < count; i++)
            room[i + delay] = new Complex(sides[0][i], sides[1][i]);
        return room;
    }

    /// <summary>
    /// Adds reverberation to one input. The room's left side is its real part and the right side its imaginary part, so that one pass gives
    /// stereo.
    /// </summary>
    public static void AddRoom(float[] send, Complex[] room, float[][] to, bool isLoop)
    {
        int count = send.Length, size = (int)BitOperations.RoundUpToPowerOf2((uint)room.Length * 2);
        var response = new Complex[size];
        room.CopyTo(response, 0);
        Transform(response, isInverse: false);
        int hop = size - room.Length + 1, blocks = (count + hop - 1) / hop;
        void Add(int block)
        {
            var x = new Complex[size];
            int start = block * hop, length = Math.Min(hop, count - start);
            for (var i = 0; i < length; i++)
                x[i] = send[start + i];
            Transform(x, isInverse: false);
            for (var i = 0; i < size; i++)
                x[i] *= response[i];
            Transform(x, isInverse: true);
            for (int i = 0, j = start; i < length + room.Length - 1; i++, j++)
            {
                if (j >= count)
                {
                    if (!isLoop)
                        break;
                    j -= count;
                }
                to[0][j] += (float)x[i].Real;
                to[1][j] += (float)x[i].Imaginary;
            }
        }
        // Neighbouring blocks overlap, so even blocks, odd blocks and the last one take turns. This needs no locks, and gives the same bits
        // every time.
        for (var turn = 0; turn < 2; turn++)
            Parallel.For(0, blocks - 1, block =>
            {
                if (block % 2 == turn)
                    Add(block);
            });
        Add(blocks - 1);
    }

    /// <summary>Keeps the sound below a ceiling. It looks 5 ms both ways, so that it neither clicks nor pumps.</summary>
    public static void Limit(float[][] channels, double ceiling, bool isLoop)
    {
        const int window = 220;
        var count = channels[0].Length;
        var gains = new float[count];
        var isNeeded = false;
        for (var i = 0; i < count; i++)
        {
            var peak = channels.Max(c => Math.Abs(c[i]));
            gains[i] = (float)(peak > ceiling ? ceiling / peak : 1);
            isNeeded |= peak > ceiling;
        }
        if (!isNeeded)
            return;
        int At(int i) => isLoop ? (i % count + count) % count : Math.Clamp(i, 0, count - 1);
        var lowest = new float[count];
        var candidates = new LinkedList<int>();
        for (var i = -window; i < count + window; i++)
        {
            while (candidates.Last is { } last && gains[At(last.Value)] >= gains[At(i)])
                candidates.RemoveLast();
            candidates.AddLast(i);
            while (candidates.First!.Value < i - 2 * window)
                candidates.RemoveFirst();
            if (i >= window && i < count + window)
                lowest[i - window] = gains[At(candidates.First.Value)];
        }
        // Two averages over half the window are smooth and never rise above the minimum.
        const int half = window / 2;
        for (var pass = 0; pass < 2; pass++)
        {
            var smooth = new float[count];
            double sum = 0;
            for (var i = -half; i <= half; i++)
                sum += lowest[At(i)];
            for (var i = 0; i < count; i++)
            {
                smooth[i] = (float)(sum / (2 * half + 1));
                sum += lowest[At(i + half + 1)] - lowest[At(i - half)];
            }
            lowest = smooth;
        }
        foreach (var channel in channels)
            for (var i = 0; i < count; i++)
                channel[i] *= lowest[i];
    }

    public static void FadeOut(float[][] channels, double seconds)
    {
        int count = channels[0].Length, fade = Math.Min(count, (int)(seconds * Rate));
        foreach (var channel in channels)
            for (var i = 0; i < fade; i++)
                channel[count - 1 - i] *= (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / fade));
    }

    public static short[] ToPcm(float[][] channels)
    {
        var samples = new short[channels[0].Length * channels.Length];
        for (var i = 0; i < channels[0].Length; i++)
            for (var c = 0; c < channels.Length; c++)
                samples[i * channels.Length + c] = (short)Math.Clamp(Math.Round(channels[c][i] * 32767), -32768, 32767);
        return samples;
    }

    static double Lufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>Returns each block's power behind the two filters that stand for the ear (ITU-R BS.1770), channels summed.</summary>
    static double[] Power(float[][] channels, double blockSeconds)
    {
        int count = channels[0].Length, block = Math.Max(1, (int)(blockSeconds * Rate));
        var power = new double[(count + block - 1) / block];
        var (b, a) = Shelf(1681.974450955533, 3.999843853973347, 0.7071752369554196);
        var (d, c) = HighPass(38.13547087602444, 0.5003270373238773);
        foreach (var x in channels)
        {
            double u1 = 0, u2 = 0, v1 = 0, v2 = 0;
            for (var i = 0; i < count; i++)
            {
                var y = b[0] * x[i] + u1;
                (u1, u2) = (b[1] * x[i] - a[1] * y + u2, b[2] * x[i] - a[2] * y);
                var z = d[0] * y + v1;
                (v1, v2) = (d[1] * y - c[1] * z + v2, d[2] * y - c[2] * z);
                power[i / block] += z * z / block;
            }
        }
        return power;
    }

    static (double[], double[]) Shelf(double pitch, double decibels, double q)
    {
        double k = Math.Tan(Math.PI * pitch / Rate), high = Math.Pow(10, decibels / 20),
            band = Math.Pow(high, 0.4996667741545416), a0 = 1 + k / q + k * k;
        return ([(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0],
            [1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0]);
    }

    static (double[], double[]) HighPass(double pitch, double q)
    {
        double k = Math.Tan(Math.PI * pitch / Rate), a0 = 1 + k / q + k * k;
        return ([1, -2, 1], [1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0]);
    }

    static void RemoveRumble(float[] channel, bool isLoop)
    {
        double keep = Math.Exp(-Math.Tau * 28 / Rate), once = 0, twice = 0, before = 0, onceBefore = 0;
        // For a loop, the filter first runs over the loop's own end.
        for (var i = isLoop ? -Math.Min(channel.Length, Rate) : 0; i < channel.Length; i++)
        {
            double sample = channel[i < 0 ? channel.Length + i : i];
            once = keep * (once + sample - before);
            twice = keep * (twice + once - onceBefore);
            (before, onceBefore) = (sample, once);
            if (i >= 0)
                channel[i] = (float)twice;
        }
    }

    internal static void Transform(Complex[] data, bool isInverse)
    {
        var count = data.Length;
        for (int i = 1, j = 0; i < count; i++)
        {
            var bit = count >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (data[i], data[j]) = (data[j], data[i]);
        }
        var table = TurnsFor(count);
        for (var length = 2; length <= count; length <<= 1)
        {
            int half = length / 2, step = count / length;
            for (var i = 0; i < count; i += length)
                for (int k = 0, t = 0; k < half; k++, t += step)
                {
                    double wr = table[t].Real, wi = isInverse ? -table[t].Imaginary : table[t].Imaginary;
                    Complex v = data[i + k + half], u = data[i + k];
                    double re = v.Real * wr - v.Imaginary * wi, im = v.Real * wi + v.Imaginary * wr;
                    data[i + k] = new Complex(u.Real + re, u.Imaginary + im);
                    data[i + k + half] = new Complex(u.Real - re, u.Imaginary - im);
                }
        }
        if (isInverse)
            for (var i = 0; i < count; i++)
                data[i] /= count;
    }

    static Complex[] TurnsFor(int count)
    {
        lock (turns)
            return turns.TryGetValue(count, out var known) ? known
                : turns[count] = [.. Enumerable.Range(0, count / 2).Select(i => Complex.FromPolarCoordinates(1, -Math.Tau * i / count))];
    }
}
