using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Shop windows and other parts that the shop's houses and popups share.</summary>
internal static class ShopPieces
{
    public static readonly Color
        Warm = Color.Hex("C98A46"), Teal = Color.Hex("2F8F99"), Gold = Color.Hex("B9822F"), Wood = Color.Hex("8A6A50");

    /// <summary>The calm light of goods that cost something. Coloured light and lamps are for what is free.</summary>
    public static readonly Color Plain = Color.Hex("4E5674");

    /// <summary>Place of the button in a small house.</summary>
    public static readonly Place SmallButton = Place.AlongBottom(16, 76, ShopTile.Edge, ShopTile.Edge);

    /// <summary>Whether promotional tags are shown on the goods.</summary>
    public static bool hasBadges => SWRVE.GetResourceAttribute("Features", "ShopPromoBadges", false);

    /// <summary>Whether goods can be called best sellers. With play money there are no other buyers.</summary>
    public static bool hasBestSellers => !FennickServer.takesVouchers;

    /// <summary>Picture of an offer: its gems, its character or its chest.</summary>
    public static Sprite PictureOf(ShopOffer offer) =>
        offer.kind == OfferKind.Gems ? Pictures.GemsOf((int)offer.product - (int)TransactionIDSuffix.small_hc_1)
        : offer.kind == OfferKind.BattlePass ? Pictures.Lantern
        : offer.ShopItems.Find(static item => item.unlocked != null)?.unlocked is { } card ? Pictures.Of(card)
        : offer.isOfCards ? Pictures.Of(offer.ShopItems[0].cards!.Value.card)
        : offer.ShopItems.Find(static item => item.Chest != null)?.Chest is { } chest ? Pictures.Of(chest)
        : Pictures.Gems;

    /// <summary>Adds a shop window with a picture. The window is dark if the goods aren't available now.</summary>
    public static SceneObject AddDisplay(this SceneObject shop, Place place, Color light, Sprite? picture, bool isLit = true)
    {
        var window = shop.AddRect("Display", place);
        var top = isLit ? Color.Mix(light, Color.Hex("1A1C28"), 0.25f) : Color.Hex("252938");
        window.AddBox(Place.Fill(), top, 8).endColor = Color.Mix(top, Look.Tile, 0.6f);
        window.AddBox(Place.AlongBottom(0, 12), Color.Hex("1F2331"), 5);
        window.AddBox(Place.AlongBottom(5, 7), Look.Face, 3);
        if (place.size.Y > 300 && light != Plain)
            HangLamp(window, isLit);
        if (picture != null)
            window.AddIcon(picture, Place.Fill(4, place.size.Y > 300 ? 70 : 4, 4, 4), Color.White.WithAlpha(isLit ? 1 : 0.55f))
                .sceneObject.Add<Unveiling>();
        return window;
    }

    /// <summary>Adds a lamp that is lit while the goods are available.</summary>
    private static void HangLamp(SceneObject window, bool isLit)
    {
        var iron = Color.Hex("1C1E2B");
        window.AddBox(Place.Top(0, 62, 26, 14), isLit ? Look.Lamp : Look.Face, 5);
        window.AddBox(Place.Top(0, 0, 4, 44), iron, 0);
        window.AddBox(Place.Top(0, 38, 28, 16), iron, 4);
        window.AddBox(Place.Top(0, 50, 64, 16), iron, 6);
    }

    /// <summary>Adds the window of a small house.</summary>
    public static SceneObject AddWindow(this SceneObject shop, Color light, Sprite? picture, bool isLit = true) =>
        shop.AddDisplay(Place.AlongTop(70, 198, ShopTile.Edge, ShopTile.Edge), light, picture, isLit);

    /// <summary>Adds a picture with rounded corners before an evening sky.</summary>
    public static SceneObject AddScene(this SceneObject shop, Place place, Sprite picture, bool isLit = true)
    {
        var sky = shop.AddBox(place, Color.Hex("37395C"), 10);
        sky.endColor = Color.Hex("EBA184");
        sky.sceneObject.AddRect<Image>("Picture", Place.Fill(),
            image =>
            {
                image.sprite = picture;
                image.radius = 10;
                image.takesPointer = false;
            })
            .sceneObject.Add<Unveiling>();
        if (!isLit)
            sky.sceneObject.AddBox(Place.Fill(), Look.Night.WithAlpha(0.6f));
        return sky.sceneObject;
    }

    /// <summary>Adds a window with an offer's cards side by side.</summary>
    public static SceneObject AddCards(this SceneObject shop, Place place, ShopOffer offer)
    {
        var window = shop.AddDisplay(place, Plain, null, InternetConnectionManager.isConnected);
        var cards = offer.ShopItems.ConvertAll(static item => item.cards).OfType<(Skill card, int count)>().ToList();
        float step = place.size.X / cards.Count, width = Math.Min(step * 0.86f, place.size.Y * 0.62f / CardFace.Proportion);
        for (int i = 0; i < cards.Count; i++)
            window.AddSkillCard(Place.Center((i - (cards.Count - 1) / 2f) * step, 24, width), cards[i].card, cards[i].count);
        return window;
    }

    /// <summary>Adds the former amount, struck through, if the pack holds more now.</summary>
    public static void AddUsual(SceneObject window, int usual, int now)
    {
        if (!hasBadges || usual <= 0 || usual >= now)
            return;
        string amount = Utils.FormatCount(usual);
        window.AddText(amount, Lettering.StrongSmall, Place.BottomRight(14, 34), Look.Bone).sceneObject
            .AddBox(Place.Right(-2, 0, TextLayout.Measure(amount, Lettering.StrongSmall.size, Lettering.StrongSmall.weight) + 4,
            3), Look.Brick, 0);
    }

    /// <summary>Adds a tag that says how many per cent more cards a chest has than the next smaller one.</summary>
    public static void AddMoreCards(SceneObject parent, TokenCurrencyChest chest, Place place)
    {
        if (hasBadges && chest.MoreCardsBadge > 0)
            parent.AddTag(string.Format(Localizer.text("SHOP_MORE_CARDS"), chest.MoreCardsBadge), place, Look.Face);
    }

    /// <summary>Makes a window clickable. It brightens under the pointer.</summary>
    /// <param name="takesFocus">False if a button next to it does the same.</param>
    public static void MakeDoor(SceneObject window, Action open, bool takesFocus = true)
    {
        window.Add<TouchArea>();
        var button = window.MakeButton(open);
        button.takesFocus = takesFocus;
        var light = window.AddBox(Place.Fill(), Color.White.WithAlpha(0), 8);
        var frame = window.AddBox(Place.Fill(-4, -4, -4, -4), Look.Bone, 12);
        frame.outline = 4;
        light.sceneObject.Add<WindowLight>(added =>
        {
            added.button = button;
            added.light = light;
            added.frame = frame;
        });
    }

    /// <summary>Shows the time until something is ready, or the given text once it is.</summary>
    public static void ShowWait(this ButtonFace face, long seconds, string text, ButtonKind ready = ButtonKind.Main)
    {
        face.label.text = seconds > 0 ? Utils.timeInSecondsToHMS(seconds, skipZeroHour: false) : text;
        face.label.hasEvenDigits = seconds > 0;
        face.icon = seconds > 0 ? Icons.Clock : null;
        face.kind = seconds > 0 ? ButtonKind.Ordinary : ready;
    }

    /// <summary>Fades a picture in once it is rendered.</summary>
    private sealed class Unveiling : Component
    {
        private const float Seconds = 0.2f;

        private Image _image = null!;
        private Color _color;

        protected override void Awake()
        {
            _image = Get<Image>()!;
            _color = _image.color;
        }

        protected override void OnEnable()
        {
            enabled = _image.sprite is RenderTarget { texture: 0 };
            _image.color = enabled ? _color.WithAlpha(0) : _color;
        }

        protected override void Update()
        {
            if (_image.sprite is not RenderTarget { texture: not 0 })
                return;
            enabled = false;
            _image.TweenAlpha(_color.a, Seconds).InRealTime();
        }
    }

    /// <summary>Brightens a clickable window under the pointer.</summary>
    private sealed class WindowLight : Component
    {
        public Button button = null!;
        public Image light = null!, frame = null!;

        private Touch _touch;

        protected override void Update()
        {
            _touch.Follow(button);
            light.color = Color.White.WithAlpha(0.1f * _touch.lit);
            frame.enabled = button.isFocused;
        }
    }
}
