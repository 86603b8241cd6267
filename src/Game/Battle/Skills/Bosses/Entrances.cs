namespace Quillmark;

// Casts with which bosses enter the field. Most end with their animation; some stay active as long as the boss lives.

/// <summary>The boar charges at the wall, and hits and stuns the enemies in its way.</summary>
public sealed class SkillEffect1001 : SkillEffect
{
    const float RunTime = 1f;

    protected override Targets Struck => Battle.GetWall(master.enemyCamp) is not { } wall ? default
        : Enemies.InMarker(MarkerType.Direction, wall.position, master.bodyRadius, RunTo(wall) + master.bodyRadius);

    /// <summary>The distance to run: the boar stops 10 units in front of the wall.</summary>
    float RunTo(BattleUnit wall) => Math.Max(0f, Space.Length(WayTo(wall)) - 10f);

    protected override Steps Act()
    {
        Play(1);
        var wall = default(BattleUnit);
        var step = Vector3.Zero;
        var trampled = new HashSet<BattleUnit>();
        for (int tick = 1, start = At(0.33f), end = At(1.33f); tick <= end; tick++)
        {
            yield return NextTick;
            if (tick == start && Battle.GetWall(master.enemyCamp) is { } inTheWay)
            {
                wall = inTheWay;
                step = Space.Normalize(WayTo(wall)) * (RunTo(wall) / RunTime * BattleConst.deltaTime2);
                ShowCast("BOSS_yezhu_Skill02_1", SocketName.Head, Endless);
            }
            master.transform.position += step;
            foreach (var enemy in Enemies)
                if (Gap(enemy) <= 0f && trampled.Add(enemy))
                {
                    Strike(enemy, Pct(0));
                    Give(enemy, Stun(Sec(1)));
                }
        }
        if (wall != null)
        {
            ShowHit("BOSS_yezhu_Skill02_2", wall.position + new Vector3(0f, 3f, 0f), wall.transform.rotation);
            Strike(wall, Pct(2));
        }
        Commit();
        yield return At(2f);
    }
}

/// <summary>Gives all nearby enemies a buff. Without a Commit, the particles vanish with the cast.</summary>
public abstract class Roar(float roar, float end) : StrikeCast(slot: 1, roar, end)
{
    protected override Targets Struck => Enemies.Within(Sec(0));

    protected override void Land() { }
}

/// <summary>The wolf's howl silences nearby enemies.</summary>
public sealed class SkillEffect1002() : Roar(roar: 1f, end: 2.5f)
{
    protected override void Land() => ShowHit("BOSS_langwang_Skill01_2", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) => Give(enemy, Silence(3f));
}

/// <summary>The tree demon frightens nearby enemies when it comes out of the ground.</summary>
public sealed class SkillEffect1005() : Roar(roar: 0.6f, end: 3.3f)
{
    protected override void Begin()
    {
        ShowHit("BOSS_shuyao_Skill01", master.position, master.transform.rotation);
        ShowHit("BOSS_Come", master.position, master.transform.rotation);
    }

    protected override void Hit(BattleUnit enemy) => Give(enemy, Buff(2004));
}

/// <summary>The bone warrior's landing silences nearby enemies.</summary>
public sealed class SkillEffect1015() : Roar(roar: 2f, end: 2.1f)
{
    protected override Targets Struck => Enemies.Within(10f);

    protected override void Begin() => ShowCast("BOSS_SkeletonWarrior_come");
    protected override void Land() => ShowHit("BOSS_langwang_Skill01_2", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) => Give(enemy, Silence(3f));
}

/// <summary>Gives the boss UnitSkill1006: nothing pushes him, and his attacks also hit the units around their target.</summary>
public sealed class SkillEffect1007 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        yield return At(0.36f);
        if (Sibling<UnitSkill1006>() == null)
            master.AddSkill(1006, 1);
        Commit();
    }
}

/// <summary>Smoke over the middle of the field. While the boss is in it, he dodges all ranged attacks.</summary>
public abstract class Smoke : SkillEffect
{
    const float Radius = 10f;

    protected void Hide() => On(Ev.BeforeSufferDamage, (hit, guard) =>
    {
        if (hit.damageSource == DamageSource.Attack && (hit.damageTag & (DamageTag.Far | DamageTag.Bullet)) != 0
            && BattleCore.GetDistanceContainsRadius(master, Battle.t_Center.Position) <= Radius)
            guard.dodgeExtraRate = 999;
    });

    protected Particle ShowSmoke(Vector3 at) => Show("BOSS_LizardmanShadowAssassin_Skill01", at, seconds: Endless)
        .Over(Enemies.InCircle(Battle.t_Center.Position, Radius).Area, Endless);
}

public sealed class SkillEffect1008 : Smoke
{
    protected override Steps Act()
    {
        Play(1, release: 2.5f);
        yield return At(0.01f);
        Commit();
        using var smoke = ShowSmoke(Battle.t_Center.Position);
        Hide();
        EndWithCaster();
        yield return NotYet;
    }
}

/// <summary>The boss comes out of the sand: hits and pushes nearby enemies, then leaves the smoke.</summary>
public sealed class SkillEffect1019 : Smoke
{
    protected override Targets Struck => Enemies.Within(10f);
    protected override float Warning => 1.5f;

    protected override Steps Act()
    {
        Play(2, release: 2f);
        Hide();
        ShowHit("BOSS_SandsScorpionKing_come", master);
        using var smoke = ShowSmoke(master.position);
        yield return At(Warning);
        Commit();
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(0));
            Push(enemy, WayTo(enemy), 10f, 0.5f);
        }
        EndWithCaster();
        yield return NotYet;
    }
}

/// <summary>Hits the enemies around the caster and pushes them back.</summary>
public abstract class Blast(int slot, float hit, float end, float radius, float push, float flight) : StrikeCast(slot, hit, end)
{
    protected override Targets Struck => Enemies.Within(radius);

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0));
        Push(enemy, WayTo(enemy), push, flight);
    }
}

/// <summary>Pushes the enemies before it hits them.</summary>
public sealed class SkillEffect1009() : Blast(slot: 1, hit: 0.3f, end: 1f, radius: 3f, push: 5f, flight: 0.6f)
{
    protected override void Begin() => ShowHit("xiaoguai_FireElement_come", master.position);

    protected override void Hit(BattleUnit enemy)
    {
        Push(enemy, WayTo(enemy), 5f, 0.6f);
        Strike(enemy, Pct(0));
    }
}

public sealed class SkillEffect1017() : Blast(slot: 3, hit: 0.9f, end: 1.33f, radius: 10f, push: 10f, flight: 0.6f)
{
    protected override void Begin() => ShowHit("BOSS_RollerCompactor_Come", master);
}

public sealed class SkillEffect1018() : Blast(slot: 1, hit: 1f, end: 1.33f, radius: 5f, push: 5f, flight: 0.5f)
{
    protected override void Land()
    {
        base.Land();
        ShowHit("BOSS_Hugh_come", master);
    }
}

public sealed class SkillEffect1020() : Blast(slot: 2, hit: 0.3f, end: 0.76f, radius: 10f, push: 10f, flight: 0.6f)
{
    protected override void Begin() => ShowHit("BOSS_Entrance_come", master.position, master.transform.rotation);
}

public sealed class SkillEffect1021() : Blast(slot: 3, hit: 0.75f, end: 1.8f, radius: 10f, push: 10f, flight: 0.6f)
{
    protected override void Begin() => ShowHit("BOSS_HellExecutioner_Skill01", master);
}

/// <summary>The ground burns under all enemies for as long as the boss lives.</summary>
public sealed class SkillEffect1010 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1, release: 2.5f);
        using var fire = Show("BOSS_GiantBat_come", master.position, master.transform.rotation, Endless).Over(Enemies.Area);
        yield return At(0.5f);
        Commit();
        EndWithCaster();
        while (true)
        {
            yield return After(1f);
            foreach (var enemy in Enemies.WithComing)
                Strike(enemy, Pct(0));
        }
    }
}

/// <summary>Hits and pushes nearby enemies, then burns all enemies and their wall as long as the boss lives.</summary>
public sealed class SkillEffect1022 : SkillEffect
{
    protected override Targets Struck => Enemies.Within(10f);
    protected override float Warning => 0.16f;

    protected override Steps Act()
    {
        Play(3, release: 1.33f);
        ShowHit("BOSS_Ares_Come", master);
        yield return At(Warning);
        Commit();
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(0));
            Push(enemy, WayTo(enemy), 10f, 0.6f);
        }
        using var fire = Show("BOSS_Ares_Come_1", Vector3.Zero, seconds: Endless).Over(Enemies.Area);
        EndWithCaster();
        for (var burn = Then(1f); ; burn = After(1f))
        {
            yield return burn;
            foreach (var enemy in Enemies.WithWalls.WithComing)
                Strike(enemy, Pct(1));
        }
    }
}

/// <summary>The phoenix sweeps over the field three times.</summary>
public sealed class SkillEffect1011 : SkillEffect
{
    protected override Targets Struck => Enemies.InColumn(master.position.X, 15f);

    protected override Steps Act()
    {
        Play(1);
        ShowHit("BOSS_Phoenix_come", Vector3.Zero);
        foreach (var moment in (float[])[0.5f, 1f, 1.5f])
        {
            yield return At(moment);
            foreach (var enemy in Struck)
            {
                Strike(enemy, Pct(0));
                Push(enemy, Onward, 5f, 0.3f);
            }
        }
        yield return At(2.5f);
    }
}

/// <summary>The boss stands behind a shield and only casts. When it breaks, he changes his form and gets other skills.</summary>
public sealed class SkillEffect1014 : SkillEffect
{
    const int Shield = 10141, Change = 10142;
    const float ChangeTime = 2.3f;

    protected override Steps Act()
    {
        EndWithCaster();
        var shield = Buff(Shield).For(Endless).Worth(master.MaxHP * Pct(0));
        Give(master, shield);
        Play(3, release: ChangeTime);
        while (master.IsTheBuffExist(shield))
        {
            yield return NextTick;
            // The boss neither walks nor attacks.
            if (master.actionNum is 1 or 2)
                master.actionNum = 3;
        }

        // Commit first: StopConjure cancels the boss's current cast, but must not cancel this one.
        Commit();
        master.StopConjure();
        var change = Buff(Change);
        Force(master, change);
        AtEnd(() => master.RemoveBuff(change));
        Play(4);
        master.ConjureMandatory = true;
        yield return After(ChangeTime);
        master.SetAnimatorLayer(1);
        foreach (var skill in (int[])[43, 11, 2035])
            master.AddSkill(skill, 1);
    }
}

/// <summary>A leap onto the farthest enemy.</summary>
public sealed class SkillEffect1023 : SkillEffect
{
    const float FlightTime = 0.46f;

    /// <summary>Velocity of the flight.</summary>
    Vector3 way;

    /// <summary>The enemies around the place where the boss will land.</summary>
    protected override Targets Struck =>
        Enemies.WithWalls.OffWall.InCircle(master.position + way * ((At(Warning) - age) * BattleConst.deltaTime2), 5f + master.bodyRadius);
    protected override float Warning => 0.53f;

    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        Play(2);
        if (Enemies.OffWall.Farthest(master) is not { } target)
            yield break;
        master.transform.LookAt(target.transform);
        ShowHit("BOSS_DwarfKing_Skill02", master);
        way = WayTo(target) / FlightTime;
        yield return At(0.07f);
        // The target may have moved since the cast began.
        way = WayTo(target) / FlightTime;
        for (var last = At(Warning); ;)
        {
            master.transform.position += way * BattleConst.deltaTime2;
            master.transform.LookAt(target.transform);
            if (age == last)
                break;
            yield return NextTick;
        }
        Commit();
        ShowBlow("BOSS_DwarfKing_Skill02_01");
        foreach (var enemy in Struck)
        {
            Give(enemy, Buff(Int(1)).For(Sec(2)));
            Strike(enemy, Pct(0));
        }
        yield return At(0.83f);
    }
}

/// <summary>The enemy's wall burns for the rest of the battle.</summary>
public sealed class SkillEffect1024 : SkillEffect
{
    protected override Steps Act()
    {
        master.ChangeCurrentState(UnitState.Come, -1, false);
        yield return At(2.66f);
        Commit();
        Release();
        if (Battle.GetWall(master.enemyCamp) is not { } wall)
            yield break;
        using var fire = Show("BOSS_HinoKaguTsuchi_wall", wall.position, wall.transform.rotation, Endless);
        yield return Then(1f);
        while (true)
        {
            Strike(wall, 0, plus: wall.MaxHP * Pct(0));
            yield return After(1f);
        }
    }
}

/// <summary>Empties the enemy commander's mana and burst energy, and stops his shots until his next burst, which is lost.</summary>
public sealed class SkillEffect1025 : SkillEffect
{
    protected override Steps Act()
    {
        Play(4);
        yield return At(1f);
        Commit();
        Release();
        if (Battle.GetProtagonist(master.enemyCamp) is not { } commander)
            yield break;
        (commander.BurstEnergy, commander.mana) = (0, 0);
        while (true)
        {
            StopShots(shot => shot.bulletData != null && shot.basePackage!.source == commander.theUnit);
            if (commander.inBurstMode)
                break;
            yield return NextTick;
        }
        commander.BurstEnergy = 0;
    }
}
