using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A mission of the way: its stars, the boxes that lie there, and a hint.</summary>
public sealed class PlanetDetailsPopup : MissionPopup
{
    private const float Row = 66, RowGap = 11;

    private int currentMissionNumber;
    private string _hint = "";

    /// <summary>Who is at home where the mission is, also if he isn't of the squad yet.</summary>
    private CharacterIds _local;

    /// <summary>A mission begins, which the player has chosen here.</summary>
    public static event Action? missionStarts;

    public static void Show(Mission mission, int missionNumber, bool isPlayable = true) => Open<PlanetDetailsPopup>(configure: popup =>
    {
        popup.SetMission(mission, missionNumber);
        popup.isPlayable = isPlayable;
    });

    /// <summary>Starts a numbered mission, once it is settled whether that is done with a connection.</summary>
    public static void StartMission(int number) => CheckInternetConnection.Hold(() =>
    {
        missionStarts?.Invoke();
        GameData.Instance.startMission(number);
    });

    /// <summary>Whom a lesson has led here goes on to the mission.</summary>
    protected override bool canBeClosed => !MenuTutorial.isRunning || TutorialManager.isFree;

    protected override string title => string.Format(Localizer.text("MISSION_NUMBER"), currentMissionNumber);
    protected override Sprite picture => HintPictures.Get(_hint, _local, (int)PictureWidth, (int)PictureHeight);
    protected override (string, string) advice => (GameData.Instance.GetMissionTitle(currentMission, currentMissionNumber), Localizer.text(_hint));

    /// <summary>Whoever still learns is led on from here, unless the settings let him go back.</summary>
    public override void Back()
    {
        Close();
    }

    protected override void LayDetails(SceneObject panel)
    {
        var game = GameData.Instance;
        var handMade = game.GetHandMadeMission(currentMissionNumber);
        IReadOnlyList<StarCondition> stars = handMade?.starConditions is { Length: > 0 } made ? made : currentMission.StarsConditionsList;
        panel.AddText(Localizer.text("MISSION_STARS"), Lettering.Label, Place.TopLeft(Column, 124));
        for (int i = 0; i < stars.Count; i++)
            AddStar(panel, stars[i], i, 152 + i * (Row + RowGap));

        int boxes = handMade?.CampaignDropBoxes ?? currentMission.CampaignDropBoxes, found = 0;
        const float Top = 418, Gap = 12;
        panel.AddText(Localizer.text("SUPPLY_BOXES"), Lettering.Label, Place.TopLeft(Column, Top));
        float width = Math.Min(178, (DetailsWidth - Gap * (boxes - 1)) / Math.Max(1, boxes));
        for (int i = 0; i < boxes; i++)
        {
            bool isFound = game.isBoxObtained(currentMissionNumber - 1, i, saveProfileAutomatically: false);
            found += isFound ? 1 : 0;
            var tile = panel.AddBox(Place.TopLeft(Column + i * (width + Gap), Top + 28, width, 94), Look.Tile).sceneObject;
            var box = tile.AddRect("Box", Place.Center(0, 0, width, 94), view =>
            {
                view.AddIcon(isFound ? Icons.Box.solid : Icons.Box.line, Place.Center(0, 0, 54, 54), isFound ? Color.White : Look.Line);
                if (isFound)
                    view.AddIcon(Icons.Check.line, Place.TopRight(8, 8, 28, 28), Look.Mint);
                view.SetActive(false);
            });
            box.Appear(true, ResultScreenChestsFoundHandler.AppearSeconds, Ease.Spring);
        }
        panel.AddText(string.Format(ResultScreenChestsFoundHandler.countPattern, found, boxes), Lettering.StrongBody, Place.TopRight(32, Top), Look.Soft);
        panel.AddButton(Localizer.text("MISSION_SQUAD"), ButtonKind.Ordinary, Place.BottomLeft(32, 32, 260, 72), () =>
        {
            Close();
            MenuStateManager.Instance!.Show<CharactersPanelHandler>(whenBack: () => Show(currentMission, currentMissionNumber, isPlayable));
        }, static face => face.size = 24);
    }

    protected override void ButtonPlayPressed()
    {
        if (SceneChange.isTransitioning)
            return;
        int number = currentMissionNumber;
        if (CharacterTrial.OfferOnWay(number, () => StartMission(number)))
            Close(); // whoever hires him there comes back to the map
        else
            StartMission(number);
    }

    private void SetMission(Mission mission, int missionNumber)
    {
        (currentMission, currentMissionNumber) = (mission, missionNumber);
        mission.MissionSeed = missionNumber - 1;
        string reason = GameData.Instance.GetHandMadeMission(missionNumber)?.HintId ?? "";
        _local = IsSpokenOf(mission.preferedCharacter) ? mission.preferedCharacter : CharacterIds.CHARACTER_NONE;
        _hint = _local != CharacterIds.CHARACTER_NONE ? $"HINT_{_local}" : reason != "" ? reason : mission.HintId;
        if (_hint == "")
            _hint = GameData.Instance.getCampaign().GetRandomMissionHint(missionNumber);
    }

    /// <summary>Somebody is at home there. Whom one doesn't have yet can't lead, and isn't spoken of if the settings say so.</summary>
    private static bool IsSpokenOf(CharacterIds local) =>
        local != CharacterIds.CHARACTER_NONE;

    private void AddStar(SceneObject panel, StarCondition star, int index, float top)
    {
        bool isWon = GameData.Instance.isMissionStarObtained(currentMissionNumber - 1, index);
        var condition = star.Create();
        bool isLacking = !isWon && condition.lack != "";
        var row = panel.AddBox(Place.TopLeft(Column, top, DetailsWidth, Row), Look.Tile).sceneObject;
        row.AddIcon(Icons.Star.full, Place.Left(18, 0, 40, 40), isWon ? Look.Lamp : Look.Line);
        var text = row.AddText(condition.getDescription(), Lettering.StrongBody, Place.Left(76, isLacking ? -13 : 0), isWon ? Look.Soft : Look.Bone);
        if (isWon)
            row.AddText(Localizer.text("MISSION_STAR_EARNED"), Lettering.StrongBody, Place.Right(22, 0), Look.Lamp);
        else if (isLacking)
            row.AddText(condition.lack, Lettering.Small, Place.Left(76, 15), Look.Lamp);
        float room = DetailsWidth - 100 - (isWon ? 120 : 0);
        text.size = Math.Max(18, Math.Min(text.size, text.size * room / text.preferredWidth));
    }
}
