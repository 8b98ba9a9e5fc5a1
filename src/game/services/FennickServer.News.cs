namespace Grimsquad.Services;

/// <summary>The publisher's news.</summary>
public sealed partial class FennickServer
{
    public sealed class GetNewsRet
    {
        public int ret;
        public string msg = "";
        public List<Story> data = [];
    }

    /// <summary>
    /// A story. Its title and text are texts or their ids. The picture is an address with its checksum, or one of the game's pictures. The
    /// link opens a page or a panel of the menu.
    /// </summary>
    public sealed class Story
    {
        public string title = "", text = "", img = "", md5 = "", link = "";

        /// <summary>The time of publication in Unix seconds.</summary>
        public long time;
    }

    /// <summary>Asks for the latest stories, newest first.</summary>
    public void GetNews(Action<GetNewsRet>? onGetResult, Action? onFailed) =>
        Post("News/getnews", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);
}
