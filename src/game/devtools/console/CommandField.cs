namespace Grimsquad.Devtools;

/// <summary>The input field for commands. Some keys have other meanings here than in ordinary fields.</summary>
internal sealed class CommandField : InputField
{
    public Action run = null!, complete = null!;

    /// <summary>Moves up (-1) or down (1) in a list.</summary>
    public Action<int> choose = null!;

    /// <summary>Replaces the text, and puts the cursor behind it.</summary>
    public void Write(string line)
    {
        text = line;
        Move(line.Length, false);
    }

    /// <summary>The line has failed: the next letter replaces it, unless the cursor is moved first.</summary>
    public bool isRefused;

    /// <summary>Makes the field take the keys again.</summary>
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
        // A long frame may hold Tab, more letters and Enter. They are handled in this order.
        if (Input.WasPressed(Key.Tab))
            complete();
        base.Update();
        if (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter))
            run();
    }
}
