namespace Quillmark;

/// <summary>White Dragon, slot 1: renews his shield every six seconds, and with each cast.</summary>
public sealed class UnitSkill103031 : UnitSkill
{
    const float Period = 6f;

    Interval renewal = new(Period);

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            if (renewal.Strikes())
                Renew();
        });
        On(Ev.UseSkill, _ => Renew());
    }

    void Renew()
    {
        renewal = new Interval(Period);
        Give(master, Buff(1030311).For(Period).Worth(master.MagicPower * Pct(2) + master.MaxHP * Pct(1)));
    }
}

/// <summary>Slot 2: hits and slows all enemies near him.</summary>
public sealed class SkillEffect103032() : AimedStrike(slot: 1, hit: 1f, end: 1.43f)
{
    protected override Targets Struck => Enemies.Within(10f);

    protected override void Begin() => ShowHit("Hero_LittleWhiteDragon_Skill01", master.position, master.transform.rotation);

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        Give(enemy, Buff(1000630).For(Sec(1)));
    }
}

/// <summary>Slot 3: hits all enemies and pushes them back. Those who are weakened or can't be pushed take double damage.</summary>
public sealed class SkillEffect103033 : SkillEffect
{
    const int Weakness = 1000621;

    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_LittleWhiteDragon_Skill02_01", master);
        ShowHit("Hero_LittleWhiteDragon_Skill02_02", Vector3.Zero, Space.FromEuler(-90f, 0f, 0f));
        Over(Enemies);
        yield return At(1.1f);

        Commit();
        foreach (var enemy in Enemies)
        {
            Strike(enemy, enemy.IsCantBeSetForce() || enemy.IsTheBuffExist(Weakness) ? 2 * Pct(0) : Pct(0));
            Push(enemy, -BattleCore.GetForwardByCamp(enemy.camp), 10f, 1f);
        }
        yield return At(1.66f);
    }
}
