namespace Quillmark;

/// <summary>Brastok, slot 1: immune to physical and magic damage at first, and again when he survives the first fatal hit.</summary>
public sealed class UnitSkill103121 : UnitSkill
{
    bool hasRisen;

    public override void InitOK()
    {
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (hasRisen || !Spare(master, hp: 1))
                return;
            hasRisen = true;
            Harden(Sec(0));
        });
        On(Ev.ATKNum, _ => master.MagicPower * Pct(2));
        Harden(Sec(0) + master.ud.comeTime);
    }

    void Harden(float seconds) =>
        Give(master, Buff(1031211).For(seconds).Worth(Pct(1)).With(Ev.ImmueDamageType, static _ => DamageType.Physics | DamageType.Magic));
}

/// <summary>Slot 2: a broad sweep ahead.</summary>
public sealed class SkillEffect103122() : AimedStrike(slot: 1, hit: 0.66f, end: 1.33f)
{
    protected override Targets Struck => Enemies.InSector(15f, angle: 90f);

    protected override void Begin() => ShowHit("Hero_Brastok_Skill01", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) => Blow(enemy, Pct(0));
}

/// <summary>Slot 3, passive part: each kill shortens the cooldown.</summary>
public sealed class UnitSkill103123 : UnitSkill
{
    public override void InitOK() => On(Ev.Kill, (_, _) => master.ReduceSkillCD(id, false, Sec(3)));
}

/// <summary>Slot 3: leaps at the enemy with the highest attack, and hits harder the more maximum hit points he has.</summary>
public sealed class SkillEffect103123 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => !master.onWall && (target = Enemies.OffWall.Most(static enemy => enemy.ATK)!) != null;

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_Brastok_Skill02", master);
        for (var leap = LeapAt(target, 0.6f); leap.MoveNext();)
            yield return leap.Current;

        Commit();
        if (target is { deathTrigger: false, IsDead: false })
            Blow(target, 0, plus: Math.Min(target.MaxHP * Pct(0), master.ATK * Pct(1)) + master.ATK * Pct(2));
        yield return At(1.1f);
    }
}
