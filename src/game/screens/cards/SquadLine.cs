using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows who fights in a mission: the leader, and the squad-mates who come along.</summary>
public static class SquadLine
{
    public const float Height = 90, FaceSize = 60;

    private const float Gap = 12;

    /// <summary>Adds the whole squad of a mission in a row.</summary>
    public static void AddSquadLine(this SceneObject panel, Place place, int mission)
    {
        var line = panel.AddRect("Squad", place);
        float width = (place.size.X - 2 * Gap) / 3;
        AddCaption(line, "SQUAD_LEADS", 0);
        line.AddFighter(GameData.Instance.loadout.character, Place.TopLeft(0, Height - FaceSize, width, FaceSize));
        var mates = FindMates(mission);
        if (mates.Count > 0)
            AddCaption(line, "SQUAD_COMES", width + Gap);
        line.AddMates(mates, i => Place.TopLeft((i + 1) * (width + Gap), Height - FaceSize, width, FaceSize), replaced: () =>
        {
            SceneObject.Destroy(line);
            panel.AddSquadLine(place, mission);
        });
    }

    /// <summary>
    /// Adds the mates who come along. A click replaces a mate by the next one who waits, or explains that there is nobody.
    /// </summary>
    public static void AddMates(this SceneObject parent, List<Skill?> mates, Func<int, Place> placeOf, Action replaced)
    {
        bool othersWait = DoOthersWait(mates);
        for (int i = 0; i < mates.Count; i++)
        {
            int index = i;
            var fighter = parent.AddFighter(mates[i], placeOf(i));
            fighter.Add<TouchArea>(); // the name can be clicked, too
            if (othersWait)
            {
                fighter.AddBox(Place.TopLeft(FaceSize - 24, FaceSize - 24, 28, 28), Look.Bone, 8).sceneObject
                    .AddIcon(Icons.Change.line, Place.Center(0, 0, 22, 22), Look.Ink);
            }
            fighter.MakeButton(() =>
            {
                if (!othersWait)
                {
                    Toast.Refuse(Localizer.text("SQUAD_NO_OTHERS"), seconds: 5);
                    return;
                }
                SquadMates.Replace(index, mates.Count);
                replaced();
            });
        }
    }

    /// <summary>Whether the player has more characters who can come along.</summary>
    public static bool DoOthersWait(List<Skill?> mates) => SquadMates.FindOwn().Count() > mates.Count;

    /// <summary>Returns the mates who come along in a mission. Guests are null, since they are only drawn there.</summary>
    public static List<Skill?> FindMates(int mission)
    {
        int count = SquadMates.CountIn(mission);
        List<Skill?> mates = [.. SquadMates.FindOwn().Take(count)];
        while (mates.Count < count)
            mates.Add(null);
        return mates;
    }

    /// <summary>Adds the face and the name of a fighter; null is a guest.</summary>
    public static SceneObject AddFighter(this SceneObject parent, Skill? who, Place place) => parent.AddRect("Fighter", place, fighter =>
    {
        var face = Place.TopLeft(0, 0, FaceSize, FaceSize);
        if (who != null)
            fighter.AddPortrait(Pictures.Of(who), face);
        else
            fighter.AddBox(face, Look.Face, 8).sceneObject.AddIcon(Icons.Squad.line, Place.Center(0, 0, 36, 36), Look.Soft);
        fighter.AddText(who?.GetName() ?? Localizer.text("SQUAD_GUEST"), Lettering.StrongBody,
            Place.Left(FaceSize + 12, 0, place.size.X - FaceSize - 12, 40)).level = TextLevel.Middle;
    });

    private static void AddCaption(SceneObject line, string id, float left) =>
        line.AddText(Localizer.text(id), Lettering.StrongSmall, Place.TopLeft(left, 10), Look.Soft);
}
