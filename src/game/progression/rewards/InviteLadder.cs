namespace Grimsquad.Progression;

/// <summary>The rewards for invited friends, in their order. The last one repeats.</summary>
public static class InviteLadder
{
    private const int InvitesToGet = 1;
    private const string Source = "InvitationReward";

    private const string Usual = "20 GEMS,SMALLCHEST,SKILL_DECOY,60 GEMS,LARGECHEST";

    /// <summary>Rewards that replace cards which the player already owns.</summary>
    private const string UsualAlternative = "20 GEMS,SMALLCHEST,1500 COINS,60 GEMS,LARGECHEST";

    private static GameData game => GameData.Instance;

    public static bool isOn => SWRVE.GetResourceAttribute("Features", "InviteFriend", false);

    /// <summary>The rank that an invited friend has to reach.</summary>
    public static int requiredRank => SWRVE.GetResourceAttribute("Features", "InvitePlayerLevelRequired", 3);

    /// <summary>The index of the next reward.</summary>
    public static int current => Math.Min(game.Player.inviteRewardsCollected, rewards.Count - 1);

    /// <summary>Whether a friend has come whose reward still waits, even if invitations are off by now.</summary>
    public static bool isReady => game.Player.totalSuccessfullyInvitedFriends >= InvitesToGet;

    public static IReadOnlyList<PlayerReward> rewards
    {
        get
        {
            var first = Read("InviteFriendRewards");
            var alternatives = Read("InviteFriendAlternativeRewards");
            if (first.Length == 0 || first.Length != alternatives.Length)
                (first, alternatives) = (Translate(Usual), Translate(UsualAlternative));
            return [.. first.Zip(alternatives, static (reward, alternative) =>
                reward is PlayerRewardSkill { Skill: var card } && !card.IsLocked() ? alternative : reward)];
        }
    }

    /// <summary>Grants the next reward.</summary>
    /// <returns>The chests to open.</returns>
    public static List<TokenCurrencyChest> Claim()
    {
        if (!isReady)
            return [];
        var reward = rewards[current];
        game.EditPlayer().totalSuccessfullyInvitedFriends -= InvitesToGet;
        game.EditPlayer().inviteRewardsCollected++;
        return PlayerReward.GrantAll([reward], Source);
    }

    private static PlayerReward[] Read(string attribute) => Translate(SWRVE.GetResourceAttribute("Features", attribute, ""));

    private static PlayerReward[] Translate(string texts) => [.. CustomReward.ToRewards(texts)];
}
