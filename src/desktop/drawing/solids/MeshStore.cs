namespace Grimsquad.Desktop.Drawing;

/// <summary>The meshes in the graphics card's memory. They are uploaded when they are first drawn.</summary>
internal sealed class MeshStore : IDisposable
{
    // In frames: how long an unused mesh is kept, and the time between two checks.
    private const int KeptUnused = 1800, BetweenSweeps = 600;

    private readonly Dictionary<Mesh, Entry> _entries = [];
    private readonly List<Mesh> _unused = [];

    private sealed class Entry(GpuMesh mesh)
    {
        public readonly GpuMesh mesh = mesh;
        public int usedIn;
    }

    public GpuMesh this[Mesh mesh]
    {
        get
        {
            if (!_entries.TryGetValue(mesh, out var entry))
                _entries[mesh] = entry = new Entry(new GpuMesh(mesh));
            entry.usedIn = Time.frame;
            return entry.mesh;
        }
    }

    /// <summary>Now and then frees the meshes that haven't been drawn for long.</summary>
    public void Sweep()
    {
        if (Time.frame % BetweenSweeps != 0)
            return;
        foreach (var (mesh, entry) in _entries)
        {
            if (Time.frame - entry.usedIn > KeptUnused)
                _unused.Add(mesh);
        }
        foreach (var mesh in _unused)
        {
            _entries[mesh].mesh.Dispose();
            _entries.Remove(mesh);
        }
        _unused.Clear();
    }

    public void Dispose()
    {
        foreach (var entry in _entries.Values)
            entry.mesh.Dispose();
        _entries.Clear();
    }
}
