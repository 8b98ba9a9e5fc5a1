using System.Security.Cryptography;

namespace Grimsquad.State;

public sealed partial class PlayerData
{
    /// <summary>
    /// From this many won missions on, players of versions without <see cref="Unlock"/> keep the whole game open. Those who have bought
    /// something keep it anyway, since the pass and the night watch would wait for many missions.
    /// </summary>
    private const int MissionsOfWholeGame = 6;

    private const int HighestLeague = 4;

    /// <summary>Converts a profile of any version to the current one, and fills a new one (version 0) with its first values.</summary>
    public void migrateSaveData()
    {
        RemoveGaps();
        if (saveDataVersion < 1)
            SetFirstValues();
        if (saveDataVersion == 1)
            ConvertFirstVersion();
        if (saveDataVersion == 2)
            starsCount = collectedStars.Sum(stars => BitOperations.PopCount(stars & 0b111111u));
        if (progressionClaimedRankNumber == 0)
            progressionClaimedRankNumber = 1;
        if (selectedCharacterId == CharacterIds.CHARACTER_NONE)
            selectedCharacterId = CharacterIds.CHARACTER_ASSAULT_RIFLE;
        RestoreTrial();
        if (firstGameOpenTimestamp == 0)
            firstGameOpenTimestamp = Utils.getSystemTimestamp();
        foreach (string gameMode in currentLeagues.Keys)
            currentLeagues[gameMode] = Math.Min(currentLeagues[gameMode], HighestLeague);
        SetToRights();
        if (highestCompletedLevelIndex + 1 < MissionsOfWholeGame && totalNumberOfPurchasedIAPS == 0)
            hasAllUnlocks = false;
        saveDataVersion = GameData.SAVE_VERSION;
    }

    /// <summary>Ends the trial of a character and selects the previous one again.</summary>
    public void RestoreTrial()
    {
        if (selectedCharacterIdBeforeTrial == CharacterIds.CHARACTER_NONE)
            return;
        selectedCharacterId = selectedCharacterIdBeforeTrial;
        selectedCharacterIdBeforeTrial = CharacterIds.CHARACTER_NONE;
    }

    /// <summary>Gives a new player a name and an id.</summary>
    public void PostConstruct()
    {
        playerName = $"PLAYER{RandomNumberGenerator.GetInt32(100000, 999999)}";
        playerid = Helvix.Utils.GetUniqueDeviceId();
    }

    /// <summary>The record of a city map mission; null before its first victory.</summary>
    public SavedMissionData? GetMissionData(string missionId) => missionData.GetValueOrDefault(missionId);

    public SavedMissionData GetOrCreateMissionData(string missionId)
    {
        if (!missionData.TryGetValue(missionId, out var saved))
            missionData[missionId] = saved = new SavedMissionData();
        return saved;
    }

    [ExternalOnly] public void ClearMissionProgress() => missionData.Clear();

    /// <summary>
    /// Sets the values of a new player. A text without a version counts as a new profile that keeps only its balances and similar values.
    /// </summary>
    private void SetFirstValues()
    {
        playerid = Helvix.Utils.GetUniqueDeviceId();
        playerName = currentOfferName = "";
        (killCounts, tokens, skills) = ([], [], []);
        (completedObjectives, collectedStars, starsCount) = ([], [], 0);
        (boughtSkillsIds, boughtBeforeUnlockSkillsIds, shopAvailableTokens, seenSpecialOfferIds) = ([], [], [], []);
        (verifiedPurchasesIds, verifiedPurchasesDollarPrices, restoredPurchasesIds) = ([], [], []);
        (totalNumberOfPurchasedIAPS, totalUSDSpent, firstIAPTimestamp, lastIAPTimestamp) = (0, 0, 0, 0);
        (sessionCount, lastTOLKValidAccountId, InvitedPlayersCount, lastSeenInMenuTimestamp,
            liveEventNotificationTimestamp) = (0, 0, 0, 0, 0);
        (allowedNotifications, failuresForPopupOfferCount, seenFailuresPopupOfferFirstTime) = (false, 0, false);
        (freeChests, subscriptionData) = ([new(), new()], new());
        soundEnabled = musicEnabled = true;
        MsxVolume = SfxVolume = 0.85f;
        controlsType = ControlsType.CONTROLS_STICK_ATTACK_BUTTON;
        lastCinematicSector = 1;
        level = 1;
        highestCompletedLevelIndex = -1;
        guarantedCompletedSectorHint = -1;
        tournamentEndTimestamp = liveEventEndTimestamp = -1;
        profileCreationTimestamp = Utils.getSystemTimestamp();
    }
}
