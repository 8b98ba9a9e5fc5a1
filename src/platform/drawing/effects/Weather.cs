namespace Grimsquad.Platform;

/// <summary>Rain or snow around the camera. Rain leaves puddles; snow covers surfaces that face up.</summary>
public sealed class Weather : Visible<Weather>
{
    public bool isSnow;

    /// <summary>How deep snow lies, from 0 to 1.</summary>
    public float depth = 1;

    /// <summary>The intensity: 1 is steady, 2 is heavy.</summary>
    public float amount = 1;

    /// <summary>The depth of the snow on the ground now, from 0 to 1.</summary>
    public static float snow => !shown.IsEmpty && shown[0].isSnow ? shown[0].depth : 0;
}
