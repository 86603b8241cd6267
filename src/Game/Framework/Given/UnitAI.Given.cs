namespace Quillmark;

public partial class UnitAIController
{
    /// <summary>Whom <see cref="DoSearchLogic"/> has found.</summary>
    public BattleUnit? unit;

    public void DoSearchLogic() => unit = Search();
}

public sealed partial class HuntEnemyAI
{
    /// <summary>Where it escapes.</summary>
    public Vector3 finalPos => Unit.Destination;
}
