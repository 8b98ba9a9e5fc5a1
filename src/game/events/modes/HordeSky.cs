using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Events;

/// <summary>
/// The sky over a horde. Each wave comes later in the evening than the one before, and the last one in a thunderstorm.
/// </summary>
internal sealed class HordeSky : Component
{
    /// <summary>Seconds that the evening takes from one wave to the next.</summary>
    private const float WaveSeconds = 3;

    /// <summary>The intensity of the rain or snow in the storm.</summary>
    private const float Downpour = 2;

    /// <summary>The light from the first wave to the last, at equal distances.</summary>
    private static readonly Atmosphere[] Evening =
    [
        DayTimes.Dusk.ToAtmosphere(),
        Atmosphere.Dusk with // the sun sets
        {
            toSun = new(0.3f, 0.5f, -0.8f), sunLight = new(3.5f, 1.5f, 0.42f), skyLight = new(0.16f, 0.17f, 0.52f),
            equatorLight = new(0.3f, 0.16f, 0.42f), groundLight = new(0.34f, 0.1f, 0.22f), rimLight = new(0.75f, 0.36f, 0.24f),
            haze = new(0.85f, 0.36f, 0.2f), saturation = 1.25f, vignette = 0.5f,
        },
        Atmosphere.Dusk with // the sky still glows
        {
            toSun = new(0.45f, 0.7f, -0.7f), sunLight = new(0.95f, 0.52f, 0.74f), skyLight = new(0.17f, 0.11f, 0.46f),
            equatorLight = new(0.22f, 0.1f, 0.36f), groundLight = new(0.22f, 0.06f, 0.2f), rimLight = new(0.75f, 0.36f, 0.6f),
            figureLight = new(0.95f, 0.84f, 0.72f), lampStrength = 1.6f, haze = new(0.42f, 0.1f, 0.3f), glow = 2.4f,
            saturation = 1.18f, vignette = 0.55f,
        },
        DayTimes.RainyNight.ToAtmosphere(),
    ];

    public HordeLiveEvent horde = null!;

    /// <summary>How much of the evening has passed, from 0 to 1.</summary>
    private float _passed;

    protected override void Update()
    {
        float due = (horde.waveNumber - 1f) / (horde.GetWavesCount() - 1);
        if (_passed >= due || LevelController.Instance is not { gameRunning: true } level)
            return;
        _passed = Math.Min(due, _passed + Time.delta / WaveSeconds / (horde.GetWavesCount() - 1));
        float hour = _passed * (Evening.Length - 1);
        int last = Math.Min((int)hour, Evening.Length - 2);
        level.sky?.atmosphere = Evening[last].Towards(Evening[last + 1], hour - last);
        if (_passed >= 1)
            BreakLoose(level);
    }

    private static void BreakLoose(LevelController level)
    {
        (level.weather!.enabled, level.weather.amount) = (true, Downpour);
        level.sceneObject.Add<RandomThunderbolts>();
    }
}
