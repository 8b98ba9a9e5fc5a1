/*
 * Turns the command line into typed values that the rest of the program reads. A table pairs
 * option names with lambdas, which convert a text where there is one and store the result in a
 * property of this object. Read runs the arguments through that table and then checks a
 * combination that no single lambda could judge. The converters below answer a text they can't use
 * with a UsageException, which the program's entry prints before it leaves with code 2. Nullable
 * properties stay null when their option is absent, so that callers can tell this from a given 0.
 */
using System.Globalization;
using Grimsquad.Core;
using Grimsquad.Devtools;
using Grimsquad.Events;
using Grimsquad.State;

namespace Grimsquad.Desktop;

/// <summary>The options for playing the game. Commands have their own.</summary>
internal sealed class Options
{
    /// <summary>
    /// Both ends are allowed: 320x200 and 16384x16384 pass, 319x200 doesn't. The upper limit holds
    /// for width and height alike.
    /// </summary>
    private const int SmallestWidth = 320, SmallestHeight = 200, Largest = 16384;

    private readonly OptionList _list;

    /// <summary>
    /// Entries with a placeholder such as N hand their text to the lambda; those without one are
    /// switches. The table is built in the constructor because a field initializer can't refer to
    /// the instance's properties. Several switches set talent, and whichever lambda runs last
    /// decides.
    /// </summary>
    public Options() => _list = new OptionList
    {
        { "--scene", "NAME", "start in this scene", value => scene = KnownScene(value) },
        { "--data", "DIR", "keep profile and settings in this folder", value => data = value },
        { "--seed", "N", "make the same city and the same fight each time", value => seed = OptionList.Number("--seed", value) },
        { "--mission", "N", "which mission the scenes Mission and Giant play, or how far Campaign has come", value =>
            mission = OptionList.Number("--mission", value, 1) },
        { "--rank", "N", "the player's rank in trial scenes with a menu", value => rank = OptionList.Number("--rank", value, 1) },
        { "--page", "N", "with which page, screen or moment a trial scene begins", value => page = OptionList.Number("--page", value, 1) },
        { "--district", "N", "which district the scenes Houses and Miniatures show: 0 to 3", value =>
            district = OneOf("--district", value, 3) },
        { "--daytime", "N", "the light in the scenes Houses, Skies and Range: 0 is day, 1 dusk, 2 night", value =>
            dayTime = OneOf("--daytime", value, 2) },
        { "--count", "N", "how many enemies a trial scene has", value => count = OptionList.Number("--count", value, 0) },
        { "--enemy", "NAME", "which enemies a trial scene has, such as footballer", value => enemy = KnownEnemy(value) },
        { "--event", "NAME", $"play a live event at once: {eventNames}", value => liveEvent = KnownEvent(value) },
        { "--size", "WxH", "play in a window of this size, not full screen", value => ((width, height), hasSize) =
            (Size(value), true) },
        { "--quality", "N", "how finely to draw: 0, 1 or 2", value => quality = OneOf("--quality", value, 2) },
        { "--frames", "N", "leave after N frames", value => frames = OptionList.Number("--frames", value, 1) },
        { "--screenshot", "FILE", "save the last frame as PNG; with --frames the same moment each time", value => screenshot = value },
        { "--pictures", "DIR", "where the scenes Houses, Screens and Moments save their pictures", value => pictures = value },
        { "--headless", "no window and no sound; steps of 1/60 s as fast as they go", () => isHeadless = true },
        { "--autoplay", "a program plays, in missions and menus, with the player's own controls", () => isAutoplay = true },
        { "--missions", "N", "with --autoplay: play N missions in a row", value => missions = OptionList.Number("--missions", value, 1) },
        { "--clumsy", "with --autoplay: it is slow and aims badly", () => talent = Talent.Clumsy },
        { "--beginner", "with --autoplay: it also panics, and forgets its gear", () => talent = Talent.Beginner },
        { "--careless", "with --autoplay: it holds Space, follows the arrow, throws gear at once and never looks", () =>
            talent = Talent.Careless },
        { "--keys", "with --autoplay: it has no mouse, and leaves the aim to the gun", () => talent = Talent.Keys },
        { "--spender", "with --autoplay: it also buys, for the game's play money", () => isSpender = true },
        { "--timeline", "FILE", "with --autoplay: write what each second of a mission was like, as CSV", value => timeline = value },
        { "--console", "open the developers' console with the key left of 1", () => hasConsole = true },
        { "--record", "FILE", "write the sound as WAV, in place of playing it", value => record = value },
        { "--report", "FILE", "write figures as JSON at the end", value => report = value },
        { "--help", "show this", () => { } },
    };

    public string? scene { get; private set; }
    public string? data { get; private set; }
    public string? screenshot { get; private set; }
    public string? pictures { get; private set; }
    public string? record { get; private set; }
    public string? report { get; private set; }
    public string? timeline { get; private set; }
    /// <summary>
    /// When null, Play seeds chance from the system's tick count. Together with --headless, a seed
    /// also replaces the device clock by one that starts at a fixed time.
    /// </summary>
    public int? seed { get; private set; }
    public int? count { get; private set; }
    public int? mission { get; private set; }
    public int? rank { get; private set; }
    public int? page { get; private set; }
    public int? district { get; private set; }
    public int? dayTime { get; private set; }
    /// <summary>
    /// Null leaves the level to the saved settings or, in a window without --frames, to the speed
    /// measured on the loading screen.
    /// </summary>
    public int? quality { get; private set; }
    public EnemyIds? enemy { get; private set; }
    public TournamentGameMode? liveEvent { get; private set; }
    /// <summary>
    /// Null never equals the frame counter, so such a run lasts until something else ends it. Any
    /// value also makes isPlayed false.
    /// </summary>
    public int? frames { get; private set; }
    public int width { get; private set; } = 1280;
    public int height { get; private set; } = 720;
    /// <summary>
    /// Tells a given --size from the default, even if the numbers are the same. It keeps the window
    /// from being fitted to the screen, and turns full screen off.
    /// </summary>
    public bool hasSize { get; private set; }
    /// <summary>
    /// Debug builds have the console without the option, and no option takes it away.
    /// </summary>
    public bool hasConsole { get; private set; } = Debug.isDebugBuild;
    public bool isHeadless { get; private set; }
    public bool isAutoplay { get; private set; }
    public bool isSpender { get; private set; }
    /// <summary>
    /// Without a switch that sets it, this is the enum's zero value.
    /// </summary>
    public Talent talent { get; private set; }
    public int missions { get; private set; } = 1;

    /// <summary>Whether a person plays, and not a program or a measurement.</summary>
    public bool isPlayed => !isHeadless && !isAutoplay && frames == null;

    /// <summary>Whether the game starts with a made-up player instead of the saved one.</summary>
    public bool isTrial =>
        liveEvent != null || scene is not (null or SceneNames.First or SceneNames.Loading or SceneNames.Menu or SceneNames.Game);

    public string help => _list.help;

    public void Read(ReadOnlySpan<string> arguments)
    {
        _list.Read(arguments);
        // Checked only after the whole list is read, as the two options may come in either order.
        if (isHeadless && screenshot != null)
            throw new UsageException("--screenshot needs a window, so it can't go with --headless.");
    }

    /// <summary>
    /// Gives back the spelling in Scenes.names, not the one typed: isTrial compares with constants,
    /// where case counts.
    /// </summary>
    private static string KnownScene(string name) =>
        Scenes.names.FirstOrDefault(known => known.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new UsageException($"There is no scene \"{name}\". There are: {string.Join(", ", Scenes.names)}.");

    /// <summary>
    /// Takes exactly one digit. With last = 3, "2" gives '2' - '0' = 2, while "4", "02", "-1" and
    /// an empty text are refused. A last above 9 would allow no more than 9 does.
    /// </summary>
    private static int OneOf(string name, string value, int last) =>
        value is [>= '0' and var digit] && digit - '0' <= last
            ? digit - '0' : throw new UsageException($"{name} takes a number from 0 to {last}, not \"{value}\".");

    private static EnemyIds KnownEnemy(string name)
    {
        const string Prefix = "ENEMY_ZOMBIE_";
        // The query is lazy: it runs for the check below, and once more if the refusal has to list
        // the names.
        var names = Enum.GetNames<EnemyIds>().Where(static id => id.StartsWith(Prefix, StringComparison.Ordinal))
            .Select(static id => id[Prefix.Length..].ToLowerInvariant());
        // The check comes first because Enum.Parse would meet an unknown name with an
        // ArgumentException, which the program's entry doesn't catch. Players leave out the
        // prefix, and case doesn't matter.
        return names.Contains(name.ToLowerInvariant())
            ? Enum.Parse<EnemyIds>(Prefix + name, ignoreCase: true)
            : throw new UsageException($"There is no enemy \"{name}\". There are: {string.Join(", ", names)}.");
    }

    /// <summary>
    /// Put together anew at each use, so the help and the refusal both list what EventMode.All
    /// holds.
    /// </summary>
    private static string eventNames => string.Join(", ", EventMode.All.Select(static known => known.option));

    private static TournamentGameMode KnownEvent(string name) =>
        Array.Find(EventMode.All, known => known.option.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } found
            ? found.id
            : throw new UsageException($"There is no live event \"{name}\". There are: {eventNames}.");

    private static (int, int) Size(string value)
    {
        // Only a small x separates: "1280x720" gives two parts, but "1280X720" gives one and
        // "1x2x3" three, and both are refused.
        var parts = value.Split('x');
        // The number of parts is tested before they are indexed. NumberStyles.None admits digits
        // alone, so signs, spaces and separators fail, and a number too large for an int fails the
        // same way, without an exception of its own.
        return parts.Length == 2 && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int width)
            && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int height)
            && width is >= SmallestWidth and <= Largest && height is >= SmallestHeight and <= Largest
            ? (width, height)
            : throw new UsageException(
                $"--size takes a width and a height from {SmallestWidth}x{SmallestHeight} to {Largest}x{Largest}, such as 1280x720, not \"{value}\".");
    }
}
