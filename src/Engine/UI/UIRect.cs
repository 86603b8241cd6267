namespace Quillmark.Engine;

using System.Globalization;

/// <summary>Ties one side of a rectangle to another rectangle: at a share of that one's extent, plus units.</summary>
[TemplateData]
public sealed class AnchorSide
{
    public float Relative;
    public float Absolute;

    public AnchorSide() { }

    public AnchorSide(float relative, float absolute) => (Relative, Absolute) = (relative, absolute);
}

/// <summary>Base of widgets and panels: a rectangle that may be anchored to another one.</summary>
public abstract class UIRect : Component
{
    static readonly List<UIRect> anchored = [];
    AnchorSide? left, right, bottom, top;
    UIRect? target, chosenTarget;
    bool isTargetKnown, isFollowing;

    /// <summary>Combined version at the last update. 0 is never a version: it forces the next update.</summary>
    int seenVersion;

    static UIRect() => World.OnReset(anchored.Clear);

    public AnchorSide? LeftAnchor { get => left; set => SetSide(ref left, value); }
    public AnchorSide? RightAnchor { get => right; set => SetSide(ref right, value); }
    public AnchorSide? BottomAnchor { get => bottom; set => SetSide(ref bottom, value); }
    public AnchorSide? TopAnchor { get => top; set => SetSide(ref top, value); }

    /// <summary>The rectangle that the sides refer to; by default the nearest one above, or the whole screen.</summary>
    public UIRect? AnchorTarget
    {
        get => chosenTarget;
        set
        {
            chosenTarget = value;
            (isTargetKnown, seenVersion) = (false, 0);
        }
    }

    /// <summary>Whether the rectangle follows its target in every frame, instead of only when it is switched on.</summary>
    public bool UpdatesAnchors { get; set; } = true;

    /// <summary>All sides in one text: "l0+10 r1-10 b0 t1-40". Sides left out are free.</summary>
    public string Anchors
    {
        get => "";
        set
        {
            foreach (var word in value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                var cut = word.IndexOfAny(['+', '-'], 1);
                var relative = float.Parse(cut < 0 ? word[1..] : word[1..cut], CultureInfo.InvariantCulture);
                var side = new AnchorSide(relative, cut < 0 ? 0f : float.Parse(word[cut..], CultureInfo.InvariantCulture));
                switch (word[0])
                {
                    case 'l': LeftAnchor = side; break;
                    case 'r': RightAnchor = side; break;
                    case 'b': BottomAnchor = side; break;
                    case 't': TopAnchor = side; break;
                    default: throw new FormatException("sides are l, r, b, t");
                }
            }
        }
    }

    public bool IsAnchored => left != null || right != null || bottom != null || top != null;

    /// <summary>Lower left and upper right corner, relative to the object, in its own units.</summary>
    public abstract (Vector2 Min, Vector2 Max) LocalRect { get; }

    /// <summary>Sets the rectangle, given in the parent's units.</summary>
    protected abstract void SetRect(Vector2 min, Vector2 max);

    /// <summary>Looks up the target again and updates the rectangle in the next frame.</summary>
    public void ResetAnchors() => (isTargetKnown, seenVersion) = (false, 0);

    public void UpdateAnchors()
    {
        if (!IsAnchored)
            return;
        Vector2 min, max;
        if (Target is { } other)
        {
            (min, max) = other.LocalRect;
            if (other.Transform != Transform.Parent)
            {
                min = ToParent(other.Transform, min);
                max = ToParent(other.Transform, max);
            }
        }
        else
        {
            var half = UIRoot.ScreenSize / 2f;
            (min, max) = (-half, half);
            if (Transform.Parent is { } parent && UIRoot.Current is { } root && parent != root.Transform)
                (min, max) = (ToParent(root.Transform, min), ToParent(root.Transform, max));
        }
        var (ownMin, ownMax) = LocalRect;
        var place = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        (ownMin, ownMax) = (ownMin + place, ownMax + place);
        static float Side(AnchorSide? side, float from, float to, float own) =>
            side == null ? own : from + (to - from) * side.Relative + side.Absolute;
        var x0 = Side(left, min.X, max.X, ownMin.X);
        var x1 = Side(right, min.X, max.X, ownMax.X);
        var y0 = Side(bottom, min.Y, max.Y, ownMin.Y);
        var y1 = Side(top, min.Y, max.Y, ownMax.Y);
        // If only one of two opposite sides is anchored, the size stays.
        if (left == null && right != null)
            x0 = x1 - (ownMax.X - ownMin.X);
        if (right == null && left != null)
            x1 = x0 + (ownMax.X - ownMin.X);
        if (bottom == null && top != null)
            y0 = y1 - (ownMax.Y - ownMin.Y);
        if (top == null && bottom != null)
            y1 = y0 + (ownMax.Y - ownMin.Y);
        SetRect(new Vector2(x0, y0), new Vector2(x1, y1));

        Vector2 ToParent(Transform from, Vector2 point)
        {
            var world = from.TransformPoint(new Vector3(point, 0f));
            var local = Transform.Parent?.InverseTransformPoint(world) ?? world;
            return new Vector2(local.X, local.Y);
        }
    }

    protected internal override void OnEnabled()
    {
        isTargetKnown = false;
        if (!IsAnchored)
            return;
        anchored.Add(this);
        UpdateAnchors();
    }

    protected internal override void OnDisabled() => anchored.Remove(this);

    internal override void OnReparented() => isTargetKnown = false;

    /// <summary>Updates all anchored rectangles; one that hasn't moved costs a single comparison.</summary>
    internal static void RunAnchors()
    {
        for (var i = 0; i < anchored.Count; i++)
            if (anchored[i].UpdatesAnchors)
                anchored[i].Follow();
    }

    internal static void RefreshAll()
    {
        foreach (var rect in anchored)
            rect.ResetAnchors();
        foreach (var rect in anchored.ToArray())
            rect.Follow();
    }

    /// <summary>Grows when this rectangle changes its size.</summary>
    internal int SizeVersion { get; private protected set; }

    /// <summary>Updates the target first, as this rectangle depends on it. The flag ends circular anchors.</summary>
    void Follow()
    {
        if (isFollowing)
            return;
        isFollowing = true;
        var target = Target;
        if (target is { IsRunning: true, IsAnchored: true, UpdatesAnchors: true })
            target.Follow();
        if (seenVersion != VersionWith(target))
        {
            UpdateAnchors();
            seenVersion = VersionWith(target);
        }
        isFollowing = false;
    }

    /// <summary>The chosen target, else the nearest rectangle above; looked up again when the object has got another parent.</summary>
    UIRect? Target
    {
        get
        {
            if (!isTargetKnown || target is { IsDestroyed: true })
                target = AnchorTarget.OrNull() ?? Transform.Parent?.SceneObject.GetInParents<UIRect>(includeInactive: true);
            isTargetKnown = true;
            return target;
        }
    }

    int VersionWith(UIRect? other) => HashCode.Combine(Transform.Version, SizeVersion, other?.SizeVersion, other?.Transform.Version) | 1;

    void SetSide(ref AnchorSide? side, AnchorSide? value)
    {
        var wasAnchored = IsAnchored;
        side = value;
        seenVersion = 0;
        if (IsRunning && !wasAnchored && IsAnchored)
            anchored.Add(this);
        else if (wasAnchored && !IsAnchored)
            anchored.Remove(this);
    }
}
