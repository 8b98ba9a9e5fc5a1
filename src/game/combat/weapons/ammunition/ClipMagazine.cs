namespace Grimsquad.Combat;

/// <summary>
/// The magazine of turrets and squad-mates, and of guns that warm up. It holds single pellets, and is exchanged as soon as it is empty.
/// </summary>
internal sealed class ClipMagazine(ShootingHandler gun) : IMagazine
{
    private const float ShortestClick = 0.1f;

    /// <summary>Pellets in a full clip; 0 if it never gets empty.</summary>
    private int _size;
    private float _reloadStart, _reloadSeconds, _nextSegmentIn;

    public int pelletsLeft { get; private set; }
    public bool isReloading { get; private set; }

    /// <summary>The share of the clip that is left, or of the reload that is done.</summary>
    public float filled => Math.Clamp(isReloading ? (Time.now - _reloadStart) / _reloadSeconds : (float)pelletsLeft / _size, 0, 1);

    bool IMagazine.isEmpty => false; // it is exchanged at once
    int IMagazine.burstNumber => 0;

    public void Fill(int size) => (pelletsLeft, _size, isReloading) = (size, size, false);

    public void Reload(float seconds, bool isOver)
    {
        (pelletsLeft, isReloading) = (0, true);
        (_reloadSeconds, _reloadStart, _nextSegmentIn) = (seconds, isOver ? Time.now - seconds : Time.now, Time.now);
    }

    /// <summary>Continues a reload. Segments click into place, unless the gun reloads as it cools down.</summary>
    public void Update()
    {
        if (gun.getSpecs() is not { } weapon)
            return;
        if (isReloading && Time.now - _reloadStart > _reloadSeconds)
        {
            gun.weaponReloaded();
        }
        else if (isReloading && weapon.warmUpUpgrade == null && Time.now >= _nextSegmentIn && gun.Get<HealthHandler>()?.isDead() == false)
        {
            _nextSegmentIn += MathF.Max(ShortestClick, weapon.perSegmentReloadTime);
            gun.Get<WeaponAudioHandler>()?.PlaySegmentIn();
        }
    }

    void IMagazine.BeginBurst(float start) { }

    bool IMagazine.TryLoad()
    {
        if (pelletsLeft > 0 || _size <= 0)
            return true;
        if (!isReloading)
            gun.startReload(instantReload: false);
        return false;
    }

    void IMagazine.TakePellet() => pelletsLeft--;
}
