using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The source of collected coins.</summary>
public enum CoinsSources { SOURCE_MANDATORY_OBJECTIVE, SOURCE_BONUS_OBJECTIVE, SOURCE_ENEMY, TUTORIAL_CONTINUE, BOX }

/// <summary>
/// The current mission. Play reports here what happens, and all code reads it from <see cref="run"/>.
/// </summary>
public sealed partial class GameData
{
    public const string airStrikeVisual = "AIRSTRIKE_VISUAL";

    /// <summary>The number, from 1, of the mission last started from a menu; -1 before the first.</summary>
    public int LastMissionNumberPlayedThisSession = -1;

    /// <summary>
    /// Seconds from the game's start to the first visit to a special event about a character that the player lacks; -1 before.
    /// </summary>
    public float FirstLiveEventsEntryTimeInThisSession = -1;

    public GalaxyCampaign galaxyCampaign = null!;

    /// <summary>The missions with hand-made levels.</summary>
    public CampaignConfig campaignConfig = null!;

    public GalaxyCampaign getCampaign() => galaxyCampaign;

    // Reports from play

    public event Action<int>? CoinCollectibleRecorded;
    public event Action<int>? GemCollectibleRecorded;
    public event Action<int>? TicketCollectibleRecorded;
    public event Action<int>? CardCollectibleRecorded;
    public event Action? PlayerRevived;

    /// <summary>Counts a kill in the mission and in the profile.</summary>
    /// <param name="weapon">The weapon of the fatal hit. Gear has none.</param>
    /// <param name="source">The card or the weapon that the kill is counted for.</param>
    public void recordKill(EnemyIds id, SceneObject enemy, WeaponIds weapon = WeaponIds.NOT_SET, string source = "")
    {
        if (id == EnemyIds.ENEMY_NONE || source == airStrikeVisual)
            return;
        run.tally.NoteKill(weapon, source, run.GetKillExperience(id, isGiant: enemy.Get<IGiant>() != null));
        var player = _profile.EditForNextSave();
        player.totalKills++;
        player.killCounts.Increase(id, 1);
    }

    /// <summary>Counts a death of the player in the profile.</summary>
    public void recordDeath() => _profile.EditForNextSave().totalDeaths++;

    /// <summary>Counts a collected item. The results add it to the balance.</summary>
    public void recordCollectible(GameCurrency currency, int amount, CoinsSources coinSource)
    {
        run.Collect(currency, amount, coinSource);
        var recorded = currency switch
        {
            GameCurrency.COINS => CoinCollectibleRecorded,
            GameCurrency.GEMS => GemCollectibleRecorded,
            GameCurrency.EVENT_TICKETS => TicketCollectibleRecorded,
            GameCurrency.CARDS => CardCollectibleRecorded,
            _ => null,
        };
        recorded?.Invoke(amount);
    }

    public void recordItemUsed(int skillIndex)
    {
        _profile.EditForNextSave().usedItems++;
        if (skillIndex >= 0 && skillIndex < run.gearUses.Length)
            run.gearUses[skillIndex]++;
    }

    /// <summary>Counts a revival, whether paid or free.</summary>
    public void recordRevive()
    {
        run.tally.revives++;
        PlayerRevived?.Invoke();
    }

    public void setSessionBoxObtained(int boxIndex) => run.currentMissionBoxesObtained |= (byte)(1 << boxIndex);
    public void recordShootFromGun() => run.withoutShootingFromGun = false;

    // How hard it is

    public float getHealthDifficultyMultiplier() => run.difficulty[MultiplierType.EnemyHealth];
    public float getDamageDifficultyMultiplier() => run.difficulty[MultiplierType.EnemyDamage];
    public float getEliteHealthDifficultyMultiplier() => run.difficulty[MultiplierType.EliteEnemyHealth];
    public float getEliteDamageDifficultyMultiplier() => run.difficulty[MultiplierType.EliteEnemyDamage];
}
