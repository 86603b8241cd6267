namespace Quillmark.Desktop;

using System.Security.Cryptography;
using System.Text;

/// <summary>The interface's pictures as sprites, rasterised once at the size they are shown in.</summary>
sealed class Pictures : IDisposable
{
    readonly SpriteSheet sheet = new("pictures", SpriteSheet.Fingerprint(Device.AssetsPath + "/Pictures"), 48 << 20, SpriteSheet.LargePage);
    readonly Dictionary<(string, int), Sprite> known = [];
    readonly Dictionary<Texture, string> textures = [];
    readonly HashSet<string> missing = [];

    public PictureArt Art { get; } = new(Device.AssetsPath + "/Pictures");

    public Pictures() => sheet.Dropped += _ => known.Clear();

    /// <summary>Returns a picture for that many pixels per unit. Sizes go in steps, so that a slow zoom doesn't fill the memory.</summary>
    public Sprite Get(string name, float scale = 1f)
    {
        var step = Math.Clamp((int)MathF.Ceiling(scale * 4f - 0.05f), 1, 24);
        if (known.TryGetValue((name, step), out var sprite))
            return sprite;
        if (PictureBook.Shared.Find(name) is { } source)
            return Get(name, step, () => Art.Svg(source), source.Width, source.Height);
        if (missing.Add(name))
            Log.Error($"There is no picture \"{name}\"");
        return default;
    }

    /// <summary>Returns the picture, or null if there is none of that name.</summary>
    public Sprite? Find(string name, float scale = 1f) => PictureBook.Shared.Find(name) != null ? Get(name, scale) : null;

    /// <summary>Returns a texture from a bundle as a sprite.</summary>
    public Sprite Get(Texture texture, float scale)
    {
        var step = Math.Clamp((int)MathF.Ceiling(scale * 4f - 0.05f), 1, 24);
        if (!textures.TryGetValue(texture, out var name))
            textures[texture] = name = $"{texture.Name}#{Convert.ToHexStringLower(MD5.HashData(texture.Bytes))}";
        if (known.TryGetValue((name, step), out var sprite))
            return sprite;
        return Get(name, step, () => Encoding.UTF8.GetString(texture.Bytes), Math.Max(1, texture.Width), Math.Max(1, texture.Height));
    }

    /// <summary>Releases all sprites. They are read from the disk when they are shown again.</summary>
    public void Forget() => sheet.Forget();

    public void Tidy() => sheet.Tidy();

    public void Dispose() => sheet.Dispose();

    Sprite Get(string name, int step, Func<string> svg, int width, int height)
    {
        width = Math.Clamp(width * step / 4, 1, 2000);
        height = Math.Clamp(height * step / 4, 1, 2000);
        return sheet.Get($"{name}@{step}", Draw) is { } drawn ? known[(name, step)] = drawn : default;

        Drawing Draw()
        {
            try
            {
                return new Drawing(width, height, PictureArt.Rasterise(svg(), width, height));
            }
            catch (Exception e) when (e is System.Xml.XmlException or FormatException or InvalidDataException)
            {
                Log.Error($"The picture {name} can't be drawn: {e.Message}");
                return default;
            }
        }
    }
}
