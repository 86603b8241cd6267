namespace Quillmark.Pack;

using System.Numerics;

/// <summary>One line of effects.txt: "name loudness options: layer | layer". A layer is a source, or an instrument with notes.</summary>
sealed record EffectText(string Name, double Loudness, Layer Options, List<(Layer Layer, string[]? Notes)> Layers)
{
    /// <summary>Every effect is made in three versions, which differ a little in pitch, length and timing.</summary>
    public const int Versions = 3;

    static readonly string[] sources = ["tone", "saw", "noise", "pluck"];
    static readonly Complex[] smallRoom = Mixer.Room(0.45, 4500, 11);

    public static EffectText Parse(string line)
    {
        var colon = line.IndexOf(':');
        var head = line[..Math.Max(0, colon)].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (head.Length < 2)
            throw new FormatException("expected \"name loudness options: layers\"");
        var layers = new List<(Layer, string[]?)>();
        foreach (var part in line[(colon + 1)..].Split('|'))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                throw new FormatException("a layer is empty");
            if (sources.Contains(words[0]))
                layers.Add((Layer.Parse(part), null));
            else
                layers.Add((Layer.Parse(string.Join(' ', words.Where(static (w, i) => i == 0 || w.Contains('=')))),
                    [.. words.Skip(1).Where(static w => !w.Contains('='))]));
        }
        return new EffectText(head[0], Notation.Number(head[1]), Layer.Parse("x " + string.Join(' ', head[2..])), layers);
    }

    public float[] Render(int version, Dictionary<string, Instrument> instruments)
    {
        var dice = new Dice((uint)(Dice.HashOf(Name) + version * 7919));
        dice.Next();
        // Versions next to each other change in opposite directions, so that they always differ.
        var turn = version == 0 ? 0 : version % 2 == 1 ? 1 : -1;
        var shift = Math.Pow(2, turn * Options.Number("pitch", 0.5) * (0.7 + 0.3 * dice.Next()) / 12);
        var stretch = 1 - turn * Options.Number("length", 8) / 100 * dice.Next();
        var output = new List<float>();
        foreach (var (layer, notes) in Layers)
        {
            // rep=times,gap,dB per time: crackle, rubble, coins.
            var repeat = layer.List("rep") ?? [1, 0, 0];
            var time = layer.Number("at", 0) * stretch;
            for (var r = 0; r < repeat[0]; r++)
            {
                var gain = Notation.Gain(r * (repeat.Length > 2 ? repeat[2] : 0));
                var wobble = repeat[0] > 1 ? Math.Pow(2, dice.Around(layer.Number("wobble", 2)) / 12) : 1;
                if (notes == null)
                    Mix(output, Synth.Render(layer, 440, layer.Number("hold", 0.1), 1, dice, stretch, shift * wobble), time, gain);
                else
                {
                    if (!instruments.TryGetValue(layer.Kind, out var instrument))
                        throw new FormatException($"there is no source or instrument \"{layer.Kind}\"");
                    gain *= Notation.Gain(layer.Number("vol", 0));
                    for (var i = 0; i < notes.Length; i++)
                        foreach (var voice in instrument.Layers)
                            Mix(output, Synth.Render(voice, Notation.Pitch(notes[i]) * shift * wobble, layer.Number("hold", 0.15),
                                Math.Min(1, layer.Number("vel", 0.8) + dice.Around(0.13)), dice, stretch, 1, layer.Number("damp", 0)),
                                time + layer.Number("step", 0) * i + voice.Number("at", 0), gain);
                }
                time += repeat.Length > 1 ? repeat[1] * (1 + dice.Around(0.45)) * stretch : 0;
            }
        }
        float[] sound = [.. output];
        if (Options.Number("room", -20) is > -60 and var wet)
            sound = InRoom(sound, wet);
        return Finish(sound);
    }

    static void Mix(List<float> output, ReadOnlySpan<float> sound, double time, double gain)
    {
        var start = (int)(Math.Max(0, time) * Synth.Rate);
        while (output.Count < start + sound.Length)
            output.Add(0f);
        for (var i = 0; i < sound.Length; i++)
            output[start + i] += (float)(sound[i] * gain);
    }

    static float[] InRoom(float[] sound, double wet)
    {
        Array.Resize(ref sound, sound.Length + smallRoom.Length);
        float[][] answer = [new float[sound.Length], new float[sound.Length]];
        Mixer.AddRoom(sound, smallRoom, answer, isLoop: false);
        var gain = (float)Notation.Gain(wet);
        for (var i = 0; i < sound.Length; i++)
            sound[i] += answer[0][i] * gain;
        return sound;
    }

    float[] Finish(float[] sound)
    {
        double keep = Math.Exp(-Math.Tau * Options.Number("low", 45) / Synth.Rate), value = 0, before = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            value = keep * (value + sound[i] - before);
            before = sound[i];
            sound[i] = (float)value;
        }
        // The end is cut off where the sound stays 55 dB below its peak.
        var silence = sound.Max(Math.Abs) * 0.0018f;
        var end = sound.Length;
        while (end > 400 && Math.Abs(sound[end - 1]) < silence)
            end--;
        Array.Resize(ref sound, end);
        Mixer.FadeOut([sound], Math.Min(0.04, end / 4.0 / Synth.Rate));
        var gain = (float)Notation.Gain(Loudness - Mixer.Punch([sound]));
        for (var i = 0; i < sound.Length; i++)
            sound[i] *= gain;
        // Many effects play at once, so none may come near the limit.
        Mixer.Limit([sound], Notation.Gain(-8), isLoop: false);
        return sound;
    }
}
