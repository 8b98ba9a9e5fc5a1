/*
 * Show stores the block, its chapter and its mission in the popup, and the overrides derive the
 * title, picture, number and hint from them. LayDetails builds the panels of both tabs at once,
 * and ShowTab then only switches which one is active. The chosen tab is static, so the next popup
 * starts with it.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Details of a mission on the city map: its objectives and its enemies. Opens with the tab that was shown last.</summary>
public sealed class MissionDetailsPopup : MissionPopup
{
    /// <summary>
    /// The values serve as tab indices, so their order must match that of the labels given to
    /// AddTabs.
    /// </summary>
    private enum Tab { Objectives, Zombies }

    private static Tab currentTab;

    private CityTile _tile = null!;
    private int _chapter;
    private SceneObject objectivesPanel = null!, zombiesPanel = null!;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// The block must have a mission and a tile type, since both are read without a check. The city
    /// map tests for the mission before it calls this.
    /// </summary>
    public static void Show(CityTile tile, int chapter, bool isPlayable) => Open<MissionDetailsPopup>(configure: popup =>
    {
        popup._tile = tile;
        popup._chapter = chapter;
        popup.isPlayable = isPlayable;
        popup.currentMission = tile.mission!;
    });

    protected override string title => Localizer.name(_tile.tileType!.nameId);
    protected override Sprite picture =>
        MapPictures.House(Content.City.Districts.OfChapter(_chapter), _tile.tileType!.house, wasWon, (int)PictureWidth, (int)PictureHeight);
    /// <summary>
    /// A mission without a hint has an empty HintId, which gives an empty text instead of a lookup.
    /// </summary>
    protected override (string, string) advice =>
        (currentMission.GetTitle(), currentMission.HintId == "" ? "" : Localizer.text(currentMission.HintId));

    /// <summary>
    /// These missions have no place in the numbered list, so the number follows the wins on city
    /// maps: after 4 wins it is 5. The map panel uses the same sum for the pay it shows.
    /// </summary>
    protected override int number => game.missions.wonOnCityMaps + 1;
    protected override bool wasWon => game.missions.IsWon(currentMission);

    protected override void LayDetails(SceneObject panel)
    {
        var column = panel.AddColumn(Place.TopRight(32, 112, DetailsWidth), 24).sceneObject;
        var tabs = column.AddTabs(Place.TopLeft(0, 0, DetailsWidth, 56), Localizer.text("MISSION_TASKS"), Localizer.text("MISSION_ENEMIES"))
            .WithPageKeys();
        objectivesPanel = column.AddColumn(Place.AlongTop(0, 0), 10, list =>
        {
            for (int i = 0; i < currentMission.ObjectivesData.Count; i++)
            {
                var row = list.AddBox(Place.AlongTop(0, 66), Look.Tile).sceneObject;
                row.LineUp(24, left: 24, right: 24);
                row.AddText($"{i + 1}", Lettering.StrongBody, color: Look.Faint).hasEvenDigits = true;
                row.AddText(currentMission.ObjectivesData[i].ObjectiveDataAsset.Describe(i), Lettering.StrongBody).Grow();
            }
        }).sceneObject;
        zombiesPanel = column.AddRect("Enemies", Place.AlongTop(0, 0), AddZombies);
        tabs.onSelected.Bind(index => ShowTab((Tab)index));
        if (currentTab != Tab.Objectives)
            tabs.selected = (int)currentTab;
        // Needed for the objectives tab too, where the selection above is skipped, because both
        // panels would otherwise stay visible.
        ShowTab(currentTab);
    }

    /// <summary>
    /// The mission starts only when Hold runs the callback.
    /// </summary>
    protected override void ButtonPlayPressed() => CheckInternetConnection.Hold(() => game.startMission(currentMission));

    private void ShowTab(Tab tab)
    {
        currentTab = tab;
        objectivesPanel.SetActive(tab == Tab.Objectives);
        zombiesPanel.SetActive(tab == Tab.Zombies);
    }

    private void AddZombies(SceneObject list)
    {
        list.Add<GridLayout>(static grid => (grid.cellSize, grid.spacing) = (new Vector2(178, 182), new Vector2(10)));
        // Entries with a weight of zero or less get no tile. Entries aren't merged, so an id
        // listed twice gets two.
        foreach (var id in currentMission.EasyModeWeights.Where(static entry => entry.Weight > 0).Select(static entry => entry.EnemyId))
        {
            // The id's own name is the key of the caption's text, so renaming an id needs a
            // matching text entry.
            var tile = list.AddBox(Place.Fill(), Look.Tile).sceneObject;
            Zombies3DPreview.Add(tile, Place.Top(0, 2, 142, 142), id);
            tile.AddText(Localizer.text(id.ToString()), Lettering.StrongSmall, Place.AlongBottom(12, 28, 8, 8));
        }
    }
}
