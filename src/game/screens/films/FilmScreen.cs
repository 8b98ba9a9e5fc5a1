namespace Grimsquad.Screens;

/// <summary>
/// Plays a short film of the city with a headline. It closes by itself, and can be skipped at any time. The game is paused meanwhile.
/// </summary>
public sealed class FilmScreen : GameScreen
{
    private const int Order = 400, News = 8;
    private const float Seconds = 7;

    private static readonly Vector2 Format = new(1280, 720);

    private Action _onClosed = static () => { };
    private SceneObject _set = null!;
    private Camera? _main;
    private Bar _progress = null!;
    private float _startedAt, _timeScale;
    private bool _isRewarded;

    /// <summary>Opens a film, unless one is playing.</summary>
    public static void Show(Action onClosed, bool isRewarded = true)
    {
        if (Scenes.Find<FilmScreen>() == null)
            Open<FilmScreen>(Order, film => (film._onClosed, film._isRewarded) = (onClosed, isRewarded));
    }

    /// <summary>The reward is granted whenever the film is closed.</summary>
    public override void Close()
    {
        SceneObject.Destroy(_set);
        SceneObject.Destroy(sceneObject);
        sceneObject.SetActive(false);
        _onClosed();
    }

    protected override void Lay(SceneObject canvas)
    {
        var picture = new RenderTarget((int)Format.X, (int)Format.Y);
        _set = FilmSet.Build(picture);
        canvas.AddBox(Place.Fill(), Look.Night, 0).takesPointer = true;
        canvas.AddRect<Image>("Picture", Place.Fill(), image => (image.sprite, image.keepsShape) = (picture, false));
        canvas.AddBox(Place.AlongBottom(0, 420), Look.Night.WithAlpha(0), 0).endColor = Look.Night;
        canvas.AddRect("News", Place.BottomLeft(64, 56, 1400, 132), news =>
        {
            news.AddBox(Place.TopLeft(0, 0, 12, 132), Look.Brick, 3);
            news.AddText(Localizer.text("FILM_NEWS"), Lettering.StrongBody, Place.TopLeft(36, 20), Look.Soft);
            var headline = news.AddParagraph("", Lettering.Title, Place.Fill(36, 44, 0, 0), Look.Bone);
            news.Add<Typewriter>(typewriter => (typewriter.targetText, typewriter.unscaledTimeUpdate) = (headline, true))
                .setText(NextHeadline());
        });
        _progress = canvas.AddBar(0, Look.Bone, Place.AlongBottom(0, 8), Look.Night);
        canvas.AddButton(Localizer.text("SKIP"), ButtonKind.Ordinary, Place.BottomRight(64, 56, 300, 80), Close,
            static face => face.size = 28).WithKey(Key.Enter, PadButton.South);
        canvas.AddText(Localizer.text(_isRewarded ? "FILM_REWARD" : "FILM_ORDER"), Lettering.Body.At(22), Place.BottomRight(64, 160),
            Look.Soft);
        canvas.AddBox(Place.Fill(), Color.Black, 0).sceneObject.Add<FadeInOut>();
        _startedAt = Time.realNow;
    }

    /// <summary>Returns the next headline. All of them come in turn, even across restarts.</summary>
    private static string NextHeadline()
    {
        const string Shown = "FilmNews";
        int next = Math.Clamp(Preferences.GetInt(Shown, Chance.Sparkle.Range(0, News)), 0, News - 1);
        Preferences.SetInt(Shown, (next + 1) % News);
        return Localizer.text($"FILM_NEWS_{next}");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (_timeScale, Time.scale) = (Time.scale, 0);
        _main = Camera.main;
        _main?.enabled = false;
    }

    protected override void Update()
    {
        _progress.value = (Time.realNow - _startedAt) / Seconds;
        if (_progress.value >= 1)
            Close();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Time.scale = _timeScale;
        if (_main.IsAlive())
            _main.enabled = true;
    }
}
