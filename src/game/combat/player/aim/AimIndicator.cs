/*
 * Holds the state of an aim display, while subclasses draw it and apply its alpha. The setters
 * only store values, which LateUpdate has drawn in each frame between Show and Hide. One tween at
 * a time drives the alpha: first the fade, then perhaps the pulse.
 */
namespace Grimsquad.Combat;

/// <summary>Shows on the ground where the player aims. It fades in, may pulse, and vanishes when the aim ends.</summary>
public abstract class AimIndicator : Component
{
    /// <summary>Shows the weapon's full range, however far away the aim is.</summary>
    public bool StaticDistance;

    public float WeaponRangeToIndicatorRangeFactor = 1.5f;
    public float ShowTime = 1, MaxAlpha = 0.25f;

    /// <summary>Lowest alpha of the pulse; below 0 there is no pulse.</summary>
    public float AlphaLoopMinValue = -1, AlphaLoopTime;

    private protected float _distance, _weaponRange = 8;
    private protected Vector3 _direction;
    private protected bool _canShoot;
    private Tween? _tweener;
    private bool _isVisible;

    public bool isShown => _isVisible;

    public void SetWeaponRange(float range) => _weaponRange = range;
    public void SetCanShoot(bool canShoot) => _canShoot = canShoot;
    public void SetDirection(Vector3 direction) => _direction = direction;
    /// <summary>
    /// Uses the range stored at this moment, so SetWeaponRange must come first. With factor 1.5 and
    /// range 8, a value of 0.5 gives 6, and StaticDistance gives 12.
    /// </summary>
    public void SetDistance(float value) => _distance = WeaponRangeToIndicatorRangeFactor * _weaponRange * (StaticDistance ? 1 : value);

    public void Show()
    {
        _isVisible = true;
        // The field stays set until Hide, so repeated calls don't restart the fade.
        _tweener ??= Tween.Float(GetAlpha(), MaxAlpha, ShowTime, SetAlpha).SetTarget(this).OnComplete(Pulse);
    }

    public void Hide()
    {
        if (!_isVisible)
            return;
        _distance = 0;
        _direction = Vector3.Zero;
        _isVisible = false;
        _tweener?.Kill();
        _tweener = null;
        HideIndicator();
    }

    protected abstract void SetAlpha(float alpha);
    protected abstract float GetAlpha();
    protected abstract void HideIndicator();
    protected abstract void DrawIndicator();

    protected override void Start()
    {
        // Show may have run before Start, and its display must stay.
        if (!_isVisible)
            HideIndicator();
    }

    protected override void LateUpdate()
    {
        if (_isVisible)
            DrawIndicator();
    }

    protected override void OnDisable() => Hide();

    private void Pulse()
    {
        // Stored in place of the finished fade, so that Hide can end the endless loop.
        if (AlphaLoopMinValue >= 0 && AlphaLoopMinValue < MaxAlpha && AlphaLoopTime > 0)
            _tweener = Tween.Float(GetAlpha(), AlphaLoopMinValue, AlphaLoopTime, SetAlpha)
                .SetTarget(this).SetLoops(Tween.Forever, yoyo: true);
    }
}
