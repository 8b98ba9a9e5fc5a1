using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Draws all static solids. They are merged into square blocks, so that there are few draw calls, and none for what is out of sight.
/// </summary>
internal sealed class StaticScenery : IDisposable
{
    // In metres: the size of a block, and the distance from the picture's middle within which blocks are merged ahead of time.
    private const float BlockSize = 12.5f, PreparedReach = 55;

    private readonly Dictionary<BlockPlace, StaticBlock> _blocks = [];
    // In metres. Canopies within this distance from the picture's middle may hide the player.
    private const float CanopyReach = 18;

    private readonly List<StaticBlock> _inView = [], _above = [];
    private int _knownChanges = -1;

    private readonly record struct BlockPlace(int x, int z, bool castsShadow);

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

    public void DrawShadows(in Frustum sun)
    {
        foreach (var (place, block) in _blocks)
        {
            if (!place.castsShadow || !sun.Sees(block.bounds))
                continue;
            block.Draw();
            block.DrawCanopies();
        }
    }

    /// <summary>
    /// Draws near blocks first and the ground last, so that few pixels are drawn twice. Canopies above the player come later, in <see
    /// cref="DrawCanopies"/>.
    /// </summary>
    public void Draw(in Frustum view, Vector3 eye, Vector3 middle)
    {
        _inView.Clear();
        _above.Clear();
        foreach (var (place, block) in _blocks)
        {
            if (!view.Sees(block.bounds))
                continue;
            block.distance = Vector3.DistanceSquared(block.bounds.center, eye) + (place.castsShadow ? 0 : 1e9f);
            _inView.Add(block);
        }
        _inView.Sort(static (one, other) => one.distance.CompareTo(other.distance));
        foreach (var block in _inView)
        {
            block.Draw();
            if (!block.hasCanopies)
                continue;
            if (Vector3.Distance(block.bounds.center with { Y = 0 }, middle) < CanopyReach)
                _above.Add(block);
            else
                block.DrawCanopies();
        }
    }

    /// <summary>Adds the blocks of the last picture.</summary>
    public void Raise(Skyline skyline)
    {
        foreach (var block in _inView)
            block.Raise(skyline);
    }

    /// <summary>
    /// Draws the canopies above the player, except for those that make way. The depth comes first, so that only their outside is seen.
    /// </summary>
    public void DrawCanopies(ShaderProgram program, Vector3 middle)
    {
        if (_above.Count == 0)
            return;
        program.Set("clearing", new Vector3(middle.X, middle.Z, 1));
        Rlgl.ColorMask(false, false, false, false);
        foreach (var block in _above)
            block.DrawCanopies();
        Rlgl.ColorMask(true, true, true, true);
        foreach (var block in _above)
            block.DrawCanopies();
        program.Set("clearing", Vector3.Zero);
    }

    public void Dispose()
    {
        foreach (var block in _blocks.Values)
            block.Dispose();
        _blocks.Clear();
    }

    private void Add(MeshRenderer renderer)
    {
        var bounds = renderer.mesh.bounds.Through(renderer.transform.toWorld);
        var (first, last) = (bounds.min / BlockSize, bounds.max / BlockSize);
        for (int x = (int)MathF.Floor(first.X); x <= last.X; x++)
        {
            for (int z = (int)MathF.Floor(first.Z); z <= last.Z; z++)
            {
                var place = new BlockPlace(x, z, renderer.castsShadow);
                if (!_blocks.TryGetValue(place, out var block))
                    _blocks[place] = block = new StaticBlock(new Vector2(x, z) * BlockSize, BlockSize);
                block.Add(renderer, bounds);
            }
        }
    }
}
