/*
 * Turns the capture of an area into goods for a helicopter delivery. Completion runs HandOut,
 * which looks for the first delivery that is active and not completed, throws food from the
 * player's position onto a ring around him, and registers each piece with that delivery. Without
 * such a delivery, the capture yields nothing.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>A food stand off the direct way. Holding it for a while gives food for a waiting helicopter.</summary>
public sealed class GenerateHamburgersAreaObjective : CaptureArea
{
    private const float Ring = 3.5f, Reach = 1.25f, HandHeight = 1, RestHeight = 0.5f, ThrowHeight = 2, ThrowSeconds = 1;

    /// <summary>Has a <see cref="CollectHandler"/>.</summary>
    public Template BurgerPrefab = null!;
    /// <summary>
    /// An upper limit, since places on the ring without ground nearby yield nothing.
    /// </summary>
    public int NumberOfBurgersToSpawn = 10;

    protected override void objectiveAwake()
    {
        ObjectiveCompletedEvent += HandOut;
        base.objectiveAwake();
    }

    /// <summary>No arrow leads here: the player has to find it.</summary>
    protected override void updateIndicatorStatus() => ShouldShowIndicator = false;

    private void HandOut()
    {
        if (playerGameObject == null || MissionController.Instance is not { } mission || mission.GetCurrentObjective() == null)
            return;
        if (mission.GetObjectives().OfType<BringItemsToHeliArea>()
            .FirstOrDefault(static other => other.IsObjectiveActive && !other.IsObjectiveCompleted)
            is not { } delivery)
            return;
        var middle = playerGameObject.transform.position;
        for (int i = 0; i < NumberOfBurgersToSpawn; i++)
        {
            // With 10 pieces they lie 36 degrees apart, 3.5 metres from the player.
            var place = middle + Headings.ToDirection(360f / NumberOfBurgersToSpawn * i) * Ring;
            if (!Navigation.TryNearest(place, Reach, out var ground))
                continue;
            var burger = BurgerPrefab.Create(middle + new Vector3(0, HandHeight, 0), parent: mission.sceneObject);
            var food = burger.Get<CollectHandler>()!;
            (food.isCarried, food.ShouldDestroyOnCollect, food.verticalForce, food.lowest, food.enabled) =
                (true, false, 0, RestHeight, false);
            // Collecting is off during the flight, or the player, from whom it starts, could take
            // the piece at once.
            burger.transform.TweenJump(ground with { Y = RestHeight }, ThrowHeight, ThrowSeconds).OnComplete(() => food.enabled = true);
            // The delivery counts it as lying there even before it lands, and destroys it on
            // completion.
            delivery.AddGeneratedBurgerToList(burger);
        }
    }
}
