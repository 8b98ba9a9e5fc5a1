/*
 * Runs one routine over the affected objects: each starts its own tweens 0.2 s after the one
 * before, so they leave in a staggered row. After a last pause the routine destroys them all
 * together.
 */
namespace Grimsquad.Presentation;

/// <summary>Lets an objective's items rise, spin and vanish.</summary>
public sealed class PickupObjectiveEffect : Component
{
    private const float Pause = 0.2f, LastPause = 3.5f;

    public SceneObject[] objectsThatShouldBeAffected = [];

    /// <summary>Starts the effect, when the objective is completed.</summary>
    public void Play() => StartRoutine(Run());

    private IEnumerator<Wait?> Run()
    {
        foreach (var affected in objectsThatShouldBeAffected)
        {
            Celebrate(affected);
            yield return Wait.Seconds(Pause);
        }
        yield return Wait.Seconds(LastPause);
        foreach (var affected in objectsThatShouldBeAffected)
            SceneObject.Destroy(affected);
    }

    private static void Celebrate(SceneObject affected)
    {
        var transform = affected.transform;
        transform.TweenPosition(transform.position + Vector3.UnitY, 0.5f).SetEase(Ease.OutCirc);
        List<MeshRenderer> renderers = [];
        affected.GetAllInChildren(renderers);
        // The tint is tweened per renderer, since one object can hold several meshes.
        foreach (var renderer in renderers)
            Tween.From(() => renderer.tint, new Color(0.7f, 0.7f, 0.7f), 0.5f, now => renderer.tint = now, Color.Mix).SetTarget(affected);

        // Counted from this call, the turn ends at 0.75 + 2.25 = 3 s and the shrinking at 2.75 s.
        // Even the last object is destroyed only after 0.2 + 3.5 = 3.7 s, so longer tweens here
        // need a longer LastPause.
        transform.TweenTurn(new Vector3(0, 5400, 0), 2.25f).SetDelay(0.75f);
        transform.TweenScale(Vector3.Zero, 1.75f).SetEase(Ease.InOutElastic).SetDelay(1);
    }
}
