namespace Grimsquad.Platform;

/// <summary>A line of text that the player can edit. Its <see cref="InputLine"/> displays it.</summary>
public class InputField : Selectable, IClickHandler, IDragHandler
{
    /// <summary>How each key repeats.</summary>
    private static readonly KeyRepeat Usual = new(delay: 0.4f, interval: 0.035f);

    public readonly Signal<string> onChanged = new();

    /// <summary>Raised when editing ends: by Enter, Escape, Tab or a click on another control or screen.</summary>
    public readonly Signal<string> onEndEdit = new();

    public InputLine line = null!;

    /// <summary>The maximum number of characters; 0 for no limit.</summary>
    public int characterLimit;

    private KeyRepeat _left = Usual, _right = Usual, _backspace = Usual, _delete = Usual;
    private string _text = "", _before = "";
    private float _pressedAt = float.NegativeInfinity, _begunAt;

    public string text
    {
        get => _text;
        set
        {
            if (value == _text)
                return;
            _text = value;
            caret = Math.Min(caret, value.Length);
            mark = Math.Min(mark, value.Length);
            onChanged.Invoke(value);
        }
    }

    public bool isEditing { get; private set; }

    /// <summary>The positions of the caret and of the other end of the selection. Position n is before character n.</summary>
    public int caret { get; private set; }

    /// <inheritdoc cref="caret"/>
    public int mark { get; private set; }

    /// <summary>The real time at which the caret last moved. It doesn't blink shortly after that.</summary>
    public float movedAt { get; private set; }

    private (int from, int to) selection => (Math.Min(caret, mark), Math.Max(caret, mark));

    public void BeginEdit()
    {
        if (isEditing || !isUsable)
            return;
        Focus.Set(this);
        isEditing = true;
        (_before, _begunAt) = (_text, Time.realNow);
        Move(_text.Length, false);
        mark = 0;
    }

    /// <summary>Ends editing. The back key restores the text from before, also if it closes the field's window.</summary>
    public void EndEdit()
    {
        if (!isEditing)
            return;
        isEditing = false;
        if (Interface.isBackPressed)
            text = _before;
        mark = caret;
        onEndEdit.Invoke(_text);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!isUsable)
            return;
        bool isSecond = isEditing && Time.realNow - _pressedAt < 0.35f;
        _pressedAt = Time.realNow;
        BeginEdit();
        Move(line.IndexAt(pointer.position), IsHeld(Key.LeftShift) || IsHeld(Key.RightShift));
        if (isSecond)
            (mark, caret) = (WordEdge(caret, -1), WordEdge(caret, 1));
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (isEditing)
            Move(line.IndexAt(pointer.position), true);
    }

    public void OnPointerClick(PointerEvent pointer) => BeginEdit();

    protected internal override void OnDisable()
    {
        base.OnDisable();
        EndEdit();
    }

    protected internal override void Update()
    {
        if (!isEditing)
            return;
        bool isWord = IsHeld(Key.LeftControl) || IsHeld(Key.RightControl) || IsHeld(Key.LeftSuper) || IsHeld(Key.RightSuper);
        bool isSelecting = IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);
        if (isWord)
            RunCommand();
        else
            WriteTyped();

        if (_left.Step(Key.Left))
            Move(!isSelecting && caret != mark ? selection.from : isWord ? WordEdge(caret, -1) : Beside(caret, -1), isSelecting);
        if (_right.Step(Key.Right))
            Move(!isSelecting && caret != mark ? selection.to : isWord ? WordEdge(caret, 1) : Beside(caret, 1), isSelecting);
        if (Input.WasPressed(Key.Home) || Input.WasPressed(Key.Up))
            Move(0, isSelecting);
        if (Input.WasPressed(Key.End) || Input.WasPressed(Key.Down))
            Move(_text.Length, isSelecting);
        if (_backspace.Step(Key.Backspace))
            Erase(isWord ? WordEdge(caret, -1) : Beside(caret, -1));
        if (_delete.Step(Key.Delete))
            Erase(isWord ? WordEdge(caret, 1) : Beside(caret, 1));

        // An Enter that opened the field's popup must not end the editing.
        bool isEnter = Time.realNow > _begunAt && (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter));
        if (isEnter || Interface.isBackPressed)
            EndEdit();
    }

    private void WriteTyped()
    {
        // The letter whose key opened the field isn't entered.
        if (Input.typed.Count == 0 || Time.realNow <= _begunAt)
            return;
        Span<char> typed = stackalloc char[Math.Min(Input.typed.Count, 256)];
        int count = 0;
        for (int i = 0; i < typed.Length; i++)
        {
            if (!char.IsControl(Input.typed[i]))
                typed[count++] = Input.typed[i];
        }
        if (count > 0)
            Write(typed[..count]);
    }

    private void RunCommand()
    {
        var (from, to) = selection;
        if (Input.WasPressed(Key.A))
            (mark, caret) = (0, _text.Length);
        if ((Input.WasPressed(Key.C) || Input.WasPressed(Key.X)) && from < to)
            Clipboard.text = _text[from..to];
        if (Input.WasPressed(Key.X) && from < to)
            Write("");
        if (Input.WasPressed(Key.V))
            Write(string.Concat(Clipboard.text.Where(static character => !char.IsControl(character))));
    }

    /// <summary>Replaces the selection with as many characters as the limit allows.</summary>
    private void Write(ReadOnlySpan<char> characters)
    {
        var (from, to) = selection;
        if (characterLimit > 0)
        {
            int room = Math.Clamp(characterLimit - (_text.Length - (to - from)), 0, characters.Length);
            if (room > 0 && room < characters.Length && char.IsHighSurrogate(characters[room - 1]))
                room--;
            characters = characters[..room];
        }
        caret = mark = from; // set before listeners are notified
        var written = string.Concat(_text.AsSpan(0, from), characters, _text.AsSpan(to));
        int end = from + characters.Length;
        text = written;
        Move(end, false);
    }

    private void Erase(int until)
    {
        if (caret == mark)
            mark = until;
        if (caret != mark)
            Write("");
    }

    protected void Move(int to, bool isSelecting)
    {
        caret = Math.Clamp(to, 0, _text.Length);
        if (!isSelecting)
            mark = caret;
        movedAt = Time.realNow;
    }

    /// <summary>Whether a key is down, or was pressed and released within this frame.</summary>
    private static bool IsHeld(Key key) => Input.IsDown(key) || Input.WasPressed(key);

    private int Beside(int index, int way)
    {
        int next = Math.Clamp(index + way, 0, _text.Length);
        return next > 0 && next < _text.Length && char.IsLowSurrogate(_text[next]) && char.IsHighSurrogate(_text[next - 1])
            ? next + way
            : next;
    }

    private int WordEdge(int index, int way)
    {
        int at = way > 0 ? index : index - 1;
        while (at >= 0 && at < _text.Length && char.IsWhiteSpace(_text[at]))
            at += way;
        while (at >= 0 && at < _text.Length && !char.IsWhiteSpace(_text[at]))
            at += way;
        return way > 0 ? at : at + 1;
    }
}
