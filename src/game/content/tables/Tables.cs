using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The object of the first scene that holds all tables, and the resources that are tables of their own.</summary>
public static class Tables
{
    public static SceneObject Create() => new("Tables", tables =>
    {
        tables.Add<EnemyConfig>(table => (table.specs, table.defaultId) = (Enemies.Table(), EnemyIds.ENEMY_NONE));
        tables.Add<WeaponConfig>(table => (table.specs, table.defaultId) = (Weapons.Table(), WeaponIds.NOT_SET));
        tables.Add<PoolConfig>(table => (table.specs, table.defaultId) = (Pools.Table(), PoolIds.POOLED_UNNASSIGNED));
        tables.Add<EquipmentConfig>(table => (table.specs, table.defaultId) = (GearTable.Table(), EquipmentIds.NONE));
        tables.Add<CharacterConfig>(table => (table.specs, table.defaultId) = (Characters.Table(), CharacterIds.CHARACTER_NONE));
        tables.Add<RarityConfig>(table => table.specs = Rarities.Table());
        tables.Add<ColorConfig>(table => (table.specs, table.defaultId) = (InterfaceColours.Table(), ColorIds.COLOR_DEFAULT));
        tables.Add<SkillGroupConfig>(table => table.specs = GearTable.Groups());
        tables.Add<ChestsConfig>(config => config.chests = [.. Chests.All.Select(chest => chest.name)]);
        tables.Add<RemoteValues>();
    });

    /// <summary>Offers ranks and chests under their resource paths.</summary>
    public static void Register()
    {
        Resources.Add("Config/PlayerLevels/VariantB/AllVantorLevelsB", static () => Ranks.Defined);
        Resources.Add("Config/PlayerLevels/VariantInf/AllVantorInfiniteLevels", static () => Ranks.Endless);
        Resources.Add("Config/PlayerLevels/InfiniteOverride/InfiniteOverrideLevels", static () => Ranks.Overrides);
        foreach (var chest in Chests.All)
            Resources.Add($"Config/TokenCurrencyChests/{chest.name}", () => chest);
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
