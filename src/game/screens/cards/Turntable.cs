namespace Grimsquad.Screens;

/// <summary>Turns its object slowly after a short rest, and faster while A or D is held.</summary>
public sealed class Turntable : Component
{
    private const float IdleSpeed = 22, KeySpeed = 170, SecondsOfRest = 1.2f;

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
        float way = (Input.IsDown(Key.A) ? 1 : 0) - (Input.IsDown(Key.D) ? 1 : 0);
        if (way != 0)
            _rest = SecondsOfRest;
        else if ((_rest -= Time.realDelta) >= 0 || Motion.isReduced)
            return;
        transform.Turn((way != 0 ? way * KeySpeed : IdleSpeed) * Time.realDelta);
    }
}
