using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Chests for patience and chests for gems.</summary>
public sealed class ShopPanelHandler : MenuPanel
{
    /// <summary>Between two chests, and between those that cost nothing and the others.</summary>
    private const float Gap = 34, GroupGap = 82;

    private const float TileWidth = 300, TileHeight = 640;

    private readonly List<ShopTile> _tiles = [];

    /// <summary>That of the first chest that costs nothing.</summary>
    public Button freeChestButton => _tiles[0].button;

    public override string nameId => "SHOP_TITLE";
    public override Sign sign => Icons.Shop;

    public override int CountNews()
    {
        int ready = 0;
        for (int slot = 0; slot < FreeChests.Count; slot++)
            ready += FreeChests.IsReady(slot) ? 1 : 0;
        return ready;
    }

    protected override void Lay(SceneObject panel)
    {
        panel.AddText(Localizer.text("SHOP_TITLE"), Lettering.Screen, Place.TopLeft(Left, 178));
        panel.AddText(Localizer.text("SHOP_ABOUT"), Lettering.StrongBody, Place.TopLeft(Left + 2, 244), Look.Soft);
        for (int slot = 0; slot < FreeChests.Count; slot++)
            AddTile<FreeChest>(panel, Chests.FreeChest).SlotIndex = slot;
        foreach (var chest in (TokenCurrencyChest[])[Chests.SmallChest, Chests.MediumChest, Chests.LargeChest])
            AddTile<GemChest>(panel, chest);
    }

    protected override void OnEnable() => ScheduleNews();

    /// <summary>The badge appears when the next chest is free.</summary>
    internal static void ScheduleNews()
    {
        if (MenuNavigationBar.inst is not { } bar)
            return;
        bar.UpdateNotificationsStatus();
        if (GameData.Instance.GetClosestFreeChestInSeconds() is > 0 and < int.MaxValue and var seconds)
            bar.ScheduleUpdateNotifications((int)seconds + 1);
    }

    private T AddTile<T>(SceneObject panel, TokenCurrencyChest chest) where T : ShopTile, new()
    {
        float x = Left + _tiles.Count * (TileWidth + Gap) + (_tiles.Count < FreeChests.Count ? 0 : GroupGap - Gap);
        var tile = panel.AddRect<T>(chest.name, Sinking(Place.TopLeft(x, 350, TileWidth, TileHeight)), added => added.ChestConfig = chest);
        _tiles.Add(tile);
        return tile;
    }
}

/// <summary>A chest on the shelf. A click on its picture tells what it holds.</summary>
public abstract class ShopTile : Component
{
    public TokenCurrencyChest ChestConfig = null!;

    protected Image picture { get; private set; } = null!;
    protected Text note { get; private set; } = null!;
    public DisableableButton button { get; private set; } = null!;
    protected ButtonFace face { get; private set; } = null!;

    protected abstract void OnClick();

    protected override void Awake()
    {
        sceneObject.Add<PanelFace>(static panel => panel.roofHeight = 64);
        sceneObject.AddText(Localizer.text(ChestConfig.ChestName), Lettering.Label, Place.TopLeft(20, 30));
        sceneObject.AddRect("Contents", Place.AlongTop(0, 480), area =>
        {
            area.Add<TouchArea>();
            area.Add<Button>(static info => info.takesFocus = false).onClick.Bind(ShowDetailsButtonClicked);
        });
        // By keys, the button of a chest for gems tells the same.
        sceneObject.AddButton("", ButtonKind.Quiet, Place.TopRight(2, 5, 54, 54), ShowDetailsButtonClicked, static face => (face.icon, face.size) = (Icons.Info, 26)).takesFocus = this is FreeChest;
        picture = sceneObject.AddIcon(Pictures.Of(ChestConfig), Place.Top(0, 76, 264, 264));
        picture.sceneObject.Add<SineMovement>(bob => (bob.MaxPositionOffset, bob.TimeOffset) = (new Vector3(0, 4, 0), 0.5f * sceneObject.transform.siblingIndex));
        AddContent(360, Icons.Cards, string.Format(Localizer.text("XX_TOKENS"), Utils.FormatCount(ChestConfig.TotalTokenAmount)));
        if (ChestConfig.CoinsAmount > 0)
            AddContent(416, Icons.Coin, string.Format(Localizer.text("REWARD_COINS"), Utils.FormatCount(ChestConfig.CoinsAmount)));
        note = sceneObject.AddText("", Lettering.StrongBody, Place.Bottom(0, 148), Look.Soft);
        button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Bottom(0, 20, 260, 92), OnClick);
        face = button.Get<ButtonFace>()!;
    }

    protected virtual void ShowDetailsButtonClicked() => ChestContentPopupHandler.Show(ChestConfig);

    private void AddContent(float y, Sign sign, string text)
    {
        sceneObject.AddIcon(sign.solid, Place.TopLeft(26, y, 40, 40));
        sceneObject.AddText(text, Lettering.StrongBody, Place.TopLeft(80, y + 20));
    }
}

/// <summary>A chest for gems.</summary>
public sealed class GemChest : ShopTile
{
    protected override void OnEnable()
    {
        (note.text, note.color) = ($"{RarityConfig.getSpecs(RarityIds.EPIC)!.getRarityString()} {string.Format(Localizer.text("PERCENT"), ChestContentPopupHandler.DropRatesOf(ChestConfig).epic)}", Look.Rarities[(int)RarityIds.EPIC]);
        (face.label.text, face.currency, face.price) = ("", Icons.Gem, Utils.FormatCount(ChestConfig.GemsCost));
    }

    protected override void OnClick() => ChestContentPopupHandler.Show(ChestConfig, showBuyButton: true);

    protected override void ShowDetailsButtonClicked() => OnClick();
}

/// <summary>A free chest: it gets ready with time, and opens for a film.</summary>
public sealed class FreeChest : ShopTile
{
    public int SlotIndex;

    private long _shownTime = long.MinValue;
    private bool _hadFilm;
    private LightweightMaskTimer _timer = null!;

    private static bool hasFilm => AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.FreeChest);

    protected override void Awake()
    {
        base.Awake();
        _timer = sceneObject.AddRect("Timer", Place.Bottom(0, 128, 260, 40), static row => row.AddText(Localizer.text("AVAILABLE_IN"), Lettering.StrongBody, Place.Left(8, 0), Look.Soft)).Add<LightweightMaskTimer>(timer =>
        {
            timer.timerMask = "[HH]:[MM]:[SS]";
            for (int i = 0; i < 3; i++)
            {
                var unit = timer.timerTextElements[i + 1];
                unit.number = timer.sceneObject.AddText("", Lettering.StrongBody, Place.Right(20 + (2 - i) * 39, 0), Look.Soft);
                unit.label = i == 2 ? null : timer.sceneObject.AddText("", Lettering.StrongBody, Place.Right(12 + (2 - i) * 39, 0), Look.Soft);
            }
        });
    }

    protected override void Start() => sceneObject.AddNotification<FreeChestNotificationHandler>("!", Place.TopRight(-34, -22), news => news.FreeChestDataIndex = SlotIndex);

    protected override void OnEnable() => _shownTime = long.MinValue;

    protected override void Update()
    {
        long left = Math.Max(0, FreeChests.all[SlotIndex].GetRemainingTime());
        if (left == _shownTime && _hadFilm == hasFilm)
            return;
        (_shownTime, _hadFilm) = (left, hasFilm);
        bool isReady = left == 0;
        note.text = isReady ? Localizer.text(_hadFilm ? "READY_!" : "FREE_CHEST_NO_FILM") : "";
        _timer.sceneObject.SetActive(!isReady);
        _timer.SetTime(left);
        (face.label.text, face.icon) = (Localizer.text("CHEST_OPEN"), Icons.Video);
        face.kind = isReady ? ButtonKind.Main : ButtonKind.Ordinary;
        button.SetState(isReady && _hadFilm);
        button.sceneObject.GetOrAdd<Devtools.KxQOVButton>().buttonSuffix = isReady && _hadFilm ? "SHOP_AVAILABLE_NOW" : "";
        (picture.isGrey, picture.color) = (!isReady, Color.White.WithAlpha(isReady ? 1 : 0.6f));
    }

    protected override void OnClick() => AdsManager.inst.PlayAds(AdsPos.FreeChest, () =>
    {
        GameData.Instance.RecordPotencialRewardedVideo();
        GameData.Instance.RecordRewardedVideoWatch();
        openChest();
    });

    private void openChest()
    {
        FreeChests.Take(SlotIndex);
        var opening = ChestOpeningPanelHandler.Instance;
        opening.ChestsConfigs = [ChestConfig];
        opening.Open();
        ShopPanelHandler.ScheduleNews();
    }
}

/// <summary>Marks a free chest while it can be opened.</summary>
public sealed class FreeChestNotificationHandler : NotificationHandler
{
    public int FreeChestDataIndex;

    public override bool IsNotificationActive() => FreeChests.IsReady(FreeChestDataIndex);
}
