// Random battles of all modes, as many as asked for: each must end, without an error line, and run alike twice: once as it comes, once with
// other speeds, pauses and a skip. Or the campaign, as new players get on in it. One process per core.
//
//   Soak [count] [first]      plays battles first to first + count - 1 (200 from 1)
//   Soak one number           plays one battle and tells its course
//   Soak campaign [stages] [who] [players]   how often the first stages are won, and how long they take (30); who plays is "calm", who taps
//                             once a second, "thoughtful", who lets his cards wait for a crowd, "deed", who only does what the land asks for, "frantic",
//                             "spraying", "slow", "thrifty", who never buys anything, "idle", who does nothing at all, "watching", who only buys, or
//                             "curious", who tries the cards that he wins; "calm+116" has that card in his hand; "once" after that: they leave a lost
//                             stage as if they had won
//   Soak balance              whether the campaign is as hard as it shall be for each of them, in a few battles
//   Soak hands [stages] [players]   what a player's own hand does in the first stages (3), or in the third one of all "lands": who deals the
//                             damage, when the boss comes, who stands, what is left of the wall
//   Soak modes [tries] [mode …]   how often a calm player wins each step of all other battles (2 tries) when he has come that far, and somebody
//                             whose things have half the level
//   Soak home folder stage    writes the home of somebody who has just come to a stage, to play on in by hand: QUILLMARK_HOME=folder ./play
//   Soak met                  how a player comes to meet each skill, card, trigger and rule, and which he never does
//   Soak lineups [count]      in how many of so many random line-ups of equal level each hero's side wins (2000)
//   Soak worth [card …]       what each card does in a fight, beside what it promises
//   Soak gear                 what the gun's magic, sets and fairies add to the same fight, each beside the usual of its kind

using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quillmark;
using Quillmark.Soak;

switch (args)
{
    case ["one", var number]:
        return Trial.Run(int.Parse(number), Console.WriteLine) ? 0 : 1;
    case ["work", var from, var to, var step]:
        return Work(int.Parse(from), int.Parse(to), int.Parse(step));
    case ["player", var player, var from, var to, var who, .. var once]:
        Silently(tell => Campaign.Play(int.Parse(player), int.Parse(from), int.Parse(to), who, once.Length > 0, tell));
        return 0;
    case ["home", var folder, var stage]:
        Silently(tell => Campaign.Settle(folder, int.Parse(stage), tell));
        return 0;
    case ["hand", var player, var from, var to, var who]:
        Silently(tell => Hands.Play(int.Parse(player), int.Parse(from), int.Parse(to), who, tell));
        return 0;
    case ["hands", ..]:
        return await ShowHands(args.Length > 1 ? args[1] : "3", args.Length > 2 ? int.Parse(args[2]) : 4);
    case ["try", var part, var parts, var tries, .. var names]:
        Silently(tell => Modes.Play(int.Parse(part), int.Parse(parts), int.Parse(tries), names, tell));
        return 0;
    case ["modes", .. var names]:
        return int.TryParse(names.FirstOrDefault(), out var times) ? await ShowModes(times, names[1..]) : await ShowModes(2, names);
    case ["meet", var folder, var part, var parts, .. var names]:
        Silently(tell => Met.Play(folder, int.Parse(part), int.Parse(parts), names, tell));
        return 0;
    case ["fight", var from, var to, var step]:
        Silently(tell => LineUps.Play(int.Parse(from), int.Parse(to), int.Parse(step), tell));
        return 0;
    case ["lineups", ..]:
        return await ShowLineUps(args.Length > 1 ? int.Parse(args[1]) : 2000);
    case ["weigh", var part, var parts, .. var ids]:
        Silently(tell => Worth.Show(int.Parse(part), int.Parse(parts), [.. ids.Select(int.Parse)], tell));
        return 0;
    case ["wear", var part, var parts]:
        Silently(tell => Worth.ShowGear(int.Parse(part), int.Parse(parts), tell));
        return 0;
    case ["gear"]:
        return await ShowGear();
    case ["worth", .. var cards]:
        return await ShowWorth(cards);
    case ["met"]:
        return await ShowMet();
    case ["campaign", ..]:
        return await ShowCampaign(args.Length > 1 ? args[1] : "30", args.Length > 2 ? args[2] : "calm",
            args.Length > 3 ? int.Parse(args[3]) : Environment.ProcessorCount, args[Math.Min(4, args.Length)..]);
    case ["balance"]:
        return await CheckBalance();
}

var count = args.Length > 0 ? int.Parse(args[0]) : 200;
var first = args.Length > 1 ? int.Parse(args[1]) : 1;
var clock = Stopwatch.StartNew();
var workers = Math.Min(Environment.ProcessorCount, count);
var played = new SortedDictionary<int, string>();
var failed = new List<string>();
await RunAll(workers, i => ["work", $"{first + i}", $"{first + count}", $"{workers}"], line =>
{
    if (line.Split(' ', 3) is ["ok", var number, var end])
        played[int.Parse(number)] = end;
    else
        failed.Add(line);
});
foreach (var line in failed)
    Console.WriteLine(line);
var missing = count - played.Count - failed.Count;
// The same sum before and after a change: not one blow fell differently.
var sum = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(string.Join('\n', played.Values))))[..8];
Console.WriteLine($"{played.Count} of {count} battles were sound (sum {sum}), {clock.Elapsed.TotalSeconds:0.0} s on {workers} cores"
    + (missing > 0 ? $"; {missing} were never finished" : ""));
return played.Count == count ? 0 : 1;

static async Task<int> ShowCampaign(string stages, string who, int players, string[] once)
{
    var (first, last) = Range(stages);
    var (fights, errors) = await Fight(Enumerable.Range(1, players).Select(player => (string[])[$"{player}", $"{first}", $"{last}", who, .. once]));
    foreach (var stage in fights.GroupBy(static f => f.Stage).OrderBy(static g => g.Key))
        Show($"Stage {stage.Key}", stage);
    if (fights.Count > 0)
        Show("All", fights);
    foreach (var error in errors)
        Console.WriteLine(error);
    return errors.Count == 0 && fights.Count > 0 ? 0 : 1;
}

static (int First, int Last) Range(string stages) =>
    stages.Split('-') is [var from, var to] ? (int.Parse(from), int.Parse(to)) : (1, int.Parse(stages));

static async Task<int> ShowHands(string stages, int players)
{
    const int count = 14;
    (int First, int Last)[] ranges = stages == "lands" ? [.. Enumerable.Range(0, 20).Select(static land => (land * 10 + 3, land * 10 + 3))] : [Range(stages)];
    var (rows, errors) = (new List<(int Stage, string Who, double[] Numbers)>(), new List<string>());
    var all = ranges.SelectMany(range => Hands.Players.SelectMany(who => Enumerable.Range(1, players)
        .Select(player => (string[])["hand", $"{player}", $"{range.First}", $"{range.Last}", who]))).ToArray();
    await RunAll(all.Length, i => all[i], line =>
    {
        if (line.Split(' ') is [var who, var stage, .. { Length: count } numbers] && Hands.Players.Contains(who))
            rows.Add((int.Parse(stage), who, [.. numbers.Select(static number => double.Parse(number, CultureInfo.InvariantCulture))]));
        else
            errors.Add(line);
    });
    Console.WriteLine($"{"",-16}{Hands.Head}");
    foreach (var row in rows.GroupBy(static row => (row.Stage, row.Who)).OrderBy(static row => row.Key.Stage).ThenBy(static row => Array.IndexOf(Hands.Players, row.Key.Who)))
    {
        var mean = Enumerable.Range(0, count).Select(i => (object)row.Average(one => one.Numbers[i])).ToArray();
        Console.WriteLine(string.Format(CultureInfo.InvariantCulture, $"{row.Key.Stage,3} {row.Key.Who,-11}{{0,4:0}}{{1,6:0}}{{2,5:0}}{{3,6:0.0}}{{4,5:0}}{{5,6:0}}{{6,5:0}}{{7,8:0}}{{8,7:0}}{{9,10:0.0}}{{10,13:0}}{{11,6:0}}{{12,13:0}}{{13,6:0}}", mean));
    }
    foreach (var error in errors.Distinct())
        Console.WriteLine(error);
    return errors.Count == 0 && rows.Count > 0 ? 0 : 1;
}

static async Task<int> ShowModes(int tries, string[] names)
{
    var clock = Stopwatch.StartNew();
    var (fights, errors) = await FightElsewhere(tries, names);
    Console.WriteLine($"{"won",-25}" + string.Concat(Modes.Parts.Select(static last => $"{"to stage " + last,18}")) + "   " + Dealt.Head);
    foreach (var row in fights.GroupBy(static f => (f.Mode, f.Kind)).OrderBy(static row => row.Key.Mode)
        .ThenBy(static row => Array.FindIndex(Modes.Kinds, kind => kind.Name == row.Key.Kind)))
    {
        Console.WriteLine($"{row.Key.Mode,-14}{row.Key.Kind,-11}" + string.Concat(Modes.Parts.Select(last => row.Where(f => PartOf(f.Stage) == last).ToArray())
            .Select(static f => f.Length == 0 ? $"{"-",18}" : $"{ShareWon(f),7:0} % {f.Average(static f => f.Seconds),3:0} s{f.Length,4}"))
            + "   " + Dealt.Mean(row.Select(static f => f.Dealt)));
        var (_, _, _, least, most) = Modes.Kinds.First(kind => kind.Name == row.Key.Kind);
        // Where one only gathers marks, nobody loses.
        if (row.All(static f => f.Marks == 0) && !Campaign.Keeps(ShareWon(row), row.Count(), least, most))
            errors.Add($"{row.Key.Mode}, {row.Key.Kind}: {least} to {most} % of these battles shall be won");
    }
    foreach (var mode in fights.Where(static f => f.Kind == "due").GroupBy(static f => (f.Mode, f.Step)).Where(static step => ShareWon(step) < 50)
        .GroupBy(static step => step.Key.Mode))
        Console.WriteLine($"{mode.Key}: mostly lost by whoever had come that far: " + string.Join(", ", mode.OrderBy(static step => step.Min(static f => f.Stage))
            .Select(static step => $"{step.Key.Step} ({step.Count(static f => f.IsWon)} of {step.Count()} won)")));
    foreach (var error in errors)
        Console.WriteLine(error);
    Console.WriteLine($"{fights.Count} battles, {clock.Elapsed.TotalSeconds:0} s");
    return errors.Count == 0 && fights.Count > 0 ? 0 : 1;
}

static int PartOf(int stage) => Modes.Parts.First(last => stage <= last);
static double ShareWon(IEnumerable<Modes.Fight> fights) => fights.Average(static f => f.IsWon ? 100 : 0);

static async Task<(List<Modes.Fight> Fights, List<string> Errors)> FightElsewhere(int tries, string[] names)
{
    var (fights, errors) = (new List<Modes.Fight>(), new List<string>());
    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
    var workers = Environment.ProcessorCount;
    await RunAll(workers, i => ["try", $"{i}", $"{workers}", $"{tries}", .. names], line =>
    {
        if (line.Split('\t') is [var mode, var kind, var stage, var step, var isWon, var seconds, var marks, var dealt])
            fights.Add(new(mode, kind, int.Parse(stage), step, bool.Parse(isWon), Number(seconds), Number(marks), dealt));
        else if (!errors.Contains(line))
            errors.Add(line);
    });
    return (fights, errors);
}

static async Task<int> CheckBalance()
{
    var clock = Stopwatch.StartNew();
    // Whoever has the longest way to his first battle sets out first.
    var (fights, errors) = await Fight(Campaign.Promises.SelectMany(static p => p.From.SelectMany(from => Enumerable.Range(1, p.Players)
        .Select(player => (From: from, Player: player, p.Stages, p.Who))))
        .OrderByDescending(static p => p.From).Select(static p => (string[])[$"{p.Player}", $"{p.From}", $"{p.From + p.Stages - 1}", p.Who, "once"]));
    foreach (var (who, from, stages, players, least, most) in Campaign.Promises)
    {
        var name = $"{who} {string.Join(' ', from.Select(first => stages == 1 ? $"{first}" : $"{first}-{first + stages - 1}"))}";
        var own = fights.Where(f => f.Who == who && from.Any(first => f.Stage >= first && f.Stage < first + stages)).ToList();
        if (own.Count != players * stages * from.Length)
            errors.Add($"{name}: only {own.Count} battles came to an end");
        if (own.Count == 0)
            continue;
        Show(name, own);
        if (!Campaign.Keeps(own.Average(static f => f.IsWon ? 100 : 0), own.Count, least, most))
            errors.Add($"{name}: {least} to {most} % of these battles shall be won");
    }
    foreach (var error in errors)
        Console.WriteLine(error);
    Console.WriteLine($"The campaign is {(errors.Count == 0 ? "as hard as it shall be" : "out of balance")}, {clock.Elapsed.TotalSeconds:0} s");
    return errors.Count == 0 ? 0 : 1;
}

static async Task<(List<(string Who, int Stage, bool IsWon, double Seconds, int Stars)> Fights, List<string> Errors)> Fight(IEnumerable<string[]> players)
{
    var (fights, errors) = (new List<(string, int, bool, double, int)>(), new List<string>());
    var all = players.ToArray();
    await RunAll(all.Length, i => ["player", .. all[i]], line =>
    {
        if (line.Split(' ') is [var who, var stage, var isWon, var seconds, var stars] && int.TryParse(stage, out var number))
            fights.Add((who, number, bool.Parse(isWon), double.Parse(seconds, CultureInfo.InvariantCulture), int.Parse(stars)));
        else if (!errors.Contains(line))
            errors.Add(line);
    });
    return (fights, errors);
}

static async Task<int> ShowLineUps(int count)
{
    var workers = Environment.ProcessorCount;
    var names = new Dictionary<string, string>();
    var (wins, fights, errors) = (new Dictionary<string, double>(), new Dictionary<string, int>(), new List<string>());
    var (undecided, seconds) = (0, 0.0);
    await RunAll(workers, i => ["fight", $"{i}", $"{count}", $"{workers}"], line =>
    {
        if (line.Split('\t') is [var id, var name])
            names[id] = name;
        else if (line.Split(' ') is [var winner, var lasted, .. { Length: LineUps.Side * 2 } heroes])
        {
            undecided += winner == "0" ? 1 : 0;
            seconds += double.Parse(lasted, CultureInfo.InvariantCulture);
            for (var i = 0; i < heroes.Length; i++)
            {
                fights[heroes[i]] = fights.GetValueOrDefault(heroes[i]) + 1;
                wins[heroes[i]] = wins.GetValueOrDefault(heroes[i]) + (winner == "0" ? .5 : winner == (i < LineUps.Side ? "1" : "2") ? 1 : 0);
            }
        }
        else
            errors.Add(line);
    });
    double Share(string hero) => 100 * wins[hero] / fights[hero];
    foreach (var hero in fights.Keys.OrderByDescending(Share))
        Console.WriteLine($"{hero} {names.GetValueOrDefault(hero),-20}{Share(hero),4:0} % of {fights[hero]}{(Share(hero) is < 35 or > 65 ? "  !" : "")}");
    foreach (var error in errors.Distinct())
        Console.WriteLine(error);
    var outside = fights.Keys.Count(hero => Share(hero) is < 35 or > 65);
    Console.WriteLine($"{fights.Count} heroes, {outside} outside of 35 to 65 %; {undecided} of {count} battles undecided, {seconds / count:0} s each");
    return errors.Count == 0 && outside == 0 ? 0 : 1;
}

static async Task<int> ShowWorth(string[] cards)
{
    var lines = new List<string>();
    await RunAll(Environment.ProcessorCount, i => ["weigh", $"{i}", $"{Environment.ProcessorCount}", .. cards], lines.Add);
    Console.WriteLine("card                  rank mana  sec  damage   life sooner mana  worth  fair  promise");
    foreach (var line in lines.Order())
        Console.WriteLine(line);
    return 0;
}

static async Task<int> ShowGear()
{
    var rows = new List<(string Kind, string Id, string Damage, string Life, double Points, string Text)>();
    var errors = new List<string>();
    await RunAll(Environment.ProcessorCount, i => ["wear", $"{i}", $"{Environment.ProcessorCount}"], line =>
    {
        if (line.Split('\t') is [var kind, var id, var damage, var life, var points, var text])
            rows.Add((kind, id, damage, life, double.Parse(points, CultureInfo.InvariantCulture), text));
        else
            errors.Add(line);
    });
    foreach (var kind in rows.GroupBy(static row => row.Kind).OrderBy(static kind => kind.Key))
    {
        var usual = kind.Average(static row => row.Points);
        Console.WriteLine($"{kind.Key,-23}damage   life  worth of the usual {usual:0}");
        foreach (var row in kind.OrderBy(static row => row.Id))
            Console.WriteLine(FormattableString.Invariant($"{row.Id,-22}{row.Damage,7}{row.Life,7}{row.Points,7:0}{row.Points / usual,6:0.00}  {row.Text}"));
    }
    foreach (var error in errors.Distinct())
        Console.WriteLine(error);
    return errors.Count == 0 ? 0 : 1;
}

static async Task<int> ShowMet()
{
    var how = new Dictionary<string, (string Text, bool IsCast)>();
    var promised = new Dictionary<string, string>();
    var errors = new List<string>();
    var workers = Environment.ProcessorCount;
    var folder = Directory.CreateTempSubdirectory("quillmark").FullName;
    var won = new Dictionary<string, string>();
    Silently(_ => won = Met.Win(folder));
    if (won.Count == 0)
        return 1;
    var classes = Met.Classes.ToList();
    string[] missing = [];
    for (var round = 0; round < 3 && (round == 0 || missing.Length > 0); round++)
    {
        await RunAll(workers, i => ["meet", folder, $"{i}", $"{workers}", .. missing], line =>
        {
            if (line.Split('\t') is not [var name, var text, var state])
                errors.Add(line);
            else if (state == "promised")
                promised[name] = text;
            else if (!how.TryGetValue(name, out var known) || !known.IsCast)
                how[name] = (text, state == "cast");
        });
        missing = [.. classes.Where(name => !how.ContainsKey(name))];
    }
    Directory.Delete(folder, recursive: true);
    foreach (var name in classes)
        Console.WriteLine($"{name,-20} {(how.TryGetValue(name, out var seen) ? seen.Text + (seen.IsCast ? "" : " (not cast yet)") : "-")}"
            + (Met.WonAt(name, won) is { } where ? $"; won in {where}" : ""));
    foreach (var error in errors.Distinct())
        Console.WriteLine(error);
    foreach (var name in missing.Where(promised.ContainsKey))
        Console.WriteLine($"{name} is promised by {promised[name]}, but never came");
    foreach (var kind in missing.Where(name => !promised.ContainsKey(name)).GroupBy(Met.KindOf))
        Console.WriteLine($"Nobody meets {kind.Key} {string.Join(' ', kind.Select(name => name[kind.Key.Length..]))}");
    Console.WriteLine($"{classes.Count - missing.Length} of {classes.Count} are met");
    return missing.Length == 0 ? 0 : 1;
}

static void Show(string name, IEnumerable<(string Who, int Stage, bool IsWon, double Seconds, int Stars)> fights) => Console.WriteLine(
    $"{name,-40}{fights.Count(static f => f.IsWon),5} of {fights.Count(),4} won ({fights.Average(static f => f.IsWon ? 100 : 0),3:0} %), {fights.Average(static f => f.Seconds),4:0} s, {fights.Average(static f => f.Stars):0.00} stars");

/// <summary>So many processes, as many at once as there are cores.</summary>
static Task RunAll(int count, Func<int, string[]> arguments, Action<string> hear)
{
    var (gate, cores) = (new Lock(), new SemaphoreSlim(Environment.ProcessorCount));
    return Task.WhenAll(Enumerable.Range(0, count).Select(async i =>
    {
        await cores.WaitAsync();
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments(i)) { RedirectStandardOutput = true })!;
        while (await worker.StandardOutput.ReadLineAsync() is { } line)
            lock (gate)
                hear(line);
        await worker.WaitForExitAsync();
        cores.Release();
    }));
}

/// <summary>The game's own lines belong to the battle, not to the report.</summary>
static void Silently(Action<Action<string>> play)
{
    var output = Console.Out;
    Console.SetOut(TextWriter.Null);
    try
    {
        play(output.WriteLine);
    }
    catch (Exception e) when (e is TimeoutException or ScriptException or InvalidOperationException)
    {
        output.WriteLine(e.Message);
    }
    finally
    {
        Console.SetOut(output);
    }
}

static int Work(int from, int to, int step)
{
    var output = Console.Out;
    // The game's own lines belong to the battle, not to the report.
    Console.SetOut(TextWriter.Null);
    Console.SetError(TextWriter.Null);
    for (var number = from; number < to; number += step)
    {
        var told = new List<string>();
        // A battle that hangs takes its process with it, but not without a word. Only what it has worked counts: a busy machine may let it wait.
        var end = Environment.CpuUsage.TotalTime + TimeSpan.FromMinutes(1);
        using var watch = new Timer(state =>
        {
            if (Environment.CpuUsage.TotalTime < end)
                return;
            output.WriteLine($"Battle {state} hangs");
            output.Flush();
            Environment.Exit(2);
        }, number, 1000, 1000);
        output.WriteLine(Trial.Run(number, told.Add) ? $"ok {number} {told.Last()}" : $"Battle {number}: {told.Last()}");
    }
    return 0;
}
