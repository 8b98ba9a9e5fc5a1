namespace Grimsquad.Progression;

/// <summary>A part of the campaign, with missions in a row and missions on its city map.</summary>
public sealed class Chapter
{
    /// <summary>The claimed rank that unlocks the chapter.</summary>
    public int RankNeededToUnlock;

    public List<Mission> Missions = [];

    /// <summary>The city map by x and y.</summary>
    public CityTile?[,] tileArray = new CityTile?[3, 3];

    /// <summary>The tile where the city map starts.</summary>
    public Vector2Int startingTile;

    private List<Mission>? _tileMissions;

    /// <summary>Whether the player's rank is too low. Chapters reached before stay open, and ranks only count once they are open.</summary>
    public bool IsLockedByRank()
    {
        var game = GameData.Instance;
        int number = game.GetChapterNumber(this);
        RankNeededToUnlock = SWRVE.GetResourceAttribute("Campaign", $"ZoneRank{number}", RankNeededToUnlock);
        return number > 0 && game.unlocks.Has(Unlock.Ranks) && game.missionsWon < game.getCampaign().GetChapterFirstPlanetNumber(number)
            && game.Player.progressionClaimedRankNumber < RankNeededToUnlock;
    }

    /// <summary>The missions of the city map, column by column.</summary>
    public List<Mission> GetAllMissions()
    {
        if (_tileMissions is { Count: > 0 })
            return _tileMissions;
        _tileMissions = [];
        foreach (var tile in tileArray)
        {
            if (tile?.mission is { } mission)
                _tileMissions.Add(mission);
        }
        return _tileMissions;
    }

    /// <summary>The size of the city map in blocks.</summary>
    public Vector2Int GetMapSize() => new(tileArray.GetLength(0), tileArray.GetLength(1));

    public bool IsPositionValid(Vector2Int position) => !MathUtils.IsOutOfBounds(position, tileArray);

    /// <summary>The block at <see cref="startingTile"/>, or the first one if that lies outside the map.</summary>
    public CityTile? GetStartingTile() => IsPositionValid(startingTile) ? tileArray[startingTile.x, startingTile.y] : tileArray[0, 0];
}
