namespace Grimsquad.Combat;

/// <summary>What is seen of shooting: the flash at the muzzle, and the mark below whom it aims at.</summary>
public partial class ShootingHandler
{
    private const float MarkPerMetre = 1 / 7.5f, LockOnSeconds = 0.5f;

    private protected SceneObject? _weaponMuzzleFlash;
    private float _flashEnds;
    private SceneObject? _targetingIndicator;
    private SceneObject? _previousTarget;

    private void EquipMuzzleFlash(WeaponSpecs specs)
    {
        SceneObject.Destroy(_weaponMuzzleFlash);
        _weaponMuzzleFlash = null;
        if (bulletSpawn == null || specs.flash is not { } template)
            return;
        var turn = specs.muzzleFlashRotation;
        _weaponMuzzleFlash = template.Create(Vector3.Zero, Headings.ToRotation(turn.X, turn.Y, turn.Z), bulletSpawn.sceneObject);
        _weaponMuzzleFlash.SetActive(false);
    }

    private void FlashMuzzle()
    {
        var specs = _specs!;
        if (_weaponMuzzleFlash == null || specs.muzzleFlashTime <= 0)
            return;
        if (specs.muzzleFlashScaleParicleStartSize && AmmoHandler != null)
        {
            float share = 1 - MathF.Cos((float)AmmoHandler.GetConsequentShotNumber() / (specs.maxSegmentsAtATime - 1) * MathF.PI / 2);
            _weaponMuzzleFlash.transform.localScale = new Vector3(float.Lerp(specs.muzzleFlashMinParicleStartSize, specs.muzzleFlashMaxParicleStartSize, share));
        }
        // From the start, even if the last one still shines.
        _weaponMuzzleFlash.SetActive(false);
        _weaponMuzzleFlash.SetActive(true);
        _flashEnds = Time.now + specs.muzzleFlashTime;
    }

    private void ShowTarget()
    {
        if (_weaponMuzzleFlash is { activeSelf: true } && Time.now >= _flashEnds)
            _weaponMuzzleFlash.SetActive(false);
        if (_targetingIndicator == null)
            return;
        var target = _evacuationHasStarted ? null : getTarget();
        _targetingIndicator.SetActive(target != null);
        if (_previousTarget is { activeInHierarchy: false })
            _previousTarget = null;
        if (target == null)
            return;
        var place = _targetingIndicator.transform;
        float size = 0.2f;
        place.position = target.transform.position;
        if (_targetCollider.IsAlive())
        {
            var bounds = _targetCollider.bounds;
            place.position = bounds.center - new Vector3(0, bounds.size.Y / 2, 0);
            size = MathF.Min(bounds.size.X, bounds.size.Y) * MarkPerMetre;
        }
        if (target == _previousTarget)
            return;
        _previousTarget = target;
        Tweens.Kill(place);
        place.localScale = new Vector3(2 * size);
        place.TweenScale(size, LockOnSeconds).SetEase(Ease.OutExpo);
    }
}
