/*
 * Runs the whole game against a LoopbackPublisher and checks which events reach it. The publisher
 * is created before Start, and consent is given afterwards, which triggers the pointregister
 * event. Requests arrive while frames run, so the tests wait with RunUntil before they look at the
 * contents.
 */
namespace Grimsquad.Tests.Services;

public sealed class TrackingTests : WholeGameFixture
{
    [Fact]
    public void MissionsAreReportedToThePublisherOnlyWithConsent()
    {
        using var publisher = new LoopbackPublisher(folder);
        Start();
        AnalyzeManager.inst!.OnBegin("city1");
        game.EditPlayer().GDPRAnalyticsAndSupportConsent = true;
        AnalyzeManager.inst!.OnFailed("city2", "dead");
        AnalyzeManager.inst!.OnSharedSuccess("menu", "chat");
        AnalyzeManager.inst!.OnAdPlay("Revive");

        string[] Events() => EventsOf(publisher);
        // Five things happen but four events come: OnBegin precedes consent and is dropped, while
        // consent itself adds pointregister.
        RunUntil(() => Events().Length == 4);
        Assert.Contains(Events(), static data => data.Contains("pointregister"));
        Assert.Contains(Events(), static data => data.Contains("\"cmd\":\"game_over\"")
            && data.Contains("\"copyid\":\"city2\"") && data.Contains("\"flag\":false"));
        Assert.Contains(Events(),
            static data => data.Contains("\"desc\":\"menu\"") && data.Contains("\"platform\":\"chat\"") && data.Contains("\"flag\":true"));
        Assert.Contains(Events(), static data => data.Contains("\"advid\":\"Revive\""));
    }

    [Fact]
    public void ThePublisherLearnsOfTheStartAndTheEndOfARun()
    {
        using var publisher = new LoopbackPublisher(folder);
        Start();
        game.EditPlayer().GDPRAnalyticsAndSupportConsent = true;
        RunUntil(() => EventsOf(publisher).Length == 1);
        Assert.Contains("pointregister", EventsOf(publisher)[0]);
        World.End();
        // Ending the world only queues the logout, so the requests must be finished before the
        // list is read.
        Http.Finish();
        Assert.Contains(EventsOf(publisher), static data => data.Contains("\"cmd\":\"pointlogout\""));
    }

    /// <summary>
    /// Takes a snapshot of the event requests alone; call it again to see later ones.
    /// </summary>
    private static string[] EventsOf(LoopbackPublisher publisher) =>
        [.. publisher.requests.Where(static request => request.path.EndsWith("index.php/Event")).Select(static request => request.data)];
}
