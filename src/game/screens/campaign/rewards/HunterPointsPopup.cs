using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the rewards of all goals that the hunter points have reached, and gives them at once. If none is reached, it shows the next goal.
/// </summary>
public sealed class HunterPointsPopup : GameScreen
{
    private SceneObject rewardContainer = null!;
    private Button _button = null!;
    private Bar rewardProgressSlider = null!;
    private Text rewardProgressText = null!, _goal = null!;

    private static GameData game => GameData.Instance;

    private static HunterPointsSettings settings => HunterPoints.Settings;

    /// <summary>Whether the next goal is reached. Until the menu shows the points, its rewards wait.</summary>
    public static bool canBeClaimed => game.unlocks.Has(Unlock.HunterPoints) && IsReached(game.Player.currentHunterGoalIndex);

    /// <summary>The indexes of all goals that are reached and not yet claimed. If there is none, it is the next goal alone.</summary>
    public static int[] goals
    {
        get
        {
            int next = game.Player.currentHunterGoalIndex;
            return [next, .. Enumerable.Range(next + 1, int.MaxValue - next - 1).TakeWhile(IsReached)];
        }
    }

    /// <summary>Takes the rewards of all reached goals and returns to the menu. If none is reached, it only returns.</summary>
    public void OnClaimRewards()
    {
        Close();
        if (!canBeClaimed)
            return;
        int[] reached = goals;
        PlayerReward[] rewards = [.. reached.SelectMany(settings.GetRewards)];
        game.events.SetHunterGoal(reached[^1] + 1);
        var chests = ChestHaul.Fill(PlayerReward.GrantAll(rewards, "HunterPopup"));
        if (chests.Count > 0)
        {
            chests[0].ShowWith(rewards);
            ChestOpeningPanelHandler.Open(chests);
        }
        else
        {
            SmallRewards money = new();
            foreach (var sum in SmallRewards.AddUp(rewards))
                money.Add(sum, Localizer.text("HUNTER_POINTS"));
            money.Fly((RectTransform?)Scenes.Find<HunterPopupButton>()?.transform);
        }
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        game.unlocks.Introduce(Unlock.HunterPoints);
        var tiles = Describe([.. goals.SelectMany(settings.GetRewards)]);
        canvas.AddPopup(Localizer.text("HUNTER_POINTS"), Math.Max(760, 64 + RewardTile.WidthOf(tiles.Count)), panel =>
        {
            panel.AddParagraph(Localizer.text("HUNTER_ABOUT"), Lettering.Body);
            _goal = panel.AddText("", Lettering.StrongBody);
            rewardContainer = panel.AddColumn(Place.AlongTop(0, 0), 0).sceneObject;
            rewardProgressText = panel.AddText("", Lettering.Label);
            rewardProgressSlider = panel.AddBar(0, Color.Hex("E58A5B"), Place.AlongTop(0, 24), Look.Unlit);
            _button = panel.AddButton(" ", ButtonKind.Main, Place.AlongTop(0, 96), OnClaimRewards).WithKey(Key.Enter, PadButton.South);
        }, Close);
        UpdateView(tiles);
    }

    private static bool IsReached(int goal) => game.purse.hunterPoints.amount >= settings.GetPointsForIndex(goal);

    /// <summary>Describes rewards with one tile for each kind.</summary>
    private static List<RewardTile> Describe(PlayerReward[] rewards) =>
    [
        .. SmallRewards.AddUp(rewards).Select(RewardTile.Of),
        .. rewards.Where(static reward => !SmallRewards.Includes(reward)).CountBy(RewardTile.Of).Select(static same =>
            same.Value == 1 ? same.Key : same.Key with { name = $"{same.Key.name} {SkillCardHandler.WriteAmount(same.Value)}" }),
    ];

    private void UpdateView(List<RewardTile> tiles)
    {
        bool isReached = canBeClaimed;
        int goal = goals[^1], points = game.purse.hunterPoints.amount;
        _goal.text = string.Format(Localizer.text("HUNTER_GOAL"), Utils.FormatCount(settings.GetPointsForIndex(goal)));
        RewardTile.AddAll(rewardContainer, tiles, areEarned: isReached);
        rewardProgressText.text = settings.WriteProgress(goal, points);
        rewardProgressSlider.value = settings.GetProgress(goal, points);
        rewardProgressText.sceneObject.SetActive(!isReached);
        rewardProgressSlider.sceneObject.SetActive(!isReached);
        var face = _button.Get<ButtonFace>()!;
        face.kind = isReached ? ButtonKind.Main : ButtonKind.Ordinary;
        face.label.text = Localizer.text(!isReached ? "BACK" : tiles.Count > 1 ? "TAKE_ALL" : "CLAIM");
    }
}
