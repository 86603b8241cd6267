namespace Quillmark.Game.Tests;

public sealed class DiceTests : IDisposable
{
    readonly RollDiceManager table;

    public DiceTests()
    {
        World.Reset();
        ComponentTypes.Register(typeof(Main).Assembly);
        Util.Dice = new Random(5);
        var bundle = AssetBundle.Open($"{Device.AssetsPath}/Android/prefabs/sceneobjects/dicetable{AssetBundle.Extension}")!;
        table = bundle.Load<SceneObject>("DiceTable")!.Copy().Get<RollDiceManager>()!;
        World.Frame();
    }

    public void Dispose() => World.Reset();

    /// <summary>Returns the number on the die's upper face.</summary>
    static int Shown(Dice die) => die.theNums.MaxBy(static face => face.Transform.Up.Y)!.Figure[^1] - '0';

    [Fact]
    public void DiceLandOnTheirDecidedNumbers()
    {
        for (var roll = 0; roll < 12; roll++)
        {
            int[] wanted = [roll % 6 + 1, roll * 5 % 7 % 6 + 1], shown = [];
            var passer = new SceneObject("passer-by");
            passer.Add<Collider>();
            passer.Add<RigidBody>();
            table.rollEnded = () => shown = [.. table.dices!.Select(Shown)];
            table.RollTheDiceForPrepare(wanted);
            for (var frame = 0; table.IsBusy; frame++)
            {
                Assert.InRange(frame, 0, 500);
                passer.Active = frame % 3 == 0;
                // A tap only makes the dice come to rest sooner.
                if (roll % 2 == 0 && frame % 20 == 19)
                    table.Hurry();
                World.Frame();
            }
            passer.DestroyNow();
            Assert.Equal(wanted, shown);
            Assert.Equal(1f, Clock.Scale);
        }
    }

    [Theory]
    [InlineData(3, 6, "431652")]
    [InlineData(0, 5, "523416")]
    [InlineData(0, 1, "162534")]
    [InlineData(0, 3, "341625")]
    public void OppositeFacesStillAddUpToSeven(int top, int wanted, string faces)
    {
        var die = table.dices![0];
        var up = die.theNums[top].Transform.LocalPosition;
        die.Transform.Rotation = Space.FromTo(up, Vector3.UnitY);
        Assert.True(die.PrepareForSecondRoll(wanted));
        Assert.Equal(faces, string.Concat(die.theNums.Select(static face => face.Figure[^1])));
    }

    [Fact]
    public void ADieThatLeansShowsNoFace()
    {
        var die = table.dices![0];
        die.Transform.EulerAngles = new Vector3(30f, 0f, 0f);
        Assert.False(die.PrepareForSecondRoll(4));
    }

    [Fact]
    public void OnlyTheVisibleRollIsHeard()
    {
        var knocks = 0;
        Audio.PlayNamed = (_, _) => knocks++;
        table.autoContinue = false;
        table.RollTheDiceForPrepare([2, 3]);
        while (!table.CanRoll)
            World.Frame();
        Assert.Equal(0, knocks);
        table.RollDice();
        while (table.IsBusy)
            World.Frame();
        Assert.InRange(knocks, 4, 30);
    }

    [Fact]
    public void HidingTheDiceDuringARollRestoresTheClock()
    {
        table.RollTheDiceForPrepare([1, 2]);
        World.Frame();
        Assert.Equal(99f, Clock.Scale);
        table.SceneObject.Active = false;
        Assert.Equal(1f, Clock.Scale);
        Assert.False(table.IsBusy);
    }
}
