using System.Globalization;

namespace Grimsquad.Core;

/// <summary>The holder of the developers' console in the scene, and the parsing of a command's arguments.</summary>
public sealed class ConsoleManager : Component
{
    public static ConsoleManager? Instance { get; private set; }

    /// <summary>Without arguments, toggles the flag. A positive number switches it on, anything else off.</summary>
    public static void getBoolFromArgs(string args, ref bool flag) =>
        flag = args == "" ? !flag : isOnWord(args) || getIntFromArgs(args) > 0;

    /// <summary>Returns 0 if the text isn't a whole number.</summary>
    public static int getIntFromArgs(string args) => getIntFromArgs(args, 0);

    public static int getIntFromArgs(string args, int missing) =>
        int.TryParse(args, CultureInfo.InvariantCulture, out int value) ? value : missing;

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
