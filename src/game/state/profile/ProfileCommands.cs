/*
 * Defines console commands that reset, save, dump or show the profile and switch some of its
 * settings. Each entry joins a name, a help text and its arguments to a handler, which acts on
 * GameData.Instance and returns the reply as text. No state is kept here: settings in replies are
 * read from the game again after a change, so they show what it really led to.
 */
namespace Grimsquad.State;

/// <summary>Commands for the whole profile and the player's choices.</summary>
internal sealed class ProfileCommands : CommandSet
{
    private static GameData game => GameData.Instance;
    private static string cutscenes => $"Cutscenes are {(game.shouldShowCutscene() ? "on" : "off")}";
    private static string clock => $"The clock is {(game.getLocalTime ? "this device's" : "the publisher's")}";

    public override Command[] commands =>
    [
        new("resetProfileCmd", "Begins anew, with the first mission", [], static _ =>
        {
            game.resetPlayerProgress();
            game.startFirstLevel();
            return "You are a new player";
        }) { savesProfile = true },
        new("resetProgress", "Begins anew, in the menu", [], static _ =>
        {
            game.resetPlayerProgress();
            // Has to follow the reset, so that the trial is restored in the new profile.
            game.EditPlayer().RestoreTrial();
            SceneChange.Ask(SceneNames.Menu);
            return "You are a new player";
        }) { savesProfile = true },
        new("dumpProfileToXML", "Writes the profile into files that one can read", [], static args =>
        {
            game.dumpProfileToXML(args);
            return $"current_profile.xml and current_profile-base64.txt are in {Folders.data}";
        }),
        new("swrvePopupsCmd", "Whether the publisher may show popups", [Argument.Switch], static args =>
        {
            // The argument says whether popups are on, but the field stores the opposite: 0
            // disables them, while 1 or a missing argument allows them.
            game.EditPlayer().swrvePopupsDisabled = ConsoleManager.getIntFromArgs(args, missing: 1) == 0;
            game.savePlayerData(isSync: true);
            return $"The publisher's popups are {(game.Player.swrvePopupsDisabled ? "off" : "on")}";
        }) { savesProfile = true, present = static () => game.Player.swrvePopupsDisabled ? "off" : "on" },
        new("addInvs", "Saves the profile", [], static _ =>
        {
            // Adds nothing to the profile, despite the command's name; isSync also asks for an
            // upload.
            game.savePlayerData(isSync: true);
            return "The profile is saved";
        }) { savesProfile = true },
        new("cutscenesCmd", "Whether cutscenes are shown", [Argument.Switch], static args =>
        {
            // Starts from the present setting, which stays if the parser leaves the variable
            // untouched.
            bool isOn = game.shouldShowCutscene();
            ConsoleManager.getBoolFromArgs(args, ref isOn);
            game.enableCutscenes(isOn);
            return cutscenes;
        }) { present = static () => game.shouldShowCutscene() ? "on" : "off" },
        new("ChangeTime", "Has the game's clock follow this device's, or the publisher's", [], static _ =>
        {
            // Flips the setting, so a second run undoes the first.
            game.getLocalTime = !game.getLocalTime;
            return clock;
        }) { present = static () => clock },
        new("ApplicationRunningTimeCmd", "How long the game has run, over all runs", [],
            static _ => $"{TimeSpan.FromSeconds(game.GetApplicationRunningTime()):g}"),
        new("logGDPRConsent", "What may be known of the player", [], static _ =>
            $"Films by taste: {game.Player.GDPRPersonalizedAdsConsent}; reports and help: {game.Player.GDPRAnalyticsAndSupportConsent}; "
                + $"asked: {game.Player.GDPRPopupWasShown}"),
    ];
}
