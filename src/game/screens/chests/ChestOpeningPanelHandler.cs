using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Opens chests one after the other. <see cref="Open(List{TokenCurrencyChest}, Action?, int)"/> is the entry point. All contents are
/// granted and saved before the first chest is shown.
/// </summary>
public sealed partial class ChestOpeningPanelHandler : GameScreen
{
    private const int Order = 60;

    private readonly List<ChestHaul> _hauls = [];
    private List<TokenCurrencyChest> chestConfigs = [];

    /// <summary>Contents that were granted ahead, for chests that still have to be opened.</summary>
    private readonly Dictionary<List<TokenCurrencyChest>, List<ChestHaul>> _filled = [];

    private static GameData game => GameData.Instance;

    /// <summary>Gems paid for each chest. If above 0, cards that the player can't use are refunded in gems instead of coins.</summary>
    public int GemsPaidForChest { get; private set; }

    /// <summary>If above 0, the most tokens that a chest gives of one card. Used for missions that are won again.</summary>
    public int ForcedTokensCount;

    /// <summary>Called once when the player continues after the last chest.</summary>
    public Action? ContinueButtonAction;

    /// <summary>Called each time the last chest is closed, until it is unset.</summary>
    public Action? ActionAfterAllChestsOpened;

    /// <summary>Whether to offer no extra chest this time.</summary>
    public bool SkipDoubleChestButtonOnce;

    /// <summary>Whether a purchase is reported to analytics. Callers that report it themselves clear this.</summary>
    public bool SendPurchaseAnalytics = true;

    /// <summary>The scene that is loaded after the last chest.</summary>
    public string SceneToLoad = SceneNames.Menu;

    private bool _isGranting;

    /// <summary>The scene's instance, created on first use.</summary>
    public static ChestOpeningPanelHandler Instance =>
        Scenes.Find<ChestOpeningPanelHandler>(includeInactive: true) ?? Prepare<ChestOpeningPanelHandler>(Order);

    /// <summary>The queued chests. The first one is opened next.</summary>
    public List<TokenCurrencyChest> ChestsConfigs
    {
        get => chestConfigs;
        set
        {
            (chestConfigs, GemsPaidForChest) = (value, 0);
            _hauls.Clear();
        }
    }

    /// <summary>Opens the given chests, and calls the action after the last one, or at once if there are none.</summary>
    /// <param name="gemsPaid">Gems that the player paid for each chest.</param>
    public static void Open(List<TokenCurrencyChest> chests, Action? whenDone = null, int gemsPaid = 0)
    {
        if (chests.Count == 0)
        {
            whenDone?.Invoke();
            return;
        }
        var opening = Instance;
        opening.ContinueButtonAction += whenDone;
        bool isBusy = opening.isOpen;
        if (isBusy)
            opening.chestConfigs = [.. opening.chestConfigs, .. chests]; // queued after the others
        else if (opening.ChestsConfigs != chests)
            opening.ChestsConfigs = chests;
        opening.GemsPaidForChest = gemsPaid;
        if (opening._filled.Remove(chests, out var hauls))
            opening._hauls.AddRange(hauls);
        if (isBusy)
            opening.GrantAll();
        else
            opening.Open();
    }

    /// <summary>Opens chests from a late answer. If the player is in a mission by then, their contents are only granted.</summary>
    public static void OpenLate(List<TokenCurrencyChest> chests, Action? whenDone = null)
    {
        if (MenuStateManager.Instance.IsAlive())
            Open(chests, whenDone);
        else
            chests.ForEach(static chest => ChestHaul.Grant(chest));
    }

    /// <summary>Grants the contents of chests that are opened later, so that nothing is lost if the player leaves before.</summary>
    public static void Fill(List<TokenCurrencyChest> chests)
    {
        if (chests.Count == 0)
            return;
        var opening = Instance;
        opening._filled[chests] = [];
        foreach (var chest in chests)
            opening._filled[chests].Add(ChestHaul.Grant(chest, whenToTell: opening.isSeen));
        game.savePlayerData(isSync: true);
    }

    public TokenCurrencyChest getCurrentChestConfig() => chestConfigs[0];

    /// <summary>The coins on show: those from the chest and the refunds for cards.</summary>
    public int getTotalCoinsAmount() => (int)(haul.coins + haul.refundedCoins);

    /// <summary>
    /// Grants the contents of all queued chests that aren't granted yet. Opening the screen does this by itself; screens before it call
    /// this so that nothing is lost if the player leaves there.
    /// </summary>
    public void GrantAll()
    {
        _isGranting = true;
        while (_hauls.Count < chestConfigs.Count)
            _hauls.Add(ChestHaul.Grant(chestConfigs[_hauls.Count], GemsPaidForChest, ForcedTokensCount, isSeen));
        _isGranting = false;
        game.savePlayerData(isSync: true);
    }

    /// <summary>Does nothing: the back key must not skip the chest's contents.</summary>
    public override void Back() { }

    /// <summary>Closes the chest. The next one opens at once.</summary>
    public void ClosePanel() => Close();

    public override void Close()
    {
        if (!isOpen)
            return;
        base.Close();
        _hauls.RemoveAt(0);
        if (chestConfigs.Count > 1)
        {
            chestConfigs.RemoveAt(0);
            Open();
            return;
        }
        SendPurchaseAnalytics = true;
        ActionAfterAllChestsOpened?.Invoke();
    }

    public void OnContinueClicked()
    {
        bool isLast = chestConfigs.Count == 1;
        Close();
        if (!isLast)
            return;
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
        GrantAll();
        Prepare();
    }

    protected override void Update() => UpdateExtraChest();

    protected override void OnDisable()
    {
        base.OnDisable();
        Tweens.Kill(this);
        CancelCalls(); // delayed sparks
    }

    private ChestHaul haul => _hauls[0];

    private bool isSeen() => !this.IsAlive() || !_isGranting && _hauls.Count == 0 && _filled.Count == 0;
}
