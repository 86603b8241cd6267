namespace Quillmark.Bench;

using BenchmarkDotNet.Attributes;
using Quillmark.Lab;

/// <summary>One tick (0.04 battle seconds) of a fight with buffs and shots, in which no unit dies.</summary>
public class BattleBench
{
    const int Ticks = 1000;

    [Params(20, 40, 80, 160)]
    public int Units { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        var battle = new BattleLab(new LabBattle(BattleMode.Hero, 7) { TeamSize = 1 }).Battle;
        BattleConst.HeroBattleTime = 1e9f;
        foreach (var data in GameData.heroDatas!)
            if (data != null)
                data.hp = 1e12;
        while (!battle.started)
            World.Frame();
        for (var i = 2; i < Units; i++)
        {
            var data = BattleCore.GetUnitData(BattleLab.Hero + i)!;
            data.hp = 1e12;
            var side = i % 2 * 2 - 1;
            battle.CreateOneUnit(i % 2 + 1, new Vector3(-side * (8f + i % 13), 0f, i * 7 % 20 - 10f), Quaternion.Identity, data, true,
                null, false);
        }
        string[] effects = ["ATKPct", "DEFNum", "RecoveryNum", "MoveSpeedPct", "SufferDamagePct", "ROTNum"];
        foreach (var unit in battle.unitList)
            for (var i = 0; i < effects.Length; i++)
            {
                var buff = new SingleBuff { buffID = i, source = unit, transferBuffID = SingleBuff.None, duration = SingleBuff.Endless };
                buff.effects.Add(new SingleBuffEffect(buff, effects[i], 0.1, 0, 0));
                unit.AddBuff(buff, true);
            }
        GameData.battleSpeed = 2 * Ticks;
    }

    [Benchmark(OperationsPerInvoke = Ticks)]
    public void Tick() => World.Frame();
}
