namespace Grimsquad.Combat;

/// <summary>What is shown over units in the street: health bars, the time left of an effect, and names.</summary>
public sealed class UnitDisplays : Component
{
    /// <summary>The canvas below all other displays; null in scenes without them.</summary>
    public SceneObject? canvas;

    public Template? healthBar, duration, nameTag;

    private readonly HashSet<string> _shownNames = [];

    public HealthBarElement? AddHealthBar() => healthBar?.Create(parent: canvas).Get<HealthBarElement>();

    public DurationElement? AddDuration() => duration?.Create(parent: canvas).Get<DurationElement>();

    /// <summary>Shows a name at a place of the world for some seconds, once in a mission. Afterwards the player knows it.</summary>
    /// <returns>Whether it is shown.</returns>
    public bool ShowName(Vector3 place, string text, Color color, float seconds)
    {
        if (!_shownNames.Add(text))
            return false;
        nameTag?.Create(parent: canvas).Get<WordTag>()!.Show(place, text, color, seconds);
        return true;
    }
}

public static class DisplaysOfFight
{
    extension(Fight fight)
    {
        public UnitDisplays displays => fight.sceneObject.GetOrAdd<UnitDisplays>();
    }
}
