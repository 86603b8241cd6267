namespace Quillmark;

/// <summary>Asks the host once whether the display has a notch. The first scene holds this component.</summary>
public sealed class ScreenResolution : Component
{
    static ScreenResolution() => World.OnReset(static () => Instance = null);

    public static ScreenResolution? Instance { get; private set; }

    /// <summary>Raised when a notch was found, for components that asked before.</summary>
    internal event Action? Detected;

    [RunTime] public bool hasNotch { get; private set; }

    /// <summary>Height of the notch in pixels; 0 without one.</summary>
    [RunTime] public float notchSize { get; private set; }

    protected override void OnCreated()
    {
        Instance = this;
        StartRoutine(Detect());
    }

    System.Collections.IEnumerator Detect()
    {
        yield return null;
        (hasNotch, notchSize) = (Screen.NotchHeight > 0, Screen.NotchHeight);
        if (hasNotch)
            Detected?.Invoke();
    }
}
