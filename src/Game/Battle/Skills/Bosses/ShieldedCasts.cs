namespace Quillmark;

/// <summary>Strikes at intervals until the caster's shield is broken.</summary>
public abstract class ShieldedCast(int slot, int shield, float first, float fading) : SkillEffect
{
    protected override Steps Act()
    {
        Play(slot);
        Begin();
        Force(master, Buff(shield).Worth(master.MaxHP * Pct(0)));
        var pulse = NotYet;
        for (var open = At(first); ;)
        {
            yield return NextTick;
            if (!master.IsTheBuffExist(shield))
                break;
            if (age == open)
            {
                Open();
                pulse = Pause > 0f ? Then(Pause) : NotYet;
            }
            if (age == pulse)
            {
                Pulse();
                pulse = After(Pause);
            }
        }
        Commit();
        Close();
        yield return Then(fading);
    }

    /// <summary>Seconds between two strikes.</summary>
    protected abstract float Pause { get; }
    protected abstract void Pulse();

    protected virtual void Begin() { }
    protected virtual void Open() { }
    protected virtual void Close() { }
}

/// <summary>Lightning over the whole field.</summary>
public sealed class SkillEffect2040() : ShieldedCast(slot: 2, shield: 2040, first: 1f, fading: 0.66f)
{
    protected override float Pause => 0.33f;

    protected override void Begin() => ShowCast("Hugh_Skill02_1", seconds: Endless);
    protected override void Open()
    {
        ShowHit("Hugh_Skill02", Battle.t_Center.Position, seconds: Endless);
        Over(Enemies.WithWalls, Endless);
    }

    protected override void Pulse()
    {
        foreach (var enemy in Enemies.WithWalls)
            Strike(enemy, Pct(1));
    }

    protected override void Close()
    {
        foreach (var particle in hitParticles.Concat(actionParticles))
            particle.Delete();
        Animate("Skill2Over");
    }
}

/// <summary>Hits all enemies, and gives all of them the same random buff each time.</summary>
public sealed class SkillEffect2061() : ShieldedCast(slot: 2, shield: 2061, first: 1f, fading: 0.96f)
{
    const int FirstCurse = 1000630, Curses = 5;

    protected override float Pause => Sec(1);

    protected override void Begin() => ShowCast("BOSS_Hull_Skill02", seconds: Endless);

    protected override void Pulse()
    {
        var curse = FirstCurse + Battle.RandomRange(0, Curses);
        foreach (var enemy in Enemies.WithWalls.WithComing)
        {
            Strike(enemy, Pct(2));
            Give(enemy, Buff(curse).For(Sec(3)));
            Show("Hull_Skill02_shouji", enemy);
        }
    }

    protected override void Close()
    {
        actionParticles[0].Delete();
        Animate("Skill2Over");
    }
}

/// <summary>Stars fall on one enemy after another.</summary>
public sealed class SkillEffect2076() : ShieldedCast(slot: 3, shield: 2076, first: 0.33f, fading: 0.01f)
{
    protected override float Pause => 0.2f;

    protected override void Pulse()
    {
        if (Enemies.WithWalls.OffWall.Random() is { } enemy)
            Throw("BOSS_DeathGiantSutor_Skill01_2", enemy.position + new Vector3(10f, 50f, 0f), enemy, HitOf(Pct(1), 0), speed: 75f,
                end: "BOSS_DeathGiantSutor_Skill01_3");
    }
}
