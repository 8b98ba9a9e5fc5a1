namespace Grimsquad.Screens;

/// <summary>Who one is and how far one has come: portrait, name, rank and experience.</summary>
public sealed class TopBarHandler : Component
{
    private Text playerNameText = null!, levelText = null!, xpText = null!;
    private Bar levelProgressFill = null!;
    private Image selectedCharacterIcon = null!;
    private int level = -1, xpRest = -1;

    public static TopBarHandler? inst { get; private set; }

    protected override void Awake()
    {
        inst = this;
        selectedCharacterIcon = sceneObject.AddPortrait(null, Place.TopLeft(0, 0, 72, 72));
        playerNameText = sceneObject.AddText("", Lettering.StrongBody, Place.TopLeft(88, 18));
        levelText = sceneObject.AddText("", new Lettering(22, FontWeight.SemiBold), Place.TopLeft(88, 54), Look.Soft);
        levelProgressFill = sceneObject.AddBar(0, Look.Sky, Place.TopLeft(192, 46, 220, 16), Look.Face);
        xpText = sceneObject.AddText("", new Lettering(22, FontWeight.Medium), Place.TopLeft(428, 54), Look.Soft);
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
        if (level == game.getPlayerLevel() && xpRest == game.getPlayerXp())
            return;
        (level, xpRest) = (game.getPlayerLevel(), game.getPlayerXp());
        levelText.text = $"{Localizer.text("RANK")} {level}";
        xpText.text = $"{Utils.FormatCount(xpRest)} / {Utils.FormatCount(game.GetCurrentRankTargetProgress())}";
        levelProgressFill.value = game.GetCurrentRankProgress();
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
