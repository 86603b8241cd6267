namespace Quillmark;

/// <summary>Walks about instead of marching on, and overrides what the unit's AI has chosen.</summary>
public abstract class Wanderer : UnitSkill
{
    const int Walk = 1, Stand = 3;

    protected Vector3 goal;

    public override void InitOK() => On(Ev.TimeUpdate, Stroll);

    protected abstract void Stroll();

    protected bool IsFree => master.currentState is UnitState.Idle or UnitState.Move or UnitState.Attack;
    protected bool HasArrived => Space.Length(master.position - goal) <= 1f;

    protected void GoOn() => (master.actionNum, master.Destination) = (Walk, goal);

    protected void Rest() => master.actionNum = Stand;
}

/// <summary>Walks between four points around the middle of the field, or around the place where the unit entered it.</summary>
public abstract class CornerWanderer : Wanderer
{
    readonly Vector3[] corners = new Vector3[4];

    public override void InitOK()
    {
        var (middle, ahead, behind) = Battle.Rules.IsCampaign
            ? (Battle.t_Center.Position, 15f, -5f) : (master.position, 10f, 0f);
        for (var i = 0; i < corners.Length; i++)
            corners[i] = middle + new Vector3(i < 2 ? ahead : behind, 0f, i % 2 == 0 ? 5f : -5f);
        ReIndex();
        base.InitOK();
    }

    public virtual void ReIndex() => goal = corners[Battle.RandomRange(0, corners.Length)];
}

/// <summary>Changes its goal every few seconds.</summary>
public sealed class UnitSkill11 : CornerWanderer
{
    const int Cast = 4;

    float patience;

    public override void ReIndex()
    {
        base.ReIndex();
        patience = Battle.RandomRange(0.5f, 5f);
    }

    protected override void Stroll()
    {
        patience -= BattleConst.deltaTime2;
        if (!IsFree || master.actionNum == Cast)
            return;
        if (patience <= 0f || HasArrived)
            ReIndex();
        GoOn();
    }
}

/// <summary>Fights for a while, turning from one enemy to the next, then walks for a while.</summary>
public sealed class UnitSkill210031 : CornerWanderer
{
    float rest, walk;

    public override void InitOK()
    {
        rest = Sec(0);
        base.InitOK();
    }

    protected override void Stroll()
    {
        if (rest > 0f)
        {
            rest -= BattleConst.deltaTime2;
            LookUnit();
            if (rest <= 0f)
                walk = Sec(1);
            return;
        }
        if (!IsFree)
            return;
        walk -= BattleConst.deltaTime2;
        if (walk <= 0f)
        {
            rest = Sec(0);
            Rest();
            ReIndex();
            return;
        }
        if (HasArrived)
            ReIndex();
        GoOn();
    }

    /// <summary>Turns the unit to a random enemy.</summary>
    public void LookUnit()
    {
        if (Enemies.WithWalls.WithComing.Random() is { } enemy)
            master.TargetForward = enemy.position - master.position;
    }
}

/// <summary>Stands still at first, then keeps running to random points at the edge of the field.</summary>
public sealed class UnitSkill9402 : Wanderer
{
    float stand, patience;

    public override void InitOK()
    {
        stand = Sec(0);
        base.InitOK();
    }

    protected override void Stroll()
    {
        if (stand > 0f)
        {
            if (IsFree)
                Rest();
            if ((stand -= BattleConst.deltaTime2) <= 0f)
                ReIndex();
            return;
        }
        patience -= BattleConst.deltaTime2;
        if (!IsFree)
            return;
        if (patience <= 0f || HasArrived)
            ReIndex();
        GoOn();
    }

    public void ReIndex()
    {
        var way = Space.Rotate(Space.AngleAxis(Battle.RandomRange(0, 360), Vector3.UnitY), Vector3.UnitZ);
        goal = Battle.CheckPosInTheMap(way * 100f);
        patience = Battle.RandomRange(0.5f, 3f);
    }
}

/// <summary>Swoops down, strikes, and climbs to a place in front of the gun, so that one that only fires ahead can hit it.</summary>
public sealed class UnitSkill9404 : Wanderer
{
    /// <summary>Where the next dive begins: the least and the largest distance in front of the gun, and the largest beside it.</summary>
    const float Nearest = 11f, Farthest = 17f, Aside = 4f;

    bool climbs;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (_, _, _) => Turn());
        base.InitOK();
    }

    protected override void Stroll()
    {
        climbs &= !HasArrived;
        if (climbs && IsFree)
            GoOn();
    }

    void Turn()
    {
        if (climbs || Battle.GetWall(master.enemyCamp) is not { } gunner)
            return;
        climbs = true;
        goal = Battle.CheckPosInTheMap(gunner.position
            + new Vector3(-Battle.RandomRange(Nearest, Farthest), 0f, Battle.RandomRange(-Aside, Aside)));
    }
}
