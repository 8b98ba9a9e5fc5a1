/*
 * Plays a timed celebration that starts each time its object is enabled. Create builds it
 * inactive. Show fills in the reward, then switches the object off and on, so that OnEnable starts
 * the tweens and calls anew even if the panel is still showing. End switches it off and sets
 * IsReady, which a caller can read to go on.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Celebrates a defeated wave and shows its reward. It closes by itself.</summary>
public sealed class WaveClearedPanelHandler : Component
{
    /// <summary>
    /// The panel zooms in for 1 s, is faded in by 0.5 s, fades out from 1.7 s to 2 s and ends at 3
    /// s. For the last second it is active but unseen.
    /// </summary>
    private const float ZoomSeconds = 1, FadeInSeconds = 0.5f, FadeOutAt = 1.7f, FadeOutSeconds = 0.3f, EndSeconds = 3,
        PartySeconds = 1.25f, BurstsApart = 0.25f;

    /// <summary>Distance from the top of the screen, below the counters and above the fight.</summary>
    private const float Height = 164;
    private const int BitsOfBurst = 10;
    private const float RewardDelay = 0.3f, RewardSeconds = 0.4f;

    public Group PanelCanvasGroup = null!;
    public SceneObject Reward = null!;
    public Image RewardIcon = null!;
    public Text RewardAmountText = null!;

    /// <summary>Whether the panel has been shown to its end.</summary>
    public bool IsReady { get; private set; }

    /// <summary>
    /// The object is made inactive before the component is added, so the celebration waits for the
    /// first Show.
    /// </summary>
    public static WaveClearedPanelHandler Create(SceneObject canvas) =>
        canvas.AddRect("Wave cleared", Place.Top(0, Height), static panel => panel.SetActive(false)).Add<WaveClearedPanelHandler>(handler =>
    {
        var panel = handler.sceneObject;
        handler.PanelCanvasGroup = panel.Add<Group>(static group => group.blocksPointer = false);
        panel.AddPlate("Title", Place.Center(0, 0, 0, 56), static plate =>
        {
            plate.LineUp(0, left: 24, right: 24);
            plate.AddText(Localizer.text("WAVE_CLEARED"), Lettering.Title);
        });
        handler.Reward = panel.AddPlate("Reward", Place.Center(0, 56, 0, 44), plate =>
        {
            plate.LineUp(12, left: 16, right: 20);
            handler.RewardIcon = plate.AddIcon(Icons.Coin.solid, 30);
            handler.RewardAmountText = plate.AddText("", Lettering.StrongSmall);
        });
    });

    /// <summary>Shows the panel with a reward. A reward that was won before is hidden.</summary>
    public void Show(RewardType rewardType, int rewardAmount, bool alreadyWon = false)
    {
        SetReward(rewardType, rewardAmount, null, alreadyWon);
        sceneObject.SetActive(false);
        sceneObject.SetActive(true);
    }

    /// <summary>
    /// Changes the reward without starting the celebration. Unlike Show it takes a chest, whose
    /// picture then replaces the plain box.
    /// </summary>
    public void SetReward(RewardType rewardType, int rewardAmount, TokenCurrencyChest? chest, bool alreadyWon)
    {
        Reward.SetActive(!alreadyWon);
        RewardAmountText.text = $"x{rewardAmount}";
        // A type without a case keeps the present icon, which is a coin at first. Keys follow the
        // tournament's tile order, held within 1 to 3: no tournament or 0 gives silver, 2 gold,
        // and 5 epic.
        RewardIcon.sprite = rewardType switch
        {
            RewardType.REWARD_COINS => Icons.Coin.solid,
            RewardType.REWARD_GEMS => Icons.Gem.solid,
            RewardType.REWARD_TROPHIES => Icons.Trophy.solid,
            RewardType.REWARD_CHEST => chest != null ? Pictures.Of(chest) : Icons.Box.solid,
            RewardType.REWARD_KEYS =>
                (Math.Clamp(GameData.Instance.run.tournament?.tileOrderValue ?? 1, 1, 3) switch { 1 => Icons.SilverKey, 2 =>
                    Icons.GoldKey,
                    _ => Icons.EpicKey }).solid,
            _ => RewardIcon.sprite,
        };
    }

    protected override void OnEnable()
    {
        IsReady = false;
        // An earlier showing may still be running. If its tweens and calls were left alone, its
        // fade-out or its End would cut this one short.
        Tweens.Kill(this);
        CancelCalls();
        PanelCanvasGroup.alpha = 0;
        if (!Motion.isReduced)
            Tween.Float(2, 1, ZoomSeconds, scale => transform.localScale = new Vector3(scale))
                .SetEase(Ease.OutExpo).SetTarget(this).InRealTime();
        Tween.Float(0, 1, FadeInSeconds, Fade).SetEase(Ease.OutExpo).SetTarget(this).InRealTime();
        Tween.Float(1, 0, FadeOutSeconds, Fade).SetEase(Ease.OutExpo).SetDelay(FadeOutAt).SetTarget(this).InRealTime();
        // Hides the icon until its spring starts at 0.3 s. It lands at 0.7 s.
        RewardIcon.transform.localScale = Vector3.Zero;
        Tween.Float(3, 1, RewardSeconds, scale => RewardIcon.transform.localScale = new Vector3(scale))
            .SetEase(Ease.Spring).SetDelay(RewardDelay)
            .SetTarget(this).InRealTime();
        // Gives five bursts, at 0, 0.25, 0.5, 0.75 and 1 s; 1.25 s itself is left out.
        for (float at = 0; at < PartySeconds; at += BurstsApart)
            CallLater(at, Celebrate, inRealTime: true);
        CallLater(EndSeconds, End, inRealTime: true);
    }

    private void Celebrate() => Confetti.Burst((RectTransform)transform, Look.Lamp, BitsOfBurst);

    private void Fade(float alpha) => PanelCanvasGroup.alpha = alpha;

    private void End()
    {
        sceneObject.SetActive(false);
        // Stays true until the next showing sets it back.
        IsReady = true;
    }
}
