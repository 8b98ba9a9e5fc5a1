namespace Grimsquad.Services;

/// <summary>Accepts uploads but returns no profile, so that the local save is used.</summary>
internal sealed class CloudTopic : PublisherTopic
{
    private const string Download = Game + "Cloud/get";

    public override IReadOnlyList<string> paths => [Download, Game + "Cloud/update", Game + "Cloud/updateTag"];

    public override string Answer(string path, string data) =>
        path == Download ? Refuse("No profile is kept here.") : """{"ret":0,"msg":""}""";
}
