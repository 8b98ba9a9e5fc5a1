using System.Net;

namespace Grimsquad.Services;

/// <summary>Advertises what there is in the game itself, by Publisher/adverts.json. A click leads to a place of the menu.</summary>
internal sealed class AdvertTopic : PublisherTopic
{
    private const string Tag = "adstatistics/index.php/Advertising/getAdTag", Click = "adstatistics/index.php/Advertising/openadurl", Data = "data=";

    private readonly Lazy<List<Advert>> _adverts = new(static () => Read<Advert>("adverts"));

    public override IReadOnlyList<string> paths => [Tag, Click];

    public override string Answer(string path, string data) => path == Tag
        ? Json.Write(new FennickServer.AdFlag { flag = true, selfad = [.. _adverts.Value.Index().Where(static each => !each.Item.isForEvents || GameData.Instance.AreEventsUnlocked()).Select(Show)] })
        : _adverts.Value[Json.Read<FennickServer.AdUrlReq>(WebUtility.UrlDecode(data[Data.Length..])).index].link;

    private static FennickServer.AdInfo Show((int index, Advert advert) each) =>
        new() { index = each.index, filelist = [new() { ad_img_url = $"{each.advert.img} {each.advert.text}" }] };

    /// <summary>The picture is one of the game's own, the text an id, and the link such as stories have.</summary>
    private sealed class Advert
    {
        public string img = "", text = "", link = "";

        /// <summary>It leads nowhere before the live events are open.</summary>
        public bool isForEvents = false;
    }
}
