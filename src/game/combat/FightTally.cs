using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>What a fight has come to so far: who fell by what, how the player fared, and what was found. <see cref="GameData"/> has that of the mission being played.</summary>
public sealed class FightTally
{
    private readonly int[] _coins = new int[Enum.GetValues<CoinsSources>().Length];
    private readonly Dictionary<Skill, int> _cardsByKind = [];

    public int kills { get; private set; }
    public int killsByGun { get; private set; }
    public int killsByBlade { get; private set; }
    public int killsByGear { get; private set; }

    /// <summary>By the id of what killed.</summary>
    public SmartDictionary<string, int> killsBySource { get; } = new();

    /// <inheritdoc cref="killsBySource"/>
    public SmartDictionary<string, int> gearKillsBySource { get; } = new();

    /// <summary>For the enemies that fell.</summary>
    public int experience;

    // The player
    public int emptiedClips, hitsTaken, revives;

    /// <summary>What has been found of each.</summary>
    public int gems, tickets;
    public int cards { get; private set; }

    /// <summary>The kind of the cards that are found; none while they are of no kind.</summary>
    public Skill? cardKind;
    public IReadOnlyDictionary<Skill, int> cardsByKind => _cardsByKind;

    /// <summary>Gear has no weapon: its id is NOT_SET.</summary>
    public void NoteKill(WeaponIds weapon, string source)
    {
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

    public int CoinsOf(CoinsSources source) => _coins[(int)source];
    public void AddCoins(int amount, CoinsSources source) => _coins[(int)source] += amount;

    public void AddCards(int amount)
    {
        cards += amount;
        if (cardKind is { } kind)
            _cardsByKind[kind] = _cardsByKind.GetValueOrDefault(kind) + amount;
    }
}
