namespace Grimsquad.Combat;

/// <summary>What a gun takes its shots from: a <see cref="ClipMagazine"/>, or the player's <see cref="AmmoHandler"/>.</summary>
internal interface IMagazine
{
    /// <summary>Whether the trigger does nothing until there is ammunition again.</summary>
    bool isEmpty { get; }
    bool isReloading { get; }

    /// <summary>Number of the current burst, counted from a full magazine; 0 if it doesn't count bursts.</summary>
    int burstNumber { get; }

    void BeginBurst(float start);

    /// <returns>Whether there is a shot to fire.</returns>
    bool TryLoad();

    void TakePellet();
}
