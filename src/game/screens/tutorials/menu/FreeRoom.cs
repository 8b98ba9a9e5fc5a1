namespace Grimsquad.Screens;

/// <summary>
/// Finds room for a lesson's text and hand on a screen, where they cover no texts and icons. All areas are in canvas units.
/// </summary>
internal sealed class FreeRoom
{
    private const float Margin = 24, Step = 20;

    /// <summary>The width of the menu's sections at the left.</summary>
    private const float Sections = 184;

    /// <summary>How much worse it is to cover what the lesson speaks of than something else on the screen.</summary>
    private const float SubjectWeight = 20;

    /// <summary>The same for pictures. They are so large that any text counts more.</summary>
    private const float PictureWeight = 0.005f;

    /// <summary>How many units of distance a unit of covered area is worth.</summary>
    private const float AreaWeight = 10;

    /// <summary>Another place has to be better by this before something moves there.</summary>
    private const float LeastImprovement = 200;

    private readonly List<Rect> _signs = [], _pictures = [], _subjects = [];
    private readonly List<NavigationDot> _dots = [];
    private Vector2 _window;

    /// <summary>Looks at what a screen shows now.</summary>
    public void Measure(SceneObject screen, float scale)
    {
        _window = new Vector2(Screen.width, Screen.height) / scale;
        _subjects.Clear();
        _pictures.Clear();
        _signs.Clear();
        Interface.FindSigns(screen, _signs);
        _dots.Clear();
        screen.GetAllInChildren(_dots); // the marks of the zones, for example, which are neither texts nor icons
        foreach (var dot in _dots)
            _signs.Add(dot.CircleIcon.rectTransform.screenRect);
        foreach (ref var sign in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_signs))
            sign = ToUnits(sign, scale);
    }

    /// <summary>Converts an area from pixels to canvas units.</summary>
    public static Rect ToUnits(Rect area, float scale) =>
        new(area.x / scale, area.y / scale, area.width / scale, area.height / scale);

    /// <summary>Keeps an area free: a control, what the text is about, or a part of the lesson that already has its place.</summary>
    public void Reserve(Rect area) => _subjects.Add(area);

    /// <summary>Adds a picture that is only covered if texts and icons would be otherwise.</summary>
    public void Avoid(Rect picture) => _pictures.Add(picture);

    /// <summary>
    /// Returns how bad a place is, from 0, because of what it would cover: the screen's texts, icons and pictures, and what is reserved.
    /// </summary>
    public float CostOf(Rect place, float gap = 0)
    {
        var around = place.Grow(gap);
        float covered = 0;
        foreach (var sign in _signs)
            covered += Area(around.And(sign));
        foreach (var picture in _pictures)
            covered += PictureWeight * Area(around.And(picture));
        foreach (var subject in _subjects)
            covered += SubjectWeight * Area(around.And(subject));
        return AreaWeight * covered;
    }

    /// <summary>Finds the best place near a control for something that may have one of several sizes.</summary>
    /// <param name="sizes">The preferred size comes first.</param>
    /// <param name="now">Where it is now; an empty area if it has no place yet.</param>
    public Rect Find(ReadOnlySpan<Vector2> sizes, Rect near, float gap, Rect now)
    {
        var best = now;
        float least = float.MaxValue;
        for (int i = 0; i < sizes.Length; i++)
        {
            var size = sizes[i];
            if (now.size == size)
                Try(now, -LeastImprovement);
            for (float y = Margin; y + size.Y <= _window.Y - Margin; y += Step)
            {
                for (float x = Sections; x + size.X <= _window.X - Margin; x += Step)
                    Try(new Rect(x, y, size.X, size.Y), i * Step);
            }
        }
        return best;

        void Try(Rect place, float cost)
        {
            cost += Distance(place, near);
            if (cost >= least || (cost += CostOf(place, gap)) >= least)
                return;
            (least, best) = (cost, place);
        }
    }

    /// <summary>The gap between two areas, and a little for being out of line.</summary>
    private static float Distance(Rect a, Rect b)
    {
        var middles = Vector2.Abs(a.center - b.center);
        return Vector2.Max(Vector2.Zero, middles - (a.size + b.size) / 2).Length() + Math.Min(middles.X, middles.Y) * 0.3f;
    }

    private static float Area(Rect rect) => rect.width * rect.height;
}
