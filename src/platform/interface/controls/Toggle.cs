namespace Grimsquad.Platform;

/// <summary>A switch between on and off. Of the toggles with the same <see cref="group"/>, one is on.</summary>
public class Toggle : Selectable, IClickHandler
{
    public readonly Signal<bool> onChanged = new();

    /// <summary>The object whose child toggles exclude each other.</summary>
    public SceneObject? group;

    private bool _isOn;

    /// <summary>Changes made by code also notify the listeners.</summary>
    public bool isOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            _isOn = value;
            if (value && group != null)
                SwitchOffOthers(group);
            onChanged.Invoke(value);
        }
    }

    public void Set(bool on, bool tells)
    {
        if (tells)
            isOn = on;
        else
            _isOn = on;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (isUsable)
            isOn = group != null || !isOn;
    }

    private void SwitchOffOthers(SceneObject within)
    {
        List<Toggle> all = [];
        within.GetAllInChildren(all, includeInactive: true);
        foreach (var other in all)
        {
            if (other != this && other.group == group)
                other.isOn = false;
        }
    }
}
