using System.Globalization;

namespace Grimsquad.Content;

/// <summary>Keeps the shop's waiting times for the built-in publisher.</summary>
internal sealed class ShopTimesTopic : PublisherTopic
{
    /// <summary>Seconds until the shop's cards change.</summary>
    public const int CardSeconds = 4 * 3600;

    /// <summary>Videos for gems per day.</summary>
    public const int GemFilms = 5;

    private const string Times = Game + "Shop/flushshop", NewCards = Game + "Shop/flushcardswithgem", GemFilm = Game + "Shop/viewgemad";
    private const string Cards = "shop_cards", Gems = "shop_gems", GemFilmsKey = "Publisher.GemFilms";

    private static GameData game => GameData.Instance;

    /// <summary>Resets a day after the first video.</summary>
    public static int gemFilmsSeen => Left(Gems) > 0 ? Preferences.GetInt(GemFilmsKey) : 0;

    public override IReadOnlyList<string> paths => [Times, NewCards, GemFilm];

    public override string Answer(string path, string data) => path switch
    {
        NewCards => Json.Write(new FennickServer.ShopCardsRet { data = new() { cd = Text(Begin(Cards)) } }),
        GemFilm => CountFilm(),
        _ => Answer(Json.Read<FennickServer.RefreshShopTimeReq>(data)),
    };

    private static string Answer(FennickServer.RefreshShopTimeReq request)
    {
        // Each free chest has its own waiting time, kept in the profile.
        if (request.tag == "shop_chests" && GameData.FindLoaded() != null)
            return Json.Write(new FennickServer.RefreshShopTimeRet { data = Text(game.IsFreeChestAvailable() ? 0
                : (int)game.GetClosestFreeChestInSeconds()) });
        if (SecondsOf(request.tag) == 0)
            return Refuse($"Nothing is known of \"{request.tag}\".");

        // The day for gem videos starts with the first video.
        int left = request.flush && request.tag != Gems ? Begin(request.tag)
            : request.tag == Gems && gemFilmsSeen < GemFilms ? 0 : Left(request.tag);
        return Json.Write(new FennickServer.RefreshShopTimeRet { data = Text(left) });
    }

    private static string CountFilm()
    {
        int seen = gemFilmsSeen;
        if (seen >= GemFilms)
            return Refuse("These were all for today.");
        if (seen == 0)
            Begin(Gems);
        Preferences.SetInt(GemFilmsKey, seen + 1);
        return Json.Write(new FennickServer.WatchedGemAdRet { data = new() { curadcount = seen + 1 } });
    }

    private static int SecondsOf(string tag) => tag switch { Cards => CardSeconds, "shop_coins" or Gems => Utils.DAY_IN_SECONDS, _ => 0 };

    private static int now => (int)Utils.deviceSeconds;

    private static string KeyOf(string tag) => $"Publisher.Taken.{tag}";

    private static int Begin(string tag)
    {
        Preferences.SetInt(KeyOf(tag), now);
        Preferences.Save(); // the profile with the reward is already saved
        return SecondsOf(tag);
    }

    /// <summary>Seconds left to wait. If a wrong clock has left a time in the future, the wait begins now.</summary>
    private static int Left(string tag)
    {
        int taken = Preferences.GetInt(KeyOf(tag));
        return taken > now ? Begin(tag) : Math.Max(0, taken + SecondsOf(tag) - now);
    }

    private static string Text(int seconds) => seconds.ToString(CultureInfo.InvariantCulture);
}
