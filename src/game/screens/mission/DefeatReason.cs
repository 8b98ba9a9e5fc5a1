using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Shows on losing screens what has ended the fight: who has killed the player, or which objective has failed.</summary>
internal static class DefeatReason
{
    private const float Side = 232, Picture = 148, Room = Side - 24;

    /// <summary>Adds the card to the right of a column's plate, if there is anything to tell.</summary>
    public static void Add(SceneObject column, float width)
    {
        if (Scenes.Find<LastMoments>()?.killer is { } killer)
        {
            var card = AddCard("KILLED_BY", 178);
            card.AddRect<Image>("Picture", Place.Top(0, 8, Picture, Picture),
                picture => (picture.sprite, picture.takesPointer) = (Pictures.Of(killer.id), false));
            var name = card.AddText(killer.name, Lettering.StrongBody, Place.Top(0, 208, Room));
            (name.align, name.minSize) = (TextAlign.Center, 16);
        }
        else if (MissionController.Instance?.FindFailed() is { } objective)
        {
            var card = AddCard("FAILED", 92);
            card.AddIcon(Icons.Close.line, Place.Top(0, 20, 52, 52), Look.Brick);
            card.AddParagraph(objective.LocalizedObjectiveName, Lettering.StrongSmall, Place.Top(0, 114, Room, 106), Look.Bone).align =
                TextAlign.Center;
        }

        SceneObject AddCard(string titleId, float title)
        {
            var card = column.AddBox(Place.TopLeft(width + 24, 200, Side, Side), Look.Wall, 12).sceneObject;
            card.AddText(Localizer.text(titleId), Lettering.Small, Place.Top(0, title, Room), Look.Soft).align = TextAlign.Center;
            return card;
        }
    }
}
