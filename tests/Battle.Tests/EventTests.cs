namespace Quillmark.Battle.Tests;

public class EventTests
{
    readonly BattleEvent bus = new();

    [Fact]
    public void HandlersAreCalledInOrderAndAsOftenAsTheyWereAdded()
    {
        var calls = "";
        var twice = bus.On(Ev.Dead, () => calls += "a");
        bus.On(Ev.Dead, () => calls += "b");
        bus.Add("Dead", twice);
        bus.Raise(Ev.Dead);
        bus.Off(Ev.Dead, twice);
        bus.Invoke("Dead");

        Assert.Equal("aba" + "ba", calls);
    }

    [Fact]
    public void HandlersChangedDuringACallCountFromTheNextOneOn()
    {
        var calls = "";
        IBattleEventSystem? once = null;
        once = bus.On(Ev.TimeUpdate, () =>
        {
            calls += "once ";
            bus.Off(Ev.TimeUpdate, once);
            bus.On(Ev.TimeUpdate, () => calls += "later ");
        });
        bus.On(Ev.TimeUpdate, () => calls += "always ");
        bus.Raise(Ev.TimeUpdate);
        bus.Raise(Ev.TimeUpdate);

        Assert.Equal("once always always later ", calls);
    }

    [Fact]
    public void AnEventWithoutHandlersReturnsANeutralValue()
    {
        BattleUnit nobody = null!;
        Assert.Equal(0, bus.Sum(Ev.ATKPct, nobody));
        Assert.False(bus.Any(Ev.Stun, nobody));
        Assert.True(bus.All(Ev.CanEnterGhostState, nobody));
        Assert.Null(bus.First(Ev.Taunt));
        Assert.Equal(-1, bus.First(Ev.StartAttack, nobody, -1));
        Assert.Equal(DamageType.None, bus.Flags(Ev.ImmueDamageType, nobody));
    }

    [Fact]
    public void AHandlerWithAnotherSignatureIsSkippedAndCountsAsNo()
    {
        BattleUnit nobody = null!;
        var called = false;
        bus.Add("ATKPct", new BattleAction(() => called = true));
        bus.Add("ATKPct", new BattleFunc<BattleUnit, double>(static _ => 0.5));
        bus.Add("CanEnterGhostState", new BattleAction(() => called = true));

        Assert.Equal(0.5, bus.Sum(Ev.ATKPct, nobody));
        // Its answer counts as a no, and a single no is enough.
        Assert.False(bus.All(Ev.CanEnterGhostState, nobody));
        Assert.False(called);
    }

    [Fact]
    public void AFailingHandlerIsRemovedAndTheOthersGoOn()
    {
        var calls = "";
        bus.On(Ev.Dead, () => throw new InvalidOperationException(calls += "x"));
        bus.On(Ev.Dead, () => calls += "a");
        bus.On(Ev.ATKPct, _ => throw new InvalidOperationException(calls += "y"));
        bus.On(Ev.ATKPct, static _ => 0.5);
        for (var i = 0; i < 2; i++)
        {
            bus.Raise(Ev.Dead);
            Assert.Equal(0.5, bus.Sum(Ev.ATKPct, null!));
        }
        Assert.Equal("xaya", calls);

        // A handler that fails doesn't count as a no.
        bus.On(Ev.CanLeaveGhostState, _ => throw new InvalidOperationException());
        Assert.True(bus.All(Ev.CanLeaveGhostState, null!));
        Assert.True(bus.All(Ev.CanLeaveGhostState, null!));
    }

    [Fact]
    public void FlagsOfAllHandlersAreCombined()
    {
        bus.On(Ev.ImmueDamageType, static _ => DamageType.Magic);
        bus.On(Ev.ImmueDamageType, static _ => DamageType.Real);
        Assert.Equal(DamageType.Magic | DamageType.Real, bus.Flags(Ev.ImmueDamageType, null!));
    }

    [Fact]
    public void ScriptsCanReplaceAllHandlers()
    {
        var calls = 0;
        bus.On(Ev.Dead, () => calls += 100);
        bus.events = new() { ["Dead"] = [new BattleAction(() => calls++)] };
        bus.Raise(Ev.Dead);

        Assert.Equal(1, calls);
        Assert.Equal(["Dead"], bus.events.Keys);
    }

    [Fact]
    public void AskingTheHandlersAllocatesNothing()
    {
        bus.On(Ev.ATKPct, static _ => 0.1);
        bus.Sum(Ev.ATKPct, null!);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            bus.Sum(Ev.ATKPct, null!);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
