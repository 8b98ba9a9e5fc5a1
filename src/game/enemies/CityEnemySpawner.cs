namespace Grimsquad.Enemies;

/// <summary>Peoples the city with enemies, area by area.</summary>
public sealed class CityEnemySpawner : Component
{
    /// <summary>The size of an area as a share of the map's width and height.</summary>
    public float mapDivisionFactor = 0.2f;

    public int perAreaMonsterCount = 3;

    public int GetMaxEnemiesCount()
    {
        int areasPerSide = (int)MathF.Ceiling(1 / mapDivisionFactor);
        return areasPerSide * areasPerSide * perAreaMonsterCount;
    }
}
