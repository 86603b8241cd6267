namespace Quillmark;

/// <summary>
/// The AI of heroes who don't go beyond the end of an obstacle. To reach a boss they go farther, but never beyond the front.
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
