namespace Grimsquad.Combat;

/// <summary>A name over the fight, such as that of gear that a squad-mate uses. It fades and is destroyed at its end.</summary>
public sealed class WordTag : Element
{
    private const float FadeSeconds = 0.4f, Margin = 16;

    public Text word = null!;
    public Group group = null!;

    private Vector3 _place;
    private float _ends, _clarity = 1;

    /// <param name="place">In the world.</param>
    public void Show(Vector3 place, string text, Color color, float seconds)
    {
        (_place, _ends) = (place, Time.now + seconds);
        (word.text, word.color) = (text, color);
        rectTransform.SetWidth(word.preferredWidth + Margin);
        LateUpdate(); // it may be drawn before its first update
    }

    protected override void Update()
    {
        if (Time.now >= _ends)
            SceneObject.Destroy(sceneObject);
        group.alpha = _clarity * Math.Clamp((_ends - Time.now) / FadeSeconds, 0, 1);
    }

    protected override void LateUpdate()
    {
        DurationElement.Follow(rectTransform, _place, 0);
        _clarity = SignOrder.Fade(_clarity, SignOrder.HasRoom(rectTransform, SignRank.Name, rectTransform.size));
    }
}
