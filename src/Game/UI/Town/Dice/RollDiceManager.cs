namespace Quillmark;

using System.Collections;

/// <summary>
/// Rolls dice to numbers that are decided already: first out of sight and very fast, then the same throws in view. Both run on the game's
/// own time, which goes faster meanwhile for everybody.
/// </summary>
public sealed class RollDiceManager : Component
{
    const float HiddenSpeed = 99f, ShownSpeed = 4f, HurriedSpeed = 10f;

    public Dice[]? dices;

    /// <summary>Seconds of game time that a throw has to come to rest.</summary>
    public float waitAcimationTime = 10f;

    /// <summary>Shows the roll as soon as it is prepared.</summary>
    public bool autoContinue = true;
    public Action? rollStarted, rollEnded;

    bool alreadyRollForPrepare;
    int[] rollNums = [];

    /// <summary>The hidden throw is done: <see cref="RollDice"/> may show it.</summary>
    public bool CanRoll { get; private set; }

    /// <summary>A roll is being prepared, waits or is shown.</summary>
    [ScriptHidden] public bool IsBusy => alreadyRollForPrepare;

    public void RollTheDiceForPrepare(int[] nums)
    {
        if (dices == null)
        {
            Log.Error("请先设置骰子，没有骰子是不行的");
            return;
        }
        if (alreadyRollForPrepare)
        {
            Log.Error("已经在掷骰子了！");
            return;
        }
        var wanted = Array.FindAll(nums, static num => num is >= 1 and <= 6);
        if (wanted.Length == 0)
        {
            Log.Error("一个数都不传，还掷个屁啊");
            return;
        }
        if (wanted.Length > dices.Length)
        {
            Log.Error("参数传的太多了，骰子不够用了！");
            return;
        }
        alreadyRollForPrepare = true;
        Log.Info(string.Concat(wanted.Select(static num => num + " ")));
        rollNums = wanted;
        StartRoutine(ThrowHidden(dices));
    }

    public void RollDice()
    {
        if (!CanRoll)
            return;
        rollStarted?.Invoke();
        StartRoutine(ThrowInView(dices!));
    }

    /// <summary>For whoever won't wait: what is left of the throw in view goes faster, and falls the same.</summary>
    public void Hurry()
    {
        if (Clock.Scale == ShownSpeed)
            Clock.Scale = HurriedSpeed;
    }

    /// <summary>A roll that breaks off must not leave the whole game in a hurry.</summary>
    protected override void OnDisabled()
    {
        if (!alreadyRollForPrepare)
            return;
        StopAllRoutines();
        (alreadyRollForPrepare, CanRoll, Clock.Scale) = (false, false, 1f);
    }

    IEnumerator ThrowHidden(Dice[] dice)
    {
        foreach (var unused in dice[rollNums.Length..])
            unused.Hide();
        Clock.Scale = HiddenSpeed;
        yield return Wait.Seconds(0.1f);
        for (var i = 0; i < rollNums.Length; i++)
            dice[i].RollFirstTime();
        yield return Wait.Seconds(waitAcimationTime);
        for (var i = 0; i < rollNums.Length; i++)
            if (!dice[i].PrepareForSecondRoll(rollNums[i]))
            {
                alreadyRollForPrepare = false;
                RollTheDiceForPrepare(rollNums);
                yield break;
            }
        Clock.Scale = 1f;
        CanRoll = true;
        if (autoContinue)
            RollDice();
    }

    IEnumerator ThrowInView(Dice[] dice)
    {
        Clock.Scale = ShownSpeed;
        Audio.PlayNamed?.Invoke("dice_throw", Vector3.Zero);
        yield return Wait.Seconds(0.1f);
        for (var i = 0; i < rollNums.Length; i++)
            dice[i].RollSecondTime();
        yield return Wait.Seconds(waitAcimationTime);
        rollEnded?.Invoke();
        (CanRoll, alreadyRollForPrepare) = (false, false);
        for (var i = 0; i < rollNums.Length; i++)
            dice[i].ClearState();
        Clock.Scale = 1f;
    }
}
