namespace Grimsquad.Combat;

/// <summary>The magazine, and the reload of a clip.</summary>
public partial class ShootingHandler
{
    private const float ShortestClick = 0.1f;

    private protected static readonly int IsReloadingHash = Animator.Hash("isReloading");

    private protected readonly ClipMagazine _clip;
    private protected IMagazine _magazine;
    private float _nextSegmentIn;

    public ShootingHandler() => _magazine = _clip = new ClipMagazine(this);

    /// <summary>Whether it can't fire until its clip is full. The player's magazine can also be used while it is refilled.</summary>
    public bool isReloading() => _clip.isReloading;

    /// <inheritdoc cref="IMagazine.isEmpty"/>
    public bool isMagEmpty() => _magazine.isEmpty;

    public virtual float getReloadTime() => _specs!.reloadTime;

    public virtual void startReload(bool instantReload)
    {
        _clip.Reload(getReloadTime(), instantReload);
        _nextSegmentIn = Time.now;
        ShowReload(true);
    }

    public void weaponReloaded()
    {
        _clip.Fill(_specs!.clipSize);
        _attackStamp = Time.now - _specs.firerate;
        if (isOwnerAlive)
            _sounds?.PlayReady();
        ShowReload(false);
    }

    private bool isOwnerAlive => _healthHandler is { } owner && !owner.isDead();

    /// <summary>Takes a full magazine for a new weapon. Guns that warm up use a clip, also in the player's hands.</summary>
    private void TakeMagazine(WeaponSpecs specs)
    {
        _clip.Fill(specs.clipSize);
        AmmoHandler?.Initialization(specs);
        _magazine = AmmoHandler is { } own && specs.warmUpUpgrade == null ? own : _clip;
        if (_magazine == _clip)
            reloadIndicatorBase?.SetActive(true);
    }

    private void UpdateClip()
    {
        if (_specs == null)
            return;
        if (_clip.isReloadOver)
            weaponReloaded();
        else if (isReloading() && _specs.warmUpUpgrade == null && Time.now >= _nextSegmentIn && isOwnerAlive)
            SoundSegment();
        reloadIndicator?.fillAmount = _clip.filled;
        ReloadInPause(_specs);
    }

    private void SoundSegment()
    {
        _nextSegmentIn += MathF.Max(ShortestClick, _specs!.perSegmentReloadTime);
        _sounds?.PlaySegmentIn();
    }

    private void ShowReload(bool isOn)
    {
        reloadIndicatorBase?.SetActive(true);
        _animator?.SetBool(IsReloadingHash, isOn);
    }
}
