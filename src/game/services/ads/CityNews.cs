namespace Grimsquad.Services;

/// <summary>
/// The editions of the city news. The player chooses what each brings: a doubled reward or another chest. The next one takes some minutes.
/// Revivals need no new edition, nor does what the shop gives for a film, which has waiting times of its own.
/// </summary>
public static class CityNews
{
    private const string NextKey = "CityNews.Next";

    /// <summary>Minutes from the use of an edition to the next one.</summary>
    public static int minutesApart => SWRVE.GetResourceAttribute("CityNews", "MinutesApart", 10);

    /// <summary>Whether the player has ever used an edition.</summary>
    public static bool wasUsed => Preferences.Has(NextKey);

    /// <summary>Whether a new edition is out, or the purpose needs none.</summary>
    internal static bool IsOutFor(AdsPos purpose)
    {
        long secondsLeft = Preferences.GetInt(NextKey) - Utils.getSystemTimestamp();
        return !NeedsEdition(purpose) || secondsLeft <= 0 || secondsLeft > minutesApart * 60; // a clock that was set back must not delay it
    }

    /// <summary>Uses up the current edition if the purpose needs one.</summary>
    internal static void Use(AdsPos purpose)
    {
        if (NeedsEdition(purpose))
            Preferences.SetInt(NextKey, (int)Utils.getSystemTimestamp() + minutesApart * 60);
    }

    private static bool NeedsEdition(AdsPos purpose) => purpose is AdsPos.DoubleReward or AdsPos.ExtraChest;
}
