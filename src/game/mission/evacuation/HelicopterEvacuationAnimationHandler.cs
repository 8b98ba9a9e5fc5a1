using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Makes its owner wave a helicopter down and climb aboard. If the owner isn't the player, the player follows.</summary>
public sealed class HelicopterEvacuationAnimationHandler : Component
{
    /// <summary>Seconds that the player has to reach the ladder, and metres from it at which he has arrived.</summary>
    private const float WalkSeconds = 2, AtLadder = 0.6f;

    /// <summary>Seconds before the passenger climbs the ladder, and seconds that the climb takes.</summary>
    private const float ClimbDelay = 1.1f, ClimbSeconds = 1;

    /// <summary>Both animations start this many seconds from their beginning.</summary>
    private const float FirstSeconds = 0.15f;

    protected override void Start()
    {
        if (WeaponSwitchHandler.IsMeleeWeaponEquiped())
            Scenes.Find<WeaponSwitchHandler>()?.SwitchWeapon(); // the animation needs the gun on his back
        var helicopter = PoolConfig.Take(PoolIds.POOLED_HELICOPTER_EVACUATE);
        if (helicopter != null)
        {
            (helicopter.transform.position, helicopter.transform.rotation) = (transform.position, transform.rotation);
            helicopter.Get<HelicopterMoveAwayHandler>()!.MoveIn();
        }
        if (Get<Animator>() is { } animator)
        {
            animator.SetTrigger("HelicopterPickup");
            animator.Advance(FirstSeconds);
        }
        helicopter?.Get<Animator>()?.Advance(FirstSeconds);
        if (Get<PlayerController>() != null)
            Leave(sceneObject, helicopter);
        else if (LevelController.Instance?.player is { } leader)
            StartRoutine(Follow(leader, helicopter));
    }

    private static void Leave(SceneObject player, SceneObject? helicopter)
    {
        if (helicopter?.Get<Animator>() is { } flight)
            player.Get<PlayerController>()!.PassHelicopterAnimator(flight);
        if (player.Get<Body>() is { } body)
            body.isKinematic = true;
        LevelController.Instance?.FilmAction(player.transform.position);
    }

    private IEnumerator<Wait?> Follow(SceneObject leader, SceneObject? helicopter)
    {
        GhostController.Instance?.TakeAboard(sceneObject);
        var foot = transform.position;
        transform.TweenPosition(foot + new Vector3(0, GhostController.Rungs, 0), ClimbSeconds).SetEase(Ease.InOutSine).SetDelay(ClimbDelay);
        for (float left = WalkSeconds; left > 0 && Vector3.Distance(leader.transform.position, foot) > AtLadder; left -= Time.delta)
        {
            leader.Get<TapToMove>()!.Move((foot - leader.transform.position) with { Y = 0 });
            yield return null;
        }
        leader.Get<ThirdPersonCharacter>()?.Stop();
        Leave(leader, helicopter);
        leader.transform.rotation = transform.rotation;
        leader.transform.TweenPosition(foot, ClimbSeconds / 2);
        leader.Get<Animator>()?.Play("climb", blend: 0.2f);
        leader.Get<PlayerController>()!.WeaponUnequippedEvent();
    }
}
