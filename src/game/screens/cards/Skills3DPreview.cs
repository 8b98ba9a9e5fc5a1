using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A card's model on a stand. It turns slowly, and by hand when it is dragged or A and D are held. Out of sight nothing of it is drawn.</summary>
public sealed class Skills3DPreview : Element, IDragHandler
{
    private const float IdleSpeed = 22, KeySpeed = 170, SecondsOfRest = 1.2f, GrowSeconds = 0.25f;

    private readonly RenderTarget mainTexture = new(1088, 1300);

    public Sprite picture => mainTexture;

    private SceneObject? _stage;
    private Transform _turned = null!;
    private Animator? _animator;
    private float _heading, _rest;
    private object? _shown;

    public void SetSkill(Skill skill)
    {
        bool isGear = Exhibits.CharacterOf(skill) == null, stands = !isGear || skill == VantorSkills.Decoy || skill == VantorSkills.Turret;
        Show(skill, model => Exhibits.Add(model, skill), stands ? 0 : 0.45f, isGear ? 1.15f : 1);
    }

    /// <summary>Shows a model, floating somewhat above the stand if it is told so.</summary>
    public void Show(object what, Action<SceneObject> build, float height = 0, float size = 1)
    {
        if (what.Equals(_shown))
            return;
        _shown = what;
        Clear();
        _stage = Studio.Stage("Preview", mainTexture, new Shot(208, 11, 2.9f, new Vector3(0, 0.98f, 0)), stage =>
        {
            stage.AddChild("Stand", static stand => stand.Add<MeshRenderer>(renderer => renderer.mesh = Exhibits.Stand.Value));
            _turned = stage.AddChild("Turned", build).transform;
        });
        _stage.SetActive(isActiveAndEnabled);
        _animator = _turned.sceneObject.Get<Animator>();
        (_heading, _rest) = (0, SecondsOfRest);
        _turned.localPosition = new Vector3(0, height, 0);
        _turned.localScale = new Vector3(Motion.isReduced ? size : size / 2);
        if (!Motion.isReduced)
            _turned.TweenScale(size, GrowSeconds).SetEase(Ease.OutBack).SetTarget(_turned).InRealTime();
    }

    /// <summary>Lets a character raise the weapon: he is chosen.</summary>
    public void Salute()
    {
        if (_animator is not { } chosen)
            return;
        chosen.SetBool("IsShooting", true);
        CallLater(0.9f, () => chosen.SetBool("IsShooting", false));
        _heading = 0;
    }

    void IDragHandler.OnDrag(PointerEvent pointer)
    {
        _heading -= pointer.delta.X / (canvas?.scale ?? 1) * 0.5f;
        _rest = SecondsOfRest;
    }

    protected override void OnEnable() => _stage?.SetActive(true);

    protected override void OnDisable()
    {
        if (_stage.IsAlive())
            _stage.SetActive(false);
    }

    protected override void OnDestroy() => Clear();

    protected override void Update()
    {
        if (_stage == null)
            return;
        float way = (Input.IsDown(Key.A) ? 1 : 0) - (Input.IsDown(Key.D) ? 1 : 0);
        if (way != 0)
            (_heading, _rest) = (_heading + way * KeySpeed * Time.realDelta, SecondsOfRest);
        else if ((_rest -= Time.realDelta) < 0 && !Motion.isReduced)
            _heading += IdleSpeed * Time.realDelta;
        _turned.localRotation = Headings.ToRotation(_heading);
    }

    private void Clear()
    {
        if (_stage.IsAlive())
            SceneObject.Destroy(_stage);
        _stage = null;
    }
}
