namespace Grimsquad.Combat;

/// <summary>The flash of a gun's shots.</summary>
internal sealed class MuzzleFlash
{
    private readonly WeaponSpecs _gun;
    private readonly SceneObject _flash;
    private float _ends;

    private MuzzleFlash(WeaponSpecs gun, Template template, Transform muzzle)
    {
        _gun = gun;
        var turn = gun.muzzleFlashRotation;
        _flash = template.Create(Vector3.Zero, Headings.ToRotation(turn.X, turn.Y, turn.Z), muzzle.sceneObject);
        _flash.SetActive(false);
    }

    /// <returns>Null for a gun that has none.</returns>
    public static MuzzleFlash? Create(WeaponSpecs gun, Transform? muzzle) =>
        muzzle != null && gun is { flash: { } template, muzzleFlashTime: > 0 } ? new(gun, template, muzzle) : null;

    /// <param name="burst">Number of the burst. Some flashes grow with it.</param>
    public void Show(Transform muzzle, int burst)
    {
        if (_flash.transform.parent != muzzle)
            _flash.transform.SetParent(muzzle, keepWorldPlace: false);
        if (_gun.muzzleFlashScaleParicleStartSize)
        {
            float share = 1 - MathF.Cos((float)burst / (_gun.maxSegmentsAtATime - 1) * MathF.PI / 2);
            _flash.transform.localScale =
                new Vector3(float.Lerp(_gun.muzzleFlashMinParicleStartSize, _gun.muzzleFlashMaxParicleStartSize, share));
        }
        // Restarts the effect, even if the last flash is still visible.
        _flash.SetActive(false);
        _flash.SetActive(true);
        _ends = Time.now + _gun.muzzleFlashTime;
    }

    public void Update()
    {
        if (_flash.activeSelf && Time.now >= _ends)
            _flash.SetActive(false);
    }

    public void Destroy() => SceneObject.Destroy(_flash);
}
