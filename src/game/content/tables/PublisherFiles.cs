using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Checks the built-in publisher's files under assets/Publisher.</summary>
public sealed class PublisherFiles : ContentSubject
{
    internal override void Check(ContentFaults faults)
    {
        foreach (var story in Json.Read<List<FennickServer.Story>>(Resources.Load<string>("Publisher/news") ?? "[]"))
        {
            faults.CheckText(story.title);
            faults.CheckText(story.text);
            foreach (var command in DeeplinkCommand.Read(story.link))
            {
                if (command[1] != "" && !VantorSkills.SkillsDictionary.ContainsKey(command[1]))
                    faults.Add($"The story {story.title} leads to the card {command[1]}, which isn't there.");
            }
        }
        foreach (string refusal in (string[])["CODE_USED", "CODE_UNKNOWN", "CODE_OWN", "CODE_INVITED"])
            faults.CheckText(refusal);
        for (int i = 0; i < Achievements.Count; i++)
            faults.CheckText($"ACHIEVEMENT_{Achievements.RankOf(i)}");
    }
}
