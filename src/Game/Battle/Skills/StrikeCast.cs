namespace Quillmark;

/// <summary>A cast that hits all units that are in its area when the strike falls.</summary>
public abstract class StrikeCast(int slot, float hit, float end) : SkillEffect
{
    int shown;

    protected abstract override Targets Struck { get; }
    protected override float Warning => IsThreat ? hit : base.Warning;

    protected override Steps Act()
    {
        Play(slot);
        Begin();
        shown = hitParticles.Count;
        yield return At(hit);
        Land();
        for (; shown < hitParticles.Count; shown++)
            hitParticles[shown].Over(Struck.Area, 0.4f);
        foreach (var enemy in Struck)
            Hit(enemy);
        Close();
        yield return At(end);
    }

    protected virtual void Begin() { }

    /// <summary>Commits the cast. Casts that can be cancelled until their end override it.</summary>
    protected virtual void Land() => Commit();
    protected virtual void Hit(BattleUnit enemy) => Strike(enemy, Pct(0));
    protected virtual void Close() { }
}

/// <summary>A strike that is only cast if there is a unit to hit.</summary>
public abstract class AimedStrike(int slot, float hit, float end) : StrikeCast(slot, hit, end)
{
    public override bool CanUse() => Struck.Any();
}
