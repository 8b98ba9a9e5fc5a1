using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>The objectives of a mission's definition while it is played, when each has an <see cref="Objective"/>.</summary>
public static class PlayedObjectives
{
    extension(ObjectiveData entry)
    {
        public Objective Objective => (Objective)entry.component!;

        /// <summary>
        /// Creates the objective's object from its template, or takes an existing one. The objective is awake when this returns.
        /// </summary>
        public void CreateObjective(LevelController level, SceneObject? existing = null)
        {
            entry.ParentObjectives = [];
            // In live events the list of objectives is inactive.
            var keeper = level.run!.kind.endsByObjectives ? MissionController.Instance?.sceneObject : level.sceneObject;
            var made = entry.ObjectiveGameObject = existing ?? entry.ObjectiveDataAsset.MainPrefab.Create(parent: keeper);
            var objective = made.Get<Objective>()
                ?? throw new InvalidOperationException($"The template \"{entry.ObjectiveDataAsset.MainPrefab}\" has no objective.");
            entry.component = objective;
            made.name = objective.LocalizedObjectiveName;
            objective.PassObjectiveGameObjectOnCreation(made);
            if (made.GetInChildren<ActivateObjectOnTrigger>(includeInactive: true) is not { } trigger)
                return;
            trigger.AdditionalOnTriggerEnterEvent.Bind(level.GrowSigns);
            trigger.AdditionalOnTriggerExitEvent.Bind(level.ShrinkSigns);
            trigger.AdditionOnDisableEvent.Bind(level.ResetSigns);
        }
    }

    extension(Mission mission)
    {
        /// <summary>The number of places that its active objectives need on the map.</summary>
        [ExternalOnly]
        public int GetRequiredSpawnPoints() => mission.ObjectivesData.Sum(static entry => entry.Objective.GetRequiredPlacesCount());
    }
}
