namespace Quillmark;

/// <summary>
/// The AI of heroes where the enemies cross an obstacle. A hero fights only enemies that are past the line, and returns to the own side
/// after a leap. If the line has reached the hero's post, the hero stands right behind it.
/// </summary>
public sealed class Waiting(UnitAIController mind, Func<float> line) : UnitAIController
{
    public override int JudgeAction()
    {
        var action = mind.JudgeAction();
        if (action == Attack && Unit.targetUnit is { } other && other.camp != Unit.camp && other.position.X <= line())
            action = Unit.position.X > line() ? Idle : Move;
        return action != Move ? action
            : NormalHeroAI.GoTo(Unit, Unit.backPos with { X = MathF.Max(Unit.backPos.X, line() + Unit.bodyRadius) });
    }
}
