using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Coins and gems that need no celebration of their own. They are collected while other rewards are celebrated, and then fly to the top
/// bar, with a short message that says what they are for.
/// </summary>
public sealed class SmallRewards
{
    private readonly List<string> _reasons = [];
    private int _coins, _gems;

    public static bool Includes(PlayerReward? reward) => reward is PlayerRewardSC or PlayerRewardHC;

    /// <summary>Notes a reward that was granted.</summary>
    /// <param name="reason">What it is for, such as a goal, unless the player has just asked for it.</param>
    public void Add(PlayerReward reward, string reason = "")
    {
        if (reason != "")
            _reasons.Add(string.Format(Localizer.text("NAME_AND_VALUE"), reason, reward.GetName()));
        _coins += (reward as PlayerRewardSC)?.SCAmount ?? 0;
        _gems += (reward as PlayerRewardHC)?.HCAmount ?? 0;
    }

    /// <summary>Lets all that was collected fly from a place of the menu to the top bar.</summary>
    public void Fly(RectTransform? from)
    {
        var (coins, gems) = (_coins, _gems);
        _coins = _gems = 0;
        if (from == null || MoneyBar.Instance is not { } money)
            return;
        money.Receive(GameCurrency.GEMS, gems, from);
        money.Receive(GameCurrency.COINS, coins, from);
        if (_reasons.Count > 0)
            Toast.Show(Localizer.List(_reasons));
        _reasons.Clear();
    }
}
