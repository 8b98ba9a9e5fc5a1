using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Flies rewards from their source to the counter that shows them: some icons, each with a share of the amount. The share is added
/// even if the flight is cut short.
/// </summary>
public sealed class ResourceFlight : Component
{
    private const float StageSeconds = 0.5f, SecondsApart = 0.1f, Size = 24, MostLean = 45;

    private Action<int> _arrive = null!;
    private int _share;

    /// <summary>Starts a flight between two places of the same canvas.</summary>
    public static void Launch(IconSet icon, int amount, int icons, RectTransform from, RectTransform to, Action<int> arrive)
    {
        int share = amount / icons;
        // Uses the target's canvas, since the tutorial may have moved the source to a temporary canvas that is destroyed with the click.
        var root = (RectTransform)to.sceneObject.GetInParents<Canvas>()!.transform;
        Vector2 start = root.FromScreen(from.screenRect.center), end = root.FromScreen(to.screenRect.center);
        for (int i = 0; i < icons; i++)
        {
            int carried = i < icons - 1 ? share : amount - share * (icons - 1), order = i;
            root.sceneObject.AddRect("Flying", Place.Center(0, 0, Size, Size), flying =>
            {
                flying.Add<Image>(image => (image.sprite, image.takesPointer) = (icon.solid, false));
                flying.Add<ResourceFlight>(flight => (flight._share, flight._arrive) = (carried, arrive))
                    .Fly(start, end, order * SecondsApart);
            });
        }
    }

    protected override void OnDestroy() => _arrive(_share);

    /// <summary>Grows while drifting aside, shrinks, then flies to the target.</summary>
    private void Fly(Vector2 start, Vector2 end, float delay)
    {
        var rect = (RectTransform)transform;
        // The icon leans towards the side that it drifts to.
        float lean = Chance.Sparkle.Range(-MostLean, MostLean);
        var drift = start + new Vector2(-MathF.Sign(lean) * Chance.Sparkle.Range(0f, 90), Chance.Sparkle.Range(-90f, 90));
        rect.anchoredPosition = start;
        rect.localRotation = Headings.ToRotation(0, 0, lean);
        rect.localScale = Vector3.Zero;
        new Sequence().AppendInterval(delay)
            .Append(Tween.Float(0, 1, StageSeconds, share => Put(Vector2.Lerp(start, drift, share), 3 * share)).SetEase(Ease.OutSine))
            .Append(Tween.Float(3, 2, StageSeconds, scale => Put(drift, scale)).SetEase(Ease.InSine))
            .Append(Tween.Float(0, 1, StageSeconds, share => Put(Vector2.Lerp(drift, end, Ease.InSine.At(share)), 2 - share)))
            .OnComplete(Land).SetTarget(this).InRealTime();

        void Put(Vector2 at, float scale)
        {
            rect.anchoredPosition = at;
            rect.localScale = new Vector3(scale);
        }
    }

    private void Land()
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_COLLECT_COIN);
        SceneObject.Destroy(sceneObject);
    }
}
