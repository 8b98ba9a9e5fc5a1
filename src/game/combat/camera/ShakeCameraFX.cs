namespace Grimsquad.Combat;

/// <summary>Shakes the player's camera when its object is enabled, or instead when it is disabled.</summary>
public sealed class ShakeCameraFX : Component
{
    /// <summary>Seconds of the shake, and metres to each side.</summary>
    public float shakeTime = 0.25f, shakeAmount = 2;
    public bool shakeOnDisable;

    protected override void OnEnable() => Shake(!shakeOnDisable);

    protected override void OnDisable() => Shake(shakeOnDisable);

    private void Shake(bool isWanted)
    {
        if (isWanted && CameraRig.active?.Get<CameraFollow>() is { isActiveAndEnabled: true } film)
            film.shake(shakeTime, shakeAmount);
    }
}
