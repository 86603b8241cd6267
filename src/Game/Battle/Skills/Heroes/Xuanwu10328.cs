namespace Quillmark;

/// <summary>Xuanwu, slot 1: whoever hits him critically takes more damage, and he gets attack; three times in each period.</summary>
public sealed class UnitSkill103281 : UnitSkill
{
    const int Most = 3;

    Countdown period;
    int times;

    public override void InitOK()
    {
        period.Set(Sec(0));
        On(Ev.SufferDamageNum, (hit, _, _) =>
        {
            if (hit.criticaled)
                DoEffect(hit.source);
            return 0;
        });
        On(Ev.TimeUpdate, () =>
        {
            if (!period.Ends())
                return;
            times = 0;
            period.Set(Sec(0));
        });
    }

    public void DoEffect(BattleUnit attacker)
    {
        if (times >= Most)
            return;
        times++;
        Give(attacker, Buff(1032811).For(Sec(0)));
        Give(master, Buff(1032812).Worth(Pct(1)));
    }
}

/// <summary>Slot 2: marks the weakest enemy. Each hit on him deals double damage, and as much to Xuanwu, who gets a shield.</summary>
public sealed class SkillEffect103282 : SkillEffect
{
    bool isBearing;

    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        if (Enemies.OffWall.Weakest(byShare: true) is not { } marked)
            yield break;
        Play(1);
        actionParticles.Add(Show("Hero_KV_Xuanwu_Skill01_1", marked));
        yield return At(1.2f);

        Commit();
        On(marked.events, Ev.SufferDamageNum, (hit, _, amount) =>
        {
            // Two units that bear each other's damage would pass it on for ever.
            if (!isBearing)
            {
                isBearing = true;
                Retaliate(master, amount);
                isBearing = false;
            }
            if (hit.criticaled)
                Sibling<UnitSkill103281>()?.DoEffect(hit.source);
            return -amount;
        });
        Give(master, Buff(1032821).For(Sec(2)).Worth(master.HP * Pct(0) + master.MagicPower * Pct(1)));
        Release();
        yield return Then(Sec(2));
    }
}

/// <summary>Slot 3: for a while Xuanwu takes more damage and can be hit critically, but every hit on him triggers slot 1.</summary>
public sealed class SkillEffect103283 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_KV_Xuanwu_Skill02", seconds: Endless);
        Give(master, Buff(1032831).For(Sec(2)).With(Ev.SufferDamagePct, (_, _) => -Pct(0))
            .With(Ev.BeforeSufferDamage, static (_, guard) => guard.canBeCritical = true));
        Give(master, Buff(1032832).For(Sec(3)));
        On(Ev.SufferDamageNum, (hit, _, _) =>
        {
            if (!hit.criticaled)
                Sibling<UnitSkill103281>()?.DoEffect(hit.source);
            return 0;
        });
        yield return At(Sec(3));
    }
}
