namespace Grimsquad.Platform;

/// <summary>Keeps its object at a limb of the parent figure, for example a weapon in a hand.</summary>
public sealed class LimbAnchor : Component
{
    public int limb;

    /// <summary>The position in the limb's space.</summary>
    public Vector3 offset;

    internal int slot = -1;

    private Figure _figure = null!;

    protected internal override void OnEnable()
    {
        _figure = sceneObject.GetInParents<Figure>()
            ?? throw new InvalidOperationException($"{sceneObject} is to follow a limb, but no figure is above it.");
        Animators.Add(this);
        Follow();
    }

    protected internal override void OnDisable() => Animators.Remove(this);

    internal void Follow()
    {
        var place = _figure.model.PlaceLimb(_figure.pose, limb);
        var turn = Quaternion.Identity;
        for (int i = limb; i >= 0; i = Bones.Parents[i])
            turn = _figure.pose.turns[i] * turn;
        transform.localPosition = Vector3.Transform(offset, place);
        transform.localRotation = turn;
    }
}
