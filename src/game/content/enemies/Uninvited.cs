using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The enemies who come for the player wherever he is, besides those of the mission's own mix.</summary>
internal static class Uninvited
{
    /// <summary>Come for players who stand still, from the second chapter on.</summary>
    public static readonly WeightedEnemy[] Besiegers =
        [new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 1), new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 1), new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST_2, 3)];

    public static bool HasBesiegers(int chapter) => chapter > 1;

    /// <summary>Returns the special enemies of an ambush: those of the mix or, if it has none, enemies with knives.</summary>
    public static WeightedEnemy[] AmbushersOf(WeightedEnemy[] mix) => [.. mix.Where(static entry => Bestiary.IsAmbusher(entry.EnemyId))
        .DefaultIfEmpty(new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 1))];

    /// <summary>Returns all kinds that can come in a mission, those of its mix first.</summary>
    public static IEnumerable<EnemyIds> FindAll(WeightedEnemy[] mix, int chapter) =>
        mix.Where(static entry => entry.Weight > 0).Concat(AmbushersOf(mix)).Concat(HasBesiegers(chapter) ? Besiegers : [])
            .Select(static entry => entry.EnemyId).Concat([EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_RUNNER]).Distinct();
}
