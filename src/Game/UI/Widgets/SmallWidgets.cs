namespace Quillmark;

/// <summary>Shows several texts in turn on one label, fading between them.</summary>
public sealed class UIFlickerTarget : Component
{
    const float FadeSeconds = 0.8f;

    [RunTime] public Label? targetLabel;
    [RunTime] public List<string> strList = [];
    [RunTime] public AlphaTween? tweenAplha;
    [RunTime] public int listIndex;

    public void SetTargetLabel(Label label) => targetLabel = label;

    public void Add(string str)
    {
        strList.Add(str);
        if (targetLabel == null)
            return;
        if (strList.Count == 1)
        {
            listIndex = 0;
            targetLabel.Text = str;
        }
        else if (tweenAplha == null)
        {
            tweenAplha = AlphaTween.Begin(targetLabel.SceneObject, FadeSeconds, 0f);
            tweenAplha.Style = TweenStyle.PingPong;
            tweenAplha.OnFinished.Set(NextInfo);
        }
    }

    public void Clear()
    {
        strList.Clear();
        if (tweenAplha == null)
            return;
        tweenAplha.Enabled = false;
        targetLabel!.Alpha = 1f;
        tweenAplha = null;
    }

    public void NextInfo()
    {
        if (strList.Count == 0 || targetLabel == null)
            return;
        listIndex = (listIndex + 1) % strList.Count;
        targetLabel.Text = strList[listIndex];
    }

    /// <summary>Restarts the fade, so that the current text stays longer.</summary>
    public void Reset()
    {
        if (tweenAplha == null)
            return;
        tweenAplha.pingpongTime = -1;
        tweenAplha.ResetToBeginning();
    }

    protected override void OnCreated() => targetLabel ??= Get<Label>();
}

public static class Spawning
{
    /// <summary>
    /// Copies a template into the middle of a parent, without rotation and in its own size. The copy is as visible as the original.
    /// </summary>
    public static SceneObject SpawnIn(this SceneObject template, Transform parent)
    {
        var thing = template.Copy(parent);
        var place = thing.Transform;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        return thing;
    }

    /// <summary>Shows each thing in a slot. Adds slots when there are too few, and hides those that are left over.</summary>
    public static void Fill<TSlot, TThing>(this SceneObject template, Transform parent, List<TSlot> slots, IReadOnlyList<TThing> things,
        Action<TSlot, TThing> show) where TSlot : Component
    {
        while (slots.Count < things.Count)
            slots.Add(template.SpawnIn(parent).Get<TSlot>()!);
        for (var i = 0; i < slots.Count; i++)
        {
            slots[i].SceneObject.Active = i < things.Count;
            if (i < things.Count)
                show(slots[i], things[i]);
        }
    }
}
