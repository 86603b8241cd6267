namespace Quillmark.Engine;

/// <summary>
/// Updates its sorting order right after the panels are numbered: one frame later, a new panel would hide it for a moment.
/// </summary>
public abstract class PanelFollower : Listed<PanelFollower>
{
    private protected abstract void Follow();

    internal static void RunAll()
    {
        foreach (var follower in running)
            follower.Follow();
    }
}

/// <summary>Keeps a renderer, such as an effect, right before or behind one widget of a panel.</summary>
public sealed class UISortBehavior : Component
{
    Renderer? m_renderer;

    public Panel? panel { get; set; }
    public Widget? widgetInFrontOfMe { get; set; }

    /// <summary>Whether the renderer lies one step in front of the widget's draw call, instead of one behind it.</summary>
    public bool AddQueue { get; set; } = true;

    public void initPanel(Panel? newPanel)
    {
        panel?.removeUISort(this);
        panel = newPanel;
        if (IsRunning)
            panel?.addUISort(this);
    }

    /// <summary>Called by the panel as soon as its draw calls have their numbers.</summary>
    public void UpdateSortUI()
    {
        if (m_renderer.Exists() && widgetInFrontOfMe.OrNull()?.DrawCall is { } call)
            (m_renderer.SortingOrder, m_renderer.RenderQueue) = (call.SortingOrder, call.RenderQueue + (AddQueue ? 1 : -1));
    }

    protected internal override void OnCreated() => m_renderer = SceneObject.Get<Renderer>();

    protected internal override void OnEnabled() => panel.OrNull()?.addUISort(this);

    protected internal override void OnDisabled() => panel.OrNull()?.removeUISort(this);
}

/// <summary>Keeps all renderers of an object above one panel and below the next.</summary>
public class UISortOrder : PanelFollower
{
    List<Renderer> renderers = [];
    int _sOrder = -1;

    public Panel? panel { get; set; }

    [RunTime] public int renderersLength => renderers.Count;

    private protected virtual int Offset => 0;

    protected internal override void OnCreated() => renderers = SceneObject.GetAllInChildren<Renderer>();

    private protected override void Follow()
    {
        if (renderers.Count == 0)
            return;
        var order = panel.OrNull()?.Index ?? -1;
        if (order == _sOrder)
            return;
        _sOrder = order;
        foreach (var renderer in renderers)
            if (renderer.Exists())
                renderer.SortingOrder = order + Offset + 1;
    }
}

/// <summary>Like <see cref="UISortOrder"/>, but some panels higher.</summary>
public sealed class UISortOrderOffset : UISortOrder
{
    public int offset { get; set; }

    private protected override int Offset => offset;
}

/// <summary>An effect inside the interface: drawn with its widget, some steps before or behind it.</summary>
public sealed class UIEffectWidget : PanelFollower
{
    List<Renderer> theRenderer = [];
    Panel? panel;

    public Widget? widget { get; set; }
    public int offset { get; set; }

    [RunTime] public int sortingOrder { get; private set; }
    [RunTime] public int renderQueue { get; private set; } = 3000;

    protected internal override void OnFirstFrame()
    {
        panel = SceneObject.GetInParents<Panel>();
        theRenderer = SceneObject.GetAllInChildren<Renderer>();
    }

    private protected override void Follow()
    {
        if (!panel.Exists())
            return;
        if (widget.OrNull()?.DrawCall is { } call)
            (sortingOrder, renderQueue) = (call.SortingOrder, call.RenderQueue + offset);
        foreach (var renderer in theRenderer)
            if (renderer.Exists())
                (renderer.SortingOrder, renderer.RenderQueue) = (sortingOrder, renderQueue);
    }
}
