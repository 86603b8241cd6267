namespace Quillmark;

/// <summary>
/// Susanoo, slots 1 and 4, and his phantoms': the more enemies, the fiercer he fights. One alone counts as many, and so does one in a duel.
/// </summary>
public abstract class SusanooFury : UnitSkill
{
    /// <summary>In a duel.</summary>
    public bool beMax;

    public override void InitOK()
    {
        On(Ev.ATKNum, _ => (master.baseMagicPower + master.baseDexterity) * Pct(1) * Count());
        On(Ev.ExtraCriticalRate, _ => Pct(0) * Count());
    }

    int Count() => beMax ? Int(2) : Enemies.Count() is var enemies && enemies == 1 ? Int(2) : enemies;
}
public sealed class UnitSkill104031 : SusanooFury;
public sealed class UnitSkill104034 : SusanooFury
{
    public override void InitOK()
    {
        base.InitOK();
        Give(master, Buff(1040341).Worth(Pct(3)));
    }
}
