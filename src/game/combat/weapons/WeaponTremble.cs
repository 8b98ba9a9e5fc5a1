/*
 * Swings the transform around the rotation it had when firing began, and restores that rotation
 * when firing ends.
 */
namespace Grimsquad.Combat;

/// <summary>Shakes an automatic gun while it fires.</summary>
public sealed class WeaponTremble : Component
{
    private const float Degrees = 1.6f, Pace = 43;

    private Quaternion _rest;
    private bool _isFiring;

    public bool isFiring
    {
        set
        {
            // Setting true twice would otherwise store an already shaken rotation as the rest.
            if (_isFiring == value)
                return;
            _isFiring = value;
            if (value)
                _rest = transform.localRotation;
            else
                transform.localRotation = _rest;
        }
    }

    protected override void Update()
    {
        // Starts from the rest each frame, so offsets never add up.
        if (_isFiring)
            transform.localRotation = _rest * Headings.ToRotation(Degrees * MathF.Sin(Time.now * Pace * 2),
                Degrees * MathF.Sin(Time.now * Pace), 0);
    }
}
