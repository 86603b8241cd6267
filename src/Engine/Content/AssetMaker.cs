namespace Quillmark.Engine;

using System.Text;

/// <summary>Turns the bytes of a bundle entry into the object that the game uses.</summary>
static class AssetMaker
{
    public static EngineObject Make(AssetEntry entry)
    {
        using var _ = Cost.Of("asset", entry.Name);
        switch (entry.Kind)
        {
            case AssetKind.Text:
                return new TextAsset(entry.Name, entry.Bytes);
            case AssetKind.Manifest:
                return new BundleManifest(Encoding.UTF8.GetString(entry.Bytes));
            case AssetKind.Template or AssetKind.Scene or AssetKind.Data:
                var asset = new TemplateReader(entry.Path, AssetBundle.Find).Read(Encoding.UTF8.GetString(entry.Bytes));
                if (entry.Kind == AssetKind.Template)
                    asset.Name = entry.Name;
                return asset;
            case AssetKind.Texture:
                return new Texture(entry.Name, entry.Bytes);
            case AssetKind.Sound:
                return new AudioClip(entry.Name, entry.Bytes);
            default:
                throw new InvalidDataException($"nothing can show a {entry.Kind} yet");
        }
    }
}
