namespace Quillmark;

/// <summary>Walks from one point to another; how hunted monsters come and go.</summary>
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

/// <summary>The boss of a guild's battle: no hit kills it. Each deadly one scores, and after a rest it stands again, stronger.</summary>
public sealed class UnitSkill136 : UnitSkill
{
    float rest;

    public override void InitOK()
    {
        On(Ev.AfterSufferDamage, (_, _, _) => Survive());
        On(Ev.TimeUpdate, Rest);
        master.ResetBaseHp(Num(0), true);
    }

    void Survive()
    {
        if (!Spare(master, 1) || rest > 0f)
            return;
        rest = Sec(1);
        Battle.guildScore += Int(3);
    }

    void Rest()
    {
        if (rest > 0f && (rest -= BattleConst.deltaTime2) <= 0f)
            master.ResetBaseHp(master.baseHP * Num(2), true);
    }
}
