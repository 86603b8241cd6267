namespace Quillmark.Engine;

using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Base of everything that the engine can destroy or unload while references to it remain: scene objects, components, assets. Ask <see
/// cref="Existence.Exists"/> instead of comparing with null.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    /// <summary>Unique in this process; also usable as a pool key.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>Whether the object has been destroyed or unloaded.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>Assigns a new value to a member and returns whether it differs from the old one.</summary>
    private protected static bool Changes<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value))
            return false;
        member = value;
        return true;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

/// <summary>A scene object or component: it can be destroyed at once or at the end of the frame.</summary>
public abstract class Inhabitant : EngineObject
{
    /// <summary>Whether the object is destroyed, or will be at the end of the frame.</summary>
    internal bool IsDoomed;

    /// <summary>Destroys the object at the end of the frame; look-ups skip it from now on.</summary>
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
    /// <summary>Returns false for null and for everything that was destroyed or unloaded.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>Returns the object, or null if it was destroyed: for use with ?. and ??.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}
