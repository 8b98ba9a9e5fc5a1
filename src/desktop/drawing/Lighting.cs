namespace Grimsquad.Desktop.Drawing;

/// <summary>Passes the light in a camera's picture to the shaders.</summary>
internal sealed class Lighting(GroundMap groundMap, ShadowMap shadowMap)
{
    private const int MostLamps = 3, ShadowSlot = 10, GroundSlot = 11;

    /// <summary>
    /// The distance in metres at which the land starts to disappear in the haze, so that nobody sees where it ends. It is larger for
    /// cameras that see very far.
    /// </summary>
    private const float Horizon = 80;

    /// <summary>From this height in metres on, a rising camera looks through thinner haze, so that the city doesn't disappear.</summary>
    private const float HazeHeight = 18;

    // Shares of the usual saturation and brightness that scenery has.
    internal const float SceneryColor = 0.88f, SceneryLight = 0.95f;

    // Shares that people have: of the usual saturation, and of the darkness in the picture's corners.
    private const float FigureColor = 1.12f, FigureVignette = 0.4f;

    /// <summary>How much light hats and weapons get for each bit that people get more than by day.</summary>
    private const float WornLight = 1.7f;

    /// <summary>A shadow matrix with which nothing is in shadow.</summary>
    private static readonly Matrix4x4 Unshaded = new(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, -1, 1);

    private readonly PointLight?[] _lamps = new PointLight?[MostLamps];
    private readonly Vector4[] _lampPlaces = new Vector4[MostLamps];
    private readonly Vector3[] _lampLights = new Vector3[MostLamps];
    private int _lampCount;

    /// <summary>Picks the strongest lamps in view. Static lamps are in the ground map instead.</summary>
    public void Gather(in CameraView view)
    {
        _lampCount = 0;
        if (view.isStudio)
            return;
        foreach (var lamp in PointLight.shown)
        {
            if (lamp.isStatic || lamp.intensity <= 0 || !view.frustum.Sees(lamp.transform.position, lamp.radius))
                continue;
            int at = _lampCount;
            while (at > 0 && WeightOf(_lamps[at - 1]!) < WeightOf(lamp))
                at--;
            if (at == MostLamps)
                continue;
            _lampCount = Math.Min(_lampCount + 1, MostLamps);
            for (int i = _lampCount - 1; i > at; i--)
                _lamps[i] = _lamps[i - 1];
            _lamps[at] = lamp;
        }
        for (int i = 0; i < _lampCount; i++)
        {
            var lamp = _lamps[i]!;
            _lampPlaces[i] = new Vector4(lamp.transform.position, 1 / (lamp.radius * lamp.radius));
            _lampLights[i] = Atmosphere.Light(lamp.color, lamp.intensity * view.atmosphere.lampShare);
        }
    }

    public void Apply(ShaderProgram program, in CameraView view)
    {
        var air = view.atmosphere;
        program.Use();
        program.Set("toPicture", view.toPicture);
        program.Set("pictureSize", new Vector2(view.width, view.height));
        program.Set("eye", view.eye);

        program.Set("toSun", Vector3.Normalize(air.toSun));
        program.Set("sunLight", air.sunLight);
        program.Set("skyLight", air.skyLight);
        program.Set("equatorLight", air.equatorLight);
        program.Set("groundLight", air.groundLight);
        program.Set("toRim", Vector3.Normalize(view.ahead + new Vector3(0, 0.42f, 0)));
        program.Set("rimLight", air.rimLight);
        program.Set("toKey", Vector3.Normalize(new Vector3(0, 1.1f, 0) - view.ahead - 0.6f * view.camera.transform.right));
        program.Set("keyLight", view.isStudio ? Vector3.Zero : air.figureLight);
        program.Set("lampStrength", view.isStudio ? 1 : air.lampStrength);
        program.Set("glowStrength", air.glow);
        program.Set("haze", air.haze);
        float farness = view.isStudio ? 1 : MathF.Max(1, 2 * view.eye.Y / HazeHeight - 1);
        program.Set("hazeRange", new Vector3(air.hazeStart * farness, 1 / (air.hazeDepth * farness), air.hazeMost / farness));
        float horizon = view.isStudio ? 1e6f : MathF.Max(Horizon, 0.4f * view.camera.farClip);
        program.Set("horizon", new Vector2(horizon, 2 / horizon));
        program.Set("grade", new Vector3(air.saturation, air.brightness, air.vignette));

        program.Set("snow", view.isStudio ? 0 : Weather.snow);
        program.Set("lampCount", _lampCount);
        program.Set("lampPlaces", _lampPlaces);
        program.Set("lampLights", _lampLights);
        program.Set("toShadow", view.isStudio ? Unshaded : shadowMap.toMap);
        program.SetTexture("shadowMap", ShadowSlot, shadowMap.texture);
        program.SetTexture("groundMap", GroundSlot, view.isStudio ? groundMap.neutral : groundMap.texture);
        program.Set("groundMapPlace", groundMap.place);
    }

    /// <summary>
    /// Makes the scenery a little duller than all that moves, so that people, weapons and pickups stand out, and turns off its lights after
    /// a power cut. Restores the full colours if <paramref name="isScenery"/> is false.
    /// </summary>
    public static void Dull(ShaderProgram program, in CameraView view, bool isScenery)
    {
        var air = view.atmosphere;
        bool isDull = isScenery && !view.isStudio;
        program.Set("grade", new Vector3(air.saturation * (isDull ? SceneryColor : 1), air.brightness * (isDull ? SceneryLight : 1),
            air.vignette));
        program.Set("glowStrength", air.glow * (isDull ? air.sceneryGlow : 1));
    }

    /// <summary>Makes the colours of people stronger than those of all things around them, also near the picture's edges.</summary>
    public static void Enliven(ShaderProgram program, in CameraView view)
    {
        var air = view.atmosphere;
        if (!view.isStudio)
            program.Set("grade", new Vector3(air.saturation * FigureColor, air.brightness, air.vignette * FigureVignette));
    }

    /// <summary>
    /// Gives hats, weapons and other small solids the light that people have in the dark, or a red cap would be black on a bright figure.
    /// Takes it away again if <paramref name="isWorn"/> is false.
    /// </summary>
    public static void LightWorn(ShaderProgram program, in CameraView view, bool isWorn) =>
        program.Set("wornLight", isWorn && !view.isStudio
            ? WornLight * (view.atmosphere.figureLight - Atmosphere.Day.figureLight) : Vector3.Zero);

    private static float WeightOf(PointLight lamp) => lamp.intensity * lamp.radius;
}
