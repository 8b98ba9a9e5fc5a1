using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>A box is packed while the player holds its place, piece by piece; then it is closed and lifted away.</summary>
public sealed class CaptureAreaPackStuff : CaptureArea
{
    private const float PopSeconds = 0.25f, LidSeconds = 1.5f, CanopyDelay = 1.6f, CanopySeconds = 1.25f, RiseDelay = 2.85f, RiseSeconds = 5, RiseHeight = 15;

    /// <summary>The pieces, in the order of packing.</summary>
    public SceneObject[] stages = [];

    /// <summary>All that flies away, and what carries it.</summary>
    public SceneObject box = null!, parachute = null!;

    /// <summary>Stands open, and lies level when it is shut.</summary>
    public SceneObject lid = null!;

    private int lastIndex = -1;

    /// <summary>The box leaves; the template binds it to the completion.</summary>
    public void PackStuffEndCallback()
    {
        lid.transform.TweenLocalRotation(Quaternion.Identity, LidSeconds).SetEase(Ease.OutBounce);
        parachute.SetActive(true);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_HORDE_CAPSULE_TAKEOFF, box.transform.position);
        var (canopy, rising) = (parachute.transform, box.transform);
        var size = canopy.localScale;
        canopy.localScale = Vector3.Zero;
        canopy.TweenScale(size, CanopySeconds).SetEase(Ease.OutBack).SetDelay(CanopyDelay);
        rising.TweenPosition(rising.position + new Vector3(0, RiseHeight, 0), RiseSeconds).SetEase(Ease.InSine).SetDelay(RiseDelay).OnComplete(() => box.SetActive(false));
    }

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        parachute.SetActive(false);
        foreach (var piece in stages)
            piece.SetActive(false);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        int index = (int)MathF.Ceiling(ObjectiveProgress * stages.Length) - 1;
        while (lastIndex < index)
        {
            var piece = stages[++lastIndex];
            var size = piece.transform.localScale;
            piece.SetActive(true);
            piece.transform.localScale = Vector3.Zero;
            piece.transform.TweenScale(size, PopSeconds).SetEase(Ease.OutExpo);
        }
    }
}
