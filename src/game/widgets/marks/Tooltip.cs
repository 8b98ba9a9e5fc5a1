/*
 * Builds a box and a text in Awake under a group with alpha 0, then each frame passes the
 * control's state to a Touch and takes its eased highlight as alpha. The text can be set only
 * after Awake, which creates the element it writes to.
 */
namespace Grimsquad.Widgets;

/// <summary>A text that appears below a control while the pointer is on it.</summary>
public sealed class Tooltip : Component
{
    public Selectable control = null!;

    private Group _group = null!;
    private Text _text = null!;
    private Touch _touch;

    public string text
    {
        set
        {
            _text.text = value;
            ((RectTransform)transform).SetWidth(_text.preferredWidth + 40);
        }
    }

    protected override void Awake()
    {
        _group = sceneObject.Add<Group>(static group => (group.blocksPointer, group.alpha) = (false, 0));
        sceneObject.AddBox(Place.Fill(), Look.Bone, 10);
        _text = sceneObject.AddText("", Lettering.StrongSmall, Place.Center(0, 0), Look.Ink);
    }

    protected override void Update()
    {
        _touch.Follow(control);
        _group.alpha = _touch.lit;
    }
}
