namespace Quillmark.Pack;

/// <summary>Turns one layer into samples.</summary>
static class Synth
{
    public const int Rate = 44100;

    /// <summary>Pitch and loudness are calculated once per block, and interpolated in between.</summary>
    const int Block = 16;

    [ThreadStatic] static float[]? samplesOfThread;
    [ThreadStatic] static double[]? pitchOfThread, loudnessOfThread;

    /// <summary>
    /// Plays a note of a layer. gate is the seconds for which it is held, stretch and shift vary its decay and its pitch, and damp stops a
    /// ringing note after the gate. The result lies in a buffer of the thread: use it before the next call.
    /// </summary>
    public static ReadOnlySpan<float> Render(Layer layer, double pitch, double gate, double force, Dice dice,
        double stretch = 1, double shift = 1, double damp = 0)
    {
        var glide = layer.Curve("f");
        var start = (glide?.At(0, pitch) ?? pitch) * shift;
        var track = Math.Pow(262 / Math.Max(start, 20), layer.Number("track", 0)) * stretch;
        double attack = layer.Number("a", 0.0015), decay = layer.Number("d", 0) * track, sustain = layer.Number("s", decay > 0 ? 0 : 1);
        var release = damp > 0 ? damp : layer.Number("r", 0) * stretch;
        var own = layer.Partials.Max(static p => p.Seconds) * track;
        var isPluck = layer.Kind == "pluck";
        var seconds = isPluck ? decay : sustain == 0 ? attack + decay : own > 0 ? own : gate + Math.Max(release, 0.01);
        if (release > 0)
            seconds = Math.Min(own > 0 || sustain == 0 || isPluck ? seconds : 1e9, gate + release);
        var count = (int)(Math.Clamp(seconds, 0.004, 12) * Rate);

        var pitches = Room(ref pitchOfThread, count / Block + 2);
        var loudness = Room(ref loudnessOfThread, count / Block + 2);
        double[]? bend = layer.List("bend"), vibrato = layer.List("vib"), tremolo = layer.List("trem");
        double detune = Math.Pow(2, dice.Bell(layer.Number("det", 2)) / 1200),
            vibratoPhase = dice.Next() * Math.Tau, tremoloPhase = dice.Next() * Math.Tau;
        var total = count / (double)Rate;
        for (var i = 0; i < pitches.Length; i++)
        {
            double t = i * Block / (double)Rate, p = detune;
            if (glide != null)
                p *= glide.Value.At(t / total, pitch) / glide.Value.At(0, pitch);
            if (bend != null)
                p *= Math.Pow(2, bend[0] * Math.Exp(-t / bend[1]) / 12);
            if (vibrato != null)
                p *= Math.Pow(2, vibrato[1] * Math.Clamp((t - vibrato[2]) / 0.25, 0, 1)
                    * Math.Sin(Math.Tau * vibrato[0] * t + vibratoPhase) / 1200);
            pitches[i] = p;
            var level = t < attack ? 0.5 - 0.5 * Math.Cos(Math.PI * t / attack) : 1;
            if (decay > 0 && t > attack && !isPluck)
                level *= sustain + (1 - sustain) * Math.Pow(10, -3 * (t - attack) / decay);
            if (release > 0 && t > gate)
            {
                // The note fades out gently, because a sudden end clicks.
                var x = (t - gate) / release;
                level *= Math.Pow(10, -3 * x * x / (x + 0.12));
            }
            if (tremolo != null)
                level *= 1 - tremolo[1] * (0.5 + 0.5 * Math.Sin(Math.Tau * tremolo[0] * t + tremoloPhase));
            loudness[i] = level;
        }

        var output = Room(ref samplesOfThread, count);
        switch (layer.Kind)
        {
            case "tone": Tone(output, layer, start, force, pitches, loudness, track, dice); break;
            case "saw": Saw(output, layer, start, pitches, dice); break;
            case "noise":
                foreach (ref var sample in output)
                    sample = (float)dice.Around(1);
                break;
            case "pluck": Pluck(output, layer, start * detune, force, decay, dice); break;
            default: throw new FormatException($"there is no source \"{layer.Kind}\"; there are tone, saw, noise, pluck");
        }
        foreach (var (name, mode) in filters)
            if (layer.Curve(name) is { } cut)
                Filter(output, cut, mode, layer.Number("q", mode == 1 ? 1.5 : 0.7), start, (mode == 0 ? 0.45 + 0.55 * force : 1) * shift);
        if (layer.List("form") is { } resonances)
            Resonate(output, resonances);

        var gain = Notation.Gain(layer.Number("vol", 0));
        var fade = Math.Min(count / 4, Rate / 150);
        for (var i = 0; i < count; i++)
        {
            var b = i / Block;
            var level = loudness[b] + (loudness[b + 1] - loudness[b]) * (i % Block) / Block;
            if (count - i < fade)
                level *= 0.5 - 0.5 * Math.Cos(Math.PI * (count - i) / fade);
            output[i] = (float)(output[i] * level * gain);
        }
        return output;
    }

    static readonly (string, int)[] filters = [("hp", 2), ("bp", 1), ("lp", 0)];

    static Span<T> Room<T>(ref T[]? memory, int count)
    {
        if (memory == null || memory.Length < count)
            memory = new T[count + count / 2];
        var span = memory.AsSpan(0, count);
        span.Clear();
        return span;
    }

    /// <summary>A sum of sines. In blown sounds each of them varies a little by itself: steady partials sound like an organ.</summary>
    static void Tone(Span<float> output, Layer layer, double pitch, double force, ReadOnlySpan<double> pitches,
        ReadOnlySpan<double> loudness, double track, Dice dice)
    {
        double bright = layer.Number("bright", 0), soft = layer.Number("soft", 0.8);
        foreach (var (ratio, level, seconds) in layer.Partials)
        {
            var own = pitch * ratio;
            var amount = Notation.Gain(level) * Math.Pow(Math.Max(ratio, 1), -(1 - force) * soft);
            if (own > Rate * 0.42)
                continue;
            double breath = ratio > 1 ? 0.16 : 0.05, phase = dice.Next() * Math.Tau, pace = (3 + 4 * dice.Next()) * Math.Tau * Block / Rate;
            double re = 1, im = 0, last = amount * (bright > 0 ? Math.Pow(loudness[0] + 1e-6, bright * (ratio - 1)) : 1);
            var fall = seconds > 0 ? Math.Pow(10, -3.0 * Block / Rate / (seconds * track)) : 1;
            for (int b = 0, i = 0; i < output.Length; b++)
            {
                var (sin, cos) = Math.SinCos(Math.Tau * own * pitches[b] / Rate);
                var next = amount *= fall;
                if (bright > 0)
                    next *= Math.Pow(loudness[b + 1] + 1e-6, bright * (ratio - 1)) * (1 + breath * Math.Sin(phase + pace * b));
                var step = (next - last) / Block;
                for (var end = Math.Min(i + Block, output.Length); i < end; i++)
                {
                    output[i] += (float)(im * last);
                    last += step;
                    (re, im) = (re * cos - im * sin, re * sin + im * cos);
                }
                last = next;
            }
        }
    }

    /// <summary>A section of band-limited saws, each a little out of tune and drifting.</summary>
    static void Saw(Span<float> output, Layer layer, double pitch, ReadOnlySpan<double> pitches, Dice dice)
    {
        var unison = layer.List("uni") ?? [1, 0];
        var voices = (int)unison[0];
        var gain = 0.6 / Math.Sqrt(voices);
        for (var voice = 0; voice < voices; voice++)
        {
            var spread = voices > 1 ? (voice / (voices - 1.0) * 2 - 1) * unison[1] + dice.Around(1.5) : 0;
            double phase = dice.Next(), pace = 3.5 + dice.Next() * 2.5, drift = dice.Next() * Math.Tau, depth = voices > 1 ? 3 : 0;
            for (int b = 0, i = 0; i < output.Length; b++)
            {
                var cents = spread + depth * Math.Sin(drift + Math.Tau * pace * b * Block / Rate);
                var step = pitch * pitches[b] * Math.Pow(2, cents / 1200) / Rate;
                for (var end = Math.Min(i + Block, output.Length); i < end; i++)
                {
                    output[i] += (float)((2 * phase - 1 - Smooth(phase, step)) * gain);
                    if ((phase += step) >= 1)
                        phase--;
                }
            }
        }

        static double Smooth(double t, double step)
        {
            if (t < step)
                return (t /= step) * 2 - t * t - 1;
            return t > 1 - step ? (t = (t - 1) / step) * t + 2 * t + 1 : 0;
        }
    }

    /// <summary>
    /// A plucked string: a delay line in which high frequencies fade faster. dh: seconds for which 3 kHz can be heard; pick: where the
    /// string is plucked; tip: the pick's softness in Hz.
    /// </summary>
    static void Pluck(Span<float> output, Layer layer, double pitch, double force, double decay, Dice dice)
    {
        double high = Math.Min(layer.Number("dh", 0.5), decay * 0.95), pick = layer.Number("pick", 0.18);
        double low = Math.Tau * pitch / Rate, top = Math.Tau * Math.Max(3000, pitch * 2) / Rate;
        double keep = Math.Pow(10, -3 / (pitch * decay)), wanted = Math.Pow(10, -3 / (pitch * high)) / keep;
        static double Pass(double b, double w) => (1 - b) / Math.Sqrt(1 - 2 * b * Math.Cos(w) + b * b);
        double from = 0, to = 0.95;
        for (var i = 0; i < 30; i++)
        {
            var middle = (from + to) / 2;
            if (Pass(middle, top) / Pass(middle, low) > wanted)
                from = middle;
            else
                to = middle;
        }
        var loss = from;
        var feedback = Math.Min(keep / Pass(loss, low), 0.99995);
        var delay = Rate / pitch - Math.Atan2(loss * Math.Sin(low), 1 - loss * Math.Cos(low)) / low;
        var length = (int)(delay - 0.5);
        var rest = delay - length;
        // An all-pass tunes the string exactly at its fundamental.
        var tuning = Math.Sin((1 - rest) * low / 2) / Math.Sin((1 + rest) * low / 2);

        var line = new double[length];
        var tip = 1 - Math.Exp(-Math.Tau * layer.Number("tip", 2600) * (0.35 + 0.65 * force) / Rate);
        double once = 0, twice = 0;
        for (var i = 0; i < length; i++)
        {
            once += tip * (dice.Around(1) - once);
            twice += tip * (once - twice);
            line[i] = twice;
        }
        var back = Math.Max(1, (int)(length * pick));
        double[] shaped = [.. Enumerable.Range(0, length).Select(i => line[i] - 0.9 * line[(i - back + length) % length])];
        var mean = shaped.Average();
        var power = shaped.Sum(x => (x - mean) * (x - mean));
        var gain = 0.35 / Math.Sqrt(power / length + 1e-12);
        for (var i = 0; i < length; i++)
            line[i] = (shaped[i] - mean) * gain;

        double filtered = 0, before = 0, tunedBefore = 0;
        for (int i = 0, at = 0; i < output.Length; i++)
        {
            var sample = line[at];
            var tuned = tuning * sample + before - tuning * tunedBefore;
            (before, tunedBefore) = (sample, tuned);
            filtered = (1 - loss) * tuned + loss * filtered;
            line[at] = filtered * feedback;
            if (++at == length)
                at = 0;
            output[i] = (float)sample;
        }
    }

    /// <summary>State-variable filter: mode 0 low, 1 band, 2 high.</summary>
    static void Filter(Span<float> output, Curve cut, int mode, double q, double pitch, double open)
    {
        double s1 = 0, s2 = 0, k = 1 / q, g = 0, a = 0;
        for (var i = 0; i < output.Length;)
        {
            if (i == 0 || !cut.IsStill)
            {
                g = Math.Tan(Math.PI * Math.Clamp(cut.At((double)i / output.Length, pitch) * open, 20, Rate * 0.45) / Rate);
                a = 1 / (1 + g * (g + k));
            }
            for (var end = Math.Min(i + Block, output.Length); i < end; i++)
            {
                double band = a * (s1 + g * (output[i] - s2)), low = s2 + g * band;
                (s1, s2) = (2 * band - s1, 2 * low - s2);
                output[i] = (float)(mode == 0 ? low : mode == 1 ? band * k : output[i] - k * band - low);
            }
        }
    }

    /// <summary>Adds resonances, as of vowels and wooden bodies: Hz, dB and q of each, and at the end the dB of the plain sound.</summary>
    static void Resonate(Span<float> output, double[] form)
    {
        var count = form.Length / 3;
        var plain = form.Length % 3 == 1 ? Notation.Gain(form[^1]) : 1;
        var bands = new (double G, double A, double Volume, double S1, double S2)[count];
        for (var j = 0; j < count; j++)
        {
            double k = 1 / form[j * 3 + 2], g = Math.Tan(Math.PI * form[j * 3] / Rate);
            bands[j] = (g, 1 / (1 + g * (g + k)), Notation.Gain(form[j * 3 + 1]) * k, 0, 0);
        }
        foreach (ref var sample in output)
        {
            double x = sample, sum = x * plain;
            foreach (ref var band in bands.AsSpan())
            {
                double middle = band.A * (band.S1 + band.G * (x - band.S2)), low = band.S2 + band.G * middle;
                (band.S1, band.S2) = (2 * middle - band.S1, 2 * low - band.S2);
                sum += middle * band.Volume;
            }
            sample = (float)sum;
        }
    }
}
