/*
 * Shows a short text in a box as wide as the text plus 64, holds it for 2.5 seconds, fades it out
 * in half a second and then deactivates the object. Calling Show again while it is up restarts
 * this with the new text.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>Answers who clicks on a mission out of reach with the reason, such as the one to play first.</summary>
public sealed class NextPlanetToPlayHint : Component
{
    private Text HintText = null!;
    private Group CanvasGroup = null!;

    public void Show(string why)
    {
        // The old fade would otherwise go on lowering the opacity and hide the new text early.
        Tweens.Kill(this);
        HintText.text = why;
        CanvasGroup.alpha = 1;
        var rect = (RectTransform)transform;
        rect.SetWidth(HintText.preferredWidth + 64);
        if (sceneObject.activeSelf && !Motion.isReduced)
        {
            // The punch has its own target, so the Kill above leaves it running. Completing it
            // first keeps a second punch from starting off the resting place.
            Tweens.Complete(rect);
            rect.PunchPosition(new Vector3(0, -10, 0), 0.5f).SetEase(Ease.OutExpo).SetTarget(rect).InRealTime();
        }
        sceneObject.SetActive(true);
        Tween.Float(1, 0, 0.5f, alpha => CanvasGroup.alpha = alpha).SetDelay(2.5f).SetEase(Ease.InOutSine).SetTarget(this).InRealTime().OnComplete(() => sceneObject.SetActive(false));
        AudioManager.Instance?.playSound(SoundIds.SOUND_NOT_ENOUGH_CURRENCY);
    }

    protected override void Awake()
    {
        CanvasGroup = sceneObject.Add<Group>(static group => group.blocksPointer = false);
        sceneObject.AddBox(Place.Fill(), Look.Bone, 10);
        HintText = sceneObject.AddText("", Lettering.StrongBody, Place.Center(0, 0), Look.Ink);
    }

    /// <summary>
    /// Deactivates itself too, so that a half-faded hint doesn't come back when its parent is
    /// enabled again.
    /// </summary>
    protected override void OnDisable()
    {
        Tweens.Kill(this);
        sceneObject.SetActive(false);
    }
}
