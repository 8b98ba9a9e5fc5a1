namespace Grimsquad.Services;

/// <summary>
/// Films after a fight. Players choose what they use one for: to double the coins, or for another chest. The next one takes some minutes. All
/// other films have waiting times of their own, if any.
/// </summary>
public static class CityNews
{
    private const string NextKey = "CityNews.Next";

    /// <summary>Minutes from a film after a fight to the next one.</summary>
    public const int MinutesApart = 10;

    /// <summary>Whether the player has ever used such a film.</summary>
    public static bool wasUsed => Preferences.Has(NextKey);

    /// <summary>Whether a film can be shown after this fight.</summary>
    public static bool HasFilm(AdsPos purpose)
    {
        long secondsLeft = Preferences.GetInt(NextKey) - Utils.getSystemTimestamp();
        bool isOut = secondsLeft <= 0 || secondsLeft > MinutesApart * 60; // a clock that was set back must not delay it
        return isOut && AdsManager.HasFilm(purpose);
    }

    /// <summary>Shows a film after a fight.</summary>
    /// <inheritdoc cref="AdsManager.PlayAds"/>
    public static void Play(AdsPos purpose, Action onAdFinished, Action? onNoAds = null) => AdsManager.inst.PlayAds(purpose, () =>
    {
        Preferences.SetInt(NextKey, (int)Utils.getSystemTimestamp() + MinutesApart * 60);
        onAdFinished();
    }, onNoAds: onNoAds);
}
