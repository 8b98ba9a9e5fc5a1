/*
 * Leads the player through the ranks between the last claimed one and the current level.
 * ShowRankup announces the next rank without claiming it; the continue button then claims it and
 * passes the reward to ChestOpeningPanelHandler, which comes back through GoOn to the next rank or
 * to the end. Each round reads the claimed rank from the player again, so the loop relies on
 * ClaimNext to advance it. While the introduction of a rank plays, _show is set and a press only
 * completes it.
 */
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Celebrates all reached ranks one after the other. The press that goes on claims the reward, and opens it if it is a chest.
/// </summary>
public sealed class RankUpPanelHandler : Celebration
{
    private Action? _closed;
    private SceneObject _plate = null!, _more = null!, _skip = null!;
    private Text _number = null!, _moreTitle = null!, _moreText = null!;
    /// <summary>
    /// The introduction that is playing, or null once the reward is shown.
    /// </summary>
    private Sequence? _show;

    private static GameData game => GameData.Instance;

    /// <param name="closed">Called at the end, if there are ranks to claim.</param>
    public static void Show(Action? closed = null)
    {
        if (!RankLadder.hasUnclaimed)
            return;
        game.lessons.Learn(Lesson.Ranks); // players who collect their ranks needn't be told where
        Open<RankUpPanelHandler>(Order, panel => panel._closed = closed);
    }

    protected override void Lay(SceneObject canvas)
    {
        // Comes first, because the parts below are laid over the base's, and the skip area links
        // to the ContinueButton made there.
        base.Lay(canvas);
        _plate = canvas.AddRect("Rank", Place.Top(0, 40, 176, 152), plate =>
        {
            plate.AddBox(Place.Fill(16, 24, 16, 0), Look.Bone, 12);
            plate.AddBox(Place.AlongTop(0, 42), Look.LampSill, 8);
            plate.AddBox(Place.AlongTop(0, 36), Look.Lamp, 8);
            plate.AddText(Localizer.text("RANK"), new Lettering(22, FontWeight.Bold), Place.Top(0, 19), Look.LampInk);
            _number = plate.AddText("", new Lettering(84, FontWeight.Bold), Place.Top(0, 98), Look.Ink);
        });
        _more = canvas.AddBox(Place.BottomLeft(32, 32, 448, 128), Look.Wall, 12).sceneObject;
        _more.StackUp(6, new Padding(32, 24, 32, 0));
        _moreTitle = _more.AddText("", Lettering.Label);
        _moreText = _more.AddText("", Lettering.Body, color: Look.Soft);
        // Covers the whole screen during the introduction, so that a press anywhere completes it.
        _skip = canvas.AddRect("Skip", Place.Fill(), area =>
        {
            area.Add<TouchArea>();
            area.Add<Button>(static button => button.takesFocus = false)
                .WithKey(Key.Enter, PadButton.South).onClick.Bind(() => _show?.Complete());
            // Shows the continue button only while this area is inactive. Both listen to the same
            // keys, so just one of them may be active at a time.
            area.Add<LinkActiveState>(link => (link.linkedObjects, link.IsStateNegated) = ([ContinueButton.sceneObject], true));
        });
    }

    protected override void Start() => ShowRankup();

    protected override void OnDisable()
    {
        base.OnDisable();
        // The sequence and the growing texts have this screen as their target, and the scaling in
        // Swell has the number. Both are stopped before they can touch a closed screen.
        Tweens.Kill(this);
        Tweens.Kill(_number);
    }

    /// <summary>Shows the old rank, lights the windows, then shows the new rank and its reward.</summary>
    private void ShowRankup()
    {
        int current = game.Player.progressionClaimedRankNumber;
        // Ranks that remain after the one shown now. With 4 claimed at level 7, rank 5 is
        // celebrated, 2 are left, and the title below names rank 6.
        int left = game.Player.level - current - 1;
        var reward = RankLadder.RewardOf(current + 1)?.given;
        HideReward();
        _skip.SetActive(true);
        _more.SetActive(left > 0);
        _moreTitle.text = string.Format(Localizer.text("RANK_MORE"), current + 2);
        _moreText.text = string.Format(Localizer.text(left == 1 ? "RANK_ONE_LEFT" : "RANK_LEFT"), left);
        _number.text = NumberOf(current);
        // The bounce of the previous rank may still be running. Completing the punch returns the
        // plate to its place, while the scales, whose tweens are stopped midway, are reset by
        // hand.
        Tweens.Kill(_number);
        Tweens.Complete(_plate);
        _number.transform.localScale = _plate.transform.localScale = Vector3.One;
        AudioManager.Instance?.playSound(SoundIds.SOUND_TROPHY_SHOW_NOTIFICATION);

        _show = new Sequence();
        // The light rises for 0.5 seconds, and the new number and reward follow 0.1 seconds after
        // the burst.
        _show.Append(Tween.Float(0.15f, 1, 0.5f, light => wall.light = light)).AppendCallback(() =>
        {
            AudioManager.Instance?.playSound(SoundIds.SOUND_LEVEL_UP);
            Confetti.Burst((RectTransform)_plate.transform, Look.Lamp, on: air);
        }).AppendInterval(0.1f).AppendCallback(() =>
        {
            _number.text = NumberOf(current + 1);
            Swell();
            ShowReward(reward);
            // The plate ends 192 below the top. With 260, even the texts of a character, raised by
            // 60, start beneath it at 200.
            PlaceWords(reward, 260);
            // Together with hiding the skip area, this hands the next press to the continue
            // button.
            _show = null;
            _skip.SetActive(false);
        }).SetTarget(this).InRealTime();
    }

    /// <summary>Bounces the plate, and enlarges the new number for a moment.</summary>
    private void Swell()
    {
        if (Motion.isReduced)
            return;
        Transform plate = _plate.transform, number = _number.transform;
        plate.PunchPosition(new Vector3(0, 15, 0), 0.5f).SetTarget(_plate).InRealTime();
        // Has the number as its target although it scales the plate, so that one Kill stops both
        // scalings and the plate's own target is left to the punch.
        new Sequence().Append(plate.TweenScale(0.5f, 0.1f)).Append(plate.TweenScale(1, 0.9f).SetEase(Ease.OutElastic))
            .SetTarget(_number).InRealTime();
        new Sequence().Append(number.TweenScale(1.35f, 0.3f).SetEase(Ease.OutSine))
            .Append(number.TweenScale(1, 0.7f).SetEase(Ease.OutSine)).SetTarget(_number).InRealTime();
    }

    protected override void ContinueButtonClicked()
    {
        // Back also arrives here, and mustn't claim a reward that hasn't been shown yet.
        if (_show != null)
            return;
        ChestOpeningPanelHandler.Open(RankLadder.ClaimNext(), whenDone: GoOn);
    }

    /// <summary>Celebrates the next rank, or closes after the last one.</summary>
    private void GoOn()
    {
        // The rank has been claimed by now, so the bar's marks are brought up to date before the
        // next one.
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        if (RankLadder.hasUnclaimed)
        {
            ShowRankup();
            return;
        }
        Close();
        Scenes.Find<CampaignPanel>()?.RefreshMap(); // the new rank may have unlocked a chapter
        // Runs last, after the screen is closed and the map refreshed.
        _closed?.Invoke();
    }

    private static string NumberOf(int rank) => NumberToStringPool.Get[rank];
}
