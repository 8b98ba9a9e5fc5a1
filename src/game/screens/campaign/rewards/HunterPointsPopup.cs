using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows the rewards of the next hunter points goal and lets the player claim them.</summary>
public sealed class HunterPointsPopup : GameScreen
{
    private const float IconSize = 190;

    private SceneObject rewardContainer = null!;
    private Button _claim = null!;

    /// <summary>Shows the claim button once the goal is reached, else the progress.</summary>
    private OnOffToggleHandler _reward = null!;
    private Bar rewardProgressSlider = null!;
    private Text rewardProgressText = null!, _goal = null!;

    private static GameData game => GameData.Instance;

    private static HunterPointsSettings settings => HunterPoints.Settings;

    /// <summary>The rewards of the next goal.</summary>
    private static PlayerReward[] rewards => [.. settings.GetRewards(game.Player.currentHunterGoalIndex)];

    /// <summary>Whether the next goal is reached. Until the menu shows the points, its rewards wait.</summary>
    public static bool canBeClaimed => game.unlocks.Has(Unlock.HunterPoints)
        && game.purse.hunterPoints.amount >= settings.GetPointsForIndex(game.Player.currentHunterGoalIndex);

    /// <summary>Grants the goal's rewards and goes on to the next one.</summary>
    /// <returns>The chests, whose contents are already the player's.</returns>
    public static List<ChestHaul> Claim()
    {
        int goal = game.Player.currentHunterGoalIndex;
        var granted = rewards;
        game.events.SetHunterGoal(goal + 1);
        var chests = ChestHaul.Fill(PlayerReward.GrantAll(granted, "HunterPopup"));
        chests.FirstOrDefault()?.ShowWith(granted);
        return chests;
    }

    public void OnClaimRewards()
    {
        if (!canBeClaimed)
            return;
        SmallRewards money = new();
        foreach (var reward in rewards.Where(SmallRewards.Includes))
            money.Add(reward, Localizer.text("HUNTER_POINTS"));
        var chests = Claim();
        EarnedChests.OpenWith(chests);
        if (chests.Count == 0) // otherwise the money is shown with them
            money.Fly((RectTransform?)Scenes.Find<HunterPopupButton>()?.transform);
        UpdateView();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        game.unlocks.Introduce(Unlock.HunterPoints);
        canvas.AddPopup(Localizer.text("HUNTER_POINTS"), 760, 612, panel =>
        {
            var column = panel.AddColumn(Place.AlongTop(104, 0, 32, 32), 18).sceneObject;
            column.AddParagraph(Localizer.text("HUNTER_ABOUT"), Lettering.Body);
            _goal = column.AddText("", Lettering.StrongBody, Place.AlongTop(0, 0));
            rewardContainer = column.AddLine(Place.Top(0, 0, 0, IconSize), 16);
            var progress = panel.AddRect("Progress", Place.AlongBottom(32, 96, 32, 32), progress =>
            {
                rewardProgressText = progress.AddText("", Lettering.Label, Place.Top(0, 18));
                rewardProgressSlider = progress.AddBar(0, Color.Hex("E58A5B"), Place.AlongBottom(18, 24), Look.Unlit);
            });
            _claim = panel.AddButton(" ", ButtonKind.Main, Place.AlongBottom(32, 96, 32, 32), OnClaimRewards)
                .WithKey(Key.Enter, PadButton.South);
            _reward = panel.Add<OnOffToggleHandler>(reward => (reward.ToggleOn, reward.ToggleOff) = (_claim.sceneObject, progress));
        }, close: Close);
        UpdateView();
    }

    private void UpdateView()
    {
        int goal = game.Player.currentHunterGoalIndex;
        var (gained, needed) = settings.GetProgress(goal, game.purse.hunterPoints.amount);
        bool isReached = gained >= needed;
        _reward.SetToggle(isReached);
        _claim.Get<ButtonFace>()!.label.text =
            Localizer.text(EarnedChests.areWaiting && !Array.TrueForAll(rewards, SmallRewards.Includes) ? "TAKE_ALL" : "CLAIM");
        _goal.text = string.Format(Localizer.text("HUNTER_GOAL"), Utils.FormatCount(settings.GetPointsForIndex(goal)));
        rewardProgressSlider.value = (float)gained / needed;
        rewardProgressText.text = settings.WriteProgress(goal, game.purse.hunterPoints.amount);

        foreach (var old in rewardContainer.transform)
            SceneObject.Destroy(old.sceneObject);
        foreach (var reward in rewards)
        {
            var tile = RewardTile.Of(reward).Add(rewardContainer, Place.Left(0, 0, IconSize, IconSize));
            if (isReached)
                tile.AddBox(Place.Fill(), Look.Lamp, 12).outline = 4;
        }
    }
}
