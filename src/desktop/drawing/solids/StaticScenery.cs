using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Draws all static solids. They are merged into square blocks, so that there are few draw calls, and none for what is out of sight.
/// </summary>
internal sealed class StaticScenery : IDisposable
{
    // In metres: the size of a block, and the distance from the picture's middle within which blocks are merged ahead of time.
    private const float BlockSize = 12.5f, PreparedReach = 55;

    /// <summary>
    /// How much of the canopies between the leader and the camera is gone. It depends only on their place in the picture, so none flickers.
    /// </summary>
    private const float FrontGone = 0.65f;

    /// <summary>What is left of canopies that have disappeared, so that pots and shadows don't stand there alone.</summary>
    private const float Faint = 0.16f;

    /// <summary>Metres beside the way from the leader to the camera within which blocks have such canopies.</summary>
    private const float FrontWidth = 11 + BlockSize * 0.71f;

    private readonly Dictionary<BlockPlace, StaticBlock> _blocks = [];
    private readonly List<StaticBlock> _inView = [], _bare = [];
    private readonly List<StaticBlock> _opened = [];
    private readonly Vector4[] _windows = new Vector4[Openings.Most];
    private readonly Vector3[] _gone = new Vector3[Openings.Most];
    private int _windowCount, _goneCount;
    private Vector2 _leader, _toCamera;
    private int _knownChanges = -1;

    private readonly record struct BlockPlace(int x, int z, bool castsShadow, bool opensUp);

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

    /// <summary>Whether windows are open in the blocks of the last picture.</summary>
    public bool isOpen => _opened.Count > 0;

    /// <summary>Takes over what is open in the next picture.</summary>
    public void Open(in CameraView view)
    {
        (_windowCount, _goneCount, _toCamera) = (0, 0, Vector2.Zero);
        if (view.isStudio || Openings.shown.IsEmpty)
            return;
        var openings = Openings.shown[0];
        openings.windows.CopyTo(_windows);
        openings.canopies.CopyTo(_gone);
        (_windowCount, _goneCount) = (openings.windows.Count, openings.canopies.Count);
        _leader = new Vector2(openings.leader.X, openings.leader.Z);
        _toCamera = Vector2.Normalize(new Vector2(view.eye.X, view.eye.Z) - _leader);
    }

    /// <summary>Draws the blocks that have windows.</summary>
    public void DrawOpened(SolidProgram program)
    {
        program.PlaceScenery();
        program.Set("windowCount", _windowCount);
        program.Set("windows", _windows);
        foreach (var block in _opened)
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
    /// Draws near blocks first and the ground last, so that few pixels are drawn twice. Blocks with windows, and those with transparent
    /// canopies, come later, in <see cref="DrawOpened"/> and <see cref="DrawCanopies"/>.
    /// </summary>
    public void Draw(SolidProgram program, in Frustum view, Vector3 eye)
    {
        program.PlaceScenery();
        _inView.Clear();
        _bare.Clear();
        _opened.Clear();
        foreach (var (place, block) in _blocks)
        {
            if (!view.Sees(block.bounds))
                continue;
            block.isOpened = place.opensUp && IsOpened(block, eye);
            block.distance = Vector3.DistanceSquared(block.bounds.center, eye) + (place.castsShadow ? 0 : 1e9f);
            _inView.Add(block);
        }
        _inView.Sort(static (one, other) => one.distance.CompareTo(other.distance));
        foreach (var block in _inView)
        {
            if (block.isOpened)
                _opened.Add(block);
            else
                block.Draw();
            if (block.hasCanopies && IsBare(block))
                _bare.Add(block);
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

    /// <summary>Draws the blocks in which canopies are transparent or disappear.</summary>
    public void DrawCanopies(SolidProgram program)
    {
        if (_bare.Count == 0)
            return;
        ThinFront(program);
        DrawBare(program);
        program.Set("frontGone", 0f);
    }

    /// <summary>Makes canopies between the leader and the camera transparent in what is drawn next.</summary>
    public void ThinFront(SolidProgram program)
    {
        program.Set("front", new Vector4(_leader, _toCamera.X, _toCamera.Y));
        program.Set("frontGone", _toCamera == Vector2.Zero ? 0 : FrontGone);
    }

    /// <summary>Draws the canopies that have disappeared faintly. They come after the effects, so that they hide none.</summary>
    public void DrawFaintCanopies(SolidProgram program)
    {
        if (_bare.Count == 0 || _goneCount == 0)
            return;
        program.Set("faint", Faint);
        DrawBare(program);
        program.Set("faint", 0f);
    }

    /// <summary>Draws the canopies that aren't solid. The depth comes first, so that only their outside is seen.</summary>
    private void DrawBare(SolidProgram program)
    {
        program.PlaceScenery();
        program.Set("bareCount", _goneCount);
        program.Set("bare", _gone);
        Rlgl.ColorMask(false, false, false, false);
        foreach (var block in _bare)
            block.DrawCanopies();
        Rlgl.ColorMask(true, true, true, true);
        foreach (var block in _bare)
            block.DrawCanopies();
        program.Set("bareCount", 0);
    }

    public void Dispose()
    {
        foreach (var block in _blocks.Values)
            block.Dispose();
        _blocks.Clear();
    }

    /// <summary>Whether a window may reach into the block. It leads from a person to the camera, and gets narrower.</summary>
    private bool IsOpened(StaticBlock block, Vector3 eye)
    {
        foreach (var window in _windows.AsSpan(0, _windowCount))
        {
            var reach = new Vector3(window.W + 1);
            var (from, way) = (window.AsVector3(), eye - window.AsVector3());
            if (new Bounds(block.bounds.min - reach, block.bounds.max + reach).Crosses(from, Vector3.One / way))
                return true;
        }
        return false;
    }

    private bool IsBare(StaticBlock block)
    {
        var (min, max) = block.bounds;
        var way = new Vector2(block.bounds.center.X, block.bounds.center.Z) - _leader;
        if (Vector2.Dot(way, _toCamera) > -0.71f * BlockSize && MathF.Abs(way.X * _toCamera.Y - way.Y * _toCamera.X) < FrontWidth
            && _toCamera != Vector2.Zero)
            return true;
        foreach (var canopy in _gone.AsSpan(0, _goneCount))
        {
            if (canopy.X > min.X && canopy.X < max.X && canopy.Y > min.Z && canopy.Y < max.Z)
                return true;
        }
        return false;
    }

    private void Add(MeshRenderer renderer)
    {
        var bounds = renderer.mesh.bounds.Through(renderer.transform.toWorld);
        var (first, last) = (bounds.min / BlockSize, bounds.max / BlockSize);
        for (int x = (int)MathF.Floor(first.X); x <= last.X; x++)
        {
            for (int z = (int)MathF.Floor(first.Z); z <= last.Z; z++)
            {
                var place = new BlockPlace(x, z, renderer.castsShadow, renderer.opensUp);
                if (!_blocks.TryGetValue(place, out var block))
                    _blocks[place] = block = new StaticBlock(new Vector2(x, z) * BlockSize, BlockSize);
                block.Add(renderer, bounds);
            }
        }
    }
}
