namespace Quillmark;

/// <summary>
/// Beasts cross the field and hurt nobody. Cards that help heroes or the wall would be useless here, so they stun the beasts.
/// </summary>
public sealed class UnitSkill4080 : Land
{
    /// <summary>Index of the row's number: seconds for which the beasts are stunned.</summary>
    const int Held = 0;

    protected override void Begin() => On(Battle.events, Ev.UseMagic, card =>
    {
        if (IsHelp(card))
            foreach (var beast in Enemies)
            {
                Force(beast, Stun(Sec(Held)));
                Show("Herd_Stare", beast, SocketName.Top, Sec(Held));
            }
    });
}
