using System.Globalization;

namespace Grimsquad.Core;

/// <summary>
/// The developer console's cheats, and the rules by which a command's text becomes a value. Without this object in the game,
/// none of the cheats is on.
/// </summary>
public sealed class ConsoleManager : Component
{
    /// <summary>The player can't be hurt.</summary>
    public bool godMode;

    /// <summary>Nor can whoever and whatever fights at his side. It counts once the command has been given.</summary>
    public bool godModeRobo = true;

    /// <summary>All gear is ready again after a second.</summary>
    public bool cooldownCheat;

    /// <summary>The player's weapon reloads at once.</summary>
    public bool reloadCheat;

    /// <summary>The damage of the player's weapon; its own if negative.</summary>
    public int playerWeaponDamage = -1;

    /// <summary>Numbers over the player show the damage taken.</summary>
    public bool showPlayerDamage;

    /// <summary>"on" switches something on. Otherwise only numbers above 0 do.</summary>
    public bool understandsOn;

    public static ConsoleManager? Instance { get; private set; }

    /// <summary>Nothing turns the flag over; a number above 0 switches it on, anything else off.</summary>
    public static void getBoolFromArgs(string args, ref bool flag) => flag = args == "" ? !flag : isOnWord(args) || getIntFromArgs(args) > 0;

    /// <summary>0 for what is no whole number.</summary>
    public static int getIntFromArgs(string args) => getIntFromArgs(args, 0);

    public static int getIntFromArgs(string args, int missing) => int.TryParse(args, CultureInfo.InvariantCulture, out int value) ? value : missing;

    /// <summary>0 for what is no number.</summary>
    public static float getFloatFromArgs(string args) => getFloatFromArgs(args, 0);

    public static float getFloatFromArgs(string args, float missing) =>
        float.TryParse(args, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : missing;

    /// <summary>For commands that would rather do nothing than guess.</summary>
    public static int getStrictIntFromArgs(string args) =>
        int.TryParse(args, CultureInfo.InvariantCulture, out int value) ? value : throw new FormatException($"This takes a whole number, not \"{args}\".");

    public static bool isOnWord(string args) => Instance is { understandsOn: true } && args.Trim().Equals("on", StringComparison.OrdinalIgnoreCase);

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
