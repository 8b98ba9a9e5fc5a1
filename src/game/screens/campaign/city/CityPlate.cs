using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>
/// A plate on the mission map that leads to the district's city. It shows the block that was won back last, and a lit window for each block
/// with light.
/// </summary>
public sealed class CityPlate : Component
{
    public const float Width = 370, Height = 112;

    private const float Left = 136;

    public Action open = null!;

    private Image _block = null!;
    private Text _name = null!;
    private WindowRow _windows = null!;

    /// <summary>Shows the city of a chapter.</summary>
    public void Show(int chapter)
    {
        var game = GameData.Instance;
        var campaign = game.getCampaign();
        var city = campaign.GetChapter(chapter);
        (_windows.value, _windows.count) = CityMapPanel.CountBlocks(city);
        // The zone's number, too, since some districts have no city and lead to another one
        _name.text = string.Format(Localizer.text("NAME_AND_VALUE"), string.Format(Localizer.text("ZONE"), chapter),
            Districts.NameOfZone(chapter));
        var last = city.Missions.LastOrDefault(game.missions.IsWon);
        var block = last != null ? campaign.GetTile(last)! : city.GetStartingTile()!;
        _block.sprite = MapPictures.Block(Districts.OfChapter(chapter), block.tileType!.house, isWon: true, block.decorations);
    }

    protected override void Awake()
    {
        var button = sceneObject.MakeButton(open).WithKey(Key.C, PadButton.North);
        sceneObject.Add<RowFace>(face => (face.control, face.plain, face.radius) = (button, Look.Wall, 12));
        _block = sceneObject.AddRect<Image>("Block", Place.Left(6, 6, 122, 122), static image => image.takesPointer = false);
        sceneObject.AddText(Localizer.text("MAP_CITY"), Lettering.Label, Place.TopLeft(Left, 26));
        _name = sceneObject.AddText("", Lettering.Small, Place.TopLeft(Left, 56, 218), Look.Soft);
        _windows = sceneObject.AddWindows(0, 0, Place.TopLeft(Left, 78, 170, 20), Look.Unlit);
        sceneObject.AddKeyCap(Key.C, Place.TopRight(16, 10), PadButton.North);
    }
}
