using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Celebrates a challenge's reward, which is granted when the player continues.</summary>
public sealed class ChallengeRewardClaimPanelHandler : Celebration
{
    private int _slotIndex;
    private bool _isVip;
    private Text _header = null!;

    public static void Show(int slotIndex, bool isVip) =>
        Open<ChallengeRewardClaimPanelHandler>(Order, panel => (panel._slotIndex, panel._isVip) = (slotIndex, isVip));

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
        Tweens.Kill(this);
    }

    protected override void ContinueButtonClicked()
    {
        Close();
        if (BattlePassManager.ClaimReward(_slotIndex, _isVip) is not { Count: > 0 } chests)
            return;
        ChestOpeningPanelHandler.Open(chests);
        ChestOpeningPanelHandler.Instance.TapToOpenClicked();
    }
}
