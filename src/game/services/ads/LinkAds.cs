namespace Grimsquad.Services;

/// <summary>
/// A banner with adverts for other games of the publisher and its partners. The game never starts it: <see cref="Init"/> loads the adverts,
/// and <see cref="ToggleLinkObj"/> shows them in turn.
/// </summary>
[ExternalOnly]
public sealed class LinkAds : Component
{
    private const float Seconds = 5;
    private const int MaxRetries = 3, Timeout = 60;

    /// <summary>The banner.</summary>
    public Image? linkObj;

    /// <summary>The adverts, whose pictures load one by one.</summary>
    private readonly List<(int index, List<Sprite> pictures)> _own = [], _partners = [];

    /// <summary>Failed downloads in a row, by picture address.</summary>
    private readonly Dictionary<string, int> _failures = [];

    private bool _isAllowed;
    private float _partnerShare;
    private string _link = "";
    private Routine? _turns;

    /// <summary>Asks the publisher for the adverts.</summary>
    public void Init() => FennickServer.inst?.GetLinkAdTag(Take, static () => Debug.LogWarning("GetLinkAdTag error"));

    /// <summary>Shows the banner if the publisher allows it and a picture has arrived, or hides it.</summary>
    public void ToggleLinkObj(bool isOpen)
    {
        bool isShown = isOpen && _isAllowed && InternetConnectionManager.isConnected && linkObj?.sprite != null;
        linkObj?.sceneObject.SetActive(isShown);
        if (!isShown)
            return;
        _turns?.Stop();
        _turns = StartRoutine(ChangeAdImg());
    }

    /// <summary>Opens the advert's link through the publisher, which counts the click.</summary>
    public void OnLinkClicked() => OutsideLinks.OpenPage(_link, static () => { });

    private void Take(FennickServer.AdFlag answer)
    {
        _isAllowed = answer.flag;
        _partnerShare = answer.partner_ratio * 0.01f;
        if (!_isAllowed)
            return;
        Add(answer.partnerad, _partners);
        Add(answer.selfad, _own);
    }

    private void Add(List<FennickServer.AdInfo> infos, List<(int, List<Sprite>)> adverts)
    {
        foreach (var info in infos)
        {
            List<Sprite> pictures = [];
            adverts.Add((info.index, pictures));
            foreach (var image in info.filelist)
                GetIcon(image, pictures);
        }
    }

    private void GetIcon(FennickServer.AdImg image, List<Sprite> pictures) => Http.inst.Load(image.ad_img_url, photo =>
    {
        _failures.Remove(image.ad_img_url);
        var picture = RenderTarget.Of(photo);
        pictures.Add(picture);
        Show(picture);
    }, () =>
    {
        int failures = _failures.GetValueOrDefault(image.ad_img_url);
        if (failures == MaxRetries || !this.IsAlive())
            return;
        _failures[image.ad_img_url] = failures + 1;
        GetIcon(image, pictures);
    }, "", Timeout, image.md5);

    /// <summary>Shows all pictures of the partners or of the publisher in turn, then draws again between the two.</summary>
    private IEnumerator<Wait?> ChangeAdImg()
    {
        while (linkObj is { sceneObject.activeInHierarchy: true })
        {
            bool isOfPartner = Chance.Sparkle.Range(0f, 1f) < _partnerShare;
            foreach (var (index, pictures) in isOfPartner ? _partners : _own)
            {
                _link = FennickServer.inst!.GetLinkAdUrl(index, isOfPartner);
                for (int i = 0; i < pictures.Count; i++)
                {
                    Show(pictures[i]);
                    yield return Wait.Seconds(Seconds);
                }
            }
            yield return null;
        }
    }

    /// <summary>Shows a picture in its own size.</summary>
    private void Show(Sprite picture)
    {
        if (linkObj is not { } banner || !banner.IsAlive())
            return;
        banner.sprite = picture;
        banner.rectTransform.sizeDelta = picture.size;
    }
}
