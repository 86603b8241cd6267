namespace Quillmark;

// Who comes to the wedding.
public sealed partial class UnitSkill4010
{
    const int Dancer = 1104, Dancers = 14;

    /// <summary>Where they dance, how fast, and how many seconds; then how fast they swim, at first and before the boss comes.</summary>
    const float Ring = 10f, Waltz = 4f, Dances = 5f, Pace = 2.6f, Hurry = 4f;

    /// <summary>Seconds from the last one's end to the next party.</summary>
    const float Lull = 4f;

    readonly Party party;
    Countdown dance;

    public UnitSkill4010() => party = new Party(Lull, Invite);

    void Dance()
    {
        if (!party.Goes())
            return;
        dance.Ends();
        var pace = Pace + (Hurry - Pace) * (float)(Battle.Progress / Battle.progressNeed);
        foreach (var guest in party)
        {
            var outward = Space.Normalize((guest.position - middle) with { Y = 0f });
            var way = dance.IsRunning ? new Vector3(-outward.Z, 0f, outward.X) * Waltz : -Onward * pace;
            guest.transform.position += way * BattleConst.deltaTime2;
            guest.TargetForward = way;
            if (Vector3.Dot(guest.position - master.position, Onward) < 2f)
                Arrive(guest, Pct(OfKnock), "Land_Plop");
        }
    }

    void Invite()
    {
        dance.Set(Dances);
        for (var i = 0; i < Dancers; i++)
        {
            var place = middle + Space.Rotate(Space.AngleAxis(360f / Dancers * i, Vector3.UnitY), Vector3.UnitZ * Ring);
            if (Lead(Dancer, place, Pct(OfBlows), Pct(OfWay)) is { } guest)
                party.Add(guest);
        }
        Show("Land_Slosh", middle);
    }
}
