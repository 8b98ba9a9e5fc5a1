namespace Grimsquad.Content.Weapons;

/// <summary>How a weapon is carried in a fight.</summary>
internal enum Carriage { Shouldered, Hip, OnTheShoulder, OneHand, TwoHands }

/// <summary>How a weapon is held, and where its parts are. Positions are in metres from the grip.</summary>
internal sealed class Hold
{
    public Carriage carriage { get; init; } = Carriage.Shouldered;

    /// <summary>Grip of the left hand.</summary>
    public Vector3 support { get; init; } = new(0, 0, 0.34f);
    public Vector3 muzzle { get; init; }

    /// <summary>Port where spent cases fly out, to the right.</summary>
    public Vector3 shells { get; init; }

    /// <summary>Tip of the blade, which draws a trail through the air.</summary>
    public Vector3 edge { get; init; }

    /// <summary>Axis of the rotating barrels.</summary>
    public Vector3 rotator { get; init; }

    /// <summary>Seconds between two shots of the animation.</summary>
    public float interval { get; init; } = 0.5f;

    /// <summary>Metres that each shot pushes the weapon back.</summary>
    public float kick { get; init; } = 0.03f;

    /// <summary>An effect that runs as long as the weapon fires.</summary>
    public Template? stream { get; init; }
}
