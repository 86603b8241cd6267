namespace Quillmark;

/// <summary>Apollo, slot 1: raises the dexterity of all allies, and further for a while with every fourth attack.</summary>
public sealed class UnitSkill102041() : Patron<Func<BattleUnit, double>>(Ev.DexterityNum, Ev.UnitReborn, delay: 1f)
{
    int attacks;

    protected override Func<BattleUnit, double> Gift => _ => master.MagicPower * Pct(2);

    public override void InitOK()
    {
        base.InitOK();
        On(Ev.Attack, (_, _) =>
        {
            if (++attacks < 4)
                return;
            attacks = 0;
            foreach (var ally in Allies.WithComing)
                Give(ally, Buff(1020411).For(6f).Worth(master.Dexterity * Pct(0) + master.MagicPower * Pct(1)));
        });
    }
}

/// <summary>Slot 2: three arrows on random units of both sides, which hit the enemies and shield the allies around them.</summary>
public sealed class SkillEffect102042 : SkillEffect
{
    public override bool CanUse() => Everyone.OffWall.Any();

    protected override Steps Act()
    {
        Play(1, "Hero_Apollo_Skill01", release: 2f);
        yield return At(1.5f);

        Commit();
        var (all, marks) = (Everyone.OffWall.ToList(), new List<Vector3>());
        while (marks.Count < 3 && all.Count > 0)
        {
            var pick = Battle.RandomRange(0, all.Count);
            marks.Add(all[pick].position);
            all.RemoveAt(pick);
        }
        yield return At(2f);

        foreach (var mark in marks)
            Show("Hero_Apollo_Skill01_1", mark).Over(Everyone.InCircle(mark, 5f).Area);
        yield return At(2.5f);

        var light = master.ATK * Pct(0) + master.Dexterity * Pct(1);
        foreach (var mark in marks)
            foreach (var unit in Everyone.InCircle(mark, 5f))
                if (unit.camp == master.camp)
                    Give(unit, Buff(1020421).For(6f).Worth(light));
                else
                    Strike(unit, 0, plus: light, DamageType.Physics);
    }
}

/// <summary>Slot 3: starts a burst of the commander. For a while each attack of Apollo's hits all enemies on its line.</summary>
public sealed class SkillEffect102043 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2, "Hero_Apollo_Skill02");
        yield return At(0.7f);

        Commit();
        Commander?.EnterBurstMode2(1);
        var power = master.MagicPower * Pct(0);
        Give(master, Buff(1020431).For(Sec(1)).Worth(power, power).With(Ev.AttackReplace, Pierce));
        yield return At(1.1f);
    }

    bool Pierce(BattleUnit target)
    {
        var line = Enemies.InMarker(MarkerType.Direction, target.position, range: 3f, length: 100f);
        Show("Hero_Apollo_Skill02_1", master.position, Space.LookRotation(WayTo(target))).Over(line.Area);
        foreach (var enemy in line)
            Blow(enemy);
        return true;
    }
}
