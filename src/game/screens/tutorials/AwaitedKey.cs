using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the key for which a lesson has stopped the player over his head. That is where he looks when he can't run on.
/// </summary>
public sealed class AwaitedKey : Graphic
{
    private const float Size = 62;

    private static readonly Vector3 OverHead = new(0, 3, 0);

    /// <summary>Returns the key's name.</summary>
    public Func<string>? control;

    public AwaitedKey() => takesPointer = false;

    protected override void LateUpdate()
    {
        if (Fight.leader is { } player && Camera.main is { } eye)
            transform.position = eye.WorldToScreen(player.transform.position + OverHead) with { Z = 0 };
    }

    protected override void Draw(Painter painter)
    {
        if (control != null)
            MoveKeys.DrawCap(painter, control(), rectTransform.rect.center, Size, isLit: true);
    }
}
