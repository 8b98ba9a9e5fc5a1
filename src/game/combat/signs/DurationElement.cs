namespace Grimsquad.Combat;

/// <summary>A countdown over its owner that is destroyed at its end.</summary>
public sealed class DurationElement : Element
{
    private const float Margin = 24;

    public Image TimerFill = null!;

    /// <summary>Says below the bar what it counts. The plate behind it is as wide as the text.</summary>
    public Text word = null!;
    public RectTransform plate = null!;
    public float OffsetY = 75;

    private SceneObject? owner;
    private float duration, startTimestamp;
    private bool counting;

    public void SetDuration(float seconds) => duration = seconds;
    public void refreshStartTimestamp() => startTimestamp = Time.now;
    public void assignOwner(SceneObject newOwner) => owner = newOwner;

    public void Tell(string what)
    {
        word.text = what;
        plate.SetWidth(word.preferredWidth + Margin);
    }

    public void StartCounting()
    {
        sceneObject.SetActive(true);
        refreshStartTimestamp();
        counting = true;
    }

    /// <summary>Moves a display off the screen until it has a place.</summary>
    internal static void Hide(RectTransform element) => element.anchoredPosition = new Vector2(0, 100000);

    /// <summary>Places a display above its owner on the main camera's picture.</summary>
    internal static void Follow(RectTransform element, SceneObject owner, float offset) =>
        Follow(element, owner.transform.position, offset);

    /// <summary>
    /// Places a display at a place of the world on the main camera's picture. It is hidden under the line along the upper edge, where it
    /// would shine through the texts, and behind the camera, where it would appear mirrored.
    /// </summary>
    internal static void Follow(RectTransform element, Vector3 at, float offset)
    {
        if (Camera.main is not { } eye || element.sceneObject.GetInParents<Canvas>() is not { } canvas)
            return;
        var place = eye.WorldToViewport(at);
        var middle = new Vector2((place.X - 0.5f) * Screen.width, (place.Y - 0.5f) * Screen.height) / canvas.scale + new Vector2(0, offset);
        bool isUnderLine = middle.Y > Screen.height / canvas.scale / 2 - FreePart.LineHeight;
        if (place.Z <= 0 || isUnderLine)
            Hide(element);
        else
            element.anchoredPosition = middle;
    }

    protected override void Update()
    {
        if (!counting)
            return;
        float left = duration - (Time.now - startTimestamp);
        if (left > 0)
            TimerFill.fillAmount = left / duration;
        else
            SceneObject.Destroy(sceneObject);
    }

    protected override void LateUpdate()
    {
        if (owner is { isDestroyed: false, activeInHierarchy: true })
            Follow(rectTransform, owner, OffsetY);
        else
            sceneObject.SetActive(false);
    }
}
