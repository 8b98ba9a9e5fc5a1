namespace Grimsquad.Combat;

/// <summary>The simple magazine: a number of shots and a reload time.</summary>
public partial class ShootingHandler
{
    /// <summary>Seconds without a shot after which a magazine that is less than half full is reloaded; 0 or less is never.</summary>
    public float autoReloadAfterSeconds = -1;

    /// <summary>Shows the shots left, or the progress of the reload.</summary>
    public Image? reloadIndicator;
    public SceneObject? reloadIndicatorBase;

    private const float ShortestClick = 0.1f;

    private protected int _ammo;
    private protected float _reloadStamp = -1;
    private bool _isReloading;
    private float _reloadTime, _nextSegmentIn;

    private protected static readonly int IsReloadingHash = Animator.Hash("isReloading");

    public bool isReloading() => _isReloading;

    /// <summary>Whether the player's magazine is empty. A simple one is reloaded at once.</summary>
    public bool isMagEmpty() => isPlayerAmmoSystemAvailable && AmmoHandler is { IsMagEmpty: true };

    public virtual float getReloadTime() => _specs!.reloadTime;

    public virtual void startReload(bool instantReload)
    {
        _isReloading = true;
        _ammo = 0;
        _reloadTime = getReloadTime();
        _reloadStamp = instantReload ? Time.now - _reloadTime : Time.now;
        _nextSegmentIn = Time.now;
        ShowReload(true);
    }

    public void weaponReloaded()
    {
        _isReloading = false;
        _ammo = _specs!.clipSize;
        _attackStamp = Time.now - _specs.firerate;
        if (_healthHandler is { } owner && !owner.isDead())
            _sounds?.PlayReady();
        ShowReload(false);
    }

    private void ResetMagazine()
    {
        _ammo = _specs?.clipSize ?? 0;
        _isReloading = false;
        _reloadStamp = -1;
        if (reloadIndicator != null)
            reloadIndicator.fillAmount = 1;
    }

    private void UpdateMagazine()
    {
        if (_specs == null)
            return;
        if (_isReloading && Time.now - _reloadStamp > _reloadTime)
            weaponReloaded();
        else if (_isReloading && _specs.warmUpUpgrade == null
            && Time.now >= _nextSegmentIn && _healthHandler is { } owner && !owner.isDead())
            SoundSegment();
        if (reloadIndicator != null)
            reloadIndicator.fillAmount = _isReloading ? Math.Clamp((Time.now - _reloadStamp) / _reloadTime, 0, 1)
                : Math.Clamp((float)_ammo / _specs.clipSize, 0, 1);
        if (!_isReloading && autoReloadAfterSeconds > 0 && _attackStamp > 0 && Time.now - _attackStamp > autoReloadAfterSeconds
            && _ammo < _specs.clipSize / 2)
            startReload(instantReload: false);
    }

    private void SoundSegment()
    {
        _nextSegmentIn += MathF.Max(ShortestClick, _specs!.perSegmentReloadTime);
        _sounds?.PlaySegmentIn();
    }

    private void ShowReload(bool isOn)
    {
        if (isPlayerAmmoSystemAvailable)
            return;
        reloadIndicatorBase?.SetActive(true);
        _animator?.SetBool(IsReloadingHash, isOn);
    }
}
