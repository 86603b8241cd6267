namespace Quillmark;

public sealed partial class BattleEvent
{
    // Combine answers that scripts have collected themselves.

    public static float Sum(float[]? answers) => answers?.Sum() ?? 0f;
    public static double Sum(double[] answers) => answers.Sum();
    public static bool CheckAllTrue(bool[] answers) => !answers.Contains(false);
    public static bool CheckAllFalse(bool[] answers) => !answers.Contains(true);

    /// <summary>Whether all answers are the usual one.</summary>
    public static bool CheckAll<R>(R?[] answers, R? usual) => Array.TrueForAll(answers, answer => Equals(answer, usual));

    /// <summary>Returns the first answer that is neither null nor the usual one, or else the usual one.</summary>
    public static R? CheckOne<R>(R?[] answers, R? usual)
    {
        foreach (var answer in answers)
            if (answer != null && !Equals(answer, usual))
                return answer;
        return usual;
    }
}
