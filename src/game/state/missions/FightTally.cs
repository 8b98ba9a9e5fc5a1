using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// Counts of the current fight: kills, the player's hits and revives, and what was found.
/// </summary>
public sealed class FightTally
{
    private readonly int[] _coins = new int[Enum.GetValues<CoinsSources>().Length];
    private readonly Dictionary<Skill, int> _cardsByKind = [];

    public int kills { get; private set; }
    public int killsByGun { get; private set; }
    public int killsByBlade { get; private set; }
    public int killsByGear { get; private set; }

    /// <summary>
    /// Kills by the id of the gear's card. All kills without gear count under the name of the leader's own gun, also those by blades, found
    /// guns and squad-mates. Challenges only ask for gear here.
    /// </summary>
    public SmartDictionary<string, int> killsBySource { get; } = new();

    /// <summary>Kills by the id of the gear's card.</summary>
    public SmartDictionary<string, int> gearKillsBySource { get; } = new();

    /// <summary>Experience earned by kills.</summary>
    public int experience { get; private set; }

    // The player
    public int emptiedClips, hitsTaken, revives;

    public int gems, tickets;
    public int cards { get; private set; }

    /// <summary>The kind of the cards that are found, if they have one.</summary>
    public Skill? cardKind;
    public IReadOnlyDictionary<Skill, int> cardsByKind => _cardsByKind;

    /// <summary>Counts a kill. Gear kills without a weapon.</summary>
    public void NoteKill(WeaponIds weapon, string source, int experience)
    {
        this.experience += experience;
        kills++;
        killsBySource[source]++;
        if (weapon == WeaponIds.NOT_SET)
        {
            killsByGear++;
            gearKillsBySource[source]++;
        }
        else if (weapon < WeaponIds.SCRAP_SWORD)
        {
            killsByGun++;
        }
        else
        {
            killsByBlade++;
        }
    }

    public int coins => _coins.Sum();
    public int CoinsOf(CoinsSources source) => _coins[(int)source];
    public void AddCoins(int amount, CoinsSources source) => _coins[(int)source] += amount;

    public void AddCards(int amount)
    {
        cards += amount;
        if (cardKind is { } kind)
            _cardsByKind[kind] = _cardsByKind.GetValueOrDefault(kind) + amount;
    }
}
