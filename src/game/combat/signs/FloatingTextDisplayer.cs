namespace Grimsquad.Combat;

/// <summary>How damage counts: as usual, by frost, against a guard, or in full on a dazed giant.</summary>
public enum HitMood { Usual, Cold, Weak, Strong }

/// <summary>A short text over the battlefield, such as the damage of a hit. It stands still until it is told to float away.</summary>
public sealed class FloatingTextDisplayer : Component
{
    private const float PunchSeconds = 0.25f;

    /// <summary>More damage numbers than this are never seen at once. Those of other victims add up until there is room.</summary>
    private const int MostNumbers = 3, MostInBrawl = 1;

    /// <summary>
    /// From this many numbers at once on, they are smaller, and at twice as many or in a brawl smallest. The last is by how much their size
    /// changes in a second.
    /// </summary>
    private const float Many = 2, Smallest = 0.62f, Resizing = 2;

    /// <summary>The most letters of a text that swells when it appears. Longer ones would cover the fight.</summary>
    private const int MostSwelling = 5;

    /// <summary>Metres in the picture from above a man's head to his feet.</summary>
    private const float Low = 1.4f;

    /// <summary>How fast a text returns to its place when there is room again, per second.</summary>
    private const float Return = 3;

    /// <summary>How often a text is moved out of the way of others within a frame. If that isn't enough, it stays hidden.</summary>
    private const int MostMoves = 12;

    /// <summary>Share of a giant's size by which his numbers are larger, and how much of them is left at least when many are hit.</summary>
    private const float Growth = 0.7f, LeastGiant = 0.85f;

    /// <summary>The factor on the size of numbers that count in full, because a giant is dazed.</summary>
    private const float Strong = 1.35f;

    private static readonly Color UsualColor = new(1, 0, 0), ColdColor = new(0, 1, 1), WeakColor = new(0.74f, 0.74f, 0.82f);

    /// <summary>All texts in play, the oldest first.</summary>
    private static readonly SceneValue<List<FloatingTextDisplayer>> TextsOfScene = new(static () => []);
    private static List<FloatingTextDisplayer> Texts => TextsOfScene.value;
    private static readonly SceneValue<int> _arrangedIn = new(static () => -1);

    /// <summary>The size of damage numbers: smaller when many are hit at once.</summary>
    private static readonly SceneValue<float> _numberSize = new(static () => 1);

    /// <summary>Metres that the text rises while it fades.</summary>
    [SetOutside] public float floatingTextHeight = 2;

    private WorldText floatingText = null!;
    private Vector3 _initialPosition;
    private float _floatingTime, _floatsSince, _punch, _punchedSince;
    private float _alpha = 1, _victimSize = 1;
    private bool _isFloating, _isNumber, _isStrong;

    /// <summary>How far it has risen in the picture to make way for other texts, in metres.</summary>
    private float _rise;

    /// <summary>Whether the number is at its victim's feet, because above the head it would cover the leader or the counters.</summary>
    private bool _isLow;

    public void ShowText(Vector3 position, string text, Color color, bool floatingAnimation, float floatingTime, float punchScale)
    {
        transform.position = _initialPosition = position;
        (floatingText.text, floatingText.color) = (text, color.WithAlpha(1));
        _floatingTime = floatingTime;
        _punch = text.Length > MostSwelling ? 0 : punchScale;
        _punchedSince = 0;
        _isFloating = false;
        _alpha = 1;
        if (!Texts.Contains(this))
            Texts.Add(this);
        if (floatingAnimation)
            StartFloating();
    }

    /// <summary>Shows damage near the position.</summary>
    /// <param name="victimSize">1 for a man, more for giants.</param>
    public void ShowNumber(Vector3 position, int amount, HitMood mood, bool floatingAnimation, float floatingTime, float punchScale,
        float victimSize = 1)
    {
        (_victimSize, _isStrong) = (victimSize, mood == HitMood.Strong);
        var color = mood switch
        {
            HitMood.Cold => ColdColor,
            HitMood.Weak => WeakColor,
            HitMood.Strong => Palette.Lamp, // like the dazed giant's ring and the call to strike
            _ => UsualColor,
        };
        ShowText(position, NumberToStringPool.Get[amount], color, floatingAnimation, floatingTime, mood == HitMood.Weak ? 0 : punchScale);
        _isNumber = true;
    }

    /// <summary>Whose damage or coins the text shows, until it is gone.</summary>
    internal object? owner { get; set; }

    /// <summary>Whether it shows the damage of the player's target.</summary>
    internal bool isTargets { get; set; }

    /// <summary>Lets the text rise and fade, and go back to its pool.</summary>
    public void StartFloating()
    {
        if (!_isFloating)
            (_isFloating, _floatsSince) = (true, 0);
    }

    protected override void Awake() => floatingText = Get<WorldText>()!;

    protected override void OnDisable()
    {
        Texts.Remove(this);
        (_isNumber, _isStrong, isTargets, owner) = (false, false, false, null);
        (_rise, _isLow, _victimSize) = (0, false, 1);
    }

    protected override void Update()
    {
        // Swells and shrinks as a tween would; there are too many numbers for a tween each.
        _punchedSince = MathF.Min(_punchedSince + Time.delta, PunchSeconds);
        float share = _punchedSince / PunchSeconds;
        float swollen = 1 + _punch * MathF.Sin(MathF.PI * share) * (1 - share);
        float size = _victimSize > 1 ? MathF.Max(_numberSize.value, LeastGiant) * (1 + Growth * (_victimSize - 1)) : _numberSize.value;
        transform.localScale = new Vector3(swollen * (_isNumber ? size * (_isStrong ? Strong : 1) : 1));
        if (_isFloating)
        {
            _floatsSince += Time.delta;
            share = MathF.Min(1, _floatsSince / _floatingTime);
            _alpha = MathF.Cos(share * MathF.PI / 2);
            if (share >= 1)
            {
                sceneObject.SetActive(false);
                return;
            }
        }
        transform.position = _initialPosition + new Vector3(0, _isFloating ? floatingTextHeight * share : 0, 0);
        floatingText.color = floatingText.color.WithAlpha(_alpha);
    }

    protected override void LateUpdate()
    {
        if (_arrangedIn.value == Time.frame || Camera.main is not { } eye)
            return;
        _arrangedIn.value = Time.frame;
        Arrange(eye);
    }

    /// <summary>
    /// Places all texts so that none touches another. Those that still count up have precedence over those that fade, and older over newer
    /// ones. In a brawl, the damage of the player's latest target comes before all.
    /// </summary>
    private static void Arrange(Camera eye)
    {
        bool isBrawl = SignOrder.isBrawl;
        int numbers = 0, wanted = 0, most = isBrawl ? MostInBrawl : MostNumbers;
        foreach (var text in Texts)
            wanted += text._isNumber ? 1 : 0;
        float size = isBrawl ? Smallest : float.Lerp(1, Smallest, Math.Clamp((wanted - Many) / Many, 0, 1));
        _numberSize.value += Math.Clamp(size - _numberSize.value, -Resizing * Time.delta, Resizing * Time.delta);
        for (int rank = 0; rank < 3; rank++)
        {
            for (int i = 0; i < Texts.Count; i++)
            {
                var text = Texts[rank == 0 ? Texts.Count - 1 - i : i];
                if ((isBrawl && text.isTargets ? 0 : text._isFloating ? 2 : 1) != rank)
                    continue;
                if (text.floatingText.color.a > 0 && (!text._isNumber || numbers < most) && text.FindPlace(eye))
                {
                    numbers += text._isNumber ? 1 : 0;
                    continue;
                }
                text.floatingText.color = text.floatingText.color.WithAlpha(0);
                if (text._isFloating)
                    text._floatsSince = text._floatingTime; // it would only flash up once more
            }
        }
    }

    /// <summary>
    /// Rises above texts that have a place already, and above more important signs. Other texts than numbers also rise above the leader. It
    /// never moves sideways, where it would seem to belong to somebody else.
    /// </summary>
    /// <returns>False if it has no place between the displays along the picture's edges.</returns>
    private bool FindPlace(Camera eye)
    {
        var (up, free) = (eye.transform.up, FreePart.onScreen);
        _isLow |= _isNumber && (SignOrder.CoversLeader(transform.position, floatingText.halfSize.Y)
            || SignOrder.PlaceOf(floatingText, eye).top > free.top);
        var start = transform.position - (_isLow ? up * (Low * _victimSize) : Vector3.Zero);
        if (!_isFloating)
            _rise *= MathF.Exp(-Return * Time.delta);
        for (int move = 0; move <= MostMoves; move++)
        {
            transform.position = start + up * _rise;
            var place = SignOrder.PlaceOf(floatingText, eye);
            float missing = SignOrder.FindRise(place, avoidsLeader: !_isNumber);
            if (missing <= 0)
                return place.top <= free.top && place.bottom >= free.bottom && SignOrder.HasRoom(floatingText, SignRank.Number, place);
            _rise += missing / SignOrder.PixelsPerMetre(transform.position, eye);
        }
        return false;
    }
}
