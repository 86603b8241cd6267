namespace Quillmark;

using System.Collections;

/// <summary>
/// Rolls dice to given numbers: first hidden and very fast, then the same throws in view. Both speed up the clock of the whole game
/// meanwhile.
/// </summary>
public sealed class RollDiceManager : Component
{
    const float HiddenSpeed = 99f, ShownSpeed = 4f, HurriedSpeed = 10f;

    public Dice[]? dices;

    /// <summary>Seconds of game time after which a throw has come to rest.</summary>
    public float waitAcimationTime = 10f;

    /// <summary>Whether a roll is shown as soon as it is prepared.</summary>
    public bool autoContinue = true;
    public Action? rollStarted, rollEnded;

    bool alreadyRollForPrepare;
    int[] rollNums = [];

    /// <summary>Whether the hidden throw is done, so that <see cref="RollDice"/> can show it.</summary>
    public bool CanRoll { get; private set; }

    /// <summary>Whether a roll is being prepared, is waiting or is shown.</summary>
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

    /// <summary>Speeds up the rest of the throw in view. The result stays the same.</summary>
    public void Hurry()
    {
        if (Clock.Scale == ShownSpeed)
            Clock.Scale = HurriedSpeed;
    }

    /// <summary>A cancelled roll must not leave the game's clock at high speed.</summary>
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
