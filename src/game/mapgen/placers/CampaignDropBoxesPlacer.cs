namespace Grimsquad.Mapgen;

/// <summary>Finds places for the supply boxes of a campaign map, once the walkable surface exists.</summary>
public sealed class CampaignDropBoxesPlacer(CityPlan map, Vector3 playerPosition)
{
    private const int TriesPerRule = 1000;
    private const float EdgeDistance = 20, Apart = 15, WayToGround = 10, LeastNoise = 0.8f;

    /// <summary>Metres of free ground around a box, so that people can walk around it.</summary>
    private const float Room = 2;

    private readonly List<Vector3> _positions = [];

    public SceneObject[] Place(Template box, int count, SceneObject? parent)
    {
        ChoosePositions(count);
        return [.. _positions.Select(position => box.Create(position, Headings.ToRotation(Chance.Range(270f, 360f)), parent))];
    }

    /// <summary>
    /// If no place fits all rules, boxes may lie close together, and later in any part of the map. In the end there are fewer boxes.
    /// </summary>
    private void ChoosePositions(int count)
    {
        for (int i = 0; i < TriesPerRule * 3 && _positions.Count < count; i++)
        {
            if (FindPosition(mustBeInPatch: i < TriesPerRule * 2, mustBeApart: i <= TriesPerRule) is { } position)
                _positions.Add(position);
        }
    }

    private Vector3? FindPosition(bool mustBeInPatch, bool mustBeApart)
    {
        if (Draw(mustBeApart) is not { } drawn || !Navigation.TryNearest(drawn, WayToGround, out var ground) || !HasRoom(ground))
            return null;
        if (mustBeInPatch && Noise.At(ground.X, ground.Z) < LeastNoise
            || !Navigation.Connects(playerPosition, ground))
            return null;
        return ground with { Y = 0 };
    }

    /// <summary>Draws a position on the map. Returns null if the other boxes leave no room for one apart from them.</summary>
    private Vector3? Draw(bool mustBeApart)
    {
        var area = map.GetMapRect();
        for (int i = 0; i < TriesPerRule; i++)
        {
            float x = Chance.Range(area.x + EdgeDistance, area.x + area.width - EdgeDistance);
            float z = Chance.Range(area.y + EdgeDistance, area.y + area.height - EdgeDistance);
            var drawn = new Vector3(x, 0, z);
            if (!mustBeApart || !_positions.Exists(other => Vector3.Distance(other, drawn) < Apart))
                return drawn;
        }
        return null;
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
