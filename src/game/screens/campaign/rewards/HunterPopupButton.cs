using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>Progress towards the next hunter points goal. A click shows its rewards.</summary>
public sealed class HunterPopupButton : Component
{
    private const float Left = 128, Right = 464, Gap = 16, PrizeSize = 36;

    private static readonly Lettering Count = new(22, FontWeight.SemiBold);

    private Text progressText = null!;
    private Bar progressBar = null!;
    private ReadyMark claimAnimation = null!;

    /// <summary>Shows that a reward waits at the end of the bar.</summary>
    private SceneObject _prize = null!;
    private float _low;

    private static GameData game => GameData.Instance;

    public void UpdateView()
    {
        var (goal, points) = (game.Player.currentHunterGoalIndex, game.purse.hunterPoints.amount);
        var (gained, needed) = HunterPoints.Settings.GetProgress(goal, points);
        progressBar.value = (float)gained / needed;
        progressText.text = HunterPoints.Settings.WriteProgress(goal, points);
        bool isReady = gained >= needed;
        claimAnimation.sceneObject.SetActive(isReady);
        _prize.SetActive(!isReady);
        // The bar fills the space between the number and the mark.
        float from = Left + progressText.preferredWidth + Gap,
            to = Right - (isReady ? claimAnimation.rectTransform.size.X : PrizeSize) - Gap;
        progressBar.rectTransform.Set(Place.TopLeft(from, _low - 8, Math.Max(16, to - from), 16));
    }

    protected override void Awake()
    {
        var sign = sceneObject.AddIcon(Icons.Hunt.solid, Place.Left(26, 0, 76, 76));
        var button = sceneObject.MakeButton(static () => GameScreen.Open<HunterPointsPopup>(), dips: sign.sceneObject);
        sceneObject.Add<RowFace>(face =>
        {
            face.control = button;
            face.plain = Look.Wall;
            face.radius = 12;
        });
        // Missions of later zones give no hunter points, so a note says where to get them.
        bool isPast = game.GetMissionHunterPointsReward(game.getCampaign().GetMission(game.missionsWon + 1)) == 0;
        sceneObject.AddText(Localizer.text("HUNTER_POINTS"), Lettering.Label, Place.TopLeft(Left, isPast ? 28 : 36));
        _low = isPast ? 96 : 88;
        if (isPast)
            sceneObject.AddText(Localizer.text("HUNTER_WHERE"), Lettering.Small, Place.TopLeft(Left, 60), Look.Soft);
        progressText = sceneObject.AddText("", Count, Place.TopLeft(Left, _low), Look.Soft);
        progressBar = sceneObject.AddBar(0, Color.Hex("E58A5B"), Place.TopLeft(Left, _low - 8, 206, 16), Look.Unlit);
        var atEnd = Place.TopLeft(Right - PrizeSize, _low - PrizeSize / 2 - 2, PrizeSize, PrizeSize);
        _prize = sceneObject.AddIcon(Icons.Present.solid, atEnd, Look.Lamp).sceneObject;
        claimAnimation = sceneObject.AddRect<ReadyMark>("Ready", Place.TopRight(16, _low - 18, 120, 36),
            static ready => ready.calling = Calling.HunterPoints);
    }

    protected override void OnEnable()
    {
        game.events.HunterGoalChanged += OnHunterPointsGoalChanged;
        UpdateView();
    }

    protected override void OnDisable() => GameData.Find()?.events.HunterGoalChanged -= OnHunterPointsGoalChanged;

    private void OnHunterPointsGoalChanged(int newGoal) => UpdateView();
}
