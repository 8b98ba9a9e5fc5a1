namespace Grimsquad.Combat;

/// <summary>Who has hurt the player, in the words and with the face that players know.</summary>
/// <param name="id">The enemy, or one who uses such a weapon.</param>
public readonly record struct Foe(EnemyIds id, Means means, bool isGiant, bool isKnown)
{
    public static Foe Of(Hit hit)
    {
        if (hit.from?.Get<AIController>() is { } enemy)
            return new(enemy.enemyId, hit.means, enemy.Get<HealthHandler>() is { isGiant: true }, isKnown: true);
        return new(hit.means switch
        {
            Means.Bomb => EnemyIds.ENEMY_ZOMBIE_BOMBER,
            Means.Fire => EnemyIds.ENEMY_ZOMBIE_ANARCHIST_2,
            Means.Poison => EnemyIds.ENEMY_ZOMBIE_TOXIC,
            _ => EnemyIds.ENEMY_ZOMBIE_PLAIN,
        }, hit.means, isGiant: false, isKnown: false);
    }

    /// <summary>The name of the enemy, or that of the weapon if nobody is seen with it.</summary>
    public string name => isKnown ? NameOf(id, isGiant) : Localizer.text(means switch
    {
        Means.Bomb => "HARM_BOMB",
        Means.Fire => "HARM_FIRE",
        Means.Poison => "HARM_POISON",
        _ => "HARM_UNKNOWN",
    });

    /// <summary>Returns the name of a kind of enemies, or that of its giants if they have one of their own.</summary>
    public static string NameOf(EnemyIds id, bool isGiant)
    {
        string own = $"GIANT_{id}";
        return Localizer.text(isGiant && Localizer.Instance.hasLocalizationFor(own) ? own : id.ToString());
    }
}
