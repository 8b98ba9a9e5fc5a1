namespace Grimsquad.Missions;

/// <summary>What a template says of its objective, whatever its kind.</summary>
public sealed class ObjectiveGeneralData
{
    /// <summary>The text's id.</summary>
    public string ObjectiveName = "";

    /// <inheritdoc cref="ObjectiveName"/>
    public string ObjectiveCompletedText = "OBJECTIVE_COMPLETE_1";

    /// <summary>Before the mission's difficulty.</summary>
    public int BaseObjectiveExp = 400;

    /// <summary>It needs no place on the map.</summary>
    public bool CanSpawnAnywhere;

    /// <summary>Its end brings no coins, unless it is that of the mission.</summary>
    public bool SuppressCoinsSpawnOnCompletion;

    public bool SuppressObjectivePopupComplete;

    /// <summary>Its end is that of a whole wave, and is celebrated as such.</summary>
    public bool IsWave;

    /// <summary>The player's own spawner rests while this goes on.</summary>
    public bool TurnOffPlayerEnemySpawnerWhenActive;
}
