using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>A row of elements, of which the chosen one is in front. A drag chooses the next one, a click any.</summary>
[ExternalOnly]
public sealed class HorizontalBrowser : Component, IDragHandler
{
    private const float MostPull = 100;

    public RectTransform ContentPanel = null!;

    /// <summary>Index of the element that is in front at first.</summary>
    public int first;

    /// <summary>Called with the index and tag of the chosen element.</summary>
    public Action<int, string>? OnActivateElement;

    private readonly List<IBrowsableElement> BrowsableElements = [];
    private Vector2 startPosition;
    private float drag;

    /// <summary>True until the end of a drag that has already chosen an element.</summary>
    private bool suspendDrag;

    /// <summary>True while an element is being chosen, so that callbacks can't choose another.</summary>
    private bool semaphore;

    public IBrowsableElement? ActiveElement { get; private set; }

    public void SetBrowsableElements(IReadOnlyList<IBrowsableElement> elements)
    {
        Clear();
        BrowsableElements.AddRange(elements);
        foreach (var element in elements)
        {
            var item = ((Component)element).sceneObject;
            if (item.Get<Button>() == null)
                item.Add<Button>().onClick.Bind(() => OnElementTap(element));
        }
        if (elements.Count > 0)
            ActivateElement(elements[first]);
    }

    public void ActivateElement(IBrowsableElement? element)
    {
        if (semaphore || !sceneObject.activeInHierarchy || element is not { IsBrowsable: true })
            return;
        semaphore = true;
        foreach (var other in BrowsableElements)
        {
            if (other != element)
                other.SetActive(false);
        }
        ActiveElement = element;
        element.SetActive(true);
        OnActivateElement?.Invoke(BrowsableElements.IndexOf(element), element.CustomTag);
        semaphore = false;
    }

    public void Clear()
    {
        BrowsableElements.Clear();
        ActiveElement = null;
    }

    /// <summary>Moves on by one element for each drag.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        int index = BrowsableElements.IndexOf(ActiveElement!);
        if (suspendDrag || index < 0)
            return;
        suspendDrag = true;
        int step = -Math.Sign(pointer.delta.X), next = index + step;
        while (step != 0 && next >= 0 && next < BrowsableElements.Count && !BrowsableElements[next].IsBrowsable)
            next += step;
        if (step != 0 && next >= 0 && next < BrowsableElements.Count)
            ActivateElement(BrowsableElements[next]);
        drag = Math.Clamp(pointer.delta.X * 10, -MostPull, MostPull);
    }

    public void OnEndDrag(PointerEvent pointer) => suspendDrag = false;

    protected override void Start()
    {
        startPosition = ContentPanel.anchoredPosition;
        if (ActiveElement == null && BrowsableElements.Count > 0)
            ActivateElement(BrowsableElements[first]); // it may have been filled while inactive
    }

    protected override void Update()
    {
        var to = startPosition;
        if (ActiveElement is Component { transform: RectTransform active })
            to -= active.anchoredPosition - ((RectTransform)((Component)BrowsableElements[first]).transform).anchoredPosition;
        to.X += Motion.isReduced ? 0 : drag;
        drag *= 1 - Math.Min(1, 10 * Time.realDelta);
        ContentPanel.anchoredPosition = Vector2.Lerp(ContentPanel.anchoredPosition, to, Math.Clamp(Time.realDelta, 0, 0.1f) * 5);
    }

    private void OnElementTap(IBrowsableElement element)
    {
        if (element == ActiveElement)
            return;
        ActivateElement(element);
        if (element.IsBrowsable)
            AudioManager.Instance?.playSound(SoundIds.SOUND_BUTTONS);
    }
}
