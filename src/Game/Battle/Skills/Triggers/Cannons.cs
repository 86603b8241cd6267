namespace Quillmark;

/// <summary>A blast along the strip ahead of the wall.</summary>
public sealed class CannonEffect11 : CannonEffect
{
    protected override Steps Act()
    {
        BeforeAll(ShowAtWall("CityGirlSkill_C11", 5f)).Over(Strip.Area);
        StopShots();
        yield return At(1f);
        foreach (var enemy in Strip)
            KillOrHurt(enemy);
    }
}

/// <summary>Damages the enemies in the strip without killing, and strengthens the own side.</summary>
public sealed class CannonEffect12 : CannonEffect
{
    const int Strength = 30012;

    protected override Steps Act()
    {
        BeforeAll(ShowAtWall("CityGirlSkill_C12", 5f)).Over(Strip.Area);
        StopShots();
        yield return At(0.3f);
        foreach (var enemy in Strip)
            Hurt(enemy);
        foreach (var fairy in (AutoAttack?[])[master.fairyLeft, master.fairyLeft2, master.fairyRight, master.fairyRight2])
            if (fairy.Exists())
                Strengthen(fairy.theUnit);
        Strengthen(Self);
        foreach (var ally in Allies.WithWalls.WithComing)
            Strengthen(ally);
    }

    void Strengthen(BattleUnit unit) => unit.AddBuff(SingleBuff.Get(Strength, Self, -1, [Pct(2) * unit.HP, Pct(2), Pct(2), Pct(2)]), false);
}

/// <summary>Strikes all enemies on the field, but no walls.</summary>
public sealed class CannonEffect13 : CannonEffect
{
    protected override Steps Act()
    {
        BeforeAll(Show("CityGirlSkill_C13", Battle.centerPosition + new Vector3(10f, 3f, 0f))).Over(Enemies.Area);
        StopShots();
        yield return At(1f);
        foreach (var enemy in Enemies)
            KillOrHurt(enemy);
    }
}

/// <summary>A beam that strikes the strip once a second.</summary>
public sealed class CannonEffect14 : CannonEffect
{
    protected override Steps Act()
    {
        using var beam = ShowAtWall("CityGirlSkill_C14", 2f, seconds: -1f).Over(Strip.Area, Sec(2));
        StopShots();
        yield return At(0.1f);
        // Both countdowns start with this update.
        var (end, strike) = (Then(Sec(2)), Then(1f));
        while (strike <= end)
        {
            yield return strike;
            foreach (var enemy in Strip)
                KillOrHurt(enemy);
            strike = After(1f);
        }
        yield return end;
    }
}

/// <summary>Strikes all enemies at once, also walls and units that are marching in, and stuns the survivors.</summary>
public sealed class CannonEffect15 : CannonEffect
{
    public override void StartUp()
    {
        BeforeAll(Show("CityGirlSkill_C15", Battle.centerPosition)).Over(Enemies.Area);
        foreach (var enemy in Enemies.WithWalls.WithComing)
            if (!KillOrHurt(enemy))
                Force(enemy, Stun(Sec(2)));
        RemoveSelf();
    }
}
