namespace Grimsquad.Presentation;

/// <summary>What is turned up and down together. What the player must hear comes first: the others give way.</summary>
public static class Groups
{
    public static readonly AudioGroup Menus = new("Menus", "SfxVolume", "MuteSfx");

    /// <summary>Guns, blasts and gear.</summary>
    public static readonly AudioGroup Fight = new("Fight", "SfxVolume", "MuteSfx", "GlobalVolume");

    /// <summary>What a shot sets off: hits, shells, steps.</summary>
    public static readonly AudioGroup Small = new("Small", "SfxVolume", "MuteSfx", "GlobalVolume") { most = 0.1f };

    /// <summary>The voices of the dead, who come in hundreds.</summary>
    public static readonly AudioGroup Horde = new("Horde", "SfxVolume", "MuteSfx", "GlobalVolume") { most = 0.08f, yieldsTo = Fight };

    public static readonly AudioGroup Music = new("Music", "MsxVolume", "MuteMsx", "GlobalVolume");
}
