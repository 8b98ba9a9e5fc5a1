/*
 * Lets the player inspect a campaign mission, then start it or look at the cards that its stars
 * need. Show opens the popup and passes the mission to SetMission, which stores it with its foe
 * and hint; the overridden members supply these to MissionPopup. LayDetails adds the stars and
 * supply boxes, with the progress read from GameData. The play button leads to StartMission, with
 * a TrialPopup in between if a volunteer is found.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Details of a numbered mission: its stars, its supply boxes, and a hint.</summary>
public sealed class PlanetDetailsPopup : MissionPopup
{
    private const float Gap = 10;

    private int currentMissionNumber;
    private string _hint = "";
    private MissionFoe _foe;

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
        // Listeners run before the mission starts, and neither step happens until
        // CheckInternetConnection runs this action.
        missionStarts?.Invoke();
        game.startMission(number);
    });

    protected override string title => string.Format(Localizer.text("MISSION_NUMBER"), currentMissionNumber);
    protected override Sprite picture =>
        HintPictures.Get(_hint, currentMission, _foe, (int)PictureWidth, (int)PictureHeight);
    protected override (string, string) advice =>
        (game.GetMissionTitle(currentMission, currentMissionNumber), Localizer.text(_hint));

    protected override int number => currentMissionNumber;
    /// <summary>
    /// Mission numbers start at 1, but wins, stars and boxes are looked up from 0: mission 5 has
    /// index 4.
    /// </summary>
    protected override bool wasWon => game.missions.IsWon(currentMissionNumber - 1);

    /// <summary>
    /// A hand-made mission takes its objectives from its level file, the others from their own
    /// data.
    /// </summary>
    protected override IEnumerable<ObjectiveDataAsset> tasks => game.GetHandMadeMission(currentMissionNumber) is { } handMade
        ? Level.FindObjectives(handMade.levelFilename)
        : currentMission.ObjectivesData.Select(static entry => entry.ObjectiveDataAsset);

    protected override void LayDetails(SceneObject panel)
    {
        var handMade = game.GetHandMadeMission(currentMissionNumber);
        // Hand-made conditions replace the mission's own only if there is at least one; null and
        // an empty list both fall back.
        IReadOnlyList<StarCondition> stars = handMade?.starConditions is { Length: > 0 } made ? made : currentMission.StarsConditionsList;
        // Unlike the stars, a hand-made count of 0 boxes holds, since only null falls back to the
        // mission's count.
        bool[] boxes = [.. Enumerable.Range(0, handMade?.CampaignDropBoxes ?? currentMission.CampaignDropBoxes)
            .Select(box => game.stars.HasBox(currentMissionNumber - 1, box, uploadsNew: false))];
        panel.AddColumn(Place.TopRight(32, 104, DetailsWidth), 44, column =>
        {
            column.AddSection(Localizer.text("MISSION_STARS"), Gap, rows =>
            {
                // The index picks both the condition and the saved star, so the order of the
                // conditions decides which star counts as won.
                for (int i = 0; i < stars.Count; i++)
                    AddStar(rows, stars[i].Create(), game.stars.Has(currentMissionNumber - 1, i));
            });
            column.AddColumn(Place.AlongTop(0, 0), Gap, section => AddBoxes(section, boxes));
        });
        CharactersPanelHandler.AddLeaderButton(panel, Place.BottomLeft(32, 32), title, Reopen);
    }

    /// <summary>
    /// Passes isPlayable on, as Show would otherwise take its default of true and make a mission
    /// playable that wasn't.
    /// </summary>
    private void Reopen() => Show(currentMission, currentMissionNumber, isPlayable);

    protected override void ButtonPlayPressed()
    {
        // Ignores presses during a scene change, so that a second one can't start the mission
        // again.
        if (SceneChange.isTransitioning)
            return;
        // Copied so that the callback below, which runs after this popup is closed, depends on the
        // number and not on the popup.
        int number = currentMissionNumber;
        if (CharacterTrial.FindVolunteer() is var who and not CharacterIds.CHARACTER_NONE)
        {
            Close(); // a player who recruits the character returns to the map
            TrialPopup.Show(who, start: () => StartMission(number));
        }
        else
        {
            StartMission(number);
        }
    }

    private void SetMission(Mission mission, int missionNumber)
    {
        (currentMission, currentMissionNumber) = (mission, missionNumber);
        // Set before the foe and the hint are looked up, so that both lookups get the mission with
        // its seed.
        mission.MissionSeed = missionNumber - 1; // as in play
        _foe = MissionFoe.Find(mission, missionNumber);
        // Needs the foe found above, which supplies the hint if nothing else does.
        _hint = FindHint(mission, missionNumber, _foe);
        Tips.NoteRead(_hint);
    }

    /// <summary>
    /// Returns the id of a mission's hint. It recommends the character whom the mission prefers, but only to players who have him.
    /// </summary>
    public static string FindHint(Mission mission, int missionNumber, MissionFoe foe)
    {
        // The name of the character serves as the key in Skill.All and as the end of the hint's
        // id, so a preferred character needs both a skill and a text under those names.
        // CHARACTER_NONE is ruled out first and is never looked up.
        if (mission.preferedCharacter is var local and not CharacterIds.CHARACTER_NONE && !Skill.All[local.ToString()].IsLocked())
            return $"HINT_{local}";
        // The first id that isn't empty wins: the hand-made mission's, then the mission's own,
        // then the foe's. A missing hand-made mission or id counts as empty.
        string reason = game.GetHandMadeMission(missionNumber)?.HintId ?? "";
        return reason != "" ? reason : mission.HintId != "" ? mission.HintId : foe.FindHint(missionNumber);
    }

    /// <summary>Adds a star. If the player lacks a card for it, the row leads there.</summary>
    private void AddStar(SceneObject rows, StarConditionScript condition, bool isWon)
    {
        var row = rows.AddRect("Star", Place.AlongTop(0, 84));
        var face = row.Add<RowFace>();
        row.LineUp(18, left: 18, right: 22);
        row.AddIcon(Icons.Star.full, 40, isWon ? Look.Lamp : Look.Line);
        row.AddColumn(Place.Left(0, 0), -4, texts =>
        {
            texts.AddText(condition.getDescription(), Lettering.StrongBody, color: isWon ? Look.Soft : Look.Bone);
            // What is lacking is told even if no card can be opened for it; the link below has
            // conditions of its own.
            if (!isWon && condition.lack != "")
                texts.AddText(condition.lack, Lettering.Small, color: Look.Lamp);
        }).Grow();
        if (isWon)
        {
            row.AddText(Localizer.text("MISSION_STAR_EARNED"), Lettering.StrongBody, color: Look.Lamp);
        }
        else if (condition.lacking is { } card && SkillsPanelHandler.IsOpenFor(card))
        {
            // Reached only for a star not yet won whose condition names a card that the skills
            // panel is open for. Reopen goes along so that the player can return to this mission.
            face.control = row.MakeButton(() => MenuStateManager.Instance!.ShowCard(card, Reopen, title));
            row.AddIcon(Icons.Right.line, 32, Look.Soft);
        }
    }

    /// <summary>Adds the supply boxes as they stand in the streets, and what they may hold.</summary>
    private static void AddBoxes(SceneObject section, bool[] areFound)
    {
        section.AddLine(Place.AlongTop(0, 0), 8, head =>
        {
            head.AddText(Localizer.text("SUPPLY_BOXES"), Lettering.Label);
            foreach (var icon in (ReadOnlySpan<IconSet>)[Icons.Coin, Icons.Gem, Icons.Cards])
                head.AddIcon(icon.solid, 26);
            head.AddSpace();
            // Gives the pattern the found boxes first and then the total: found, missing, found
            // makes 2 and 3.
            head.AddText(string.Format(ResultScreenChestsFoundHandler.countPattern, areFound.Count(static isFound => isFound),
                areFound.Length), Lettering.StrongBody, color: Look.Soft);
        });
        section.AddLine(Place.AlongTop(0, 0), Gap, line => Array.ForEach(areFound, isFound => AddBox(line, isFound)));
    }

    private static void AddBox(SceneObject line, bool isFound) =>
        line.AddBox(Place.Left(0, 0, 0, 96), Look.Tile).Grow().sceneObject.AddRect("Box", Place.Fill(), box =>
        {
            box.AddIcon(Pictures.SupplyBox(isFound), Place.Center(0, 0, 72, 72), Color.White);
            if (isFound)
                box.AddIcon(Icons.Check.line, Place.TopRight(8, 8, 28, 28), Look.Mint);
            // Only the picture starts hidden, for Appear to spring it in. Its tile stands from the
            // start.
            box.SetActive(false);
        }).Appear(true, ResultScreenChestsFoundHandler.AppearSeconds, Ease.Spring);
}
