namespace Quillmark.Soak;

/// <summary>One random battle, played twice.</summary>
static class Trial
{
    /// <summary>Over half an hour of battle time.</summary>
    const int MaxFrames = 100_000;

    /// <summary>The last line told is what was wrong.</summary>
    public static bool Run(int number, Action<string> tell)
    {
        var dice = new BattleRandom(number);
        var settings = new LabBattle((BattleMode)(number % 18), number * 7919)
        {
            Strength = 0.3 + dice.NextReal() * 3,
            TeamSize = dice.Next(1, 10),
            Stage = dice.Next(1, 201),
            Camp = dice.Next(1, 3),
            TapEvery = dice.Next(10, 60),
            HasKits = dice.Next(0, 3) > 0,
        };
        tell(settings.ToString());
        var plain = Play(settings, null, tell);
        var mixed = Play(settings, dice, tell);
        if (plain == null || mixed == null)
            return false;
        if (plain == mixed)
            return true;
        tell($"{settings.Mode} ended differently: {plain}, then {mixed}");
        return false;
    }

    /// <summary>Where the battle ended, and how. Null when it failed. With dice the player changes speed, pauses and skips.</summary>
    static string? Play(LabBattle settings, BattleRandom? dice, Action<string> tell)
    {
        string? error = null;
        void Listen(Engine.LogLevel level, string message, Exception? cause)
        {
            // Skills out of the blue may call each other without end.
            if (level == Engine.LogLevel.Error && !message.StartsWith("The field holds", StringComparison.Ordinal))
                error ??= $"{message} {cause?.StackTrace?.ReplaceLineEndings(" ")}";
        }
        Log.Written += Listen;
        try
        {
            var lab = new BattleLab(settings);
            var skipAt = dice?.Next(0, 4000) ?? int.MaxValue;
            string? end = null;
            for (var frame = 0; frame < MaxFrames && !lab.IsOver; frame++)
            {
                if (dice != null && dice.Next(0, 100) == 0)
                    GameData.battleSpeed = dice.Next(1, 4);
                if (dice != null && dice.Next(0, 100) == 0)
                    BattleTLCManager.Instance!.interruption ^= true;
                if (frame == skipAt)
                    GameData.jumping = GameData.onlyLogic = true;
                World.Frame();
                if (lab.Battle.ended)
                    end ??= $"step {lab.Battle.fixedNum}, digest {BattleDigest.Of(lab.Battle):x16}";
            }
            if (!lab.IsOver)
                error ??= $"{settings.Mode} has no end: step {lab.Battle.fixedNum}, ended {lab.Battle.ended}, reports {string.Join(", ", lab.Reports.TakeLast(3))}";
            tell(error ?? $"{end}, {(lab.Hud.Won ? "won" : "lost")}");
            return error == null ? $"{end}, {lab.Hud.Won}" : null;
        }
        catch (Exception e)
        {
            tell($"{settings.Mode}: {e}");
            return null;
        }
        finally
        {
            Log.Written -= Listen;
        }
    }
}
