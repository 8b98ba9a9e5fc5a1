namespace Grimsquad.Services;

/// <summary>Adverts for other games of the publisher and its partners.</summary>
public sealed partial class FennickServer
{
    public sealed class AdFlagReq
    {
        public string channel = "", packagename = "";
    }

    public sealed class AdFlag
    {
        [ExternalOnly] public float ratio;

        /// <summary>Whether adverts are shown.</summary>
        public bool flag;
        public List<AdInfo> partnerad = [], selfad = [];

        /// <summary>The share of partners' adverts, in per cent.</summary>
        public float partner_ratio;
    }

    public sealed class AdInfo
    {
        public int index;
        public List<AdImg> filelist = [];
    }

    /// <summary>
    /// A picture by its address. The built-in publisher names one of the game's own pictures and, after a space, a text's id.
    /// </summary>
    public sealed class AdImg
    {
        public string ad_img_url = "", md5 = "";
    }

    public sealed class AdUrlReq
    {
        public string channel = "", packagename = "", devicetype = "Desktop", appversion = "", tag = "";
        public int index;
    }

    public void GetLinkAdTag(Action<AdFlag> onGetResult, Action onFailed) =>
        Ask("adstatistics/index.php/Advertising/getAdTag", Json.Write(new AdFlagReq { channel = channel, packagename = PackageName }), 10,
            onGetResult, onFailed);

    /// <summary>The address that a click on an advert opens. The publisher counts the click and forwards it.</summary>
    public string GetLinkAdUrl(int index, bool isPartnerAd)
    {
        string tag = isPartnerAd ? "partnerad" : "selfad";
        var request = new AdUrlReq { channel = channel, packagename = PackageName, appversion = appVersion, tag = tag, index = index };
        return $"{ServerAdd}adstatistics/index.php/Advertising/openadurl?data={System.Net.WebUtility.UrlEncode(Json.Write(request))}";
    }
}
