namespace Quillmark.Battle.Tests;

public class ChatTests
{
    readonly BarrageManager chat;

    public ChatTests()
    {
        World.Reset();
        Scripts.StandIns = [];
        new SceneObject("GameManager");
        AppFacade.Instance.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        new SceneObject("root").Add<UIRoot>();
        var thing = new SceneObject("chat") { Active = false };
        chat = thing.Add<BarrageManager>();
        chat.toggle = new SceneObject("toggle").Add<Toggle>();
        chat.toggle.Value = true;
        (chat.writeBtn, chat.mask) = (new SceneObject("write"), new SceneObject("mask"));
        chat.bottomRoot = new SceneObject("bar").Add<Picture>();
        chat.input = new SceneObject("input").Add<TextInput>();
        chat.labelTemplate = new SceneObject("line") { Active = false };
        chat.labelTemplate.Add<Label>();
        thing.Active = true;
        World.Frame();
    }

    static BarrageData Line(int time, bool isSelf = false) => new(1, "somebody", "line " + time, time, isSelf);

    List<string> Shown => [.. chat.SceneObject.GetAllInChildren<Label>().Select(static label => label.Text)];

    [Fact]
    public void LinesComeInBatchesOfFourEarliestFirst()
    {
        BarrageManager.AddBarrage(Line(99, isSelf: true));
        BarrageManager.SetBarrages([.. Enumerable.Range(1, 20).Reverse().Select(static time => Line(time / 2))]);
        BarrageManager.AddBarrage(Line(50, isSelf: true));
        Frames(26);
        Assert.Equal(["[34ef38]line 50", "line 0", "line 1", "line 1"], Shown.Order());
        Frames(26);
        Assert.Equal(8, Shown.Count);
    }

    [Fact]
    public void LinesAreDroppedWhileTheChatIsOff()
    {
        BarrageManager.SetBarrages([Line(1), Line(2)]);
        Frames(26);
        chat.toggle.Value = false;
        chat.OnBarrageToggle();
        Assert.Empty(Shown);
        BarrageManager.AddBarrage(Line(3));
        Frames(60);
        chat.toggle.Value = true;
        Frames(60);
        Assert.Empty(Shown);
    }

    [Fact]
    public void OnlyNormalBattlesHaveAChat()
    {
        GameData.BattleMode = BattleMode.Hard;
        chat.Init();
        Assert.False(chat.SceneObject.Active);
        GameData.BattleMode = BattleMode.Normal;
        chat.Init();
        Assert.True(chat.SceneObject.Active);
    }

    [Fact]
    public void LinesAreSentWithoutLeadingAndTrailingBlanks()
    {
        var sent = new List<string>();
        Scripts.StandIns!["Network.SendEnterChat"] = (int _, string text) => sent.Add(text);
        foreach (var text in (string[])["  ", " hello "])
        {
            chat.input.Value = text;
            chat.OnBarrageSendBtnClick();
        }
        Assert.Equal(["hello"], sent);
        Assert.Equal("", chat.input.Value);
    }

    [Fact]
    public void TheBarFollowsTheLowerEdgeOfAHigherWindow()
    {
        chat.HideBarrageBottomRoot(true);
        Screen.Resize(576, 1280);
        Frames(1);
        Assert.Equal(-UIRoot.ScreenSize.Y / 2f - chat.bottomRoot.Height, chat.bottomRoot.Transform.LocalPosition.Y);
        chat.OnBarrageWriteBtnClick();
        Frames(20);
        Screen.Resize(720, 1280);
        Frames(1);
        Assert.Equal(-UIRoot.ScreenSize.Y / 2f, chat.bottomRoot.Transform.LocalPosition.Y);
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            World.Frame();
    }
}
