/*
 * Runs films on command and reports which purposes have one loaded, both through AdsManager.inst,
 * which is null until the manager awakes.
 */
namespace Grimsquad.Services;

/// <summary>Commands for films.</summary>
internal sealed class FilmCommands : CommandSet
{
    public override Command[] commands =>
    [
        new("showRewardVideo", "Shows a film that gives nothing", [], Show),
        new("showInterstitialVideo", "Shows a film that gives nothing", [], Show) { isHidden = true },
        new("rewardedVideoStats", "Which films are ready", [], static _ =>
            AdsManager.inst is { } films ? string.Join(", ",
            AdsConfig.Places.Select(pos => $"{AdsConfig.NameOf(pos)} {(films.IsAdsReady(pos) ? "ready" : "missing")}"))
            : "There are no films yet"),
    ];

    private static string Show(string args)
    {
        if (AdsManager.inst is not { } films)
            throw new CommandFault("There are no films yet.");
        // PlayAds calls onNoAds before it returns if nothing is loaded, so the flag is settled
        // when it is read below. Without onAdFinished, the film counts as unrewarded.
        bool isShown = true;
        films.PlayAds(AdsPos.Pause, onNoAds: () => isShown = false);
        return isShown ? "The film runs" : throw new CommandFault("No film is ready.");
    }
}
