using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows who fights in a mission: the leader, and the squad-mates who come along.</summary>
public static class SquadLine
{
    private const float FaceSize = 60, Gap = 12;

    /// <summary>Adds the whole squad of a mission at the end of a column.</summary>
    /// <param name="width">The width of each fighter.</param>
    public static void AddSquadLine(this SceneObject column, int mission, float width)
    {
        var mates = FindMates(mission);
        SceneObject squad = null!;
        squad = column.AddLine(Place.TopLeft(0, 0), Gap, line =>
        {
            AddGroup(line, "SQUAD_LEADS", fighters => fighters.AddFighter(GameData.Instance.loadout.character, width));
            if (mates.Count > 0)
                AddGroup(line, "SQUAD_COMES", fighters => fighters.AddMates(mates, width, replaced: () =>
                {
                    SceneObject.Destroy(squad);
                    column.AddSquadLine(mission, width);
                }));
        });
    }

    /// <summary>
    /// Adds the mates who come along to a line or column. A click replaces a mate by the next one who waits, or explains that there is
    /// nobody.
    /// </summary>
    public static void AddMates(this SceneObject parent, List<Skill?> mates, float width, Action replaced)
    {
        bool othersWait = DoOthersWait(mates);
        for (int i = 0; i < mates.Count; i++)
        {
            int index = i;
            var fighter = parent.AddFighter(mates[i], width);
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
                Roster.Replace(index, mates.Count);
                replaced();
            });
        }
    }

    /// <summary>Whether the player has more characters who can come along.</summary>
    public static bool DoOthersWait(List<Skill?> mates) => Roster.FindOwn().Count() > mates.Count;

    /// <summary>Returns the mates who come along in a mission. Guests are null, since they are only drawn there.</summary>
    public static List<Skill?> FindMates(int mission)
    {
        int count = Roster.CountIn(mission, GameData.Instance.GetRelief(mission));
        List<Skill?> mates = [.. Roster.FindOwn().Take(count)];
        while (mates.Count < count)
            mates.Add(null);
        return mates;
    }

    /// <summary>Adds the face and the name of a fighter; null is a guest.</summary>
    private static SceneObject AddFighter(this SceneObject parent, Skill? who, float width) =>
        parent.AddRect("Fighter", Place.TopLeft(0, 0, width, FaceSize), fighter =>
    {
        var face = Place.TopLeft(0, 0, FaceSize, FaceSize);
        if (who != null)
            fighter.AddPortrait(Pictures.Of(who), face);
        else
            fighter.AddBox(face, Look.Face, 8).sceneObject.AddIcon(Icons.Squad.line, Place.Center(0, 0, 36, 36), Look.Soft);
        fighter.AddText(who?.GetName() ?? Localizer.text("SQUAD_GUEST"), Lettering.StrongBody,
            Place.Left(FaceSize + 12, 0, width - FaceSize - 12, 40));
    });

    private static void AddGroup(SceneObject line, string captionId, Action<SceneObject> build)
    {
        var group = line.AddColumn(Place.Left(0, 0), 0).sceneObject;
        group.AddText(Localizer.text(captionId), Lettering.StrongSmall, color: Look.Soft);
        group.AddLine(Place.TopLeft(0, 0), Gap, build);
    }
}
