namespace Quillmark;

public static class WebAddress
{
    /// <summary>Whether an address may deliver what is run or shown: it must use https, or lead to this machine.</summary>
    public static bool IsTrusted(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == "https" || uri.Scheme == "http" && uri.IsLoopback);
}
