namespace Grimsquad.Combat;

/// <summary>Fills the ring where a thrown thing is going to land, until it is there.</summary>
public sealed class LandingMark : Component
{
    private float _since, _seconds;

    public void CountDown(float seconds)
    {
        (_since, _seconds) = (Time.now, seconds);
        Get<GroundRing>()!.fill = 0;
    }

    protected override void Update()
    {
        float passed = Time.now - _since;
        if (passed >= _seconds)
            sceneObject.SetActive(false);
        else
            Get<GroundRing>()!.fill = passed / _seconds;
    }
}
