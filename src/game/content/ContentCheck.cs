using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>Loads every table and names each reference that leads nowhere. It needs the tables' object in the world.</summary>
public static class ContentCheck
{
    /// <summary>The ids of each language's table.</summary>
    private static Dictionary<string, HashSet<string>> _textTables = [];

    /// <summary>What is wrong, a sentence each. Templates that are missing come last.</summary>
    public static List<string> Run()
    {
        List<string> faults = [], missing = [];
        _textTables = ReadTextTables();

        CheckIds<EnemySpecs, EnemyIds>(faults, missing, EnemyIds.ENEMY_NONE);
        CheckIds<WeaponSpecs, WeaponIds>(faults, missing, WeaponIds.NOT_SET);
        CheckIds<EquipmentSpecs, EquipmentIds>(faults, missing, EquipmentIds.NONE);
        CheckIds<CharacterSpecs, CharacterIds>(faults, missing, CharacterIds.CHARACTER_NONE);
        CheckIds<RaritySpecs, RarityIds>(faults, missing);
        CheckIds<ColorSpecs, ColorIds>(faults, missing);
        CheckIds<SkillGroupSpecs, SkillGroupIds>(faults, missing);
        CheckIds<SoundSpecs, SoundIds>(faults, missing, SoundIds.SOUND_NONE);
        CheckIds<PoolSpecs, PoolIds>(faults, missing, [.. Enum.GetValues<PoolIds>().Except(PoolConfig.getSpecsList().Select(record => record.id))]);

        foreach (var enemy in EnemyConfig.getSpecsList())
        {
            if (PoolConfig.getSpecs(enemy.explosion) == null)
                faults.Add($"{enemy.id} bursts into {enemy.explosion}, which the table of pools lacks.");
        }
        foreach (var weapon in WeaponConfig.getSpecsList())
        {
            CheckTemplate(missing, weapon.id, weapon.weaponPrefabPath);
            CheckTemplate(missing, weapon.id, weapon.muzzleFlashPath);
        }
        foreach (var sound in SoundConfig.getSpecsList())
        {
            if (sound.sounds.Length == 0 || sound.poolSize < 1 || sound.audioMixerGroup == null)
                faults.Add($"{sound.id} needs clips, sources and a group of the mixer.");
        }
        CheckCharacters(faults, missing);
        CheckCards(faults);
        CheckRanks(faults);
        CheckChests(faults);
        CheckMissions(faults);
        CheckCities(faults);
        CheckTexts(faults);
        return [.. faults, .. missing];
    }

    private static void CheckIds<K, T>(List<string> faults, List<string> missing, params T[] without)
        where K : IListItem<T>
        where T : struct, Enum
    {
        var records = ListConfig<K, T>.getSpecsList();
        foreach (var id in Enum.GetValues<T>().Except(without))
        {
            int count = records.Count(record => record.id.Equals(id));
            if (count != 1)
                faults.Add($"The table of {typeof(T).Name} has {count} records for {id}; it needs one.");
        }
        foreach (var record in records)
            CheckTemplate(missing, record.id, record.resourcePath);
    }

    private static void CheckTemplate(List<string> missing, Enum user, string path)
    {
        if (path != "" && Resources.Load<Template>(path) == null)
            missing.Add($"{user} needs the template \"{path}\", which isn't there.");
    }

    private static void CheckCharacters(List<string> faults, List<string> missing)
    {
        foreach (var character in CharacterConfig.getSpecsList())
        {
            if (Resources.Load<FigureModel>(character.Mesh) == null)
                faults.Add($"{character.id} needs the body \"{character.Mesh}\", which isn't there.");
            foreach (var worn in character.CharacterAttachments)
                CheckTemplate(missing, character.id, worn.Prefab);
            if (WeaponConfig.getSpecs(character.WeaponIds) is not { isMeleeAttack: false })
                faults.Add($"{character.id} carries {character.WeaponIds}, which is no gun of the table of weapons.");
            if (WeaponConfig.getSpecs(character.MeleeWeaponIds) is not { isMeleeAttack: true })
                faults.Add($"{character.id} strikes with {character.MeleeWeaponIds}, which is no melee weapon of the table.");
            foreach (var stat in (SkillUpgradeType[])[VantorSkills.IncreasedHealthUpgrade, VantorSkills.MovementSpeedUpgrade, VantorSkills.WeaponDamage, VantorSkills.WeaponRange])
            {
                if (!character.CharacterSkill.HasUpgradeType(stat) || character.CharacterSkill.GetSkillValue(stat, 0) <= 0)
                    faults.Add($"The card {character.CharacterSkill} needs {stat.name} above 0 from level 1.");
            }
        }
    }

    private static void CheckCards(List<string> faults)
    {
        foreach (var card in VantorSkills.SkillsDictionary.Values)
        {
            CheckText(faults, $"SKILL_{card.Id}");
            CheckText(faults, $"SKILL_{card.Id}_DESC");
            bool isGear = card.Category == VantorSkills.ActiveSkill;
            if (isGear ? !Enum.TryParse<EquipmentIds>(card.Id, out _) : !Enum.TryParse<CharacterIds>(card.Id, out _))
                faults.Add($"The card {card} belongs to no {(isGear ? "gear" : "character")}.");
            if (isGear && !card.HasUpgradeType(VantorSkills.CooldownUpgrade))
                faults.Add($"The card {card} needs a cooldown.");
            foreach (var upgrade in card.GetSkillUpgrades())
                CheckText(faults, upgrade.UpgradeType.Id);
        }
        foreach (var category in (SkillCategory[])[VantorSkills.CharacterSkill, VantorSkills.ActiveSkill])
            CheckText(faults, category.CategoryNameId);
        foreach (var rarity in RarityConfig.getSpecsList())
        {
            CheckText(faults, $"RARITY_{rarity.id}");
            int upgrades = RarityTable.LevelsOf(rarity.id) - 1;
            if (rarity.CardsRequiredForLevel.Length != upgrades || rarity.UpgradePrices.Length != upgrades || rarity.XpGain.Length != upgrades)
                faults.Add($"{rarity.id} needs {upgrades} numbers in each of its lists, one for each upgrade.");
            if (rarity.CardsRequiredForLevel.Any(count => count < 1))
                faults.Add($"Each upgrade of {rarity.id} must need at least one card.");
        }
    }

    private static void CheckRanks(List<string> faults)
    {
        var cards = Ranks.Defined.Levels.Concat(Ranks.Overrides.Levels).Select(rank => (rank.Reward as PlayerRewardSkill)?.Skill).OfType<Skill>();
        foreach (var twice in cards.GroupBy(card => card).Where(ranks => ranks.Count() > 1))
            faults.Add($"More than one rank rewards the card {twice.Key}.");
        if (Ranks.Endless.Levels.Exists(rank => rank.Reward == null))
            faults.Add("Each of the endless ranks needs a reward.");
        foreach (var rank in Ranks.Overrides.Levels.Where(rank => rank.LevelToOverride <= Ranks.Defined.Levels.Count))
            faults.Add($"Rank {rank.LevelToOverride} can't be overridden: it is a defined one.");
    }

    private static void CheckChests(List<string> faults)
    {
        foreach (string name in ChestsConfig.Instance?.chests ?? [])
        {
            if (ChestsConfig.Instance!.GetChest(name) is not { } chest)
            {
                faults.Add($"There is no chest \"{name}\".");
                continue;
            }
            CheckText(faults, chest.ChestName);
            CheckText(faults, chest.LocationLockitId);
            var rows = chest.RewardsScalling;
            if (rows.Count == 0 || rows.Exists(row => row.DisplayedCardsAmount is < 1 or > 8)
                || rows.Zip(rows.Skip(1)).Any(pair => pair.Second.VantorLevel <= pair.First.VantorLevel))
                faults.Add($"The chest {name} needs rows of one to eight cards, ordered by rank.");
        }
    }

    private static void CheckMissions(List<string> faults)
    {
        foreach (var mission in Campaign.Galaxy.Chapters.SelectMany(static chapter => chapter.Missions.Union(chapter.GetAllMissions())))
        {
            if (mission.EasyModeWeights.Length == 0 || mission.EasyModeWeights.Any(entry => entry.Weight <= 0 || EnemyConfig.getSpecs(entry.EnemyId) == null))
                faults.Add($"The mission {mission.id} needs enemies of the table, each with a weight above 0.");
            if (mission.ObjectivesData.Count == 0 || mission.ObjectivesData.TrueForAll(static entry => entry.isOptional))
                faults.Add($"The mission {mission.id} needs an objective that is not optional.");
            foreach (var entry in mission.ObjectivesData)
                CheckText(faults, entry.ObjectiveDataAsset.MainPrefab.name);
        }
    }

    private static void CheckCities(List<string> faults)
    {
        var chapters = Campaign.Galaxy.Chapters;
        for (int i = 0; i < chapters.Count; i++)
        {
            int district = City.Districts.OfChapter(i + 1);
            CheckText(faults, City.Districts.NameIdOf(district));
            foreach (var type in chapters[i].tileArray.Cast<CityTile?>().Select(static tile => tile?.tileType).OfType<CityTileTypeDefinition>())
            {
                CheckText(faults, type.nameId);
                if (!City.Miniature.HousesOf(district).Contains(type.house))
                    faults.Add($"The city map of chapter {i + 1} has a block \"{type.house}\", which its district lacks.");
            }
        }
    }

    /// <summary>Each text that the program asks for by its id must be in every table, and each table must have what the English one has.</summary>
    private static void CheckTexts(List<string> faults)
    {
        foreach (string id in TextUses.Find())
            CheckText(faults, id);
        foreach (var (id, _) in Localizer.ReadTable("en"))
            CheckText(faults, id);
    }

    private static void CheckText(List<string> faults, string id)
    {
        foreach (var (language, ids) in _textTables)
        {
            if (ids.Contains(id))
                continue;
            string fault = $"The text {id} is missing in \"{language}\".";
            if (!faults.Contains(fault))
                faults.Add(fault);
        }
    }

    private static Dictionary<string, HashSet<string>> ReadTextTables() => Localizer.GetSupportedLocales().Values
        .Select(static locale => locale.ShortName).Distinct()
        .Select(static language => (language, ids: Localizer.ReadTable(language).Select(static text => text.Key).ToHashSet()))
        .Where(static table => table.ids.Count > 0).ToDictionary(static table => table.language, static table => table.ids);
}
