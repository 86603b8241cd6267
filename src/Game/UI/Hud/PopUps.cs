namespace Quillmark;

/// <summary>
/// One floating number: damage, healing, a shield, a score, or a word such as "Miss". Its colour tells the kind, its size what it is worth; it drifts away
/// and fades. Hits of one kind on one unit within half a second share one, which grows.
/// </summary>
public sealed class DamageLabelUI : Component
{
    const float ShareTime = 0.5f;

    /// <summary>Where many fight, one looks at them, and all that is written over them is small print.</summary>
    internal static float PrintAmong(int others) => ModeRules.Current.IsArena || others > 6 ? 0.7f : 1f;

    /// <summary>How far it drifts, and so many times as large it is for a moment when it grows.</summary>
    const float Way = 50f, Swelling = 1.2f;

    /// <summary>Of the letters: for a scratch, and for what takes much of a life; what a boss's life is divided by; and what the player's own hand has done.</summary>
    const float Smallest = 22f, Largest = 44f, BossShare = 0.05f, Deed = 38f;

    static readonly Vector4 cream = new(1f, 0.97f, 0.9f, 1f), ink = new(0.169f, 0.106f, 0.239f, 1f);

    public Picture criticalIcon;
    public Label label;

    /// <summary>Behind what the player has done, so that it is read on any ground.</summary>
    public Picture? band;

    BattleUnit? unit;
    double sum, criticalSum;
    int type;
    double begun;
    float print = 1f;

    /// <summary>Where it drifts, and where that ends: there one reads it.</summary>
    Vector3 drift, rest;

    bool IsGift => type is LabelKind.Heal or LabelKind.Shield;

    /// <summary>What the player's own hand has done, or left undone.</summary>
    bool IsDeed => type is LabelKind.Tally or LabelKind.Way or LabelKind.Loss or LabelKind.Mana;

    public double Sum => sum;

    /// <summary>When most of it was.</summary>
    bool IsCritical => criticalSum > 0 && criticalSum * 2 > sum;

    public bool Takes(BattleUnit whom, double damage, int kind) => unit == whom && type == kind
        && (damage < 0 ? damage == sum : sum >= 0) && Clock.Now - begun <= ShareTime;

    /// <summary>Whether the other one couldn't be read beside it, if that begins in some place.</summary>
    public bool Hides(DamageLabelUI other, Vector3 place)
    {
        var (apart, way) = (Half + other.Half, Vector3.Abs(place + other.drift - rest));
        return way.X < apart.X && way.Y < apart.Y;
    }

    /// <summary>Whether it would come to rest on that face.</summary>
    public bool Hides(Vector3 face, float radius, Vector3 place)
    {
        var way = Vector3.Abs(place + drift - face);
        return way.X < radius + Half.X && way.Y < radius + Half.Y;
    }

    public void Init(double damage, int kind, bool criticaled)
    {
        Tell(damage, kind, criticaled, null, 0);
        Rise();
    }

    /// <summary>What it says, and so how much room it needs.</summary>
    public void Tell(double damage, int kind, bool criticaled, BattleUnit? whom, int others)
    {
        (unit, sum, criticalSum, type, begun, print) = (whom, damage, criticaled ? Math.Max(1, damage) : 0, kind, Clock.Now, PrintAmong(others));
        var (sin, cos) = MathF.SinCos(ParticleSystem.Chance() * MathF.Tau);
        drift = new Vector3(sin, cos, 0f) * Way;
        Write();
    }

    /// <summary>One more hit of this kind. Another "Miss" is still one.</summary>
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
            _ => "",
        } + (IsDeed ? "" : word == null ? HudText.Number(sum) : Scripts.Ask<string, string>("LocalizationLabel", word) ?? word);
        // Deep colours are read on a light edge, light ones on a dark one.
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

    /// <summary>0 for a scratch and whatever is no news, 1 for what nobody suffers often. The own side's wounds are half as loud, and where nine fight, all are.</summary>
    float Worth => unit is null || sum <= 0 || IsGift ? 0f
        : MathF.Min(1f, BattleUIManager.Fraction(sum, unit.MaxHP * (unit.isBoss ? BossShare : 1f))) * (unit.isMyCamp || ModeRules.Current.IsArena ? 0.5f : 1f);

    Vector3 Size => new((IsCritical ? 1.5f : 1f) * print);

    /// <summary>Half of what it covers with the sign before it or the band behind it.</summary>
    public Vector2 Half => Size.X * (band is { SceneObject.Active: true } ? new Vector2(band.Width, band.Height) / 2f
        : new Vector2(label.TextSize.X / 2f + (criticalIcon.SceneObject.Active ? 40f : 0f), label.FontSize / 2f));

    /// <summary>Nobody reads half a number, also when it has drifted, nor one behind the interface, nor words among the signs right above the strip.</summary>
    public Vector3 WithinField(Vector3 place)
    {
        const float signs = 72f;
        var (free, half) = (Hud.Free, Half);
        var lowest = free.Foot + half.Y + (IsDeed ? signs : 0f);
        var furthest = MathF.Max(0f, UIRoot.ScreenSize.X / 2f - half.X - Way);
        return place with { X = Math.Clamp(place.X, -furthest, furthest), Y = Math.Clamp(place.Y, lowest, MathF.Max(lowest, free.Called - half.Y)) };
    }

    void Swell() => Tween.Scale(Transform, new Vector3(Size.X * Swelling), 0.1f).Loop(2, backAndForth: true).On(this);

    /// <summary>From where it has been placed.</summary>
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

/// <summary>The name of a skill, rising from the head of whoever uses it.</summary>
public sealed class SkillNameUI : Component
{
    public Label nameLabel;

    [RunTime] public BattleUnit? target;
    [RunTime] public Vector3 lastPos;

    /// <summary>How far over the hat, and beside it where a boss is too tall.</summary>
    float lift, aside;
    Tween? flight;

    public void Init(string name, BattleUnit unit)
    {
        // Whoever goes on to another skill has its name: below the strip at the top there is no room for both.
        Names.FirstOrDefault(other => other.target == unit)?.flight?.Kill();
        target = unit;
        nameLabel.Text = name;
        // A boss's are a warning. One's own are small print: one looks at what the player does himself.
        (nameLabel.Color, nameLabel.FontSize) = unit.isMyCamp ? (new Vector4(0.75f, 0.85f, 1f, 1f), 22f)
            : (new Vector4(1f, 0.53f, 0.45f, 1f), unit.isBoss ? 38f : 27f);
        nameLabel.FontSize *= DamageLabelUI.PrintAmong(Names.Count());
        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        aside = unit is { isBoss: true, modelPoints: { } boss } ? AsideOf(boss) : 0f;
        FindRoom();
        Transform.LocalScale = new Vector3(0.6f);
        flight = Sequence.New()
            .Insert(0f, Tween.Scale(Transform, Vector3.One, 0.6f).With(Ease.OutBack))
            .Insert(0f, Tween.Run(0.6f, Setter).With(Ease.OutSine))
            .Insert(0.6f, Tween.Run(1f, share => Setter(1f + 99f * share)).With(Ease.OutSine))
            .Insert(1f, Tween.Run(0.6f, share => widget.Alpha = 1f - share).With(Ease.OutSine))
            .On(this).OnKill(Release);
    }

    /// <summary>So high above the head, or above where it was last.</summary>
    public void Setter(float value)
    {
        const float aboveHat = 30f;
        if (target?.modelPoints is { IsDestroyed: false } model)
            lastPos = model.OverHat;
        UIFollow.Place(Transform, lastPos, new Vector3(aside, lift + value + aboveHat, 0f));
        // Nobody reads half a name, nor one below the signs at the field's edge.
        var (free, half, place) = (Hud.Free, nameLabel.TextSize / 2f, Transform.LocalPosition);
        Transform.LocalPosition = place with { X = Math.Clamp(place.X, free.Left + half.X, MathF.Max(free.Left + half.X, free.Right - half.X)), Y = MathF.Min(place.Y, free.Called - half.Y) };
    }

    /// <summary>A tall boss's face is free: there his name stands beside his hat, where there is more room.</summary>
    float AsideOf(ModelPoints boss)
    {
        // Of his height: half a head, and what of his hat the name may cover.
        const float halfAHead = 0.35f, hat = 0.1f;
        var (foot, top) = Hud.SpanOf(boss, Transform.Parent);
        var height = top.Y - foot.Y;
        return top.Y - hat * height < Hud.Free.Called ? 0f
            : (top.X > 0f ? -1f : 1f) * (halfAHead * height + nameLabel.TextSize.X / 2f);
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
            foreach (var other in Names)
            {
                var way = other.Transform.LocalPosition - Transform.LocalPosition;
                if (MathF.Abs(way.Y) < line && MathF.Abs(way.X) < (other.nameLabel.TextSize.X + nameLabel.TextSize.X) / 2f)
                    return true;
            }
            return false;
        }
    }

    /// <summary>The others that are there.</summary>
    IEnumerable<SkillNameUI> Names => Transform.Parent!.Children.Where(other => other != Transform && other.SceneObject.Active)
        .Select(static other => other.Get<SkillNameUI>()).OfType<SkillNameUI>();

    public void Release()
    {
        // It waits in the pool for another battle, and would keep all of this one.
        (target, flight) = (null, null);
        if (BattleUIManager.Instance is { } hud)
            hud.HideSkillNameLabel(SceneObject);
        else
            SceneObject.Destroy();
    }
}
