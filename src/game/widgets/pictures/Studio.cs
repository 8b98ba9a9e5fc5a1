namespace Grimsquad.Widgets;

/// <summary>How a model is looked at: from a heading and above, by how many metres of it fill the picture's height, and around which point.</summary>
public readonly record struct Shot(float heading, float pitch, float height, Vector3 middle)
{
    /// <summary>Head and shoulders of one of the squad.</summary>
    public static readonly Shot Portrait = new(205, 9, 1.5f, new Vector3(0, 1.3f, 0));

    /// <summary>All of one of the squad.</summary>
    public static readonly Shot Figure = new(208, 11, 2.5f, new Vector3(0, 0.95f, 0));

    /// <summary>The angle in degrees that is seen from top to bottom; 0 is without perspective.</summary>
    public float lens { get; init; }

    /// <summary>How far before and behind the point things are seen.</summary>
    public float reach { get; init; } = 20;
}

/// <summary>Takes pictures of models for the interface, on a stage of their own far below the world.</summary>
public static class Studio
{
    private const float StageWidth = 50;

    /// <summary>How far below the world a stage is for each metre that its picture reaches.</summary>
    private const float Depth = -25;

    /// <summary>Windows lower than this show everything smaller, and need fewer pixels.</summary>
    private const int FullHeight = 800;

    /// <summary>The model is lit alone: no weather and no lamps.</summary>
    private static readonly Atmosphere Light = new() { vignette = 0, hazeMost = 0, toSun = new Vector3(1, 1.1f, 0.5f), skyLight = new Vector3(0.6f, 0.66f, 0.95f) };

    private static int _stages;

    /// <summary>Nobody will see the pictures, so none is taken.</summary>
    public static bool isClosed { get; set; }

    /// <summary>How many of a picture's pixels this window can show.</summary>
    public static int Fit(int pixels) => Screen.height > FullHeight ? pixels : pixels * 2 / 3;

    public static RenderTarget Frame(int width, int height) => new(Fit(width), Fit(height));

    /// <summary>Takes one picture and clears the stage. The picture fills in with the next frames.</summary>
    /// <param name="light">None is the studio's own.</param>
    public static RenderTarget Photograph(int width, int height, Shot shot, Action<SceneObject> build, Atmosphere? light = null)
    {
        var picture = Frame(width, height);
        Photograph(picture, shot, build, light);
        return picture;
    }

    /// <summary>Takes a picture that others hold already.</summary>
    public static void Photograph(RenderTarget picture, Shot shot, Action<SceneObject> build, Atmosphere? light = null)
    {
        if (!isClosed)
            Stage("Photograph", picture, shot, build, light).Add<Shutter>();
    }

    /// <summary>Builds a stage whose picture stays alive as long as it does.</summary>
    /// <param name="light">None is the studio's own.</param>
    public static SceneObject Stage(string name, RenderTarget picture, Shot shot, Action<SceneObject> build, Atmosphere? light = null) => new(name, stage =>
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
                (camera.target, camera.atmosphere, camera.followsRigs) = (picture, light ?? Light, false);
                (camera.orthographicSize, camera.fieldOfView, camera.farClip) = (shot.lens > 0 ? 0 : shot.height / 2, shot.lens, distance + shot.reach);
            });
        });
    });

    /// <summary>Ends its stage when the picture is drawn: its first update is in the frame in which the model takes its pose.</summary>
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
