namespace Quillmark;

/// <summary>Meng Po, slot 1: her skills get stronger every three seconds, until a hit damages her or her wall.</summary>
public sealed class UnitSkill103061 : UnitSkill
{
    const float Brewing = 3f;

    Interval brewing = new(Brewing);

    public int NowLayer { get; set => field = Math.Clamp(value, 0, Math.Max(0, Int(2))); }

    public override void InitOK()
    {
        On(Ev.CauseDamagePct, (hit, _) => hit.damageSource == DamageSource.Skill ? Pct(1) * NowLayer : 0);
        On(Ev.TimeUpdate, () =>
        {
            if (brewing.Strikes())
                NowLayer++;
        });
        // Whether she stands on the wall is only certain after this moment.
        In(0.01f, () => On(Post.events, Ev.AfterSufferDamage, (_, _, suffered) =>
        {
            if (suffered > 0)
                (NowLayer, brewing) = (0, new Interval(Brewing));
        }));
    }
}

/// <summary>Slot 2: a pool at the nearest enemy's place, with double damage for those who can't be pushed.</summary>
public sealed class SkillEffect103062 : SkillEffect
{
    readonly HashSet<BattleUnit> marked = [];
    Vector3 place;

    public override bool CanUse()
    {
        if (Enemies.Nearest(master) is not { } nearest || Gap(nearest) > 20f)
            return false;
        place = nearest.position;
        return true;
    }

    protected override Steps Act()
    {
        Play(1, release: 2f);
        yield return At(1f);

        Commit();
        using var pool = Show("Hero_Mengpo_Skill01_1", place, seconds: Endless).Over(Enemies.InCircle(place, 8f).Area, Endless);
        var end = After(Sec(1));
        for (var pulse = After(1f); pulse <= end; pulse = After(1f))
        {
            yield return pulse;
            foreach (var enemy in Enemies.InCircle(place, 8f))
            {
                Strike(enemy, enemy.BKB ? 2 * Pct(0) : Pct(0));
                if (marked.Add(enemy))
                    Give(enemy, Buff(1030621).For(2f));
            }
        }
        yield return end;
    }
}

/// <summary>Slot 3: revives a fallen ally, who takes less damage for a while.</summary>
public sealed class SkillEffect103063 : SkillEffect
{
    public override bool CanUse() => Fallen != null;

    protected override Steps Act()
    {
        Play(2, "Hero_MengPo_Skill02_2");
        yield return At(1f);

        Commit();
        if (Fallen is { } ally)
        {
            Battle.RebornTheUnit(ally, master, false, master.MagicPower * Pct(0));
            Give(ally, Buff(1030631).For(Sec(1)));
            Show("Hero_Mengpo_Skill02_1", ally);
        }
        yield return At(2f);
    }
}
