namespace Grimsquad.State;

/// <summary>
/// The order in which the game opens to new players: after each mission at most one more section or kind of reward. The number is how many
/// missions of the campaign the player has won.
/// </summary>
/// <remarks>
/// Until then, no screen shows, marks or offers the part, and rewards that it brings wait. The next visit to the menu introduces it in a
/// sentence: see <c>TutorialUnlock</c>. The profile stores the numbers of the parts that were introduced.
/// </remarks>
public enum Unlock
{
    /// <summary>Upgrades of the leader's card.</summary>
    Upgrades = 1,

    /// <summary>The page for gear. The health pack gets its first upgrade there.</summary>
    Gear = 2,

    /// <summary>The chest that is filled by the stars of all missions, also of the first ones.</summary>
    StarChest = 3,

    /// <summary>Experience and ranks. All ranks reached so far bring their rewards now, among them the first squad member.</summary>
    Ranks = 4,

    /// <summary>The shop with free chests, and with cards for coins. Chests, coins and characters cost gems.</summary>
    Shop = 5,

    /// <summary>The daily supplies.</summary>
    Supplies = 6,

    // Live events open with a rank, which most players reach in the seventh or eighth mission.

    HunterPoints = 9,

    /// <summary>The city news on television. Films now bring double coins and more chests, and the shop's free chests need one.</summary>
    CityNews = 10,

    /// <summary>The publisher's articles and gifts.</summary>
    News = 11,

    /// <summary>The city around the campaign's missions, with more missions.</summary>
    CityMap = 12,

    /// <summary>The vouchers, and the packs that they buy.</summary>
    Vouchers = 13,

    /// <summary>The challenges, which don't count earlier missions, and the battle pass with its rewards.</summary>
    Challenges = 14,

    CoinDoubler = 15,
}

/// <summary>Knows which parts of the game are open to the player, and which the menu has introduced.</summary>
public sealed class Unlocks(ProfileStore profile, MissionRecord missions)
{
    private bool isWhole => profile.Player is { hasAllUnlocks: true };

    public bool Has(Unlock part) => isWhole || missions.highest + 1 >= (int)part;

    /// <summary>Whether the menu still has to introduce an open part.</summary>
    public bool IsNew(Unlock part) => !isWhole && Has(part) && (profile.Player.introducedUnlocks & BitOf(part)) == 0;

    /// <summary>Whether the player can know an open part: the menu has introduced it, or had it before the last victory.</summary>
    public bool IsKnown(Unlock part) => Has(part) && !IsNew(part) || missions.highest + 1 > (int)part;

    /// <summary>Marks a part as introduced, and all before it, which the player has had since an earlier mission.</summary>
    public void Introduce(Unlock part) => profile.Edit().introducedUnlocks |= 2 * BitOf(part) - 1;

    /// <summary>Lets the menu introduce nothing, neither now nor later.</summary>
    public void SkipIntroductions() => profile.Edit().introducedUnlocks = ~0;

    private static int BitOf(Unlock part) => 1 << (int)part;
}
