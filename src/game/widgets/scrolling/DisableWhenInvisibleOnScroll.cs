namespace Grimsquad.Widgets;

/// <summary>Places its children in a row, and switches off those that are scrolled far out of view.</summary>
public sealed class DisableWhenInvisibleOnScroll : Component
{
    /// <summary>Space before the first child.</summary>
    public const float Margin = 20;

    public RectTransform Viewport = null!, ScrollContent = null!;
    public List<RectTransform> ElementsToDisable = [];

    /// <summary>Elements with another parent are hidden.</summary>
    public Transform ElementsParent = null!;
    public float gap = Margin;

    /// <summary>Distance out of view up to which elements stay on, so that keys and gamepad can reach them.</summary>
    public float reserve = 50;

    private int _laidOut = -1;

    /// <summary>Places all children, and sets the content's width.</summary>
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

    /// <summary>Switches off elements that are far out of view, and the others on.</summary>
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
