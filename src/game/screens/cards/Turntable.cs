namespace Grimsquad.Screens;

/// <summary>Turns its object slowly after a short rest.</summary>
public sealed class Turntable : Component
{
    private const float Speed = 22, SecondsOfRest = 1.2f;

    private float _rest;

    protected override void OnEnable() => _rest = SecondsOfRest;

    /// <summary>Turns to the front and rests again.</summary>
    public void Restart()
    {
        transform.localRotation = Quaternion.Identity;
        _rest = SecondsOfRest;
    }

    protected override void Update()
    {
        if ((_rest -= Time.realDelta) < 0 && !Motion.isReduced)
            transform.Turn(Speed * Time.realDelta);
    }
}
