/*
 * Draws one reward tile and animates its changes of state. SetReward stores the new flags, Update
 * eases _taken and _unlocked towards them, and Draw and DrawState read both the flags and the
 * eased values, so a change appears gradually without further calls. SetReward has to come before
 * the first Draw, and control and frame have to be assigned from outside, since they are used
 * without a null check.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A reward on the ladder of challenges. The pass's rewards have a violet roof, and a lock until the pass is bought.</summary>
public sealed class PassTile : Graphic
{
    public const float Width = 184, Height = 232;

    private const float FadeSeconds = 0.4f, LockSeconds = 0.25f, LockPunch = 1.15f, NameSize = 22;

    /// <summary>Whether the picture is grey, since its level is still to come.</summary>
    public bool isGrey;

    public bool isVip;
    public Selectable control = null!;
    public SelectionCircle frame = null!;

    private RewardTile _reward;
    private string _yours = "", _ready = "", _earned = "";
    private bool _isDone, _isTaken, _isLocked;
    private float _taken, _unlocked, _jump, _opensIn;
    private Touch _touch;

    /// <summary>Sets the reward and its state.</summary>
    /// <param name="isNew">Whether to show the state at once; otherwise changes are animated.</param>
    /// <param name="opensAfter">Seconds until the lock opens, if it does.</param>
    public void SetReward(PlayerReward reward, bool isDone, bool isTaken, bool isLocked, bool isNew, float opensAfter)
    {
        // The old _isLocked is compared before it is overwritten below, so only the change from
        // locked to open starts the wait. Repeating the call during the wait doesn't restart it.
        if (isNew)
        {
            _taken = isTaken ? 1 : 0;
            _unlocked = isLocked ? 0 : 1;
            _opensIn = 0;
        }
        else if (_isLocked && !isLocked)
            _opensIn = opensAfter;
        _reward = RewardTile.Of(reward);
        _isDone = isDone;
        _isTaken = isTaken;
        _isLocked = isLocked;
        _yours = Localizer.text("RANK_YOURS");
        _ready = Localizer.text("RANK_READY");
        _earned = Localizer.text("PASS_EARNED");
    }

    /// <summary>Shows whether the reward is the chosen one, from which the arrow keys begin.</summary>
    public void Mark(bool isChosen)
    {
        frame.Show(isChosen);
        control.isStart = isChosen;
    }

    /// <summary>Shakes the lock.</summary>
    public void PlayLockedAnimation()
    {
        Tweens.Kill(this);
        _jump = 0;
        // Three half-waves that die out: the lock grows, shrinks and grows again. At a share of
        // 1/6 _jump is 1.15 * 1 * 5/6, about 0.96, and at 1/2 it is -0.575.
        if (!_isTaken && !Motion.isReduced)
            Tween.Float(0, 1, LockSeconds, share => _jump = LockPunch * MathF.Sin(share * MathF.PI * 3) * (1 - share))
                .OnComplete(() => _jump = 0).SetTarget(this).InRealTime();
    }

    /// <summary>
    /// Ends the fades and the wait at once, so a tile that is shown again starts in its settled
    /// state.
    /// </summary>
    protected override void OnDisable()
    {
        _taken = _isTaken ? 1 : 0;
        _unlocked = _isLocked ? 0 : 1;
        _jump = 0;
        _opensIn = 0;
    }

    protected override void Update()
    {
        _touch.Follow(control);
        _taken = Motion.Approach(_taken, _isTaken ? 1 : 0, FadeSeconds);
        // Stops at exactly 0, which the test below relies on. Until then _unlocked stays as it is.
        _opensIn = Math.Max(0, _opensIn - Time.realDelta);
        if (_opensIn == 0)
            _unlocked = Motion.Approach(_unlocked, _isLocked ? 0 : 1, FadeSeconds);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        if (control.isFocused)
            painter.Outline(rect.Grow(13, 7), Look.Bone, 4, 14);
        if (!frame.isSelected && !Motion.isReduced)
            rect = rect.Moved(new Vector2(0, 8 * (_touch.lit - _touch.pressed)));
        bool isReady = _isDone && !_isTaken && !_isLocked;
        var color = isReady ? Look.Lamp : isVip ? Look.Rarities[2] : Look.Roof;
        var roof = Color.Mix(color, Look.Face, _taken);
        var wall = Color.Mix(Look.Tile, Look.Wall, _taken);
        painter.Box(rect with { height = rect.height - 12 }, wall, 10);
        painter.Box(rect.FromTop(16, 150), Color.Mix(Color.Mix(color, Look.Night, 0.5f), wall, _taken), wall);
        PanelFace.DrawRoof(painter, rect.FromTop(0, 18).Grow(6, 0), roof, Look.SillOf(roof), 4, 6);
        painter.isGrey = isGrey;
        painter.Sprite(rect.center.X, rect.top - 92, 138, _reward.picture, Color.White.WithAlpha(1 - 0.65f * _taken));
        painter.isGrey = false;
        // Shrinks long names to fit: one that measures 210 gets 22 * 168 / 210 = 17.6. The floor
        // of 1 keeps an empty name from dividing by zero.
        float size = Math.Min(NameSize, NameSize * (Width - 16) / Math.Max(1, TextLayout.Measure(_reward.name, NameSize, FontWeight.Bold)));
        painter.Text(_reward.name, rect.center.X, rect.bottom + 58, size,
            FontWeight.Bold, Color.Mix(Look.Bone, Look.Soft, _taken), TextAlign.Center);
        DrawState(painter, rect.center.X, rect.bottom + 26);
    }

    private void DrawState(Painter painter, float x, float y)
    {
        if (_isTaken)
            DrawTextWithIcon(painter, x, y, Icons.Check.line, _yours, Look.Soft);
        else if (_isDone && _unlocked >= 0.5f)
        {
            // The badge replaces the lock halfway through the fade and grows over the second half:
            // _unlocked 0.5 gives the easing 0, 0.75 gives 0.5 and 1 gives 1.
            float width = TextLayout.Measure(_ready, 20, FontWeight.Bold) + 28,
                scale = Motion.isReduced ? 1 : Ease.OutBack.At(Math.Min(1, 2 * _unlocked - 1));
            painter.Box(Rect.Around(new Vector2(x, y), new Vector2(width, 34) * scale), Look.Lamp, 7);
            painter.Text(_ready, x, y, 20 * scale, FontWeight.Bold, Look.LampInk, TextAlign.Center);
        }
        else if (_isDone)
            DrawTextWithIcon(painter, x, y, Icons.Lock.line, _earned, Look.Bone);
        else
            painter.Sprite(x, y, 26 * (1 + _jump), Icons.Lock.line, Look.Faint);
    }

    private void DrawTextWithIcon(Painter painter, float x, float y, Sprite icon, string text, Color color)
    {
        float width = TextLayout.Measure(text, 20, FontWeight.SemiBold) + 32, left = x - width / 2;
        // An earned reward's lock swells with _unlocked, to nearly 1.5 times its size before the
        // badge takes over. _unlocked is left out once the reward is taken, or the tick would be
        // drawn at double size.
        painter.Sprite(left + 12, y, 24 * (1 + _jump + (_isTaken ? 0 : _unlocked)), icon, color);
        painter.Text(text, left + 32, y, 20, FontWeight.SemiBold, color);
    }
}
