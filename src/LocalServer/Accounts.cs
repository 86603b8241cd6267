namespace Quillmark.LocalServer;

using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

/// <summary>Registered accounts. Passwords are kept as salted digests only.</summary>
sealed class Accounts(string folder, string signingKey)
{
    readonly Lock gate = new();

    string FilePath => folder + "/accounts.json";

    public string Register(Dictionary<string, string> form)
    {
        var (uid, password) = (form.GetValueOrDefault("uid", ""), form.GetValueOrDefault("password", ""));
        var sign = MD5.HashData(Encoding.UTF8.GetBytes($"uid={uid}&password={password}&key={signingKey}"));
        if (!CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(Convert.ToHexStringLower(sign)),
            Encoding.ASCII.GetBytes(form.GetValueOrDefault("sign", ""))))
            return Refusal("The request isn't signed");
        if (uid.Length is < 1 or > 40 || password.Length < 4)
            return Refusal("A name and a password of at least 4 characters, please");
        lock (gate)
        {
            var known = Read();
            var salt = RandomNumberGenerator.GetBytes(16);
            var hash = Rfc2898DeriveBytes.Pbkdf2(password, salt, 100_000, HashAlgorithmName.SHA256, 32);
            if (!known.TryAdd(uid, $"{Convert.ToHexString(salt)}:{Convert.ToHexString(hash)}"))
                return Refusal("This name is taken");
            SafeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(known));
        }
        return "{\"result\":0}";
    }

    Dictionary<string, string> Read()
    {
        try
        {
            return File.Exists(FilePath) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(FilePath)) ?? [] : [];
        }
        catch (JsonException e)
        {
            Log.Error($"The accounts are damaged and kept as {SafeFile.PutAside(FilePath, FilePath + ".damaged")}: {e.Message}", e);
            return [];
        }
    }

    static string Refusal(string error) => JsonSerializer.Serialize(new { result = 1, error });
}
