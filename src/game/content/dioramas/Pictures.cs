using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Content.Gear;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Pictures of cards, chests, treasures and places. Each is taken when first needed, and cached.</summary>
public static class Pictures
{
    private const int Size = 384;

    private static readonly CameraShot
        BladesShot = new(262, 24, 0.58f, new Vector3(0, 0, 0.46f)), GunsShot = new(262, 14, 0.6f, new Vector3(0, 0, 0.25f));

    private static readonly Dictionary<string, (RenderTarget picture, Scene takenIn)> Taken = [];

    public static Sprite Coins =>
        GetOrTake("Coins", new CameraShot(212, 26, 2.1f, new Vector3(0, 0.4f, 0)), static model => Show(model, Treasure.Coins.Value));

    public static Sprite Gems =>
        GetOrTake("Gems", new CameraShot(212, 26, 2.2f, new Vector3(0, 0.35f, 0.15f)), static model => Show(model, Treasure.Gems.Value));

    public static Sprite Of(Skill card) =>
        GetOrTake(card.name + MarkOf(card) + HatOf(card), ShotOf(card), model => Exhibits.Add(model, card));

    /// <summary>A weapon from its side, twice as wide as high.</summary>
    public static Sprite Of(WeaponSpecs weapon) =>
        GetOrTake($"{weapon.id}", weapon.isMeleeAttack ? BladesShot : GunsShot,
            hand => weapon.model!.Create(parent: hand), width: Size, height: Size / 2);

    /// <summary>Head and shoulders of an enemy, or most of a giant.</summary>
    public static Sprite Of(EnemyIds id, bool isGiant) => GetOrTake($"{id} {isGiant}",
        isGiant ? new(205, 9, 2.1f, new Vector3(0, 1.25f, 0)) : new(205, 9, 1.36f, new Vector3(0, 1.36f, 0)),
        dead => Miniature.Dress(dead, id, 0, isGiant));

    public static Sprite Of(TokenCurrencyChest chest) =>
        GetOrTake(chest.name, new CameraShot(212, 24, 2.1f, new Vector3(0, 0.45f, 0)),
            model => model.Add<Figure>(figure => figure.model = Treasure.Chest(chest.name)));

    /// <summary>A small picture of a supply box, closed or after it was found.</summary>
    public static Sprite SupplyBox(bool isOpen) => GetOrTake($"Supply box {isOpen}",
        new CameraShot(212, 28, 2.2f, new Vector3(0, isOpen ? 0.8f : 0.5f, 0)),
        box => new Diorama(box).AddSupplyBox(isOpen), width: 144, height: 144);

    /// <summary>A heap of gems for sale, larger for higher grades from 0 to 4.</summary>
    public static Sprite GemsOf(int grade) => TreasureOf(isOfGems: true, grade);

    /// <summary>A heap of coins for sale, larger for higher grades from 0 to 4.</summary>
    public static Sprite CoinsOf(int grade) => TreasureOf(isOfGems: false, grade);

    public static Sprite KeyChest => Of(Chests.KeyChest);

    public static Sprite Lantern =>
        GetOrTake("Lantern", new CameraShot(212, 16, 1.9f, new Vector3(0, 0.78f, 0)), static model => Show(model, Prizes.Lantern.Value));

    public static Sprite Tickets =>
        GetOrTake("Tickets", new CameraShot(192, 8, 1.9f, Vector3.Zero), static model => Show(model, Prizes.Tickets.Value));

    /// <summary>A key: 0 is silver, 1 gold, 2 violet.</summary>
    public static Sprite Key(int kind) =>
        GetOrTake($"Key {kind}", new CameraShot(180, 12, 2.2f, Vector3.Zero), model => Show(model, Prizes.Keys[kind].Value));

    /// <summary>Takes a picture of a character with the weapon.</summary>
    public static RenderTarget Photograph(CharacterIds id, int width, int height, CameraShot shot) =>
        Studio.Photograph(width, height, shot, soldier => Cast.Portray(soldier, id, Cast.IsLeader(id)));

    /// <summary>Takes a picture of the squad leader after a fight, with room above him for a raised weapon.</summary>
    public static RenderTarget Photograph(Posture posture, int width, int height) =>
        Studio.Photograph(width, height, CameraShot.Figure with { height = 3.4f, middle = new Vector3(0, 1.3f, 0) }, soldier =>
    {
        Cast.Portray(soldier, GameData.Instance.Player.selectedCharacterId, isLeader: true);
        Postures.Take(soldier, posture);
    });

    /// <summary>The island of a live event.</summary>
    public static Sprite Of(TournamentGameMode mode) =>
        GetOrTake($"Island {mode}", new CameraShot(Miniature.Heading, Miniature.Pitch, 14.2f, new Vector3(0, 1.5f, 0)),
            root => EventIslands.Build(root, mode), 1120, 1120);

    /// <summary>Takes a picture of a character on a square in the evening.</summary>
    /// <param name="near">The height in metres that the picture shows at the character's distance.</param>
    /// <param name="rise">The height of the picture's middle above the ground, as a share of the picture's height.</param>
    /// <inheritdoc cref="StillLifes.BuildSquare"/>
    public static RenderTarget TakeOnSquare(Vector2 size, float near, float rise, int district, CharacterIds who, float aside,
        Action<Diorama>? addGoods = null) =>
        Studio.Photograph((int)size.X * 2, (int)size.Y * 2,
            new CameraShot(184, 6, near, new Vector3(0, near * rise, 0)) { lens = 24, reach = 80 },
            root => StillLifes.BuildSquare(root, district, who, aside, addGoods), StillLifes.Evening);

    private static Sprite TreasureOf(bool isOfGems, int grade)
    {
        var (height, rise) =
            grade switch { 0 => (1.5f, 0.22f), 1 => (2.15f, 0.34f), 2 => (2.4f, 0.84f), 3 => (3, 0.76f), _ => (3.7f, 0.8f) };
        return GetOrTake($"{(isOfGems ? "Gems" : "Coins")} {grade}", new CameraShot(206, 24, height, new Vector3(0, rise, 0)),
            root => StillLifes.BuildTreasure(root, isOfGems, grade), Size * 10 / 9, light: StillLifes.Soft);
    }

    /// <summary>Part of a picture's name, because another character can become the leader.</summary>
    private static string MarkOf(Skill card) =>
        Exhibits.CharacterOf(card) is { } who && Cast.IsLeader(who.id) ? " leads" : "";

    /// <summary>Part of a picture's name, because the leader's hat can change.</summary>
    private static string HatOf(Skill card) =>
        Exhibits.CharacterOf(card) is { } who && Seasons.HatOf(who.id) is { } hat ? $" {hat.Type}" : "";

    /// <summary>The camera settings for a card's model.</summary>
    private static CameraShot ShotOf(Skill card) =>
        HatOf(card) != "" || card == VantorSkills.CharacterBlackMale
            ? new(208, 10, 1.75f, new Vector3(0, 1.4f, 0)) // a hat needs room, and so does Orson's hair
        : card.Category == SkillCategory.CharacterSkill ? new(208, 10, 1.55f, new Vector3(0, 1.32f, 0))
        : Backpack.Find(card)!.shot;

    private static void Show(SceneObject model, Mesh mesh) => model.Add<MeshRenderer>(renderer => renderer.mesh = mesh);

    private static Sprite GetOrTake(string name, CameraShot shot, Action<SceneObject> build,
        int width = Size, int height = Size, Atmosphere? light = null)
    {
        // Unfinished pictures are lost when their scene ends. Pictures taken for a small window are too coarse for a large one.
        if (Taken.TryGetValue(name, out var known) && known.picture.width >= Studio.Fit(width)
            && (known.picture.texture != 0 || known.takenIn == Scenes.active))
            return known.picture;
        var picture = Studio.Photograph(width, height, shot, build, light);
        Taken[name] = (picture, Scenes.active);
        return picture;
    }
}
