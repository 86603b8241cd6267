namespace Quillmark;

public sealed partial class BattleUnit
{
    // Nothing here halts a step or bends it, and shields change with their buffs.

    public bool dMoveStoped => false;
    public Vector3 tempFianlDirection => Vector3.Zero;
    public void UpdateShieldChange() { }
}
