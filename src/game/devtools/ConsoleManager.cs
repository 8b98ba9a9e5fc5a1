using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>The developer console's cheats. Without this object in the game, none of them is on.</summary>
public sealed class ConsoleManager : Component
{
    /// <summary>The player can't be hurt.</summary>
    public bool godMode;

    /// <summary>Nor can the robot that comes along.</summary>
    public bool godModeRobo = true;

    /// <summary>All gear is ready again after a second.</summary>
    public bool cooldownCheat;

    /// <summary>The player's weapon reloads at once.</summary>
    public bool reloadCheat;

    /// <summary>The damage of the player's weapon; its own if negative.</summary>
    public int playerWeaponDamage = -1;

    /// <summary>Numbers over the player show the damage taken.</summary>
    public bool showPlayerDamage;

    public static ConsoleManager? Instance { get; private set; }

    /// <summary>Nothing turns the flag over; a number above 0 switches it on, anything else off.</summary>
    public static void getBoolFromArgs(string args, ref bool flag) => flag = args == "" ? !flag : getIntFromArgs(args) > 0;

    /// <summary>0 for what is no whole number.</summary>
    public static int getIntFromArgs(string args) => int.TryParse(args, CultureInfo.InvariantCulture, out int value) ? value : 0;

    /// <summary>0 for what is no number.</summary>
    public static float getFloatFromArgs(string args) => float.TryParse(args, CultureInfo.InvariantCulture, out float value) ? value : 0;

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
