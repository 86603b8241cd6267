namespace Quillmark;

/// <summary>
/// One floating number: damage, healing, a shield, a score, or a word such as "Miss". Its colour tells the kind; it drifts away and fades. Hits
/// of one kind on one unit within half a second share one, which grows.
/// </summary>
public sealed class DamageLabelUI : Component
{
    const float ShareTime = 0.5f;

    /// <summary>How far it drifts, and so many times as large it is for a moment when it grows.</summary>
    const float Way = 50f, Swelling = 1.2f;

    /// <summary>From one number to the next below.</summary>
    public const float Line = 42f;

    /// <summary>Units of air around each.</summary>
    const float Air = 3f, Hair = 0.01f;

    static readonly Vector4 cream = new(1f, 0.97f, 0.9f, 1f), ink = new(0.169f, 0.106f, 0.239f, 1f);

    public Picture criticalIcon;
    public Label label;

    /// <summary>Behind what the player has done, so that it is read on any ground.</summary>
    public Picture? band;

    BattleUnit? unit;
    double sum, criticalSum;
    int type;
    float begun;
    Tween? way;

    /// <summary>Whoever is the least makes room. What stands there for long counts as nothing, and words count less than any number.</summary>
    public double Weight => Clock.Now - begun > ShareTime ? -1 : WeightOf(sum, type, unit);

    /// <summary>What the own side does to others is news; what it suffers, and who is healed, is seen from the bars, too.</summary>
    public static double WeightOf(double damage, int type, BattleUnit? unit) =>
        IsDeed(type) ? double.MaxValue : Math.Max(0, damage) * (IsGift(type) ? 0.2 : unit is { isMyCamp: true } ? 0.4 : 1);

    public static bool IsGift(int type) => type is LabelKind.Heal or LabelKind.Shield;

    /// <summary>What the player's own hand has done, or left undone.</summary>
    static bool IsDeed(int type) => type is LabelKind.Tally or LabelKind.Way or LabelKind.Loss or LabelKind.Mana;

    /// <summary>What whoever leads the enemies suffers.</summary>
    public bool IsOfLeader => unit is { isMyCamp: false, modelPoints.Leads: true } && !IsGift(type);

    public bool IsAGift => IsGift(type);
    public bool IsDone => IsDeed(type);
    public bool IsWord => sum < 0;
    public double Sum => sum;

    /// <summary>When most of it was.</summary>
    bool IsCritical => criticalSum > 0 && criticalSum * 2 > sum;

    /// <summary>Few blows take so much of a boss's life.</summary>
    bool IsGreat => unit is { isBoss: true } && sum >= unit.MaxHP * 0.05;

    /// <summary>It can't be what a great blow has done.</summary>
    public bool IsSmall => unit != null && sum < unit.MaxHP * 0.01;

    public bool Takes(BattleUnit whom, double damage, int kind) =>
        unit == whom && type == kind && (damage < 0 ? damage == sum : sum >= 0) && Clock.Now - begun <= ShareTime;

    /// <summary>How far the middles of two have to be apart, across or up, until both can be read.</summary>
    public Vector2 ApartFrom(DamageLabelUI other) => Half + other.Half + new Vector2(Air);

    /// <summary>Whether the other one couldn't be read beside it in that place.</summary>
    public bool Hides(DamageLabelUI other, Vector3 place)
    {
        var (apart, way) = (ApartFrom(other), Vector3.Abs(place - Transform.LocalPosition));
        return way.X < apart.X - Hair && way.Y < apart.Y - Hair;
    }

    /// <summary>Beside thousands nobody reads hundreds.</summary>
    public bool Dwarfs(double damage) => damage < sum * 0.25;

    /// <summary>Whether it already tells what a blow did that struck many alike.</summary>
    public bool Tells(double damage, int kind) => type == kind && damage > 0 && Math.Abs(sum - damage) <= damage * 0.02 && Clock.Now - begun <= ShareTime;

    public void Init(double damage, int kind, bool criticaled)
    {
        Tell(damage, kind, criticaled, null);
        Rise();
    }

    /// <summary>What it says, and so how much room it needs.</summary>
    public void Tell(double damage, int kind, bool criticaled, BattleUnit? whom)
    {
        (unit, sum, criticalSum, type, begun) = (whom, damage, criticaled ? Math.Max(1, damage) : 0, kind, (float)Clock.Now);
        Write();
    }

    /// <summary>From where it has been placed.</summary>
    public void Rise()
    {
        StayInSight();
        Drift();
    }

    /// <summary>One more hit of this kind. Another "Miss" is still one.</summary>
    public void Add(double damage, bool criticaled)
    {
        if (damage < 0)
            return;
        sum = IsAGift && unit != null ? Math.Max(Math.Max(sum, damage), Math.Min(sum + damage, unit.MaxHP)) : sum + damage;
        criticalSum += criticaled ? damage : 0;
        Write();
        StayInSight();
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
            // What the land does is his own deed, too.
            (int)DamageType.Real => "[ffd23e]",
            LabelKind.Heal => "[37b25d]+",
            LabelKind.Shield => "[ffffff]+",
            LabelKind.Tally => "[ffd23e]" + HudText.Told("atOnce", sum),
            LabelKind.Way => "[ffd23e]" + HudText.Told("wayWon", sum),
            LabelKind.Loss => "[ff6a55]" + HudText.Told(BattleManager.Instance is { Rules.HasWall: false } ? "lifeLost" : "wallLost", sum),
            LabelKind.Mana => "[8fd8ff]" + HudText.Told("manaWon", sum),
            _ => "",
        } + (IsDeed(type) ? "" : word == null ? HudText.Number(sum) : Scripts.Ask<string, string>("LocalizationLabel", word) ?? word);
        // Deep colours are read on a light edge, light ones on a dark one.
        label.OutlineColor = type is (int)DamageType.Physics or (int)DamageType.Magic or LabelKind.Heal ? cream : ink;
        // What the player's side does is news, the rest is small print. Among teams there are few, of those who lead.
        label.FontSize = (IsDeed(type) ? 38f : word != null || unit is { isMyCamp: true } ? 22f : IsGreat ? 46f : 29f)
            * (BattleManager.Instance is { Rules.IsArena: true } ? 1.4f : 1f);
        criticalIcon.Transform.LocalPosition = new Vector3(-label.TextSize.X / 2f - 20f, 2f, 0f);
        if (band != null)
        {
            band.SceneObject.Active = IsDeed(type);
            band.Width = (int)label.TextSize.X + 44;
        }
        Transform.LocalScale = Size;
    }

    Vector3 Size => new(IsCritical ? 1.5f : 1f);

    /// <summary>Half of what it covers with the sign before it or the band behind it, when it swells.</summary>
    public Vector2 Half => Swelling * Size.X * (band is { SceneObject.Active: true } ? new Vector2(band.Width, band.Height) / 2f
        : new Vector2(label.TextSize.X / 2f + (criticalIcon.SceneObject.Active ? 40f : 0f), label.FontSize / 2f));

    /// <summary>Also when it has drifted away: nobody reads half a number.</summary>
    public Vector3 InSight(Vector3 place)
    {
        var furthest = MathF.Max(0f, UIRoot.ScreenSize.X / 2f - Half.X - Way);
        return place with { X = Math.Clamp(place.X, -furthest, furthest) };
    }

    void StayInSight() => Transform.LocalPosition = InSight(Transform.LocalPosition);

    void Swell() => Tween.Scale(Transform, new Vector3(Size.X * Swelling), 0.1f).Loop(2, backAndForth: true).On(this);

    void Drift()
    {
        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        var angle = Util.Random(0f, MathF.Tau);
        // Between two teams it stays where it hides no face.
        var far = BattleManager.Instance is { Rules.IsArena: true } ? 0f : Way;
        Swell();
        way = Sequence.New()
            .Insert(0f, Tween.MoveBy(Transform, new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0f) * far, 0.6f).With(Ease.OutSine))
            .Insert(0.6f, Tween.Run(0.4f, share => widget.Alpha = 1f - share).With(Ease.OutSine))
            .On(this).OnKill(Release);
    }

    /// <summary>At once, for one that matters more.</summary>
    public void MakeRoom() => way?.Kill();

    public void Release()
    {
        (unit, way) = (null, null);
        if (BattleUIManager.Instance is { } hud)
            hud.HideDamageLabel(SceneObject);
        else
            SceneObject.Destroy();
    }
}

/// <summary>The name of a skill, rising from the head of whoever uses it.</summary>
public sealed class SkillNameUI : Component
{
    /// <summary>What lies below the window's top: the signs, and what is called out below them.</summary>
    const float Signs = 130f, Calls = 170f;

    public Label nameLabel;

    [RunTime] public BattleUnit? target;
    [RunTime] public Vector3 lastPos;

    float lift;
    Tween? way;

    /// <summary>How far beside a boss's hat, and how far from the window's top: where he is too tall, what is called out there would lie on it.</summary>
    float aside, below;

    /// <summary>A boss warns, the own great ones shine; what others call their skills matters least.</summary>
    public int Weight => target is null ? 0 : target.isBoss ? 3 : target.isMyCamp ? 2 : 1;

    public void Init(string name, BattleUnit unit)
    {
        target = unit;
        nameLabel.Text = name;
        // A boss's are a warning. One's own are small print: one looks at what the player does himself.
        (nameLabel.Color, nameLabel.FontSize) = unit.isMyCamp ? (new Vector4(0.75f, 0.85f, 1f, 1f), BattleManager.Instance.Rules.IsArena ? 34f : 22f)
            : (new Vector4(1f, 0.53f, 0.45f, 1f), unit.isBoss ? 38f : 27f);
        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        (aside, below) = unit is { isBoss: true, modelPoints: { } boss } ? (AsideOf(boss), Calls) : (0f, BattleManager.Instance.Rules.IsArena ? Calls : Signs);
        FindRoom();
        Transform.LocalScale = new Vector3(0.6f);
        way = Sequence.New()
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
        var size = UIRoot.ScreenSize;
        var furthest = MathF.Max(0f, (size.X - nameLabel.TextSize.X) / 2f - 96f);
        var place = Transform.LocalPosition;
        Transform.LocalPosition = place with { X = Math.Clamp(place.X, -furthest, furthest), Y = MathF.Min(place.Y, size.Y / 2f - below) };
    }

    /// <summary>A tall boss's face is free: there his name stands beside his hat, where there is more room.</summary>
    float AsideOf(ModelPoints boss)
    {
        // Of his height: half a head, and what of his hat the name may cover.
        const float halfAHead = 0.35f, hat = 0.1f;
        UIFollow.Place(Transform, boss.Seen(SocketName.Root), default);
        var foot = Transform.LocalPosition.Y;
        UIFollow.Place(Transform, boss.Seen(SocketName.Top), default);
        var top = Transform.LocalPosition;
        var height = top.Y - foot;
        return top.Y - hat * height < UIRoot.ScreenSize.Y / 2f - Calls ? 0f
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

    /// <summary>At once, for one that matters more.</summary>
    public void MakeRoom() => way?.Kill();

    public void Release()
    {
        (target, way) = (null, null);
        if (BattleUIManager.Instance is { } hud)
            hud.HideSkillNameLabel(SceneObject);
        else
            SceneObject.Destroy();
    }
}
