/*
 * Answers news requests with up to three stories, newest first, chosen by the device's clock
 * alone, so nothing has to be stored.
 */
namespace Grimsquad.Services;

/// <summary>Publishes the stories in Publisher/news.json in turn, a new one every third day.</summary>
internal sealed class NewsTopic : PublisherTopic
{
    private const int Shown = 3;

    private static readonly TimeSpan Turn = TimeSpan.FromDays(3);

    private readonly Lazy<List<FennickServer.Story>> _stories = new(static () => Read<FennickServer.Story>("news"));

    public override IReadOnlyList<string> paths => [Game + "News/getnews"];

    public override string Answer(string path, string data)
    {
        // Counts whole three-day spans since the start of year 1.
        long turn = Utils.deviceClock().Ticks / Turn.Ticks;
        var stories = _stories.Value;
        return Json.Write(new FennickServer.GetNewsRet { data = [.. Enumerable.Range(0, Math.Min(Shown, stories.Count)).Select(Tell)] });

        FennickServer.Story Tell(int back)
        {
            // With 7 stories, turn 100 shows indexes 2, 1 and 0. An empty list never gets here, as
            // the range is then empty.
            var story = stories[(int)((turn - back) % stories.Count)];
            return new()
            {
                title = story.title, text = story.text, img = story.img, link = story.link,
                time = new DateTimeOffset((turn - back) * Turn.Ticks, TimeSpan.Zero).ToUnixTimeSeconds(),
            };
        }
    }
}
