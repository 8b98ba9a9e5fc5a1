using Grimsquad.Progression;

namespace Grimsquad.Content;

internal static class Bestiary
{
    /// <summary>All kinds of enemies, the most harmless first and those of live events last.</summary>
    public static readonly EnemyKind[] All =
    [
        .. Kinds.CreateAll<EnemyKind>().OrderBy(static kind => kind.isOnlyInEvents).ThenBy(static kind => kind.first.xp)
            .ThenBy(static kind => kind.first.id),
    ];

    /// <summary>All strains, the second ones after the first.</summary>
    public static readonly (EnemyKind kind, Strain strain)[] Strains =
    [
        .. All.Select(static kind => (kind, kind.first)),
        .. All.Where(static kind => kind.second != null).Select(static kind => (kind, kind.second!)),
    ];

    /// <summary>Returns the enemy with an id, or a plain zombie if there is none.</summary>
    public static (EnemyKind kind, Strain strain) Get(EnemyIds id)
    {
        var enemy = Array.Find(Strains, enemy => enemy.strain.id == id);
        return enemy.kind != null ? enemy : Get(EnemyIds.ENEMY_ZOMBIE_PLAIN);
    }
}
