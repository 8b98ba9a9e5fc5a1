namespace Grimsquad.Mapgen;

/// <summary>Finds places for the reward boxes of a campaign map once one can walk on it.</summary>
public sealed class CampaignDropBoxesPlacer(CityMap map, Vector3 playerPosition)
{
    private const int TriesPerRule = 1000;
    private const float EdgeDistance = 20, Apart = 15, WayToGround = 10, LeastNoise = 0.8f;

    /// <summary>One can walk around a box that has as much free ground about it.</summary>
    private const float Room = 2;

    private readonly List<Vector3> _positions = [];
    private readonly List<Vector3> _path = [];

    public SceneObject[] PlaceTiles(Template box, int count, SceneObject? parent)
    {
        markBoxesPositions(count);
        return [.. _positions.Select(position => box.Create(position, Headings.ToRotation(Chance.Range(270f, 360f)), parent))];
    }

    /// <summary>
    /// Where no place keeps all rules, they may lie close together, then in any part of the map; by a setting the other way round. At last there are fewer.
    /// </summary>
    private void markBoxesPositions(int count)
    {
        var (patchTries, apartTries, draws) = (TriesPerRule * 2, TriesPerRule + 1, TriesPerRule);
        for (int i = 0; i < TriesPerRule * 3 && _positions.Count < count; i++)
        {
            if (tryFindNewPosition(mustBeInPatch: i < patchTries, mustBeApart: i < apartTries, draws) is { } position)
                _positions.Add(position);
        }
    }

    /// <param name="draws">So often it looks for a place apart from the others before the try has failed.</param>
    private Vector3? tryFindNewPosition(bool mustBeInPatch, bool mustBeApart, int draws)
    {
        var area = map.GetMapRect();
        Vector3 drawn;
        bool isCrowded;
        do
        {
            float x = Chance.Range(area.x + EdgeDistance, area.x + area.width - EdgeDistance);
            float z = Chance.Range(area.y + EdgeDistance, area.y + area.height - EdgeDistance);
            drawn = new Vector3(x, 0, z);
            isCrowded = mustBeApart && _positions.Exists(other => Vector3.Distance(other, drawn) < Apart);
        }
        while (isCrowded && --draws > 0);
        if (isCrowded || !Navigation.TryNearest(drawn, WayToGround, out var ground) || !HasRoom(ground))
            return null;
        if (mustBeInPatch && Noise.At(ground.X, ground.Z) < LeastNoise || Navigation.FindPath(playerPosition, ground, _path) != PathStatus.Complete)
            return null;
        return ground with { Y = 0 };
    }

    private static bool HasRoom(Vector3 ground)
    {
        for (int heading = 0; heading < 360; heading += 45)
        {
            if (Navigation.Raycast(ground, ground + Headings.ToDirection(heading) * Room, out _))
                return false;
        }
        return true;
    }
}
