namespace Quillmark.Battle.Tests;

public class ClockTests
{
    [Fact]
    public void TimeCostsStarsAndFinallyTheWall()
    {
        var field = new TestField(BattleMode.Normal);
        var battle = field.Battle;
        // No other enemies, and no reports.
        (battle.summonTrigger, battle.stopReportGains) = (false, true);
        battle.boss = field.Add(2);
        battle.boss.SetPuppet();
        (battle.startTiming, battle.starRemain, battle.bossSummonedTime) = (true, 3, 0f);

        Assert.InRange(field.Until(() => battle.starRemain == 2), 375, 376);
        Assert.InRange(field.Until(() => battle.starRemain == 1), 374, 376);
        GameData.battleSpeed = 20;
        Assert.InRange(field.Until(() => battle.ended), 149, 151);
        Assert.Equal((1, true), (battle.starRemain, battle.wall!.IsDead));
    }

    [Fact]
    public void ABattleIsLostWhenItsTimeRunsOut()
    {
        var field = new TestField();
        var told = new List<bool>();
        field.Scripts["AreaBattleComponent.HandleBattleResult"] = (bool win) => told.Add(win);
        field.Battle.battleRestTime = 0.2f;
        field.Ticks(4);
        Assert.False(field.Battle.ended);
        field.Ticks(1);
        Assert.True(field.Battle.ended);
        // After the end each frame has only one step, so a tick takes two.
        field.Ticks(2);
        Assert.Equal([false], told);
    }
}
