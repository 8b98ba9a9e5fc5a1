using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Provides a player of a given rank, who is past the first lessons, for trial scenes with a menu.</summary>
internal sealed class Recruit : Component
{
    private int _rank;
    private Action<GameData> _then = null!;

    /// <summary>Calls back as soon as there is a player.</summary>
    public static void Bring(int rank, Action<GameData> then)
    {
        ProvideProfile();
        _ = new SceneObject("Recruit", waiting => waiting.Add<Recruit>(recruit => (recruit._rank, recruit._then) = (rank, then)));
    }

    /// <summary>Begins to load a profile, unless there is one already.</summary>
    public static void ProvideProfile()
    {
        if (GameData.Find() != null)
            return;
        Tables.Create();
        Tables.AddGameData();
    }

    /// <summary>Gives the player cards of the levels that are usual at a rank.</summary>
    public static void Train(GameData game, int rank)
    {
        int i = 0, usual = (int)MathF.Round(1.8f * MathF.Sqrt(rank)) - 1;
        foreach (var card in VantorSkills.SkillsDictionary.Values.OrderBy(static card => card.GetRequiredRankNumber()))
        {
            if (!card.IsLocked())
                game.cards.Buy(card.Id); // in the order in which ranks bring them
        }
        foreach (var card in VantorSkills.SkillsDictionary.Values)
        {
            int level = card.IsLocked() ? 0 : Math.Max(0, Math.Min(card.Levels - 1, usual - i++ % 4 - (int)card.UpgradePrices));
            game.cards.Upgrade(card.Id, level - game.cards.LevelOf(card.Id));
            game.cards.Add(card.Id, card.IsLocked() ? 0
                : RarityConfig.getSpecs(card.UpgradePrices)!.getRequiredTokensAtLevel(level) * (i % 3 + 1) / 2);
        }
    }

    /// <summary>
    /// Marks missions as won, with all of their stars or only some. Of the star chests, one waits, and the rewards for hunter points are
    /// claimed.
    /// </summary>
    public static void Win(GameData game, int missions, bool hasAllStars)
    {
        game.missions.WinFirst(missions);
        for (int mission = 0; mission < missions; mission++)
        {
            for (int star = 0; star < (hasAllStars ? 3 : 1 + mission * 5 % 3); star++)
                game.stars.Win(mission, star);
        }
        while (game.getCampaign().GetStarsRequired(game.Player.ClaimedCampaignChestsAmount + 1) <= game.stars.count)
            game.EditPlayer().ClaimedCampaignChestsAmount++;
        int hunterPoints = Enumerable.Range(1, missions)
            .Sum(number => game.GetMissionHunterPointsReward(game.getCampaign().GetMission(number)));
        game.purse.hunterPoints.Add(hunterPoints - game.purse.hunterPoints.amount); // the profile may be from an earlier trial
        game.events.SetHunterGoal(0);
        while (HunterPointsPopup.canBeClaimed)
            game.events.SetHunterGoal(game.Player.currentHunterGoalIndex + 1);
    }

    protected override void Update()
    {
        if (GameData.FindLoaded() is not { } game)
            return;
        SceneObject.Destroy(sceneObject);
        game.lessons.SkipBasics();
        game.experience.SetLevel(_rank);
        game.EditPlayer().progressionClaimedRankNumber = _rank;
        _then(game);
    }
}
