namespace Quillmark;

/// <summary>A number that leaps off whoever was hit or healed and drifts away, or a word in its place.</summary>
public sealed class DamageLabelUI : Component
{
    const int Heal = -1, HuntScore = -2, TimeGained = -3, ShieldGained = -4;

    static readonly Random chance = new();

    public Picture criticalIcon;
    public Label label;

    public void Init(double damage, int type, bool criticaled)
    {
        if (criticaled)
            Transform.LocalScale = new Vector3(1.5f);
        var icon = type switch { TimeGained => "TimeIcon", HuntScore => "Star", _ => criticaled ? "CriticalIcon" : null };
        criticalIcon.SceneObject.Active = icon != null;
        criticalIcon.SpriteName = icon ?? "";
        label.Text = Prefix(type) + damage switch
        {
            -6 => "Counter",
            -5 => "Block",
            -4 => "Miss",
            -3 or -2 => "Immune",
            _ => HudText.Number(damage),
        };

        var widget = Get<Widget>()!;
        widget.Alpha = 1f;
        var angle = chance.NextSingle() * MathF.Tau;
        Sequence.New()
            .Insert(0f, Tween.Scale(Transform, new Vector3(1.2f), 0.1f).Loop(2, backAndForth: true))
            .Insert(0f, Tween.MoveBy(Transform, new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0f) * 50f, 0.6f).With(Ease.OutSine))
            .Insert(0.6f, Tween.Run(0.4f, share => widget.Alpha = 1f - share).With(Ease.OutSine))
            .On(this).OnKill(Release);
    }

    public void Release()
    {
        if (BattleUIManager.Instance is { } hud)
            hud.HideDamageLabel(SceneObject);
        else
            SceneObject.Destroy();
    }

    static string Prefix(int type) => type switch
    {
        (int)DamageType.Physics => "[ff311c]",
        (int)DamageType.Magic => "[229ce2]",
        (int)DamageType.Direct => "[fffb98]" + BattleCore.LocalizationText(696),
        (int)DamageType.Real => "[ffffff]",
        Heal => "[37b25d]+",
        ShieldGained => "[ffffff]+",
        _ => "",
    };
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
