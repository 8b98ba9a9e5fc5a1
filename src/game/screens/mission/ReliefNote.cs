using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>Tells players who have lost a mission what makes the next try easier.</summary>
public static class ReliefNote
{
    /// <summary>Adds the note at the end of a column, if the current mission was lost before.</summary>
    public static void AddRelief(this SceneObject column)
    {
        var game = GameData.Instance;
        if (game.relief.losses > 0)
            column.AddParagraph(Write(game.relief, game.run.number), Lettering.StrongBody, color: Look.Mint);
    }

    /// <param name="mission">The mission's number, which decides how many squad-mates there are.</param>
    public static string Write(Relief relief, int mission)
    {
        string text = Localizer.text(relief.bringsHelp ? "RELIEF_HELP" : "RELIEF_CROWD");
        return Roster.CountIn(mission, relief) > Roster.CountIn(mission, default)
            ? Localizer.Join(text, Localizer.text("RELIEF_MATE")) : text;
    }
}
