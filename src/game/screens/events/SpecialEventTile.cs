/*
 * Shows the running special event as a tile in two steps. Lay builds the texts, the row of windows
 * and the prize column without content, and SetTournament fills them from SpecialEvent and the
 * player's data, so Lay has to have run first.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The month's special event: the player's stage and, in the first round, the reward of the last stage.</summary>
public sealed class SpecialEventTile : EventTile
{
    private Text _stage = null!, _prize = null!, _ends = null!;
    private SceneObject _toWin = null!;
    private WindowRow _windows = null!;
    private Image _picture = null!;

    protected override float width => 420;
    protected override float height => 146;
    protected override Color roof => Look.Rarities[(int)SpecialEvent.month.prize.UpgradePrices];

    public void SetTournament(Tournament shown)
    {
        tournament = shown;
        int stage = SpecialEvent.stage, count = SpecialEvent.stagesCount;
        Show(SpecialEvent.scheme?.island ?? shown.gameMode, Localizer.text(SpecialEvent.month.nameId));
        _ends.text = string.Format(Localizer.text("EVENT_ENDS_IN"), EventTexts.Write(SpecialEvent.end - SpecialEvent.now));
        // The title gets the width that the time leaves over, so the time has to be written before
        // it is measured. On a tile 420 wide, a time 100 wide leaves the title 276.
        title.rectTransform.SetWidth(width - 44 - _ends.preferredWidth);
        _ends.color = Look.InkOn(isChosen ? Look.Bone : roof);
        // The text names the current stage, while the windows count only the stages before it:
        // stage 3 of 5 gives them a value of 2.
        _stage.text = string.Format(Localizer.text("STAGEXY"), stage, count);
        (_windows.count, _windows.value) = (count, stage - 1);
        // Null once the player has finished the event before, and the lines below then hide the
        // prize and its picture together.
        var prize = GameData.Instance.Player.currentEventDoneAlreadyOnce ? null : SpecialEvent.rewards[^1].ToReward();
        _toWin.SetActive(prize != null);
        _picture.sceneObject.SetActive(prize != null);
        _prize.text = prize?.GetName() ?? "";
        _picture.sprite = prize == null ? null : RewardTile.Of(prize).picture;
    }

    protected override void Lay(SceneObject house)
    {
        _ends = house.AddText("", Lettering.StrongSmall, Place.TopRight(14, 30));
        var line = house.AddLine(Place.Fill(20, PanelFace.LowRoof, 14, 0), 16);
        var stages = line.AddColumn(Place.Left(0, 0), 8).Grow().sceneObject;
        _stage = stages.AddText("", Lettering.StrongBody);
        _windows = stages.AddWindows(5, 0, Place.AlongTop(0, 18), Look.Unlit);
        _toWin = line.AddColumn(Place.Left(0, 0), 0).sceneObject;
        _toWin.AddText(Localizer.text("EVENT_TO_WIN"), Lettering.Small, Place.TopRight(0, 0), Look.Soft);
        _prize = _toWin.AddText("", Lettering.StrongBody, Place.TopRight(0, 0));
        _picture = line.AddIcon(Icons.Cards.solid, 84);
    }
}
