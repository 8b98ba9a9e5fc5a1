/*
 * Checks that eight guns differ from one another in their equip sound and in the first entries of
 * their switch and clip-in sound lists, so two guns that share one of these fail the test.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Content;

public sealed class GunSoundTests : GameFixture
{
    [Fact]
    public void EachKindOfGunHasItsOwnSoundsInTheHands()
    {
        var guns = new[] { WeaponIds.ASSAULT_RIFLE, WeaponIds.FLAMETHROWER,
            WeaponIds.SHOTGUN, WeaponIds.GRENADE_LAUNCHER, WeaponIds.MACHINE_GUN,
            WeaponIds.SANTA_GUN, WeaponIds.FIREWORKS_GUN, WeaponIds.BLACK_MALE_GUN }.Select(static id => WeaponConfig.getSpecs(id)!)
            .ToList();
        Assert.Distinct(guns.Select(static gun => gun.equipSound));
        Assert.Distinct(guns.Select(static gun => gun.ingameSwitchToSound[0].name));
        Assert.Distinct(guns.Select(static gun => gun.ingameClipInSound[0].name));
    }
}
