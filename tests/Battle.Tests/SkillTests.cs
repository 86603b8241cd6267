namespace Quillmark.Battle.Tests;

using Steps = IEnumerator<int>;

/// <summary>The methods with which skills are written.</summary>
public class SkillTests
{
    readonly TestField field = new();
    readonly BattleUnit caster, enemy;

    public SkillTests() => (caster, enemy) = (field.Add(1), field.Add(2, 3f));

    /// <summary>Strikes around the caster three times, first after 0.8 s; the caster is free after 1.2 s.</summary>
    sealed class Whirl(float release = 0f) : SkillEffect
    {
        public readonly List<int> Blows = [];
        public bool IsCleanedUp;

        protected override Steps Act()
        {
            Play(1, "whirl", release);
            try
            {
                yield return At(0.8f);
                Commit();
                for (var blow = 0; blow < 3; blow++)
                {
                    Blows.Add(age);
                    foreach (var target in Enemies.Within(5f))
                        foreach (var other in Enemies.Within(5f))
                            if (target == other)
                                Strike(target, Pct(0), plus: 10);
                    yield return After(0.1f);
                }
            }
            finally
            {
                IsCleanedUp = true;
            }
        }
    }

    Whirl Cast(float release = 0f)
    {
        var whirl = new Whirl(release);
        whirl.Init(new SkillData { effectID = 1, args = [50] }, caster);
        caster.ConjureSkillMandatory(whirl);
        return whirl;
    }

    [Fact]
    public void CountdownsEndOnTheirTicks()
    {
        (float, int)[] known =
        [
            (0.01f, 1), (0.1f, 3), (0.2f, 5), (0.22f, 6), (0.26f, 7), (0.3f, 8), (0.33f, 9), (0.4f, 11), (0.5f, 13), (0.6f, 16),
            (0.66f, 17), (0.7f, 18), (0.8f, 20), (0.9f, 23), (1f, 25), (1.2f, 31), (1.3f, 33), (1.33f, 34), (1.4f, 36), (1.5f, 38),
            (1.7f, 43), (1.8f, 46), (2f, 51), (2.5f, 63), (3f, 76), (5f, 126), (10f, 251),
        ];
        Assert.Equal(known, known.Select(static pair => (pair.Item1, SMEffect.Ticks(pair.Item1))));
    }

    [Fact]
    public void ACastHitsAtItsTimesAndThenFreesItsCaster()
    {
        var whirl = Cast();
        Assert.Equal(UnitState.Conjure, caster.currentState);
        field.Until(() => whirl.removeTrigger);
        Assert.Equal([20, 23, 26], whirl.Blows);
        Assert.Equal((820, UnitState.Idle, true), (enemy.HP, caster.currentState, whirl.IsCleanedUp));
        field.Ticks(1);
        Assert.Null(caster.conjureSkillEffect);
    }

    [Theory]
    [InlineData(10, 1000)]
    [InlineData(21, 820)]
    public void AStunCancelsACastThatHasntTakenEffect(int tick, double left)
    {
        var whirl = Cast();
        field.Ticks(tick);
        caster.ChangeCurrentState(UnitState.Stun, -1, false);
        field.Ticks(20);
        Assert.Equal((left, true), (enemy.HP, whirl.IsCleanedUp));
    }

    /// <summary>For example when the caster changes into another unit.</summary>
    [Fact]
    public void ACastEndsWhenItsCasterLeavesTheField()
    {
        var whirl = Cast();
        field.Ticks(10);
        caster.RemoveDirectly();
        field.Ticks(40);
        Assert.Empty(whirl.Blows);
    }

    [Theory]
    [InlineData(0.9f, 23, 29)]
    [InlineData(2f, 51, 51)]
    public void ACasterCanBeFreeBeforeHisCastIsOver(float release, int free, int over)
    {
        var whirl = Cast(release);
        Assert.Equal(free, field.Until(() => caster.currentState == UnitState.Idle));
        Assert.Equal(over - free, field.Until(() => whirl.removeTrigger));
    }

    sealed class Thorns : UnitSkill
    {
        public override void InitOK()
        {
            On(Ev.AfterSufferDamage, (hit, _, dealt) => Strike(hit.source, 0, plus: dealt / 2, DamageType.Real));
            On(Battle.events, Ev.UnitDead, _ => Heal(master, 100));
        }
    }

    [Fact]
    public void EventHandlersEndWithTheirSkill()
    {
        var thorns = new Thorns();
        thorns.Init(new SkillData { effectID = 2 }, caster);
        caster.skills.Add(thorns);
        BattleCore.HandlePackage(caster, new DamagePackage(enemy));
        Assert.Equal((900, 950), (caster.HP, enemy.HP));
        field.Add(2, 10f).KillDirectly(caster, false, true, false);
        field.Ticks(1);
        Assert.Equal(1000, caster.HP);

        caster.ClearSkills();
        BattleCore.HandlePackage(caster, new DamagePackage(enemy));
        Assert.Equal(950, enemy.HP);
        Assert.Empty(field.Battle.events.Handlers(Ev.UnitDead));
    }

    [Fact]
    public void AurasAffectOnlyUnitsInside()
    {
        using (var aura = new Aura(() => caster.Foes.Within(5f)).Gives(Ev.ATKPct, static _ => 1))
        {
            aura.Refresh();
            enemy.RefreshData();
            Assert.Equal(200, enemy.ATK);
            enemy.transform.position.X = 20f;
            aura.Refresh();
            Assert.Empty(enemy.events.Handlers(Ev.ATKPct));
            enemy.transform.position.X = 3f;
            aura.Refresh();
            Assert.Single(enemy.events.Handlers(Ev.ATKPct));
        }
        Assert.Empty(enemy.events.Handlers(Ev.ATKPct));
    }

    [Fact]
    public void GoingThroughTargetsAllocatesNothing()
    {
        for (var i = 0; i < 10; i++)
            field.Add(2, i % 5, i / 5f);
        var count = Walk();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Walk();
        Assert.Equal((121, 0), (count, GC.GetAllocatedBytesForCurrentThread() - before));

        int Walk()
        {
            var pairs = 0;
            foreach (var one in caster.Foes.Within(10f))
                foreach (var other in caster.Foes.InCircle(one.position, 20f))
                    pairs += other.camp == one.camp ? 1 : 0;
            return pairs;
        }
    }
}
