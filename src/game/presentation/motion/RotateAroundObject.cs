namespace Grimsquad.Presentation;

/// <summary>Turns left and right and steps from side to side, like a guard. It faces the world's z axis.</summary>
public sealed class RotateAroundObject : Component
{
    /// <summary>Speed of the turns in radians a second, and their largest extent in degrees.</summary>
    public float rotationSpeed, maxRotation;

    /// <summary>The same for the steps, in metres.</summary>
    [SetOutside] public float translationSpeed, maxTranslation;

    private Quaternion cachedRot;
    private Vector3 cachedPos;

    protected override void Awake()
    {
        var ahead = transform.forward;
        cachedRot = Quaternion.Concatenate(transform.rotation, Headings.ToRotation(-Headings.Of(ahead)));
        cachedPos = transform.position;
    }

    protected override void Update()
    {
        transform.rotation = Quaternion.Concatenate(cachedRot, Headings.ToRotation(-maxRotation * MathF.Sin(Time.now * rotationSpeed)));
        if (maxTranslation != 0)
            transform.position = cachedPos + new Vector3(maxTranslation * MathF.Sin(Time.now * translationSpeed), 0, 0);
    }
}
