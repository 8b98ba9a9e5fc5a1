namespace Grimsquad.Screens;

/// <summary>The publisher has a poorer profile than this computer: which one counts?</summary>
public static class ProfileQuestion
{
    public static void Show(PlayerData own, PlayerData publishers, Action keep, Action replace) =>
        MessagePopup.Show(Localizer.text("POORER_COPY_TITLE"), string.Format(Localizer.text("POORER_COPY_MESSAGE"), Describe(own), Describe(publishers)),
            (Localizer.text("POORER_COPY_KEEP"), keep), (Localizer.text("POORER_COPY_REPLACE"), replace));

    /// <summary>What a player knows his progress by.</summary>
    public static string Describe(PlayerData profile) =>
        string.Format(Localizer.text("PROGRESS_OF"), profile.level, profile.highestCompletedLevelIndex + 2, Utils.FormatCount(profile.coins));
}
