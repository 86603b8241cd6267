namespace Quillmark;

using static BattleConst;

// For test scenes, where they are set by hand while the game runs. The game itself uses none of them.

/// <summary>Plays the states of a model's animator by flags.</summary>
public sealed class TestAnimator : Component
{
    public bool come, idle, move, attack, stun, dead, win, overrideAttack, meleeAttack;
    public int skillId;

    [RunTime] public Animator? animator;

    public void CrossFadeAnimator(string name, float normalizedTransitionDuration, int layer, float normalizedTimeOffset) =>
        animator?.CrossFade(name, normalizedTransitionDuration, Math.Max(0, layer), normalizedTimeOffset);

    public void SetAnimatorParam(string name, float value) => animator?.SetFloat(name, value);

    protected override void OnFirstFrame() => animator = SceneObject.GetInChildren<Animator>();

    protected override void OnFrame()
    {
        Play(ref come, AnimAtorParamName.Come, 0f);
        Play(ref idle, AnimAtorParamName.Idle);
        Play(ref move, AnimAtorParamName.Move);
        if (attack && !overrideAttack)
        {
            SetAnimatorParam(AnimAtorParamName.AttackType, meleeAttack ? 1f : 2f);
            SetAnimatorParam(AnimAtorParamName.AttackBlend, meleeAttack ? Util.Random(0, 2) : 0f);
        }
        Play(ref attack, AnimAtorParamName.Attack);
        if (AnimAtorParamName.skills.ElementAtOrDefault(skillId - 1) is { } skill)
            CrossFadeAnimator(skill, 0.1f, 0, 0f);
        skillId = 0;
        Play(ref stun, AnimAtorParamName.Stun);
        Play(ref dead, AnimAtorParamName.Dead);
        Play(ref win, AnimAtorParamName.Win);
    }

    void Play(ref bool flag, string state, float transition = 0.1f)
    {
        if (flag)
            CrossFadeAnimator(state, transition, 0, 0f);
        flag = false;
    }
}

public sealed class TutorialTest : Component
{
    public int id;

    public void StartTutorial() => Scripts.Tell("TutorialManager.TestCheckTutorial", id);
}

public sealed class VideoPlayerTest : Component
{
    protected override void OnFirstFrame() => _ = new SceneObject("VideoPlayer");
}

public sealed class test001 : Component
{
    public static List<test002> instances = [];

    public void Do1(int[] args) { }

    protected override void OnCreated() => Log.Error("test001 Awake");

    protected override void OnFirstFrame() => Log.Error("test001 Start");
}

/// <summary>Shows what it costs to add ten components in one step.</summary>
public sealed class test002 : Component
{
    [RunTime] public int count;

    protected override void OnPhysicsStep()
    {
        for (; count < 10; count++)
        {
            SceneObject.Add<test001>();
            Log.Error("test002 AddComponent");
        }
    }
}

#pragma warning disable CS8981 // Test scenes refer to the class by this name.
/// <summary>Walks to where the pointer is pressed.</summary>
public sealed class testnaviagent : Component
{
    protected override void OnFrame()
    {
        if (!Input.Touches.Any(static t => t.Phase == TouchPhase.Began) || Camera.Main is not { } camera
            || Physics.RayCast(camera.ScreenRay(Input.PointerPosition)) is not { } hit)
            return;
        Transform.LookAt(hit.Point with { Y = Transform.Position.Y });
        Get<NavigationAgent>()?.SetDestination(hit.Point);
    }
}
