using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>The mission's light and weather, its signs on the ground, and the visibility of its displays.</summary>
public partial class LevelController
{
    /// <summary>The lowest canvas order of displays.</summary>
    public const int LowestDisplay = -10;

    /// <summary>The canvas order above all displays.</summary>
    public const int FirstScreen = 10;

    /// <summary>The searchlight's height as a share of its range.</summary>
    private const float SearchlightHeight = 0.35f;

    /// <summary>Brightness of the searchlight's circle on the ground.</summary>
    private const float SearchlightShine = 0.17f;

    private const float DisplaysFade = 0.25f;

    /// <summary>The size of signs on the ground while the player stands at them, and the seconds that they take to grow.</summary>
    private const float SignScale = 1.25f, SignSeconds = 2;

    /// <summary>Signs that grow while the player stands in an objective's trigger.</summary>
    public readonly List<Transform> growingSigns = [];

    public Sky? sky;

    /// <summary>Off unless the mission has rain or snow.</summary>
    public Weather? weather;

    private static readonly Vector3 FrostyHaze = new(0.46f, 0.62f, 0.82f);

    private bool _isFilm;

    /// <summary>Chooses the mission's time of day and lights the scene for it.</summary>
    public DayTimeConfig PickDayTime()
    {
        var mission = run!.mission;
        var time = mission.RandomDayTime ? Chance.Pick(mission.DayTimeConfigsToChooseFrom) : mission.DayTimeConfig;
        // Under rain clouds, a snowy street would be a single grey plane.
        mission.DayTimeConfigToPick = run.kind.isSnowing && time == DayTimes.RainyDay ? DayTimes.Day : time;
        adjustMissionLightning(mission.DayTimeConfigToPick);
        return mission.DayTimeConfigToPick;
    }

    /// <summary>Changes the light without changing the weather.</summary>
    public void LightBy(DayTimeConfig time)
    {
        if (sky != null)
        {
            var air = time.ToAtmosphere();
            // The usual warm haze would turn sunlit snow lilac.
            sky.atmosphere = run?.kind.isSnowing == true && !time.AreLampsLit ? air with { haze = FrostyHaze, hazeMost = 0.2f } : air;
        }
        if (time.LightType == LightType.SpotLight && player is { } lit)
            AddSearchlight(time, lit.transform);
    }

    private void adjustMissionLightning(DayTimeConfig time)
    {
        LightBy(time);
        if (weather == null)
            return;
        bool isSnowing = run!.kind.isSnowing;
        (weather.isSnow, weather.amount) = (isSnowing, isSnowing ? 1 : (int)time.RainType);
        weather.enabled = weather.amount > 0;
    }

    /// <summary>Adds a searchlight that follows the player.</summary>
    private static void AddSearchlight(DayTimeConfig time, Transform lit) => new SceneObject("Searchlight", searchlight =>
    {
        searchlight.Add<FollowObjectPosition>(follow => follow.TargetTransform = lit);
        float radius = time.Range * SearchlightHeight * MathF.Tan(time.SpotAngle / 2 * Headings.DegreesToRadians);
        searchlight.Add<GroundRing>(pool => (pool.radius, pool.thickness, pool.color, pool.shine) =
            (radius, 0, time.Color, SearchlightShine));
        searchlight.AddChild("Lamp", lamp =>
        {
            lamp.transform.localPosition = new Vector3(0, time.Range * SearchlightHeight, 0);
            lamp.Add<PointLight>(light => (light.color, light.intensity, light.radius) = (time.Color, time.Intensity, time.Range));
        });
    });

    public void GrowSigns()
    {
        ResetSigns();
        ScaleSigns(SignScale);
    }

    public void ShrinkSigns() => ScaleSigns(1);

    public void ResetSigns()
    {
        foreach (var sign in growingSigns)
        {
            Tweens.Kill(sign);
            sign.localScale = Vector3.One;
        }
    }

    private void ScaleSigns(float scale)
    {
        foreach (var sign in growingSigns)
        {
            Tweens.Kill(sign);
            sign.TweenScale(scale, SignSeconds).SetEase(Ease.Linear);
        }
    }

    /// <summary>Hides the displays for a screen that stops the mission.</summary>
    public void HideDisplays() => FadeDisplays(0, areUsable: false);

    /// <summary>Keeps the displays visible, but disables them.</summary>
    public void DisableDisplays() => FadeDisplays(_isFilm ? 0 : 1, areUsable: false);

    /// <summary>Shows the displays again, unless a film is running.</summary>
    public void showHiddenObjects() => FadeDisplays(_isFilm ? 0 : 1, areUsable: true);

    /// <summary>
    /// Hides the displays for a film, or shows them again. All keys keep working. During a pause, they only change when it ends, and after
    /// the mission they stay hidden.
    /// </summary>
    public void ClearForFilm(bool isClear)
    {
        _isFilm = AlphaFadeTrigger.isFilm = isClear;
        if (gameRunning)
            showHiddenObjects();
    }

    private static void FadeDisplays(float alpha, bool areUsable)
    {
        List<Canvas> canvases = [];
        Scenes.FindAll(canvases);
        foreach (var canvas in canvases)
        {
            // Canvases below all displays belong to the picture.
            if (canvas.order is < LowestDisplay or >= FirstScreen)
                continue;
            var display = canvas.sceneObject.GetOrAdd<Group>();
            display.isInteractable = display.blocksPointer = areUsable;
            Tweens.Kill(display);
            display.TweenAlpha(alpha, DisplaysFade).SetTarget(display).InRealTime();
        }
    }
}
