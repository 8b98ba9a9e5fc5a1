using System.Text.RegularExpressions;

namespace Grimsquad.Content;

/// <summary>The values of assets/settings.json. Each needs code that reads it, and texts that it names have to exist.</summary>
public sealed partial class ShippedSettings : ContentSubject
{
    internal override void Check(ContentFaults faults)
    {
        string text = Resources.Load<string>("settings.json") ?? "{}";
        foreach (var (group, name) in Overrides.GetUnread(text))
            faults.Add($"Nothing reads {group}/{name} of assets/settings.json. Is it misspelt?");
        foreach (Match id in TextId().Matches(text))
            faults.CheckText(id.Groups[1].Value);
    }

    [GeneratedRegex("\"([A-Z]+(?:_[A-Z]+)+)\"")]
    private static partial Regex TextId();
}
