using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Small scenes that illustrate the hints in a mission's popup, with the enemy that the map announces. Hints on one kind of enemy have
/// theirs in its file. Hints without a scene of their own show all of the mission's enemies.
/// </summary>
internal static class HintPictures
{
    private static readonly CameraShot Street = new(225, 34, 6.4f, new Vector3(0, 0.7f, 0));

    /// <summary>Shows the character whom the hint recommends, or else the selected leader.</summary>
    public static Sprite Get(string hint, Mission mission, MissionFoe foe, int width, int height) =>
        Studio.Photograph(width * 2, height * 2, Street, root =>
        {
            var local = mission.preferedCharacter;
            var scene = new HintScene(root, hint == $"HINT_{local}" ? local : GameData.Instance.Player.selectedCharacterId);
            if (Array.Find(Bestiary.All, kind => kind.hint == hint) is { } kind)
                kind.ShowHint(scene, foe.id);
            else
                Show(hint, scene, mission, foe);
        });

    private static void Show(string hint, HintScene scene, Mission mission, MissionFoe foe)
    {
        switch (hint)
        {
            case MissionFoe.GiantsHint:
                scene.AddLeader(-2.8f, -0.6f, 85);
                scene.AddGiant(foe.id, 265, 2.2f, 0.4f);
                scene.AddDead(EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, (0.4f, -1.4f), (0.9f, 1.8f));
                break;
            case "HINT_CRATES":
                scene.AddLeader(-3, -0.2f, 90);
                scene.AddCrate(1.8f, 0.3f);
                scene.AddDead(foe.id, 270, (0.2f, -0.9f), (3.4f, 1), (2.8f, -1.4f));
                break;
            case "HINT_RELOAD":
                scene.AddLeader(-2.2f, 0, 60);
                scene.AddDead(foe.id, 265, (3.2f, 1.2f), (3.8f, 0), (3.4f, -1.4f), (4.6f, -0.7f));
                break;
            default:
                scene.AddLeader(-0.4f, 0.6f, 100);
                EnemyIds[] kinds =
                    [.. mission.EasyModeWeights.Where(static entry => entry.Weight > 0).Select(static entry => entry.EnemyId)];
                (float right, float back)[] places = [(2.6f, -0.9f), (-2.8f, -0.8f), (2.2f, 0.8f), (3.8f, 0.2f), (-3.2f, 0.9f)];
                if (foe.isGiant)
                    scene.AddGiant(foe.id, 265, places[0].right, places[0].back);
                for (int i = foe.isGiant ? 1 : 0; i < places.Length; i++)
                    scene.AddDead(kinds[i % kinds.Length], places[i].right > 0 ? 265 : 90, places[i]);
                break;
        }
    }
}
