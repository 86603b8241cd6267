namespace Quillmark;

// Skills of the monsters from the void.

/// <summary>A whirlpool drags the enemies to a random one, and a star falls on them. Without enemies it destroys the wall.</summary>
public sealed class SkillEffect9512 : SkillEffect
{
    const float Inner = 10f, Pause = 0.1f, Fall = 0.5f;

    protected override Steps Act()
    {
        Play(2);
        yield return At(0.2f);
        var wall = Battle.GetWall(master.enemyCamp);
        var victim = Enemies.OffWall.Random() ?? wall;
        var middle = victim?.position ?? Battle.t_Center.Position;
        ShowHit("xiaoguai_VoidDevil_Skill01", middle, seconds: Sec(0));
        Over(Enemies.InCircle(middle, Inner), Sec(0));
        if (victim != null && victim == wall)
        {
            ShowStar(middle);
            yield return Then(1f);
            Kill(wall, evenSteady: true);
            yield break;
        }
        var pull = new Interval(Pause);
        for (var end = Then(Sec(0)); ;)
        {
            if (pull.Strikes())
                foreach (var enemy in Enemies.InCircle(middle, Inner))
                    Push(enemy, Space.Rotate(Space.AngleAxis(-45f, Vector3.UnitY), (middle - enemy.position) with { Y = 0f }), 20f * Pause,
                        Pause + 0.02f);
            if (age >= end)
                break;
            yield return NextTick;
        }
        Release();
        var reached = Enemies.InCircle(middle, Sec(2) / 2f);
        ShowStar(middle).Over(reached.Area, Fall);
        yield return Then(Fall);
        var near = Enemies.InCircle(middle, Inner).ToList();
        var far = reached.ToList();
        foreach (var enemy in near)
            Strike(enemy, 0, plus: master.ATK * Num(1), with: Stun());
        foreach (var enemy in far)
            if (!near.Contains(enemy))
                Strike(enemy, Num(3), with: Buff(2102));
    }

    Particle ShowStar(Vector3 place) => Show("xiaoguai_VoidDevil_Skill01_1", place);
}

/// <summary>Opens the ground: all enemies die for good. Their commander fights on alone, and his wall follows him.</summary>
public sealed class SkillEffect9514 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        Commit();
        Show("BOSS_Chaos_Come", Vector3.Zero);
        yield return At(1.8f);
        OpenGround();
        foreach (var dead in Battle.GetAllDeadUnitsByCamp(master.enemyCamp))
        {
            Doom(dead);
            dead.RemoveGrave();
        }
        foreach (var enemy in Enemies.WithComing)
            Doom(enemy);
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is { } commander)
            Drive(commander);
        yield return NextTick;
        foreach (var enemy in Enemies.WithComing)
            enemy.KillDirectly(master, false, true, true);
        yield return At(2.5f);
    }

    static void OpenGround()
    {
        if (Battle.groundRender.Exists())
            Util.SetTexture(Battle.groundRender, "Grounds/groundAbyss");
        // Also removes what lay on the ground for a party.
        (Battle.groundRender as PictureRenderer)?.PartyMap = "";
        if (Battle.wallRender.Exists())
            Battle.wallRender.SceneObject.Active = false;
        (Battle.needMoveBg, Battle.WallIsLine) = (true, false);
    }

    static void Drive(Protagonist commander)
    {
        (commander.ctrlShoot, commander.ctrlFixAttack, commander.ctrlMove) = (false, false, true);
        commander.wall.SetFollowUnit(commander.theUnit);
        foreach (var gun in (AutoAttack?[])[commander.aa, commander.fairyLeft, commander.fairyRight])
        {
            if (!gun.Exists())
                continue;
            gun.theUnit.transform.forward = BattleCore.GetForwardByCamp(commander.camp);
            gun.SetFixAttackLocal(Vector3.UnitZ);
            if (gun != commander.aa)
                gun.theUnit.SetFollowUnit(commander.theUnit);
        }
    }
}
