namespace Quillmark;

/// <summary>Ra, slot 1: flies, with more range and attack, until a few hits bring him down. Hits heroes who are plants harder.</summary>
public sealed class UnitSkill101231 : UnitSkill
{
    const int Air = 1, Ground = 2;

    bool isFlying;
    int hits;

    /// <summary>1 in the air, 2 on the ground.</summary>
    public int state;

    public override void InitOK()
    {
        On(Ev.ATKPct, _ => isFlying ? Pct(3) : 0);
        On(Ev.CauseDamagePct, (_, victim) => IsTheType(victim.Unit) ? Pct(0) : 0);
        On(Ev.SufferDamagePct, (_, self) => IsTheType(self.Unit) ? Pct(1) : 0);
        // While he is on the wall, hits on the wall count instead.
        On(Ev.AfterSufferDamage, (_, _, _) => Shake(!master.onWall));
        if (Battle.GetWall(master.camp) is { } wall)
            On(wall.events, Ev.AfterSufferDamage, (_, _, _) => Shake(master.onWall));
        AtEnd(() => Fly(false));
        ChangeState(Air);
    }

    public int GetState() => state;

    public void ChangeState(int s)
    {
        if (s == state)
            return;
        state = s;
        master.SetAnimatorParam("State", s - 1);
        Fly(s == Air);
    }

    void Fly(bool flies)
    {
        if (isFlying == flies)
            return;
        isFlying = master.canFly = flies;
        master.baseAttackRange += flies ? Sec(2) : -Sec(2);
    }

    void Shake(bool isHit)
    {
        if (!isHit || state != Air || ++hits < Int(4))
            return;
        hits = 0;
        ChangeState(Ground);
    }

    static bool IsTheType(BattleUnit unit) => unit.isHero && unit.unitTags.Contains(UnitTag.Plant);
}

/// <summary>Ra's casts differ in the air and on the ground, from which he takes off again. Kills shorten the cooldown.</summary>
public abstract class RaCast(int slot) : SkillEffect
{
    protected UnitSkill101231 wings;

    protected override Steps? Act()
    {
        if (Sibling<UnitSkill101231>() is not { } known)
        {
            RemoveSelf();
            return null;
        }
        wings = known;
        Play(slot);
        return wings.state == 1 ? InTheAir() : OnTheGround();
    }

    protected abstract Steps InTheAir();
    protected abstract Steps OnTheGround();

    /// <summary>Commits the cast and makes Ra invulnerable for a moment.</summary>
    protected void Gather(string particle, float seconds)
    {
        Commit();
        Show(particle, master);
        Force(master, Buff(1012321).For(seconds));
    }

    protected void Scorch(Targets struck, double attack, double magic, float perKill)
    {
        foreach (var enemy in struck)
        {
            Strike(enemy, magic, plus: master.ATK * attack, DamageType.Magic);
            if (enemy.deathTrigger)
                master.ReduceSkillCD(id, false, perKill);
        }
    }
}

/// <summary>Slot 2: a ray straight ahead.</summary>
public sealed class SkillEffect101232() : RaCast(slot: 1)
{
    Targets Ray => Enemies.WithWalls.InStrip(halfWidth: 2f, length: 100f);

    protected override Steps InTheAir()
    {
        ShowHit("Hero_Ra_Skill01_1", master, SocketName.Mid);
        var sun = hitParticles[^1].gameObject.Transform;
        sun.Position = sun.TransformPoint(new Vector3(0f, 0f, 2f));
        Over(Ray);
        yield return At(1f);
        Commit();
        Scorch(Ray, Pct(0), Pct(1), Sec(2));
        wings.ChangeState(1);
    }

    protected override Steps OnTheGround()
    {
        Gather("Hero_Ra_Skill01_2", 0.5f);
        yield return At(1f);
        wings.ChangeState(1);
    }
}

/// <summary>Slot 3: hits the whole field and fills the commander's burst; on the ground, hits only a fan of lines.</summary>
public sealed class SkillEffect101233() : RaCast(slot: 2)
{
    protected override Targets Struck => Enemies.WithWalls.OffWall;

    protected override Steps InTheAir()
    {
        ShowCast("Hero_Ra_Skill02_1", SocketName.Mid, 3f);
        if (Commander is { } commander)
            commander.BurstEnergy += commander.burstEnergyNeed;
        yield return At(2f);
        for (var x = -30f; x <= 30f; x += 10f)
            for (var z = -30f; z <= 30f; z += 10f)
                Burn(new Vector3(x, 0.2f, z));
    }

    protected override Steps OnTheGround()
    {
        Gather("Hero_Ra_Skill02_3", 1f);
        yield return At(1f);
        var rays = Int(1);
        for (var ray = 0; ray < rays; ray++)
        {
            var way = Space.Rotate(Space.AngleAxis(30 + ray * (120 / (rays + 1)), Vector3.UnitY), Vector3.UnitZ);
            var aim = master.transform.TransformPoint(way);
            Scorch(Struck.InMarker(MarkerType.Direction, aim, range: 2f, length: 100f), Pct(2), Pct(3), Sec(4));
        }
        wings.ChangeState(1);
    }

    void Burn(Vector3 place)
    {
        Show("Hero_Ra_Skill02_2", place, seconds: 3f);
        foreach (var enemy in Struck.InCircle(place, 10f))
            Strike(enemy, Pct(0), type: DamageType.Magic);
    }
}
