using Grimsquad.Content;
using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>Small scenes that illustrate the hints in a mission's popup.</summary>
internal static class HintPictures
{
    private static readonly Shot Street = new(225, 34, 6.4f, new Vector3(0, 0.7f, 0));

    /// <param name="leader">The character that the hint is about; none for the selected leader.</param>
    public static Sprite Get(string hint, CharacterIds leader, int width,
        int height) => Studio.Photograph(width * 2, height * 2, Street, scene =>
    {
        scene.AddChild("Ground", static ground => Miniature.BuildStreet(ground));
        // Heading 45 faces the viewer, 225 faces away.
        switch (hint)
        {
            case "HINT_RUNNERS":
                AddLeader(scene, leader, -2.6f, 0.2f, 95);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_RUNNER, 270, (0.6f, 0.4f), (1.6f, -0.9f));
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, (3.6f, 0.8f), (4.2f, -0.6f), (4, -1.8f));
                break;
            case "HINT_GIANTS":
                AddLeader(scene, leader, -2.8f, -0.6f, 85);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, 1.9f, (2.2f, 0.4f));
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, (0.4f, -1.4f), (0.9f, 1.8f));
                break;
            case "HINT_CRATES":
                AddLeader(scene, leader, -3, -0.2f, 90);
                scene.AddChild("Crate", static crate =>
                {
                    crate.transform.localPosition = Place(1.8f, 0.3f);
                    crate.transform.localRotation = Headings.ToRotation(20);
                    Cast.SupplyCrate(crate);
                });
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 270, (0.2f, -0.9f), (3.4f, 1), (2.8f, -1.4f));
                break;
            case "HINT_RELOAD":
                AddLeader(scene, leader, -2.2f, 0, 60);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, (3.2f, 1.2f), (3.8f, 0), (3.4f, -1.4f), (4.6f, -0.7f));
                break;
            case "HINT_FOOTBALLERS":
                AddLeader(scene, leader, -3.4f, 0.2f, 90);
                var car = Miniature.Model(scene, Miniature.Themes[0].district, 3, isWon: true, static (draft, _) => Cars.Taxi(draft));
                car.transform.localPosition = Place(-0.4f, 0);
                car.transform.localRotation = Headings.ToRotation(225);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 268, 1.25f, (2.6f, 0.2f));
                break;
            case "HINT_HOUSEWIVES":
                AddLeader(scene, leader, -3, -0.4f, 85);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 265, (0.4f, -0.2f));
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 270, (2.4f, 1.2f), (2.9f, -0.6f), (3.9f, 0.5f), (4.2f, -1.6f));
                break;
            case "HINT_BOMBERS":
                AddLeader(scene, leader, -2.8f, 0, 85);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_BOMBER, 265, (1.4f, 0.8f), (2.8f, -0.8f));
                break;
            case "HINT_TOXIC":
                AddLeader(scene, leader, -3.2f, 0.4f, 90);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_TOXIC, 265, (1.8f, 0.4f), (3.6f, -1));
                break;
            case "HINT_THROWERS":
                AddLeader(scene, leader, -2.8f, 0.6f, 20);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 265, (1.6f, -0.8f), (2.6f, 0.9f));
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 265, (3.8f, -0.4f));
                break;
            default:
                AddLeader(scene, leader, -0.4f, 0.6f, 100);
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, (2.2f, 0.8f), (2.6f, -0.9f), (3.8f, 0.2f));
                AddDead(scene, EnemyIds.ENEMY_ZOMBIE_PLAIN, 90, (-3.2f, 0.9f), (-2.8f, -0.8f));
                break;
        }
    });

    /// <summary>Converts an offset to the right and into the picture to a position in the scene.</summary>
    private static Vector3 Place(float right, float back) => (new Vector3(-right, 0, right) - new Vector3(back, 0, back) * 1.6f) * 0.7071f;

    private static void AddLeader(SceneObject scene, CharacterIds who,
        float right, float back, float heading) => scene.AddChild("Leader", leader =>
    {
        var specs = Combat.CharacterConfig.getSpecs(
            who == CharacterIds.CHARACTER_NONE ? GameData.Instance.Player.selectedCharacterId : who)!;
        leader.transform.localPosition = Place(right, back);
        leader.transform.localRotation = Headings.ToRotation(heading + 225);
        Cast.Portray(leader, specs.id, Palette.Leader);
    });

    private static void AddDead(SceneObject scene, EnemyIds id, float heading, params ReadOnlySpan<(float right, float back)> places) =>
        AddDead(scene, id, heading, 1, places);

    private static void AddDead(SceneObject scene, EnemyIds id, float heading,
        float scale, params ReadOnlySpan<(float right, float back)> places)
    {
        foreach (var (right, back) in places)
        {
            scene.AddChild("Dead", dead =>
            {
                dead.transform.localPosition = Place(right, back);
                dead.transform.localScale = new Vector3(scale);
                dead.transform.localRotation = Headings.ToRotation(heading + 225);
                Miniature.Dress(dead, id, (int)(right * 10 + 50));
            });
        }
    }
}
