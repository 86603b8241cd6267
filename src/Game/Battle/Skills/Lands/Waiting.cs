namespace Quillmark;

/// <summary>Where the enemies have to cross something, the heroes wait for whoever has come over it; a leap beyond it ends with a way back.</summary>
public sealed class Waiting(UnitAIController mind, Func<float> line) : UnitAIController
{
    public override int JudgeAction()
    {
        var action = mind.JudgeAction();
        if (action != Attack || Unit.targetUnit is not { } other || other.camp == Unit.camp || other.position.X > line())
            return action;
        return Unit.position.X > line() ? Idle : NormalHeroAI.GoBack(Unit);
    }
}
