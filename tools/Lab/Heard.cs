namespace Quillmark.Lab;

/// <summary>Collects the log's lines from a level on, until it is disposed.</summary>
public sealed class Heard : IDisposable
{
    readonly Engine.LogLevel least;

    public Heard(Engine.LogLevel least = Engine.LogLevel.Error)
    {
        this.least = least;
        Log.Written += Hear;
    }

    public List<string> Lines { get; } = [];

    /// <summary>A prefix for all further lines, which says what is going on.</summary>
    public string During { get; set; } = "";

    public void Dispose() => Log.Written -= Hear;

    void Hear(Engine.LogLevel level, string message, Exception? cause)
    {
        if (level >= least)
            Lines.Add(During + message + (cause == null ? "" : $" {cause}"));
    }
}
