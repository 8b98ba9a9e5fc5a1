namespace Grimsquad.Widgets;

/// <summary>Puts its children side by side, and switches off those that are scrolled far out of sight.</summary>
public sealed class DisableWhenInvisibleOnScroll : Component
{
    /// <summary>Before the first child.</summary>
    public const float Margin = 20;

    public RectTransform Viewport = null!, ScrollContent = null!;
    public List<RectTransform> ElementsToDisable = [];

    /// <summary>Whoever leaves it is hidden.</summary>
    public Transform ElementsParent = null!;
    public float gap = Margin;

    /// <summary>How far out of sight they stay on, so that keys and gamepad can go on to them.</summary>
    public float reserve = 50;

    private int _laidOut = -1;

    /// <summary>Gives each child its place, and the content the width that they take.</summary>
    public void refreshTiles()
    {
        float x = Margin;
        foreach (var child in transform)
        {
            var tile = (RectTransform)child;
            float half = tile.size.X / 2;
            tile.anchoredPosition = tile.anchoredPosition with { X = x + half };
            x += 2 * half + gap;
        }
        ScrollContent.sizeDelta = ScrollContent.sizeDelta with { X = x };
    }

    protected override void LateUpdate()
    {
        if (_laidOut != transform.childCount)
        {
            _laidOut = transform.childCount;
            refreshTiles();
        }
        HideFar();
    }

    /// <summary>Switches off what is far out of sight now, and the others on.</summary>
    public void HideFar()
    {
        float left = ScrollContent.localPosition.X - Viewport.rect.left, width = Viewport.size.X;
        foreach (var tile in ElementsToDisable)
        {
            float at = left + tile.anchoredPosition.X, padding = tile.size.X / 2 + reserve;
            bool isSeen = at >= -padding && at <= width + padding && tile.parent == ElementsParent;
            if (tile.sceneObject.activeSelf != isSeen)
                tile.sceneObject.SetActive(isSeen);
        }
    }
}
