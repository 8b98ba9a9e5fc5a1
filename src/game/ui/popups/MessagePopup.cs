namespace Grimsquad.UI;

/// <summary>A message over everything else, with a button for each thing that can be done about it. The first is the next step.</summary>
public static class MessagePopup
{
    private const int Order = 1000;
    private const float Width = 760, Margin = 32, ButtonHeight = 80, Gap = 16;

    /// <summary>Shows it until a button is pressed. The actions run when it is gone.</summary>
    public static SceneObject Show(string title, string message, params (string text, Action act)[] choices) => Canvas.Create(title, canvas =>
    {
        float height = PanelFace.RoofHeight + 2 * Margin + HeightOf(message) + Gap + ButtonHeight;
        var popup = canvas.AddPopup(title, Width, height, panel =>
        {
            panel.AddParagraph(message, Lettering.Body, Place.Fill(Margin, PanelFace.RoofHeight + Margin, Margin, 0));
            float width = (Width - 2 * Margin - Gap * (choices.Length - 1)) / choices.Length;
            for (int i = 0; i < choices.Length; i++)
            {
                var (text, act) = choices[i];
                var button = panel.AddButton(text, i == 0 ? ButtonKind.Main : ButtonKind.Ordinary,
                    Place.BottomRight(Margin + i * (width + Gap), Margin, width, ButtonHeight), () => Choose(canvas, act));
                if (i == 0)
                    button.WithKey(Key.Enter, PadButton.South);
            }
        });
        popup.close.sceneObject.SetActive(false); // one has to choose
    }, Order);

    private static void Choose(SceneObject canvas, Action act)
    {
        SceneObject.Destroy(canvas);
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
