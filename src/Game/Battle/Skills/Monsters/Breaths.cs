namespace Quillmark;

/// <summary>Below half of its hit points the beast breathes twice, the second time right after it has recovered.</summary>
public sealed class UnitSkill9406 : UnitSkill
{
    const double Wounded = 0.5;

    Countdown pause;
    bool isDue;

    public bool IsSecond { get; private set; }
    public bool BreathesTwice => master.HPPct < Wounded;

    public override void InitOK() => On(Ev.TimeUpdate, () =>
    {
        isDue |= pause.Ends();
        if (!isDue || master.currentState is UnitState.Stun or UnitState.Dead || SkillEffect.Create(data, master) is not { } breath)
            return;
        isDue = false;
        ResetCD();
        master.ConjureSkillMandatory(breath);
    });

    /// <summary>Ends one breath, and schedules the second if there is one.</summary>
    public void Recover()
    {
        const float recovery = 0.3f;
        IsSecond = !IsSecond && BreathesTwice;
        if (IsSecond)
            pause.Set(recovery);
    }
}

/// <summary>
/// Any card that the player uses while the beast breathes in stops it: the beast is stunned and takes more damage. Otherwise the breath
/// pushes the heroes back and damages the wall.
/// </summary>
public class SkillEffect9406() : Beam("BOSS_Cannon_Skill02", "BOSS_Cannon_Skill02_1", end: 1f)
{
    const int OfWall = 3;

    /// <summary>Whether this is a good moment for the player's card.</summary>
    public virtual bool IsRipe => true;

    public override string? Advice => Sibling<UnitSkill9406>() is not { BreathesTwice: true } breaths ? null
        : breaths.IsSecond ? "breathesAgain" : "breathesTwice";

    public override void StartUp()
    {
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (!conjured && card.magic != null)
                Choke();
        });
        base.StartUp();
    }

    /// <summary>Shows the card in the beast's mouth for as long as the beast is stunned.</summary>
    protected virtual void Choke() => master.modelPoints?.Actor.Mouthful = ("mouth.magic", Stop());

    /// <summary>Cancels the breath and stuns the beast; returns for how many seconds.</summary>
    protected float Stop()
    {
        const float shortly = 2.5f;
        StopConjure();
        Recover(out var isOver);
        return Expose(master, id, isOver ? null : shortly);
    }

    protected override void Blast()
    {
        const float far = 7f, soon = 0.3f;
        foreach (var hero in Struck)
            Push(hero, Onward, far, soon);
        if (Battle.GetWall(master.enemyCamp) is { } wall)
            Strike(wall, 0, wall.MaxHP * Pct(OfWall), DamageType.Real);
        Recover(out _);
    }

    void Recover(out bool isOver)
    {
        var breaths = Sibling<UnitSkill9406>();
        breaths?.Recover();
        isOver = breaths is not { IsSecond: true };
    }
}

/// <summary>The beast swells while it breathes in: the later the player's card stops it, the more damage the card deals.</summary>
public sealed class SkillEffect9407 : SkillEffect9406
{
    const int OfLife = 4;

    public override float Fullness => conjured ? 0f : Math.Min(1f, age / (float)At(Warning));

    public override bool IsRipe => Fullness > 0.75f;

    /// <summary>Begins before IsRipe, so that there is time to read it.</summary>
    public override string? Advice => Fullness > 0.5f ? "breathFull" : base.Advice;

    protected override void Choke()
    {
        var burst = master.MaxHP * Pct(OfLife) * Fullness * Fullness;
        Stop();
        Show("Beast_Burst", master);
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is { } commander)
            BattleCore.HandlePackage(master, new DamagePackage(commander.theUnit, burst, DamageType.Real));
    }
}
