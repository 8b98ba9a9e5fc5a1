namespace Grimsquad.Platform;

/// <summary>The blocks that a surface is baked from: ground and obstacles.</summary>
internal sealed class Site
{
    /// <summary>The height of a body in metres. It can pass below blocks that hang higher.</summary>
    private const float Headroom = 2;

    /// <summary>Bodies can walk over obstacles up to this height, in metres.</summary>
    private const float Climb = 0.4f;

    private const int MostCells = 1 << 14;

    public readonly float ground;
    public readonly Vector2 origin;
    public readonly Vector2 size;
    private readonly Block[] _blocks;

    public Site(Block[] blocks, float ground)
    {
        _blocks = blocks;
        this.ground = ground;
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (ref readonly var block in blocks.AsSpan())
        {
            if (!IsGround(block))
                continue;
            var (sin, cos) = MathF.SinCos(block.heading * Headings.DegreesToRadians);
            var reach = new Vector2(
                MathF.Abs(cos) * block.size.X + MathF.Abs(sin) * block.size.Z,
                MathF.Abs(sin) * block.size.X + MathF.Abs(cos) * block.size.Z) / 2;
            min = Vector2.Min(min, block.center.Flat() - reach);
            max = Vector2.Max(max, block.center.Flat() + reach);
        }
        if (max.X > min.X)
            (origin, size) = (min, max - min);
    }

    /// <summary>The cell size of the plan: ten centimetres, or more if the site would need too many cells.</summary>
    public float finestCell
    {
        get
        {
            float cell = 0.1f;
            while (MathF.Max(size.X, size.Y) > cell * MostCells)
                cell *= 2;
            return cell;
        }
    }

    /// <summary>Marks where a body of the given radius can stand.</summary>
    public GroundPlan Draw(float cell, float radius)
    {
        var plan = new GroundPlan(origin, size, cell);
        foreach (ref readonly var block in _blocks.AsSpan())
        {
            if (IsGround(block))
                plan.Draw(block, 0, isFree: true);
        }
        plan.Wear(radius);
        foreach (ref readonly var block in _blocks.AsSpan())
        {
            if (IsObstacle(block))
                plan.Draw(block, radius, isFree: false);
        }
        return plan;
    }

    private bool IsGround(in Block block) => block.isWalkable && MathF.Abs(block.top - ground) <= Climb;

    /// <summary>Whether the block is an obstacle. Blocks marked as not walkable are, even if they are flat.</summary>
    private bool IsObstacle(in Block block) =>
        block.top > ground + (block.isWalkable ? Climb : -0.1f) && block.bottom < ground + Headroom;
}
