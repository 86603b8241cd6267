namespace Quillmark.Engine;

/// <summary>A key that works like a touch on its object, as long as a finger could reach it.</summary>
public sealed class Shortcut : Component
{
    readonly UITouch touch = new() { Id = -1 };

    public Key Key { get; set; }

    /// <summary>Held down, it drags: a card is aimed with the pointer and played when the key is let go.</summary>
    public bool Aims { get; set; }

    /// <summary>Where one is named, the key works only while the object shows this picture: buttons change their colour with what they do.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>Who writes doesn't play.</summary>
    public bool CanBeReached => Touch.Line == null && (Sprite == "" || SceneObject.Get<Picture>()?.SpriteName == Sprite) && Touch.CanReach(SceneObject);

    protected internal override void OnFrame()
    {
        if (touch.IsDown || Input.WentDown(Key) && CanBeReached)
            Touch.FollowKey(touch, SceneObject, Input.IsHeld(Key), Aims);
    }

    /// <summary>The system lets go of all keys when another window comes to the front.</summary>
    protected internal override void OnFocus(bool focused) => touch.IsLost |= !focused;

    /// <summary>What goes from under a held key is let go, and not used.</summary>
    protected internal override void OnDisabled()
    {
        touch.IsLost = true;
        if (touch.IsDown)
            Touch.FollowKey(touch, SceneObject, isDown: false, Aims);
        touch.Forget();
    }
}
