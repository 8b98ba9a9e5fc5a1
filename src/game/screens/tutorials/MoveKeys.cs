using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the movement keys around the player. Those that lead to the next objective are lit. With a gamepad, it shows a tilted stick.
/// </summary>
public sealed class MoveKeys : Graphic
{
    private const float Distance = 118, Cap = 46, LeaveSeconds = 1;

    /// <summary>Up on the screen is north-east on the map, in degrees.</summary>
    internal const float UpHeading = 45;

    private static readonly Key[] Keys = [Key.W, Key.D, Key.S, Key.A];

    /// <summary>The names of the keys on this keyboard: up, left, down, right.</summary>
    public static string names => string.Join(' ', new[] { Key.W, Key.A, Key.S, Key.D }.Select(static key => KeyCap.NameInFight(key, null)));

    private static readonly Vector3 Chest = new(0, 1, 0);

    public MoveKeys() => takesPointer = false;

    /// <summary>Shrinks the keys away once the player runs.</summary>
    public void Leave() => transform.TweenScale(0, Motion.isReduced ? 0 : LeaveSeconds).OnComplete(() => sceneObject.SetActive(false));

    protected override void OnEnable()
    {
        base.OnEnable();
        IndicatePosition.isSilent = true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        IndicatePosition.isSilent = false;
    }

    protected override void LateUpdate()
    {
        if (Fight.leader is { } player && Camera.main is { } eye)
            transform.position = eye.WorldToScreen(player.transform.position + Chest) with { Z = 0 };
    }

    protected override void Draw(Painter painter)
    {
        if (Fight.leader is not { } player || MissionController.Instance is not { } mission)
            return;
        float way = Headings.Of(mission.GetObjectivePosition(0) - player.transform.position) - UpHeading;
        var middle = rectTransform.rect.center;
        if (Input.lastDevice == InputDevice.Gamepad)
        {
            var tilt = Headings.ToDirection(way);
            painter.Disc(middle + new Vector2(0, -Distance), Cap, Look.Plate);
            painter.Disc(middle + new Vector2(tilt.X * Cap / 2, tilt.Z * Cap / 2 - Distance), Cap / 2, Look.Lamp);
            return;
        }
        for (int i = 0; i < Keys.Length; i++)
        {
            var side = Headings.ToDirection(i * 90);
            var at = middle + new Vector2(side.X, side.Z) * Distance;
            bool isLit = MathF.Abs(Headings.Between(i * 90, way)) < 67.5f;
            DrawCap(painter, KeyCap.NameInFight(Keys[i], null), at, Cap, isLit);
        }
    }

    /// <summary>Draws a key. A lit one swells again and again.</summary>
    internal static void DrawCap(Painter painter, string name, Vector2 middle, float size, bool isLit)
    {
        float letters = Lettering.Label.size * size / Cap;
        size *= isLit ? 1.1f + 0.08f * MathF.Sin(Time.realNow * 6) : 1;
        painter.Box(new Rect(middle.X - size / 2, middle.Y - size / 2, size, size), isLit ? Look.Lamp : Look.Plate, 9);
        painter.Text(name, middle.X, middle.Y, letters, Lettering.Label.weight, isLit ? Look.LampInk : Look.Soft, TextAlign.Center);
    }
}
