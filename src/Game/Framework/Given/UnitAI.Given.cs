namespace Quillmark;

public partial class UnitAIController
{
    /// <summary>The unit that <see cref="DoSearchLogic"/> has found.</summary>
    public BattleUnit? unit;

    public void DoSearchLogic() => unit = Search();
}

public sealed partial class HuntEnemyAI
{
    /// <summary>The place at which the unit escapes.</summary>
    public Vector3 finalPos => Unit.Destination;
}
