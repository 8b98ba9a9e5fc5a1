using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the rewards of the next goal for hunter points, and gives them once it is reached. After them, the following goal is shown.
/// </summary>
public sealed class HunterPointsPopup : GameScreen
{
    private SceneObject rewardContainer = null!;
    private Button _button = null!;
    private Bar rewardProgressSlider = null!;
    private Text rewardProgressText = null!, _goal = null!, _from = null!, _to = null!;

    /// <summary>What the bar measures: the totals of the previous goal and of the next one, below its ends.</summary>
    private SceneObject _ends = null!;

    private static GameData game => GameData.Instance;

    private static HunterPointsSettings settings => HunterPoints.Settings;

    /// <summary>The total points that complete the next goal.</summary>
    public static int pointsNeeded => settings.GetPointsForIndex(game.Player.currentHunterGoalIndex);

    /// <summary>Whether the next goal is reached. Until the menu shows the points, its rewards wait.</summary>
    public static bool canBeClaimed => game.unlocks.Has(Unlock.HunterPoints) && game.purse.hunterPoints.amount >= pointsNeeded;

    /// <summary>The number of goals whose rewards can be taken.</summary>
    public static int CountReady() =>
        canBeClaimed ? settings.CountReached(game.Player.currentHunterGoalIndex, game.purse.hunterPoints.amount) : 0;

    /// <summary>Takes the rewards of the next goal if it is reached. The one after it is shown when their chests are closed.</summary>
    public void OnClaimRewards()
    {
        if (!canBeClaimed)
            return;
        PlayerReward[] rewards = [.. settings.GetRewards(game.Player.currentHunterGoalIndex)];
        game.events.SetHunterGoal(game.Player.currentHunterGoalIndex + 1);
        var chests = ChestHaul.Fill(PlayerReward.GrantAll(rewards, "HunterPopup"));
        if (chests.Count > 0)
            chests[0].ShowWith(rewards);
        else
            FlyToPurse(rewards);
        ChestOpeningPanelHandler.Open(chests, () =>
        {
            if (this.IsAlive())
                UpdateView();
        });
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        game.unlocks.Introduce(Unlock.HunterPoints);
        canvas.AddPopup(Localizer.text("HUNTER_POINTS"), 760, panel =>
        {
            panel.AddParagraph(Localizer.text("HUNTER_ABOUT"), Lettering.Body);
            _goal = panel.AddText("", Lettering.StrongBody);
            rewardContainer = panel.AddColumn(Place.AlongTop(0, 0), 0).sceneObject;
            rewardProgressText = panel.AddText("", Lettering.Label);
            rewardProgressSlider = panel.AddBar(0, Color.Hex("E58A5B"), Place.AlongTop(0, 24), Look.Unlit);
            _ends = panel.AddLine(Place.AlongTop(0, 0), 16, ends =>
            {
                _from = ends.AddText("", Lettering.Small, color: Look.Soft).Grow();
                _to = ends.AddText("", Lettering.Small, color: Look.Soft);
            });
            _button = panel.AddButton(" ", ButtonKind.Main, Place.AlongTop(0, 96), ClaimOrClose).WithKey(Key.Enter, PadButton.South);
        }, Close);
        UpdateView();
    }

    private void FlyToPurse(PlayerReward[] rewards)
    {
        SmallRewards money = new();
        foreach (var reward in rewards)
            money.Add(reward, Localizer.text("HUNTER_POINTS"));
        money.Fly((RectTransform)rewardContainer.transform);
    }

    private void ClaimOrClose()
    {
        if (canBeClaimed)
            OnClaimRewards();
        else
            Close();
    }

    private void UpdateView()
    {
        bool isReached = canBeClaimed;
        int goal = game.Player.currentHunterGoalIndex, points = game.purse.hunterPoints.amount;
        _goal.text = string.Format(Localizer.text("HUNTER_GOAL"), Utils.FormatCount(pointsNeeded));
        foreach (var old in rewardContainer.transform)
            SceneObject.Destroy(old.sceneObject);
        RewardTile.AddAll(rewardContainer, [.. settings.GetRewards(goal).CountBy(RewardTile.Of).Select(static same =>
            same.Value == 1 ? same.Key : same.Key with { name = $"{same.Key.name} {SkillCardHandler.WriteAmount(same.Value)}" })],
            areEarned: isReached);
        rewardProgressText.text = settings.WriteProgress(goal, points);
        rewardProgressSlider.value = settings.GetProgress(goal, points);
        (_from.text, _to.text) = (Utils.FormatCount(settings.GetPointsForIndex(goal - 1)), Utils.FormatCount(pointsNeeded));
        _ends.SetActive(!isReached);
        rewardProgressText.sceneObject.SetActive(!isReached);
        rewardProgressSlider.sceneObject.SetActive(!isReached);
        var face = _button.Get<ButtonFace>()!;
        face.kind = isReached ? ButtonKind.Main : ButtonKind.Ordinary;
        face.label.text = Localizer.text(isReached ? "CLAIM" : "BACK");
    }
}
