namespace Quillmark;

// Casts that hit all enemies in an area at the same moment.

/// <summary>Shows a particle on the caster when the strike lands.</summary>
public abstract class BurstingStrike(int slot, float hit, float end, string burst) : StrikeCast(slot, hit, end)
{
    protected override void Land()
    {
        Commit();
        ShowHit(burst, master);
    }
}

/// <summary>Also gives each enemy a buff.</summary>
public abstract class CursingStrike(int slot, float hit, float end, string burst) : BurstingStrike(slot, hit, end, burst)
{
    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        Give(enemy, Buff(Int(1)));
    }
}

public sealed class SkillEffect2020() : CursingStrike(slot: 2, hit: 0.7f, end: 1f, "BOSS_PoisonCrab_Skill02")
{
    protected override Targets Struck => Enemies.Within(10f);
}

/// <summary>Hits the enemies in a band along the whole field.</summary>
public abstract class Jet(int slot, float hit, float end, string particle) : StrikeCast(slot, hit, end)
{
    protected override Targets Struck => Enemies.WithWalls.InMarker(MarkerType.Direction, master.position + Onward, 5f, 100f);

    protected override void Begin()
    {
        FaceAhead();
        ShowHit(particle, master);
    }

    protected override void Land() { }
}
public sealed class SkillEffect2021() : Jet(slot: 2, hit: 1f, end: 1.32f, "BOSS_WaterCannonCrab_shuipao");
public sealed class SkillEffect2031() : Jet(slot: 3, hit: 1.3f, end: 1.83f, "BOSS_GoblinGodShooter_Skill01");

/// <summary>A long thrust ahead, usable only during an attack.</summary>
public sealed class SkillEffect2023() : StrikeCast(slot: 2, hit: 0.4f, end: 1f)
{
    protected override Targets Struck => Enemies.WithWalls.InStrip(halfWidth: 2f, length: 50f);

    public override bool CanUse() => IsAttacking;
}

/// <summary>The hell knight's cleave.</summary>
public sealed class SkillEffect2026() : AimedStrike(slot: 1, hit: 0.66f, end: 1f)
{
    protected override Targets Struck => Enemies.WithWalls.InSector(10f, angle: 120f);

    protected override void Begin() => ShowHit("BOSS_InfernalKnight_Skill01", master.position, master.transform.rotation);
}

/// <summary>The phoenix hits the enemies ahead with its wings and pushes them away.</summary>
public sealed class SkillEffect2029() : AimedStrike(slot: 2, hit: 1f, end: 1.33f)
{
    protected override Targets Struck => Enemies.InSector(20f, angle: 150f);

    protected override void Begin() => ShowHit("BOSS_Phoenix_Skill01", master.position, master.transform.rotation);

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        Push(enemy, WayTo(enemy), 10f, 0.6f);
    }
}

/// <summary>The strike of one of a beast's three heads or arms; each can give its own buff.</summary>
public abstract class Head(float blend, string particle, string bone) : AimedStrike(slot: 3, hit: 0.66f, end: 1.1f)
{
    protected override Targets Struck => Enemies.WithWalls.InSector(20f, angle: 150f);

    protected override void Begin()
    {
        Blend(3, blend);
        ShowHit(particle, master, bone);
    }

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        if (Int(1) > 0)
            Give(enemy, Buff(Int(1)).For(Sec(2)));
    }
}
public sealed class SkillEffect2042() : Head(0f, "BOSS_ThreeHelldogs_Head", "Fx-Head");
public sealed class SkillEffect2043() : Head(1f, "BOSS_ThreeHelldogs_Bone006", "Bone006");
public sealed class SkillEffect2044() : Head(0.5f, "BOSS_ThreeHelldogs_Bone002", "Bone002");
public sealed class SkillEffect2062() : Head(0f, "BOSS_MechanicalBeasts_att02_Bone029", "Bone029");
public sealed class SkillEffect2063() : Head(1f, "BOSS_MechanicalBeasts_att03_Bone040", "Bone040");
public sealed class SkillEffect2064() : Head(0.5f, "BOSS_MechanicalBeasts_att01_bone018", "Bone018");

/// <summary>Takes a share of the target's maximum hit points, whatever its armour.</summary>
public abstract class Bite(float hit, float end, string particle) : SkillEffect
{
    BattleUnit? prey;

    protected override Targets Struck => Under(prey);
    protected override float Warning => hit;

    public override bool CanUse() => (prey = master.targetUnit) != null && IsAttacking;

    protected override Steps Act()
    {
        Play(1);
        ShowHit(particle, master);
        yield return At(hit);
        if (prey is { IsDead: false })
        {
            prey.RemoveHP(prey.MaxHP * Pct(0), master);
            Give(prey, Buff(Int(2)).For(Sec(1)));
        }
        yield return At(end);
    }
}
public sealed class SkillEffect2038() : Bite(hit: 0.8f, end: 1f, "BOSS_HeadlessKnight_Skill01");
public sealed class SkillEffect2048() : Bite(hit: 0.3f, end: 0.66f, "BOSS_SandsScorpionKing_Skill02");

/// <summary>Death's scythe takes a share of the maximum hit points of all enemies near the caster.</summary>
public sealed class SkillEffect2039() : AimedStrike(slot: 2, hit: 1.3f, end: 2f)
{
    protected override Targets Struck => Enemies.InCircle(master.position, 10f);

    protected override void Begin() => ShowHit("BOSS_Death_Skill02", master);

    protected override void Land() { }

    protected override void Hit(BattleUnit enemy)
    {
        enemy.RemoveHP(enemy.MaxHP * Pct(0), master);
        Give(enemy, Buff(Int(2)).For(Sec(1)));
    }
}

/// <summary>Kills all enemies and destroys their wall.</summary>
public sealed class SkillEffect2041() : BurstingStrike(slot: 1, hit: 0.5f, end: 1f, "BOSS_HellsSkeleton_Skill01")
{
    protected override Targets Struck => Enemies.WithWalls;

    protected override void Hit(BattleUnit enemy) => Kill(enemy, evenSteady: true);
}

/// <summary>Hits and slows the enemies near the caster.</summary>
public sealed class SkillEffect2051() : StrikeCast(slot: 2, hit: 0.7f, end: 1.26f)
{
    protected override Targets Struck => Enemies.Within(Sec(0));

    protected override void Begin() => ShowHit("BOSS_HellExecutioner_Skill01", master.position, master.transform.rotation);

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(1));
        Give(enemy, Slow());
    }
}

/// <summary>Hits all enemies and their wall and gives them a buff.</summary>
public sealed class SkillEffect2060() : CursingStrike(slot: 3, hit: 0.7f, end: 1.33f, "BOSS_Hull_Skill01_2")
{
    protected override Targets Struck => Enemies.WithWalls;

    protected override void Begin() => ShowCast("BOSS_Hull_Skill01");
}

/// <summary>Hits all enemies and their wall.</summary>
public sealed class SkillEffect2066() : StrikeCast(slot: 2, hit: 1f, end: 1.1f)
{
    protected override Targets Struck => Enemies;

    protected override void Begin()
    {
        ShowHit("BOSS_DwarfShaman_Skill01", master.position);
        hitParticles[^1].gameObject.Transform.LocalScale = master.transform.localScale;
    }

    protected override void Hit(BattleUnit enemy)
    {
        Give(enemy, Buff(Int(1)).For(Sec(2)));
        Strike(enemy, Pct(0));
    }

    protected override void Close()
    {
        if (master.theWallE is { } wall)
            Strike(wall, Pct(0));
    }
}

/// <summary>Thorns hit the wall and all enemies except those on the wall.</summary>
public sealed class SkillEffect2068() : BurstingStrike(slot: 1, hit: 0.6f, end: 1.33f, "BOSS_Persephone_Skill01")
{
    protected override Targets Struck => Enemies.WithWalls.OffWall;

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        Give(enemy, Buff(Int(1)).For(Sec(2)));
    }
}

/// <summary>Damages each enemy by his layers of a certain buff, and kills those with too many.</summary>
public sealed class SkillEffect2069() : StrikeCast(slot: 2, hit: 1.3f, end: 2.16f)
{
    protected override Targets Struck => Enemies.WithWalls.OffWall;

    protected override void Begin() => ShowHit("BOSS_Persephone_Skill02_1", master);

    protected override void Hit(BattleUnit enemy)
    {
        if (enemy.GetBuffById(Int(1)) is not { layer: > 0 } seed)
            return;
        Show("BOSS_Persephone_Skill02_3", enemy);
        if (seed.layer > Int(2))
            Kill(enemy, evenSteady: true);
        else
            Strike(enemy, Pct(0) * seed.layer);
    }
}

/// <summary>Hits each burning enemy and those near him.</summary>
public sealed class SkillEffect2047 : SkillEffect
{
    public override bool CanUse()
    {
        foreach (var enemy in Enemies)
            if (enemy.IsTheBuffExist(Burning))
                return true;
        return false;
    }

    protected override Steps Act()
    {
        Play(3, "Loki_Skill01");
        yield return At(1f);
        Commit();
        var enemies = Enemies.ToList();
        foreach (var burning in enemies.FindAll(static enemy => enemy.IsTheBuffExist(Burning)).AsEnumerable().Reverse())
        {
            Show("Loki_Skill01_1", burning, SocketName.Mid);
            Strike(burning, Pct(0));
            foreach (var neighbour in enemies)
                if (neighbour != burning && BattleCore.GetDistanceContainsRadius(neighbour, burning) <= 5f)
                    Strike(neighbour, Pct(0));
        }
        yield return At(1.7f);
    }
}

/// <summary>A band of fire across the field, where the nearest enemy stands.</summary>
public sealed class SkillEffect2046 : SkillEffect
{
    protected override Steps Act()
    {
        FaceAhead();
        ShowHit("Loki_Skill02", master);
        Play(2, release: 1.5f);
        yield return At(0.9f);
        Commit();
        var x = (Enemies.Nearest(master) ?? master).position.X;
        ShowHit("Loki_Skill02_1", new Vector3(x, 0f, Battle.centerPosition.Z), Space.AngleAxis(90f, Vector3.UnitY));
        Over(Enemies.InColumn(x, 5f), Sec(1));
        var blasts = (int)(Sec(1) / 0.33f);
        do
        {
            yield return After(0.33f);
            foreach (var enemy in Enemies.InColumn(x, 5f))
                Strike(enemy, Pct(0));
        }
        while (--blasts > 0);
    }
}

/// <summary>Hits the enemies near the caster and gives them a buff.</summary>
public sealed class SkillEffect9003() : StrikeCast(slot: 3, hit: 0.1f, end: 1f)
{
    protected override Targets Struck => Enemies.Within(10f);

    protected override void Begin() => ShowCast("BOSS_Warlord_Skill03");

    protected override void Land() { }

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        Give(enemy, Buff(Int(1)));
    }
}
