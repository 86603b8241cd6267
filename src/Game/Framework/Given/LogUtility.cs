namespace Quillmark;

using System.Diagnostics;

/// <summary>How much <see cref="LogUtility"/> writes: each level includes those before it.</summary>
public enum LogLevel : byte
{
    None = 0,
    Exception = 1,
    Error = 2,
    Warning = 3,
    Info = 4,
}

/// <summary>A log whose lines tell their level, frame, time and place.</summary>
public static class LogUtility
{
    public static string infoColor = "#909090", warningColor = "orange", errorColor = "red";

    public static LogLevel logLevel { get; set; } = LogLevel.Exception;

    public static void LogException(object message, object? sender = null) => Write(LogLevel.Exception, message);
    public static void LogError(object message, object? sender = null) => Write(LogLevel.Error, message);
    public static void LogWarning(object message, object? sender = null) => Write(LogLevel.Warning, message);
    public static void LogInfo(object message, object? sender = null) => Write(LogLevel.Info, message);
    public static void LogFormat(LogLevel level, string format, params object[] args) => Write(level, string.Format(format, args));

    public static void LogBreak(object message, object? sender = null)
    {
        Write(LogLevel.Info, message);
        if (Debugger.IsAttached)
            Debugger.Break();
    }

    static void Write(LogLevel level, object message)
    {
        if (logLevel < level)
            return;
        // Optimised code leaves frames out: the caller is the first frame outside of this class.
        var caller = new StackTrace(fNeedFileInfo: true).GetFrames()
            .FirstOrDefault(static frame => frame.GetMethod()?.DeclaringType != typeof(LogUtility));
        var place = $"{Path.GetFileName(caller?.GetFileName())}:{caller?.GetMethod()?.Name}():at line {caller?.GetFileLineNumber()}";
        var colour = level switch { LogLevel.Error => errorColor, LogLevel.Warning => warningColor, _ => infoColor };
        Log.Info($"<color={colour}>[{level.ToString().ToUpperInvariant()}][{place}][Frame:{Clock.FrameCount},{DateTime.Now.Millisecond}ms]{message}</color>");
    }
}

/// <summary>Logs the time since the last call, for scripts that measure themselves.</summary>
public static class PointerLogTimeCost
{
    static readonly List<long> ticks = [];

    static PointerLogTimeCost() => World.OnReset(ticks.Clear);

    public static void Pointer()
    {
        var now = Util.GetTime();
        if (ticks.Count > 0)
            Log.Error($"tick now : {now}. delta tick : {now - ticks[^1]}.");
        ticks.Add(now);
    }
}
