/*
 * Builds a sign, label, progress bar and number once in Awake, then fills them from the player's
 * goal index and hunter points in UpdateView. That runs whenever the component is enabled and
 * whenever the goal changes in between. The end of the line holds either a present or a ready
 * mark, depending on whether rewards wait to be claimed.
 */
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>Progress towards the next hunter points goal. A click shows its rewards.</summary>
public sealed class HunterPopupButton : Component
{
    private Text progressText = null!;
    private Bar progressBar = null!;
    private ReadyMark claimAnimation = null!;

    /// <summary>Shows that a reward waits at the end of the bar.</summary>
    private SceneObject _prize = null!;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Reads everything afresh from the game data, so it can be called at any time after Awake has
    /// built the views. The event reports goal changes only, so whoever adds points without one has
    /// to call this for the bar to follow.
    /// </summary>
    public void UpdateView()
    {
        var (goal, points) = (game.Player.currentHunterGoalIndex, game.purse.hunterPoints.amount);
        progressBar.value = HunterPoints.Settings.GetProgress(goal, points);
        progressText.text = HunterPoints.Settings.WriteProgress(goal, points);
        int ready = HunterPointsPopup.CountReady();
        claimAnimation.SetCount(ready);
        // Mark and present share the end of the line, so their conditions must stay opposite: with
        // ready at 2 the mark shows, with 0 the present.
        claimAnimation.sceneObject.SetActive(ready > 0);
        _prize.SetActive(ready == 0);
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
        var column = sceneObject.AddColumn(Place.Fill(128, 0, 16, 0), 2);
        column.alignment.Y = 0.5f;
        column.sceneObject.AddText(Localizer.text("HUNTER_POINTS"), Lettering.Label);
        var line = column.sceneObject.AddLine(Place.AlongTop(0, 36), 16);
        progressText = line.AddText("", new Lettering(22, FontWeight.SemiBold), color: Look.Soft);
        progressBar = line.AddBar(0, Color.Hex("E58A5B"), Place.Left(0, 0, 0, 16), Look.Unlit).Grow();
        _prize = line.AddIcon(Icons.Present.solid, 36, Look.Lamp).sceneObject;
        claimAnimation = line.AddRect<ReadyMark>("Ready", Place.Left(0, 0, 120, 36),
            static ready => ready.calling = Calling.HunterPoints);
    }

    protected override void OnEnable()
    {
        game.events.HunterGoalChanged += OnHunterPointsGoalChanged;
        UpdateView();
    }

    /// <summary>
    /// Uses Find with a null check, since the game data may already be gone when this is disabled.
    /// </summary>
    protected override void OnDisable() => GameData.Find()?.events.HunterGoalChanged -= OnHunterPointsGoalChanged;

    private void OnHunterPointsGoalChanged(int newGoal) => UpdateView();
}
