namespace Quillmark;

/// <summary>Which family of editions the screens are built for.</summary>
public static class Edition
{
    static Edition() => World.OnReset(static () => Skin = AppConst.skin);

    /// <summary>Settable, so that the screens of other editions can be looked at.</summary>
    public static Skin Skin { get; set; } = AppConst.skin;

    public static bool IsHollowmere => Skin.IsChildOf(Quillmark.Skin.Hollowmere);
    public static bool IsLumenfall => Skin.IsChildOf(Quillmark.Skin.Lumenfall);

    /// <summary>The town is a flat picture with icons: editions under Hollowmere may have it in place of the street.</summary>
    public static bool HasIconTown => IsHollowmere && AppConst.channel.HasIconTown;
}
