namespace Quillmark;

/// <summary>
/// The name plate above a house: it fits its text, stays on the screen, and follows the shown appearance. A locked house has none.
/// </summary>
public sealed class NamePlate : Component
{
    const int Margin = 26, Edge = 14;

    /// <summary>Name of the house in the scene.</summary>
    public string house = "";

    MainSenceBuilding? target;
    Picture back = null!;
    Label label = null!;
    Transform sign = null!;

    protected override void OnCreated()
    {
        back = Transform.Find("Name")!.Get<Picture>()!;
        label = Transform.Find("Label")!.Get<Label>()!;
        sign = Transform.Find("Sign")!;
    }

    /// <summary>Opens the house, as a tap on the house does.</summary>
    public void Open()
    {
        if (target.Exists() && MainSenceManager.Instance is { canMove: true })
            target.Open();
    }

    protected override void OnLateFrame()
    {
        if (!target.Exists())
            target = MainSenceManager.Instance?.buildings.Values.FirstOrDefault(b => b.Name == house);
        if (target is not { IsGray: false, Shown: { } shown } || shown.Transform.Find("Top") is not { } top)
        {
            Transform.LocalScale = Vector3.Zero;
            return;
        }
        Transform.LocalScale = Vector3.One;
        back.Width = label.Width + 2 * Margin;
        UIFollow.Place(Transform, top.Position, new Vector3(0f, 34f, 0f));
        // A long name at the street's side moves inwards rather than off the screen.
        var room = MathF.Max(0f, UIRoot.ScreenSize.X / 2f - back.Width / 2f - Edge);
        Transform.LocalPosition = Transform.LocalPosition with { X = Math.Clamp(Transform.LocalPosition.X, -room, room) };
        sign.LocalPosition = new Vector3(back.Width / 2f - 6f, 26f + 4f * MathF.Abs(MathF.Sin(Clock.SinceSceneLoad * 3f)), 0f);
    }
}
