namespace Quillmark;

public sealed partial record Message
{
    public Message(string name, object? body, string? type) : this(name, body) => Type = type;

    public string? Type { get; set; }

    public override string ToString() => $"Notification Name: {Name}\nBody:{Body ?? "null"}\nType:{Type ?? "null"}";
}
