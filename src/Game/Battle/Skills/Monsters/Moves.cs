namespace Quillmark;

// Monsters with alternating strikes, and those that roll, dash or teleport.

/// <summary>One of two alternating strikes: each cast replaces the skill by its partner.</summary>
public abstract class TurnStrike(int partner, int slot, float hit, float end, string particle) : StrikeCast(slot, hit, end)
{
    public override bool CanUse() => IsAttacking;

    protected override void Begin()
    {
        ShowHit(particle, master);
        master.RemoveSkill(id);
        master.AddSkill(partner, 1);
    }
}
public sealed class SkillEffect24() : TurnStrike(partner: 25, slot: 1, hit: 0.4f, end: 1f, "xiaoguai_TwinAxe_att_1")
{
    protected override Targets Struck => Enemies.InCircle(Beside(ahead: 6f), 5f);
}
public sealed class SkillEffect25() : TurnStrike(partner: 24, slot: 2, hit: 0.4f, end: 1f, "xiaoguai_TwinAxe_att_2")
{
    protected override Targets Struck => Enemies.InSector(5f, angle: 180f);
}
public sealed class SkillEffect124() : TurnStrike(partner: 125, slot: 1, hit: 0.5f, end: 0.83f, "BOSS_Bright_att")
{
    protected override Targets Struck => Enemies.WithWalls.OffWall.InCircle(Beside(ahead: 6f), 10f);
}
public sealed class SkillEffect125() : TurnStrike(partner: 124, slot: 2, hit: 0.5f, end: 1f, "BOSS_Bright_Skill01")
{
    protected override Targets Struck => Enemies.WithWalls.OffWall.InSector(10f, angle: 180f);
}
public sealed class SkillEffect224() : TurnStrike(partner: 225, slot: 1, hit: 0.5f, end: 0.83f, "BOSS_DeathGiantSutor_Skill02")
{
    protected override Targets Struck => Enemies.WithWalls.OffWall.InStrip(halfWidth: 2f, length: 15f);
}
public sealed class SkillEffect225() : TurnStrike(partner: 224, slot: 2, hit: 0.4f, end: 1.6f, "BOSS_DeathGiantSutor_att")
{
    protected override Targets Struck => Enemies.WithWalls.OffWall.InSector(10f, angle: 180f);
}

/// <summary>Rolls toward the enemy's wall, and hits and pushes aside all units in the way. Some casters are stunned then.</summary>
public sealed class SkillEffect26 : SkillEffect
{
    /// <summary>The path to the wall; the caster himself faces sideways while he rolls.</summary>
    protected override Targets Struck => Battle.GetWall(master.enemyCamp) == null ? default
        : Everyone.InMarker(MarkerType.Direction, Battle.GetTheWallPos(master, master.enemyCamp), master.bodyRadius, length: 100f);

    protected override Steps Act()
    {
        Play(1);
        master.needCheckWhenComing = true;
        var shoved = new HashSet<BattleUnit>();
        while (true)
        {
            yield return NextTick;
            if (Battle.GetWall(master.enemyCamp) == null)
                break;
            var wall = Battle.GetTheWallPos(master, master.enemyCamp);
            if (BattleCore.GetDistanceContainsRadius(master, wall) < master.maxAttackRange)
                break;
            var way = Space.Normalize((wall - master.position) with { Y = 0f });
            var side = Space.Rotate(Space.AngleAxis(90f, Vector3.UnitY), way);
            master.TargetForward = -side;
            master.transform.position += way * master.MoveSpeed * 1.5f * BattleConst.deltaTime2;
            foreach (var unit in Everyone.Except(master))
            {
                if (unit.canFly || Gap(unit) is not (< 0f and var overlap) || !shoved.Add(unit))
                    continue;
                Push(unit, side * Space.Dot(unit.position - master.position, side), -2f * overlap, 0.5f);
                Strike(unit, 3);
            }
        }
        if (Num(0) > 0)
            Give(master, Stun(Sec(0)));
    }
}

/// <summary>The bear stands up when its charge is over.</summary>
public sealed class SkillEffect131 : SkillEffect
{
    public override bool CanUse() => Sibling<UnitSkill13>() is { state: 1 } && Sibling<UnitSkill1003>() is { active: false };

    protected override Steps Act()
    {
        Play(3);
        yield return At(0.36f);
        Sibling<UnitSkill13>()?.ChangeState(2);
        Commit();
    }
}

/// <summary>The caster vanishes and reappears near the place where he entered the field. Meanwhile he is invulnerable.</summary>
public sealed class SkillEffect210027 : SkillEffect
{
    protected override Steps Act()
    {
        On(Ev.WuDi, static _ => true);
        var size = master.transform.localScale;
        Puff("Blink_Depart", master.position, size);
        yield return At(0.1f);
        Commit();
        var goal = NearHome(aside: 5f);
        master.transform.localScale = Vector3.Zero;
        FaceAhead();
        yield return At(0.4f);
        Puff("Blink_Arrived", goal, size);
        yield return At(0.5f);
        (master.transform.position, master.transform.localScale) = (goal, size);
    }

    /// <summary>Ends the effect without touching the caster's state: he may be doing something else by now.</summary>
    protected override void Finish() => RemoveSelf();

    void Puff(string particle, Vector3 place, Vector3 size) => Show(particle, place).gameObject.Transform.LocalScale = size;
}

/// <summary>Marks the place of a random enemy, dashes there and hits the enemies that are there by then.</summary>
public sealed class SkillEffect211024 : SkillEffect
{
    const float DashTime = 0.5f;

    protected override Steps Act()
    {
        Play(1);
        if (Enemies.WithWalls.WithComing.Random() is not { } enemy)
            yield break;
        // A hero on the wall stands higher, and nothing would bring the boss down again.
        var goal = enemy.position with { Y = master.position.Y };
        Face(enemy);
        var speed = Space.Length(goal - master.position) / DashTime;
        var ground = Enemies.InCircle(goal, Sec(1)).Area;
        using (Show("MonsterSkillWarning", master, seconds: Endless).Over(ground, Endless))
            yield return At(Sec(0));
        Animate("Move");
        using (Show("xiaoguai_LizardmanCavalry_chongfeng", master, SocketName.Mid, Endless).Over(ground, Endless))
            for (var arrival = Then(DashTime); age < arrival;)
            {
                master.transform.position += Space.Normalize(goal - master.position) * speed * BattleConst.deltaTime2;
                yield return NextTick;
            }
        Animate("Attack");
        Show("Hero_Tyr_Skill01", master.position + master.transform.forward * 2f, Space.LookRotation(master.transform.forward));
        foreach (var victim in Enemies.WithWalls.InCircle(goal, Sec(1)))
            Strike(victim, Num(2), type: DamageType.Physics);
        yield return Then(0.5f);
    }
}
