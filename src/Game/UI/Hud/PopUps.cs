namespace Quillmark;

/// <summary>
/// A floating number: damage, healing, a shield, a score, or a word such as "Miss". Its colour shows the kind, its size the importance; it
/// drifts away and fades. Hits of one kind on one unit within half a second are added up in one label.
/// </summary>
public sealed class DamageLabelUI : Component
{
    const float ShareTime = 0.5f;

    /// <summary>Returns the scale of labels: the smaller, the more others there are, and small in an arena, where the units matter more.</summary>
    internal static float PrintAmong(int others) =>
        MathF.Min(ModeRules.Current.IsArena ? 0.7f : 1f, Math.Clamp(1.25f - 0.065f * others, 0.6f, 1f));

    /// <summary>Returns a label's font size, raised in a wide window, where small labels would have too few pixels to be read.</summary>
    internal static float Legible(float size)
    {
        const float least = 7f;
        return Leaves.AreSideBySide ? MathF.Max(size, least * UIRoot.ScreenSize.Y / Screen.Height + size / 2f) : size;
    }

    /// <summary>Distance that a label drifts, and its scale for a moment when its number grows.</summary>
    const float Way = 50f, Swelling = 1.2f;

    /// <summary>
    /// Font sizes for the least and the greatest damage, the share of a boss's life that counts as a whole life, and the font size for the
    /// player's own actions.
    /// </summary>
    const float Smallest = 22f, Largest = 44f, BossShare = 0.05f, Deed = 38f;

    static readonly Vector4 cream = new(1f, 0.97f, 0.9f, 1f), ink = new(0.169f, 0.106f, 0.239f, 1f);

    public Picture criticalIcon;
    public Label label;

    /// <summary>Background of labels for the player's own actions, so that they can be read on any ground.</summary>
    public Picture? band;

    BattleUnit? unit;
    double sum, criticalSum;
    int type;
    double begun;
    float print = 1f;

    /// <summary>The drift, and the place where it ends and the label is read.</summary>
    Vector3 drift, rest;

    bool IsGift => type is LabelKind.Heal or LabelKind.Shield;

    /// <summary>Whether the label is about an action of the player, or a missed one.</summary>
    internal bool IsDeed => type is LabelKind.Tally or LabelKind.Way or LabelKind.Loss or LabelKind.Mana or LabelKind.ShieldLoss;

    public double Sum => sum;

    /// <summary>Whether most of the damage was critical.</summary>
    bool IsCritical => criticalSum > 0 && criticalSum * 2 > sum;

    public bool Takes(BattleUnit whom, double damage, int kind) => unit == whom && type == kind
        && (damage < 0 ? damage == sum : sum >= 0) && Clock.Now - begun <= ShareTime;

    /// <summary>Whether the labels would overlap if the other one started at the given place.</summary>
    public bool Hides(DamageLabelUI other, Vector3 place)
    {
        var (apart, way) = (Half + other.Half, Vector3.Abs(place + other.drift - rest));
        return way.X < apart.X && way.Y < apart.Y;
    }

    internal Vector2 Middle => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);

    /// <summary>Whether a message would cover the label at the given place. Plain numbers may be covered.</summary>
    public bool IsUnderMessage(Vector3 place) => IsDeed && Hud.IsUnderMessage(Transform.Parent!, new(place.X, place.Y), 2f * Half);

    /// <summary>How much of a face or body the label would hide if it started at the given place, as a share of the label.</summary>
    public float Hides(Vector3 middle, float radius, Vector3 place)
    {
        var (half, end) = (Half, place + drift);
        var (around, size) = (new Vector2(middle.X, middle.Y), new Vector2(radius));
        return Hud.Covered(new Vector2(end.X, end.Y), 2f * half, around - size, around + size) / (4f * half.X * half.Y);
    }

    public void Init(double damage, int kind, bool criticaled)
    {
        Tell(damage, kind, criticaled, null, 0);
        Rise();
    }

    /// <summary>Sets the text, and with it the size.</summary>
    public void Tell(double damage, int kind, bool criticaled, BattleUnit? whom, int others)
    {
        (unit, sum, criticalSum, type, begun, print) =
            (whom, damage, criticaled ? Math.Max(1, damage) : 0, kind, Clock.Now, PrintAmong(others));
        var (sin, cos) = MathF.SinCos(ParticleSystem.Chance() * MathF.Tau);
        // Labels with a band stay in their place, where none comes to lie over another one.
        drift = IsDeed ? default : new Vector3(sin, cos, 0f) * Way;
        Write();
    }

    /// <summary>Adds a hit of the same kind. A word such as "Miss" stays as it is.</summary>
    public void Add(double damage, bool criticaled)
    {
        if (damage < 0)
            return;
        sum += damage;
        criticalSum += criticaled ? damage : 0;
        Write();
        Transform.LocalPosition = WithinField(Transform.LocalPosition);
        Swell();
    }

    void Write()
    {
        var icon = type switch { LabelKind.Time => "TimeIcon", LabelKind.Score => "Star", _ => IsCritical ? "CriticalIcon" : "" };
        criticalIcon.SceneObject.Active = icon != "";
        criticalIcon.SpriteName = icon;
        var word = sum switch
        {
            LabelWord.Countered => "Counter",
            LabelWord.Blocked => "Block",
            LabelWord.Dodged => "Miss",
            LabelWord.Immune or LabelWord.ImmuneToo => "Immune",
            _ => null,
        };
        label.Text = type switch
        {
            (int)DamageType.Physics => "[ff311c]",
            (int)DamageType.Magic => "[229ce2]",
            (int)DamageType.Direct => "[fffb98]" + BattleCore.LocalizationText(696),
            (int)DamageType.Real => "[ffffff]",
            LabelKind.Heal => "[37b25d]+",
            LabelKind.Shield => "[ffffff]+",
            LabelKind.Tally => "[ffd23e]" + HudText.Told("atOnce", sum),
            LabelKind.Way => "[ffd23e]" + HudText.Told("wayWon", sum),
            LabelKind.Loss => "[ff6a55]" + HudText.Told(BattleManager.Instance is { Rules.HasWall: false } ? "lifeLeft" : "wallLeft", sum),
            LabelKind.Mana => "[8fd8ff]" + HudText.Told("manaWon", sum),
            LabelKind.ShieldLoss => "[ff6a55]" + HudText.Told("shieldWashedOff", sum),
            _ => "",
        } + (IsDeed ? "" : word == null ? HudText.Number(sum) : Scripts.Ask<string, string>("LocalizationLabel", word) ?? word);
        // Dark colours have a light outline, light colours a dark one.
        label.OutlineColor = type is (int)DamageType.Physics or (int)DamageType.Magic or LabelKind.Heal ? cream : ink;
        label.FontSize = IsDeed ? Deed : float.Lerp(Smallest, Largest, Worth);
        criticalIcon.Transform.LocalPosition = new Vector3(-label.TextSize.X / 2f - 20f, 2f, 0f);
        if (band != null)
        {
            band.SceneObject.Active = IsDeed;
            band.Width = (int)label.TextSize.X + 44;
        }
        Transform.LocalScale = Size;
    }

    /// <summary>
    /// The importance, from 0 to 1, by the share of the unit's life. Healing, shields and words have 0; damage to the player's side, and
    /// all damage in an arena, counts half.
    /// </summary>
    float Worth => unit is null || sum <= 0 || IsGift ? 0f
        : MathF.Min(1f, BattleUIManager.Fraction(sum, unit.MaxHP * (unit.isBoss ? BossShare : 1f)))
            * (unit.isMyCamp || ModeRules.Current.IsArena ? 0.5f : 1f);

    Vector3 Size => new((IsCritical ? 1.5f : 1f) * Legible(print * label.FontSize) / label.FontSize);

    /// <summary>Half the size, including the icon in front of the text or the band behind it.</summary>
    public Vector2 Half => Size.X * (band is { SceneObject.Active: true } ? new Vector2(band.Width, band.Height) / 2f
        : new Vector2(label.TextSize.X / 2f + (criticalIcon.SceneObject.Active ? 40f : 0f), label.FontSize / 2f));

    /// <summary>
    /// Returns the place, moved so that the whole label stays on the free field, also after its drift. Labels for the player's actions stay
    /// above the signs at the lower strip, too.
    /// </summary>
    public Vector3 WithinField(Vector3 place)
    {
        const float signs = 72f;
        var (free, half) = (Hud.Free, Half);
        var lowest = free.Foot + half.Y + (IsDeed ? signs : 0f);
        var furthest = MathF.Max(0f, UIRoot.ScreenSize.X / 2f - half.X - Way);
        var (left, right) = IsDeed ? (MathF.Min(0f, free.Left + half.X), MathF.Max(0f, free.Right - half.X)) : (-furthest, furthest);
        return place with
        {
            X = Math.Clamp(place.X, left, right),
            Y = Math.Clamp(place.Y, lowest, MathF.Max(lowest, free.Called - half.Y))
        };
    }

    /// <summary>Updates what the wall or the commander has left: he may lose much more while the label is shown.</summary>
    protected override void OnFrame()
    {
        if (type != LabelKind.Loss || BattleManager.Instance?.wall is not { } wall)
            return;
        var left = Math.Round(wall.HPPct * 100);
        if (left == sum)
            return;
        sum = left;
        Write();
    }

    void Swell() => Tween.Scale(Transform, new Vector3(Size.X * Swelling), 0.1f).Loop(2, backAndForth: true).On(this);

    /// <summary>Starts the animation at the current place.</summary>
    public void Rise()
    {
        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        rest = Transform.LocalPosition + drift;
        Swell();
        Sequence.New()
            .Insert(0f, Tween.MoveBy(Transform, drift, 0.6f).With(Ease.OutSine))
            .Insert(0.6f, Tween.Run(0.4f, share => widget.Alpha = 1f - share).With(Ease.OutSine))
            .On(this).OnKill(Release);
    }

    public void Release()
    {
        unit = null;
        if (BattleUIManager.Instance is { } hud)
            hud.HideDamageLabel(SceneObject);
        else
            SceneObject.Destroy();
    }
}

/// <summary>The name of a skill, which rises from the caster's head.</summary>
public sealed class SkillNameUI : Component
{
    public Label nameLabel;

    [RunTime] public BattleUnit? target;
    [RunTime] public Vector3 lastPos;

    /// <summary>Distance above the hat, and sideways for a boss who is too tall.</summary>
    float lift, aside;
    Tween? flight;

    /// <summary>Whether the unit lived when its skill began. Some skills begin with a fall.</summary>
    bool wasAlive;

    /// <summary>Distance that the name rises.</summary>
    const float Way = 100f;

    public void Init(string name, BattleUnit unit)
    {
        // Remove the unit's last skill name: below the upper strip there is no room for two.
        Names.FirstOrDefault(other => other.target == unit)?.flight?.Kill();
        (target, wasAlive) = (unit, !unit.IsDead);
        nameLabel.Text = name;
        // A boss's skill is a warning. Names of the player's units are small, as he should watch his own actions.
        (nameLabel.Color, nameLabel.FontSize) = unit.isMyCamp ? (new Vector4(0.75f, 0.85f, 1f, 1f), 22f)
            : (new Vector4(1f, 0.53f, 0.45f, 1f), unit.isBoss ? 38f : 27f);
        nameLabel.FontSize = DamageLabelUI.Legible(nameLabel.FontSize * DamageLabelUI.PrintAmong(Names.Count()));
        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        aside = unit is { isBoss: true, modelPoints: { } boss } ? AsideOf(boss) : 0f;
        FindRoom();
        Transform.LocalScale = new Vector3(0.6f);
        flight = Sequence.New()
            .Insert(0f, Tween.Scale(Transform, Vector3.One, 0.6f).With(Ease.OutBack))
            .Insert(0f, Tween.Run(0.6f, Setter).With(Ease.OutSine))
            .Insert(0.6f, Tween.Run(1f, share => Setter(1f + (Way - 1f) * share)).With(Ease.OutSine))
            .Insert(1f, Tween.Run(0.6f, share => widget.Alpha = 1f - share).With(Ease.OutSine))
            .On(this).OnKill(Release);
    }

    /// <summary>Moves the name to a height above the unit's head, or above its last place.</summary>
    public void Setter(float value)
    {
        const float aboveHat = 30f;
        if (target?.modelPoints is { IsDestroyed: false } model)
            lastPos = model.OverHat;
        UIFollow.Place(Transform, lastPos, new Vector3(aside, lift + value + aboveHat, 0f));
        // Keep the whole name between the signs at the field's edges, and below the messages at the top.
        var (free, half, place) = (Hud.Free, nameLabel.TextSize / 2f, Transform.LocalPosition);
        Transform.LocalPosition = place with
        {
            X = Math.Clamp(place.X, free.Left + half.X, MathF.Max(free.Left + half.X, free.Right - half.X)),
            Y = MathF.Min(place.Y, free.Called - half.Y)
        };
        nameLabel.Enabled = !(wasAlive && target is { IsDead: true }) && (target is { isBoss: true } || !IsUnderMessage(0f));
    }

    /// <summary>
    /// Whether a message or a label with a band covers the name, now or when it has risen this far. Then the name is hidden; only a boss's
    /// stands elsewhere.
    /// </summary>
    bool IsUnderMessage(float way)
    {
        var place = Transform.LocalPosition;
        var (middle, size) = (new Vector2(place.X, place.Y + way / 2f), nameLabel.TextSize + new Vector2(0f, way));
        return Hud.IsUnderMessage(Transform.Parent!, middle, size) || Hud.OfBattle?.HasDeedAt(middle, size) == true;
    }

    /// <summary>Returns how far to the side a tall boss's name stands, so that it leaves his face free; 0 for a smaller one.</summary>
    float AsideOf(ModelPoints boss)
    {
        // As shares of his height: half the width of his head, and the part of his hat that the name may cover.
        const float halfAHead = 0.35f, hat = 0.1f;
        var (foot, top) = Hud.SpanOf(boss, Transform.Parent);
        var height = top.Y - foot.Y;
        return top.Y - hat * height < Hud.Free.Called ? 0f
            : (top.X > 0f ? -1f : 1f) * (halfAHead * height + nameLabel.TextSize.X / 2f);
    }

    /// <summary>
    /// Raises the name above other names that are already there. Below the messages at the top there is no room for that: there it moves
    /// aside.
    /// </summary>
    void FindRoom()
    {
        const float line = 42f;
        var start = aside;
        foreach (var side in (ReadOnlySpan<float>)[0f, -1f, 1f])
            for (lift = 0f; lift < 4f * line; lift += line)
            {
                aside = start + side * nameLabel.TextSize.X;
                Setter(0f);
                if (!IsCovered())
                    return;
            }
        (aside, lift) = (start, 0f);

        bool IsCovered()
        {
            if (target is { isBoss: true } && IsUnderMessage(Way))
                return true;
            foreach (var other in Names)
            {
                var way = other.Transform.LocalPosition - Transform.LocalPosition;
                if (MathF.Abs(way.Y) < line && MathF.Abs(way.X) < (other.nameLabel.TextSize.X + nameLabel.TextSize.X) / 2f)
                    return true;
            }
            return false;
        }
    }

    /// <summary>The other names that are shown now.</summary>
    IEnumerable<SkillNameUI> Names => Transform.Parent!.Children.Where(other => other != Transform && other.SceneObject.Active)
        .Select(static other => other.Get<SkillNameUI>()).OfType<SkillNameUI>();

    public void Release()
    {
        // The label stays in the pool and must not keep this battle's objects alive.
        (target, flight) = (null, null);
        if (BattleUIManager.Instance is { } hud)
            hud.HideSkillNameLabel(SceneObject);
        else
            SceneObject.Destroy();
    }
}
