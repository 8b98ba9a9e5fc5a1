namespace Grimsquad.Screens;

/// <summary>
/// Lists all that players collect: how much they have, what it is for, and a button to the page where there is more. Kinds that they
/// haven't met yet are left out.
/// </summary>
public sealed class PurseScreen : GameScreen
{
    private const float Width = 1100, Margin = 32, RowHeight = 76, RowGap = 10, ButtonWidth = 300, RowsTop = PanelFace.RoofHeight + 60;

    private readonly List<(MenuPanel page, Sign sign, string amount, string use)> _rows = [];

    private static GameData game => GameData.Instance;

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        ListRows();
        canvas.AddPopup(Localizer.text("PURSE"), Width, RowsTop + _rows.Count * (RowHeight + RowGap) - RowGap + Margin, panel =>
        {
            panel.AddText(Localizer.text("PURSE_SOURCES"), Lettering.StrongSmall,
                Place.TopLeft(Width - Margin - ButtonWidth, PanelFace.RoofHeight + 32), Look.Soft);
            var column = panel.AddColumn(Place.AlongTop(RowsTop, 0, Margin, Margin), RowGap).sceneObject;
            foreach (var (page, sign, amount, use) in _rows)
                column.AddEntry(Place.TopLeft(0, 0, Width - 2 * Margin, RowHeight), sign.solid, 44, amount, use)
                    .AddButton(Localizer.text(page.nameId), ButtonKind.Ordinary, Place.Right(8, 0, ButtonWidth - 8, 56), () =>
                    {
                        Close();
                        MenuStateManager.Instance!.Show(page);
                    }, face => (face.icon, face.size) = (page.sign, 24));
        }, Close);
    }

    private void ListRows()
    {
        var purse = game.purse;
        int points = purse.hunterPoints.amount, keys = purse.keysA.amount + purse.keysB.amount + purse.keysC.amount;
        Add<CampaignPanel>(Icons.Coin, Localizer.count("REWARD_COINS", purse.coins.amount), Localizer.text("OFFER_FOR_COINS"));
        Add<CampaignPanel>(Icons.Cards, Localizer.text("SHOP_CARDS"), Localizer.text("PURSE_CARDS"));
        if (game.stars.count > 0)
            Add<CampaignPanel>(Icons.Star, Name("MISSION_STARS", game.stars.count), Localizer.text("STAR_CHEST"));
        if (points > 0)
            Add<CampaignPanel>(Icons.Hunt, Name("HUNTER_POINTS", points), string.Format(Localizer.text("HUNTER_GOAL"),
                Content.HunterPoints.Settings.GetPointsForIndex(game.Player.currentHunterGoalIndex)));
        if (purse.gems.total > 0)
            Add<RanksProgressionPanelHandler>(Icons.Gem, Localizer.count("REWARD_GEMS", purse.gems.amount), Localizer.text("PURSE_GEMS"));
        if (FennickServer.playMoney is { } cents)
            Add<ShopPanelHandler>(Icons.PlayMoney, Localizer.count("VOUCHERS", cents / 100),
                Localizer.Join(Localizer.text("PURSE_VOUCHERS"), PaymentSheet.TellNextVouchers(cents)));
        if (purse.keysA.total + purse.keysB.total + purse.keysC.total > 0)
            Add<LiveEventsPanel>(Icons.GoldKey, Localizer.count("REWARD_KEYS", keys), Localizer.text("LE_CHEST_POPUP_NAME"));
        if (purse.trophies.amount > 0)
            Add<LiveEventsPanel>(Icons.Trophy, Localizer.count("REWARD_TROPHIES", purse.trophies.amount), Localizer.text("LEAGUE"));
        if (purse.tickets.amount > 0)
            Add<LiveEventsPanel>(Icons.Ticket, Localizer.count("REWARD_TICKETS", purse.tickets.amount),
                Localizer.text("OFFER_FOR_TICKETS"));

        static string Name(string id, int amount) =>
            string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text(id), Utils.FormatCount(amount));
    }

    /// <summary>Adds a row, unless the page where there is more is still closed.</summary>
    private void Add<T>(Sign sign, string amount, string use) where T : MenuPanel
    {
        if (MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is T) is { sceneObject.activeSelf: true } button)
            _rows.Add((button.panel!, sign, amount, use));
    }
}
