using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Calls the player to a protected person who is losing health, while there is time to help.</summary>
public sealed class HelpCall : Component
{
    /// <summary>The share of the health at which the person calls.</summary>
    private const float CallsAt = 0.6f;

    private const float Seconds = 3;

    public string textId = "";

    private HealthHandler _health = null!;
    private bool _hasCalled;

    protected override void Start() => _health = Get<HealthHandler>()!;

    protected override void Update()
    {
        bool isHurt = _health.getHealthPercentage() < CallsAt;
        if (isHurt && !_hasCalled && !_health.isDead())
            LevelController.Instance?.player?.Get<IngameTextHandler>()?
                .showNews(Localizer.text(textId), Seconds, () => _health.IsAlive() && !_health.isDead());
        _hasCalled = isHurt;
    }
}
