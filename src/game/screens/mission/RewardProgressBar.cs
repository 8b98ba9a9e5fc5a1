/*
 * Builds a row of reward slots over a fill bar and keeps their look in step with a progress value.
 * Slots stay in the order they were added, and each addition moves them all and runs setProgress
 * again, because a slot's threshold depends on how many there are. setProgress alone counts the
 * gained rewards. The queries for coins, gems, rank points and chests read that count, so they
 * answer for the last progress set.
 */
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A progress bar with rewards along it. Each reward lights up when the progress reaches it.</summary>
public sealed class RewardProgressBar : Component
{
    /// <summary>
    /// Overhang is a share of the gap between slots. It shifts each slot to the right, so the last
    /// one juts out past the bar's end by 13% of a gap.
    /// </summary>
    private const float SlotWidth = 132, Overhang = 0.13f, PopSeconds = 0.2f, PopScale = 3;

    private Bar fillbar = null!;
    private readonly List<RewardContainer> _rewards = [];
    private float _progress;
    /// <summary>
    /// The thresholds rise with the index, so the gained rewards are the first ones of _rewards and
    /// a count is enough to tell them.
    /// </summary>
    private int _numberOfGainedRewards;

    /// <param name="rewardRankPoints">Rank points that the reward adds in a league.</param>
    private sealed record RewardItem(RewardType rewardType, int rewardAmount, TokenCurrencyChest? chest, int rewardRankPoints);

    /// <summary>A reward's data and the parts that show it.</summary>
    private sealed record RewardContainer(RewardItem item, RectTransform rewardContainer,
        Image rewardBG, Image rewardIcon, SceneObject checkmark);

    public static RewardProgressBar Create(SceneObject parent,
        Place place) => parent.AddRect<RewardProgressBar>("Rewards", place, static bar =>
    {
        // A third of the height stays free above and below, so the bar is the middle third: 30 of
        // 90.
        float margin = ((RectTransform)bar.transform).size.Y / 3;
        bar.fillbar = bar.sceneObject.AddBar(0, Look.Lamp, Place.Fill(0, margin, 0, margin), Look.Unlit);
    });

    /// <summary>Adds a reward behind the others, and spreads all of them anew.</summary>
    public void addReward(RewardType rewardType, int rewardAmount, TokenCurrencyChest? chest = null, int rewardRankPoints = 0)
    {
        _rewards.Add(AddSlot(new RewardItem(rewardType, rewardAmount, chest, rewardRankPoints)));
        updateRewardList();
    }

    [ExternalOnly]
    public void clearRewards()
    {
        // The list holds the only references to the slots, so they are destroyed before it is
        // cleared.
        foreach (var reward in _rewards)
            SceneObject.Destroy(reward.rewardContainer.sceneObject);
        _rewards.Clear();
        // Runs on the empty list and so touches no destroyed slot. It resets the count and empties
        // the bar.
        setProgress(0);
    }

    [ExternalOnly] public float getProgress() => _progress;
    [ExternalOnly] public int getNumberOfGainedRewards() => _numberOfGainedRewards;

    /// <param name="progress">From 0 to 1, where the last reward is reached.</param>
    public void setProgress(float progress)
    {
        // Kept as given, because only the local copy is clamped below. getProgress can therefore
        // return more than 1.
        _progress = progress;
        _numberOfGainedRewards = 0;
        progress = Math.Clamp(progress, 0, 1);
        float width = fillbar.rectTransform.size.X, slots = SlotWidth * _rewards.Count;
        // The space between the slots fills evenly, while a gained slot adds its whole width at
        // once. With a width of 1000 and 4 rewards, the gaps share 472: progress 0.49 fills 231 +
        // 132 = 363, and 0.5 fills 236 + 264 = 500.
        float filled = progress * (width - slots);
        for (int i = 0; i < _rewards.Count; i++)
        {
            var (_, place, lit, icon, checkmark) = _rewards[i];
            // With 4 rewards the thresholds are 0.25, 0.5, 0.75 and 1. The last is exactly 1, so a
            // full bar gains them all.
            bool isGained = progress >= (i + 1f) / _rewards.Count;
            lit.enabled = isGained;
            icon.isGrey = !isGained;
            if (!isGained)
                continue;
            filled += SlotWidth;
            _numberOfGainedRewards++;
            // The mark is not taken back when the progress falls, so a slot bursts once, however
            // often this runs. A mark set earlier by checkmarkReward keeps the burst away.
            if (!checkmark.activeSelf)
            {
                checkmark.SetActive(true);
                Confetti.Burst(place, Look.Lamp, 18);
            }
        }
        fillbar.value = filled / width;
    }

    [ExternalOnly] public int getCoinsReward(int alreadyWon) => getRewardAmount(RewardType.REWARD_COINS, alreadyWon);
    [ExternalOnly] public int getGemsReward(int alreadyWon) => getRewardAmount(RewardType.REWARD_GEMS, alreadyWon);
    [ExternalOnly] public int getRankPointsReward(int alreadyWon) => getRewardAmount(RewardType.REWARD_TROPHIES, alreadyWon);

    /// <summary>Sums up the gained rewards of a type.</summary>
    /// <param name="alreadyWon">The number of first rewards to leave out.</param>
    [ExternalOnly]
    public int getRewardAmount(RewardType rewardType, int alreadyWon) =>
        Gained(alreadyWon).Where(item => item.rewardType == rewardType).Sum(static item => item.rewardAmount);

    /// <summary>Returns the first chest gained.</summary>
    [ExternalOnly]
    public TokenCurrencyChest? getChestReward(int alreadyWon) =>
        Gained(alreadyWon).FirstOrDefault(static item => item.rewardType == RewardType.REWARD_CHEST)?.chest;

    /// <summary>
    /// Sets the mark alone; the light, the icon and the count stay as setProgress left them.
    /// </summary>
    [ExternalOnly] public void checkmarkReward(int index) => _rewards[index].checkmark.SetActive(true);

    /// <summary>Makes a reward pop up after a delay.</summary>
    /// <param name="delay">In seconds of real time.</param>
    [ExternalOnly]
    public void scaleInReward(int index, float delay)
    {
        var (_, place, _, icon, _) = _rewards[index];
        // Hidden at once, so that the slot stands empty until the delay is over.
        icon.sceneObject.SetActive(false);
        CallLater(delay, () =>
        {
            icon.sceneObject.SetActive(true);
            AudioManager.Instance?.playSound(index < 2 ? SoundIds.SOUND_RESULTS_PANEL_STAR_3 : SoundIds.SOUND_RESULTS_PANEL_STAR_2);
            // Shrinks from three times the size to the normal one. With reduced motion it runs
            // from 1 to 1, so the icon just appears.
            Tween.Float(Motion.isReduced ? 1 : PopScale, 1, PopSeconds, scale => icon.transform.localScale = new Vector3(scale))
                .SetEase(Ease.Spring)
                .SetTarget(icon).InRealTime();
            // Waits until the icon has landed.
            CallLater(PopSeconds, () => Confetti.Burst(place, Look.Lamp, 18), inRealTime: true);
        }, inRealTime: true);
    }

    /// <summary>
    /// Works by position: with 3 gained and alreadyWon at 1 it gives the second and third. If
    /// alreadyWon reaches the gained count it gives nothing, so sums are 0 and the chest is null.
    /// </summary>
    [ExternalOnly]
    private IEnumerable<RewardItem> Gained(int alreadyWon) =>
        _rewards.Take(_numberOfGainedRewards).Skip(alreadyWon).Select(static reward => reward.item);

    private void updateRewardList()
    {
        // Runs only after an addition, so the count is at least 1. For a width of 1000 and 4
        // rewards the gap is 118, and the slots start at about 133, 383, 633 and 883.
        float gap = (fillbar.rectTransform.size.X - SlotWidth * _rewards.Count) / _rewards.Count;
        for (int i = 0; i < _rewards.Count; i++)
            _rewards[i].rewardContainer.anchoredPosition = new Vector2(gap * (1 + Overhang) + (gap + SlotWidth) * i, 0);
        setProgress(_progress);
    }

    private RewardContainer AddSlot(RewardItem item)
    {
        var slot = sceneObject.AddRect("Reward", Place.Left(0, 0, SlotWidth, ((RectTransform)transform).size.Y));
        slot.AddBox(Place.Fill(), Look.Tile);
        // Lies over the plain tile. It is on at first, until the setProgress call that ends each
        // addition sets it to match the progress.
        var lit = slot.AddBox(Place.Fill(), Look.Lamp);
        lit.outline = 3;
        var icon = slot.AddIcon(item.rewardType switch
        {
            RewardType.REWARD_COINS => Icons.Coin.solid,
            RewardType.REWARD_GEMS => Icons.Gem.solid,
            RewardType.REWARD_CHEST when item.chest != null => Pictures.Of(item.chest),
            RewardType.REWARD_CHEST => Icons.Box.solid,
            RewardType.REWARD_TROPHIES => Icons.Trophy.solid,
            RewardType.REWARD_SKILL => Icons.Cards.solid,
            _ => Icons.GoldKey.solid,
        }, Place.Left(12, 0, 40, 40));
        string sign = item.rewardType == RewardType.REWARD_TROPHIES ? "+" : "x";
        slot.AddText(sign + Utils.FormatCount(item.rewardAmount), Lettering.StrongBody, Place.Left(60, 0));
        if (item.rewardRankPoints > 0)
            slot.AddText(Localizer.count("RANK_POINTS", item.rewardRankPoints), Lettering.Small, Place.Bottom(0, -20), Look.Soft);
        var checkmark = slot.AddBox(Place.TopRight(-8, -8, 26, 26), Look.Mint, 13).sceneObject;
        checkmark.AddIcon(Icons.Check.line, Place.Center(0, 0, 20, 20), Look.MintInk);
        checkmark.SetActive(false);
        return new RewardContainer(item, (RectTransform)slot.transform, lit, icon, checkmark);
    }
}
