namespace Grimsquad.Devtools;

/// <summary>Draws the edges of an upright box, for example the space reserved for an object.</summary>
public sealed class DebugGizmoBox : Component
{
    private const float Thickness = 0.05f;

    [SetOutside] public Color DrawColor = Palette.Lamp;
    public Vector3 Size = Vector3.One;

    protected override void Awake()
    {
        var shape = new MeshBuilder();
        for (int edge = 0; edge < 12; edge++)
        {
            // Four edges along each axis
            int axis = edge / 4, one = edge & 1, other = edge >> 1 & 1;
            var from = axis switch { 0 => new Vector3(0, one, other), 1 => new Vector3(one, 0, other), _ => new Vector3(one, other, 0) };
            var to = from + (axis switch { 0 => Vector3.UnitX, 1 => Vector3.UnitY, _ => Vector3.UnitZ });
            shape.Bar((from - new Vector3(0.5f)) * Size, (to - new Vector3(0.5f)) * Size, Thickness, DrawColor);
        }
        sceneObject.Add<MeshRenderer>(lines => (lines.mesh, lines.castsShadow) = (shape.Build(), false));
    }
}
