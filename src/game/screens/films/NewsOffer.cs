namespace Grimsquad.Screens;

/// <summary>
/// Offers to add to a reward for the city news, in the same way on all screens. The button says what the news brings. A line above it says
/// how long that takes and, after fights, how rarely it is offered, so that players can decide what they use it for.
/// </summary>
internal sealed class NewsOffer : Component
{
    public const float Width = 460;

    private const float TermsHeight = 30;

    private ButtonFace _face = null!;

    public static NewsOffer Add(SceneObject line, float height, PadButton padButton, Action watch, bool isAfterFight = true) =>
        line.AddRect<NewsOffer>("News", Place.Left(0, 0, Width, height), offer =>
        {
            var terms = offer.sceneObject.AddText(
                string.Format(Localizer.text(isAfterFight ? "FILM_TERMS" : "FILM_LENGTH"), FilmScreen.Seconds, CityNews.MinutesApart),
                Lettering.Small, Place.Top(0, -TermsHeight, Width), Look.Soft);
            terms.align = TextAlign.Center;
            offer._face = offer.sceneObject.AddButton(Localizer.text("FILM_NEWS"), ButtonKind.Quiet, Place.Fill(), watch,
                static face => (face.icon, face.size) = (Icons.Television, 24)).WithKey(Key.C, padButton).Get<ButtonFace>()!;
        });

    /// <summary>Shows on another button that it costs the news, and how long that takes.</summary>
    public static void ShowCost(ButtonFace face) => (face.icon, face.currency, face.price) =
        (Icons.Television, Icons.Clock, string.Format(Localizer.text("FILM_SECONDS"), FilmScreen.Seconds));

    /// <inheritdoc cref="PriceButtons.ShowGain"/>
    public void ShowGain(int amount, IconSet? sign = null) => _face.ShowGain(amount, sign);
}
