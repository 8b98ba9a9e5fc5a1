using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>Shows rank and experience, and replays a gain across as many ranks as it covers.</summary>
public sealed class XpLevelProgressHandler : Component
{
    /// <summary>Seconds that the counting is heard, and seconds after which everything is counted.</summary>
    private const float ProgressAnimationTime = 1.5f, CountedAfter = 10;

    /// <summary>Seconds between the opening of a live event's report and the counting.</summary>
    public const float EnabledDelay = 1.8f;

    /// <summary>How quickly the remaining amount shrinks, as an exponential rate for each second.</summary>
    private const float CountRate = 4.5f;

    /// <summary>The bar runs through all new ranks in this time, but takes no longer than the second time for one.</summary>
    private const float FillSeconds = 1.6f, RankSeconds = 0.8f;

    private const float PopSeconds = 0.5f, PopFadeSeconds = 0.2f;

    /// <summary>A new rank's size when it pops up. A larger one would cover the bar beside it.</summary>
    private const float PopSize = 1.3f;

    private const float MarkWidth = 6;

    public Text currentLevelText = null!, nextLevelText = null!, playerXpText = null!;

    public Bar levelFillImage = null!;

    /// <summary>A mark that rides on the end of the filled part.</summary>
    public RectTransform progressIndicator = null!;

    /// <summary>The rank and its experience before the gain, and the gain.</summary>
    private int prevLevel, prevXpRest, _totalXp;

    /// <summary>The rank that the bar shows, and the filled part of the way to the next one.</summary>
    private int _visualLevel;
    private float _filled;

    /// <summary>The rank and the experience that the texts show.</summary>
    private (int level, int total) _written = (-1, -1);

    /// <summary>Seconds since the counting began, and since the last new rank popped up.</summary>
    private float _clock, _popped = PopSeconds;
    private bool _isCounting;

    /// <summary>Adds the progress on a plate of its own.</summary>
    public static XpLevelProgressHandler Create(SceneObject parent, Place place) =>
        parent.AddBox(place, Look.Wall, 12).sceneObject.Add<XpLevelProgressHandler>(bar =>
        {
            bar.currentLevelText = bar.sceneObject.AddText("", Lettering.Label, Place.Left(28, 0));
            bar.playerXpText = bar.sceneObject.AddText("", Lettering.Body, Place.Right(28, 0), Look.Soft);
            bar.nextLevelText = bar.sceneObject.AddText("", Lettering.StrongBody, Place.Right(196, 0), Look.Soft);
            bar.AddFill(Place.Fill(170, 34, 246, 34));
        });

    /// <summary>Adds the progress as a single line on an existing plate.</summary>
    public static XpLevelProgressHandler AddLine(SceneObject plate,
        Place place) => plate.AddRect<XpLevelProgressHandler>("Rank", place, static bar =>
    {
        bar.currentLevelText = bar.sceneObject.AddText("", Lettering.StrongSmall, Place.Left(0, 0));
        bar.playerXpText = bar.sceneObject.AddText("", Lettering.Small, Place.Right(0, 0), Look.Soft);
        bar.nextLevelText = bar.sceneObject.AddText("", Lettering.Small, Place.Right(160, 0), Look.Soft);
        bar.AddFill(Place.Fill(130, 9, 210, 9));
    });

    private void AddFill(Place place)
    {
        levelFillImage = sceneObject.AddBar(0, Look.Sky, place);
        levelFillImage.pale = Look.SkyGain;
        progressIndicator = levelFillImage.sceneObject.AddBox(Place.AlongLeft(0, MarkWidth, -6, -6), Look.Bone, 3).rectTransform;
    }

    /// <summary>Shows a rank and its experience, and counts the gain after a delay.</summary>
    /// <param name="delay">In seconds of real time.</param>
    public void Show(int rank, int rankExperience, int gained, float delay)
    {
        prevLevel = rank;
        prevXpRest = rankExperience;
        _totalXp = gained;
        _clock = -delay;
        (_visualLevel, _filled) = (rank, GetShare(rank, rankExperience));
        _written = (-1, -1);
        SetLevelProgress(0);
    }

    /// <summary>Shows the final state at once.</summary>
    public void Complete() => _clock = Math.Max(_clock, CountedAfter);

    protected override void Update()
    {
        _clock += Time.realDelta;
        bool wasCounting = _isCounting;
        _isCounting = _totalXp > 0 && _clock is > 0 and < ProgressAnimationTime;
        if (_isCounting && !wasCounting)
            AudioManager.Instance?.playSoundLoop(SoundIds.SOUND_EXP_LOOP);
        if (!_isCounting && wasCounting)
            StopCountingSound();
        SetLevelProgress(CountTo(_clock));
        _popped = Math.Min(PopSeconds, _popped + Time.realDelta);
        currentLevelText.transform.localScale = nextLevelText.transform.localScale =
            new Vector3(Motion.SpringFrom(PopSize, _popped / PopSeconds));
    }

    protected override void OnDisable()
    {
        if (_isCounting)
            StopCountingSound();
        _isCounting = false;
    }

    /// <summary>Plays the sound of counting for some seconds of real time, also if its screen is closed meanwhile.</summary>
    public static void PlayCounting(float seconds)
    {
        AudioManager.Instance?.playSoundLoop(SoundIds.SOUND_EXP_LOOP);
        AudioManager.Instance?.CallLater(seconds, StopCountingSound, inRealTime: true);
    }

    private static void StopCountingSound()
    {
        AudioManager.Instance?.stopSoundLoop(SoundIds.SOUND_EXP_LOOP);
        AudioManager.Instance?.playSound(SoundIds.SOUND_EXP_LOOP_END);
    }

    private int CountTo(float clock)
    {
        float left = _totalXp * MathF.Exp(-CountRate * Math.Max(0, clock));
        return left < 1 ? _totalXp : (int)(_totalXp - left);
    }

    private void SetLevelProgress(int counted)
    {
        var game = GameData.Instance;
        int level = game.getPlayerLevelAfterAdd(counted, prevLevel, prevXpRest),
            rest = game.getPlayerRestXPAfterAdd(counted, prevLevel, prevXpRest);
        bool hadRisen = _visualLevel > prevLevel;
        if (Fill(level, GetShare(level, rest)) && !hadRisen) // several new ranks are celebrated once
        {
            _popped = 0;
            AudioManager.Instance?.playSound(SoundIds.SOUND_LEVEL_UP);
        }
        bool hasRisen = _visualLevel > prevLevel;
        currentLevelText.color = (hasRisen ? Look.Lamp : Look.Bone).WithAlpha(Math.Min(1, _popped / PopFadeSeconds));
        int total = game.experience.TotalAt(level) + rest;
        if (_written != (_visualLevel, total))
        {
            _written = (_visualLevel, total);
            currentLevelText.text = string.Format(Localizer.text("RANK_NUMBER"), _visualLevel);
            nextLevelText.text = $"{_visualLevel + 1}";
            playerXpText.text = string.Format(Localizer.text("EXPERIENCE_TOTAL"), Utils.FormatCount(total));
        }
        levelFillImage.value = hasRisen ? 0 : GetShare(prevLevel, prevXpRest);
        levelFillImage.ahead = _filled;
        progressIndicator.anchoredPosition = new Vector2(levelFillImage.rectTransform.size.X * _filled - MarkWidth / 2, 0);
    }

    /// <summary>Fills the bar up to a rank's share. It fills up for each new rank on the way, and then begins anew.</summary>
    /// <returns>Whether it shows a new rank.</returns>
    private bool Fill(int level, float share)
    {
        float left = level + share - _visualLevel - _filled;
        if (left <= 0)
            return false;
        float pace = Math.Max(1 / RankSeconds, (level - prevLevel) / FillSeconds);
        _filled += _clock >= CountedAfter ? left : Math.Min(left, pace * Time.realDelta);
        int ranks = (int)(_filled + 1e-4f);
        if (ranks == 0)
            return false;
        (_visualLevel, _filled) = (_visualLevel + ranks, Math.Max(0, _filled - ranks));
        levelFillImage.Empty();
        return true;
    }

    private static float GetShare(int level, int rest) =>
        GameData.Instance.experience.Needed(level + 1, -1) is var needed and > 0 ? (float)rest / needed : 0;
}
