/*
 * Fetches the publisher's adverts once the news are unlocked and shows their pictures in turn on a
 * small board that can be clicked. Awake builds the board, then Start calls Init, whose answer
 * reaches Take. Take fills the two lists through Add and GetIcon and starts ChangeAdImg. The
 * game's own pictures are there at once, while others are still loading when that routine begins.
 * Both the routine and a finished download call Show, which also sets the link for the next click.
 */
namespace Grimsquad.Screens;

/// <summary>
/// Shows the publisher's adverts on a board below the news. Small windows count the pictures; the current one is lit.
/// The board is hidden without pictures. Once the player has closed it, it returns only with other adverts.
/// </summary>
public sealed class LinkAds : Component
{
    private const float Width = 370, Height = 172, LineHeight = 52, Seconds = 5, FadeSeconds = 0.4f;
    private const int MaxRetries = 3, Timeout = 60;
    private const string ClosedKey = "Adverts.TakenDown";

    /// <summary>
    /// Filled by Take before it starts the rotation. While that runs, downloads still add to the
    /// picture lists inside the adverts.
    /// </summary>
    private readonly List<Advert> _own = [], _partners = [];

    /// <summary>Failed downloads in a row, by picture address.</summary>
    private readonly Dictionary<string, int> _failures = [];

    private float _partnerShare;
    private SceneObject _board = null!, _label = null!;
    /// <summary>
    /// The two images take turns: Show swaps them, then fades _picture in and _next out.
    /// </summary>
    private Image _picture = null!, _next = null!;
    private Text _line = null!;
    private WindowRow _windows = null!;
    /// <summary>
    /// _link belongs to the picture now shown. _name is a hash of the whole set of adverts, by
    /// which a closed set is recognised.
    /// </summary>
    private string _link = "", _name = "";

    /// <summary>An advert, whose pictures load one by one.</summary>
    private sealed record Advert(int index, bool isOfPartner, List<Poster> pictures);

    /// <param name="line">The text below the picture, for pictures without one of their own.</param>
    private readonly record struct Poster(Sprite picture, string line = "");

    public void Init()
    {
        if (GameData.Instance.unlocks.Has(Unlock.News))
            FennickServer.inst?.GetLinkAdTag(Take, static () => Debug.LogWarning("GetLinkAdTag error"));
    }

    protected override void Awake() => _board = sceneObject.AddRect("Board", Place.Left(0, 0, Width, Height), board =>
    {
        board.Add<TouchArea>();
        board.Add<Button>().onClick.Bind(OnLinkClicked);
        board.AddBox(Place.Fill(), Look.Tile, 8);
        board.AddBox(Place.Fill(0, 0, 0, LineHeight), StoryPicture.Dusk, 8).endColor = StoryPicture.Afterglow;
        _picture = AddPicture(board);
        _next = AddPicture(board);
        _line = board.AddText("", Lettering.StrongSmall, Place.AlongBottom(0, LineHeight, 14, 14));
        _line.minSize = 14;
        board.AddLine(Place.TopLeft(14, 14, 0, 30), 10, line =>
        {
            _windows = line.AddWindows(1, 1, Place.Left(0, 0, 60, 12), Look.Face, 5);
            _label = line.AddBox(Place.Left(0, 0, 0, 30), Look.Night.WithAlpha(0.7f), 6).sceneObject;
            _label.LineUp(0, left: 8, right: 8);
            _label.AddText(Localizer.text("ADVERT"), Lettering.Tag, color: Look.Soft);
        });
        board.AddButton("", ButtonKind.Ordinary, Place.TopRight(8, 14, 40, 40),
            CloseBoard, static face => (face.icon, face.size) = (Icons.Close, 18));
        board.SetActive(false);
    });

    protected override void Start() => Init();

    /// <summary>
    /// Starts transparent, because Show fades the picture in. It takes no pointer, so that clicks
    /// reach the board's button.
    /// </summary>
    private static Image AddPicture(SceneObject board) =>
        board.AddRect<Image>("Picture", Place.Fill(),
            image =>
            {
                image.radius = 8;
                image.takesPointer = false;
                image.color = Color.White.WithAlpha(0);
            });

    /// <summary>Opens the advert's link through the publisher, which counts the click.</summary>
    private void OnLinkClicked()
    {
        // With the built-in server, the link is loaded and the result goes to Deeplink.Follow; a
        // failure does nothing. Otherwise the link opens as a web page.
        if (FennickServer.inst is { isBuiltIn: true })
            Http.inst.Load(_link, Deeplink.Follow, static () => { });
        else
            WebPages.Open(_link);
    }

    /// <summary>
    /// Remembers the set by its hash. The component is destroyed together with the board, so that
    /// downloads still under way fail the IsAlive check and don't touch the board.
    /// </summary>
    private void CloseBoard()
    {
        Preferences.SetString(ClosedKey, _name);
        SceneObject.Destroy(_board);
        SceneObject.Destroy(this);
    }

    private void Take(FennickServer.AdFlag answer)
    {
        // Hashes the picture addresses, partners first. Another picture or another order gives a
        // new name and brings a closed board back; a change of an advert's index alone does not.
        _name = Helvix.Utils.md5(string.Join(' ',
            answer.partnerad.Concat(answer.selfad).SelectMany(static info => info.filelist).Select(static image => image.ad_img_url)));
        if (!answer.flag || !this.IsAlive() || Preferences.GetString(ClosedKey) == _name)
            return;
        // Turns a percentage into a share: 30 becomes 0.3.
        _partnerShare = answer.partner_ratio * 0.01f;
        Add(answer.partnerad, _partners, isOfPartner: true);
        Add(answer.selfad, _own, isOfPartner: false);
        StartRoutine(ChangeAdImg());
    }

    private void Add(List<FennickServer.AdInfo> infos, List<Advert> adverts, bool isOfPartner)
    {
        foreach (var info in infos)
        {
            var advert = new Advert(info.index, isOfPartner, []);
            // The advert is listed before it has any picture. Until one arrives, the rotation
            // passes over it.
            adverts.Add(advert);
            foreach (var image in info.filelist)
                GetIcon(image, advert);
        }
    }

    private void GetIcon(FennickServer.AdImg image, Advert advert)
    {
        // An address of exactly two words, a picture's name and a text's id, means one of the
        // game's own pictures if FindOwn knows the name. Anything else is downloaded.
        if (image.ad_img_url.Split(' ') is [var name, var textId] && StoryPicture.FindOwn(name, isWide: true) is { } own)
        {
            advert.pictures.Add(new Poster(own, Localizer.text(textId)));
            return;
        }
        Http.inst.Load(image.ad_img_url, photo =>
        {
            _failures.Remove(image.ad_img_url);
            var poster = new Poster(RenderTarget.Of(photo));
            advert.pictures.Add(poster);
            // Shown at once, without waiting for its turn; the rotation goes on from its own place
            // at its next step.
            if (this.IsAlive())
                Show(advert, poster);
        }, () =>
        {
            // The count goes 0, 1, 2, 3, and at 3 it gives up: one first try and three more. A
            // success removes the entry. Adverts with the same address share the count.
            int failures = _failures.GetValueOrDefault(image.ad_img_url);
            if (failures == MaxRetries || !this.IsAlive())
                return;
            _failures[image.ad_img_url] = failures + 1;
            GetIcon(image, advert);
        }, "", Timeout, image.md5);
    }

    /// <summary>Shows all pictures of the partners or of the publisher in turn, then draws again between the two.</summary>
    private IEnumerator<Wait?> ChangeAdImg()
    {
        while (true)
        {
            // Checked between rounds only, so a round that has begun is shown to its end. Offline,
            // it looks again after a second.
            if (!InternetConnectionManager.isConnected)
            {
                _board.SetActive(false);
                yield return Wait.Seconds(1);
                continue;
            }
            // Draws for a whole round, not for a picture: with a share of 0.3, about three rounds
            // in ten go to the partners. A share of 0 always picks the game's own.
            var adverts = Chance.Sparkle.Range(0f, 1f) < _partnerShare ? _partners : _own;
            int shown = 0;
            foreach (var advert in adverts)
            {
                // Goes by index, because downloads may add to the list during the wait, which
                // would break a foreach. For the same reason, the total is summed anew at each
                // step.
                for (int i = 0; i < advert.pictures.Count; i++)
                {
                    Show(advert, advert.pictures[i]);
                    (_windows.count, _windows.value) = (adverts.Sum(static each => each.pictures.Count), ++shown);
                    _windows.sceneObject.SetActive(_windows.count > 1);
                    yield return Wait.Seconds(Seconds);
                }
            }
            // Gives up a frame even if the drawn list had no pictures. Without this, the loop
            // would never return and the game would hang.
            yield return null;
        }
    }

    /// <summary>Pictures from the publisher are shown in their own size.</summary>
    private void Show(Advert advert, Poster poster)
    {
        _link = FennickServer.inst!.GetLinkAdUrl(advert.index, advert.isOfPartner);
        _board.SetActive(true);
        _label.SetActive(advert.isOfPartner); // the game's own are news
        (_picture, _next) = (_next, _picture);
        _picture.sprite = poster.picture;
        _picture.keepsShape = poster.line == "";
        _line.text = poster.line;
        // With a line of text, the picture fills the board except for the strip of LineHeight that
        // the text needs. Without one, it is centred at the sprite's size.
        _picture.rectTransform.Set(poster.line != "" ? Place.Fill(0, 0, 0, LineHeight)
            : Place.Center(0, 0, poster.picture.size.X, poster.picture.size.Y));
        _picture.transform.siblingIndex = _next.transform.siblingIndex; // above the other picture
        _picture.color = Color.White.WithAlpha(0);
        _picture.TweenAlpha(1, FadeSeconds).InRealTime();
        _next.TweenAlpha(0, FadeSeconds).InRealTime(); // some pictures are transparent
    }
}
