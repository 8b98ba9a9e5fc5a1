namespace Grimsquad.Progression;

/// <summary>Friends who joined by the player's invitation. They count towards the rewards for invitations.</summary>
public sealed class PlayerRewardFriends(int count) : PlayerReward
{
    public int Count { get; } = count;
    public override string reportName => $"FRIENDS {Count}";

    public override string GetName() => Localizer.text("CODE_FRIEND");

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) =>
        game.EditPlayer().totalSuccessfullyInvitedFriends += Count;
}
