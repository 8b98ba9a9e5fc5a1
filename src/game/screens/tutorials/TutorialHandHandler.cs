namespace Grimsquad.Screens;

/// <summary>An arrow that points down at a control or a place in the world.</summary>
public sealed class TutorialHandHandler : Component
{
    private const float Reach = 14, Speed = 7;

    private static readonly Vector3 OverHead = new(0, 2.3f, 0);

    private RectTransform? _target;
    private float _aside;
    private Func<Vector3?>? _place;

    public static TutorialHandHandler Create(SceneObject canvas) => canvas.AddRect<TutorialHandHandler>("Hand", Place.Center(0, 0, 2, 2),
        static hand => hand.sceneObject.AddIcon(Icons.Pointer.solid, Place.Bottom(0, 4, 52, 52)));

    /// <summary>Points at an element of the interface.</summary>
    /// <param name="aside">Offset to the right from the element's middle, as a share of its width.</param>
    public void setUIPosition(SceneObject target, float aside = 0) =>
        (_target, _place, _aside) = (target.transform as RectTransform, null, aside);

    /// <summary>Points at a place in the world that can move.</summary>
    public void Follow(Func<Vector3?> place) => (_target, _place) = (null, place);

    protected override void Update()
    {
        var at = new Vector3(-10000);
        if (_target.IsAlive())
            at = _target.ToWorld(new Vector3(_target.rect.center.X + _aside * _target.rect.width, _target.rect.top, 0));
        else if (_place?.Invoke() is { } place && Camera.main is { } eye)
            at = eye.WorldToScreen(place + OverHead) with { Z = 0 };
        transform.position = at + new Vector3(0, Reach * MathF.Abs(MathF.Sin(Time.realNow * Speed / 2)), 0);
    }
}
