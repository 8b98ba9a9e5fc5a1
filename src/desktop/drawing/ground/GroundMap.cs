using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>The light and shade of all static objects on the ground, as a texture that the shaders of solids read.</summary>
internal sealed unsafe class GroundMap : IDisposable
{
    private int _knownChanges = -1;
    private long _knownSolids, _knownLamps;
    private Task<GroundLight>? _coming;
    private GroundLight? _plan;

    /// <summary>The solids without their shade.</summary>
    private readonly HashSet<MeshRenderer> _gone = [];

    public GroundMap() => texture = neutral = Load([0, 0, 0, 255], 1, 1);

    public uint texture { get; private set; }

    /// <summary>A map without lamps or shade.</summary>
    public uint neutral { get; }

    /// <summary>X and z of its corner, and 1 / its size in metres.</summary>
    public Vector4 place { get; private set; }

    /// <summary>Switches to a new map when it is ready. A new scene waits for its map; later the old one is used until then.</summary>
    public void Update()
    {
        if (!Prepare() && Time.sinceSceneLoad < 1)
            _coming!.Wait();
        if (_coming is { IsCompleted: true })
        {
            var plan = _coming.Result;
            _coming = null;
            Unload();
            texture = Load(plan.pixels, plan.width, plan.height);
            place = plan.place;
            _plan = plan;
            _gone.Clear();
        }
        if (_plan != null)
            Follow(_plan);
    }

    /// <summary>Starts to compute a new map if static solids or lamps have changed. Returns false while it isn't ready.</summary>
    public bool Prepare()
    {
        long lamps = MarkOfLamps(), solids = _knownSolids;
        if (_knownChanges != MeshRenderer.staticChanges)
        {
            _knownChanges = MeshRenderer.staticChanges;
            solids = MarkOfSolids();
        }
        if (lamps != _knownLamps || solids != _knownSolids)
        {
            (_knownLamps, _knownSolids) = (lamps, solids);
            var plan = new GroundLight(MeshRenderer.shown, PointLight.shown);
            _coming = Task.Run(plan.Draw);
        }
        return _coming is not { IsCompleted: false };
    }

    /// <summary>Removes the shade of solids that are gone, until they are back. Those that make way keep theirs.</summary>
    private void Follow(GroundLight plan)
    {
        foreach (var solid in MeshRenderer.shown)
        {
            if (solid is { isStatic: true, castsShadow: true, alpha: <= 0 } && _gone.Add(solid))
                Refresh(plan, solid);
        }
        foreach (var solid in _gone)
        {
            if (solid.alpha > 0 && _gone.Remove(solid))
                Refresh(plan, solid);
        }
    }

    private void Refresh(GroundLight plan, MeshRenderer solid)
    {
        var (x, y, width, height, pixels) = plan.Refresh(solid);
        fixed (byte* first = pixels)
            Rlgl.UpdateTexture(texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, first);
    }

    public void Dispose()
    {
        Unload();
        Rlgl.UnloadTexture(neutral);
    }

    private void Unload()
    {
        if (texture != neutral)
            Rlgl.UnloadTexture(texture);
    }

    // Checksums of the static objects, whatever their order. Faded solids are included.
    private static long MarkOfSolids()
    {
        long mark = 0;
        foreach (var solid in MeshRenderer.shown)
            mark += solid.isStatic ? RuntimeHelpers.GetHashCode(solid) : 0;
        return mark;
    }

    private static long MarkOfLamps()
    {
        long mark = 0;
        foreach (var lamp in PointLight.shown)
            mark += lamp.isStatic ? RuntimeHelpers.GetHashCode(lamp) : 0;
        return mark;
    }

    private static uint Load(byte[] pixels, int width, int height)
    {
        uint loaded;
        fixed (byte* first = pixels)
            loaded = Rlgl.LoadTexture(first, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Picture.Smooth(loaded);
        return loaded;
    }
}
