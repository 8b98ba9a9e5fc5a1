/*
 * Puts together, in one pass, what StartScenes needs before it loads the loading scene. Settings
 * and services come first, then the tables, the shop, the game data and the live events. The
 * callbacks given to Add connect components to each other or to screens, so that the shop, for
 * one, learns about the menu through a delegate.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Setup;

/// <summary>Objects that exist for the whole run: settings, services, tables and the game's state.</summary>
public static class LastingObjects
{
    public static void Create()
    {
        World.mayClose = PauseScreenHandler.AskBeforeClosing;
        _ = new SceneObject("Settings", settings => settings.Add<ModeSetting>(mode =>
        {
            mode.console = GameConsole.PC;
            mode.isOversea = true;
            mode.isOnline = mode.runInBackground = true;
            // Decided once, here: a ConsoleManager that appears later doesn't raise the level.
            mode.logLevel = ConsoleManager.Instance == null ? GameLogLevel.Error : GameLogLevel.All;
        }));
        _ = new SceneObject("Services", services =>
        {
            services.Add<MainThreadExecManager>();
            services.Add<Http>();
            services.Add<FennickServer>();
            services.Add<InternetConnectionManager>();
            services.Add<SWRVE>();
            // Both analyzers become components of the same services object before the list
            // receives them.
            services.Add<AnalyzeManager>(reports =>
                reports.analyzers.AddRange([services.Add<FennickAnalyzer>(), services.Add<TalkingDataAnalyzer>()]));
            services.Add<AdsManager>(ads => ads.player = services.Add<TangleAdsPlayer>(films => films.show = FilmScreen.Show));
            services.Add<PushNotificationsManager>();
            services.Add<FirstInterstitial>();
            services.Add<BackFromGameplayInterstitial>();
        });
        Tables.Create();
        // ShopManager evaluates this before each question about an order, so its polling stops
        // once the menu is gone.
        _ = new SceneObject("Shop", static shop =>
            shop.Add<ShopManager>(static manager => manager.isInMenu = static () => MenuStateManager.Instance != null));
        Tables.AddGameData();
        _ = new SceneObject("LiveEvents", static events =>
        {
            events.Add<LiveEventsController>();
            events.Add<LeagueRuns>();
        });
    }
}
