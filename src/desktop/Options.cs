using System.Globalization;

namespace Grimsquad.Desktop;

/// <summary>The program's options. Each stands once in <see cref="All"/>, which both reads them and explains them.</summary>
internal sealed class Options
{
    public string? scene, data, screenshot, report;
    public int? seed, count, frames;
    public int width = 1280, height = 720;
    public bool isHeadless, wantsHelp;

    private sealed record Option(string name, string? value, string help, Action<Options, string> read);

    private static readonly Option[] All =
    [
        new("--scene", "NAME", "start in this scene", (options, value) => options.scene = KnownScene(value)),
        new("--data", "DIR", "keep profile and settings in this folder", (options, value) => options.data = value),
        new("--seed", "N", "make the same city and the same fight each time", (options, value) => options.seed = Number("--seed", value, int.MinValue)),
        new("--count", "N", "how many enemies a trial scene has", (options, value) => options.count = Number("--count", value, 0)),
        new("--size", "WxH", "the window's size, 1280x720 at first", (options, value) => (options.width, options.height) = Size(value)),
        new("--frames", "N", "leave after N frames", (options, value) => options.frames = Number("--frames", value, 1)),
        new("--screenshot", "FILE", "save the last frame as PNG", (options, value) => options.screenshot = value),
        new("--headless", null, "no window and no sound; steps of 1/60 s as fast as they go", (options, _) => options.isHeadless = true),
        new("--report", "FILE", "write figures as JSON at the end", (options, value) => options.report = value),
        new("--help", null, "show this", (options, _) => options.wantsHelp = true),
    ];

    public static string help => "Options:\n" + string.Join("\n", All.Select(option => $"  {option.name + " " + option.value,-20} {option.help}"))
        + $"\n\nScenes: {string.Join(", ", Scenes.names)}";

    /// <summary>Reads the arguments. What is wrong with them is said by a <see cref="UsageException"/>.</summary>
    public static Options Read(ReadOnlySpan<string> arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            var option = Array.Find(All, candidate => candidate.name == name)
                ?? throw new UsageException($"There is no option \"{name}\"; --help lists them.");
            if (option.value != null && ++i == arguments.Length)
                throw new UsageException($"{name} needs a value: {name} {option.value}.");
            option.read(options, option.value == null ? "" : arguments[i]);
        }
        if (options.isHeadless && options.screenshot != null)
            throw new UsageException("--screenshot needs a window, so it can't go with --headless.");
        return options;
    }

    private static int Number(string name, string value, int least) =>
        int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) && number >= least
            ? number
            : throw new UsageException($"{name} takes a whole number{(least == int.MinValue ? "" : $" from {least}")}, not \"{value}\".");

    private static string KnownScene(string name) =>
        Scenes.names.FirstOrDefault(known => known.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new UsageException($"There is no scene \"{name}\". There are: {string.Join(", ", Scenes.names)}.");

    private static (int, int) Size(string value)
    {
        var parts = value.Split('x');
        return parts.Length == 2 && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int width)
            && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int height)
            && width is >= 320 and <= 16384 && height is >= 200 and <= 16384
            ? (width, height)
            : throw new UsageException($"--size takes a width and a height such as 1280x720, not \"{value}\".");
    }
}

/// <summary>Something the one who started the program got wrong, in a sentence for them.</summary>
internal sealed class UsageException(string message) : Exception(message);
