using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>A collider's shape in the simulation: part of a body, at an offset from its centre.</summary>
internal sealed class Solid(Collider collider, RigidBodyShape shape) : TransformedShape(shape, JVector.Zero)
{
    public readonly Collider collider = collider;

    /// <summary>From the body's position, in the body's axes.</summary>
    public JVector offset;

    private JQuaternion _turn = JQuaternion.Identity;
    private int _shapeVersion;

    /// <summary>Updates the collider's place on its body. Returns false if nothing has changed.</summary>
    public bool FitTo(Transform bodyPlace)
    {
        var hull = collider.hull;
        var (newOffset, newTurn) = (JVector.Zero, JQuaternion.Identity);
        if (bodyPlace != collider.transform)
        {
            JQuaternion toBody = Quaternion.Conjugate(bodyPlace.rotation);
            newOffset = JVector.Transform(hull.position - (JVector)bodyPlace.position, toBody);
            newTurn = toBody * hull.rotation;
        }
        else
        {
            newOffset = collider.center * bodyPlace.scale;
        }
        bool isSame = hull.shapeVersion == _shapeVersion && (newOffset - offset).LengthSquared() < 1e-6f
            && MathF.Abs(Quaternion.Dot(newTurn, _turn)) > 1 - 1e-6f;
        if (isSame)
            return false;
        _shapeVersion = hull.shapeVersion;
        offset = newOffset;
        _turn = newTurn;
        Transformation = JMatrix.CreateFromQuaternion(newTurn);
        return true;
    }
}
