namespace Quillmark;

/// <summary>Jormungand, slot 1: the serpent grows all through the battle, and starts again when the boss comes.</summary>
public sealed class UnitSkill100091 : UnitSkill
{
    const float GrowthTime = 0.3f;

    Interval aging;
    Vector3 scale;
    float radius, size = 1f, from, goal, grown;

    public int layer;

    public override void InitOK()
    {
        (aging, scale, radius) = (new Interval(Sec(1)), master.transform.localScale, master.bodyRadius);
        On(Ev.HPNum, _ => master.MagicPower * Pct(0) * layer);
        On(Ev.TimeUpdate, Grow);
        On(Battle.events, Ev.EnterBossBattle, () => layer = 0);
    }

    public void AddBuff(int num) => layer += num;

    void Grow()
    {
        if (aging.Strikes())
            AddBuff(1);
        var due = 1f + 0.8f * Math.Min(3, layer / 33);
        if (due != goal)
        {
            (grown, from, goal) = (0f, size, due);
            Show("Hero_Jormungand_chengzhang_Chest", master, seconds: 1f);
        }
        if (grown >= GrowthTime)
            return;
        grown = Math.Min(GrowthTime, grown + BattleConst.deltaTime2);
        size = Space.Lerp(from, goal, grown / GrowthTime);
        (master.transform.localScale, master.bodyRadius) = (scale * size, radius * size);
    }
}

/// <summary>Jormungand's casts, which do more the larger the serpent is.</summary>
public abstract class JormungandCast : SkillEffect
{
    protected const int Grown = 33, Old = 66, Ancient = 99;

    protected int Layer => Sibling<UnitSkill100091>()?.layer ?? 0;

    protected void Grow(int layers) => Sibling<UnitSkill100091>()?.AddBuff(layers);
}

/// <summary>Slot 2: heals the serpent; the larger it is, the more it also shields itself, heals and hits around it.</summary>
public sealed class SkillEffect100092 : JormungandCast
{
    protected override Targets Struck => Enemies.InCircle(master.position, 30f);

    protected override Steps Act()
    {
        Play(1, "Hero_Jormungand_Skill01");
        yield return At(0.4f);

        Heal(master, (master.MaxHP - master.HP) * Pct(0));
        Grow(Int(4));
        if (Layer >= Grown)
            Give(master, Buff(1000921).For(6f).Worth(master.MagicPower * Pct(1)));
        if (Layer >= Old)
            Heal(master, master.MaxHP * Pct(2));
        if (Layer >= Ancient)
            ShowCast("Hero_Jormungand_Skill01_99");
        yield return At(1.2f);

        if (Layer < Ancient)
            yield break;
        foreach (var enemy in Struck)
            Strike(enemy, 0, plus: enemy.MaxHP * Pct(3));
    }
}

/// <summary>
/// Slot 3: kills all enemies ahead for good except bosses and heroes, and grows by each. At its largest, kills weak heroes, too.
/// </summary>
public sealed class SkillEffect100093 : JormungandCast
{
    protected override Targets Struck => Ahead(Layer);

    public override bool CanUse() => Ahead(0).Any();

    protected override Steps Act()
    {
        Play(2, "Hero_Jormungand_Skill02");
        yield return At(1f);
        Bite(Layer);
        yield return At(1.4f);
    }

    Targets Ahead(int layer) => Enemies.OffWall.InSector(20f + 5f * Math.Min(3, layer / 33), angle: 60f);

    void Bite(int layer)
    {
        var (bitten, swallowed) = (Ahead(layer).ToList(), 0);
        foreach (var enemy in bitten)
            if (IsLarge(enemy))
                Strike(enemy, Pct(0));
            else
                Swallow(enemy);
        if (layer >= Old)
            foreach (var enemy in bitten)
                if (IsLarge(enemy))
                    Strike(enemy, 0, plus: master.MaxHP * Pct(0));
        if (layer >= Ancient)
            foreach (var enemy in bitten)
                if (enemy.isHero && enemy.HP < master.MaxHP * Pct(1))
                    Swallow(enemy);
        Grow(swallowed * Int(2));

        void Swallow(BattleUnit enemy)
        {
            swallowed++;
            Doom(enemy);
            enemy.KillDirectly(master, false, true, false);
        }
    }

    static bool IsLarge(BattleUnit enemy) => enemy.isBoss || enemy.isHero;
}
