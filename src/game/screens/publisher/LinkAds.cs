namespace Grimsquad.Screens;

/// <summary>
/// The publisher's adverts on a board at the upper right of the campaign. Of the windows on its frame, one for each picture, the current one is lit.
/// There is no board without a picture, nor where the publisher wants none. The player can take it down until the next start.
/// </summary>
public sealed class LinkAds : Component
{
    private const float Width = 640, Height = 180, Seconds = 5, FadeSeconds = 0.4f;
    private const int MostTries = 4, Timeout = 60;

    private static bool _isTakenDown;

    private readonly List<Advert> _own = [], _partners = [];
    private float _partnerRadio;
    private SceneObject _board = null!;
    private Image _picture = null!, _next = null!;
    private WindowRow _windows = null!;
    private string _link = "";

    /// <summary>Something is advertised. Its pictures come one by one.</summary>
    private sealed record Advert(int index, bool isOfPartner, List<RenderTarget> pictures);

    /// <summary>Asks the publisher. The built-in one has none.</summary>
    public void Init()
    {
        if (!_isTakenDown && FennickServer.inst is { isBuiltIn: false } server)
            server.GetLinkAdTag(Take, static () => Debug.LogWarning("GetLinkAdTag error"));
    }

    protected override void Awake() => _board = sceneObject.AddRect("Board", Place.TopRight(8, 18, Width, Height), board =>
    {
        board.Add<TouchArea>();
        board.Add<Button>().onClick.Bind(() => OutsideLinks.OpenPage(_link, static () => Toast.Show(Localizer.text("LINK_FAILED"))));
        board.AddBox(Place.Fill(), Look.Wall, 8);
        _picture = AddPicture(board);
        _next = AddPicture(board);
        board.AddBox(Place.BottomLeft(12, 12, 250, 36), Look.Night.WithAlpha(0.7f), 8);
        board.AddText(Localizer.text("ADVERT"), Lettering.Tag, Place.BottomLeft(24, 30), Look.Soft);
        _windows = board.AddWindows(1, 1, Place.BottomLeft(120, 24, 130, 12), Look.Face, 5);
        board.AddBox(Place.AlongTop(-14, 18, -8, -8), Look.RoofSill, 6);
        board.AddBox(Place.AlongTop(-14, 14, -8, -8), Look.Roof, 6);
        board.AddButton("", ButtonKind.Ordinary, Place.TopRight(8, 12, 48, 48), TakeDown, static face => (face.icon, face.size) = (Icons.Close, 22));
        board.SetActive(false);
    });

    /// <summary>It rests while another panel of the menu is shown.</summary>
    protected override void OnEnable()
    {
        if (_own.Count + _partners.Count > 0)
            StartRoutine(ChangeAdImg());
    }

    protected override void Start() => Init();

    private static Image AddPicture(SceneObject board) =>
        board.AddRect<Image>("Picture", Place.Fill(), image => (image.radius, image.takesPointer, image.color) = (8, false, Color.White.WithAlpha(0)));

    private void TakeDown()
    {
        _isTakenDown = true;
        SceneObject.Destroy(sceneObject);
    }

    private void Take(FennickServer.AdFlag answer)
    {
        if (!answer.flag || !this.IsAlive())
            return;
        _partnerRadio = answer.partner_ratio * 0.01f;
        Add(answer.partnerad, _partners, isOfPartner: true);
        Add(answer.selfad, _own, isOfPartner: false);
        if (sceneObject.activeInHierarchy)
            StartRoutine(ChangeAdImg());
    }

    private void Add(List<FennickServer.AdInfo> infos, List<Advert> adverts, bool isOfPartner)
    {
        foreach (var info in infos)
        {
            var advert = new Advert(info.index, isOfPartner, []);
            adverts.Add(advert);
            foreach (var image in info.filelist)
                GetIcon(image, advert, tries: 1);
        }
    }

    private void GetIcon(FennickServer.AdImg image, Advert advert, int tries) => Http.inst.Load(image.ad_img_url, photo => advert.pictures.Add(RenderTarget.Of(photo)), () =>
    {
        if (tries < MostTries && this.IsAlive())
            GetIcon(image, advert, tries + 1);
    }, "", Timeout, image.md5);

    /// <summary>Shows the partners' or the publisher's own, picture by picture, and then draws again whose turn it is.</summary>
    private IEnumerator<Wait?> ChangeAdImg()
    {
        while (true)
        {
            var adverts = Chance.Sparkle.Range(0f, 1f) < _partnerRadio ? _partners : _own;
            int shown = 0;
            foreach (var advert in adverts)
            {
                for (int i = 0; i < advert.pictures.Count; i++)
                {
                    _link = FennickServer.inst!.GetLinkAdUrl(advert.index, advert.isOfPartner);
                    Show(advert.pictures[i]);
                    (_windows.count, _windows.value) = (adverts.Sum(static each => each.pictures.Count), ++shown);
                    yield return Wait.Seconds(Seconds);
                }
            }
            yield return shown == 0 ? Wait.Seconds(1) : null;
        }
    }

    private void Show(RenderTarget picture)
    {
        _board.SetActive(true);
        (_picture, _next) = (_next, _picture);
        _picture.sprite = picture;
        _picture.transform.siblingIndex = _next.transform.siblingIndex; // over the other
        _picture.color = Color.White.WithAlpha(0);
        _picture.TweenAlpha(1, FadeSeconds).InRealTime();
    }
}
