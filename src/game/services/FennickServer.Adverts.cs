namespace Grimsquad.Services;

/// <summary>Adverts for other games of the publisher and of its partners.</summary>
public sealed partial class FennickServer
{
    public sealed class AdFlagReq
    {
        public string channel = "", packagename = "";
    }

    public sealed class AdFlag
    {
        public float ratio;

        /// <summary>Whether any are shown.</summary>
        public bool flag;
        public List<AdInfo> partnerad = [], selfad = [];

        /// <summary>How often it is the partners' turn, in per cent.</summary>
        public float partner_ratio;
    }

    public sealed class AdInfo
    {
        public int index;
        public List<AdImg> filelist = [];
    }

    /// <summary>A picture by its address; the built-in publisher's is one of the game's own, with the id of a text behind a blank.</summary>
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
        Ask("adstatistics/index.php/Advertising/getAdTag", Json.Write(new AdFlagReq { channel = channel, packagename = PackageName }), 10, onGetResult, onFailed);

    /// <summary>Where a click on an advert leads: to the publisher, who counts it and leads on.</summary>
    public string GetLinkAdUrl(int index, bool isPartnerAd)
    {
        var request = new AdUrlReq { channel = channel, packagename = PackageName, appversion = appVersion, tag = isPartnerAd ? "partnerad" : "selfad", index = index };
        return $"{ServerAdd}adstatistics/index.php/Advertising/openadurl?data={System.Net.WebUtility.UrlEncode(Json.Write(request))}";
    }
}
