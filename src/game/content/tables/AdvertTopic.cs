using System.Net;

namespace Grimsquad.Content;

/// <summary>Advertises parts of the game itself, listed in Publisher/adverts.json. A click opens a place in the menu.</summary>
internal sealed class AdvertTopic : PublisherTopic
{
    private const string Tag = "adstatistics/index.php/Advertising/getAdTag",
        Click = "adstatistics/index.php/Advertising/openadurl", Data = "data=";

    private readonly Lazy<List<Advert>> _adverts = new(static () => Read<Advert>("adverts"));

    public override IReadOnlyList<string> paths => [Tag, Click];

    public override string Answer(string path, string data) => path == Tag
        ? Json.Write(new FennickServer.AdFlag
        {
            flag = true,
            selfad = [.. _adverts.Value.Index()
                .Where(static each => !each.Item.isForEvents || GameData.Instance.AreEventsUnlocked()).Select(Show)],
        })
        : _adverts.Value[Json.Read<FennickServer.AdUrlReq>(WebUtility.UrlDecode(data[Data.Length..])).index].link;

    private static FennickServer.AdInfo Show((int index, Advert advert) each) =>
        new() { index = each.index, filelist = [new() { ad_img_url = $"{each.advert.img} {each.advert.text}" }] };

    /// <summary>An advert: one of the game's pictures, a text's id, and a link like those of stories.</summary>
    private sealed class Advert
    {
        public string img = "", text = "", link = "";

        /// <summary>Whether it is shown only after live events are unlocked.</summary>
        public bool isForEvents = false;
    }
}
