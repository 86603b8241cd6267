namespace Quillmark;

using System.Collections;
using System.Globalization;
using System.Text.Json;

/// <summary>Sends a form to a service and waits for the answer. Exactly one of the three callbacks runs.</summary>
public static class FormRequest
{
    /// <summary>The error of a request whose answer is empty.</summary>
    public const string NoAnswer = "no answer";

    public static IEnumerator Post(string address, (string Name, object Value)[] fields, float patience, Action onTimeout,
        Action<string> onError, Action<string> onText)
    {
        Log.Info(address);
        var texts = fields.Select(static f => KeyValuePair.Create(f.Name, Convert.ToString(f.Value, CultureInfo.InvariantCulture)!));
        return Wait(Http.Post(address, texts), patience, onTimeout, onError, onText);
    }

    /// <summary>Waits for an answer. Patience is in real seconds. The request is released in any case.</summary>
    public static IEnumerator Wait(HttpRequest request, float patience, Action onTimeout, Action<string> onError, Action<string> onText)
    {
        var end = Clock.Waited + patience;
        while (!request.IsDone && Clock.Waited < end)
            yield return null;
        var (isDone, error, text) = (request.IsDone, request.Error, request.Text);
        request.Release();
        if (!isDone)
            onTimeout();
        else if (error != null || text == "")
            onError(error ?? NoAnswer);
        else
            onText(text);
    }
}

/// <summary>An answer as JSON. Reading it never throws, as the login page of a hotel's network may come instead.</summary>
public sealed class ReplyJson
{
    readonly JsonElement root;

    ReplyJson(JsonElement root) => this.root = root;

    public static ReplyJson? Parse(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return document.RootElement.ValueKind == JsonValueKind.Object ? new ReplyJson(document.RootElement.Clone()) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public int? Int(string name) => root.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number
        && value.TryGetInt32(out var number) ? number : null;

    public string? Text(string name) =>
        root.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;

    public override string ToString() => JsonSerializer.Serialize(root);
}
