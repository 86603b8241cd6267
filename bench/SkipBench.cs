namespace Quillmark.Bench;

using BenchmarkDotNet.Attributes;
using Quillmark.Lab;

/// <summary>The time for which a player waits when he skips a whole battle.</summary>
public class SkipBench
{
    [Params(BattleMode.Normal, BattleMode.Hero, BattleMode.Hunt)]
    public BattleMode Mode { get; set; }

    [Benchmark]
    public int Skip()
    {
        var lab = new BattleLab(new LabBattle(Mode, 7));
        while (!lab.Battle.started)
            World.Frame();
        GameData.jumping = GameData.onlyLogic = true;
        lab.Run();
        return lab.Battle.fixedNum;
    }
}
