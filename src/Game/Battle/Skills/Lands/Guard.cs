namespace Quillmark;

/// <summary>Heroes fight only on their side of what lies across the field, which ends here. For a boss they go farther.</summary>
public sealed class Guard(UnitAIController mind, float end) : UnitAIController
{
    public override int JudgeAction()
    {
        var action = mind.JudgeAction();
        if (action != Attack || Unit.targetUnit is not { isBoss: false } enemy || enemy.position.X > end || Unit.IsTargetInAttackRange(enemy))
            return action;
        Unit.targetUnit = null;
        return Idle;
    }
}
