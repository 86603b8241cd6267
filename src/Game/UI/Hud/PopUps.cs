namespace Quillmark;

/// <summary>
/// What one unit lost or won within half a second, as one number over its head. It gathers, then rises and goes. White on foes, gold and
/// larger for critical blows; small and coloured for one's own side.
/// </summary>
public sealed class DamageLabelUI : Component
{
    const float GatherTime = 0.5f, LeaveTime = 0.24f;

    static readonly Vector4 white = Colour(0xfffdf4), gold = Colour(0xffd23e), rose = Colour(0xff9d8c), green = Colour(0xa8ec8c),
        blue = Colour(0xa9e2ff);

    /// <summary>So high numbers may rise on the screen.</summary>
    public static float Ceiling { get; set; }

    public Picture criticalIcon;
    public Label label;

    BattleUnit? unit;
    Vector3 place;
    double sum;
    int type;
    bool isCritical;
    float age, bump, size, lift;

    public bool IsOwn { get; private set; }

    /// <summary>How much it matters: the least one makes room.</summary>
    public double Weight => !Gathers ? -1 : IsOwn ? 0 : (isCritical ? 1e12 : 0) + sum;

    public static bool IsWord(double damage) => damage < 0;

    /// <summary>Only words that one can act upon: this foe isn't hurt by such a blow.</summary>
    public static bool Teaches(double word) => word is LabelWord.Immune or LabelWord.ImmuneToo or LabelWord.Blocked;

    public bool Gathers => age < GatherTime;

    /// <summary>All types of damage add up; what is healed counts for itself.</summary>
    public bool BelongsTo(BattleUnit? whom, int kind) => unit == whom && whom != null && !IsWord(sum)
        && Math.Min(type, 0) == Math.Min(kind, 0);

    public void Init(double damage, Vector3 at, int kind, bool criticaled, BattleUnit? whom)
    {
        (unit, place, type, sum, isCritical, age) = (whom, at, kind, 0, false, 0f);
        IsOwn = whom is { isMyCamp: true };
        var icon = kind switch { LabelKind.Time => "TimeIcon", LabelKind.Score => "Star", _ => "" };
        criticalIcon.SceneObject.Active = icon != "";
        criticalIcon.SpriteName = icon;
        lift = 0f;
        Add(damage, criticaled);
        FindRoom();
    }

    /// <summary>Any text, as large as the heaviest blow, and for three times as long.</summary>
    public void Say(string text, Vector3 at)
    {
        Init(0, at, 0, true, null);
        (age, size) = (-1f, 54f);
        (label.Text, label.FontSize) = (text, size);
        Follow();
    }

    public void Add(double damage, bool criticaled)
    {
        sum += damage;
        isCritical |= criticaled;
        bump = 1f;
        label.Text = IsWord(damage) ? damage == LabelWord.Blocked ? "Block" : "Immune"
            : (type < 0 && type != LabelKind.Score ? "+" : "") + HudText.Number(sum);
        label.Color = type is LabelKind.Heal ? green : type is LabelKind.Shield or LabelKind.Time ? blue : IsOwn ? rose
            : isCritical || type == LabelKind.Score ? gold : white;
        // A hundredth of a foe's life is small, a third of it large.
        var share = unit == null ? 0f : Math.Clamp((float)(sum / unit.MaxHP) * 3f, 0f, 1f);
        size = IsWord(damage) ? 24f : IsOwn || type is LabelKind.Heal or LabelKind.Shield ? 22f
            : isCritical ? 32f + 22f * share : (unit is { isBoss: true } ? 34f : 28f) + 10f * share;
        label.FontSize = size;
        Follow();
    }

    protected override void OnFrame()
    {
        age += Clock.Delta;
        bump = MathF.Max(0f, bump - Clock.Delta / 0.14f);
        if (age >= GatherTime + LeaveTime)
        {
            Release();
            return;
        }
        Follow();
    }

    void Follow()
    {
        var model = unit is { IsDead: false } ? unit.modelPoints.OrNull() : null;
        if (model != null)
            place = model.GetSocket(SocketName.Top).Position;
        var rise = MathF.Max(0f, age - GatherTime) / LeaveTime;
        // Beside a boss's crown, never before his face.
        var aside = unit is { isBoss: true } ? new Vector3(unit.bodyRadius * 34f + 40f, -20f, 0f) : Vector3.Zero;
        UIFollow.Place(Transform, place, aside + new Vector3(0f, 44f + size * 0.4f + lift + 26f * rise * (2f - rise), 0f));
        // Never behind what hangs at the top of the screen.
        Transform.LocalPosition = Transform.LocalPosition with { Y = MathF.Min(Transform.LocalPosition.Y, Ceiling) };
        // It shrinks away: letters that fade show their outlines through each other.
        var going = Math.Clamp((GatherTime + LeaveTime - age) / 0.1f, 0.05f, 1f);
        Transform.LocalScale = new Vector3(going * (1f + (isCritical ? 0.45f : 0.22f) * bump * bump));
    }

    /// <summary>In a crowd a number begins above those that are there already.</summary>
    void FindRoom()
    {
        for (var tries = 0; tries < 2 && IsCovered(); tries++)
        {
            lift += size * (unit is { isBoss: true } ? -0.9f : 0.9f);
            Follow();
        }

        bool IsCovered()
        {
            foreach (var other in Transform.Parent!.Children)
                if (other != Transform && other.SceneObject.Active && other.Get<DamageLabelUI>() is { } number)
                {
                    var way = other.LocalPosition - Transform.LocalPosition;
                    if (MathF.Abs(way.Y) < (size + number.size) * 0.45f
                        && MathF.Abs(way.X) < (label.TextSize.X + number.label.TextSize.X) / 2f)
                        return true;
                }
            return false;
        }
    }

    public void Release()
    {
        unit = null;
        if (BattleUIManager.Instance is { } hud)
            hud.HideDamageLabel(SceneObject);
        else
            SceneObject.Destroy();
    }

    static Vector4 Colour(int rgb) => new((rgb >> 16) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, 1f);
}

/// <summary>The name of a skill, rising from the head of whoever uses it.</summary>
public sealed class SkillNameUI : Component
{
    public Label nameLabel;

    [RunTime] public BattleUnit? target;
    [RunTime] public Vector3 lastPos;

    float lift;

    public void Init(string name, BattleUnit unit)
    {
        target = unit;
        nameLabel.Text = name;
        nameLabel.Color = unit.isMyCamp ? new Vector4(1f, 0.95f, 0.85f, 1f) : new Vector4(1f, 0.53f, 0.45f, 1f);
        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        FindRoom();
        Transform.LocalScale = new Vector3(0.6f);
        Sequence.New()
            .Insert(0f, Tween.Scale(Transform, Vector3.One, 0.6f).With(Ease.OutBack))
            .Insert(0f, Tween.Run(0.6f, Setter).With(Ease.OutSine))
            .Insert(0.6f, Tween.Run(1f, share => Setter(1f + 99f * share)).With(Ease.OutSine))
            .Insert(1f, Tween.Run(0.6f, share => widget.Alpha = 1f - share).With(Ease.OutSine))
            .On(this).OnKill(Release);
    }

    /// <summary>So high above the head, or above where it was last.</summary>
    public void Setter(float value)
    {
        if (target?.modelPoints is { IsDestroyed: false } model)
            lastPos = model.GetSocket(SocketName.Top).Position;
        UIFollow.Place(Transform, lastPos, new Vector3(0f, value + 30f + lift, 0f));
    }

    /// <summary>Where many cast at once, a name begins above those that are there already.</summary>
    void FindRoom()
    {
        const float line = 42f;
        for (lift = 0f; lift < 4f * line; lift += line)
        {
            Setter(0f);
            if (!IsCovered())
                return;
        }

        bool IsCovered()
        {
            foreach (var other in Transform.Parent!.Children)
                if (other != Transform && other.SceneObject.Active && other.Get<SkillNameUI>() is { } name)
                {
                    var way = other.LocalPosition - Transform.LocalPosition;
                    if (MathF.Abs(way.Y) < line && MathF.Abs(way.X) < (name.nameLabel.TextSize.X + nameLabel.TextSize.X) / 2f)
                        return true;
                }
            return false;
        }
    }

    public void Release()
    {
        target = null;
        if (BattleUIManager.Instance is { } hud)
            hud.HideSkillNameLabel(SceneObject);
        else
            SceneObject.Destroy();
    }
}
