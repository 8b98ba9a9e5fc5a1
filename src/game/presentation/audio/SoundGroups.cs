namespace Grimsquad.Presentation;

/// <summary>The mixer's groups. Less important ones yield to what the player must hear.</summary>
public static class SoundGroups
{
    /// <summary>What a warning leaves of the fight's volume, and what a threat leaves of it.</summary>
    private const float UnderWarning = 0.25f, UnderThreat = 0.6f;

    public static readonly AudioGroup Menus = new("Menus", "SfxVolume", "MuteSfx");

    public static readonly AudioGroup Warnings = new("Warnings", "SfxVolume", "MuteSfx");

    /// <summary>The leader's pain, and what is about to hurt him: the cries and attacks of special enemies, and fuses.</summary>
    public static readonly AudioGroup Threats =
        new("Threats", "SfxVolume", "MuteSfx", "GlobalVolume") { yieldsTo = Warnings, yielding = UnderWarning };

    /// <summary>Guns, blasts and gear.</summary>
    public static readonly AudioGroup Fight =
        new("Fight", "SfxVolume", "MuteSfx", "GlobalVolume") { yieldsTo = Threats, yielding = UnderThreat };

    /// <summary>Hits, shells, steps, and other small sounds that come in large numbers.</summary>
    public static readonly AudioGroup Small =
        new("Small", "SfxVolume", "MuteSfx", "GlobalVolume") { most = 0.1f, yieldsTo = Threats, yielding = UnderThreat };

    /// <summary>Voices of the horde.</summary>
    public static readonly AudioGroup Horde =
        new("Horde", "SfxVolume", "MuteSfx", "GlobalVolume") { most = 0.16f, yieldsTo = Fight, yielding = 0.7f };

    public static readonly AudioGroup Music = new("Music", "MsxVolume",
        "MuteMsx", "GlobalVolume") { yieldsTo = Threats, yielding = UnderThreat };
}
