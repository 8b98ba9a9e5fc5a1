using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows a gift from the publisher. It is granted once the publisher has confirmed it.</summary>
public sealed class GiftPanel : GameScreen
{
    private const int PictureTimeout = 30;

    private FennickServer.Activity currentActivity = null!;
    private Action _onClaimed = static () => { };
    private DisableableButton getBtn = null!;

    public static void Show(FennickServer.Activity activity, Action onClaimed) =>
        Open<GiftPanel>(order: 30, gift => (gift.currentActivity, gift._onClaimed) = (activity, onClaimed));

    public override void Close() => SceneObject.Destroy(sceneObject);

    private List<PlayerReward> rewards =>
        [.. currentActivity.rewards.SelectMany(static reward => PublisherGoods.ToRewards(reward).TakeLast(1))];

    /// <summary>The game's own gifts have a separate text for the description; a publisher's gift has one text for both.</summary>
    private string about =>
        Localizer.textOrOwn(Localizer.Instance.hasLocalizationFor($"{currentActivity.description}_TEXT")
            ? $"{currentActivity.description}_TEXT"
            : currentActivity.description);

    protected override void Lay(SceneObject canvas)
    {
        getBtn = canvas.AddRewardPopup(Localizer.text("GIFT"), about, rewards, OnGetBtn, Close, line =>
        {
            if (currentActivity.img != "")
                LoadPicture(line.AddBox(Place.Left(0, 0, 92, 92), Look.Tile).sceneObject);
        }).take;
        getBtn.sceneObject.SetActive(currentActivity.status == 1);
    }

    /// <summary>Loads the gift's picture and fades it in. If that fails, the frame stays empty.</summary>
    private void LoadPicture(SceneObject frame) => Http.inst.Load(currentActivity.img, photo =>
    {
        if (!frame.IsAlive())
            return;
        var picture = frame.AddRect<Image>("Picture", Place.Fill(), image =>
            (image.sprite, image.keepsShape, image.radius, image.takesPointer) = (RenderTarget.Of(photo), true, 8, false));
        picture.color = Color.White.WithAlpha(0);
        picture.TweenAlpha(1, 0.3f).InRealTime();
    }, static () => { }, "", PictureTimeout, currentActivity.md5);

    /// <summary>Requests the gift. The button is off meanwhile, so that it can't be claimed twice.</summary>
    private void OnGetBtn()
    {
        getBtn.SetState(false);
        FadeManager.Instance?.Fade.SetActive(true);
        FennickServer.inst!.GetActivityReward(currentActivity, answer =>
        {
            FadeManager.Instance?.Fade.SetActive(false);
            if (answer.ret == 0)
                Grant();
            else
                EnableRetry();
        }, EnableRetry);
    }

    private void EnableRetry()
    {
        FadeManager.Instance?.Fade.SetActive(false);
        getBtn.SetState(true);
    }

    private void Grant()
    {
        var chests = PlayerReward.GrantAll(currentActivity.rewards.SelectMany(PublisherGoods.ToRewards), "ActivityGift");
        _onClaimed();
        if (this.IsAlive())
            Close();
        ChestOpeningPanelHandler.OpenLate(chests);
    }
}
