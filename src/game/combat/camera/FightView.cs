namespace Grimsquad.Combat;

/// <summary>
/// Finds how far the view has to move, so that the enemies who fight near the player stand in the free part of the picture: between the
/// displays along its edges.
/// </summary>
/// <param name="ahead">The direction on the map that is up in the picture.</param>
internal sealed class FightView(Vector3 ahead)
{
    /// <summary>Seconds between two looks at the enemies and the ground.</summary>
    private const float Pause = 0.25f;

    /// <summary>Enemies count within this many metres of the player, so that the view moves before they reach the picture.</summary>
    private const float Reach = 20;

    /// <summary>The number of enemies that are a crowd.</summary>
    private const int Crowd = 3;

    /// <summary>Metres of the picture that a giant's body takes above its feet, for each unit of its size.</summary>
    private const float GiantsRoom = 1.2f;

    /// <summary>
    /// The most metres that the view moves back for pursuers. More would hide the street ahead, into which the player runs.
    /// </summary>
    private const float MostBack = 0.9f;

    /// <summary>The most metres that the view moves ahead for enemies. More would hide what comes from below.</summary>
    private const float MostAhead = 1.8f;

    /// <summary>Metres from the player at which it looks for ground, and by which that may be off.</summary>
    private const float GroundReach = 9, Clearance = 2;

    /// <summary>The most metres that the view moves away from sides without ground.</summary>
    private const float GroundShift = 1.2f;

    private const int Sides = 8;

    private readonly List<ObjectInfo> _near = [];
    private readonly Vector3 _right = new(ahead.Z, 0, -ahead.X);
    private float _nextLook;

    /// <summary>
    /// The offsets of the view from its place at rest, to the right and ahead, at which all these enemies stand in that part.
    /// </summary>
    private Vector2 _least, _most;

    /// <summary>Whether enemies are near the player, even if they don't fight.</summary>
    public bool hasEnemies => _near.Count > 0;

    /// <summary>Whether several enemies are near the player, even if they don't fight.</summary>
    public bool isCrowd => _near.Count >= Crowd;

    /// <summary>The factor on the camera's usual distance, and so on the ground that is in the picture.</summary>
    public float width = 1;

    /// <summary>Whether somebody near the player fights.</summary>
    public bool isFight { get; private set; }

    /// <summary>Leads away from water, houses and the level's end, where nobody can stand. Up to <see cref="GroundShift"/> long.</summary>
    public Vector3 openSide { get; private set; }

    public void Look(Vector3 player)
    {
        if (Time.now < _nextLook)
            return;
        _nextLook = Time.now + Pause;
        LookAtEnemies(player);
        openSide = FindOpenSide(player);
    }

    /// <summary>Changes an offset of the view as little as the enemies need. Those on opposite sides get the same room.</summary>
    public Vector3 Fit(Vector3 look)
    {
        if (!isFight)
            return look;
        float far = Vector3.Dot(look, ahead),
            fitting = Math.Clamp(Fit(far, _least.Y, _most.Y), MathF.Min(far, -MostBack), MathF.Max(far, MostAhead));
        return _right * Fit(Vector3.Dot(look, _right), _least.X, _most.X) + ahead * fitting;
    }

    private static float Fit(float wanted, float least, float most) =>
        least > most ? (least + most) / 2 : Math.Clamp(wanted, least, most);

    private void LookAtEnemies(Vector3 player)
    {
        isFight = false;
        (_least, _most) = (new(float.MinValue), new(float.MaxValue));
        var (farLeast, farMost) = (_least, _most);
        foreach (var enemy in LevelInfo.Instance?.getAliveObjectsInArea(player, Reach, HealthType.TYPE_HOSTILE, _near) ?? [])
        {
            if (enemy.aiController?.target == null)
                continue;
            isFight = true;
            var way = enemy.obj.transform.position - player;
            var place = new Vector2(Vector3.Dot(way, _right), Vector3.Dot(way, ahead));
            float top = FreePart.Ahead * width - (enemy.healthHandler is { isGiant: true } giant ? GiantsRoom * giant.giantScale : 0),
                aside = FreePart.Aside * width;
            var (least, most) = (place - new Vector2(aside, top), place + new Vector2(aside, FreePart.Back * width));
            if (Math.Max(Math.Max(least.X, least.Y), -Math.Min(most.X, most.Y)) > CameraFollow.MostLean)
                (farLeast, farMost) = (Vector2.Max(farLeast, least), Vector2.Min(farMost, most));
            else
                (_least, _most) = (Vector2.Max(_least, least), Vector2.Min(_most, most));
        }
        // The view can't reach those who are far away yet. It moves towards them as far as the near ones allow.
        (_least, _most) = (Vector2.Max(_least, Vector2.Min(farLeast, _most)), Vector2.Min(_most, Vector2.Max(farMost, _least)));
    }

    private static Vector3 FindOpenSide(Vector3 player)
    {
        var open = Vector3.Zero;
        for (int side = 0; side < Sides; side++)
        {
            var way = Headings.ToDirection(360f * side / Sides);
            if (Navigation.TryNearest(player + way * GroundReach, Clearance, out _))
                open += way;
        }
        return open * (GroundShift / MathF.Max(1, open.Length()));
    }
}
