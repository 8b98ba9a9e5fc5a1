namespace Grimsquad.Combat;

/// <summary>A short text over the battlefield: how much a hit took, or what was picked up. It stands until told to float away.</summary>
public sealed class FloatingTextDisplayer : Component
{
    private static readonly Color Gold = Color.Hex("FFD25E");

    private const float PunchSeconds = 0.25f;

    /// <summary>Numbers that appear so close together, in seconds and metres, are one blast's.</summary>
    private const float SumSeconds = 0.05f, SumReach = 4;

    /// <summary>How much larger a sum grows with each doubling of its parts, how long it floats, and from how many parts on it is golden.</summary>
    private const float SumGrowth = 0.22f, SumFloatSeconds = 1.2f;
    private const int GoldenCount = 3;

    /// <summary>A new number stands above those that it would cover, so much higher for each, but not far from whom it is about.</summary>
    private const float Row = 0.62f;
    private const int MostRows = 4;

    /// <summary>Where so many are shown already, a single hit's number is smaller, so that one still sees who is fighting.</summary>
    private const int Throng = 4;
    private const float SizeInThrong = 0.7f;

    /// <summary>Half of a letter's width.</summary>
    private const float LetterWidth = 0.2f;

    private static readonly List<FloatingTextDisplayer> Numbers = [];

    /// <summary>How far it rises while it fades.</summary>
    public float floatingTextHeight = 2;

    private WorldText floatingText = null!;
    private Vector3 _initialPosition;
    private float _floatingTime, _floatsSince, _punch, _punchedSince, _bounce;
    private bool _isFloating;

    /// <summary>Of what hits take, and of what the cold does.</summary>
    private Color _hitColor, _coldColor;

    /// <summary>On which side of the player it keeps: 1 to the right, -1 to the left, 0 until it would cover him.</summary>
    private int _side;

    // A number is its own amount and those that have joined it, or it has joined another one and isn't seen itself.
    private FloatingTextDisplayer? _sum;
    private Color _color;
    private Vector3 _center;
    private float _size = 1, _appeared, _lift;
    private int _amount, _joined, _count;

    public void ShowText(Vector3 position, string text, Color color, bool floatingAnimation, float floatingTime, float punchScale)
    {
        transform.position = _initialPosition = position;
        (floatingText.text, floatingText.color) = (text, color.WithAlpha(1));
        _color = color;
        (_floatingTime, _punch, _punchedSince, _isFloating) = (floatingTime, punchScale, 0, false);
        if (floatingAnimation)
            StartFloating();
    }

    /// <summary>Shows what a hit took.</summary>
    /// <param name="isCold">It was the cold that hurt.</param>
    public void ShowNumber(Vector3 position, int amount, bool isCold, bool floatingAnimation, float floatingTime, float punchScale)
    {
        bool isNew = _count == 0;
        var color = isCold ? _coldColor : _hitColor;
        ShowText(position, NumberToStringPool.Get[amount + _joined], color, floatingAnimation, floatingTime, punchScale);
        int added = amount - _amount;
        _amount = amount;
        if (isNew)
        {
            (_count, _center, _appeared) = (1, position, Time.now);
            _sum = null;
            if (_sum == null)
            {
                _size = Numbers.Count >= Throng ? SizeInThrong : 1;
                FindRow(position);
            }
            Numbers.Add(this);
        }
        if (_sum != null)
        {
            floatingText.text = "";
            _sum.Join(added, position, isNew);
        }
        else if (_count > 1)
        {
            ShowSum();
        }
    }

    private void FindRow(Vector3 position)
    {
        if (Camera.main is not { } eye)
            return;
        for (int row = 0; row < MostRows; row++)
        {
            _lift = row * Row;
            if (IsFree(position + new Vector3(0, _lift, 0), eye))
                return;
        }
    }

    private bool IsFree(Vector3 place, Camera eye)
    {
        foreach (var other in Numbers)
        {
            if (!other.IsAlive() || other._sum != null)
                continue;
            var way = other.transform.position - place;
            if (MathF.Abs(Vector3.Dot(way, eye.transform.up)) < Row * 0.8f
                && MathF.Abs(Vector3.Dot(way, eye.transform.right)) < LetterWidth * (floatingText.text.Length + other.floatingText.text.Length))
                return false;
        }
        return true;
    }

    private static FloatingTextDisplayer? FindSum(Vector3 position, Color color)
    {
        Numbers.RemoveAll(static other => !other.IsAlive()); // a scene has ended in the middle of a fight
        foreach (var other in Numbers)
        {
            if (other._sum == null && other._color == color && other._appeared >= Time.now - SumSeconds
                && Vector3.DistanceSquared(other._center, position) < SumReach * SumReach)
                return other;
        }
        return null;
    }

    private void Join(int amount, Vector3 position, bool isNew)
    {
        _joined += amount;
        if (isNew)
        {
            _count++;
            _center += (position - _center) / _count;
        }
        ShowSum();
    }

    private void ShowSum()
    {
        floatingText.text = NumberToStringPool.Get[_amount + _joined];
        if (_floatsSince == 0 || !_isFloating)
            _initialPosition = _center;
        _size = 1 + SumGrowth * MathF.Log2(_count);
        _floatingTime = SumFloatSeconds;
        if (_count >= GoldenCount)
            floatingText.color = Gold.WithAlpha(floatingText.color.a);
    }

    /// <summary>Rises, fades, and goes back to its pool.</summary>
    public void StartFloating()
    {
        if (!_isFloating)
            (_isFloating, _floatsSince) = (true, 0);
    }

    protected override void Awake()
    {
        floatingText = Get<WorldText>()!;
        _bounce = SWRVE.GetResourceAttribute("Gameplay", "NumbersBounce", 1f);
        (_hitColor, _coldColor) = (ReadColor("NumbersColor", new Color(1, 0, 0)), ReadColor("ColdNumbersColor", new Color(0, 1, 1)));
    }

    private static Color ReadColor(string attribute, Color usual) =>
        Color.TryParse(SWRVE.GetResourceAttribute("Gameplay", attribute, ""), out var color) ? color : usual;

    protected override void OnDisable()
    {
        Numbers.Remove(this);
        // Whoever is hit again after that has a number of his own.
        foreach (var other in Numbers)
        {
            if (other._sum == this)
                other._sum = null;
        }
        (_sum, _size, _amount, _joined, _count, _side) = (null, 1, 0, 0, 0, 0);
        _lift = 0;
    }

    protected override void Update()
    {
        // Springs out of size and back, as tweens do; numbers come too thick for one of those each.
        _punchedSince = MathF.Min(_punchedSince + Time.delta, PunchSeconds);
        float share = _punchedSince / PunchSeconds;
        transform.localScale = new Vector3(_size + _bounce * _punch * MathF.Sin(MathF.PI * share) * (1 - share));
        if (!_isFloating)
        {
            transform.position = StepAside(_initialPosition);
            return;
        }
        _floatsSince += Time.delta;
        share = MathF.Min(1, _floatsSince / _floatingTime);
        transform.position = StepAside(_initialPosition + new Vector3(0, floatingTextHeight * share, 0));
        floatingText.color = floatingText.color.WithAlpha(MathF.Cos(share * MathF.PI / 2));
        if (share >= 1)
            sceneObject.SetActive(false);
    }

    /// <summary>Whoever fights in front of the player has his numbers beside him, not over his face.</summary>
    private Vector3 StepAside(Vector3 place) =>
        floatingText.text.Length == 0 ? place : Berth.Give(place, LetterWidth * floatingText.text.Length * _size, ref _side) + new Vector3(0, _lift, 0);
}
