using Grimsquad.Content.City;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Takes the pictures of islands and city blocks for the campaign's maps, each once when it is first shown.</summary>
public static class MapPictures
{
    /// <summary>Width in metres that a picture shows, and height in metres of its centre above the ground.</summary>
    private const float IslandWidth = 34.5f, IslandRise = 4, BlockWidth = Miniature.BlockSize * 1.4142f * CityTileView.PictureScale;

    private static readonly Dictionary<(string piece, bool isWon, int size), (RenderTarget picture, Scene takenIn)> Taken = [];
    private static readonly Queue<Action> Orders = [];

    private static Photographer? _photographer;

    /// <param name="block">The mission's block on the city map, if it has one. The same house stands on the island.</param>
    public static RenderTarget Island(int district, int variant, bool isWon, CityTile? block = null)
    {
        string? house = block?.tileType?.house;
        return Get($"Island {district} {variant} {house}", isWon, ShotOf(IslandWidth, IslandRise),
            root => Miniature.BuildIsland(root, district, variant, isWon, house));
    }

    /// <param name="decorations">The objects in its streets, if known.</param>
    public static RenderTarget Block(int district, string house, bool isWon, RoadDecorationDefinition?[]? decorations = null)
    {
        string things = string.Join(',', (decorations ?? []).Select(static decoration => decoration?.thing));
        return Get($"{house} {district} {things}", isWon,
            ShotOf(BlockWidth, BlockWidth * (CityTileView.GroundLine - 0.5f) / MathF.Cos(Miniature.Pitch * MathF.PI / 180)),
            root => Miniature.BuildBlock(root, district, house, isWon, decorations));
    }

    /// <summary>A close view of a block's house.</summary>
    public static RenderTarget House(int district, string house, bool isWon,
        int width, int height) => Studio.Photograph(width * 2, height * 2,
        ShotOf(Math.Max(16, Miniature.HeightOf(district, house) * 1.85f + 6), Miniature.HeightOf(district, house) * 0.4f),
        root => Miniature.BuildBlock(root, district, house, isWon));

    /// <summary>Height of a block's roof above its ground, as a share of the picture.</summary>
    public static float RoofOf(int district, string house)
    {
        var (sin, cos) = MathF.SinCos(Miniature.Pitch * MathF.PI / 180);
        return (Miniature.HeightOf(district, house) * cos + Miniature.HouseSetback * sin) / BlockWidth;
    }

    private static CameraShot ShotOf(float width, float rise) => new(Miniature.Heading, Miniature.Pitch, width, new Vector3(0, rise, 0));

    private static RenderTarget Get(string piece, bool isWon, CameraShot shot, Action<SceneObject> build)
    {
        int size = Screen.height > 1200 ? 800 : 400;
        // Pictures that weren't finished when their scene ended are taken again.
        if (Taken.TryGetValue((piece, isWon, size), out var known) && (known.picture.texture != 0 || known.takenIn == Scenes.active))
            return known.picture;
        var picture = new RenderTarget(size, size);
        Orders.Enqueue(() => Studio.Photograph(picture, shot, build));
        if (!_photographer.IsAlive())
            _photographer = new SceneObject("Photographer").Add<Photographer>();
        Taken[(piece, isWon, size)] = (picture, Scenes.active);
        return picture;
    }

    /// <summary>
    /// Takes all pictures that a new scene asks for while the loading screen is still up. Later it takes one per frame, since each has to
    /// be modelled first: the map opens at once and fills up.
    /// </summary>
    private sealed class Photographer : Component
    {
        protected override void Update()
        {
            while (Orders.TryDequeue(out var take))
            {
                take();
                if (Time.sinceSceneLoad > 0)
                    return;
            }
        }

        protected override void OnDestroy() => Orders.Clear();
    }
}
