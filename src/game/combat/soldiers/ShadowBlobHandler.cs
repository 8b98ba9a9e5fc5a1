namespace Grimsquad.Combat;

/// <summary>The shadow on the ground below a character. It grows as he lands, and shrinks when he is picked up.</summary>
public sealed class ShadowBlobHandler : Component
{
    private const float LandingSeconds = 2.5f;

    public SceneObject ShadowBlob = null!;

    private Vector3 localScaleDefault;

    public void ScaleIn(float delayTime, float time) => Scale(localScaleDefault, delayTime, time);
    public void ScaleOut(float delayTime, float time) => Scale(Vector3.Zero, delayTime, time);

    protected override void Awake()
    {
        localScaleDefault = ShadowBlob.transform.localScale;
        ShadowBlob.transform.localScale = Vector3.Zero;
    }

    protected override void Start() => ScaleIn(0, LandingSeconds);

    private void Scale(Vector3 to, float delay, float seconds)
    {
        Tweens.Kill(ShadowBlob.transform);
        ShadowBlob.transform.TweenScale(to, seconds).SetEase(Ease.Linear).SetDelay(delay);
    }
}
