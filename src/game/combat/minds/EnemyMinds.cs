namespace Grimsquad.Combat;

/// <summary>What the registry of the fight tells about the enemies' minds, which it doesn't know itself.</summary>
public static class EnemyMinds
{
    /// <summary>Metres from the player to an enemy's middle.</summary>
    private const float CombatDistance = 12;

    extension(ObjectInfo info)
    {
        /// <summary>Null for all but enemies.</summary>
        public AIController? aiController => info.obj.Get<AIController>();

        /// <inheritdoc cref="aiController"/>
        public AIAttackHandler? attackHandler => info.obj.Get<AIAttackHandler>();
    }

    extension(LevelInfo level)
    {
        /// <summary>Whether an enemy near the player has a target. Missions that are one long fight always count as combat.</summary>
        public bool isInCombat()
        {
            if (GameData.Instance.run.kind.isAllFight)
                return true;
            if (Fight.leader is not { } player)
                return false;
            foreach (var enemy in Fight.throng.all)
            {
                if (Vector3.Distance(enemy.obj.transform.position, player.transform.position) < CombatDistance
                    && enemy.attackHandler?.GetTarget() != null)
                    return true;
            }
            return false;
        }
    }
}
