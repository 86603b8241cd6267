// Random battles of all modes, as many as asked for: each must end, without an error line, and run alike twice: once as it comes, once with
// other speeds, pauses and a skip. Or the campaign, as new players get on in it. One process per core.
//
//   Soak [count] [first]      plays battles first to first + count - 1 (200 from 1)
//   Soak one number           plays one battle and tells its course
//   Soak campaign [stages] [who] [players]   how often the first stages are won, and how long they take (30); who plays is "calm", who taps
//                             once a second, "thoughtful", who lets his cards wait for a crowd, "deed", who only does what the land asks for, "frantic",
//                             "spraying", "slow", "thrifty", who never buys anything, "idle", who does nothing at all, "watching", who only buys,
//                             "curious", who tries the cards that he wins, or "newcomer", who taps at random until a defeat teaches him; "calm+116"
//                             has that card in his hand; "once" after that: they leave a lost stage as if they had won
//   Soak balance              whether the campaign is as hard as it shall be for each of them, in a few battles
//   Soak hands [stages] [players]   what a player's own hand does in the first stages (3), or in the third one of all "lands": who deals the
//                             damage, when the boss comes, who stands, what is left of the wall
//   Soak taps [tries] [mode …]   what a tap is worth in every battle in which the player shoots: the damage of its first seconds for who does nothing,
//                             or taps an enemy calmly, briskly or fast (3 tries)
//   Soak modes [tries] [mode …]   how often a calm player wins each step of all other battles (2 tries) when he has come that far, and somebody
//                             whose things have half the level
//   Soak home folder stage    writes the home of somebody who has just come to a stage, to play on in by hand: QUILLMARK_HOME=folder ./play
//   Soak met                  how a player comes to meet each skill, card, trigger and rule, and which he never does
//   Soak lineups [count]      in how many of so many random line-ups of equal level each hero's side wins (2000)
//   Soak plans [tries] [mode …]   what a line-up of nine is worth: how often the same battles are won by somebody who lets chance place his heroes, who takes
//                             one piece of advice after that, or all of it (16 tries)
//   Soak even [mode …]        how strong whoever waits at each step of these battles may be, so that whoever is due there wins: for Data/Modes
//   Soak stages [stages] [players]   how many of a calm player's battles each stage of the campaign wins, which lie beside their neighbours more than
//                             chance explains, and how strong their enemies should be: for Data/Stages (1-200, 16 players)
//   Soak worth [card …]       what each card does in a fight, beside what it promises
//   Soak gear                 what the gun's magic, sets and fairies add to the same fight, each beside the usual of its kind

using Quillmark.Soak;

switch (args)
{
    case ["one", var number]:
        return Trial.Run(int.Parse(number), Console.WriteLine) ? 0 : 1;
    case ["campaign", ..]:
        return await Campaign.Show(At(1, "30"), At(2, "calm"), int.Parse(At(3, $"{Workers.Count}")), At(4, "all"));
    case ["balance"]:
        return await Campaign.CheckBalance();
    case ["hands", ..]:
        return await Hands.Show(At(1, "3"), int.Parse(At(2, "4")));
    case ["taps", .. var names]:
        return int.TryParse(names.FirstOrDefault(), out var days) ? await Taps.Show(days, names[1..]) : await Taps.Show(3, names);
    case ["modes", .. var names]:
        return int.TryParse(names.FirstOrDefault(), out var times) ? await Modes.Show(times, names[1..]) : await Modes.Show(2, names);
    case ["home", var folder, var stage]:
        return Workers.Work(tell => Campaign.Settle(folder, int.Parse(stage), tell));
    case ["met"]:
        return await Met.Show();
    case ["lineups", ..]:
        return await LineUps.Show(int.Parse(At(1, "2000")));
    case ["plans", .. var names]:
        return int.TryParse(names.FirstOrDefault(), out var fights) ? await Plans.Show(fights, names[1..]) : await Plans.Show(16, names);
    case ["even", .. var names]:
        return await Even.Show(names);
    case ["stages", ..]:
        return await Stages.Show(At(1, "200"), int.Parse(At(2, "16")));
    case ["worth", .. var cards]:
        return await Worth.Show(cards);
    case ["gear"]:
        return await Worth.ShowGear();

    // The arguments with which the studies start their workers.
    case ["work", "trials", var from, var to, var step]:
        return Trial.Work(int.Parse(from), int.Parse(to), int.Parse(step));
    case ["work", "campaign", var player, var who, var way, var stages]:
        return Workers.Work(tell => Campaign.Play(int.Parse(player), who, way == "once", stages, tell));
    case ["work", "hands", var player, var from, var to, var who]:
        return Workers.Work(tell => Hands.Play(int.Parse(player), int.Parse(from), int.Parse(to), who, tell));
    case ["work", "taps", var part, var tries, .. var names]:
        return Workers.Work(tell => Taps.Play(int.Parse(part), int.Parse(tries), names, tell));
    case ["work", "modes", var part, var parts, var tries, .. var names]:
        return Workers.Work(tell => Modes.Play(int.Parse(part), int.Parse(parts), int.Parse(tries), names, tell));
    case ["work", "met", var folder, var part, var parts, .. var names]:
        return Workers.Work(tell => Met.Play(folder, int.Parse(part), int.Parse(parts), names, tell));
    case ["work", "lineups", var from, var to, var step]:
        return Workers.Work(tell => LineUps.Play(int.Parse(from), int.Parse(to), int.Parse(step), tell));
    case ["work", "plans", var part, var parts, var tries, .. var names]:
        return Workers.Work(tell => Plans.Play(int.Parse(part), int.Parse(parts), int.Parse(tries), names, tell));
    case ["work", "even", var part, var parts, .. var names]:
        return Workers.Work(tell => Even.Play(int.Parse(part), int.Parse(parts), names, tell));
    case ["work", "worth", var part, var parts, .. var ids]:
        return Workers.Work(tell => Worth.Play(int.Parse(part), int.Parse(parts), [.. ids.Select(int.Parse)], tell));
    case ["work", "gear", var part, var parts]:
        return Workers.Work(tell => Worth.PlayGear(int.Parse(part), int.Parse(parts), tell));
}
if (int.TryParse(At(0, "200"), out var count))
    return await Trial.Show(count, int.Parse(At(1, "1")));
Console.Error.WriteLine($"There is no study \"{args[0]}\"; the head of Program.cs lists them");
return 2;

string At(int place, string usual) => args.Length > place ? args[place] : usual;
