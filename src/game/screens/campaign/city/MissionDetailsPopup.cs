using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Details of a mission on the city map: its objectives and its enemies. Opens with the tab that was shown last.</summary>
public sealed class MissionDetailsPopup : MissionPopup
{
    private enum Tab { Objectives, Zombies }

    private const float Row = 66, Gap = 10, ListTop = 192;

    private static Tab currentTab;

    private CityTile _tile = null!;
    private int _district;
    private SceneObject objectivesPanel = null!, zombiesPanel = null!;

    private static GameData game => GameData.Instance;

    public static void Show(CityTile tile, int district, bool isPlayable) => Open<MissionDetailsPopup>(configure: popup =>
    {
        popup._tile = tile;
        popup._district = district;
        popup.isPlayable = isPlayable;
        popup.currentMission = tile.mission!;
    });

    protected override string title => Localizer.text(_tile.tileType!.nameId);
    protected override Sprite picture =>
        MapPictures.House(_district, _tile.tileType!.house, game.missions.IsWon(currentMission), (int)PictureWidth, (int)PictureHeight);
    protected override (string, string) advice =>
        (currentMission.GetTitle(), currentMission.HintId == "" ? "" : Localizer.text(currentMission.HintId));

    protected override void LayDetails(SceneObject panel)
    {
        panel.AddText(string.Format(Localizer.text("MISSION_REWARD"), game.GetMissionHunterPointsReward(currentMission)),
            Lettering.StrongBody, Place.BottomLeft(84, 60), Look.Soft);
        panel.AddIcon(Icons.Hunt.solid, Place.BottomLeft(32, 40, 40, 40));
        objectivesPanel = panel.AddColumn(Place.TopLeft(Column, ListTop, DetailsWidth, 0), Gap, list =>
        {
            for (int i = 0; i < currentMission.ObjectivesData.Count; i++)
            {
                var row = list.AddBox(Place.AlongTop(0, Row), Look.Tile).sceneObject;
                row.AddText($"{i + 1}", Lettering.StrongBody, Place.Left(24, 0), Look.Faint);
                row.AddText(currentMission.ObjectivesData[i].ObjectiveDataAsset.Describe(), Lettering.StrongBody, Place.Left(64, 0));
            }
        }).sceneObject;
        zombiesPanel = panel.AddRect("Enemies", Place.TopLeft(Column, ListTop, DetailsWidth, 400), AddZombies);
        var tabs = panel.AddTabs(Place.TopLeft(Column, 112, DetailsWidth, 56),
            Localizer.text("MISSION_TASKS"), Localizer.text("MISSION_ENEMIES"))
            .WithPageKeys();
        tabs.onSelected.Bind(index => ShowTab((Tab)index));
        if (currentTab != Tab.Objectives)
            tabs.selected = (int)currentTab;
        ShowTab(currentTab);
    }

    protected override void ButtonPlayPressed() => CheckInternetConnection.Hold(() => game.startMission(currentMission));

    private void ShowTab(Tab tab)
    {
        currentTab = tab;
        objectivesPanel.SetActive(tab == Tab.Objectives);
        zombiesPanel.SetActive(tab == Tab.Zombies);
    }

    private void AddZombies(SceneObject list)
    {
        const float Size = 172;
        int count = 0;
        foreach (var (id, weight, _) in currentMission.EasyModeWeights)
        {
            if (weight <= 0)
                continue;
            var tile = list.AddBox(Place.TopLeft(count % 3 * (Size + Gap), count / 3 * (Size + Gap + 10), Size, Size + 10),
                Look.Tile).sceneObject;
            Zombies3DPreview.Add(tile, Place.Top(0, 2, 142, 142), id);
            tile.AddText(Localizer.text(id.ToString()), Lettering.StrongSmall, Place.Bottom(0, 24)).ShrinkTo(Size - 16);
            count++;
        }
    }
}
