using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Flies a helicopter in over somebody and, when its animation says that he is aboard, away with the player.</summary>
public sealed class HelicopterMoveAwayHandler : Component, IResetable
{
    private const float InSeconds = 1.5f, FromAbove = 10, FromBehind = 5, AwaySeconds = 5, AwayDistance = 40, AwayHeading = 65;

    /// <summary>Where one hangs on.</summary>
    public SceneObject ladder = null!;

    private Tween? _away;

    public void reset() => _away = null;

    /// <summary>Comes down to where it is.</summary>
    public void MoveIn()
    {
        var goal = transform.position;
        transform.position = goal + new Vector3(0, FromAbove, 0) - (LevelController.Instance?.player?.transform ?? transform).forward * FromBehind; // the player sees it come from behind him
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
