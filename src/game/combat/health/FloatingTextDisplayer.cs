namespace Grimsquad.Combat;

/// <summary>A short text over the battlefield, such as the damage of a hit. It stands still until it is told to float away.</summary>
public sealed class FloatingTextDisplayer : Component
{
    private const float PunchSeconds = 0.25f;

    /// <summary>Metres between the rows in which numbers are stacked where they would cover each other.</summary>
    private const float Row = 0.62f;
    private const int MostRows = 4;

    /// <summary>From this many numbers on, new ones are smaller, so that the fighters stay visible.</summary>
    private const int Throng = 4;
    private const float SizeInThrong = 0.7f;

    /// <summary>Share of the usual height that numbers rise in a throng, so that they don't run into those above.</summary>
    private const float RiseInThrong = 0.3f;

    /// <summary>When there are more numbers, the oldest one that already fades makes room.</summary>
    private const int MostNumbers = 7;

    /// <summary>Half the width of a letter, in metres.</summary>
    private const float LetterWidth = 0.2f;

    private static readonly List<FloatingTextDisplayer> Numbers = [];

    /// <summary>Metres that the text rises while it fades.</summary>
    public float floatingTextHeight = 2;

    private WorldText floatingText = null!;
    private Vector3 _initialPosition;
    private float _floatingTime, _floatsSince, _punch, _punchedSince, _bounce;
    private float _size = 1, _lift;
    private bool _isFloating, _isNumber;
    private Color _hitColor, _coldColor;

    /// <summary>The side of the player on which the text stays: 1 is right, -1 is left, 0 is none as long as it doesn't cover him.</summary>
    private int _side;

    public void ShowText(Vector3 position, string text, Color color, bool floatingAnimation, float floatingTime, float punchScale)
    {
        transform.position = _initialPosition = position;
        (floatingText.text, floatingText.color) = (text, color.WithAlpha(1));
        (_floatingTime, _punch, _punchedSince, _isFloating) = (floatingTime, punchScale, 0, false);
        if (floatingAnimation)
            StartFloating();
    }

    /// <summary>Shows damage, in a free place near the position.</summary>
    /// <param name="isCold">Whether frost caused it.</param>
    public void ShowNumber(Vector3 position, int amount, bool isCold, bool floatingAnimation, float floatingTime, float punchScale)
    {
        ShowText(position, NumberToStringPool.Get[amount], isCold ? _coldColor : _hitColor, floatingAnimation, floatingTime, punchScale);
        if (_isNumber)
            return;
        _isNumber = true;
        Numbers.RemoveAll(static other => !other.IsAlive()); // a scene may have ended in the middle of a fight
        if (Numbers.Count >= MostNumbers)
            Numbers.Find(static other => other._isFloating)?.sceneObject.SetActive(false);
        _size = Numbers.Count >= Throng ? SizeInThrong : 1;
        FindRow(position);
        Numbers.Add(this);
    }

    /// <summary>Lets the text rise and fade, and go back to its pool.</summary>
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

    protected override void OnDisable()
    {
        Numbers.Remove(this);
        (_isNumber, _size, _lift, _side) = (false, 1, 0, 0);
    }

    protected override void Update()
    {
        // Swells and shrinks as a tween would; there are too many numbers for a tween each.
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
        transform.position = StepAside(_initialPosition + new Vector3(0, floatingTextHeight * (_size < 1 ? RiseInThrong : 1) * share, 0));
        floatingText.color = floatingText.color.WithAlpha(MathF.Cos(share * MathF.PI / 2));
        if (share >= 1)
            sceneObject.SetActive(false);
    }

    private static Color ReadColor(string attribute, Color usual) =>
        Color.TryParse(SWRVE.GetResourceAttribute("Gameplay", attribute, ""), out var color) ? color : usual;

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
            var way = other.transform.position - place;
            if (MathF.Abs(Vector3.Dot(way, eye.transform.up)) < Row * 0.8f
                && MathF.Abs(Vector3.Dot(way, eye.transform.right)) < LetterWidth * (floatingText.text.Length + other.floatingText.text.Length + 1))
                return false;
        }
        return true;
    }

    /// <summary>Moves the text beside the squad where it would cover their faces.</summary>
    private Vector3 StepAside(Vector3 place) =>
        Berth.Give(place, LetterWidth * floatingText.text.Length * _size, ref _side) + new Vector3(0, _lift, 0);
}
