namespace Quillmark;

/// <summary>Fenrir, slot 1: a man of magic while his shield holds, then a wolf, invisible until he attacks the weakest enemy.</summary>
public sealed class UnitSkill100081 : UnitSkill
{
    const int Shield = 1000811;
    const float Rest = 3f;

    Particle? wolf;
    bool isHidden;
    float lastGuard, lastFury;

    /// <summary>0 as a man, 1 as a wolf.</summary>
    public int state;

    public override void InitOK()
    {
        On(Ev.AfterSufferDamage, (_, _, suffered) =>
        {
            if (state == 0 && suffered > 0 && master.Shield != 0)
                master.buffManager.ReduceDamageByShield(master.Shield * Pct(1));
        });
        On(Ev.Sneak, () => isHidden);
        On(Ev.Attack, (_, _) => isHidden = false);
        On(Ev.TimeUpdate, Watch);
        On(Ev.SufferDamagePct, (_, _) => Seldom(ref lastGuard, Pct(2)));
        On(Ev.CauseDamagePct, (_, _) => Seldom(ref lastFury, Pct(3)));
        On(Ev.MagicPowerNum, _ => state == 0 ? (master.ATK + master.Dexterity) * Pct(4) : 0);
        On(Ev.ATKNum, _ => state == 1 ? master.MagicPower * Pct(4) : 0);
        On(Ev.DexterityNum, _ => state == 1 ? master.MagicPower * Pct(4) : 0);
        On(Ev.Reborn, ShowForm);
        ChangeToState0(master.MagicPower * Pct(0));
    }

    public void ChangeToState0(double shieldNum)
    {
        state = 0;
        ShowForm();
        AddShield(shieldNum);
    }

    public void ChangeToState1()
    {
        state = 1;
        ShowForm();
        if (Enemies.OffWall.Weakest(byShare: true) is not { } prey)
            return;
        if (!master.onWall)
            master.transform.position = prey.position + prey.transform.forward * (prey.bodyRadius + master.bodyRadius);
        master.targetUnit = prey;
    }

    public void AddShield(double amount) => Give(master, Buff(Shield).Worth(amount));

    void ShowForm()
    {
        if (state == 1 && wolf is null or { deleteTrigger: true })
            wolf = Show("Hero_Fenrir_langxingtai", master, seconds: Endless);
        if (wolf != null)
            wolf.IsShown = state == 1;
    }

    /// <summary>Turns Fenrir into a wolf when his shield is gone, and hides him until his next attack.</summary>
    void Watch()
    {
        if (state != 0 || master.Shield != 0 || master.currentState == UnitState.Conjure)
            return;
        isHidden = true;
        Elude(master);
        ChangeToState1();
    }

    /// <summary>Returns the share for one hit every few seconds, and 0 for the others.</summary>
    static double Seldom(ref float last, double share)
    {
        if (Battle.BattleTime - last < Rest)
            return 0;
        last = Battle.BattleTime;
        return share;
    }
}

/// <summary>Slot 2: one bite that renews the shield as a man, two bites as a wolf.</summary>
public sealed class SkillEffect100082 : SkillEffect
{
    bool isWolf;

    protected override Targets Struck => Enemies.OffWall.InSector(20f, angle: 50f);

    public override bool CanUse()
    {
        isWolf = Sibling<UnitSkill100081>() is { state: 1 };
        return Struck.Any();
    }

    protected override Steps Act()
    {
        Blend(1, isWolf ? 1f : 0f);
        Play(1);
        ShowHit(isWolf ? "Hero_Fenrir_Lang_Skill01_1" : "Hero_Fenrir_Skill01", master.position, master.transform.rotation);
        if (isWolf)
        {
            yield return At(0.33f);
            Bite(Pct(2));
            yield return After(0.33f);
            Commit();
            Bite(Pct(2));
        }
        else
        {
            yield return At(0.7f);
            Commit();
            Bite(Pct(0));
            Sibling<UnitSkill100081>()?.AddShield(master.MagicPower * Pct(1));
        }
        yield return At(0.96f);
    }

    void Bite(double share)
    {
        var amount = master.ATK * share;
        foreach (var enemy in Struck)
            Strike(enemy, 0, plus: amount);
    }
}

/// <summary>Slot 3: a man's shield bursts and he becomes a wolf; a wolf pulls nearby enemies closer and becomes a man.</summary>
public sealed class SkillEffect100083 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(master.position, 5f);

    protected override Steps Act()
    {
        var form = Sibling<UnitSkill100081>();
        var isWolf = form is { state: 1 };
        Blend(2, isWolf ? 1f : 0f);
        Play(2);
        ShowHit(isWolf ? "Hero_Fenrir_Lang_Skill02" : "Hero_Fenrir_Skill02", master.position, master.transform.rotation);
        yield return At(0.73f);

        Commit();
        if (isWolf)
        {
            form!.ChangeToState0(master.ATK * Pct(2));
            foreach (var enemy in Struck)
            {
                Pull(enemy, 0.5f);
                Strike(enemy, Pct(4), plus: master.ATK * Pct(3));
                Give(enemy, Buff(Taunted));
            }
        }
        else
        {
            var shield = master.Shield;
            master.buffManager.ReduceDamageByShield(shield);
            foreach (var enemy in Struck)
            {
                Strike(enemy, 0, plus: master.ATK * Pct(0) + shield * Pct(1));
                Give(enemy, Stun(2f));
            }
        }
        yield return At(1.33f);
        if (!isWolf)
            form?.ChangeToState1();
    }
}
