using System.Runtime.InteropServices;

namespace Grimsquad.Screens;

/// <summary>Confetti that is thrown from a point or falls over the whole screen. It is destroyed when the last bit has fallen.</summary>
public sealed class Confetti : Graphic
{
    private const float Gravity = 1500, Drag = 2.2f;

    /// <summary>The largest half length of a bit, and the distance that bits keep from texts, so that none reaches into a number.</summary>
    private const float LargestBit = 11, Clearance = LargestBit + 5;

    private static readonly Color[] Paper = [Look.Bone, Look.Lamp, Look.Mint, Look.Sky, Look.Rarities[2]];

    /// <summary>Seconds after which the confetti looks again where the texts are.</summary>
    private const float LookSeconds = 0.2f;

    private readonly List<Bit> _bits = [];

    /// <summary>The texts and icons of the screen, in pixels. The confetti falls behind them.</summary>
    private readonly List<Rect> _signs = [];

    private float _lookedAt = float.MinValue;

    private record struct Bit(Vector2 at, Vector2 speed, float turn, float spin, float size, Color color);

    public Confetti() => takesPointer = false;

    /// <summary>Throws confetti from the middle of an element, mostly in one colour.</summary>
    /// <param name="on">Parent of the confetti; by default the element's menu page or canvas.</param>
    public static void Burst(RectTransform from, Color color, int count = 36, SceneObject? on = null)
    {
        if (!MenuEffects.areOn)
            return;
        // On a menu page, the confetti disappears with the page.
        var root = on ?? from.sceneObject.GetInParents<MenuPanel>()?.sceneObject ?? from.sceneObject.GetInParents<Canvas>()!.sceneObject;
        var at = ((RectTransform)root.transform).FromScreen(from.screenRect.center);
        var paper = root.AddRect<Confetti>("Confetti", Place.Fill());
        for (int i = 0; i < count; i++)
        {
            var way = Chance.Sparkle.insideDisc * 700 + new Vector2(0, 520);
            paper.Add(at, way, i % 3 == 0 ? Paper[i % Paper.Length] : color);
        }
    }

    /// <summary>Lets confetti fall from above.</summary>
    public static void Rain(SceneObject over)
    {
        const int Count = 90;
        if (!MenuEffects.areOn)
            return;
        var paper = over.AddRect<Confetti>("Confetti", Place.Fill());
        var rect = paper.rectTransform.rect;
        for (int i = 0; i < Count; i++)
            paper.Add(new Vector2(Chance.Sparkle.Range(rect.left, rect.right), rect.top + Chance.Sparkle.Range(0, rect.height)),
                Chance.Sparkle.insideDisc * 160, Paper[i % Paper.Length]);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _bits.Clear();
    }

    protected override void Update()
    {
        if (Time.realNow - _lookedAt > LookSeconds)
        {
            _lookedAt = Time.realNow;
            _signs.Clear();
            Interface.FindSigns(sceneObject.GetInParents<GameScreen>()?.sceneObject ?? transform.parent!.sceneObject, _signs);
            float clearance = rectTransform.ToScreen(new Vector2(Clearance, 0)).X - rectTransform.ToScreen(Vector2.Zero).X;
            foreach (ref var sign in CollectionsMarshal.AsSpan(_signs))
                sign = sign.Grow(clearance);
        }
        float seconds = Math.Min(Time.realDelta, 0.05f), bottom = rectTransform.rect.bottom - 20;
        for (int i = _bits.Count - 1; i >= 0; i--)
        {
            var bit = _bits[i];
            bit.speed = (bit.speed + new Vector2(MathF.Sin(bit.turn) * 260, -Gravity) * seconds) * MathF.Exp(-Drag * seconds);
            bit.at += bit.speed * seconds;
            bit.turn += bit.spin * seconds;
            if (bit.at.Y < bottom)
                _bits.RemoveAt(i);
            else
                _bits[i] = bit;
        }
        if (_bits.Count == 0)
            SceneObject.Destroy(sceneObject);
    }

    protected override void Draw(Painter painter)
    {
        if (_lookedAt == float.MinValue)
            return; // before their first step, all bits lie on the text that they come from
        foreach (var bit in _bits)
        {
            if (IsBehindSign(rectTransform.ToScreen(bit.at)))
                continue;
            var (sin, cos) = MathF.SinCos(bit.turn);
            var way = new Vector2(cos, sin) * bit.size;
            painter.Line(bit.at - way, bit.at + way, bit.size * (0.5f + 0.5f * MathF.Abs(MathF.Sin(bit.turn * 1.7f))), bit.color);
        }
    }

    private bool IsBehindSign(Vector2 point)
    {
        foreach (var sign in _signs)
        {
            if (sign.Contains(point))
                return true;
        }
        return false;
    }

    private void Add(Vector2 at, Vector2 speed, Color color) =>
        _bits.Add(new Bit(at, speed, Chance.Sparkle.Range(0f, 6), Chance.Sparkle.Range(-7f, 7), Chance.Sparkle.Range(6f, LargestBit),
            color));
}
