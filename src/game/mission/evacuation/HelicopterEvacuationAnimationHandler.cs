using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Makes its owner wave a helicopter down and climb aboard. If the owner isn't the player, the player follows.</summary>
public sealed class HelicopterEvacuationAnimationHandler : Component
{
    // The player walks to the front of the ladder:
    private const float WalkSeconds = 2; // seconds that he has for it
    private const float AtLadder = 0.35f; // metres from there at which he has arrived
    private const float Apart = 0.8f; // metres between him and the passenger

    /// <summary>Seconds before the passenger climbs the ladder: he waves, and puts his weapon on his back.</summary>
    private const float ClimbDelay = 1.75f;

    /// <summary>Both animations start this many seconds from their beginning.</summary>
    private const float FirstSeconds = 0.15f;

    protected override void Start()
    {
        if (WeaponSwitchHandler.IsMeleeWeaponEquiped())
            Scenes.Find<WeaponSwitchHandler>()?.SwitchWeapon(); // the animation needs the gun on his back
        bool isPlayer = Get<PlayerController>() != null;
        var helicopter = PoolConfig.Take(PoolIds.POOLED_HELICOPTER_EVACUATE);
        if (helicopter?.Get<HelicopterMoveAwayHandler>() is { } flight)
        {
            (helicopter.transform.position, helicopter.transform.rotation) =
                (transform.position, Headings.ToRotation(HelicopterMoveAwayHandler.Heading));
            flight.MoveIn();
            CallLater(ClimbDelay, () => flight.Carry(sceneObject));
        }
        if (Get<Animator>() is { } animator)
        {
            animator.SetTrigger("HelicopterPickup");
            animator.Advance(FirstSeconds);
        }
        helicopter?.Get<Animator>()?.Advance(FirstSeconds);
        if (isPlayer)
            Leave(sceneObject, helicopter);
        else if (Fight.leader is { } leader)
            StartRoutine(Follow(leader, helicopter));
    }

    private static void Leave(SceneObject player, SceneObject? helicopter)
    {
        if (helicopter?.Get<Animator>() is { } flight)
            player.Get<PlayerController>()!.PassHelicopterAnimator(flight);
        if (player.Get<Body>() is { } body)
            body.isKinematic = true;
        LevelController.Instance?.actionCamera?.Film(player.transform.position);
    }

    private IEnumerator<Wait?> Follow(SceneObject leader, SceneObject? helicopter)
    {
        var foot = transform.position - Headings.ToDirection(HelicopterMoveAwayHandler.LadderHeading) * Apart;
        for (float left = WalkSeconds; left > 0 && Vector3.Distance(leader.transform.position, foot) > AtLadder; left -= Time.delta)
        {
            leader.Get<TapToMove>()!.Move((foot - leader.transform.position) with { Y = 0 });
            yield return null;
        }
        leader.Get<ThirdPersonCharacter>()?.Stop();
        Leave(leader, helicopter);
        helicopter?.Get<HelicopterMoveAwayHandler>()?.Carry(leader);
        leader.Get<PlayerController>()!.WeaponUnequippedEvent();
    }
}
