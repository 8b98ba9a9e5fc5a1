using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>The object in the first scene that holds all tables.</summary>
public static class Tables
{
    public static SceneObject Create()
    {
        Register();
        return new SceneObject("Tables", static tables =>
        {
            foreach (var subject in ContentSubject.subjects)
                subject.AddTables(tables);
            tables.Add<AudioManager>();
            tables.Add<AndroidBackButtonManager>();
            tables.Add<RemoteValues>();
        });
    }

    /// <summary>Adds the player's profile and the current mission, with the tables that they need.</summary>
    public static GameData AddGameData() => new SceneObject("GameData").Add<GameData>(static game =>
    {
        game.galaxyCampaign = Campaign.Galaxy;
        game.campaignConfig = Campaign.HandMade;
        game.hunterPointsSettings = HunterPoints.Settings;
        game.coinsValueAtPlayerLevels = CoinDrops.ByPlayerLevel;
        foreach (var subject in ContentSubject.subjects)
            subject.AddTables(game);
    });

    /// <summary>Registers all templates and records under their resource paths.</summary>
    public static void Register()
    {
        foreach (var subject in ContentSubject.subjects)
            subject.Register();
    }

    private sealed class RemoteValues : Component
    {
        protected override void Start()
        {
            Read();
            Scenes.activeSceneChanged += (_, _) => Read();
        }

        private static void Read()
        {
            foreach (var subject in ContentSubject.subjects)
                subject.ReadRemoteValues();
        }
    }
}
