using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Added to somebody, it has him wave a helicopter down and climb aboard.</summary>
public sealed class HelicopterEvacuationAnimationHandler : Component
{
    protected override void Start()
    {
        if (Get<PlayerController>() != null && WeaponSwitchHandler.IsMeleeWeaponEquiped())
            Scenes.Find<WeaponSwitchHandler>()?.SwitchWeapon(); // the gun has its place on his back
        var helicopter = PoolConfig.Take(PoolIds.POOLED_HELICOPTER_EVACUATE);
        if (helicopter != null)
        {
            (helicopter.transform.position, helicopter.transform.rotation) = (transform.position, transform.rotation);
            helicopter.Get<HelicopterMoveAwayHandler>()!.MoveIn();
        }
        if (Get<Animator>() is { } animator)
            animator.SetTrigger("HelicopterPickup");
        if (Get<PlayerController>() is not { } player)
            return;
        if (helicopter?.Get<Animator>() is { } flight)
            player.PassHelicopterAnimator(flight);
        LevelController.Instance?.FilmAction(transform.position);
        if (Get<Body>() is { } body)
            body.isKinematic = true;
    }
}
