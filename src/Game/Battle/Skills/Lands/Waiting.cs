namespace Quillmark;

/// <summary>Where the enemies have to cross something, the heroes wait for whoever has come over it; a leap beyond it ends with a way back.</summary>
public sealed class Waiting(UnitAIController mind, Func<float> line) : UnitAIController
{
    public override int JudgeAction()
    {
        var action = mind.JudgeAction();
        if (action != Attack || target.targetUnit is not { } other || other.camp == target.camp || other.position.X > line())
            return action;
        if (target.position.X > line())
            return Idle;
        target.Destination = target.backPos;
        return Move;
    }
}
