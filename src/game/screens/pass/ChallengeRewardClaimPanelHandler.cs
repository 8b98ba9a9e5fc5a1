/*
 * Shows one reward of the pass in a burst, and claims it only when the player continues. Show sets
 * the slot that Lay and Start read. The claimed items then go to the chest opening along with
 * _whenDone, through which the caller can move on to its next reward.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Celebrates a challenge's card or chest, which is granted when the player continues.</summary>
public sealed class ChallengeRewardClaimPanelHandler : Celebration
{
    private int _slotIndex;
    private bool _isVip;
    private Action _whenDone = null!;
    private Text _header = null!;

    /// <param name="whenDone">Called once the reward is granted and its chest is opened.</param>
    public static void Show(int slotIndex, bool isVip, Action whenDone) =>
        Open<ChallengeRewardClaimPanelHandler>(Order,
            panel => (panel._slotIndex, panel._isVip, panel._whenDone) = (slotIndex, isVip, whenDone));

    protected override void Lay(SceneObject canvas)
    {
        base.Lay(canvas);
        _header = canvas.AddText(BattlePassManager.GetChallengesData()[_slotIndex].GetPraise(),
            Lettering.Label, Place.Top(0, 128), Look.Lamp);
    }

    protected override void Start() => BurstOpen(BattlePassManager.GetReward(_slotIndex, _isVip), _header.rectTransform, shown: () =>
    {
        if (!Motion.isReduced)
            _header.transform.PunchPosition(new Vector3(0, 15, 0), 0.5f, 10).SetTarget(this).InRealTime();
    });

    protected override void OnDisable()
    {
        base.OnDisable();
        // Stops the header's punch, which has this panel as its target.
        Tweens.Kill(this);
    }

    protected override void ContinueButtonClicked()
    {
        Close();
        // The claim comes before _whenDone is handed on, or a caller looking for its next reward
        // would find this one again. A null result goes on as an empty list.
        ChestOpeningPanelHandler.Open(ChestHaul.Fill(BattlePassManager.ClaimReward(_slotIndex, _isVip) ?? []), _whenDone);
    }
}
