using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The object of the first scene that holds all tables.</summary>
public static class Tables
{
    public static SceneObject Create()
    {
        Register();
        return new SceneObject("Tables", AddTables);
    }

    private static void AddTables(SceneObject tables)
    {
        tables.Add<EnemyConfig>(table => (table.specs, table.defaultId) = (EnemyTable.Records(), EnemyIds.ENEMY_NONE));
        tables.Add<WeaponConfig>(table => (table.specs, table.defaultId) = (WeaponTable.Records(), WeaponIds.NOT_SET));
        tables.Add<PoolConfig>(table => (table.specs, table.defaultId) = (PoolTable.Records(), PoolIds.POOLED_UNNASSIGNED));
        tables.Add<EquipmentConfig>(table => (table.specs, table.defaultId) = (GearTable.Records(), EquipmentIds.NONE));
        tables.Add<CharacterConfig>(table => (table.specs, table.defaultId) = (CharacterTable.Records(), CharacterIds.CHARACTER_NONE));
        tables.Add<RarityConfig>(table => table.specs = RarityTable.Records());
        tables.Add<ColorConfig>(table => (table.specs, table.defaultId) = (ColorTable.Records(), ColorIds.COLOR_DEFAULT));
        tables.Add<SkillGroupConfig>(table => table.specs = GearTable.Groups());
        tables.Add<ChestsConfig>(config => config.chests = [.. Chests.All.Select(chest => chest.name)]);
        tables.Add<SoundConfig>(table => (table.specs, table.defaultId) = (Sounds.SoundTable.Records(), SoundIds.SOUND_NONE));
        tables.Add<AudioManager>();
        tables.Add<RemoteValues>();
    }

    /// <summary>Offers ranks, chests, weapons and bodies under their resource paths.</summary>
    public static void Register()
    {
        Resources.Add("Config/PlayerLevels/VariantB/AllVantorLevelsB", static () => Ranks.Defined);
        Resources.Add("Config/PlayerLevels/VariantInf/AllVantorInfiniteLevels", static () => Ranks.Endless);
        Resources.Add("Config/PlayerLevels/InfiniteOverride/InfiniteOverrideLevels", static () => Ranks.Overrides);
        foreach (var chest in Chests.All)
            Resources.Add($"Config/TokenCurrencyChests/{chest.name}", () => chest);
        Cast.Register();
        Effects.Register();
        Skies.Register();
        Flashes.Register();
        Bullets.Register();
        Thrown.Register();
        Pickups.Register();
        PlayerTemplate.Register();
        Hunters.Register();
    }

    /// <summary>Lets cards, rarities and chests take over what remote configuration says, now and whenever the scene changes.</summary>
    private sealed class RemoteValues : Component
    {
        protected override void Start()
        {
            Read();
            Scenes.activeSceneChanged += (_, _) => Read();
        }

        private static void Read()
        {
            foreach (var rarity in RarityConfig.getSpecsList())
                rarity.updateVariables();
            foreach (var card in VantorSkills.SkillsDictionary.Values)
                card.updateVariables();
            foreach (var chest in Chests.All)
                chest.updateVariables();
        }
    }
}
