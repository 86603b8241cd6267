namespace Quillmark;

// Bosses that summon helpers, or eat their own.

/// <summary>At low hit points, summons healers with guards. The boss is invulnerable until he is whole or they are dead.</summary>
public sealed class SkillEffect2014 : SkillEffect
{
    public override bool CanUse() => master.HPPct < Pct(0);

    protected override Steps Act()
    {
        Play(1);
        var guard = Buff(3);
        Force(master, guard);
        Commit();
        yield return At(0.1f);
        using (Show("BOSS_Colossus_Skill01", master, seconds: Endless))
        {
            FaceAhead();
            master.transform.forward = Onward;
            var healers = Call();
            do
                yield return NextTick;
            while (master.HP < master.MaxHP && healers.Exists(static healer => !healer.IsDead));
            foreach (var healer in healers)
                (healer.conjureSkillEffect as SkillEffect2015)?.Stop();
        }
        yield return Then(0.1f);
        master.RemoveBuff(guard);
    }

    List<BattleUnit> Call()
    {
        const Arrival how = Arrival.Regardless;
        var healers = new List<BattleUnit>();
        for (var i = 0; i < Int(2); i++)
        {
            var place = master.position + Space.Rotate(Space.AngleAxis((i - 1) * 45f, Vector3.UnitY), Onward) * 10f;
            if (Summon(Int(1), place, how, change: static data => data.debutSkill = null) is not { } healer)
                continue;
            healers.Add(healer);
            if (Prepare<SkillEffect2015>(healer, 2015, atLevel: 1) is { } song)
            {
                song.args = [Num(5)];
                song.SetTarget(master);
                healer.ConjureSkillMandatory(song);
            }
            foreach (var ahead in (float[])[3f, 6f])
                Summon(Int(3), healer.transform.TransformPoint(new Vector3(0f, 0f, ahead)), how, healer.transform.rotation);
        }
        return healers;
    }
}

/// <summary>Heals its target once a second until it is stopped.</summary>
public sealed class SkillEffect2015 : SkillEffect
{
    BattleUnit? target;

    public void SetTarget(BattleUnit unit) => target = unit;
    public void Stop() => Abort();

    protected override Steps Act()
    {
        if (target == null)
            yield break;
        Face(target);
        Play(2);
        while (true)
        {
            yield return After(1f);
            Heal(target, target.MaxHP * Pct(0));
        }
    }
}

/// <summary>Summons an escort of eight units that march with the boss.</summary>
public sealed class SkillEffect2016 : SkillEffect
{
    static readonly float[] aside = [-7f, -5f, 5f, 7f];

    protected override Steps Act()
    {
        Play(2);
        yield return At(0.1f);
        Commit();
        var escort = new List<BattleUnit>();
        foreach (var ahead in (float[])[2f, -2f])
            foreach (var right in aside)
                if (Summon(Int(0), Beside(right, ahead), Arrival.Silent, master.transform.rotation) is { } unit)
                    escort.Add(unit);
        Sibling<UnitSkill2017>()?.SetUnits(escort);
        yield return At(0.2f);
    }
}

/// <summary>One unit of a kind eats all others of it and gets their hit points and attack; all enemies are rooted.</summary>
public sealed class SkillEffect2019 : SkillEffect
{
    public override bool CanUse()
    {
        var kin = 0;
        foreach (var ally in Allies)
            if (ally.armyID == Int(0))
                kin++;
        return kin > 1;
    }

    protected override Steps Act()
    {
        Play(2);
        var kin = Kin();
        if (kin.Count == 0)
            yield break;
        var heir = kin[Battle.RandomRange(0, kin.Count)];
        Face(heir);
        for (var bite = At(0.7f); age < bite;)
        {
            yield return NextTick;
            if (heir.IsDead)
                yield break;
        }
        Commit();
        var (life, attack) = (0.0, 0.0);
        foreach (var other in Kin())
        {
            if (other == heir)
                continue;
            (life, attack) = (life + other.MaxHP, attack + other.ATK);
            Kill(other, keepDrops: false, evenSteady: true);
        }
        Give(heir, Buff(2019).Worth(life, attack));
        foreach (var enemy in heir.Foes)
            Give(enemy, Root().From(heir));
        heir.transform.localScale += new Vector3(0.6f);
        yield return At(1f);
    }

    List<BattleUnit> Kin() => Allies.ToList().FindAll(unit => unit.armyID == Int(0));
}

/// <summary>Pushes the enemies ahead away, and summons strengthened units in their place.</summary>
public sealed class SkillEffect2053 : SkillEffect
{
    protected override Targets Struck => Enemies.InStrip(halfWidth: 20f, length: 10f);
    protected override float Warning => 0.5f;

    protected override Steps Act()
    {
        Play(2);
        ShowHit("BOSS_Cannon_Skill01", master);
        yield return At(0.01f);
        foreach (var enemy in Struck)
            Push(enemy, master.transform.forward, 10f, 0.6f);
        yield return At(0.5f);
        Commit();
        for (var i = 0; i < Int(1); i++)
            if (Summon(Int(0), InRank(i, ahead: 5f), facing: master.transform.rotation) is { } unit)
                Give(unit, Buff(2053));
        yield return At(1f);
    }
}

/// <summary>Summons a fan of units after a charge time.</summary>
public sealed class SkillEffect2055 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        yield return At(0.01f);
        yield return Then(Sec(0));
        Commit();
        Animate("Skill1A");
        for (var i = 1; i <= Int(2); i++)
        {
            var turn = Space.AngleAxis(i / 2 * (i % 2 == 0 ? 30f : -30f), Vector3.UnitY);
            Summon(Int(1), master.transform.TransformPoint(Space.Rotate(turn, Vector3.UnitZ) * 5f), Arrival.Silent,
                Space.LookRotation(master.transform.forward));
        }
        yield return Then(0.7f);
    }
}

/// <summary>The snake digs itself in, calls its young out of the ground, and bursts out of it elsewhere.</summary>
public sealed class SkillEffect2073 : SkillEffect
{
    const float Dives = 1f, Bursts = 1.8f;

    /// <summary>The enemies around the place where the snake will come out, as soon as it is there.</summary>
    protected override Targets Struck => age < At(Dives) ? default : Enemies.WithWalls.OffWall.Within(5f);
    protected override float Warning => Bursts - Dives;

    protected override Steps Act()
    {
        Play(3);
        var earth = Buff(3);
        Force(master, earth);
        try
        {
            yield return At(Dives);
            Animate("Skill3A");
            for (var i = 0; i < Int(1); i++)
                Summon(Int(2), NearHome());
            master.transform.position = NearHome();
            FaceAhead();
            yield return At(Bursts);
        }
        finally
        {
            master.RemoveBuff(earth);
        }
        Commit();
        ShowBlow("BOSS_LavaGiantSnake_zuandi");
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(0));
            var way = enemy.position - master.position;
            Push(enemy, way, 15f - Space.Length(way), 0.6f);
        }
        yield return At(2f);
    }
}

/// <summary>Summons a group of units at each of four corners around the caster.</summary>
public sealed class SkillEffect9507 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        yield return At(1f);
        Commit();
        for (var corner = 0; corner < 4; corner++)
            for (var i = 0; i < Int(corner * 2 + 1); i++)
                Summon(Int(corner * 2), Beside(right: corner < 2 ? -2f : 2f, ahead: corner % 2 == 0 ? 2f : -2f));
        yield return At(1.33f);
    }
}

/// <summary>Kills the nearest ally to heal itself when it is wounded.</summary>
public sealed class SkillEffect2057 : SkillEffect
{
    BattleUnit? prey;

    public override bool CanUse() => master.HPPct < Pct(0) && (prey = Allies.Nearest(master)) != null;

    protected override Steps Act()
    {
        Play(1);
        yield return At(0.4f);
        Commit();
        Show("BOSS_IceWindFishKing_Skill02", master);
        if (prey is not { IsDead: false })
            yield break;
        Kill(prey, evenSteady: true);
        Heal(master, master.MaxHP * Pct(1));
        Show("BOSS_IceWindFishKing_Skill02_1", prey.position, prey.transform.rotation);
        yield return At(1f);
    }
}
