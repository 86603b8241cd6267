namespace Quillmark;

public sealed partial class Protagonist
{
    // Without a place, the target is where the pointer is.

    public void Shoot() => Shoot(UnderPointer);
    public void SetFixAttack() => SetFixAttack(UnderPointer);

    static Vector3 UnderPointer => BattleCore.ScreenToBattlePoint(new Vector3(Input.PointerPosition, 0f));
}
