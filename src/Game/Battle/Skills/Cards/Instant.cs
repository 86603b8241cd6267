namespace Quillmark;

/// <summary>A card that is over as soon as it is played.</summary>
public abstract class Instant : MagicEffect
{
    public sealed override void StartUp()
    {
        Cast();
        RemoveSelf();
    }

    protected abstract void Cast();
}
