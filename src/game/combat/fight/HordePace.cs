namespace Grimsquad.Combat;

/// <summary>How fast enemies come for the player. The mission sets the pace, and spawners and walkers follow it.</summary>
public sealed class HordePace
{
    private float _quietUntil;

    /// <summary>Whether walkers go as fast as they can.</summary>
    public bool isHurried { get; set; }

    /// <summary>Whether no enemy is near, so that the next wave is to come at once.</summary>
    public bool isWaveCalled { get; private set; }

    /// <summary>The player's average velocity over the last seconds, in metres a second; none while he stays in one area.</summary>
    public Vector3? course { get; private set; }

    /// <summary>Whether only a few enemies come at once.</summary>
    public bool isQuiet => Time.now < _quietUntil;

    /// <summary>Lets the player rest for some seconds.</summary>
    public void CalmDown(float seconds) => _quietUntil = Time.now + seconds;

    public void CallWave() => isWaveCalled = true;

    /// <summary>Ends the call, because a wave is on its way or the player has met others.</summary>
    public void EndCall() => isWaveCalled = false;

    public void Follow(Vector3? course) => this.course = course;
}
