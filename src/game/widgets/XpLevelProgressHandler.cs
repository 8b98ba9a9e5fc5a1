using Grimsquad.Presentation;
using Grimsquad.Progression;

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

    private const float PopSeconds = 0.5f, PopFadeSeconds = 0.2f;

    public Text currentLevelText = null!, playerXpText = null!;

    public Bar levelFillImage = null!;

    /// <summary>The rank and its experience before the gain, and the gain.</summary>
    private int prevLevel, prevXpRest, _totalXp;

    /// <summary>The rank that was celebrated last.</summary>
    private int _visualLevel;

    /// <summary>The rank and its experience that the texts show.</summary>
    private (int level, int rest) _written = (-1, -1);

    /// <summary>Seconds since the counting began, and since the last new rank popped up.</summary>
    private float _clock, _popped = PopSeconds;
    private bool _isCounting;

    /// <summary>Adds the progress on a plate of its own.</summary>
    public static XpLevelProgressHandler Create(SceneObject parent, Place place) =>
        parent.AddBox(place, Look.Wall, 12).sceneObject.Add<XpLevelProgressHandler>(bar =>
        {
            bar.currentLevelText = bar.sceneObject.AddText("", Lettering.Label, Place.Left(28, 0));
            bar.playerXpText = bar.sceneObject.AddText("", Lettering.Body, Place.Right(28, 0), Look.Soft);
            bar.levelFillImage = bar.sceneObject.AddBar(0, Look.Sky, Place.Fill(170, 34, 190, 34));
            bar.levelFillImage.pale = Look.SkyGain;
        });

    /// <summary>Adds the progress as a single line on an existing plate.</summary>
    public static XpLevelProgressHandler AddLine(SceneObject plate,
        Place place) => plate.AddRect<XpLevelProgressHandler>("Rank", place, static bar =>
    {
        bar.currentLevelText = bar.sceneObject.AddText("", Lettering.StrongSmall, Place.Left(0, 0));
        bar.playerXpText = bar.sceneObject.AddText("", Lettering.Small, Place.Right(0, 0), Look.Soft);
        bar.levelFillImage = bar.sceneObject.AddBar(0, Look.Sky, Place.Fill(130, 9, 210, 9));
        bar.levelFillImage.pale = Look.SkyGain;
    });

    /// <summary>Shows a rank and its experience, and counts the gain after a delay.</summary>
    /// <param name="delay">In seconds of real time.</param>
    public void Show(int rank, int rankExperience, int gained, float delay)
    {
        prevLevel = rank;
        prevXpRest = rankExperience;
        _totalXp = gained;
        _clock = -delay;
        _visualLevel = rank;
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
        currentLevelText.transform.localScale = new Vector3(Motion.SpringFrom(4, _popped / PopSeconds));
    }

    protected override void OnDisable()
    {
        if (_isCounting)
            StopCountingSound();
        _isCounting = false;
    }

    /// <summary>Plays the sound of counting for some seconds of real time, also if its screen is closed meanwhile.</summary>
    public static void HearCounting(float seconds)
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
        int celebrated = _clock > 0 ? game.getPlayerLevelAfterAdd(_totalXp, prevLevel, prevXpRest) : prevLevel;
        if (celebrated != _visualLevel)
        {
            (_visualLevel, _popped) = (celebrated, 0);
            AudioManager.Instance?.playSound(SoundIds.SOUND_LEVEL_UP);
        }
        bool hasRisen = level > prevLevel;
        currentLevelText.color = (hasRisen ? Look.Lamp : Look.Bone).WithAlpha(Math.Min(1, _popped / PopFadeSeconds));
        int needed = game.experience.Needed(level + 1, -1);
        if (_written != (level, rest))
        {
            _written = (level, rest);
            currentLevelText.text = string.Format(Localizer.text("RANK_NUMBER"), level);
            playerXpText.text = string.Format(Localizer.text("EXPERIENCE_TOTAL"), Utils.FormatCount(game.experience.TotalAt(level) + rest));
        }
        levelFillImage.value = hasRisen || needed == 0 ? 0 : (float)prevXpRest / needed;
        levelFillImage.ahead = needed == 0 ? 0 : (float)rest / needed;
    }
}
