namespace Quillmark;

/// <summary>Beasts that cross the field and hurt nobody. A card that would help heroes or a wall isn't lost on them: all stand still and stare.</summary>
public sealed class UnitSkill4080 : Land
{
    /// <summary>The row's number: seconds that they stand.</summary>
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
