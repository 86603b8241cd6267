namespace Quillmark.Desktop;

using System.Collections;

/// <summary>
/// Plays battles of all modes, one after another. Each round uses another chapter, other heroes and other cards. After each battle the
/// log tells how much memory the game holds and how long its pictures took.
/// </summary>
sealed class Tour : PlaysAlone
{
    /// <summary>Seconds that a battle is played at most, and that its result stays on the screen.</summary>
    const float Longest = 60f, LookBack = 6f;

    /// <summary>Starts a battle with the next nine heroes and five cards of the game.</summary>
    const string Script = """
        function StartTourBattle(round, battle)
          local function take(list, own, config, count)
            local ids = {}
            for id in pairs(GetTableData(config)) do
              ids[#ids + 1] = id
            end
            table.sort(ids)
            Player[list], Player[own] = {}, {}
            for place = 1, count do
              local id = ids[((round * #Battles + battle) * count + place) % #ids + 1]
              Player[list][place], Player[own][place] = id, { id = id, level = 10 * round }
            end
          end
          take("formation", "heroes", "HeroConfig", 9)
          Player.nine = Player.formation
          take("hand", "cards", "CardConfig", 5)
          local chapter = (round - 1) % 20 + 1
          Player.stage = { difficulty = 1, big = chapter, small = chapter * 10 - 4 }
          Player.steps[Battles[battle].mode] = round
          Battles.Start(battle)
        end
        """;

    public int Rounds { get; set; }
    public Measure Measure { get; set; } = null!;

    /// <summary>How many frames are played for each picture of a run in steps.</summary>
    public int Pace => 5;

    public bool IsOver { get; private set; }

    protected override IEnumerator Play()
    {
        Run(Script);
        Measure.Report("The start");
        for (var round = 1; round <= Rounds; round++)
            foreach (var mode in ModeRules.Modes)
            {
                Managers.Lua!.Host.Call("StartTourBattle", round, (int)mode + 1);
                yield return Fight();
                Measure.Report($"{round}, {mode}");
            }
        IsOver = true;
    }

    static IEnumerator Fight()
    {
        yield return Wait.Until(static () => Battle is { started: true });
        for (var end = Clock.Now + Longest; Clock.Now < end && !Battle.ended;)
        {
            PlayCard();
            yield return Wait.Seconds(1f);
        }
        yield return Wait.Seconds(LookBack);
        if (BattleUIManager.Instance is { } hud)
            hud.BackToMainScene(2);
        yield return Wait.Until(static () => IsOpen("MainPanel"));
        yield return Wait.Seconds(1f);
    }

    static void PlayCard()
    {
        if (Battle.protagonist is not { } commander)
            return;
        var enemy = Battle.GetTheNearestUnit(commander.theUnit.position, Battle.enemyCamp, out _, true, false);
        var target = enemy?.position ?? Battle.centerPosition;
        for (var place = 0; place < commander.magicCards.Count; place++)
            if (commander.magicCards[place] is { } card && card.accTimeForCD >= card.CD && card.Cost <= commander.mana)
            {
                commander.UseMagic(place, target);
                return;
            }
    }
}
