namespace Quillmark;

// Bosses that fight differently after a while: when a shield is gone, when they are wounded, or by the clock.

/// <summary>Restores the boss's shield some time after it was broken.</summary>
public sealed class UnitSkill78 : UnitSkill
{
    public const int Shield = 78;

    Interval pause;

    public override void InitOK()
    {
        pause = new Interval(Sec(1));
        pause.Fill();
        On(Ev.TimeUpdate, () =>
        {
            if (master.GetBuffById(Shield) == null && pause.Strikes())
                Give(master, Buff(Shield).Worth(master.MaxHP * Pct(0)));
        });
    }
}

/// <summary>With the shield of UnitSkill78 the boss summons and shoots; without it he attacks faster and hits an area.</summary>
public sealed class UnitSkill79 : UnitSkill
{
    const int Shielded = 1, Bare = 2;

    int stance;
    bool isQuick;

    public override void InitOK()
    {
        On(Ev.AttackSpeed, _ => isQuick ? Pct(0) : 0);
        On(Ev.TimeUpdate, () =>
        {
            var now = master.GetBuffById(UnitSkill78.Shield) != null ? Shielded : Bare;
            if (now == stance)
                return;
            RemoveByState(stance);
            AddByState(now);
            stance = now;
        });
        AtEnd(() => RemoveByState(stance));
    }

    public void AddByState(int state)
    {
        isQuick |= state == Bare;
        foreach (var skill in SkillsIn(state))
            master.AddSkill(skill, 1);
    }

    public void RemoveByState(int state)
    {
        isQuick &= state != Bare;
        foreach (var skill in SkillsIn(state))
            master.RemoveSkill(skill);
    }

    static int[] SkillsIn(int state) => state switch { Shielded => [80, 3033], Bare => [81], _ => [] };
}

/// <summary>At half of his hit points the boss shields himself and summons help. Without that shield he fights in melee.</summary>
public sealed class UnitSkill86 : UnitSkill
{
    const int Shield = 86, ShieldedSkill = 87, Whirl = 96;

    int phase = 1;

    public override void InitOK() => On(Ev.TimeUpdate, () =>
    {
        if (phase == 1 && master.HPPct < 0.5)
        {
            phase = 2;
            Give(master, Buff(Shield).Worth(master.MaxHP * Pct(0)));
            master.AddSkill(ShieldedSkill, 1);
            Summon();
        }
        else if (phase == 2 && master.GetBuffById(Shield) == null)
        {
            phase = 3;
            master.RemoveSkill(ShieldedSkill);
            master.AddSkill(Whirl, 1);
            (master.baseAttackType, master.baseAttackRange) = (AttackType.Melee, 3f);
        }
    });

    public void Summon()
    {
        Call(Int(1), Int(2));
        Call(Int(3), Int(4));
    }

    void Call(int army, int count)
    {
        for (var i = 0; i < count; i++)
            Summon(army, Beside(i, apart: 3f));
    }
}

/// <summary>Moves and attacks faster without the shield of UnitSkill16, which the owner drops near the enemy's wall.</summary>
public sealed class UnitSkill77 : UnitSkill
{
    bool isBare;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            var shield = Sibling<UnitSkill16>();
            if (shield != null && Battle.GetWall(master.enemyCamp) != null && Battle.GetTheWallDistance(master, master.enemyCamp) <= 10f)
                shield.RemainCount = 0;
            isBare = shield is not { remainCount: > 0 };
        });
        On(Ev.AttackSpeed, _ => isBare ? Pct(0) : 0);
        On(Ev.MoveSpeedPct, _ => isBare ? Pct(0) : 0);
    }
}

/// <summary>Alternates between two shields: one blocks physical damage, the other magic, each as long as it holds.</summary>
public sealed class UnitSkill2067 : UnitSkill
{
    bool isAgainstWeapons = true;
    Interval turn;

    public override void InitOK()
    {
        turn = new Interval(Sec(3));
        turn.Fill();
        On(Ev.TimeUpdate, () =>
        {
            if (turn.Strikes())
                ChangeEffect();
        });
        On(Ev.BeforeSufferDamage, (hit, guard) =>
        {
            var type = isAgainstWeapons ? DamageType.Physics : DamageType.Magic;
            if (hit.damageType == type && master.GetBuffById(GetBuffId()) != null)
                guard.immueDamageType |= type;
        });
        AtEnd(RemoveBuff);
    }

    /// <summary>Returns the buff of the current shield.</summary>
    public int GetBuffId() => Int(isAgainstWeapons ? 0 : 1);

    public void ChangeEffect()
    {
        RemoveBuff();
        isAgainstWeapons = !isAgainstWeapons;
        AddBuff();
    }

    public void AddBuff() => Give(master, Buff(GetBuffId()).For(Sec(3)).Worth(master.MaxHP * Pct(2)));

    public void RemoveBuff() => Unbuff(master, GetBuffId());
}

/// <summary>A shell of stone. When it breaks, another boss takes the owner's place.</summary>
public sealed class UnitSkill109 : UnitSkill
{
    const int Shell = 109;

    public override void InitOK()
    {
        Give(master, Buff(Shell).Worth(master.MaxHP * Pct(0)));
        var shell = master.GetBuffById(Shell);
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (shell?.effects is [{ LoseEffect: true }, ..])
                Hatch();
        });
    }

    void Hatch()
    {
        RemoveSelf();
        if (Summon(Int(1), master.position, Arrival.Regardless | Arrival.Counting, master.transform.rotation) is not { } next)
            return;
        Show("BOSS_StoneMan_Die", master.position).gameObject.Transform.LocalScale = master.transform.localScale;
        Battle.ReplaceBoss(next);
        master.RemoveDirectly();
    }
}

/// <summary>The wolf grows with each hit, and more with each hero he kills. When he is large enough, he kills all enemies.</summary>
public sealed class UnitSkill111 : UnitSkill
{
    const int Growth = 111;
    const float GrowthTime = 0.3f;

    Vector3 scale;
    float radius, from = 1f, size = 1f, to, grown = GrowthTime;
    bool hasHunted;
    Countdown bite, end;

    public override void InitOK()
    {
        (scale, radius) = (master.transform.localScale, master.bodyRadius);
        On(Ev.AfterCauseDamage, (hit, _, _) =>
        {
            if (!hit.dodged)
                AddBuff(1);
        });
        On(Ev.Kill, (_, victim) =>
        {
            if (victim is { isHero: true, isPhantom: false })
                AddBuff(Int(0));
        });
        On(Ev.TimeUpdate, () =>
        {
            var layers = master.GetBuffById(Growth)?.layer ?? 0;
            Grow(Int(1) > 0 ? layers * 0.8f / Int(1) + 1f : 1f);
            if (!hasHunted && layers >= Int(2))
                Hunt();
            if (bite.Ends())
                foreach (var enemy in Enemies.WithWalls.WithComing)
                    Kill(enemy, evenSteady: true);
            if (!end.IsRunning)
                return;
            master.actionNum = 0;
            if (end.Ends())
                master.ChangeCurrentState(UnitState.Idle, -1, false);
        });
    }

    public void AddBuff(int layer) => Give(master, Buff(Growth).Layers(layer).Worth(Pct(3), Pct(4), Pct(5)));

    void Grow(float wanted)
    {
        if (wanted != to)
            (from, to, grown) = (size, wanted, 0f);
        if (grown >= GrowthTime)
            return;
        grown = Math.Min(grown + BattleConst.deltaTime2, GrowthTime);
        size = Space.Lerp(from, to, grown / GrowthTime);
        (master.transform.localScale, master.bodyRadius) = (scale * size, radius * size);
    }

    void Hunt()
    {
        hasHunted = true;
        master.TargetForward = Onward;
        master.ChangeCurrentState(UnitState.Conjure, 3, true);
        bite.Set(1.3f);
        end.Set(1.33f);
        Show("Hero_Fenrir_Lang_Skill03", master.position, master.transform.rotation, Endless);
    }
}
