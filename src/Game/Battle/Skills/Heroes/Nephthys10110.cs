namespace Quillmark;

/// <summary>Nephthys, slot 1: the other allies take less damage. When she dies they revive her, the sooner the more they are.</summary>
public sealed class UnitSkill101101() : Patron<Func<DamagePackage, DefensePackage, double>>(Ev.SufferDamagePct, Ev.UnitReborn, delay: 1f)
{
    IBattleEventSystem call;
    Countdown rebirth;

    protected override Targets Clients => base.Clients.Except(master);

    public override void InitOK()
    {
        call = Ev.TimeUpdate.Wrap(Call);
        AtEnd(Hush);
        base.InitOK();
    }

    protected override Func<DamagePackage, DefensePackage, double> Gift => (_, _) => Pct(0);

    protected override void Fall()
    {
        rebirth.Set(3f);
        foreach (var friend in clients)
            friend.events.Add(Ev.TimeUpdate.Name, call);
    }

    /// <summary>Runs down the time until her revival; each living ally calls it once a tick.</summary>
    void Call()
    {
        if (!rebirth.Ends())
            return;
        Hush();
        // Another skill may have revived her earlier.
        if (master.IsDead)
            Revive(master, master.MaxHP * Pct(1));
    }

    void Hush()
    {
        foreach (var friend in clients)
            friend.events.Off(Ev.TimeUpdate, call);
    }
}

/// <summary>Nephthys's casts set up statues, which all enemies near them have to attack until the statues vanish.</summary>
public abstract class NephthysCast : SkillEffect
{
    const int Statue = 9909;

    public override bool CanUse() => Enemies.Any();

    protected void SetUp(Vector3 place, Quaternion facing)
    {
        if (Summon(Statue, place, Arrival.AsWritten, facing, change: Shape) is not { } statue)
            return;
        statue.SetAI(new FoolishAI());
        statue.unitType = UnitType.Building;
        // The statue goes with the effect, however that ends.
        AtEnd(() => statue.KillDirectly(master, true, true, true));
        Show("Hero_NeoFrost_Skill01_2", place);
        foreach (var enemy in Enemies.InCircle(statue.position, 10f))
        {
            var taunt = Buff(Taunted).For(Endless);
            taunt.source = statue;
            Give(enemy, taunt);
        }
    }

    void Shape(UnitData data) =>
        (data.deathStay, data.dexterity, data.hp) = (false, master.baseDexterity, master.MagicPower * Pct(3) + master.MaxHP * Pct(2));
}

/// <summary>Slot 2: hits the strongest enemy and sets up a statue in his place.</summary>
public sealed class SkillEffect101102 : NephthysCast
{
    protected override Steps Act()
    {
        Play(1, "Hero_NeoFrost_Skill01_1", release: 1.1f);
        if (Enemies.Strongest() is not { } enemy)
            yield break;
        var place = enemy.position;
        yield return At(0.5f);

        SetUp(place, Quaternion.Identity);
        Strike(enemy, Pct(0));
        yield return Then(Sec(1));
    }
}

/// <summary>Slot 3: hits all enemies around the strongest one and sets up five statues around him.</summary>
public sealed class SkillEffect101103 : NephthysCast
{
    const int Statues = 5;

    protected override Steps Act()
    {
        Play(2, "Hero_NeoFrost_Skill02_1", release: 1.1f);
        if (Enemies.Strongest() is not { } strongest)
            yield break;
        var place = strongest.position;
        yield return At(0.6f);

        foreach (var enemy in Enemies.InCircle(place, 20f))
            Strike(enemy, Pct(0));
        for (var i = 0; i < Statues; i++)
        {
            var turn = Space.AngleAxis(-360f / Statues * i, Vector3.UnitY);
            SetUp(place + Space.Rotate(turn, Vector3.UnitX) * 10f, turn);
        }
        yield return Then(Sec(1));
    }
}
