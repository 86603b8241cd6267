namespace Quillmark;

/// <summary>
/// Li Jing, slot 1: his hits on enemies with few hit points deal double damage and kill for good. His pagoda charges once a second, and
/// with each such kill.
/// </summary>
public sealed class UnitSkill103051 : UnitSkill
{
    Interval charging = new(1f);

    public int NowLayer { get; set => field = Math.Clamp(value, 0, Math.Max(0, Int(1))); }

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            if (charging.Strikes())
                NowLayer++;
        });
        On(Ev.CauseDamagePct, (_, victim) => IsWeak(victim.Unit) ? 1 : 0);
        On(Ev.AfterCauseDamage, (_, victim, dealt) =>
        {
            if (dealt <= 0 || victim.Unit.BKB || !IsWeak(victim.Unit))
                return;
            Condemn(victim.Unit);
            Kill(victim.Unit);
            NowLayer++;
        });
    }

    /// <summary>Whether the pagoda is charged for slot 3.</summary>
    public bool IsCanUseSkill103053() => NowLayer == Int(1);
    public void Skill103053Used() => NowLayer = 0;

    bool IsWeak(BattleUnit unit) => unit.HPPct < Pct(2);
}

/// <summary>Slot 2: a ray far ahead.</summary>
public sealed class SkillEffect103052() : AimedStrike(slot: 1, hit: 0.8f, end: 1.8f)
{
    protected override Targets Struck => Enemies.InStrip(halfWidth: 3f, length: 100f);

    protected override void Begin()
    {
        master.TargetForward = master.transform.forward;
        ShowHit("Hero_LeeHeavenlyKing_Skill01", master);
    }

    protected override void Hit(BattleUnit enemy) => Strike(enemy, Pct(1));
}

/// <summary>Slot 3, only with a charged pagoda: hits and stuns all enemies around the target.</summary>
public sealed class SkillEffect103053 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => Sibling<UnitSkill103051>()?.IsCanUseSkill103053() == true && (target = master.targetUnit!) != null;

    protected override Steps Act()
    {
        Sibling<UnitSkill103051>()?.Skill103053Used();
        Face(target);
        Play(2);
        ShowHit("Hero_LeeHeavenlyKing_Skill02", target.position);
        Over(Enemies.InCircle(target.position, 5f), 1.4f);
        yield return At(0.9f);

        Commit();
        foreach (var enemy in Enemies.InCircle(target.position, 5f))
        {
            Strike(enemy, Pct(0));
            Give(enemy, Buff(1000638).For(Sec(1)));
        }
        yield return At(1.8f);
    }
}
