// Plays random battles of all modes, each twice: once plainly, once with other speeds, pauses and a skip. Each has to end without an error
// line, and to take the same course both times. The other studies measure how hard the game is. They use one process per core.
//
//   Soak [count] [first]      plays battles first to first + count - 1 (200 from 1)
//   Soak one number           plays one battle and reports its course
//   Soak campaign [stages] [who] [players] [once]   how often the first stages (30) are won, and how long they take. With "once", players
//                             leave a lost stage as if they had won. "calm+116" is a calm player with that card in his hand. The players:
//                             calm        taps once a second
//                             slow, frantic   tap every three seconds, or eight times a second
//                             spraying    taps eight times a second all over the field
//                             thoughtful  keeps his cards for a crowd, and shoots where the land asks for it
//                             deed        does only what the land asks for
//                             curious     tries the cards that he wins
//                             newcomer    taps at random until a defeat teaches him
//                             thrifty     never buys anything
//                             watching    only buys
//                             idle        does nothing at all
//   Soak balance              whether the campaign is as hard as intended for these players, in a few battles
//   Soak hands [stages] [players]   what a player's own input does in the first stages (3), or in the third one of all "lands": who deals
//                             the damage, when the boss comes, which heroes stand, and what is left of the wall
//   Soak taps [tries] [mode ...]   what a tap is worth in the modes in which the player shoots: the damage of the first seconds without
//                             taps, and with calm, brisk or fast ones (3 tries)
//   Soak modes [tries] [mode ...]   how often each step of all other modes is won by a calm player who has just come far enough, and by one
//                             whose things have half the level (2 tries)
//   Soak home folder stage    writes the home of a player who has just reached a stage, to play on by hand: QUILLMARK_HOME=folder ./play
//   Soak met                  how a player comes to meet each skill, card, trigger and rule, and which of them he never meets
//   Soak lineups [count]      in how many of these battles between random teams of equal level each hero's side wins (2000)
//   Soak plans [tries] [mode ...]   what a line-up of nine is worth: how often the same battles are won with heroes placed at random,
//                             after one piece of advice, and after all of it (16 tries)
//   Soak even [mode ...]      how strong the enemies of each step may be for a player who has just come far enough: for Data/Modes
//   Soak stages [stages] [players]   how many battles a calm player wins in each stage, which stages differ from their neighbours by
//                             more than chance, and how strong their enemies should be: for Data/Stages (1-200, 16 players)
//   Soak again [lands] [later] [players]   how many stars a thoughtful player wins who comes back to a land after he has won this many
//                             stages more, and how soon its bosses fall (1-20, 40, 4 players)
//   Soak worth [card ...]     what each card does in a fight, beside what its text promises
//   Soak gear                 what triggers, sets and fairies add to the same fight, each beside the usual value of its kind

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
    case ["again", ..]:
        return await Again.Show(At(1, "1-20"), int.Parse(At(2, "40")), int.Parse(At(3, "4")));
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
    case ["work", "again", var player, var land, var later]:
        return Workers.Work(tell => Again.Play(int.Parse(player), int.Parse(land), int.Parse(later), tell));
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
