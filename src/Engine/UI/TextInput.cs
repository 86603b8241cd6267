namespace Quillmark.Engine;

public enum InputKind
{
    Any,
    Digits,

    /// <summary>Letters of every language, digits, "-" and "_".</summary>
    Name,
    Password,
}

/// <summary>A line of text. A touch selects it, Enter submits it, Escape or a touch elsewhere deselects it.</summary>
public sealed class TextInput : Component, IClickable
{
    string value = "";
    int caret;
    bool wasSelected;

    /// <summary>Shows the text, or the hint while it is empty.</summary>
    public Label? Label { get; set; }
    public string Hint { get; set; } = "";
    public int MaxLength { get; set; } = 60;
    public InputKind Kind { get; set; }
    public EventList OnSubmitted = new();
    public EventList OnChanged = new();

    public string Value
    {
        get => value;
        set
        {
            var clean = Clean(value ?? "");
            if (this.value == clean)
                return;
            this.value = clean;
            caret = clean.Length;
            if (IsRunning)
                OnChanged.Run(this);
        }
    }

    public bool IsSelected => Touch.Selected == SceneObject;

    public void OnClick()
    {
        Touch.Selected = SceneObject;
        caret = value.Length;
    }

    protected internal override void OnCreated()
    {
        TouchArea.Ensure(SceneObject);
        caret = value.Length;
    }

    protected internal override void OnFrame()
    {
        if (Touch.Line == this)
            Listen();
        if (Label.Exists())
            Show();
    }

    void Listen()
    {
        // Typed text comes first, even with Control held: on Windows, Control and Alt write letters. An X that writes "ź" must not cut.
        if (Input.Typed.Length > 0)
            TakeTyped();
        else if (Input.IsHeld(Key.Control))
        {
            if (Input.WentDown(Key.C) || Input.WentDown(Key.X))
                Input.Clipboard.Text = Kind == InputKind.Password ? "" : value;
            if (Input.WentDown(Key.X))
                Value = "";
            if (Input.WentDown(Key.V))
                Write(Input.Clipboard.Text);
            return;
        }
        if (Input.WentDown(Key.Left))
            caret -= StepBack(caret);
        if (Input.WentDown(Key.Right) && caret < value.Length)
            caret += char.IsHighSurrogate(value[caret]) ? 2 : 1;
        if (Input.WentDown(Key.Home))
            caret = 0;
        if (Input.WentDown(Key.End))
            caret = value.Length;
        if (Input.WentDown(Key.Backspace))
            Remove(caret - StepBack(caret), caret);
        if (Input.WentDown(Key.Delete) && caret < value.Length)
            Remove(caret, caret + (char.IsHighSurrogate(value[caret]) ? 2 : 1));
        if (Input.WentDown(Key.Escape))
            Touch.Selected = null;
        if (Input.WentDown(Key.Enter))
            OnSubmitted.Run(this);
    }

    /// <summary>Writes what was typed in this frame, and leaves nothing of it for another line.</summary>
    internal void TakeTyped()
    {
        Write(Input.Typed);
        Input.Typed = "";
    }

    /// <summary>Length of the character before a position: 1, or 2 for a surrogate pair.</summary>
    int StepBack(int from) => from == 0 ? 0 : char.IsLowSurrogate(value[from - 1]) ? 2 : 1;

    void Write(string text)
    {
        var clean = Clean(text);
        clean = Cut(clean, MaxLength - value.Length);
        if (clean == "")
            return;
        var next = caret + clean.Length;
        Value = value.Insert(caret, clean);
        caret = next;
    }

    void Remove(int from, int to)
    {
        if (from == to)
            return;
        Value = value.Remove(from, to - from);
        caret = from;
    }

    string Clean(string text)
    {
        foreach (var character in text)
            if (!IsAllowed(character))
                return Cut(string.Concat(text.Where(IsAllowed)), MaxLength);
        return Cut(text, MaxLength);
    }

    bool IsAllowed(char character) => Kind switch
    {
        InputKind.Digits => char.IsAsciiDigit(character),
        InputKind.Name => char.IsLetterOrDigit(character) || char.IsSurrogate(character) || character is '-' or '_',
        _ => !char.IsControl(character),
    };

    /// <summary>Shortens the text without splitting a surrogate pair.</summary>
    static string Cut(string text, int length)
    {
        if (text.Length <= length)
            return text;
        length = Math.Max(0, length);
        return text[..(length > 0 && char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];
    }

    void Show()
    {
        var isEmpty = value == "" && !IsSelected;
        if (isEmpty)
            Label!.Text = Hint;
        else if (IsSelected || wasSelected || Label!.Text == Hint || Label.Text != value)
        {
            var shown = Kind == InputKind.Password ? new string('•', value.Length) : value;
            shown = TextLayout.AsWritten(shown);
            var at = IsSelected ? caret + value.AsSpan(0, caret).Count('[') * (Kind == InputKind.Password ? 0 : 1) : 0;
            if (IsSelected)
                shown = shown.Insert(at, Clock.Now % 1.0 < 0.5 ? "|" : "\u2009");
            Label!.Text = shown;
        }
        wasSelected = IsSelected;
        if (Label.Alpha != (isEmpty ? 0.55f : 1f))
            Label.Alpha = isEmpty ? 0.55f : 1f;
    }
}
