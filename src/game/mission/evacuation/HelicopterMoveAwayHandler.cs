using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Flies a helicopter in over its passenger and, when its animation reports him aboard, away with the player.</summary>
public sealed class HelicopterMoveAwayHandler : Component, IResetable
{
    private const float InSeconds = 1.5f, FromAbove = 10, FromBehind = 5, AwaySeconds = 5, AwayDistance = 40, AwayHeading = 65;

    /// <summary>The ladder that passengers hang on.</summary>
    public SceneObject ladder = null!;

    private Tween? _away;

    public void reset() => _away = null;

    /// <summary>Comes down to its current position.</summary>
    public void MoveIn()
    {
        var goal = transform.position;
        // It comes from behind the player.
        transform.position = goal + new Vector3(0, FromAbove, 0)
            - (LevelController.Instance?.player?.transform ?? transform).forward * FromBehind;
        transform.TweenPosition(goal, InSeconds).SetEase(Ease.OutCubic);
    }

    /// <summary>Called by the helicopter's clips.</summary>
    public void AnimationEvent(string what)
    {
        if (what != "MOVEHELIAWAY" || LevelController.Instance?.player is not { } player)
            return;
        var way = Vector3.Transform(player.transform.forward, Headings.ToRotation(0, AwayHeading, 0));
        _away = transform.TweenPosition(transform.position + way * AwayDistance, AwaySeconds).SetEase(Ease.InQuad);
        if (player.Get<Body>() is { } body)
            body.isKinematic = true;
        player.transform.SetParent(ladder.transform);
        GhostController.Instance?.HangOn(ladder.transform);
        if (LevelController.Instance.actionShotCamera is { activeInHierarchy: true } camera && camera.Get<CameraRig>() is { } rig)
            RoofView.Rise(rig, AwaySeconds);
    }

    protected override void OnDisable()
    {
        _away?.Complete();
        _away = null;
    }
}
