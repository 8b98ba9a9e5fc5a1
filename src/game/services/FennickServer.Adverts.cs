namespace Grimsquad.Services;

/// <summary>Adverts for other games of the publisher and its partners, for <see cref="LinkAds"/>.</summary>
public sealed partial class FennickServer
{
    [ExternalOnly]
    public sealed class AdFlagReq
    {
        public string channel = "", packagename = "";
    }

    [ExternalOnly]
    public sealed class AdFlag
    {
        public float ratio;

        /// <summary>Whether adverts are shown.</summary>
        public bool flag;
        public List<AdInfo> partnerad = [], selfad = [];

        /// <summary>The share of partners' adverts, in per cent.</summary>
        public float partner_ratio;
    }

    [ExternalOnly]
    public sealed class AdInfo
    {
        public int index;
        public List<AdImg> filelist = [];
    }

    /// <summary>A picture by its address.</summary>
    [ExternalOnly]
    public sealed class AdImg
    {
        public string ad_img_url = "", md5 = "";
    }

    [ExternalOnly]
    public sealed class AdUrlReq
    {
        public string channel = "", packagename = "", devicetype = "Desktop", appversion = "", tag = "";
        public int index;
    }

    [ExternalOnly]
    public void GetLinkAdTag(Action<AdFlag> onGetResult, Action onFailed) =>
        Ask("adstatistics/index.php/Advertising/getAdTag", Json.Write(new AdFlagReq { channel = channel, packagename = PackageName }), 10,
            onGetResult, onFailed);

    /// <summary>The address that a click on an advert opens. The publisher counts the click and forwards it.</summary>
    [ExternalOnly]
    public string GetLinkAdUrl(int index, bool isPartnerAd)
    {
        string tag = isPartnerAd ? "partnerad" : "selfad";
        var request = new AdUrlReq { channel = channel, packagename = PackageName, appversion = appVersion, tag = tag, index = index };
        return $"{ServerAdd}adstatistics/index.php/Advertising/openadurl?data={System.Net.WebUtility.UrlEncode(Json.Write(request))}";
    }
}
