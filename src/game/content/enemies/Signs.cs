/*
 * Creates the text signs above an enemy and lists them in its AIStatusDisplayer, each under an AI
 * status. Add makes the two common signs and, for some ids, a third that warns of a special
 * attack. The list is also read by Specials.Call, so Add has to run first.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>Signs above enemies. Special attacks have their own, except the whirlwind, which is visible anyway.</summary>
internal static class Signs
{
    private const float Height = 2.2f;

    /// <returns>The sign of an enemy that has noticed something.</returns>
    public static SceneObject Add(SceneObject enemy, EnemyIds id)
    {
        var attention = Make(enemy, "?", Palette.Lamp);
        enemy.Add<AIStatusDisplayer>(signs =>
        {
            // Priorities rise from 1 for attention to 4 for a special attack, so a warning
            // outranks the common signs.
            signs.statusConfig.Add(new(AIStatus.ATTENTION, attention, 1));
            signs.statusConfig.Add(new(AIStatus.CHASE, Make(enemy, "!", Palette.Hostile), 2));
            switch (id)
            {
                case EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE or EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE_2:
                    // Smaller letters than the usual 0.5 m keep three marks from getting too wide.
                    signs.statusConfig.Add(new(AIStatus.ALERT, Make(enemy, "!!!", Palette.Lamp, height: 0.34f), 3));
                    break;
                case EnemyIds.ENEMY_ZOMBIE_FOOTBALLER or EnemyIds.ENEMY_ZOMBIE_FOOTBALLER_2:
                    signs.statusConfig.Add(new(AIStatus.SPECIAL_ATTACK, Make(enemy, "!!", Palette.Hostile), 4));
                    break;
                case EnemyIds.ENEMY_ZOMBIE_TOXIC or EnemyIds.ENEMY_ZOMBIE_TOXIC_2:
                    signs.statusConfig.Add(new(AIStatus.SPECIAL_ATTACK, Make(enemy, "◊", Palette.Toxic), 4));
                    break;
            }
        });
        return attention;
    }

    private static SceneObject Make(SceneObject enemy, string letters, Color color, float height = 0.5f) => enemy.AddChild("Sign", sign =>
    {
        sign.transform.localPosition = new Vector3(0, Height, 0);
        sign.Add<WorldText>(text => (text.text, text.color, text.height) = (letters, color, height));
        // Inactive at first, so a new enemy shows nothing.
        sign.SetActive(false);
    });
}
