using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>Tells players who have lost a mission what makes the next try easier.</summary>
public static class ReliefNote
{
    /// <summary>Adds the note at the end of a column, if the mission was lost.</summary>
    /// <param name="mission">The mission's number, which decides how many squad-mates there are.</param>
    public static void AddRelief(this SceneObject column, Relief relief, int mission)
    {
        if (relief.losses == 0)
            return;
        string text = Localizer.text(relief.bringsHelp ? "RELIEF_HELP" : "RELIEF_CROWD");
        if (SquadMates.CountIn(mission, relief) > SquadMates.CountIn(mission, default))
            text = Localizer.Join(text, Localizer.text("RELIEF_MATE"));
        column.AddParagraph(text, Lettering.StrongBody, color: Look.Mint);
    }
}
