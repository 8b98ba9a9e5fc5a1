using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>One stat of a card: its value, its share of the highest value, and the gain of the next level.</summary>
public sealed class SkillUpgradeStatsHandler : Component
{
    public const float Height = 34;
    private const float NameWidth = 250, PunchSeconds = 0.5f;

    private Image _icon = null!;
    private Text _description = null!, _value = null!, _bonus = null!;
    private Bar _bar = null!;

    public void SetSkillUpgrade(Skill skill, SkillUpgradeType upgradeType, bool displayUpgradeBonuses)
    {
        int level = GameData.Instance.cards.LevelOf(skill.Id);
        float now = skill.GetSkillValue(upgradeType, level), next = skill.GetSkillValue(upgradeType, level + 1);
        float first = skill.GetSkillValue(upgradeType, 0), last = skill.GetSkillValue(upgradeType, skill.Levels - 1);
        _icon.sprite = SignOf(upgradeType).line;
        _description.text = NameOf(upgradeType);
        bool isLong = TextLayout.Measure(_description.text, Lettering.Body.size, Lettering.Body.weight) > NameWidth;
        (_description.wraps, _description.size) = (isLong, isLong ? 20 : Lettering.Body.size);
        float value = ValueOf(skill, upgradeType, level);
        _value.text = Write(upgradeType, value, withSign: false);
        _bonus.text = displayUpgradeBonuses && next != now
            ? Write(upgradeType, ValueOf(skill, upgradeType, level + 1) - value, withSign: true)
            : "";
        // Where less is better, the bar shows the inverse.
        _bar.value = last >= first ? now / last : last / now;
        _bar.ahead = displayUpgradeBonuses ? last >= first ? next / last : last / next : 0;
    }

    /// <summary>Highlights a value that has just improved.</summary>
    public void Celebrate(float delay) => Tween.Float(1, 0, PunchSeconds, left =>
    {
        _value.color = Color.Mix(Look.Bone, Look.Mint, left);
        _value.transform.localScale = new Vector3(Motion.isReduced ? 1 : 1 + 0.3f * left);
    }).SetEase(Ease.InQuad).SetDelay(delay).SetTarget(this).InRealTime();

    /// <summary>Describes a stat at a level, such as "Damage 120".</summary>
    public static string Describe(Skill skill, SkillUpgradeType upgradeType, int level) =>
        $"{NameOf(upgradeType)} {Write(upgradeType, ValueOf(skill, upgradeType, level), withSign: false)}";

    /// <summary>Formats a stat's value, or a difference with its sign.</summary>
    public static string Write(SkillUpgradeType upgradeType, float value, bool withSign)
    {
        value *= upgradeType.DisplayedValueMultiplier;
        string number = MathF.Abs(value).ToString("###0.##", CultureInfo.InvariantCulture).Replace('.', Notation.decimalMark);
        string format = upgradeType.GetValueDisplayFormat();
        string sign = value < 0 ? "−" : withSign && !format.StartsWith('+') ? "+" : "";
        return sign + (format == "" ? number : string.Format(value < 0 ? format.TrimStart('+') : format, number));
    }

    protected override void Awake()
    {
        _icon = sceneObject.AddIcon(Icons.Heart.line, Place.Left(0, 0, 34, 34), Look.Soft);
        _description = sceneObject.AddText("", Lettering.Body, Place.Left(48, 0, NameWidth, 52), Look.Soft);
        _description.level = TextLevel.Middle;
        _bar = sceneObject.AddBar(0, Look.Bone, Place.Left(306, 0, 130, 14));
        _value = sceneObject.AddText("", new Lettering(26, FontWeight.Bold), Place.Right(108, 0));
        _bonus = sceneObject.AddText("", new Lettering(24, FontWeight.Bold), Place.Right(0, 0), Look.Mint);
    }

    private static string NameOf(SkillUpgradeType type) =>
        type == SkillUpgradeType.WeaponDamage ? Localizer.text("DAMAGE_PER_SECOND") : type.GetShortDescription();

    /// <summary>Returns a stat's value. Guns show their damage in a second, because their rates of fire differ.</summary>
    private static float ValueOf(Skill skill, SkillUpgradeType type, int level) =>
        type == SkillUpgradeType.WeaponDamage && skill.hitsPerSecond != 1 ? MathF.Round(skill.GetDamagePerSecond(level))
        : skill.GetSkillValue(type, level);

    private static Sign SignOf(SkillUpgradeType type) =>
        type == SkillUpgradeType.IncreasedHealthUpgrade || type == SkillUpgradeType.HealthRegenerationUpgrade
            || type == SkillUpgradeType.LifeLeechUpgrade || type == SkillUpgradeType.HealIncreaseUpgrade ? Icons.Heart
        : type == SkillUpgradeType.WeaponRange || type == SkillUpgradeType.RadiusIncreaseUpgrade ? Icons.Aim
        : type == SkillUpgradeType.MovementSpeedUpgrade || type == SkillUpgradeType.SpeedIncreaseUpgrade
            || type == SkillUpgradeType.BulletSpeedUpgrade ? Icons.Run
        : type == SkillUpgradeType.CooldownUpgrade || type == SkillUpgradeType.CooldownReductionForKillingUpgrade ? Icons.Replay
        : type == SkillUpgradeType.DurationIncreaseUpgrade || type == SkillUpgradeType.FreezeDurationUpgrade
            || type == SkillUpgradeType.FasterHealingUpgrade
            || type == SkillUpgradeType.MachineGunUpgrade || type == SkillUpgradeType.EnergyWeaponUpgrade ? Icons.Clock
        : type == SkillUpgradeType.WeaponInitialAmmo ? Icons.Ammo
        : type == SkillUpgradeType.CountIncreaseUpgrade ? Icons.Mine
        : type == SkillUpgradeType.ArmourIncreaseUpgrade ? Icons.Shield
        : Icons.Bolt;
}
