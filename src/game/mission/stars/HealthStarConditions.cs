using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Keep the player's health above a share of its maximum, from shortly after the landing on.</summary>
public sealed class LifeMaintainStarCondition : StarConditionScript
{
    private const float Grace = 2;

    /// <summary>The share of health above the lowest at which the player has healed.</summary>
    private const float Healed = 0.1f;

    private HealthHandler? _playerHealthHandler;
    private float minimumLifeLevel, _checkConditionStartTime, _lowest = 1;

    private float health => _playerHealthHandler?.getHealthPercentage() ?? 1;

    public override int watched => ToPercent(health);
    public override string getState() => string.Format(Localizer.text("PERCENT"), watched);
    public override string getFullState() => string.Format(Localizer.text("STAR_LOWEST_SO_FAR"), ToPercent(_lowest));

    /// <summary>How far his health is above the limit now, so that healing fills the bar again.</summary>
    public override float getProgress() => ShareAboveLimit(health);

    /// <summary>Only after a loss of health. Later, when he has healed, a warning would seem wrong.</summary>
    public override bool isWarningDue => health < _lowest + Healed;

    public override float room => ShareAboveLimit(_lowest);

    public override string getDescription() =>
        string.Format(Localizer.text("STAR_CONDITION_VANTOR_LIFE_MAINTAIN"), (int)(minimumLifeLevel * 100));

    public override string getLoss() => string.Format(Localizer.text("STAR_LOST_HEALTH"), (int)(minimumLifeLevel * 100));

    public override void init() =>
        (_playerHealthHandler, _checkConditionStartTime) = (Fight.leader?.Get<HealthHandler>(), Time.now + Grace);

    public override void update()
    {
        if (MissionStars.isMissionWon)
            Succeed();
        if (Time.now < _checkConditionStartTime)
            return;
        _lowest = Math.Min(_lowest, health);
        if (_lowest < minimumLifeLevel)
            Fail();
    }

    internal override StarCondition Harden(string parameter) => new(this, "0.75");

    protected override void setStarConditionValue(string parameter) =>
        minimumLifeLevel = float.TryParse(parameter, CultureInfo.InvariantCulture, out float share) ? Math.Clamp(share, 0, 1) : 0;

    private float ShareAboveLimit(float share) => getIsFailure() ? 0
        : getIsSuccess() || minimumLifeLevel >= 1 ? 1 : Math.Max(0, (share - minimumLifeLevel) / (1 - minimumLifeLevel));

    /// <summary>Rounds up: as long as the star isn't lost, it isn't below the limit.</summary>
    private static int ToPercent(float share) => (int)MathF.Ceiling(share * 100 - 0.01f);
}

/// <summary>Win without a hit on the player. Healing doesn't undo hits.</summary>
public sealed class AvoidGettingHitStarCondition : StarConditionScript
{
    private HealthHandler? _healthHandler;

    public override float getProgress() => getIsFailure() || _healthHandler?.getTotalDamage() > 0 ? 0 : 1;
    public override string getDescription() => Localizer.text("STAR_CONDITION_AVOID_GETTING_HIT");
    public override string getLoss() => Localizer.text("STAR_LOST_HIT");

    public override void init() => _healthHandler = Fight.leader?.Get<HealthHandler>();

    public override void update()
    {
        if (getProgress() < 1)
            Fail();
        if (MissionStars.isMissionWon)
            Succeed();
    }

    /// <summary>Hardly anybody stays unhurt in harder missions, so they ask for a share of the health.</summary>
    internal override StarCondition Harden(string parameter) => new LifeMaintainStarCondition().Harden(parameter);
}
