/*
 * Defines the stats that cards can have and how their values are shown. Each stat is one shared
 * static instance: cards refer to it in their SkillUpgrade entries, and Skill looks a stat up by
 * comparing these references. The name leads to the values in the settings, and the Id made from
 * it leads to the short description. The format and the multiplier only describe the display;
 * stored values stay as they are.
 */
namespace Grimsquad.Progression;

/// <summary>A stat that cards raise, such as health or cooldown.</summary>
public sealed class SkillUpgradeType(string name)
{
    /// <summary>Players see this many points for each unit of health or damage.</summary>
    public const float Points = 10;

    /// <summary>
    /// A second instance with the same name would not be found by Skill.HasUpgradeType or
    /// GetSkillValue, since the class has no equality of its own. Changing a name string also
    /// changes the settings attribute that Skill.updateVariables reads and the key of the
    /// description. With Points as multiplier, a stored 12.5 stands for 125 on screen.
    /// </summary>
    public static readonly SkillUpgradeType
        IncreasedHealthUpgrade = new("IncreasedHealthUpgrade") { DisplayedValueMultiplier = Points },
        MovementSpeedUpgrade = new("MovementSpeedUpgrade") { ValueDisplayFormat = "<lang>UNIT_METERS_PER_SECOND</lang>" },
        WeaponDamage = new("WeaponDamage") { DisplayedValueMultiplier = Points },
        WeaponRange = new("WeaponRange") { ValueDisplayFormat = "<lang>UNIT_METERS</lang>" },
        WeaponInitialAmmo = new("WeaponInitialAmmo") { ValueDisplayFormat = "<lang>UNIT_BURSTS</lang>" },

        // Differences between characters
        HealthRegenerationUpgrade = new("HealthRegenerationUpgrade") { ValueDisplayFormat = "<lang>PERCENT</lang>" },
        LifeLeechUpgrade = new("LifeLeechUpgrade") { ValueDisplayFormat = "<lang>PERCENT</lang>" },
        LowHealthDamageIncreaseUpgrade = new("LowHealthDamageIncreaseUpgrade") { ValueDisplayFormat = "+<lang>PERCENT</lang>" },
        CooldownReductionForKillingUpgrade = new("CooldownReductionForKillingUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        MachineGunUpgrade = new("MachineGunUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        EnergyWeaponUpgrade = new("EnergyWeaponUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        PowerShotUpgrade = new("PowerShotUpgrade") { ValueDisplayFormat = "+<lang>PERCENT</lang>" },
        FreezeAuraUpgrade = new("FreezeAuraUpgrade") { ValueDisplayFormat = "<lang>PERCENT</lang>" },
        StatusEffectDpsIncreaseUpgrade = new("StatusEffectDpsIncreaseUpgrade") { DisplayedValueMultiplier = Points },
        BulletSpeedUpgrade = new("BulletSpeedUpgrade") { ValueDisplayFormat = "<lang>PERCENT</lang>" },

        // Gear
        CooldownUpgrade = new("CooldownUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        DamageIncreaseUpgrade = new("DamageIncreaseUpgrade") { DisplayedValueMultiplier = Points },
        RadiusIncreaseUpgrade = new("RadiusIncreaseUpgrade") { ValueDisplayFormat = "<lang>UNIT_METERS</lang>" },
        ArmourIncreaseUpgrade = new("ArmourIncreaseUpgrade") { DisplayedValueMultiplier = Points },
        DurationIncreaseUpgrade = new("DurationIncreaseUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        FreezeDurationUpgrade = new("FreezeDurationUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        HealIncreaseUpgrade = new("HealIncreaseUpgrade") { ValueDisplayFormat = "<lang>PERCENT</lang>" },
        FasterHealingUpgrade = new("FasterHealingUpgrade") { ValueDisplayFormat = "<lang>UNIT_SECONDS</lang>" },
        SpeedIncreaseUpgrade = new("SpeedIncreaseUpgrade") { ValueDisplayFormat = "+<lang>PERCENT</lang>" },
        StrikesIncreaseUpgrade = new("StrikesIncreaseUpgrade"),
        CountIncreaseUpgrade = new("CountIncreaseUpgrade");

    /// <summary>Its name in the settings.</summary>
    public string name { get; } = name;

    /// <summary>
    /// An underscore goes before each capital but the first, so "WeaponRange" becomes
    /// "WEAPON_RANGE". Adjacent capitals would be split too: "DPS" would give "D_P_S".
    /// </summary>
    public string Id { get; } = Skill.ToId(name);

    /// <summary>
    /// The format of a displayed value: "{0}" is the number, "&lt;lang&gt;ID&lt;/lang&gt;" a text. Without a
    /// format only the number is shown.
    /// </summary>
    public string ValueDisplayFormat = "";

    /// <summary>The factor between the stored and the displayed value.</summary>
    public float DisplayedValueMultiplier = 1;

    public string GetShortDescription() => Localizer.text(Id);

    /// <summary>
    /// Replaces the first text tag with its translation and leaves the number to the caller. The
    /// text is looked up on each call, so the result follows what Localizer returns at that time.
    /// </summary>
    public string GetValueDisplayFormat()
    {
        const string Open = "<lang>", Close = "</lang>";
        int from = ValueDisplayFormat.IndexOf(Open, StringComparison.Ordinal);
        // The search starts at the opening tag, so an earlier closing tag doesn't count. Without
        // an opening tag it is skipped, as IndexOf throws on a start of -1.
        int to = from < 0 ? -1 : ValueDisplayFormat.IndexOf(Close, from, StringComparison.Ordinal);
        // If either tag is missing, the format is returned unchanged, even if empty. For
        // "+<lang>PERCENT</lang>", from is 1 and to is 14: the key is taken from 7 up to 14, the
        // "+" stays in front, and nothing is left from 21 on.
        return to < 0
            ? ValueDisplayFormat
            : ValueDisplayFormat[..from] + Localizer.text(ValueDisplayFormat[(from + Open.Length)..to])
                + ValueDisplayFormat[(to + Close.Length)..];
    }
}
