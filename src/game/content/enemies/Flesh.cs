namespace Grimsquad.Content;

/// <summary>
/// The looks that all zombies of a strain share. The second strain has greyer skin, angrier eyes and spurs of bone. Its clothes are darker,
/// but have the colours by which players know the kind.
/// </summary>
internal readonly record struct Flesh(Color skin, Color eyes, bool isSecond)
{
    public static readonly Flesh First = new(Palette.ZombieSkin, Color.Hex("FFE08A"), isSecond: false);
    public static readonly Flesh Second = new(Color.Hex("8FA9B8"), Color.Hex("FF9A4A"), isSecond: true);

    public Color Cloth(Color first, Color second) => isSecond ? second : first;
}
