/*
 * Gathers the clips of the sound table, voices, squad, scenery and music into one array, and looks
 * them up by the name that is left once a variant's number is cut off.
 */
using System.Text.RegularExpressions;

namespace Grimsquad.Content.Sounds;

/// <summary>All clips of the game, by name. Variants of a sound share its name, and are numbered.</summary>
public static class SoundBook
{
    public static readonly AudioClip[] All =
    [
        .. SoundTable.Records().SelectMany(static record => record.sounds),
        .. ZombieVoices.Clips,
        .. SquadSounds.Clips,
        .. SpecialSounds.Clips,
        .. Rescue.Clips,
        .. Skies.Thunder,
        .. City.Fires.Crackle, .. City.MachineHum.Relay, .. City.MachineHum.Hum,
        Music.Menu, Music.Quiet, Music.Alleys, Music.Outpost, Music.Fight,
    ];

    public static IEnumerable<string> Names => All.Select(static clip => NameOf(clip)).Distinct();

    /// <summary>
    /// Matches the whole name without its number, in upper or lower case; an unknown name gives an
    /// empty list.
    /// </summary>
    public static List<AudioClip> Find(string name) =>
        [.. All.Where(clip => NameOf(clip).Equals(name, StringComparison.OrdinalIgnoreCase))];

    /// <summary>
    /// "Step 7" becomes "Step", but "SOUND_HORDE_COUNT_3 1" keeps its 3, because the pattern needs
    /// a space before the digits.
    /// </summary>
    private static string NameOf(AudioClip clip) => Regex.Replace(clip.name, " [0-9]+$", "");
}
