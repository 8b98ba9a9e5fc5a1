using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the marks on the ground, such as blood. All are in one buffer, and only new ones are uploaded.</summary>
internal sealed unsafe class GroundMarks : IDisposable
{
    private const int CornersEach = 3 * 64;

    // Marks are transparent, so that they look like a part of the ground and don't compete with signs of danger.
    private const float Alpha = 0.5f;

    private readonly Vertex[] _corners = new Vertex[CornersEach];
    private readonly uint _array, _buffer;
    private Decals? _known;
    private int _written;

    public GroundMarks()
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, Decals.Most * CornersEach * sizeof(Vertex), true);
        GpuMesh.DescribeCorners();
        Rlgl.DisableVertexArray();
    }

    public void Draw(SolidProgram program)
    {
        if (Decals.shown.IsEmpty)
            return;
        var decals = Decals.shown[0];
        if (decals != _known)
            (_known, _written) = (decals, 0);
        _written = Math.Max(_written, decals.added - Decals.Most);
        for (; _written < decals.added; _written++)
            Write(decals[_written], _written % Decals.Most);

        Rlgl.EnableVertexArray(_array);
        for (int first = Math.Max(0, decals.added - Decals.Most), next; first < decals.added; first = next)
        {
            // Neighbours in the buffer that have faded equally are drawn together.
            float left = Decals.LeftOf(decals[first]);
            for (next = first + 1; next < decals.added && next % Decals.Most != 0 && Decals.LeftOf(decals[next]) == left; next++)
            { }
            if (left == 0)
                continue;
            program.PlaceScenery(Alpha * left);
            Rlgl.DrawVertexArray(first % Decals.Most * CornersEach, (next - first) * CornersEach);
        }
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
    }

    private void Write(in Decal decal, int slot)
    {
        Array.Clear(_corners);
        new DecalShaper(decal, _corners).Shape();
        fixed (Vertex* first = _corners)
            Rlgl.UpdateVertexBuffer(_buffer, first, CornersEach * sizeof(Vertex), slot * CornersEach * sizeof(Vertex));
    }
}
