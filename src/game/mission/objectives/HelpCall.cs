using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Marks a protected person with a bar and a shield, and calls the player: the ring at the person's feet is amber and pulses during an
/// attack, also through a crowd. When a fifth of the health is lost, the person's bar also stands out, and a message says so, while there
/// is time to help.
/// </summary>
public sealed class HelpCall : Component
{
    /// <summary>The share of the health at which the person calls.</summary>
    private const float CallsAt = 0.8f;

    private const float Seconds = 3;

    /// <summary>Seconds after a hit that still count as an attack, the ring's pulses per second, and by how much they widen it.</summary>
    private const float AlarmSeconds = 2.5f, Pulses = 2, Widening = 0.6f;

    public string textId = "";

    private HealthHandler _health = null!;
    private HealthBarAssigner? _bar;
    private GroundRing? _ring;
    private (Color color, float radius, float overBodies) _calm;
    private float _left = 1, _alarmEnds;
    private bool _hasCalled;

    private bool isAttacked => !_health.isDead() && Time.now < _alarmEnds;

    private bool needsHelp => isAttacked && _left < CallsAt && !_health.isGodModeActive();

    private static bool isPackReady => Array.Exists(LevelController.Instance!.gear.all,
        static slot => slot.id == EquipmentIds.HEALTH_PACK && !slot.isInCooldown());

    protected override void Start()
    {
        (_health, _bar, _ring) = (Get<HealthHandler>()!, Get<HealthBarAssigner>(), Get<GroundRing>());
        if (_ring != null)
            _calm = (_ring.color, _ring.radius, _ring.overBodies);
    }

    protected override void Update()
    {
        float left = _health.getHealthPercentage();
        if (left < _left)
            _alarmEnds = Time.now + AlarmSeconds;
        _left = left;
        ShowAlarm(isAttacked);
        _bar?.care = needsHelp ? Care.NeedsHelp : _health.isDead() || _health.isGodModeActive() ? Care.None : Care.Protected;
        if (needsHelp && !_hasCalled)
            Fight.leader?.Get<IngameTextHandler>()?
                .showText(Localizer.Join(Localizer.text(textId), isPackReady ? Localizer.text("PACK_HEALS_PROTECTED") : ""), Seconds,
                    () => _health.IsAlive() && needsHelp);
        _hasCalled = left < CallsAt;
    }

    private void ShowAlarm(bool isOn)
    {
        if (_ring == null)
            return;
        float pulse = isOn ? 0.5f - 0.5f * MathF.Cos(Time.now * Pulses * MathF.Tau) : 0;
        _ring.color = isOn ? Palette.Lamp : _calm.color;
        _ring.radius = _calm.radius * (1 + Widening * pulse);
        _ring.overBodies = isOn ? 1 : _calm.overBodies;
    }
}
