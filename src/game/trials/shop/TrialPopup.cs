/*
 * Offers a character for one mission, with his picture on one side and his name, strengths and two
 * buttons on the other. Size and columns come from OfferPopup, as does the view of the character,
 * so a change there moves this popup too. AddStat adds one row for each strength.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Somebody who would lead the squad for one mission.</summary>
internal sealed class TrialPopup : GameScreen
{
    private const float Column = OfferPopup.Column, ColumnWidth = OfferPopup.ColumnWidth;

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Trial", OfferPopup.Width, OfferPopup.Height, panel =>
    {
        OfferPopup.AddView(panel, 3, CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 2.7f, 0.05f, 0.42f);
        // The inner box leaves the lowest 5 units free, where the sill colour of the outer one
        // shows as an edge.
        panel.AddBox(Place.TopLeft(Column, 108, ColumnWidth, 76), Look.SillOf(Look.Rarities[3])).sceneObject.AddBox(Place.Fill(0, 0, 0, 5), Look.Rarities[3]);
        panel.AddText(VantorSkills.CharacterShotgunSheriff.GetName(), Lettering.Title, Place.TopLeft(Column + 24, 144), Look.DarkInk);
        panel.AddText("Galactic", Lettering.StrongBody, Place.TopRight(56, 144), Look.DarkInk);
        panel.AddText("Six shells, each heavier than the one before.", Lettering.Body, Place.TopLeft(Column, 222));
        AddStat(panel, 0, Icons.Heart, "Health", 0.62f, "2 600");
        AddStat(panel, 1, Icons.Bolt, "Damage", 0.84f, "70");
        AddStat(panel, 2, Icons.Aim, "Range", 0.55f, "8.5 m");
        panel.AddBox(Place.TopLeft(Column, 474, ColumnWidth, 2), Look.Tile, 0);
        panel.AddParagraph("A short film, and he leads this mission. Recruited, he stays and brings 10 cards.", Lettering.Body, Place.TopLeft(Column, 498, ColumnWidth, 70));
        // It stands at 140 because the button below reaches up to 32 + 92 = 124, which leaves a
        // gap of 16.
        panel.AddButton("Try him", ButtonKind.Main, Place.BottomRight(32, 140, ColumnWidth, 100), null, static face => (face.icon, face.size) = (Icons.Video, 32)).WithKey(Key.Enter, PadButton.South);
        panel.AddButton("Recruit him for 9.99", ButtonKind.Ordinary, Place.BottomRight(32, 32, ColumnWidth, 92));
    }, Close);

    /// <summary>
    /// Rows are 58 apart, at 292, 350 and 408; a fourth at 466 would run into the line at 474. The
    /// share fills the bar and isn't worked out from the value, so both must be changed together.
    /// </summary>
    private static void AddStat(SceneObject panel, int index, Sign sign, string name, float share, string value)
    {
        float y = 292 + index * 58;
        panel.AddSigned(sign.line, name, Lettering.StrongBody, Place.TopLeft(Column, y), Look.Soft, Look.Soft);
        panel.AddBar(share, Look.Bone, Place.TopLeft(Column + 180, y - 8, 240, 16));
        panel.AddText(value, Lettering.StrongBody, Place.TopRight(32, y));
    }
}
