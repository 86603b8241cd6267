namespace Quillmark;

/// <summary>The AI of a unit. Once per tick it returns the next action and sets its target, destination or skill.</summary>
public partial class UnitAIController
{
    public const int Nothing = 0, Move = 1, Attack = 2, Idle = 3, Cast = 4;

    /// <summary>The controlled unit. Scripts use this name; for C# <see cref="Unit"/> is clearer.</summary>
    public BattleUnit target;

    public BattleUnit Unit => target;

    protected static BattleManager Battle => BattleManager.Instance;

    public UnitAIController Init(BattleUnit unit)
    {
        target = unit;
        return this;
    }

    public virtual int JudgeAction() => Nothing;

    /// <summary>Sends a unit that is still entering toward the wall, if there is one.</summary>
    protected int ComeIn()
    {
        if (Battle.GetWall(Unit.enemyCamp) != null)
            Unit.Destination = Battle.GetTheWallPos(Unit, Unit.enemyCamp);
        return Move;
    }

    /// <summary>Returns the action, or Idle when the unit would have to leave its place for it.</summary>
    protected int OnTheSpot(int action) =>
        action == Move || action == Attack && !Unit.IsTargetInAttackRange(Unit.targetUnit!) ? Idle : action;

    /// <summary>Chooses the skill to cast, if one is ready. The player's units save theirs while a boss is on his way in.</summary>
    protected bool HasSkillToCast() =>
        !(Unit.isMyCamp && Battle.AwaitsBoss) && (Unit.conjureUnitSkill = Unit.CheckUseSkills()) != null;

    /// <summary>
    /// Whether the unit has a skill to cast or goes on with what it does. A healer leaves a friend who has all his hit points.
    /// </summary>
    protected bool IsBusy(out int action)
    {
        action = HasSkillToCast() ? Cast : Unit.currentState == UnitState.Attack ? Attack : Nothing;
        return action == Cast || Unit.currentState is not (UnitState.Idle or UnitState.Move)
            && Unit.targetUnit is { IsDead: false, WuDi: false } other && (other.camp != Unit.camp || other.HP < other.MaxHP);
    }

    /// <summary>Returns the next target. Healers look for a wounded friend first, but not on the wall.</summary>
    protected BattleUnit? Search() =>
        Unit.YiSha && Battle.SearchTeammate(Unit) is { onWall: false } friend ? friend : Battle.SearchEnemy(Unit);
}

/// <summary>The AI of guns, puppets and units that skills control: it does nothing.</summary>
public sealed class FoolishAI : UnitAIController;

/// <summary>The AI of the player's units: they fight near their post and return to it.</summary>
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

    /// <summary>Returns the move toward a post, or Idle at the post, where the unit turns to its first direction.</summary>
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

/// <summary>The AI of monsters: they march toward the wall and fight the units that they meet.</summary>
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

/// <summary>The AI of both teams in an arena.</summary>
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

/// <summary>The AI of hunted monsters: they cross the field and never attack.</summary>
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
