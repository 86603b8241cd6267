namespace Quillmark;

public sealed partial class AutoAttack
{
    /// <summary>Without effect: each bullet has a speed of its own.</summary>
    public float bulletspeed = 60f;

    public void CustomTrigger3Call(BattleUnit unit) => CustomTriggerCall(3, unit);
    public void CustomTrigger4Call(BattleUnit unit) => CustomTriggerCall(4, unit);
    public void CustomTrigger5Call(BattleUnit killer, BattleUnit killed) => CustomTriggerCall(5, killed);
}
