using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The number that shows the damage above somebody. Hits in quick succession add up for a moment.</summary>
internal sealed class DamageNumber(HealthHandler body)
{
    /// <summary>Seconds between two updates, and after the last hit until the number floats away.</summary>
    private const float Pause = 0.2f, Seconds = 0.5f;

    /// <summary>Seconds for which a number adds up hits. Giants are hit without a pause, and a total of all would say nothing.</summary>
    private const float LongestSum = 1.2f;

    private readonly Collider? _collider = body.Get<Collider>();
    private readonly Figure? _figure = body.Get<Figure>();
    private FloatingTextDisplayer? _text, _previous;
    private float _sum, _height, _firstAt, _lastHit, _nextUpdate;
    private float _shown = -1;
    private HitMood _mood;

    public void Add(in HitReport report)
    {
        if (!body.displayDamage || body.isOthersVictim)
            return;
        _height = body.displayDamageYOffset + 1.25f * body.giantScale * (_collider?.bounds.size.Y ?? 0);
        _mood = report.hit.isFrost ? HitMood.Cold : body.isDazedGiant ? HitMood.Strong
            : body.StunModeHitDamageMultiplier < 1 ? HitMood.Weak : HitMood.Usual;
        if (_sum <= 0)
            _firstAt = Time.now;
        _lastHit = Time.now;
        _sum += report.damage;
    }

    public void ShowSum()
    {
        if (_sum <= 0)
            return;
        bool isLong = Time.now > _firstAt + LongestSum;
        if (_sum != _shown && (isLong || Time.now >= _nextUpdate))
            Show(isFloating: false);
        if (isLong || Time.now > _lastHit + Seconds)
            Release();
    }

    /// <summary>Shows the final sum, and lets it float away.</summary>
    public void Finish()
    {
        if (_sum > 0 && body.displayDamage)
            Show(isFloating: true);
        Release();
    }

    public void Forget() => (_text, _sum, _shown) = (null, 0, -1);

    /// <summary>Lets the number float away. The next hit gets a new one.</summary>
    private void Release()
    {
        if (_text.IsAlive())
            _text.StartFloating();
        Forget();
    }

    /// <summary>Takes a new number. The last one disappears at once, so that nobody has two.</summary>
    private void Begin()
    {
        if (_previous.IsAlive() && _previous.owner == this)
            _previous.sceneObject.SetActive(false);
        _previous = _text = PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>();
        _previous?.owner = this;
    }

    private void Show(bool isFloating)
    {
        bool isNew = _text == null;
        if (isNew)
            Begin();
        if (_figure is { isMarked: true })
            _text?.isTargets = true;
        int number = Math.Max(1, (int)MathF.Round(_sum * SkillUpgradeType.Points));
        var place = body.transform.position + new Vector3(0, _height, 0);
        _text?.ShowNumber(place, number, _mood, isFloating, 0.75f, isNew ? 2.25f : 0.55f, body.giantScale);
        (_shown, _nextUpdate) = (_sum, Time.now + Pause);
    }
}
