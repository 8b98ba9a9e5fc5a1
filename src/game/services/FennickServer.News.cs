namespace Grimsquad.Services;

/// <summary>What the publisher has to tell.</summary>
public sealed partial class FennickServer
{
    public sealed class GetNewsRet
    {
        public int ret;
        public string msg = "";
        public List<Story> data = [];
    }

    /// <summary>
    /// A story. Title and text are ids of texts, or texts themselves. The picture is an address with its digest, or one of the game's own,
    /// and the link leads to a page, or to a panel of the menu.
    /// </summary>
    public sealed class Story
    {
        public string title = "", text = "", img = "", md5 = "", link = "";

        /// <summary>When it came out, in Unix seconds.</summary>
        public long time;
    }

    /// <summary>Asks for the latest stories, the newest first.</summary>
    public void GetNews(Action<GetNewsRet>? onGetResult, Action? onFailed) =>
        Post("News/getnews", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);
}
