namespace Quillmark;

/// <summary>The family of editions for which the screens are built.</summary>
public static class Edition
{
    static Edition() => World.OnReset(static () => Skin = OfBuild);

    /// <summary>Can be set, to look at the screens of other editions.</summary>
    public static Skin Skin { get; set; } = OfBuild;

    public static bool IsHollowmere => Skin.IsChildOf(Quillmark.Skin.Hollowmere);
    public static bool IsLumenfall => Skin.IsChildOf(Quillmark.Skin.Lumenfall);

    static Skin OfBuild => Enum.TryParse<Skin>(AppConst.BuildSetting("QUILLMARK_EDITION", ""), out var named) ? named : AppConst.skin;
}
