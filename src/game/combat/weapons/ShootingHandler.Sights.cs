/*
 * Keeps one flash object for the equipped weapon and switches it on again for each pellet, instead
 * of creating a new one. Firing only sets the time at which the flash ends; ShowTarget, called
 * from Update, hides it, so without that call it would stay lit.
 */
namespace Grimsquad.Combat;

/// <summary>The muzzle flash, and the mark under the target.</summary>
public partial class ShootingHandler
{
    private protected SceneObject? _weaponMuzzleFlash;
    private float _flashEnds;
    private TargetMark? _targetMark;

    private void EquipMuzzleFlash(WeaponSpecs specs)
    {
        // Comes before the early return, so that a weapon without a flash doesn't keep the
        // previous weapon's.
        SceneObject.Destroy(_weaponMuzzleFlash);
        _weaponMuzzleFlash = null;
        if (bulletSpawn == null || specs.flash is not { } template)
            return;
        var turn = specs.muzzleFlashRotation;
        _weaponMuzzleFlash = template.Create(Vector3.Zero, Headings.ToRotation(turn.X, turn.Y, turn.Z), bulletSpawn.sceneObject);
        _weaponMuzzleFlash.SetActive(false);
    }

    private void turnOnMuzzleFlashShootEffect()
    {
        var specs = _specs!;
        if (_weaponMuzzleFlash == null || specs.muzzleFlashTime <= 0)
            return;
        if (specs.muzzleFlashScaleParicleStartSize && AmmoHandler != null)
        {
            // Rises slowly at first, then faster: with 5 segments, shot number 0 gives 0, 2 gives
            // about 0.29 and 4 gives 1.
            float share = 1 - MathF.Cos((float)AmmoHandler.GetConsequentShotNumber() / (specs.maxSegmentsAtATime - 1) * MathF.PI / 2);
            _weaponMuzzleFlash.transform.localScale =
                new Vector3(float.Lerp(specs.muzzleFlashMinParicleStartSize, specs.muzzleFlashMaxParicleStartSize, share));
        }
        // Restarts the effect, even if the last flash is still visible.
        _weaponMuzzleFlash.SetActive(false);
        _weaponMuzzleFlash.SetActive(true);
        _flashEnds = Time.now + specs.muzzleFlashTime;
    }

    private void ShowTarget()
    {
        if (_weaponMuzzleFlash is { activeSelf: true } && Time.now >= _flashEnds)
            _weaponMuzzleFlash.SetActive(false);
        // After the evacuation has started, the mark gets null even while the shooter still has a
        // target.
        _targetMark?.Show(_evacuationHasStarted ? null : getTarget(), _targetCollider);
    }
}
