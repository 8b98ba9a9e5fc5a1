namespace Grimsquad.Combat;

/// <summary>
/// Finds where the view shows most of the enemies who fight near the player in the free part of the picture: between the displays along
/// its edges.
/// </summary>
/// <param name="ahead">The direction on the map that is up in the picture.</param>
internal sealed class FightView(Vector3 ahead)
{
    /// <summary>Seconds between two looks at the enemies and the ground.</summary>
    private const float Pause = 0.25f;

    /// <summary>The number of enemies that are a crowd.</summary>
    private const int Crowd = 3;

    /// <summary>
    /// Metres of the picture that a giant and the call above it take beyond an ordinary body, for each unit of its size.
    /// </summary>
    private const float GiantsRoom = 2.6f;

    /// <summary>How many enemies a giant is worth: players have to see its warnings and when it is open.</summary>
    private const float GiantsWeight = 4;

    /// <summary>
    /// The most metres that the view moves from its place at rest: to each side, and up or down in the picture. More would hide who comes
    /// from the other side.
    /// </summary>
    private const float MostAside = 3.4f, MostUpright = 2.8f;

    /// <summary>Metres between the places that are compared.</summary>
    private const float Grid = 0.5f;

    /// <summary>
    /// Metres inside the free part from which on an enemy counts in full, and metres outside it from which on he doesn't count.
    /// </summary>
    private const float Inside = 1, Outside = 3;

    /// <summary>The last metres of the player's sight, over which enemies count less and less.</summary>
    private const float Fading = 6;

    /// <summary>The share of an enemy that has to be gained for a way of one metre. It grows with the square of the way.</summary>
    private const float Effort = 0.04f;

    /// <summary>Metres from the player at which it looks for ground, and by which that may be off.</summary>
    private const float GroundReach = 9, Clearance = 2;

    /// <summary>
    /// The most metres that the view moves away from sides without ground, and the length of the open sides' sum from which it does so: the
    /// sum at a straight quay.
    /// </summary>
    private const float GroundShift = 3, Quay = 2.4f;

    private const int Sides = 8;

    private readonly Vector3 _right = new(ahead.Z, 0, -ahead.X);

    /// <summary>
    /// The enemies who fight: their places from the player, to the right and ahead, the room above their feet, and their weight.
    /// </summary>
    private readonly List<(Vector2 place, float room, float weight)> _fighters = [];
    private float _nextLook;

    /// <summary>The number of enemies near the player at the last look.</summary>
    private int _near;

    /// <summary>How far the view moves for them, to the right and ahead. Null until that is found.</summary>
    private Vector2? _move;

    /// <summary>What players want to see before anything else: a falling giant with its size, or an event of the mission.</summary>
    public static (SceneObject place, float giantScale)? spectacle =>
        Corpse.fallingGiant is { } fallen ? (fallen.sceneObject, fallen.size)
        : Fight.Instance?.briefing.spectacle is { } place && place.IsAlive() ? (place, 0) : null;

    /// <summary>Whether enemies are near the player, even if they don't fight.</summary>
    public bool hasEnemies => _near > 0;

    /// <summary>Whether several enemies are near the player, even if they don't fight.</summary>
    public bool isCrowd => _near >= Crowd;

    /// <summary>The factor on the camera's usual distance, and so on the ground that is in the picture.</summary>
    public float width = 1;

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

    /// <summary>Moves the view from a wanted offset to where it shows most of the fight.</summary>
    public Vector3 Fit(Vector3 look)
    {
        var wanted = Limit(new(Vector3.Dot(look, _right), Vector3.Dot(look, ahead)));
        _move ??= FindMove(wanted);
        var view = Limit(wanted + _move.Value);
        return _right * view.X + ahead * view.Y;
    }

    private static Vector2 Limit(Vector2 view) => Vector2.Clamp(view, new(-MostAside, -MostUpright), new(MostAside, MostUpright));

    private Vector2 FindMove(Vector2 wanted)
    {
        const int Columns = (int)(2 * MostAside / Grid), Rows = (int)(2 * MostUpright / Grid);
        if (_fighters.Count == 0)
            return Vector2.Zero;
        float all = 0;
        foreach (var (_, _, weight) in _fighters)
            all += weight;
        // In a crowd, a single enemy is worth less of a way.
        float effort = Effort * MathF.Sqrt(MathF.Max(1, all)), most = Sum(wanted);
        var best = Vector2.Zero;
        for (int column = -Columns; column <= Columns; column++)
        {
            for (int row = -Rows; row <= Rows; row++)
            {
                var move = new Vector2(column, row) * Grid;
                if (Limit(wanted + move) != wanted + move)
                    continue;
                float sum = Sum(wanted + move) - effort * move.LengthSquared();
                if (sum > most)
                    (most, best) = (sum, move);
            }
        }
        return best;
    }

    /// <summary>Returns how many enemies the view shows.</summary>
    private float Sum(Vector2 view)
    {
        float sum = 0;
        foreach (var (place, room, weight) in _fighters)
        {
            var seen = place - view;
            float inside = MathF.Min(MathF.Min(FreePart.Ahead * width - room - seen.Y, FreePart.Back * width + seen.Y),
                FreePart.Aside * width + FreePart.Widening * seen.Y - MathF.Abs(seen.X));
            sum += weight * Math.Clamp((inside + Outside) / (Inside + Outside), 0, 1);
        }
        return sum;
    }

    private void LookAtEnemies(Vector3 player)
    {
        _fighters.Clear();
        _move = null;
        _near = Fight.throng.all.Length;
        foreach (var enemy in Fight.throng.all)
        {
            if (enemy.aiController?.target != null)
                Add(enemy.obj, enemy.healthHandler is { isGiant: true } giant ? giant.giantScale : 0);
        }
        if (spectacle is { } sight)
        {
            _fighters.Clear(); // it is worth more than all others
            Add(sight.place, sight.giantScale);
        }

        void Add(SceneObject fighter, float giantScale)
        {
            var way = fighter.transform.position - player;
            var place = new Vector2(Vector3.Dot(way, _right), Vector3.Dot(way, ahead));
            float weight = Math.Clamp((Throng.Sight - place.Length()) / Fading, 0, 1);
            _fighters.Add((place, GiantsRoom * giantScale, giantScale > 0 ? GiantsWeight * weight : weight));
        }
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
        return open * (GroundShift / MathF.Max(Quay, open.Length()));
    }
}
