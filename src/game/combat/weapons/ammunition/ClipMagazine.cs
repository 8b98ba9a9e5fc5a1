namespace Grimsquad.Combat;

/// <summary>
/// The magazine of turrets and squad-mates, and of guns that warm up. It holds single pellets, and is exchanged as soon as it is empty.
/// </summary>
internal sealed class ClipMagazine(ShootingHandler gun) : IMagazine
{
    /// <summary>Pellets in a full clip; 0 if it never gets empty.</summary>
    private int _size;
    private float _reloadStart, _reloadSeconds;

    public int pelletsLeft { get; private set; }
    public bool isReloading { get; private set; }
    public bool isReloadOver => isReloading && Time.now - _reloadStart > _reloadSeconds;

    /// <summary>The share of the clip that is left, or of the reload that is done.</summary>
    public float filled => Math.Clamp(isReloading ? (Time.now - _reloadStart) / _reloadSeconds : (float)pelletsLeft / _size, 0, 1);

    bool IMagazine.isEmpty => false; // it is exchanged at once
    int IMagazine.burstNumber => 0;

    public void Fill(int size) => (pelletsLeft, _size, isReloading) = (size, size, false);

    public void Reload(float seconds, bool isOver) =>
        (pelletsLeft, isReloading, _reloadSeconds, _reloadStart) = (0, true, seconds, isOver ? Time.now - seconds : Time.now);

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
