using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Shows on losing screens what has ended the fight: who has killed the player, or which objective has failed.</summary>
internal static class DefeatReason
{
    private const float Side = 232;

    /// <summary>Adds the card to the right of a column's plate, if there is anything to tell.</summary>
    public static void Add(SceneObject plate)
    {
        if (Scenes.Find<LastMoments>()?.killer is { } killer)
            AddCard("KILLED_BY", card => card.AddIcon(Pictures.Of(killer.id, killer.isGiant), Place.AlongTop(0, 0)).Grow(), killer.name);
        else if (MissionController.Instance?.FindFailed() is { } objective)
            AddCard("FAILED", static card => card.AddIcon(Icons.Close.line, Place.Top(0, 0, 52, 52), Look.Brick),
                objective.LocalizedObjectiveName);

        void AddCard(string titleId, Action<SceneObject> addPicture, string reason)
        {
            var card = plate.AddBox(Place.TopRight(-Side - 24, 0, Side, Side), Look.Wall, 12).sceneObject.StandAside();
            card.StackUp(4, new Padding(12)).alignment = new Vector2(0.5f);
            addPicture(card);
            card.AddText(Localizer.text(titleId), Lettering.Small, Place.AlongTop(0, 0), Look.Soft);
            card.AddParagraph(reason, Lettering.StrongSmall, color: Look.Bone).align = TextAlign.Center;
        }
    }
}
