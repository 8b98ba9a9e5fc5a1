namespace Grimsquad.Combat;

/// <summary>What a gun takes its shots from: a <see cref="ClipMagazine"/>, or the player's <see cref="AmmoHandler"/>.</summary>
internal interface IMagazine
{
    /// <summary>Whether it can't fire until it is refilled, so that pulling the trigger is useless.</summary>
    bool isEmpty { get; }
    bool isReloading { get; }

    /// <summary>Number of the current burst, counted from a full magazine; 0 if it doesn't count bursts.</summary>
    int burstNumber { get; }

    /// <param name="start">Time when the burst begins.</param>
    void BeginBurst(float start);

    /// <summary>Asks for a shot. An empty clip is reloaded.</summary>
    /// <returns>Whether there is a shot to fire.</returns>
    bool TryLoad();

    void TakePellet();
}
