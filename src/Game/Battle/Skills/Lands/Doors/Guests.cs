namespace Quillmark;

// Where a mother has the door, all her young come in. Whoever else has it: the gate stands open, and somebody walks in.
public sealed partial class UnitSkill4001
{
    const int Cub = 4405, Imp = 1013;

    /// <summary>Units a second, and what each who is sent home brings of the way to the boss.</summary>
    const float Trot = 7f;
    const double OfWayToBoss = 0.002;

    static readonly Vector3 den = new(-21f, 0f, 0f);

    /// <summary>
    /// How far aside of her the cubs run, and how far past her they turn to the gate: she is as broad as a house, and one has to see whom
    /// one taps.
    /// </summary>
    const float BesideMother = 7.5f, PastMother = 5f;

    readonly List<BattleUnit> guests = [];
    Interval bell = new(0.6f), draught = new(1.8f);
    bool isOnRight;

    /// <summary>She holds the door, or has it tied up in sight.</summary>
    bool IsSupper => prank is Supper || stage == Stage.Held && (holder == null ? Way.Goal == glade : holder.armyID is Mother or Granny);

    /// <summary>One after the other, as long as it stands open.</summary>
    void Welcome()
    {
        if (IsSupper && bell.Strikes())
            Invite(Cub);
        else if (!IsSupper && stage is Stage.Carried or Stage.Held && (IsLeftToHim || holder == null && Number > Lessons)
            && draught.Strikes())
            Invite(Imp);
        guests.RemoveAll(static guest => guest.IsDead || guest.deathTrigger);
        for (var i = guests.Count - 1; i >= 0; i--)
        {
            var guest = guests[i];
            var goal = IsSupper && guest.position.X < (Thing?.position ?? glade).X + PastMother ? guest.position - Onward : gate;
            guest.transform.forward = Space.Normalize((goal - guest.position) with { Y = 0f });
            guest.transform.position += guest.transform.forward * Trot * BattleConst.deltaTime2;
            if (BattleCore.GetDistance(gate, guest.position) > 2f)
                continue;
            if (stage > Stage.Fetched)
            {
                Arrive(guest, Pct(OfGuest), "Door_Guest");
                Explain(new("gateGuest"));
            }
            else
            {
                Show("Door_Yelp", guest.position);
                guest.RemoveDirectly();
            }
            guests.RemoveAt(i);
        }
    }

    void Invite(int army)
    {
        var aside = Battle.RandomRange(-1f, 1f);
        isOnRight = !isOnRight;
        var from = den with { Z = army == Cub ? aside + (isOnRight ? BesideMother : -BesideMother) : 4f * aside };
        if (Lead(army, from, 1, OfWayToBoss) is not { } guest)
            return;
        // Neither their mother nor the door hides whom the player has to tap.
        if (army == Cub)
            Lift(guest);
        guests.Add(guest);
    }
}
