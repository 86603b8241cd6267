namespace Quillmark;

public sealed partial class SingleBuffEffect
{
    /// <summary>Kinds that say whether something holds, and kinds that change a hit.</summary>
    public static readonly HashSet<string> TimeFuncSet =
        [
            "Damage2Recover", "Assault", "YiSha", "Barrier", "BKB", "WuDi", "Stun", "Fear", "Confuse", "CantBePush", "CantReborn",
            "CanEnterGhostState", "CanLeaveGhostState", "CantTriggerDead", "CantAttack", "CantUseMaigc", "CantRecover", "CantMove",
        ],
        DamageFuncSet = ["CauseDamagePct", "SufferDamagePct"];
}
