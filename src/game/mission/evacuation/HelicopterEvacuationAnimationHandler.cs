using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Added to somebody, it has him wave a helicopter down and climb aboard.</summary>
public sealed class HelicopterEvacuationAnimationHandler : Component
{
    private const float CameraDistance = 15;

    protected override void Start()
    {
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
        if (LevelController.Instance?.actionShotCamera is { } film)
        {
            film.transform.position = new Vector3(transform.position.X - CameraDistance, film.transform.position.Y, transform.position.Z - CameraDistance);
            film.SetActive(true);
        }
        if (Get<Body>() is { } body)
            body.isKinematic = true;
    }
}
