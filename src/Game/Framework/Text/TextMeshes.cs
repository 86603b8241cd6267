namespace Quillmark;

/// <summary>Makes the text meshes inside a panel follow its order, its alpha and its clipping.</summary>
public sealed class TMPController : Component
{
    public bool refresh;

    public void Refresh()
    {
        if (Get<Panel>() is { } panel)
            DoThePanel(panel);
    }

    /// <summary>Refreshes three frames later, when new content is in its place.</summary>
    public void DelayedRefresh() => StartRoutine(Later());

    public static void DoThePanel(Panel panel)
    {
        BindAlpha(panel);
        BindClip(panel);
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnFrame()
    {
        if (!refresh)
            return;
        refresh = false;
        Refresh();
    }

    System.Collections.IEnumerator Later()
    {
        yield return Wait.Frames(3);
        Refresh();
        Log.Info($"DelayedRefresh called on frame {Clock.FrameCount}");
    }

    static void BindAlpha(Panel panel)
    {
        var texts = Collect(panel, static _ => true, BindAlpha);
        if (texts.Count > 0)
            panel.SceneObject.GetOrAdd<WidgetSetAlpha>().Init(panel, texts);
    }

    static void BindClip(Panel panel)
    {
        var texts = Collect(panel, static inner => inner.Clipping == Clipping.Soft, BindClip);
        if (texts.Count > 0 && panel.Clipping == Clipping.Soft)
            panel.SceneObject.GetOrAdd<WidgetSetClip>().Init(panel, texts);
    }

    /// <summary>Returns the texts of a panel itself. Where the walk stops at an inner panel, that one is bound by itself.</summary>
    static List<TextMesh> Collect(Panel panel, Func<Panel, bool> stopsAt, Action<Panel> bindInner)
    {
        var texts = new List<TextMesh>();
        Walk(panel.Transform);
        return texts;

        void Walk(Transform parent)
        {
            foreach (var child in parent.Children)
            {
                if (child.Get<Panel>() is { } inner && stopsAt(inner))
                {
                    bindInner(inner);
                    continue;
                }
                if (child.Get<TextMesh>() is { } text)
                    texts.Add(text);
                Walk(child);
            }
        }
    }
}

/// <summary>Keeps text meshes just above their panel, and gives them its alpha.</summary>
public sealed class WidgetSetAlpha : Component
{
    Panel? panel;
    List<TextMesh> renderers = [];
    int sortOrderLast;
    float alphaLast;

    public void Init(Panel owner, List<TextMesh> texts)
    {
        (panel, renderers, sortOrderLast, alphaLast) = (owner, texts, -1, -1f);
        SetOrder();
    }

    protected override void OnLateFrame()
    {
        SetOrder();
        if (!panel.Exists() || panel.FinalAlpha == alphaLast)
            return;
        alphaLast = panel.FinalAlpha;
        foreach (var text in renderers)
            if (text.Exists())
                text.Properties.Set(ShaderManager.PanelAlpha, alphaLast);
    }

    void SetOrder()
    {
        if (!panel.Exists() || panel.Index == sortOrderLast)
            return;
        sortOrderLast = panel.Index;
        foreach (var text in renderers)
            if (text.Exists())
                text.SortingOrder = sortOrderLast + 1;
    }
}

/// <summary>Clips text meshes by their panel's soft rectangle, converted to each text's own rotated space.</summary>
public sealed class WidgetSetClip : Component
{
    Panel? panel;
    List<TextMesh> renderers = [];

    public void Init(Panel owner, List<TextMesh> texts)
    {
        (panel, renderers) = (owner, texts);
        foreach (var text in texts)
            if (text.Exists())
                text.Properties.Set(ShaderManager.IsClip, 1f);
    }

    public static Vector2 Rotate(float x, float y, float sin, float cos) => new(x * cos - y * sin, x * sin + y * cos);

    protected override void OnLateFrame()
    {
        if (!panel.Exists())
            return;
        var clip = panel.ClipRange;
        var low = panel.Transform.TransformPoint(new Vector3(clip.X - clip.Z, clip.Y - clip.W, 0f));
        var high = panel.Transform.TransformPoint(new Vector3(clip.X + clip.Z, clip.Y + clip.W, 0f));
        var soft = panel.ClipSoftness;
        foreach (var text in renderers)
        {
            if (!text.Exists())
                continue;
            var (sin, cos) = MathF.SinCos((text.Transform.EulerAngles.Z - panel.Transform.EulerAngles.Z) * Space.DegToRad);
            Vector3 a = text.Transform.InverseTransformPoint(low), b = text.Transform.InverseTransformPoint(high);
            Vector2 first = Rotate(a.X, a.Y, sin, cos), second = Rotate(b.X, b.Y, sin, cos);
            var (size, centre) = (second - first, (first + second) / 2f);
            text.Properties.Set(ShaderManager.ClipRange, new Vector4(size, centre.X, centre.Y));
            text.Properties.Set(ShaderManager.ClipSoftRatio, new Vector4(Ratio(clip.Z, soft.X), Ratio(clip.W, soft.Y), sin, cos));
        }

        static float Ratio(float half, float softness) => softness < 0.000001f ? 1000f : half / softness;
    }
}
