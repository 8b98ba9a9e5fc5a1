namespace Grimsquad.Content.Sounds;

/// <summary>Every clip that the game has.</summary>
public static class SoundBook
{
    public static IEnumerable<AudioClip> All =>
    [
        .. SoundTable.Records().SelectMany(static record => record.sounds),
        .. ZombieVoices.All.SelectMany(static voice => voice.groans.Concat(voice.snarls).Concat(voice.risings).Concat(voice.grunts)),
        .. SquadSounds.All,
        Music.Menu, Music.Quiet, Music.Fight,
    ];
}
