using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Shows what the player has just got over the place where it was: each amount with its icon. It stays in the picture when he runs on.
/// </summary>
public sealed class LootSign : Callout
{
    public const float Seconds = 3;

    private const float Height = 52, GrowSeconds = 0.3f, FadeSeconds = 0.35f;
    private static readonly Lettering Amount = new(28, FontWeight.Bold);

    private Group _all = null!;
    private Vector3 _ground;
    private float _above, _ends;

    /// <param name="above">In canvas units, from the ground up to the sign.</param>
    /// <param name="title">Words before the amounts.</param>
    /// <param name="loot">Those without an amount are left out.</param>
    public static void Show(Vector3 ground, float above, string title, params ReadOnlySpan<(IconSet icon, int amount)> loot)
    {
        if (LevelController.Instance?.displays.canvas is not { } canvas)
            return;
        var plate = canvas.AddPlate("Loot", Place.Center(0, 0, 0, Height));
        plate.LineUp(14, left: 20, right: 20);
        plate.AddText(title, GiantCall.Lettering, color: Look.Lamp);
        foreach (var (icon, amount) in loot)
        {
            if (amount <= 0)
                continue;
            plate.AddLine(Place.Left(0, 0), 6, part =>
            {
                part.AddIcon(icon.solid, 32);
                part.AddText($"+{amount}", Amount);
            });
        }
        plate.Add<LootSign>(sign =>
        {
            sign._all = plate.Add<Group>(static group => group.blocksPointer = false);
            (sign._ground, sign._above, sign._ends) = (ground, above, Time.now + Seconds);
        });
        if (Motion.isReduced)
            return;
        plate.transform.localScale = new Vector3(0.4f);
        plate.transform.TweenScale(1, GrowSeconds).SetEase(Ease.OutBack);
    }

    protected override void LateUpdate()
    {
        float left = _ends - Time.now;
        _all.alpha = Math.Clamp(left / FadeSeconds, 0, 1);
        StandOver(_ground, _above, SignRank.Help);
        if (left <= 0)
            SceneObject.Destroy(sceneObject);
    }
}
