namespace Quillmark;

/// <summary>
/// Marks the unit at which the player's gun aims, so that he sees where the next shot goes: the first unit in the way of the last shot, or,
/// when that one has fallen, the unit nearest to the gun.
/// </summary>
sealed class Sights
{
    /// <summary>
    /// In units of the field: how near to a thing a shot counts as aimed at it, and how far beside a shot's way a unit is still hit.
    /// </summary>
    const float Meant = 2.5f, Met = 1f;

    AutoAttack? gun;
    BattleUnit? aimed;
    Vector3? shot;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>Updates the mark, once per frame.</summary>
    public void Watch()
    {
        if (Battle.protagonist.OrNull() is not { } commander || Battle.Rules.IsArena)
            return;
        if (!commander.ctrlShoot && !commander.ctrlFixAttack)
            return;
        if (gun != commander.aa)
            (gun = commander.aa).events.On(Ev.Shoot, (point, _) => shot = point);
        var now = Battle.ended ? null
            : (shot is { } point ? MeantAt(point) : null) ?? (IsThere(aimed) ? aimed : FirstOnWay(NearestTo(gun)));
        shot = null;
        AimAt(now);
    }

    void AimAt(BattleUnit? unit)
    {
        if (unit != aimed)
            Mark(aimed, false);
        Mark(aimed = unit, true);
    }

    /// <summary>Returns the point at which the gun would shoot automatically.</summary>
    static Vector3 NearestTo(AutoAttack gun) =>
        gun.GetTheNearstUnit()?.position ?? gun.theUnit.position + BattleCore.GetForwardByCamp(gun.theUnit.camp);

    static void Mark(BattleUnit? unit, bool isAimedAt)
    {
        if (unit?.modelPoints is { } model)
            model.Actor.IsAimedAt = isAimedAt;
    }

    /// <summary>Whether a unit can be aimed at. A thing that waits for a shot stays until the land removes it.</summary>
    static bool IsThere(BattleUnit? unit) => unit is { IsDead: false, modelPoints: not null } && !Battle.IsPeaceful(unit);

    BattleUnit? MeantAt(Vector3 point) => Battle.Land?.TargetAt(point, Meant) ?? FirstOnWay(point);

    BattleUnit? FirstOnWay(Vector3 point)
    {
        var from = gun!.theUnit.position;
        var ahead = Space.Normalize((point - from) with { Y = 0f });
        var (first, least) = (default(BattleUnit), float.MaxValue);
        foreach (var unit in Battle.unitList)
            if (!unit.isMyCamp && IsThere(unit) && (unit.position - from) with { Y = 0f } is var way
                && Space.Dot(way, ahead) is > 0f and var far
                && far < least && Space.Length(way - ahead * far) < unit.bodyRadius + Met)
                (first, least) = (unit, far);
        return first;
    }
}
