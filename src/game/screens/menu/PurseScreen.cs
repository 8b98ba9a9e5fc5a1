/*
 * Builds a popup with one row for each kind of currency or collectible, from balances and unlocks
 * read once while it is laid out. Lay makes the heading and the column, then AddRows decides which
 * kinds to offer and with what text. The type argument of Add names the menu panel that the row
 * leads to, and Add looks up that panel's button in the navigation bar, so this needs the menu's
 * bar to exist.
 */
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Lists all that players collect: how much they have, what it is for, and a button to the page where there is more. Kinds that they
/// haven't met yet are left out.
/// </summary>
public sealed class PurseScreen : GameScreen
{
    private const float ButtonWidth = 292;

    /// <summary>
    /// Column that takes the rows; Lay has to set it before AddRows runs.
    /// </summary>
    private SceneObject _rows = null!;

    private static GameData game => GameData.Instance;

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("PURSE"), 1100, panel =>
    {
        panel.AddLine(Place.AlongTop(0, 0), 0, static head =>
        {
            // The space pushes the heading right. Its width is 292 + 8 = 300, the row's button
            // plus the inset of 8 at its right, so that it stands above the buttons.
            head.AddSpace();
            head.AddText(Localizer.text("PURSE_SOURCES"), Lettering.StrongSmall, color: Look.Soft).WithWidth(ButtonWidth + 8);
        });
        _rows = panel.AddColumn(Place.AlongTop(0, 0), 10).sceneObject;
        AddRows();
    }, Close, gap: 14);

    private void AddRows()
    {
        var purse = game.purse;
        // Three kinds of keys share one row: 2, 0 and 1 show as 3.
        int points = purse.hunterPoints.amount, keys = purse.keysA.amount + purse.keysB.amount + purse.keysC.amount;
        Add<CampaignPanel>(Icons.Coin, Localizer.count("REWARD_COINS", purse.coins.amount), Localizer.text("OFFER_FOR_COINS"));
        Add<CampaignPanel>(Icons.Cards, Localizer.text("SHOP_CARDS"), Localizer.text("PURSE_CARDS"));
        if (game.unlocks.Has(Unlock.StarChest))
            Add<CampaignPanel>(Icons.Star, Name("MISSION_STARS", game.stars.count), Localizer.text("PURSE_STARS"));
        if (points > 0 && game.unlocks.Has(Unlock.HunterPoints))
            Add<CampaignPanel>(Icons.Hunt, Name("HUNTER_POINTS", points), string.Format(Localizer.text("HUNTER_GOAL"),
                Utils.FormatCount(HunterPointsPopup.pointsNeeded)));
        // The total decides whether there is a row, but the text shows the amount.
        if (purse.gems.total > 0)
        {
            string gems = Localizer.count("REWARD_GEMS", purse.gems.amount), use = Localizer.text("OFFER_FOR_GEMS");
            if (game.unlocks.Has(Unlock.Ranks))
                Add<RanksProgressionPanelHandler>(Icons.Gem, gems, use);
            else
                Add<CampaignPanel>(Icons.Gem, gems, use); // giants drop gems, too
        }
        // Null leaves the row out; a balance of 0 doesn't.
        if (ShopManager.vouchers is { } cents)
            Add<ShopPanelHandler>(Icons.Voucher, Localizer.count("VOUCHERS", cents / 100),
                Localizer.Join(Localizer.text("PURSE_VOUCHERS"), VoucherNote.WriteNext(cents)));
        Add<LiveEventsPanel>(Icons.GoldKey, Localizer.count("REWARD_KEYS", keys), Localizer.text("PURSE_KEYS"));
        Add<LiveEventsPanel>(Icons.Trophy, Localizer.count("REWARD_TROPHIES", purse.trophies.amount), Localizer.text("PURSE_CUPS"));
        if (purse.tickets.amount > 0)
            Add<LiveEventsPanel>(Icons.Ticket, Localizer.count("REWARD_TICKETS", purse.tickets.amount),
                Localizer.text("OFFER_FOR_TICKETS"));

        static string Name(string id, int amount) =>
            string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text(id), Utils.FormatCount(amount));
    }

    /// <summary>Adds a row, unless the page where there is more is still closed.</summary>
    private void Add<T>(IconSet icon, string amount, string use) where T : MenuPanel
    {
        // The bar decides what is open: without an active button for a panel of type T the row is
        // dropped silently, even if AddRows asked for it. The button also supplies the page whose
        // name and icon the row shows.
        if (MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is T)
            is not { sceneObject.activeSelf: true, panel: { } page })
            return;
        var row = _rows.AddBox(Place.AlongTop(0, 76), Look.Tile).sceneObject;
        row.LineUp(20, left: 20, right: 8);
        row.AddIcon(icon.solid, 44);
        row.AddNamed(amount, use, Lettering.StrongBody, Lettering.Small);
        row.AddButton(Localizer.text(page.nameId), ButtonKind.Ordinary, Place.Left(0, 0, ButtonWidth, 56),
            () => MenuStateManager.Instance!.Show(page), face => (face.icon, face.size) = (page.icon, 24));
    }
}
