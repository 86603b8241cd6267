namespace Quillmark;

// Distances on the ground, particles, and shots at a point.
public static partial class BattleCore
{
    /// <summary>Returns the distance on the ground, without the height.</summary>
    public static float GetDistance(Vector3 p, Vector3 q)
    {
        float x = p.X - q.X, z = p.Z - q.Z;
        return MathF.Sqrt(x * x + z * z);
    }

    /// <summary>Returns the distance between two units. For a wall its nearest part counts.</summary>
    public static float GetDistance(BattleUnit unit1, BattleUnit unit2)
    {
        var battle = BattleManager.Instance;
        if (unit1 == battle.wall || unit1 == battle.wallE)
            return battle.GetTheWallDistance(unit2, unit1.camp);
        if (unit2 == battle.wall || unit2 == battle.wallE)
            return battle.GetTheWallDistance(unit1, unit2.camp);
        return GetDistance(unit1.transform.position, unit2.transform.position);
    }

    public static float GetDistance(BattleUnit unit, Vector3 point)
    {
        var battle = BattleManager.Instance;
        return unit == battle.wall || unit == battle.wallE
            ? battle.GetTheWallDistance(point, unit.camp) : GetDistance(unit.transform.position, point);
    }

    /// <summary>Returns the distance from edge to edge; below 0 when the units overlap.</summary>
    public static float GetDistanceContainsRadius(BattleUnit unit1, BattleUnit unit2) =>
        GetDistance(unit1, unit2) - unit1.bodyRadius - unit2.bodyRadius;

    public static float GetDistanceContainsRadius(BattleUnit unit, Vector3 point) => GetDistance(unit, point) - unit.bodyRadius;

    /// <summary>A point far behind the target, as seen from the source.</summary>
    public static Vector3 GetTargetPosByTwoPoint(Vector3 source, Vector3 target) => source + Ground(target - source) * 100f;

    public static Vector3 GetForwardByCamp(int camp) => camp switch
    {
        1 => -Vector3.UnitX,
        2 => Vector3.UnitX,
        _ => Vector3.Zero,
    };

    public static bool IsBetweenTwoNum(float value, float num1, float num2) =>
        Math.Min(num1, num2) <= value && value <= Math.Max(num1, num2);

    /// <summary>
    /// Whether a line crosses the wall within the wall's length. A line at right angles to the wall counts from any distance.
    /// </summary>
    public static bool IsTheLineCutWall(Vector3 wallPos, Vector3 linePos1, Vector3 linePos2)
    {
        var slope = (linePos1.Z - linePos2.Z) / (linePos1.X - linePos2.X);
        var z = linePos1.Z + slope * (wallPos.X - linePos1.X);
        return IsBetweenTwoNum(z, linePos1.Z, linePos2.Z)
            && IsBetweenTwoNum(z, wallPos.Z - BattleConst.WallLength, wallPos.Z + BattleConst.WallLength);
    }

    /// <summary>Returns the point on the ground under a point of the screen; the origin when there is none.</summary>
    public static Vector3 ScreenToBattlePoint(Vector3 screenPos) =>
        Camera.Main is { } camera && Physics.RayCast(camera.ScreenRay(new Vector2(screenPos.X, screenPos.Y)), 999f) is { } hit
            ? hit.Point : Vector3.Zero;

    /// <summary>Returns the factor on the time of an attack: a bonus of 1 halves it, a malus of -1 doubles it.</summary>
    public static double TranslateAttackSpeedToScale(double speedAppend) => speedAppend >= 0 ? 1 / (1 + speedAppend) : 1 - speedAppend;

    /// <summary>Seconds and hundredths: 12'34".</summary>
    public static string GetTimeStringBySec(float time)
    {
        time = Math.Max(time, 0f);
        var seconds = (int)MathF.Floor(time);
        return $"{seconds}'{(int)MathF.Floor((time - seconds) * 1000f) / 10:00}\"";
    }

    /// <summary>Shows a particle effect for some battle seconds; with 0 or less it stays until it is deleted.</summary>
    public static Particle ShowParticle(string path, Vector3 position, Quaternion rotation, float deleteTime)
    {
        var particle = new Particle(path, deleteTime);
        var place = particle.gameObject.Transform;
        (place.Position, place.Rotation, place.LocalScale) = (position, rotation, Vector3.One);
        return Begin(particle);
    }

    /// <summary>Shows a particle effect on a model's socket. It ends with the model, if not before.</summary>
    public static Particle ShowParticle(string path, ModelPoints modelpos, Transform socket, float deleteTime)
    {
        var particle = new Particle(path, deleteTime);
        var place = particle.gameObject.Transform;
        place.SetParent(socket, keepWorld: false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        modelpos.AddParticle(particle);
        return Begin(particle);
    }

    public static Particle ShowParticle(string path, ModelPoints modelpos, SocketName socket, float deleteTime) =>
        ShowParticle(path, modelpos, modelpos.GetSocket(socket), deleteTime);

    // For scripts, which use the scene object of a particle effect.

    public static SceneObject AttachParticleToWorldPos(string path, Vector3 position, Quaternion rotation, float deleteTime) =>
        ShowParticle(path, position, rotation, deleteTime).gameObject;

    public static SceneObject AttachParticleToUnit(string path, ModelPoints modelpos, Transform socket, float deleteTime) =>
        ShowParticle(path, modelpos, socket, deleteTime).gameObject;

    public static SceneObject AttachParticleToUnit(string path, ModelPoints modelpos, SocketName socket, float deleteTime) =>
        ShowParticle(path, modelpos, socket, deleteTime).gameObject;

    public static SceneObject AttachParticleToUnit(string path, ModelPoints modelpos, string socket, float deleteTime) =>
        ShowParticle(path, modelpos, modelpos.GetSocket(socket), deleteTime).gameObject;

    public static Projectile CreateProjectile(string path, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (GameData.onlyLogic || !AppConst.showBullet)
            path = AppConst.EmptyGo;
        var thing = BattlePool.Take(path);
        (thing.Transform.Position, thing.Transform.Rotation, thing.Transform.LocalScale) = (position, rotation, scale);
        thing.Active = true;
        return new Projectile(thing) { poolPath = path };
    }

    /// <summary>Fires a volley, spread to both sides. Counts down bulletData.repeatTime, so the caller must pass a copy.</summary>
    public static void ShootAtPoint(Vector3 point, BattleUnit unit, BulletData bulletData)
    {
        if (unit.currentState == UnitState.Dead)
            return;
        BattleScripts.PlayZiDanBiu();
        var from = unit.transform.position;
        var way = point - from;
        way.Y = 0f;
        var isOdd = bulletData.scatterNum % 2 == 1;
        var step = bulletData.extraForce != 0f ? 20f : 10f;
        for (var i = 0; i < bulletData.scatterNum; i++)
        {
            var k = isOdd ? i + 1 : i;
            var aside = (isOdd ? 0f : 0.5f) + k / 2;
            var side = k % 2 == 1 ? 1f : -1f;
            var aim = from + Space.Rotate(Space.AngleAxis(side * step * aside, Vector3.UnitY), way);
            CreateBulletAtPoint(aim, unit, bulletData, -side * aside * bulletData.extraForce);
        }
        if (--bulletData.repeatTime > 0)
            BattleTimerManager.Instance.SetTimer(
                new ActionTI<Vector3, BattleUnit, BulletData>(0.1f, ShootAtPoint, point, unit, bulletData));
    }

    public static void CreateBulletAtPoint(Vector3 point, BattleUnit unit, BulletData bulletData, float extraForce)
    {
        var ahead = Ground(point - unit.transform.position);
        var hit = new DamagePackage(unit);
        hit.damageTag |= DamageTag.Bullet;
        hit.damageNum *= bulletData.damagePct * 0.01;
        var start = unit.positionMid + ahead * 4f;
        var bullet = CreateProjectile(AppConst.ParticlePrefabPath + bulletData.bulletParticle, start, Space.LookRotation(ahead),
            new Vector3(bulletData.scale));
        if (!GameData.onlyLogic)
            foreach (var system in bullet.gameObject.GetAllInChildren<ParticleSystem>())
                system.Gunner = unit.modelPoints?.Figure;
        var aim = unit.transform.position + ahead * BattleConst.NormalBulletFlyDistance;
        bullet.Init(new Vector3(aim.X, start.Y, aim.Z), hit, bulletData.speed, false, "",
            GetBulletHitParticleName(bulletData.bulletParticle), null);
        bullet.SetBulletEffect(bulletData, extraForce);
        BattleManager.Instance.AddBullet(bullet);
    }

    static Particle Begin(Particle particle)
    {
        particle.gameObject.Active = true;
        BattleManager.Instance.AddParticle(particle);
        return particle;
    }

    static Vector3 Ground(Vector3 way) => Space.Normalize(way with { Y = 0f });
}
