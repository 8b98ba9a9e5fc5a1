using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// One stat of a card: how close it is to the best, its value now and at the next level, and the difference to another card.
/// </summary>
public sealed class SkillUpgradeStatsHandler : Component
{
    public const float Height = 34;

    /// <summary>The width of the columns with numbers, and the space between all columns.</summary>
    public const float ColumnWidth = 108, Gap = 8;

    private const float CountSeconds = 0.6f;

    /// <summary>How characters heal by themselves. Those without such a stat have 0 of it in comparisons.</summary>
    private static readonly SkillUpgradeType[] Healing = [SkillUpgradeType.HealthRegenerationUpgrade, SkillUpgradeType.LifeLeechUpgrade];

    private Image _icon = null!;
    private Text _description = null!, _value = null!, _difference = null!, _next = null!;
    private Bar _bar = null!;
    private (Skill, SkillUpgradeType, int level) _shown;

    /// <summary>Makes room for the differences to another card.</summary>
    public void AddComparison()
    {
        _difference.sceneObject.SetActive(true);
        _bar.WithWidth(80);
    }

    /// <summary>Finds the stats that a card lacks in comparison with another.</summary>
    public static IEnumerable<SkillUpgradeType> FindLacking(Skill skill, Skill rival) =>
        Healing.Where(type => rival.HasUpgradeType(type) && !skill.HasUpgradeType(type));

    /// <summary>Leaves no room for what the next level adds.</summary>
    public void HideNext() => _next.sceneObject.SetActive(false);

    /// <param name="level">The level to show.</param>
    /// <param name="rival">The card to compare with, if there is one.</param>
    public void SetSkillUpgrade(Skill skill, SkillUpgradeType upgradeType, int level, bool displayUpgradeBonuses, Skill? rival = null)
    {
        _icon.sprite = IconOf(upgradeType).line;
        _description.text = NameOf(skill, upgradeType);
        float now = ValueOf(skill, upgradeType, level), next = displayUpgradeBonuses ? ValueOf(skill, upgradeType, level + 1) : now;
        _next.text = next != now ? Write(upgradeType, next - now, withSign: true) : "";
        _bar.value = ShareOf(skill, upgradeType, now);
        _bar.ahead = ShareOf(skill, upgradeType, next);
        bool isComparable = rival != null && (rival.HasUpgradeType(upgradeType) || Healing.Contains(upgradeType));
        ShowDifference(upgradeType, isComparable ? now - ValueOf(rival!, upgradeType, rival!.levelInUse) : 0);
        if (_shown == (skill, upgradeType, level))
            return; // the value may still be counting up
        _shown = (skill, upgradeType, level);
        Tweens.Kill(this);
        ShowValue(upgradeType, now, 0);
    }

    /// <summary>Counts a value that has just improved up to its new amount.</summary>
    public void Celebrate(float delay)
    {
        var (skill, type, level) = _shown;
        float from = ValueOf(skill, type, level - 1), to = ValueOf(skill, type, level);
        if (Motion.isReduced)
            return;
        ShowValue(type, from, 0);
        Tween.Float(0, 1, CountSeconds, share => ShowValue(type, share < 1 ? Round(float.Lerp(from, to, share)) : to, 1 - share))
            .SetEase(Ease.OutQuad).SetDelay(delay).SetTarget(this).InRealTime();

        // Values on the way have no more digits than those at both ends.
        float Round(float value)
        {
            float unit = from == MathF.Round(from) && to == MathF.Round(to) ? 1 : 10;
            return MathF.Round(value * unit) / unit;
        }
    }

    /// <summary>Describes a stat at a level, such as "Damage 120".</summary>
    public static string Describe(Skill skill, SkillUpgradeType upgradeType, int level) =>
        $"{NameOf(skill, upgradeType)} {WriteValue(skill, upgradeType, level)}";

    /// <summary>Describes what the upgrade from a level adds, such as "Damage +20". Damage comes before other stats.</summary>
    public static IEnumerable<string> DescribeGains(Skill skill, int level) =>
        skill.GetSkillUpgrades().Select(static stat => stat.UpgradeType)
            .Select(type => (type, gain: ValueOf(skill, type, level + 1) - ValueOf(skill, type, level)))
            .Where(static stat => stat.gain != 0).OrderBy(static stat => stat.type != SkillUpgradeType.WeaponDamage)
            .Select(stat => $"{NameOf(skill, stat.type)} {Write(stat.type, stat.gain, withSign: true)}");

    /// <summary>The name of a stat as cards show it.</summary>
    public static string NameOf(Skill skill, SkillUpgradeType type) =>
        IsPerSecond(skill, type) ? Localizer.text("DAMAGE_PER_SECOND") : type.GetShortDescription();

    /// <summary>Writes the value of a stat as cards show it.</summary>
    public static string WriteValue(Skill skill, SkillUpgradeType upgradeType, int level) =>
        Write(upgradeType, ValueOf(skill, upgradeType, level), withSign: false);

    /// <summary>Formats a stat's value, or a difference with its sign.</summary>
    public static string Write(SkillUpgradeType upgradeType, float value, bool withSign)
    {
        value *= upgradeType.DisplayedValueMultiplier;
        float size = MathF.Abs(value);
        string number = size >= 1000 ? Utils.FormatCount((int)MathF.Round(size))
            : size.ToString("0.##", CultureInfo.InvariantCulture).Replace('.', NumberFormat.decimalMark);
        string format = upgradeType.GetValueDisplayFormat();
        string sign = value < 0 ? "−" : withSign && !format.StartsWith('+') ? "+" : "";
        return sign + (format == "" ? number : string.Format(value < 0 ? format.TrimStart('+') : format, number));
    }

    protected override void Awake()
    {
        sceneObject.LineUp(Gap);
        _icon = sceneObject.AddIcon(Icons.Heart.line, 34, Look.Soft);
        _description = sceneObject.AddText("", Lettering.Body, Place.Left(0, 0, 0, 50), Look.Soft).Grow();
        _description.minSize = 16; // two lines would run into the next row
        _bar = sceneObject.AddBar(0, Look.Bone, Place.Left(0, 0, 0, 14)).WithWidth(130);
        _value = AddNumber(26);
        _next = AddNumber(24, Look.Mint);
        _difference = AddNumber(22);
        _difference.sceneObject.SetActive(false);
    }

    private Text AddNumber(float size, Color? color = null) =>
        sceneObject.AddText("", new Lettering(size, FontWeight.Bold), Place.Right(0, 0, ColumnWidth), color).WithWidth(ColumnWidth);

    /// <param name="joy">How brightly the value is lit, from 0 to 1.</param>
    private void ShowValue(SkillUpgradeType type, float value, float joy)
    {
        _value.text = Write(type, value, withSign: false);
        _value.color = Color.Mix(Look.Bone, Look.Mint, joy);
        _value.transform.localScale = new Vector3(1 + 0.25f * joy);
    }

    private void ShowDifference(SkillUpgradeType type, float difference)
    {
        _difference.text = difference == 0 ? "" : Write(type, difference, withSign: true);
        _difference.color = difference > 0 == IsMoreBetter(type) ? Look.Mint : Look.Brick;
    }

    /// <summary>
    /// Returns how close a value is to the best one: that of all characters, or that of the same gear, as a turret and a bomb have little
    /// in common.
    /// </summary>
    private static float ShareOf(Skill skill, SkillUpgradeType type, float value)
    {
        bool isMoreBetter = IsMoreBetter(type);
        var rivals = skill.Category != SkillCategory.CharacterSkill ? [skill]
            : Skill.All.Values.Where(card => card.Category == skill.Category && card.HasUpgradeType(type));
        float best = value;
        foreach (var card in rivals)
        {
            float last = ValueOf(card, type, card.Levels - 1);
            best = isMoreBetter ? Math.Max(best, last) : Math.Min(best, last);
        }
        return isMoreBetter ? value / best : best / value;
    }

    /// <summary>Whether higher values are better, as for health but not for a cooldown.</summary>
    private static bool IsMoreBetter(SkillUpgradeType type)
    {
        foreach (var card in Skill.All.Values)
        {
            if (card.HasUpgradeType(type))
                return card.GetSkillValue(type, card.Levels - 1) >= card.GetSkillValue(type, 0);
        }
        return true;
    }

    private static float ValueOf(Skill skill, SkillUpgradeType type, int level)
    {
        float value = skill.HasUpgradeType(type) ? skill.GetSkillValue(type, level) : 0;
        return IsPerSecond(skill, type) ? MathF.Round(value * skill.hitsPerSecond) : value;
    }

    /// <summary>Guns, also that of a turret, show their damage in a second, because their rates of fire differ.</summary>
    private static bool IsPerSecond(Skill skill, SkillUpgradeType type) => skill.hitsPerSecond != 1
        && (type == SkillUpgradeType.WeaponDamage || type == SkillUpgradeType.DamageIncreaseUpgrade);

    private static IconSet IconOf(SkillUpgradeType type) =>
        type == SkillUpgradeType.IncreasedHealthUpgrade ? Icons.Heart
        : type == SkillUpgradeType.HealthRegenerationUpgrade
            || type == SkillUpgradeType.LifeLeechUpgrade || type == SkillUpgradeType.HealIncreaseUpgrade ? Icons.Healing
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
