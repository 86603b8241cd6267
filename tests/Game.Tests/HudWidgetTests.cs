namespace Quillmark.Game.Tests;

/// <summary>The small widgets of the screens, and the list that reuses its cells.</summary>
public class HudWidgetTests
{
    public HudWidgetTests() => World.Reset();

    static T Add<T>() where T : Component, new() => new SceneObject("widget").Add<T>();

    [Fact]
    public void ALabelShowsSeveralTextsInTurn()
    {
        var label = Add<Label>();
        var teller = label.SceneObject.Add<UIFlickerTarget>();
        teller.Add("one");
        HudStage.Seconds(2f);
        Assert.Equal(("one", 1f), (label.Text, label.Alpha));
        teller.Add("two");
        HudStage.Seconds(1.5f);
        Assert.Equal("one", label.Text);
        HudStage.Seconds(0.2f);
        Assert.Equal("two", label.Text);
        HudStage.Seconds(1.6f);
        Assert.Equal("one", label.Text);
        teller.Clear();
        teller.Add("three");
        HudStage.Seconds(2f);
        Assert.Equal(("three", 1f), (label.Text, label.Alpha));
    }

    [Fact]
    public void AButtonShrinksAndBouncesWhenTapped()
    {
        var button = Add<MyUIButtonScale>();
        World.Frame();
        button.OnPress(true);
        HudStage.Seconds(0.3f);
        Assert.Equal(0.9f, button.Transform.LocalScale.X, 0.001f);
        button.OnPress(false);
        button.OnClick();
        button.OnPress(true);
        HudStage.Seconds(0.06f);
        Assert.InRange(button.Transform.LocalScale.X, 0.95f, 1.06f);
        HudStage.Seconds(0.14f);
        Assert.Equal((1f, false), (button.Transform.LocalScale.X, button.tap));
    }

    [Fact]
    public void AFollowerMovesToTheMiddleOfItsTarget()
    {
        var target = Add<Widget>();
        (target.Width, target.Height, target.Pivot) = (200, 100, Vector2.Zero);
        var follower = Add<UIFollowTarget>();
        follower.targetGo = target.SceneObject;
        World.Frame();
        Assert.Equal(new Vector3(100f, 50f, 0f), follower.Transform.Position);
    }

    [Fact]
    public void ACountDownStartsOneBattleOnce()
    {
        var stage = new HudStage();
        BattleUIManager.Instance = new CountingHud();
        World.Frame();
        var counter = new SceneObject("count").Add<CountDownUI>();
        Picture Digit() => new SceneObject("digit", counter.Transform).Add<Picture>();
        (counter.sp3, counter.sp2, counter.sp1, counter.goTransform) = (Digit(), Digit(), Digit(), Digit().Transform);
        counter.StartUp();
        HudStage.Seconds(2f);
        counter.StartUp();
        Assert.True(counter.sp3.FillAmount < 0.01f && counter.sp2.FillAmount is > 0.5f and < 0.8f);
        HudStage.Seconds(2.9f);
        Assert.False(stage.Battle.started);
        HudStage.Seconds(0.2f);
        Assert.Equal((true, false, 1f), (stage.Battle.started, counter.SceneObject.Active, counter.sp3.FillAmount));
    }

    /// <summary>Ignores the signal to start, which the test gives itself.</summary>
    sealed class CountingHud : SilentHud
    {
        public override void ReadyGo() { }
    }

    [Fact]
    public void AWindowTiltsWhileItIsDragged()
    {
        var window = Add<WindowDragFlip>();
        World.Frame();
        window.Transform.Position += new Vector3(0.2f, 0.1f, 0f);
        World.Frame();
        var tilt = window.Transform.LocalEulerAngles;
        Assert.True(MathF.IEEERemainder(tilt.Y, 360f) < -1f && MathF.IEEERemainder(tilt.X, 360f) > 1f);
        HudStage.Seconds(1f);
        Assert.Equal(0f, MathF.IEEERemainder(window.Transform.LocalEulerAngles.Y, 360f), 0.01f);
    }

    [Fact]
    public void AListOfAnyLengthNeedsFewCells()
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        game.Script("""
            TestCell = {}; TestCell.__index = TestCell
            function TestCell.New(class) local cell = setmetatable({}, TestCell) return class and { name = "TestCell",
                cpt = cell } or cell end
            function TestCell:Awake(object) self.object = object end
            function TestCell:SetData(data) self.shown = data and data.id or 0; self.object.Name = "cell " .. self.shown end
            function TestRows(n) local rows = {} for i = 1, n do rows[i] = { id = i } end return rows end
            """);
        var window = new SceneObject("window", World.FindWithTag("GUIRoot")!.Transform) { Layer = 5 };
        var panel = window.Add<Panel>();
        (panel.Clipping, panel.ClipSize) = (Clipping.Soft, new Vector2(450f, 450f));
        var view = window.Add<ScrollView>();
        var list = new SceneObject("list", window.Transform) { Layer = 5, Active = false };
        var model = new SceneObject("model", list.Transform) { Active = false };
        (model.Add<Widget>().Width, model.Get<Widget>()!.Height) = (100, 100);
        model.Add<LuaComponent>().tableName = "TestCell";
        var root = list.Add<PellixPropRoot>();
        (root.panel, root.propPrefab, root.cellWidth, root.cellHeight) = (panel, model.Get<LuaComponent>()!, 110, 100);
        list.Active = true;

        ScriptTable[] Rows(int count) => [.. ((ScriptTable)game.Script($"return TestRows({count})")!).Values.Cast<ScriptTable>()];
        IEnumerable<int> Lines()
        {
            var node = root.firstNode!;
            for (var i = 0; i < root.nodeNum; i++, node = node.nextNode!)
                yield return node.Line;
        }
        string Line(int number)
        {
            var node = root.firstNode!;
            while (node.Line != number)
                node = node.nextNode!;
            return string.Join(' ', node.propList.Select(static cell => cell.Name[5..]));
        }

        root.ApplyInfo(Rows(100));
        Assert.Equal((4, 5, 8, 50, 24), (root.oneLineLimitNum, root.panelSpan, root.nodeNum, root.overPanelOffset, root.maxOverlay));
        Assert.Equal("1 2 3 4", Line(0));
        view.MoveRelative(new Vector2(0f, 250f));
        World.Frame();
        Assert.Equal(Enumerable.Range(1, 8), Lines());
        Assert.Equal("33 34 35 36", Line(8));
        view.MoveRelative(new Vector2(0f, -250f));
        World.Frame();
        Assert.Equal(Enumerable.Range(0, 8), Lines());

        // The list keeps its scroll position as far as the new rows allow.
        root.needResetPosition = false;
        view.MoveRelative(new Vector2(0f, 1500f));
        World.Frame();
        root.ApplyInfo(Rows(25));
        HudStage.Seconds(1f);
        Assert.Equal("25 0 0 0", Line(6));
        Assert.InRange(root.overlayNum, 0, 3);
        root.ApplyInfo([]);
        Assert.Equal((-1, "0 0 0 0"), (root.maxOverlay, Line(0)));
        Assert.Empty(game.Errors);
    }
}
