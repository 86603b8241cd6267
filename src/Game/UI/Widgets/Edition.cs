namespace Quillmark;

/// <summary>Which family of editions the screens are built for.</summary>
public static class Edition
{
    static Edition() => World.OnReset(static () => Skin = OfBuild);

    /// <summary>Settable, so that the screens of other editions can be looked at.</summary>
    public static Skin Skin { get; set; } = OfBuild;

    public static bool IsHollowmere => Skin.IsChildOf(Quillmark.Skin.Hollowmere);
    public static bool IsLumenfall => Skin.IsChildOf(Quillmark.Skin.Lumenfall);

    static Skin OfBuild => Enum.TryParse<Skin>(AppConst.BuildSetting("QUILLMARK_EDITION", ""), out var named) ? named : AppConst.skin;
}
