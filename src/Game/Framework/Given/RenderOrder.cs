namespace Quillmark;

// Components that keep an effect's renderers in their place between the pictures of the interface.

/// <summary>Keeps renderers in one render queue.</summary>
public sealed class ChangeEffectRenderQueue : Component
{
    public int renderQueue = 3000;
    public bool runOnlyOnce;

    protected override void OnFrame()
    {
        foreach (var renderer in SceneObject.GetAllInChildren<Renderer>(includeInactive: true))
            renderer.RenderQueue = renderQueue;
        if (runOnlyOnce)
            Enabled = false;
    }
}

/// <summary>Keeps renderers in front of a widget, or at a given place within its panel.</summary>
public sealed class ChangeEffectSortOrder : Component
{
    public Widget? widgetInFrontOfMe;
    public int renderQueue = 3000, sortingOrder;

    List<Renderer> renderers = [];
    Panel? panel;

    protected override void OnFirstFrame()
    {
        renderers = SceneObject.GetAllInChildren<Renderer>(includeInactive: true);
        panel = SceneObject.GetInParents<Panel>();
    }

    protected override void OnFrame()
    {
        if (!panel.Exists())
            return;
        if (widgetInFrontOfMe.Exists() && widgetInFrontOfMe.DrawCall is { } call)
            (sortingOrder, renderQueue) = (call.SortingOrder, call.RenderQueue + 1);
        foreach (var renderer in renderers)
            (renderer.SortingOrder, renderer.RenderQueue) = (sortingOrder, renderQueue);
    }
}

public sealed class ChangeRenderSort : Component
{
    public int sortOrder;
    public bool isUpdate;

    protected override void OnFirstFrame() => Refresh();

    protected override void OnFrame()
    {
        if (isUpdate)
            Refresh();
    }

    public void Refresh()
    {
        foreach (var renderer in SceneObject.GetAllInChildren<Renderer>())
            if (renderer is not ParticleSystem)
                renderer.SortingOrder = sortOrder;
    }
}

/// <summary>Keeps renderers right in front of a widget, or right behind it.</summary>
public sealed class RenderQueueModifier : Component
{
    public const int FRONT = 0, BACK = 1;

    public Widget? m_target;
    public int m_type;

    List<Renderer> renderers = [];
    int last;

    protected override void OnFirstFrame() => renderers = SceneObject.GetAllInChildren<Renderer>(includeInactive: true);

    protected override void OnPhysicsStep()
    {
        if (!m_target.Exists() || m_target.DrawCall is not { } call)
            return;
        var queue = call.RenderQueue + (m_type == FRONT ? 1 : -1);
        if (queue == last)
            return;
        last = queue;
        foreach (var renderer in renderers)
            renderer.RenderQueue = queue;
    }
}
