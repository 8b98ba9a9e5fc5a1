/*
 * Draws one level of the ladder: the number plate, the count below it and the line that leads here
 * from the previous level. The two rewards are PassTile objects, made in Awake and placed above
 * and below the line. SetContainerData copies what Draw needs from BattlePassManager into fields,
 * so it has to run again after each change of the data. A press on a tile calls choose with the
 * level's index and the row.
 */
using Grimsquad.Progression;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Screens;

/// <summary>A level on the ladder of challenges, with its number and progress on the line and its rewards above and below.</summary>
public sealed class ChallengeContainerHandler : Graphic
{
    /// <summary>
    /// Step is the distance from one level to the next, which DrawWay's line has to bridge.
    /// </summary>
    public const float Step = 208, Height = 2 * PassTile.Height + Between;

    /// <summary>Distance of the line from the top, and gap between the two rewards.</summary>
    private const float Line = 266, Between = 112;
    private const int Windows = 3;
    private const float SecondsApart = 0.07f;

    public Action<int, bool> choose = null!;

    /// <summary>
    /// Index 0 holds the free reward, index 1 that of the pass.
    /// </summary>
    private readonly PassTile[] _tiles = new PassTile[2];
    private int _index;
    private bool _isDone, _isCurrent;
    private float _progress;
    private string _number = "", _count = "";
    private IconSet _icon = Icons.Star;

    /// <summary>
    /// The drawing itself lets the pointer through, and each tile has a touch area of its own.
    /// </summary>
    public ChallengeContainerHandler() => takesPointer = false;

    /// <summary>The sign for a kind of challenge.</summary>
    public static IconSet IconOf(EBattlePassChallengeTypes challenge) => challenge switch
    {
        BPC_KILL_X_ENEMIES => Icons.Skull,
        BPC_KILL_X_ENEMIES_USING_WEAPON or BPC_FINISH_MISSION_WITHOUT_USING_WEAPON => Icons.Ammo,
        BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL => Icons.Grenade,
        BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW => Icons.Star,
        _ => Icons.Pack,
    };

    public PassTile TileOf(bool isVip) => _tiles[isVip ? 1 : 0];

    /// <param name="isNew">Whether to show the state at once; otherwise changes are animated.</param>
    public void SetContainerData(int idx, bool isNew)
    {
        var level = BattlePassManager.GetChallengesData()[idx];
        var done = BattlePassManager.GetChallengeData(idx);
        _index = idx;
        _isDone = done.Completed;
        _isCurrent = idx == BattlePassManager.GetCurrentSlotIndex();
        _number = NumberToStringPool.Get[idx + 1];
        _icon = _isDone ? Icons.Check : IconOf(level.Challenge);
        // The cast keeps the fraction, where whole numbers would give 0 until the target is
        // reached.
        _progress = Math.Clamp((float)done.CurrentLevelValue / level.TargetValue, 0, 1);
        // Capped like the progress, so 12 of 10 reads 10/10.
        _count = $"{Math.Min(done.CurrentLevelValue, level.TargetValue)}/{level.TargetValue}";
        // Grey marks the levels still ahead, in both rows.
        TileOf(isVip: true).isGrey = TileOf(isVip: false).isGrey = !_isCurrent && !_isDone;
        bool hasPass = GameData.Instance.Player.BattlePassVip;
        // Without the pass this reward stays locked even when its level is done. The last value
        // grows by 0.07 s a level, so index 5 gets 0.35 s, while the free tile gets 0.
        TileOf(isVip: true).SetReward(BattlePassManager.GetReward(idx, isVip: true), done.Completed, done.ClaimedVip,
            isLocked: !hasPass || !done.Completed, isNew, SecondsApart * idx);
        TileOf(isVip: false).SetReward(BattlePassManager.GetReward(idx, isVip: false),
            done.Completed, done.Claimed, isLocked: !done.Completed, isNew, 0);
    }

    protected override void Awake()
    {
        AddTile(isVip: true, 0);
        AddTile(isVip: false, PassTile.Height + Between);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        var middle = new Vector2(rect.center.X, rect.top - Line);
        // The first level has no previous one. For the others the line is 144 long, from the right
        // edge of the previous plate to the left edge of this one, each 32 from its middle.
        if (_index > 0)
            DrawWay(painter, new Rect(middle.X - Step + 32, middle.Y - 6, Step - 64, 12));
        // The larger, darker box leaves a rim of 4 around the plate.
        painter.Box(Rect.Around(middle, new Vector2(64, 56)), Look.Night, 12);
        painter.Box(Rect.Around(middle, new Vector2(56, 48)), _isDone ? Look.Lamp : _isCurrent ? Look.Bone : Look.Face, 9);
        painter.Text(_number, middle.X, middle.Y, 26, FontWeight.Bold,
            _isDone ? Look.LampInk : _isCurrent ? Look.Ink : Look.Bone, TextAlign.Center);

        var ink = _isCurrent ? Look.Bone : _isDone ? Look.Faint : Look.Soft;
        // Centres icon and text as one: 30 for the icon, 8 between them, then the text. Y grows
        // upwards, so the count lies below the plate.
        float left = middle.X - (TextLayout.Measure(_count, 22, FontWeight.SemiBold) + 38) / 2, y = middle.Y - 49;
        painter.Sprite(left + 15, y, 30, _icon.line, ink);
        painter.Text(_count, left + 38, y, 22, FontWeight.SemiBold, ink);
    }

    /// <summary>Draws the line from the previous level. Its windows light up with the challenge's progress.</summary>
    private void DrawWay(Painter painter, Rect way)
    {
        if (!_isCurrent)
        {
            painter.Box(way, _isDone ? Look.Lamp : Look.Unlit);
            return;
        }
        // Three windows with 6 between and beside them: (144 - 24) / 3 = 40 each.
        float width = (way.width - (Windows + 1) * 6) / Windows;
        for (int i = 0; i < Windows; i++)
        {
            var window = way.Grow(0, 1).FromLeft(6 + i * (width + 6), width);
            painter.Box(window, Look.Well, 3);
            // At a progress of 0.5 the product is 1.5, so the three shares are 1, 0.5 and 0.
            float share = Math.Clamp(_progress * Windows - i, 0, 1);
            if (share > 0)
                painter.Box(window with { width = width * share }, Look.Lamp, 3);
        }
    }

    private void AddTile(bool isVip, float y)
    {
        var added = sceneObject.AddRect(isVip ? "Pass" : "Free", Place.Top(0, y, PassTile.Width, PassTile.Height));
        added.Add<TouchArea>();
        // Reads _index at the time of the press, so the tile answers for the level that was set
        // last.
        var button = added.MakeButton(() => choose(_index, isVip));
        var frame = added.AddSelectionCircle(Place.Fill(-13, -7, -13, -7));
        _tiles[isVip ? 1 : 0] = added.Add<PassTile>(tile =>
        {
            tile.isVip = isVip;
            tile.control = button;
            tile.frame = frame;
        });
    }
}
