/*
 * Gives a machine a spatial hum that waits for the player. Add builds two levels: the outer object
 * stays active and carries AwakeNearPlayer, and the inner one, its sleeper, is inactive and holds
 * the sound. The relay click and the hum loop share one AudioSource.
 */
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>The hum of machines that still have power. It starts with a click when the player comes near.</summary>
internal static class MachineHum
{
    /// <summary>
    /// Range(1, 3) means three numbers from 1, so the hums are of kinds 1, 2 and 3.
    /// </summary>
    internal static readonly AudioClip[]
        Relay = Variants.Make("Relay", 3, -36, MachineSounds.Relay),
        Hum = [.. Enumerable.Range(1, 3)
            .Select(static kind => new AudioClip($"Hum {kind}", () => MachineSounds.Hum(kind).At(-33).Loop(0.4f)))];

    public static void Add(SceneObject piece, Vector3 at) => piece.AddChild("Machine", machine =>
    {
        machine.transform.localPosition = at;
        machine.Add<StaysApart>();
        var hum = machine.AddChild("Hum", hum =>
        {
            // Switched off before its components are added, so that nothing sounds yet. What wakes
            // it must therefore sit on the outer object.
            hum.SetActive(false);
            var sound = hum.Add<AudioSource>(static source => (source.group, source.isSpatial) = (SoundGroups.Small, true));
            hum.Add<InitAndLoopAudioHandler>(running =>
            {
                running.InitAudioSourceAndClips = Variants.On(sound, Relay);
                running.LoopAudioSourceAndClips = Variants.On(sound, Hum);
            });
            hum.Add<ChangeAudioSourceVolumeOnPlayerDistance>(near =>
                (near.AudioSourceToAlterVolume, near.ParentTransform) = (sound, machine.transform));
        });
        machine.Add<AwakeNearPlayer>(near => near.sleeper = hum);
    });
}
