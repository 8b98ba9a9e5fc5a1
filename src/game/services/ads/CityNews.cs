namespace Grimsquad.Services;

/// <summary>
/// The editions of the city news. Each brings one reward, whatever the player chooses to watch it for. The next one takes some minutes.
/// </summary>
public static class CityNews
{
    private const string NextKey = "CityNews.Next";

    /// <summary>Minutes from the use of an edition to the next one.</summary>
    public static int minutesApart => SWRVE.GetResourceAttribute("CityNews", "MinutesApart", 10);

    public static bool isOut => secondsLeft == 0;

    /// <summary>Seconds until the next edition; 0 while one is out, or if the player has switched the news off.</summary>
    public static long secondsLeft
    {
        get
        {
            long left = Preferences.GetInt(NextKey) - Utils.getSystemTimestamp();
            return left > minutesApart * 60 || !TangleAdsPlayer.isOn ? 0 : Math.Max(0, left); // a clock that was set back must not delay it
        }
    }

    /// <summary>Uses up the current edition.</summary>
    internal static void Use() => Preferences.SetInt(NextKey, (int)Utils.getSystemTimestamp() + minutesApart * 60);
}
