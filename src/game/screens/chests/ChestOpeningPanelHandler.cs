using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Opens chests one after the other. The contents of all of them are granted and saved before the first one is shown. Callers that show
/// something else first call <see cref="Fill"/> at once, so that nothing is lost meanwhile, and open the result later.
/// </summary>
public sealed partial class ChestOpeningPanelHandler : GameScreen
{
    private const int Order = 60;

    private List<TokenCurrencyChest> chestConfigs = [];

    /// <summary>The granted contents of the queued chests, in their order. Chests without an entry are granted next.</summary>
    private readonly List<ChestHaul> _hauls = [];

    /// <summary>The number of granted chests that the player hasn't seen yet. Displays of the balances wait for them.</summary>
    private int _unseen;

    private static GameData game => GameData.Instance;

    // Options for the queued chests. They are set before the screen opens.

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

    /// <summary>Has no effect: the sellers of chests report the purchases themselves.</summary>
    public bool SendPurchaseAnalytics = true;

    /// <summary>The scene that is loaded after the last chest.</summary>
    public string SceneToLoad = SceneNames.Menu;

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
            _unseen -= _hauls.Count;
            _hauls.Clear();
        }
    }

    /// <summary>
    /// Grants the contents of the given chests and opens them. The action runs after the last one, or at once if there are none.
    /// </summary>
    /// <param name="gemsPaid">Gems that the player paid for each chest.</param>
    public static void Open(List<TokenCurrencyChest> chests, Action? whenDone = null, int gemsPaid = 0) =>
        Open(chests, [], whenDone, gemsPaid);

    /// <summary>Opens chests whose contents were already granted by <see cref="Fill"/>.</summary>
    public static void Open(List<ChestHaul> filled, Action? whenDone = null) =>
        Open(filled.ConvertAll(static haul => haul.chest), filled, whenDone, gemsPaid: 0);

    /// <param name="filled">The contents, if they are already granted.</param>
    private static void Open(List<TokenCurrencyChest> chests, List<ChestHaul> filled, Action? whenDone, int gemsPaid)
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
        else
            opening.ChestsConfigs = chests;
        opening.GemsPaidForChest = gemsPaid;
        opening._hauls.AddRange(filled);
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

    /// <summary>
    /// Grants the contents of chests that are opened later, so that nothing is lost if the player leaves before. Returns what to open.
    /// </summary>
    public static List<ChestHaul> Fill(List<TokenCurrencyChest> chests)
    {
        if (chests.Count == 0)
            return [];
        var opening = Instance;
        game.savePlayerData(isSync: true);
        return chests.ConvertAll(chest => opening.Grant(chest, gemsPaid: 0));
    }

    public TokenCurrencyChest getCurrentChestConfig() => chestConfigs[0];

    /// <summary>The coins on show: those from the chest and the refunds for cards.</summary>
    public int getTotalCoinsAmount() => (int)(haul.coins + haul.refundedCoins);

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
        _unseen--;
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

    /// <summary>Grants the contents of all queued chests that aren't granted yet.</summary>
    private void GrantAll()
    {
        while (_hauls.Count < chestConfigs.Count)
            _hauls.Add(Grant(chestConfigs[_hauls.Count], GemsPaidForChest));
        game.savePlayerData(isSync: true);
    }

    private ChestHaul Grant(TokenCurrencyChest chest, int gemsPaid)
    {
        _unseen++;
        return ChestHaul.Grant(chest, gemsPaid, ForcedTokensCount, whenToTell: () => _unseen <= 0 || !this.IsAlive());
    }
}
