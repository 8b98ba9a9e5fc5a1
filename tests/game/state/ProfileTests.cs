/*
 * Tests the player's profile from its first values through its saved text to the repair of old,
 * damaged or impossible data. ProfileText.Write turns the profile's JSON into packed Base64 text,
 * and Read turns it back or throws a FormatException. Json.Read only fills the fields;
 * migrateSaveData then upgrades and corrects them, so tests that build a PlayerData themselves
 * call it, while others load through game.setPlayerDataFromBase64. Whole profiles are compared by
 * their JSON, which covers the saved fields at once.
 */
using System.Text.Json;
using Grimsquad.Content;

namespace Grimsquad.Tests.State;

public sealed class ProfileTests : GameFixture
{
    [Fact]
    public void ANewPlayerStartsWithTheFirstValues()
    {
        // The digits differ between players, so only the form of the name can be checked.
        Assert.Matches("^PLAYER[0-9]{6}$", player.playerName);
        // The last value is an index, so -1 means that no mission is won.
        Assert.Equal((3, 1, 1, -1),
            (player.saveDataVersion, player.level, player.progressionClaimedRankNumber, player.highestCompletedLevelIndex));
        Assert.Equal((0.85f, 0.85f, true, true), (player.MsxVolume, player.SfxVolume, player.soundEnabled, player.musicEnabled));
        Assert.Equal(ControlsType.CONTROLS_STICK_ATTACK_BUTTON, player.controlsType);
        Assert.Equal([EquipmentIds.NONE, EquipmentIds.NONE, EquipmentIds.NONE], player.equippedActiveSkills);
        Assert.Equal(CharacterIds.CHARACTER_ASSAULT_RIFLE, player.selectedCharacterId);
        Assert.Equal((2, true, 0), (player.freeChests.Count, player.subscriptionData.isOpened, player.sessionCount));
        Assert.Equal(Helvix.Utils.GetUniqueDeviceId(), player.playerid);
    }

    [Fact]
    public void TheSavedFieldsKeepTheirNamesAndOrder()
    {
        using var json = JsonDocument.Parse(Json.Write(player));
        // Only the first 170 names are hashed. A field appended behind them passes, but one
        // renamed, moved, inserted or removed among them changes the hash.
        var names = json.RootElement.EnumerateObject().Select(field => field.Name).Take(170);
        Assert.Equal("bb6b8bf9554edbfbe4951908f429e76e", Helvix.Utils.md5(string.Join(' ', names))); // new fields go behind the last one
    }

    [Fact]
    public void TheProfileIsDumpedAsXmlAndBase64()
    {
        // XML 1.0 does not allow the character U+0001, so the XML dump leaves it out, while the
        // Base64 dump has to keep it.
        player.playerName = "<b>\u0001龍</b>";
        game.dumpProfileToXML("");
        var root = System.Xml.Linq.XElement.Load(folder.File("current_profile.xml"));
        Assert.Equal("<b>龍</b>", root.Element("playerName")!.Value);
        Assert.Equal(player.playerName, ProfileText.Read(File.ReadAllText(folder.File("current_profile-base64.txt"))).playerName);
    }

    [Fact]
    public void ASavedProfileIsReadCompletely()
    {
        // Quotes, angle brackets and letters outside ASCII have to survive both the JSON and the
        // packing.
        player.playerName = "Ä <b>\"龍\"</b>";
        player.killCounts = [new() { id = EnemyIds.ENEMY_ZOMBIE_TOXIC, value = 7 }, new() { id = EnemyIds.ENEMY_ZOMBIE_PLAIN, value = 2 }];
        game.cards.Add("TURRET", 4);
        game.cards.Add("GRENADE", 1);
        player.missionData["city 1"] = new SavedMissionData { isFinished = true, completedObjectives = 5 };
        player.currentLeagues["HORDE"] = 2;
        player.collectedStars = [63, 7];
        player.totalUSDSpent = 4.99f;
        player.lastSignTime = DateTime.UnixEpoch.ToFileTimeUtc();

        string saved = ProfileText.Write(player);
        Assert.Equal(Json.Write(player), Json.Write(ProfileText.Read(saved)));

        // The first saves were not scrambled
        string plain = Convert.ToBase64String(LZPacker.Encode(Json.WriteBytes(player)));
        // Read has to tell both kinds of text apart by itself, as nothing here says which one it
        // gets.
        Assert.Equal(Json.Write(player), Json.Write(ProfileText.Read(plain)));
    }

    [Fact]
    public void AnUnknownTextAfterTheProfileIsIgnored()
    {
        // Cuts off the closing brace to append a field that PlayerData does not have. Its text
        // contains a comma, so skipping it must not stop there.
        string json = Json.Write(player)[..^1] + ""","pet":"a dog named Rex, who is good"}""";
        string saved = Convert.ToBase64String(LZPacker.Encode(System.Text.Encoding.UTF8.GetBytes(json)));
        Assert.Equal(Json.Write(player), Json.Write(ProfileText.Read(saved)));
    }

    [Fact]
    public void TheProfilesJsonKeepsItsFormat()
    {
        // JSON has no NaN, so the writer has to put 0 in its place.
        player.RewardedVideoConversionRate = float.NaN;
        player.currentLeagues["HORDE"] = 1;
        string text = Json.Write(player);
        Assert.StartsWith(
            $$"""{"playerid":"{{player.playerid}}","playerName":"{{player.playerName}}","playerFaceBookID":"","saveDataVersion":3,""",
            text);
        // A raw string over several lines drops its outer line breaks and the indentation, so the
        // text searched for is just the field with its comma.
        Assert.Contains("""
            "lastSpecialOfferItems":[],
            """, text);
        // A dictionary is saved as two lists in which a key and its value have the same position.
        Assert.Contains("""
            "currentLeagues":{"keys":["HORDE"],"values":[1]},
            """, text);
        Assert.Contains("""
            "tournamentMapLayout":{"startTimestamp":0,"tiles":[]},
            """, text);
        Assert.Contains("""
            "RewardedVideoConversionRate":0,
            """, text);
    }

    [Fact]
    public void MissingFieldsKeepTheirDefaults()
    {
        var read = Json.Read<PlayerData>(
            """{"saveDataVersion":3,"coins":"12","unknown":[1],"language":null,"lastSpecialOfferItems":null}""");
        // The number given as text is read as 12, the unknown field is skipped, and the two fields
        // not given keep the defaults 1 and CHARACTER_NONE.
        Assert.Equal((12, 1, CharacterIds.CHARACTER_NONE),
            (read.coins, read.rankNotificationShownNumber, read.selectedCharacterIdBeforeTrial));
        // A null for a text or a list ends as an empty one, so code that reads the profile needs
        // no null check for them.
        Assert.Equal(("", 0), (read.language, read.lastSpecialOfferItems.Count));
    }

    [Fact]
    public void AProfileWithoutAVersionIsNew()
    {
        var read = Json.Read<PlayerData>("""
            {"playerName":"Ann","coins":12,"level":9,"json_skills":[{"id":"GRENADE","value":1}],"boughtSkillsIds":["DECOY"],"collectedStars":[63],"starsCount":6,
             "totalUSDSpent":5,"sessionCount":8,"allowedNotifications":true,"failuresForPopupOfferCount":3,
             "subscriptionData":{"isOpened":false}}
            """);
        read.migrateSaveData();
        // The coins are the only value taken over. The comparison profile is migrated as well, so
        // what the migration itself fills in makes no difference.
        var fresh = new PlayerData { coins = 12 };
        fresh.migrateSaveData();
        Assert.Equal(Json.Write(fresh), Json.Write(read));
    }

    [Fact]
    public void AProfileOfTheFirstVersionIsMigrated()
    {
        var old = Json.Read<PlayerData>("""
            {"saveDataVersion":1,"progressionRankNumber":12,"eventTrophies":9,"currentLeagues":{"keys":["HORDE"],"values":[3]},
             "json_skills":[{"id":"LIFE_LEECH","value":2},{"id":"GRENADE","value":1},{"id":"SHOTGUN","value":3}],
             "boughtSkillsIds":["MACHINE_GUN","INCREASED_HEALTH"]}
            """);
        old.migrateSaveData();

        // Rank, trophies and leagues of version 1 are not carried over: rank 12 becomes 0, and the
        // claimed rank starts again at 1.
        Assert.Equal((3, 0, 1, 0, 0), (old.saveDataVersion, old.progressionRankNumber,
            old.progressionClaimedRankNumber, old.eventTrophies, old.currentLeagues.Count));
        // LIFE_LEECH is dropped, GRENADE stays, and SHOTGUN keeps its value 3 under the new id
        // CHARACTER_SHOTGUN.
        Assert.Equal([("GRENADE", 1), ("CHARACTER_SHOTGUN", 3)], old.skills.Select(skill => (skill.id, skill.value)));
        // Of the two bought ids, MACHINE_GUN is renamed and INCREASED_HEALTH dropped. The
        // migration adds the other cards. Sorting keeps the test independent of the order in which
        // it does so.
        Assert.Equal(
            ["CHARACTER_FLAMETHROWER", "CHARACTER_MACHINE_GUN", "CHARACTER_SHOTGUN", "DECOY", "MINEFIELD", "ORBITAL_STRIKE"],
            old.boughtBeforeUnlockSkillsIds.Order(StringComparer.Ordinal));
        Assert.Equal(old.boughtBeforeUnlockSkillsIds.Order(), old.boughtSkillsIds.Order());
    }

    [Fact]
    public void EachLoadEndsTrialsAndRepairsCounts()
    {
        var second = new PlayerData { saveDataVersion = 2, collectedStars = [0b11_000111, 1], currentLeagues = { ["HORDE"] = 7 } };
        second.migrateSaveData();
        // Stars of version 2 are counted anew from the bits: three in the first byte, whose two
        // top bits are ignored, and one in the second. League 7 is cut to 4.
        Assert.Equal((4, 4), (second.starsCount, second.currentLeagues["HORDE"]));

        var third = new PlayerData
        {
            saveDataVersion = 3, collectedStars = [1], starsCount = 9,
            selectedCharacterId = CharacterIds.CHARACTER_SANTA, selectedCharacterIdBeforeTrial = CharacterIds.CHARACTER_SHOTGUN,
        };
        third.migrateSaveData();
        // A version 3 profile keeps its count of 9 although only one star bit is set. The
        // character from before the trial is selected again, and its field is cleared so that the
        // next load does not repeat this.
        Assert.Equal((9, CharacterIds.CHARACTER_SHOTGUN, CharacterIds.CHARACTER_NONE),
            (third.starsCount, third.selectedCharacterId, third.selectedCharacterIdBeforeTrial));
    }

    [Fact]
    public void CardsOfClaimedRanksAreOwnedAndCharactersAreAsStrongAsTheSquad()
    {
        // Taken before the load, because the old profile needs this character's id.
        var leader = game.loadout.character;
        var old = new PlayerData { saveDataVersion = 3, level = 8, progressionClaimedRankNumber = 8 };
        old.skills.Add(new() { id = leader.Id, value = 4 });
        game.setPlayerDataFromBase64(ProfileText.Write(old)); // of a version that had another card at rank 8
        Assert.Contains(VantorSkills.CharacterShotgun.Id, player.boughtSkillsIds);
        // The shotgun character has no saved level of its own, so it has to be raised until it
        // matches the leader at level 4. The upper bound only fills InRange's second limit.
        Assert.InRange(VantorSkills.CharacterShotgun.GetStrength(VantorSkills.CharacterShotgun.levelInUse), leader.GetStrength(4), 1e9f);
        Assert.True(VantorSkills.CharacterMachineGun.IsLocked());
    }

    [Theory]
    [InlineData(5, 0, false)]
    [InlineData(6, 0, true)]
    [InlineData(3, 1, true)]
    public void PlayersOfOldVersionsKeepTheWholeGameAfterSixMissionsOrAPurchase(int won, int bought, bool isWhole)
    {
        // The index starts at 0, so 6 won missions are saved as 5. The third case stays below six
        // missions and gets the whole game by its purchase alone.
        game.setPlayerDataFromBase64(ProfileText.Write(new()
        {
            saveDataVersion = 3, highestCompletedLevelIndex = won - 1, totalNumberOfPurchasedIAPS = bought,
        }));
        Assert.Equal(isWhole, game.unlocks.Has(Unlock.CoinDoubler));
    }

    [Fact]
    public void ImpossibleValuesAreCorrected()
    {
        // Reading must accept all of this, nulls and unknown enum numbers included, because the
        // correction only runs afterwards in migrateSaveData.
        var odd = Json.Read<PlayerData>("""
            {"saveDataVersion":3,"selectedCharacterId":99,"controlsType":7,"level":-4,"coins":-1,"MsxVolume":9,"equippedActiveSkills":[77],"freeChests":[null],
             "json_skills":[null,{"id":null,"value":1},{"id":"GRENADE","value":1}],"boughtSkillsIds":[null],"currentLeagues":{"keys":[null,"HORDE"],"values":[1,2]}}
            """);
        (odd.playerName, odd.liveEventChestLevel) = (new string('A', 5_000_000), -7);
        odd.migrateSaveData();
        Assert.Equal((200, 0), (odd.playerName.Length, odd.liveEventChestLevel));
        // Unknown choices fall back to a new player's values, while numbers go to the nearest
        // limit: level -4 to 1, coins -1 to 0, volume 9 to 1.
        Assert.Equal((CharacterIds.CHARACTER_ASSAULT_RIFLE, ControlsType.CONTROLS_STICK_ATTACK_BUTTON, 1, 0, 1f),
            (odd.selectedCharacterId, odd.controlsType, odd.level, odd.coins, odd.MsxVolume));
        // The equipped skills are filled up to their three places, but null entries, null ids and
        // null keys are removed.
        Assert.Equal((3, 0, "GRENADE", 0, "HORDE"), (odd.equippedActiveSkills.Length, odd.freeChests.Count,
            odd.skills.Single().id, odd.boughtSkillsIds.Count, odd.currentLeagues.Keys.Single()));
    }

    /// <summary>Otherwise a damaged profile would replace the publisher's copy without a question.</summary>
    [Fact]
    public void ADamagedNumberDoesNotMakeAProfileRich()
    {
        var odd = Json.Read<PlayerData>(
            """{"saveDataVersion":3,"liveEventChestLevel":-7,"json_skills":[{"id":"GRENADE","value":2000000000},{"id":"GRENADE","value":9},{"id":"NOBODY","value":500}]}""");
        odd.migrateSaveData();
        // The bound leaves no room for the level of 2000000000 or for the 500 of the unknown card.
        Assert.InRange(odd.progress, 0, 30);
        Assert.Equal(0, odd.liveEventChestLevel);
        Assert.True(new PlayerData { saveDataVersion = 3, level = 15, highestCompletedLevelIndex = 30 }.IsMuchRicherThan(odd));
    }

    [Fact]
    public void OfTooManyOrdersTheUndecidedOnesGoFirst()
    {
        var profile = new PlayerData { saveDataVersion = 3 };
        // Adds orders 0 to 102, the oldest first, with 50 and 70 undecided.
        for (int i = 0; i < 103; i++)
            profile.openPurchases.Add(new() { orderId = $"{i}", isPaid = i is not (50 or 70) });
        profile.migrateSaveData();
        // A hundred orders remain. Without the two undecided ones there are still 101, so the
        // oldest paid one, 0, goes as well; the others keep their order.
        Assert.Equal([.. Enumerable.Range(1, 102).Except([50, 70]).Select(static i => $"{i}")],
            profile.openPurchases.Select(static order => order.orderId));
    }

    /// <summary>The player can continue with any numbers, and no timer runs for years.</summary>
    [Theory]
    [InlineData(-5)]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void ImpossibleProgressIsDerivedFromTheOtherValues(int odd)
    {
        // On its own -1 is a valid index of the last won mission, but here it contradicts the
        // stars. The timestamps are in seconds and lie far in the future.
        var profile = new PlayerData
        {
            saveDataVersion = 3, highestCompletedLevelIndex = odd, ClaimedCampaignChestsAmount = odd,
            currentHunterGoalIndex = odd, hunterPoints = odd, level = odd,
            progressionClaimedRankNumber = 4, collectedStars = [63, 7, 0], starsCount = 9, totalFreeChests = 9,
            freeChests = [new() { openTimestamp = Utils.getSystemTimestamp() + 365 * 86400 }],
            subscriptionData = new() { claimTimestamp = long.MaxValue }, shopTokenTimestamp = long.MaxValue,
            shopFreeCardTimestamp = long.MaxValue - 1, shopFreeCoinsClaimTimestamp = long.MaxValue,
            specialEventFreeTicketLastAdTime = long.MaxValue,
            firstGameOpenTimestamp = long.MaxValue, specialOfferTimestamp = long.MaxValue, achievementOfferTimestamp = long.MaxValue,
        };
        profile.migrateSaveData();
        // 63 and 7 are all stars of missions 0 to 2, so the last won index becomes 2. The level
        // follows the claimed rank 4. Claimed chests go to 0 if negative and to 3 if too many.
        Assert.Equal((2, odd < 0 ? 0 : 3, 0, 0, 4, 4),
            (profile.highestCompletedLevelIndex, profile.ClaimedCampaignChestsAmount, profile.currentHunterGoalIndex,
                profile.hunterPoints, profile.level, profile.progressionClaimedRankNumber));
        // The chest was opened a year ahead, yet its wait must still be running and last four
        // hours at most.
        Assert.InRange(profile.freeChests[0].GetRemainingTime(), 1, 4 * 3600);
        long[] times =
        [
            profile.subscriptionData.claimTimestamp, profile.shopTokenTimestamp,
            profile.shopFreeCoinsClaimTimestamp, profile.specialEventFreeTicketLastAdTime,
            profile.firstGameOpenTimestamp, profile.specialOfferTimestamp, profile.achievementOfferTimestamp,
        ];
        // A day ahead of now is the most that is accepted for these times.
        Assert.InRange(times.Max(), 0, Utils.getSystemTimestamp() + 86400);
        // The two started one second apart, so cutting both to the same limit would make them
        // equal.
        Assert.NotEqual(profile.shopTokenTimestamp, profile.shopFreeCardTimestamp); // the row's free card is still there

        (profile.hunterPoints, profile.currentHunterGoalIndex, profile.progressionClaimedRankNumber) = (55, odd, odd);
        // The second pass starts from the corrected level 4 and turns the dependency round: now
        // the claimed rank is the odd value.
        profile.migrateSaveData();
        // With 55 points a goal index that is too high becomes 2. A claimed rank that is too high
        // is cut to the level, 4, and a negative one becomes 1.
        Assert.Equal((odd < 0 ? 0 : 2, odd < 0 ? 1 : 4), (profile.currentHunterGoalIndex, profile.progressionClaimedRankNumber));
    }

    [Theory]
    [InlineData(-1, false, false, false)]
    [InlineData(1, true, true, false)]
    [InlineData(2, true, true, true)]
    public void WonMissionsHaveFinishedTheirPartsOfTheTutorial(int lastWon, bool first, bool second, bool third)
    {
        var profile = new PlayerData { saveDataVersion = 3, highestCompletedLevelIndex = lastWon };
        profile.migrateSaveData();
        // Winning mission index 2 completes both the gear and the medkit part, so the third value
        // is expected twice.
        Assert.Equal((first, second, third, third), (profile.tutorialFirstGameplayCompleted, profile.tutorialAbilityUpgradeCompleted,
            profile.tutorialGearUpgradeCompleted, profile.tutorialMedkitGameplayCompleted));
    }

    [Fact]
    public void FlippedBitsAndMissingEndsAreDetected()
    {
        game.cards.Add("TURRET", 4);
        // The packed text of this name and id once repeated a damaged letter in the checksum.
        (player.playerName, player.playerid) = ("PLAYER437715", "044dc0ebc8c6fbe2199ce88548329233_2038");
        byte[] saved = Convert.FromBase64String(ProfileText.Write(player));
        string whole = Json.Write(player);
        // Tries each single bit of the saved bytes, with byte bit / 8 and the bit's place bit % 8:
        // bit 13 is place 5 of byte 1.
        for (int bit = 0; bit < saved.Length * 8; bit++)
        {
            saved[bit / 8] ^= (byte)(1 << bit % 8);
            Assert.True(IsWholeOrNone(saved), $"Bit {bit} changed the profile.");
            // The same XOR again restores the byte, so there is only one damaged bit at a time.
            saved[bit / 8] ^= (byte)(1 << bit % 8);
        }
        // Tries each shorter beginning, from no bytes at all to all but the last.
        for (int length = 0; length < saved.Length; length++)
            Assert.True(IsWholeOrNone(saved[..length]), $"The first {length} bytes were taken for a profile.");

        // True if the damaged bytes still give the same profile or are refused with a
        // FormatException. Any other exception passes through and fails the test.
        bool IsWholeOrNone(byte[] damaged)
        {
            try
            {
                return Json.Write(ProfileText.Read(Convert.ToBase64String(damaged))) == whole;
            }
            catch (FormatException)
            {
                return true;
            }
        }
    }

    /// <summary>Damage to the packed text can repeat a part of it.</summary>
    [Fact]
    public void AChecksumOfTheWrongLengthIsDetected()
    {
        // The checksum has 41 characters, two runs of hexadecimal digits with other text between
        // them. The JSON is packed without ProfileText.Write, so that the test can set this field
        // itself.
        string json = Json.Write(player)[..^1] + ",\"checksum\":\"0123456789abcdef, coins, 0123456789abcdef\"}";
        string saved = Convert.ToBase64String(LZPacker.Encode(System.Text.Encoding.UTF8.GetBytes(json)));
        Assert.Throws<FormatException>(() => ProfileText.Read(saved));
    }

    /// <summary>
    /// Each case fails at a different point, but a caller must see the same FormatException. AAAA,
    /// for example, is valid Base64, so the decoding alone does not refuse it.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no Base64!")]
    [InlineData("AAAA")]
    [InlineData("iXgDAAACYWJj")] // a packed stream, but no profile: abc
    public void InvalidSavesAreRefused(string text) => Assert.Throws<FormatException>(() => ProfileText.Read(text));
}
