namespace Quillmark.Engine;

/// <summary>A key that works like a touch on its object, as long as a finger could reach it.</summary>
public sealed class Shortcut : Component
{
    readonly UITouch touch = new() { Id = -1 };

    public Key Key { get; set; }

    /// <summary>Whether the held key drags: a card is aimed with the pointer and played when the key is released.</summary>
    public bool Aims { get; set; }

    /// <summary>If set, the key works only while the object shows this picture: buttons change their colour with their function.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>Whether the key works now: no text is being written, and a finger could touch the object.</summary>
    public bool CanBeReached =>
        Touch.Line == null && (Sprite == "" || SceneObject.Get<Picture>()?.SpriteName == Sprite) && Touch.CanReach(SceneObject);

    protected internal override void OnFrame()
    {
        if (touch.IsDown || Input.WentDown(Key) && CanBeReached)
            Touch.FollowKey(touch, SceneObject, Input.IsHeld(Key), Aims);
    }

    /// <summary>Cancels the touch when another window comes to the front: the system then releases all keys.</summary>
    protected internal override void OnFocus(bool focused) => touch.IsLost |= !focused;

    /// <summary>Releases a held key without a click when the object is switched off.</summary>
    protected internal override void OnDisabled()
    {
        touch.IsLost = true;
        if (touch.IsDown)
            Touch.FollowKey(touch, SceneObject, isDown: false, Aims);
        touch.Forget();
    }
}
