namespace Quillmark;

/// <summary>
/// Heroes fight only on their side of what lies across the field, which ends here. For a boss they go farther, if he can be reached from the
/// front, which they never cross.
/// </summary>
public sealed class Guard(UnitAIController mind, float end, float front = float.NegativeInfinity) : UnitAIController
{
    public override int JudgeAction()
    {
        var action = mind.JudgeAction();
        if (action != Attack || Unit.targetUnit is not { } enemy || Unit.IsTargetInAttackRange(enemy))
            return action;
        var reach = enemy.bodyRadius + Unit.bodyRadius + Unit.maxAttackRange;
        if (enemy.isBoss ? enemy.position.X + reach >= front : enemy.position.X > end)
            return action;
        Unit.targetUnit = null;
        return Idle;
    }
}
