/*
 * Checks which promised reward is picked, what claiming it gives, and that a return after days
 * away is rewarded once. The tests write rewards with Set or change the player's data, then open
 * the popup directly or by loading the menu, and claim with Enter.
 */
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the rewards that players are promised outside the game, or get after a long absence.</summary>
public sealed class WelcomeRewardTests : MenuFixture
{
    public WelcomeRewardTests() => OpenWholeMenu();

    [Fact]
    public void APromisedRewardIsOfferedOncePerRun()
    {
        Set("Thanks", "IsInstallationReward", false);
        Set("Welcome", "IsInstallationReward", true);
        Set("Old", "IsInstallationReward", true);
        game.EditPlayer().appsFlyerClaimedRewards.Add("Old");
        // "Old" is already claimed and "Thanks" is no installation reward, so both are passed over
        // although they come first. The pick removes only "Welcome" from the list, which is why
        // the second call finds nothing.
        game.appsFlyerRewardsToCheck.AddRange(["Old", "Thanks", "Welcome"]);
        Assert.Equal("Welcome", AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(expectInstallationReward: true));
        Assert.Null(AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(expectInstallationReward: true));
        Assert.Equal(["Old", "Thanks"], game.appsFlyerRewardsToCheck);
    }

    /// <summary>Of several chests, only the last one is granted. A character leads at once.</summary>
    [Fact]
    public void AWelcomeRewardGivesTheLastChestAndNoKeys()
    {
        Set("Welcome", "Rewards", "LARGECHEST,SMALLCHEST,3 KEYS,20 GEMS,SKILL_CHARACTER_SANTA");
        int gems = player.gems;
        AppsFlyerRewardPopupHandler.Show("Welcome", "INSTALL", "");
        RunFrames(2);
        Press(Key.Enter);
        // The gems are added to those the player had, while the 3 keys of the reward leave the
        // count at 0.
        Assert.Equal((gems + 20, 0, CharacterIds.CHARACTER_SANTA), (player.gems, player.keysA, player.selectedCharacterId));
        Assert.Equal(["SmallChest"], ChestOpeningPanelHandler.Instance.ChestsConfigs.Select(static chest => chest.name));
    }

    [Fact]
    public void AReturnAfterALongAbsenceIsRewardedOnce()
    {
        // Moves the last visit back by four days, or 345,600 seconds, before the menu is loaded
        // and looks at it.
        player.lastSeenInMenuTimestamp -= 4 * 24 * 3600;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        // Read after the menu has opened, so the difference is only what Enter pays out.
        int before = player.coins;
        Press(Key.Enter);
        Assert.InRange(player.coins, before + 500, before + 2000);
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Assert.Null(Scenes.Find<AppsFlyerRewardPopupHandler>());
    }
}
