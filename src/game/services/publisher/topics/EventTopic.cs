namespace Grimsquad.Services;

/// <summary>Accepts the game's reports without storing them.</summary>
internal sealed class EventTopic : PublisherTopic
{
    public override IReadOnlyList<string> paths => [Game + "Event"];

    public override string Answer(string path, string data) => """{"ret":0,"msg":""}""";
}
