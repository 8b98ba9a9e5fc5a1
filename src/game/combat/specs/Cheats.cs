namespace Grimsquad.Combat;

/// <summary>
/// What developers can change about the fight. The console's commands set these values, and they apply until the console is gone.
/// </summary>
public static class Cheats
{
    /// <summary>Whether the player is invulnerable.</summary>
    public static bool godMode;

    /// <summary>
    /// Whether squad-mates, turrets and decoys are invulnerable. Those that come later aren't until the command is used again.
    /// </summary>
    public static bool godModeRobo;

    /// <summary>Whether all gear recharges in a second.</summary>
    public static bool cooldownCheat;

    /// <summary>Whether the player's weapon reloads at once.</summary>
    public static bool reloadCheat;

    /// <summary>The damage of the player's weapon; a negative number leaves it unchanged.</summary>
    public static int playerWeaponDamage = -1;

    /// <summary>Whether the damage to the player is shown as numbers.</summary>
    public static bool showPlayerDamage;

    public static void End()
    {
        godMode = godModeRobo = cooldownCheat = reloadCheat = showPlayerDamage = false;
        playerWeaponDamage = -1;
    }
}
