namespace Grimsquad.Screens;

/// <summary>Other names for what the menu's top bar has.</summary>
[ExternalOnly]
public static class TopBarNames
{
    extension(GameData game)
    {
        public TopBarHandler? getTopBar() => TopBarHandler.inst;
        public void setTopBarUpgradedXp(int upgradedXpValue) => TopBarHandler.inst?.setUpgradedXpValue(upgradedXpValue);
        public void setTopBarAfterClosedUpgrade() => TopBarHandler.inst?.setUpgradedXpValue(0);
    }
}
