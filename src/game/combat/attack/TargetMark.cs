namespace Grimsquad.Combat;

/// <summary>
/// Marks the enemy that a weapon will hit: with an edge, and with a ring on the ground, which shrinks onto each new target. In a brawl,
/// the edge is enough.
/// </summary>
internal sealed class TargetMark
{
    private const float PerMetre = 1 / 7.5f, LockOnSeconds = 0.5f;

    private readonly SceneObject _mark;
    private SceneObject? _previousTarget;
    private Collider? _body;
    private Figure? _figure;

    public TargetMark(Template template)
    {
        _mark = template.Create();
        _mark.SetActive(false);
    }

    /// <summary>Marks the target, or nobody.</summary>
    public void Show(SceneObject? target)
    {
        if (_previousTarget is { activeInHierarchy: false })
            _previousTarget = null;
        _figure?.isMarked = false;
        if (target == null)
        {
            _mark.SetActive(false);
            return;
        }
        bool isNew = target != _previousTarget;
        if (isNew)
            (_previousTarget, _body, _figure) = (target, target.Get<Collider>(), target.Get<Figure>());
        _figure?.isMarked = true;
        _mark.SetActive(_figure == null || !Fight.throng.isBrawl);
        var place = _mark.transform;
        float size = 0.2f;
        place.position = target.transform.position;
        if (_body.IsAlive())
        {
            var bounds = _body.bounds;
            place.position = bounds.center - new Vector3(0, bounds.size.Y / 2, 0);
            size = MathF.Min(bounds.size.X, bounds.size.Y) * PerMetre;
        }
        if (!isNew)
            return;
        Tweens.Kill(place);
        place.localScale = new Vector3(2 * size);
        place.TweenScale(size, LockOnSeconds).SetEase(Ease.OutExpo);
    }
}
