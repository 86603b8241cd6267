namespace Quillmark.Pack;

using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

/// <summary>
/// Turns the source folders into bundles, each only when something it is made from has changed.
/// <list type="bullet">
/// <item>Templates/Prefabs/UI/X.xml: bundle prefabs/ui/x, asset X; files that begin with "_" are parts for others</item>
/// <item>Scenes/X.xml: bundle map/x</item>
/// <item>Scripts/Logic/X.lua: bundle lua/64/logic/x.lua; the files in Scripts/Data are listed for the scripts</item>
/// <item>Messages.proto: the contract between game and server, a script for each side that answers the compiled descriptor set</item>
/// <item>Textures/X.svg or .png: bundle textures/x</item>
/// <item>Maps/maps.txt: bundle textures/maps/x for each ground</item>
/// <item>Particles/*.txt: bundle prefabs/particles/x for each effect x and each name of names.txt, a template that plays effect x</item>
/// <item>Figures: bundle prefabs/characters/x for each hero and monster, a model with its sockets. Characters/kinds.txt makes more of them,
/// Characters/names.txt gives them further names</item>
/// <item>Sound: each song and effect becomes a bundle sound/name</item>
/// <item>BuiltIn/...: one bundle for what is needed before all others</item>
/// <item>every other folder: copied as it is</item>
/// </list>
/// </summary>
public sealed class Packer
{
    const string Platform = "Android";

    static readonly Assembly game = Assembly.Load("Quillmark.Game");
    static readonly string[] bundled = ["Templates", "Scenes", "Scripts", "Textures", "Sound", "BuiltIn"];

    readonly string source;
    readonly string output;
    readonly ConcurrentDictionary<string, Stamp> stamps = new();
    readonly Dictionary<string, Stamp> oldStamps;
    readonly ConcurrentBag<string> mistakes = [];
    readonly TemplateBuilder templates;
    int built;

    public Packer(string source, string output)
    {
        this.source = Path.GetFullPath(source);
        this.output = Path.GetFullPath(output);
        Directory.CreateDirectory(this.output);
        oldStamps = LoadStamps();
        templates = new TemplateBuilder(this.source);
        ComponentTypes.Register(game);
    }

    public IReadOnlyCollection<string> Mistakes => mistakes;

    string StampFile => Path.Combine(output, "..", Path.GetFileName(output) + ".stamps.json");

    /// <summary>Packs what has changed, and returns how many outputs were made.</summary>
    public int Run()
    {
        var jobs = new List<Job>();
        try
        {
            AddTemplates(jobs);
            AddScripts(jobs);
            AddMessages(jobs);
            AddSharedRows(jobs);
            AddTextures(jobs);
            AddGrounds(jobs);
            AddEffects(jobs);
            AddCharacters(jobs);
            AddSounds(jobs);
            AddBuiltIn(jobs);
            AddCopies(jobs);
        }
        catch (ContentException e)
        {
            // A mistake cuts a list short, so nothing that is missing from it may be deleted.
            mistakes.Add(e.Message);
            return built;
        }
        Parallel.ForEach(jobs, Build);
        RemoveLeftovers();
        if (mistakes.IsEmpty)
        {
            WriteLists();
            SafeFile.Write(StampFile, JsonSerializer.SerializeToUtf8Bytes(new SortedDictionary<string, Stamp>(stamps,
                StringComparer.Ordinal)));
        }
        return built;
    }

    void AddTemplates(List<Job> jobs)
    {
        foreach (var (folder, prefix, kind) in new[] { ("Templates", "", AssetKind.Template), ("Scenes", "map/", AssetKind.Scene) })
            foreach (var file in Files(folder, "*.xml"))
            {
                if (Path.GetFileName(file).StartsWith('_'))
                    continue;
                var path = WithoutEnding(file, folder);
                jobs.Add(new Job(BundleOf(prefix + path), [file, .. templates.Parts], () =>
                {
                    var (xml, isData, needs) = templates.Build(file);
                    return new Result(Bundle(new AssetEntry(Path.GetFileName(path), prefix + path, isData ? AssetKind.Data : kind, xml)),
                        [.. needs.Select(static n => n.ToLowerInvariant() + AssetBundle.Extension)]);
                }));
            }
    }

    void AddScripts(List<Job> jobs)
    {
        foreach (var file in Files("Scripts", "*.lua"))
        {
            var path = WithoutEnding(file, "Scripts") + ".lua";
            jobs.Add(new Job(BundleOf("lua/64/" + path), [file], () =>
                new Result(Bundle(new AssetEntry(Path.GetFileName(path), path, AssetKind.Text, File.ReadAllBytes(file))))));
        }
        var data = Files("Scripts/Data", "*.lua").Select(f => WithoutEnding(f, "Scripts/Data")).Order(StringComparer.Ordinal).ToArray();
        jobs.Add(new Job(BundleOf("lua/64/data/zzzzzz"), [], () =>
            new Result(Bundle(new AssetEntry("zzzzzz", "data/zzzzzz", AssetKind.Text, Encoding.UTF8.GetBytes(string.Join('\n', data))))),
            string.Join('\n', data)));
    }

    /// <summary>Tables that the server shares with the game: the modes for which it pays, and the cards.</summary>
    void AddSharedRows(List<Job> jobs)
    {
        foreach (var (name, from) in ((string, string)[])[("Modes", "Data/Modes"), ("Cards", "Data/Cards"), ("Logic/Lines", "Logic/Lines")])
            if ($"{source}/Scripts/{from}.lua" is var file && File.Exists(file))
                jobs.Add(new Job($"Server/{name}.lua", [file], () => new Result(File.ReadAllBytes(file))));
    }

    /// <summary>Makes a script for each side that returns the compiled messages.</summary>
    void AddMessages(List<Job> jobs)
    {
        var file = Path.Combine(source, "Messages.proto");
        if (!File.Exists(file))
            return;
        jobs.Add(new Job("Server/Messages.lua", [file], () => new Result(Script())));
        jobs.Add(new Job(BundleOf("lua/64/Logic/Messages.lua"), [file],
            () => new Result(Bundle(new AssetEntry("Messages.lua", "Logic/Messages.lua", AssetKind.Text, Script())))));

        byte[] Script() => Encoding.ASCII.GetBytes(
            $"return \"{string.Concat(ProtoCompiler.Compile("content/Messages.proto", File.ReadAllText(file)).Select(static b => $"\\{b:000}"))}\"");
    }

    void AddTextures(List<Job> jobs)
    {
        foreach (var file in Files("Textures", "*.*"))
        {
            var path = "Textures/" + WithoutEnding(file, "Textures");
            jobs.Add(new Job(BundleOf(path), [file], () =>
                new Result(Bundle(new AssetEntry(Path.GetFileName(path), path, AssetKind.Texture, File.ReadAllBytes(file))))));
        }
    }

    /// <summary>The game finds a ground by a texture of its name.</summary>
    void AddGrounds(List<Job> jobs)
    {
        const string folder = "Textures/Maps/";
        foreach (var name in Lines("Maps", "maps.txt").Where(static line => line.Words[0] == "map").Select(static line => line[1]))
            jobs.Add(new Job(BundleOf(folder + name), [],
                () => new Result(Bundle(
                    new AssetEntry(name, folder + name, AssetKind.Texture, Encoding.UTF8.GetBytes($"paint ground:{name}\n"))))));
    }

    void AddEffects(List<Job> jobs)
    {
        const string folder = "Prefabs/Particles/";
        var drawn = Lines("Particles", "*.txt").Where(static line => line.Words[0] == "effect").Select(static line => line[1]);
        foreach (var name in Lines("Particles", "names.txt").Select(static line => line.Text).Concat(drawn).Distinct())
            if (!File.Exists($"{source}/Templates/{folder}{name}.xml"))
                jobs.Add(new Job(BundleOf(folder + name), [],
                    () => new Result(Bundle(new AssetEntry(name, folder + name, AssetKind.Template,
                    Encoding.UTF8.GetBytes(new XElement("Object", new XAttribute("name", name),
                        new XElement("ParticleSystem", new XAttribute("Effect", name))).ToString()))))));
    }

    void AddCharacters(List<Job> jobs)
    {
        var figures = Lines("Figures", "*.txt").ToArray();
        var kinds = Figures.Kinds(figures, [.. Lines("Characters", "kinds.txt")]);
        var text = string.Join('\n', kinds);
        if (kinds.Count > 0)
            jobs.Add(new Job("Figures/monsters_kinds.txt", [], () => new Result(Encoding.UTF8.GetBytes(text)), text));

        var heads = figures.Concat(ContentText.Lines(kinds, "Figures/monsters_kinds.txt"))
            .Where(static line => line.Words[0] is "hero" or "monster" or "prop").ToArray();
        CheckFigures([.. heads.Select(static head => head[1])]);
        var models = heads.Where(static head => head.Words[0] != "prop").ToDictionary(static head => head[1], Character.Model);
        foreach (var line in Lines("Characters", "names.txt"))
            if (line.Text.Split(" = ") is [var name, var figure])
                models[name] = models.GetValueOrDefault(figure) ?? throw line.Mistake($"there is no figure {figure}");
        foreach (var (name, model) in models)
        {
            var (path, xml) = ("Prefabs/Characters/" + name, new XElement(model).ToString());
            if (!File.Exists($"{source}/Templates/{path}.xml"))
                jobs.Add(new Job(BundleOf(path), [],
                    () => new Result(Bundle(new AssetEntry(name, path, AssetKind.Template, Encoding.UTF8.GetBytes(xml)))), xml));
        }
    }

    /// <summary>Checks the figures that templates name in plain text: a wrong name would only leave a gap on the screen.</summary>
    void CheckFigures(HashSet<string> known)
    {
        foreach (var file in Files("Templates", "*.xml").Concat(Files("Scenes", "*.xml")))
            foreach (var (number, line) in File.ReadLines(file).Index())
                foreach (var figure in Regex.Matches(line, "Figure=\"(\\w+)\"").Select(static m => m.Groups[1].Value)
                    .Where(f => !known.Contains(f)))
                    mistakes.Add(new ContentException("content/" + Relative(file), number + 1, $"there is no figure \"{figure}\"").Message);
    }

    void AddSounds(List<Job> jobs)
    {
        foreach (var (name, version, make) in SoundBuilder.Jobs(Path.Combine(source, "Sound")))
            jobs.Add(new Job(BundleOf("Sound/" + name), [],
                () => new Result(Bundle(new AssetEntry(name, "Sound/" + name, AssetKind.Sound, make()))),
                version, DependsOnTool: false));
    }

    void AddBuiltIn(List<Job> jobs)
    {
        var files = Files("BuiltIn", "*.*").Order(StringComparer.Ordinal).ToArray();
        jobs.Add(new Job("builtin" + AssetBundle.Extension, [.. files, .. templates.Parts],
            () => new Result(AssetBundle.Write([.. files.Select(file =>
        {
            var path = WithoutEnding(file, "BuiltIn");
            if (!file.EndsWith(".xml"))
                return new AssetEntry(path, path, file.EndsWith(".txt") ? AssetKind.Text : AssetKind.Texture, File.ReadAllBytes(file));
            var (xml, isData, _) = templates.Build(file);
            return new AssetEntry(path, path, isData ? AssetKind.Data : AssetKind.Template, xml);
        })]))));
    }

    void AddCopies(List<Job> jobs)
    {
        foreach (var folder in Directory.GetDirectories(source).Select(static d => Path.GetFileName(d)).Except(bundled))
            foreach (var file in Files(folder, "*"))
                jobs.Add(new Job(Relative(file), [file], () => new Result(File.ReadAllBytes(file))));
    }

    void Build(Job job)
    {
        var target = Path.Combine(output, job.Output);
        var inputs = string.Join('|', job.Inputs.Select(static f => new FileInfo(f))
            .Select(static f => $"{f.LastWriteTimeUtc.Ticks}:{f.Length}"))
            + job.Extra + (job.DependsOnTool ? ToolVersion : "");
        if (oldStamps.TryGetValue(job.Output, out var old) && old.Inputs == inputs && File.Exists(target))
        {
            stamps[job.Output] = old;
            return;
        }
        try
        {
            var result = job.Make();
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.WriteAllBytes(target, result.Bytes);
            stamps[job.Output] = new Stamp(inputs, Convert.ToHexStringLower(MD5.HashData(result.Bytes)), result.Bytes.Length,
                result.Needs ?? []);
            Interlocked.Increment(ref built);
        }
        catch (Exception e) when (e is ContentException or IOException)
        {
            mistakes.Add(e.Message);
        }
    }

    void RemoveLeftovers()
    {
        foreach (var name in oldStamps.Keys.Where(name => !stamps.ContainsKey(name)))
            File.Delete(Path.Combine(output, name));
    }

    /// <summary>Writes the dependency manifest, the list of packaged files, and the version of all of them.</summary>
    void WriteLists()
    {
        var prefix = Platform + "/";
        var needs = stamps.Where(static s => s.Value.Needs.Length > 0).OrderBy(static s => s.Key, StringComparer.Ordinal)
            .Select(s => string.Join('|', [s.Key[prefix.Length..], .. AllNeeds(s.Value.Needs, [])]));
        WriteIfNew(Platform + "/" + Platform,
            AssetBundle.Write([new AssetEntry("assetbundlemanifest", "assetbundlemanifest", AssetKind.Manifest,
            Encoding.UTF8.GetBytes(string.Join('\n', needs)))]));
        WriteIfNew("file.txt", Encoding.UTF8.GetBytes(string.Concat(stamps.OrderBy(static s => s.Key, StringComparer.Ordinal)
            .Select(static s => string.Create(CultureInfo.InvariantCulture, $"{s.Value.Md5}|{s.Key}|{s.Value.Length}\n")))));
        WriteIfNew("fileDLC.txt", []);
        var version = Path.Combine(source, "version.txt");
        WriteIfNew("version.txt", File.Exists(version) ? File.ReadAllBytes(version) : "1"u8.ToArray());

        List<string> AllNeeds(string[] direct, List<string> all)
        {
            foreach (var need in direct)
            {
                if (all.Contains(need))
                    continue;
                if (stamps.TryGetValue(prefix + need, out var stamp))
                    AllNeeds(stamp.Needs, all);
                all.Add(need);
            }
            return all;
        }
    }

    void WriteIfNew(string name, byte[] bytes)
    {
        var target = Path.Combine(output, name);
        if (File.Exists(target) && File.ReadAllBytes(target).AsSpan().SequenceEqual(bytes))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.WriteAllBytes(target, bytes);
    }

    Dictionary<string, Stamp> LoadStamps()
    {
        try
        {
            return File.Exists(StampFile) ? JsonSerializer.Deserialize<Dictionary<string, Stamp>>(File.ReadAllBytes(StampFile)) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    IEnumerable<string> Files(string folder, string pattern)
    {
        var path = Path.Combine(source, folder);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories) : [];
    }

    IEnumerable<TextLine> Lines(string folder, string pattern) =>
        Files(folder, pattern).SelectMany(file => ContentText.Read(Path.GetDirectoryName(file)!, Path.GetFileName(file)));

    string Relative(string file) => Path.GetRelativePath(source, file).Replace('\\', '/');

    string WithoutEnding(string file, string folder) =>
        Path.ChangeExtension(Path.GetRelativePath(Path.Combine(source, folder), file), null).Replace('\\', '/');

    static string BundleOf(string path) => $"{Platform}/{path.ToLowerInvariant()}{AssetBundle.Extension}";

    static byte[] Bundle(AssetEntry entry) => AssetBundle.Write([entry]);

    /// <summary>When the packer or the component classes change, everything is checked again.</summary>
    static readonly string ToolVersion = typeof(Packer).Assembly.ManifestModule.ModuleVersionId.ToString("N")
        + game.ManifestModule.ModuleVersionId.ToString("N");

    sealed record Job(string Output, string[] Inputs, Func<Result> Make, string Extra = "", bool DependsOnTool = true);

    sealed record Result(byte[] Bytes, string[]? Needs = null);

    sealed record Stamp(string Inputs, string Md5, int Length, string[] Needs);
}
