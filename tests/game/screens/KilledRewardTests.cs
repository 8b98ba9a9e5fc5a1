/*
 * Plays the claiming of ranks 2 to 10 with chests and grenade upgrades mixed in, and after each
 * frame reads the profile text from the preferences, as a restart after a kill would find it.
 * Check recomputes coins, cards, experience and unlocked skills from the claimed rank and the
 * grenade's level alone, so a reward saved twice, too early or too late fails at that frame.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Checks after each frame that the saved profile has each reward exactly as often as it was claimed.</summary>
public sealed class KilledRewardTests : GameFixture
{
    private const int Rank = 10;

    public KilledRewardTests()
    {
        GameScenes.Register();
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        game.experience.SetLevel(Rank);
        game.EditPlayer().progressionClaimedRankNumber = 1;
        // Check reads the saved text and not the live player, so the starting state must be stored
        // before the first frame.
        game.finalSavePlayerData();
        ChestOpeningPanelHandler.Instance.SceneToLoad = Scenes.active.name;
    }

    [Fact]
    public void EveryFrameOfRanksChestsAndUpgradesIsSafe()
    {
        bool isOver = false;
        RankUpPanelHandler.Show(() => isOver = true);
        int frame = 0;
        for (; !isOver && frame < 3000; frame++)
        {
            Input.Set(Key.Enter, frame % 13 == 0);
            if (frame % 50 == 49)
                VantorSkills.Grenade.Upgrade();
            RunFrames(1);
            Check(ProfileText.Read(Preferences.GetString(LocalSave.Key)), frame);
        }
        Assert.True(isOver);
        // The lower bound makes sure that many states in between were checked.
        Assert.InRange(frame, 200, 3000);
        Assert.Equal(Rank, player.progressionClaimedRankNumber);
    }

    private static void Check(PlayerData saved, int frame)
    {
        int claimed = saved.progressionClaimedRankNumber, coins = 0, cards = 0;
        for (int rank = 2; rank <= claimed; rank++)
        {
            // With rank 5 claimed, 300 + 500 + 250 make 1050 coins, and 16 cards came with it.
            coins += rank switch { 2 => 300, 3 => 500, 5 => 250, 10 => 700, _ => 0 };
            cards += rank switch { 5 => 16, 10 => 42, _ => 0 };
        }
        var rarity = RarityConfig.getSpecs(RarityIds.COMMON)!;
        int level = saved.skills.Where(static card => card.id == VantorSkills.Grenade.Id).Sum(static card => card.value), experience = 0;
        for (int i = 0; i < level; i++)
        {
            // Each upgrade from level i has cost its price and tokens and brought experience.
            coins -= rarity.getPriceAtLevel(i);
            cards -= rarity.getRequiredTokensAtLevel(i);
            experience += rarity.getXpGain(i);
        }
        var unlocked = from card in VantorSkills.SkillsDictionary.Values
            where card.GetRequiredRankNumber() is > 0 and var rank && rank <= claimed
            orderby card.GetRequiredRankNumber() select card.Id;
        // The frame stands on both sides only so that a failure names it.
        Assert.Equal((frame, coins, cards, experience), (frame, saved.coins, saved.tokens.Sum(static card => card.value), saved.xpRest));
        Assert.Equal(unlocked, saved.boughtSkillsIds);
    }
}
