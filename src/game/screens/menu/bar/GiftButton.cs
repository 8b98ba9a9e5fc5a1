/*
 * Stays hidden until the server's answer holds a gift with status 1, then opens GiftPanel for the
 * first such gift.
 */
namespace Grimsquad.Screens;

/// <summary>Is there while the publisher has a gift.</summary>
public sealed class GiftButton : Component
{
    private Button _button = null!;

    protected override void Awake()
    {
        _button = sceneObject.AddButton(Localizer.text("GIFT"), ButtonKind.Ordinary, Place.Fill(), null, static face => (face.icon, face.size) = (Icons.Box, 24)).WithKey(Key.G);
        _button.sceneObject.AddNotification<NotificationHandler>("1", Place.TopRight(-18, -18));
        _button.sceneObject.SetActive(false);
    }

    /// <summary>
    /// Without a server there is no request, and a failed one changes nothing.
    /// </summary>
    protected override void Start() => FennickServer.inst?.GetActivityData(answer =>
    {
        // The answer may arrive after the button is gone.
        if (!this.IsAlive() || answer.ret != 0 || answer.data.Find(static gift => gift.status == 1) is not { } gift)
            return;
        _button.sceneObject.SetActive(true);
        // GiftPanel gets a callback that hides the button again.
        _button.onClick.Bind(() => GiftPanel.Show(gift, () => _button.sceneObject.SetActive(false)));
    }, static () => { });
}
