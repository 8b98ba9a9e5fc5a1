namespace Grimsquad.Services;

/// <summary>Takes the game's reports and keeps none: they don't leave the program.</summary>
internal sealed class EventTopic : PublisherTopic
{
    public override IReadOnlyList<string> paths => [Game + "Event"];

    public override string Answer(string path, string data) => """{"ret":0,"msg":""}""";
}
