namespace Grimsquad.Platform;

/// <summary>
/// The control that keys and gamepad act on. Arrow keys, the gamepad's D-pad and its left stick move the focus to the nearest control, Tab
/// to the next one unless Tab is a shortcut there. Controls under a popup can't be reached; when the popup closes, the focus returns to its
/// previous control.
/// </summary>
public static class Focus
{
    /// <summary>Keeps the focus inside a scroll view as long as it has another control in that direction.</summary>
    private const float CostOfLeaving = 10_000;

    /// <summary>Prefers visible controls to those that need scrolling and aren't straight ahead.</summary>
    private const float CostOfScrolling = 5_000;

    /// <summary>A control that had the focus, with its scroll view and its position on the screen.</summary>
    private readonly record struct Stop(Selectable control, ScrollView? view, Vector2 place)
    {
        public static Stop Of(Selectable control) =>
            new(control, control.sceneObject.GetInParents<ScrollView>(), control.rectTransform.screenRect.center);
    }

    private static readonly List<Selectable> Candidates = [], InTurn = [];

    /// <summary>Controls that lost the focus because they were covered or removed; the latest is last.</summary>
    private static readonly List<Stop> LostStops = [];

    private static KeyRepeat _stepRepeat = new(0.4f, 0.12f), _tabRepeat = new(0.4f, 0.12f);
    private static Vector2 _lastStick;
    private static Stop _last;

    public static Selectable? current { get; private set; }

    /// <summary>Whether the player uses keys or gamepad, so that the focus must be visible.</summary>
    public static bool isShown { get; private set; }

    /// <summary>
    /// Whether a key now presses another control, such as the focused one, and not the given one. That one then doesn't show the key.
    /// </summary>
    public static bool Diverts(Key key, PadButton? padButton, Selectable? control) => control != null && (Shortcut.IsTaken(key, control)
        || isShown && control != current && current.IsAlive() && current is IClickHandler && !Interface.isTyping
        && (Input.lastDevice == InputDevice.Gamepad ? padButton == PadButton.South : key is Key.Enter or Key.PadEnter or Key.Space));

    /// <summary>Gives a control the focus and scrolls it into view. Null resets the focus.</summary>
    public static void Set(Selectable? control)
    {
        if (control == null)
        {
            LostStops.Clear();
            _last = default;
        }
        Change(control);
    }

    /// <param name="interrupts">Whether the control is scrolled into view even if its view is just scrolling somewhere.</param>
    private static void Change(Selectable? control, bool interrupts = true)
    {
        if (current == control)
            return;
        if (current.IsAlive() && current is InputField field)
            field.EndEdit();
        current = control;
        if (control?.sceneObject.GetInParents<ScrollView>() is { } view && (interrupts || !view.isGliding))
            view.Reveal(control.rectTransform);
    }

    /// <summary>The controls that can't be reached from the first one with keys or gamepad.</summary>
    public static IReadOnlyList<Selectable> FindUnreachable()
    {
        FindCandidates();
        List<Selectable> reached = [.. Candidates.Take(1)];
        for (int i = 0; i < reached.Count; i++)
        {
            foreach (var direction in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
            {
                // What is scrolled out of sight comes into view on the way, and the way goes on behind it.
                foreach (bool passesHidden in (ReadOnlySpan<bool>)[false, true])
                {
                    if (Nearest(reached[i], direction, passesHidden) is { } next && !reached.Contains(next))
                        reached.Add(next);
                }
            }
        }
        return [.. Candidates.Except(reached)];
    }

    /// <summary>Gives the focus to the pressed control. A press beside a field that is being edited, on the same canvas, doesn't end that.</summary>
    internal static void SetByPointer(SceneObject? pressed)
    {
        isShown = false;
        var control = pressed?.GetInParents<Selectable>();
        if (control == null && pressed != null && current.IsAlive() && current is InputField { isEditing: true }
            && pressed.GetInParents<Canvas>() == current.sceneObject.GetInParents<Canvas>())
            return;
        Set(control);
    }

    internal static void Step()
    {
        if (Input.lastDevice == InputDevice.Mouse && Input.pointerDelta != default)
            isShown = false;
        if (Interface.isHeld || Interface.awaited != null || Interface.isTyping && !Input.WasPressed(Key.Tab))
            return;
        if (isShown)
            KeepReachable();

        var direction = ReadStep();
        int way = Input.IsDown(Key.LeftShift) || Input.IsDown(Key.RightShift) ? -1 : 1;
        int turn = _tabRepeat.Step(Key.Tab) ? way : 0;
        if (Input.WasPressed(Key.Tab) && !Interface.isTyping && Shortcut.Step())
            return; // where Tab switches pages, only the arrow keys move the focus
        if ((direction != default || turn != 0) && Move(direction, turn))
        {
            Shortcut.EndHabit();
            return;
        }
        bool isConfirmed = Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter) || Input.WasPressed(Key.Space)
            || Input.WasPressed(PadButton.South);
        if (isConfirmed && isShown && current.IsAlive() && current is IClickHandler)
            Shortcut.Enter(current.sceneObject);
        else if (!Shortcut.Step() && !isShown && Input.lastDevice == InputDevice.Gamepad && Input.anyPressed)
            Move(default, 0);
    }

    internal static void Clear()
    {
        current = null;
        _last = default;
        isShown = false;
        _lastStick = default;
        LostStops.Clear();
        Candidates.Clear();
    }

    /// <summary>Moves the focus. Returns false if there is no control to move to, so that the key can have another effect.</summary>
    private static bool Move(Vector2 direction, int turn)
    {
        FindCandidates();
        if (Candidates.Count == 0)
            return false;
        bool wasShown = isShown;
        isShown = true;
        if (!IsReachable(current))
            Set(FirstCandidate());
        else if (!wasShown && !Interface.isTyping)
            return true; // the first step only makes the focus visible
        else if (turn != 0)
            Set(Candidates[(Candidates.IndexOf(current!) + turn + Candidates.Count) % Candidates.Count]);
        else if (!current!.TakesStep(direction) && Nearest(current!, direction) is { } next)
            Set(next);
        return true;
    }

    /// <summary>Finds a new control for the focus when its control was removed or covered.</summary>
    private static void KeepReachable()
    {
        if (IsReachable(current))
        {
            _last = Stop.Of(current!);
            return;
        }
        if (current.IsAlive())
            LostStops.Add(Stop.Of(current));
        else if (_last.view.IsAlive())
            LostStops.Add(_last);
        _last = default;
        LostStops.RemoveAll(static stop => !stop.control.IsAlive() && !stop.view.IsAlive());
        if (LostStops.Count > 8)
            LostStops.RemoveAt(0);
        FindCandidates();
        for (int i = LostStops.Count - 1; i >= 0; i--)
        {
            if ((IsReachable(LostStops[i].control) ? LostStops[i].control : FindBeside(LostStops[i])) is not { } next)
                continue;
            LostStops.RemoveRange(i, LostStops.Count - i);
            Change(next, interrupts: false);
            return;
        }
        Change(FirstCandidate());
    }

    /// <summary>In a scroll view, the focus stays near a control that was removed, for example after a purchase.</summary>
    private static Selectable? FindBeside(Stop stop) => !stop.view.IsAlive() ? null
        : Candidates.Where(control => control.sceneObject.GetInParents<ScrollView>() == stop.view && Interface.IsInSight(control))
            .MinBy(control => Vector2.DistanceSquared(control.rectTransform.screenRect.center, stop.place));

    /// <summary>
    /// The first focus on a new screen. If possible it is the control that Enter triggers anyway, so that showing the focus doesn't change
    /// what Enter does.
    /// </summary>
    private static Selectable? FirstCandidate() => Candidates.Find(static control => control.isStart)
        ?? Candidates.FindLast(static control => !control.isNoStart && Shortcut.Has(control, Key.Enter))
        ?? Candidates.Find(static control => !control.isNoStart && Interface.IsInSight(control))
            ?? Candidates.Find(static control => !control.isNoStart);

    private static bool IsReachable(Selectable? control) =>
        control.IsAlive() && control.takesFocus && control.isUsable && !Interface.IsCovered(control);

    private static void FindCandidates()
    {
        Candidates.Clear();
        foreach (var canvas in Interface.Canvases)
        {
            if (canvas.isRoot && canvas.takesFocus)
                canvas.sceneObject.GetAllInChildren(Candidates);
        }
        Candidates.RemoveAll(static control => !IsReachable(control));
        InTurn.Clear();
        foreach (var control in Candidates)
        {
            if (control.turn > 0)
                InTurn.Add(control);
        }
        if (InTurn.Count < 2)
            return;
        InTurn.Sort(static (one, other) => one.turn.CompareTo(other.turn));
        for (int i = 0, next = 0; i < Candidates.Count; i++)
        {
            if (Candidates[i].turn > 0)
                Candidates[i] = InTurn[next++];
        }
    }

    private static Selectable? Nearest(Selectable from, Vector2 direction, bool passesHidden = false)
    {
        var own = PlaceOf(from);
        Selectable? best = null;
        float least = float.PositiveInfinity;
        var view = from.sceneObject.GetInParents<ScrollView>();
        foreach (var candidate in Candidates)
        {
            if (candidate == from || passesHidden && !Interface.IsInSight(candidate))
                continue;
            var rect = PlaceOf(candidate);
            var way = rect.center - own.center;
            var gap = Vector2.Max(Vector2.Abs(way) - (rect.size + own.size) / 2, Vector2.Zero);
            bool isSideways = direction.X != 0;
            float ahead = isSideways ? way.X * direction.X : way.Y * direction.Y;
            float aheadGap = isSideways ? gap.X : gap.Y, besideGap = isSideways ? gap.Y : gap.X;
            float beside = MathF.Abs(isSideways ? way.Y : way.X);
            if (ahead <= 1 || aheadGap <= 0 && besideGap > 0)
                continue;
            float cost = aheadGap + besideGap * 3 + ahead * 0.1f + beside * 0.2f;
            if (view != null && candidate.sceneObject.GetInParents<ScrollView>() != view)
                cost += CostOfLeaving;
            if (besideGap > 0 && !Interface.IsInSight(candidate))
                cost += CostOfScrolling;
            if (cost < least)
                (least, best) = (cost, candidate);
        }
        return best;
    }

    private static Rect PlaceOf(Selectable control)
    {
        var rect = control.rectTransform.screenRect;
        return control.focusShare == 1 ? rect : Rect.Around(rect.center, rect.size * control.focusShare);
    }

    /// <summary>Reads one step to the left, right, up or down, or none.</summary>
    private static Vector2 ReadStep()
    {
        var stick = Input.leftStick;
        stick = MathF.Abs(stick.X) > MathF.Abs(stick.Y) ? new Vector2(MathF.Round(stick.X), 0) : new Vector2(0, MathF.Round(stick.Y));
        bool isNewStick = stick != default && stick != _lastStick;
        _lastStick = stick;

        float x = Axis(Key.Right, PadButton.Right) - Axis(Key.Left, PadButton.Left),
            y = Axis(Key.Up, PadButton.Up) - Axis(Key.Down, PadButton.Down);
        var held = stick != default ? stick : x != 0 ? new Vector2(x, 0) : new Vector2(0, y);
        bool isNew = isNewStick || IsNew(Key.Right, PadButton.Right) || IsNew(Key.Left, PadButton.Left) || IsNew(Key.Up, PadButton.Up)
            || IsNew(Key.Down, PadButton.Down);
        return _stepRepeat.Step(held != default, isNew) ? held : default;
    }

    private static float Axis(Key key, PadButton button) => Input.IsDown(key) || Input.IsDown(button) || IsNew(key, button) ? 1 : 0;

    private static bool IsNew(Key key, PadButton button) => Input.WasPressed(key) || Input.WasPressed(button);
}
