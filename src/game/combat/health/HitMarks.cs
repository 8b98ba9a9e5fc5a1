namespace Grimsquad.Combat;

/// <summary>Marks the enemies that have just hit the player with rings, and shows the direction of distant ones with arcs.</summary>
public sealed class HitMarks : Component
{
    private const float Seconds = 0.7f, Lift = 0.08f, Near = 2;

    /// <summary>One mark for each attacker that can be shown at a time.</summary>
    public Mark[] marks = [];

    public readonly record struct Mark(MeshRenderer arc, GroundRing ring);

    private AttackCounter? _attacks;

    protected override void Update()
    {
        if (Fight.Instance?.player is not { } player || !player.IsAlive())
            return;
        var health = player.Get<HealthHandler>()!;
        _attacks ??= new(health);
        int shown = 0;
        for (int i = _attacks.latest.Count - 1; i >= 0 && shown < marks.Length && !health.isDead(); i--)
        {
            var (by, at) = _attacks.latest[i];
            float left = 1 - (Time.now - at) / Seconds;
            if (left > 0 && by.IsAlive() && by != player)
                Show(marks[shown++], player.transform.position, by, left);
        }
        for (; shown < marks.Length; shown++)
        {
            marks[shown].arc.sceneObject.SetActive(false);
            marks[shown].ring.sceneObject.SetActive(false);
        }
    }

    private static void Show(Mark mark, Vector3 player, SceneObject by, float left)
    {
        var way = (by.transform.position - player) with { Y = 0 };
        bool isFar = way.Length() > Near;
        mark.arc.sceneObject.SetActive(isFar);
        if (isFar)
        {
            mark.arc.transform.position = player with { Y = Lift };
            mark.arc.transform.forward = Vector3.Normalize(way);
        }
        mark.arc.alpha = MathF.Min(1, 2 * left);
        bool isSomebody = by.activeInHierarchy && by.Get<HealthHandler>()?.isDead() == false;
        mark.ring.sceneObject.SetActive(isSomebody);
        mark.ring.transform.position = by.transform.position with { Y = 0 };
        mark.ring.color = Palette.Hostile.WithAlpha(MathF.Min(1, 2 * left));
    }
}
