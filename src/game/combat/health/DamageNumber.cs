using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The number that shows the damage above somebody. Hits in quick succession add up for a moment.</summary>
internal sealed class DamageNumber(HealthHandler body)
{
    /// <summary>Seconds between two updates, and after the last hit until the number floats away.</summary>
    private const float Pause = 0.2f, Seconds = 0.5f;

    /// <summary>Seconds for which a number adds up hits. Giants are hit without a pause, and a total of all would say nothing.</summary>
    private const float LongestSum = 1.2f;

    private readonly Collider? _collider = body.Get<Collider>();
    private FloatingTextDisplayer? _text;
    private float _sum, _height, _firstAt, _lastAt, _nextUpdate;
    private float _shown = -1;
    private bool _isCold, _isWeak;

    /// <param name="isCold">Damage by frost has another colour.</param>
    public void Add(float damage, bool isCold)
    {
        _height = body.displayDamageYOffset + 1.25f * (_collider?.bounds.size.Y ?? 0);
        (_isCold, _isWeak) = (isCold, body.StunModeHitDamageMultiplier < 1);
        if (_sum <= 0)
            _firstAt = Time.now;
        _lastAt = Time.now;
        _sum += damage;
    }

    public void Update()
    {
        if (_sum <= 0)
            return;
        bool isLong = Time.now > _firstAt + LongestSum;
        if (_sum != _shown && (isLong || Time.now >= _nextUpdate))
            Show(isFloating: false);
        if (isLong || Time.now > _lastAt + Seconds)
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

    private void Show(bool isFloating)
    {
        bool isNew = _text == null;
        _text ??= PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>();
        int number = Math.Max(1, (int)MathF.Round(_sum * 10));
        _text?.ShowNumber(body.transform.position + new Vector3(0, _height, 0), number, _isCold, _isWeak, isFloating,
            0.75f, isNew ? 2.25f : 0.55f);
        (_shown, _nextUpdate) = (_sum, Time.now + Pause);
    }
}
