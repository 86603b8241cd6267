namespace Quillmark.Battle.Tests;

/// <summary>What a battle logs, and the lessons that it starts.</summary>
public sealed class LogTests : IDisposable
{
    readonly TestField field = new();
    readonly Heard heard = new(Engine.LogLevel.Info);

    public LogTests() => Log.Level = Engine.LogLevel.Info;

    public void Dispose()
    {
        heard.Dispose();
        BattleManager.IS_EDITOR = false;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void F1LogsAllUnitsAndInTheEditorEachFurtherHit(bool isEditor)
    {
        BattleManager.IS_EDITOR = isEditor;
        var (unit, enemy) = (field.Add(1), field.Add(2, 5f));
        BattleCore.HandlePackage(enemy, new DamagePackage(unit));
        Assert.Empty(heard.Lines);

        Input.ReportKey(Key.F1, true);
        field.Ticks(1);
        var dump = Assert.Single(heard.Lines);
        Assert.StartsWith("战斗数据统计：\n", dump);
        Assert.Contains("当前血量：900，最大血量：1000", dump);

        BattleCore.HandlePackage(enemy, new DamagePackage(unit));
        BattleCore.HandlePackage(unit, new RecoverPackage(unit, 5));
        Assert.Equal(isEditor ? 3 : 1, heard.Lines.Count);
        if (!isEditor)
            return;
        Assert.StartsWith($"Tick:{field.Battle.fixedNum}, unit 对 unit 造成 100 伤害, 血量 900 -> 800,伤害包信息:\n伤害类型:Physics", heard.Lines[1]);
        Assert.Contains("对 自己 造成 5 治疗", heard.Lines[2]);
    }

    [Fact]
    public void LessonsComeOnceAndAlwaysCallBack()
    {
        var given = new List<int>();
        field.Scripts["TutorialManager.CheckTutorial"] = (int id, bool send, Action? then) =>
        {
            given.Add(id);
            then?.Invoke();
        };
        field.Scripts["HandleNextOpenActive"] = (int id) => given.Add(-id);
        var goneOn = 0;
        for (var i = 0; i < 2; i++)
        {
            BattleTutorialManager.Instance.TriggerTutorial(9, () => goneOn++);
            // This lesson needs a larger town.
            BattleTutorialManager.Instance.TriggerTutorial(601, () => goneOn++);
            BattleTutorialManager.Instance.TriggerFairy(2);
        }
        Assert.Equal([9, -2], given);
        Assert.Equal(4, goneOn);
    }
}
