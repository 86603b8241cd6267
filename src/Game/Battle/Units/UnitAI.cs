namespace Quillmark;

/// <summary>
/// A unit's mind. Once per tick it answers what to do, and sets target, destination or skill for it.
/// </summary>
public partial class UnitAIController
{
    public const int Nothing = 0, Move = 1, Attack = 2, Idle = 3, Cast = 4;

    /// <summary>Whom it leads. Scripts know him by this name; <see cref="Unit"/> says it better.</summary>
    public BattleUnit target;

    public BattleUnit Unit => target;

    protected static BattleManager Battle => BattleManager.Instance;

    public UnitAIController Init(BattleUnit unit)
    {
        target = unit;
        return this;
    }

    public virtual int JudgeAction() => Nothing;

    /// <summary>Who has just come walks towards the wall, if there is one.</summary>
    protected int ComeIn()
    {
        if (Battle.GetWall(Unit.enemyCamp) != null)
            Unit.Destination = Battle.GetTheWallPos(Unit, Unit.enemyCamp);
        return Move;
    }

    /// <summary>What he would do; he waits instead if he had to leave his place for it.</summary>
    protected int OnTheSpot(int action) =>
        action == Move || action == Attack && !Unit.IsTargetInAttackRange(Unit.targetUnit!) ? Idle : action;

    protected bool HasSkillToCast() => (Unit.conjureUnitSkill = Unit.CheckUseSkills()) != null;

    /// <summary>
    /// Whoever can cast does, and who is busy stays with his target while it is worth it; a healer leaves a friend who is whole again.
    /// </summary>
    protected bool IsBusy(out int action)
    {
        action = HasSkillToCast() ? Cast : Unit.currentState == UnitState.Attack ? Attack : Nothing;
        return action == Cast || Unit.currentState is not (UnitState.Idle or UnitState.Move)
            && Unit.targetUnit is { IsDead: false, WuDi: false } other && (other.camp != Unit.camp || other.HP < other.MaxHP);
    }

    /// <summary>Healers look for a hurt friend first, but not on the wall.</summary>
    protected BattleUnit? Search() =>
        Unit.YiSha && Battle.SearchTeammate(Unit) is { onWall: false } friend ? friend : Battle.SearchEnemy(Unit);
}

/// <summary>For guns, puppets and those whom skills lead.</summary>
public sealed class FoolishAI : UnitAIController;

/// <summary>The player's units: they fight near their post and go back to it.</summary>
public sealed class NormalHeroAI : UnitAIController
{
    public override int JudgeAction()
    {
        var unit = Unit;
        if (unit.prepareing)
            return Nothing;
        if (IsBusy(out var action))
            return action;
        if (!unit.needGoBack && Search() is { } found)
            unit.targetUnit = found;
        else if (unit.targetUnit is not { IsDead: false, WuDi: false })
            return unit.needGoBack ? GoTo(unit, unit.backPos) : Idle;
        return Attack;
    }

    /// <summary>There he stands as he did at first.</summary>
    public static int GoTo(BattleUnit unit, Vector3 post)
    {
        if (BattleCore.GetDistance(unit.transform.position, post) > BattleConst.distancePerMapNode)
        {
            unit.Destination = post;
            return Move;
        }
        unit.TargetForward = unit.backForward;
        return Idle;
    }
}

/// <summary>Monsters: they march on the wall and fight what they meet.</summary>
public sealed class NormalEnemyAI : UnitAIController
{
    public override int JudgeAction()
    {
        var unit = Unit;
        if (unit.prepareing)
            return ComeIn();
        if (IsBusy(out var action))
            return action;
        if (unit.Assault)
            unit.targetUnit = Battle.wall;
        else if (Search() is { } found)
            unit.targetUnit = found;
        else if (unit.targetUnit is not { IsDead: false, WuDi: false })
            unit.targetUnit = Battle.wall;
        return unit.targetUnit != null ? Attack : Idle;
    }
}

/// <summary>Both teams of an arena.</summary>
public sealed class HeroBattleAI : UnitAIController
{
    public override int JudgeAction()
    {
        var unit = Unit;
        if (unit.prepareing)
            return Nothing;
        if (IsBusy(out var action))
            return action;
        if (Search() is { } found)
        {
            // An invincible friend can be healed, too.
            unit.targetUnit = found;
            return Attack;
        }
        return unit.targetUnit is { IsDead: false, WuDi: false } ? Attack : Idle;
    }
}

/// <summary>Hunted monsters: they cross the field and never attack.</summary>
public sealed partial class HuntEnemyAI : UnitAIController
{
    public override int JudgeAction()
    {
        if (HasSkillToCast())
            return Cast;
        var edge = Unit.backPos.Z > Battle.centerPosition.Z ? Battle.minPosition.Z : Battle.maxPosition.Z;
        Unit.Destination = Unit.transform.position with { Z = edge };
        return Move;
    }
}
