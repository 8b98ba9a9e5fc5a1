namespace Grimsquad.Devtools;

/// <summary>The line that commands are typed on. Some keys mean something else here than on other lines.</summary>
internal sealed class CommandField : InputField
{
    public Action run = null!, complete = null!;

    /// <summary>Goes up (-1) or down a list.</summary>
    public Action<int> choose = null!;

    /// <summary>Writes a text and goes on behind it.</summary>
    public void Write(string line)
    {
        text = line;
        Move(line.Length, false);
    }

    /// <summary>What stands there failed: the next letter takes its place, unless one first goes back into it.</summary>
    public bool isRefused;

    /// <summary>Takes the keys again.</summary>
    public void TakeKeys()
    {
        if (isEditing)
            return;
        BeginEdit(); // selects all
        if (!isRefused)
            Move(text.Length, false);
        isRefused = false;
    }

    protected override void Update()
    {
        if (!isEditing)
            return;
        if (Input.WasPressed(Key.Up) || Input.WasPressed(Key.Down))
        {
            choose(Input.WasPressed(Key.Up) ? -1 : 1);
            return;
        }
        // In a long frame one may write behind a word that was completed, and run it at once.
        if (Input.WasPressed(Key.Tab))
            complete();
        base.Update();
        if (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter))
            run();
    }
}
