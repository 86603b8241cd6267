namespace Quillmark.Battle.Tests;

public class ShotTests
{
    readonly TestField field = new();
    readonly BattleUnit shooter;

    public ShotTests() => shooter = field.Add(1, 20f);

    static BulletData Bullet(int type = 2, int num = 1, double reduce = 0) =>
        new() { bulletParticle = "shot", scale = 1f, speed = 50f, trigger = new BulletTrigger(type, num, reduce) };

    void Shoot(BulletData bullet, float z = 0f) => BattleCore.ShootAtPoint(new Vector3(-20f, 0f, z), shooter, bullet);

    [Fact]
    public void APiercingBulletLosesStrength()
    {
        var row = new[] { 10f, 5f, 0f, -5f }.Select(x => field.Add(2, x)).ToList();
        Shoot(Bullet(num: 3, reduce: 0.2));
        field.Until(() => field.Battle.bulletList.Count == 0);
        Assert.Equal([900, 920, 936, 1000], row.Select(static unit => Math.Round(unit.HP)));
    }

    [Fact]
    public void ABouncingBulletSeeksAnEnemyThatItHasntHit()
    {
        var (near, aside) = (field.Add(2, 10f), field.Add(2, 9f, 8f));
        Shoot(Bullet(type: 1, num: 2));
        field.Until(() => field.Battle.bulletList.Count == 0);
        Assert.Equal((900, 900), (near.HP, aside.HP));
    }

    [Fact]
    public void ABulletExplodesAndSplitsIntoSplinters()
    {
        var (hit, beside, far) = (field.Add(2, 10f), field.Add(2, 10f, 3f), field.Add(2, -10f));
        var bullet = Bullet();
        (bullet.explore, bullet.split) = (new BulletExplore(3f, 0.5, 0f, 0), new BulletSplit(4, 0.1, 0));
        Shoot(bullet);
        field.Until(() => field.Battle.allProjectileList.Count >= 4);
        Assert.Equal((850, 950, 1000), (hit.HP, beside.HP, far.HP));
        // The first splinter flies straight on.
        field.Until(() => field.Battle.allProjectileList.Count == 0);
        Assert.Equal(990, far.HP);
    }

    [Fact]
    public void AReturningBulletHitsTwice()
    {
        var target = field.Add(2, 12f);
        var bullet = Bullet(num: 0);
        bullet.backDistance = 15f;
        Shoot(bullet);
        field.Until(() => field.Battle.bulletList.Count == 0);
        Assert.Equal(800, target.HP);
    }

    [Fact]
    public void APulsingBulletHitsInPlaceAndPassesThrough()
    {
        var (beside, ahead) = (field.Add(2, 12f, 4f), field.Add(2, -1f));
        var bullet = Bullet(num: 4);
        (bullet.speed, bullet.autoTriggerTime, bullet.explore) = (10f, 0.5f, new BulletExplore(3f, 1, 0f, 0));
        Shoot(bullet);
        // It triggers every 13th tick, four times.
        Assert.Equal(52, field.Until(() => field.Battle.bulletList.Count == 0));
        Assert.Equal((900, 800), (beside.HP, ahead.HP));
    }

    [Fact]
    public void ABarrierStopsAPiercingBullet()
    {
        var (guard, behind) = (field.Add(2, 10f), field.Add(2, 5f));
        guard.events.On(Ev.Barrier, static _ => true);
        field.Ticks(1);
        Shoot(Bullet(num: 0));
        field.Until(() => field.Battle.bulletList.Count == 0);
        Assert.Equal((900, 1000), (guard.HP, behind.HP));
    }

    [Fact]
    public void VolleysFanOutAndRepeat()
    {
        var bullet = Bullet();
        (bullet.scatterNum, bullet.repeatTime) = (3, 2);
        Shoot(bullet);
        var angles = field.Battle.bulletList
            .Select(static shot => MathF.Round(Space.Angle(-Vector3.UnitX, shot.transform.forward with { Y = 0f })));
        Assert.Equal([0, 10, 10], angles);
        Assert.Equal(3, field.Until(() => field.Battle.bulletList.Count == 6));
        Assert.Equal(0, bullet.repeatTime);
    }

    [Fact]
    public void AMissileWhoseTargetDiesDealsNoDamage()
    {
        var target = field.Add(2, -5f);
        var ends = 0;
        shooter.CreateAttackProjectile(target, new DamagePackage(shooter), "shot", null, () => ends++);
        field.Ticks(2);
        target.KillDirectly(shooter, false, true, false);
        field.Until(() => field.Battle.allProjectileList.Count == 0);
        Assert.Equal((1, 0), (ends, shooter.record.causeDamageTotal));
    }

    [Fact]
    public void AnEliminatedShotEndsOnce()
    {
        var ends = 0;
        shooter.CreateAttackProjectile(field.Add(2), new DamagePackage(shooter), "shot", null, () => ends++);
        var shot = field.Battle.allProjectileList[0];
        shot.BeEliminated();
        shot.BeEliminated();
        shot.DestroySelf();
        Assert.Equal(1, ends);
    }
}
