namespace Quillmark;

/// <summary>Father Frost's present: damages an enemy, or heals an ally and protects him from pushes.</summary>
static class FrostGift
{
    public const int Joy = 1051411;

    public static void Throw(BattleUnit from, BattleUnit to, DamageTag tag, double harm, double help, int layers)
    {
        BasePackage present = to.camp != from.camp ? new DamagePackage(from, 0, from.ATK * harm, tag) { damageType = DamageType.Physics }
            : new RecoverPackage(from, from.MaxHP * help) { buffList = SingleBuff.Get(Joy, from) is { } joy ? [joy.Layers(layers)] : null };
        BattleCore.CreateProjectile(AppConst.ParticlePrefabPath + "Hero_10514_skill1_1", from.position, Quaternion.Identity, Vector3.One)
            .Init(to, present, 40f, false, null, "Hero_10514_skill1_2", null);
    }
}

/// <summary>Father Frost, slot 1: throws a present at each enemy who comes, and at whoever kills one.</summary>
public sealed class UnitSkill105141 : UnitSkill
{
    readonly HashSet<BattleUnit> greeted = [];

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            foreach (var enemy in Enemies)
                if (!enemy.deathTrigger && greeted.Add(enemy))
                    Greet(enemy);
        });
        AtEnd(greeted.Clear);
    }

    void Greet(BattleUnit enemy)
    {
        Throw(enemy);
        IBattleEventSystem? fall = null;
        fall = enemy.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (!enemy.deathTrigger || !greeted.Remove(enemy))
                return;
            // An enemy who is saved from this death gets a new present.
            enemy.events.Off(Ev.AfterSufferDamage, fall);
            Throw(hit.source);
        });
    }

    void Throw(BattleUnit to) => FrostGift.Throw(master, to, damageTag, Pct(0), Pct(1), Int(2));
}

/// <summary>Slot 2: throws presents at random units of both sides.</summary>
public sealed class SkillEffect105142 : SkillEffect
{
    const float Pause = 0.1f;

    BattleUnit? Anybody => Everyone.Except(master).Random();

    public override bool CanUse() => Anybody != null;

    protected override Steps Act()
    {
        Play(1);
        yield return At(0.2f);
        int thrown = 0, moment = Then(Pause);
        do
        {
            yield return moment;
            moment = After(Pause);
            if (Anybody is not { } unit)
                break;
            master.transform.forward = unit.position - master.position;
            FrostGift.Throw(master, unit, damageTag, Pct(1), Pct(2), Int(3));
        }
        while (++thrown < Int(0));
        Commit();
        Animate("Skill1A");
        yield return Then(0.6f);
    }
}

/// <summary>Slot 3: rides to the greatest magician and hits all around him, harder by the Joy of his allies; can stun.</summary>
public sealed class SkillEffect105143 : SkillEffect
{
    protected override Targets Struck => Enemies.Within(8f);

    BattleUnit target = null!;

    public override bool CanUse() => !master.onWall && (target = Enemies.Most(static enemy => enemy.MagicPower)!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(2);
        var end = 0;
        using (Show("Hero_10514_skill2_1", master, SocketName.Hand, Endless))
        {
            do
                yield return NextTick;
            while (!Reaches(target, speed: 50f, reach: 3f));
            Animate("Skill2A");
            end = After(1f);
            yield return After(0.4f);
        }
        Commit();
        Show("Hero_10514_skill2_2", target.position).Over(Struck.Area);
        var joy = 0;
        foreach (var ally in Allies)
            joy += ally.GetBuffById(FrostGift.Joy)?.layer ?? 0;
        var amount = (joy * 0.01 + 1) * (master.ATK * Pct(0) + master.MagicPower * Pct(1));
        foreach (var enemy in Struck)
        {
            if (amount > enemy.MaxHP * Pct(2))
                Force(enemy, Stun(Sec(3)));
            Strike(enemy, 0, amount, DamageType.Physics);
        }
        yield return end;
    }
}
