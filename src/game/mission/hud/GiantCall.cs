using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// Large words over a giant, on a plate in the colour of their meaning. They tell the player what to do now: how to escape its attack, or
/// that his hits count, with a bar for how long. They stand where the giant is about to land, stay in the picture, and leave with the
/// moment.
/// </summary>
public sealed class GiantCall : Callout
{
    public static readonly Lettering Lettering = new(38, FontWeight.Bold);

    /// <summary>In canvas units: from the feet of a giant of usual size up to the plate.</summary>
    private const float Above = 165;

    /// <summary>The plate's height, and its width beyond the words.</summary>
    private const float Height = 56, Margin = 36;

    /// <summary>Seconds in which the words come and go.</summary>
    private const float FadeSeconds = 0.12f;

    public Text words = null!;
    public Image plate = null!;
    public Bar timeLeft = null!;
    public Group all = null!;

    private Fury? _giant;
    private string _textId = "";

    public bool isSaying => _giant != null;

    /// <summary>Says something over a giant until <see cref="Hush"/> or the next words.</summary>
    /// <param name="shareLeft">The share of the time to act that is left; 0 if it is unknown.</param>
    public void Say(Fury giant, string textId, Color color, float shareLeft = 0)
    {
        timeLeft.value = shareLeft;
        timeLeft.sceneObject.SetActive(shareLeft > 0);
        if (_giant != giant)
            StartAnew();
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
        if (_giant.IsAlive())
            StandOver(_giant.leap.ground, Above * _giant.health.giantScale, SignRank.Danger);
    }
}
