using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A block of the city map: lit when it is won, in ruins when it can be played, grey when it is out of reach. The chosen block is raised a
/// little. A block that was just won lights up when the map opens.
/// </summary>
public sealed class CityTileView : Graphic
{
    public enum TileStatus { Destroyed, Rebuild, GreyedOut }

    /// <summary>
    /// Size of a block's picture relative to its ground, and distance of the ground's centre from the
    /// picture's top as a share of its height.
    /// </summary>
    public const float PictureScale = 1 / 0.985f, GroundLine = 0.613f;

    /// <summary>Size of a label's letters.</summary>
    public const float LabelSize = 22;

    private const float Lift = 12, LightingSeconds = 1.6f, PuffSeconds = 4;
    private const int Puffs = 4;

    private static readonly Color Ruined = Color.Hex("DDE0B4"), Far = Color.Hex("B9BDCC");

    public CityTile tile = null!;
    public Selectable control = null!;
    public TileStatus status;
    public bool isChosen;

    /// <summary>The name above the roof; empty if the block can't be played.</summary>
    public string label = "";

    private RenderTarget _picture = null!, _before = null!;
    private float _lit = 1, _raised, _roof;
    private Touch _touch;

    /// <summary>The top of the block's roof on the map.</summary>
    public Vector2 top => rectTransform.anchoredPosition + new Vector2(0, roofHeight);

    /// <summary>The label's plate on the map.</summary>
    public Rect plate => ownPlate.Moved(rectTransform.anchoredPosition);

    private float roofHeight => rectTransform.size.Y * (0.5f - GroundLine + _roof) + _raised * Lift;

    /// <summary>The label's plate in the block's own space.</summary>
    private Rect ownPlate
    {
        get
        {
            float width = TextLayout.Measure(label, LabelSize, FontWeight.Bold) + 30;
            return new Rect(-width / 2, roofHeight, width, 40);
        }
    }

    /// <param name="isFresh">Whether the block was won in the mission that has just ended.</param>
    public void Init(int district, TileStatus shown, bool isFresh)
    {
        status = shown;
        string house = tile.tileType?.house ?? "";
        _roof = MapPictures.RoofOf(district, house);
        _picture = MapPictures.Block(district, house, isWon: shown == TileStatus.Rebuild, tile.decorations);
        _before = isFresh ? MapPictures.Block(district, house, isWon: false, tile.decorations) : _picture;
        _lit = isFresh && !Motion.isReduced ? 0 : 1;
    }

    protected override void Update()
    {
        _touch.Follow(control);
        _raised = Motion.Approach(_raised, isChosen || control.isFocused ? 1 : 0, 0.12f);
        if (_picture.texture != 0)
            _lit = Motion.Approach(_lit, 1, LightingSeconds);
    }

    /// <summary>Covers the ground, the house and the label, not the corners of the picture.</summary>
    protected override bool Covers(Vector2 point)
    {
        if (label != "" && ownPlate.Contains(point))
            return true;
        var rect = rectTransform.rect;
        float ground = rect.top - rect.height * GroundLine, half = rect.width / 2, across = MathF.Abs(point.X) / half;
        float up = point.Y - ground;
        return up < 0 ? across - up / (half * 0.5f) < 1 : across < 0.72f && up < half * 0.62f || across + up / (half * 0.5f) < 1;
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect.Moved(new Vector2(0, Ease.OutCubic.At(_raised) * Lift));
        var paint = (status switch { TileStatus.Rebuild => Color.White, TileStatus.Destroyed => Ruined, _ => Far })
            .Times(1 + 0.12f * _touch.lit);
        painter.isGrey = status == TileStatus.GreyedOut;
        if (_lit < 1)
            painter.Picture(rect, _before, Ruined);
        painter.Picture(rect, _picture, paint.WithAlpha(_lit));
        painter.isGrey = false;
        if (status == TileStatus.Rebuild && _lit == 1 && MenuEffects.areOn)
            DrawSmoke(painter, rect);
    }

    /// <summary>Draws smoke from the chimney of a won block.</summary>
    private void DrawSmoke(Painter painter, Rect rect)
    {
        var chimney = new Vector2(rect.center.X + rect.width * 0.06f, rect.top - rect.height * (GroundLine - _roof));
        float clock = Motion.idleClock / PuffSeconds + (tile.position.x * 0.37f + tile.position.y * 0.61f);
        for (int i = 0; i < Puffs; i++)
        {
            float age = (clock + (float)i / Puffs) % 1;
            painter.Disc(chimney + new Vector2(MathF.Sin(age * 5 + i) * 4 + age * 10, age * 46), 4 + age * 11,
                Color.White.WithAlpha(0.5f * (1 - age) * Math.Min(1, age * 6)));
        }
    }
}
