/*
 * Counts kills towards a star in two ways. Both conditions read their parameter first, on the copy
 * that With makes, and subscribe to the level's events in init, so only what happens after that
 * call counts. One adds up deaths and leaves the verdict to update; the other decides inside its
 * kill callback and needs no update.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies, by any means, before the evacuation.</summary>
public sealed class KillXEnemiesStarCondition : StarConditionScript
{
    private int EnemiesToKill, enemiesKilled;
    private bool evacuationStarted;

    public override int watched => enemiesKilled;
    public override string getState() => $"{enemiesKilled} / {EnemiesToKill}";
    /// <summary>
    /// A goal below 1, which is also what unreadable text gives, counts as reached, so the first
    /// update wins the star. The cast keeps fractions: 3 of 12 gives 0.25, not 0.
    /// </summary>
    public override float getProgress() => EnemiesToKill < 1 ? 1 : Math.Min(1, (float)enemiesKilled / EnemiesToKill);
    public override string getDescription() => string.Format(Localizer.text("STAR_CONDITION_KILL_X_ENEMIES"), EnemiesToKill);

    public override void init()
    {
        // The flag is read when an enemy dies, not when it spawns, so one that outlives the start
        // of the evacuation adds nothing.
        Action<SceneObject> count = _ => enemiesKilled += evacuationStarted ? 0 : 1;
        SpawnerUtils.EnemySpawned += enemy => enemy.Get<HealthHandler>()?.addOnDeathCallback(count);
        LevelController.Instance!.EvacuationStartedAction += () => evacuationStarted = true;
    }

    public override void update()
    {
        if (getProgress() >= 1)
            Succeed();
    }

    protected override void setStarConditionValue(string parameter) => EnemiesToKill = ToNumber(parameter);
}

/// <summary>Kill a number of enemies with one character. The parameter is his card's id, its level and the number.</summary>
public sealed class KillsWithWeaponStarCondition : StarConditionScript
{
    private Skill? _card;
    private int requiredWeaponLevel = 1, minimumKills = 1, _kills;

    public override int watched => _kills;
    public override string getState() => $"{_kills} / {minimumKills}";
    public override float getProgress() => Math.Min(1, (float)_kills / minimumKills);
    public override string getDescription() =>
        string.Format(Localizer.text("STARS_DEFEAT_ENEMIES_WITH_WEAPON"), minimumKills, _card?.GetName(), requiredWeaponLevel);

    public override void init()
    {
        LevelController.Instance!.AIKillCallback += () =>
        {
            // A star failed by its parameter stops counting. After a win the count goes on, and
            // Succeed ignores the repeats.
            if (!getIsFailure() && ++_kills >= minimumKills)
                Succeed();
        };
    }

    protected override void setStarConditionValue(string parameter)
    {
        string[] words = parameter.Split(' ');
        // The first fault found ends the chain. Too few words give an empty fault, which fails the
        // star without a warning.
        string? fault = words.Length < 3 ? ""
            : !Skill.All.TryGetValue(words[0].Trim().ToUpperInvariant(), out _card) ? $"weaponName set Wrong: {words[0]}"
            : !int.TryParse(words[1], out requiredWeaponLevel) ? $"requiredWeaponLevel set Wrong: {words[1]}"
            : !int.TryParse(words[2], out minimumKills) ? $"minimumKills set Wrong: {words[2]}" : null;
        // A failed parse leaves 0 here; at least 1 keeps the division in getProgress valid.
        minimumKills = Math.Max(1, minimumKills);
        if (fault == null)
        {
            Require(_card!, requiredWeaponLevel, _card!.CharacterWeaponId == GameData.Instance.getActiveWeapon().id);
            return;
        }
        if (fault != "")
            Debug.LogWarning($"{nameof(KillsWithWeaponStarCondition)} {fault}");
        Fail();
    }
}
