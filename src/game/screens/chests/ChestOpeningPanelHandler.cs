using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Opens chests, one after the other. Whoever gives some hands them to <see cref="Open(List{TokenCurrencyChest}, Action?)"/>. All that they
/// hold is granted and saved before the first is seen.
/// </summary>
public sealed partial class ChestOpeningPanelHandler : GameScreen
{
    private const int Order = 60;

    private readonly List<ChestHaul> _hauls = [];
    private List<TokenCurrencyChest> chestConfigs = [];

    /// <summary>What was given already of chests that are still to be opened.</summary>
    private readonly Dictionary<List<TokenCurrencyChest>, List<ChestHaul>> _filled = [];

    /// <summary>For each of them. Then gems are refunded for cards that the player can't use, not coins.</summary>
    public int GemsPaidForChest { get; private set; }

    /// <summary>Above 0, no card comes more often than that: a mission won again teaches little.</summary>
    public int ForcedTokensCount;

    /// <summary>Runs once, when the player goes on after the last chest.</summary>
    public Action? ContinueButtonAction;

    /// <summary>Runs whenever the last chest is closed. Who listens has to stop it himself.</summary>
    public Action? ActionAfterAllChestsOpened;

    /// <summary>Offers no extra chest this time.</summary>
    public bool SkipDoubleChestButtonOnce;

    /// <summary>Whether the analytics hear of a purchase; who has told them already clears it.</summary>
    public bool SendPurchaseAnalytics = true;

    /// <summary>Where the player comes to when he goes on.</summary>
    public string SceneToLoad = SceneNames.Menu;

    private bool _isGranting;

    /// <summary>That of the scene. It is made when it is first asked for.</summary>
    public static ChestOpeningPanelHandler Instance => Scenes.Find<ChestOpeningPanelHandler>(includeInactive: true) ?? Prepare<ChestOpeningPanelHandler>(Order);

    /// <summary>The chests to open, the first one next.</summary>
    public List<TokenCurrencyChest> ChestsConfigs
    {
        get => chestConfigs;
        set
        {
            (chestConfigs, GemsPaidForChest) = (value, 0);
            _hauls.Clear();
        }
    }

    /// <summary>Opens what somebody was given, and goes on when the last chest is empty; at once, if there is none.</summary>
    /// <param name="gemsPaid">What the player paid for each.</param>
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
            opening.chestConfigs = [.. opening.chestConfigs, .. chests]; // they come behind the others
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

    /// <summary>Opens what an answer from outside has brought. Whoever has gone into a mission since isn't disturbed there: he just gets it.</summary>
    public static void OpenLate(List<TokenCurrencyChest> chests, Action? whenDone = null)
    {
        if (MenuStateManager.Instance.IsAlive())
            Open(chests, whenDone);
        else
            chests.ForEach(static chest => ChestHaul.Grant(chest));
    }

    /// <summary>Gives at once what chests hold that <see cref="Open(List{TokenCurrencyChest}, Action?)"/> shows later, so that whoever leaves before loses nothing.</summary>
    public static void Fill(List<TokenCurrencyChest> chests)
    {
        if (chests.Count == 0)
            return;
        var opening = Instance;
        opening._filled[chests] = [];
        foreach (var chest in chests)
            opening._filled[chests].Add(ChestHaul.Grant(chest, whenToTell: opening.isSeen));
        GameData.Instance.savePlayerData(isSync: true);
    }

    public TokenCurrencyChest getCurrentChestConfig() => chestConfigs[0];

    /// <summary>The coins that the screen shows: what lay in the chest, and what comes back for cards.</summary>
    public int getTotalCoinsAmount() => (int)(haul.coins + haul.refundedCoins);

    /// <summary>
    /// Grants what the queued chests hold, unless that is done. Opening the screen does it by itself; a screen that comes before calls it
    /// so that a player who leaves there loses nothing.
    /// </summary>
    public void GrantAll()
    {
        _isGranting = true;
        while (_hauls.Count < chestConfigs.Count)
            _hauls.Add(ChestHaul.Grant(chestConfigs[_hauls.Count], GemsPaidForChest, ForcedTokensCount, isSeen));
        _isGranting = false;
        GameData.Instance.savePlayerData(isSync: true);
    }

    /// <summary>What is in a chest wants to be seen. The back key does nothing here, or else goes on as soon as one can.</summary>
    public override void Back()
    {
    }

    /// <summary>Closes the chest. The next one takes its place at once, so that nobody sees what lies below.</summary>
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
        GameData.Instance.savePlayerData(isSync: true);
        if (Scenes.active.name == SceneToLoad || MenuStateManager.Instance.IsAlive())
            return;
        Time.scale = 1;
        GameData.Instance.Player.RestoreTrial();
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
        CancelCalls(); // for sparks
    }

    private ChestHaul haul => _hauls[0];

    private bool isSeen() => !this.IsAlive() || !_isGranting && _hauls.Count == 0 && _filled.Count == 0;
}
