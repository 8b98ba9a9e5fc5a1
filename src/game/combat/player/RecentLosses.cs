namespace Grimsquad.Combat;

/// <summary>What the player has lost to one cause.</summary>
internal abstract class Loss
{
    public float lost;

    /// <summary>The times of the first and of the last hit.</summary>
    public float begunAt, at;
}

/// <summary>
/// Adds up what the player has lately lost to each cause, so that many small hits count like a heavy one. A new cause takes the place of
/// the one that has cost least.
/// </summary>
/// <param name="seconds">Seconds from the last hit of a cause until it is forgotten.</param>
internal sealed class RecentLosses<T>(int places, float seconds) where T : Loss, new()
{
    private readonly T?[] _all = new T?[places];

    /// <summary>The loss in a place; null if there is none.</summary>
    public T? this[int place] => _all[place] is { } loss && SecondsLeft(loss) > 0 ? loss : null;

    public float SecondsLeft(T loss) => loss.at + seconds - Time.now;

    /// <summary>Adds a hit. Returns the loss to which it belongs; null if all others are greater.</summary>
    public T? Add<TCause>(float lost, TCause cause, Func<T, TCause, bool> isBy)
    {
        int least = 0;
        for (int i = 0; i < places; i++)
        {
            if (this[i] is { } loss && isBy(loss, cause))
            {
                (loss.lost, loss.at) = (loss.lost + lost, Time.now);
                return loss;
            }
            if ((this[i]?.lost ?? 0) < (this[least]?.lost ?? 0))
                least = i;
        }
        return lost < this[least]?.lost ? null : _all[least] = new T { lost = lost, begunAt = Time.now, at = Time.now };
    }
}
