using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Opens chests one after the other. The contents of all of them are granted and saved before the first one is shown. Callers that show
/// something else first call <see cref="ChestHaul.Fill"/> at once, so that nothing is lost meanwhile, and open the result later.
/// </summary>
public sealed partial class ChestOpeningPanelHandler : GameScreen
{
    private const int Order = 60;

    /// <summary>The queue of granted chests. The first one is on show.</summary>
    private readonly List<ChestHaul> _hauls = [];

    /// <summary>The chest on show, or the last one.</summary>
    private ChestHaul _haul = null!;

    /// <summary>Chests that are granted and queued when the screen opens.</summary>
    private List<TokenCurrencyChest> chestConfigs = [];

    private static GameData game => GameData.Instance;

    /// <summary>Gems paid for each of the <see cref="ChestsConfigs"/>. They are set before the screen opens.</summary>
    [SetOutside] public int GemsPaidForChest;

    /// <summary>The most tokens of one card in each of the <see cref="ChestsConfigs"/>, or 0 for no limit.</summary>
    public int ForcedTokensCount;

    /// <summary>Called once when the player continues after the last chest.</summary>
    public Action? ContinueButtonAction;

    /// <summary>Called each time the last chest is closed, until it is unset.</summary>
    public Action? ActionAfterAllChestsOpened;

    /// <summary>Whether to offer no extra chest this time.</summary>
    public bool SkipDoubleChestButtonOnce;

    /// <summary>Has no effect: the sellers of chests report the purchases themselves.</summary>
    [ExternalOnly] public bool SendPurchaseAnalytics = true;

    /// <summary>The scene that is loaded after the last chest.</summary>
    [SetOutside] public string SceneToLoad = SceneNames.Menu;

    /// <summary>The scene's instance, created on first use.</summary>
    public static ChestOpeningPanelHandler Instance =>
        Scenes.Find<ChestOpeningPanelHandler>(includeInactive: true) ?? Prepare<ChestOpeningPanelHandler>(Order);

    /// <summary>The queued chests. The first one is opened next. Chests can be added to the list until the screen opens.</summary>
    [ExternalOnly]
    public List<TokenCurrencyChest> ChestsConfigs
    {
        get => _hauls.Count == 0 ? chestConfigs : _hauls.ConvertAll(static haul => haul.chest);
        set
        {
            (chestConfigs, GemsPaidForChest) = (value, 0);
            _hauls.ForEach(static haul => haul.MarkSeen());
            _hauls.Clear();
        }
    }

    /// <summary>
    /// Grants the contents of the given chests and opens them. The action runs after the last one, or at once if there are none.
    /// </summary>
    /// <param name="gemsPaid">Gems that the player paid for each chest.</param>
    public static void Open(List<TokenCurrencyChest> chests, Action? whenDone = null, int gemsPaid = 0) =>
        Open(ChestHaul.Fill(chests, gemsPaid), whenDone);

    /// <summary>
    /// Opens chests whose contents were already granted, after those that are open. The press that led here is enough to open them.
    /// </summary>
    public static void Open(List<ChestHaul> filled, Action? whenDone = null)
    {
        if (filled.Count == 0)
        {
            whenDone?.Invoke();
            return;
        }
        var opening = Instance;
        opening.ContinueButtonAction += whenDone;
        opening._hauls.AddRange(filled);
        if (opening.isOpen)
            return;
        opening.Open();
        opening.TapToOpenClicked();
    }

    /// <summary>Opens chests from a late answer. If the player is in a mission by then, their contents are only granted.</summary>
    public static void OpenLate(List<TokenCurrencyChest> chests, Action? whenDone = null)
    {
        if (MenuStateManager.Instance.IsAlive())
            Open(chests, whenDone);
        else
            chests.ForEach(static chest => ChestHaul.Grant(chest));
    }

    public TokenCurrencyChest getCurrentChestConfig() => _haul.chest;

    /// <summary>The coins on show: those from the chest and the refunds for cards.</summary>
    public int getTotalCoinsAmount() => (int)(_haul.coins + _haul.refundedCoins);

    /// <summary>Goes on once the contents are shown. The back key must not skip them.</summary>
    public override void Back()
    {
        if (ContinueButton.sceneObject.activeSelf)
            OnContinueClicked();
    }

    /// <summary>Closes the chest. The next one is shown at once.</summary>
    [ExternalOnly] public void ClosePanel() => Close();

    public override void Close()
    {
        if (!isOpen)
            return;
        base.Close();
        _haul.MarkSeen();
        _hauls.RemoveAt(0);
        if (_hauls.Count > 0)
        {
            Open();
            return;
        }
        SendPurchaseAnalytics = true;
        ActionAfterAllChestsOpened?.Invoke();
    }

    /// <summary>Goes on after a chest. If another one waits, the same press opens it.</summary>
    public void OnContinueClicked()
    {
        bool isLast = _hauls.Count == 1;
        Close();
        if (!isLast)
        {
            TapToOpenClicked();
            return;
        }
        var action = ContinueButtonAction;
        ContinueButtonAction = null;
        (SkipDoubleChestButtonOnce, ForcedTokensCount) = (false, 0);
        action?.Invoke();
        game.savePlayerData(isSync: true);
        if (Scenes.active.name == SceneToLoad || MenuStateManager.Instance.IsAlive())
            return;
        Time.scale = 1;
        game.EditPlayer().RestoreTrial();
        TransitionManager.Instance?.transitionTo(SceneToLoad, isCovered: true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _hauls.AddRange(ChestHaul.Fill(chestConfigs, GemsPaidForChest, ForcedTokensCount));
        chestConfigs = [];
        Prepare();
    }

    protected override void Update() => UpdateExtraChest();

    protected override void OnDisable()
    {
        base.OnDisable();
        Tweens.Kill(this);
        CancelCalls(); // delayed sparks
    }
}
