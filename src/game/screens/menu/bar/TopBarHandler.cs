using Grimsquad.Content;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// The leader's portrait, and the player's name, rank and experience. It can preview what an upgrade would bring, and waits for experience
/// that flies in from a reward.
/// </summary>
public sealed class TopBarHandler : Component
{
    private const float RanksLeft = 80, BarWidth = 220, ShortestBar = 60;

    /// <summary>The size to which a rank pulses that an upgrade would bring.</summary>
    private const float PulseSize = 1.5f;

    private static float HintWidth => TextLayout.Measure(Localizer.text("NAME_HINT"), 22, FontWeight.Bold) + 80;

    private static readonly Lettering Number = new(22, FontWeight.SemiBold);

    private Text playerNameText = null!, levelText = null!, xpText = null!;
    private LayoutItem _roomOfLevel = null!;
    private Bar levelProgressFill = null!;
    private Image levelProgressFillFlasher = null!, levelUpgradeFillFlasher = null!;

    /// <summary>The displayed rank and experience, and the gain that is previewed.</summary>
    private int level = -1, xpRest = -1, _upgradedXpValue;

    /// <summary>Experience that is still flying in.</summary>
    private int _flying;

    /// <summary>The name on a button that changes it. The hint takes its place while the player has none.</summary>
    private SceneObject _name = null!;
    private Button _hint = null!;

    /// <summary>The rank and its bar on a button that leads to the ranks.</summary>
    private RowLayout _ranks = null!;

    private static GameData game => GameData.Instance;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static TopBarHandler? inst { get; private set; }

    /// <summary>The leader's portrait.</summary>
    public Image selectedCharacterIcon { get; private set; } = null!;

    /// <summary>The place where flying experience arrives.</summary>
    public RectTransform experiencePlace => levelProgressFill.rectTransform;

    /// <summary>Previews a gain of experience; 0 ends the preview.</summary>
    public void setUpgradedXpValue(int xp)
    {
        _upgradedXpValue = Math.Max(0, xp);
        Draw();
        AnimatePreview();
    }

    /// <summary>Makes the previewed gain blink, and a rank that it would bring pulse.</summary>
    private void AnimatePreview()
    {
        Tweens.Kill(levelUpgradeFillFlasher);
        Tweens.Kill(levelText.transform);
        levelUpgradeFillFlasher.color = Color.White.WithAlpha(0);
        levelText.transform.localScale = Vector3.One;
        bool brings = game.getPlayerLevelAfterAdd(_upgradedXpValue, level, xpRest) > level;
        _roomOfLevel.width = brings ? PulseSize * levelText.preferredWidth : null;
        if (_upgradedXpValue == 0 || Motion.isReduced)
            return;
        levelUpgradeFillFlasher.color = Color.White;
        levelUpgradeFillFlasher.TweenAlpha(0, 0.5f).SetEase(Ease.OutCubic).SetLoops(Tween.Forever).InRealTime();
        if (brings)
            Tween.Float(PulseSize, 1, 1, scale => levelText.transform.localScale = new Vector3(scale)).SetLoops(Tween.Forever)
                .SetTarget(levelText.transform).InRealTime();
    }

    /// <summary>
    /// Offers players a name of their own in place of the one that the game made up, once the first lessons are done.
    /// </summary>
    public void ShowHint()
    {
        bool isOffered = GameData.Find() is { isUnnamed: true, Player.tutorialDailyRewardsCompleted: true };
        _hint.sceneObject.SetActive(isOffered);
        _name.SetActive(!isOffered);
    }

    /// <summary>Announces experience that flies in; the bar waits for it.</summary>
    public void AddDelayedXpAmount(int amount) => _flying += amount;

    /// <summary>Adds experience that has arrived.</summary>
    public void AddFlyingXp(int amount)
    {
        _flying -= amount;
        int before = level;
        (level, xpRest) = (game.getPlayerLevelAfterAdd(amount, level, xpRest), game.getPlayerRestXPAfterAdd(amount, level, xpRest));
        Draw();
        Tweens.Kill(levelProgressFillFlasher);
        levelProgressFillFlasher.color = Color.White;
        levelProgressFillFlasher.TweenAlpha(0, 0.2f).SetEase(Ease.OutExpo).InRealTime();
        if (level > before)
            CelebrateRank();
    }

    private void CelebrateRank()
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_LEVEL_UP);
        Confetti.Burst(levelText.rectTransform, Look.Lamp);
        Tweens.Kill(levelText.transform);
        levelText.transform.localScale = Vector3.One;
        if (!Motion.isReduced)
            levelText.transform.PunchScale(new Vector3(0.4f), 0.5f, 2).InRealTime();
    }

    protected override void Awake()
    {
        inst = this;
        _ranks = sceneObject.AddRect("Ranks", Place.TopLeft(RanksLeft, 34, 100, 40), LayRanks).Get<RowLayout>()!;
        selectedCharacterIcon = sceneObject.AddPortrait(null, Place.TopLeft(0, 0, 72, 72));
        _name = sceneObject.AddRect("Name", Place.TopLeft(RanksLeft, 1, 0, 34), LayName);
        _hint = sceneObject.AddButton(Localizer.text("NAME_HINT"), ButtonKind.Quiet, Place.TopLeft(74, -6, HintWidth, 48), NamePopup.Show,
            static face => (face.icon, face.endsWithIcon, face.size) = (Icons.Right, true, 22));
    }

    private void LayName(SceneObject line)
    {
        line.LineUp(0, left: 8, right: 8);
        var button = line.MakeButton(NamePopup.Show);
        line.Add<RowFace>(face => (face.control, face.plain) = (button, Look.Face.WithAlpha(0)));
        playerNameText = line.AddText("", Lettering.StrongBody);
        playerNameText.hasMarks = false;
    }

    private void LayRanks(SceneObject line)
    {
        line.LineUp(16, left: 8, right: 8);
        var button = line.MakeButton(static () => MenuStateManager.Instance!.ShowRank(game.Player.level));
        button.takesFocus = false;
        line.Add<RowFace>(face => (face.control, face.plain) = (button, Look.Face.WithAlpha(0)));
        levelText = line.AddText("", Number, color: Look.Soft);
        levelText.rectTransform.pivot = new Vector2(0, 0.5f); // it grows to the right, where there is room for it
        _roomOfLevel = levelText.sceneObject.Add<LayoutItem>();
        levelProgressFill = line.AddBar(0, Look.Sky, Place.Left(0, 0, 0, 16), Look.Face).WithWidth(BarWidth).Grow();
        levelProgressFill.pale = Look.SkyGain;
        levelProgressFillFlasher = levelProgressFill.sceneObject.AddBox(Place.Fill(), Color.White.WithAlpha(0), 6);
        levelUpgradeFillFlasher = levelProgressFill.sceneObject.AddBox(Place.Fill(), Color.White.WithAlpha(0), 6);
        xpText = line.AddText("", Number with { weight = FontWeight.Medium }, color: Look.Soft);
    }

    protected override void OnEnable()
    {
        game.PlayerNameChanged += ShowName;
        game.loadout.CharacterChanged += ShowOtherCharacter;
    }

    protected override void Start()
    {
        _ranks.sceneObject.SetActive(game.unlocks.Has(Unlock.Ranks));
        ShowName(game.shownName);
        ShowCharacter(game.Player.selectedCharacterId);
    }

    protected override void Update()
    {
        if (_flying > 0 || (level, xpRest) == (game.Player.level, game.Player.xpRest))
            return;
        (level, xpRest) = (game.Player.level, game.Player.xpRest);
        Draw();
    }

    /// <summary>Shortens the bar where money and the button for the next mission need more room.</summary>
    protected override void LateUpdate()
    {
        float room = float.PositiveInfinity, most = _ranks.preferredWidth;
        if (MoneyBar.Instance is { } money)
            room = ((RectTransform)transform.parent!).size.X - money.right - MissionButton.Width - MenuPanel.Left - RanksLeft - 8;
        _ranks.rectTransform.SetWidth(Math.Clamp(room, most - BarWidth + ShortestBar, most));
    }

    protected override void OnDisable()
    {
        if (GameData.Find() is not { } game)
            return;
        game.PlayerNameChanged -= ShowName;
        game.loadout.CharacterChanged -= ShowOtherCharacter;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }

    private void Draw()
    {
        if (level < 0)
            return;
        int reached = game.getPlayerLevelAfterAdd(_upgradedXpValue, level, xpRest);
        bool rises = reached > level;
        levelText.text = string.Format(Localizer.text("RANK_NUMBER"), reached);
        levelText.color = rises ? Look.Lamp : Look.Soft;
        // A new rank begins with an empty bar.
        levelProgressFill.value = rises ? 0 : game.getPlayerLevelProgressAfterAdd(0, level, xpRest);
        levelProgressFill.ahead = _upgradedXpValue > 0 ? game.getPlayerLevelProgressAfterAdd(_upgradedXpValue, level, xpRest) : 0;
        bool isPreview = _upgradedXpValue > 0;
        string experience = string.Format(Localizer.text("EXPERIENCE_TOTAL"),
            Utils.FormatCount(isPreview ? _upgradedXpValue : game.experience.total - Math.Max(0, _flying)));
        xpText.text = !isPreview ? experience
            : string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("BUTTON_UPGRADE"), $"+{experience}");
        xpText.color = isPreview ? Look.Sky : Look.Soft;
        // The flashes lie over the filled part of the bar, and over what would be added.
        float filled = levelProgressFill.value;
        levelProgressFillFlasher.rectTransform.anchorMax = new Vector2(filled, 1);
        levelUpgradeFillFlasher.rectTransform.anchorMin = new Vector2(filled, 0);
        levelUpgradeFillFlasher.rectTransform.anchorMax = new Vector2(Math.Max(filled, levelProgressFill.ahead), 1);
    }

    private void ShowName(string name)
    {
        playerNameText.text = name;
        ShowHint();
    }

    private void ShowOtherCharacter(CharacterIds id)
    {
        ShowName(game.shownName);
        ShowCharacter(id);
        Tweens.Kill(selectedCharacterIcon.transform);
        selectedCharacterIcon.transform.localScale = Vector3.One;
        if (!Motion.isReduced)
            selectedCharacterIcon.transform.PunchScale(new Vector3(0.25f), 0.25f, 2).InRealTime();
    }

    private void ShowCharacter(CharacterIds id)
    {
        selectedCharacterIcon.sprite = Pictures.Photograph(id, 144, 144, CameraShot.Portrait);
        selectedCharacterIcon.color = Color.White;
    }
}
