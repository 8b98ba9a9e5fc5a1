namespace Grimsquad.Screens;

/// <summary>Flies experience to the bar at the top of the menu.</summary>
public static class XpToTopbarTransportHandler
{
    private const int NumberXpOfElements = 10;

    public static void AnimateXp(RectTransform from, int amount)
    {
        if (TopBarHandler.inst is not { experiencePlace.sceneObject.activeInHierarchy: true } bar)
            return;
        bar.AddDelayedXpAmount(amount);
        ResourceFlight.Launch(Icons.Experience, amount, NumberXpOfElements, from, bar.experiencePlace,
            arrived => TopBarHandler.inst?.AddFlyingXp(arrived));
    }
}
