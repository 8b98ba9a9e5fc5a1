namespace Grimsquad.Screens;

/// <summary>A message over everything else, with a button for each thing that can be done about it. The first is the next step.</summary>
public sealed class MessagePopup : GameScreen
{
    private const int Order = 1000;
    private const float Width = 760, Margin = 32, ButtonHeight = 80, Gap = 16;

    private string _title = "", _message = "";
    private (string text, Action act)[] _choices = [];

    /// <summary>Shows it until a button is pressed. The actions run when it is gone.</summary>
    public static MessagePopup Show(string title, string message, params (string text, Action act)[] choices) =>
        Open<MessagePopup>(Order, popup => (popup._title, popup._message, popup._choices) = (title, message, choices));

    /// <summary>One has to choose.</summary>
    public override void Back() { }

    protected override void Lay(SceneObject canvas)
    {
        float height = PanelFace.RoofHeight + 2 * Margin + HeightOf(_message) + Gap + ButtonHeight;
        var popup = canvas.AddPopup(_title, Width, height, panel =>
        {
            panel.AddParagraph(_message, Lettering.Body, Place.Fill(Margin, PanelFace.RoofHeight + Margin, Margin, 0));
            float width = (Width - 2 * Margin - Gap * (_choices.Length - 1)) / _choices.Length;
            for (int i = 0; i < _choices.Length; i++)
            {
                var (text, act) = _choices[i];
                var button = panel.AddButton(text, i == 0 ? ButtonKind.Main : ButtonKind.Ordinary,
                    Place.BottomRight(Margin + i * (width + Gap), Margin, width, ButtonHeight), () => Choose(act));
                if (i == 0)
                    button.WithKey(Key.Enter, PadButton.South);
            }
        });
        popup.close.sceneObject.SetActive(false);
    }

    private void Choose(Action act)
    {
        SceneObject.Destroy(sceneObject);
        act();
    }

    private static float HeightOf(string message)
    {
        var layout = new TextLayout();
        layout.Fill(message, Lettering.Body.size, Lettering.Body.weight, hasMarks: true);
        layout.Wrap(Width - 2 * Margin);
        return layout.height;
    }
}
