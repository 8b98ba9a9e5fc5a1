/*
 * Holds the palette and the text styles that the widgets draw with, and derives matching colours
 * from a given paint. PanelFace.Paint sends a roof colour through SillOf for its edge and through
 * InkOn for its title, so a new paint needs no ink of its own. InkOn tests Bone, Lamp, Brick and
 * Mint first, because these have their own inks; other grounds go by weighted brightness. Sky
 * comes to about 0.63, above 0.45, and gets DarkInk, while Tile at about 0.23 gets Bone.
 */
namespace Grimsquad.Widgets;

/// <summary>The interface's colours. Lamp marks the next step, Bone the current choice.</summary>
public static class Look
{
    // Surfaces, from dark to light
    public static readonly Color
        Night = Color.Hex("14161F"), Wall = Color.Hex("282C3B"), Tile = Color.Hex("343A4D"), Face = Color.Hex("454C67"),
        LitFace = Color.Hex("525A79"), Roof = Color.Hex("525A78"), RoofSill = Color.Hex("363C53"), Sill = Color.Hex("2A2E40"),
        Plate = Color.Hex("171A25DB"), Well = Color.Hex("12141C"), Unlit = Color.Hex("3A4056"), Line = Color.Hex("5B6280"),
        Shade = Color.Hex("07080D"), Dimmer = Color.Hex("0E1018B8");

    // Text
    public static readonly Color
        Bone = Color.Hex("F7F0E4"), Soft = Color.Hex("BFC2D0"), Faint = Color.Hex("8A8FA5"),
        Ink = Color.Hex("1E1B22"), SoftInk = Color.Hex("4A4550"),
            DarkInk = Color.Hex("17141C");

    // Meaning
    public static readonly Color
        Lamp = Color.Hex("FFB83D"), LitLamp = Color.Hex("FFCB6B"), LampSill = Color.Hex("B86F16"), LampInk = Color.Hex("2B1A06"),
        Brick = Color.Hex("E8604A"), BrickTrail = Color.Hex("F7C9B8"), BrickInk = Color.Hex("2A0D08"), BrickWell = Color.Hex("3A2A34"),
        Moss = Color.Hex("A8C14B"), Mint = Color.Hex("57C795"), MintInk = Color.Hex("0E2418"),
        Sky = Color.Hex("62B4E8"), SkyGain = Color.Hex("CDE8FA"), SkyWell = Color.Hex("2A3A4C"), Gem = Color.Hex("4FD0D6"),
        Coin = Color.Hex("F5B335"), Box = Color.Hex("C99A63"), Ticket = Color.Hex("F08A6C");

    // Rarity, from Common to Galactic
    public static readonly Color[] Rarities = [Color.Hex("98A2B3"), Color.Hex("4C9FE0"), Color.Hex("B07CE8"), Color.Hex("FF7D5C")];

    /// <summary>The darker edge of a painted surface.</summary>
    public static Color SillOf(Color paint) => Color.Mix(paint, Night, 0.35f);

    /// <summary>The text colour for a background.</summary>
    public static Color InkOn(Color ground) =>
        ground == Bone ? Ink
        : ground == Lamp ? LampInk
        : ground == Brick ? BrickInk
        : ground == Mint ? MintInk
        : 0.3f * ground.r + 0.59f * ground.g + 0.11f * ground.b > 0.45f ? DarkInk
        : Bone;
}

/// <summary>The text sizes of the interface.</summary>
public readonly record struct Lettering(float size, FontWeight weight)
{
    /// <summary>
    /// Icons scale with these sizes, but many places have fixed heights, so check both when
    /// changing one. AddTime, for example, puts StrongSmall on a plate 40 high, beside an icon of
    /// 20 * 1.4 = 28.
    /// </summary>
    public static readonly Lettering
        Screen = new(60, FontWeight.Bold), Title = new(36, FontWeight.Bold), Label = new(28, FontWeight.Bold),
        Body = new(24, FontWeight.Medium), StrongBody = new(24, FontWeight.SemiBold), Small = new(20, FontWeight.Medium),
        StrongSmall = new(20, FontWeight.SemiBold), Tag = new(18, FontWeight.SemiBold);

    /// <summary>
    /// Returns a copy with the same weight and leaves the shared style as it was:
    /// StrongSmall.At(22) in AddField is SemiBold at 22, while StrongSmall stays at 20.
    /// </summary>
    public Lettering At(float newSize) => this with { size = newSize };
}
