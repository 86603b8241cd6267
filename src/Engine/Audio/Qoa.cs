namespace Quillmark.Engine;

using System.Buffers.Binary;

/// <summary>The open "quite OK audio" format: 3.2 bits a sample, quick both ways.</summary>
public static class Qoa
{
    const int FrameSamples = 5120;
    const int SliceSamples = 20;

    static readonly int[] scales = [.. Enumerable.Range(0, 16).Select(static s => (int)Math.Round(Math.Pow(s + 1, 2.75)))];
    static readonly double[] steps = [0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7];
    static readonly int[] nearest = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];
    static readonly int[][] values =
        [.. scales.Select(static s => steps.Select(q => (int)Math.Round(q * s, MidpointRounding.AwayFromZero)).ToArray())];

    /// <summary>Samples per channel, without decoding.</summary>
    public static int LengthOf(ReadOnlySpan<byte> data) =>
        data.Length >= 16 && data.StartsWith("qoaf"u8) ? (int)BinaryPrimitives.ReadUInt32BigEndian(data[4..]) : 0;

    /// <summary>Encodes interleaved samples. A loop begins with the predictor's state at its end: otherwise its seam would tick.</summary>
    public static byte[] Encode(short[] samples, int channels, int rate, bool isLoop)
    {
        var count = samples.Length / channels;
        using var stream = new MemoryStream();
        Span<byte> buffer = stackalloc byte[8];
        var encoder = new Encoder(samples, channels);
        Put(stream, buffer, 0x716f6166UL << 32 | (uint)count);
        if (isLoop)
            for (var s = Math.Max(0, count - count % SliceSamples - FrameSamples); s < count; s += SliceSamples)
                for (var c = 0; c < channels; c++)
                    encoder.Slice(c, s, Math.Min(SliceSamples, count - s));
        for (var frame = 0; frame < count; frame += FrameSamples)
        {
            var length = Math.Min(FrameSamples, count - frame);
            var slices = (length + SliceSamples - 1) / SliceSamples;
            Put(stream, buffer, (ulong)channels << 56 | (ulong)rate << 32 | (ulong)length << 16
                | (uint)(8 + 16 * channels + slices * 8 * channels));
            for (var c = 0; c < channels; c++)
            {
                var (history, weights) = encoder.StateOf(c);
                Put(stream, buffer, history);
                Put(stream, buffer, weights);
            }
            for (var s = 0; s < length; s += SliceSamples)
                for (var c = 0; c < channels; c++)
                    Put(stream, buffer, encoder.Slice(c, frame + s, Math.Min(SliceSamples, length - s)));
        }
        return stream.ToArray();

        static void Put(Stream stream, Span<byte> buffer, ulong value)
        {
            BinaryPrimitives.WriteUInt64BigEndian(buffer, value);
            stream.Write(buffer);
        }
    }

    /// <summary>Returns interleaved samples, or null when the data is damaged.</summary>
    public static short[]? Decode(ReadOnlySpan<byte> data, out int channels, out int rate)
    {
        (channels, rate) = (0, 0);
        var count = LengthOf(data);
        if (count is <= 0 or > 1 << 28)
            return null;
        (channels, rate) = (data[8], (int)BinaryPrimitives.ReadUInt32BigEndian(data[8..]) & 0xffffff);
        if (channels is < 1 or > 8)
            return null;
        var samples = new short[count * channels];
        Span<int> state = stackalloc int[8];
        for (int at = 8, done = 0; done < count;)
        {
            if (at + 8 + 16 * channels > data.Length)
                return null;
            int length = BinaryPrimitives.ReadUInt16BigEndian(data[(at + 4)..]), slices = (length + SliceSamples - 1) / SliceSamples,
                body = at + 8 + 16 * channels;
            if (length == 0 || done + length > count || body + slices * 8 * channels > data.Length)
                return null;
            for (var c = 0; c < channels; c++)
            {
                for (var i = 0; i < 8; i++)
                    state[i] = BinaryPrimitives.ReadInt16BigEndian(data[(at + 8 + c * 16 + i * 2)..]);
                for (var s = 0; s < length; s += SliceSamples)
                {
                    var slice = BinaryPrimitives.ReadUInt64BigEndian(data[(body + (s / SliceSamples * channels + c) * 8)..]);
                    var table = values[slice >> 60];
                    for (var i = s; i < Math.Min(s + SliceSamples, length); i++, slice <<= 3)
                        samples[(done + i) * channels + c] = (short)Step(state, table[slice >> 57 & 7]);
                }
            }
            (at, done) = (body + slices * 8 * channels, done + length);
        }
        return samples;
    }

    static int Predict(ReadOnlySpan<int> state) =>
        (state[0] * state[4] + state[1] * state[5] + state[2] * state[6] + state[3] * state[7]) >> 13;

    /// <summary>Returns the next sample, from the prediction and its error, and adapts the predictor.</summary>
    static int Step(Span<int> state, int error)
    {
        var sample = Math.Clamp(Predict(state) + error, -32768, 32767);
        var delta = error >> 4;
        for (var j = 0; j < 4; j++)
            state[j + 4] += state[j] < 0 ? -delta : delta;
        (state[0], state[1], state[2], state[3]) = (state[1], state[2], state[3], sample);
        return sample;
    }

    sealed class Encoder
    {
        readonly short[] samples;
        readonly int channels;
        readonly int[][] states;
        readonly int[] lastScale;

        public Encoder(short[] samples, int channels)
        {
            (this.samples, this.channels, lastScale) = (samples, channels, new int[channels]);
            states = [.. Enumerable.Range(0, channels).Select(static _ => new[] { 0, 0, 0, 0, 0, 0, -(1 << 13), 1 << 14 })];
        }

        public (ulong History, ulong Weights) StateOf(int channel)
        {
            ulong history = 0, weights = 0;
            for (var i = 0; i < 4; i++)
            {
                history = history << 16 | (ushort)states[channel][i];
                weights = weights << 16 | (ushort)states[channel][i + 4];
            }
            return (history, weights);
        }

        /// <summary>Tries all scales and keeps the one with the smallest error.</summary>
        public ulong Slice(int channel, int start, int length)
        {
            ulong best = 0;
            var least = long.MaxValue;
            var first = lastScale[channel];
            Span<int> state = stackalloc int[8], kept = stackalloc int[8];
            for (var k = 0; k < 16; k++)
            {
                int scale = (k + first) % 16, inverse = ((1 << 16) + scales[scale] - 1) / scales[scale];
                var slice = (ulong)scale;
                long error = 0;
                states[channel].CopyTo(state);
                for (var i = 0; i < length && error <= least; i++)
                {
                    int sample = samples[(start + i) * channels + channel], rest = sample - Predict(state);
                    var scaled = (int)(((long)rest * inverse + (1 << 15)) >> 16);
                    scaled += Math.Sign(rest) - Math.Sign(scaled);
                    var index = nearest[Math.Clamp(scaled, -8, 8) + 8];
                    // Large weights count as errors: otherwise the predictor becomes unstable.
                    var power = (long)state[4] * state[4] + (long)state[5] * state[5] + (long)state[6] * state[6]
                        + (long)state[7] * state[7];
                    var heavy = Math.Max(0, (power >> 18) - 0x8ff);
                    long off = sample - Step(state, values[scale][index]);
                    error += off * off + heavy * heavy;
                    slice = slice << 3 | (uint)index;
                }
                if (error >= least)
                    continue;
                (least, best, lastScale[channel]) = (error, slice << (SliceSamples - length) * 3, scale);
                state.CopyTo(kept);
            }
            kept.CopyTo(states[channel]);
            return best;
        }
    }
}
