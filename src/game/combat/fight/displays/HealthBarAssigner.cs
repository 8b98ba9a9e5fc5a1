namespace Grimsquad.Combat;

/// <summary>Gives its unit a display of its own for as long as the unit exists.</summary>
public sealed class HealthBarAssigner : Component
{
    [SetOutside] public bool ShowHealth = true;

    /// <summary>Height of the display as a share of that of a standing person.</summary>
    public float height = 1;

    private HealthBarElement? _element;

    /// <summary>The part of the display for the time that is left.</summary>
    internal (SceneObject? back, Image? fill) timer => (_element?.timerBase, _element?.timerFill);

    /// <inheritdoc cref="HealthBarElement.care"/>
    public Care care
    {
        set
        {
            if (_element.IsAlive())
                _element.care = value;
        }
    }

    protected override void Awake()
    {
        if (Fight.Instance?.displays.AddHealthBar() is not { } element)
            return;
        _element = element;
        element.offsetY *= height;
        element.sceneObject.SetActive(true);
        bool hasHealth = ShowHealth && Get<HealthHandler>() != null;
        element.healthBase?.SetActive(hasHealth);
        if (hasHealth)
            Get<HealthHandler>()!.healthBarRoot = element.healthBase;
        element.reloadBase?.SetActive(false);
        element.timerBase?.SetActive(false);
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
