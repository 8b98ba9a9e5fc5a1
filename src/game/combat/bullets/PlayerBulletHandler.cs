namespace Grimsquad.Combat;

/// <summary>A bullet of the player's, which no elite ever enlarges.</summary>
public sealed class PlayerBulletHandler : BulletHandler
{
    public override void reset() { }
}
