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

    /// <summary>It brings its coins in another way. If it is the mission's last, they are counted all the same.</summary>
    public bool SuppressCoinsSpawnOnCompletion;

    public bool SuppressObjectivePopupComplete;

    /// <summary>Its end is that of a whole wave, and is celebrated as such.</summary>
    public bool IsWave;

    /// <summary>The player's own spawner rests while this goes on.</summary>
    public bool TurnOffPlayerEnemySpawnerWhenActive;
}
