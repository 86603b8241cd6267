namespace Quillmark.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>The game's log: one line per event, on the console and for listeners.</summary>
public static class Log
{
    static readonly Lock writing = new();

    /// <summary>Called with level, message and, for failures, the exception. From any thread.</summary>
    public static event Action<LogLevel, string, Exception?>? Written;

    /// <summary>Messages below this level are dropped.</summary>
    public static LogLevel Level { get; set; } = LogLevel.Info;

    public static void Info(string message) => Write(LogLevel.Info, message, null);

    public static void Warning(string message) => Write(LogLevel.Warning, message, null);

    public static void Error(string message, Exception? cause = null) => Write(LogLevel.Error, message, cause);

    static void Write(LogLevel level, string message, Exception? cause)
    {
        if (level < Level)
            return;
        lock (writing)
        {
            var line = level == LogLevel.Info ? message : $"{level.ToString().ToLowerInvariant()}: {message}";
            try
            {
                (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The output is closed or its disk is full: the game goes on without it.
            }
        }
        Written?.Invoke(level, message, cause);
    }
}
