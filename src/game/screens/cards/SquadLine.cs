using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows who fights in a mission: the leader, and the squad-mates who come along.</summary>
public static class SquadLine
{
    private const float FaceSize = 60, Gap = 12;

    /// <summary>The height of a fighter with a note of two lines.</summary>
    private const float NotedHeight = 84;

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
                AddGroup(line, "SQUAD_COMES", fighters => fighters.AddMates(mates, width, hasNotes: false, replaced: () =>
                {
                    SceneObject.Destroy(squad);
                    column.AddSquadLine(mission, width);
                }));
        });
    }

    /// <summary>
    /// Adds the mates who come along to a line or column. A click shows who can come instead, or explains that there is nobody.
    /// </summary>
    /// <param name="hasNotes">Whether to say below each name what the mate's gun does, or what a volunteer is.</param>
    public static void AddMates(this SceneObject parent, List<Skill?> mates, float width, bool hasNotes, Action replaced)
    {
        bool othersWait = DoOthersWait(mates);
        foreach (var mate in mates)
        {
            string note = !hasNotes ? "" : mate != null ? TellGun(mate) : Localizer.text("SQUAD_GUEST_NOTE");
            var fighter = parent.AddFighter(mate, width, note);
            fighter.Add<TouchArea>(); // the name can be clicked, too
            if (othersWait)
            {
                fighter.AddBox(Place.TopLeft(FaceSize - 24, FaceSize - 24, 28, 28), Look.Bone, 8).sceneObject
                    .AddIcon(Icons.Change.line, Place.Center(0, 0, 22, 22), Look.Ink);
            }
            var button = fighter.MakeButton(() =>
            {
                if (othersWait)
                    MateChoice.Show(mate!, [.. Roster.FindOwn().Except(mates.OfType<Skill>())], replaced);
                else
                    Toast.Refuse(Localizer.text("SQUAD_NO_OTHERS"), seconds: 5);
            });
            fighter.Add<RowFace>(face => (face.control, face.plain, face.lit) = (button, Look.Face.WithAlpha(0), Look.Face.WithAlpha(0.5f)));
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

    /// <summary>Says in a few words what a character's gun does in the hands of a mate.</summary>
    public static string TellGun(Skill mate) => Localizer.text($"SKILL_{mate.Id}_MATE");

    /// <summary>Adds the face and the name of a fighter, and a note on him; null is a guest.</summary>
    private static SceneObject AddFighter(this SceneObject parent, Skill? who, float width, string note = "") =>
        parent.AddRect("Fighter", Place.TopLeft(0, 0, width, note == "" ? FaceSize : NotedHeight), fighter =>
    {
        var face = Place.TopLeft(0, 0, FaceSize, FaceSize);
        if (who != null)
            fighter.AddPortrait(Pictures.Of(who), face);
        else
            fighter.AddBox(face, Look.Face, 8).sceneObject.AddIcon(Icons.Squad.line, Place.Center(0, 0, 36, 36), Look.Soft);
        float left = FaceSize + 12;
        string name = who?.GetName() ?? Localizer.text("SQUAD_GUEST");
        if (note == "")
        {
            fighter.AddText(name, Lettering.StrongBody, Place.Left(left, 0, width - left, 40));
            return;
        }
        fighter.AddText(name, Lettering.StrongBody, Place.TopLeft(left, 0, width - left, 30));
        fighter.AddParagraph(note, Lettering.Small, Place.TopLeft(left, 32, width - left, NotedHeight - 32));
    });

    private static void AddGroup(SceneObject line, string captionId, Action<SceneObject> build)
    {
        var group = line.AddColumn(Place.Left(0, 0), 0).sceneObject;
        group.AddText(Localizer.text(captionId), Lettering.StrongSmall, color: Look.Soft);
        group.AddLine(Place.TopLeft(0, 0), Gap, build);
    }
}
