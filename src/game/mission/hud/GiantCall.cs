using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// Large words over a giant, on a plate in the colour of their meaning. They tell the player what to do now: how to escape its attack, or
/// that his hits count, with a bar for how long. They stand where the giant is about to land, stay in the picture, and leave with the
/// moment.
/// </summary>
public sealed class GiantCall : Element
{
    public static readonly Lettering Lettering = new(38, FontWeight.Bold);

    /// <summary>
    /// In canvas units: from the feet of a giant of usual size up to the plate, and from the plate to the edges of the picture.
    /// </summary>
    private const float Above = 165, Edge = 16;

    /// <summary>The plate's height, and its width beyond the words.</summary>
    private const float Height = 56, Margin = 36;

    /// <summary>Seconds in which the words come and go, and in which they make way for the leader.</summary>
    private const float FadeSeconds = 0.12f, WaySeconds = 0.12f;

    public Text words = null!;
    public Image plate = null!;
    public Bar timeLeft = null!;
    public Group all = null!;

    private Fury? _giant;
    private string _textId = "";
    private float _rise;

    public bool isSaying => _giant != null;

    /// <summary>Says something over a giant until <see cref="Hush"/> or the next words.</summary>
    /// <param name="shareLeft">The share of the time to act that is left; 0 if it is unknown.</param>
    public void Say(Fury giant, string textId, Color color, float shareLeft = 0)
    {
        timeLeft.value = shareLeft;
        timeLeft.sceneObject.SetActive(shareLeft > 0);
        if (_giant != giant)
            _rise = 0;
        _giant = giant;
        if (_textId == textId)
            return;
        (_textId, words.text, words.color, plate.color) = (textId, Localizer.text(textId), Look.InkOn(color), color);
        rectTransform.SetSize(new Vector2(words.preferredWidth + Margin, Height));
    }

    public void Hush() => _giant = null;

    protected override void Awake() => all.alpha = 0;

    protected override void LateUpdate()
    {
        all.alpha = Motion.Approach(all.alpha, _giant == null ? 0 : 1, FadeSeconds);
        if (!_giant.IsAlive() || Camera.main is not { } eye)
            return;
        float scale = Canvas.windowScale;
        var feet = eye.WorldToScreen(_giant.leap.ground);
        var (size, free) = (rectTransform.size * scale, FreePart.onScreen.Grow(-Edge * scale));
        var middle = new Vector2(feet.X, feet.Y + Above * _giant.health.giantScale * scale);
        var leader = SignOrder.FindLeader();
        bool isInTheWay = Rect.Around(middle, size).Intersects(leader);
        _rise = Motion.Follow(_rise, isInTheWay ? leader.top + size.Y / 2 - middle.Y : 0, WaySeconds);
        middle.Y += _rise;
        middle = Vector2.Clamp(middle, free.min + size / 2, free.max - size / 2);
        rectTransform.anchoredPosition = (middle - new Vector2(Screen.width, Screen.height) / 2) / scale;
        SignOrder.HasRoom(this, SignRank.Danger, Rect.Around(middle, size)); // numbers and bars make way
    }
}
