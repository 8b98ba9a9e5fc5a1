/*
 * Sends usage statistics to the publisher. A device record or an event record is filled here,
 * written as JSON and posted by the shared Track method to one address, where the record's cmd
 * tells the two kinds apart. An event comes with a single text parameter, and its type decides
 * which fields that text fills. Both records carry the player's id, which Awake sets, so calls
 * made earlier would send an empty one.
 */
using System.Runtime.InteropServices;

namespace Grimsquad.Services;

/// <summary>The publisher's events. Their names are sent as written.</summary>
public enum TrackEventType
{
    pointlogin, pointlogout, game_start, game_over, ad_offer, ad_start, ad_complete, store_opened, iap_transaction,
    enteractivity, finishactivity, get_reward, buy, buy_success, use, point, share_start, share_complete,
}

/// <summary>The publisher's statistics: one record for the device and one for each event. Lost records aren't repeated.</summary>
public sealed partial class FennickServer
{
    private const string TrackAction = "Event";
    private const int TrackTimeout = 10;

    /// <summary>The languages' names in the statistics.</summary>
    private static readonly Dictionary<string, string> LanguageNames = new()
    {
        ["en"] = "English", ["de"] = "German", ["fr"] = "French", ["es"] = "Spanish", ["it"] = "Italian", ["pt"] = "Portuguese",
        ["ru"] = "Russian", ["pl"] = "Polish", ["tr"] = "Turkish", ["ja"] = "Japanese", ["ko"] = "Korean",
    };

    /// <summary>
    /// Chinese is told apart by its script, so it is matched before the region is cut off.
    /// Otherwise the part before the hyphen is looked up: "pt-BR" becomes "pt" and then
    /// "Portuguese". A language without an entry is sent as its whole code.
    /// </summary>
    private static string languageName => LanguageName.Of(Launch.language)?.ShortName switch
    {
        "zhCN" => "ChineseSimplified",
        "zhHK" => "ChineseTraditional",
        _ => LanguageNames.GetValueOrDefault(Launch.language.Split('-')[0], Launch.language),
    };

    public void RegisterTrack(Action onFail) => Track(new RegisterTrackReq
    {
        userid = id,
        mobile = ErrorReporting.deviceModel,
        channel = channel,
        os = RuntimeInformation.OSDescription,
        oslanguage = languageName,
        appversion = appVersion,
    }, onFail);

    public void TrackEvent(TrackEventType cmd, string? param, Action? onFail = null) =>
        Track(TrackEventReq.Of(id, cmd, param ?? ""), onFail);

    /// <summary>
    /// The reply's text is ignored, so onFail runs only when the request itself fails.
    /// </summary>
    private void Track<T>(T record, Action? onFail) =>
        Http.inst.Load($"{ServerAdd}{game}/index.php/{TrackAction}",
            static _ => { }, () => onFail?.Invoke(), Json.Write(record), TrackTimeout);

    private sealed class RegisterTrackReq
    {
        public string cmd = "pointregister", userid = "", devicetype = "Desktop",
            mobile = "", address = "", channel = "", os = "", oslanguage = "",
            appid = "grimsquad", appversion = "";
    }

    internal sealed class TrackEventReq
    {
        public string cmd = "", userid = "", copyid = "", advid = "", productid = "", tournamentid = "", platform = "", desc = "";
        public bool flag;

        /// <summary>Fills the event's fields from the parameter.</summary>
        public static TrackEventReq Of(string userid, TrackEventType cmd, string param)
        {
            // Events without a case below, such as pointlogin or buy, send just their name and the
            // player's id; their parameter is dropped.
            var record = new TrackEventReq { cmd = cmd.ToString(), userid = userid };
            switch (cmd)
            {
                case TrackEventType.game_start:
                    record.copyid = param;
                    break;
                case TrackEventType.game_over:
                    // "12$true" gives copyid "12" and a true flag; "12" alone leaves the flag
                    // false.
                    string[] end = param.Split('$');
                    (record.copyid, record.flag) = (end[0], IsTrue(end, 1));
                    break;
                case TrackEventType.ad_offer or TrackEventType.ad_start or TrackEventType.ad_complete:
                    record.advid = param;
                    break;
                case TrackEventType.store_opened or TrackEventType.iap_transaction:
                    record.productid = param;
                    break;
                case TrackEventType.enteractivity or TrackEventType.finishactivity:
                    record.tournamentid = param;
                    break;
                case TrackEventType.share_start or TrackEventType.share_complete:
                    // "level_mail_true" gives desc "level", platform "mail" and a true flag. An
                    // underscore within a part would shift the ones after it.
                    string[] share = param.Split('_');
                    (record.desc, record.platform) = (share[0], share.ElementAtOrDefault(1) ?? "");
                    // A share_start keeps the flag false, even if a third part is given.
                    record.flag = cmd == TrackEventType.share_complete && IsTrue(share, 2);
                    break;
            }
            return record;
        }

        /// <summary>
        /// A missing or unreadable part counts as false, since TryParse accepts null.
        /// </summary>
        private static bool IsTrue(string[] parts, int index) => bool.TryParse(parts.ElementAtOrDefault(index), out bool flag) && flag;
    }
}
