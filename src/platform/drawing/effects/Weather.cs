namespace Grimsquad.Platform;

/// <summary>Rain or snow around the camera. Rain leaves puddles; snow covers surfaces that face up.</summary>
public sealed class Weather : Visible<Weather>
{
    public bool isSnow;

    /// <summary>The intensity: 1 is steady, 2 is heavy.</summary>
    public float amount = 1;
}
