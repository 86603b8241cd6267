namespace Quillmark;

/// <summary>
/// Where the enemies have to cross something, the heroes wait for whoever has come over it; a leap beyond it ends with a way back.
/// Whose post it has reached stands before it.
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
