/*
 * Each time the decoy is enabled, it starts its sounds and a routine that, after a second, sends
 * everybody alive in range who has an AI controller after it. From then on the routine only
 * reports a sound at the decoy's place, once a second. Awake gives the sound source the same range
 * that the direct search uses.
 */
namespace Grimsquad.Combat;

/// <summary>Makes a noise that attracts enemies away from the player.</summary>
public sealed class Decoy : Component
{
    private const float Pause = 1;

    [SetOutside] public float attractDistance = 15;
    public AudioSource? StartAudioSourceRef, LoopAudioSourceRef;
    public float LoopStartDelay;

    private AISoundSource? aiSoundSource;

    /// <summary>Makes the decoy the target of all enemies nearby.</summary>
    public void AttractNearbyEnemies()
    {
        using var near = Nearby.Find(transform.position, attractDistance);
        foreach (var info in near)
        {
            if (info.isAlive)
                info.aiController?.Hunt(sceneObject);
        }
    }

    public void PlaySounds()
    {
        StartAudioSourceRef?.Play();
        StartRoutine(LoopSoundRoutine());
    }

    protected override void Awake()
    {
        aiSoundSource = Get<AISoundSource>();
        aiSoundSource?.soundDistance = attractDistance;
    }

    protected override void OnEnable()
    {
        StartRoutine(AttractEnemies());
        PlaySounds();
    }

    protected override void OnDisable() => LoopAudioSourceRef?.Stop();

    private IEnumerator<Wait?> AttractEnemies()
    {
        yield return Wait.Seconds(Pause);
        AttractNearbyEnemies();
        while (true)
        {
            // Waits first, so the first report comes two seconds after enabling. Hunt isn't
            // repeated here: whoever comes near later can only react to the sound.
            yield return Wait.Seconds(Pause);
            aiSoundSource?.GenerateAISoundSource(transform.position);
        }
    }

    private IEnumerator<Wait?> LoopSoundRoutine()
    {
        yield return Wait.Seconds(LoopStartDelay);
        LoopAudioSourceRef?.Play();
    }
}
