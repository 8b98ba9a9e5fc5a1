namespace Grimsquad.Presentation;

/// <summary>
/// Plays sounds of the table, with or without a place in the world, and music. It respects the player's sound settings. Sounds stop when
/// another scene begins; music goes on.
/// </summary>
public sealed partial class AudioManager : Component
{
    private const float CleanUpPause = 5;
    private const float MaxVolumeDistance = 7.5f, MinVolumeDistance = 40;

    private static GameData game => GameData.Instance;

    /// <summary>The manager, or none before the first scene and after the last.</summary>
    public static AudioManager? Instance { get; private set; }

    private readonly List<AudioSource> _sounds = new(64);
    private readonly List<AudioSource> _musics = new(10);
    private float _cleanUpStamp;
    private PlayerData? _player;

    /// <summary>Converts a level from 0 to 1 to decibels within a range; nearly 0 is silent.</summary>
    public static float FloatToDb(float value, float maxDbRange)
    {
        float range = value > 0.01f ? maxDbRange : 80;
        return range * value - range;
    }

    /// <summary>Plays a sound once, without a place.</summary>
    public void playSound(SoundIds id)
    {
        if (id == SoundIds.SOUND_NONE)
            return;
        Record(id);
        playSound(SoundConfig.getSpecs(id), IsLoop: false, Att: 1);
    }

    /// <summary>Plays a sound of the table at a volume. A looping source loops until stopSoundLoop is called.</summary>
    public void playSound(SoundSpecs? specs, bool IsLoop, float Att)
    {
        if (specs == null)
            return;
        var source = specs.getSource(specs.pickClip());
        source.loop |= IsLoop;
        source.volume = Att;
        playSound(source, specs.Pitch, specs.PitchShiftRangeFrom, specs.PitchShiftRangeTo, spatialized: false);
    }

    /// <summary>Plays the caller's own source, which from now on respects the player's sound settings.</summary>
    public void playSound(AudioSource source, float Pitch, float PitchShiftRangeFrom, float PitchShiftRangeTo, bool spatialized)
    {
        WarnWithoutGroup(source);
        source.mute = !isSoundEnabled;
        _sounds.Add(source);
        if (PitchShiftRangeFrom != 1 || PitchShiftRangeTo != 1)
            Pitch *= Chance.Sparkle.Range(PitchShiftRangeFrom, PitchShiftRangeTo);
        if (Pitch != 1)
            source.pitch = Pitch;
        source.isSpatial = spatialized;
        if (!spatialized)
            source.transform.position = Vector3.Zero;
        source.Play();
    }

    /// <summary>Plays a sound once at a place in the world.</summary>
    /// <param name="maxVolumeDistance">Metres up to which the volume is full.</param>
    /// <param name="minVolumeDistance">Metres from which on it is silent.</param>
    public void playSoundAtPosition(SoundIds id, Vector3 position, float maxVolumeDistance = MaxVolumeDistance,
        float minVolumeDistance = MinVolumeDistance)
    {
        if (id == SoundIds.SOUND_NONE)
            return;
        Record(id);
        if (SoundConfig.getSpecs(id) is not { } specs)
            return;
        var source = specs.getSource(specs.pickClip());
        source.loop = false;
        source.transform.position = position;
        bool isUsual = maxVolumeDistance == MaxVolumeDistance && minVolumeDistance == MinVolumeDistance;
        source.rollOff = isUsual ? AudioSource.NearbyRollOff : new Curve((maxVolumeDistance, 1), (minVolumeDistance, 0));
        source.spatialBlend = isUsual ? AudioSource.NearbyBlend : BlendUpTo(minVolumeDistance);
        playSound(source, specs.Pitch, specs.PitchShiftRangeFrom, specs.PitchShiftRangeTo, spatialized: true);
    }

    /// <summary>
    /// Plays a sound on the caller's own source, on top of what it is playing, with a random volume and never
    /// the same variant twice in a row.
    /// </summary>
    /// <param name="last">The caller's last variant; -1 at first.</param>
    public void PlayRandomAudioClip(AudioSource source, SoundIds id, ref int last, float leastVolume = 0.7f)
    {
        if (SoundConfig.getSpecs(id) is not { sounds.Length: > 0 } specs)
            return;
        Record(id);
        source.group = specs.audioMixerGroup;
        source.mute = !isSoundEnabled;
        source.volume = Chance.Sparkle.Range(leastVolume, 1);
        source.pitch = specs.Pitch * Chance.Sparkle.Range(specs.PitchShiftRangeFrom, specs.PitchShiftRangeTo);
        source.PlayOneShot(specs.sounds[AudioSourceAndClips.RandomizeNextSound(specs.sounds.Length, ref last)]);
    }

    /// <summary>Plays a sound on the caller's own source, instead of what it is playing.</summary>
    public void PlayAudioClip(AudioSource? source, SoundIds id, bool loop = false)
    {
        if (source == null || SoundConfig.getSpecs(id) is not { sounds.Length: > 0 } specs)
            return;
        Record(id);
        source.clip = specs.pickClip();
        source.group = specs.audioMixerGroup;
        source.loop = loop;
        source.volume = 1;
        source.pitch = 1;
        playSound(source, specs.Pitch, specs.PitchShiftRangeFrom, specs.PitchShiftRangeTo, spatialized: true);
    }

    public void playSoundLoop(SoundIds id)
    {
        if (id != SoundIds.SOUND_NONE)
            playSound(SoundConfig.getSpecs(id), IsLoop: true, Att: 1);
    }

    public void stopSoundLoop(SoundIds id)
    {
        if (id != SoundIds.SOUND_NONE)
            stopSound(SoundConfig.getSpecs(id), IsLoop: true);
    }

    [ExternalOnly]
    public void stopSound(SoundIds id)
    {
        if (id != SoundIds.SOUND_NONE)
            stopSound(SoundConfig.getSpecs(id), IsLoop: false);
    }

    public void stopSound(SoundSpecs? specs, bool IsLoop)
    {
        if (specs == null)
            return;
        if (IsLoop)
            specs.currentSource.loop = false;
        stopSound(specs.currentSource, specs);
    }

    /// <summary>Stops all sources with this name, or only those of a sound of the table.</summary>
    public void stopSound(AudioSource source, SoundSpecs? specs)
    {
        foreach (var playing in _sounds)
        {
            if (playing.IsAlive() && playing.name.Contains(source.name) && (specs == null || Array.IndexOf(specs.sources, playing) >= 0))
                playing.Stop();
        }
    }

    public void playMusic(SoundIds id)
    {
        if (SoundConfig.getSpecs(id) is { } specs)
            playMusic(specs.getSource(specs.pickClip()));
    }

    /// <summary>Plays a source as music. It goes on when the scene changes, unless the source is destroyed.</summary>
    public void playMusic(AudioSource source)
    {
        WarnWithoutGroup(source);
        source.mute = !isMusicEnabled;
        _musics.RemoveAll(static music => !music.IsAlive());
        _musics.Add(source);
        source.Play();
    }

    /// <summary>Sets the volumes, and mutes or unmutes all sources, by the player's sound settings.</summary>
    public void settingsChanged()
    {
        SetVolumes();
        foreach (var source in _sounds)
            source.mute = !isSoundEnabled;
        foreach (var source in _musics)
            source.mute = !isMusicEnabled;
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        _cleanUpStamp = Time.now;
        ReadUsedSounds();
    }

    protected override void OnEnable()
    {
        if (Instance == this)
            Scenes.sceneLoaded += OnLevelFinishedLoading;
    }

    protected override void Update()
    {
        // The profile is loaded after the start, and may be replaced later.
        if (GameData.FindLoaded() is { Player: var player } && _player != player)
        {
            _player = player;
            settingsChanged();
        }
        if (Time.now - _cleanUpStamp <= CleanUpPause)
            return;
        _cleanUpStamp = Time.now;
        _sounds.RemoveAll(static source => !source.IsAlive() || !source.isPlaying);
    }

    protected override void OnDisable() => Scenes.sceneLoaded -= OnLevelFinishedLoading;

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    private static bool isSoundEnabled => GameData.FindLoaded()?.Player.soundEnabled ?? true;
    private static bool isMusicEnabled => GameData.FindLoaded()?.Player.musicEnabled ?? true;

    private void OnLevelFinishedLoading(Scene scene)
    {
        foreach (var source in _sounds)
            source.Stop();
        _sounds.Clear();
    }

    private static Curve BlendUpTo(float distance) =>
        new((0, 0), (distance * 0.25f, 0.8f), (distance * 0.5f, 0.9f), (distance, 1), (distance * 2, 1));

    private static void WarnWithoutGroup(AudioSource source)
    {
        if (source.group == null)
            Debug.LogWarning($"Playing {source.name} which doesn't use AudioMixer");
    }
}
