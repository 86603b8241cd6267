namespace Quillmark;

// Skills of the feathered serpent.

/// <summary>The serpent lands, pulls nearby enemies closer and hits them.</summary>
public sealed class SkillEffect3056 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(master.position, 7f);
    protected override float Warning => 2.3f;

    protected override Steps Act()
    {
        master.ChangeCurrentState(UnitState.Come, -1, false);
        ShowCast("BOSS_Kukulcan_come", master.position);
        yield return At(Warning);
        foreach (var enemy in Struck)
        {
            Push(enemy, -WayTo(enemy), 5f, 0.3f);
            Strike(enemy, 0, plus: master.ATK * Pct(0));
        }
    }
}

/// <summary>A roar that stops all enemy shots, and pulls nearby enemies closer and stuns them.</summary>
public sealed class SkillEffect3057 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(master.position, 10f);
    protected override float Warning => 0.24f;

    protected override Steps Act()
    {
        Play(1);
        yield return At(Warning);
        ShowBlow("GlarringUnicom_sky_Skill01");
        StopShots(static _ => true);
        foreach (var enemy in Struck)
        {
            Push(enemy, -WayTo(enemy), 3f, 0.3f);
            Force(enemy, Stun(Sec(0)));
        }
    }
}

/// <summary>Breathes on the wall while flying, when melee hits don't hurt it, and then lands.</summary>
public sealed class SkillEffect3059 : SkillEffect
{
    protected override Steps Act()
    {
        AtEnd(() => master.canFly = false);
        if (master.canFly)
            On(Ev.SufferDamageNum, static (hit, _, amount) => (hit.damageTag & DamageTag.Near) != 0 ? amount : 0);
        Play(2);
        ShowCast("BOSS_Kukulcan_Skill02_fx-chest", SocketName.Chest, Endless);
        yield return At(1f);
        Play(3);
        ShowCast("BOSS_Kukulcan_Skill03_Fx-head", SocketName.Head, 2f);
        yield return Then(2f);
        Play(4);
        var wall = Battle.GetWall(master.enemyCamp);
        if (wall != null)
            master.transform.LookAt(wall.transform);
        ShowCast("BOSS_Kukulcan_Skill03_1_Fx-head", SocketName.Head, Sec(1));
        var end = Then(Sec(1));
        for (var breath = Then(0.3f); breath <= end; breath = After(0.3f))
        {
            yield return breath;
            if (wall != null)
                Strike(wall, 0, plus: master.ATK * Pct(0));
        }
        yield return end;
    }
}
