namespace Quillmark;

/// <summary>Hou Yi, slot 1: has no limit to his range, and hits twice if the target has more maximum hit points than he.</summary>
public sealed class UnitSkill103101 : UnitSkill
{
    const float Unlimited = 9999f;

    public override void InitOK()
    {
        master.baseAttackRange = Unlimited;
        On(Ev.BeforeCauseDamage, (blow, guard) =>
        {
            if (blow.damageSource != DamageSource.Attack || guard.Unit.MaxHP <= master.MaxHP)
                return;
            var most = master.ATK * Pct(1) + master.MagicPower * Pct(2);
            Strike(guard.Unit, 0, Math.Min(guard.Unit.HP * Pct(0), most), DamageType.Real);
        });
    }
}

/// <summary>Slot 2, passive part: shoots nine arrows, which deal extra damage by the hit points that their target has lost.</summary>
public sealed class UnitSkill103102 : UnitSkill
{
    const string Arrow = "Hero_HouYi_Skill01_1";

    readonly Particle?[] quiver = new Particle?[9];
    readonly HashSet<DamagePackage> flying = [];

    public bool HasArrow() => Array.Exists(quiver, static arrow => arrow != null);

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            for (var i = 0; i < quiver.Length; i++)
                Place(i);
        });
        On(Ev.AttackReplace, target => TunGuangMoJian(target, master.MagicPower * Pct(0)));
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (!flying.Remove(hit) || hit.dodged)
                return;
            var most = master.ATK * Pct(2) + master.MagicPower * Pct(3);
            Strike(victim.Unit, 0, Math.Min((victim.Unit.MaxHP - victim.Unit.HP) * Pct(1), most), DamageType.Real);
        });
        On(Ev.Dead, Clear);
    }

    /// <summary>Fills the quiver.</summary>
    public void PackingArrows()
    {
        for (var i = 0; i < quiver.Length; i++)
        {
            quiver[i] ??= Show(Arrow, master.position, master.transform.rotation, Endless);
            Place(i);
        }
    }

    /// <summary>Shoots the last arrow of the quiver. Returns false if it is empty.</summary>
    public bool TunGuangMoJian(BattleUnit target, double extra)
    {
        var last = Array.FindLastIndex(quiver, static arrow => arrow != null);
        if (last < 0)
            return false;
        quiver[last]!.Delete();
        quiver[last] = null;
        Show("Hero_HouYi_Skill01_1_1", PlaceOf(last), master.transform.rotation);
        var hit = new DamagePackage(master);
        hit.damageNum += extra;
        flying.Add(hit);
        BattleCore.CreateProjectile(AppConst.ParticlePrefabPath + Arrow, PlaceOf(last), master.transform.rotation, Vector3.One)
            .Init(target, hit, 80f, false, null, null, null);
        return true;
    }

    void Clear()
    {
        foreach (var arrow in quiver)
            arrow?.Delete();
        Array.Clear(quiver);
    }

    void Place(int index)
    {
        if (quiver[index] is { } arrow)
            (arrow.gameObject.Transform.Position, arrow.gameObject.Transform.Rotation) = (PlaceOf(index), master.transform.rotation);
    }

    /// <summary>Returns the place of an arrow in the fan above his head, which fills from the middle outward.</summary>
    Vector3 PlaceOf(int index)
    {
        var angle = 20f * ((index + 1) / 2) * (index % 2 == 0 ? 1f : -1f);
        var offset = Space.Rotate(Space.AngleAxis(angle, Vector3.UnitZ), Vector3.UnitY * 5f) + Vector3.UnitZ;
        return master.transform.TransformPoint(offset) + BattleConst.topPosOffset;
    }
}

/// <summary>Slot 2: fills the empty quiver.</summary>
public sealed class SkillEffect103102 : SkillEffect
{
    public override bool CanUse() => Sibling<UnitSkill103102>()?.HasArrow() == false;

    protected override Steps Act()
    {
        Play(1, "Hero_HouYi_Skill01");
        yield return At(1f);

        Commit();
        Sibling<UnitSkill103102>()?.PackingArrows();
    }
}

/// <summary>Slot 3: fills the quiver, shoots all arrows at the strongest enemy, and fills it again.</summary>
public sealed class SkillEffect103103 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => (target = Enemies.OffWall.Strongest()!) != null;

    protected override Steps Act()
    {
        master.targetUnit = target;
        Face(target);
        Play(2, "Hero_HouYi_Skill02");
        var quiver = Sibling<UnitSkill103102>();
        yield return At(0.3f);
        quiver?.PackingArrows();
        yield return At(1.3f);

        Commit();
        while (quiver?.TunGuangMoJian(target, master.MagicPower * Pct(1) + master.ATK * Pct(0)) == true)
            continue;
        yield return At(1.8f);
        if (!master.IsDead)
            quiver?.PackingArrows();
    }
}
