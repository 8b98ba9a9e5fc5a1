using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.Gear;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A card's model on a stand. It turns slowly, and by hand while it is dragged. It isn't drawn while out of sight.
/// </summary>
public sealed class Skills3DPreview : Component
{
    private const float GrowSeconds = 0.25f;

    private readonly RenderTarget mainTexture = Studio.Frame(1088, 1300);

    private SceneObject? _stage;
    private Transform _turned = null!;
    private Animator? _animator;
    private ObjectInputRotator objectInputRotator = null!;
    private LinkActiveState _seen = null!;
    private object? _shown;
    private (bool isLeader, DecoHandler.Decoration? hat)? _worn;
    private SceneObject? _gains;

    /// <summary>The part of the picture in which the model stands, in pixels.</summary>
    public Rect bodyRect
    {
        get
        {
            var picture = ((RectTransform)transform).screenRect;
            return Rect.Around(picture.center + new Vector2(0, picture.height * 0.04f), picture.size * new Vector2(0.6f, 0.8f));
        }
    }

    public static Skills3DPreview Add(SceneObject parent, string name, Place place)
    {
        Skills3DPreview preview = null!;
        parent.AddRect(name, place, added =>
        {
            preview = added.Add<Skills3DPreview>();
            preview.objectInputRotator = added.Add<ObjectInputRotator>(static rotator => rotator.lockY = true);
            preview._seen = added.Add<LinkActiveState>();
            added.Add<TouchArea>();
            added.AddRect<Image>("Picture", Place.Fill(), image => (image.sprite, image.takesPointer) = (preview.mainTexture, false));
        });
        return preview;
    }

    public void SetSkill(Skill skill)
    {
        var character = Exhibits.CharacterOf(skill);
        var (height, size) = Backpack.Find(skill)?.onStand ?? (0, 1);
        // The model is rebuilt when the character has become the leader, or another one has.
        (bool, DecoHandler.Decoration?)? worn = character == null ? null : (Cast.IsLeader(character.id), Seasons.HatOf(character.id));
        if (worn != _worn)
            (_worn, _shown) = (worn, null);
        Show(skill, model =>
        {
            Exhibits.Add(model, skill);
            // Characters check their weapon now and then.
            if (character != null)
                model.Add<RandomAnimInAnimator>(
                    static idle =>
                    {
                        idle.randomAnimOnStart = false;
                        idle.minTime = 5;
                        idle.randomAnimList = ["draw"];
                    });
        }, height, size);
    }

    /// <summary>Shows a model at a height above the stand. A model that is already shown turns to the front and grows again.</summary>
    public void Show(object what, Action<SceneObject> build, float height = 0, float size = 1)
    {
        if (!what.Equals(_shown))
            Put(what, build, height);
        Tweens.Kill(_turned);
        _turned.sceneObject.Get<Turntable>()!.Restart();
        _turned.localScale = new Vector3(Motion.isReduced ? size : size / 2);
        if (!Motion.isReduced)
            _turned.TweenScale(size, GrowSeconds).SetEase(Ease.OutBack).SetDelay(0.02f).SetTarget(_turned).InRealTime();
    }

    private void Put(object what, Action<SceneObject> build, float height)
    {
        _shown = what;
        Clear();
        SceneObject.Destroy(_gains); // they are another model's
        _stage = Studio.Stage("Preview", mainTexture, new CameraShot(208, 11, 2.9f, new Vector3(0, 0.98f, 0)), stage =>
        {
            stage.AddChild("Stand", stand => stand.Add<MeshRenderer>(renderer =>
                renderer.mesh = (what is Skill card ? Exhibits.Stands[(int)card.UpgradePrices] : Exhibits.Stand).Value));
            _turned = stage.AddChild("Turned", static turned => turned.Add<Turntable>()).transform;
            _animator = _turned.sceneObject.AddChild("Model", build).Get<Animator>();
        });
        _stage.SetActive(isActiveAndEnabled);
        _seen.linkedObjects = [_stage];
        objectInputRotator.setTarget(_turned.sceneObject);
        objectInputRotator.ComponentToDisableOnDragStart = objectInputRotator.ComponentToEnableOnDragEnd =
            _turned.sceneObject.Get<Turntable>();
        _turned.localPosition = new Vector3(0, height, 0);
    }

    /// <summary>Throws sparks behind the model when another card is chosen or used.</summary>
    public void ActivateSkillChangedEffect(Color color, int count = 25)
    {
        const float Width = 400;
        Sparks.Burst(sceneObject, Place.Center(0, 0, Width, Width), color, count, radius: Width / 2);
    }

    /// <summary>Says beside the model's head for a while what its new level has improved most.</summary>
    public void ShowNewLevel(Skill card)
    {
        const float Seconds = 3.5f, FadeSeconds = 0.4f, Left = 352, Top = -270, Line = 36;
        SceneObject.Destroy(_gains);
        int level = GameData.Instance.cards.LevelOf(card.Id);
        _gains = sceneObject.AddRect("Gains", Place.Fill(), shown =>
        {
            shown.AddText($"{Localizer.text("LEVEL_PREFIX")} {level + 1}", Lettering.Title, Place.Left(Left, Top), Look.Mint);
            foreach (var (index, gain) in SkillUpgradeStatsHandler.DescribeGains(card, level - 1).Take(2).Index())
                shown.AddText(gain, Lettering.StrongBody, Place.Left(Left, Top + Line * (index + 1.2f)), Look.Mint);
        });
        var group = _gains.Add<Group>();
        Tween.Float(0, Seconds, Seconds, time => group.alpha = Math.Clamp((Seconds - time) / FadeSeconds, 0, 1)).SetTarget(group)
            .InRealTime().OnComplete(() => SceneObject.Destroy(group.sceneObject));
    }

    /// <summary>Plays one of the model's animations.</summary>
    public void Play(string state) => _animator?.Play(state);

    protected override void OnDestroy() => Clear();

    private void Clear()
    {
        if (_stage.IsAlive())
            SceneObject.Destroy(_stage);
        _stage = null;
    }
}
