/*
 * Shows the player's balance of each kind of key beside the chest they open. Bought keys are
 * granted at once but counted on screen only as they land: Expect notes them in _flying and
 * launches them, UpdateKeyValues subtracts that number, and each arrival lowers it. The balances'
 * Changed events refresh the texts while the tile is enabled.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Shows the chest that the keys open, and how many of each kind the player has, once the live events are open.</summary>
public sealed class ShopKeysTilesHandler : ShopTile
{
    private const int Kinds = 3;

    private readonly Text[] _values = new Text[Kinds];
    /// <summary>
    /// Keys of each kind that are launched but haven't landed yet.
    /// </summary>
    private readonly int[] _flying = new int[Kinds];

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Relies on the three key currencies following each other from KEYS_A, as does the subtraction
    /// in Expect.
    /// </summary>
    private static Balance KeysOf(int kind) => game.purse.KeysOf(GameCurrency.KEYS_A + kind);

    public override float width => 2 * Cell + Gap;

    protected override string title => Localizer.text("LE_CHEST_POPUP_NAME");

    public override bool Stock() => game.AreEventsUnlocked();

    /// <summary>Lets bought keys fly to their balances.</summary>
    internal void Expect(ShopItem sold, RectTransform from)
    {
        int count = sold.KeysAmount;
        foreach (var currency in sold.keyKinds)
        {
            int kind = currency - GameCurrency.KEYS_A;
            // Raised before the launch, so that an arrival never subtracts keys that weren't
            // counted.
            _flying[kind] += count;
            ResourceFlight.Launch(PriceButtons.IconOf(currency), count, count, from, _values[kind].rectTransform, arrived =>
            {
                // Comes before the check below, so the count stays right even if the tile is gone;
                // only the texts and confetti need it alive.
                _flying[kind] -= arrived;
                if (!this.IsAlive())
                    return;
                UpdateKeyValues(0);
                Confetti.Burst(_values[kind].rectTransform, Look.Lamp, 2 * arrived);
            });
        }
    }

    protected override void Lay(SceneObject house)
    {
        var place = Place.Top(0, 76, 368, 276);
        house.AddLine(place, 8, line =>
        {
            line.AddIcon(Pictures.KeyChest, Place.Left(0, 0, 116, 116));
            for (int kind = 0; kind < Kinds; kind++)
            {
                var tile = line.AddBox(Place.Left(0, 0, 0, place.size.Y), Look.Tile).Grow().sceneObject;
                tile.AddIcon(Pictures.Key(kind), Place.Top(0, 36, 76, 100));
                _values[kind] = tile.AddText("", Lettering.Title, Place.Bottom(0, 52));
            }
        });
        ShopPieces.MakeDoor(house.AddRect("Keys", place), OpenHint);
    }

    /// <summary>Shows the chest that the keys open, and where it is found.</summary>
    private static void OpenHint() => ChestContentPopupHandler.Show(KeyChest.contents, showLocationInfo: true);

    protected override void OnEnable()
    {
        for (int kind = 0; kind < Kinds; kind++)
            KeysOf(kind).Changed += UpdateKeyValues;
        // Shows changes made while the tile was disabled. The texts from Lay must exist by now.
        UpdateKeyValues(0);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        for (int kind = 0; kind < Kinds && GameData.Find() != null; kind++)
            KeysOf(kind).Changed -= UpdateKeyValues;
    }

    /// <summary>
    /// Reads the balances afresh and ignores the change, so callers may pass 0.
    /// </summary>
    private void UpdateKeyValues(int change)
    {
        for (int kind = 0; kind < Kinds; kind++)
            _values[kind].text = Utils.FormatCount(Math.Max(0, KeysOf(kind).amount - _flying[kind]));
    }
}
