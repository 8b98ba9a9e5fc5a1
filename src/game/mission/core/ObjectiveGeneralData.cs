namespace Grimsquad.Missions;

/// <summary>Settings that all kinds of objectives have.</summary>
public sealed class ObjectiveGeneralData
{
    /// <summary>The text's id.</summary>
    public string ObjectiveName = "";

    /// <inheritdoc cref="ObjectiveName"/>
    [SetOutside] public string ObjectiveCompletedText = "OBJECTIVE_COMPLETE_1";

    /// <summary>Base experience before the mission's difficulty.</summary>
    public int BaseObjectiveExp = 400;

    /// <summary>True if it needs no place on the map.</summary>
    public bool CanSpawnAnywhere;

    /// <summary>True if it pays its coins in another way. If it is the mission's last objective, they are paid all the same.</summary>
    public bool SuppressCoinsSpawnOnCompletion;

    [ExternalOnly] public bool SuppressObjectivePopupComplete;

    /// <summary>True if it stands for a whole wave, whose end is celebrated.</summary>
    public bool IsWave;

    /// <summary>Switches the player's own spawner off while this objective is open.</summary>
    [ExternalOnly] public bool TurnOffPlayerEnemySpawnerWhenActive;
}
