/*
 * Drives a text field of at most 8 characters with simulated clicks and keys, and checks its text,
 * its editing state and the values it reports when editing ends. The constructor clicks the field,
 * so a test starts with it already being edited, and collects the reported values in _ended. Type
 * feeds characters and then runs one frame, while the Press with two keys holds a modifier around
 * the fixture's own Press.
 */
namespace Grimsquad.Tests.UserInterface;

public class InputFieldTests : InterfaceFixture
{
    private readonly InputField _field;
    private readonly List<string> _ended = [];

    public InputFieldTests()
    {
        _field = canvas.AddRect<InputField>("Name", Place.TopLeft(0, 0, 300, 50), field => field.characterLimit = 8);
        _field.sceneObject.Add<Image>();
        _field.line = _field.sceneObject.AddRect<InputLine>("Line", Place.Fill(), line => line.field = _field);
        _field.onEndEdit.Add(_ended.Add);
        Click(20, 20);
    }

    private static void Type(string text)
    {
        foreach (char character in text)
            Input.Type(character);
        RunFrames(1);
    }

    private static void Press(Key modifier, Key key)
    {
        Input.Set(modifier, true);
        // This runs the frame, so the modifier must be released only afterwards or the field would
        // see the key alone.
        InterfaceFixture.Press(key);
        Input.Set(modifier, false);
    }

    [Fact]
    public void WritingReplacesTheSelectionAndStopsAtTheLimit()
    {
        Assert.True(Interface.isTyping);
        Type("Juno Marsh");
        Assert.Equal("Juno Mar", _field.text);

        Press(Key.LeftShift, Key.Home);
        Type("Ada");
        Assert.Equal("Ada", _field.text);

        // Left puts the caret between d and a, Backspace takes the d and Delete the a, which
        // leaves A.
        Press(Key.Left);
        Press(Key.Backspace);
        Press(Key.Delete);
        Assert.Equal("A", _field.text);
    }

    [Fact]
    public void TextIsCopiedCutAndPasted()
    {
        Type("one two");
        Press(Key.LeftControl, Key.Backspace);
        Assert.Equal("one ", _field.text);
        Press(Key.LeftControl, Key.A);
        Press(Key.LeftControl, Key.X);
        Assert.Equal("", _field.text);
        Press(Key.LeftControl, Key.V);
        // The caret stands behind the first paste, so the second one appends. Together they fill
        // the limit of 8 exactly.
        Press(Key.LeftControl, Key.V);
        Assert.Equal("one one ", _field.text);
    }

    [Fact]
    public void EscapeClosesTheWindowAtOnceAndKeepsTheTextAsItWas()
    {
        Interface.back = () =>
        {
            _field.sceneObject.SetActive(false);
            return true;
        };
        Type("X");
        Press(Key.Escape);
        Assert.Equal((false, false, ""), (_field.sceneObject.activeSelf, _field.isEditing, _field.text));
        // Escape reports the text from before the edit, not X, and does so once although the field
        // is also hidden.
        Assert.Equal([""], _ended);
    }

    [Fact]
    public void EnterKeepsTheTextAndEscapeRestoresIt()
    {
        Type("Ada");
        Press(Key.Enter);
        Assert.False(_field.isEditing);

        Click(20, 20);
        Type("X");
        Press(Key.Escape);
        Assert.Equal(["Ada", "Ada"], _ended);
        Assert.Equal("Ada", _field.text);

        Click(20, 20);
        Click(600, 600); // somewhere else
        Assert.Equal(3, _ended.Count);
    }
}
