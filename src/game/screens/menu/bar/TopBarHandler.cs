namespace Grimsquad.Screens;

/// <summary>Who one is and how far one has come: portrait, name, rank and experience.</summary>
public sealed class TopBarHandler : Component
{
    private Text playerNameText = null!, levelText = null!, xpText = null!;
    private Bar levelProgressFill = null!;
    private Image selectedCharacterIcon = null!;
    private Text _gainText = null!;
    private int level = -1, xpRest = -1, _upgradedXpValue, _flying;

    public static TopBarHandler? inst { get; private set; }

    /// <summary>Where experience arrives.</summary>
    public RectTransform experiencePlace => levelProgressFill.rectTransform;

    /// <summary>Shows beforehand what an upgrade would teach; 0 shows nothing.</summary>
    public void setUpgradedXpValue(int xp)
    {
        _upgradedXpValue = xp;
        ShowExperience();
    }

    /// <summary>Experience is on its way here. The bar waits for it.</summary>
    public void AddDelayedXpAmount(int amount) => _flying += amount;

    /// <summary>Some of it has arrived.</summary>
    public void AddFlyingXp(int amount)
    {
        _flying -= amount;
        (level, xpRest) = (GameData.Instance.getPlayerLevelAfterAdd(amount, level, xpRest), GameData.Instance.getPlayerRestXPAfterAdd(amount, level, xpRest));
        ShowExperience();
    }

    protected override void Awake()
    {
        inst = this;
        sceneObject.Add<PointerArea>();
        sceneObject.Add<Button>(static button => button.takesFocus = false).onClick.Bind(static () => MenuStateManager.Instance?.Show<RanksProgressionPanelHandler>());
        selectedCharacterIcon = sceneObject.AddPortrait(null, Place.TopLeft(0, 0, 72, 72));
        playerNameText = sceneObject.AddText("", Lettering.StrongBody, Place.TopLeft(88, 18));
        levelText = sceneObject.AddText("", new Lettering(22, FontWeight.SemiBold), Place.TopLeft(88, 54), Look.Soft);
        levelProgressFill = sceneObject.AddBar(0, Look.Sky, Place.TopLeft(192, 46, 220, 16), Look.Face);
        levelProgressFill.pale = Look.SkyGain;
        xpText = sceneObject.AddText("", new Lettering(22, FontWeight.Medium), Place.TopLeft(428, 54), Look.Soft);
        _gainText = sceneObject.AddText("", new Lettering(22, FontWeight.Bold), Place.TopLeft(444, 54), Look.Sky);
    }

    protected override void OnEnable()
    {
        GameData.Instance.PlayerNameChanged += ShowName;
        GameData.Instance.SelectedCharacterChanged += ShowCharacter;
    }

    protected override void Start()
    {
        ShowName(GameData.Instance.getPlayerName());
        ShowCharacter(GameData.Instance.getSelectedCharacterId());
    }

    protected override void Update()
    {
        var game = GameData.Instance;
        if (_flying > 0 || level == game.getPlayerLevel() && xpRest == game.getPlayerXp())
            return;
        (level, xpRest) = (game.getPlayerLevel(), game.getPlayerXp());
        ShowExperience();
    }

    private void ShowExperience()
    {
        if (level < 0)
            return;
        var game = GameData.Instance;
        int target = game.GetExperienceToLevel(level + 1);
        levelText.text = $"{Localizer.text("RANK")} {level}";
        xpText.text = $"{Utils.FormatCount(xpRest)} / {Utils.FormatCount(target)}";
        levelProgressFill.value = (float)xpRest / target;
        levelProgressFill.ahead = _upgradedXpValue > 0 ? Math.Min(1, (float)(xpRest + _upgradedXpValue) / target) : 0;
        _gainText.text = _upgradedXpValue > 0 ? $"+{Utils.FormatCount(_upgradedXpValue)}" : "";
        ((RectTransform)_gainText.transform).anchoredPosition = new Vector2(444 + TextLayout.Measure(xpText.text, xpText.size, xpText.weight), -54);
    }

    protected override void OnDisable()
    {
        if (GameData.Instance is not { } game)
            return;
        game.PlayerNameChanged -= ShowName;
        game.SelectedCharacterChanged -= ShowCharacter;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }

    private void ShowName(string name) => playerNameText.text = name;

    private void ShowCharacter(CharacterIds id) => (selectedCharacterIcon.sprite, selectedCharacterIcon.color) = (Studio.Photograph(id, 144, 144, Shot.Portrait), Color.White);
}
