using System.Globalization;

namespace Grimsquad.Core;

/// <summary>The developers' cheats, and the parsing of a command's arguments. Without this object all cheats are off.</summary>
public sealed class ConsoleManager : Component
{
    /// <summary>Whether the player is invulnerable.</summary>
    public bool godMode;

    /// <summary>Whether squad-mates and turrets are invulnerable, too. It takes effect after the command was used.</summary>
    public bool godModeRobo = true;

    /// <summary>Whether all gear recharges in a second.</summary>
    public bool cooldownCheat;

    /// <summary>Whether the player's weapon reloads at once.</summary>
    public bool reloadCheat;

    /// <summary>The damage of the player's weapon; a negative number leaves it unchanged.</summary>
    public int playerWeaponDamage = -1;

    /// <summary>Whether the damage to the player is shown as numbers.</summary>
    public bool showPlayerDamage;

    public static ConsoleManager? Instance { get; private set; }

    /// <summary>Without arguments, toggles the flag. A positive number switches it on, anything else off.</summary>
    public static void getBoolFromArgs(string args, ref bool flag) => flag = args == "" ? !flag : isOnWord(args) || getIntFromArgs(args) > 0;

    /// <summary>Returns 0 if the text isn't a whole number.</summary>
    public static int getIntFromArgs(string args) => getIntFromArgs(args, 0);

    public static int getIntFromArgs(string args, int missing) => int.TryParse(args, CultureInfo.InvariantCulture, out int value) ? value : missing;

    /// <summary>Returns 0 if the text isn't a number.</summary>
    public static float getFloatFromArgs(string args) => getFloatFromArgs(args, 0);

    public static float getFloatFromArgs(string args, float missing) =>
        float.TryParse(args, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : missing;

    /// <summary>Throws if the text isn't a whole number.</summary>
    public static int getStrictIntFromArgs(string args) =>
        int.TryParse(args, CultureInfo.InvariantCulture, out int value)
            ? value
            : throw new FormatException($"This takes a whole number, not \"{args}\".");

    public static bool isOnWord(string args) => args.Trim().Equals("on", StringComparison.OrdinalIgnoreCase);

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
