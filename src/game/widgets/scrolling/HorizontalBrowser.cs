using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>A row of elements, of which the chosen one is in front. A drag chooses the next one, a click any.</summary>
public sealed class HorizontalBrowser : Component, IDragHandler
{
    private const float MostPull = 100;

    public RectTransform ContentPanel = null!;

    /// <summary>Called with the index and tag of the chosen element.</summary>
    public Action<int, string>? OnActivateElement;

    private readonly List<IBrowsableElement> _elements = [];
    private Vector2 _startPosition;
    private float _pull;

    /// <summary>True until the end of a drag that has already chosen an element.</summary>
    private bool _hasDragChosen;

    /// <summary>True while an element is being chosen, so that callbacks can't choose another.</summary>
    private bool _isChoosing;

    public IBrowsableElement? ActiveElement { get; private set; }

    public void SetBrowsableElements(IReadOnlyList<IBrowsableElement> elements)
    {
        Clear();
        _elements.AddRange(elements);
        foreach (var element in elements)
        {
            var item = ((Component)element).sceneObject;
            if (item.Get<Button>() == null)
                item.Add<Button>().onClick.Bind(() => OnElementTap(element));
        }
        if (elements.Count > 0)
            ActivateElement(elements[0]);
    }

    public void ActivateElement(IBrowsableElement? element)
    {
        if (_isChoosing || !sceneObject.activeInHierarchy || element is not { IsBrowsable: true })
            return;
        _isChoosing = true;
        foreach (var other in _elements)
        {
            if (other != element)
                other.SetActive(false);
        }
        ActiveElement = element;
        element.SetActive(true);
        OnActivateElement?.Invoke(_elements.IndexOf(element), element.CustomTag);
        _isChoosing = false;
    }

    public void Clear()
    {
        _elements.Clear();
        ActiveElement = null;
    }

    /// <summary>Moves on by one element for each drag.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        int index = _elements.IndexOf(ActiveElement!);
        if (_hasDragChosen || index < 0)
            return;
        _hasDragChosen = true;
        int step = -Math.Sign(pointer.delta.X), next = index + step;
        while (step != 0 && next >= 0 && next < _elements.Count && !_elements[next].IsBrowsable)
            next += step;
        if (step != 0 && next >= 0 && next < _elements.Count)
            ActivateElement(_elements[next]);
        _pull = Math.Clamp(pointer.delta.X * 10, -MostPull, MostPull);
    }

    public void OnEndDrag(PointerEvent pointer) => _hasDragChosen = false;

    protected override void Start()
    {
        _startPosition = ContentPanel.anchoredPosition;
        if (ActiveElement == null && _elements.Count > 0)
            ActivateElement(_elements[0]); // it may have been filled while inactive
    }

    protected override void Update()
    {
        var to = _startPosition;
        if (ActiveElement is Component { transform: RectTransform active })
            to -= active.anchoredPosition - ((RectTransform)((Component)_elements[0]).transform).anchoredPosition;
        to.X += Motion.isReduced ? 0 : _pull;
        _pull *= 1 - Math.Min(1, 10 * Time.realDelta);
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
