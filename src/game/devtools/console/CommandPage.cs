/*
 * Lets a developer find, complete and run console commands by typing. Each change of the command
 * line starts again at the first match and calls Refresh, which fills _found, clamps _chosen, and
 * redraws the rows, the manual and the hint from those two. The field calls back into Run,
 * Complete and Choose, and a click on a row ends in Run or Complete as well. Whatever changes
 * _found or _chosen must go through Refresh, or the rows and the manual show different commands.
 */
using System.Text;

namespace Grimsquad.Devtools;

/// <summary>The command line, its matches, and the manual of the selected command.</summary>
internal sealed class CommandPage : Component
{
    private const float ListWidth = 560, ManualLeft = 572, Top = 72;

    private static readonly Lettering Code = new(21, FontWeight.SemiBold), Typing = new(26, FontWeight.SemiBold);

    public KxConsole console = null!;

    private readonly List<Command> _found = [];
    private readonly List<string> _history = [];
    private CommandField _line = null!;
    private RowList _list = null!;
    private Text _hint = null!, _title = null!, _about = null!, _names = null!, _values = null!;
    private SceneObject _warning = null!;
    /// <summary>
    /// _chosen is an index into _found. _historyIndex runs from 0 to _history.Count, where Count
    /// means that no old line is recalled.
    /// </summary>
    private int _chosen, _historyIndex;

    /// <summary>
    /// Null only if nothing matches, as Refresh keeps _chosen within the matches.
    /// </summary>
    private Command? chosen => _chosen < _found.Count ? _found[_chosen] : null;

    /// <summary>Updates matches and manual, as a command may have changed the values that they show.</summary>
    public void Refresh()
    {
        CommandFinder.Find(_line.text, _found);
        // The inner Max keeps the upper bound at 0 for an empty list, since Math.Clamp throws if
        // the maximum is below the minimum. The rows compare their index with _chosen, so this
        // comes before Fill.
        _chosen = Math.Clamp(_chosen, 0, Math.Max(0, _found.Count - 1));
        _list.Fill(_found.Count);
        _list.Reveal(_chosen);
        ShowManual();
        ShowHint();
    }

    public void TakeKeys() => _line.TakeKeys();

    public void Clear()
    {
        // Past the end of the history, so that the next Up recalls the latest line.
        _historyIndex = _history.Count;
        _line.Write("");
    }

    protected override void Awake()
    {
        // The line comes first because the rows and Refresh read its text. Refresh comes last
        // because it writes to all the parts laid here.
        LayLine();
        _list = sceneObject.AddRows(Place.TopLeft(0, Top, ListWidth, 288), 54, LayFound, gap: 4);
        LayManual(sceneObject.AddBox(Place.Fill(ManualLeft, Top, 0, 0), Look.Tile).sceneObject);
        Refresh();
    }

    private void LayLine()
    {
        _line = sceneObject.AddRect<CommandField>("Line", Place.AlongTop(0, 60));
        var line = _line.sceneObject;
        line.Add<Image>(static ground => (ground.color, ground.radius) = (Look.Well, 10));
        line.AddBox(Place.Fill(), Look.Bone, 10).outline = 2;
        line.AddIcon(Icons.Right.line, Place.Left(12, 0, 34, 34), Look.Lamp);
        _line.line = line.AddRect<InputLine>("Typed", Place.Fill(52, 0, 470, 0), typed =>
            (typed.field, typed.size, typed.weight, typed.color, typed.selectionColor) =
                (_line, Typing.size, Typing.weight, Look.Bone, Look.Sky.WithAlpha(0.45f)));
        _hint = line.AddCell(52, 440, Typing with { weight = FontWeight.Medium }, Look.Faint.WithAlpha(0.8f));
        AddKey(line, 16, Key.Enter, "Run");
        AddKey(line, 148, Key.Tab, "Complete");
        AddKey(line, 318, Key.Up, "Last");
        (_line.run, _line.complete, _line.choose) = (Run, Complete, Choose);
        _line.onChanged.Bind(_ =>
        {
            _chosen = 0;
            // The rows are laid after the line, so a change before that only resets the choice.
            if (_list != null!)
                Refresh();
        });
    }

    private static void AddKey(SceneObject line, float right, Key key, string name)
    {
        // The label is measured first, so that its key cap sits 8 to its left: a label 40 wide at
        // 16 puts the cap at 64 from the right.
        float width = line.AddText(name, Lettering.Small, Place.Right(right, 0), Look.Soft).preferredWidth;
        line.AddKeyCap(key, Place.Right(right + width + 8, 0));
    }

    /// <summary>
    /// Builds a row once and returns the function that fills it with a match. The click handler and
    /// that function share the variable shown, so a click takes the match that the row shows at
    /// that moment.
    /// </summary>
    private Action<int> LayFound(SceneObject row)
    {
        int shown = 0;
        var ground = row.AddBox(Place.Fill(), Look.Wall, 8);
        ground.takesPointer = true;
        ground.sceneObject.Add<Button>().onClick.Bind(() =>
        {
            // A click runs the command only if its row is already selected and its full name is
            // typed; any other click just completes it. This has to be worked out before _chosen
            // changes, and Complete needs the new _chosen.
            bool isSecond = shown == _chosen && CommandBook.Split(_line.text).name == _found[shown].name;
            _chosen = shown;
            if (isSecond)
                Run();
            else
                Complete();
        });
        var name = row.AddText("", Code, Place.Left(16, 0));
        var about = row.AddCell(0, 0, Lettering.Small.At(18), Look.Soft);
        return index =>
        {
            shown = index;
            var command = _found[index];
            ground.color = index == _chosen ? Look.Face : Look.Wall;
            name.text = Highlight(command.name, CommandBook.Split(_line.text).name)
                + $"<size=20><color=#62B4E8>  {NamesOf(command.arguments)}</color></size>";
            // Aligns the description to the right, but never lets it start before the end of the
            // name. In a row 560 wide, a description of 200 starts at 346; after a name of 400 it
            // starts at 432 and gets the room that is left.
            float end = name.preferredWidth + 32;
            about.text = command.about;
            var room = (RectTransform)about.transform.parent!;
            float right = ((RectTransform)row.transform).size.X - about.preferredWidth - 14;
            room.Set(Place.Fill(Math.Max(end, right), 0, 10, 0));
        };
    }

    private static string NamesOf(IEnumerable<Argument> arguments) => string.Join(' ', arguments.Select(static argument => argument.name));

    /// <summary>Highlights the typed letters.</summary>
    private static string Highlight(string name, string typed)
    {
        // Mark sets a flag for each letter of the name that the typed text matched, and returns
        // false if it doesn't match, in which case the name stays plain.
        Span<bool> marks = stackalloc bool[name.Length];
        if (typed == "" || !CommandFinder.Mark(name, typed, marks))
            return name;
        var marked = new StringBuilder();
        for (int i = 0; i < name.Length; i++)
            marked.Append(marks[i] ? $"<color=#FFB83D>{name[i]}</color>" : name[i]);
        return marked.ToString();
    }

    private void LayManual(SceneObject manual)
    {
        _title = manual.AddText("", Lettering.StrongBody, Place.TopLeft(20, 28));
        _about = manual.AddParagraph("", Lettering.Small.At(18), Place.AlongTop(48, 104, 20, 14));
        // ShowManual puts colour tags only into the title and the names, so marks are off here and
        // for the values.
        _about.hasMarks = false;
        // Names and values get no place yet, as ShowManual moves them below the description, whose
        // height varies.
        _names = manual.AddParagraph("", Lettering.StrongSmall.At(18), default, Look.Sky);
        _values = manual.AddParagraph("", Lettering.Small.At(18), default, Look.Bone);
        _values.hasMarks = false;
        manual.AddRect("Warning", Place.AlongBottom(8, 28), warning =>
        {
            _warning = warning;
            warning.AddIcon(Icons.Info.line, Place.Left(18, 0, 24, 24), Look.Lamp);
            warning.AddText("Saves your profile", Lettering.Small.At(18), Place.Left(50, 0), Look.Lamp);
        });
    }

    private void ShowManual()
    {
        _warning.SetActive(chosen is { savesProfile: true });
        // Without a match, this names the same nearest command that Complete would write, and
        // empties both columns so that nothing of the previous command remains.
        if (chosen is not { } command)
        {
            (_title.text, _about.text) = ("Nothing like that",
                $"The nearest is {CommandFinder.Nearest(CommandBook.Split(_line.text).name).name}. Tab takes it.");
            (_names.text, _values.text) = ("", "");
            return;
        }
        _title.text = command.alias == "" ? command.name : $"{command.name} <color=#8A8FA5>{command.alias}</color>";
        _about.text = command.manual == "" ? $"{command.about}." : $"{command.about}. {command.manual}";
        // Names and values are two separate texts that line up only by row, so each entry adds one
        // line to both, and values are cut to 34 characters to keep them from wrapping.
        List<(string name, string value)> lines = [.. command.arguments.Select(static argument => (argument.name, argument.about))];
        if (Present(command) is { Length: > 0 } present)
            lines.Add(("<color=#BFC2D0>Now</color>", present));
        if (CommandBook.lastRuns.TryGetValue(command.name, out string? last))
            lines.Add(("<color=#BFC2D0>Last run</color>", last));
        (_names.text, _values.text) = (string.Join('\n', lines.Select(static line => line.name)),
            string.Join('\n', lines.Select(static line => KxConsole.Trim(line.value, 34))));
        // Measured after the text is set: a description 44 high puts the columns at 104.
        float top = 60 + _about.PreferredHeight(_about.rectTransform.size.X);
        _names.rectTransform.Set(Place.TopLeft(20, top, 90, 100));
        _values.rectTransform.Set(Place.AlongTop(top, 100, 116, 10));
    }

    /// <summary>The command's current value. Empty without a player, as most values depend on one.</summary>
    private static string Present(Command command) => GameData.FindLoaded() == null ? "" : command.present?.Invoke() ?? "";

    private void ShowHint()
    {
        string typed = _line.text;
        // Measured in the size and weight of the typed text, so that the hint starts 24 behind its
        // last letter: 100 of text puts it at 52 + 124 = 176.
        float end = TextLayout.Measure(typed, Typing.size, Typing.weight);
        // Examples for an empty line, nothing without a match or once a space begins the
        // arguments, and otherwise the selected command with its argument names.
        _hint.text = typed == "" ? "Type a word: gems, horde, time" : chosen is not { } command ? "" : typed.Contains(' ') ? ""
            : $"{command.name} {NamesOf(command.arguments)}";
        ((RectTransform)_hint.transform.parent!).Set(Place.Fill(52 + (typed == "" ? 6 : end + 24), 0, 440, 0));
    }

    private void Run()
    {
        string typed = _line.text.Trim();
        if (typed == "")
            return;
        var (name, args) = CommandBook.Split(typed);
        if (CommandBook.Find(name) == null && chosen != null)
        {
            Complete(); // only runs a command whose full name has been shown
            return;
        }
        // Stored before it runs, so a refused line can be recalled too. The same line twice in a
        // row is stored once.
        if (_history.Count == 0 || _history[^1] != typed)
            _history.Add(typed);
        _historyIndex = _history.Count;
        // A refused line stays in the field to be corrected; only success empties it.
        _line.isRefused = !console.Run(typed);
        if (_line.isRefused)
            Shake();
        else
            _line.Write("");
        Refresh();
    }

    /// <summary>Writes the full name of the selected command, and keeps its arguments.</summary>
    private void Complete()
    {
        // The command and the arguments are both read before Write replaces the line they come
        // from.
        var command = chosen ?? CommandFinder.Nearest(CommandBook.Split(_line.text).name);
        string args = CommandBook.Split(_line.text).args;
        // Arguments without a digit count as search words and are dropped. For a command with
        // arguments, "50" is kept, while "fast" leaves just the name and a space to type after.
        bool isSearch = args != "" && !args.Any(char.IsAsciiDigit);
        _line.Write(command.arguments.Count == 0 ? command.name : $"{command.name} {(isSearch ? "" : args)}");
    }

    /// <summary>Moves through the history if the line is empty or comes from it, and otherwise through the matches.</summary>
    private void Choose(int way)
    {
        // A recalled line that has been edited no longer equals its entry, so the keys then move
        // through the matches.
        bool isRecalled = _historyIndex < _history.Count && _line.text == _history[_historyIndex];
        if (_history.Count > 0 && (isRecalled || _line.text == "" && way < 0))
        {
            // A negative way goes to older lines. With three entries, Up on an empty line goes
            // from 3 to 2, the latest; Down goes back to 3, which empties the line.
            _historyIndex = Math.Clamp(_historyIndex + way, 0, _history.Count);
            _line.Write(_historyIndex < _history.Count ? _history[_historyIndex] : "");
            return;
        }
        _chosen = Math.Clamp(_chosen + way, 0, Math.Max(0, _found.Count - 1));
        Refresh();
    }

    private void Shake()
    {
        var line = _line.rectTransform;
        // Ends a shake that is still running, so that the next one starts from the line's resting
        // place. SetTarget is what ties the shake to the line for this call.
        Tweens.Complete(line);
        if (!Motion.isReduced)
            line.PunchPosition(new Vector3(10, 0, 0), 0.4f).SetTarget(line).InRealTime();
    }
}
