namespace Grimsquad.Content.Sounds;

/// <summary>What is turned up and down together. What the player must hear comes first: the others give way.</summary>
internal static class Groups
{
    public static readonly AudioGroup Interface = new("Interface", "SfxVolume", "MuteSfx");
    public static readonly AudioGroup Fight = new("Fight", "SfxVolume", "MuteSfx", "GlobalVolume");
    public static readonly AudioGroup Horde = new("Horde", "SfxVolume", "MuteSfx", "GlobalVolume") { yieldsTo = Fight };
    public static readonly AudioGroup Music = new("Music", "MsxVolume", "MuteMsx", "GlobalVolume");
}
