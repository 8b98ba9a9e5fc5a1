using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Details of a numbered mission: its stars, its supply boxes, who fights in it, and a hint.</summary>
public sealed class PlanetDetailsPopup : MissionPopup
{
    private const float Row = 66, RowGap = 11;

    private int currentMissionNumber;
    private string _hint = "";

    /// <summary>The squad's member whom the mission prefers, or none.</summary>
    private CharacterIds _local;

    private static GameData game => GameData.Instance;

    /// <summary>Raised when a mission starts from here.</summary>
    public static event Action? missionStarts;

    public static void Show(Mission mission, int missionNumber, bool isPlayable = true) => Open<PlanetDetailsPopup>(configure: popup =>
    {
        popup.SetMission(mission, missionNumber);
        popup.isPlayable = isPlayable;
    });

    /// <summary>Starts a numbered mission after the check of the internet connection.</summary>
    public static void StartMission(int number) => CheckInternetConnection.Hold(() =>
    {
        missionStarts?.Invoke();
        game.startMission(number);
    });

    protected override string title => string.Format(Localizer.text("MISSION_NUMBER"), currentMissionNumber);
    protected override Sprite picture => HintPictures.Get(_hint, _local, currentMission, (int)PictureWidth, (int)PictureHeight);
    protected override (string, string) advice =>
        (game.GetMissionTitle(currentMission, currentMissionNumber), Localizer.text(_hint));

    protected override IEnumerable<ObjectiveDataAsset> tasks => game.GetHandMadeMission(currentMissionNumber) is { } handMade
        ? Level.FindObjectives(handMade.levelFilename)
        : currentMission.ObjectivesData.Select(static entry => entry.ObjectiveDataAsset);

    protected override void LayDetails(SceneObject panel)
    {
        var handMade = game.GetHandMadeMission(currentMissionNumber);
        IReadOnlyList<StarCondition> stars = handMade?.starConditions is { Length: > 0 } made ? made : currentMission.StarsConditionsList;
        panel.AddText(Localizer.text("MISSION_STARS"), Lettering.Label, Place.TopLeft(Column, 124));
        for (int i = 0; i < stars.Count; i++)
            AddStar(panel, stars[i], i, 152 + i * (Row + RowGap));

        int boxes = handMade?.CampaignDropBoxes ?? currentMission.CampaignDropBoxes, found = 0;
        const float Top = 418, Gap = 12, BoxHeight = 68;
        panel.AddText(Localizer.text("SUPPLY_BOXES"), Lettering.Label, Place.TopLeft(Column, Top));
        float width = Math.Min(178, (DetailsWidth - Gap * (boxes - 1)) / Math.Max(1, boxes));
        for (int i = 0; i < boxes; i++)
        {
            bool isFound = game.stars.HasBox(currentMissionNumber - 1, i, uploadsNew: false);
            found += isFound ? 1 : 0;
            var tile = panel.AddBox(Place.TopLeft(Column + i * (width + Gap), Top + 28, width, BoxHeight), Look.Tile).sceneObject;
            var box = tile.AddRect("Box", Place.Center(0, 0, width, BoxHeight), view =>
            {
                view.AddIcon(isFound ? Icons.Box.solid : Icons.Box.line, Place.Center(0, 0, 54, 54), isFound ? Color.White : Look.Line);
                if (isFound)
                    view.AddIcon(Icons.Check.line, Place.TopRight(8, 8, 28, 28), Look.Mint);
                view.SetActive(false);
            });
            box.Appear(true, ResultScreenChestsFoundHandler.AppearSeconds, Ease.Spring);
        }
        panel.AddText(string.Format(ResultScreenChestsFoundHandler.countPattern, found, boxes),
            Lettering.StrongBody, Place.TopRight(32, Top), Look.Soft);
        panel.AddSquadLine(Place.TopLeft(Column, 546, DetailsWidth, SquadLine.Height), currentMissionNumber);
        CharactersPanelHandler.AddWayHere(panel, Place.BottomLeft(32, 32), this, () =>
            Show(currentMission, currentMissionNumber, isPlayable));
        AddReward(panel);
        if (isPlayable && CharacterTrial.FindVolunteer(currentMissionNumber) is var who and not CharacterIds.CHARACTER_NONE)
            AddTrial(panel, who);
    }

    /// <summary>Shows over the picture what the chest at the end holds. Missions that were won before bring fewer cards.</summary>
    private void AddReward(SceneObject panel)
    {
        const float Height = 60, Edge = 10;
        var contents = Chests.MissionChest.RowOfMission(currentMissionNumber);
        int cards = game.missions.IsWon(currentMissionNumber - 1) ? contents.DisplayedCardsAmount : contents.TotalTokenAmount;
        var plate = panel.AddBox(Place.TopLeft(32 + Edge, 108 + PictureHeight - Edge - Height, 0, Height), Look.Plate).sceneObject;
        plate.AddIcon(Pictures.Of(Chests.MissionChest), Place.Left(6, 0, 72, 72));
        var goods = plate.AddLine(Place.Left(88, 0), 16, line =>
        {
            line.AddSigned(Icons.Coin.solid, Utils.FormatCount(contents.CoinsAmount), Lettering.StrongBody, Place.Left(0, 0));
            line.AddSigned(Icons.Cards.solid, Utils.FormatCount(cards), Lettering.StrongBody, Place.Left(0, 0));
        });
        ((RectTransform)plate.transform).SetWidth(88 + goods.Get<RowLayout>()!.preferredWidth + 20);
    }

    /// <summary>Adds the way to a character that offers to lead this mission.</summary>
    private void AddTrial(SceneObject panel, CharacterIds who)
    {
        var (mission, number) = (currentMission, currentMissionNumber);
        string name = CharacterConfig.getSpecs(who)!.CharacterSkill.GetName();
        panel.AddButton(string.Format(Localizer.text("TRIAL_TRY"), name), ButtonKind.Quiet, Place.BottomLeft(304, 32, 252, 72), () =>
        {
            Close();
            TrialPopup.Show(who, start: () => StartMission(number), goBack: () => Show(mission, number));
        }, static face => face.size = 24).WithKey(Key.T, PadButton.North);
    }

    protected override void ButtonPlayPressed()
    {
        if (!SceneChange.isTransitioning)
            StartMission(currentMissionNumber);
    }

    private void SetMission(Mission mission, int missionNumber)
    {
        (currentMission, currentMissionNumber) = (mission, missionNumber);
        string reason = game.GetHandMadeMission(missionNumber)?.HintId ?? "";
        _local = mission.preferedCharacter;
        if (_local != CharacterIds.CHARACTER_NONE && Skill.All[_local.ToString()].IsLocked())
            _local = CharacterIds.CHARACTER_NONE; // no use to the player yet
        _hint = _local != CharacterIds.CHARACTER_NONE ? $"HINT_{_local}" : reason != "" ? reason : mission.HintId;
        if (_hint == "")
            _hint = game.getCampaign().GetRandomMissionHint(missionNumber);
        Tips.NoteRead(_hint);
    }

    private void AddStar(SceneObject panel, StarCondition star, int index, float top)
    {
        bool isWon = game.stars.Has(currentMissionNumber - 1, index);
        var condition = star.Create();
        bool isLacking = !isWon && condition.lack != "";
        var row = panel.AddBox(Place.TopLeft(Column, top, DetailsWidth, Row), Look.Tile).sceneObject;
        row.AddIcon(Icons.Star.full, Place.Left(18, 0, 40, 40), isWon ? Look.Lamp : Look.Line);
        var text = row.AddText(condition.getDescription(), Lettering.StrongBody,
            Place.Left(76, isLacking ? -13 : 0), isWon ? Look.Soft : Look.Bone);
        if (isWon)
            row.AddText(Localizer.text("MISSION_STAR_EARNED"), Lettering.StrongBody, Place.Right(22, 0), Look.Lamp);
        else if (isLacking)
            row.AddText(condition.lack, Lettering.Small, Place.Left(76, 15), Look.Lamp);
        float room = DetailsWidth - 100 - (isWon ? 120 : 0);
        text.ShrinkTo(room);
        text.size = Math.Max(18, text.size);
    }
}
