namespace Grimsquad.State;

/// <summary>
/// The parts of the game that open to new players one after the other. <see cref="Unlocks.MissionsFor"/> says when. The numbers are bits in
/// the profile, so they never change.
/// </summary>
/// <remarks>
/// Until then, no screen shows, marks or offers the part, and rewards that it brings wait. The next visit to the menu introduces it in a
/// sentence, unless the player has found it before: see <c>TutorialUnlock</c>.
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

    /// <summary>The daily supplies, and gifts of the publisher.</summary>
    Supplies = 6,

    HunterPoints = 9,

    /// <summary>The city news on television. Films now bring double coins and more chests, and the shop's free chests need one.</summary>
    CityNews = 10,

    /// <summary>The city around the campaign's missions, with more missions.</summary>
    CityMap = 12,

    /// <summary>The vouchers, and the packs that they buy.</summary>
    Vouchers = 13,

    /// <summary>The challenges, which don't count earlier missions, and the battle pass with its rewards.</summary>
    Challenges = 14,

    CoinDoubler = 15,
}

/// <summary>Knows which parts of the game are open to the player, and which he knows.</summary>
public sealed class Unlocks(ProfileStore profile, MissionRecord missions)
{
    private bool isWhole => profile.Player is { hasAllUnlocks: true };

    private int won => missions.highest + 1;

    /// <summary>How many missions of the campaign the player has to win for a part: each mission opens at most one.</summary>
    public static int MissionsFor(Unlock part) => part switch
    {
        Unlock.Upgrades => 1,
        Unlock.Gear => 2,
        Unlock.StarChest => 3,
        Unlock.Ranks => 4,
        Unlock.Shop => 5,
        Unlock.Supplies => 6,
        // Live events open with a rank, which most players reach in the seventh mission.
        Unlock.HunterPoints => 9,
        Unlock.CityNews => 10,
        Unlock.CityMap => 12,
        Unlock.Vouchers => 13,
        Unlock.Challenges => 14,
        _ => 15,
    };

    public bool Has(Unlock part) => isWhole || won >= MissionsFor(part);

    /// <summary>Whether the menu still has to introduce an open part.</summary>
    public bool IsNew(Unlock part) => !isWhole && Has(part) && (profile.Player.introducedUnlocks & BitOf(part)) == 0;

    /// <summary>Whether the player can know an open part: he was introduced to it, or has had it since an earlier mission.</summary>
    public bool IsKnown(Unlock part) => Has(part) && !IsNew(part) || won > MissionsFor(part);

    /// <summary>Marks a part as introduced: the menu has done it, or the player has found the part alone.</summary>
    public void Introduce(Unlock part)
    {
        if (IsNew(part))
            profile.Edit().introducedUnlocks |= BitOf(part);
    }

    /// <summary>Lets the menu introduce nothing, neither now nor later.</summary>
    public void SkipIntroductions() => profile.Edit().introducedUnlocks = ~0;

    private static int BitOf(Unlock part) => 1 << (int)part;
}
