using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The mission map with one page per chapter. Three pages are reused for any number of chapters: the middle one is shown, and a page that
/// leaves the screen comes back on the other side with another chapter. The player drags it, turns the wheel or uses the arrows.
/// </summary>
public sealed class ChaptersScrollView : Element, IDragHandler, IScrollHandler
{
    /// <summary>Pixels per frame from which a drag counts as a flick.</summary>
    private const float Flick = 3;

    private const float ScrollSeconds = 0.25f;

    /// <summary>Space between the screen's left edge and the pages.</summary>
    public const float Left = 32;

    public event Action<int>? ChapterChanged, ChapterGoingToChange;
    public event Action<Mission, int>? PlanetSelected;
    public event Action<string>? UnavailablePlanetSelected;

    /// <summary>Pages of the previous, the shown and the next chapter.</summary>
    private readonly ChapterMapUIHandler[] _maps = new ChapterMapUIHandler[3];
    private RectTransform ScrollContent = null!;
    private Swipe _swipe;
    private bool _isDragged, _isSnapping;
    private int scrollDirection;
    private float _step;

    public int currentChapter { get; private set; }

    /// <summary>Whether paging is locked, since the tutorial may point at an island.</summary>
    private static bool isHeld => MenuTutorial.isRunning;

    private GalaxyCampaign campaign => GameData.Instance.getCampaign();

    /// <summary>Whether there is a page in that direction.</summary>
    public bool CanScroll(int direction) => currentChapter + direction >= 1 && currentChapter + direction <= campaign.GetChaptersAmount();

    /// <summary>Moves by one page, unless the map is moving already.</summary>
    public void StartScroll(int direction)
    {
        if (!_isSnapping && !_isDragged && CanScroll(direction))
            Snap(direction);
    }

    public void ForceSetCurrentChapter(int chapter)
    {
        Tweens.Kill(this);
        (currentChapter, _isSnapping) = (chapter, false);
        ScrollContent.anchoredPosition = default;
        foreach (int slot in (ReadOnlySpan<int>)[1, 2, 0]) // the visible page first
            _maps[slot].SetChapter(chapter + slot - 1);
        PlacePages();
        ChapterChanged?.Invoke(chapter);
    }

    /// <summary>Redraws the pages after the player's progress has changed.</summary>
    public void RefreshChapters()
    {
        foreach (var map in _maps)
            map.RefreshChapter();
        ChapterChanged?.Invoke(currentChapter);
    }

    /// <summary>Finds a mission's island; null if its chapter isn't on one of the three pages.</summary>
    public PlanetUIHandler? FindMission(int planetNumber)
    {
        int chapter = campaign.GetMissionChapterNumber(planetNumber), slot = chapter - currentChapter + 1;
        return slot is >= 0 and <= 2
            ? _maps[slot].GetPlanetHandler(planetNumber - campaign.GetChapterFirstPlanetNumber(chapter) + 1)
            : null;
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        _isDragged = !_isSnapping && !isHeld;
        _swipe.Begin(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        _swipe.Follow(pointer);
        if (_isDragged)
            ScrollContent.anchoredPosition = new Vector2(_swipe.WayOf(pointer) / canvas!.scale, 0);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!_isDragged)
            return;
        _isDragged = false;
        int direction = _swipe.End(pointer, Screen.width * 0.5f, Flick, CanScroll(-1));
        Snap(CanScroll(direction) ? direction : 0);
    }

    public void OnScroll(PointerEvent pointer)
    {
        if (!isHeld)
            StartScroll(pointer.scroll.Y - pointer.scroll.X > 0 ? -1 : 1);
    }

    protected override void Awake()
    {
        sceneObject.Add<TouchArea>();
        ScrollContent = (RectTransform)sceneObject.AddRect("ScrollContent", Place.Fill()).transform;
        for (int i = 0; i < _maps.Length; i++)
        {
            var map = ScrollContent.sceneObject.AddRect<ChapterMapUIHandler>("ChapterMap", Place.Fill());
            map.PlanetSelected += (mission, number) => PlanetSelected?.Invoke(mission, number);
            map.UnavailablePlanetSelected += why => UnavailablePlanetSelected?.Invoke(why);
            _maps[i] = map;
        }
    }

    protected override void Update()
    {
        // A resized window needs new page positions.
        if (_step != ChapterMapUIHandler.StepFor(rectTransform.size.X) && currentChapter > 0)
            ForceSetCurrentChapter(currentChapter);
        Fade();
    }

    protected override void OnDisable()
    {
        if (_isSnapping)
            ForceSetCurrentChapter(currentChapter + scrollDirection);
        _isDragged = false;
    }

    private void Snap(int direction)
    {
        (scrollDirection, _isSnapping) = (direction, true);
        ChapterGoingToChange?.Invoke(currentChapter + direction);
        Tween.Float(ScrollContent.anchoredPosition.X, -direction * _step, Motion.isReduced ? 0 : ScrollSeconds,
            x => ScrollContent.anchoredPosition = new Vector2(x, 0))
            .SetEase(Ease.OutCubic).SetTarget(this).InRealTime().OnComplete(EndSnap);
    }

    private void EndSnap()
    {
        _isSnapping = false;
        currentChapter += scrollDirection;
        ScrollContent.anchoredPosition = default;
        if (scrollDirection == 0)
            return;
        // The page that left the screen comes back on the other side.
        if (scrollDirection > 0)
            (_maps[0], _maps[1], _maps[2]) = (_maps[1], _maps[2], _maps[0]);
        else
            (_maps[0], _maps[1], _maps[2]) = (_maps[2], _maps[0], _maps[1]);
        _maps[1 + scrollDirection].SetChapter(currentChapter + scrollDirection);
        PlacePages();
        ChapterChanged?.Invoke(currentChapter);
    }

    private void PlacePages()
    {
        _step = ChapterMapUIHandler.StepFor(rectTransform.size.X);
        for (int i = 0; i < _maps.Length; i++)
        {
            ((RectTransform)_maps[i].transform).anchoredPosition = new Vector2((i - 1) * _step, 0);
            _maps[i].transform.SetAsLastSibling(); // the next page's notice covers this page's last island
        }
        Fade();
    }

    private void Fade()
    {
        for (int i = 0; i < _maps.Length; i++)
            _maps[i].SetDistance(i - 1 + ScrollContent.anchoredPosition.X / _step);
    }
}
