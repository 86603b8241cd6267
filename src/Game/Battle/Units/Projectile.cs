namespace Quillmark;

/// <summary>
/// A flying object: a missile that follows a unit and delivers its package on arrival, or a bullet that flies toward a point and hits the
/// units that it touches. It moves once per tick; its scene object follows once per frame.
/// </summary>
public sealed class Projectile
{
    const float ParticleTime = 0.5f;

    public SceneObject gameObject;
    public TransformPRS transform;
    public float moveSpeed;
    public BasePackage? basePackage;

    /// <summary>The target that it follows; null when it flies toward a point.</summary>
    public TransformPRS? target;
    public BattleUnit? targetUnit;
    public string? endParticle, hitParticle;

    /// <summary>Called once when the projectile ends.</summary>
    public Action? action;

    /// <summary>Whether the scene object is destroyed in the end instead of going back to the pool.</summary>
    public bool destroyGO;
    public string? poolPath;
    public BulletData? bulletData;

    /// <summary>Seconds until the bullet turns back, and the point to which it returns.</summary>
    public float backTime;
    public Vector3 backPos;

    /// <summary>Hits so far, and hits allowed. With 0 or less the bullet can hit any number of units.</summary>
    public int hitedTimes, canHitTimes = 1;
    public List<BattleUnit> hitedList = [];
    public float accTimeForShake;
    public bool haveSecondV;

    /// <summary>Degrees per tick by which the course bends.</summary>
    public Vector3 secondVelocity;
    public Vector3 losePosition;

    /// <summary>Whether it flies toward a point.</summary>
    public bool losed;
    public bool Stop, destroyed, needRemove;

    /// <summary>This tick's goal and movement, and the distance to the goal before it.</summary>
    public Vector3 tempPos, moveOnce;
    public float distance;

    public Projectile(SceneObject thing)
    {
        gameObject = thing;
        transform = new TransformPRS(thing.Transform);
        Battle.AddProjectile(this);
    }

    static BattleManager Battle => BattleManager.Instance;

    public void Init(BattleUnit unit, BasePackage? package, float speed, bool arriveDestroy, string? endParticle, string? hitParticle,
        Action? action) =>
        Init(unit, unit.transform, package, speed, arriveDestroy, endParticle, hitParticle, action);

    public void Init(BattleUnit unit, TransformPRS aim, BasePackage? package, float speed, bool arriveDestroy, string? endParticle,
        string? hitParticle, Action? action)
    {
        (target, targetUnit, losed) = (aim, unit, false);
        Load(package, endParticle, hitParticle);
        Start(aim.position, speed, arriveDestroy, action);
    }

    public void Init(Vector3 point, float speed, bool arriveDestroy, Action? action)
    {
        (losePosition, losed) = (point, true);
        Start(point, speed, arriveDestroy, action);
    }

    public void Init(Vector3 point, BasePackage package, float speed, bool arriveDestroy, string? endParticle, string? hitParticle,
        Action? action)
    {
        Load(package, endParticle, hitParticle);
        Init(point, speed, arriveDestroy, action);
    }

    /// <summary>Makes the projectile a bullet.</summary>
    public void SetBulletEffect(BulletData bulletData, float extraForce)
    {
        this.bulletData = bulletData;
        (hitedTimes, canHitTimes) = (0, bulletData.trigger?.num ?? 1);
        (backTime, backPos, accTimeForShake) = (bulletData.backDistance / bulletData.speed, transform.position, bulletData.autoTriggerTime);
        if (extraForce != 0f)
            (haveSecondV, secondVelocity) = (true, new Vector3(0f, extraForce, 0f));
    }

    /// <summary>Moves the projectile by one tick.</summary>
    public void TimeUpdate()
    {
        if (Stop)
            return;
        if (!losed && target == null)
        {
            Arrived();
            return;
        }
        tempPos = Goal();
        var way = tempPos - transform.position;
        distance = Space.Length(way);
        transform.rotation = Space.LookRotation(way);
        var step = moveSpeed * BattleConst.deltaTime1;
        if (step >= distance)
        {
            moveOnce = way;
            transform.position = tempPos;
            Arrived();
            return;
        }
        transform.position += moveOnce = Space.Normalize(way) * step;
        if (Countdown.Ends(ref accTimeForShake, BattleConst.deltaTime1))
        {
            accTimeForShake = bulletData!.autoTriggerTime;
            needRemove = BulletHited(null);
        }
        if (Countdown.Ends(ref backTime, BattleConst.deltaTime1))
        {
            losePosition = backPos;
            hitedList.Clear();
        }
    }

    public void UpdateBehaivour()
    {
        if (!destroyed && gameObject.Exists())
            (gameObject.Transform.Position, gameObject.Transform.Rotation, gameObject.Transform.LocalScale) =
                (transform.position, transform.rotation, transform.localScale);
    }

    /// <summary>
    /// Lets the bullet hit a unit that it touches. Returns true when the bullet is spent; with hited it hits nothing else in this tick.
    /// </summary>
    public bool CheckBulletHit(BattleUnit unit, out bool hited)
    {
        hited = false;
        if (bulletData is not { } data)
            return false;
        if (data.autoTriggerTime > 0f)
        {
            hited = true;
            return needRemove;
        }
        var reach = unit.bodyRadius + data.radius;
        // Skip units that are far away. A wall can be touched far from its position.
        if (unit != Battle.wall && unit != Battle.wallE)
        {
            float x = unit.transform.position.X - transform.position.X, z = unit.transform.position.Z - transform.position.Z;
            if (x > reach || -x > reach || z > reach || -z > reach)
                return false;
        }
        if (BattleCore.GetDistance(unit, transform.position) > reach || hitedList.Contains(unit))
            return false;
        hited = true;
        return BulletHited(unit);
    }

    /// <summary>Applies one hit to a unit, or in place. Returns true when the bullet is spent.</summary>
    public bool BulletHited(BattleUnit? unit)
    {
        var data = bulletData!;
        var hit = basePackage as DamagePackage;
        hitedTimes++;
        if (unit != null)
        {
            hitedList.Add(unit);
            if (basePackage != null)
                BattleCore.HandlePackage(unit, basePackage);
            AddBulletBuff(unit);
            ShowParticle(hitParticle);
        }
        if (hit is not { bulletLoseEffect: true })
        {
            if (data.explore is { } blast)
                Explode(data, blast, hit);
            if (data.split != null)
                CreateExploreScatterBullets();
            var isSpent = canHitTimes > 0 && hitedTimes >= canHitTimes;
            if (unit is not { Barrier: true } && !isSpent)
            {
                FlyOn(data, hit);
                return false;
            }
        }
        ShowParticle(endParticle);
        DestroySelf();
        return true;
    }

    public void AddBulletBuff(BattleUnit unit)
    {
        if (bulletData?.buff is { } buff && buff.buffAddRate > Battle.RandomRange(0f, 1f))
            unit.AddBuff(SingleBuff.Get(buff.buffId, basePackage?.source, buff.buffLayer, buff.duration), false);
    }

    /// <summary>Creates the bullets of a split: evenly in all directions, the first straight ahead.</summary>
    public void CreateExploreScatterBullets()
    {
        if (bulletData?.split is not { } split || basePackage is not DamagePackage hit)
            return;
        for (var i = 0; i < split.num; i++)
        {
            var direction = Space.Normalize(Space.Rotate(Space.FromEuler(0f, i * 360f / split.num, 0f), transform.forward));
            var (data, particle) = split.id == 0 ? (Fragment(bulletData), hitParticle) : Child(split.id);
            if (data == null)
                return;
            var part = new DamagePackage(hit);
            part.AdjustDamagePct(split.damagePct);
            var child = BattleCore.CreateProjectile(AppConst.ParticlePrefabPath + data.bulletParticle, transform.position,
                Space.LookRotation(direction), new Vector3(data.scale));
            child.Init(transform.position + direction * 100f, part, data.speed, false, null, particle, null);
            child.SetBulletEffect(data, data.extraForce);
            Battle.AddBullet(child);
        }
    }

    /// <summary>Ends the flight. The unit that the projectile followed receives the package.</summary>
    public void Arrived()
    {
        if (!losed && target != null && targetUnit != null && basePackage != null)
            BattleCore.HandlePackage(targetUnit, basePackage);
        ShowParticle(endParticle);
        if (!losed)
            ShowParticle(hitParticle);
        DestroySelf();
    }

    /// <summary>Removes the projectile without effect.</summary>
    public void BeEliminated()
    {
        if (destroyed)
            return;
        (basePackage, target, losed) = (null, null, true);
        ShowParticle(endParticle);
        DestroySelf();
    }

    public void DestroySelf()
    {
        if (destroyed)
            return;
        // Move the scene object now: another projectile may go on with it from here.
        UpdateBehaivour();
        destroyed = true;
        action?.Invoke();
        if (destroyGO)
            gameObject.Destroy();
        else if (poolPath != null)
            BattlePool.Return(gameObject);
    }

    /// <summary>Returns the data of a fragment: half as big as its parent, and without special effects.</summary>
    static BulletData Fragment(BulletData parent)
    {
        var data = parent.Clone();
        (data.backDistance, data.repeatTime, data.scatterNum, data.autoTriggerTime) = (-1f, 1, 1, -1f);
        (data.trigger, data.explore, data.split, data.buff) = (new BulletTrigger(0, 1, 0), null, null, null);
        (data.extraForce, data.radius, data.scale) = (0f, 1f, parent.scale / 2f);
        return data;
    }

    static (BulletData?, string?) Child(int id) =>
        BattleCore.GetBulletData(id, 1) is { } data ? (data, BattleCore.GetBulletHitParticleName(data.bulletParticle)) : (null, null);

    void Load(BasePackage? package, string? endParticle, string? hitParticle)
    {
        (basePackage, this.endParticle, this.hitParticle) = (package, endParticle, hitParticle);
        if (package != null)
            package.parentT = transform;
    }

    void Start(Vector3 toward, float speed, bool arriveDestroy, Action? action)
    {
        (moveSpeed, destroyGO, this.action, Stop) = (speed, arriveDestroy, action, false);
        transform.LookAt(toward);
    }

    Vector3 Goal()
    {
        if (losed)
        {
            if (haveSecondV)
                losePosition = transform.position + Space.Rotate(Space.FromEuler(secondVelocity), losePosition - transform.position);
            return losePosition;
        }
        var middle = target!.TransformPoint(BattleConst.midPosOffset);
        // The target has died: fly to its last place and deliver nothing.
        if (targetUnit is null or { IsDead: true })
            (losePosition, losed, target) = (middle, true, null);
        return middle;
    }

    void Explode(BulletData data, BulletExplore blast, DamagePackage? hit)
    {
        BattleCore.ShowParticle(data.exploreParticle, transform.position, transform.rotation, ParticleTime);
        if (hit == null || blast.type is < 0 or > 2)
            return;
        var range = data.radius + blast.range;
        var (aim, shape, length) = blast.type switch
        {
            0 => (transform.position, MarkerType.Circle, 100f),
            1 => (transform.TransformPoint(Vector3.UnitZ), MarkerType.Sector, blast.range2),
            _ => (transform.TransformPoint(Vector3.UnitZ), MarkerType.Direction, blast.range2),
        };
        var enemy = hit.source.enemyCamp;
        foreach (var unit in Battle.GetInRangesUnitByMarker(enemy, aim, range, shape, transform.position, length, false, false))
        {
            var part = new DamagePackage(hit);
            part.AdjustDamagePct(blast.damagePct);
            BattleCore.HandlePackage(unit, part);
            AddBulletBuff(unit);
        }
    }

    void FlyOn(BulletData data, DamagePackage? hit)
    {
        if (data.trigger is not { } trigger)
            return;
        if (hit != null)
        {
            var next = new DamagePackage(hit);
            next.AdjustDamagePct(1 - trigger.damageReduce);
            basePackage = next;
        }
        if (trigger.type != 1 || basePackage == null)
            return;
        var (nearest, distance) = (default(BattleUnit), float.MaxValue);
        foreach (var unit in Battle.GetUnitsByCamp(basePackage.source.enemyCamp, true, true, false))
            if (!hitedList.Contains(unit) && Space.Length(unit.transform.position - transform.position) is var near && near < distance)
                (nearest, distance) = (unit, near);
        if (nearest != null)
            losePosition = transform.position + Space.Normalize((nearest.transform.position - transform.position) with { Y = 0f }) * 200f;
    }

    void ShowParticle(string? particle)
    {
        if (AppConst.showBullet && !string.IsNullOrEmpty(particle))
            BattleCore.ShowParticle(particle, transform.position, transform.rotation, ParticleTime);
    }
}
