namespace Quillmark;

// Guests who come in at the open gate: cubs if their mother has the door, else imps.
public sealed partial class UnitSkill4001
{
    const int Cub = 4405, Imp = 1013;

    /// <summary>The guests' speed, and the progress toward the boss for each one who is sent home.</summary>
    const float Trot = 7f;
    const double OfWayToBoss = 0.002;

    static readonly Vector3 den = new(-21f, 0f, 0f);

    /// <summary>
    /// How far beside their mother the cubs run, and how far past her they turn to the gate. She is broad, and the player has to see whom
    /// he taps.
    /// </summary>
    const float BesideMother = 7.5f, PastMother = 5f;

    readonly List<BattleUnit> guests = [];
    Interval bell = new(0.6f), draught = new(1.8f);
    bool isOnRight;

    /// <summary>Whether a mother calls her cubs, or has the door.</summary>
    bool IsSupper => prank is Supper || stage == Stage.Held && (holder == null ? Way.Goal == glade : holder.armyID is Mother or Granny);

    /// <summary>Invites guests while the gate is open, one after the other, and moves them.</summary>
    void Welcome()
    {
        if (IsSupper && bell.Strikes())
            Invite(Cub);
        else if (!IsSupper && stage is Stage.Carried or Stage.Held && (IsLeftToHim || holder == null && Number > EarlyStages)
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
        if (SendUnarmed(army, from, 1, OfWayToBoss) is not { } guest)
            return;
        // Cubs are drawn in front of their mother and the door, so that the player can tap them.
        if (army == Cub)
            Lift(guest);
        guests.Add(guest);
    }
}
