using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Chooses the giant that the player fights, and tells the <see cref="Throng"/>. Among several, it is the one that last began an attack on
/// him, or the one that he turns to while none attacks.
/// </summary>
[Order(2)] // runs after the giants, whose attacks it compares
public sealed class GiantDuel : Component
{
    private const float Sight = 25;

    /// <summary>The player has to leave a giant alone and fight another one for so long until that one is chosen.</summary>
    private const float SecondsToChange = 3;

    private Fury? _giant;
    private float _chosenAt;

    protected override void Update()
    {
        var giant = FindGiant();
        if (giant != _giant)
            (_giant, _chosenAt) = (giant, Time.now);
        Fight.throng.giant = giant?.health;
        Fight.throng.isWarnedOfGiant = giant?.warning != null && giant.danger?.Concerns(Fight.leader!) != false;
    }

    private Fury? FindGiant()
    {
        if (Fight.Instance is not { gameRunning: true, player: { } player })
            return null;
        var chosen = _giant.IsAlive() && IsFought(_giant, player) ? _giant : null;
        foreach (var giant in Fury.all)
        {
            if (IsFought(giant, player) && (chosen == null || giant.threatenedAt > _chosenAt && giant.threatenedAt > chosen.threatenedAt
                || chosen.warning == null && !chosen.isOpen && giant.struckAt > chosen.struckAt + SecondsToChange))
                chosen = giant;
        }
        return chosen;
    }

    private static bool IsFought(Fury giant, SceneObject player) => giant.isFighting && !giant.health.isDead()
        && Vector3.Distance(giant.transform.position, player.transform.position) < Sight;
}
