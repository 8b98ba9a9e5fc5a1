/*
 * Hands out sprites of coins, gems, cards and chests from one static cache. Each public member
 * supplies a name, a shot and a callback that puts the model on the stage; Get looks up the name
 * and has the studio take the picture on a miss. Shot and callback are ignored on a hit, so names
 * must differ across all kinds.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Pictures of what a player can own. Each is taken when it is first asked for, and kept.</summary>
public static class Pictures
{
    private const int Size = 384;

    private static readonly Dictionary<string, (RenderTarget picture, Scene takenIn)> Taken = [];

    public static Sprite Coins => Get("Coins", new Shot(212, 26, 2.1f, new Vector3(0, 0.4f, 0)), static model => Show(model, Treasure.Coins.Value));

    public static Sprite Gems => Get("Gems", new Shot(212, 26, 2.2f, new Vector3(0, 0.35f, 0.15f)), static model => Show(model, Treasure.Gems.Value));

    public static Sprite Of(Skill card) => Get(card.name, ShotOf(card), model => Exhibits.Add(model, card));

    public static Sprite Of(TokenCurrencyChest chest) =>
        Get(chest.name, new Shot(212, 24, 2.1f, new Vector3(0, 0.45f, 0)), model => model.Add<Figure>(figure => figure.model = Treasure.Chest(chest.name)));

    /// <summary>How a card's model fills a picture.</summary>
    private static Shot ShotOf(Skill card) =>
        card.Category == VantorSkills.CharacterSkill ? new(208, 10, 1.55f, new Vector3(0, 1.32f, 0))
        : card == VantorSkills.Turret ? new(212, 14, 2.3f, new Vector3(0, 0.75f, 0.1f))
        : card == VantorSkills.Decoy ? new(208, 10, 2.2f, new Vector3(0, 0.95f, 0))
        : card == VantorSkills.OrbitalStrike ? new(212, 18, 2.2f, new Vector3(0, 0.85f, 0))
        : card == VantorSkills.Minefield ? new(212, 34, 1.9f, new Vector3(0, 0.1f, 0))
        : new(212, 22, 1.6f, new Vector3(0, 0.55f, 0));

    private static void Show(SceneObject model, Mesh mesh) => model.Add<MeshRenderer>(renderer => renderer.mesh = mesh);

    /// <summary>
    /// A texture of 0 marks an unfinished picture. It is still returned while the scene it was
    /// begun in is active, but taken anew in another; a finished one is kept across scenes.
    /// </summary>
    private static Sprite Get(string name, Shot shot, Action<SceneObject> build)
    {
        // A scene that ends takes the stages of unfinished pictures with it.
        if (Taken.TryGetValue(name, out var known) && (known.picture.texture != 0 || known.takenIn == Scenes.active))
            return known.picture;
        var picture = Studio.Photograph(Size, Size, shot, build);
        // The indexer overwrites an unfinished entry from an earlier scene, where Add would throw.
        Taken[name] = (picture, Scenes.active);
        return picture;
    }
}
