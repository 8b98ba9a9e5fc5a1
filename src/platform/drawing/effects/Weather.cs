namespace Grimsquad.Platform;

/// <summary>Lets rain or snow fall around the camera while it is on. Rain leaves puddles, and snow lies on all that looks up.</summary>
public sealed class Weather : Visible<Weather>
{
    public bool isSnow;

    /// <summary>1 is a steady fall, 2 a heavy one.</summary>
    public float amount = 1;
}
