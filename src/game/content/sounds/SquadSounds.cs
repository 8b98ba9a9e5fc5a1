/*
 * Holds the clips that belong to soldiers and their gear, and wires them to audio sources on a
 * soldier or a parachute. The two Give methods add the sources and fill in the handlers that play
 * them; Variants.On and Asked request clips from ClipMaker on the way, so that they are ready in
 * time. Sources differ by mixer group and by how they fade with distance, which depends on whether
 * the soldier leads. Clips lists everything for SoundBook.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Sounds;

/// <summary>The clips of the squad, and the sources that play them: steps, guns, pain, and gear that runs.</summary>
public static class SquadSounds
{
    /// <summary>Squad-mates are softer than the leader even beside him, so that players hear their own gun.</summary>
    private static readonly Curve MateRollOff = new((7.5f, 0.55f), (40, 0));

    private static readonly AudioClip[]
        Steps = Variants.Make("Step", 10, -32, MovementSounds.Step),
        SnowSteps = Variants.Make("Step in snow", 8, -31, MovementSounds.SnowStep),
        Thrusts = Variants.Make("Shoulder", 4, -25, MovementSounds.Shoulder);

    /// <summary>Swings of light weapons, and of heavy ones.</summary>
    internal static readonly AudioClip[]
        Swings = Variants.Make("Swing", 5, -31, static () => GearSounds.Whoosh(0.26f)),
        HeavySwings = Variants.Make("Heavy swing", 5, -29, static () => GearSounds.Whoosh(0.38f));

    /// <summary>
    /// The loudness is set first and the loop is made last; unlike the single sounds below, a loop
    /// is not trimmed.
    /// </summary>
    private static readonly AudioClip Barrels = new("Barrels", static () => MovementSounds.Barrels().At(-28).Loop(0.3f));

    /// <summary>High voltage in a gun or a turret.</summary>
    internal static readonly AudioClip Current = new("Current", static () => MovementSounds.Current().At(-19).Loop(0.3f));

    /// <summary>The motor that turns a turret.</summary>
    internal static readonly AudioClip Servo = new("Servo", static () => GearSounds.Servo().At(-37).Loop(0.2f));

    /// <summary>The plane that passes over before an air strike.</summary>
    internal static readonly AudioClip Plane = new("Plane", static () => GearSounds.Plane().Trim().At(-17));

    /// <summary>
    /// These take the same steps as Variants.Make, Trim and then At, but there is one clip of each,
    /// so the names carry no number.
    /// </summary>
    private static readonly AudioClip
        BarrelsStop = new("Barrels stop", static () => MovementSounds.BarrelsStop().Trim().At(-30)),
        CurrentRises = new("Current rises", static () => MovementSounds.CurrentRises().Trim().At(-29)),
        Pouch = new("Pouch", static () => MovementSounds.Pouch().Trim().At(-43)),
        Grip = new("Grip", static () => MovementSounds.Grip().Trim().At(-42)),
        Canopy = new("Canopy", static () => MovementSounds.Canopy().Trim().At(-25)),
        Landing = new("Landing", static () => MovementSounds.Landing().Trim().At(-26));

    /// <summary>What a decoy plays to lure the dead: first the start, then the loop.</summary>
    internal static readonly AudioClip
        DecoyStarts = new("Decoy starts", static () => GearSounds.Loudspeaker().Trim().At(-25)),
        Decoy = new("Decoy", static () => GearSounds.Taunt().At(-25).Loop(0.05f));

    /// <summary>
    /// SoundBook finds squad clips through this list, so a new clip needs a place here to be found
    /// by name.
    /// </summary>
    internal static IEnumerable<AudioClip> Clips =>
    [
        .. Steps, .. SnowSteps, .. HandlingSounds.Clips, .. Swings, .. HeavySwings, .. SoldierVoice.Man.hurt, .. SoldierVoice.Man.struck,
        .. SoldierVoice.Woman.hurt, .. SoldierVoice.Woman.struck, .. Thrusts,
        Barrels, BarrelsStop, Current, CurrentRises, Servo, Plane, Pouch, Grip, Canopy, Landing, DecoyStarts, Decoy,
    ];

    public static void Give(ParachuteLandingAnimationAudioHandler parachute)
    {
        // Opening and landing share this one source.
        parachute.MainAudioSource = Source(parachute.sceneObject, SoundGroups.Fight, AudioSource.NearbyRollOff);
        parachute.ParachuteOpenAudioClip = Asked(Canopy);
        parachute.ParachuteLandAudioClip = Asked(Landing);
    }

    /// <summary>
    /// The soldier must already have a PlayerHealthHandler and a PlayerController, or this throws;
    /// the handlers for melee, shooting and pushing crowds may be missing. The handlers for
    /// movement, weapon and reloading are added here.
    /// </summary>
    public static void Give(SceneObject soldier, CharacterSpecs who, bool isLeader)
    {
        // Steps, refilled segments, the ready sound and the reload clips all go through this one
        // source.
        var body = Source(SoundGroups.Small);
        soldier.Add<PlayerMovementAudioHandler>(feet =>
        {
            feet.FootstepsAudioSourceAndClips = Variants.On(body, Steps);
            feet.FootstepsOnSnowAudioSourceAndClips = Variants.On(body, SnowSteps);
        });
        soldier.Add<WeaponAudioHandler>(gun =>
        {
            (gun.segmentIn, gun.ready) = (Variants.On(body, []), Variants.On(body, [])); // each weapon brings its own
            gun.hum = Source(SoundGroups.Fight);
            gun.barrels = Barrels;
            gun.current = Current;
            gun.change = Source(SoundGroups.Fight);
            gun.barrelsStop = BarrelsStop;
            gun.currentRises = CurrentRises;
        });
        soldier.Add<ShotgunReloadAudioHandler>(hands =>
        {
            hands.AudioSourceRef = body;
            hands.ReloadClipA = Asked(Pouch);
            hands.ReloadClipB = Asked(Grip);
        });
        // Without a melee handler the right side is not evaluated, so no idle source is added.
        // With one, the source starts with no clips.
        soldier.Get<PlayerMeleeHandler>()?.MeleeWeaponSwingAudioSource = Variants.On(Source(SoundGroups.Fight), []);
        if (soldier.Get<PlayerShootingHandler>() is { } shots)
        {
            shots.SingleShotAudioSourceToUse = Source(SoundGroups.Fight);
            shots.BulletShellsAudioSourceToUse = Source(SoundGroups.Small);
            shots.LoopedWeaponStartEndAudioSource = Source(SoundGroups.Fight);
            shots.LoopedWeaponLoopAudioSource = Source(SoundGroups.Fight);
        }
        // A soldier without a CrowdPusher gets no source here, and the Thrusts are not requested
        // for him.
        soldier.Get<CrowdPusher>()?.thrustSound = Variants.On(Source(SoundGroups.Fight), Thrusts);
        // The leader's pain goes to the Threats group, that of his mates to Fight. Blows and
        // bullets share the source.
        var chest = Source(isLeader ? SoundGroups.Threats : SoundGroups.Fight);
        var health = soldier.Get<PlayerHealthHandler>()!;
        var voice = who.isWoman ? SoldierVoice.Woman : SoldierVoice.Man;
        health.BodyHitAudioSourceAndClips = Variants.On(chest, voice.struck);
        health.BodyHitFromMeleeAudioSourceAndClips = Variants.On(chest, voice.hurt);
        soldier.Get<PlayerController>()!.deathSound = who.isWoman ? SoundIds.SOUND_PLAYER_DEATH_WOMAN : SoundIds.SOUND_PLAYER_DEATH;

        // The leader uses the common roll-off; for a mate the curve starts at 0.55 and reaches 0
        // at a distance of 40.
        AudioSource Source(AudioGroup group) =>
            SquadSounds.Source(soldier, group, isLeader ? AudioSource.NearbyRollOff : MateRollOff);
    }

    /// <summary>Asks for the clip now, so that it is ready when it is played.</summary>
    private static AudioClip Asked(AudioClip clip)
    {
        ClipMaker.Ask(clip);
        return clip;
    }

    private static AudioSource Source(SceneObject soldier, AudioGroup group, Curve rollOff) =>
        soldier.Add<AudioSource>(source => (source.group, source.isSpatial, source.rollOff) = (group, true, rollOff));
}
