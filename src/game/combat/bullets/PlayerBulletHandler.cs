namespace Grimsquad.Combat;

/// <summary>A bullet of the player. It keeps its size, because giants never fire it.</summary>
public sealed class PlayerBulletHandler : BulletHandler
{
    public override void reset() { }
}
