/*
 * Turns each pair of kind and strain in Bestiary.Strains into one enemy record, with ENEMY_NONE as
 * the table's default id. Check then compares the bestiary with the campaign, the texts and the
 * pools, and collects what is missing as faults.
 */
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The table of all enemies. Each kind has its own file in <c>content/enemies/kinds</c>.</summary>
public sealed class EnemyTable : ContentSubject
{
    /// <summary>
    /// Id and xp come from the strain but the explosion pool from the kind, so strains of one kind
    /// share their fallen bodies.
    /// </summary>
    public static EnemySpecs[] Records() => Array.ConvertAll(Bestiary.Strains, static enemy => new EnemySpecs
    {
        id = enemy.strain.id, xp = enemy.strain.xp, explosion = enemy.kind.bodies,
        template = new Template($"{enemy.strain.id}", body => EnemyTemplate.Build(body, enemy.kind, enemy.strain)),
    });

    internal override void AddTables(SceneObject tables) =>
        tables.Add<EnemyConfig>(static table => (table.specs, table.defaultId) = (Records(), EnemyIds.ENEMY_NONE));

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<EnemySpecs, EnemyIds>(EnemyIds.ENEMY_NONE);
        // Gathers the enemies that missions can bring: those weighted in the chapters' missions
        // and those that GalaxyCampaign generates.
        HashSet<EnemyIds> brought =
        [
            .. Campaign.Galaxy.Chapters.SelectMany(static chapter => chapter.Missions)
                .SelectMany(static mission => mission.EasyModeWeights).Select(static entry => entry.EnemyId),
            .. GalaxyCampaign.GeneratedEnemies,
        ];
        foreach (var kind in Bestiary.All)
        {
            if (kind.hint != null)
                faults.CheckText(kind.hint);
            // One strain is enough: a kind whose second strain is brought passes even if its first
            // is not.
            if (!kind.isOnlyInEvents && !brought.Contains(kind.first.id) && (kind.second == null || !brought.Contains(kind.second.id)))
                faults.Add($"No mission brings {kind.first.id}; a mix of enemies in {nameof(Campaign)} has to name it.");
        }
        foreach (var (kind, strain) in Bestiary.Strains)
        {
            // POOLED_UNNASSIGNED skips the lookup, so strains with that value need no pool.
            if (strain.throws != PoolIds.POOLED_UNNASSIGNED && PoolConfig.getSpecs(strain.throws) == null)
                faults.Add($"{strain.id} throws {strain.throws}, which the table of pools lacks.");
            if (!kind.isOnlyInEvents)
                faults.CheckText($"{strain.id}");
        }
    }
}
