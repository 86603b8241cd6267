namespace Quillmark.Lab;

/// <summary>What is logged while it lives, from a level on.</summary>
public sealed class Heard : IDisposable
{
    readonly Engine.LogLevel least;

    public Heard(Engine.LogLevel least = Engine.LogLevel.Error)
    {
        this.least = least;
        Log.Written += Hear;
    }

    public List<string> Lines { get; } = [];

    /// <summary>What goes on now; each line begins with it.</summary>
    public string During { get; set; } = "";

    public void Dispose() => Log.Written -= Hear;

    void Hear(Engine.LogLevel level, string message, Exception? cause)
    {
        if (level >= least)
            Lines.Add(During + message + (cause == null ? "" : $" {cause}"));
    }
}
