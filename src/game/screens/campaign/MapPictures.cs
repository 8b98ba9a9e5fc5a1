using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>Pictures of the city's pieces for the campaign's maps. Each is taken once, when a map first shows it.</summary>
public static class MapPictures
{
    /// <summary>How many metres a picture shows from side to side, and how far above the ground its middle lies.</summary>
    private const float IslandWidth = 34.5f, BlockWidth = Miniature.BlockSize * 1.4142f / 0.985f, IslandRise = 4, BlockRise = 5.06f;

    private static readonly Dictionary<(int district, string piece, bool isWon), RenderTarget> Taken = [];

    public static RenderTarget Island(int district, int variant, bool isWon) =>
        Get(district, $"Island {variant}", isWon, IslandWidth, IslandRise, root => Miniature.BuildIsland(root, district, variant, isWon));

    public static RenderTarget Block(int district, string house, bool isWon) =>
        Get(district, house, isWon, BlockWidth, BlockRise, root => Miniature.BuildBlock(root, district, house, isWon));

    private static RenderTarget Get(int district, string piece, bool isWon, float width, float rise, Action<SceneObject> build)
    {
        if (Taken.TryGetValue((district, piece, isWon), out var known))
            return known;
        var shot = new Shot(Miniature.Heading, Miniature.Pitch, width, new Vector3(0, rise, 0));
        return Taken[(district, piece, isWon)] = Studio.Photograph(400, 400, shot, build);
    }
}
