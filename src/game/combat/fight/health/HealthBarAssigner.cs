/*
 * Awake takes a health bar element from the fight's displays and hands its parts to the unit's
 * other components; after that the element is switched on and off with the unit and destroyed with
 * it. Without a fight or a bar template `_element` stays null, and showing, hiding and `needsHelp`
 * have no effect.
 */
namespace Grimsquad.Combat;

/// <summary>Gives its unit a display of its own for as long as the unit exists.</summary>
public sealed class HealthBarAssigner : Component
{
    public bool ShowHealth = true;

    /// <summary>Height of the display as a share of that of a standing person.</summary>
    public float height = 1;

    private HealthBarElement? _element;

    /// <inheritdoc cref="HealthBarElement.needsHelp"/>
    public bool needsHelp
    {
        set
        {
            // A value set while there is no living element is lost, not kept for later.
            if (_element.IsAlive())
                _element.needsHelp = value;
        }
    }

    protected override void Awake()
    {
        if (Fight.Instance?.displays.AddHealthBar() is not { } element)
            return;
        _element = element;
        // Scales the template's offset: 2 with a height of 0.5 becomes 1.
        element.offsetY *= height;
        element.sceneObject.SetActive(true);
        bool hasHealth = ShowHealth && Get<HealthHandler>() != null;
        element.healthBase?.SetActive(hasHealth);
        // The handler gets only the health part as its root, so hiding the bar on death leaves
        // timer and text as they are.
        if (hasHealth)
            Get<HealthHandler>()!.healthBarRoot = element.healthBase;
        element.reloadBase?.SetActive(false);
        element.timerBase?.SetActive(false);
        if (Get<PlayerSpawned>() is { } gear)
            (gear.durationFillBase, gear.durationFill) = (element.timerBase, element.timerFill);
        element.textBase?.sceneObject.SetActive(false);
        element.assignOwner(sceneObject);
    }

    protected override void OnEnable() => Show(true);

    protected override void OnDisable() => Show(false);

    protected override void OnDestroy() => SceneObject.Destroy(_element?.sceneObject);

    private void Show(bool isShown)
    {
        if (_element.IsAlive())
            _element.sceneObject.SetActive(isShown);
    }
}
