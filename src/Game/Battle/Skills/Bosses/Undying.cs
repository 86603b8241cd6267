namespace Quillmark;

// Bosses of the special modes.

/// <summary>No hit kills the owner: a fatal one restores all his hit points.</summary>
public sealed class UnitSkill9401 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, _) => Spare(master, master.MaxHP));
}

/// <summary>
/// Two forms, each of which appears where the other has died. The second has a hundred times the values and gives twice the points in a
/// hunt, but can't destroy the player's wall; the first comes with a crowd.
/// </summary>
public sealed class UnitSkill9403 : UnitSkill
{
    const int Small = 903;
    const Arrival How = Arrival.Entering | Arrival.Regardless;

    public override void InitOK() => On(Ev.Dead, () =>
    {
        Battle.ReplaceBoss(null);
        In(3f, SummonBoss);
    });

    public void SummonBoss()
    {
        var isSecond = master.armyID == Int(0);
        if (isSecond && Battle.wall is { } wall)
            On(wall.events, Ev.AfterSufferDamage, (_, _, _) => Spare(wall, 1));
        var next = Summon(Int(isSecond ? 1 : 0), master.position, How | Arrival.Rewarding, master.transform.rotation,
            change: isSecond ? Strengthen : null);
        if (next != null)
        {
            // The records of some forms have this skill already.
            if (!next.IsSkillExist(id))
                next.AddSkill(id, 1);
            next.num1 = isSecond ? master.num1 * 2 : master.num1 / 2;
            Battle.ReplaceBoss(next);
        }
        if (!isSecond)
            SummonSmall();
    }

    public void SummonSmall()
    {
        for (var i = 0; i < 18; i++)
        {
            var aside = Space.Rotate(Space.AngleAxis(60f * (i / 3), Vector3.UnitY), -Vector3.UnitX);
            if (Summon(Small, master.transform.TransformPoint(aside * 5f), How, master.transform.rotation) is { } servant)
                servant.num1 = Math.Floor(master.num1 / 50);
        }
    }

    static void Strengthen(UnitData data)
    {
        const double factor = 100;
        (data.atk, data.magicPower, data.dexterity) = (data.atk * factor, data.magicPower * factor, data.dexterity * factor);
        (data.critical, data.toughness, data.directHit) = (data.critical * factor, data.toughness * factor, data.directHit * factor);
        (data.dodge, data.block, data.counter) = (data.dodge * factor, data.block * factor, data.counter * factor);
        (data.will, data.attackMastery, data.skillMastery) = (data.will * factor, data.attackMastery * factor, data.skillMastery * factor);
        (data.pierce, data.armor) = (data.pierce * factor, data.armor * factor);
    }
}

/// <summary>Fills six places around the owner, one after another. With five filled, the next one destroys the enemy's wall.</summary>
public sealed class UnitSkill9515 : UnitSkill
{
    const int Places = 6, Enough = 5;

    readonly BattleUnit?[] ring = new BattleUnit?[Places];
    float turned;
    Interval pause;

    public override void InitOK()
    {
        pause = new Interval(Sec(Places));
        On(Ev.TimeUpdate, () =>
        {
            turned += BattleConst.deltaTime2;
            CheckSummonList();
            SetPosition();
            if (!pause.Strikes())
                return;
            if (ring.Count(static unit => unit != null) < Enough)
                Summon();
            else if (Battle.GetWall(master.enemyCamp) is { } wall)
                Kill(wall, evenSteady: true);
        });
        AtEnd(() =>
        {
            foreach (var unit in ring)
                if (unit != null)
                    Kill(unit, evenSteady: true);
        });
    }

    Vector3 PointOf(int place) =>
        master.positionMid + Space.Rotate(Space.AngleAxis(60f * place + 40f * turned, Vector3.UnitY), Vector3.UnitZ) * 7f;

    /// <summary>Frees the places of dead units.</summary>
    public void CheckSummonList()
    {
        for (var place = 0; place < Places; place++)
            if (ring[place] is { IsDead: true })
                ring[place] = null;
    }

    public void SetPosition()
    {
        for (var place = 0; place < Places; place++)
            if (ring[place] is { } unit)
                unit.transform.position = PointOf(place);
    }

    /// <summary>Summons a unit of a kind that isn't in the ring.</summary>
    public void Summon()
    {
        var missing = Enumerable.Range(0, Places).Select(Int).Where(army => !ring.Any(unit => unit?.armyID == army)).ToList();
        if (missing.Count == 0)
            return;
        var army = missing[Battle.RandomRange(0, missing.Count)];
        var place = Array.IndexOf(ring, null);
        ring[place] = Summon(army, PointOf(place), Arrival.Entering | Arrival.Regardless, Quaternion.Identity);
    }
}

/// <summary>Can't be pushed, nor killed without a hit, and gets no negative buffs.</summary>
public sealed class UnitSkill9516 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.BKB, static _ => true);
        On(Ev.AddBuff, static (_, buff) => buff.tag != BuffTag.Negative);
    }
}
