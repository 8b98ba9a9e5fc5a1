namespace Grimsquad.Screens;

/// <summary>The page after a lost fight: the defeated leader, and beside him a column with the title, the result and the choices.</summary>
internal static class DefeatPage
{
    /// <returns>The column, and the message below the title.</returns>
    public static (SceneObject column, Text message) Add(SceneObject canvas, string title)
    {
        canvas.AddRect<Image>("Shade", Place.Fill(), static shade => (shade.color, shade.endColor, shade.isSideways) =
            (Look.Night.WithAlpha(0.94f), Look.Night.WithAlpha(0.1f), true));
        LeaderModel.Add(canvas);
        var column = canvas.AddColumn(Place.Left(136, 0, 752, 900), 24).sceneObject;
        var head = column.AddColumn(Place.AlongTop(0, 0), 4).sceneObject;
        head.AddText(title, Lettering.Screen.At(88), Place.TopLeft(0, 0)); // it may be wider than the column
        return (column, head.AddText("", Lettering.Label with { weight = FontWeight.Medium }, Place.TopLeft(0, 0), Look.Soft));
    }

    /// <summary>Adds the group of choices. Presses that were meant for the fight make none.</summary>
    public static Group AddChoices(SceneObject column, Sequence show, Action<SceneObject> build)
    {
        var choices = column.AddColumn(Place.AlongTop(0, 0), ReviveOffers.Gap, build).sceneObject.Add<Group>();
        show.FadeIn(ResultsScreenHandler.DeafSeconds, choices, seconds: 0.2f);
        return choices;
    }
}
