using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>What the next goal of the hunter points gives, and the way to take it.</summary>
public sealed class HunterPointsPopup : GameScreen
{
    private const float Width = 760, Height = 560, IconSize = 190, Gap = 16;

    private SceneObject rewardContainer = null!;

    /// <summary>The button to take it, or how far it is.</summary>
    private OnOffToggleHandler _reward = null!;
    private Bar rewardProgressSlider = null!;
    private Text rewardProgressText = null!;

    private static HunterPointsSettings settings => HunterPoints.Settings;

    public static bool canBeClaimed => GameData.Instance.GetHunterPoints() >= settings.GetPointsForIndex(GameData.Instance.GetCurrentHunterGoalIndex());

    /// <summary>Grants the goal's rewards and goes on to the next one. Chests are opened one after the other.</summary>
    public void OnClaimRewards()
    {
        if (!canBeClaimed)
            return;
        var game = GameData.Instance;
        int goal = game.GetCurrentHunterGoalIndex();
        List<TokenCurrencyChest> chests = [];
        foreach (var reward in settings.GetGoalData(goal).rewards)
        {
            switch (reward.type)
            {
                case HunterPointsRewardType.Coins:
                    game.addCoins(reward.quantity, "HunterPopup", saveProfileAutomatically: true);
                    break;
                case HunterPointsRewardType.Gems:
                    game.addGems(reward.quantity, "HunterPopup", saveProfileAutomatically: true);
                    break;
                case HunterPointsRewardType.Chest when reward.chest != null:
                    chests.Add(reward.chest);
                    break;
                case HunterPointsRewardType.Card when settings.GetCardChest(reward.rarity) is { } cards:
                    cards.RewardsScalling[0].DisplayedCardsAmount = reward.quantity;
                    chests.Add(cards);
                    break;
            }
        }
        game.SetCurrentHunterGoalIndex(goal + 1);
        game.savePlayerData(isSync: true);
        if (chests.Count > 0)
        {
            var opening = ChestOpeningPanelHandler.Instance;
            opening.ChestsConfigs = chests;
            opening.Open();
        }
        UpdateView();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddPopup(Localizer.text("HUNTER_POINTS"), Width, Height, panel =>
        {
            panel.AddParagraph(Localizer.text("HUNTER_ABOUT"), Lettering.Body, Place.TopLeft(32, 104, Width - 64, 70));
            rewardContainer = panel.AddRect("Rewards", Place.Top(0, 196, Width - 64, IconSize));
            var progress = panel.AddRect("Progress", Place.AlongBottom(32, 96, 32, 32), progress =>
            {
                rewardProgressText = progress.AddText("", Lettering.Label, Place.Top(0, 18));
                rewardProgressSlider = progress.AddBar(0, Color.Hex("E58A5B"), Place.AlongBottom(18, 24), Look.Unlit);
            });
            var claim = panel.AddButton(Localizer.text("CLAIM"), ButtonKind.Main, Place.AlongBottom(32, 96, 32, 32), OnClaimRewards).WithKey(Key.Enter, PadButton.South);
            _reward = panel.Add<OnOffToggleHandler>(reward => (reward.ToggleOn, reward.ToggleOff) = (claim.sceneObject, progress));
        }, close: Close);
        UpdateView();
    }

    private void UpdateView()
    {
        var game = GameData.Instance;
        int goal = game.GetCurrentHunterGoalIndex(), points = game.GetHunterPoints(), target = settings.GetPointsForIndex(goal);
        bool isReached = points >= target;
        _reward.SetToggle(isReached);
        var entry = settings.GetGoalData(goal);
        rewardProgressSlider.value = (float)(points + entry.pointsNeeded - target) / entry.pointsNeeded;
        rewardProgressText.text = $"{points} / {target}";

        foreach (var old in rewardContainer.transform)
            SceneObject.Destroy(old.sceneObject);
        float x = -(entry.rewards.Count - 1) * (IconSize + Gap) / 2;
        foreach (var reward in entry.rewards)
        {
            AddIcon(reward, x, isReached);
            x += IconSize + Gap;
        }
    }

    private void AddIcon(HunterPointsReward reward, float x, bool isReached) => rewardContainer.AddRect("Reward", Place.Center(x, 0, IconSize, IconSize), tile =>
    {
        bool isCard = reward.type == HunterPointsRewardType.Card;
        tile.AddBox(Place.Fill(), Look.Tile, 12);
        if (isReached)
            tile.AddBox(Place.Fill(), Look.Lamp, 12).outline = 4;
        var picture = reward.type switch
        {
            HunterPointsRewardType.Coins => Pictures.Coins,
            HunterPointsRewardType.Gems => Pictures.Gems,
            HunterPointsRewardType.Chest => Pictures.Of(reward.chest!),
            _ => Icons.Cards.full,
        };
        tile.AddIcon(picture, Place.Top(0, isCard ? 28 : 6, isCard ? 90 : 132, isCard ? 90 : 132), isCard ? Look.Rarities[(int)reward.rarity] : Color.White);
        string text = reward.type switch
        {
            HunterPointsRewardType.Chest => Localizer.text(reward.chest!.ChestName),
            HunterPointsRewardType.Card => $"{reward.quantity} × {Localizer.text($"RARITY_{reward.rarity}")}",
            _ => Utils.FormatCount(reward.quantity),
        };
        var label = tile.AddText(text, Lettering.StrongBody, Place.Bottom(0, 28));
        label.size = Math.Min(label.size, label.size * (IconSize - 20) / label.preferredWidth);
    });
}
