namespace Quillmark;

/// <summary>Walks from one point to another. Hunted monsters come and go with it.</summary>
public sealed class SkillEffect9001 : SkillEffect
{
    public Action? arriveAction;

    Vector3 From => new(Sec(0), Sec(1), Sec(2));
    Vector3 To => new(Sec(3), Sec(4), Sec(5));

    public void SetArriveAction(Action action) => arriveAction = action;

    public override void StartUp()
    {
        master.transform.position = From;
        master.transform.forward = To - From;
        master.ChangeCurrentState(UnitState.Move, -1, false);
    }

    public override void update()
    {
        var way = To - master.transform.position;
        var step = master.MoveSpeed * BattleConst.deltaTime2;
        if (Space.Length(way) > step)
        {
            master.transform.forward = way;
            master.transform.position += Space.Normalize(way) * step;
            return;
        }
        master.transform.position = To;
        Commit();
        Finish();
        arriveAction?.Invoke();
    }
}

/// <summary>A few steps onward and a hit on the enemies right ahead: how an escort marches (UnitSkill2017).</summary>
public sealed class SkillEffect9002 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        ShowCast("BOSS_GoblinGuard_att", SocketName.Weapon, seconds: 1f);
        for (int blow = At(0.3f), end = At(0.66f); age < end;)
        {
            yield return NextTick;
            master.transform.position += Onward * master.MoveSpeed * BattleConst.deltaTime2 / 5f;
            FaceAhead();
            if (age == blow)
                Blow();
        }
    }

    void Blow()
    {
        Commit();
        foreach (var enemy in Enemies.InMarker(MarkerType.Direction, master.position + Onward, master.bodyRadius, 100f))
            if (Space.Dot(enemy.position - master.position, Onward) is > 0f and <= 10f)
                Strike(enemy, 0, plus: master.MagicPower, with: Buff(2102));
    }
}

/// <summary>The boss of a guild's battle. A fatal hit scores instead of killing him, and he returns with more hit points.</summary>
public sealed class UnitSkill136 : UnitSkill
{
    Countdown rest;

    public override void InitOK()
    {
        master.isLasting = true;
        On(Ev.AfterSufferDamage, (_, _, _) => Survive());
        On(Ev.TimeUpdate, Rest);
        master.ResetBaseHp(Num(0), true);
    }

    void Survive()
    {
        if (!Spare(master, 1) || rest.IsRunning)
            return;
        rest.Set(Sec(1));
        Battle.guildScore += Int(3);
    }

    void Rest()
    {
        if (rest.Ends())
            master.ResetBaseHp(master.baseHP * Num(2), true);
    }
}
