namespace Grimsquad.Content.City;

/// <summary>Fills the ground floor between two pilasters.</summary>
internal delegate void Bay(Front front, float x0, float x1);

/// <summary>Adds a window at x with its sill at y. The wall reaches as far as <paramref name="room"/> on each side.</summary>
internal delegate void UpperWindow(Front front, float x, float y, float room);

/// <summary>Gives the bare wall between two heights a surface.</summary>
internal delegate void Cladding(Front front, float y0, float y1);

/// <summary>
/// One side of a house: bays between pilasters on the ground floor, rows of windows above. The wall lies at z =
/// 0, centred on x, and faces -z.
/// </summary>
internal sealed class Front(Draft draft, House house, float length, int floors, int heading)
{
    private const float BayWidth = 3.1f;

    /// <summary>Metres by which the plinth ends inside the outer pilasters, as their sides would flicker otherwise.</summary>
    private const float PlinthInset = 0.02f;

    private readonly Cladding _cladding = house.cladding ?? draft.district.cladding;
    // The x at which the finished part of the plinth ends.
    private float _plinthEnd;

    private readonly int _bays = Math.Max(1, (int)MathF.Round(length / BayWidth));

    public Draft draft { get; } = draft;
    public float length { get; } = length;
    public MeshBuilder wall => draft.mesh;
    public Generator chance => draft.chance;
    public Color trim => draft.district.trim;
    public Color accent { get; } = draft.district.accents[house.accent % draft.district.accents.Length];

    /// <param name="hidden">Number of floors that are hidden behind something else.</param>
    public void Draw(int hidden)
    {
        float bayWidth = length / _bays, left = -length / 2;
        if (hidden == 0)
            DrawGroundFloor(left, bayWidth);
        for (int floor = Math.Max(hidden, 1); floor < floors; floor++)
        {
            float y = House.GroundFloor + (floor - 1) * House.Floor;
            _cladding(this, y, y + House.Floor);
            for (int i = 0; i < _bays; i++)
                house.window(this, left + (i + 0.5f) * bayWidth, y + 0.75f, bayWidth / 2);
        }
    }

    /// <summary>Adds a pane that is dark, or lit if somebody is at home. True if it is lit.</summary>
    public bool Glass(float x0, float y0, float x1, float y1, float depth, float litShare = 0.42f)
    {
        bool isLit = draft.lateChance.value < litShare && Lights.areOn;
        float tone = draft.lateChance.value, width = x1 - x0, height = y1 - y0;
        if (isLit)
        {
            var glow = tone < 0.15f ? Color.Hex("9AD6C8") : Color.Mix(Palette.Lamp, Color.Hex("FFAE7A"), tone * 0.6f);
            wall.Pane(x0, y0, x1, y1, depth, glow.Glowing(0.85f), glow.Times(0.82f).Glowing(0.85f));
            return true;
        }
        var glass = Color.Mix(Palette.Glass, Color.Hex("2C3C58"), tone);
        wall.Pane(x0, y0, x1, y1, depth, glass, glass.Times(0.82f));
        float shine = -depth - 0.008f, low = y0 + height * 0.08f, high = y1 - height * 0.08f;
        wall.Face([new(x0 + width * 0.12f, low, shine), new(x0 + width * 0.32f, low, shine), new(x0 + width * 0.7f, high, shine),
            new(x0 + width * 0.5f, high, shine)],
            Color.Mix(glass, Palette.LightGlass, 0.5f), new Vector3(x0, y0, 1));
        return false;
    }

    /// <summary>Leaves a gap in the plinth for parts that reach the ground. Bays must call it from left to right.</summary>
    public void Open(float x0, float x1)
    {
        AddPlinth(x0);
        _plinthEnd = x1;
    }

    /// <summary>Places something in front of the wall in half of all cases.</summary>
    public void Beside(float x)
    {
        var things = draft.district.besideWalls;
        if (chance.value >= 0.5f)
            return;
        wall.bone = Vertex.Beside;
        draft.Put(x, -0.75f, 180 + chance.Range(-5, 6) * chance.Range(0, 2), things[chance.Range(0, things.Length)]);
        wall.bone = 0;
    }

    private void DrawGroundFloor(float left, float bayWidth)
    {
        const float Cornice = House.GroundFloor;
        _cladding(this, 0.5f, Cornice);
        _plinthEnd = left + PlinthInset;
        int first = heading / 90;
        for (int i = 0; i <= _bays; i++)
        {
            float x = left + i * bayWidth;
            wall.Slab(MathF.Max(x - 0.2f, left), 0, MathF.Min(x + 0.2f, -left), Cornice - 0.16f, 0.16f, trim.Times(0.88f));
            if (i < _bays)
                house.bays[(first + i) % house.bays.Length](this, x + 0.42f, x + bayWidth - 0.42f);
        }
        AddPlinth(-left - PlinthInset);
        wall.Slab(left - 0.14f, Cornice - 0.16f, 0.14f - left, Cornice + 0.08f, 0.2f, trim, hasUnderside: true);
        if (house.sign == "")
            return;
        Sign(house.sign);
        // One of these two sides always faces the camera.
        if (heading % 180 == 0)
            Stirrings.HangingSign(draft, left + bayWidth, house.sign[..1], accent.Times(0.8f));
    }

    private void AddPlinth(float end)
    {
        if (end > _plinthEnd)
            wall.Slab(_plinthEnd, 0, end, 0.5f, 0.09f, trim.Times(0.66f));
    }

    private void Sign(string text)
    {
        const float Low = House.GroundFloor - 0.9f, High = House.GroundFloor - 0.1f, Height = 0.42f;
        float half = MathF.Min(length - 1, StrokeFont.Width(text) * Height / StrokeFont.Height + 1.2f) / 2;
        wall.Slab(-half, Low, half, High, 0.3f, accent.Times(0.62f), hasUnderside: true);
        wall.Pane(0.08f - half, Low + 0.08f, half - 0.08f, High - 0.08f, 0.31f, Color.Mix(accent, Palette.Ink, 0.35f));
        float width = StrokeFont.Width(text) * Height / StrokeFont.Height;
        wall.Lettering(text, 0, Low + 0.19f, -0.32f, Height * MathF.Min(1, (2 * half - 0.5f) / width),
            Color.Mix(accent, Palette.Cream, 0.85f).Lit());
        draft.Shine(new Vector3(0, 3, -1.2f), Color.Mix(accent, Palette.Cream, 0.5f), 0.9f, 5.5f);
    }
}
