namespace Grimsquad.Combat;

/// <summary>How much players need a sign over the fight, from the least to the most.</summary>
public enum SignRank
{
    /// <summary>The name of somebody or something.</summary>
    Name,

    /// <summary>The damage of a hit.</summary>
    Number,

    /// <summary>What an enemy notices or calls, the health of enemies whom the player doesn't aim at, and the time left for gear.</summary>
    Enemy,

    /// <summary>Where the player has to go.</summary>
    Way,

    /// <summary>The health of people on the player's side.</summary>
    Friend,

    /// <summary>The health of the player's target.</summary>
    Target,

    /// <summary>The health of a protected person who needs help now. This sign and those of danger may cover the leader.</summary>
    Help,

    /// <summary>A special attack that is about to come.</summary>
    Danger,
}

/// <summary>
/// Keeps signs over the fight from lying on each other and on the leader. Where several want the same place in the picture, the most
/// important one is seen, and of equal ones the oldest. Floating texts rise until they have room (<see cref="FindRise"/>).
/// </summary>
public static class SignOrder
{
    private const float FadeSeconds = 0.12f;

    /// <summary>
    /// The room in pixels that a hidden sign needs around it before it comes back, so that it doesn't flicker. It is for a picture that is
    /// <see cref="UsualHeight"/> pixels high.
    /// </summary>
    private const float Spare = 9, UsualHeight = 1080;

    /// <summary>Half of a person's width and height on the screen, in metres.</summary>
    private const float Width = 0.45f, Height = 1.1f;

    private static readonly SceneValue<SceneObject?> Leader = new();
    private static readonly SceneValue<bool> IsBrawl = new();
    private static readonly SceneValue<List<TakenPlace>> SignsOfScene = new(static () => new(64));
    private static List<TakenPlace> Signs => SignsOfScene.value;
    private static readonly SceneValue<Rect> Banner = new();

    /// <summary>The player, whom less important signs mustn't cover.</summary>
    public static SceneObject? leader { private get => Leader.value.IsAlive() ? Leader.value : null; set => Leader.value = value; }

    /// <summary>Whether he only has a moment to read the picture, so that there are fewer and smaller texts.</summary>
    public static ref bool isBrawl => ref IsBrawl.value;

    /// <summary>The part of the screen that a banner covers for a moment, in pixels. Signs at the picture's edge stand below it.</summary>
    public static ref Rect banner => ref Banner.value;

    private static float spare => Spare * Screen.height / UsualHeight;

    /// <summary>Whether a display is before the leader and covers him.</summary>
    public static bool CoversLeader(Vector3 place, float halfSize)
    {
        if (leader is not { } covered || Camera.main is not { } eye)
            return false;
        var way = place - covered.transform.position - Vector3.UnitY;
        return Vector3.Dot(way, eye.transform.forward) < 0 && MathF.Abs(Vector3.Dot(way, eye.transform.right)) < Width + halfSize
            && MathF.Abs(Vector3.Dot(way, eye.transform.up)) < Height + halfSize;
    }

    /// <summary>
    /// Takes a place on the screen for a sign, in pixels. Returns false if something more important is there. Signs that are shown ask
    /// again in each frame. Those outside of the picture are in nobody's way.
    /// </summary>
    public static bool HasRoom(object sign, SignRank rank, Rect place)
    {
        if (!new Rect(0, 0, Screen.width, Screen.height).Intersects(place))
            return true;
        int own = Find(sign);
        bool wasSeen = own < Signs.Count && Signs[own].isSeen;
        var wanted = wasSeen ? place : place.Grow(spare);
        bool isFree = rank >= SignRank.Help || !FindLeader().Intersects(wanted);
        for (int i = 0; i < Signs.Count && isFree; i++)
        {
            var other = Signs[i];
            bool comesFirst = other.rank > rank || other.rank == rank && rank != SignRank.Number && i < own;
            isFree = !comesFirst || !other.isSeen || !other.place.Intersects(wanted);
        }
        var entry = new TakenPlace(sign, rank, place, isFree, Time.frame);
        if (own < Signs.Count)
            Signs[own] = entry;
        else
            Signs.Add(entry);
        return isFree;
    }

    /// <inheritdoc cref="HasRoom(object, SignRank, Rect)"/>
    /// <param name="size">In canvas units.</param>
    public static bool HasRoom(RectTransform sign, SignRank rank, Vector2 size) =>
        HasRoom(sign, rank, Rect.Around(sign.screenRect.center, size * (sign.sceneObject.GetInParents<Canvas>()?.scale ?? 1)));

    /// <summary>Takes a place for a text in the world, and fades the text while it has none.</summary>
    public static void Fade(WorldText text, SignRank rank)
    {
        if (Camera.main is { } eye)
            text.color = text.color.WithAlpha(Fade(text.color.a, HasRoom(text, rank, PlaceOf(text, eye))));
    }

    /// <summary>Returns the next opacity of a sign that comes or goes.</summary>
    public static float Fade(float alpha, bool isSeen, float least = 0) => Motion.Approach(alpha, isSeen ? 1 : least, FadeSeconds);

    /// <summary>
    /// Returns how many pixels a floating text has to rise to be above what it touches: a more important sign, or another floating text
    /// that has its place in this frame.
    /// </summary>
    /// <param name="avoidsLeader">Whether it also rises above the leader. A number would seem to be his there.</param>
    public static float FindRise(Rect text, bool avoidsLeader = false)
    {
        var withSpare = text.Grow(spare);
        foreach (var other in Signs)
        {
            bool isText = other.rank == SignRank.Number;
            var wanted = isText ? text : withSpare;
            if (other.isSeen && other.rank >= SignRank.Number && other.frame >= (isText ? Time.frame : Time.frame - 1)
                && other.place.Intersects(wanted))
                return other.place.top - wanted.bottom + 1;
        }
        var leader = avoidsLeader ? FindLeader() : default;
        return leader.Intersects(withSpare) ? leader.top - withSpare.bottom + 1 : 0;
    }

    /// <summary>The rectangle of a text on the screen, in pixels.</summary>
    public static Rect PlaceOf(WorldText text, Camera eye) => PlaceOf(text.transform.position, text.halfSize, eye);

    /// <summary>The height on the screen of a metre that stands upright in the picture.</summary>
    public static float PixelsPerMetre(Vector3 place, Camera eye) => (OnScreen(place + eye.transform.up, eye) - OnScreen(place, eye)).Y;

    private static Vector2 OnScreen(Vector3 place, Camera eye)
    {
        var point = eye.WorldToScreen(place);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>Forgets the signs that no longer ask, and returns the sign's number. That of a new sign is the next free one.</summary>
    private static int Find(object sign)
    {
        int own = -1;
        for (int i = 0; i < Signs.Count; i++)
        {
            if (Signs[i].frame < Time.frame - 1)
                Signs.RemoveAt(i--);
            else if (Signs[i].sign == sign)
                own = i;
        }
        return own < 0 ? Signs.Count : own;
    }

    /// <summary>The leader's place on the screen, in pixels.</summary>
    public static Rect FindLeader() => leader is { } covered && Camera.main is { } eye
        ? PlaceOf(covered.transform.position + Vector3.UnitY, new Vector2(Width, Height), eye) : default;

    private static Rect PlaceOf(Vector3 middle, Vector2 halfSize, Camera eye) =>
        Rect.Around(OnScreen(middle, eye), 2 * halfSize * PixelsPerMetre(middle, eye));

    private readonly record struct TakenPlace(object sign, SignRank rank, Rect place, bool isSeen, int frame);
}
