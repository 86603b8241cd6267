namespace Quillmark.Battle.Tests;

/// <summary>Whole battles of every mode, from set-up to the result screen.</summary>
public sealed class ModesTests : IDisposable
{
    readonly Heard problems = new(Engine.LogLevel.Warning);

    public static TheoryData<BattleMode> Modes => [.. ModeRules.Modes];

    public void Dispose() => problems.Dispose();

    [Theory]
    [MemberData(nameof(Modes))]
    public void EveryModeGoesFromSetUpToItsResult(BattleMode mode)
    {
        var lab = new BattleLab(new LabBattle(mode, 7));
        Assert.True(lab.Run(), "The battle has no end");

        // The hunt shares the tower's screen.
        Assert.Equal(mode == BattleMode.Hunt ? "ClimbTower" : mode.ToString(), lab.Hud.ResultScreen);
        Assert.True(lab.Battle.ended);
        Assert.Contains(lab.Battle.allUnitList, static unit => unit.record.causeDamageTotal > 0);
        Assert.Empty(problems.Lines);
    }

    [Theory]
    [MemberData(nameof(Modes))]
    public void ABattleRunsAlikeAtAnySpeed(BattleMode mode)
    {
        var normal = EndOf(mode, static () => { });
        Assert.Equal(normal, EndOf(mode, static () => GameData.battleSpeed = 3));
        Assert.Equal(normal, EndOf(mode, static () => GameData.jumping = GameData.onlyLogic = true));
        Assert.NotEqual(normal, EndOf(mode, static () => { }, seed: 8));
    }

    static (int Step, ulong Digest) EndOf(BattleMode mode, Action setSpeed, int seed = 7)
    {
        var lab = new BattleLab(new LabBattle(mode, seed));
        for (var frame = 0; frame < 20000 && !lab.Battle.ended; frame++)
        {
            // The speed changes in the middle of the fight.
            if (frame == 200)
                setSpeed();
            World.Frame();
        }
        Assert.True(lab.Battle.ended);
        return (lab.Battle.fixedNum, BattleDigest.Of(lab.Battle));
    }
}
