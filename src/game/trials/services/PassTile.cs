/*
 * Draws one reward tile by hand and lets it move under the pointer. Add makes the object, gives it
 * a button first and then the tile, which keeps that button and the reward's state. Update lets
 * the touch follow the button; Draw reads the touch for the tile's shift and leaves the foot to
 * DrawState.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>A reward on the ladder. Those of the pass have a violet roof, and a lock without it.</summary>
internal sealed class PassTile : Graphic
{
    private RewardTile _reward;
    private bool _isPass, _isDone, _isTaken, _isLocked;
    private Button _button = null!;
    private Touch _touch;

    public static SceneObject Add(SceneObject strip, Place place, RewardTile reward, bool isPass, bool isDone, bool isTaken, bool isLocked) => strip.AddRect(reward.name, place, added =>
    {
        var button = added.Add<Button>();
        added.Add<PassTile>(tile => (tile._reward, tile._isPass, tile._isDone, tile._isTaken, tile._isLocked, tile._button) = (reward, isPass, isDone, isTaken, isLocked, button));
    });

    protected override void Update() => _touch.Follow(_button);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        // With lit at 1 the tile rises by 8, and with pressed at 1 as well it is back at 0.
        // Reduced motion keeps it still.
        if (!Screens.Motion.isReduced)
            rect = rect.Moved(new Vector2(0, 8 * (_touch.lit - _touch.pressed)));
        var roof = _isTaken ? Look.Face : _isPass ? Look.Rarities[2] : Look.Roof;
        // The body starts 12 below the top and the roof is 18 deep, so they overlap by 6 and no
        // gap shows.
        painter.Box(rect with { height = rect.height - 12 }, _isTaken ? Look.Wall : Look.Tile, 10);
        if (!_isTaken)
            painter.Box(rect.FromTop(16, 150), Color.Mix(roof, Look.Night, 0.5f), Look.Tile);
        PanelFace.DrawRoof(painter, rect.FromTop(0, 18).Grow(6, 0), roof, Look.SillOf(roof), 4, 6);
        painter.Sprite(rect.center.X, rect.top - 92, 138, _reward.picture, Color.White.WithAlpha(_isTaken ? 0.35f : 1));
        painter.Text(_reward.name, rect.center.X, rect.bottom + 58, 22, FontWeight.Bold, _isTaken ? Look.Soft : Look.Bone, TextAlign.Center);
        DrawState(painter, rect.center.X, rect.bottom + 26);
    }

    private void DrawState(Painter painter, float x, float y)
    {
        // The order decides: a taken reward is "Yours" whatever else holds, a done one of the pass
        // shows "Earned" with a lock without a look at _isLocked, and one neither done nor locked
        // gets nothing.
        if (_isTaken)
        {
            painter.Sprite(x - 30, y, 24, Icons.Check.line, Look.Soft);
            painter.Text("Yours", x - 12, y, 20, FontWeight.SemiBold, Look.Soft);
        }
        else if (_isDone && !_isPass)
        {
            painter.Box(Rect.Around(new Vector2(x, y), new Vector2(88, 34)), Look.Lamp, 7);
            painter.Text("Ready", x, y, 20, FontWeight.Bold, Look.LampInk, TextAlign.Center);
        }
        else if (_isDone)
        {
            painter.Sprite(x - 38, y, 24, Icons.Lock.line, Look.Bone);
            painter.Text("Earned", x - 20, y, 20, FontWeight.SemiBold, Look.Bone);
        }
        else if (_isLocked)
        {
            painter.Sprite(x, y, 26, Icons.Lock.line, Look.Faint);
        }
    }
}
