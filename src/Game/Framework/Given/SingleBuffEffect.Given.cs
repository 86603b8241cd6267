namespace Quillmark;

public sealed partial class SingleBuffEffect
{
    /// <summary>Kinds of effects that say whether a state holds, and kinds that change the damage of a hit.</summary>
    public static readonly HashSet<string> TimeFuncSet =
        [
            "Damage2Recover", "Assault", "YiSha", "Barrier", "BKB", "WuDi", "Stun", "Fear", "Confuse", "CantBePush", "CantReborn",
            "CanEnterGhostState", "CanLeaveGhostState", "CantTriggerDead", "CantAttack", "CantUseMaigc", "CantRecover", "CantMove",
        ],
        DamageFuncSet = ["CauseDamagePct", "SufferDamagePct"];
}
