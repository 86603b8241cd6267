namespace Quillmark.Battle.Tests;

public class BattleRecordsTests
{
    public BattleRecordsTests() => World.Reset();

    [Theory]
    [InlineData(0f, 1)]
    [InlineData(0.1f, 3)]
    [InlineData(1f, 25)]
    [InlineData(2f, 51)]
    [InlineData(3f, 76)]
    public void TimersFireOnTheTickThatSinglePrecisionGives(float seconds, int tick)
    {
        var ticks = 0;
        var fired = 0;
        BattleTimerManager.Instance.SetTimer(new ActionTI<string>(seconds, _ => fired = ticks, ""));
        for (ticks = 1; ticks < 100; ticks++)
            BattleTimerManager.Instance.Update();
        Assert.Equal(tick, fired);
    }

    [Fact]
    public void ATimerMayCancelOthersAndAddNewOnes()
    {
        var log = "";
        var timers = BattleTimerManager.Instance;
        var cancelled = new ActionTI(0f, () => log += "cancelled ");
        timers.SetTimer(new ActionTI(0f, () =>
        {
            timers.RemoveTimer(cancelled);
            timers.SetTimer(new ActionTI(0f, () => log += "new "));
        }));
        timers.SetTimer(cancelled);
        timers.Update();
        Assert.Equal("", log);
        timers.Update();
        timers.Update();
        Assert.Equal("new ", log);
    }

    [Fact]
    public void GainsMergeOnlyEqualItemsThatMayMix()
    {
        var plain = new C_Item { id = 5, num = 2 };
        var special = new C_Item { id = 5, num = 1, specialTag = 2 };
        var single = new C_Item { id = 5, num = 1, needMix = false };
        var gains = new BattleGains();
        foreach (var item in (C_Item[])[plain, special, single, plain])
            gains.collectingGains.AddDrop(item);
        gains.PrepareToReport();
        gains.ComfirmReported();
        gains.ComfirmReported();

        Assert.Equal([4, 1, 1], gains.reportedGains.items.Select(static item => item.num));
        Assert.Equal(-200000005, BattleGainData.KeyOf(special));
        Assert.Equal(2, plain.num);

        var drops = new DropGroup([plain.Clone(), new C_Item { id = 6, num = 1 }, plain.Clone()], -1);
        drops.MergeItems();
        Assert.Equal([(5, 4.0), (6, 1.0)], drops.items.Select(static item => (item.id, item.num)));
    }

    [Fact]
    public void TheExperienceFactorOfALevelIsAskedOnce()
    {
        var asked = 0;
        Scripts.StandIns = new()
        {
            ["GetExpDecay"] = (double difference) =>
            {
                asked++;
                return difference < 0 ? 0.5 : 1.0;
            },
        };
        var player = new PlayerLvExpInfo { lv = 10, levelUpExp = 10 };
        Assert.False(player.AddExp(8, 10, out var gained));
        Assert.Equal(5, gained);
        Assert.True(player.AddExp(8, 10, out _));
        Assert.Equal(1, asked);
    }

    [Fact]
    public void SkillsAreAddedAndRemovedByList()
    {
        Scripts.StandIns = new() { ["getSkillDataByIDAndLV"] = (int id, int lv) => new SkillData { id = id, lv = lv } };
        var unit = new UnitData { skills = [new SkillData { id = 7 }, new SkillData { id = 8 }, new SkillData { id = 7 }] };
        unit.OperateSkills("1001;word;1002", "7");
        Assert.Equal([8, 1001, 1002], unit.skills.Select(static skill => skill.id));

        unit.gold = 3;
        unit.criticalRate = 0.2;
        unit.ApplyLVMultiper(2, 2, 2, 2, 2, 2, 1.5, 1);
        Assert.Equal((4, 0.2), (unit.gold, unit.criticalRate));
    }

    [Fact]
    public void AMonsterGroupsTextNumbersItsPlacesFromOne()
    {
        var wave = new MonsterGroup(1, "1;3", "2001;2002", 0, 0, 0f, 0, 1, 0f, 0, false);
        Assert.Equal([0, 2], wave.debutPos);
        Assert.Throws<FormatException>(static () => new MonsterGroup(1, "", "2001", 0, 0, 0f, 0, 1, 0f, 0, false));
    }

    [Fact]
    public void TransformsRotateAndMoveLikeThoseOfTheScene()
    {
        var place = new TransformPRS();
        place.Rotate(0f, 90f, 0f);
        AssertNear(Vector3.UnitX, place.forward);
        place.Translate(0f, 0f, 1f);
        AssertNear(Vector3.UnitX, place.position);
        place.Translate(0f, 0f, 1f, RelativeTo.World);
        AssertNear(new Vector3(1f, 0f, 1f), place.position);

        place.localScale = new Vector3(2f, 3f, 4f);
        var point = new Vector3(1f, 2f, 3f);
        AssertNear(point, place.InverseTransformPoint(place.TransformPoint(point)));

        var copy = new TransformPRS(place);
        copy.Rotate(Vector3.UnitX, 90f, RelativeTo.World);
        AssertNear(Vector3.UnitX, copy.forward);
        place.Rotate(Vector3.UnitX, 90f);
        AssertNear(-Vector3.UnitY, place.forward);
    }

    [Theory]
    [InlineData(12.345f, "12'34\"")]
    [InlineData(-3f, "0'00\"")]
    [InlineData(7.05f, "7'05\"")]
    public void TimesReadAsSecondsAndHundredths(float time, string text) => Assert.Equal(text, BattleCore.GetTimeStringBySec(time));

    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.0001f, $"expected {expected}, got {actual}");
}
