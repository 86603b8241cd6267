namespace Quillmark.Desktop;

using System.Globalization;

/// <summary>The options of the command line.</summary>
sealed record HostOptions
{
    public const string Usage = """
        Quillmark                      starts the game
          --kit skill|card|cannon id   casts one again and again in a battle
          --kit missing                lists what has numbers but no class yet
          --kit shots                  a battle that tells each shot of the player's, and casts nothing
          --tour n                     battles of all modes, n times through, and what the game holds after each
          --size 720x1280              of the window
          --script file                taps, keys and pictures from a text file
          --shot file second           writes a picture at that second of game time
          --seconds n                  ends after so long
          --step                       one frame for each picture, the same run every time
          --measure                    as fast as it can, and tells how long pictures take and what held them up
        """;

    /// <summary>
    /// What <see cref="KitStage"/> casts again and again, as kind and number. "missing" lists what can't be cast yet, "shots" logs the
    /// player's shots; both have the number 0.
    /// </summary>
    public (string Kind, int Id)? Kit { get; init; }

    /// <summary>How many times the tour goes through the battles of all modes.</summary>
    public int TourRounds { get; init; }

    /// <summary>Seconds of game time after which the program ends.</summary>
    public float? EndsAfter { get; init; }

    /// <summary>Pictures to take: the file, and the second of game time.</summary>
    public List<(string File, float At)> Shots { get; init; } = [];

    /// <summary>Plays taps and keys from a text file.</summary>
    public InputScript? Script { get; init; }

    /// <summary>Whether each picture gets a fixed number of frames, so that every run is the same.</summary>
    public bool InStep { get; init; }
    public (int Width, int Height)? Size { get; init; }
    public bool Measures { get; init; }

    /// <summary>Reads the command line. Throws a FormatException that says what was expected.</summary>
    public static HostOptions Read(string[] words)
    {
        var options = new HostOptions();
        for (var i = 0; i < words.Length; i++)
        {
            var option = words[i];
            string Next() => i + 1 < words.Length ? words[++i] : throw new FormatException($"{option} wants a value");
            float Number() => float.TryParse(Next(), CultureInfo.InvariantCulture, out var number) ? number
                : throw new FormatException($"{option} wants a number, not \"{words[i]}\"");
            switch (option)
            {
                case "--kit":
                    options = options with
                    {
                        Kit = Next() switch
                        {
                            "missing" or "shots" => (words[i], 0),
                            "skill" or "card" or "cannon" => (words[i], (int)Number()),
                            _ => throw new FormatException(
                                $"--kit wants skill, card or cannon and a number, missing or shots, not \"{words[i]}\""),
                        },
                    };
                    break;
                case "--tour": options = options with { TourRounds = (int)Number() }; break;
                case "--size":
                    options = Next().Split('x') is [var x, var y] && int.TryParse(x, out var width) && int.TryParse(y, out var height)
                        && width > 0 && height > 0
                        ? options with { Size = (width, height) }
                            : throw new FormatException($"--size wants width and height like 720x1280, not \"{words[i]}\"");
                    break;
                case "--shot": options.Shots.Add((Next(), Number())); break;
                case "--script": options = options with { Script = new InputScript(Next()) }; break;
                case "--seconds": options = options with { EndsAfter = Number() }; break;
                case "--step": options = options with { InStep = true }; break;
                case "--measure": options = options with { Measures = true }; break;
                default: throw new FormatException(option is "--help" or "-h" ? Usage : $"There is no option {option}\n{Usage}");
            }
        }
        return options;
    }
}
