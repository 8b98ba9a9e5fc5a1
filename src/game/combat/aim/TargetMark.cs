namespace Grimsquad.Combat;

/// <summary>The mark under the enemy that a weapon will hit. It shrinks onto each new target.</summary>
internal sealed class TargetMark
{
    private const float PerMetre = 1 / 7.5f, LockOnSeconds = 0.5f;

    private readonly SceneObject _mark;
    private SceneObject? _previousTarget;

    public TargetMark(Template template)
    {
        _mark = template.Create();
        _mark.SetActive(false);
    }

    /// <summary>Puts the mark under the target, or hides it.</summary>
    public void Show(SceneObject? target, Collider? body = null)
    {
        _mark.SetActive(target != null);
        if (_previousTarget is { activeInHierarchy: false })
            _previousTarget = null;
        if (target == null)
            return;
        var place = _mark.transform;
        float size = 0.2f;
        place.position = target.transform.position;
        if (body.IsAlive())
        {
            var bounds = body.bounds;
            place.position = bounds.center - new Vector3(0, bounds.size.Y / 2, 0);
            size = MathF.Min(bounds.size.X, bounds.size.Y) * PerMetre;
        }
        if (target == _previousTarget)
            return;
        _previousTarget = target;
        Tweens.Kill(place);
        place.localScale = new Vector3(2 * size);
        place.TweenScale(size, LockOnSeconds).SetEase(Ease.OutExpo);
    }
}
