namespace Grimsquad.Presentation;

/// <summary>A short text over the battlefield: how much a hit took, or what was picked up. It stands until told to float away.</summary>
public sealed class FloatingTextDisplayer : Component
{
    public static readonly Color Red = Color.Hex("FF5647"), Cyan = Color.Hex("4FE9F5");

    private const float PunchSeconds = 0.25f;

    /// <summary>How far it rises while it fades.</summary>
    public float floatingTextHeight = 2;

    private WorldText floatingText = null!;
    private Vector3 _initialPosition;
    private float _floatingTime, _floatsSince, _punch, _punchedSince;
    private bool _isFloating;

    public void ShowText(Vector3 position, string text, Color color, bool floatingAnimation, float floatingTime, float punchScale)
    {
        transform.position = position;
        _initialPosition = transform.localPosition;
        (floatingText.text, floatingText.color) = (text, color.WithAlpha(1));
        (_floatingTime, _punch, _punchedSince, _isFloating) = (floatingTime, punchScale, 0, false);
        if (floatingAnimation)
            StartFloating();
    }

    /// <summary>Rises, fades, and goes back to its pool.</summary>
    public void StartFloating()
    {
        if (!_isFloating)
            (_isFloating, _floatsSince) = (true, 0);
    }

    protected override void Awake() => floatingText = Get<WorldText>()!;

    protected override void Update()
    {
        // Springs out of size and back, as tweens do; numbers come too thick for one of those each.
        _punchedSince = MathF.Min(_punchedSince + Time.delta, PunchSeconds);
        float share = _punchedSince / PunchSeconds;
        transform.localScale = new Vector3(1 + _punch * MathF.Sin(MathF.PI * share) * (1 - share));
        if (!_isFloating)
            return;

        _floatsSince += Time.delta;
        share = MathF.Min(1, _floatsSince / _floatingTime);
        transform.localPosition = _initialPosition + new Vector3(0, floatingTextHeight * share, 0);
        floatingText.color = floatingText.color.WithAlpha(MathF.Cos(share * MathF.PI / 2));
        if (share >= 1)
            sceneObject.SetActive(false);
    }
}
