using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>
/// The squad's leader on a roof of the city. The figure breathes, looks around and now and then passes the time. A click opens the squad.
/// </summary>
public sealed class LeaderAtHome : Element
{
    /// <summary>Size in a 16:9 window. The figure grows in higher windows.</summary>
    public const float Width = 236, Height = 206;

    /// <summary>Height in metres that the picture shows, and how much of it is below the feet. There is room for a raised hand.</summary>
    private const float Metres = 2.6f, Below = 0.14f;

    private const float RoofHeight = 30, UnitsToMetre = (Height - RoofHeight) / 2.05f, MostSize = 1.4f;

    private static readonly Atmosphere Evening = Atmosphere.Dusk with
    {
        vignette = 0, hazeMost = 0, toSun = new Vector3(1, 0.7f, 0.1f), skyLight = new Vector3(0.75f, 0.78f, 1.15f),
        equatorLight = new Vector3(0.8f, 0.74f, 1.05f), groundLight = new Vector3(0.6f, 0.4f, 0.45f),
        rimLight = new Vector3(0.6f, 0.4f, 0.35f),
    };

    private readonly record struct View(CharacterIds who, float size, float scale);

    private Image _picture = null!;
    private Button _button = null!;
    private SceneObject? _stage;
    private Camera _camera = null!;
    private Figure _figure = null!;
    private Animator _animator = null!;
    private View _shown;
    private float _drawnAt;

    /// <summary>Current and wanted direction of the head, in radians sideways and down.</summary>
    private Vector2 _headDirection, _wantedDirection;
    private float _nextLook, _nextAnimation;

    protected override void Awake()
    {
        sceneObject.AddRect<RoofEdge>("Roof", Place.AlongBottom(0, RoofHeight));
        _picture = sceneObject.AddRect<Image>("Picture", Place.Bottom(0, 0), static image => image.takesPointer = false);
        sceneObject.Add<TouchArea>();
        _button = sceneObject.Add<Button>(static button => button.takesFocus = false);
        _button.onClick.Bind(static () => MenuStateManager.Instance?.Show<CharactersPanelHandler>());
    }

    protected override void OnEnable()
    {
        if (_stage.IsAlive())
            _stage.SetActive(true);
    }

    protected override void OnDisable()
    {
        if (_stage.IsAlive())
            _stage.SetActive(false);
    }

    protected override void Update()
    {
        var screen = canvas!;
        var wanted = new View(GameData.Instance.Player.selectedCharacterId,
            Math.Clamp(((RectTransform)screen.transform).size.Y / 1080, 1, MostSize),
            screen.scale);
        if (wanted != _shown)
            BuildStage(wanted);
        _picture.color = _button.state == ControlState.Idle ? Color.White : Color.White.Times(1.12f);

        // Draws in step with the menu's other idle motion, or only once if motion is reduced or a lesson points at something.
        bool isStill = Motion.isReduced || MenuTutorial.isRunning;
        float moment = isStill ? MathF.Max(0, _drawnAt) : Motion.idleClock;
        _camera.enabled = moment != _drawnAt;
        _drawnAt = moment;
        if (isStill)
            return;
        TurnHead();
        if (Time.realNow > _nextAnimation)
            StartIdleAnimation();
    }

    protected override void OnDestroy()
    {
        if (_stage.IsAlive())
            SceneObject.Destroy(_stage);
    }

    private void BuildStage(View view)
    {
        OnDestroy();
        _shown = view;
        float unitsToMetre = UnitsToMetre * view.size;
        _picture.rectTransform.Set(Place.Bottom(0, RoofHeight - 6 - Below * unitsToMetre, Width * view.size, Metres * unitsToMetre));
        var pixels = _picture.rectTransform.size * view.scale;
        var picture = new RenderTarget((int)pixels.X, (int)pixels.Y);
        _stage = Studio.Stage("Leader", picture, new CameraShot(206, 8, Metres, new Vector3(0, Metres / 2 - Below, 0)), soldier =>
        {
            var who = CharacterConfig.getSpecs(view.who)!;
            _animator = Cast.Portray(soldier, who.id, isLeader: true);
            _animator.SetFloat("WeaponType", (int)who.WeaponIds);
        }, Evening);
        _figure = _animator.Get<Figure>()!;
        _camera = _stage.GetInChildren<Camera>()!;
        _picture.sprite = picture;
        _drawnAt = -1;
        _nextAnimation = Time.realNow + 6;
    }

    /// <summary>Turns the head towards the player while the pointer is on the figure, else to a new direction every few seconds.</summary>
    private void TurnHead()
    {
        if (Time.realNow > _nextLook)
        {
            _wantedDirection = new Vector2(Chance.Sparkle.Range(-0.9f, 0.7f), Chance.Sparkle.Range(-0.18f, 0.12f));
            _nextLook = Time.realNow + Chance.Sparkle.Range(2f, 5.5f);
        }
        var aim = _button.state == ControlState.Idle ? _wantedDirection : new Vector2(0.25f, 0);
        _headDirection = new Vector2(Motion.Follow(_headDirection.X, aim.X, 0.7f), Motion.Follow(_headDirection.Y, aim.Y, 0.7f));
        _figure.Bend(Bones.Head, Quaternion.CreateFromYawPitchRoll(_headDirection.X, _headDirection.Y, 0));
    }

    /// <summary>Starts an idle animation: checking the weapon, aiming into the distance, or waving to the helicopter.</summary>
    private void StartIdleAnimation()
    {
        _nextAnimation = Time.realNow + Chance.Sparkle.Range(9f, 18f);
        var animator = _animator;
        switch (Chance.Sparkle.Range(0, 3))
        {
            case 0:
                animator.SetBool("isReloading", true);
                CallLater(2.1f, () => animator.SetBool("isReloading", false));
                break;
            case 1:
                animator.Play("aim", 0.35f);
                break;
            default:
                animator.Play("signal", 0.3f);
                CallLater(1.35f, () => animator.Play("play", 0.4f));
                break;
        }
    }

    /// <summary>The roof on which the leader stands.</summary>
    private sealed class RoofEdge : Graphic
    {
        private static readonly Color Wall = Color.Hex("423C54"), Eaves = Color.Hex("2A2839"), Slab = Color.Hex("7A6A7E");

        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            painter.Box(rect.Grow(-10, 0), Wall);
            painter.Box(rect.FromTop(0, 15), Eaves, 4);
            painter.Box(rect.FromTop(0, 9), Slab, 4);
        }
    }
}
