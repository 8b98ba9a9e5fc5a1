namespace Grimsquad.State;

/// <summary>
/// The order in which the game opens to new players: after each mission at most one more section or kind of reward. The number is how many
/// missions of the campaign the player has won.
/// </summary>
/// <remarks>
/// Before that, no screen shows, marks or offers it, and rewards that it brings wait. The first visit to the menu after that introduces it
/// in one sentence, which says what it is for: see <c>MenuTutorial</c>. The profile stores the numbers.
/// </remarks>
public enum Unlock
{
    Upgrades = 1,
    Gear = 2,
    StarChest = 3,

    /// <summary>With experience, and the rewards of all ranks reached so far. The first squad member joins.</summary>
    Ranks = 4,

    /// <summary>With free chests, and cards for coins.</summary>
    Shop = 5,

    Supplies = 6,

    // Live events open with a rank, which players reach in the seventh or eighth mission.

    /// <summary>With rewards for watching them.</summary>
    CityNews = 9,

    HunterPoints = 10,
    CityMap = 11,
    Challenges = 12,

    /// <summary>With vouchers, which pay for it, and all else that they buy.</summary>
    Pass = 13,

    CoinDoubler = 14,
}

/// <summary>Knows which parts of the game are open to the player, and which the menu has introduced.</summary>
public sealed class Unlocks(ProfileStore profile, MissionRecord missions)
{
    private bool isWhole => profile.Player is { hasAllUnlocks: true };

    public bool Has(Unlock part) => isWhole || missions.highest + 1 >= (int)part;

    /// <summary>Whether the part was open before the last victory, so that the player has seen it in the menu.</summary>
    public bool HadBefore(Unlock part) => isWhole || missions.highest + 1 > (int)part;

    /// <summary>Whether the menu still has to introduce an open part.</summary>
    public bool IsNew(Unlock part) => !isWhole && Has(part) && (profile.Player.introducedUnlocks & BitOf(part)) == 0;

    public void Introduce(Unlock part) => profile.Edit().introducedUnlocks |= BitOf(part);

    /// <summary>Lets the menu introduce nothing, neither now nor later.</summary>
    public void SkipIntroductions() => profile.Edit().introducedUnlocks = ~0;

    private static int BitOf(Unlock part) => 1 << (int)part;
}
