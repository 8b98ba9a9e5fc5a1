using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The chest with the league's rewards. It stands in their place until the player claims them.</summary>
public sealed partial class LiveEventSuccessScreenController
{
    // In seconds:
    private const float NextGoes = 0.5f; // in which the preview of the next chest disappears
    private const float ButtonsGo = 0.25f; // in which the buttons disappear meanwhile
    private const float BeforeBurst = 0.25f; // from then until the chest bursts
    private const float ChestGoes = 0.75f; // in which it disappears

    /// <summary>A chest for each reward level.</summary>
    private static readonly TokenCurrencyChest[] ChestSprites = [Chests.FreeChest,
        Chests.SmallChest, Chests.MissionChest, Chests.MediumChest, Chests.LargeChest];

    private SceneObject? _chest, _nextChest;
    private bool _isBursting, _isChestOpen;

    /// <summary>Whether the run has earned a chest that is still closed.</summary>
    private bool isChestClosed => !_isChestOpen && _summary.rewards is { isEmpty: false };

    /// <summary>Whether a chest is shown instead of the rewards: the earned one, or the first one if the run has earned none.</summary>
    private bool showsChest => isChestClosed || _summary.rewards is { isEmpty: true };

    /// <summary>Adds the chest of the run's reward level and the next better one. A run without a reward shows the first chest.</summary>
    /// <returns>The time at which the buttons can follow.</returns>
    private float AddChest(SceneObject rows)
    {
        bool isNone = _run.level == 0;
        var plate = rows.AddRewards(Localizer.text(isNone ? "NEXT_REWARD" : "REWARDS")).tiles
            .AddBox(ReportParts.TileOf(1, ReportParts.RewardHeight), Look.Tile, 12).sceneObject;
        plate.LineUp(24, left: 24, right: 24);
        _chest = plate.AddRect("Chest", Place.Left(0, 0, 148, 148), chest =>
        {
            if (!isNone)
                chest.AddRect<RewardGlow>("Glow", Place.Center(0, 0, 200, 150));
            chest.AddIcon(Pictures.Of(ChestSprites[Math.Clamp(_run.level - 1, 0, ChestSprites.Length - 1)]), Place.Fill(),
                Color.White.WithAlpha(isNone ? 0.45f : 1));
        });
        int nextLevel = Math.Min(_run.level + 1, ChestSprites.Length);
        plate.AddText(isNone ? string.Format(Localizer.text("REWARD_LEVEL_NEXT"), EventTexts.CoinsOf(nextLevel),
                EventTexts.Write(_run.mode, EventMode.ScoreOf(_run.mode, nextLevel)))
            : string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("REWARD_LEVEL"), _run.level),
            Lettering.Label).Grow();
        _nextChest = isNone || _run.level >= ChestSprites.Length ? null : plate.AddLine(Place.Right(0, 0), 12, ahead =>
        {
            ahead.AddText(Localizer.text("NEXT_REWARD"), Lettering.Small, color: Look.Soft);
            ahead.AddIcon(Pictures.Of(ChestSprites[_run.level]), 100, Color.White.WithAlpha(0.45f));
        });
        return RewardsFrom + ButtonsAfter;
    }

    /// <summary>Lets the chest burst, and its rewards appear one after the other.</summary>
    private void ClaimRewards()
    {
        Debug.LogInfo("ClaimRewardsButton Clicked");
        show.Complete();
        _isBursting = true;
        buttons.isInteractable = false;
        BeginShow(locked: float.PositiveInfinity);
        if (!Motion.isReduced)
        {
            show.AppendInterval(NextGoes);
            foreach (var button in buttons.transform)
                show.Insert(0, button.TweenScale(0, ButtonsGo));
            if (_nextChest != null)
                show.Insert(0, _nextChest.transform.TweenScale(0, NextGoes));
        }
        show.AppendInterval(BeforeBurst)
            .AppendCallback(() => Confetti.Burst((RectTransform)_chest!.transform, Look.Lamp, on: sceneObject));
        if (!Motion.isReduced)
            show.Append(_chest!.transform.TweenScale(0, ChestGoes).SetEase(Ease.InOutBack));
        show.AppendCallback(() =>
        {
            (_isBursting, _isChestOpen) = (false, true);
            BeginShow();
            LayRows();
        });
    }
}
