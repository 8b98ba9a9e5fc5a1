/*
 * Binds each weapon id to a Weapon: its name, the method that draws it, and the points and timings
 * that combat needs. The table is made once, and its entries are shared by whoever asks through
 * Get. No mesh is built here, because a Weapon calls its drawing method only when its template is
 * first read. The points are measured in the space of the drawn shape, so a change in Guns or
 * Blades may call for one here.
 */
namespace Grimsquad.Content;

/// <summary>All that the squad fights with. Animators know each by the number of its id.</summary>
internal static class Arsenal
{
    /// <summary>
    /// What an entry leaves out falls back to Weapon: shouldered, left hand at z 0.34, 0.5 s
    /// between shots and a kick of 0.03. A muzzle, shells or edge left at zero adds no child
    /// object. The points follow the shapes: the machine gun's barrels start at the rotator's z of
    /// 0.34 and are 0.62 long, so they end at 0.96, just short of the muzzle at 1.
    /// </summary>
    public static readonly (WeaponIds id, Weapon weapon)[] All =
    [
        (WeaponIds.ASSAULT_RIFLE, new("AssaultRifle", Guns.AssaultRifle)
        {
            shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.03f, 0.82f), interval = 0.1f, kick = 0.025f,
        }),
        (WeaponIds.FLAMETHROWER, new("Flamethrower", Guns.Flamethrower)
        {
            carriage = Carriage.Hip, support = new(0, 0.12f, 0.3f), muzzle = new(0, 0.03f, 0.96f), interval = 0.16f, kick = 0.008f, stream = Effects.FireStream,
        }),
        (WeaponIds.SHOTGUN, new("Shotgun", Guns.Shotgun) { shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.05f, 0.8f), interval = 0.55f, kick = 0.13f }),
        (WeaponIds.GRENADE_LAUNCHER, new("GrenadeLauncher", Guns.GrenadeLauncher)
        {
            support = new(0, -0.08f, 0.44f), muzzle = new(0, 0.07f, 0.66f), interval = 0.8f, kick = 0.12f,
        }),
        (WeaponIds.MACHINE_GUN, new("MachineGun", Guns.MachineGun)
        {
            shells = new(0.06f, 0.06f, 0.08f), carriage = Carriage.Hip, support = new(0, 0.22f, 0.24f), muzzle = new(0, 0.02f, 1),
            interval = 0.07f, kick = 0.018f, buildRotator = Guns.MachineGunBarrels, rotator = new(0, 0.02f, 0.34f),
        }),
        (WeaponIds.SHOTGUN_SHERIFF, new("ShotgunSheriff", Guns.SheriffShotgun)
        {
            shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.06f, 1), interval = 0.45f, kick = 0.12f,
        }),
        (WeaponIds.SANTA_GUN, new("SantaGun", Guns.SnowCannon)
        {
            carriage = Carriage.Hip, support = new(0, -0.03f, 0.36f), muzzle = new(0, 0.04f, 0.92f), interval = 0.25f, kick = 0.06f,
        }),
        (WeaponIds.FIREWORKS_GUN, new("FireworksGun", Guns.FireworksLauncher)
        {
            carriage = Carriage.OnTheShoulder, support = new(0, 0.02f, 0.24f), muzzle = new(0, 0.2f, 0.66f), interval = 0.4f, kick = 0.08f,
        }),
        (WeaponIds.BLACK_MALE_GUN, new("EnergyGun", Guns.TeslaGun)
        {
            carriage = Carriage.Hip, support = new(0, 0, 0.2f), muzzle = new(0, 0.03f, 0.96f), interval = 0.12f, kick = 0.006f,
        }),
        (WeaponIds.ROCKET_BATTERY, new("RocketBattery", Guns.RocketBattery)
        {
            carriage = Carriage.OnTheShoulder, support = new(0, 0.02f, 0.24f), muzzle = new(0, 0.22f, 0.62f), interval = 0.9f, kick = 0.1f,
        }),
        (WeaponIds.FRAG_MORTAR, new("FragMortar", Guns.FragMortar) { carriage = Carriage.Hip, support = new(0, 0.14f, 0.3f), muzzle = new(0, 0.04f, 0.8f), interval = 0.8f, kick = 0.14f }),
        (WeaponIds.SCRAP_SWORD, new("ScrapSword", Blades.ScrapSword) { edge = new(0, 0, 0.8f), carriage = Carriage.OneHand }),
        (WeaponIds.BASEBALL_BAT, new("BaseballBat", Blades.BaseballBat) { edge = new(0, 0, 0.7f), carriage = Carriage.TwoHands, support = new(0, 0, -0.13f) }),
    ];

    /// <summary>
    /// Searches from the top, so the first entry with the id wins. An id without an entry yields
    /// the default pair, whose weapon is null.
    /// </summary>
    public static Weapon Get(WeaponIds id) => Array.Find(All, entry => entry.id == id).weapon;
}
