namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Draws all static solids. They are merged into square blocks, so that there are few draw calls, and none for what is out of sight.
/// </summary>
internal sealed class StaticScenery : IDisposable
{
    // In metres: the size of a block, and the distance from the picture's middle within which blocks are merged ahead of time.
    private const float BlockSize = 12.5f, PreparedReach = 55;

    private readonly Dictionary<BlockPlace, StaticBlock> _blocks = [];
    private readonly List<StaticBlock> _inView = [], _glass = [], _clearCanopies = [];
    private readonly Vector4[] _yielding = new Vector4[Openings.MostCanopies];
    private int _yieldingCount;

    /// <summary>The middle of what turns to glass, and the radius.</summary>
    private Vector4 _clearing;
    private int _knownChanges = -1;

    private readonly record struct BlockPlace(int x, int z, bool castsShadow, bool isHouse);

    /// <summary>Adds new static solids and removes those that are gone.</summary>
    public void Update()
    {
        if (_knownChanges == MeshRenderer.staticChanges)
            return;
        _knownChanges = MeshRenderer.staticChanges;

        foreach (var renderer in MeshRenderer.shown)
        {
            if (renderer.isStatic && renderer.alpha >= 1)
                Add(renderer);
        }
        foreach (var (place, block) in _blocks)
        {
            if (!block.Settle())
                _blocks.Remove(place);
        }
    }

    /// <summary>Merges one of the blocks that the next picture will need. Returns false if all are merged.</summary>
    public bool PrepareBlock(Vector3 middle)
    {
        Update();
        foreach (var block in _blocks.Values)
        {
            if (!block.isMerged && Vector3.Distance(block.bounds.center with { Y = 0 }, middle) < PreparedReach)
            {
                block.Prepare();
                return true;
            }
        }
        return false;
    }

    /// <summary>Whether a part of the blocks of the last picture is glass.</summary>
    public bool hasGlass => _glass.Count > 0;

    /// <summary>Takes over what is open in the next picture.</summary>
    public void Open(in CameraView view)
    {
        (_yieldingCount, _clearing) = (0, default);
        if (view.isStudio || Openings.shown.IsEmpty)
            return;
        var openings = Openings.shown[0];
        openings.canopies.CopyTo(_yielding);
        (_yieldingCount, _clearing) = (openings.canopies.Count, openings.glass);
    }

    /// <summary>Tells a program which canopies make way in all that it draws next.</summary>
    public void MakeWay(ShaderProgram program)
    {
        program.Set("yieldingCount", _yieldingCount);
        program.Set("yielding", _yielding);
    }

    /// <summary>Draws the blocks that are partly glass: first what is solid, and later the glass, over all that is behind it.</summary>
    public void DrawGlass(SolidProgram program, bool isSolid)
    {
        program.PlaceScenery();
        program.Set("clearing", _clearing);
        program.Set("isSolid", isSolid ? 1 : 0);
        foreach (var block in _glass)
            block.Draw();
    }

    public void DrawShadows(ShaderProgram program, in Frustum sun)
    {
        program.Set("place", Matrix4x4.Identity);
        foreach (var (place, block) in _blocks)
        {
            if (!place.castsShadow || !sun.Sees(block.bounds))
                continue;
            block.Draw();
            block.DrawCanopies();
        }
    }

    /// <summary>
    /// Draws near blocks first and the ground last, so that few pixels are drawn twice. Blocks that are partly glass come later, in
    /// <see cref="DrawGlass"/>.
    /// </summary>
    public void Draw(SolidProgram program, in Frustum view, Vector3 eye)
    {
        program.PlaceScenery();
        _inView.Clear();
        _glass.Clear();
        _clearCanopies.Clear();
        foreach (var (place, block) in _blocks)
        {
            if (!view.Sees(block.bounds))
                continue;
            block.isGlass = place is { castsShadow: true, isHouse: false } && _clearing.W > 0 && IsBeforeClearing(block, eye);
            block.distance = Vector3.DistanceSquared(block.bounds.center, eye) + (place.castsShadow ? 0 : 1e9f);
            _inView.Add(block);
        }
        _inView.Sort(static (one, other) => one.distance.CompareTo(other.distance));
        foreach (var block in _inView)
        {
            if (block.isGlass)
                _glass.Add(block);
            else
                block.Draw();
            block.DrawCanopies();
            if (block.MayHave(_yielding.AsSpan(0, _yieldingCount)))
                _clearCanopies.Add(block);
        }
    }

    /// <summary>Whether canopies of the last picture make way.</summary>
    public bool hasClearCanopies => _clearCanopies.Count > 0;

    /// <summary>Draws the canopies that make way, which <see cref="Draw"/> leaves out.</summary>
    public void DrawClearCanopies(SolidProgram program)
    {
        program.PlaceScenery();
        program.Set("showsYielding", 1);
        foreach (var block in _clearCanopies)
            block.DrawCanopies();
        program.Set("showsYielding", 0);
    }

    /// <summary>Adds the blocks of the last picture.</summary>
    public void Raise(Skyline skyline)
    {
        foreach (var block in _inView)
            block.Raise(skyline);
    }

    public void Dispose()
    {
        foreach (var block in _blocks.Values)
            block.Dispose();
        _blocks.Clear();
    }

    /// <summary>Whether a part of the block may turn to glass: it lies between the clearing and the camera.</summary>
    private bool IsBeforeClearing(StaticBlock block, Vector3 eye)
    {
        var reach = new Vector3(_clearing.W + 1);
        var (from, way) = (_clearing.AsVector3(), eye - _clearing.AsVector3());
        return new Bounds(block.bounds.min - reach, block.bounds.max + reach).Crosses(from, Vector3.One / way);
    }

    private void Add(MeshRenderer renderer)
    {
        var bounds = renderer.mesh.bounds.Through(renderer.transform.toWorld);
        var (first, last) = (bounds.min / BlockSize, bounds.max / BlockSize);
        for (int x = (int)MathF.Floor(first.X); x <= last.X; x++)
        {
            for (int z = (int)MathF.Floor(first.Z); z <= last.Z; z++)
            {
                var place = new BlockPlace(x, z, renderer.castsShadow, renderer.isHouse);
                if (!_blocks.TryGetValue(place, out var block))
                    _blocks[place] = block = new StaticBlock(new Vector2(x, z) * BlockSize, BlockSize);
                block.Add(renderer, bounds);
            }
        }
    }
}
