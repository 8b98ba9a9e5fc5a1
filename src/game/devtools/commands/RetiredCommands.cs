namespace Grimsquad.Devtools;

/// <summary>Commands that no longer do anything. Saved lines may still contain them.</summary>
internal sealed class RetiredCommands : CommandSet
{
    private static readonly string[] Names = ["CheckTexturesMemory",
        "sendSwrveEvents", "crashlyticsCrashCmd", "setRealAds", "setFakeReferrer",
        "getSwrve", "checkTexts", "openBaseBuilding", "joystickOnOff", "unlockAchievementCmd"];

    public override Command[] commands =>
        [.. Names.Select(static name =>
            new Command(name, "Does nothing any more", [], static _ => "That does nothing any more") { isHidden = true })];
}
