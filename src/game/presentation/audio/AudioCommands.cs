/*
 * Gives the console a switch for the audio manager's record of played sounds, and answers with the
 * state that the manager holds after the change.
 */
namespace Grimsquad.Presentation;

/// <summary>Console commands for sounds.</summary>
internal sealed class AudioCommands : CommandSet
{
    private static string logging => AudioManager.Instance is { SoundLogging: true } audio
        ? $"Sounds are listed; {audio.UsedSoundIds.Count} were played so far" : "Sounds aren't listed";

    public override Command[] commands =>
    [
        new("setSoundLogging", "Whether a file in the data folder lists the sounds that were played", [Argument.Switch], static args =>
        {
            if (AudioManager.Instance is not { } audio)
                throw new CommandFault("There is no sound yet.");
            // Blank input flips the current state; "1" or a word that means on starts the list,
            // and anything else stops it.
            audio.LogSounds(string.IsNullOrWhiteSpace(args) ? !audio.SoundLogging : args == "1" || ConsoleManager.isOnWord(args));
            return logging;
        }) { manual = "The list is SoundsUsedList.txt. It grows over all runs in which it is on.", present = static () => logging },
    ];
}
