using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>
/// Flies a helicopter in over its passenger and, when its animation reports him aboard, away with everybody on its ladder.
/// </summary>
public sealed class HelicopterMoveAwayHandler : Component, IResetable
{
    /// <summary>
    /// In degrees. The film's camera looks along the ladder's heading. It sees the helicopter from the side, so that neither the hull nor the
    /// tail covers the people on the ladder.
    /// </summary>
    public const float LadderHeading = 45, Heading = -50;

    private const float InSeconds = 1.5f, FromAbove = 10, FromBehind = 5, AwaySeconds = 5, AwayDistance = 40, AwayHeading = 65;

    // In metres. The leader hangs in front of the ladder. Each row above him has two people, left and right of it, with their hands on it.
    private const float Lowest = 1.95f; // from the ladder's own point down to the leader
    private const float ArmLength = 0.35f; // from the rungs to the leader
    private const float Higher = 1.6f; // from one row to the next
    private const float Aside = 0.52f; // from the ladder's middle to each of the others

    private const float ClimbSeconds = 1.2f;

    /// <summary>The point of the ladder that carries people.</summary>
    public SceneObject ladder = null!;

    private int _mates;
    private float _arrival;
    private Tween? _away;

    public void reset() => (_away, _mates) = (null, 0);

    /// <summary>Comes down to its current position.</summary>
    public void MoveIn()
    {
        var goal = transform.position;
        _arrival = Time.now + InSeconds;
        transform.position = goal + new Vector3(0, FromAbove, 0) - transform.forward * FromBehind;
        transform.TweenPosition(goal, InSeconds).SetEase(Ease.OutCubic);
    }

    /// <summary>Lets somebody climb to his place on the ladder as soon as it is there. From then on he moves with it.</summary>
    public void Carry(SceneObject rider) => CallLater(MathF.Max(0, _arrival - Time.now), () => Attach(rider));

    /// <summary>Called by the helicopter's clips.</summary>
    public void AnimationEvent(string what)
    {
        if (what != "MOVEHELIAWAY" || Fight.leader is not { } player)
            return;
        if (player.transform.parent != ladder.transform)
            Attach(player);
        var way = Vector3.Transform(transform.forward, Headings.ToRotation(0, AwayHeading, 0));
        _away = transform.TweenPosition(transform.position + way * AwayDistance, AwaySeconds).SetEase(Ease.InCubic);
        if (LevelController.Instance!.actionCamera is { isActiveAndEnabled: true } camera && camera.Get<CameraRig>() is { } rig)
            RoofView.Rise(rig, AwaySeconds);
    }

    protected override void OnDisable()
    {
        _away?.Complete();
        _away = null;
    }

    private void Attach(SceneObject rider)
    {
        rider.Get<Animator>()?.Play("climb", blend: 0.2f);
        rider.Get<MovementHandler>()?.enabled = false;
        rider.Get<ThirdPersonCharacter>()?.enabled = false;
        if (rider.Get<Body>() is { } body)
            (body.isKinematic, body.velocity) = (true, Vector3.Zero);
        var (place, heading) = (new Vector3(0, -Lowest, -ArmLength), 0);
        if (rider != Fight.leader)
        {
            bool isLeft = _mates++ % 2 == 0;
            (place, heading) = (new Vector3(isLeft ? -Aside : Aside, (_mates + 1) / 2 * Higher - Lowest, 0), isLeft ? 90 : -90);
        }
        rider.transform.SetParent(ladder.transform);
        rider.transform.TweenLocalPosition(place, ClimbSeconds).SetEase(Ease.InOutSine);
        rider.transform.TweenLocalRotation(Headings.ToRotation(0, heading, 0), ClimbSeconds / 2);
    }
}
