namespace Quillmark;

/// <summary>A hero in the street, who rests and walks to places near his building in turn.</summary>
public sealed class MainSenceNPCControl : Component
{
    /// <summary>Id of the player's own figure, which always stays beside the core.</summary>
    const int Self = -1;

    const float LongestWalk = 8f;

    [RunTime] public UnitState currentState;
    [RunTime] public Animator anim;
    [RunTime] public int heroId;
    [RunTime] public SceneObject buildingGo;

    /// <summary>Seconds until the next change of state, except for a walk.</summary>
    [RunTime] public float currentStateTime;

    /// <summary>Seconds in this state.</summary>
    [RunTime] public float timer;

    [RunTime] public NavigationAgent myNav;
    [RunTime] public Vector3 targetPos;

    public void Init(int heroId, SceneObject buildingGo)
    {
        (this.heroId, this.buildingGo) = (heroId, buildingGo);
        myNav = SceneObject.Add<NavigationAgent>();
        ChangeCurrentState(UnitState.Idle, -1, false);
        currentStateTime = RandomTime();
        Transform.LocalPosition = RandomPos();
    }

    public void ChangeCurrentState(UnitState state, int skillNum, bool mandatory)
    {
        switch (state)
        {
            case UnitState.Come: SetAnimatorTrigger(BattleConst.AnimAtorParamName.Come); break;
            case UnitState.Idle: SetAnimatorTrigger(BattleConst.AnimAtorParamName.Idle); break;
            case UnitState.Move: SetAnimatorTrigger(BattleConst.AnimAtorParamName.Move); break;
            case UnitState.Conjure: SetAnimatorTrigger($"Skill{skillNum}"); break;
            case UnitState.Win: SetAnimatorTrigger(BattleConst.AnimAtorParamName.Win); break;
        }
        currentState = state;
    }

    public float RandomTime() => Util.Random(1f, 10f);

    /// <summary>Returns a random place near the building, but not in front of its door, and free if possible.</summary>
    public Vector3 RandomPos()
    {
        const int tries = 40;
        var place = Draw();
        for (var i = 0; i < tries && NavigationArea.Current?.IsFree(World(place)) == false; i++)
            place = Draw();
        return place;

        Vector3 World(Vector3 local) => Transform.Parent?.TransformPoint(local) ?? local;
    }

    /// <summary>Reacts to a tap: the hero turns to the player and jumps for joy.</summary>
    public void Greet()
    {
        const float joy = 1.6f, toPlayer = 90f, leap = 1.8f;
        if (currentState == UnitState.Win)
            return;
        myNav.Stop();
        Transform.EulerAngles = new Vector3(0f, toPlayer, 0f);
        ChangeCurrentState(UnitState.Win, -1, false);
        (timer, currentStateTime) = (0f, joy);
        Tween.Run(0.8f,
            t => Transform.LocalPosition = Transform.LocalPosition with { Y = leap * MathF.Abs(MathF.Sin(t * MathF.Tau / 0.8f)) }).On(this);
    }

    public void FixTick()
    {
        if (heroId == Self && currentState != UnitState.Win)
            return;
        // A resting hero also leaves a place that a building has grown over.
        if (targetPos == default || currentState == UnitState.Idle)
            KeepOff();
        timer += Clock.Step;
        if (currentState == UnitState.Move)
        {
            if (Space.Length(Transform.LocalPosition - targetPos) > 0.1f && timer < LongestWalk)
                return;
            timer = 0f;
            currentStateTime = RandomTime();
            myNav.Stop();
            ChangeCurrentState(UnitState.Idle, -1, false);
            return;
        }
        if (timer < currentStateTime)
            return;
        timer = 0f;
        if (currentState == UnitState.Idle)
        {
            targetPos = RandomPos();
            ChangeCurrentState(UnitState.Move, -1, false);
            myNav.SetDestination(Transform.Parent?.TransformPoint(targetPos) ?? targetPos);
        }
        else if (currentState == UnitState.Win)
            ChangeCurrentState(UnitState.Idle, -1, false);
        currentStateTime = RandomTime();
    }

    public void SetAnimatorTrigger(string triggername) => Util.SetAnimatorControllerParameterType(anim, triggername);

    /// <summary>
    /// Moves a hero who was placed inside the fountain or the wall. This can't wait for the first tick, as the town may be paused behind a
    /// screen.
    /// </summary>
    protected override void OnFirstFrame() => KeepOff();

    void KeepOff()
    {
        if (heroId != Self && NavigationArea.Current?.IsFree(Transform.Position) == false)
            Transform.LocalPosition = RandomPos();
    }

    protected override void OnCreated()
    {
        anim = SceneObject.GetInChildren<Animator>() ?? SceneObject.Add<Animator>();
        anim.UpdatesWithPhysics = true;
    }

    Vector3 Draw()
    {
        var home = buildingGo.Transform.LocalPosition;
        if (heroId == Self)
            return new Vector3(Util.Random(home.X - 30f, home.X - 25f), 0f, Util.Random(-8f, 8f));
        var x = Util.Random(home.X - 20f, home.X + 20f);
        var (low, high) = MathF.Abs(x - home.X) >= 15f ? (-10f, 10f) : home.Z > 10f ? (-10f, 0f) : (0f, 10f);
        return new Vector3(x, 0f, Util.Random(low, high));
    }
}
