using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>The light and weather of the mission, what is shown over its units, and its camera's shakes.</summary>
public partial class LevelController
{
    /// <summary>The order of the canvas below all others that say something.</summary>
    public const int LowestDisplay = -10;

    /// <summary>The order above all displays.</summary>
    public const int FirstScreen = 10;

    /// <summary>How high the searchlight hangs, as a part of its range.</summary>
    private const float SearchlightHeight = 0.35f;

    /// <summary>How clearly one sees where the searchlight ends.</summary>
    private const float SearchlightShine = 0.17f;

    private const float DisplaysFade = 0.25f;

    /// <summary>Where the player stands, signs on the ground swell by this within some seconds.</summary>
    private const float SignScale = 1.25f, SignSeconds = 2;

    /// <summary>They swell while the player stands in the trigger of an objective.</summary>
    public readonly List<Transform> scalableSigns = [];

    public Sky? sky;

    /// <summary>Off until the mission asks for rain.</summary>
    public Weather? rain;

    private bool _isFilm;

    /// <summary>Chooses the mission's time of day, and lights its scene by it.</summary>
    public DayTimeConfig PickDayTime()
    {
        var mission = GameData.Instance.GetCurrentMission()!;
        if (!GameData.Instance.MissionKind.looksLikeChapter)
            Chance.Seed(GameData.Instance.getSessionLevelSeed());
        mission.DayTimeConfigToPick = mission.RandomDayTime ? Chance.Pick(mission.DayTimeConfigsToChooseFrom) : mission.DayTimeConfig;
        adjustMissionLightning(mission.DayTimeConfigToPick);
        return mission.DayTimeConfigToPick;
    }

    /// <summary>Changes the light, and leaves the weather.</summary>
    public void LightBy(DayTimeConfig time)
    {
        if (sky != null)
            sky.atmosphere = time.ToAtmosphere();
        if (time.LightType == LightType.SpotLight && player is { } lit)
            AddSearchlight(time, lit.transform);
    }

    private void adjustMissionLightning(DayTimeConfig time)
    {
        LightBy(time);
        if (rain == null)
            return;
        bool isSnowing = GameData.Instance.MissionKind.isSnowing;
        (rain.isSnow, rain.amount) = (isSnowing, isSnowing ? 1 : (int)time.RainType);
        rain.enabled = rain.amount > 0;
    }

    /// <summary>Hangs over the player, wherever he goes.</summary>
    private static void AddSearchlight(DayTimeConfig time, Transform lit) => new SceneObject("Searchlight", searchlight =>
    {
        searchlight.Add<FollowObjectPosition>(follow => follow.TargetTransform = lit);
        float radius = time.Range * SearchlightHeight * MathF.Tan(time.SpotAngle / 2 * Headings.DegreesToRadians);
        searchlight.Add<GroundRing>(pool => (pool.radius, pool.thickness, pool.color, pool.shine) = (radius, 0, time.Color, SearchlightShine));
        searchlight.AddChild("Lamp", lamp =>
        {
            lamp.transform.localPosition = new Vector3(0, time.Range * SearchlightHeight, 0);
            lamp.Add<PointLight>(light => (light.color, light.intensity, light.radius) = (time.Color, time.Intensity, time.Range));
        });
    });

    public void ScaleSignsOnTriggerEnter()
    {
        RestartSignsScale();
        ScaleSigns(SignScale);
    }

    public void ScaleSignsOnTriggerExit() => ScaleSigns(1);

    public void RestartSignsScale()
    {
        foreach (var sign in scalableSigns)
        {
            Tweens.Kill(sign);
            sign.localScale = Vector3.One;
        }
    }

    private void ScaleSigns(float scale)
    {
        foreach (var sign in scalableSigns)
        {
            Tweens.Kill(sign);
            sign.TweenScale(scale, SignSeconds).SetEase(Ease.Linear);
        }
    }

    /// <summary>Clears the view for a screen that stops the mission.</summary>
    public void HideDisplays() => FadeDisplays(0, areUsable: false);

    /// <summary>The displays can still be read, but not used.</summary>
    public void RestDisplays() => FadeDisplays(_isFilm ? 0 : 1, areUsable: false);

    /// <summary>Gives it back: to the displays, or to the film that was stopped.</summary>
    public void showHiddenObjects() => FadeDisplays(_isFilm ? 0 : 1, areUsable: true);

    /// <summary>Leaves the picture to a film, or gives the displays back. All keys work on meanwhile.</summary>
    public void ClearForFilm(bool isClear)
    {
        _isFilm = isClear;
        showHiddenObjects();
    }

    private static void FadeDisplays(float alpha, bool areUsable)
    {
        List<Canvas> canvases = [];
        Scenes.FindAll(canvases);
        foreach (var canvas in canvases)
        {
            // What lies below all displays belongs to the picture.
            if (canvas.order is < LowestDisplay or >= FirstScreen)
                continue;
            var display = canvas.sceneObject.GetOrAdd<Group>();
            display.isInteractable = display.blocksPointer = areUsable;
            Tweens.Kill(display);
            display.TweenAlpha(alpha, DisplaysFade).SetTarget(display).InRealTime();
        }
    }
}
