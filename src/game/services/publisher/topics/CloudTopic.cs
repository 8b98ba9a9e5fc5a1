namespace Grimsquad.Services;

/// <summary>Takes uploads and has no profile to give back, so that the device's own save counts.</summary>
internal sealed class CloudTopic : PublisherTopic
{
    private const string Download = Game + "Cloud/get";

    public override IReadOnlyList<string> paths => [Download, Game + "Cloud/update", Game + "Cloud/updateTag"];

    public override string Answer(string path, string data) => path == Download ? Refuse("No profile is kept here.") : """{"ret":0,"msg":""}""";
}
