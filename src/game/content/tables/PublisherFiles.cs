using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Checks the built-in publisher's texts.</summary>
public sealed class PublisherFiles : ContentSubject
{
    internal override void Check(ContentFaults faults)
    {
        foreach (string refusal in (string[])["CODE_USED", "CODE_UNKNOWN", "CODE_OWN", "CODE_INVITED"])
            faults.CheckText(refusal);
        for (int i = 0; i < Achievements.Count; i++)
            faults.CheckText($"ACHIEVEMENT_{Achievements.RankOf(i)}");
    }
}
