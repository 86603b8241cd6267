namespace Quillmark;

public static class WebAddress
{
    /// <summary>What is run or shown afterwards must come over https, or from this machine.</summary>
    public static bool IsTrusted(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == "https" || uri.Scheme == "http" && uri.IsLoopback);
}
