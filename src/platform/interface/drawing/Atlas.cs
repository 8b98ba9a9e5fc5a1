namespace Grimsquad.Platform;

/// <summary>A stencil in the atlas: its place there in pixels, and where it lies against the point that it is drawn at.</summary>
public sealed record Stencil(int x, int y, int width, int height, float left, float bottom)
{
    public static readonly Stencil Empty = new(0, 0, 0, 0, 0, 0);
}

/// <summary>A letter drawn by <see cref="Atlas.drawLetter"/>: rows from the top, with the letter's offset from its start on the line, y up.</summary>
public readonly record struct LetterImage(byte[] pixels, int width, int height, float left, float bottom);

/// <summary>
/// One sheet that holds the stencils of all letters and icons at the sizes they are shown, so that they can be drawn together.
/// It fills up as they are asked for; when it is full it starts again, larger if need be.
/// </summary>
public sealed class Atlas
{
    private const int Gap = 2, LargestSide = 4096;

    /// <summary>Has room for all that the menu's pages write in a large window, so that going from one to another doesn't start it again.</summary>
    private const int FirstSide = 2048;

    private readonly Dictionary<(object source, int part, int size), Stencil> _stencils = [];
    private readonly List<(int y, int height, int used)> _shelves = [];
    private int _nextShelf;

    /// <summary>Draws a letter of a font in white, with the font's whole height in pixels. There is none without a window.</summary>
    public static Func<FontFace, int, int, LetterImage>? drawLetter { get; set; }

    public int side { get; private set; } = FirstSide;

    /// <summary>One byte a pixel, from clear to solid, rows from the top.</summary>
    public byte[] pixels { get; private set; } = new byte[FirstSide * FirstSide];

    /// <summary>The rows that have changed since they were last taken.</summary>
    public (int from, int to) changedRows { get; private set; }

    /// <summary>Set when something found no room. Then everything has to be drawn once more, after <see cref="Restart"/> or <see cref="Grow"/>.</summary>
    internal bool isFull { get; private set; }

    public void MarkTaken() => changedRows = default;

    internal Stencil Letter(FontFace face, int character, int height)
    {
        if (drawLetter == null)
            return Stencil.Empty;
        if (_stencils.TryGetValue((face, character, height), out var stencil))
            return stencil;
        var letter = drawLetter(face, character, height);
        return Add((face, character, height), letter.pixels, letter.width, letter.height, letter.left, letter.bottom);
    }

    internal Stencil Layer(IconLayer layer, int size) =>
        _stencils.TryGetValue((layer, 0, size), out var stencil) ? stencil : Add((layer, 0, size), layer.Rasterize(size), size, size, 0, 0);

    /// <summary>Starts again with four times the room. False if that is more than graphics cards are sure to take.</summary>
    internal bool Grow()
    {
        if (side == LargestSide)
            return false;
        side *= 2;
        pixels = new byte[side * side];
        Restart();
        return true;
    }

    internal void Restart()
    {
        Array.Clear(pixels);
        _stencils.Clear();
        _shelves.Clear();
        _nextShelf = 0;
        isFull = false;
        changedRows = (0, side);
    }

    private Stencil Add((object, int, int) key, byte[] image, int width, int height, float left, float bottom)
    {
        if (width == 0 || height == 0)
            return _stencils[key] = Stencil.Empty;
        if (FindRoom(width + Gap, height + Gap) is not var (x, y))
        {
            isFull = true;
            return Stencil.Empty;
        }
        for (int row = 0; row < height; row++)
            image.AsSpan(row * width, width).CopyTo(pixels.AsSpan((y + row) * side + x));
        changedRows = changedRows.to == 0 ? (y, y + height) : (Math.Min(changedRows.from, y), Math.Max(changedRows.to, y + height));
        return _stencils[key] = new Stencil(x, y, width, height, left, bottom);
    }

    /// <summary>Looks for a shelf of about the right height, or begins a new one.</summary>
    private (int x, int y)? FindRoom(int width, int height)
    {
        for (int i = 0; i < _shelves.Count; i++)
        {
            var (y, shelfHeight, used) = _shelves[i];
            if (height > shelfHeight || height < shelfHeight * 0.7f || used + width > side)
                continue;
            _shelves[i] = (y, shelfHeight, used + width);
            return (used, y);
        }
        int newHeight = height + 3 & ~3;
        if (_nextShelf + newHeight > side || width + Gap > side)
            return null;
        _shelves.Add((_nextShelf + Gap, newHeight, Gap + width));
        _nextShelf += newHeight;
        return (Gap, _nextShelf - newHeight + Gap);
    }
}
