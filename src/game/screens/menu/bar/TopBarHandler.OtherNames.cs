namespace Grimsquad.Screens;

/// <summary>Other names for what the menu's top bar has, for code outside the game.</summary>
public static class TopBarOtherNames
{
    extension(GameData game)
    {
        public TopBarHandler? getTopBar() => TopBarHandler.inst;
        public void setTopBarUpgradedXp(int upgradedXpValue) => TopBarHandler.inst?.setUpgradedXpValue(upgradedXpValue);
        public void setTopBarAfterClosedUpgrade() => TopBarHandler.inst?.setUpgradedXpValue(0);
    }
}
