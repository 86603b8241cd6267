namespace Quillmark.Engine;

using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Anything the engine can take away while somebody still holds a reference: scene objects, components, assets.
/// Ask <see cref="Existence.Exists"/> instead of comparing with null.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    /// <summary>Unique in this process; also usable as a pool key.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>True from the moment the object is gone for good.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>Takes a member's new value over, and answers whether it is another one than before.</summary>
    private protected static bool Changes<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value))
            return false;
        member = value;
        return true;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

/// <summary>What stands in the scene: it goes now, or when the frame ends.</summary>
public abstract class Inhabitant : EngineObject
{
    /// <summary>It is going, or gone.</summary>
    internal bool IsDoomed;

    /// <summary>Takes effect at the end of the frame; look-ups skip it from now on.</summary>
    public void Destroy()
    {
        if (IsDoomed)
            return;
        IsDoomed = true;
        World.Doom(this);
    }

    public abstract void DestroyNow();
}

public static class Existence
{
    /// <summary>The one question about handles: false for null and for everything that was destroyed or unloaded.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>The thing itself, or null when it is gone: for use with ?. and ??.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}
