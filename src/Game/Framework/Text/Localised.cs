namespace Quillmark;

/// <summary>
/// Translates a label: its text in the template is the key. A pop-up list gets its items from one translation, "/n" between them.
/// </summary>
public sealed class LocaliLabel : Component
{
    /// <summary>Translates at creation, so that the key isn't seen even in the first picture.</summary>
    protected override void OnCreated()
    {
        if (Get<Label>() is { } label && Scripts.Ask<string, string>("LocalizationLabel", label.Text) is { Length: > 0 } text)
            label.Text = text;
        if (Get<PopupList>() is { } list
            && Scripts.Ask<string, string>("LocalizationLabel", list.Value) is { Length: > 0 } items)
        {
            list.Items = [.. items.Replace("/r", "").Replace("/n", "\n").Split('\n', StringSplitOptions.RemoveEmptyEntries)];
            list.Value = list.Items.FirstOrDefault("");
        }
    }
}

/// <summary>A text mesh that shows a translated key, or a text as it is.</summary>
public sealed class LocaliTMP : Component
{
    public string key = "";
    public string? content = "";

    /// <summary>Without effect, but templates may set it.</summary>
    public bool debugInfo;

    [RunTime] public TextMesh? textMP { get; private set; }

    public void SetKey(string newKey)
    {
        key = newKey;
        SetText();
    }

    public void SetContent(string text)
    {
        (key, content) = ("", text);
        SetText();
    }

    public void SetKeyWithMaterial(string newKey, string material)
    {
        if (textMP != null)
            AdjustFonts.SetTMPMaterial(textMP, material);
        SetKey(newKey);
    }

    public void SetContentWithMaterial(string text, string material)
    {
        if (textMP != null)
            AdjustFonts.SetTMPMaterial(textMP, material);
        SetContent(text);
    }

    public void SetText()
    {
        if (textMP == null)
            return;
        AdjustFonts.SetTMP(textMP);
        (key, content) = (key.Trim(), content?.Trim());
        if (key != "")
            content = Scripts.Ask<string, string>("LocalizationLabel", key);
        textMP.Text = content ?? "";
    }

    protected override void OnCreated() => textMP = Get<TextMesh>();

    protected override void OnFirstFrame() => SetText();
}

public enum HandleType
{
    None = 0,
    Rect = 1,
    Label = 2,
    Sprite = 3,
}

/// <summary>A widget whose size a configuration may change.</summary>
[TemplateData]
public sealed class HandleData
{
    public HandleType type;
    public Widget? rect, label, sprite;

    public void SetValue(Vector2 size)
    {
        var target = type switch { HandleType.Rect => rect, HandleType.Label => label, HandleType.Sprite => sprite, _ => null };
        if (target != null)
            (target.Width, target.Height) = ((int)size.X, (int)size.Y);
    }
}
