using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>A box that is packed piece by piece while the player holds its area, and then closed and lifted away.</summary>
public sealed class CaptureAreaPackStuff : CaptureArea
{
    private const float PopSeconds = 0.25f, LidSeconds = 1.5f, StrapDelay = 1.75f,
        StrapSeconds = 0.25f, CanopyDelay = 2, CanopySeconds = 1.5f,
        RiseDelay = 3.25f, RiseSeconds = 5, RiseHeight = 15;

    /// <summary>The pieces in the order of packing.</summary>
    public SceneObject[] stages = [];

    /// <summary>The same pieces beside the box, which show what there is to pack.</summary>
    public SceneObject heap = null!;

    /// <summary>The whole box, its straps and its parachute.</summary>
    public SceneObject box = null!, harness = null!, parachute = null!;

    /// <summary>Stands open at first, and lies level when it is shut.</summary>
    public SceneObject lid = null!;

    private int lastIndex = -1;

    /// <summary>Closes the box and lifts it away. The template binds it to the completion.</summary>
    public void PackStuffEndCallback()
    {
        Pack(stages.Length - 1);
        lid.transform.TweenLocalRotation(Quaternion.Identity, LidSeconds).SetEase(Ease.OutBounce);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_HORDE_CAPSULE_TAKEOFF, box.transform.position);
        Unfold(harness, StrapDelay, StrapSeconds, 1, Ease.OutBack);
        Unfold(parachute, CanopyDelay, CanopySeconds, 0.5f, Ease.InOutCirc);
        var rising = box.transform;
        rising.TweenPosition(rising.position + new Vector3(0, RiseHeight, 0), RiseSeconds).SetEase(Ease.InSine).SetDelay(RiseDelay)
            .OnComplete(() => box.SetActive(false));
    }

    private static void Unfold(SceneObject folded, float delay, float seconds, float share, Ease ease)
    {
        var size = folded.transform.localScale;
        folded.SetActive(true);
        folded.transform.localScale = Vector3.Zero;
        folded.transform.TweenScale(size * share, seconds).SetEase(ease).SetDelay(delay);
    }

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        harness.SetActive(false);
        parachute.SetActive(false);
        foreach (var piece in stages)
            piece.SetActive(false);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        Pack((int)float.Lerp(-1, stages.Length - 1, ObjectiveProgress)); // the first piece comes at once, the last at the end
    }

    /// <summary>Packs all pieces up to this one.</summary>
    private void Pack(int index)
    {
        while (lastIndex < index)
        {
            var piece = stages[++lastIndex];
            heap.transform[lastIndex].sceneObject.SetActive(false);
            heap.SetActive(lastIndex < stages.Length - 1);
            var size = piece.transform.localScale;
            piece.SetActive(true);
            piece.transform.localScale = Vector3.Zero;
            piece.transform.TweenScale(size, PopSeconds).SetEase(Ease.OutExpo);
        }
    }
}
