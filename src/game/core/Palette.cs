namespace Grimsquad.Core;

/// <summary>The world's colours. Those under "In play" are reserved for things that matter in a fight.</summary>
public static class Palette
{
    public static readonly Color
        Asphalt = Color.Hex("53566C"), DarkAsphalt = Color.Hex("474A62"), Paving = Color.Hex("B3A79F"), DarkPaving = Color.Hex("A0948F"),
        Kerb = Color.Hex("D9CCB6"), RoadPaint = Color.Hex("E6DABF"), Water = Color.Hex("2C6F7E"),
        Brick = Color.Hex("BC5B49"), Mustard = Color.Hex("D8A244"), Sage = Color.Hex("86A58C"), Olive = Color.Hex("57604A"),
        Teal = Color.Hex("3F7F86"),
        Orange = Color.Hex("FF6B35"), // also the leader's, so only for fire and a few things
        Mauve = Color.Hex("8A6784"), Slate = Color.Hex("5D6B85"), Cream = Color.Hex("E8D6B4"), Roof = Color.Hex("6E6878"),
        Ink = Color.Hex("1D1830"), Plum = Color.Hex("3B2E58"), Metal = Color.Hex("7D8194"), DarkMetal = Color.Hex("474A60"),
        Glass = Color.Hex("38506B"), LightGlass = Color.Hex("7FA6B5"), Wood = Color.Hex("8A5B45"),
        Leaf = Color.Hex("4F8F6B"), DarkLeaf = Color.Hex("2F6B62"), LightLeaf = Color.Hex("7FB06A"), GoldLeaf = Color.Hex("EDBE55"),
        ZombieSkin = Color.Hex("A8CFA2"), Skin = Color.Hex("D99A74"), Blood = Color.Hex("4A1B15"), Goo = Color.Hex("7C9A3A");

    // In play. The squad's weapons and machines have the leader's colour, too.
    public static readonly Color
        Leader = Orange, Squad = Color.Hex("3FE0D0"), Toxic = Color.Hex("C4F23A"),
        Giant = Color.Hex("A35BFF"), Hostile = Color.Hex("F0385A"), Lamp = Color.Hex("FFC56B"), Spark = Color.Hex("7FE0F5"),
        Prize = Color.Hex("4FD948"), Sight = Color.Hex("FFE880");
}
