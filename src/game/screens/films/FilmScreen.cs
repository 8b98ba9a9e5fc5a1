/*
 * Plays a full-screen film in real time, with all its layers built at the start. Lay puts a live
 * picture from the camera in FilmSet at the back and a still photo of the squad over it, so the
 * second half only has to fade the photo out. Update drives the bar, the zoom and that change from
 * the time since Lay. Running out of time and the skip button both end in Close. OnEnable stops
 * the game and its main camera, and OnDisable brings both back.
 */
namespace Grimsquad.Screens;

/// <summary>
/// Shows the city news: a story about the squad, then one about the city. It closes by itself, and can be skipped at any time, also before a
/// reward. The game is paused meanwhile.
/// </summary>
public sealed class FilmScreen : GameScreen
{
    public const int Seconds = 8;

    private const int Order = 400;
    private const float CutSeconds = 0.3f, Zoom = 0.06f;

    private static readonly Vector2 Format = new(1280, 720);

    private Action _onClosed = static () => { };
    private SceneObject _set = null!;
    private Camera? _main;
    private Bar _progress = null!;
    private Typewriter _headline = null!;
    private Image _photo = null!;
    private float _startedAt, _timeScale;
    private bool _isRewarded, _isInCity;

    /// <summary>What the player should know about this film. It stands above the button that leaves it.</summary>
    public Text note { get; private set; } = null!;

    /// <summary>Opens a film, unless one is playing.</summary>
    public static void Show(Action onClosed, bool isRewarded = true)
    {
        // While a film is open, the call is dropped and its onClosed never runs.
        if (Scenes.Find<FilmScreen>() == null)
            Open<FilmScreen>(Order, film => (film._onClosed, film._isRewarded) = (onClosed, isRewarded));
    }

    /// <summary>The reward is granted whenever the film is closed.</summary>
    public override void Close()
    {
        // The set isn't a child of the canvas, so it has to be destroyed separately.
        SceneObject.Destroy(_set);
        SceneObject.Destroy(sceneObject);
        // Switching the screen off runs OnDisable, so that the time scale and the main camera are
        // back before the callback runs.
        sceneObject.SetActive(false);
        _onClosed();
    }

    protected override void Lay(SceneObject canvas)
    {
        var picture = new RenderTarget((int)Format.X, (int)Format.Y);
        _set = FilmSet.Build(picture);
        // This moves the stored turn on, so it is called once per film, and the photo and the
        // headline share its result.
        var story = NewsStory.NextOfSquad();
        canvas.AddBox(Place.Fill(), Look.Night, 0).takesPointer = true;
        canvas.AddRect<Image>("Picture", Place.Fill(), image => (image.sprite, image.keepsShape) = (picture, false));
        _photo = canvas.AddRect<Image>("Squad", Place.Fill(), image =>
            (image.sprite, image.keepsShape) = (story.Photograph(Format / 2), false));
        canvas.AddBox(Place.AlongBottom(0, 560), Look.Night.WithAlpha(0), 0).endColor = Look.Night;
        canvas.AddRect("News", Place.BottomLeft(64, 56, 1320, 164), news =>
        {
            news.AddBox(Place.TopLeft(0, 0, 12, 164), Look.Brick, 3);
            news.AddText(Localizer.text("FILM_NEWS"), Lettering.StrongBody, Place.TopLeft(36, 20), Look.Soft);
            var headline = news.AddParagraph("", Lettering.Title.At(50), Place.Fill(36, 46, 0, 0), Look.Bone);
            // The time scale is 0 during the film, so the letters must run on unscaled time.
            _headline = news.Add<Typewriter>(typewriter =>
                (typewriter.targetText, typewriter.unscaledTimeUpdate) = (headline, true));
            _headline.setText(story.text);
        });
        _progress = canvas.AddBar(0, Look.Bone, Place.AlongBottom(0, 8), Look.Night);
        canvas.AddButton(Localizer.text("SKIP"), ButtonKind.Ordinary, Place.BottomRight(64, 56, 400, 80), Close,
            static face => face.size = 28).WithKey(Key.Enter, PadButton.South);
        note = canvas.AddParagraph(_isRewarded ? Localizer.text("FILM_REWARD") : "", Lettering.Body.At(22),
            Place.BottomRight(64, 152, 400, 64));
        canvas.AddBox(Place.Fill(), Color.Black, 0).sceneObject.Add<FadeInOut>();
        _startedAt = Time.realNow;
    }

    protected override void OnEnable()
    {
        // The right side of the assignment below is read first, so the old scale is saved before
        // it becomes 0.
        base.OnEnable();
        (_timeScale, Time.scale) = (Time.scale, 0);
        // Kept in a field because Camera.main doesn't find a disabled camera.
        _main = Camera.main;
        _main?.enabled = false;
    }

    protected override void Update()
    {
        float seconds = Time.realNow - _startedAt;
        // Runs from 0 to 1: after 4 of the 8 seconds it is 0.5, and the photo's scale 1.03.
        _progress.value = seconds / Seconds;
        if (!Motion.isReduced)
            _photo.transform.localScale = new Vector3(1 + Zoom * _progress.value);
        // Without the flag, each later frame would use up another city story and restart the
        // headline.
        if (!_isInCity && seconds >= Seconds / 2f)
            GoToCity();
        if (_progress.value >= 1)
            Close();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Time.scale = _timeScale;
        // The camera may have been missing or destroyed in the meantime.
        if (_main.IsAlive())
            _main.enabled = true;
    }

    private void GoToCity()
    {
        _isInCity = true;
        _photo.TweenAlpha(0, CutSeconds).SetTarget(_photo).InRealTime();
        _headline.setText(NewsStory.NextOfCity().text);
    }
}
