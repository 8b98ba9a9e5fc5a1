using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Content;

public sealed class ContentCheckTests : GameTest
{
    [Fact]
    public void NothingButTemplatesIsMissing() =>
        Assert.DoesNotContain(ContentCheck.Run(), fault => !fault.Contains("needs the template"));

    [Fact]
    public void ATextThatOneLanguageLacksIsNamed()
    {
        Resources.Add("Localization/pl", static () => "id;text\nOBJECTIVES;Cele");
        var faults = ContentCheck.Run();
        Resources.Add("Localization/pl", static () => "");
        Assert.Contains("The text PAUSED is missing in \"pl\".", faults);
        Assert.DoesNotContain("The text OBJECTIVES is missing in \"pl\".", faults);
    }

    [Fact]
    public void ABrokenReferenceIsNamed()
    {
        WeaponConfig.getSpecs(WeaponIds.SHOTGUN)!.id = WeaponIds.MACHINE_GUN;
        EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!.resourcePath = "Prefabs/Nobody";

        var faults = ContentCheck.Run();
        Assert.Contains(faults, fault => fault.Contains("0 records for SHOTGUN"));
        Assert.Contains(faults, fault => fault.Contains("CHARACTER_SHOTGUN carries SHOTGUN"));
        Assert.Contains("ENEMY_ZOMBIE_PLAIN needs the template \"Prefabs/Nobody\", which isn't there.", faults);
    }
}
