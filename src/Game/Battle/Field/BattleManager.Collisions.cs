namespace Quillmark;

// Bodies on the field: shots that touch units, units that push each other apart, fly up, and stay on the map. Heights don't count.
public sealed partial class BattleManager
{
    /// <summary>Force that pushes two bodies apart, per unit of length that they overlap.</summary>
    const float PushPerOverlap = 10f;

    public float MaxSteeringForce = 20f, MinSteeringForce = 5f;

    /// <summary>A shot hits at most one new unit per tick.</summary>
    public void UpdateBulletCollide()
    {
        for (var i = bulletList.Count - 1; i >= 0; i--)
        {
            if (i >= bulletList.Count)
                continue;
            var bullet = bulletList[i];
            if (bullet.destroyed || Touches(bullet))
                bulletList.Remove(bullet);
        }
    }

    public void DoUnitsCollisionRejection()
    {
        SeparateUnits();
        foreach (var unit in unitList)
        {
            if (unit.unitType != UnitType.Building && unit != boss)
                PushUnit(unit);
            if (unit.eForceExistTime <= 0f)
                continue;
            unit.eForceExistTime -= BattleConst.deltaTime1;
            if (unit.eForceExistTime <= 0f)
                (unit.eForceExistTime, unit.externalForce) = (0f, Vector3.Zero);
        }
    }

    public void DoUnitsHitFly()
    {
        foreach (var unit in unitList)
        {
            if (unit.unitType == UnitType.Building || unit == boss)
                continue;
            ref var place = ref unit.transform.position;
            place.Y += unit.hitFlySpeed * BattleConst.deltaTime1;
            unit.hitFlySpeed += BattleConst.gravity * BattleConst.deltaTime1;
            if (place.Y >= unit.groundY)
                continue;
            place.Y = unit.groundY;
            unit.hitFlySpeed = Math.Max(unit.hitFlySpeed, 0f);
        }
    }

    public void CheckUnitsInTheMap()
    {
        foreach (var unit in unitList)
            if (unit != leftHero && unit != rightHero && unit != wall && unit != wallE && unit.currentState != UnitState.Come)
                CheckUnitInTheMap(unit, true);
    }

    /// <summary>Makes entering units targets once they have crossed the line. The player's own units never have to.</summary>
    public void CheckUnitOverLine()
    {
        for (var i = unitList.Count - 1; i >= 0; i--)
        {
            var unit = unitList[i];
            if (!unit.prepareing || unit.currentState == UnitState.Come && !unit.needCheckWhenComing)
                continue;
            if (!Rules.ScattersDebut)
            {
                unit.prepareing = false;
                continue;
            }
            var line = t_InScreenLine.Position.X - Rules.SightAhead;
            if (!unit.isMyCamp && unit.transform.position.X <= line)
                continue;
            unit.prepareing = false;
            if (unit == boss)
            {
                startTiming = true;
                HoldCannon(false);
            }
            if (Rules.IsCampaign && unit.camp != myCamp)
                BattleScripts.CheckMonsterNew(unit.armyID);
        }
    }

    /// <summary>Keeps a unit on the map. Without checkBottom it may leave the map past the player's wall.</summary>
    public void CheckUnitInTheMap(BattleUnit unit, bool checkBottom)
    {
        ref var place = ref unit.transform.position;
        place.X = Math.Clamp(place.X, minPosition.X, checkBottom ? maxPosition.X : float.MaxValue);
        place.Z = Math.Clamp(place.Z, minPosition.Z, maxPosition.Z);
    }

    /// <summary>Returns a point on the map: a point outside is moved toward the centre, onto the edge.</summary>
    public Vector3 CheckPosInTheMap(Vector3 pos)
    {
        if (pos.X >= minPosition.X && pos.X <= maxPosition.X && pos.Z >= minPosition.Z && pos.Z <= maxPosition.Z)
            return pos;
        var way = pos - centerPosition;
        var flatness = way.Z == 0f ? float.MaxValue : MathF.Abs(way.X / way.Z);
        if (flatness > BattleConst.mapXYRatio)
            return centerPosition + way * (((way.X > 0f ? maxPosition.X : minPosition.X) - centerPosition.X) / way.X);
        return centerPosition + way * (((way.Z > 0f ? maxPosition.Z : minPosition.Z) - centerPosition.Z) / way.Z);
    }

    /// <summary>Lets a bullet hit the enemy units that it touches. Returns true when the bullet is spent.</summary>
    bool Touches(Projectile bullet)
    {
        // A bullet without a package has no side and hits nobody.
        if (bullet.basePackage is not { source.camp: var camp })
            return false;
        for (var i = 0; i < unitList.Count; i++)
        {
            var unit = unitList[i];
            if (unit.prepareing || unit.camp == camp)
                continue;
            if (bullet.CheckBulletHit(unit, out var hited))
                return true;
            if (hited)
                return false;
        }
        return false;
    }

    /// <summary>
    /// Position, radius and list index of all units that push each other. All pairs are compared, so the data lies side by side in memory.
    /// </summary>
    (float X, float Z, float Radius, int Unit)[] bodies = new (float, float, float, int)[64];

    void SeparateUnits()
    {
        var count = 0;
        if (bodies.Length < unitList.Count)
            Array.Resize(ref bodies, 2 * unitList.Count);
        for (var i = 0; i < unitList.Count; i++)
        {
            var unit = unitList[i];
            unit.steeringForce = Vector3.Zero;
            if (!unit.canFly && unit.currentState != UnitState.Come)
                bodies[count++] = (unit.transform.position.X, unit.transform.position.Z, unit.bodyRadius, i);
        }
        var standing = bodies.AsSpan(0, count);
        for (var i = 0; i < standing.Length; i++)
        {
            var one = standing[i];
            foreach (ref readonly var other in standing[(i + 1)..])
            {
                float reach = one.Radius + other.Radius, x = one.X - other.X, z = one.Z - other.Z;
                // Most pairs are far apart: skip the square root for them.
                if (MathF.Abs(x) >= reach || MathF.Abs(z) >= reach)
                    continue;
                var distance = MathF.Sqrt(x * x + z * z);
                var overlap = reach - distance;
                if (overlap <= 0f)
                    continue;
                var away = distance == 0f ? Vector3.UnitZ : Space.Normalize(new Vector3(x, 0f, z));
                var push = away * overlap * PushPerOverlap;
                unitList[one.Unit].steeringForce += push;
                unitList[other.Unit].steeringForce -= push;
            }
        }
    }

    void PushUnit(BattleUnit unit)
    {
        var force = unit.steeringForce + unit.externalForce;
        if (force == Vector3.Zero)
            return;
        if (Space.Length(force) < MinSteeringForce)
            force = Space.Normalize(force) * MinSteeringForce;
        if (Space.Length(force) > MaxSteeringForce)
            force = Space.Normalize(force) * MaxSteeringForce;
        unit.transform.position += force * BattleConst.deltaTime1;
    }
}
