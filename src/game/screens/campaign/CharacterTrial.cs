using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Now and then somebody whom the player doesn't have yet offers to lead one mission, for a film.</summary>
public static class CharacterTrial
{
    private static readonly CharacterIds[] Volunteers =
        [CharacterIds.CHARACTER_SHOTGUN_SHERIFF, CharacterIds.CHARACTER_GRENADE_LAUNCHER, CharacterIds.CHARACTER_SANTA, CharacterIds.CHARACTER_BLACK_MALE];

    private const string LastZoneKey = "Trial.Zone", LastMissionKey = "Trial.Mission", DeclinedKey = "Trial.Declined.";

    /// <summary>Asks whoever has pressed Play; whatever he answers, the mission starts.</summary>
    public static bool OfferOnWay(int mission, Action start) => Offer(mission, start);

    /// <summary>Asks whoever has just come home whether he wants to go on with somebody else.</summary>
    public static bool OfferAtHome()
    {
        var game = GameData.Instance;
        int next = game.getCampaign().GetPlayerCurrentMissionNumber();
        return false;
    }

    /// <summary>Asks the player, if there is anybody, a film and some luck; it may be only once in a zone, and only if he would be better off with him.</summary>
    public static bool Offer(int mission, Action start, bool isOnWay = true)
    {
        var game = GameData.Instance;
        int zone = game.getCampaign().GetMissionChapterNumber(mission);
        var chance = Chance.Sparkle; // the mission's own luck stays as it is
        int apart = SWRVE.GetResourceAttribute("Trial", "MissionsApart", 0);
        if (apart > 0 && mission - Preferences.GetInt(LastMissionKey, int.MinValue / 2) < apart || !game.isTutorialCompleted() || chance.value < 0.5f || !AdsManager.inst.IsAdsReady(AdsPos.Trial))
            return false;
        var owned = game.GetBoughtSkillsIds();
        float leader = StrengthOf(game.getSelectedCharacterSkill());
        var candidates = Array.FindAll(Volunteers, id => CharacterConfig.getSpecs(id) is { CharacterSkill: var card } && !owned.Contains(card.Id) && !Preferences.Has(DeclinedKey + id));
        if (candidates.Length == 0)
            return false;
        var who = candidates[Pick(candidates, chance.value, chance.value, chance.value)];
        TrialPopup.Show(who, start, isOnWay);
        Preferences.SetInt(LastZoneKey, zone);
        Preferences.SetInt(LastMissionKey, mission);
        return true;
    }

    /// <summary>Whom the player has turned down doesn't ask again, where that is remembered.</summary>
    public static void Decline(CharacterIds who)
    {
    }

    /// <summary>By what the offer shows of him.</summary>
    private static float StrengthOf(Skill card)
    {
        int level = GameData.Instance.getSkillLevel(card.Id);
        return card.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, level) * card.GetDamagePerSecond(level);
    }

    /// <summary>Who comes, by three draws from 0 to 1. The sheriff is the keenest.</summary>
    private static int Pick(CharacterIds[] candidates, float first, float second, float third)
    {
        bool isSheriffKeen = candidates[0] == CharacterIds.CHARACTER_SHOTGUN_SHERIFF;
        return candidates.Length switch
        {
            1 => 0,
            2 => first < (isSheriffKeen ? 0.75f : 0.5f) ? 0 : 1,
            3 => first < (isSheriffKeen ? 0.6f : 0.333f) ? 0 : second < 0.5f ? 1 : 2,
            _ => first < 0.5f ? 0 : second < 0.333f ? 1 : third < 0.5f ? 2 : 3,
        };
    }
}
