using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The month's special event: the player's stage, and the reward of the last stage.</summary>
public sealed class SpecialEventTile : EventTile
{
    private Text _stage = null!, _prize = null!, _toWin = null!, _ends = null!;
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
        Fit(title, 26, width - 44 - _ends.preferredWidth);
        _ends.color = Look.InkOn(isChosen ? Look.Bone : roof);
        _stage.text = string.Format(Localizer.text("STAGEXY"), stage, count);
        (_windows.count, _windows.value) = (count, stage - 1);
        var prize = SpecialEvent.rewards[^1].ToReward();
        _toWin.sceneObject.SetActive(prize != null);
        _picture.sceneObject.SetActive(prize != null);
        _prize.text = prize?.GetName() ?? "";
        _windows.rectTransform.sizeDelta = new Vector2(Math.Clamp(width - 146 - _prize.preferredWidth, 90, 190), 18);
        _picture.sprite = prize == null ? null : RewardTile.Of(prize).picture;
    }

    protected override void Lay(SceneObject house)
    {
        _ends = house.AddText("", Lettering.StrongSmall, Place.TopRight(14, 30));
        _stage = house.AddText("", Lettering.StrongBody, Place.TopLeft(20, 86));
        _windows = house.AddWindows(5, 0, Place.TopLeft(20, 110, 190, 18), Look.Unlit);
        _picture = house.AddIcon(Icons.Cards.solid, Place.TopRight(14, 58, 84, 84));
        _toWin = house.AddText(Localizer.text("EVENT_TO_WIN"), Lettering.Small, Place.TopRight(106, 86), Look.Soft);
        _prize = house.AddText("", Lettering.StrongBody, Place.TopRight(106, 116));
    }
}
