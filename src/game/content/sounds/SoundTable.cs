/*
 * Describes the sounds that are played by id and puts the list into the game's sound config.
 * Records builds the list from three kinds of row: Sound for numbered variants of one loudness,
 * Loop for a single clip that keeps running, and Jingle for the two short pieces of music.
 * AddTables stores a list in SoundConfig together with the default id, and Check reads that config
 * back to report records that lack something. SoundBook calls Records as well, so a new row
 * reaches both the game and the search by name. Recipes are handed on as delegates, which Records
 * itself does not call.
 */
using Grimsquad.Presentation;
using static Grimsquad.Core.SoundIds;
using static Grimsquad.Presentation.SoundGroups;

namespace Grimsquad.Content.Sounds;

/// <summary>All sounds that are played by id: the mixer group, the loudness in decibels, the number of variants, and the recipe.</summary>
internal sealed class SoundTable : ContentSubject
{
    /// <summary>
    /// In a Sound row the decibels are negative, so -12 is louder than -38.
    /// SOUND_PLAYER_SHELL_DROP, for example, becomes eight clips, "SOUND_PLAYER_SHELL_DROP 1" to
    /// "SOUND_PLAYER_SHELL_DROP 8", each at -38, with a pitch from 0.92 to 1.08 and a pool of six.
    /// Lambdas stand where a recipe needs arguments. The ready rows for belt, fuel, grenades, coil,
    /// snow and rockets share their recipes with HandlingSounds, which makes clips of its own from
    /// them at -26, so a changed recipe is heard in both places. Each call builds new clip objects;
    /// SoundBook and SoundConfig do not hold the same ones.
    /// </summary>
    public static SoundSpecs[] Records() =>
    [
        // Guns
        Sound(SOUND_PLAYER_WEAPON,              Fight, -19, 6, GunSounds.Rifle, shift: 0.04f, sources: 8),
        Sound(SOUND_PLAYER_MACHINEGUN,          Fight, -20, 6, GunSounds.MachineGun, shift: 0.04f, sources: 8),
        Sound(SOUND_PLAYER_SHOTGUN,             Fight, -13, 4, GunSounds.Shotgun, shift: 0.04f),
        Sound(SOUND_PLAYER_HAND_CANNON,         Fight, -15, 3, GunSounds.GrenadeLauncher, shift: 0.04f),
        Sound(SOUND_TURRET_WEAPON,              Fight, -22, 5, GunSounds.Turret, shift: 0.05f, sources: 8),
        Sound(SOUND_PLAYER_SANTA_GUN,           Fight, -18, 4, GunSounds.SnowGun, shift: 0.05f),
        Sound(SOUND_PLAYER_FIREWORK,            Fight, -18, 4, GunSounds.FireworkLaunch, shift: 0.05f),
        Sound(SOUND_PLAYER_FLAMETHROWER_START,  Fight, -20, 3, GearSounds.FlameStart),
        Loop(SOUND_PLAYER_FLAMETHROWER,         Fight, static () => GearSounds.Flame().At(-19).Loop(0.4f)),
        Sound(SOUND_PLAYER_FLAMETHROWER_END,    Fight, -24, 3, GearSounds.FlameEnd),
        Sound(SOUND_PLAYER_OVERHEAT,            Fight, -22, 2, GearSounds.Overheat),
        Sound(SOUND_PLAYER_SHELL_DROP,          Small, -38, 8, HitSounds.Shell, shift: 0.08f, sources: 6),

        // Hits
        Sound(SOUND_PLAYER_BULLET_HIT,          Small, -27, 8, HitSounds.Wall, shift: 0.08f, sources: 8),
        Sound(SOUND_PLAYER_BULLET_HIT_SNOW,     Small, -26, 5, HitSounds.Snow, shift: 0.08f, sources: 6),
        Sound(SOUND_PLAYER_BULLET_HIT_FIREWORK, Small, -23, 5, HitSounds.Stars, shift: 0.08f, sources: 6),
        Sound(SOUND_ZOMBIE_BODY_BLOWUP,         Small, -23, 6, () => HitSounds.Burst(1), shift: 0.08f, sources: 6),
        Sound(SOUND_ORGANIC_BLOWUP,             Small, -19, 4, () => HitSounds.Burst(1.5f), shift: 0.06f),
        Sound(SOUND_TOXICZOMBIE_ADDITIONAL_BODY_BLOWUP, Small, -24, 3, HitSounds.Acid, shift: 0.06f),

        // Blasts
        Sound(SOUND_GIANT_FALL,                 Fight, -12, 2, BlastSounds.GiantFall, shift: 0.04f),
        Sound(SOUND_GIANT_AIMS,                 Warnings, -18, 1, () => InterfaceSounds.CountDown("D5")),
        Sound(SOUND_EXPLOSION,                  Fight, -12, 5, BlastSounds.Explosion, shift: 0.06f, sources: 6),
        Sound(SOUND_EXPLOSION_FREEZING,         Fight, -16, 4, BlastSounds.Freezing, shift: 0.05f),
        Sound(SOUND_MECHANICAL_BLOWUP,          Fight, -14, 4, BlastSounds.Machine, shift: 0.05f),
        Sound(SOUND_ORBITAL_STRIKE_INCOMING,    Fight, -22, 2, BlastSounds.OrbitalBeam),
        Sound(SOUND_ORBITAL_STRIKE_EXPLOSION,   Fight, -10, 3, BlastSounds.OrbitalStrike),

        // Gear, and what falls from the sky
        Sound(SOUND_WEAPON_READY,               Menus, -22, 2, MovementSounds.Ready),
        Sound(SOUND_BELT_READY,                 Menus, -22, 2, HandlingSounds.BeltReady),
        Sound(SOUND_SHELLS_READY,               Menus, -22, 2, MovementSounds.Pump),
        Sound(SOUND_FUEL_READY,                 Menus, -22, 2, HandlingSounds.FuelReady),
        Sound(SOUND_GRENADES_READY,             Menus, -22, 2, HandlingSounds.GrenadesReady),
        Sound(SOUND_COIL_READY,                 Menus, -23, 2, HandlingSounds.CoilReady),
        Sound(SOUND_SNOW_READY,                 Menus, -23, 2, HandlingSounds.SnowReady),
        Sound(SOUND_ROCKETS_READY,              Menus, -22, 2, HandlingSounds.RocketsReady),
        Sound(SOUND_BLADE_READY,                Menus, -24, 2, MovementSounds.BladeReady),
        Sound(SOUND_FUSE,                       Threats, -27, 2, GearSounds.Fuse),
        Loop(SOUND_TURRET_FIRES,                Fight, static () => GearSounds.Belt().At(-33).Loop(0.2f), sources: 4),
        Sound(SOUND_TURRET_ACTIVATE,            Fight, -24, 2, GearSounds.TurretActivate),
        Sound(SOUND_MINE_THROW,                 Fight, -28, 4, GearSounds.Throw),
        Sound(SOUND_STIMPACK_USE,               Fight, -24, 2, GearSounds.Stimpack),
        Sound(SOUND_ALARM,                      Fight, -15, 1, GearSounds.Alarm),
        Sound(SOUND_HORDE_CAPSULE_DROP,         Fight, -16, 3, GearSounds.CapsuleDrop),
        Sound(SOUND_HORDE_CAPSULE_TAKEOFF,      Fight, -20, 2, GearSounds.CapsuleTakeoff),

        // Voices
        Sound(SOUND_PLAYER_DEATH,               Fight, -18, 3, SoldierVoice.Man.Die),
        Sound(SOUND_PLAYER_DEATH_WOMAN,         Fight, -18, 3, SoldierVoice.Woman.Die),
        Sound(SOUND_VOICE_DEPLOYING,            Menus, -24, 1, Speech.Deploying),
        Sound(SOUND_VOICE_LOW_HP,               Warnings, -14, 1, Speech.HealthLow),
        Sound(SOUND_TUTORIAL_XELDAR_PRE_POPUP,  Menus, -26, 1, Speech.XeldarAppears),
        Sound(SOUND_TUTORIAL_XELDAR_POPUP,      Menus, -26, 5, Speech.XeldarTalks),

        // Buttons, panels and counters
        Sound(SOUND_BUTTONS,                    Menus, -28, 4, InterfaceSounds.Button),
        Sound(SOUND_POPUP_ENABLE,               Menus, -28, 2, InterfaceSounds.PanelOpens),
        Sound(SOUND_POPUP_DISABLE,              Menus, -30, 2, InterfaceSounds.PanelCloses),
        Sound(SOUND_RESULTS_PANEL_SHOW,         Menus, -25, 2, InterfaceSounds.Banner),
        Sound(SOUND_NOT_ENOUGH_CURRENCY,        Menus, -28, 1, InterfaceSounds.Refusal),
        Loop(SOUND_EXP_LOOP,                    Menus, static () => InterfaceSounds.Counting().At(-29)),
        Sound(SOUND_EXP_LOOP_END,               Menus, -28, 1, InterfaceSounds.Counted),
        Sound(SOUND_TYPEWRITER,                 Menus, -34, 6, InterfaceSounds.Key, shift: 0.06f, sources: 6),
        Sound(SOUND_ULTRA_BOSS_INTRO_TYPER,     Menus, -26, 5, InterfaceSounds.HeavyKey, sources: 6),
        Sound(SOUND_HORDE_COUNTER,              Menus, -28, 2, InterfaceSounds.Clock),
        Sound(SOUND_HORDE_COUNT_3,              Menus, -23, 1, () => InterfaceSounds.CountDown("D4")),
        Sound(SOUND_HORDE_COUNT_2,              Menus, -23, 1, () => InterfaceSounds.CountDown("F4")),
        Sound(SOUND_HORDE_COUNT_1,              Menus, -22, 1, () => InterfaceSounds.CountDown("A4")),

        // Rewards
        Sound(SOUND_COLLECT_COIN,               Menus, -30, 4, RewardSounds.Coin, sources: 6),
        Sound(SOUND_ITEM_COLLECT,               Menus, -27, 2, RewardSounds.Item, sources: 4),
        Sound(SOUND_RESULTS_PANEL_STAR_1,       Menus, -24, 1, () => RewardSounds.Star("F4", "F5")),
        Sound(SOUND_RESULTS_PANEL_STAR_2,       Menus, -23, 1, () => RewardSounds.Star("A4", "A5")),
        Sound(SOUND_RESULTS_PANEL_STAR_3,       Menus, -22, 1, () => RewardSounds.Star("C5", "C6")),
        Sound(SOUND_OBJECTIVE_COMPLETED,        Menus, -23, 1, RewardSounds.Objective),
        Sound(SOUND_LEVEL_UP,                   Menus, -21, 1, RewardSounds.LevelUp),
        Sound(SOUND_UI_SKILL_OR_WEAPON_UPG,     Menus, -23, 1, RewardSounds.Upgrade),
        Sound(SOUND_TROPHY_SHOW_NOTIFICATION,   Menus, -23, 1, RewardSounds.Trophy),
        Sound(SOUND_VICTORY_PANEL,              Menus, -20, 1, RewardSounds.Victory),
        Sound(SOUND_SHOW_TOKEN_COMMON,          Menus, -28, 2, () => RewardSounds.Card("F4")),
        Sound(SOUND_SHOW_TOKEN_GOLD,            Menus, -26, 2, () => RewardSounds.Card("F4", "C5", "F5")),
        Sound(SOUND_SHOW_TOKEN_EPIC,            Menus, -24, 2, () => RewardSounds.Card("D4", "A4", "D5", "F5", "A5")),

        // Chests
        Sound(SOUND_CHEST_SHOW,                 Menus, -24, 2, RewardSounds.ChestLands),
        Sound(SOUND_FREE_CHEST_OPEN,            Menus, -25, 1, () => RewardSounds.Chest(0.6f, "F4", "C5")),
        Sound(SOUND_KEY_CHEST_OPEN,             Menus, -24, 1, () => RewardSounds.Chest(0.8f, "F4", "A4", "C5")),
        Sound(SOUND_TOURNAMENT_CHEST_OPEN,      Menus, -23, 1, () => RewardSounds.Chest(1, "D4", "A4", "D5", "F5")),
        Sound(SOUND_GALAXY_MISSION_CHEST_OPEN,  Menus, -23, 1, () => RewardSounds.Chest(1, "G4", "C5", "D5", "G5")),
        Sound(SOUND_BOSS_CHEST_OPEN,            Menus, -22, 1, () => RewardSounds.Chest(1.4f, "D4", "F4", "A4", "D5")),
        Sound(SOUND_EPIC_CHEST_OPEN,            Menus, -22, 1, () => RewardSounds.Chest(1.2f, "F4", "A4", "C5", "F5", "A5")),
        Sound(SOUND_GALACTIC_CHEST_OPEN,        Menus, -21, 1, () => RewardSounds.Chest(1.5f, "D4", "F4", "A4", "D5", "F5", "A5", "D6")),
        Sound(SOUND_GALAXYMAP_CHEST_STARS,      Menus, -26, 1, RewardSounds.Stars),

        Jingle(MUSIC_VICTORY_JINGLE, Music.Victory),
        Jingle(MUSIC_FAIL_JINGLE, Music.Failure),
    ];

    /// <summary>
    /// One clip under the bare id and a pool of one, so a jingle is not laid over itself. The
    /// recipe gives an array of waves, unlike the single wave of the other rows, and has to set its
    /// own loudness, because nothing here calls At. SoundGroups.Music is written in full because
    /// plain Music in this namespace means the class that holds the tunes.
    /// </summary>
    private static SoundSpecs Jingle(SoundIds id, Func<Wave[]> recipe) =>
        new() { id = id, poolSize = 1, audioMixerGroup = SoundGroups.Music, sounds = [new AudioClip(id.ToString(), recipe)] };

    /// <summary>
    /// The clip goes round Variants.Make, so it is neither trimmed nor set to a loudness here: the
    /// recipe calls At itself, and then Loop where the ends have to be joined. The flamethrower,
    /// for example, is set to -19 and then looped with 0.4. There is one clip, without a number in
    /// its name, and no pitch range is given, so that stays as SoundSpecs starts it. A loop gets
    /// two sources unless its row asks for more, as the turret's belt does with four.
    /// </summary>
    private static SoundSpecs Loop(SoundIds id, AudioGroup group, Func<Wave> recipe, int sources = 2) =>
        new() { id = id, poolSize = sources, audioMixerGroup = group, sounds = [new AudioClip(id.ToString(), recipe)] };

    /// <param name="shift">How far the pitch varies from one playing to the next, as a share, up or down.</param>
    /// <param name="sources">How often the sound can play at the same time.</param>
    private static SoundSpecs Sound(
        SoundIds id, AudioGroup group, float loudness, int variants, Func<Wave> recipe, float shift = 0, int sources = 3) => new()
    {
        id = id, poolSize = sources, audioMixerGroup = group, PitchShiftRangeFrom = 1 - shift, PitchShiftRangeTo = 1 + shift,
        sounds = Variants.Make(id.ToString(), variants, loudness, recipe),
    };

    /// <summary>
    /// The default id, SOUND_NONE, has no row in Records. Check passes the same id to CheckIds, so
    /// the two have to change together.
    /// </summary>
    internal override void AddTables(SceneObject tables) =>
        tables.Add<SoundConfig>(static table => (table.specs, table.defaultId) = (Records(), SoundIds.SOUND_NONE));

    /// <summary>
    /// Goes over the list that SoundConfig holds and not over a new one from Records, so it tests
    /// what was really stored and needs the tables of AddTables in place first. A fault is added to
    /// the collection and the loop goes on, so one run can name several sounds.
    /// </summary>
    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<SoundSpecs, SoundIds>(SoundIds.SOUND_NONE);
        foreach (var sound in SoundConfig.getSpecsList())
        {
            // A row with 0 variants ends up with an empty array, since Enumerable.Range(1, 0)
            // yields nothing, and a row with 0 sources has nothing to play it. The tests are
            // joined by "or", so a sound that fails two of them is still reported once.
            if (sound.sounds.Length == 0 || sound.poolSize < 1 || sound.audioMixerGroup == null)
                faults.Add($"{sound.id} needs clips, sources and a group of the mixer.");
        }
    }
}
