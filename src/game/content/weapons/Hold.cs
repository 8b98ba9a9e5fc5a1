namespace Grimsquad.Content.Weapons;

/// <summary>How a weapon is carried into a fight.</summary>
internal enum Carriage { Shouldered, Hip, OnTheShoulder, OneHand, TwoHands }

/// <summary>How a weapon is held and handled, and where on it what is.</summary>
internal sealed class Hold
{
    public Carriage carriage { get; init; } = Carriage.Shouldered;

    /// <summary>Where the left hand takes hold.</summary>
    public Vector3 support { get; init; } = new(0, 0, 0.34f);
    public Vector3 muzzle { get; init; }

    /// <summary>Where spent cases fly out, to the right.</summary>
    public Vector3 shells { get; init; }

    /// <summary>The edge that draws a trail through the air.</summary>
    public Vector3 edge { get; init; }

    /// <summary>Where barrels turn by themselves.</summary>
    public Vector3 rotator { get; init; }

    /// <summary>Seconds between shots, and how far each throws it back, in metres.</summary>
    public float interval { get; init; } = 0.5f;
    public float kick { get; init; } = 0.03f;

    /// <summary>What pours out while it fires.</summary>
    public Template? stream { get; init; }
}
