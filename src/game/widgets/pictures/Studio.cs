namespace Grimsquad.Widgets;

/// <summary>
/// Camera settings for a model: heading and pitch in degrees, the height in metres that fills the picture, and the point to look at.
/// </summary>
public readonly record struct CameraShot(float heading, float pitch, float height, Vector3 middle)
{
    /// <summary>Head and shoulders of a character.</summary>
    public static readonly CameraShot Portrait = new(205, 9, 1.5f, new Vector3(0, 1.3f, 0));

    /// <summary>The head of a character, for very small pictures.</summary>
    public static readonly CameraShot Face = new(205, 9, 0.98f, new Vector3(0, 1.5f, 0));

    /// <summary>A whole character.</summary>
    public static readonly CameraShot Figure = new(208, 11, 2.5f, new Vector3(0, 0.95f, 0));

    /// <summary>The vertical field of view in degrees; 0 is without perspective.</summary>
    public float lens { get; init; }

    /// <summary>The distance in metres that is visible in front of and behind the point.</summary>
    public float reach { get; init; } = 20;
}

/// <summary>Takes pictures of models for the interface, on separate stages far below the world.</summary>
public static class Studio
{
    private const float StageWidth = 50;

    /// <summary>Depth of a stage below the world, for each metre of the shot's reach.</summary>
    private const float Depth = -25;

    /// <summary>Windows lower than this need fewer pixels.</summary>
    private const int FullHeight = 800;

    /// <summary>Light without weather, lamps or haze.</summary>
    private static readonly Atmosphere Light = new() { vignette = 0, hazeMost = 0, toSun = new Vector3(1, 1.1f, 0.5f),
        skyLight = new Vector3(0.6f, 0.66f, 0.95f) };

    private static int _stages;

    /// <summary>Whether no pictures are taken, because nobody sees them.</summary>
    public static bool isClosed { get; set; }

    /// <summary>Reduces a number of pixels to what the window can show.</summary>
    public static int Fit(int pixels) => Screen.height > FullHeight ? pixels : pixels * 2 / 3;

    public static RenderTarget Frame(int width, int height) => new(Fit(width), Fit(height));

    /// <summary>Takes one picture and then removes the stage. The picture appears within the next frames.</summary>
    /// <param name="light">Null for the studio's own light.</param>
    public static RenderTarget Photograph(int width, int height, CameraShot shot, Action<SceneObject> build, Atmosphere? light = null)
    {
        var picture = Frame(width, height);
        Photograph(picture, shot, build, light);
        return picture;
    }

    /// <summary>Takes a picture into an existing target.</summary>
    public static void Photograph(RenderTarget picture, CameraShot shot, Action<SceneObject> build, Atmosphere? light = null)
    {
        if (!isClosed)
            Stage("Photograph", picture, shot, build, light).Add<Shutter>();
    }

    /// <summary>Builds a stage that draws its picture again in each frame, for as long as the stage exists.</summary>
    /// <param name="light">Null for the studio's own light.</param>
    public static SceneObject Stage(string name, RenderTarget picture, CameraShot shot, Action<SceneObject> build,
        Atmosphere? light = null) => new(name, stage =>
    {
        stage.transform.localPosition = new Vector3(_stages++ % 100 * StageWidth, Depth * shot.reach, 0);
        stage.AddChild("Model", build);
        stage.AddChild("Camera", eye =>
        {
            eye.transform.localRotation = Headings.ToRotation(shot.pitch, shot.heading, 0);
            float distance = shot.lens > 0 ? shot.height / 2 / MathF.Tan(shot.lens / 2 * MathF.PI / 180) : shot.reach;
            eye.transform.localPosition = shot.middle - eye.transform.forward * distance;
            eye.Add<Camera>(camera =>
            {
                camera.target = picture;
                camera.atmosphere = light ?? Light;
                camera.followsRigs = false;
                camera.orthographicSize = shot.lens > 0 ? 0 : shot.height / 2;
                camera.fieldOfView = shot.lens;
                camera.farClip = distance + shot.reach;
            });
        });
    });

    /// <summary>
    /// Removes the stage once the picture is drawn. The first update comes in the frame in which the model takes its pose.
    /// </summary>
    private sealed class Shutter : Component
    {
        private int _frames;

        protected override void Update()
        {
            if (++_frames > 1)
                SceneObject.Destroy(sceneObject);
        }
    }
}
